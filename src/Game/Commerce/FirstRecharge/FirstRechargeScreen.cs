namespace Game.Activity;

/// <summary>What the button of a gift says: to claim, claimed, still closed, or to be opened by a purchase.</summary>
static class GiftButton
{
    public static void Show(Release_TaskMessageVo? task, Release_Button button, Release_Label caption)
    {
        var (text, enabled) = task switch
        {
            { receiveProgress: > 0 } => (15, false),
            { progress: > 0 } => (24, true),
            { progress: < 0 } => (24, false),
            _ => (4, true),
        };
        caption.Text = Text(text);
        button.SetEnable(enabled);
    }

    /// <summary>Claims the gift if it can be. False for one that waits for a purchase.</summary>
    public static bool Click(Release_TaskMessageVo? task, Action claim)
    {
        if (task is not { receiveProgress: > 0 } and not { progress: > 0 }) return false;
        if (task.receiveProgress <= 0) claim();
        return true;
    }
}

/// <summary>The gifts of the very first purchase.</summary>
public sealed class Release_FirstRechargeActivityMediator : Release_BaseMediator
{
    readonly Dictionary<int, Release_ComponentFirstRechargeGiftView> dicActivityItem = [];
    Release_ScrollPanel spl_items = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
    }

    protected override void FirstOpen()
    {
        Release_FirstRechargeActivityData.Ins.UpdateFirstRechargeDelegate += UpdateFirstRechargeTask;
        Release_FirstRechargeActivityData.Ins.UpdateActivityOtherDataDelegate += UpdateActivityOtherData;
    }

    public override void UpdateWin() => RefreshActivityTagsListUI();

    public void RefreshActivityTagsListUI()
    {
        if (!isInit || Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.FirstChargeReward) is not { } activity) return;
        if (activity.messageVo?.rewardConfigs is not { Count: > 0 } rewards) return;
        dicActivityItem.Clear();
        spl_items.ClearItem();
        for (var i = 0; i < rewards.Count; i++)
        {
            if (spl_items.AddItem<Release_ComponentFirstRechargeGiftView>() is not { } card) return;
            dicActivityItem.TryAdd(rewards[i].taskId, card);
            card.UpdateUI(new(rewards[i].taskId, new(), activity.actId), i);
        }
        spl_items.Reposition(true, false);
    }

    void UpdateFirstRechargeTask(Release_TaskMessageVo task, int activityId)
    {
        if (dicActivityItem.TryGetValue(task.taskId, out var card))
            card.UpdateUI(new(task.taskId, task, activityId), Release_ComponentFirstRechargeGiftView.SamePicture);
    }

    /// <summary>All gifts are claimed.</summary>
    void UpdateActivityOtherData(int activityId, string otherData)
    {
        if (Release_DBOActivityData.Ins.GetActivity(activityId)?.otherData.Split(';') is [_, _, "1", ..] && IsOpen) Close();
    }

    protected override void Destory() => dicActivityItem.Clear();
}

/// <summary>One of these gifts.</summary>
public sealed class Release_ComponentFirstRechargeGiftView : Release_BaseComponentView
{
    internal const int SamePicture = -1;

    Release_Button btn_buy = null!;
    Release_Label lbl_buy = null!;
    Release_Sprite sp_type = null!;
    Release_GameObject go_offset = null!;

    public BctTaskVo? m_TaskVo;

    static BDBOActVo? Activity => Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.FirstChargeReward);
    Release_TaskMessageVo? Held => Activity?.tasks?.Find(task => task.taskId == m_TaskVo?.taskId);

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_buy.SetClickDelegate(_ => BtnClick());
    }

    /// <summary>The first reward lies above the two others.</summary>
    public void UpdateUI(BctTaskVo taskVo, int pIndex)
    {
        m_TaskVo = taskVo;
        go_offset.ClearItem();
        if (taskVo.rewardConfigVo is { } reward)
            foreach (var (place, (id, count)) in reward.ids.Zip(reward.nums).Index())
            {
                if (go_offset.AddItem<Release_ComponentItemView>() is not { } icon) return;
                if (place is 1 or 2) icon.go!.LocalPosition = new(place == 1 ? -66 : 66, -126, 0);
                icon.ShowItem(id, count, 1, "", 0);
            }
        RrefreshBtnState(taskVo.taskId, pIndex);
    }

    public void RrefreshBtnState(int tag, int pIndex)
    {
        if (pIndex != SamePicture && Activity?.messageVo?.GetDesIDList is { } pictures && pIndex < pictures.Count
            && Row<Release_ActivityDescribeConfigVo>(pictures[pIndex]) is { } row) sp_type.SetSpriteName(row.des_chart);
        GiftButton.Show(Activity?.tasks?.Find(task => task.taskId == tag), btn_buy, lbl_buy);
    }

    void BtnClick()
    {
        if (Activity is not { } activity) return;
        var bought = GiftButton.Click(Held, () => Release_ActivityData.Ins.SendReceiveAward(activity.actId, m_TaskVo!.taskId));
        if (!bought) MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator");
    }
}

