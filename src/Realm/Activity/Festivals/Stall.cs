using Game.Activity;

namespace Realm.Activity;

/// <summary>A shop for a week: a few goods, each at a price that rises with every purchase, up to a limit. Free purchases go to the goods in turn.</summary>
public abstract class Stall(ActivityType type, int openLevelRow) : Festival(type, openLevelRow)
{
    protected override bool IsDaily => false;

    public override List<Release_TaskMessageVo> Tasks(Role role, Run run)
    {
        var feast = FeastOf(role, run);
        var goods = FestivalRow.Of(run.Id).First().reward.Split(';').Length;
        return [First(feast), .. Enumerable.Range(1, goods).Select(task => Goods(feast, task))];
    }

    static Release_TaskMessageVo Goods(Feast feast, int task) =>
        new() { taskId = task, progress = feast.Free.GetValueOrDefault(task), receiveProgress = feast.PaidFor(task) };

    protected override Release_TaskMessageVo Earn(Role role, Run run, Release_Act_insideMessageVo row, Feast feast)
    {
        var task = feast.Turn++ % row.GetRewardList.Count + 1;
        feast.Free[task] = feast.Free.GetValueOrDefault(task) + 1;
        return Goods(feast, task);
    }

    public override Release_ReceiveAwardMessageVo Claim(Role role, Run run, int task)
    {
        var (row, feast) = (RowFor(role, run), FeastOf(role, run));
        var goods = row.GetRewardList;
        Refused.If(task < 1 || task > goods.Count, Codes.NotFound);
        if (feast.Free.GetValueOrDefault(task) > 0) feast.Free[task]--;
        else
        {
            Refused.If(feast.PaidFor(task) >= Cells.Ints(row.details1)[task - 1], Codes.NoneLeft);
            role.Take(Release_Const.ITEM_GOLD, row.GoodsPrice(task, feast.PaidFor(task)));
            feast.Pay(task);
        }
        var (id, count) = (goods[task - 1], row.GetNumberList[task - 1]);
        var items = Hand(role, [(id, count)]);
        role.Did(Deed.ItemBought, id, count);
        return new() { activityId = run.Id, task = Goods(feast, task), items = items, resource = role.Changes() };
    }

    /// <summary>Free goods that he hasn't fetched are sent after him.</summary>
    public override IEnumerable<(int Id, int Count)> Due(Role role, Run run, Part part) => part.Feast is { } feast && FindRow(role, run) is { } row
        ? feast.Free.Select(free => (row.GetRewardList[free.Key - 1], row.GetNumberList[free.Key - 1] * free.Value)) : [];
}

public sealed class WarBooks() : Stall(ActivityType.HardWorkingWarBook, 153);
public sealed class GemStall() : Stall(ActivityType.GemShopTroops, 151);
