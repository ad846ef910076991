namespace Game.Activity;

/// <summary>The panel of goals, which rankings share.</summary>
public sealed partial class Release_ActivityMediator
{
    readonly Dictionary<int, Release_ComponentActivityAccumulateView> dicActivityAccumulateItem = [];

    Release_Sprite sp_accumulate_bg = null!;
    Release_Label lbl_accumulate_Title = null!, lbl_accumulate_tip = null!;
    Release_ScrollPanel spl_accumulate_items = null!;

    void UpdateAccumulateActivity(Release_DBOActivityInfoMessageVo record)
    {
        lbl_accumulate_Title.Text = record.name;
        Introduce(record, lbl_accumulate_tip, sp_accumulate_bg);
        if (record.actType == (int)ActivityType.LimitTimeSign)
            lbl_accumulate_tip.Text = lbl_accumulate_tip.Text.Replace("%s1", $"{Math.Ceiling((TimeSystemMgr.g_Ins.ServerTime - record.startTime).TotalDays)}");
        var tasks = GetActivityTaskList(record.id);
        if (tasks.Count == 0) return;
        spl_accumulate_items.ClearItem();
        dicActivityAccumulateItem.Clear();
        foreach (var task in tasks)
        {
            if (spl_accumulate_items.AddItem<Release_ComponentActivityAccumulateView>() is not { } row) continue;
            row.UpdateUI(task, record);
            dicActivityAccumulateItem[task.taskId] = row;
        }
        spl_accumulate_items.Reposition(true, false);
    }

    void UpdateAccumulateActivityTask(int activityId, List<Release_TaskMessageVo>? changed)
    {
        if (changed == null) return;
        if (activityId == CurActivityID)
        {
            var tasks = changed.Count > 0 ? changed : Data.GetActivity(activityId)?.tasks ?? [];
            foreach (var task in tasks) dicActivityAccumulateItem.GetValueOrDefault(task.taskId)?.UpdateUI(task);
        }
        RefreshNews(activityId);
    }

    void UpdateLeft()
    {
        foreach (var row in dicActivityAccumulateItem.Values) row.UpdateAcitityNewServerGoCount();
    }
}

/// <summary>A goal of an operating activity.</summary>
public sealed class Release_ComponentActivityAccumulateView : TaskRow
{
    const int NotSettled = 5192;

    public BctTaskVo? curBctTaskVo;
    Release_DBOActivityInfoMessageVo record = new();

    ActivityType Type => (ActivityType)record.actType;
    string Requirement => curBctTaskVo?.rewardConfigVo?.requirement ?? "";

    public void UpdateUI(BctTaskVo task, Release_DBOActivityInfoMessageVo activity)
    {
        (curBctTaskVo, record) = (task, activity);
        string? At(string? list) => list?.Split(';').ElementAtOrDefault(task.taskId - 1);
        var text = Release_ActivityMediator.DescribeRow(record) is { } row ? Describe(row, Type, Requirement, At(record.param1), At(record.param2)) : "";
        Show(text, task.rewardConfigVo is { } reward ? reward.ids.Zip(reward.nums) : []);
        UpdateUI(task.messageVo);
    }

    public void UpdateUI(Release_TaskMessageVo? task)
    {
        if (task == null || curBctTaskVo == null) return;
        curBctTaskVo.messageVo = task;
        ShowState(task, record.actType);
        var ranks = Type is >= ActivityType.LevelRank and <= ActivityType.KillEnemyRank;
        if (ranks && task.progress != 1 && TimeSystemMgr.g_Ins.ServerTime < Release_DBOActivityInfoMessageVo.ClosingOf(record.stopTime))
            lbl_btn_name.Text = Text(NotSettled); // he may well hold the place already
        CountsUp(!ranks && Type != ActivityType.LimitTimeSign);
        ShowProgress(task.achieve, GameUtil.IntParse(Requirement), Type is ActivityType.Arena or ActivityType.NewServerGo);
        if (Type == ActivityType.NewServerGo) UpdateAcitityNewServerGoCount();
    }

    /// <summary>Of the first on a new server to win a stage only so many are rewarded.</summary>
    public void UpdateAcitityNewServerGoCount()
    {
        var stage = GameUtil.IntParse(Requirement);
        if (Type != ActivityType.NewServerGo || Cells.Amounts(record.param1 ?? "").Find(entry => entry.id == stage) is not { id: not 0 } most) return;
        var left = most.count - Release_InsideActivityData.Ins.GetAcitityNewServerInfo(stage);
        lbl_count.SetActive(true);
        lbl_count.Text = $"{Text(121)}:{Math.Max(0, left)}";
        if (left > 0 || curBctTaskVo?.messageVo?.receiveProgress == 1) return;
        lbl_btn_name.Text = Text(3132);
        btn_task_state.SetEnable(false);
    }

    protected override void BtnClickGetReward(Release_Button source)
    {
        if (curBctTaskVo is not { messageVo: { } task } row) return;
        if (task.receiveProgress == 1) Log.Info("已经领取");
        else if (task.progress == 1) Release_ActivityData.Ins.SendReceiveAward(row.activityId, row.taskId);
        else
        {
            Screen<Release_ActivityMediator>()?.Close();
            TaskPlaces.Go(record.actType);
        }
    }
}
