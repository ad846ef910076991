using Game.Building;
using Game.General;

namespace Game.Equip;

public enum EFunctionType { Create, Reinforce, StarUp }

/// <summary>One owned piece: its record, and the rows of what it is, of its stars and of its reinforce level.</summary>
public sealed class Release_EquipVo(long equipId, Release_EquipMessageVo? record)
{
    public readonly long id = equipId;
    public Release_EquipMessageVo? messageVo = record;
    public Release_EquipConfigVo? configVo;
    public Release_EquipLevelConfigVo? levelConfigVo;
    public Release_EquipReinforceConfigVo? reinforceConfigVo;
    /// <summary>Forged since the smithy was last entered.</summary>
    public bool isNew;

    public void UpdateInfo()
    {
        if (messageVo == null) return;
        configVo = Known(Row<Release_EquipConfigVo>(messageVo.equipid), "BEquipConfigVo", messageVo.equipid) ?? configVo;
        levelConfigVo = Known(Row<Release_EquipLevelConfigVo>(messageVo.level), "BEquipLevelConfigVo", messageVo.level) ?? levelConfigVo;
        reinforceConfigVo = Row<Release_EquipReinforceConfigVo>(messageVo.strengthenLevel) ?? reinforceConfigVo;
    }

    static T? Known<T>(T? row, string kind, int id)
    {
        if (row == null) Log.Error($"BEquipVo UpdateInfo {kind} 未找到 id = {id}");
        return row;
    }

    public bool IsWorn => messageVo is { generalsType: not 0 };
    public int Stars => levelConfigVo?.star_level ?? 1;
    public string Name => configVo?.nameChinese + (messageVo is { strengthenLevel: not 0 and var level } ? $" +{level}" : "");
    public Release_EquipLevelConfigVo? NextStar => messageVo == null ? null : Row<Release_EquipLevelConfigVo>(messageVo.level + 1);
    public Release_EquipReinforceConfigVo? NextLevel => messageVo == null ? null : Row<Release_EquipReinforceConfigVo>(messageVo.strengthenLevel + 1);
    public bool AtCap => configVo == null || messageVo == null || messageVo.strengthenLevel >= Smithing.Cap(configVo.eEquipRare, CurConfigManager.g_Ins);
    public SuitPiece? AsWorn => configVo == null || messageVo == null ? null : new(configVo.quality, Stars, messageVo.strengthenLevel);

    /// <summary>Items and silver for the next star.</summary>
    public IEnumerable<(int Item, int Count)> StarCosts => configVo == null || levelConfigVo == null ? [] :
        from cost in levelConfigVo.dicCostItemId_Num
        where Row<Release_ItemConfigVo>(cost.Key) != null
        select (cost.Key, Smithing.For(configVo, cost.Value));
    public int StarPrice => configVo == null || levelConfigVo == null ? 0 : Smithing.For(configVo, levelConfigVo.cost2);

    public bool HasReinforceRedPoint() => IsWorn && configVo != null && reinforceConfigVo != null && !AtCap
        && Release_EquipData.Silver >= Smithing.Price(configVo, reinforceConfigVo, Release_EquipData.ForgeReduction);

    public bool HasStarUpRedPoint() => IsWorn && configVo != null && levelConfigVo != null && NextStar != null
        && StarCosts.All(static cost => Release_ItemData.g_Ins.GetItemCount(cost.Item) >= cost.Count) && Release_EquipData.Silver >= StarPrice;
}

/// <summary>All pieces that the player owns, and what can be made of them.</summary>
public sealed class Release_EquipData : Release_BaseData
{
    const string CapColor = "bebeb7";

    public static Release_EquipData Ins => DataMgr.g_Ins.GetBaseData<Release_EquipData>()!;

    readonly Dictionary<long, Release_EquipVo> dicEquipId_Vo = [];
    long m_TempEuipID;

    internal static int Silver => Role?.coin ?? 0;
    static List<Release_EquipConfigVo> Rows => Release_ConfigManager.g_Ins.GetList<Release_EquipConfigVo>() ?? [];

    /// <summary>The share that the forge takes off the price of a reinforcement.</summary>
    internal static float ForgeReduction =>
        (Release_BuildingData.Ins.GetBuilding((int)EBuildingType.forging)?.currentSubConfigVo as Release_BuildingForgingConfigVo)?.enhanced_reduction ?? 0;

