using Game.World;

namespace Game.Activity;

/// <summary>The goals and tabs of an activity that goes over several days: a tablet for each day, above the list those of the day's tabs.</summary>
public abstract class DayTaskScreen<TDay, TTab> : Release_BaseMediator where TDay : TagItem, new() where TTab : DayTabItem, new()
{
    protected readonly OrderedDictionary<int, TDay> days = [];
    protected readonly OrderedDictionary<int, TTab> tabs = [];

    Release_ScrollPanel spl_activity_Title = null!, spl_activity_tab = null!;
    protected Release_Label lbl_title = null!, lbl_countDown = null!;
    protected DateTime stopTime;

    /// <summary>What is shown, 0 for nothing.</summary>
    public int curDayId { get; private set; }
    public int curTabId { get; private set; }

    protected abstract DayTasksData Tasks { get; }
    protected abstract DaySelection Selection { get; }
    protected abstract string NameOf(int day);
    protected abstract void ShowTasks();
    protected virtual void TimeIsUp() { }

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => CountTimeCallBack(), 0.5f);

    void CountTimeCallBack()
    {
        if (!IsOpen) return;
        var left = (int)Release_WorldData.Ins.GetDeltaTime(stopTime);
        if (left > 0) lbl_countDown.Text = GameUtil.GetTimeStringWithDay(left);
        else TimeIsUp();
    }

    /// <summary>Shows the day and the tab that the player looked at last.</summary>
    public override void UpdateWin()
    {
        if (Tasks.Activity is { messageVo: var record }) lbl_title.Text = record.name;
        spl_activity_Title.ClearItem();
        days.Clear();
        foreach (var day in Tasks.dicInsTaskItem_Vo.Keys.Order())
            if (spl_activity_Title.AddItem<TDay>() is { } tag)
            {
                (days[day] = tag).Chosen = () => ChooseDay(day);
                tag.Caption = NameOf(day);
            }
        spl_activity_Title.Reposition(true, false);
        Show(Selection.curDay, Selection.curTab);
        RefreshNews();
        CountTimeCallBack();
    }

    /// <summary>Rows have arrived or a day has begun while somebody looks: he stays where he is.</summary>
    protected void Redraw()
    {
        if (!IsOpen) return;
        if (curDayId != 0) Selection.UpdateInfo(curDayId, curTabId);
        UpdateWin();
    }

    protected virtual void ChooseDay(int day)
    {
        if (day != curDayId) Show(day, Tasks.FirstTab(day));
    }

    protected void Show(int day, int tab)
    {
        days.GetValueOrDefault(curDayId)?.RefreshSelectIconShow(false);
        days.GetValueOrDefault(day)?.RefreshSelectIconShow(true);
        (curDayId, curTabId) = (day, tab);
        Selection.UpdateInfo(day, tab);
        spl_activity_tab.ClearItem();
        tabs.Clear();
        foreach (var id in Tasks.dicInsTaskItem_Vo.GetValueOrDefault(day)?.Keys.Order() ?? Enumerable.Empty<int>())
            if (spl_activity_tab.AddItem<TTab>() is { } item)
            {
                (tabs[id] = item).Chosen = () => ChooseTab(id);
                item.UpdateUI(Tasks.GetInsideConfigVoID(id).name, id == tab, TabHasNews(id));
            }
        spl_activity_tab.Reposition(true, false);
        ShowTasks();
    }

    void ChooseTab(int tab)
    {
        if (tab == curTabId) return;
        tabs.GetValueOrDefault(curTabId)?.RefreshSelectIconShow(false);
        tabs.GetValueOrDefault(tab)?.RefreshSelectIconShow(true);
        curTabId = tab;
        Selection.UpdateInfo(curDayId, tab);
        ShowTasks();
    }

    protected virtual bool DayHasNews(int day) => Tasks.DayHasNews(day);
    bool TabHasNews(int tab) => DayHasNews(tab / 10) && Tasks.HasNews(tab);

    protected void RefreshNews()
    {
        foreach (var (day, tag) in days) tag.UpdateRedPointShow(DayHasNews(day));
        foreach (var (tab, item) in tabs) item.UpdateRedPointShow(TabHasNews(tab));
    }

    protected override void Destory()
    {
        days.Clear();
        tabs.Clear();
        (curDayId, curTabId) = (0, 0);
    }
}

/// <summary>One of the tabs above a list of tasks.</summary>
public abstract class DayTabItem : Release_BaseComponentView
{
    Release_Button btn_tag = null!;
    Release_Sprite sp_select_icon = null!, sp_tag_redPoint = null!;
    Release_Label lbl_name = null!;

    public Action? Chosen;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_tag.SetClickDelegate(_ => Chosen?.Invoke());
    }

    public void UpdateUI(string name, bool chosen, bool news)
    {
        lbl_name.Text = name;
        RefreshSelectIconShow(chosen);
        UpdateRedPointShow(news);
    }

    public void RefreshSelectIconShow(bool isShow) => sp_select_icon.SetActive(isShow);
    public void UpdateRedPointShow(bool isShow) => sp_tag_redPoint.SetActive(isShow);
}

/// <summary>A task of a day, whose texts and rewards stand in the row of its tab.</summary>
public abstract class DayTaskRow : TaskRow
{
    public InsBctTaskVo? curBctTaskVo;

    protected int Place => DayTasksData.GetTaskIndexByTaskID(curBctTaskVo?.taskId ?? 0);
    protected int Code => int.TryParse(curBctTaskVo?.insideConfigVo?.details1.Split(';').ElementAtOrDefault(Place - 1), out var code) ? code : 0;
    protected string Requirement => At(curBctTaskVo?.insideConfigVo?.requirement) ?? "";

    string? At(string? list) => list?.Split(';').ElementAtOrDefault(Place - 1);

    internal static List<(int, int)> RewardsOf(InsBctTaskVo task)
    {
        if (task.insideConfigVo is not { } row) return [];
        var place = DayTasksData.GetTaskIndexByTaskID(task.taskId) - 1;
        var (ids, counts) = (row.reward.Split(';').ElementAtOrDefault(place), row.number.Split(';').ElementAtOrDefault(place));
        return ids != null && counts != null ? [.. Cells.Ints(ids, '|').Zip(Cells.Ints(counts, '|'))] : [];
    }

    public void UpdateUI(InsBctTaskVo task, ActivityType type)
    {
        curBctTaskVo = task;
        if (task.insideConfigVo is not { } row || Place < 1) return;
        var describe = row.GetDesIDList is var ids && Place <= ids.Count
            ? Row<Release_ActivityDescribeConfigVo>(ids[Place - 1]) : null;
        Show(describe == null ? "" : Describe(describe, type, Requirement, At(row.param1), At(row.param2)), RewardsOf(task));
        UpdateUI(task.messageVo!);
    }

    public abstract void UpdateUI(Release_TaskMessageVo task);

    protected void ClaimOrGo(Release_BaseMediator? window)
    {
        if (curBctTaskVo is not { messageVo: { } task } row) return;
        if (task.receiveProgress == 1) Log.Info("已经领取");
        else if (task.progress == 1) Release_ActivityData.Ins.SendReceiveAward(row.activityId, row.taskId);
        else
        {
            window?.Close();
            TaskPlaces.Go(Code);
        }
    }
}
