namespace Game.General;

/// <summary>The four posts side by side.</summary>
public sealed class Release_GuardMediator : Release_BaseMediator
{
    readonly List<Release_ComponentGuardView> guardViewList = [];

    Release_Button btn_close = null!, btn_help = null!;
    Release_Grid grid_guard = null!;
    int tempIndex;

    /// <summary>A guard who comes home may bring the experience that opens the next post, and a newcomer may fit one.</summary>
    public Release_GuardMediator() => Hear(
        (EventID.E_UPDATE_ROLE_LEVEL, _ => ShowGuardTeam()), (EventID.E_UPDATE_GENERAL_LIST, _ => RefreshRedPoint()),
        (EventID.E_ADD_GENERAL, _ => RefreshRedPoint()), (EventID.E_DELETE_GENERAL, _ => RefreshRedPoint()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        btn_help.SetClickDelegate(HelpBtnClick);
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", btn_help.Go, btn_help.GetWidget(), 0, false);
    }

    protected override void FirstOpen()
    {
        guardViewList.Clear();
        Release_GuardData.Ins.updateGuardDelegate += ShowGuardTeam;
        grid_guard.ClearItem();
        for (var i = 0; i < Release_GuardData.Posts; i++)
        {
            if (grid_guard.AddItem<Release_ComponentGuardView>() is not { } view) continue;
            view.index = i;
            view.btn_position.SetClickDelegate(GuardBtnClick);
            view.btn_guard.SetClickDelegate(GuardBtnClick);
            view.btn_recall.SetClickDelegate(RecallBtnClick);
            guardViewList.Add(view);
        }
        grid_guard.Reposition();
        BTimerMgr.Ins.AddTimerRepeat(_ => CallBackUpdate(), 1);
    }

    protected override void Destory() => guardViewList.Clear();

    public override void UpdateWin() => ShowGuardTeam();

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_WORLD_UPDATE_GUARD_RED_POINT);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_WORLD_UPDATE_CONQUER_RED_POINT);
    }

    public void ShowGuardTeam()
    {
        if (!IsOpen) return;
        foreach (var view in guardViewList)
        {
            view.guardVo = Release_GuardData.Ins.GetGuard(view.index);
            view.UpdateInfo();
            if (view.v_VipUnlock && AppSetting.v_IsCloseRecharge) view.SetActive(false);
        }
        grid_guard.Reposition();
        RefreshRedPoint();
    }

    void RefreshRedPoint()
    {
        foreach (var view in guardViewList) view.sp_redpoint_btn_guard.SetActive(Release_GuardData.Ins.HasGuardRedPoint(view.index));
    }

    void CallBackUpdate()
    {
        foreach (var view in guardViewList) view.UpdateGuardTime();
    }

    public List<Release_GeneralVo> Filter(int index) => Release_GuardData.Fitting(index);

    /// <summary>Also for whoever comes back from the levy with the button that he had pressed.</summary>
    public void GuardBtnClick(Release_Button source)
    {
        if (guardViewList.Find(view => view.btn_position == source || view.btn_guard == source) is not { guardVo: null } post) return;
        if (!post.unlock) MediatorMgr.g_Ins.OpenTipsMediator(517);
        else if (Filter(post.index) is not { Count: > 0 } generals) MediatorMgr.g_Ins.OpenTipsMediator(518);
        else Screen<Release_GuardGeneralMediator>()?.ShowGuardGeneralList(post.index, generals, source);
    }

    public void RecallBtnClick(Release_Button source)
    {
        if (guardViewList.Find(view => view.btn_recall == source) is not { } post) return;
        tempIndex = post.index;
        MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(519), () => Release_GuardData.Ins.SendRecallGuardGeneral(tempIndex), Text(520));
    }

    static void HelpBtnClick(Release_Button source) => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.guard, null, Text(1), Text(516));
}

/// <summary>A post: closed, free, or held by a general.</summary>
public sealed class Release_ComponentGuardView : Release_BaseComponentView
{
    static readonly Color s_closed = new(0.5f, 0.5f, 0.5f);
    static readonly (string Label, int Text)[] s_texts =
        [("lbl_d_award", 739), ("lbl_d_guard", 740), ("lbl_d_recall", 741), ("lbl_d_guarding", 742), ("lbl_d_remain", 743)];

    public Release_Button btn_position = null!, btn_guard = null!, btn_recall = null!;
    Release_Button btn_general_award = null!;
    public Release_Sprite sp_redpoint_btn_guard = null!;
    Release_Sprite sp_empty = null!, sp_lock = null!, sp_add = null!, sp_general_bg = null!, sp_general_grant_border = null!, sp_general_type = null!;
    Release_GameObject go_general = null!, go_guarding = null!;
    Release_Texture sp_general_image = null!;
    Release_Grid grid_general_star = null!;
    Release_Label lbl_general_name = null!, lbl_explain = null!, lbl_last_time = null!;
    Release_Sprite[] starArr = [];