    public override void Reset() => dicEquipId_Vo.Clear();

    public void UpdateEquip(List<Release_EquipMessageVo> records)
    {
        foreach (var record in records) UpdateEquip(record, false);
    }

    public Release_EquipVo? UpdateEquip(Release_EquipMessageVo? record, bool isNew)
    {
        if (record == null) return null;
        if (!dicEquipId_Vo.TryGetValue(record.id, out var piece)) dicEquipId_Vo[record.id] = piece = new(record.id, record);
        else if (piece.messageVo is { } held) held.UpdateData(record);
        else piece.messageVo = record;
        piece.UpdateInfo();
        piece.isNew = isNew;
        m_TempEuipID = record.id;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_EQUIP);
        return piece;
    }

    public Release_EquipVo? GetEquip(long id) => dicEquipId_Vo.GetValueOrDefault(id);
    public long GetTempEquipID() => m_TempEuipID;

    public List<Release_EquipVo> GetEquipList()
    {
        List<Release_EquipVo> list = [.. dicEquipId_Vo.Values];
        SortUtil.Sort(list);
        return list;
    }

    // ---- how pieces are shown ---------------------------------------------------------------------------------

    public static void SetStar(Release_Sprite[] stars, Release_Grid grid, int starCount)
    {
        for (var i = 0; i < stars.Length; i++) stars[i].SetActive(i < starCount);
        grid.Reposition();
    }

    public static string GetTypeDesc(Release_EquipConfigVo? row) => row?.eEquipType switch
    {
        EEquipType.wuqi when row.eArmyTypeList.Count > 1 => Text(477),
        EEquipType.wuqi when row.eArmyTypeList is [>= EArmyType.qibing and <= EArmyType.teshu and var army] => Text(477 + (int)army),
        EEquipType.kuijia => Text(474),
        EEquipType.zuoqi => Text(476),
        EEquipType.shipin => Text(475),
        _ => "",
    };

    public static string GetArmyTypeDesc(Release_EquipConfigVo? row) => row?.eArmyTypeList switch
    {
        { Count: > 1 } => Text(483),
        [EArmyType.teshu] => Text(484),
        [>= EArmyType.qibing and < EArmyType.teshu and var army] => Text(148 + (int)army),
        _ => "",
    };

    /// <summary>The quality suit that a piece of that quality and star count reaches.</summary>
    public static Release_EquipSuitConfigVo? GetEquipSuit(int quality, int starLevel) =>
        (Release_ConfigManager.g_Ins.GetList<Release_EquipSuitConfigVo>() ?? [])
            .FindLast(suit => suit.method == (int)EEquipSuitType.quality && suit.quality <= quality && suit.star_level <= starLevel);

    public static int GetRareReinforceLimit(ERare eRare) => Smithing.Cap(eRare, CurConfigManager.g_Ins);

    public static string GetRareReinforceLimitDesc(ERare eRare) => Release_Const.GetColorString(eRare switch
    {
        >= ERare.bai and <= ERare.cheng => Text(485, Release_Const.GetColorString(Text(485 + (int)eRare), Release_Const.GetRareColorStr(ERare.lv))),
        ERare.hong => Text(491),
        _ => "",
    }, CapColor);

    // ---- what generals could wear -----------------------------------------------------------------------------

    public float GetEquipFight(Release_EquipMessageVo? record) => Smithing.Score(record, CurConfigManager.g_Ins);

    /// <summary>Something that nobody wears would be stronger in a general's slot.</summary>
    public bool HasPowerfulEquip(EEquipType eEquipType, EArmyType eArmyType, Release_EquipVo? curEquipVo) => dicEquipId_Vo.Values.Any(piece =>
        piece is { IsWorn: false, configVo: { } row } && row.eEquipType == eEquipType && row.eArmyTypeList.Contains(eArmyType)
        && (curEquipVo == null || GetEquipFight(piece.messageVo) > GetEquipFight(curEquipVo.messageVo)));

    public bool IsHadEquipCanDress(int generalType, EEquipType eEquipType)
    {
        if (Release_GeneralData.Ins.GetGeneral(generalType) is { configVo: { } general })
            return dicEquipId_Vo.Values.Any(piece => piece is { configVo: { } row, messageVo: { } record } && row.eEquipType == eEquipType
                && record.generalsType != generalType && row.eArmyTypeList.Contains(general.eArmyType));
        Log.Info("找不到武将数据");
        return false;
    }

    // ---- red points -------------------------------------------------------------------------------------------

    public bool IsCreateResourceEnough(Release_EquipConfigVo row) =>
        Row<Release_ItemConfigVo>(row.costItemId) != null && Release_ItemData.g_Ins.GetItemCount(row.costItemId) >= row.costItemNum;

    /// <summary>Slots in which generals of the team wear nothing, with the army that something for them must fit.</summary>
    internal static IEnumerable<(EEquipType Slot, EArmyType Army)> FreeSlots() =>
        from general in Release_GeneralData.Ins.GetTeamGeneral().OfType<Release_GeneralVo>()
        where general.configVo != null
        from slot in Enumerable.Range(0, general.messageVo!.equipArr.Length)
        where general.messageVo!.equipArr[slot] < 1
        select ((EEquipType)(slot + 1), general.configVo!.eArmyType);

    bool CanFill((EEquipType Slot, EArmyType Army) free) =>
        Rows.Exists(row => row.eEquipRare == ERare.bai && row.eEquipType == free.Slot && row.eArmyTypeList.Contains(free.Army) && IsCreateResourceEnough(row));

    public bool HasCreateRedPoint() => FreeSlots().Any(CanFill);
    public bool HasReinforceRedPoint() => dicEquipId_Vo.Values.Any(static piece => piece.HasReinforceRedPoint());
    public bool HasStarUpRedPoint() => dicEquipId_Vo.Values.Any(static piece => piece.HasStarUpRedPoint());

    public bool HasRedPoint() => MediatorMgr.g_Ins.IsSystemOpen<Release_EquipMediator>(false)
        && (HasCreateRedPoint() || HasReinforceRedPoint() || HasStarUpRedPoint());

    /// <summary>For each slot type whether there is news of a kind.</summary>
    public bool[] GetAllTypesRedPointResult(EFunctionType functionType)
    {
        var lit = new bool[4];
        IEnumerable<EEquipType> slots = functionType switch
        {
            EFunctionType.Create => FreeSlots().Where(CanFill).Select(static free => free.Slot),
            EFunctionType.Reinforce => SlotsOf(static piece => piece.HasReinforceRedPoint()),
            EFunctionType.StarUp => SlotsOf(static piece => piece.HasStarUpRedPoint()),
            _ => [],
        };
        foreach (var slot in slots) lit[(int)slot - 1] = true;
        return lit;

        IEnumerable<EEquipType> SlotsOf(Func<Release_EquipVo, bool> isLit) =>
            dicEquipId_Vo.Values.Where(isLit).Select(static piece => piece.configVo!.eEquipType);
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendEquipForge(int equipsId) => NetManager.Ins.SendSocket(new Release_EquipForgeSendVo { equipsId = equipsId });
    public void SendEquipLevelUpReq(long id, int type) => NetManager.Ins.SendSocket(new Release_EquipLevelUpSendVo { id = id, type = type });
    public void SendEquipStarUp(long id) => NetManager.Ins.SendSocket(new Release_EquipStarUpSendVo { id = id });
}

public sealed class Release_EquipForgeReceive : Release_BaseReceive<Release_EquipForgeMessageVo>
{
    protected override void ProcessDataSuccess(Release_EquipForgeMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_EquipData.Ins.UpdateEquip(vo.equip, true);
        Screen<Release_EquipMediator>()?.EquipCreateSuccess(vo.equip);
    }
}

public sealed class Release_EquipLevelUpReceive : Release_BaseReceive<Release_EquipLevelUpMessageVo>
{
    protected override void ProcessDataSuccess(Release_EquipLevelUpMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_EquipData.Ins.UpdateEquip(vo.equip, false);
        Screen<Release_EquipMediator>()?.EquipReinforceSuccess(vo.equip, vo.success);
        Release_GeneralData.Ins.UpdateTeamFighting(true);
    }
}

public sealed class Release_EquipStarUpReceive : Release_BaseReceive<Release_EquipStarUpMessageVo>
{
    protected override void ProcessDataSuccess(Release_EquipStarUpMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_EquipData.Ins.UpdateEquip(vo.equip, false);
        Screen<Release_EquipMediator>()?.EquipStarUpSuccess(vo.equip);
        Release_GeneralData.Ins.UpdateTeamFighting(true);
    }
}