/// <summary>The offer that goes on after the first purchase, a tab for each day of its stage.</summary>
public sealed class Release_FirstRechargeOtherActivityMediator : Release_BaseMediator
{
    const float Tick = 0.5f;

    readonly Dictionary<int, Release_ComponentFirstRechargeOtherView> dicActivityTagItem = [];

    Release_Button btn_state = null!;
    Release_Label lbl_state = null!, lbl_countDown = null!;
    Release_ScrollPanel spl_tags = null!, spl_items = null!;
    Release_Sprite sp_title_tip = null!;
    int curTag, curSection;

    public int CurTag { get => curTag; set => curTag = value; }
    public int CurSection { get => curSection; set => curSection = value; }

    static Release_FirstRechargeOtherData Data => Release_FirstRechargeOtherData.Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_state.SetClickDelegate(_ => BtnClickState());
        RefreshActivityTagsListUI();
        ShowCountDownUI(curTag);
    }

    protected override void FirstOpen()
    {
        Data.UpdateOneFirstRechargeOtherDelegate += UpdateFirstRechargeTask;
        Data.UpdateAllFirstRechargeOtherDelegate += RefreshActivityTagsListUI;
        BTimerMgr.Ins.AddTimerRepeat(CountTimeCallBack, Tick);
    }

    /// <summary>A day looked at before doesn't hide one that can be claimed by now.</summary>
    public override void UpdateWin()
    {
        if (Data.dicTaskVo.GetValueOrDefault(curTag) is { CanClaim: true } || Data.GetList.Find(static day => day.CanClaim) is not { } waiting) return;
        RefreshCurActivityTypeUI(waiting.taskId, curSection);
    }

    protected override void Destory()
    {
        (curTag, curSection) = (0, 0);
        dicActivityTagItem.Clear();
    }

    /// <summary>Begins with the first day that isn't claimed.</summary>
    public void RefreshActivityTagsListUI()
    {
        if (!isInit || Data.GetList is not { Count: > 0 } days) return;
        dicActivityTagItem.Clear();
        spl_tags.ClearItem();
        foreach (var day in days)
        {
            if (spl_tags.AddItem<Release_ComponentFirstRechargeOtherView>() is not { } tab) return;
            dicActivityTagItem[day.taskId] = tab;
            tab.UpdateUI(day);
        }
        var tag = days.Find(day => day.messageVo is { receiveProgress: <= 0 } record && dicActivityTagItem.ContainsKey(record.taskId))?.messageVo!.taskId ?? 1;
        if (Data.curFirstRechargeOtherMessageVo is { } offer) RefreshCurActivityTypeUI(tag, offer.state);
        spl_tags.Reposition(true, false);
    }

    public void RefreshCurActivityTypeUI(int tag, int section)
    {
        if (section == curSection && tag == curTag) return;
        ShowCountDownUI(tag);
        RefreshActivityTagUI(tag);
        RefreshActivityPanelUI(tag);
        RrefreshBtnState(tag);
        if (section != curSection) RrefreshDesUI(section);
        (curTag, curSection) = (tag, section);
    }

    void RefreshActivityTagUI(int tag)
    {
        dicActivityTagItem.GetValueOrDefault(curTag)?.RefreshSelectIconShow(false);
        dicActivityTagItem.GetValueOrDefault(tag)?.RefreshSelectIconShow(true);
    }

    void RefreshActivityPanelUI(int tag)
    {
        if (Data.dicTaskVo.GetValueOrDefault(tag)?.rewardConfigVo is { } reward) spl_items.ShowRewards(reward.ids.Zip(reward.nums), 1);
    }

    void RrefreshBtnState(int tag) => GiftButton.Show(Data.dicTaskVo.GetValueOrDefault(tag)?.messageVo, btn_state, lbl_state);

    void RrefreshDesUI(int section)
    {
        if (Data.curFirstRechargeOtherMessageVo?.configVo?.GetDesIDList() is { } pictures && section >= 1 && section <= pictures.Count
            && Row<Release_ActivityDescribeConfigVo>(pictures[section - 1]) is { } row) sp_title_tip.SetSpriteName(row.des_chart);
    }

    // ---- until the day opens ----------------------------------------------------------------------------------

    static int SecondsUntil(BFirstRechargeOtherTaskVo day) => day.messageVo is { } record ? (int)World.Release_WorldData.Ins.GetDeltaTime(record.execTime) : 0;

    void ShowCountDownUI(int tag)
    {
        if (Data.GetList is not [{ messageVo: var first }, ..] days) return;
        if (first is not { progress: > 0 } || tag == 1) lbl_countDown.SetActive(false);
        else if (tag >= 1 && tag <= days.Count)
        {
            lbl_countDown.SetActive(SecondsUntil(days[tag - 1]) > 0);
            ShowSeconds(SecondsUntil(days[tag - 1]));
        }
    }

    void ShowSeconds(int seconds) => lbl_countDown.Text = Text(3064, GameUtil.GetTimeStringWithDay(seconds));

    void CountTimeCallBack(object?[] args)
    {
        if (!IsOpen || curTag <= 1 || Data.GetList is not [{ messageVo.progress: > 0 }, ..] days || curTag > days.Count) return;
        var seconds = SecondsUntil(days[curTag - 1]);
        if (seconds < 1) lbl_countDown.SetActive(false);
        else ShowSeconds(seconds);
    }

    // ---- claiming ---------------------------------------------------------------------------------------------

    /// <summary>Once a day is claimed the next one is shown.</summary>
    void UpdateFirstRechargeTask()
    {
        if (!dicActivityTagItem.ContainsKey(curTag) || !Data.dicTaskVo.TryGetValue(curTag, out var day)) return;
        if (day.messageVo is { receiveProgress: > 0 } && Data.dicTaskVo.ContainsKey(curTag + 1))
        {
            RefreshCurActivityTypeUI(curTag + 1, curSection);
            return;
        }
        if (day.messageVo is not { receiveProgress: > 0 }) ShowCountDownUI(curTag);
        RrefreshBtnState(curTag);
    }

    void BtnClickState()
    {
        var bought = GiftButton.Click(Data.dicTaskVo.GetValueOrDefault(curTag)?.messageVo, () => Data.SendReceiveFirstRechargeAwardReq(curTag));
        if (!bought) MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator");
    }
}

