using Game.Assistant;
using Game.Home;

namespace Game.Achieve;

/// <summary>What a lord has reached, on five pages, and what the points for it bring.</summary>
public sealed class Release_AchieveMediator : Release_BaseMediator
{
    static readonly string[] s_tabs = ["cb_role", "cb_deity", "cb_fight", "cb_city", "cb_accumulation"];

    readonly List<Release_Checkbox> checkboxGroup = [];
    readonly List<Release_ComponentAchieveView> itemsList = [];
    readonly List<Release_ComponentAchievePoint> pointList = [];
    Release_ScrollPanel spl_items = null!, spl_points = null!;
    Release_GameObject go_achieve = null!, go_point = null!, go_switch_achieve = null!, go_switch_point = null!;
    Release_Button btn_switch = null!, btn_backachieve = null!;
    Release_Label lbl_cur_point = null!;
    Node? pointCanGetEff;
    Release_ComponentAchieveView? unfolded;
    AchievePageType page = AchievePageType.Role;

    static Release_AchieveData Data => Release_AchieveData.Ins;

    public Release_AchieveMediator() => Hear((EventID.E_UPDATE_ROLE, _ => ShowPointsHeld()));

    public System.Numerics.Vector2 BtnSwitchPos => System.Numerics.Vector2.Zero;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_switch.SetClickDelegate(_ => OpenPoints());
        btn_backachieve.SetClickDelegate(_ => ShowPointPage(false));
        for (var i = 0; i < s_tabs.Length; i++)
        {
            var (box, shows) = (Com<Release_Checkbox>(s_tabs[i]), (AchievePageType)(i + 1));
            box.SetGroup(checkboxGroup);
            box.SetStateChange((_, chosen) =>
            {
                if (!chosen) return;
                ShowPage(shows);
                ShowPointPage(false);
            });
        }
    }

    protected override void FirstOpen()
    {
        Data.OnGetRewards += OnGetRewards;
        Data.RefreshRedPoint += OnProgress;
    }

    public override void UpdateWin()
    {
        if (checkboxGroup[0].IsChecked) ShowPage(AchievePageType.Role);
        else checkboxGroup[0].IsChecked = true;
        ShowPointPage(false);
        UpdateRedPoint();
        Screen<Release_CurrencyMediator>()?.Open();
    }

    // ---- a page -----------------------------------------------------------------------------------------------

    void ShowPage(AchievePageType shown)
    {
        page = shown;
        Fold();
        var tiers = Data.allAchieveConfigVo.Where(row => row.belong == (int)shown).Select(static row => row.type).Distinct()
            .Select(Data.CurrentTier).OfType<Release_AchieveConfigVo>()
            .OrderBy(static row => PlaceOf(Data.StateOf(row))).ThenBy(static row => row.id).ToList();
        while (itemsList.Count < tiers.Count && spl_items.AddItem<Release_ComponentAchieveView>() is { } added)
        {
            added.btn_item.SetClickDelegate(_ => Unfold(added));
            itemsList.Add(added);
        }
        for (var i = 0; i < itemsList.Count; i++)
        {
            itemsList[i].SetActive(i < tiers.Count);
            if (i < tiers.Count) itemsList[i].RefreshItem(tiers[i]);
        }
        spl_items.Reposition(true, true);
        ShowPointsHeld();
    }

    void ShowPointsHeld() => lbl_cur_point.Text = $"{Role?.achievePoint ?? 0}";

    /// <summary>What can be claimed comes first, what is all claimed last.</summary>
    static int PlaceOf(RewardsGetType state) => state switch { RewardsGetType.Can => 0, RewardsGetType.Not => 1, _ => 2 };

    void Fold()
    {
        unfolded?.HideDetails();
        unfolded = null;
    }

    /// <summary>One at a time shows all its tiers.</summary>
    void Unfold(Release_ComponentAchieveView item)
    {
        var before = unfolded;
        Fold();
        if (item != before) (unfolded = item).ShowDetails();
        spl_items.Reposition(false, true);
        if (spl_items.uiScrollView is not { Panel.ClipRegion: var view } list) return;
        // Tiers below the lower edge would seem not to be there.
        if (item != before && Bounds.Of(item.go!, spl_items.Go) is var seen && seen.Y < view.Y)
            list.Move(new(0, Math.Min(view.Y - seen.Y, view.Top - seen.Top)));
        else list.Move(list.Overshoot());
    }

    /// <summary>A type whose next tier can be claimed, too, stays where it is under the finger.</summary>
    void OnGetRewards(int type, Activity.Release_TaskMessageVo task)
    {
        if (!IsOpen) return;
        if (type == Release_AchieveData.Points) RefreshPoints();
        else if (itemsList.Find(item => item.configVo?.type == task.taskId) is { } item && Data.CurrentTier(task.taskId) is { } next
            && Data.StateOf(next) == RewardsGetType.Can) item.RefreshItem(next);
        else ShowPage(page);
        UpdateRedPoint();
    }

    /// <summary>What is reached while he looks on can be claimed where it stands.</summary>
    void OnProgress()
    {
        if (!IsOpen) return;
        foreach (var item in itemsList) if (item is { ActiveSelf: true, configVo: { } row }) item.RefreshItem(row);
        if (go_point.GetActive()) spl_points.Stay(RefreshPoints);
        UpdateRedPoint();
    }

    void UpdateRedPoint()
    {
        var pages = Data.GetRedPointBelongList();
        for (var i = 0; i < s_tabs.Length; i++) Com<Release_Sprite>("sp_redpoint_" + s_tabs[i]).SetActive(pages.Contains(i + 1));
        pointCanGetEff ??= Release_EffectManager.g_Ins.PlayUiEffect("baoxiangkelinqu", btn_switch.Go, btn_switch.uiSprite, 0, false);
        if (pointCanGetEff != null) pointCanGetEff.SetActive(Data.IsAchieveShowRedPoint());
    }

    // ---- rewards for points -----------------------------------------------------------------------------------

    void ShowPointPage(bool show)
    {
        foreach (var part in (ReadOnlySpan<Release_GameObject>)[go_point, go_switch_point]) part.SetActive(show);
        foreach (var part in (ReadOnlySpan<Release_GameObject>)[go_achieve, go_switch_achieve]) part.SetActive(!show);
    }

    void OpenPoints()
    {
        ShowPointPage(true);
        while (pointList.Count < Data.allPointConfigVo.Count && spl_points.AddItem<Release_ComponentAchievePoint>() is { } added) pointList.Add(added);
        RefreshPoints();
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickAchievePointAward);
    }

    void RefreshPoints()
    {
        var rows = Data.allPointConfigVo.OrderBy(static row => PlaceOf(Data.StateOf(row))).ThenBy(static row => row.id);
        foreach (var (view, row) in pointList.Zip(rows)) view.RefreshView(row);
        spl_points.Reposition(true, true);
    }

    protected override void Destory()
    {
        checkboxGroup.Clear();
        itemsList.Clear();
        pointList.Clear();
        (pointCanGetEff, unfolded) = (null, null);
    }
}

