using System.Globalization;
using System.Numerics;
using Game.Activity;
using Game.Assistant;
using Game.Guide;
using Game.World;

namespace Game.Else;

/// <summary>What draws the player's eye: red points, announced features, doubled rewards, hints; and where the tutorial points to.</summary>
public sealed partial class Release_MenuMediator
{
    internal const int InstanceDouble = 47, WallDouble = 48, ExpeditionDouble = 49, ForgeDiscount = 50;

    const float GuideEvery = 30;

    static readonly Color s_preview = new(0.5f, 0.5f, 0.5f);

    int guideTimer;

    // ---- what it hears ----------------------------------------------------------------------------------------

    void OnUpdateRoleInfo(string text) => CheckOpenLevel();
    void OnUpdateGuardRedPoint(string text) => UpdateGuardRedPoint();
    void OnConquerRedPoint(string text) => multiMenuView.RefreshConquerRedPoint();
    void OnUpdateRecruitGeneralInfo(string text) => menuBottomView.RefreshRedPointTavern();
    void OnUpdateRecruitRenown(string text) => menuBottomView.RefreshRedPointTavern();
    void OnUpdateHandbookAward(string text) => OnAddGeneral(text);
    void OnUpdateRole(string text) => UpdateRole();
    void OnUpdateRoleLevel(string text) => UpdateRoleLevel();
    void OnUpdateTeam(string text) => UpdateTeam();
    void OnUpdateGeneralList(string text) => UpdateGenerals();
    void OnUpdateGeneral(string text) => UpdateGenerals();
    void OnDeleteGeneral(string text) => UpdateGenerals();
    void OnUpdateEquip(string text) => menuBottomView.RefreshRedPointEquip();
    void OnUpdateDoubleActivity(string text) => UpdateDoubleActivityInstanceIcon(Release_DBOActivityData.Ins.GetTempDoubleActivity);
    void OnUpdateWeekVitality(string text) => menuUpMediatorView.RefreshVitalityRedPointShow();
    void OnUpdateVitalityNum(string text) => menuUpMediatorView.RefreshVitalityRedPointShow();
    void OnUpdateInstanceType(string text) => menuBottomView.RefreshInstanceRedPointShow();
    void OnArenaUpdateRedPoint(string text) => menuBottomView.RefreshInstanceRedPointShow();
    void OnUpdateMenuActivityIcon(string text) => menuUpMediatorView.RefreshActivityBtn(31);

    void OnAddGeneral(string text)
    {
        UpdateGenerals();
        menuBottomView.RefreshRedPointTavern();
    }

    /// <summary>Who is idle may stand guard.</summary>
    void UpdateGenerals()
    {
        menuBottomView.RefreshRedPointGeneral();
        UpdateGuardRedPoint();
    }

    void OnUpdateItem(string text)
    {
        var item = Release_ItemData.g_Ins.GetTempItemID();
        menuBottomView.UpdateItem(item);
        menuUpMediatorView.RefreshPeachSwornRedPointShow(item);
        menuUpMediatorView.RefreshGrassHouseRedPointShow(item);
        menuBottomView.RefreshFlagRedPointShow(item);
        menuBottomView.RefreshRedPointEquip();
    }

    void UpdateRole()
    {
        if (!IsOpen) return;
        RefreshFiefRedPointShow();
        UpdateGenerals();
        menuBottomView.RefreshRedPointEquip();
    }

    void UpdateRoleLevel()
    {
        if (!IsOpen) return;
        CheckOpenLevel();
        Release_FiefBuildingData.Ins.CheckOpenLevel();
        RefreshRedPoints();
        menuUpMediatorView.UpdatePreSystemBtn(refreshPreviewOnly: BSystemOpenMgr.Ins.CheckSystemOpen());
        multiMenuView.RefreshBtnCountryWar();
    }

    void UpdateTeam()
    {
        if (!IsOpen) return;
        UpdateGenerals();
        menuBottomView.RefreshRedPointEquip();
    }

    /// <summary>All of them: after a fight, in which the menu heard nothing, and with a level, which opens much at once.</summary>
    void RefreshRedPoints()
    {
        menuBottomView.RefreshAllRedPoints();
        menuUpMediatorView.RefreshAllRedPoints();
        multiMenuView.RefreshConquerRedPoint();
        UpdateGuardRedPoint();
        RefreshFiefRedPointShow();
        RefreshAchieveRedPoint();
    }

    // ---- red points of the right column -----------------------------------------------------------------------

    public void RefreshFiefRedPointShow() => ShowFiefRedPoint(Release_FiefBuildingData.Ins.IsShowFiefRedPoint());

