namespace Game.Activity;

/// <summary>The oath in the peach garden.</summary>
public sealed class PeachSwornKind() : TieredKind(152)
{
    public override ActivityType Type => ActivityType.PeachSworn;
    protected internal override string[] Windows => ["Release_PeachSwornActivityMediator", "Release_ThreeVisitOtherRewardMediator"];
    protected override Delivery OtherDataFrom => Delivery.Push;

    /// <summary>The gains wait until the scene has been played; of two the first is shown as an extra.</summary>
    internal override void Claimed(Release_ReceiveAwardMessageVo reply)
    {
        var task = reply.task?.taskId ?? 0;
        LaterFeatures.PlayOath(task);
        BTimerMgr.Ins.AddTimer(_ =>
        {
            if (reply.items is [var item]) Release_ActivityData.ShowGains([item]);
            else if (reply.items is [var extra, _])
                if (Release_ActivityData.IsGeneral(extra)) Release_ActivityData.ShowGains([extra]);
                else LaterFeatures.ShowExtraReward(extra, Text(task switch { 1 => 1133, 2 => 1134, _ => 1135 }), Type);
        }, task switch { 1 or 3 => 1.5f, 2 => 2.5f, _ => 0 });
    }
}
