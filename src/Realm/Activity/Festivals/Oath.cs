using Game.Activity;

namespace Realm.Activity;

/// <summary>The oath in the peach garden: wine to drink, a book to write in, a sword to dance with. Each brings something, seldom two things.</summary>
public sealed class Oath() : Festival(ActivityType.PeachSworn, 152)
{
    static readonly int[] s_things = [Release_Const.ITEM_WINE_CUB, Release_Const.ITEM_BOOK, Release_Const.ITEM_GEM_SWORD];

    public override List<Release_TaskMessageVo> Tasks(Role role, Run run)
    {
        var feast = FeastOf(role, run);
        return [First(feast), .. s_things.Select((_, place) => Rite(feast, place + 1))];
    }

    static Release_TaskMessageVo Rite(Feast feast, int task) => new() { taskId = task, progress = feast.PaidFor(task) };

    protected override Release_TaskMessageVo? Earn(Role role, Run run, Release_Act_insideMessageVo row, Feast feast)
    {
        role.Award(Calendar.Ins.Find(run.Id)!.nameChinese, [(s_things[feast.Turn++ % s_things.Length], 1)]);
        return null;
    }

    [Request(324000)]
    void Buy(Session s, Release_TYJYBuyReqSendVo request)
    {
        var role = s.Role;
        var (run, row, feast) = Visited(role, request.activityid);
        Refused.If(request.type < 1 || request.type > s_things.Length, Codes.NotFound);
        role.Take(Release_Const.ITEM_GOLD, row.GetCost1ByBuyNum(feast.PaidFor(request.type)));
        feast.Pay(request.type);
        role.Reward([(s_things[request.type - 1], 1)]);
        s.Reply(new Release_TYJYBuyRespMessageVo { activityid = run.Id, task = Rite(feast, request.type), resource = role.Changes() });
    }

    public override Release_ReceiveAwardMessageVo Claim(Role role, Run run, int task)
    {
        var row = RowFor(role, run);
        Refused.If(task < 1 || task > s_things.Length, Codes.NotFound);
        role.Take(s_things[task - 1], 1);
        List<(int, int)> gifts = [Draw(At(row.reward, task - 1), At(row.number, task - 1))];
        if (IsLucky(row.extra_probability)) gifts.Insert(0, Draw(At(row.extra_id, task - 1), At(row.extra_number, task - 1)));
        return new() { activityId = run.Id, task = Rite(FeastOf(role, run), task), items = Hand(role, gifts), resource = role.Changes() };
    }
}
