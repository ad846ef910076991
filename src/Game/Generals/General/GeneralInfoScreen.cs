using System.Numerics;
using Game.Assistant;

namespace Game.General;

public enum EGeneralInfoTab { none, role, upgrade, loyal, gem, equip, fetter }

/// <summary>
/// One of the player's generals, with a page for each thing that can be done for him. What the pages of advancement, gem and equipment do
/// stands in the files beside this one.
/// </summary>
public sealed partial class Release_GeneralInfoMediator : Release_BaseMediator
{
    const string m_FetterRedTag = "redpoint_cb_fetter";

    static readonly (int Text, string[] Labels)[] s_texts =
    [
        (671, ["lbl_d_atk", "lbl_d_uatk", "lbl_unatk", "lbl_d_latk", "lbl_d_gatk"]),
        (672, ["lbl_d_def", "lbl_d_udef", "lbl_undef", "lbl_d_ldef", "lbl_d_gdef"]),
        (673, ["lbl_d_hp", "lbl_d_uhp", "lbl_unhp", "lbl_d_lhp", "lbl_d_ghp"]),
        (694, ["lbl_d_command", "lbl_d_ucommand", "lbl_uncommand"]), (704, ["lbl_d_brave", "lbl_d_gbrave"]),
        (693, ["lbl_d_starLevel"]), (703, ["lbl_d_arr"]), (705, ["lbl_d_skil"]), (706, ["lbl_d_general"]), (795, ["lbl_d_say"]), (1530, ["lbl_d_attr"]),
        (RoleTab, ["lbl_d_role"]), (708, ["lbl_d_loyal"]), (501, ["lbl_d_gem"]), (427, ["lbl_d_equip"]), (1637, ["lbl_d_fetter"]),
        (707, ["lbl_d_upgrade", "lbl_d_bupgrade"]), (761, ["lbl_d_upgradetitle"]), (776, ["lbl_d_successrate"]), (777, ["lbl_d_maxlevel"]),
        (762, ["lbl_d_loyaltitle"]), (763, ["lbl_d_ltip"]), (765, ["lbl_d_lytip"]), (766, ["lbl_d_gemtitle"]),
        (759, ["lbl_d_onemeyequip"]), (736, ["lbl_d_suit"]), (760, ["lbl_d_equipinfo"]), (767, ["lbl_d_reinds"]),
        (1658, ["lbl_d_fetterinfo"]), (3067, ["lbl_nonefetter_tip"]),
    ];
    const int RoleTab = 3137;

    readonly List<Release_Checkbox> checkboxGroup = [];

    Release_Grid grid_cb = null!;
    Release_GameObject go_general_fighting = null!;
    Release_Label lbl_general_fighting = null!;
    Release_Checkbox cb_role = null!, cb_upgrade = null!, cb_loyal = null!, cb_gem = null!, cb_equip = null!, cb_fetter = null!;
    Release_Sprite sp_redpoint_cb_upgrade = null!, sp_redpoint_cb_loyal = null!, sp_redpoint_cb_gem = null!;
    Release_Sprite sp_redpoint_cb_equip = null!, sp_redpoint_cb_fetter = null!;
    Release_GameObject go_role = null!, go_upgrade = null!, go_loyal = null!, go_gem = null!, go_equip = null!, go_fetter = null!;
    Release_ScrollPanel spl_role = null!, spl_fetter = null!;
    Release_Label lbl_role_atk = null!, lbl_role_def = null!, lbl_role_hp = null!, lbl_role_command = null!, lbl_role_brave = null!;
    Release_Label lbl_role_skill_desc = null!, lbl_role_general_desc = null!, lbl_nonefetter_tip = null!;
    GeneralHead head = null!;
    GeneralPortrait portrait = null!;
    (Release_Checkbox Tab, Release_GameObject Page, AssistantStepTypes? Step)[] pages = [];

    /// <summary>Who is shown; 0 for nobody.</summary>
    public int curGeneralType;

    public Release_GeneralInfoMediator() =>
        Hear((EventID.E_UPDATE_GENERAL, _ => UpdateGeneralInfo(Release_GeneralData.Ins.m_TempGeneralType)), (EventID.E_ROBBED_GENERAL, _ => Abandon()),
            (EventID.E_UPDATE_ROLE, _ => Refresh()), (EventID.E_UPDATE_ITEM, _ => Refresh()),
            (EventID.E_UPDATE_GENERAL_LIST, _ => { if (Refresh()) ShowBonds(Shown!.configVo!); }),
            (EventID.E_UPDATE_ROLE_LEVEL, _ =>
            {
                ShowTabs();
                Refresh();
            }));

