using Game.Building;

public static partial class SortUtil
{
    /// <summary>What can be built comes first, then by the rows' own order.</summary>
    public static int CompareBuildBuildingVo(Release_BuildingVo a, Release_BuildingVo b) => Chain(
        First(a.state == EBuildingUIState.canBuild, b.state == EBuildingUIState.canBuild),
        a.configVo.priority.CompareTo(b.configVo.priority), a.level.CompareTo(b.level));

    /// <summary>What happened first comes first; buildings without a record or an event come last.</summary>
    public static int CompareBuildEventConfigVo(Release_BuildingVo? a, Release_BuildingVo? b)
    {
        if (a == null || b == null) return 0;
        if (a.messageVo is not { } first || b.messageVo is not { } second) return First(a.messageVo != null, b.messageVo != null);
        var time = first.triggerEventTime.CompareTo(second.triggerEventTime);
        if (time != 0) return Math.Sign(time);
        return a.buildEventConfigVo is { } event1 && b.buildEventConfigVo is { } event2
            ? Math.Sign(event1.eventtype.CompareTo(event2.eventtype)) : First(a.buildEventConfigVo != null, b.buildEventConfigVo != null);
    }

    public static void Sort(List<Release_BuildingVo> list) => list.Sort(CompareBuildBuildingVo);
}
