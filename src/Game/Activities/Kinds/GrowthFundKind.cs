namespace Game.Activity;

/// <summary>The growth fund. Its first task is the fund itself and has a row of the same number.</summary>
public sealed class GrowthFundKind : InsideKind
{
    const int Fund = 4201;

    public override ActivityType Type => ActivityType.GrowthFund;
    protected internal override bool KeepsAllRows => true;
    protected override Delivery TasksFrom => Delivery.Login | Delivery.Push;
    protected override bool Sorted => true;
    protected internal override int RowOf(int taskId) => taskId == Fund ? Fund : taskId / 100;

    internal override void Take(int activityId, List<Release_TaskMessageVo> tasks, string otherData, Delivery from)
    {
        base.Take(activityId, tasks, otherData, from);
        if (from == Delivery.Login) LaterFeatures.RefreshGrowthFund();
    }
}
