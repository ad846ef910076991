using Game.Activity;

namespace Realm.Activity;

/// <summary>Presents for a single purchase of so much gold.</summary>
public sealed class SingleTopUps : ActivityKind
{
    public override bool Is(ActivityType type) => type == ActivityType.SingleRecharge;

    public override bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count)
    {
        if (deed != Deed.GoldBought || count <= mark.Count || mark.Reached) return false;
        mark.Count = (int)count;
        mark.Reached = mark.Count >= goal.Requirement;
        return true;
    }
}

/// <summary>A present each time so much gold has been bought.</summary>
public sealed class RepeatedTopUps : ActivityKind
{
    public override bool Is(ActivityType type) => type == ActivityType.RepetitionRecharge;

    public override Release_TaskMessageVo Describe(Role role, Run run, Goal goal)
    {
        var mark = Activities.PartOf(role, run).Of(goal);
        return new() { taskId = goal.Id, achieve = mark.Count, progress = mark.Count / goal.Requirement, receiveProgress = mark.Claimed };
    }

    public override bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count)
    {
        if (deed != Deed.GoldBought) return false;
        mark.Count += (int)count;
        return true;
    }

    public override int Owed(Goal goal, Mark mark) => mark.Count / goal.Requirement - mark.Claimed;

    public override void Reach(Goal goal, Mark mark) => mark.Count += goal.Requirement;
}

/// <summary>A present for each day on which gold is bought, and a great one for all of them.</summary>
public sealed class DailyTopUps : ActivityKind
{
    public override bool Is(ActivityType type) => type == ActivityType.KeepRecharge;

    /// <summary>The number of today's task. Each is a day, but for the last, the great present.</summary>
    int Today(Run run) => (Now.Date - run.Start.Date).Days + 1;

    /// <summary>Days that haven't come are unknown to the client, and so is the great present until the last one.</summary>
    public override bool IsTold(Run run, Goal goal) => goal.Id <= Math.Max(1, Today(run)) || Today(run) >= Activities.Goals(run.Id).Count - 1;

    public override bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count)
    {
        if (deed != Deed.GoldBought || mark.Reached) return false;
        var goals = Activities.Goals(run.Id);
        if (goal == goals[^1])
        {
            mark.Count = goals.SkipLast(1).Count(day => Activities.PartOf(role, run).Of(day).Reached);
            mark.Reached = mark.Count == goals.Count - 1;
            return true;
        }
        if (goal.Id != Today(run)) return false;
        mark.Count += (int)count;
        mark.Reached = mark.Count >= goal.Requirement;
        return true;
    }

    /// <summary>Midnight opens the next day.</summary>
    public override void NewDay(Role role)
    {
        if (role.Online && Current is { } run) Activities.Report(role, run, Tasks(role, run));
    }
}
