using System.Numerics;

namespace Game.Activity;

/// <summary>The panels of those who buy gold: something each time, or something each day and a great present for all of them.</summary>
public sealed partial class Release_ActivityMediator
{
    const int DayViews = 5;

    readonly List<Release_ComponentContinuousRechargelView> activityContinueRechargeItems = [];
    readonly List<BctTaskVo> tempDataList = [];

    Release_Sprite sp_repeatTopUp_bg = null!, sp_keepTopUp_bg = null!;
    Release_Label lbl_repeatTopUp_Title = null!, lbl_repeatTopUp_tip = null!, lbl_repeatTopUp_progress = null!, lbl_btn_repeatTopUp = null!;
    Release_Label lbl_tip_num = null!, lbl_today_num = null!, lbl_today_count = null!;
    Release_Label lbl_keepTopUp_Title = null!, lbl_keepTopUp_tip = null!, lbl_keepTopUp_TipTop = null!, lbl_keepTopUp_TipDown = null!;
    Release_Label lbl_keepTopUp_look = null!;
    Release_GameObject go_keepTopUp_item = null!;
    BCProgressBar pb_repeatTopUp_progress = null!;
    Release_Button btn_repeatTopUp = null!, btn_keepTopUp_look = null!;
    Release_ScrollPanel spl_continuousRechargel_items = null!;
    MultiWarpContent? multiWarpContent;

    // ---- each time --------------------------------------------------------------------------------------------

    static int Unclaimed(BDBOActVo activity) => activity.tasks is [var task, ..] ? (int)task.progress - (int)task.receiveProgress : 0;

    /// <summary>News of another such activity change only its tab.</summary>
    void UpdateRepeatTopUpActivity(int activityId)
    {
        RefreshNews(activityId);
        if (activityId != CurActivityID || Current is not { messageVo: { } record } activity) return;
        if (record.rewardConfigs is not [{ ids: [var gift, ..], nums: [var number, ..] } reward, ..]) return;
        lbl_repeatTopUp_Title.Text = record.name;
        Introduce(record, lbl_repeatTopUp_tip, sp_repeatTopUp_bg);
        lbl_repeatTopUp_tip.Text = lbl_repeatTopUp_tip.Text.Replace("XX", reward.requirement);
        go_keepTopUp_item.ClearItem();
        go_keepTopUp_item.AddItem<Release_ComponentItemView>()?.ShowItem(gift, number);
        var need = Math.Max(1, GameUtil.IntParse(reward.requirement));
        var bought = activity.tasks is [var task, ..] ? task.achieve : 0;
        var left = Unclaimed(activity);
        lbl_tip_num.Text = need.ToString();
        pb_repeatTopUp_progress.SetValue(bought % need / (float)need);
        lbl_repeatTopUp_progress.Text = $"{bought % need}/{need}";
        lbl_btn_repeatTopUp.Text = Text(left >= 1 ? 3 : 4);
        lbl_today_num.Text = bought.ToString();
        lbl_today_count.Text = Release_Const.White(Text(7)) + Release_Const.Yellow($"{left}") + Release_Const.White(Text(1152));
    }

    void BtnClickRepeatTopUp()
    {
        if (Current is not { } activity) return;
        if (Unclaimed(activity) <= 0) MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator");
        else if (activity.messageVo is { rewardConfigs: [{ ids.Length: > 0 } reward, ..] })
            Release_ActivityData.Ins.SendReceiveAward(CurActivityID, reward.taskId);
    }

    // ---- each day ---------------------------------------------------------------------------------------------

    void InitDays()
    {
        activityContinueRechargeItems.Clear();
        var content = Com<Release_GameObject>("warpContent");
        for (var i = 0; i < DayViews; i++)
        {
            if (content.AddItem<Release_ComponentContinuousRechargelView>() is not { } day) return;
            day.go!.Name = i.ToString();
            activityContinueRechargeItems.Add(day);
        }
        multiWarpContent = content.Go.GetComponent<MultiWarpContent>();
        if (multiWarpContent != null) multiWarpContent.ItemPlaced = OnInitializeContinueRechargeItem;
    }

    void OnInitializeContinueRechargeItem(Node go, int wrapIndex, int realIndex)
    {
        var day = activityContinueRechargeItems[int.Parse(go.Name)];
        var entry = tempDataList.ElementAtOrDefault(Math.Abs(realIndex));
        go.SetActive(entry != null);
        day.curBctTaskVo = null;
        if (entry != null) day.UpdateItem(entry);
    }