    public void ShowFiefRedPoint(bool show)
    {
        if (IsOpen) sp_fief_redPoint.SetActive(Game.Salary.Release_FiefSalaryData.Waits || show && isWorld && isFiefOpen && btn_fief.GetEnable());
    }

    public void RefreshAchieveRedPoint()
    {
        if (IsOpen) sp_achieve_redPoint.SetActive(Achieve.Release_AchieveData.Ins.IsShowRedPointOnMenu());
    }

    public void UpdateGuardRedPoint()
    {
        multiMenuView.sp_redpoint_btn_guard.SetActive(Role?.level >= Levels.GuardOpenPlayerLevel && General.Release_GuardData.Ins.HassGuardRedPoint());
        multiMenuView.RefreshRedPointGuard();
    }

    public void RefreshLottoRedPointByState(bool pRedpointCommon, bool pRedpointAdvanced) =>
        menuBottomView.RefreshLottoRedPointByState(pRedpointCommon, pRedpointAdvanced);

    // ---- doubled rewards --------------------------------------------------------------------------------------

    /// <summary>A multiplier as players read it: "1.5倍".</summary>
    internal static string Times(object multiplier) => Text(1689, Convert.ToString(multiplier, CultureInfo.InvariantCulture));

    public void UpdateDoubleActivityInstanceIcon(int type)
    {
        if (!IsOpen) return;
        var activity = Release_DBOActivityData.Ins.GetActivityByActType((ActivityType)type)?.messageVo;
        switch (type)
        {
            case InstanceDouble: menuBottomView.RefreshDoubleActivity(type, activity != null, Instance.Release_InstanceData.Ins.MostFavoured); break;
            case WallDouble:
                sp_city_war_double_activity.SetActive(activity != null);
                lbl_city_war_double_activity.SetActive(activity != null);
                if (activity != null) lbl_city_war_double_activity.Text = Times(activity.param2.Split(';')[0]);
                break;
            case ExpeditionDouble: expeditionView.RefreshDoubleActivity(activity != null); break;
            case ForgeDiscount: menuBottomView.RefreshDoubleActivity(type, activity != null, -1); break;
        }
    }

    // ---- features that open soon ------------------------------------------------------------------------------

    sealed record Gated(
        Release_Button Button, Release_Label? Level, Release_Sprite? Mark = null, Release_Sprite? RedPoint = null, Release_Sprite? Picture = null);

    Gated? FindGated(SysOpenType system)
    {
        var (top, bottom, journey) = (menuUpMediatorView, menuBottomView, expeditionView);
        return system switch
        {
            SysOpenType.build_build => new(btn_build, lbl_unlocklevel_build, sp_unlocklevel_build, sp_redpoint_btn_build),
            SysOpenType.fief => new(btn_fief, lbl_unlocklevel_fief, sp_unlocklevel_fief, sp_fief_redPoint),
            SysOpenType.vitality =>
                new(top.btn_004_vitality, top.lbl_unlocklevel_vitality, top.sp_unlocklevel_vitality, top.sp_vitality_redPoint),
            SysOpenType.gem => new(bottom.btn_gem, bottom.lbl_unlocklevel_gem, bottom.sp_unlocklevel_gem, bottom.sp_redpoint_btn_gem),
            SysOpenType.equip =>
                new(bottom.btn_equip, bottom.lbl_unlocklevel_equip, bottom.sp_unlocklevel_equip, bottom.sp_redpoint_btn_equip),
            SysOpenType.strategies =>
                new(bottom.btn_strategics, bottom.lbl_unlocklevel_strategics, bottom.sp_unlocklevel_strategics, bottom.sp_redpoint_btn_strategics),
            SysOpenType.expedition =>
                new(journey.btn_expedition, journey.lbl_unlocklevel_exp, null, journey.sp_expedition_redPoint, journey.sp_expedition_icon),
            SysOpenType.guard => new(multiMenuView.btn_guard, multiMenuView.lbl_unlocklevel_guard, multiMenuView.sp_unlocklevel_guard),
            SysOpenType.Arena => new(btn_arenapvp, null),
            _ => null,
        };
    }

    /// <summary>The look of a feature's button: grey with its level while it is announced, else as usual.</summary>
    public void SetPreBtnState(Release_SystemOpenConfigVo vo, Color btnColor, bool showPreLabel)
    {
        var feature = (SysOpenType)vo.id;
        if (FindGated(feature) is not { } gated) return;
        if (feature == SysOpenType.build_build) lbl_build_count.SetActive(!showPreLabel);
        gated.Mark?.SetActive(showPreLabel);
        if (gated.Picture != null) gated.Picture.SetSpriteColor(btnColor);
        else gated.Button.SetSpriteColor(btnColor);
        gated.Button.SetEnableDelegate(null);
        gated.Button.SetEnable(!showPreLabel);
        if (gated.Level != null)
        {
            gated.Level.SetActive(showPreLabel);
            gated.Level.Text = vo.LevelUnLock?[0] + Text(593);
        }
        if (showPreLabel) gated.RedPoint?.SetActive(false);
        if (btnColor == Color.White && feature == SysOpenType.fief) RefreshFiefRedPointShow();
        if (feature == SysOpenType.guard) UpdateGuardRedPoint();
        if (feature == SysOpenType.expedition && !showPreLabel) expeditionView.RefreshExpeditionState();
    }

