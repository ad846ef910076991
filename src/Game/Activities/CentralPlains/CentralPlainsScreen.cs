using Game.Rank;

namespace Game.Activity;

/// <summary>The contest over the central plains: a tablet for each day with its goals and places, one for the whole, one for the camps.</summary>
public sealed class Release_CentralPlainsPowerActivityMediator : DayTaskScreen<Release_ComponentPowerTitleItem, Release_ComponentPowerTabItem>
{
    readonly Dictionary<int, DayTaskView> shown = [];

    Release_GameObject go_accumulateType = null!, go_total_rank = null!, go_camp_reward = null!;
    Release_ScrollPanel spl_accumulate_items = null!, spl_total_rank_items = null!, spl_camp_reward_items = null!;
    Release_Label lbl_tip = null!, lbl_my_Tip = null!, lbl_rank = null!;
    Release_Button btn_rank = null!;

    static Release_CentralPlainsPowerActivityData Data => Release_CentralPlainsPowerActivityData.Ins;
    static Release_CentralPlainsPowerRankData Board => Release_CentralPlainsPowerRankData.Ins;
    protected override DayTasksData Tasks => Data;
    protected override DaySelection Selection => Data.curCentralPlainsMessageVo;

    protected override void Init()
    {
        base.Init();
        btn_rank.SetClickDelegate(_ => BtnClickRank());
        mRelease_Panel!.SetTexts(("lbl_rank_title", 163), ("lbl_score_title", 3044), ("lbl_campReward_title", 3045));
        Com<Release_Label>("lbl_time").Text = Text(1003) + ":";
    }

    protected override void FirstOpen()
    {
        base.FirstOpen();
        Data.UpdateCentralPlainsActivityItemDelegate = UpdateCentralPlainsyActivityItem;
        Data.UpdateCentralPlainsActivityConfigDelegate = Redraw;
        Board.UpdateRankTitleDelegate += UpdateRankTitleTipShow;
    }

    public override void UpdateWin()
    {
        if (Data.Activity is { messageVo: var record }) stopTime = record.stopTime;
        base.UpdateWin();
    }

    protected override string NameOf(int day) =>
        day < (int)CentralPlainsTitleType.TotalRankType ? Text(19, day) : Data.GetInsideConfigVoID(Data.FirstTab(day)).name;

    protected override void ChooseDay(int day)
    {
        if (day == curDayId) return;
        base.ChooseDay(day);
        if (day == (int)CentralPlainsTitleType.CampRewardType && Data.Activity is { } activity)
            Release_ActivityData.Ins.SendGetActivityTasksReq(activity.actId);
    }

    protected override void ShowTasks()
    {
        var title = (CentralPlainsTitleType)curDayId;
        var (panel, list) = title switch
        {
            CentralPlainsTitleType.TotalRankType => (go_total_rank, spl_total_rank_items),
            CentralPlainsTitleType.CampRewardType => (go_camp_reward, spl_camp_reward_items),
            _ => (go_accumulateType, spl_accumulate_items),
        };
        foreach (var each in (ReadOnlySpan<Release_GameObject>)[go_accumulateType, go_total_rank, go_camp_reward]) each.SetActive(each == panel);
        list.ClearItem();
        shown.Clear();
        foreach (var task in Selection.curInsBctTaskVoList)
            if (title == CentralPlainsTitleType.CampRewardType) Add(list.AddItem<Release_ComponentCampRewardItem>(), task);
            else Add(list.AddItem<Release_ComponentPowerNormalItem>(), task);
        list.Reposition(true, false);
        Explain();

        void Add<T>(T? row, InsBctTaskVo task) where T : class
        {
            if (row is Release_ComponentCampRewardItem camp) camp.UpdateUI(task);
            else if (row is Release_ComponentPowerNormalItem goal) goal.UpdateUI(task, ActivityType.CentralPlainsPower);
            if (row != null) shown[task.taskId] = new(task, row);
        }
    }

    readonly record struct DayTaskView(InsBctTaskVo Task, object Row);

    /// <summary>What the tab is about, and what the player has in it.</summary>
    void Explain()
    {
        if (Selection.curInsBctTaskVoList is not [{ insideConfigVo: { } row }, ..]) return;
        var type = row.GetDetail1List is [var code, ..] ? (CentralPlainsTabType)GameUtil.IntParse(code) : 0;
        var ranked = type is CentralPlainsTabType.TodayRank or CentralPlainsTabType.TotalRank;
        var arguments = (ranked ? row.extra_id : row.extra_probability).Split(';');
        var about = row.GetDesIDList is [var id, ..] ? Row<Release_ActivityDescribeConfigVo>(id) : null;
        lbl_tip.Text = about == null ? "" : string.Format(Release_Language.AddLineBreak(about.act_des), [.. arguments, "", "", ""]);
        lbl_my_Tip.SetActive(type != CentralPlainsTabType.CampReward);
        btn_rank.SetActive(ranked);
        if (!ranked) ShowPoints();
        else
        {
            lbl_rank.Text = Text(type == CentralPlainsTabType.TodayRank ? 3035 : 3041);
            UpdateRankTitleTipShow();
            Board.SendGetZYBZRankMetaReq(curDayId);
        }
    }

