namespace Game.Activity;

/// <summary>The oath in the peach garden.</summary>
public sealed class PeachSwornKind() : TieredKind(152)
{
    public override ActivityType Type => ActivityType.PeachSworn;
    protected internal override string[] Windows =>
        ["Release_PeachSwornActivityMediator", "Release_ThreeVisitOtherRewardMediator", "Release_PeachSwornRewardMediator"];
    protected override Delivery OtherDataFrom => Delivery.Push;
    protected internal override void Tasks(List<Release_TaskMessageVo> tasks) => Release_PeachSwornActivityData.Ins.UpdatePeachSwornActivity(tasks, Type);
    protected internal override void Configured(Release_InsActivityInfoMessageVo arrived) => Release_PeachSwornActivityData.Ins.UpdatePeachSwornActivity();
    protected internal override void Stopped() => Release_PeachSwornActivityData.Ins.Forget();

    /// <summary>The gains wait until the scene has been played; of two the first is an extra.</summary>
    internal override void Claimed(Release_ReceiveAwardMessageVo reply)
    {
        var task = reply.task?.taskId ?? 0;
        Screen<Release_PeachSwornActivityMediator>()?.ProductEffect(task);
        BTimerMgr.Ins.AddTimer(_ =>
        {
            if (reply.items is [var extra, var other] && !Release_ActivityData.IsGeneral(extra))
            {
                var tip = Text(task switch { 1 => 1133, 2 => 1134, _ => 1135 });
                Screen<Release_ThreeVisitOtherRewardMediator>()?.OpenWithShowItemMessageVo(extra, tip, Type);
                Release_ActivityData.ShowGains([other], Release_ThreeVisitOtherRewardMediator.Aside);
            }
            else Release_ActivityData.ShowGains(reply.items);
        }, task switch { 1 or 3 => 1.5f, 2 => 2.5f, _ => 0 });
    }
}

public sealed class PeachSwornButton()
    : ActivityButton(ActivityType.PeachSworn, "btn_009_PeachSworn", "Release_PeachSwornActivityMediator", "sp_peachSworn_redPoint")
{
    protected override bool HasNews => Release_ItemData.g_Ins.IsShowPeachSwornRedPoint(Release_Const.ITEM_GEM_SWORD);
}
