using Game.Recharge;

namespace Game.Activity;

/// <summary>The gifts of the first recharge: the first at once, each further one a day later.</summary>
public sealed class FirstChargeKind() : OperatingKind(ActivityType.FirstChargeReward)
{
    protected internal override string[] Windows => ["Release_FirstRechargeActivityMediator"];

    static Release_FirstRechargeActivityData Data => Release_FirstRechargeActivityData.Ins;

    /// <summary>Unlike others it is told all with every list.</summary>
    internal override void Take(int activityId, List<Release_TaskMessageVo> tasks, string otherData, Delivery from)
    {
        Release_DBOActivityData.Ins.UpdateOtherData(activityId, otherData);
        Release_DBOActivityData.Ins.UpdateActivityTasks(activityId, tasks, from != Delivery.Push);
    }

    protected internal override void Began(BDBOActVo activity, List<Release_TaskMessageVo> tasks)
    {
        Changed(activity, tasks);
        Configured(activity);
    }

    protected internal override void Changed(BDBOActVo activity, List<Release_TaskMessageVo> tasks)
    {
        if (activity.tasks != null) Release_FirstRechargeOtherData.SetDays(activity.tasks);
        Data.UpdateFirstRecharge(tasks);
    }

    protected internal override void Configured(BDBOActVo activity) => Screen<Release_FirstRechargeActivityMediator>()?.RefreshActivityTagsListUI();

    protected internal override void Told(BDBOActVo activity, string otherData)
    {
        Data.UpdateActivityOtherData(activity.actId, otherData);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
    }

    internal override bool? ShowsButton(Release_RoleMessageVo role) => DllToGameUtil.AppInfo().type != 0 ? false
        : Release_RechargeData.Ins.GetRechargeInfo() is not { status: var status } ? null
        : status == 1 || Release_DBOActivityData.Ins.GetActivityByActType(Type)?.otherData.Split(';') is [_, _, not "1", ..];
}

public sealed class FirstRechargeButton() : ActivityButton(ActivityType.FirstChargeReward, "btn_002_first_pay", "Release_FirstRechargeActivityMediator")
{
    protected override string Effect => RechargeButton.Shine;
}