    public int index;
    public Release_GuardVo? guardVo;
    public bool unlock { get; private set; }
    /// <summary>Only the VIP level is lacking.</summary>
    public bool v_VipUnlock { get; private set; }

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        starArr = panel.Stars();
        panel.SetTexts(s_texts);
        btn_general_award.SetClickDelegate(_ => { if (guardVo is { } held) Screen<Release_GuardAwardMediator>()?.ShowAward(held); });
    }

    public void UpdateInfo()
    {
        var held = guardVo?.messageVo;
        go_general.SetActive(held != null);
        sp_empty.SetActive(held == null);
        btn_guard.SetActive(held == null);
        btn_recall.SetActive(held != null);
        lbl_explain.SetActive(held == null);
        go_guarding.SetActive(held != null);
        if (held != null)
        {
            v_VipUnlock = false;
            sp_add.SetActive(false);
            sp_lock.SetActive(false);
            if (Release_GeneralData.Ins.GetGeneral(held.generalType) is { configVo: { } row } general) Show(row, general.messageVo);
            UpdateGuardTime();
            return;
        }
        unlock = CheckUnlock();
        sp_add.SetActive(unlock);
        sp_lock.SetActive(!unlock);
        sp_empty.SetSpriteColor(unlock ? Color.White : s_closed);
        btn_guard.SetEnable(unlock);
        btn_guard.SetSpriteName(!unlock || Release_GuardData.Fitting(index).Count > 0 ? "ui_button_red" : "ui_button_red_disabled"); // a click says who is missing
    }

    void Show(Release_LeaderConfigVo row, Release_GeneralMessageVo? record)
    {
        sp_general_image.ShowPortrait(row);
        sp_general_bg.SetSpriteName("border_ty_0008_0" + (int)row.eGeneralRare);
        lbl_general_name.Text = row.nameChinese;
        lbl_general_name.Color = Release_Const.GetRareColor(row.eGeneralRare);
        sp_general_grant_border.SetSpriteName(GeneralLook.SealFrame(record));
        sp_general_type.SetSpriteName(row.armyIcon);
        Release_GeneralData.Ins.SetStar(starArr, grid_general_star, row.advancedLevel);
    }

    /// <summary>Says what the post asks for, too.</summary>
    public bool CheckUnlock()
    {
        if (Release_GuardData.Post(index) is not { } post || Role is not { } role) return false;
        if (role.level < post.level)
        {
            lbl_explain.Text = Text(492, post.level);
            return false;
        }
        if (v_VipUnlock = role.vipLevel < post.vip_level)
        {
            lbl_explain.Text = Text(493, "VIP", post.vip_level);
            return false;
        }
        lbl_explain.Text = post switch
        {
            { quality: >= 1 } => Text(494, Release_Language.GetERareDesc((ERare)post.quality)),
            { fighting: >= 1 } => Text(495, post.fighting),
            _ => Text(496),
        };
        return true;
    }

    public void UpdateGuardTime()
    {
        if (guardVo is not { messageVo: { } record } held) return;
        lbl_last_time.Text = GameUtil.GetTimeString(Math.Max(record.guardTimeDuration - held.Passed, 0));
        CheckShowRewards();
    }

    public void CheckShowRewards()
    {
        if (guardVo is { messageVo: not null } held) btn_general_award.SetActive(held.Passed >= CurConfigManager.g_Ins.GuardShowAwardSeconds);
    }
}

/// <summary>What a guard has earned so far.</summary>
public sealed class Release_GuardAwardMediator : Release_BaseMediator
{
    const int Width = 600;

    static readonly (string Label, int Text)[] s_texts =
        [("lbl_title", 687), ("lbl_d_name", 688), ("lbl_d_time", 689), ("lbl_d_award", 690), ("lbl_d_probably", 691)];

    Release_Sprite sp_bg = null!;
    Release_Table tb_popup = null!;
    Release_GameObject go_title = null!, go_guard_info = null!, go_award = null!, go_award_probably = null!;
    Release_Label lbl_guard_general_name = null!, lbl_guard_time = null!;
    Release_ScrollPanel spl_award = null!, spl_award_probably = null!;
    Release_GuardVo? guardVo;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
        mRelease_Panel!.SetTexts(s_texts);
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => CallBackUpdate(), 1);

    public void ShowAward(Release_GuardVo? held)
    {
        guardVo = held;
        if (held?.messageVo is not { } record || Release_GeneralData.Ins.GetGeneral(record.generalType) is not { configVo: { } row } general) return;
        Open();
        lbl_guard_general_name.Text = Release_Const.GetColorString(row.nameChinese, Release_Const.GetRareColorStr(row.eGeneralRare));
        ShowTime();
        var (pay, seconds) = (Release_GuardData.PayOf(general), held.Passed);
        var experience = pay.Experience(seconds, Role?.expRate ?? 1);
        spl_award.ShowRewards([(Release_Const.ITEM_EXPERIENCE, experience), (Release_Const.ITEM_EXPLOIT, pay.Merit(seconds))], 1);
        var finds = pay.Finds(GuardPay.Reached(seconds, CurConfigManager.g_Ins.GuardDurationArr ?? []));
        go_award_probably.SetActive(finds.Count > 0);
        spl_award_probably.ShowRewards(finds.Select(static find => (find.Key, find.Value)), 1);
        var height = new[] { go_title, go_guard_info, go_award }.Sum(HeightOf) + (finds.Count > 0 ? HeightOf(go_award_probably) : 0);
        sp_bg.Size = new(Width, height);
        tb_popup.Reposition();
    }

    static float HeightOf(Release_GameObject section) => section.GetWidget()?.Size.Y ?? 0;

    void ShowTime() => lbl_guard_time.Text = Release_Const.GetColorString(GameUtil.GetTimeString(guardVo!.Passed), "2af00f");

    void CallBackUpdate()
    {
        if (!IsOpen || guardVo is not { messageVo: { } record }) return;
        ShowTime();
        if (record.guardTimeDuration < guardVo.Passed) Close();
    }
}
