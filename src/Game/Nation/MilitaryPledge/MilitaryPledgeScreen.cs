using Game.Activity;
using Game.Building;
using Game.Fight;
using Game.World;

namespace Game.Military;

public enum MilitaryPledgeEffectState { None = 0, ShowMilitaryPledge = 1, ShowHandPrinting = 2, DelayHide = 3 }

/// <summary>What the player has pledged for the day and for the week. It can begin with the signing of the pledge.</summary>
public sealed class Release_MilitaryPledgeMediator : Release_BaseMediator
{
    const int HelpDaily = 8902, HelpWeekly = 8903, NameAfter = 5, SigningLasts = 25, HeldFor = 3;

    Release_Checkbox cb_daily = null!, cb_weekly = null!;
    Release_Sprite sp_redpoint_cb_daily = null!, sp_redpoint_cb_weekly = null!;
    Release_Grid spl_tasks = null!;
    Release_GameObject panel_node = null!, go_signing = null!;

    readonly List<Release_ComponentMilitaryPledgeView> militaryPledgeList = [];
    readonly List<Release_Checkbox> tabCheckBoxGroup = [];
    bool mShowEffect;
    MilitaryPledgeEffectState mpEffectState;
    float tempMilitaryPledgeTime, tempHandPrintingTime;

    /// <summary>The player's name stands under the pledge.</summary>
    public bool showName { get; private set; }

