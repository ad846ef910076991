namespace Game.World;

public enum ItemBuildState { NoBuilding, Building, FinishBuild, Lock }

/// <summary>What stands in the way of a production; Node when its costs can't be read.</summary>
public enum BuildEnoughResources { Node, Enough, LackFood, LackIron, LackFoodAndIron }

/// <summary>One of the things that a fief produces.</summary>
public sealed class Release_FiefBuildingVo
{
    public readonly int itemId;
    public readonly Release_NDItemMessageVo messageVo;
    public readonly Release_ProductionConfigVo? configVo;

    public Release_FiefBuildingVo(Release_NDItemMessageVo record) =>
        (itemId, messageVo, configVo) = (record.productionId, record, Row<Release_ProductionConfigVo>(record.productionId));

    public ItemBuildState State => (ItemBuildState)messageVo.state;
    public int SecondsLeft =>
        Release_WorldData.Ins.GetDeltaTime(TimeHelper.TicksToDateTime(messageVo.startproductime, true).AddSeconds(configVo?.time ?? 0));
}

public sealed class Release_FiefBuildingData : Release_BaseData
{
    const int SlotLevels = 2001;
    const int Commoner = 6; // holds no office, and no fief

    public static Release_FiefBuildingData Ins => DataMgr.g_Ins.GetBaseData<Release_FiefBuildingData>()!;

    public readonly Records<int, Release_FiefBuildingVo, Release_NDItemMessageVo> dicNDItem_Vo = new(static record => record.productionId,
        static record => new(record), static (item, record) => item.messageVo.UpdateData(record));
    public Action? UpdateIronDateDelegate, UpdateTackManorInfoDelegate, UpdateFiefBtnShowDelegate;

    /// <summary>Where he has last asked for a seat.</summary>
    public int askedTown;

    static List<Release_ProductionConfigVo> Rows => Release_ConfigManager.g_Ins.GetList<Release_ProductionConfigVo>() ?? [];

    public override void Reset()
    {
        dicNDItem_Vo.Reset();
        (UpdateIronDateDelegate, UpdateTackManorInfoDelegate, UpdateFiefBtnShowDelegate) = (null, null, null);
    }

    /// <summary>The player holds a town.</summary>
    public static bool HasFief => Role is { } role && Row<Release_TownConfigVo>(role.manorCityId) != null;

    // ---- records ----------------------------------------------------------------------------------------------

    /// <summary>The server sends only what was ever produced; the rest begins locked.</summary>
    public void InitFiefBuildingData(List<Release_NDItemMessageVo> items)
    {
        dicNDItem_Vo.Take(items);
        foreach (var row in Rows) dicNDItem_Vo.TryAdd(row.id, new(new(row.id, -1, (int)ItemBuildState.Lock)));
        CheckOpenLevel();
    }

    /// <summary>Locks and unlocks by the role's level.</summary>
    public void CheckOpenLevel()
    {
        foreach (var item in GetFiefBuildingList())
            if (!IsOpen(item)) item.messageVo.state = (int)ItemBuildState.Lock;
            else if (item.State == ItemBuildState.Lock)
            {
                item.messageVo.state = (int)ItemBuildState.NoBuilding;
                dicNDItem_Vo.Changed?.Invoke(item.itemId);
            }
    }

    internal static bool IsOpen(Release_FiefBuildingVo item) => Role is { } role && role.level >= (item.configVo?.level ?? 0);

    // ---- questions --------------------------------------------------------------------------------------------

    public List<Release_FiefBuildingVo> GetFiefBuildingList()
    {
        var list = dicNDItem_Vo.Values.ToList();
        SortUtil.Sort(list);
        return list;
    }

    public Release_FiefBuildingVo? GetFiefBuildingVo(int itemId)
    {
        if (dicNDItem_Vo.TryGetValue(itemId, out var item)) return item;
        Log.Info("GetFiefBuildingVo Error : " + itemId);
        return null;
    }

    /// <summary>How many things can be produced at once.</summary>
    public int GetMaxBuildNum()
    {
        if (Role is not { } role) return 0;
        var levels = Cells.AllInts(CurConfigManager.g_Ins.GetCurCurConfigValue(SlotLevels));
        return levels.Count < 2 ? 1 : role.level >= levels[1] ? 3 : role.level >= levels[0] ? 2 : 1;
    }

    /// <summary>What is finished keeps its place until it is collected.</summary>
    public int GetBuildingStateNum() => dicNDItem_Vo.Values.Count(item => item.State is ItemBuildState.Building or ItemBuildState.FinishBuild);

    public bool IsFull => GetMaxBuildNum() is > 0 and var most && GetBuildingStateNum() >= most;

