using Game.LimitPlay;

public static partial class SortUtil
{
    /// <summary>What runs first, then what opens next.</summary>
    public static int CompareLimitPlayVo(LimitPlayVo? a, LimitPlayVo? b)
    {
        if (a == null || b == null) return First(a != null, b != null);
        var (hour, other) = (a.GetNextOpenTime(), b.GetNextOpenTime());
        return Chain(
            a.GetLimitPlayTaskState().CompareTo(b.GetLimitPlayTaskState()), First(hour != -1, other != -1), hour.CompareTo(other), a.id.CompareTo(b.id));
    }
}
