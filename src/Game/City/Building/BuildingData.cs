using Game.Guide;

namespace Game.Building;

/// <summary>The player's city.</summary>
public sealed partial class Release_BuildingData : Release_BaseData
{
    readonly Dictionary<int, Release_BuildingVo> dicBuildingId_Vo = [];
    readonly List<Release_BuildingVo> buildingVoList = [];

    public static Release_BuildingData Ins => DataMgr.g_Ins.GetBaseData<Release_BuildingData>()!;

    /// <summary>Get the id of a building that changed, and of one that gained a level.</summary>
    public Action<int>? updateBuildingDelegate, buildingLevelUpDelegate;

    public override void Init()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_BuildingConfigVo>() ?? []) AddBuilding(row.id);
    }

    public override void Reset()
    {
        dicBuildingId_Vo.Clear();
        buildingVoList.Clear();
        updateBuildingDelegate = null;
    }

    public Release_BuildingVo? AddBuilding(int buildingId)
    {
        if (dicBuildingId_Vo.TryGetValue(buildingId, out var building)) return building;
        if (Row<Release_BuildingConfigVo>(buildingId) is not { } row) return null;
        dicBuildingId_Vo.Add(buildingId, building = new(row, null));
        buildingVoList.Add(building);
        return building;
    }

    /// <summary>Counts by the server's time, which also passes while the machine sleeps.</summary>
    public override void Update(float deltaTime)
    {
        if (!Release_GuideMgr.Ins.LetsBuildingsGrow) return;
        var now = TimeSystemMgr.g_Ins.ServerTime;
        foreach (var building in buildingVoList)
            if (building is { state: EBuildingUIState.building or EBuildingUIState.upgrading, messageVo: { } record })
                record.finishConstructRemainTime = (float)Math.Max(0, (building.finishTime - now).TotalSeconds);
    }

    public void UpdateBuilding(List<Release_BuildingMessageVo> records)
    {
        foreach (var record in records) UpdateBuilding(record);
    }

    public Release_BuildingVo? UpdateBuilding(Release_BuildingMessageVo? record)
    {
        if (record == null) return null;
        var before = GetBuildingLevel(record.buildingid);
        if (AddBuilding(record.buildingid) is not { } building)
        {
            Log.Error("GetBuilding Error : " + record.buildingid);
            return null;
        }
        if (building.messageVo is { } kept) kept.UpdateData(record);
        else building.messageVo = record;
        building.finishTime = TimeSystemMgr.g_Ins.ServerTime.AddSeconds(building.messageVo.finishConstructRemainTime);
        building.UpdateInfo();
        updateBuildingDelegate?.Invoke(building.id);
        if (building.level > before) buildingLevelUpDelegate?.Invoke(building.id);
        foreach (var other in buildingVoList)
            if (other.configVo.dicBuildingId_Level.ContainsKey(building.id))
            {
                other.UpdateInfo();
                updateBuildingDelegate?.Invoke(other.id);
            }
        return building;
    }

    // ---- questions --------------------------------------------------------------------------------------------

    public Release_BuildingVo? GetBuilding(int buildingId)
    {
        if (dicBuildingId_Vo.TryGetValue(buildingId, out var building)) return building;
        Log.Info("GetBuilding Error : " + buildingId);
        return null;
    }

    public int GetBuildingLevel(int buildingId) => dicBuildingId_Vo.GetValueOrDefault(buildingId)?.level ?? 0;
    public bool IsBuildingBuild(EBuildingType buildingType) => GetBuilding((int)buildingType) is { level: > 0 };
    public bool IsPubBuilt() =>
        GetBuildingLevel((int)EBuildingType.pub) > 0 && MediatorMgr.g_Ins.GetBaseMediator("Release_RecruitMediator") is { isInit: true };

    /// <summary>All buildings in the order of their rows; the list is the model's own.</summary>
    public List<Release_BuildingVo> GetBuildingList() => buildingVoList;

    /// <summary>Construction slots in use.</summary>
    public int GetCurBuildCount()
    {
        var count = 0;
        foreach (var building in buildingVoList) if (building.state is EBuildingUIState.building or EBuildingUIState.upgrading) count++;
        return count;
    }

    public bool AreBuildersBusy => GetCurBuildCount() >= (Role?.maxBuildCount ?? 0);

    public int GetCurSilverCapacity()
    {
        var store = GetBuilding((int)EBuildingType.warehouse_money);
        return CurConfigManager.g_Ins.SilverCapacity + ((store?.currentSubConfigVo as Release_BuildingWarehouseConfigVo)?.silver_capacity ?? 0)
            + Release_BuildingVo.GetFramAndMarketExtAddCapacity(store?.id ?? 0, store?.extLevel ?? 0);
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendBuildingConstruction(int buildingId)
    {
        if (AreBuildersBusy && AppSetting.v_IsCloseRecharge) MediatorMgr.g_Ins.OpenTipsMediator(3117);
        else NetManager.Ins.SendSocket(new Release_BuildingConstructionSendVo { buildingId = buildingId });
    }

    public void SendBuildingUpgrade(int buildingId) => NetManager.Ins.SendSocket(new Release_BuildingUpgradeSendVo { buildingId = buildingId });
    public void SendBuildingConstructSpeedUp(int buildingId, int propId) =>
        NetManager.Ins.SendSocket(new Release_BuildingConstructSpeedUpSendVo { buildingId = buildingId, propId = propId });
    public void SendCancelConstruction(int buildingId) => NetManager.Ins.SendSocket(new Release_CancelConstructionSendVo { buildingId = buildingId });
    public void SendHarvestProducts(int buildingId) => NetManager.Ins.SendSocket(new Release_HarvestProductsSendVo { buildId = buildingId });
    public void SendCancelBuildEvent(int buildingId) => NetManager.Ins.SendSocket(new Release_CancelBuildEventSendVo { buildId = buildingId });
    public void SendExtBuild(int buildingId) => NetManager.Ins.SendSocket(new Release_ExtBuildSendVo { buildingId = buildingId });
    public void SendRefreshNow() => NetManager.Ins.SendSocket(new Release_RefreshBuildEventReq());
}

