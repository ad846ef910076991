using System.Numerics;
using Game.Activity;
using Game.Assistant;
using Game.Guide;
using Game.MonthCard;

namespace Game.Else;

public enum EM_TopBtnSwitch { None = 0, Show = 1, Hide = 2 }

/// <summary>The upper rows: shops, activities, daily rewards. They fold down to six buttons; a further button tells of the next feature.</summary>
public sealed partial class BMenuUpMediatorView : Release_BaseView
{
    const int StaysVisible = 6, FoldDistance = 400, Columns = 7, LastRow = 3 * Columns;
    static readonly Vector2 s_row = new(77, 84), s_shade = new(146, 66); // a button's place, and how far the shade reaches beyond them

    Release_GameObject go_switch_top = null!, go_menu_top = null!;
    Release_Grid grid_menu_top = null!;
    Release_Button btn_000_pay = null!, btn_001_Shop = null!, btn_005_review = null!;
    Release_Label lbl_unlocklevel = null!, lbl_unlockDescribe = null!;

    public Release_Sprite sp_topBg = null!, sp_unlocklevel_vitality = null!, sp_vitality_redPoint = null!;
    Release_Sprite sp_topBg_2 = null!;
    public Release_Button btn_switch_top = null!, btn_003_sign = null!, btn_004_vitality = null!;
    public Release_Label lbl_unlocklevel_vitality = null!;
    public bool isVitality;

    MenuButton[] buttons = [];
    EM_TopBtnSwitch m_TopBtnSwitch;

    public Release_Button btn_001_pay => btn_000_pay;
    public Release_Button btn_01_Shop => btn_001_Shop;

    static Release_MenuMediator Menu => Screen<Release_MenuMediator>()!;

    public override void GetCom() => mRelease_Panel.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        (m_TopBtnSwitch, placed) = (EM_TopBtnSwitch.None, 0);
        buttons = MenuButton.MakeAll(); // not earlier: the first who asks all classes for their kind waits 40 ms, which the tables have done by now
        foreach (var button in buttons) button.Init(panel);
        Release_EffectManager.g_Ins.PlayUiEffect("ui_wanfajiesuo", btn_005_review.Go, btn_005_review.GetWidget(), 0, true);
        btn_switch_top.SetClickDelegate(_ => Fold());
        btn_005_review.SetClickDelegate(static _ => Screen<Release_AssistantMediator>()?.OpenFun());
        btn_005_review.SetClickSound("ui_dianji2");
    }

    public void FirstOpen()
    {
        RefreshActivityBtn();
        RefreshAllRedPoints();
    }

    // ---- which buttons there are ------------------------------------------------------------------------------

    /// <summary>The rows come with the end of the tutorial.</summary>
    public void RefreshActivityBtn()
    {
        if (Menu.isNoOpen) return;
        RefreshActivityBtn(0);
        go_switch_top.SetActive(Release_GuideMgr.Ins.isGuideComplete);
        go_menu_top.SetActive(Release_GuideMgr.Ins.isGuideComplete);
        UpdatePreSystemBtn(false);
    }

    public void RefreshActivityBtn(int type)
    {
        if (Menu.isNoOpen || !Release_GuideMgr.Ins.isGuideComplete) return;
        foreach (var button in buttons) button.Refresh();
        if (placed != Shown) Reposition();
    }

    public void CheckOpenLevel()
    {
        isVitality = Role?.level >= CurConfigManager.g_Ins.VitalityOpenPlayerLevel;
        RefreshActivityBtn(0);
    }

    /// <summary>What lies behind the buttons, and whether vitality is still locked.</summary>
    public void ShowFrame()
    {
        sp_topBg.SetActive(!AppSetting.v_IsCloseRecharge);
        if (isVitality) Release_MenuMediator.Unlock(btn_004_vitality, sp_unlocklevel_vitality);
    }

    public void UpdatePreSystemBtn(bool refreshPreviewOnly)
    {
        if (mRelease_Panel == null) return;
        ShowPreview();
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
        var next = !Release_GuideMgr.Ins.isGuideComplete ? null
            : Release_ConfigManager.g_Ins.GetList<Release_SysUnLockConfigVo>()?.Find(static row => row.IsAnnounced);
        btn_005_review.SetActive(next != null);
        if (next == null) return;
        btn_005_review.SetSpriteName(next.icon);
        btn_005_review.Go.LocalScale = new Vector3(next.iconScale[0], next.iconScale[1], next.iconScale[2]);
        lbl_unlocklevel.Text = Text(1606, next.level_unlock);
        lbl_unlockDescribe.Text = next.nameChinese;
    }

    // ---- red points -------------------------------------------------------------------------------------------

    /// <summary>Before the menu was opened there is nothing to show news on.</summary>
    public void RefreshNews<T>() where T : MenuButton
    {
        if (!Menu.isNoOpen) Array.Find(buttons, static button => button is T)?.RefreshNews();
    }

    public void RefreshAllRedPoints() => Array.ForEach(buttons, static button => button.RefreshNews());

    public void RefreshVitalityRedPointShow(int taskId = 0) => RefreshNews<VitalityButton>();
    public void RefreshSignRedPointShow() => RefreshNews<SignButton>();
    public void RefreshWarBookRedPointShow() => RefreshNews<WarBookButton>();
    public void RefreshGemTroopsRedPointShow() => RefreshNews<GemTroopsButton>();
    public void RefreshActivityRedPointShow() => RefreshNews<OperatingButton>();
    public void RefreshFirstRechargeOtherRedPointShow() => RefreshNews<FirstRechargeOtherButton>();
    public void RefreshSevenDayRedPointShow() => RefreshNews<SevenDayButton>();
    public void RefreshGrowthFundRedPointShow() => RefreshNews<GrowthFundButton>();
    public void RefreshGrowthFundOtherRedPointShow() => RefreshNews<GrowthFundOtherButton>();
    public void RefreshArmyFlagRedPointShow() => RefreshNews<ArmyFlagButton>();
    public void RefreshMonthCardRedPointShow() => RefreshNews<MonthCardButton>();
    public void RefreshCentralPlainsRedPointShow() => RefreshNews<CentralPlainsButton>();
    public void RefreshSilverTurntableRedPointShow() => RefreshNews<SilverTurntableButton>();

    public void RefreshPeachSwornRedPointShow(int itemId)
    {
        if (itemId is Release_Const.ITEM_WINE_CUB or Release_Const.ITEM_BOOK or Release_Const.ITEM_GEM_SWORD) RefreshNews<PeachSwornButton>();
    }

    public void RefreshGrassHouseRedPointShow(int itemId)
    {
        if (itemId == Release_Const.ITEM_CARD) RefreshNews<ThreeVisitButton>();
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