/// <summary>The tab of a day.</summary>
public abstract class DayTab : Release_BaseComponentView
{
    Release_Button btn_tag = null!;
    Release_Sprite sp_select_icon = null!;
    Release_Label lbl_name = null!;

    public override void GetCom()
    {
        btn_tag = panel!.Com<Release_Button>("btn_tag");
        sp_select_icon = panel!.Com<Release_Sprite>("sp_select_icon");
        lbl_name = panel!.Com<Release_Label>("lbl_name");
    }

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        RefreshSelectIconShow(false);
        btn_tag.SetClickDelegate(_ => BtnClickTag());
    }

    protected void Show(int day) => lbl_name.Text = Text(19, day);
    public void RefreshSelectIconShow(bool shown) => sp_select_icon.SetActive(shown);
    protected virtual void BtnClickTag() { }
}

public sealed class Release_ComponentFirstRechargeOtherView : DayTab
{
    public BFirstRechargeOtherTaskVo? curBctTaskVo;

    public void UpdateUI(BFirstRechargeOtherTaskVo? day)
    {
        if (day == null) return;
        curBctTaskVo = day;
        Show(day.taskId);
    }

    protected override void BtnClickTag()
    {
        if (Screen<Release_FirstRechargeOtherActivityMediator>() is not { } window) return;
        if (curBctTaskVo is { } day && day.taskId != window.CurTag) window.RefreshCurActivityTypeUI(day.taskId, window.CurSection);
    }
}

public sealed class Release_ComponentFirstRechargeView : DayTab
{
    public BctTaskVo? curBctTaskVo;

    public void UpdateUI(BctTaskVo? day)
    {
        if (day == null) return;
        curBctTaskVo = day;
        Show(day.taskId);
    }
}

public sealed class FirstRechargeOtherButton()
    : MenuButton("btn_002_01_first_pay", "Release_FirstRechargeOtherActivityMediator", "sp_first_other_redPoint")
{
    const int Module = 2;

    static Release_FirstRechargeOtherData Data => Release_FirstRechargeOtherData.Ins;

    protected override bool IsShown => !AppSetting.v_IsCloseRecharge && Data.curFirstRechargeOtherMessageVo != null
        && !MonthLogin.Release_MonthLoginData.Ins.closeModuleList.Contains(Module);
    protected override bool HasNews => Data.IsShowRedPoint;
    protected override string Effect => Recharge.RechargeButton.Shine;
}
