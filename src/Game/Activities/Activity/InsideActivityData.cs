namespace Game.Activity;

/// <summary>A running in-game activity.</summary>
public sealed class InsideActVo : Release_BaseActVo
{
    public Release_InsActivityInfoMessageVo messageVo;
    public List<Release_TaskMessageVo>? tasks;
    public string otherData = "";

    public InsideActVo(int id, Release_InsActivityInfoMessageVo record)
    {
        (actId, messageVo) = (id, record);
        Init();
    }

    public override void Init()
    {
        type = (ActivityType)messageVo.actType;
        Release_ActivityData.Ins.Add(actId, this);
    }

    public bool IsHadTaskIndex(int taskId) => tasks?.Exists(task => task.taskId == taskId) == true;
    public override int CompareTo(object? other) => 1; // they have no order
}

/// <summary>A task of an in-game activity with the row it belongs to, where there is one.</summary>
public sealed class InsBctTaskVo : IComparable
{
    public int taskId, activityId;
    public Release_TaskMessageVo? messageVo;
    public Release_Act_insideMessageVo? insideConfigVo;

    public InsBctTaskVo(int id, Release_TaskMessageVo? task, int activityId)
    {
        (taskId, messageVo, this.activityId) = (id, task, activityId);
        Init();
    }

    public void Init()
    {
        if (Release_InsideActivityData.Ins.GetActivity(activityId) is not { messageVo: var record }) return;
        if (Release_ActivityData.Ins.get(activityId) is not { } entry) return;
        var row = (ActivityKind.Of(entry.type) as InsideKind)?.RowOf(taskId) ?? 0;
        insideConfigVo = row == 0 ? record.curActInsideMessageVo : record.dicActs.GetValueOrDefault(row, insideConfigVo!);
    }

    public void UpdateInfo() => Init();
    public int CompareTo(object? other) => taskId.CompareTo(((InsBctTaskVo)other!).taskId);
}

/// <summary>The in-game activities that run. Their tasks go on to the model of each kind.</summary>
public sealed class Release_InsideActivityData : Release_BaseData
{
    readonly OrderedDictionary<int, InsideActVo> dicActivityInfo_Vo = [];
    readonly Dictionary<int, PlayerActivityInfoMessageVo> m_DicPlayerActivity = [];
    readonly Dictionary<int, int> m_AcitityNewServerGoInfo = [];

    public static Release_InsideActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_InsideActivityData>()!;

    public override void Reset()
    {
        dicActivityInfo_Vo.Clear();
        m_DicPlayerActivity.Clear();
    }

    // ---- records ----------------------------------------------------------------------------------------------

    public bool Holds(int activityId) => dicActivityInfo_Vo.ContainsKey(activityId);

    public InsideActVo? GetActivity(int activityID)
    {
        if (dicActivityInfo_Vo.TryGetValue(activityID, out var activity)) return activity;
        Log.Info("GetAct Error : " + activityID);
        return null;
    }

    public InsideActVo? GetActivityByActType(ActivityType actType) =>
        dicActivityInfo_Vo.Values.FirstOrDefault(activity => activity.messageVo.actType == (int)actType);
    public List<InsideActVo> GetActivityList => [.. dicActivityInfo_Vo.Values];

    static InsideKind? KindOf(InsideActVo activity) => ActivityKind.Of((ActivityType)activity.messageVo.actType) as InsideKind;

    public void UpdateActivity(List<Release_InsActivityInfoMessageVo>? activityInfoList)
    {
        foreach (var record in activityInfoList ?? []) UpdateActivity(record, true);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
    }

    /// <summary>Tasks come with the login; at any other time they are asked for.</summary>
    public InsideActVo? UpdateActivity(Release_InsActivityInfoMessageVo? record, bool isInit)
    {
        if (record == null) return null;
        if (dicActivityInfo_Vo.TryGetValue(record.id, out var activity)) activity.messageVo.UpdateData(record);
        else dicActivityInfo_Vo[record.id] = activity = new(record.id, record);
        if (!isInit) Release_ActivityData.Ins.SendGetActivityTasksReq(record.id);
        ChooseRow(activity, record);
        return activity;
    }

    public void AddActivity(Release_InsActivityInfoMessageVo? record)
    {
        UpdateActivity(record, false);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
    }

    public void UpdateActivityConfig(Release_InsActivityInfoMessageVo record)
    {
        if (!dicActivityInfo_Vo.TryGetValue(record.id, out var activity)) return;
        activity.messageVo.UpdateData(record);
        ChooseRow(activity, record);
    }

    /// <summary>The role has changed, perhaps its level.</summary>
    public void UpdateActivity()
    {
        foreach (var activity in GetActivityList) ChooseRow(activity, null);
    }

