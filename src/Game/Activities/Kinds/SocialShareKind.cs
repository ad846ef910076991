namespace Game.Activity;

/// <summary>A reward for telling friends of the game.</summary>
public sealed class SocialShareKind() : OperatingKind(ActivityType.SocialShare)
{
    internal override bool? ShowsButton(Release_RoleMessageVo role) => Release_DBOActivityData.Ins.GetActivityByActType(Type) != null;
}
