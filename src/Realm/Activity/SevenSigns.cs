using Game.Activity;

namespace Realm.Activity;

/// <summary>
/// A reward for each of seven days on which a player came. His time begins with his role and is twice as long, so that a missed day costs nothing.
/// Who has the VIP level for a day gets its featured thing, too, with a second click.
/// </summary>
public sealed class SevenSigns : ActivityKind
{
    const int Days = 14;

    public override bool Is(ActivityType type) => type == ActivityType.SevenSign;

    public override Run? For(Role role, Run run)
    {
        var own = run with { Start = role.Record.createTime, Stop = role.Record.createTime.Date.AddDays(Days) };
        return own.At(Now) ? own : null;
    }

    /// <summary>Each day reaches the next of them. The day is kept with the task, so that no day reaches two.</summary>
    public override bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count)
    {
        var today = (int)(Now.Date - DateTime.UnixEpoch).TotalDays;
        if (deed != Deed.DayBegun || mark.Reached || Activities.PartOf(role, run).Marks.Values.Any(other => other.Count == today)) return false;
        (mark.Reached, mark.Count) = (true, today);
        return true;
    }

    public override IEnumerable<(int Id, int Count)>? Next(Role role, Goal goal, Mark mark)
    {
        if (!mark.Reached || mark.Claimed > 1) return null;
        if (mark.Claimed == 0) return goal.Awards;
        var row = Calendar.Ins.Rows.Find(row => Is(row.Type))!;
        return role.Record.vipLevel >= goal.Requirement ? [(Goal.At(row.param1, goal.Id - 1), Goal.At(row.param2, goal.Id - 1))] : null;
    }

    /// <summary>Neither click is needed once his time is over.</summary>
    public override IEnumerable<(int Id, int Count)> Due(Role role, Run run, Part part)
    {
        foreach (var goal in Activities.Goals(run.Id))
            for (var mark = part.Of(goal); Next(role, goal, mark) is { } awards; mark.Claimed++)
                foreach (var award in awards) yield return award;
    }
}