    /// <summary>Kinds that use all rows hear of those that arrived, the others of another tier.</summary>
    static void ChooseRow(InsideActVo activity, Release_InsActivityInfoMessageVo? arrived)
    {
        if (KindOf(activity) is not { } kind) return;
        if (kind.KeepsAllRows)
        {
            if (arrived == null) return;
            activity.messageVo.InitDicActs();
            kind.Configured(arrived);
        }
        else if (Role is { } role && activity.messageVo.ChooseRow(role.level)) kind.Configured(activity.messageVo);
    }

    public void RemoveActivity(int activityId)
    {
        if (!dicActivityInfo_Vo.Remove(activityId, out var activity)) return;
        Release_ActivityData.Ins.remove(activityId);
        KindOf(activity)?.Stop();
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
    }

    /// <summary>What the current row tells about its limits.</summary>
    public string GetDesString(int activityID)
    {
        if (GetActivity(activityID)?.messageVo.curActInsideMessageVo is not { } row || row.limit.Split('|') is not [var limit, _, var number]) return "";
        var texts = Cells.Amounts(row.limit_det).Where(detail => detail.id == GameUtil.IntParse(limit))
            .Select(static detail => Row<Release_ActivityDescribeConfigVo>(detail.count));
        return texts.FirstOrDefault(static text => text != null)?.act_desChinese.Replace("%s1", number) ?? "";
    }

    // ---- tasks ------------------------------------------------------------------------------------------------

    /// <summary>A change (<paramref name="isSend"/> false) merges into the tasks held; kinds that use all rows keep theirs in their own model.</summary>
    public void UpdateActivityTasks(int activityId, List<Release_TaskMessageVo>? tasks, bool isSend)
    {
        if (tasks is not { Count: > 0 } || !dicActivityInfo_Vo.TryGetValue(activityId, out var activity)) return;
        if (isSend) activity.tasks = tasks;
        else if (KindOf(activity) is not { KeepsAllRows: true })
            foreach (var task in tasks) Release_DBOActivityData.Replace(activity.tasks ??= [], task, orAdd: true);
        UpdateDelegate(activityId, tasks);
    }

    public void UpdateActivityTask(Release_TaskMessageVo? task, int activityId, bool isDelegate)
    {
        if (task == null || !dicActivityInfo_Vo.TryGetValue(activityId, out var activity)) return;
        Release_DBOActivityData.Replace(activity.tasks ??= [], task, orAdd: true);
        if (isDelegate) UpdateDelegate(activityId, [task]);
    }

    public void UpdateDelegate(int activityID, List<Release_TaskMessageVo> tasks)
    {
        if (dicActivityInfo_Vo.TryGetValue(activityID, out var activity)) KindOf(activity)?.Tasks(tasks);
    }

    public void UpdateOtherData(int activityID, string otherData)
    {
        if (!dicActivityInfo_Vo.TryGetValue(activityID, out var activity)) return;
        activity.otherData = otherData;
        KindOf(activity)?.Told(otherData);
    }

    bool HasProgress(ActivityType type) => GetActivityByActType(type)?.tasks?.Exists(static task => task is { taskId: not 0, progress: > 0 }) == true;
    public bool IsShowGemShopTroopsRedPoint => HasProgress(ActivityType.GemShopTroops);
    public bool IsShowWarBookRedPoint => HasProgress(ActivityType.HardWorkingWarBook);

    // ---- the player's own ---------------------------------------------------------------------------------------

    public void UpdatePlayerActivity(List<PlayerActivityInfoMessageVo>? pList)
    {
        foreach (var own in pList ?? []) m_DicPlayerActivity[own.id] = own;
    }

    public PlayerActivityInfoMessageVo? GetPlayerActivity(int pID) => m_DicPlayerActivity.GetValueOrDefault(pID);
    /// <summary>The player's own time for it isn't over.</summary>
    public bool IsWindowOpen(int activityId) => GetPlayerActivity(activityId) is { } own && World.Release_WorldData.Ins.GetDeltaTime(own.stopTime) > 0;

    /// <summary>How many have been given for each stage.</summary>
    public void SetAcitityNewServerGo(List<int> pStages, List<int> pReceives)
    {
        foreach (var (stage, received) in pStages.Zip(pReceives)) m_AcitityNewServerGoInfo[stage] = received;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ACITITY_NEW_SERVER);
    }

    public int GetAcitityNewServerInfo(int pId)
    {
        if (m_AcitityNewServerGoInfo.TryGetValue(pId, out var received)) return received;
        Log.Error("副本id 设置错误 " + pId);
        return 0;
    }
}