/// <summary>Tells of each tier that was just reached and of each bond that was just closed; a tap shows the next.</summary>
public sealed class Release_AchieveReachMediator : Release_BaseMediator
{
    Release_Sprite sp_bg = null!;
    Release_Label lbl_name = null!, lbl_point = null!, lbl_fetter_info = null!, lbl_d_get = null!, lbl_gold_tip = null!;
    Release_GameObject go_eff_tf = null!, go_achieve = null!, go_fetter = null!;
    Node? go_Eff;

    static Queue<Release_BaseConfigVo> Waiting => Release_AchieveData.Ins.newAchieves;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        lbl_d_get.Text = Text(641);
    }

    protected override void FirstOpen() => maskView?.btn_mask.SetClickDelegate(_ => OnMaskClick());

    public void ShowAchieveReach()
    {
        if (Waiting.Count > 0) Open();
    }

    public override void UpdateWin() => ShowNextNewAchieve();

    void ShowNextNewAchieve()
    {
        if (!Waiting.TryDequeue(out var row)) return;
        Release_AchieveData.Ins.NoteRead();
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_item_get);
        go_achieve.SetActive(row is Release_AchieveConfigVo);
        go_fetter.SetActive(row is General.Release_FetterConfigVo);
        lbl_gold_tip.SetActive(!Release_AchieveData.Ins.HasClaimed);
        if (row is Release_AchieveConfigVo tier) (lbl_name.Text, lbl_point.Text) = (tier.name, tier.point.ToString());
        else if (row is General.Release_FetterConfigVo bond)
        {
            lbl_name.Text = bond.pre_name;
            var members = bond.leaderArr.Select(static type => Row<General.Release_LeaderConfigVo>(type * 100));
            var names = string.Join("、", members.OfType<General.Release_LeaderConfigVo>().Select(static member => member.nameChinese));
            lbl_fetter_info.Text = Release_Const.GetColorString(names, Release_Const.yellowTextColorStr)
                + General.Release_FetterMgr.Ins.GetFetterAttrStr(bond, bond.isShowAttrRob);
        }
        go_Eff ??= Release_EffectManager.g_Ins.PlayUiEffect("chengjiu", go_eff_tf.Go, sp_bg.uiSprite, 0, true);
        if (go_Eff == null) return;
        go_Eff.SetActive(false); // begins it anew
        go_Eff.SetActive(true);
    }

    void OnMaskClick()
    {
        if (Waiting.Count == 0) Close();
        else ShowNextNewAchieve();
    }

    protected override void Destory() => go_Eff = null;
}
