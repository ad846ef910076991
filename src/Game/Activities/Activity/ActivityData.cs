namespace Game.Activity;

/// <summary>An activity that runs, of either family.</summary>
public abstract class Release_BaseActVo : IComparable
{
    public int actId;
    public ActivityType type;

    /// <summary>Takes its kind from its record and registers.</summary>
    public abstract void Init();
    public abstract int CompareTo(object? other);
}

/// <summary>Knows the kind of every running activity by its id, and asks the realm for what all kinds have in common.</summary>
public sealed class Release_ActivityData : Release_BaseData
{
    static readonly OrderedDictionary<int, Release_BaseActVo> activityClass = [];

    public static Release_ActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_ActivityData>()!;

    public override void Reset() => activityClass.Clear();

    /// <summary>The first registration of an id stays.</summary>
    public void Add(int activityId, Release_BaseActVo entry) => activityClass.TryAdd(activityId, entry);
    public void remove(int activityId) => activityClass.Remove(activityId);
    public Release_BaseActVo? get(int activityId) => activityClass.GetValueOrDefault(activityId);
    public List<Release_BaseActVo> GetActivityList => [.. activityClass.Values];

    public void SendReceiveAward(int activityId, int taskId) =>
        NetManager.Ins.SendSocket(new Release_BReceiveAwardSendVo { activityId = activityId, taskId = taskId });
    public void SendGetActivityTasksReq(int activityId) => NetManager.Ins.SendSocket(new Release_GetActivityTasksReqSendVo { activityId = activityId });
    public void SendcdkReq(int activityId, string cdk) => NetManager.Ins.SendSocket(new Release_BcdkReqSendVo { activityId = activityId, cdk = cdk });

    /// <summary>Shows or hides the menu's button of a kind, 0 being the activity window; 1 when that changed what is seen.</summary>
    public int IsShowActivityBtn(ActivityType type, Release_Button button)
    {
        if (Role is not { } role) return 0;
        var kind = ActivityKind.Of(type);
        if (kind.ButtonName is { } name) button.SetLable(name);
        if (kind.ShowsButton(role) is not { } shown || shown == button.GetActive()) return 0;
        button.SetActive(shown);
        return 1;
    }

    /// <summary>Tasks go where their kind wants them. What has stopped meanwhile, or never began, gets none.</summary>
    public void TakeTasks(int activityId, List<Release_TaskMessageVo> tasks, string otherData, Delivery from)
    {
        if (get(activityId) is { } activity) ActivityKind.Of(activity.type).Take(activityId, tasks, otherData, from);
    }

    internal static bool IsGeneral(Release_ShowItemMessageVo item) => item.itemId is >= 2000000 and < 3000000;

    /// <summary>Things float by as tips, in the middle or beside it; generals introduce themselves.</summary>
    public static void ShowGains(List<Release_ShowItemMessageVo> items, float beside = 0)
    {
        foreach (var item in items.Where(static item => !IsGeneral(item))) MediatorMgr.g_Ins.OpenTipItemMediator(item.itemId, item.itemNum, posX: beside);
        General.Release_RecruitSuccessMediator.Introduce(items);
    }
}

public sealed class Release_DiscussData : Release_BaseData
{
    public static Release_DiscussData Ins => DataMgr.g_Ins.GetBaseData<Release_DiscussData>()!;

    public void SendForumCommentReq() => NetManager.Ins.SendSocket(new Release_ForumCommentReqSendVo());
}

public sealed class Release_ReceiveAwardReceive : Release_BaseReceive<Release_ReceiveAwardMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveAwardMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        if (Release_ActivityData.Ins.get(vo.activityId) is { } activity) ActivityKind.Of(activity.type).Claimed(vo);
    }

    protected override void ProcessDataRefused(Release_ReceiveAwardMessageVo vo) => ActivityKind.ClaimRefused();
}

public sealed class Release_GetActivityTasksRespReceive : Release_BaseReceive<Release_GetActivityTasksRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetActivityTasksRespMessageVo vo) =>
        Release_ActivityData.Ins.TakeTasks(vo.activityId, vo.tasks, vo.otherData, Delivery.Answer);
}

public sealed class Release_PushActivityTaskDataReceive : Release_BaseReceive<Release_PushActivityTaskDataMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushActivityTaskDataMessageVo vo) =>
        Release_ActivityData.Ins.TakeTasks(vo.activityId, vo.task, vo.otherData, Delivery.Push);
}

public sealed class Release_ActivityStartNotifyReceive : Release_BaseReceive<Release_ActivityStartNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_ActivityStartNotifyMessageVo vo) => Release_DBOActivityData.Ins.AddActivity(vo.info);
}

public sealed class Release_InsActivityStartNotifyReceive : Release_BaseReceive<Release_InsActivityStartNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_InsActivityStartNotifyMessageVo vo) => Release_InsideActivityData.Ins.AddActivity(vo.insInfo);
}

public sealed class Release_ActivityStopNotifyReceive : Release_BaseReceive<Release_ActivityStopNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_ActivityStopNotifyMessageVo vo)
    {
        if (vo.type == Release_ActivityStopNotifyMessageVo.Inside) Release_InsideActivityData.Ins.RemoveActivity(vo.activityid);
        else if (vo.type == Release_ActivityStopNotifyMessageVo.Operating) Release_DBOActivityData.Ins.RemoveActivity(vo.activityid);
    }
}

public sealed class Release_PushActivityConfigReceive : Release_BaseReceive<Release_PushActivityConfigMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushActivityConfigMessageVo vo)
    {
        if (vo.dboInfo != null) Release_DBOActivityData.Ins.UpdateActivityConfig(vo.dboInfo);
        if (vo.insInfo != null) Release_InsideActivityData.Ins.UpdateActivityConfig(vo.insInfo);
    }
}

public sealed class Release_AcitityNewServerGoNotifyReceive : Release_BaseReceive<Release_AcitityNewServerGoNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_AcitityNewServerGoNotifyMessageVo vo) =>
        Release_InsideActivityData.Ins.SetAcitityNewServerGo(vo.stages, vo.receives);
}

/// <summary>A gift code was good.</summary>
public sealed class Release_BcdkRespReceive : Release_BaseReceive<Release_BcdkRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_BcdkRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.items);
    }
}

public sealed class Release_ForumCommentRespReceive : Release_BaseReceive<Release_ForumCommentRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ForumCommentRespMessageVo vo)
    {
        if (vo.role != null) Release_RoleData.Ins.UpdateCurRole(vo.role);
    }
}