// ---- answers --------------------------------------------------------------------------------------------------

public sealed class Release_BuildingConstructionReceive : Release_BaseReceive<Release_BuildingConstructionMessageVo>
{
    protected override void ProcessDataSuccess(Release_BuildingConstructionMessageVo message)
    {
        Release_CurrencyData.Ins.UpdateResource(message.resource);
        Release_BuildingData.Ins.UpdateBuilding(message.building);
        SoundManager.g_Ins.sePlayer.PlaySE("ui_jianzaokaishi");
        TellAide(message.building);
    }

    /// <summary>The aide says what he has started by himself.</summary>
    internal static void TellAide(Release_BuildingMessageVo? record)
    {
        if (record is not { isAuto: true }) return;
        if (Row<Release_TipsConfigVo>(106) is not { } tip) return;
        if (Row<Release_BuildingConfigVo>(record.buildingid) is not { } row) return;
        Assistant.Release_AssistantBubbleData.Ins.UpdateBubble(tip.textChinese.Replace("%s", row.namec), false);
    }
}

public sealed class Release_BuildingUpgradeReceive : Release_BaseReceive<Release_BuildingUpgradeMessageVo>
{
    protected override void ProcessDataSuccess(Release_BuildingUpgradeMessageVo message)
    {
        Release_CurrencyData.Ins.UpdateResource(message.resource);
        Release_BuildingData.Ins.UpdateBuilding(message.building);
        Release_BuildingConstructionReceive.TellAide(message.building);
    }
}

public sealed class Release_BuildingConstructSpeedUpReceive : Release_BaseReceive<Release_BuildingConstructSpeedUpMessageVo>
{
    protected override void ProcessDataSuccess(Release_BuildingConstructSpeedUpMessageVo message)
    {
        Release_BuildingData.Ins.UpdateBuilding(message.building);
        Release_CurrencyData.Ins.UpdateResource(message.resource);
        SoundManager.g_Ins.sePlayer.PlaySE("ui_jianzaojiasu");
    }
}

public sealed class Release_CancelConstructionReceive : Release_BaseReceive<Release_CancelConstructionMessageVo>
{
    protected override void ProcessDataSuccess(Release_CancelConstructionMessageVo message)
    {
        Release_CurrencyData.Ins.UpdateResource(message.resource);
        Release_BuildingData.Ins.UpdateBuilding(message.building);
    }
}

