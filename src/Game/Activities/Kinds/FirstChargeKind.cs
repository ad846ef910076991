using Game.Login;
using Game.Recharge;

namespace Game.Activity;

/// <summary>The gifts of the first recharge: the first at once, each further one a day later.</summary>
public sealed class FirstChargeKind() : OperatingKind(ActivityType.FirstChargeReward)
{
    protected internal override string[] Windows => ["Release_FirstRechargeActivityMediator"];

    /// <summary>Unlike others it is told all with every list.</summary>
    internal override void Take(int activityId, List<Release_TaskMessageVo> tasks, string otherData, Delivery from)
    {
        Release_DBOActivityData.Ins.UpdateOtherData(activityId, otherData);
        Release_DBOActivityData.Ins.UpdateActivityTasks(activityId, tasks, from != Delivery.Push);
    }

    protected internal override void Began(BDBOActVo activity, List<Release_TaskMessageVo> tasks) => SetDays(activity);
    protected internal override void Changed(BDBOActVo activity, List<Release_TaskMessageVo> tasks) => SetDays(activity);
    protected internal override void Told(BDBOActVo activity, string otherData) => EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);

    /// <summary>The second day begins when that of the recharge ends.</summary>
    static void SetDays(BDBOActVo activity)
    {
        if (activity.tasks is not [{ progress: > 0 } first, ..] tasks) return;
        for (var day = 1; day < tasks.Count; day++) tasks[day].execTime = first.execTime.Date.AddDays(day).AddSeconds(-1);
    }

    internal override bool? ShowsButton(Release_RoleMessageVo role) => DllToGameUtil.AppInfo().type != 0 ? false
        : Release_RechargeData.Ins.GetRechargeInfo() is not { status: var status } ? null
        : status == 1 || Release_DBOActivityData.Ins.GetActivityByActType(Type)?.otherData.Split(';') is [_, _, not "1", ..];
}
