using Game.Activity;

namespace Realm.Activity;

/// <summary>Visits to the thatched cottage. The host lays out three gifts; each can be raised for gold before they are taken together.</summary>
public sealed class Visits() : Festival(ActivityType.ThreeVisitGrassHouse, 154)
{
    const int Gifts = 3, Highest = 2;
    /// <summary>Counts what was paid for raising gifts.</summary>
    const int Raising = 1;

    public override string OtherData(Role role, Run run) => $"{FeastOf(role, run).PaidFor(Raising)}";

    public override List<Release_TaskMessageVo> Tasks(Role role, Run run)
    {
        var feast = FeastOf(role, run);
        return [First(feast), .. feast.Gifts.Select(static (level, place) => Gift(place, level))];
    }

    protected override Release_TaskMessageVo First(Feast feast)
    {
        var first = base.First(feast);
        first.achieve = feast.PaidFor(Whole);
        return first;
    }

    static Release_TaskMessageVo Gift(int place, int level) => new() { taskId = place + 1, progress = level };

    protected override Release_TaskMessageVo? Earn(Role role, Run run, Release_Act_insideMessageVo row, Feast feast)
    {
        role.Award(Calendar.Ins.Find(run.Id)!.nameChinese, [(Release_Const.ITEM_CARD, 1)]);
        return null;
    }

    [Request(322000)]
    void Visit(Session s, Release_SgmlXFReqSendVo request)
    {
        var role = s.Role;
        var (run, row, feast) = Visited(role, request.activityid);
        Refused.If(feast.Gifts.Count > 0, Codes.HostWaits);
        if (role.Count(Release_Const.ITEM_CARD) > 0) role.Take(Release_Const.ITEM_CARD, 1);
        else Pay(role, row, feast);
        feast.Gifts = [.. Enumerable.Range(0, Gifts).Select(_ => Draw(row.probability))];
        s.Reply(new Release_SgmlXFRespMessageVo { activityid = run.Id, tasks = Tasks(role, run), resource = role.Changes() });
    }

    static void Pay(Role role, Release_Act_insideMessageVo row, Feast feast)
    {
        role.Take(Release_Const.ITEM_GOLD, row.GetCost1ByBuyNum(feast.PaidFor(Whole)));
        feast.Pay(Whole);
    }

    [Request(322002)]
    void Raise(Session s, Release_SgmlQFReqSendVo request)
    {
        var role = s.Role;
        var (run, row, feast) = Visited(role, request.activityid);
        var place = request.taskid - 1;
        Refused.If(place < 0 || place >= feast.Gifts.Count, Codes.NotFound);
        var level = feast.Gifts[place];
        Refused.If(level >= Highest, Codes.Highest);
        role.Take(Release_Const.ITEM_GOLD, row.GetCost2ByBuyNum(feast.PaidFor(Raising)) * Cells.Ints(row.cost3)[level]);
        feast.Pay(Raising);
        feast.Gifts[place]++;
        s.Reply(new Release_SgmlQFRespMessageVo
        {
            activityid = run.Id, task = Gift(place, feast.Gifts[place]), resource = role.Changes(), otherData = OtherData(role, run),
        });
    }

    [Request(322004)]
    void BuyCard(Session s, Release_SgmlBuyQJReqSendVo request)
    {
        var (run, row, feast) = Visited(s.Role, request.activityid);
        Pay(s.Role, row, feast);
        s.Role.Reward([(Release_Const.ITEM_CARD, 1)]);
        s.Reply(new Release_SgmlBuyQJRespMessageVo { activityid = run.Id, task = First(feast), resource = s.Role.Changes() });
    }

    public override Release_ReceiveAwardMessageVo Claim(Role role, Run run, int task)
    {
        var (row, feast) = (RowFor(role, run), FeastOf(role, run));
        Refused.If(task != Whole, Codes.NotFound);
        Refused.If(feast.Gifts.Count == 0, Codes.NotReached);
        var items = Hand(role, Unwrap(row, feast));
        feast.Gifts.Clear();
        return new() { activityId = run.Id, task = First(feast), resource = role.Changes(), items = items };
    }

    /// <summary>A thing for each gift, and now and then one more.</summary>
    List<(int, int)> Unwrap(Release_Act_insideMessageVo row, Feast feast)
    {
        var things = feast.Gifts.ConvertAll(level => Draw(At(row.reward, level), At(row.number, level)));
        if (IsLucky(row.extra_probability)) things.Add(Draw(row.extra_id, row.extra_number));
        return things;
    }

    /// <summary>The gifts that he has paid for are his.</summary>
    public override IEnumerable<(int Id, int Count)> Due(Role role, Run run, Part part) =>
        part.Feast is { Gifts.Count: > 0 } feast && FindRow(role, run) is { } row ? Unwrap(row, feast) : [];
}