    void UpdateKeepTopUpVerticalActivity(Release_DBOActivityInfoMessageVo record)
    {
        lbl_keepTopUp_Title.Text = record.name;
        Introduce(record, lbl_keepTopUp_tip, sp_keepTopUp_bg);
        lbl_keepTopUp_TipTop.Text = record.param1 + Text(5);
        lbl_keepTopUp_TipDown.Text = record.rewardConfigs.Count - 1 + Text(6);
        var tasks = GetActivityTaskList(record.id);
        tempDataList.Clear();
        if (tasks.Count == 0) return;
        tempDataList.AddRange(tasks.SkipLast(1));
        InitWarpContent();
        RefreshBtnKeepTopUpLookState(tasks);
    }

    void InitWarpContent()
    {
        if (multiWarpContent is not { } content) return;
        content.SortBasedOnScrollMovement();
        spl_continuousRechargel_items.dragOffset = Vector2.Zero;
        content.Enabled = false;
        (content.MinIndex, content.MaxIndex) = (1 - tempDataList.Count, 0);
        content.Enabled = true;
        spl_continuousRechargel_items.Reposition(true, tempDataList.Count > 2);
    }

    /// <summary>How many days are done, and what the button of the great present says.</summary>
    void RefreshBtnKeepTopUpLookState(List<BctTaskVo> tasks)
    {
        var (days, known) = (tasks.Count - 1, Current?.tasks?.Count ?? 0);
        var latest = tasks.ElementAtOrDefault(Math.Min(known, days) - 1)?.messageVo;
        var done = known > days ? days : latest is { progress: 0 } ? known - 1 : known;
        lbl_keepTopUp_tip.Text = $"{Text(8)}{latest?.achieve ?? 0}{Text(9)}{done}/{days}";
        var great = known > days ? tasks[^1].messageVo : null;
        btn_keepTopUp_look.SetEnable(great?.receiveProgress != 1);
        lbl_keepTopUp_look.Text = Text(great is { receiveProgress: 1 } ? 10 : great is { progress: 1 } ? 11 : 12);
    }

    void BtnClickKeepTopUpLook()
    {
        if (Current is not { } activity) return;
        var tasks = GetActivityTaskList(CurActivityID);
        if (activity.tasks?.Count != tasks.Count || tasks is not [.., { messageVo: { } great } last])
            Screen<Release_ActivityRewardMediator>()?.Open();
        else if (great.receiveProgress == 1) Log.Info("已经领取");
        else if (great.progress != 1) Log.Info("未达成");
        else Release_ActivityData.Ins.SendReceiveAward(CurActivityID, last.taskId);
    }

    void UpdateKeepTaskActivityTask(int activityId, List<Release_TaskMessageVo>? changed)
    {
        if (activityId == CurActivityID && changed != null)
        {
            foreach (var task in changed) activityContinueRechargeItems.Find(day => day.curBctTaskVo?.taskId == task.taskId)?.RefreshBtnState(task);
            RefreshBtnKeepTopUpLookState(GetActivityTaskList(activityId));
        }
        RefreshNews(activityId);
    }
}

/// <summary>One of the days on which gold is bought.</summary>
public sealed class Release_ComponentContinuousRechargelView : Release_BaseComponentView
{
    Release_Button btn_task_state = null!;
    Release_Label lbl_btn_name = null!, lbl_progress = null!, lbl_day_index = null!;
    Release_ScrollPanel spl_award_items = null!;

    public BctTaskVo? curBctTaskVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_task_state.SetClickDelegate(_ => DayOfTopUp.Click(curBctTaskVo));
    }

    public void UpdateItem(BctTaskVo day)
    {
        curBctTaskVo = day;
        lbl_day_index.Text = Text(19, day.taskId);
        if (day.rewardConfigVo is { } reward && reward.ids.Length == reward.nums.Length) spl_award_items.ShowRewards(reward.ids.Zip(reward.nums), 0.8f);
        else
        {
            spl_award_items.ClearItem();
            Log.Error("连续充值数据异常: id与数量不匹配");
        }
        RefreshBtnState(day.messageVo);
    }

    public void RefreshBtnState(Release_TaskMessageVo? task)
    {
        if (curBctTaskVo is not { } day) return;
        if (task != null) day.messageVo = task;
        DayOfTopUp.ShowState(day, btn_task_state, lbl_btn_name);
        var need = Release_DBOActivityData.Ins.GetActivity(day.activityId)?.messageVo?.param1 ?? "";
        lbl_progress.Text = $"{Math.Min(day.messageVo?.achieve ?? 0, GameUtil.IntParse(need))}/{need}";
    }
}

