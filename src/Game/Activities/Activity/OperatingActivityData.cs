namespace Game.Activity;

/// <summary>A running operating activity.</summary>
public sealed class BDBOActVo : Release_BaseActVo
{
    public Release_DBOActivityInfoMessageVo? messageVo;
    public List<Release_TaskMessageVo>? tasks;
    public string otherData = "";

    public BDBOActVo(int id, Release_DBOActivityInfoMessageVo? record)
    {
        (actId, messageVo) = (id, record);
        Init();
    }

    public override void Init()
    {
        type = (ActivityType)(messageVo?.actType ?? 0);
        Release_ActivityData.Ins.Add(actId, this);
    }

    public int GetTaskIndexByID(int taskId) => tasks?.FindIndex(task => task.taskId == taskId) ?? -1;
    public bool IsHadTaskIndex(int taskId) => GetTaskIndexByID(taskId) >= 0;

    /// <summary>Something is reached and not claimed; of what comes again, more often than claimed.</summary>
    public bool HasNews => (ActivityUIType)(messageVo?.uiType ?? 0) switch
    {
        ActivityUIType.AccumulateType or ActivityUIType.KeepTopUpType or ActivityUIType.RankType =>
            tasks?.Exists(static task => task is { progress: 1, receiveProgress: not 1 }) == true,
        ActivityUIType.RepeatTopUpType => tasks is [var only, ..] && (int)only.progress > (int)only.receiveProgress,
        _ => false,
    };

    public override int CompareTo(object? other) => other is BDBOActVo { messageVo: { } record } activity
        ? SortUtil.Chain(record.priority.CompareTo(messageVo!.priority), actId.CompareTo(activity.actId)) : -1;
}

/// <summary>A task of an operating activity with its reward.</summary>
public sealed class BctTaskVo : IComparable
{
    public int taskId, activityId;
    public Release_TaskMessageVo? messageVo;
    public Release_RewardConfigMessageVo? rewardConfigVo;

    public BctTaskVo(int id, Release_TaskMessageVo? task, int activityId)
    {
        (taskId, messageVo, this.activityId) = (id, task, activityId);
        Init();
    }

    public void Init()
    {
        var rows = Release_DBOActivityData.Ins.GetActivity(activityId)?.messageVo?.rewardConfigs;
        rewardConfigVo = rows?.FindLast(row => row.taskId == taskId) ?? rewardConfigVo;
    }
    public void UpdateInfo() => Init();
    public int CompareTo(object? other) => taskId.CompareTo(((BctTaskVo)other!).taskId);
}

/// <summary>The operating activities that run, with their tasks.</summary>
public sealed class Release_DBOActivityData : Release_BaseData
{
    readonly OrderedDictionary<int, BDBOActVo> dicActivityInfo_Vo = [];

    // What the latest event was about.
    int m_TempDoubleActivity, m_TempActivityID;
    List<Release_TaskMessageVo>? m_TempActivityList;

    public static Release_DBOActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_DBOActivityData>()!;

    public int GetTempDoubleActivity => m_TempDoubleActivity;
    public int GetTempActivityId => m_TempActivityID;
    public List<Release_TaskMessageVo>? GetTempActivityList => m_TempActivityList;

    public override void Reset()
    {
        dicActivityInfo_Vo.Clear();
        m_TempActivityList = null;
        m_TempDoubleActivity = m_TempActivityID = 0;
    }

    public BDBOActVo? GetActivity(int activityId) => dicActivityInfo_Vo.GetValueOrDefault(activityId);
    public BDBOActVo? GetActivityByActType(ActivityType type) => dicActivityInfo_Vo.Values.FirstOrDefault(activity => activity.messageVo?.actType == (int)type);
    public List<BDBOActVo> GetActivityList => [.. dicActivityInfo_Vo.Values];

    /// <summary>Those with a panel of the activity window, the most important first.</summary>
    public List<BDBOActVo> GetOperationActivityList => [.. dicActivityInfo_Vo.Values.Where(static activity => activity.messageVo is { uiType: not 0 }).Order()];

    public bool IsShowActivityRedPoint => GetOperationActivityList.Any(static activity => activity.HasNews);
    public bool IsShowFirstPayRedPoint =>
        GetActivityByActType(ActivityType.FirstChargeReward)?.tasks?.Exists(static task => task is { receiveProgress: <= 0, progress: > 0 }) == true;

    /// <summary>What an activity makes of a reward at a level or of a day's attempt: pairs of the first number and the factor from there on.</summary>
    public float GetMultiplier(ActivityType type, int number) => GetActivityByActType(type)?.messageVo is { } record ? Step(record.param2, number) : 1;

    public static float Step(string steps, int number)
    {
        var pairs = Cells.Shares(steps);
        for (var i = 0; i < pairs.Count - 1; i++)
            if (pairs[i].key <= number && number < pairs[i + 1].key) return pairs[i].value;
        return pairs is [.., var last] ? last.value : 1;
    }

    // ---- records ----------------------------------------------------------------------------------------------

    public void UpdateActivity(List<Release_DBOActivityInfoMessageVo> records)
    {
        foreach (var record in records) UpdateActivity(record, true);
        if (records.Exists(static record => record.actType != (int)ActivityType.FirstChargeReward))
            EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
    }

