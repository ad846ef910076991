using System.Numerics;
using Game.Assistant;

namespace Game.Else;

/// <summary>Buttons that lead to several features. A tap folds them out; when only one of them is open, it leads there at once.</summary>
public sealed partial class MultiMenuView : Release_BaseView
{
    static readonly Vector2 m_MoveH = new(-100, 0), m_MoveV = new(0, 120);

    Release_Grid grid_m_general = null!, grid_m_flag = null!, grid_m_countrywar = null!, grid_m_sacrifice = null!;
    Release_GameObject go_holder_general = null!, go_multi_general = null!, go_holder_flag = null!, go_multi_flag = null!, go_holder_countrywar = null!,
        go_multi_countrywar = null!, go_holder_sacrifice = null!, go_multi_sacrifice = null!, go_multiButtons = null!;
    Release_Button btn_m_countrywar = null!, btn_m_countrywarshop = null!, btn_m_sacrifice = null!, btn_m_mask = null!, btn_conquer = null!;
    Release_Sprite sp_conquer_redPoint = null!, sp_redpoint_mcountrywar = null!;

    public Release_Button btn_country_war = null!, btn_guard = null!, btn_m_general = null!, btn_m_flag = null!;
    public Release_Sprite sp_unlocklevel_guard = null!, sp_redpoint_btn_guard = null!;
    public Release_Label lbl_unlocklevel_guard = null!;

    /// <summary>What a group folds out, where, and the screen that it leads to when nothing else is open.</summary>
    sealed class Group
    {
        public required Release_Button Button;
        public required Release_GameObject PopUp, Holder;
        public required Release_Grid Grid;
        public required Vector2 Move;
        public required AssistantStepTypes Step;
        public required string Screen;
        public AssistantStepTypes ScreenStep;
        public required Func<IEnumerable<(Release_Button Button, bool Open)>> Entries;
        public Release_ComponentHolderView? HolderView;
    }

    Group[] groups = [];
    Group? m_TargetBtn;

    static Release_MenuMediator Menu => Screen<Release_MenuMediator>()!;
    static MenuBottomView Row => Menu.menuBottomView;

    public bool IsCountryWarShown => btn_country_war.GetActive();
    public Vector2 BtnCountryWar => Release_MenuMediator.Place(btn_country_war);
    public Vector2 BtnMFlagPos => Release_MenuMediator.Place(btn_m_flag);
    public Vector2 BtnMGeneral => Release_MenuMediator.Place(btn_m_general);
    public Vector2 BtnMStrategies => Release_MenuMediator.Place(btn_m_sacrifice);

    static bool IsOpen(string screen) => MediatorMgr.g_Ins.IsSystemOpen(screen, false);
    static bool IsOpen(string screen, SysOpenType preview) => IsOpen(screen) || Release_MenuMediator.IsOnPreview(preview);

