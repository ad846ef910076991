using Game.Activity;
using Realm.General;
using Realm.Item;
using Realm.Recharge;
using Realm.Recruit;

namespace Realm.Activity;

/// <summary>The gifts of a player's very first purchase.</summary>
public sealed class FirstPurchase : ActivityKind
{
    public override bool Is(ActivityType type) => type == ActivityType.FirstChargeReward;

    static DateTime Bought(Role role) => role.State<Orders.Book>().FirstBought;

    public override Release_TaskMessageVo Describe(Role role, Run run, Goal goal)
    {
        var (bought, mark) = (Bought(role), Activities.PartOf(role, run).Of(goal));
        var progress = mark.Reached ? 1 : GiftDays.Progress(goal.Id, bought, Now);
        return new() { taskId = goal.Id, progress = progress, receiveProgress = mark.Claimed, execTime = bought };
    }

    /// <summary>Whether he has bought, how many gifts he has claimed, and whether that were all.</summary>
    public override string OtherData(Role role, Run run)
    {
        var (goals, part) = (Activities.Goals(run.Id), Activities.PartOf(role, run));
        var claimed = goals.Count(goal => part.Of(goal).Claimed > 0);
        return $"{(Bought(role) == default ? 0 : 1)};{claimed};{(claimed == goals.Count ? 1 : 0)}";
    }

    /// <summary>The count only says that it is bought: from then on the later gifts wait for their day.</summary>
    public override bool Count(Role role, Run run, Goal goal, Mark mark, Deed deed, long subject, long count)
    {
        if (deed != Deed.GoldBought || mark.Count > 0) return false;
        (mark.Count, mark.Reached) = (1, goal.Id <= GiftDays.Open(Bought(role), Now));
        return true;
    }

    /// <summary>A general who serves him already brings what it takes to win one like her.</summary>
    public override IEnumerable<(int Id, int Count)>? Next(Role role, Goal goal, Mark mark) => base.Next(role, goal, mark)?.Select(award =>
        Realm.KeeperOf(award.Id) is Generals && role.Count(award.Id) > 0 ? (Resources.Silver, Get<Taverns>().Price(role, award.Id / 100)) : award).ToList();

    /// <summary>The last one ends it.</summary>
    public override void Claimed(Role role, Run run, Goal goal)
    {
        if (OtherData(role, run).EndsWith(";1", StringComparison.Ordinal)) Activities.Tell(role, run, [goal]);
    }

    public override void NewDay(Role role)
    {
        if (role.Invented || Bought(role) == default || Current is not { } run) return;
        var part = Activities.PartOf(role, run);
        var opened = Activities.Goals(run.Id).Where(goal => !part.Of(goal).Reached && goal.Id <= GiftDays.Open(Bought(role), Now)).ToList();
        foreach (var goal in opened) part.Of(goal).Reached = true;
        if (opened.Count > 0) Activities.Tell(role, run, opened);
    }
}
