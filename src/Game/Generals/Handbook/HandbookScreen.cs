using Game.General;

namespace Game.Handbook;

/// <summary>The gallery of all generals, and the awards for collecting them.</summary>
public sealed class Release_HandbookMediator : Release_BaseMediator
{
    const int defaultNum = 15;

    readonly List<Release_Checkbox> tabCheckboxList = [], typeCheckboxList = [];
    readonly List<Release_ComponentHandbookView> handbookViewList = [];

    Release_Button btn_close = null!;
    Release_Checkbox cb_handbook = null!, cb_award = null!;
    Release_Checkbox cb_all = null!, cb_red = null!, cb_orange = null!, cb_purple = null!, cb_blue = null!, cb_green = null!, cb_white = null!;
    Release_Sprite sp_redpoint_cb_award = null!;
    Release_GameObject go_handbook = null!, go_award = null!;
    Release_ScrollPanel spl_handbook = null!, spl_award = null!;
    BCMultiWarp wrapContent = null!;
    Release_Label lbl_award_total = null!;
    List<Release_HandbookVo> handbookVoList = [];
    ERare shown;

    static Release_HandbookData Data => Release_HandbookData.Ins;

    public Release_HandbookMediator() => Hear(
        (EventID.E_UPDATE_HANDBOOK_AWARD, _ => spl_award.Stay(ShowAward)),
        (EventID.E_ADD_GENERAL, _ => ShowGenerals()), (EventID.E_UPDATE_GENERAL_LIST, _ => ShowGenerals()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_handbook, cb_award])
        {
            tab.SetGroup(tabCheckboxList);
            tab.SetStateChange((box, chosen) =>
            {
                if (!chosen) return;
                go_handbook.SetActive(box == cb_handbook);
                go_award.SetActive(box == cb_award);
            });
        }
        foreach (var (box, rarity) in (ReadOnlySpan<(Release_Checkbox, ERare)>)
        [
            (cb_all, ERare.none), (cb_red, ERare.hong), (cb_orange, ERare.cheng), (cb_purple, ERare.zi),
            (cb_blue, ERare.lan), (cb_green, ERare.lv), (cb_white, ERare.bai),
        ])
        {
            box.SetGroup(typeCheckboxList);
            box.SetStateChange((_, chosen) =>
            {
                if (!chosen) return;
                shown = rarity;
                wrapContent.InitContent(Fill());
            });
        }
    }

    protected override void FirstOpen()
    {
        handbookViewList.Clear();
        for (var i = 0; i < defaultNum; i++)
        {
            if (wrapContent.AddItem<Release_ComponentHandbookView>() is not { } view) continue;
            view.go!.Name = i.ToString();
            view.SetActive(true);
            handbookViewList.Add(view);
        }
        wrapContent.InitMultiWarp(defaultNum, FillView, spl_handbook);
    }

    public override void UpdateWin()
    {
        ShowAward();
        cb_handbook.IsChecked = true;
        cb_all.IsChecked = true;
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        foreach (var view in handbookViewList) view.UnloadPortrait();
    }

    protected override void Destory()
    {
        tabCheckboxList.Clear();
        typeCheckboxList.Clear();
        handbookViewList.Clear();
        handbookVoList.Clear();
    }

    // ---- the gallery ------------------------------------------------------------------------------------------

    /// <summary>Those who ever served first, of them the highest ids.</summary>
    int Fill()
    {
        handbookVoList = [.. Data.GetHandbookList().Where(general => shown == ERare.none || general.configVo.eGeneralRare == shown)
            .OrderBy(static general => general.messageVo == null).ThenByDescending(static general => general.configVo.id)];
        return handbookVoList.Count;
    }

    /// <summary>Somebody has come while the player looks on.</summary>
    void ShowGenerals() => wrapContent.RenewContent(Fill());

    void FillView(int place, int index, bool beyond)
    {
        if (place < handbookViewList.Count) handbookViewList[place].Show(beyond ? null : handbookVoList[index]);
    }

    // ---- awards -----------------------------------------------------------------------------------------------

    /// <summary>What can be claimed comes first, what has been claimed last.</summary>
    static int Order(Release_HandbookAwardVo award) => award.eState switch
    {
        EHandbookAwardState.Completed => 0,
        EHandbookAwardState.NotCompolete => 1,
        _ => 2,
    };

    void ShowAward()
    {
        if (!IsOpen) return;
        spl_award.ClearItem();
        foreach (var award in Data.GetHandbookAwardVoList().OrderBy(Order).ThenBy(static award => award.id))
        {
            if (spl_award.AddItem<Release_ComponentHandbookAwardView>() is not { } view) continue;
            view.awardVo = award;
            view.UpdateInfo();
            view.btn_award.SetClickDelegate(_ => Data.SendReceiveHandBookTaskReward(award.id));
        }
        sp_redpoint_cb_award.SetActive(Data.HasRedPoint());
        var (decrease, loyalty, reputation) = Data.Totals();
        lbl_award_total.Text = Release_Const.GetColorString(Text(601, decrease, loyalty, reputation), "bebeb7");
        spl_award.Reposition(true, false);
    }
}

