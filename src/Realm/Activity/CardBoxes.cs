using Game.Activity;
using Realm.Item;
using Realm.MonthCard;

namespace Realm.Activity;

/// <summary>Each card lets its holder buy a box once a day. The task has the card's number, and its requirement is the price.</summary>
public sealed class CardBoxes : ActivityKind
{
    public override bool Is(ActivityType type) => type == ActivityType.MonthCardGiftBox;

    public override IEnumerable<Goal> Goals(ActivityRow row) => base.Goals(row).Select(static goal => goal with { Price = (Resources.Gold, goal.Requirement) });

    public override Release_TaskMessageVo Describe(Role role, Run run, Goal goal)
    {
        var left = goal.Limit - Activities.PartOf(role, run).Of(goal).Claimed;
        return new() { taskId = goal.Id, progress = left, receiveProgress = left > 0 ? 0 : 1 };
    }

    public override void Check(Role role, Run run, Goal goal) => Refused.If(!Get<MonthCards>().Holds(role, goal.Id), Codes.NeedsCard);

    public override void NewDay(Role role)
    {
        if (role.Invented || Current is not { } run) return;
        Activities.PartOf(role, run).Marks.Clear();
        if (role.Online) Activities.Tell(role, run, Activities.Goals(run.Id));
    }
}
