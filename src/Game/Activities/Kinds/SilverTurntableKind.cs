namespace Game.Activity;

/// <summary>The silver turntable, which shows the gains when it has come to rest.</summary>
public sealed class SilverTurntableKind() : TieredKind(150)
{
    static Release_SilverTurntableData Wheel => Release_SilverTurntableData.Ins;
    static Release_SilverTurntableMediator? Window => Screen<Release_SilverTurntableMediator>();

    public override ActivityType Type => ActivityType.SliverTreasury;
    protected internal override string[] Windows => ["Release_SilverTurntableMediator"];
    internal override void Refused() => Window?.Stop();

    protected internal override void Configured(Release_InsActivityInfoMessageVo arrived)
    {
        if (Window is { IsOpen: true } window) window.UpdateWin();
    }

    /// <summary>What a turn has won is shown, even if the light never gets there.</summary>
    protected internal override void Stopped()
    {
        if (Wheel.isStartTurnTable)
        {
            Window?.Stop();
            Release_ActivityData.ShowGains(Wheel.curRewardItems ?? []);
        }
        Wheel.Forget();
    }

    protected internal override void Tasks(List<Release_TaskMessageVo> tasks)
    {
        Wheel.UpdateSilverTurntableActivity(tasks, Type);
        Screen<Else.Release_MenuMediator>()?.menuUpMediatorView.RefreshSilverTurntableRedPointShow();
    }

    internal override void Claimed(Release_ReceiveAwardMessageVo reply)
    {
        Release_InsideActivityData.Ins.UpdateActivityTask(reply.task, reply.activityId, true);
        Wheel.curRewardItems = reply.items;
    }
}

public sealed class SilverTurntableButton()
    : ActivityButton(ActivityType.SliverTreasury, "btn_011_SilverTurntable", "Release_SilverTurntableMediator", "sp_SilverTurntable_redPoint")
{
    protected override bool HasNews => Release_SilverTurntableData.Ins.IsShowSilverTurntableRedPoint;
}
