using Game.Guide;
using System.Numerics;
using Game.Activity;
using Game.Assistant;

namespace Game.Else;

public enum EM_TopBtnSwitch { None = 0, Show = 1, Hide = 2 }

/// <summary>The upper rows: shops, activities, daily rewards. They fold down to six buttons; a further button tells of the next feature.</summary>
public sealed partial class BMenuUpMediatorView : Release_BaseView
{
    const int StaysVisible = 6, FoldDistance = 400, Columns = 7, LastRow = 3 * Columns;
    static readonly Vector2 s_row = new(77, 84), s_shade = new(146, 66); // a button's place, and how far the shade reaches beyond them
    const int MonthCardLevelRow = 134;

    Release_GameObject go_switch_top = null!, go_menu_top = null!;
    Release_Grid grid_menu_top = null!;
    Release_Button btn_000_pay = null!, btn_002_first_pay = null!, btn_002_01_first_pay = null!, btn_005_activity = null!, btn_006_GemTroops = null!,
        btn_007_HardWorkWarBook = null!, btn_008_GrassHouse = null!, btn_009_PeachSworn = null!, btn_010_SevenDay = null!, btn_011_SilverTurntable = null!,
        btn_012_ArmyFlag = null!, btn_013_MonthCard = null!, btn_015_MonthLogin = null!, btn_017_LimitTimeGift = null!, btn_018_growth_fund = null!,
        btn_019_CentralPlains = null!, btn_021_growth_fund_other = null!, btn_022_LevelGift = null!, btn_023_FightGift = null!, btn_001_Shop = null!,
        btn_questionnaire = null!, btn_005_review = null!;
    Release_Label lbl_unlocklevel = null!, lbl_unlockDescribe = null!;

    public Release_Sprite sp_topBg = null!, sp_unlocklevel_vitality = null!;
    Release_Sprite sp_topBg_2 = null!;
    public Release_Button btn_switch_top = null!, btn_003_sign = null!, btn_004_vitality = null!;
    public Release_Label lbl_unlocklevel_vitality = null!;
    public bool isVitality;

    EM_TopBtnSwitch m_TopBtnSwitch;
    /// <summary>Each button with what it opens.</summary>
    (Release_Button Button, Action Open)[] doors = [];
    /// <summary>Buttons that an activity shows, with its type.</summary>
    (int Type, Release_Button Button)[] activities = [];

    public Release_Button btn_001_pay => btn_000_pay;
    public Release_Button btn_01_Shop => btn_001_Shop;

    static Release_RoleMessageVo? Role => Release_RoleData.Ins.curRoleMessageVo;
    static Release_MenuMediator Menu => MediatorMgr.g_Ins.GetBaseMediator<Release_MenuMediator>()!;

    public override void GetCom()
    {
        mRelease_Panel.Fill(this);
        doors =
        [
            (btn_000_pay, To("Release_RechargeMediator")), (btn_002_first_pay, To("Release_FirstRechargeActivityMediator")),
            (btn_002_01_first_pay, To("Release_FirstRechargeOtherActivityMediator")),
            (btn_003_sign, To("Release_SignMediator", AssistantStepTypes.ClickSevenDaySign)),
            (btn_004_vitality, OpenVitality), (btn_005_activity, To("Release_ActivityMediator")),
            (btn_006_GemTroops, To("Release_ShopActivityMediator")),
            (btn_007_HardWorkWarBook, To("Release_WarBookActivityMediator")),
            (btn_008_GrassHouse, To("Release_ThreeVisitGrassHouseMediator")), (btn_009_PeachSworn, To("Release_PeachSwornActivityMediator")),
            (btn_010_SevenDay, To("Release_SevenDayActivityMediator")), (btn_011_SilverTurntable, To("Release_SilverTurntableMediator")),
            (btn_012_ArmyFlag, To("Release_ArmyFlagActivityMediator")), (btn_013_MonthCard, To("Release_MonthCardMediator")),
            (btn_015_MonthLogin, To("Release_MonthLoginMediator")), (btn_017_LimitTimeGift, To("Release_LimitTimeGiftBagMediator")),
            (btn_018_growth_fund, To("Release_GrowthFundActivityMediator")), (btn_019_CentralPlains, To("Release_CentralPlainsPowerActivityMediator")),
            (btn_021_growth_fund_other, To("Release_GrowthFundOtherActivityMediator")), (btn_022_LevelGift, To("Release_LevelGiftBagMediator")),
            (btn_023_FightGift, To("Release_FightGiftBagMediator")), (btn_001_Shop, To("Release_ShopMediator")),
            (btn_questionnaire, To("QuestionnaireMediator")),
            (btn_005_review, static () => MediatorMgr.g_Ins.GetBaseMediator<Release_AssistantMediator>()?.OpenFun()),
        ];
        activities =
        [
            (6, btn_008_GrassHouse), (7, btn_009_PeachSworn), (34, btn_010_SevenDay), (9, btn_011_SilverTurntable),
            (35, btn_012_ArmyFlag), (12, btn_006_GemTroops), (11, btn_007_HardWorkWarBook), (5, btn_003_sign),
            (24, btn_002_first_pay), (25, btn_questionnaire), (44, btn_017_LimitTimeGift), (42, btn_018_growth_fund),
            (53, btn_019_CentralPlains), (0, btn_005_activity), (70, btn_022_LevelGift), (71, btn_023_FightGift),
        ];

        static Action To(string screen, AssistantStepTypes step = 0) => () =>
        {
            MediatorMgr.g_Ins.OpenScreen(screen);
            if (step != 0) Guidance.CheckAssistantStep(step);
        };
    }

