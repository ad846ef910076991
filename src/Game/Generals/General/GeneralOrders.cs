using Game.General;

public static partial class SortUtil
{
    /// <summary>The team in its order, then those on guard, then the others.</summary>
    public static int CompareGeneralVo(Release_GeneralVo a, Release_GeneralVo b)
    {
        if (a.messageVo is not { } first || b.messageVo is not { } second) return Chain(First(a.messageVo != null, b.messageVo != null), b.id.CompareTo(a.id));
        return Chain(First(first.state == (int)EGeneralState.battle, second.state == (int)EGeneralState.battle), a.GetTeamIndex().CompareTo(b.GetTeamIndex()),
            First(first.state == (int)EGeneralState.guard, second.state == (int)EGeneralState.guard), b.id.CompareTo(a.id));
    }

    public static int CompareGeneralVoByCombat(Release_GeneralVo? a, Release_GeneralVo? b) => a == null || b == null
        ? First(a != null, b != null) : Chain(b.GetFighting().CompareTo(a.GetFighting()), b.id.CompareTo(a.id));

    public static void Sort(List<Release_GeneralVo> list) => list.Sort(CompareGeneralVo);

    /// <summary>The strongest first, free places last.</summary>
    public static void SortByCombat(List<Release_GeneralVo> list) => list.Sort(CompareGeneralVoByCombat);
}