    public BuildEnoughResources IsEnoughResourcesToBuild(int id)
    {
        if (Role is not { } role || Row<Release_ProductionConfigVo>(id) is not { } row) return BuildEnoughResources.Node;
        return Cells.AllInts(row.need_num, '|') switch
        {
            [var iron, var grain] => (role.ironOre >= iron, role.food >= grain) switch
            {
                (true, true) => BuildEnoughResources.Enough,
                (true, false) => BuildEnoughResources.LackFood,
                (false, true) => BuildEnoughResources.LackIron,
                _ => BuildEnoughResources.LackFoodAndIron,
            },
            [var iron] => role.ironOre >= iron ? BuildEnoughResources.Enough : BuildEnoughResources.LackIron,
            _ => BuildEnoughResources.Node,
        };
    }

    /// <summary>Something can be collected or begun; only the first of the list is looked at.</summary>
    public bool IsShowFiefRedPoint()
    {
        if (Role is not { } role) return false;
        if (role.officialPosition == Commoner) return true; // some town may still want a lord
        if (GetFiefBuildingList() is not [var first, ..]) return false;
        if (first.State == ItemBuildState.FinishBuild) return true;
        if (first.State != ItemBuildState.NoBuilding || GetMaxBuildNum() <= GetBuildingStateNum() || first.configVo is not { } row) return false;
        var (ids, counts) = (Cells.AllInts(row.need_id, '|'), Cells.AllInts(row.need_num, '|'));
        return ids.Count is 1 or 2 && counts.Count == ids.Count && ids.Zip(counts).All(cost => Release_ItemManager.g_Ins.GetItemNum(cost.First) >= cost.Second);
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendGetNDItems() => NetManager.Ins.SendSocket(new Release_GetNDItemsSendVo());
    public void SendNDConstract(int itemId) => NetManager.Ins.SendSocket(new Release_NDConstractSendVo { itemId = itemId });
    public void SendReciveNDAward(int itemid) => NetManager.Ins.SendSocket(new Release_ReciveNDAwardSendVo { itemid = itemid });
    public void SendTackManor(int cityId)
    {
        askedTown = cityId;
        NetManager.Ins.SendSocket(new Release_TackManorSendVo { cityId = cityId });
    }
    public void SendCancelNDConstract(int proId) => NetManager.Ins.SendSocket(new Release_CancelNDConstractSendVo { proId = proId });
    public void SendRefreshInroReq() => NetManager.Ins.SendSocket(new Release_RefreshInroReqSendVo());

    public void UpdateIronDate(Release_RoleMessageVo role)
    {
        Release_RoleData.Ins.UpdateCurRole(role);
        UpdateIronDateDelegate?.Invoke();
    }

    /// <summary>The player's fief is another town now, or none.</summary>
    public void UpdateTackManorInfo() => UpdateTackManorInfoDelegate?.Invoke();
}

public sealed class Release_GetNDItemsReceive : Release_BaseReceive<Release_GetNDItemsMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetNDItemsMessageVo vo) => Release_FiefBuildingData.Ins.dicNDItem_Vo.Take(vo.items);
}

public sealed class Release_NDConstractReceive : Release_BaseReceive<Release_NDConstractMessageVo>
{
    protected override void ProcessDataSuccess(Release_NDConstractMessageVo vo)
    {
        Release_FiefBuildingData.Ins.dicNDItem_Vo.Take(vo.item);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_fief_build_start);
    }
}

public sealed class Release_ReciveNDAwardReceive : Release_BaseReceive<Release_ReciveNDAwardMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReciveNDAwardMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        foreach (var item in vo.items) MediatorMgr.g_Ins.OpenTipItemMediator(item.itemId, item.itemNum);
        Release_FiefBuildingData.Ins.dicNDItem_Vo.Take(vo.ndItem);
    }
}

/// <summary>A new fief comes with the role. A deputy who rises to lord keeps his: only this ends his choice, and seals the town anew.</summary>
public sealed class Release_TackManorReceive : Release_BaseReceive<Release_TackManorMessageVo>
{
    protected override void ProcessDataSuccess(Release_TackManorMessageVo vo)
    {
        if (Screen<Release_WorldMapMediator>() is not { } map) return;
        map.EndFiefChoice();
        var town = Release_FiefBuildingData.Ins.askedTown;
        if (town == Role?.manorCityId) map.dicTownId_View.GetValueOrDefault(town)?.RefreshFiefUI(false);
    }
}

public sealed class Release_CancelNDConstractReceive : Release_BaseReceive<Release_CancelNDConstractMessageVo>
{
    protected override void ProcessDataSuccess(Release_CancelNDConstractMessageVo vo) => Release_FiefBuildingData.Ins.dicNDItem_Vo.Take(vo.item);
}

public sealed class Release_RefreshInroRespReceive : Release_BaseReceive<Release_RefreshInroRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_RefreshInroRespMessageVo vo)
    {
        if (vo.role is { } role) Release_FiefBuildingData.Ins.UpdateIronDate(role);
    }
}

public sealed class Release_NDItemChangedNotifyReceive : Release_BaseReceive<Release_NDItemChangedNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_NDItemChangedNotifyMessageVo vo) => Release_FiefBuildingData.Ins.dicNDItem_Vo.Take(vo.item);
}
