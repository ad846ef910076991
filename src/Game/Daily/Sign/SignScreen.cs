using Game.Activity;
using Game.Else;
using Game.Recharge;
using Game.World;

namespace Game.Sign;

/// <summary>A reward for each of seven days on which the player came, and one more for those with a VIP level.</summary>
public sealed class Release_SignMediator : Release_BaseMediator
{
    const int SeenRows = 5;

    readonly Dictionary<int, Release_ComponentSignView> dicSignView = [];
    Release_ScrollPanel spl_items = null!;
    Release_Label lbl_title = null!, lbl_logInDay = null!, lbl_countDown = null!, lbl_rewardTitle = null!, lbl_vipRewardTitle = null!,
        lbl_wantToRecharge = null!, lbl_vip = null!, lbl_privilege = null!;
    DateTime m_StopTime;

    static Release_SignData Data => Release_SignData.Ins;
    static BDBOActVo? Activity => Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.SevenSign);

    public Release_SignMediator() => Hear((EventID.E_UPDATE_SIGN, _ => UpdateDay(Data.GetTempTaskID)));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_recharge").SetClickDelegate(_ => Leave(RechargeTabType.Recharge));
        Com<Release_Button>("btn_vip").SetClickDelegate(_ => Leave(RechargeTabType.Privilege));
        (lbl_logInDay.Text, lbl_rewardTitle.Text, lbl_vipRewardTitle.Text) = (Text(1076), Text(1077), Text(1078));
        (lbl_wantToRecharge.Text, lbl_vip.Text, lbl_privilege.Text) = (Text(1079), Text(1080), Text(1081));
        if (Activity?.messageVo is not { } record) return;
        lbl_title.Text = record.nameChinese;
        for (var day = 1; day <= record.rewardConfigs.Count; day++)
            if (spl_items.AddItem<Release_ComponentSignView>() is { } row) dicSignView[day] = row;
        spl_items.Reposition(true, false);
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => RepeatTimer(), 1);

    public override void UpdateWin()
    {
        if (Activity is { } activity && Release_InsideActivityData.Ins.GetPlayerActivity(activity.actId) is { } own) m_StopTime = own.stopTime;
        UpdateSignItem();
        ShowTime();
        var below = Data.FirstClaimable?.taskId > SeenRows; // or nothing but days long signed would be seen
        spl_items.dragOffset = new(0, below ? spl_items.clipSize.Y - dicSignView.Count * spl_items.gridHeight : 0);
    }

    int Left => Release_WorldData.Ins.GetDeltaTime(m_StopTime);

    void ShowTime() => lbl_countDown.Text = GameUtil.GetTimeStringWithDay(Left);

    void RepeatTimer()
    {
        if (!isInit || !IsOpen) return;
        if (Left > 0)
        {
            ShowTime();
            return;
        }
        Close();
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
    }

    /// <summary>What can be claimed changes with the VIP level, too.</summary>
    public void UpdateSignItem()
    {
        if (!isInit) return;
        foreach (var (id, row) in dicSignView)
            if (Data.dicSignItem_Vo.TryGetValue(id, out var day)) row.RefreshItem(day);
    }

    void UpdateDay(int id)
    {
        if (Data.dicSignItem_Vo.TryGetValue(id, out var day) && dicSignView.TryGetValue(id, out var row)) row.RefreshItem(day);
        Screen<Release_MenuMediator>()?.menuUpMediatorView.RefreshSignRedPointShow();
    }

    void Leave(RechargeTabType tab)
    {
        Close();
        Screen<Release_RechargeMediator>()?.OpenUIByType(tab, Open);
    }

    protected override void Destory() => dicSignView.Clear();
}

/// <summary>A day of the sign-in.</summary>
public sealed class Release_ComponentSignView : Release_BaseComponentView
{
    const float Tile = 0.68f, BelowTip = -9, Middle = 2;

    Release_Label lbl_task_name = null!, lbl_btn_name = null!, lbl_vip_tip = null!;
    Release_Button btn_task_state = null!;
    Release_ScrollPanel spl_coin_items = null!;
    Release_GameObject go_reward_pos = null!;
    BctTaskVo? curSignVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_task_state.SetClickDelegate(_ => Claim());
    }

    void Claim()
    {
        if (curSignVo is { messageVo: { } task } day) Release_ActivityData.Ins.SendReceiveAward(day.activityId, task.taskId);
    }

    public void RefreshItem(BctTaskVo? day)
    {
        if (day is not { rewardConfigVo: { } row }) return;
        curSignVo = day;
        lbl_task_name.Text = Text(19, day.taskId);
        lbl_vip_tip.Text = "VIP" + GameUtil.IntParse(row.requirement) + Text(11);
        var (task, vip) = (day.messageVo, Release_SignData.HasVipFor(day));
        var (caption, enabled, tip) = task switch
        {
            { receiveProgress: Release_SignData.All } => (Text(15), false, false),
            not { progress: 1 } => (Text(18), false, false),
            { receiveProgress: Release_SignData.Ordinary } => ("VIP" + Text(16), vip, true),
            _ => (vip ? "VIP" + Text(16) : Text(16), true, vip),
        };
        lbl_btn_name.Text = caption;
        btn_task_state.SetEnable(enabled);
        lbl_vip_tip.SetActive(tip);
        btn_task_state.Position = btn_task_state.Position with { Y = tip ? BelowTip : Middle };
        spl_coin_items.ShowRewards(row.ids.Zip(row.nums), Tile);
        go_reward_pos.ClearItem();
        if (Release_DBOActivityData.Ins.GetActivity(day.activityId)?.messageVo is not { } record) return;
        var (things, counts) = (Cells.AllInts(record.param1), Cells.AllInts(record.param2));
        if (day.taskId > Math.Min(things.Count, counts.Count)) return;
        go_reward_pos.AddItem<Release_ComponentItemView>()?.ShowItem(things[day.taskId - 1], counts[day.taskId - 1], Tile);
    }
}
