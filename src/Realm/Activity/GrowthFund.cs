using Game.Activity;
using Game.Login;
using Realm.Item;

namespace Realm.Activity;

/// <summary>How many have bought each fund. Invented people do so, too, once they are strong enough.</summary>
static class FundBuyers
{
    const int Strong = 20;

    public sealed class Ledger { public Dictionary<int, int> Sold = []; }

    public static int Count(Server realm, int fund) =>
        realm.Store.Get<Ledger>(0).Sold.GetValueOrDefault(fund) + realm.Roles.Count(static role => role.Invented && role.Level >= Strong);

    /// <summary>Takes the price of a fund from who may have it.</summary>
    public static void Sell(Role role, int fund, string details)
    {
        var terms = FundTerms.Read(details)!.Value;
        Refused.If(role.Record.vipLevel < terms.Vip, Codes.VipTooLow);
        role.Take(Resources.Gold, terms.Gold);
        var sold = role.Realm.Store.Get<Ledger>(0).Sold;
        sold[fund] = sold.GetValueOrDefault(fund) + 1;
    }
}

/// <summary>The growth fund: goals count from the start, and pay whoever has bought it.</summary>
public sealed class GrowthFund : ActivityKind
{
    const int Fund = Release_GrowthFundActivityData.GrowthFundID;

    public override bool Is(ActivityType type) => type == ActivityType.GrowthFund;
    public override bool IsInside => true;
    public override IEnumerable<Goal> Goals(ActivityRow row) =>
        GoalsOfTabs(row).Where(static goal => goal.Id / 100 != Fund).Prepend(new(Fund, ActivityType.GrowthFund, 0, 0, []));

    static bool IsBought(Part part) => part.Marks.GetValueOrDefault(Fund) is { Claimed: > 0 };

    /// <summary>What was reached is only owed to who has bought the fund.</summary>
    public override IEnumerable<(int Id, int Count)> Due(Role role, Run run, Part part) => IsBought(part) ? base.Due(role, run, part) : [];

    public override Release_TaskMessageVo Describe(Role role, Run run, Goal goal)
    {
        var bought = IsBought(Activities.PartOf(role, run));
        if (goal.Id == Fund) return new() { taskId = Fund, progress = bought ? 1 : 0, achieve = FundBuyers.Count(Realm, Fund) };
        var task = base.Describe(role, run, goal);
        if (!bought) task.progress = 0;
        return task;
    }

    public override void Check(Role role, Run run, Goal goal) => Refused.If(!IsBought(Activities.PartOf(role, run)), Codes.NotReached);

    /// <summary>Some of the invented people may have become strong enough.</summary>
    public void TellBuyers()
    {
        foreach (var run in Activities.Running.Where(run => Is(Calendar.Ins.Find(run.Id)!.Type)))
            foreach (var role in Realm.Online) Activities.Tell(role, run, Activities.Goals(run.Id).Take(1));
    }

    [Request(311013)]
    void Buy(Session s, Release_BuyGrowthFoundReqSendVo request)
    {
        var role = s.Role;
        var (run, kind) = Activities.Taken(role, request.activityId);
        Refused.If(kind != this, Codes.BadRequest);
        var purchase = Activities.PartOf(role, run).Of(Activities.Goals(run.Id)[0]);
        Refused.If(purchase.Claimed > 0, Codes.Claimed);
        FundBuyers.Sell(role, Fund, Calendar.Ins.Tabs.Find(static tab => tab.id == Fund)!.details2);
        purchase.Claimed = 1;
        s.Reply(new Release_BuyGrowthFoundRespMessageVo { activityId = run.Id, tasks = Tasks(role, run), resource = role.Changes() });
    }
}

/// <summary>The second fund, which is no activity: every player has his own from the first day on.</summary>
public sealed class SecondFund : Feature
{
    const int Fund = 6601;

    public sealed class Book
    {
        public bool Bought;
        public Dictionary<int, Mark> Marks = [];

        public Mark Of(Goal goal) => Marks.TryGetValue(goal.Id, out var mark) ? mark : Marks[goal.Id] = new();
    }

    List<Goal> _goals = [];

    public override void Start() => _goals = [.. (Realm.Tables.GetList<Release_ActFundConfigVo>() ?? []).Where(static row => row.id != Fund)
        .SelectMany(static row => Goal.OfTab(row.id, row.details1, row.details2, row.reward, row.number))];

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot) => snapshot.growthFund = Describe(role, _goals);

    Release_GrowthFundOtherMessageVo Describe(Role role, IEnumerable<Goal> goals)
    {
        var book = role.State<Book>();
        return new() { hadBuy = book.Bought ? 1 : 0, purchaseCount = FundBuyers.Count(Realm, Fund), tasks = [.. goals.Select(Task)] };

        Release_TaskMessageVo Task(Goal goal)
        {
            var mark = book.Of(goal);
            return new() { taskId = goal.Id, progress = book.Bought && mark.Reached ? 1 : 0, achieve = mark.Count, receiveProgress = mark.Claimed };
        }
    }

    public override void Did(Role role, Deed deed, long subject, long count)
    {
        var book = role.State<Book>();
        var changed = _goals.Where(goal => Counting.Add(goal, book.Of(goal), deed, subject, count)).ToList();
        if (changed.Count > 0) role.Push(new Release_PushGrowthFundMessageVo { growthFund = Describe(role, changed) });
    }

    public void TellBuyers()
    {
        foreach (var role in Realm.Online) role.Push(new Release_PushGrowthFundMessageVo { growthFund = Describe(role, []) });
    }

    [Request(311017)]
    void Buy(Session s, Release_BuyGrowthFoundOtherReqSendVo request)
    {
        var book = s.Role.State<Book>();
        Refused.If(book.Bought, Codes.Claimed);
        FundBuyers.Sell(s.Role, Fund, Realm.Tables.Get<Release_ActFundConfigVo>(Fund)!.details2);
        book.Bought = true;
        s.Reply(new Release_BuyGrowthFoundActRespMessageVo { growthFund = Describe(s.Role, _goals), resource = s.Role.Changes() });
    }

    [Request(311019)]
    void Claim(Session s, Release_ReceiveGrowthFundAwardReqSendVo request)
    {
        var goal = _goals.Find(goal => goal.Id == request.taskId) ?? throw new Refused(Codes.NotFound);
        var book = s.Role.State<Book>();
        var mark = book.Of(goal);
        Refused.If(!book.Bought || !mark.Reached, Codes.NotReached);
        Refused.If(mark.Claimed > 0, Codes.Claimed);
        mark.Claimed = 1;
        var items = s.Role.Reward(goal.Awards);
        s.Reply(new Release_ReceiveGrowthFundAwardRespMessageVo { growthFund = Describe(s.Role, [goal]), resource = s.Role.Changes(), items = items });
    }

    [Operator("fund reach", "lets a player reach a goal of the second fund")]
    void Reach(Role role, int task)
    {
        var goal = _goals.Find(goal => goal.Id == task) ?? throw new OperatorException($"the fund has no goal {task}");
        var mark = role.State<Book>().Of(goal);
        (mark.Reached, mark.Count) = (true, Math.Max(mark.Count, goal.Requirement));
        role.Push(new Release_PushGrowthFundMessageVo { growthFund = Describe(role, [goal]) });
    }
}
