using Game.Activity;
using Game.General;
using Game.World;

public enum ESortType { none, intDesc, intAsc }

/// <summary>
/// The orders in which lists are shown. Each comparer is a chain of keys of which the first difference decides; sorting is not stable,
/// so the last key is an id wherever the order matters. A feature adds the orders of its own elements.
/// </summary>
public static partial class SortUtil
{
    public static int CompareIntAscending(int a, int b) => a.CompareTo(b);
    public static int CompareIntDescending(int a, int b) => b.CompareTo(a);

    public static void Sort(List<int> list, ESortType type)
    {
        if (type == ESortType.intDesc) list.Sort(CompareIntDescending);
        else if (type == ESortType.intAsc) list.Sort(CompareIntAscending);
    }

    // ---- keys -------------------------------------------------------------------------------------------------

    /// <summary>Decides when one of two has a property: the one that has it goes first.</summary>
    internal static int First(bool a, bool b) => b.CompareTo(a);

    /// <summary>Decides by the first key that tells two elements apart.</summary>
    internal static int Chain(params ReadOnlySpan<int> keys)
    {
        foreach (var key in keys) if (key != 0) return Math.Sign(key);
        return 0;
    }

    // ---- table rows and records -------------------------------------------------------------------------------

    public static int CompareItemConfigVo(Release_ItemConfigVo a, Release_ItemConfigVo b) => Chain(b.priority.CompareTo(a.priority), b.id.CompareTo(a.id));
    public static int CompareFetterConfigVo(Release_FetterConfigVo a, Release_FetterConfigVo b) => a.level.CompareTo(b.level);
    public static int CompareTaskMessageVo(Release_TaskMessageVo a, Release_TaskMessageVo b) => a.taskId.CompareTo(b.taskId);

    /// <summary>What is still to be claimed before what was claimed, and in each what is done before the rest.</summary>
    public static int CompareTask(Release_TaskMessageVo a, Release_TaskMessageVo b) =>
        Chain(First(a.receiveProgress != 1, b.receiveProgress != 1), First(a.progress == 1, b.progress == 1), a.taskId.CompareTo(b.taskId));

    /// <summary>The monarch first, then his first minister, then the others in their order.</summary>
    public static int CompareGAGatherApplyInfo(Release_GAGatherApplyInfoMessageVo? a, Release_GAGatherApplyInfoMessageVo? b)
    {
        if (a == null || b == null) return First(a != null, b != null);
        var office = Chain(First(a.office == 1, b.office == 1), First(a.office == 2, b.office == 2));
        return office != 0 || a.office is 1 or 2 ? office : Math.Sign(a.order.CompareTo(b.order));
    }

    public static void Sort(List<Release_ItemConfigVo> list) => list.Sort(CompareItemConfigVo);
    public static void Sort(List<Release_FetterConfigVo> list) => list.Sort(CompareFetterConfigVo);
    public static void Sort(List<Release_TaskMessageVo> list) => list.Sort(CompareTaskMessageVo);
    public static void Sort(List<Release_GAGatherApplyInfoMessageVo> list) => list.Sort(CompareGAGatherApplyInfo);
}