    public override void GetCom()
    {
        mRelease_Panel.Fill(this);
        groups =
        [
            new()
            {
                Button = btn_m_sacrifice, PopUp = go_multi_sacrifice, Holder = go_holder_sacrifice, Grid = grid_m_sacrifice, Move = m_MoveV,
                Step = AssistantStepTypes.ClickMStrategies, Screen = "Release_SacrificeMediator", ScreenStep = AssistantStepTypes.ClickMStrategies,
                Entries = static () => [(Row.btn_sacrifice, true), (Row.btn_lotto, IsOpen("Release_GrainPrintShopMediator"))],
            },
            new()
            {
                Button = btn_m_general, PopUp = go_multi_general, Holder = go_holder_general, Grid = grid_m_general, Move = m_MoveV,
                Step = AssistantStepTypes.General, Screen = "Release_GeneralTeamMediator", ScreenStep = AssistantStepTypes.General,
                Entries = static () =>
                [
                    (Row.btn_general, true), (Row.btn_gem, IsOpen("Release_GemMediator", SysOpenType.gem)),
                    (Row.btn_equip, IsOpen("Release_EquipMediator", SysOpenType.equip)),
                ],
            },
            new()
            {
                Button = btn_m_flag, PopUp = go_multi_flag, Holder = go_holder_flag, Grid = grid_m_flag, Move = m_MoveV,
                Step = AssistantStepTypes.ClickFlag, Screen = "Release_FlagMediator", ScreenStep = AssistantStepTypes.ClickFlagT,
                Entries = static () =>
                [
                    (Row.btn_flag, IsOpen("Release_FlagMediator")), (Row.btn_strategics, IsOpen("Release_StrategicsMediator", SysOpenType.strategies)),
                    (Row.btn_grainPrint, IsOpen("Release_GrainPrintingMediator")),
                ],
            },
            new()
            {
                Button = btn_country_war, PopUp = go_multi_countrywar, Holder = go_holder_countrywar, Grid = grid_m_countrywar, Move = m_MoveH,
                Step = AssistantStepTypes.CountryWar, Screen = "Release_CountryWarMediator",
                Entries = () => [(btn_m_countrywar, true), (btn_conquer, IsOpen("Release_ConquerMediator")), (btn_guard, IsOpen("Release_GuardMediator"))],
            },
        ];
    }

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        (m_TargetBtn, eff_guozhantishi) = (null, null);
        foreach (var group in groups)
        {
            group.Button.SetClickDelegate(_ => ClickGroup(group));
            group.Button.SetClickSound("ui_dianji2");
        }
        foreach (var button in (ReadOnlySpan<Release_Button>)[btn_m_countrywar, btn_m_countrywarshop, btn_guard, btn_conquer])
        {
            button.SetClickDelegate(CommonBtnClick);
            button.SetClickSound("ui_dianji2");
        }
        btn_m_mask.SetClickDelegate(_ => HideMMask());
    }

    public void FirstOpen()
    {
        RefreshRedPointGuard();
        RefreshConquerRedPoint();
        RefreshBtnCountryWar();
    }

    // ---- folding out and in -----------------------------------------------------------------------------------

    void ClickGroup(Group group)
    {
        var isAsked = (AssistantStepTypes)Release_AssistantMgr.g_Ins.GetCurStepType() == group.Step; // by the finger
        var folds = go_multiButtons.GetActive() && m_TargetBtn == group && !isAsked;
        HideMMask();
        if (folds) return;
        foreach (var other in groups) other.PopUp.SetActive(false);
        m_TargetBtn = group;
        var open = new List<Release_Button>();
        var entries = group.Entries().ToList();
        foreach (var (button, isOpen) in entries)
        {
            if (isOpen) open.Add(button);
            button.SetActive(isOpen);
        }
        group.HolderView ??= group.Holder.AddItem<Release_ComponentHolderView>();
        group.HolderView?.RefreshHolder(open.Count);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_WIN_RESOURCES_HIDE);
        if (open.Count > 1)
        {
            go_multiButtons.SetActive(true);
            group.PopUp.SetActive(true);
            group.Grid.Reposition();
            // Beside its button it ends there, however few of it are open yet.
            var nearer = group.Move.X < 0 ? (entries.Count - open.Count) * group.Grid.uiGrid.CellWidth / 2 : 0;
            group.PopUp.Position = Guidance.GetGoPos(group.Button.Go) + group.Move + new Vector2(nearer, 0);
            Guidance.CheckAssistantStep(group.Step);
            return;
        }
        EventMgr.g_Ins.RefreshGlobal(EventID.E_WIN_RESOURCES_SHOW);
        if (open is [var only] && only == Row.btn_strategics)
        {
            MediatorMgr.g_Ins.OpenScreen("Release_StrategicsMediator");
            Guidance.CheckAssistantStep(group.Step);
            return;
        }
        MediatorMgr.g_Ins.OpenScreen(group.Screen);
        if (group.ScreenStep != 0) Guidance.CheckAssistantStep(group.ScreenStep);
    }

    public void HideMMask()
    {
        if (!go_multiButtons.GetActive()) return;
        if (m_TargetBtn is { } group) group.PopUp.Position = Guidance.GetGoPos(group.Button.Go) - group.Move;
        go_multiButtons.SetActive(false);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_WIN_RESOURCES_SHOW);
    }

    void CommonBtnClick(Release_Button source)
    {
        if (source == btn_guard)
        {
            MediatorMgr.g_Ins.OpenScreen("Release_GuardMediator");
            Guidance.CheckAssistantStep(AssistantStepTypes.Guard);
        }
        else if (source == btn_m_countrywar) MediatorMgr.g_Ins.OpenScreen("Release_CountryWarMediator");
        else if (source == btn_m_countrywarshop) MediatorMgr.g_Ins.OpenScreen("Release_ShopMediator");
        else if (source == btn_conquer) MediatorMgr.g_Ins.OpenScreen("Release_ConquerMediator");
        HideMMask();
    }

    // ---- what is shown ----------------------------------------------------------------------------------------

    public void ProcessBtn(bool isWorld)
    {
        btn_guard.SetActive(isWorld && IsOpen("Release_GuardMediator"));
        btn_conquer.SetActive(isWorld && IsOpen("Release_ConquerMediator"));
        btn_country_war.SetActive(isWorld && IsOpen("Release_CountryWarMediator"));
        btn_m_sacrifice.SetActive(Release_RoleData.Ins.curLevel >= CurConfigManager.g_Ins.SacrificeOpenPlayerLevel);
    }

    public void RefreshRedPointGuard() => sp_redpoint_mcountrywar.SetActive(sp_conquer_redPoint.GetActive() || sp_redpoint_btn_guard.GetActive());

    public void RefreshConquerRedPoint()
    {
        sp_conquer_redPoint.SetActive(Game.Conquer.Release_ConquerData.RewardWaits);
        RefreshRedPointGuard();
    }
}
