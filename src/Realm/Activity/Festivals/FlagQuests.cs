using Game.Activity;

namespace Realm.Activity;

/// <summary>The four flags of the beasts, a tab for each: two are earned by tasks, one is bought, one comes with a VIP level.</summary>
public sealed class FlagQuests : ActivityKind
{
    /// <summary>The task of a tab that counts the others.</summary>
    const int Last = 99;
    const int ByTasks = 1, ForGold = 2, ByVip = 3;
    const int DaysAhead = 30;

    public override bool Is(ActivityType type) => type == ActivityType.ArmyFlag;
    public override bool IsInside => true;
    protected override IEnumerable<Release_Act_insideMessageVo> Tabs(Role role, ActivityRow row) => FestivalRow.Of(row.id).Select(static tab => tab.Record);

    /// <summary>It never ends: whoever comes in has another month.</summary>
    public override Run? For(Role role, Run run) => run with { Stop = Now.Date.AddDays(DaysAhead) };

    public override IEnumerable<Goal> Goals(ActivityRow row)
    {
        foreach (var tab in FestivalRow.Of(row.id))
        {
            var first = tab.id * 100 + 1;
            if (tab.help == ForGold) yield return new(first, default, 0, 0, Flag(tab.reward), (Release_Const.ITEM_GOLD, Cells.AllInts(tab.details2, '|')[1]));
            else if (tab.help == ByVip) yield return new(first, default, GameUtil.IntParse(tab.details2), 0, Flag(tab.reward));
            else
            {
                foreach (var task in Goal.OfTab(tab.id, tab.details1, tab.details2, tab.reward, tab.number)) yield return task;
                yield return new(tab.id * 100 + Last, default, GameUtil.IntParse(tab.extra_probability), 0, Flag(tab.extra_id));
            }
        }

        static (int, int)[] Flag(string row) => [(GameUtil.IntParse(row), 1)];
    }

    static bool IsFlag(Goal goal) => goal.Awards is [(> 7000000 and <= 9000000, _)];
    static bool IsForVip(Goal goal) => IsFlag(goal) && !goal.IsOffer && goal.Id % 100 != Last;

    public override Release_TaskMessageVo Describe(Role role, Run run, Goal goal)
    {
        var task = base.Describe(role, run, goal);
        if (IsForVip(goal)) (task.achieve, task.progress) = (role.Record.vipLevel, role.Record.vipLevel >= goal.Requirement ? 1 : 0);
        if (IsFlag(goal)) task.receiveProgress = role.Count(goal.Awards[0].Id);
        return task;
    }

    /// <summary>Nobody pays for a flag that he has already.</summary>
    public override void Check(Role role, Run run, Goal goal)
    {
        if (IsFlag(goal)) Refused.If(role.Count(goal.Awards[0].Id) > 0, Codes.Claimed);
        if (IsForVip(goal)) Activities.PartOf(role, run).Of(goal).Reached = role.Record.vipLevel >= goal.Requirement;
    }

    /// <summary>The last task of a tab stands behind the others and counts them.</summary>
    public override bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count) =>
        goal.Id % 100 == Last ? Sum(role, run, goal, mark) : IsForVip(goal) ? deed == Deed.VipReached : base.Count(role, run, goal, mark, deed, subject, count);

    public override void Claimed(Role role, Run run, Goal goal)
    {
        var last = Activities.Goals(run.Id).FirstOrDefault(last => last.Id == goal.Id / 100 * 100 + Last);
        if (last != null && Sum(role, run, last, Activities.PartOf(role, run).Of(last))) Activities.Tell(role, run, [last]);
    }

    bool Sum(Role role, Run run, Goal last, Mark mark)
    {
        var part = Activities.PartOf(role, run);
        var done = Activities.Goals(run.Id).Count(goal => goal.Id / 100 == last.Id / 100 && goal != last && part.Of(goal).Reached);
        if (done == mark.Count) return false;
        mark.Count = done;
        mark.Reached = done >= last.Requirement;
        return true;
    }
}
