using Game.Assistant;

namespace Game.Activity;

/// <summary>The sign-in of the first seven days, in a window of the player's own.</summary>
public sealed class SignKind() : OperatingKind(ActivityType.SevenSign)
{
    const int OpenLevel = 141;

    protected internal override string[] Windows => ["Release_SignMediator"];
    protected internal override void Began(BDBOActVo activity, List<Release_TaskMessageVo> tasks) => Changed(activity, tasks);
    protected internal override void Configured(BDBOActVo activity) => Changed(activity, activity.tasks ?? []);

    protected internal override void Changed(BDBOActVo activity, List<Release_TaskMessageVo> tasks)
    {
        Sign.Release_SignData.Ins.UpdateSign(tasks);
        Screen<Else.Release_MenuMediator>()?.menuUpMediatorView?.RefreshSignRedPointShow();
    }

    /// <summary>Whoever has everything needs the window no more.</summary>
    internal override void Claimed(Release_ReceiveAwardMessageVo reply)
    {
        base.Claimed(reply);
        if (Sign.Release_SignData.Ins.IsAllClaimed) CloseWindows(Windows);
    }

    protected internal override void Told(BDBOActVo activity, string otherData) => EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);

    internal override bool? ShowsButton(Release_RoleMessageVo role) => Release_DBOActivityData.Ins.GetActivityByActType(Type) is { } activity
        && Release_InsideActivityData.Ins.IsWindowOpen(activity.actId) && role.level >= Setting(OpenLevel);
}

public sealed class SignButton() : ActivityButton(ActivityType.SevenSign, "btn_003_sign", "Release_SignMediator", "sp_sign_redPoint")
{
    protected override bool HasNews => Sign.Release_SignData.Ins.IsShowSignRedPoint;
    protected override AssistantStepTypes Step => AssistantStepTypes.ClickSevenDaySign;
}