    internal static (Color Color, bool Announced) PreviewLook(bool announced) => announced ? (s_preview, true) : (Color.White, false);

    /// <summary>The icon of a feature just opened has reached its button.</summary>
    public void PlayEffectOnMoveEnd()
    {
        if (!isInit) return;
        var button = BSystemOpenMgr.Ins.moveEndEffectBtnName switch
        {
            "BtnGeneral" => multiMenuView.btn_m_general,
            "BtnFlagPos" => multiMenuView.btn_m_flag,
            "BtnInstancePos" => menuBottomView.btn_instance,
            "BtnCountryWar" => multiMenuView.btn_country_war,
            "BtnArena" => btn_arenapvp,
            "BtnGuardPos" => multiMenuView.btn_guard,
            "BtnExpedition" => expeditionView.btn_expedition,
            "BtnStrategics" => menuBottomView.btn_strategics,
            "BtnFiefPos" => btn_fief,
            "BtnTavern" => menuBottomView.btn_tavern,
            "BtnActivity" => menuUpMediatorView.btn_004_vitality,
            "BtnEquip" => menuBottomView.btn_equip,
            "BtnBuildPos" => btn_build,
            "BtnGem" => menuBottomView.btn_gem,
            "BtnTaskPos" => btn_task,
            _ => null,
        };
        if (button != null && Release_EffectManager.g_Ins.PlayUiEffect("gongnengtishi", button.Go, button.GetWidget(), 0, false) is { } effect)
            BTimerMgr.Ins.AddTimer(_ => effect.Destroy(), 1);
    }

    // ---- the hint to fight ------------------------------------------------------------------------------------

    /// <summary>One loop at most, and it goes on while the menu is closed.</summary>
    void StartTaskGuideLoop()
    {
        if (guideTimer == 0) DoTaskGuideLoop();
    }

    void DoTaskGuideLoop() => guideTimer = BTimerMgr.Ins.AddTimer(_ =>
    {
        StartTaskGuide();
        DoTaskGuideLoop();
    }, GuideEvery);

    void StartTaskGuide()
    {
        if (!isInit || !Release_GuideMgr.Ins.isGuideComplete || Release_AssistantMgr.g_Ins.curConfigVo != null) return;
        if (go_function_task.GetActive() || Role is not { } role) return;
        if (Levels.SkillGuideParams is not { Length: >= 4 } levels || role.level < levels[0] || role.level > levels[1]) return;
        go_function_task.SetActive(true);
        eff_guide_task ??= Release_EffectManager.g_Ins.PlayUiEffect("xinshoudianji", go_function_task.Go, btn_task.GetWidget(), 0, true);
    }

    // ---- where the tutorial points to -------------------------------------------------------------------------

    /// <summary>(1, 1) while it isn't to be seen.</summary>
    internal static Vector2 Place(Release_Button button) => button.Go.ActiveInHierarchy ? Guidance.GetGoPos(button.Go) : Vector2.One;
    /// <summary>Who points at a button of the upper rows needs them unfolded.</summary>
    Vector2 PlaceAbove(Release_Button button)
    {
        menuUpMediatorView.Unfold();
        return Place(button);
    }

    internal static Vector3 Place3(Release_Button button) => new(Place(button), 0);

    public bool IsBtnTaskActive => btn_task.GetActive();
    public Vector2 BtnWordPos => Place(btn_world);
    public Vector2 BtnBuildingPos => Place(btn_building);
    public Vector2 BtnBuildPos => Place(btn_build);
    public Vector2 BtnTaskPos => Place(btn_task);
    public Vector3 BtnFiefPos => Place3(btn_fief);
    public Vector2 BtnActivity => PlaceAbove(menuUpMediatorView.btn_004_vitality);
    public Vector2 BtnAchievePos => Place(btn_achieve);
    public Vector2 BtnSevenDay => PlaceAbove(menuUpMediatorView.btn_003_sign);
    public Vector2 BtnAssistant => Place(menuBottomView.btn_assistant);
    public Vector2 GetArenaBtnPos => Place(btn_arenapvp);
    public Vector3 BtnGuardPos => new(478, -57, 0);
}
