namespace Game.Activity;

/// <summary>The day and the tab that the player looks at, and the tasks there.</summary>
public class DaySelection(DayTasksData tasks)
{
    public int curDay, curTab;
    public List<InsBctTaskVo> curInsBctTaskVoList = [];

    public void UpdateInfo(int day, int tab)
    {
        (curDay, curTab) = (day, tab);
        if (tasks.TasksOf(day, tab) == null || tasks.Activity is not { messageVo: var record }) return;
        if (!record.dicActs.TryGetValue(tasks.RowOf(tab), out var row)) return;
        record.UpdateInfoBySevenDay(row);
        curInsBctTaskVoList = tasks.GetActivityTaskList(day, tab);
    }
}

/// <summary>
/// The tasks of an activity that goes over several days, each with tabs. A task's number tells its place: kind, day, tab and, with two digits,
/// its place in the tab.
/// </summary>
public abstract class DayTasksData(ActivityType type) : Release_BaseData
{
    public readonly OrderedDictionary<int, OrderedDictionary<int, OrderedDictionary<int, InsBctTaskVo>>> dicInsTaskItem_Vo = [];

    int told;

    protected abstract DaySelection Selection { get; }
    protected abstract void TaskChanged(Release_TaskMessageVo task);

    public static int GetDayIDByTaskID(int taskId) => taskId % 10000 / 1000;
    public static int GetTabIDByTaskID(int taskId) => taskId % 10000 / 100;
    public static int GetConfigIDByTaskID(int taskId) => taskId / 100;
    public static int GetTaskIndexByTaskID(int taskId) => taskId % 100;

    internal InsideActVo? Activity => Release_InsideActivityData.Ins.GetActivityByActType(type);
    internal int RowOf(int tab) => (int)type * 100 + tab;
    internal OrderedDictionary<int, InsBctTaskVo>? TasksOf(int day, int tab) => dicInsTaskItem_Vo.GetValueOrDefault(day)?.GetValueOrDefault(tab);
    public int FirstTab(int day) => dicInsTaskItem_Vo.GetValueOrDefault(day) is { Count: > 0 } tabs ? tabs.GetAt(0).Key : day * 10 + 1;

    /// <summary>The day that the realm has announced, 0 before. None comes after the last one held.</summary>
    public int CurrentDay => Math.Min(told, dicInsTaskItem_Vo.Count == 0 ? 0 : dicInsTaskItem_Vo.Keys.Max());

    public override void Reset()
    {
        dicInsTaskItem_Vo.Clear();
        (told, Selection.curDay, Selection.curTab, Selection.curInsBctTaskVoList) = (0, 0, 0, []);
    }

    /// <summary>The realm sets the day. One that begins is what the player sees next; during the day only he moves what is looked at.</summary>
    protected void SetDay(string otherData)
    {
        var before = CurrentDay;
        if (GameUtil.IntParse(otherData) is > 0 and var day) told = day;
        if (CurrentDay != before) Selection.UpdateInfo(CurrentDay, FirstTab(CurrentDay));
    }

    void LookAtFirst()
    {
        if (Selection.curDay == 0 && CurrentDay > 0) Selection.UpdateInfo(CurrentDay, FirstTab(CurrentDay));
    }

    protected void Store(List<Release_TaskMessageVo> tasks)
    {
        foreach (var task in tasks)
        {
            var (day, tab) = (GetDayIDByTaskID(task.taskId), GetTabIDByTaskID(task.taskId));
            if (TasksOf(day, tab)?.GetValueOrDefault(task.taskId) is { messageVo: { } kept }) kept.UpdateData(task);
            else if (day != 0 && Activity is { } activity)
            {
                if (!dicInsTaskItem_Vo.TryGetValue(day, out var tabs)) dicInsTaskItem_Vo[day] = tabs = [];
                if (!tabs.TryGetValue(tab, out var held)) tabs[tab] = held = [];
                held[task.taskId] = new(task.taskId, task, activity.actId);
            }
            TaskChanged(task);
        }
        LookAtFirst();
    }

    /// <summary>New rows for the tasks of their tabs.</summary>
    protected void Bind(Release_InsActivityInfoMessageVo arrived)
    {
        foreach (var row in arrived.acts)
            foreach (var task in TasksOf(row.id % 100 / 10, row.id % 100)?.Values.AsEnumerable() ?? []) task.UpdateInfo();
        if (Selection.curDay != 0) Selection.UpdateInfo(Selection.curDay, Selection.curTab);
    }

    protected virtual bool IsSorted(int day) => true;

    /// <summary>What can be claimed stands first, what was claimed last. The parameters of the tab follow that order.</summary>
    public List<InsBctTaskVo> GetActivityTaskList(int day, int tab)
    {
        var list = TasksOf(day, tab)?.Values.ToList() ?? [];
        if (IsSorted(day)) list.Sort(static (a, b) => SortUtil.CompareTask(a.messageVo!, b.messageVo!));
        if (Activity is not { messageVo: var record }) return list;
        if (record.dicActs.GetValueOrDefault(RowOf(tab)) is { } row && GetNewParam1(list, row.GetParam1List) is { Length: > 0 } own) row.sortParam1 = own;
        if (GetNewParam1(list, record.GetParam1List) is { Length: > 0 } current) record.sortParam1 = current;
        return list;
    }

    public static string GetNewParam1(List<InsBctTaskVo> tasks, List<int> parameters)
    {
        if (tasks.Count != parameters.Count) return "";
        var places = tasks.Select(static task => GetTaskIndexByTaskID(task.taskId)).Where(place => place >= 1 && place <= parameters.Count);
        return string.Join(';', places.Select(place => parameters[place - 1]));
    }

    /// <summary>A copy of a tab's row, empty where there is none.</summary>
    public Release_Act_insideMessageVo GetInsideConfigVoID(int tab)
    {
        var copy = new Release_Act_insideMessageVo();
        copy.UpdateData(Activity?.messageVo.dicActs.GetValueOrDefault(RowOf(tab)));
        return copy;
    }

    /// <summary>Something in the tab can be claimed; offers never call.</summary>
    public bool HasNews(int tab) => TasksOf(tab / 10, tab)?.Values.Any(static task =>
        task is { messageVo: { progress: 1, receiveProgress: not 1 }, insideConfigVo: { } row } && !row.details1.StartsWith("15")) == true;

    public bool DayHasNews(int day) => dicInsTaskItem_Vo.GetValueOrDefault(day)?.Keys.Any(HasNews) == true;
}