    /// <summary>Every goal of a tab counts the same points.</summary>
    void ShowPoints()
    {
        if (Selection.curInsBctTaskVoList is [{ messageVo: { } first }, ..]) lbl_my_Tip.Text = Text(3033, first.achieve);
    }

    void UpdateRankTitleTipShow()
    {
        if (!IsOpen || !btn_rank.GetActive()) return;
        lbl_my_Tip.Text = Text(3034, Board is { curRankVo.myRank: >= 0 and var rank } && Board.day == curDayId ? rank + 1 : Text(154));
    }

    void UpdateCentralPlainsyActivityItem(Release_TaskMessageVo task)
    {
        if (!IsOpen) return;
        if (shown.TryGetValue(task.taskId, out var view) && view.Task.messageVo is { } kept)
            if (view.Row is Release_ComponentCampRewardItem camp) camp.UpdateUI(kept);
            else ((Release_ComponentPowerNormalItem)view.Row).UpdateUI(kept);
        if (!btn_rank.GetActive()) ShowPoints();
        RefreshNews();
    }

    /// <summary>The board takes the window's place and brings it back, unless the contest has ended meanwhile.</summary>
    void BtnClickRank()
    {
        Close();
        Screen<Release_CentralPlainsPowerRankMediator>()?.SetCurEFunctionType(() => { if (Data.Activity != null) Open(); });
    }

    protected override void Destory()
    {
        base.Destory();
        shown.Clear();
    }
}

public sealed class Release_ComponentPowerTitleItem : TagItem;
public sealed class Release_ComponentPowerTabItem : DayTabItem;

/// <summary>A goal or a place of the contest.</summary>
public sealed class Release_ComponentPowerNormalItem : DayTaskRow
{
    /// <summary>Points count for the day on which they are won.</summary>
    bool IsToday => Release_CentralPlainsPowerActivityData.Ins.CurrentDay is var today
        && (today == 0 || today == DayTasksData.GetDayIDByTaskID(curBctTaskVo?.taskId ?? 0));

    public override void UpdateUI(Release_TaskMessageVo task)
    {
        var ranked = (CentralPlainsTabType)Code is CentralPlainsTabType.TodayRank or CentralPlainsTabType.TotalRank;
        ShowState(task, Code);
        if (task is { progress: not 1, receiveProgress: not 1 } && (ranked || !IsToday))
        {
            lbl_btn_name.Text = Text(ranked ? 16 : 18);
            btn_task_state.SetEnable(false);
        }
        CountsUp(!ranked);
        ShowProgress(task.achieve, GameUtil.IntParse(Requirement), false);
    }

    protected override void BtnClickGetReward(Release_Button source) => ClaimOrGo(Screen<Release_CentralPlainsPowerActivityMediator>());
}

/// <summary>A camp's place, its points and what its people get.</summary>
public sealed class Release_ComponentCampRewardItem : Release_BaseComponentView
{
    const int FirstCamp = 155;

    Release_Button btn_task_state = null!;
    Release_Label lbl_btn_name = null!, lbl_day_index = null!, lbl_camp_name = null!, lbl_score = null!;
    Release_ScrollPanel spl_award_items = null!;
    Release_Sprite sp_camp_icon = null!;

    public InsBctTaskVo? curBctTaskVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_task_state.SetClickDelegate(_ =>
        {
            if (curBctTaskVo is { messageVo: { progress: 1, receiveProgress: not 1 } } task)
                Release_ActivityData.Ins.SendReceiveAward(task.activityId, task.taskId);
        });
    }

    public void UpdateUI(InsBctTaskVo task)
    {
        curBctTaskVo = task;
        lbl_day_index.Text = DayTasksData.GetTaskIndexByTaskID(task.taskId).ToString();
        spl_award_items.ShowRewards(DayTaskRow.RewardsOf(task));
        UpdateUI(task.messageVo!);
    }

    public void UpdateUI(Release_TaskMessageVo task)
    {
        lbl_score.Text = task.achieve.ToString();
        if (GameUtil.IntParse(task.otherData) is >= 1 and <= 3 and var camp)
        {
            sp_camp_icon.SetSpriteName($"icon_ph_000{camp}_01");
            lbl_camp_name.Text = Text(FirstCamp + camp - 1);
        }
        else Log.Error("没有该类型的阵营：" + task.otherData);
        lbl_btn_name.Text = Text(task.receiveProgress == 1 ? 15 : 16);
        btn_task_state.SetEnable(task is { progress: 1, receiveProgress: not 1 });
    }
}

/// <summary>A board of the contest.</summary>
public sealed class Release_CentralPlainsPowerRankMediator : RankBoardScreen
{
    static Release_CentralPlainsPowerRankData Board => Release_CentralPlainsPowerRankData.Ins;

    protected override RankPages Pages => Board;

    protected override (int, int, int)? HeadsOf(RankTagType type)
    {
        var whole = Board.day == (int)CentralPlainsTitleType.TotalRankType;
        lbl_title_name.Text = Text(whole ? 3042 : 3039);
        return (165, whole ? 3043 : 3040, 167);
    }

    public void SetCurEFunctionType(Action back)
    {
        Open(back);
        Board.ShowFirstPage();
    }
}