    public Vector2 CbUpGrade => Guidance.GetGoPos(cb_upgrade.Go);
    public Vector2 CbEquip => Guidance.GetGoPos(cb_equip.Go);
    public Vector2 CbLoyal => Guidance.GetGoPos(cb_loyal.Go);
    public Vector2 BtnGrant => Guidance.GetGoPos(btn_grant.Go);
    public Vector2 CheckBoxFetter => Guidance.GetGoPos(cb_fetter.Go);

    static Release_GeneralData Generals => Release_GeneralData.Ins;
    Release_GeneralVo? Shown => Generals.GetGeneral(curGeneralType);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    /// <summary>He may be the one who has gone, and what was being chosen was for him.</summary>
    void Abandon()
    {
        Screen<Release_GeneralGemInMediator>()?.Close();
        Screen<Release_GeneralEquipInMediator>()?.Close();
        Close();
    }

    /// <summary>Asks about him who is shown, for as long as he serves.</summary>
    void Ask(string question, Action sure, int title)
    {
        var general = curGeneralType;
        MediatorMgr.g_Ins.AskWhile(() => Generals.GetGeneral(general) != null, () => MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(question, sure, Text(title)));
    }

    // ---- life -------------------------------------------------------------------------------------------------

    protected override void Init()
    {
        base.Init();
        head = new(mRelease_Panel!);
        portrait = new(mRelease_Panel!);
        foreach (var (text, labels) in s_texts)
            foreach (var label in labels) Com<Release_Label>(label).Text = Text(text);
        Release_EffectManager.g_Ins.PlayUiEffect("zhanli", go_general_fighting.Go, lbl_general_fighting.GetWidget(), 0, false);
        pages =
        [
            (cb_role, go_role, null), (cb_upgrade, go_upgrade, AssistantStepTypes.GeneralAdvance), (cb_loyal, go_loyal, AssistantStepTypes.GeneralLoyalPage),
            (cb_gem, go_gem, null), (cb_equip, go_equip, AssistantStepTypes.GeneralEquip), (cb_fetter, go_fetter, AssistantStepTypes.ClickGeneralFetter),
        ];
        foreach (var (tab, _, _) in pages)
        {
            tab.SetGroup(checkboxGroup);
            tab.SetStateChange(CheckboxStateChange);
        }
        Com<Release_Button>("btn_help").SetClickDelegate(_ => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.general, null, "", Text(169)));
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_left").SetClickDelegate(_ => Turn(-1), repeats: true);
        Com<Release_Button>("btn_right").SetClickDelegate(_ => Turn(1), repeats: true);
        InitTraining();
        InitGem();
        InitEquip();
    }

    protected override void FirstOpen()
    {
        curGeneralType = 0;
        cb_role.IsChecked = true;
        Gem.Release_GemData.Ins.updateGemDelegate += _ => { if (IsOpen) Refresh(); };
    }

    public override void Open()
    {
        base.Open();
        if (!IsOpen) return;
        ShowTabs();
        m_ClickCount = 0;
        RefreshFetterRedPoint();
    }

    protected override void Destory()
    {
        checkboxGroup.Clear();
        ForgetEquip();
    }

    /// <summary>The link to bonds shows those of the first general.</summary>
    public override bool Follow(string link)
    {
        if (link != "BFetterCheckBox") return base.Follow(link);
        Open();
        if (Generals.GetGeneralList() is [var first, ..]) ShowGeneral(first.type, EGeneralInfoTab.fetter);
        return true;
    }

    // ---- pages ------------------------------------------------------------------------------------------------

    void CheckboxStateChange(Release_Checkbox checkbox, bool chosen)
    {
        if (!chosen) return;
        foreach (var (tab, page, step) in pages)
        {
            page.SetActive(tab == checkbox);
            if (tab == checkbox && step is { } done) Guidance.CheckAssistantStep(done);
        }
        if (checkbox == cb_fetter) RefreshFetterRedPoint();
    }

    void ShowTabs()
    {
        cb_fetter.SetActive(Generals.IsFetterSysUnClock());
        cb_loyal.SetActive(Generals.IsLoyalUnClock());
        grid_cb.Reposition();
    }

    public bool IsChecked(int page) => page is >= 1 and <= 5 && new[] { cb_equip, cb_gem, cb_loyal, cb_upgrade, cb_role }[page - 1].IsChecked;

    bool HasBonds => Shown?.configVo is { pre_type_id: not "" };

    /// <summary>Bonds are news until some have lain open.</summary>
    void RefreshFetterRedPoint()
    {
        var news = HasBonds && PlayerPrefsHelper.GetInt(m_FetterRedTag) == 0;
        if (news && go_fetter.GetActive()) PlayerPrefsHelper.SetInt(m_FetterRedTag, 1);
        sp_redpoint_cb_fetter.SetActive(news && !go_fetter.GetActive());
    }

    // ---- who is shown -----------------------------------------------------------------------------------------

    public int GetCurGeneralType() => curGeneralType;

    public void ShowGeneral(int generalType, EGeneralInfoTab eGeneralInfoTab)
    {
        curGeneralType = generalType;
        if (eGeneralInfoTab is >= EGeneralInfoTab.role and <= EGeneralInfoTab.fetter) pages[(int)eGeneralInfoTab - 1].Tab.IsChecked = true;
        UpdateGeneralInfo(generalType);
    }

    /// <summary>The next or the one before, round and round; the first when he who was shown has left.</summary>
    void Turn(int step)
    {
        if (Generals.GetGeneralList() is not { Count: > 0 and var count } generals) return;
        var place = generals.FindIndex(general => general.type == curGeneralType);
        curGeneralType = generals[place < 0 ? 0 : (place + step + count) % count].type;
        UpdateGeneralInfo(curGeneralType);
    }

    public void UpdateGeneralInfo(int generalType)
    {
        if (!isInit || generalType != curGeneralType) return;
        StopEffects();
        if (!Refresh()) return;
        ShowBonds(Shown!.configVo!);
        spl_role.dragOffset = Vector2.Zero;
    }

    /// <summary>All that silver, things and the lord's level decide, too. False when there is nobody to show.</summary>
    bool Refresh()
    {
        if (Shown is not { configVo: { } row, messageVo: { } record } general) return false;
        lbl_general_fighting.Text = Text(3031) + general.GetFighting();
        portrait.Show(row);
        head.Show(row);
        ShowSeal(row, record);
        ShowRole(general, row);
        ShowAdvancement(general, row, record);
        ShowLoyalty(general, row, record);
        UpdateGemInfo(general);
        UpdateEquipInfo(general);
        ShowRedPoints(general);
        return true;
    }

    void ShowRole(Release_GeneralVo general, Release_LeaderConfigVo row)
    {
        (lbl_role_atk.Text, lbl_role_def.Text, lbl_role_hp.Text) = ($"{general.GetAtk()}", $"{general.GetDef()}", $"{general.GetHp()}");
        (lbl_role_command.Text, lbl_role_brave.Text) = ($"{general.GetCommand()}", $"{general.GetBrave()}");
        lbl_role_skill_desc.Text = row.skill_desc;
        lbl_role_general_desc.Text = row.desc;
    }

    void ShowRedPoints(Release_GeneralVo general)
    {
        sp_redpoint_btn_grant.SetActive(general.HasGrantRedPoint());
        var (advance, loyal, gem) = (general.HasUpgradeRedPoint(), general.HasLoyalRedPoint(), general.HasGemRedPoint());
        sp_redpoint_cb_upgrade.SetActive(advance);
        sp_redpoint_btn_upgrade.SetActive(advance);
        sp_redpoint_cb_loyal.SetActive(loyal);
        sp_redpoint_btn_loyal.SetActive(loyal);
        sp_redpoint_cb_gem.SetActive(gem);
        sp_redpoint_btn_gem.SetActive(gem);
        sp_redpoint_cb_equip.SetActive(general.HasEquipRedPoint());
    }

    // ---- bonds ------------------------------------------------------------------------------------------------

    void ShowBonds(Release_LeaderConfigVo row)
    {
        var hasNone = !HasBonds;
        RefreshFetterRedPoint();
        lbl_nonefetter_tip.SetActive(hasNone);
        spl_fetter.SetActive(!hasNone);
        if (hasNone) return;
        spl_fetter.ClearItem();
        foreach (var type in row.fetters)
            if (Release_FetterMgr.Ins.GetFetterConfigVo(type) is { } bond && spl_fetter.AddItem<Release_ComponentFetterView>() is { } view)
            {
                view.spl_icon.uip.Depth = spl_fetter.uip.Depth + 1;
                view.RefreshView(bond, row);
            }
        spl_fetter.Reposition(true, false);
    }

    /// <summary>The bonds make room for the card of one of their members.</summary>
    public void ShowFetterGo(bool show) => spl_fetter.SetActive(show);
}
