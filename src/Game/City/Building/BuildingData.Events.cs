using System.Numerics;

namespace Game.Building;

/// <summary>What happens at the buildings from time to time, and how much of it is left today.</summary>
public sealed partial class Release_BuildingData
{
    static readonly Dictionary<string, Vector3> s_beginPlaces = new()
    {
        ["neiwu_yizhanweihu"] = new(9.8f, -17.7f, 0), ["neiwu_jiuguanjiufen"] = new(0, 34.19f, 0), ["neiwu_junjiyanjiu"] = new(7.55f, 9.42f, 0),
        ["neiwu_shichangshihuo"] = new(-4.16f, 0, 0), ["neiwu_hanzailiehen"] = new(-27, -20, 0),
    };

    static readonly Dictionary<string, Vector3> s_donePlaces = new()
    {
        ["neiwu_zhengzhengrishang"] = new(19.7f, 3.73f, -10), ["neiwu_wugufengdeng"] = new(-12, 0, 0), ["neiwu_duanzaojingxiu"] = new(0, 32, 0),
    };

    public Release_BuildEventInfo buildEventInfo { get; private set; } = new();
    /// <summary>The server opened a new round of events; whoever reacts clears it.</summary>
    public bool isNotifyBuildEventOpen;

    static float Constant(int id) => CurConfigManager.g_Ins.GetCurConfigValue(id);
    static double SecondsTo(DateTime time) => Math.Max(0, Math.Truncate((time - TimeSystemMgr.g_Ins.ServerTime).TotalSeconds));

    public void UpdateBuildEventGlobalParas(Release_BuildEventInfo? record)
    {
        if (record == null) return;
        buildEventInfo.UpdateData(record);
        LimitPlay.Release_LimitPlayData.Ins?.UpdateLimitPlayMessageByType(2);
    }

    public bool IsBuildingEventEnded => SecondsTo(buildEventInfo.startRefreshEventTime.AddMinutes(Constant(8602))) < 1;
    public int GetCurRefreshNum => buildEventInfo.manualRefreshEventCount + 1;
    public int LeftRefreshCount => (int)Constant(8608) - buildEventInfo.refreshEventCount;
    public bool IsReachMaxFinishEventCount => buildEventInfo.disposeEventCount >= (int)Constant(8605);
    public bool CantRefresh => LeftRefreshCount < 1 || IsReachMaxFinishEventCount;
    public bool NotAnyVaildEvent => CantRefresh && IsFinishAllBuildingEvent;

    static bool IsOpen(Release_BuildingVo building) =>
        building is { messageVo: { } record, buildEventConfigVo: { } row } && SecondsTo(record.triggerEventTime.AddSeconds(row.eventtime)) >= 1;

    static bool Waits(Release_BuildingVo building) => IsOpen(building) && building.messageVo is { eventId: not 0, isEventDispose: false };

    public bool IsFinishAllBuildingEvent => !buildingVoList.Exists(Waits);

    public bool IsAllBuildingContainEvent => buildingVoList.All(b =>
        b.messageVo == null || IsOpen(b) || !(Release_ConfigManager.g_Ins.GetList<Release_BuildEventConfigVo>() ?? []).Exists(e => e.buildid == b.id));

    public bool IsBuildingContainBuildEvent(int buildId) => dicBuildingId_Vo.GetValueOrDefault(buildId) is { level: > 0 } building && Waits(building);

    /// <summary>Buildings with something to settle, the oldest first; an empty place at the end stands for asking for more.</summary>
    public List<Release_BuildingVo?> GetBuildingContainBuildEventList()
    {
        List<Release_BuildingVo?> list = [.. buildingVoList.Where(Waits)];
        list.Sort(SortUtil.CompareBuildEventConfigVo);
        if (!CantRefresh) list.Add(null);
        return list;
    }

    /// <summary>What a settled event at the forge adds to the chance of reinforcing.</summary>
    public float GetEquipReinforcementProbability() =>
        dicBuildingId_Vo.GetValueOrDefault((int)EBuildingType.forging) is { messageVo: { eventId: not 0, isEventDispose: true }, buildEventConfigVo: { } row }
            ? GameUtil.FloatParse(row.eventnumber) : 0;

    /// <summary>The price of the so-many-th refresh.</summary>
    public static int GetRefreshCost(int times) => BuildingLevels.PriceOf(CurConfigManager.g_Ins.GetCurCurConfigValue(8606) ?? "", times);

    // ---- looks ------------------------------------------------------------------------------------------------

    public static Release_BuildEventConfigVo? GetBuildEventConfig(Release_BuildingMessageVo? record) =>
        record == null ? null : Row<Release_BuildEventConfigVo>(record.eventId);

    public static string GetBuildingIconInEvent(Release_BuildingVo building) =>
        building is { messageVo: not null, buildEventConfigVo: { } row } ? row.buildpic : "";
    public static string GetBuildingEventBeginEffect(Release_BuildingVo? building) => building?.buildEventConfigVo?.begineffect ?? "";
    public static string GetBuildingEventDoneEffect(Release_BuildingVo? building) => building?.buildEventConfigVo?.doneeffect ?? "";

    public static bool IsShowBuildingDoneEventEffect(Release_BuildingVo building) =>
        building is { messageVo: { isEventDispose: true } record, buildEventConfigVo: { eventdonetime: > 0 } row }
        && SecondsTo(record.eventDisposeTime.AddSeconds(row.eventdonetime)) > 0;

    public bool IsShowBuildingEventEffect(Release_BuildingVo building) =>
        IsShowBuildingDoneEventEffect(building) && GetBuildingEventDoneEffect(building) != "" || GetBuildingEventBeginEffect(building) != "" && IsOpen(building)
        || IsBuildingContainBuildEvent(building.id);

    public static void SetBeginEventEffectPosition(string effect, Node place) => SetPlace(s_beginPlaces, effect, place);
    public static void SetDoneEventEffectPosition(string effect, Node place) => SetPlace(s_donePlaces, effect, place);

    static void SetPlace(Dictionary<string, Vector3> places, string effect, Node parent)
    {
        if (parent.Children.Count > 0) parent.Children[0].LocalPosition = places.GetValueOrDefault(effect);
    }
}
