namespace Game.Activity;

/// <summary>A present that is shared with a friend.</summary>
public sealed class LineKind() : OperatingKind(ActivityType.Line)
{
    protected internal override string[] Windows => ["Release_LineMediator"];

    internal override bool? ShowsButton(Release_RoleMessageVo role) => Release_DBOActivityData.Ins.GetActivityByActType(Type) == null ? false : null;
}