    static Release_MilitaryPledgeData Data => Release_MilitaryPledgeData.Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_daily, cb_weekly])
        {
            tab.SetGroup(tabCheckBoxGroup);
            tab.SetStateChange(TabStateChange);
        }
        maskView?.btn_mask.SetClickDelegate(OnClickMask);
        Com<Release_Button>("btn_help").SetClickDelegate(OnClickHelp);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
    }

    protected override void FirstOpen()
    {
        Data.dicMilitaryPledge_Vo.Changed += UpdatTaskAwardInfo;
        BTimerMgr.Ins.AddTimerRepeat(_ => Timer(), 1);
    }

    protected override void Destory()
    {
        tabCheckBoxGroup.Clear();
        militaryPledgeList.Clear();
        (mpEffectState, tempMilitaryPledgeTime, tempHandPrintingTime, showName) = (MilitaryPledgeEffectState.None, 0, 0, false);
    }

    public override bool Follow(string link)
    {
        if (link != "BMilitaryPledgeMediator") return base.Follow(link);
        ShowMilitaryPledgeWin(false);
        return true;
    }

    /// <summary>The week's pledges come first once those of the day are done.</summary>
    public void ShowMilitaryPledgeWin(bool showEffect)
    {
        Open();
        if (!isInit) return;
        mShowEffect = showEffect;
        panel_node.SetActive(!showEffect);
        go_signing.SetActive(showEffect);
        mpEffectState = showEffect ? MilitaryPledgeEffectState.ShowMilitaryPledge : MilitaryPledgeEffectState.None;
        var weekly = Data.IsFinishAllTask(Release_MilitaryPledgeData.Daily) && !Data.IsFinishAllTask(Release_MilitaryPledgeData.Weekly);
        var tab = weekly ? cb_weekly : cb_daily;
        if (tab.IsChecked) TabStateChange(tab, true);
        else tab.IsChecked = true;
    }

    public override void UpdateWin() => RefreshRedPoint();

    public void RefreshRedPoint()
    {
        sp_redpoint_cb_daily.SetActive(Data.HasRedPointByType(Release_MilitaryPledgeData.Daily));
        sp_redpoint_cb_weekly.SetActive(Data.HasRedPointByType(Release_MilitaryPledgeData.Weekly));
    }

    void TabStateChange(Release_Checkbox tab, bool chosen)
    {
        if (chosen) UpdateMilityPlrdgeItemList(Data.GetListByType(tab == cb_daily ? Release_MilitaryPledgeData.Daily : Release_MilitaryPledgeData.Weekly));
    }

    public void UpdateMilityPlrdgeItemList(List<Release_MilitaryPledgeVo> pledges)
    {
        if (pledges.Count == 0) return;
        spl_tasks.ClearItem();
        militaryPledgeList.Clear();
        foreach (var pledge in pledges)
        {
            if (spl_tasks.AddItem<Release_ComponentMilitaryPledgeView>() is not { } row) continue;
            row.militaryPledgeTaskVo = pledge;
            row.UpdateView();
            militaryPledgeList.Add(row);
        }
        spl_tasks.Reposition();
    }

    void UpdatTaskAwardInfo(int id)
    {
        if (!IsOpen) return;
        if (militaryPledgeList.Find(row => row.militaryPledgeTaskVo?.id == id) is { } row)
        {
            row.militaryPledgeTaskVo = Data.GetMilitaryPledgeTaskVo(id);
            row.UpdateView();
        }
        RefreshRedPoint();
    }

    void OnClickHelp(Release_Button source)
    {
        if (Row<Release_CurConfigConfigVo>(cb_daily.IsChecked ? HelpDaily : HelpWeekly) is { } row)
            MediatorMgr.g_Ins.OpenPopInfoMediatorOne(Release_Language.AddLineBreak(row.parameterChinese), null);
    }

    // ---- signing ----------------------------------------------------------------------------------------------

    void Timer()
    {
        if (!IsOpen) return;
        switch (mpEffectState)
        {
            case MilitaryPledgeEffectState.None:
                tempHandPrintingTime = 0;
                mShowEffect = false;
                break;
            case MilitaryPledgeEffectState.ShowMilitaryPledge:
                Release_LocalDataMgr.g_Ins.SetMilitaryPledgeState(true);
                (mpEffectState, showName) = (MilitaryPledgeEffectState.ShowHandPrinting, false);
                break;
            case MilitaryPledgeEffectState.ShowHandPrinting:
                if (++tempMilitaryPledgeTime >= SigningLasts) mpEffectState = MilitaryPledgeEffectState.DelayHide;
                if (tempMilitaryPledgeTime >= NameAfter) showName = true;
                break;
            case MilitaryPledgeEffectState.DelayHide:
                (tempMilitaryPledgeTime, showName) = (0, true);
                if (++tempHandPrintingTime < HeldFor) break;
                mpEffectState = MilitaryPledgeEffectState.None;
                go_signing.SetActive(false);
                panel_node.SetActive(true);
                break;
        }
    }

    void OnClickMask(Release_Button source)
    {
        if (!mShowEffect) { if (mpEffectState != MilitaryPledgeEffectState.DelayHide) Close(); }
        else if (mpEffectState == MilitaryPledgeEffectState.ShowHandPrinting && showName) tempMilitaryPledgeTime = SigningLasts;
    }
}

/// <summary>Writes the player's name under the pledge that he signs.</summary>
public sealed class InitMilitaryPledgeName : Component
{
    Login.Release_RoleMessageVo? role;
    bool open;

    public override Steps Wants => Steps.Fixed;

    public override void FixedUpdate(float seconds)
    {
        if (Node.GetComponent<Label>() is not { } label) return;
        open = Screen<Release_MilitaryPledgeMediator>() is { showName: true };
        label.Text = open && (role ??= Role) is { } who ? who.rolename : "";
    }
}

/// <summary>A pledge in the window.</summary>
public sealed class Release_ComponentMilitaryPledgeView : Release_BaseComponentView
{
    Release_Label lbl_name = null!, lbl_describe = null!, lbl_btn_name = null!, lbl_progress = null!;
    Release_Button btn_getrewards = null!;
    BCProgressBar pb_finish_progress = null!;
    Release_Sprite sp_recieved = null!;
    Release_GameObject go_box = null!;

