namespace Game.General;

/// <summary>Who takes a free post, and for how long.</summary>
public sealed class Release_GuardGeneralMediator : Release_BaseMediator
{
    static readonly (string Label, int Text)[] s_texts =
    [
        ("lbl_d_title", 692), ("lbl_d_starLevel", 693), ("lbl_d_atk", 671), ("lbl_d_def", 672), ("lbl_d_hp", 673), ("lbl_d_command", 694),
        ("lbl_d_duration", 696), ("lbl_d_send", 697),
    ];

    const int Expected = 695, ExpectedAt = 3160;
    const string Closed = "D2C7B2";

    readonly List<Release_Checkbox> generalCheckboxList = [], durationCheckboxList = [];
    readonly List<Release_ComponentGuardGeneralPortraitView> viewList = [];

    Release_Button btn_close = null!, btn_guard = null!;
    Release_ScrollPanel spl_general_list = null!, spl_award_item = null!;
    Release_Sprite sp_general_border = null!, sp_general_image = null!, sp_general_grant_border = null!, sp_general_type = null!;
    Release_Grid grid_general_star = null!;
    Release_Label lbl_general_name = null!, lbl_general_atk = null!, lbl_general_def = null!, lbl_general_hp = null!, lbl_general_command = null!;
    Release_Label lbl_d_award = null!, lbl_guard_cost = null!, lbl_duration_1 = null!, lbl_duration_2 = null!, lbl_duration_3 = null!;
    Release_Checkbox cb_duration_1 = null!, cb_duration_2 = null!, cb_duration_3 = null!;
    Release_Sprite[] starArr = [];

    int currentPositionIndex, selectDurationIndex;
    Release_GeneralVo? selectGeneralVo;
    /// <summary>The post's button, to come back to it from the levy.</summary>
    Release_Button? selectButton { get; set; }

    static int[] Durations => CurConfigManager.g_Ins.GuardDurationArr ?? [];