/// <summary>The same as a small card that shows only the first present.</summary>
public sealed class Release_ComponentActivityKeepTopUpItem : Release_BaseComponentView
{
    Release_Button btn_item = null!;
    Release_Label lbl_day_index = null!, lbl_btn_reward = null!;
    Release_GameObject go_item_pos = null!;

    public BctTaskVo? curBctTaskVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_item.SetClickDelegate(_ => DayOfTopUp.Click(curBctTaskVo));
    }

    public void UpdateItem(BctTaskVo day)
    {
        curBctTaskVo = day;
        lbl_day_index.Text = Text(19, day.taskId);
        go_item_pos.ClearItem();
        if (day.rewardConfigVo is { ids: [var id, ..], nums: [var count, ..] }) go_item_pos.AddItem<Release_ComponentItemView>()?.ShowItem(id, count, 0.8f);
        RefreshBtnState(day.messageVo);
    }

    public void RefreshBtnState(Release_TaskMessageVo? task)
    {
        if (curBctTaskVo is not { } day) return;
        if (task != null) day.messageVo = task;
        DayOfTopUp.ShowState(day, btn_item, lbl_btn_reward);
    }
}

static class DayOfTopUp
{
    /// <summary>A day that the realm hasn't told of is still to come.</summary>
    public static void ShowState(BctTaskVo day, Release_Button button, Release_Label caption)
    {
        var comes = (Release_DBOActivityData.Ins.GetActivity(day.activityId)?.tasks?.Count ?? 0) < day.taskId;
        button.SetEnable(!comes && day.messageVo?.receiveProgress != 1);
        caption.Text = Text(comes ? 18 : day.messageVo switch { { receiveProgress: 1 } => 15, { progress: 1 } => 16, _ => 20 });
    }

    public static void Click(BctTaskVo? day)
    {
        if (day?.messageVo is not { } task) return;
        if (task.receiveProgress == 1) Log.Info("已经领取");
        else if (task.progress != 1) MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator");
        else Release_ActivityData.Ins.SendReceiveAward(day.activityId, day.taskId);
    }
}

/// <summary>What is in the great present.</summary>
public sealed class Release_ActivityRewardMediator : Release_BaseMediator
{
    Release_ScrollPanel spl_accumulate_items = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
        Com<Release_Label>("lbl_title").Text = Text(1009);
    }

    public override void UpdateWin()
    {
        var activity = Release_DBOActivityData.Ins.GetActivity(Screen<Release_ActivityMediator>()?.CurActivityID ?? 0);
        if (activity?.messageVo is not { rewardConfigs: [.., { ids.Length: > 0 } great] } || great.ids.Length != great.nums.Length) return;
        spl_accumulate_items.ClearItem();
        foreach (var (id, count) in great.ids.Zip(great.nums)) spl_accumulate_items.AddItem<Release_ComponentActivityRewardItem>()?.ShowItem(id, count);
        spl_accumulate_items.Reposition(true, false);
    }
}

public sealed class Release_ComponentActivityRewardItem : Release_BaseComponentView
{
    Release_GameObject go_item_pos = null!;
    Release_Label lbl_item_name = null!, lbl_item_num = null!;

    public override void GetCom() => panel!.Fill(this);

    public void ShowItem(int itemId, int itemNum)
    {
        go_item_pos.ClearItem();
        go_item_pos.AddItem<Release_ComponentItemView>()?.ShowItem(itemId, 0);
        if (ItemLook.Of(itemId) is { } look)
        {
            lbl_item_name.Text = look.Name;
            lbl_item_name.SetColor(Release_Const.GetRareColor((ERare)look.Rarity));
        }
        lbl_item_num.Text = itemId == Release_Const.ITEM_FOOD && itemNum == Release_ItemManager.EndlessFood ? Text(22) : $"{Text(21)}:{itemNum}";
    }
}
