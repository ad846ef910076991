namespace Game.General;

/// <summary>A general to read about: another player's, one of a bond, or one who is only known from his card.</summary>
public sealed class Release_GeneralIntroMediator : Release_BaseMediator, IItemInfoScreen
{
    static readonly (string Label, int Text)[] s_texts =
    [
        ("lbl_d_starLevel", 693), ("lbl_d_arr", 703), ("lbl_d_atk", 671), ("lbl_d_def", 672), ("lbl_d_hp", 673), ("lbl_d_command", 694), ("lbl_d_brave", 704),
        ("lbl_d_skill", 705), ("lbl_d_general", 706), ("lbl_info", 1636), ("lbl_fetter", 1637), ("lbl_d_fetterinfo", 1658),
    ];

    readonly List<Release_Checkbox> checkGroup = [];

    Release_ScrollPanel spl_general_info = null!;
    Release_GameObject go_general_fighting = null!, go_info = null!, go_fetter = null!;
    Release_Label lbl_general_fighting = null!, lbl_nonefetter_tip = null!;
    Release_Label lbl_role_atk = null!, lbl_role_def = null!, lbl_role_hp = null!, lbl_role_command = null!, lbl_role_brave = null!;
    Release_Label lbl_role_skill_desc = null!, lbl_role_general_desc = null!;
    Release_Sprite sp_not_recruit = null!;
    Release_Checkbox cb_info = null!, cb_fetter = null!;
    Release_Grid grid_fetter = null!;
    GeneralHead head = null!;
    GeneralPortrait portrait = null!;

    Release_LeaderConfigVo? leaderConfigVo;
    /// <summary>Known from the card alone: his bonds are shown at their best.</summary>
    bool onHandBook;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        head = new(mRelease_Panel!);
        portrait = new(mRelease_Panel!);
        head.sp_grant_border.SetSpriteName(GeneralLook.SealFrame(false));
        mRelease_Panel!.SetTexts(s_texts);
        Com<Release_Button>("btn_close").SetClickDelegate(source =>
        {
            Close(source);
            if (Screen<Release_GeneralInfoMediator>() is { IsOpen: true } info) info.ShowFetterGo(true);
        });
        BindTab(cb_info, () => { });
        BindTab(cb_fetter, () => ShowGeneralFetterInfo(!onHandBook));
    }

    void BindTab(Release_Checkbox box, Action fill)
    {
        box.SetGroup(checkGroup);
        box.SetStateChange((_, chosen) =>
        {
            if (!chosen) return;
            go_info.SetActive(box == cb_info);
            go_fetter.SetActive(box == cb_fetter);
            fill();
            spl_general_info.Reposition(true, false);
        });
    }

    public override void UpdateWin()
    {
        cb_info.IsChecked = true;
        cb_fetter.SetActive(Release_GeneralData.Ins.IsFetterSysUnClock());
    }

    // ---- whom it shows ----------------------------------------------------------------------------------------

    public void OpenUI(int id) => ShowHandbookGeneralIntro(Row<Release_LeaderConfigVo>(id), false);

    /// <summary>Another player's.</summary>
    public void ShowGeneralIntro(Release_GeneralDetailMessageVo? general)
    {
        if (general != null && Row<Release_LeaderConfigVo>(general.leaderId) is { } row)
            Show(row, new(general.attack, general.defense, general.hp, general.commander, general.courage), general.fightPoint);
    }

    public void ShowHandbookGeneralIntro(Release_LeaderConfigVo? row, bool notRecruit)
    {
        if (row != null) Show(row, new(row.atk, row.def, row.hp, row.commander, 0), null, notRecruit);
    }

    /// <summary>One who serves the player, or did so once.</summary>
    public void ShowGeneralFetterInfoOnAnother(Release_GeneralVo? general)
    {
        if (general is { configVo: { } row })
            Show(row, new(general.GetAtk(), general.GetDef(), general.GetHp(), general.GetCommand(), general.GetBrave()), general.GetFighting());
    }

    void Show(Release_LeaderConfigVo row, in GeneralStats stats, int? fighting, bool notRecruit = false)
    {
        (leaderConfigVo, onHandBook) = (row, fighting == null);
        Open();
        if (!isInit) return;
        MediatorMgr.g_Ins.Lift(this, MediatorMgr.QuestionDepth); // portraits are everywhere
        head.Show(row);
        portrait.Show(row);
        lbl_role_skill_desc.Text = row.skill_desc;
        lbl_role_general_desc.Text = row.desc;
        go_general_fighting.SetActive(fighting != null);
        lbl_general_fighting.Text = $"{fighting}";
        sp_not_recruit.SetActive(notRecruit);
        (lbl_role_atk.Text, lbl_role_def.Text, lbl_role_hp.Text) = (stats.Attack.ToString(), stats.Defense.ToString(), stats.Hp.ToString());
        (lbl_role_command.Text, lbl_role_brave.Text) = (stats.Command.ToString(), stats.Courage.ToString());
        spl_general_info.Reposition(true, false);
    }

    // ---- bonds ------------------------------------------------------------------------------------------------

    /// <summary>The levels that the player has reached, or the best there are.</summary>
    public void ShowGeneralFetterInfo(bool showReal)
    {
        if (leaderConfigVo is not { } row) return;
        var hasNone = row.pre_type_id == "";
        lbl_nonefetter_tip.SetActive(hasNone);
        grid_fetter.SetActive(!hasNone);
        if (hasNone) return;
        grid_fetter.ClearItem();
        foreach (var type in row.fetters)
            if ((showReal ? Release_FetterMgr.Ins.GetFetterConfigVo(type) : Release_FetterMgr.Ins.GetMaxLevelFetterConfigVo(type)) is { } bond
                && grid_fetter.AddItem<Release_ComponentFetterView>() is { } view)
            {
                view.spl_icon.uip.Depth = spl_general_info.uip.Depth + 1;
                view.RefreshView(bond, row);
            }
        grid_fetter.Reposition();
    }

    protected override void Destory()
    {
        checkGroup.Clear();
        (leaderConfigVo, onHandBook) = (null, false);
    }
}
