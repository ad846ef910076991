using Game.Activity;

namespace Realm.Activity;

/// <summary>The silver turntable: seven gifts and a greater one, which turns up seldom. Who spends silver turns it for nothing.</summary>
public sealed class Turntable() : Festival(ActivityType.SliverTreasury, 150)
{
    const int Spin = 1;

    public override List<Release_TaskMessageVo> Tasks(Role role, Run run) => [First(FeastOf(role, run)), Wheel(FeastOf(role, run))];

    static Release_TaskMessageVo Wheel(Feast feast) =>
        new() { taskId = Spin, progress = feast.PaidFor(Spin), receiveProgress = feast.Free.GetValueOrDefault(Spin), achieve = feast.Slot };

    protected override Release_TaskMessageVo Earn(Role role, Run run, Release_Act_insideMessageVo row, Feast feast)
    {
        feast.Free[Spin] = feast.Free.GetValueOrDefault(Spin) + 1;
        return Wheel(feast);
    }

    static (int Id, int Count) GiftAt(Release_Act_insideMessageVo row, int slot)
    {
        var (ids, counts) = (Cells.Ints(row.reward), Cells.Ints(row.number));
        return slot < ids.Count ? (ids[slot], counts[slot]) : (GameUtil.IntParse(row.extra_id), GameUtil.IntParse(row.extra_number));
    }

    /// <summary>Free turns that are left are taken for him.</summary>
    public override IEnumerable<(int Id, int Count)> Due(Role role, Run run, Part part) => part.Feast is { } feast && FindRow(role, run) is { } row
        ? Enumerable.Range(0, feast.Free.GetValueOrDefault(Spin)).Select(_ => GiftAt(row, Draw(row.probability))) : [];

    public override Release_ReceiveAwardMessageVo Claim(Role role, Run run, int task)
    {
        var (row, feast) = (RowFor(role, run), FeastOf(role, run));
        Refused.If(task != Spin, Codes.NotFound);
        if (feast.Free.GetValueOrDefault(Spin) > 0) feast.Free[Spin]--;
        else
        {
            role.Take(Release_Const.ITEM_GOLD, row.GetCost1ByBuyNum(feast.PaidFor(Spin)));
            feast.Pay(Spin);
        }
        var slot = feast.Slot = Draw(row.probability);
        Realm.After(TimeSpan.Zero, () => Activities.Report(role, run, [First(feast)]));
        return new() { activityId = run.Id, task = Wheel(feast), items = Hand(role, [GiftAt(row, slot)]), resource = role.Changes() };
    }
}