    public Release_MilitaryPledgeVo? militaryPledgeTaskVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_getrewards.SetClickDelegate(OnClickAwardBtn);
    }

    public void UpdateView()
    {
        if (militaryPledgeTaskVo is not { configVo: { } row, messageVo: { } record } pledge) return;
        lbl_name.Text = row.requirec;
        lbl_describe.Text = row.describc.Replace("%s", record.requireProgress.ToString());
        lbl_progress.Text = $"{record.progress}/{record.requireProgress}";
        pb_finish_progress.SetValue(record.state ? 1 : pledge.Share);
        lbl_btn_name.Text = GetBtnName();
        btn_getrewards.SetActive(!record.state);
        btn_getrewards.SetSpriteName(pledge.IsFinished() ? "ui_button_red" : Obstacle == 0 ? "ui_button_jade" : "ui_button_jade_disabled");
        sp_recieved.SetActive(record.state);
        InitAwardItem(pledge);
    }

    string GetBtnName() => militaryPledgeTaskVo?.GetMilitaryPledgeState() switch
    {
        eAwardState.NotReach => Text(17),
        eAwardState.CanRecieve => Text(50),
        _ => "",
    };

    void InitAwardItem(Release_MilitaryPledgeVo pledge)
    {
        go_box.ClearItem();
        if (go_box.AddItem<Release_ComponentBoxView>() is not { } box) return;
        box.btn_box_icon.SetClickDelegate(_ => { if (pledge.IsFinished()) OnClickAwardBtn(btn_getrewards); });
        box.btn_box_icon.SetPressDownDeleate(box.BtnPressDownByMlitaryPledge);
        box.btn_box_icon.SetPressUpDeleate(box.BtnPressUpBoxByArena);
        box.RefreshItemFromMilitaryPledgeView(pledge);
    }

    void OnClickAwardBtn(Release_Button source)
    {
        if (militaryPledgeTaskVo is not { messageVo.state: false } pledge) return;
        if (pledge.IsFinished()) Release_MilitaryPledgeData.Ins.SendRecieveMilitaryPledgeTaskAwardReq(pledge.id);
        else GoBattle();
    }

    /// <summary>The text that says why he can't go to a siege now, 0 when he can.</summary>
    static int Obstacle
    {
        get
        {
            var battle = BattleMgr.g_Ins;
            if (battle.battleSceneId != 0 && battle.battleSceneState == 2 && battle.battleSceneId != battle.curSceneId) return 331;
            return Assistant.BSystemOpenMgr.WorldShown || Assistant.BSystemOpenMgr.CityShown ? 0 : 3128;
        }
    }

    static void GoBattle()
    {
        if (Obstacle is not 0 and var why) MediatorMgr.g_Ins.OpenTipsMediator(why);
        else if (Screen<Release_BuildingMediator>() is { IsOpen: true })
        {
            MediatorMgr.g_Ins.OpenWorld();
            BTimerMgr.Ins.AddTimer(static _ => JumpAndOpenNationTaskWin(), 0.03f);
        }
        else JumpAndOpenNationTaskWin();
    }

    static void JumpAndOpenNationTaskWin()
    {
        Screen<Release_AtkTaskMediator>()?.OpenUIByState(AtkState.atkState);
        Screen<Release_MilitaryPledgeMediator>()?.Close();
    }
}

/// <summary>A pledge in the corner of the main screen.</summary>
public sealed class Release_ComponentMilitaryPledgeSmallView : Release_BaseComponentView
{
    Release_Label lbl_name = null!, lbl_progress = null!, lbl_task_state = null!;
    BCProgressBar pb_finish_progress = null!;
    Release_Sprite sp_icon = null!;

    public Release_MilitaryPledgeVo? militaryPledgeVo;

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        if (militaryPledgeVo is not { configVo: { } row, messageVo: { } record } pledge) return;
        if (row.desperate is 1 or 2) sp_icon.SetSpriteName($"icon_jlz_000{row.desperate}_01");
        lbl_name.Text = row.requirec;
        var done = record.state || pledge.IsFinished();
        lbl_task_state.Text = Text(132);
        lbl_task_state.SetActive(done);
        pb_finish_progress.SetActive(!done);
        pb_finish_progress.SetValue(pledge.Share);
        lbl_progress.SetActive(!done);
        lbl_progress.Text = $"{record.progress}/{record.requireProgress}";
    }
}