    static void OpenVitality()
    {
        MediatorMgr.g_Ins.OpenScreen("Release_VitalityMediator", EM_WinRecord.RecordOpen);
        Guidance.CheckAssistantStep(AssistantStepTypes.Activity);
    }

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        m_TopBtnSwitch = EM_TopBtnSwitch.None;
        foreach (var pay in (ReadOnlySpan<Release_Button>)[btn_000_pay, btn_002_first_pay, btn_002_01_first_pay])
            Release_EffectManager.g_Ins.PlayUiEffect("chongzhitexiao", pay.Go, pay.GetWidget(), 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("ui_wanfajiesuo", btn_005_review.Go, btn_005_review.GetWidget(), 0, true);
        btn_switch_top.SetClickDelegate(_ => Fold());
        foreach (var (button, open) in doors)
        {
            button.SetClickDelegate(_ => open());
            button.SetClickSound("ui_dianji2");
        }
    }

    public void FirstOpen()
    {
        foreach (var (button, _) in doors) button.SetActive(button == btn_001_Shop || button == btn_005_review);
        sp_MonthCard_redPoint.SetActive(false);
        RefreshActivityBtn();
        RefreshAllRedPoints();
        UpdatePreSystemBtn(false);
        RefreshModueleBtn();
    }

    // ---- which buttons there are ------------------------------------------------------------------------------

    public void RefreshActivityBtn()
    {
        if (Menu.isNoOpen) return;
        if (Release_GuideMgr.Ins.isGuideComplete) RefreshActivityBtn(0);
        go_switch_top.SetActive(Release_GuideMgr.Ins.isGuideComplete);
        go_menu_top.SetActive(Release_GuideMgr.Ins.isGuideComplete);
        if (Release_GuideMgr.Ins.isGuideComplete) UpdatePreSystemBtn(false);
    }

    public void RefreshActivityBtn(int type)
    {
        if (Role == null) return;
        var changes = 0;
        if (!AppSetting.v_IsCloseRecharge)
            foreach (var (activity, button) in activities) changes += Release_ActivityData.Ins.IsShowActivityBtn((ActivityType)activity, button);
        if (Release_GuideMgr.Ins.isGuideComplete) RefreshMonthCardBtn();
        else
        {
            foreach (var (_, button) in activities) button.SetActive(false);
            foreach (var button in (ReadOnlySpan<Release_Button>)[btn_000_pay, btn_004_vitality, btn_013_MonthCard]) button.SetActive(false);
        }
        if (changes > 0) Reposition();
    }

    public void CheckOpenLevel()
    {
        isVitality = Role?.level >= CurConfigManager.g_Ins.VitalityOpenPlayerLevel;
        if (Role != null) RefreshActivityBtn(0);
    }

    /// <summary>The menu's say in this row: what recharging closes, and vitality by its level.</summary>
    public void ShowFrame()
    {
        var shown = !AppSetting.v_IsCloseRecharge;
        btn_000_pay.SetActive(shown);
        sp_topBg.SetActive(shown);
        btn_004_vitality.SetActive(isVitality || Release_MenuMediator.IsOnPreview(SysOpenType.vitality));
        if (isVitality) Release_MenuMediator.Unlock(btn_004_vitality, sp_unlocklevel_vitality);
        if (placed != Shown) Reposition();
    }