public sealed class Release_HarvestProductsReceive : Release_BaseReceive<Release_HarvestProductsMessageVo>
{
    protected override void ProcessDataSuccess(Release_HarvestProductsMessageVo message)
    {
        if (message.building is { } record && Release_BuildingData.Ins.GetBuilding(record.buildingid) is { } building)
            building.lastCollectTime = TimeSystemMgr.g_Ins.ServerTime;
        var books = Release_ItemData.g_Ins.GetItemCount(Release_Const.ITEM_STRATEGICS_BOOK);
        Release_CurrencyData.Ins.UpdateResource(message.resource);
        Release_BuildingData.Ins.UpdateBuilding(message.building);
        // Silver and grain are seen to grow above; books are not.
        if (Release_ItemData.g_Ins.GetItemCount(Release_Const.ITEM_STRATEGICS_BOOK) - books is > 0 and var gained)
            MediatorMgr.g_Ins.OpenTipItemMediator(Release_Const.ITEM_STRATEGICS_BOOK, gained);
        if (message.resource?.role is { } role)
            if (role.food != 0) SoundManager.g_Ins.sePlayer.PlaySE("ui_liangcao");
            else if (role.coin != 0) SoundManager.g_Ins.sePlayer.PlaySE("ui_yinbi");
    }
}

public sealed class Release_CancelBuildEventReceive : Release_BaseReceive<Release_CancelBuildEventMessageVo>
{
    protected override void ProcessDataSuccess(Release_CancelBuildEventMessageVo message)
    {
        Release_BuildingData.Ins.UpdateBuilding(message.building);
        Release_BuildingData.Ins.UpdateBuildEventGlobalParas(message.buildEventInfo);
        if (Release_BuildingData.GetBuildEventConfig(message.building) is { tipsChinese: not "" } row) MediatorMgr.g_Ins.OpenTipsMediator(row.tipsChinese);
        foreach (var award in message.awards) MediatorMgr.g_Ins.OpenTipItemMediator(award.itemId, award.itemNum);
        Release_CurrencyData.Ins.UpdateResource(message.resource);
    }
}

public sealed class Release_BuildingConstractFinishNotifyReceive : Release_BaseReceive<Release_BuildingConstractFinishNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_BuildingConstractFinishNotifyMessageVo message) =>
        Release_BuildingData.Ins.UpdateBuilding(message.building);
}

public sealed class Release_ExtBuildReceive : Release_BaseReceive<Release_ExtBuildMessageVo>
{
    protected override void ProcessDataSuccess(Release_ExtBuildMessageVo message)
    {
        Release_BuildingData.Ins.UpdateBuilding(message.build);
        Release_BuildingTechnologyData.Ins.UpdateExtendTechnology();
        Release_CurrencyData.Ins.UpdateResource(message.resource);
        Screen<Release_BuildingInfoMediator>()?.Refresh();
        if (message.build is { } record) Screen<Release_BuildingMediator>()?.BuildingExtendSuccess(record.buildingid);
    }
}

public sealed class Release_RefreshBuildEventReceive : Release_BaseReceive<Release_RefreshBuildEventMessageVo>
{
    protected override void ProcessDataSuccess(Release_RefreshBuildEventMessageVo message)
    {
        Release_BuildingData.Ins.UpdateBuildEventGlobalParas(message.buildEventInfo);
        Release_BuildingData.Ins.UpdateBuilding(message.buildingMessageVo);
        Release_CurrencyData.Ins.UpdateResource(message.resources);
    }
}

public sealed class Release_PushBuildEventInfoReceive : Release_BaseReceive<Release_PushBuildEventInfoMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushBuildEventInfoMessageVo message)
    {
        Release_BuildingData.Ins.UpdateBuildEventGlobalParas(message.buildEventInfo);
        Release_BuildingData.Ins.isNotifyBuildEventOpen = true;
    }
}

public sealed class Release_PushBuildReceive : Release_BaseReceive<Release_PushBuildMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushBuildMessageVo message) => Release_BuildingData.Ins.UpdateBuilding(message.builds);
}