    /// <summary>Tasks come with the login; at any other time they are asked for.</summary>
    public BDBOActVo? UpdateActivity(Release_DBOActivityInfoMessageVo? record, bool isInit)
    {
        if (record == null) return null;
        if (dicActivityInfo_Vo.TryGetValue(record.id, out var activity)) activity.messageVo = record;
        else dicActivityInfo_Vo[record.id] = activity = new(record.id, record);
        if (!isInit) Release_ActivityData.Ins.SendGetActivityTasksReq(record.id);
        TellDouble(record.actType);
        return activity;
    }

    void TellDouble(int type)
    {
        m_TempDoubleActivity = type;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_DOUBLE_ACTIVITY);
    }

    public void AddActivity(Release_DBOActivityInfoMessageVo? record)
    {
        UpdateActivity(record, false);
        if (record is { uiType: not 0 } && Screen<Release_ActivityMediator>() is { IsOpen: true } window) window.AddTab();
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
        if (record != null) TellDouble(record.actType);
    }

    public void RemoveActivity(int activityId)
    {
        if (GetActivity(activityId) is not { messageVo: { } record } activity) return;
        dicActivityInfo_Vo.Remove(activityId);
        Release_ActivityData.Ins.remove(activityId);
        KindOf(activity)?.Stop(activity);
        RefreshNews();
        TellDouble(record.actType);
    }

    public void UpdateActivityConfig(Release_DBOActivityInfoMessageVo record)
    {
        if (GetActivity(record.id) is not { } activity) return;
        activity.messageVo = record;
        if (record.uiType == 0) KindOf(activity)?.Configured(activity);
        else ReopenWindow();
    }

    /// <summary>A record whose kind belongs to the other family has none here.</summary>
    static OperatingKind? KindOf(BDBOActVo activity) => ActivityKind.Of((ActivityType)activity.messageVo!.actType) as OperatingKind;

    static void ReopenWindow()
    {
        if (MediatorMgr.g_Ins.GetBaseMediator("Release_ActivityMediator") is { IsOpen: true } window) window.Open();
    }

    // ---- tasks ------------------------------------------------------------------------------------------------

    /// <summary>Takes a list of tasks; one that lacks some of those held changes only its own. An empty one begins all anew.</summary>
    public void UpdateActivityTasks(int activityId, List<Release_TaskMessageVo> tasks, bool isSend)
    {
        if (GetActivity(activityId) is not { } activity) return;
        if (tasks.Count == 0)
        {
            activity.tasks = [.. (activity.messageVo?.rewardConfigs ?? []).Select(static row => Young(row.taskId))];
            UpdateDelegate(activityId, tasks);
            return;
        }
        if (activity.tasks?.Exists(held => !tasks.Exists(task => task.taskId == held.taskId)) != true) activity.tasks = tasks;
        else foreach (var task in tasks) Replace(activity.tasks, task, orAdd: true);
        if (!isSend) UpdateDelegate(activityId, tasks);
        else if (activity.messageVo is { uiType: 0 }) KindOf(activity)?.Began(activity, tasks);
        else if (activity.messageVo != null) ReopenWindow();
    }

    static Release_TaskMessageVo Young(int taskId)
    {
        var task = new Release_TaskMessageVo();
        task.Init(taskId);
        return task;
    }

    internal static void Replace(List<Release_TaskMessageVo> held, Release_TaskMessageVo task, bool orAdd)
    {
        var place = held.FindIndex(t => t.taskId == task.taskId);
        if (place >= 0) held[place] = task;
        else if (orAdd) held.Add(task);
    }

    /// <summary>A task that was claimed.</summary>
    public void UpdateActivityTask(Release_TaskMessageVo? task, int activityId)
    {
        if (task == null || GetActivity(activityId) is not { messageVo: not null } activity) return;
        if (activity.tasks != null) Replace(activity.tasks, task, orAdd: false);
        UpdateDelegate(activityId, [task]);
    }

    /// <summary>Tells those who show the activity of changed tasks.</summary>
    public void UpdateDelegate(int activityId, List<Release_TaskMessageVo> tasks)
    {
        if (GetActivity(activityId) is not { messageVo: { } record } activity) return;
        var news = (ActivityUIType)record.uiType switch
        {
            ActivityUIType.AccumulateType or ActivityUIType.RankType => EventID.E_UPDATE_ACCUMULATE_ACTIVITY_TASK,
            ActivityUIType.SpecialOfferShopType => EventID.E_UPDATE_SHOP_ACTIVITY_TASK,
            ActivityUIType.RepeatTopUpType => EventID.E_UPDATE_REPEAT_TOP_UP_ACTIVITY,
            ActivityUIType.KeepTopUpType => EventID.E_UPDATE_KEEP_ACTIVITY_TASK,
            _ => 0,
        };
        if (record.uiType == 0) KindOf(activity)?.Changed(activity, tasks);
        if (news == 0) return;
        m_TempActivityID = activityId;
        if (news != EventID.E_UPDATE_REPEAT_TOP_UP_ACTIVITY) m_TempActivityList = tasks;
        EventMgr.g_Ins.RefreshGlobal(news);
        if (news != EventID.E_UPDATE_SHOP_ACTIVITY_TASK) RefreshNews();
    }

    static void RefreshNews() => Screen<Else.Release_MenuMediator>()?.menuUpMediatorView.RefreshActivityRedPointShow();

    public void UpdateOtherData(int activityId, string otherData)
    {
        if (GetActivity(activityId) is not { messageVo: not null } activity) return;
        activity.otherData = otherData;
        KindOf(activity)?.Told(activity, otherData);
    }
}