    public void UpdatePreSystemBtn(bool refreshPreviewOnly)
    {
        if (mRelease_Panel == null) return;
        ShowPreview();
        RefreshMonthCardBtn();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_SystemOpenConfigVo>() ?? [])
        {
            var announced = row.level_pre == Release_RoleData.Ins.curLevel;
            if (refreshPreviewOnly && !announced) continue;
            var (color, label) = Release_MenuMediator.PreviewLook(announced);
            Menu.SetPreBtnState(row, color, label);
        }
    }

    /// <summary>The next feature that the role's level opens.</summary>
    void ShowPreview()
    {
        var level = Release_RoleData.Ins.curLevel;
        var next = !Release_GuideMgr.Ins.isGuideComplete ? null
            : Release_ConfigManager.g_Ins.GetList<Release_SysUnLockConfigVo>()?.Find(row => row.level_yl <= level && level < row.level_unlock);
        btn_005_review.SetActive(next != null);
        if (next == null) return;
        btn_005_review.SetSpriteName(next.icon);
        btn_005_review.Go.LocalScale = new Vector3(next.iconScale[0], next.iconScale[1], next.iconScale[2]);
        lbl_unlocklevel.Text = Text(1606, next.level_unlock);
        lbl_unlockDescribe.Text = next.nameChinese;
    }

    void RefreshMonthCardBtn()
    {
        if (!AppSetting.v_IsCloseRecharge && Role?.level >= CurConfigManager.g_Ins.GetCurConfigValue(MonthCardLevelRow)) btn_013_MonthCard.SetActive(true);
    }

    void RefreshModueleBtn()
    {
        const int MonthLogin = 1, FirstRecharge = 2, GrowthFund = 3;
        var closed = Game.MonthLogin.Release_MonthLoginData.Ins.closeModuleList;
        btn_015_MonthLogin.SetActive(!closed.Contains(MonthLogin));
        Show(btn_002_01_first_pay, !closed.Contains(FirstRecharge) && Release_FirstRechargeOtherData.Ins.curFirstRechargeOtherMessageVo != null);
        Show(btn_021_growth_fund_other, !closed.Contains(GrowthFund));
        Reposition();

        static void Show(Release_Button button, bool open)
        {
            if (!open || !AppSetting.v_IsCloseRecharge) button.SetActive(open);
        }
    }

    /// <summary>The offer has ended.</summary>
    public void HideFirstRechargeOther()
    {
        if (mRelease_Panel == null || !btn_002_01_first_pay.GetActive()) return;
        btn_002_01_first_pay.SetActive(false);
        Reposition();
    }

    // ---- folding ----------------------------------------------------------------------------------------------

    /// <summary>The buttons that are to be seen, a bit for each.</summary>
    long Shown => grid_menu_top.Go.Children.Select(static (child, place) => child.ActiveSelf ? 1L << place : 0).Sum();
    long placed;

    /// <summary>Puts every button in its place, which unfolds the rows. The last row leaves a column to the buttons at the right, which reach up to it.</summary>
    void Reposition()
    {
        placed = Shown;
        grid_menu_top.Reposition();
        foreach (var button in grid_menu_top.Go.Children.Where(static child => child.ActiveSelf).Skip(LastRow))
            button.LocalPosition += new Vector3(grid_menu_top.uiGrid.CellWidth, 0, 0);
        var buttons = Release_MenuMediator.CountActive(grid_menu_top);
        btn_switch_top.SetActive(!AppSetting.v_IsCloseRecharge && buttons > StaysVisible);
        Darken(buttons);
        m_TopBtnSwitch = EM_TopBtnSwitch.Show;
        btn_switch_top.SetSpriteName("ui_Menu_ActivityBtn01");
    }

    /// <summary>Behind full rows, and behind what the last one holds, or the names on the map would be read together with those of the buttons.</summary>
    void Darken(int buttons)
    {
        var (rows, rest) = (buttons / Columns, buttons % Columns);
        sp_topBg.Size = s_shade + s_row * (rows > 0 ? new Vector2(Columns, rows) : new Vector2(Math.Max(rest, 1), 1));
        sp_topBg_2.SetActive(rows > 0 && rest > 0);
        sp_topBg_2.Size = s_shade + s_row * new Vector2(buttons > LastRow ? rest + 1 : rest, rows + 1);
    }

    public void Unfold()
    {
        if (m_TopBtnSwitch == EM_TopBtnSwitch.Hide) Fold();
    }

    /// <summary>Rows that nobody touched yet stand unfolded.</summary>
    void Fold()
    {
        m_TopBtnSwitch = m_TopBtnSwitch == EM_TopBtnSwitch.Hide ? EM_TopBtnSwitch.Show : EM_TopBtnSwitch.Hide;
        var hide = m_TopBtnSwitch == EM_TopBtnSwitch.Hide;
        foreach (var button in grid_menu_top.Go.Children.Where(static child => child.ActiveSelf).Skip(StaysVisible))
            button.LocalPosition = new(button.LocalPosition.X, button.LocalPosition.Y + (hide ? -FoldDistance : FoldDistance), 0);
        Darken(hide ? StaysVisible : Release_MenuMediator.CountActive(grid_menu_top));
        btn_switch_top.SetSpriteName(hide ? "ui_Menu_ActivityBtn02" : "ui_Menu_ActivityBtn01");
    }
}