/// <summary>A general of the gallery: dark while nobody may know him.</summary>
public sealed class Release_ComponentHandbookView : Release_BaseComponentView
{
    /// <summary>Sources that only a shop leads to.</summary>
    static readonly string[] s_bought = ["ui_ty_0063_01", "ui_ty_0063_04"];

    Release_Button btn_general = null!;
    Release_Texture sp_general_image = null!;
    Release_Sprite sp_general_border = null!, sp_general_grant_border = null!, sp_general_type = null!, sp_source = null!;
    Release_Label lbl_general_name = null!;
    Release_GameObject go_general_not_recruited = null!;
    Release_LeaderConfigVo? leaderConfigVo;
    bool notRecruit;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        foreach (var star in panel.Stars()) star.SetActive(false);
        btn_general.SetClickDelegate(GeneralBtnClick);
    }

    public void Show(Release_HandbookVo? general)
    {
        (leaderConfigVo, notRecruit) = (general?.configVo, general is { messageVo: null });
        SetActive(general != null);
        go_general_not_recruited.SetActive(notRecruit);
        UpdateGeneral();
    }

    public void UpdateGeneral()
    {
        if (leaderConfigVo is not { } row) return;
        sp_general_image.ShowPortrait(row);
        sp_general_image.uiTexture.Tint = row.leaderShowType == LeaderHandBookShowType.ShowOutline ? new(0, 0, 0) : Color.White;
        btn_general.SetSpriteName("border_ty_0008_0" + (int)row.eGeneralRare);
        sp_general_border.SetSpriteColor(Release_Const.GetBorderColor(row.eGeneralRare));
        sp_general_grant_border.SetSpriteName(GeneralLook.SealFrame(false));
        sp_general_type.SetSpriteName(row.armyIcon);
        lbl_general_name.Text = row.nameChinese;
        var sourced = row.source != "" && !(AppSetting.v_IsCloseRecharge && s_bought.Contains(row.source));
        sp_source.SetActive(sourced);
        if (sourced) sp_source.SetSpriteName(row.source);
    }

    public void UnloadPortrait() => sp_general_image.ShowPortrait(null);

    void GeneralBtnClick(Release_Button source)
    {
        if (leaderConfigVo is { leaderShowType: not LeaderHandBookShowType.ShowOutline } row)
            Screen<Release_GeneralIntroMediator>()?.ShowHandbookGeneralIntro(row, notRecruit);
    }
}

/// <summary>An award: what it asks for, what it brings at once and for good.</summary>
public sealed class Release_ComponentHandbookAwardView : Release_BaseComponentView
{
    const float Scale = 0.84f;

    public Release_Button btn_award = null!;
    Release_Label lbl_award_name = null!, lbl_award_desc = null!, lbl_award = null!, lbl_award_info = null!;
    Release_Grid spl_award = null!;
    Release_Sprite sp_redpoint_btn_award = null!;

    public Release_HandbookAwardVo? awardVo;

    public override void GetCom() => panel!.Fill(this);

    public void UpdateInfo()
    {
        if (awardVo is not { configVo: { } row } award) return;
        lbl_award_name.Text = row.desc;
        lbl_award_desc.Text = Text(418, row.requireGeneralNum, Release_Language.GetERareDesc(row.requireGeneralRare));
        spl_award.ClearItem();
        foreach (var (item, count) in row.dicItemId_Num) spl_award.AddItem<Release_ComponentItemView>()?.ShowItem(item, count, Scale);
        AddBonus(row.decrease, "%", "pic_dj_0004_01", 419);
        AddBonus(row.loyalty, "", "pic_dj_0005_01", 420);
        AddBonus(row.reputation, "", "pic_dj_0006_01", 421);
        spl_award.Reposition();
        btn_award.SetEnable(award.eState == EHandbookAwardState.Completed);
        lbl_award.Text = Text(award.eState switch { EHandbookAwardState.NotCompolete => 18, EHandbookAwardState.Completed => 24, _ => 15 });
        lbl_award_info.Text = award.progress;
        sp_redpoint_btn_award.SetActive(award.HasRedPoint());
    }

    void AddBonus(int value, string unit, string icon, int text)
    {
        if (value == 0 || spl_award.AddItem<Release_ComponentItemView>() is not { } view) return;
        view.ShowItem(0, value, Scale, Text(text));
        view.btn_item_border.SetSpriteName(Release_ComponentItemView.Frame + 1);
        view.sp_item_icon.SetSpriteName(icon);
        view.lbl_item_num.SetActive(true);
        view.lbl_item_num.Text = $"+{value}{unit}";
    }
}