    public Release_GuardGeneralMediator() => Hear(
        (EventID.E_UPDATE_ROLE_LEVEL, _ =>
        {
            UpdateWin();
            ShowGuardGeneralInfo();
        }),
        (EventID.E_UPDATE_GENERAL_LIST, _ => GeneralsChanged()), (EventID.E_ADD_GENERAL, _ => GeneralsChanged()),
        (EventID.E_DELETE_GENERAL, _ => GeneralsChanged()), (EventID.E_UPDATE_GENERAL, _ => GeneralsChanged()), // one comes home
        (EventID.E_UPDATE_ROLE, _ => ShowAward()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        starArr = mRelease_Panel!.Stars();
        mRelease_Panel!.SetTexts(s_texts);
        btn_close.SetClickDelegate(Close);
        btn_guard.SetClickDelegate(GuardBtnClick);
        foreach (var (box, duration) in (ReadOnlySpan<(Release_Checkbox, int)>)[(cb_duration_1, 1), (cb_duration_2, 2), (cb_duration_3, 3)])
        {
            box.SetGroup(durationCheckboxList);
            box.SetStateChange((_, chosen) =>
            {
                if (!chosen) return;
                selectDurationIndex = duration;
                ShowAward();
            });
        }
        if (AppSetting.v_IsCloseRecharge) cb_duration_3.SetActive(false);
    }

    static string Hours(int duration)
    {
        var hours = Durations.ElementAtOrDefault(duration - 1) / 3600f;
        return hours.ToString(System.Globalization.CultureInfo.InvariantCulture) + Text(253);
    }

    protected override void FirstOpen()
    {
        Clear();
        cb_duration_1.IsChecked = true;
        (lbl_duration_1.Text, lbl_duration_2.Text) = (Hours(1), Hours(2));
    }

    void Clear()
    {
        viewList.Clear();
        (currentPositionIndex, selectDurationIndex, selectGeneralVo, selectButton) = (0, 0, null, null);
    }

    protected override void Destory()
    {
        Clear();
        generalCheckboxList.Clear();
        durationCheckboxList.Clear();
    }

    public override void UpdateWin()
    {
        var needed = CurConfigManager.g_Ins.GuardThirdDurationVipLevel;
        var open = Role?.vipLevel >= needed;
        lbl_duration_3.Text = open ? Hours(3) : Release_Const.GetColorString($"VIP{needed}\n{Text(515)}", Closed);
        var rate = Role?.expRate ?? 1;
        lbl_d_award.Text = rate == 1 ? Text(Expected) : Text(Expected) + Text(ExpectedAt, MathF.Round(rate * 100));
        if (cb_duration_3.Enabled != open) cb_duration_3.Enabled = open;
    }

    public void ShowGuardGeneralList(int positionIndex, List<Release_GeneralVo> generals, Release_Button source)
    {
        Open();
        (selectButton, currentPositionIndex, selectGeneralVo) = (source, positionIndex, null);
        Fill(generals);
    }

    /// <summary>Who was chosen stays so, if he is still free.</summary>
    void GeneralsChanged()
    {
        var generals = Release_GuardData.Fitting(currentPositionIndex);
        if (generals.Count == 0) Close();
        else if (!generals.SequenceEqual(viewList.Select(static view => view.generalVo))) spl_general_list.Stay(() => Fill(generals));
    }

    void Fill(List<Release_GeneralVo> generals)
    {
        var chosen = Math.Max(0, generals.FindIndex(general => general == selectGeneralVo));
        spl_general_list.ClearItem();
        viewList.Clear();
        generalCheckboxList.Clear();
        foreach (var general in generals)
        {
            if (spl_general_list.AddItem<Release_ComponentGuardGeneralPortraitView>() is not { } view) continue;
            view.cb_general.SetGroup(generalCheckboxList);
            view.cb_general.SetStateChange((_, ticked) =>
            {
                if (!ticked) return;
                selectGeneralVo = general;
                ShowGuardGeneralInfo();
            });
            view.generalVo = general;
            view.UpdateInfo();
            viewList.Add(view);
        }
        if (chosen < viewList.Count) viewList[chosen].cb_general.IsChecked = true;
        spl_general_list.Reposition(true, false);
    }

    void ShowGuardGeneralInfo()
    {
        if (selectGeneralVo is not { configVo: { } row } general) return;
        sp_general_border.SetSpriteName(row.Frame());
        sp_general_image.SetSpriteName(row.Head());
        lbl_general_name.Text = row.nameChinese;
        sp_general_grant_border.SetSpriteName(GeneralLook.SealFrame(general.messageVo));
        sp_general_type.SetSpriteName(row.armyIcon);
        Release_GeneralData.Ins.SetStar(starArr, grid_general_star, row.advancedLevel);
        (lbl_general_atk.Text, lbl_general_def.Text) = ($"{general.GetAtk()}", $"{general.GetDef()}");
        (lbl_general_hp.Text, lbl_general_command.Text) = ($"{general.GetHp()}", $"{general.GetCommand()}");
        ShowAward();
    }

    int Seconds => Durations.ElementAtOrDefault(selectDurationIndex - 1);
    int Cost(Release_GeneralVo general) => Release_GuardData.PayOf(general).Food(Seconds, CurConfigManager.g_Ins.GuardCostParm);

    void ShowAward()
    {
        if (selectGeneralVo is not { } general) return;
        var pay = Release_GuardData.PayOf(general);
        spl_award_item.ShowRewards([(Release_Const.ITEM_EXPERIENCE, pay.Experience(Seconds)), (Release_Const.ITEM_EXPLOIT, pay.Merit(Seconds)),
            .. pay.Finds(selectDurationIndex).Select(static find => (find.Key, find.Value))]);
        var (cost, grain) = (Cost(general), Role?.food ?? 0);
        lbl_guard_cost.Text = Release_Language.GetBigValueString(cost);
        if (cost > grain) lbl_guard_cost.Text = Release_Const.GetColorString(lbl_guard_cost.Text, Release_Const.redTextColorStr);
    }

    void GuardBtnClick(Release_Button source)
    {
        if (selectGeneralVo is not { } general) return;
        MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() =>
        {
            Close();
            Release_GuardData.Ins.SendAddGuardGeneral(general.type, currentPositionIndex, selectDurationIndex);
        }, Release_Const.ITEM_FOOD, Cost(general), closeUIDel: () =>
        {
            Close();
            Screen<Release_GuardMediator>()?.Close();
        }, type: CloseSacOpenMediatorType.BGuardMediator, source: selectButton);
    }
}

public sealed class Release_ComponentGuardGeneralPortraitView : Release_BaseComponentView
{
    public Release_Checkbox cb_general = null!;
    Release_Sprite sp_general_border = null!, sp_general_image = null!;

    public Release_GeneralVo? generalVo;

    public override void GetCom() => panel!.Fill(this);

    public void UpdateInfo()
    {
        sp_general_border.SetSpriteName(generalVo?.configVo.Frame() ?? "border_ty_0001_01");
        sp_general_image.SetSpriteName(generalVo?.configVo?.Head() ?? "");
    }
}
