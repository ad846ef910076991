namespace Game.Activity;

/// <summary>The growth fund. Its first task is the fund itself and has a row of the same number.</summary>
public sealed class GrowthFundKind : InsideKind
{
    const int Fund = Release_GrowthFundActivityData.GrowthFundID;

    static Release_GrowthFundActivityData Goals => Release_GrowthFundActivityData.Ins;

    public override ActivityType Type => ActivityType.GrowthFund;
    protected internal override string[] Windows => ["Release_GrowthFundActivityMediator"];
    protected internal override bool KeepsAllRows => true;
    protected override bool Sorted => true;
    protected internal override int RowOf(int taskId) => taskId == Fund ? Fund : taskId / 100;
    protected internal override void Tasks(List<Release_TaskMessageVo> tasks) => Goals.UpdateGrowthFundActivity(tasks);
    protected internal override void Configured(Release_InsActivityInfoMessageVo arrived) => Goals.UpdateConfig();
    protected internal override void Stopped() => Goals.Reset();
}

public sealed class GrowthFundButton()
    : ActivityButton(ActivityType.GrowthFund, "btn_018_growth_fund", "Release_GrowthFundActivityMediator", "sp_growthFund_redPoint")
{
    protected override bool HasNews => Release_GrowthFundActivityData.Ins.IsShowGrowthFundRedPoint;
}
