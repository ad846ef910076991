using Game.Login;

namespace Game.Activity;

/// <summary>The sign-in of the first seven days, in a window of the player's own.</summary>
public sealed class SignKind() : OperatingKind(ActivityType.SevenSign)
{
    const int OpenLevel = 141;

    protected internal override string[] Windows => ["Release_SignMediator"];
    protected internal override void Told(BDBOActVo activity, string otherData) => EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);

    internal override bool? ShowsButton(Release_RoleMessageVo role) => Release_DBOActivityData.Ins.GetActivityByActType(Type) is { } activity
        && Release_InsideActivityData.Ins.IsWindowOpen(activity.actId) && role.level >= Setting(OpenLevel);
}
