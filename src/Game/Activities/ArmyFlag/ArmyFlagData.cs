namespace Game.Activity;

/// <summary>The tab that the player looks at, and its tasks. The last of a tab with tasks stands apart: it brings the flag.</summary>
public sealed class BCurSelectArmyFlagMessageVo
{
    public int curTab;
    public List<InsBctTaskVo> curInsBctTaskVoList = [];
    public InsBctTaskVo? extroInsBctTaskVo;

    static Release_ArmyFlagActivityData Data => Release_ArmyFlagActivityData.Ins;

    public void UpdateInfo(int tab)
    {
        curTab = tab;
        if (!Data.dicInsTaskItem_Vo.TryGetValue(tab, out var tasks) || Data.Activity is not { messageVo: var record }) return;
        if (!record.dicActs.TryGetValue(Release_ArmyFlagActivityData.RowOf(tab), out var row)) return;
        record.UpdateInfoBySevenDay(row);
        if (row.help == Release_ArmyFlagActivityData.ByTasks && tasks.TryGetValue(Release_ArmyFlagActivityData.ExtraTask(tab), out var extra))
            extroInsBctTaskVo = extra;
        curInsBctTaskVoList = Data.GetActivityTaskList(tab);
    }
}

/// <summary>The flags of the beasts and what they ask for, by tab. A task's number tells its tab and, with two digits, its place there.</summary>
public sealed class Release_ArmyFlagActivityData : Release_BaseData
{
    /// <summary>Kinds of tabs.</summary>
    internal const int ByTasks = 1, ForGold = 2, ByVip = 3;
    const int First = (int)ActivityType.ArmyFlag * 10_000, Extra = 99;

    public readonly OrderedDictionary<int, OrderedDictionary<int, InsBctTaskVo>> dicInsTaskItem_Vo = [];
    public BCurSelectArmyFlagMessageVo curArmyFlagMessageVo = new();

    // What the latest event was about.
    Release_TaskMessageVo? m_TempTaskMsgVo;
    ActivityType m_TempType;

    public static Release_ArmyFlagActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_ArmyFlagActivityData>()!;

    public Release_TaskMessageVo? GetTempTaskMsgVo => m_TempTaskMsgVo;
    public ActivityType GetTempType => m_TempType;

    internal InsideActVo? Activity => Release_InsideActivityData.Ins.GetActivityByActType(ActivityType.ArmyFlag);
    internal static int RowOf(int tab) => First / 100 + tab;
    internal static int ExtraTask(int tab) => First + tab * 100 + Extra;

    public static int GetTabIDByTaskID(int taskId) => DayTasksData.GetTabIDByTaskID(taskId);
    public static int GetTaskIndexByTaskID(int taskId) => DayTasksData.GetTaskIndexByTaskID(taskId);
    public static int GetConfigIDByTaskID(int taskId) => DayTasksData.GetConfigIDByTaskID(taskId);

    public override void Reset()
    {
        dicInsTaskItem_Vo.Clear();
        curArmyFlagMessageVo = new();
    }

    // ---- what arrives -----------------------------------------------------------------------------------------

    public void UpdateArmyFlagActivity(List<Release_TaskMessageVo> taskMessageVoList, ActivityType type)
    {
        foreach (var task in taskMessageVoList.ToList()) UpdateArmyFlagActivity(task, type);
    }

    public void UpdateArmyFlagActivity(Release_TaskMessageVo? taskMessageVo, ActivityType type)
    {
        if (taskMessageVo is not { taskId: var id } task) return;
        var tab = GetTabIDByTaskID(id);
        if (tab != 0 && dicInsTaskItem_Vo.GetValueOrDefault(tab)?.GetValueOrDefault(id) is { } held)
        {
            if (held.messageVo is { } kept) kept.UpdateData(task);
            else held.messageVo = task;
            if (curArmyFlagMessageVo.curTab == tab) curArmyFlagMessageVo.UpdateInfo(tab);
        }
        else if (tab != 0 && Activity is { } activity)
        {
            if (!dicInsTaskItem_Vo.TryGetValue(tab, out var tasks)) dicInsTaskItem_Vo[tab] = tasks = [];
            tasks[id] = new(id, task, activity.actId);
        }
        (m_TempTaskMsgVo, m_TempType) = (task, type);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ARMY_FLAG_ACTIVITY_ITEM);
    }

    /// <summary>All tasks have arrived: looks at the first tab.</summary>
    public void UpdateArmyFlagOtherData(string otherData) => curArmyFlagMessageVo.UpdateInfo(dicInsTaskItem_Vo.Count > 0 ? dicInsTaskItem_Vo.GetAt(0).Key : 1);

    // ---- what is asked ----------------------------------------------------------------------------------------

    /// <summary>A copy of a tab's row, empty where there is none.</summary>
    public Release_Act_insideMessageVo GetInsideConfigVoID(int tab)
    {
        var copy = new Release_Act_insideMessageVo();
        copy.UpdateData(Activity?.messageVo.dicActs.GetValueOrDefault(RowOf(tab)));
        return copy;
    }

    IEnumerable<InsBctTaskVo> TasksOf(int tab) => dicInsTaskItem_Vo.GetValueOrDefault(tab)?.Values.AsEnumerable() ?? [];

    public InsBctTaskVo? GetInsBctTaskVo(int tabId, int taskVoId) => dicInsTaskItem_Vo.GetValueOrDefault(tabId)?.GetValueOrDefault(taskVoId);
    public List<InsBctTaskVo> GetActivityAllTaskList(int tab) => Sorted(tab, [.. TasksOf(tab)]);
    public List<InsBctTaskVo> GetActivityTaskList(int tab) => Sorted(tab, [.. TasksOf(tab).Where(task => task.taskId != ExtraTask(tab))]);

    /// <summary>What can be claimed stands first, what was claimed last. The parameters of the tab follow that order.</summary>
    List<InsBctTaskVo> Sorted(int tab, List<InsBctTaskVo> list)
    {
        list.Sort(static (a, b) => SortUtil.CompareTask(a.messageVo!, b.messageVo!));
        if (Activity is not { messageVo: var record }) return list;
        if (record.dicActs.GetValueOrDefault(RowOf(tab)) is { } row && GetNewParam1(list, row.GetParam1List) is { Length: > 0 } own) row.sortParam1 = own;
        if (GetNewParam1(list, record.GetParam1List) is { Length: > 0 } current) record.sortParam1 = current;
        return list;
    }

    public static string GetNewParam1(List<InsBctTaskVo> actTaskVoList, List<int> param1List) => DayTasksData.GetNewParam1(actTaskVoList, param1List);

    /// <summary>Something in the tab can be claimed. A flag for sale never calls.</summary>
    public bool HasNews(int tab) => dicInsTaskItem_Vo.GetValueOrDefault(tab)?.Values
        .Any(static task => task is { messageVo: { progress: 1, receiveProgress: not 1 }, insideConfigVo.help: ByTasks or ByVip }) == true;

    public bool IsShowArmyFlagRedPoint => dicInsTaskItem_Vo.Keys.Any(HasNews);
}
