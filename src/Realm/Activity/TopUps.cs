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

/// <summary>A present for each day on which enough gold is bought, and a great one for all of them. A day without any costs nothing but the time.</summary>
public sealed class DailyTopUps : ActivityKind
{
    public override bool Is(ActivityType type) => type == ActivityType.KeepRecharge;

    bool IsDone(Role role, Run run, Goal goal) => Activities.PartOf(role, run).Of(goal).Reached;

    /// <summary>The number of today's task, which stays that until midnight once it is done.</summary>
    int Today(Role role, Run run) =>
        Activities.Goals(run.Id).SkipLast(1).TakeWhile(day => IsDone(role, run, day)).Count() + (role.Today.ContainsKey(nameof(DailyTopUps)) ? 0 : 1);

    /// <summary>Days that haven't come are unknown to the client, and so is the great present until it is earned.</summary>
    public override bool IsTold(Role role, Run run, Goal goal) =>
        goal == Activities.Goals(run.Id)[^1] ? IsDone(role, run, goal) : goal.Id <= Today(role, run);

    public override bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count)
    {
        if (deed != Deed.GoldBought) return false;
        var goals = Activities.Goals(run.Id);
        if (goal == goals[^1])
        {
            if (mark.Reached) return false;
            mark.Count = goals.SkipLast(1).Count(day => IsDone(role, run, day));
            mark.Reached = mark.Count == goals.Count - 1;
            return true;
        }
        if (goal.Id != Today(role, run)) return false;
        mark.Count += (int)count;
        mark.Reached = mark.Count >= goal.Requirement;
        if (mark.Reached) role.Today[nameof(DailyTopUps)] = 1;
        return true;
    }

    /// <summary>Midnight opens the next day.</summary>
    public override void NewDay(Role role)
    {
        if (role.Online && Current is { } run) Activities.Report(role, run, Tasks(role, run));
    }
}
