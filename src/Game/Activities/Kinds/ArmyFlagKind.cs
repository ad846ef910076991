namespace Game.Activity;

/// <summary>Tasks for army flags, in a window of the player's own.</summary>
public sealed class ArmyFlagKind : InsideKind
{
    const int OpenLevel = 142;

    public override ActivityType Type => ActivityType.ArmyFlag;
    protected internal override bool KeepsAllRows => true;
    protected override Delivery OtherDataFrom => Delivery.Login | Delivery.Answer;
    protected override bool Sorted => true;
    protected internal override int RowOf(int taskId) => taskId / 100;
    protected internal override void Told(string otherData) => Release_ArmyFlagActivityData.Ins.UpdateArmyFlagOtherData(otherData);

    protected internal override void Tasks(List<Release_TaskMessageVo> tasks)
    {
        Release_ArmyFlagActivityData.Ins.UpdateArmyFlagActivity(tasks, Type);
        Screen<Else.Release_MenuMediator>()?.menuUpMediatorView.RefreshArmyFlagRedPointShow();
    }

    public override void Open(int activityId)
    {
        if (Release_InsideActivityData.Ins.Holds(activityId)) MediatorMgr.g_Ins.OpenScreen("Release_ArmyFlagActivityMediator");
    }

    internal override bool? ShowsButton(Release_RoleMessageVo role) =>
        Activity is { } activity && Release_InsideActivityData.Ins.IsWindowOpen(activity.actId) && role.level >= Setting(OpenLevel);
}

public sealed class ArmyFlagButton()
    : ActivityButton(ActivityType.ArmyFlag, "btn_012_ArmyFlag", "Release_ArmyFlagActivityMediator", "sp_ArmyFlag_redPoint")
{
    protected override bool HasNews => Release_ArmyFlagActivityData.Ins.IsShowArmyFlagRedPoint;
}
