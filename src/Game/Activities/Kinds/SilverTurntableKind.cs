namespace Game.Activity;

/// <summary>The silver turntable, which shows the gains when it has come to rest.</summary>
public sealed class SilverTurntableKind() : TieredKind(150)
{
    public override ActivityType Type => ActivityType.SliverTreasury;
    protected internal override string[] Windows => ["Release_SilverTurntableMediator"];

    internal override void Claimed(Release_ReceiveAwardMessageVo reply)
    {
        Release_InsideActivityData.Ins.UpdateActivityTask(reply.task, reply.activityId, true);
        LaterFeatures.KeepTurntableGains(reply.items);
    }
}
