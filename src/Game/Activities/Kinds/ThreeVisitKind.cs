namespace Game.Activity;

/// <summary>Three visits to the thatched house.</summary>
public sealed class ThreeVisitKind() : TieredKind(154)
{
    static Release_ThreeVisitGrassHouseActivityData Visits => Release_ThreeVisitGrassHouseActivityData.Ins;
    static Release_ThreeVisitGrassHouseMediator? Window => Screen<Release_ThreeVisitGrassHouseMediator>();

    public override ActivityType Type => ActivityType.ThreeVisitGrassHouse;
    protected internal override string[] Windows => ["Release_ThreeVisitGrassHouseMediator", "Release_ThreeVisitOtherRewardMediator"];
    protected override Delivery OtherDataFrom => Delivery.All;
    protected internal override void Tasks(List<Release_TaskMessageVo> tasks) => Visits.UpdateThreeVisitActivity(tasks, Type);
    protected internal override void Told(string otherData) => Visits.UpdateThreeVisitAskWelfareNum(otherData);
    protected internal override void Configured(Release_InsActivityInfoMessageVo arrived) => Visits.UpdateThreeVisitActivity();
    protected internal override void Stopped() => Visits.Forget();
    internal override void Refused() => Window?.SetBtnStateEnable(true);

    /// <summary>A visit that led to the end leaves only the first task.</summary>
    internal override void Claimed(Release_ReceiveAwardMessageVo reply)
    {
        if (Activity?.tasks is { Count: >= 4 } tasks) tasks.RemoveRange(1, tasks.Count - 1);
        Visits.UpdateThreeVisitActivity();
        Window?.RefreshRewardShow(reply.items.FindAll(static item => !Release_ActivityData.IsGeneral(item)));
        Release_ActivityData.ShowGains(reply.items, reply.items.Count > 3 ? Release_ThreeVisitOtherRewardMediator.Aside : 0);
    }
}

public sealed class ThreeVisitButton()
    : ActivityButton(ActivityType.ThreeVisitGrassHouse, "btn_008_GrassHouse", "Release_ThreeVisitGrassHouseMediator", "sp_grassHouse_redPoint")
{
    protected override bool HasNews => Release_ItemData.g_Ins.IsShowGrassHouseRedPoint(Release_Const.ITEM_CARD);
}
