using Game.Activity;
using Realm.Item;
using Realm.Recharge;

namespace Realm.Activity;

/// <summary>Gift bags: each is on sale for a while, from a level on, so many times to a player. Those for money are ordered.</summary>
public sealed class GiftBags : ActivityKind, ISellForMoney
{
    const string ForMoney = "1", ForGold = "2";

    public override bool Is(ActivityType type) => type is ActivityType.LimitTimeGift or ActivityType.LevelGift or ActivityType.FightGift;
    public override bool IsInside => true;

    static IEnumerable<BagRow> BagsOf(int activity) => Calendar.Ins.Bags.Where(bag => bag.activity == activity);
    static BagRow BagOf(Goal goal) => Calendar.Ins.Bags.Find(bag => bag.id == goal.Id)!;

    public override IEnumerable<Goal> Goals(ActivityRow row) =>
        BagsOf(row.id).Select(bag => new Goal(bag.id, row.Type, 0, 0, [.. bag.Awards], bag.gold > 0 ? (Resources.Gold, bag.gold) : default, bag.limit));

    protected override IEnumerable<Release_Act_insideMessageVo> Tabs(Role role, ActivityRow row) => BagsOf(row.id).Select(bag => new Release_Act_insideMessageVo
    {
        id = bag.id, nameChinese = bag.nameChinese, textChinese = bag.textChinese, details1 = $"{bag.opens}|{bag.lasts}",
        details2 = row.Type == ActivityType.LimitTimeGift ? $"{bag.limit}|{bag.worth}" : $"{bag.limit}|{bag.level}|{bag.worth}",
        cost1 = bag.gold > 0 ? $"{ForGold};{bag.gold}" : $"{ForMoney};{bag.product}", reward = bag.reward, number = bag.number,
    });

    public override Release_TaskMessageVo Describe(Role role, Run run, Goal goal) =>
        new() { taskId = goal.Id, achieve = Activities.PartOf(role, run).Of(goal).Claimed };

    /// <summary>Nothing in them is earned.</summary>
    public override int Owed(Goal goal, Mark mark) => 0;

    public override void Check(Role role, Run run, Goal goal)
    {
        var bag = BagOf(goal);
        var opens = run.Start.AddMinutes(bag.opens);
        Refused.If(role.Level < bag.level, Codes.LevelTooLow);
        Refused.If(Now < opens, Codes.NotAvailable);
        Refused.If(Now >= opens.AddMinutes(bag.lasts), Codes.Over);
        Refused.If(Activities.PartOf(role, run).Of(goal).Claimed >= goal.Limit, Codes.NoneLeft);
    }

    // ---- for money ----------------------------------------------------------------------------------------------

    static BagRow? Sold(int product) => Calendar.Ins.Bags.Find(bag => bag.product == product);

    public bool Sells(int product) => Sold(product) != null;

    public void Check(Role role, int product)
    {
        var bag = Sold(product)!;
        Check(role, Activities.Taken(role, bag.activity).Run, GoalOf(bag));
    }

    Goal GoalOf(BagRow bag) => Activities.Goals(bag.activity).First(goal => goal.Id == bag.id);

    /// <summary>Gold comes from the order. What was paid for is his, even if the bag has gone meanwhile.</summary>
    public void Deliver(Role role, int product, DateTime paid)
    {
        var bag = Sold(product)!;
        if (Activities.Running.Find(run => run.Id == bag.activity && run.Start <= paid) is { } run)
        {
            Activities.PartOf(role, run).Of(GoalOf(bag)).Claimed++;
            Activities.Tell(role, run, [GoalOf(bag)]);
        }
        role.Award(bag.nameChinese, bag.Awards.Where(static award => award.Id != Resources.Gold));
    }
}
