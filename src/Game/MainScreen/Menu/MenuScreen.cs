using Game.Assistant;
using Game.Auth;
using Game.Building;
using Game.Guide;
using Game.Rank;
using Game.World;

namespace Game.Else;

/// <summary>
/// The menu over map and city: a column of buttons of its own, and five views that share its layout. Which buttons there are depends on
/// the role's level and on whether the map or the city is to be seen.
/// </summary>
public sealed partial class Release_MenuMediator : Release_BaseMediator
{
    const int MostRight = 8, RightWidth = 76, RightHeight = 720, RightStep = 77;

    bool isFiefOpen, isTaskOpen, isRankOpen, isBuildOpen, isArenaOpen, isWorld = true;
    Node? eff_guide_task;
    int hour = -1;

    public readonly MainLimitPlaySmallView limitPlaySmallView = new();
    public readonly BMenuUpMediatorView menuUpMediatorView = new();
    public readonly MenuBottomView menuBottomView = new();
    public readonly MultiMenuView multiMenuView = new();
    public readonly MenuExpeditionView expeditionView = new();

    Release_Grid grid_menu_right = null!;
    Release_Sprite sp_right_bg = null!, sp_unlocklevel_fief = null!, sp_fief_redPoint = null!, sp_unlocklevel_build = null!, sp_redpoint_btn_build = null!,
        sp_city_war_double_activity = null!, sp_achieve_redPoint = null!;
    Release_Button btn_fief = null!, btn_rank = null!, btn_build = null!, btn_task = null!, btn_building = null!,
        btn_world = null!, btn_guide_instance = null!, btn_achieve = null!, btn_city_event = null!, btn_alien_invasion = null!,
        btn_nation_arena = null!, btn_open_day = null!, btn_screen_time = null!, btn_arenapvp = null!;
    Release_Label lbl_unlocklevel_fief = null!, lbl_unlocklevel_build = null!,
        lbl_build_count = null!, lbl_city_war_double_activity = null!, lbl_screen_time = null!;
    Release_GameObject go_function_task = null!;

    static CurConfigManager Levels => CurConfigManager.g_Ins;

    public Release_MenuMediator() => Hear(
        (EventID.E_INDULGE_NOTIFY, OnIndulgeNotify), (EventID.E_ROLE_LEVEL_CHANGE, OnUpdateRoleInfo),
        (EventID.E_WORLD_UPDATE_GUARD_RED_POINT, OnUpdateGuardRedPoint), (EventID.E_WORLD_UPDATE_CONQUER_RED_POINT, OnConquerRedPoint),
        (EventID.E_UPDATE_RECRUIT_GENERAL_INFO, OnUpdateRecruitGeneralInfo), (EventID.E_UPDATE_RECRUIT_RENOWN, OnUpdateRecruitRenown),
        (EventID.E_UPDATE_HANDBOOK_AWARD, OnUpdateHandbookAward), (EventID.E_UPDATE_ITEM, OnUpdateItem), (EventID.E_UPDATE_ROLE, OnUpdateRole),
        (EventID.E_UPDATE_ROLE_LEVEL, OnUpdateRoleLevel), (EventID.E_UPDATE_TEAM, OnUpdateTeam), (EventID.E_UPDATE_GENERAL_LIST, OnUpdateGeneralList),
        (EventID.E_ADD_GENERAL, OnAddGeneral), (EventID.E_UPDATE_GENERAL, OnUpdateGeneral), (EventID.E_DELETE_GENERAL, OnDeleteGeneral),
        (EventID.E_UPDATE_EQUIP, OnUpdateEquip), (EventID.E_UPDATE_DOUBLE_ACTIVITY, OnUpdateDoubleActivity),
        (EventID.E_UPDATE_WEEK_VITALITY, OnUpdateWeekVitality), (EventID.E_UPDATE_VITALITY_ID, OnUpdateVitalityNum),
        (EventID.E_UPDATE_INSTANCE_TYPE, OnUpdateInstanceType), (EventID.E_ARENA_UPDATE_RED_POINT, OnArenaUpdateRedPoint),
        (EventID.E_UPDATE_MENU_ACTIVITY_ICON, OnUpdateMenuActivityIcon));

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        go_function_task.SetActive(false);
    }

    // ---- life -------------------------------------------------------------------------------------------------

    protected override void Init()
    {
        expeditionView.Init(mRelease_Panel!);
        menuBottomView.Init(mRelease_Panel!);
        menuUpMediatorView.Init(mRelease_Panel!);
        multiMenuView.Init(mRelease_Panel!);
        base.Init();
        limitPlaySmallView.Init(mRelease_Panel!);
        SetMaskActive(false);
        Instance.Release_InstanceData.Ins.UpdateMenuDoubleIcon = UpdateDoubleActivityInstanceIcon;
        eff_guide_task = null;

        Play("chengzhantishi", Com<Release_GameObject>("go_task_effect"), btn_task);
        Play("neiwu_ui", Com<Release_GameObject>("btn_city_event_effect"), btn_city_event);
        Play("neiwu_ui", Com<Release_GameObject>("btn_alien_invasion_effect"), btn_alien_invasion);
        Play("neiwu_ui", Com<Release_GameObject>("btn_nation_arena_effect"), btn_nation_arena);
        Play("ui_wanfajiesuo", btn_open_day, btn_open_day);
        ReadOnlySpan<Release_Button> buttons =
        [
            btn_fief, btn_task, btn_rank, btn_arenapvp, btn_build, btn_building, btn_world, btn_guide_instance,
            btn_achieve, btn_city_event, btn_alien_invasion, btn_nation_arena, btn_open_day,
        ];
        foreach (var button in buttons)
        {
            button.SetClickDelegate(CommonBtnClick);
            button.SetClickSound("ui_dianji2");
        }
        Com<Release_Label>("lbl_double").Text = Text(1088);
        btn_screen_time.SetClickDelegate(_ => Screen<Release_ScreenTimeMediator>()?.Open());

        static void Play(string effect, Release_GameObject parent, Release_Button above) =>
            Release_EffectManager.g_Ins.PlayUiEffect(effect, parent.Go, above.GetWidget(), 0, true);
    }

    public override void Open()
    {
        base.Open();
        btn_screen_time.SetActive(false);
        limitPlaySmallView.RefreshLimitPlayBtn(LimitPlay.Release_LimitPlayData.Ins.GetFirstOpenLimitPlayVo());
        CheckOpenLevel();
        multiMenuView.RefreshBtnCountryWar();
        menuUpMediatorView.UpdatePreSystemBtn(false);
        menuUpMediatorView.RefreshActivityBtn(31);
        BSystemOpenMgr.Ins.CheckSystemOpen(); // a level that came while nobody could tell
        StartTaskGuideLoop();
    }

    /// <summary>Whoever is called away to a battle finds no group folded out when he comes back.</summary>
    public override void Close(Release_Button? source)
    {
        if (isInit) multiMenuView.HideMMask();
        base.Close(source);
    }

    protected override void FirstOpen()
    {
        isFiefOpen = isTaskOpen = isRankOpen = isBuildOpen = false;
        isWorld = true;
        menuBottomView.FirstOpen();
        multiMenuView.FirstOpen();
        limitPlaySmallView.FirstOpen();
        expeditionView.FirstOpen();
        Release_FiefBuildingData.Ins.dicNDItem_Vo.Changed += _ => RefreshFiefRedPointShow();
        Salary.Release_FiefSalaryData.Ins.updateRedPointDelegate += _ => RefreshFiefRedPointShow();
        General.Release_GuardData.Ins.updateGuardDelegate += UpdateGuardRedPoint;
        RefreshFiefRedPointShow();
        RefreshAchieveRedPoint();
        Achieve.Release_AchieveData.Ins.RefreshRedPoint += RefreshAchieveRedPoint;
        menuUpMediatorView.FirstOpen();
        for (var type = InstanceDouble; type <= ForgeDiscount; type++) UpdateDoubleActivityInstanceIcon(type);
        RefreshOpenDayUI();
        AlienInvasion.Release_AlienInvasionData.Ins.updateDefenseAwardDelegate += _ => ShowAlienAwards();
        ShowAlienAwards();
        TimeSystemMgr.g_Ins.CheckAcrossDayDelegate += NewDay;
        BTimerMgr.Ins.AddTimerRepeat(_ => RepeatTimer(), 1);
    }

    protected override void NotFirstOpen()
    {
        RefreshRedPoints();
        for (var type = InstanceDouble; type <= ForgeDiscount; type++) UpdateDoubleActivityInstanceIcon(type);
    }

    /// <summary>Some features open on a day of the server.</summary>
    void NewDay()
    {
        CheckOpenLevel();
        multiMenuView.RefreshBtnCountryWar();
    }

    void RepeatTimer()
    {
        if (!IsOpen) return;
        expeditionView.RefreshExpedProgress();
        Flag.Release_FlagData.Ins.UpdateInlineProgressData();
        ThreeKindomsWar.Release_ThreeKindomsWarData.Ins.UpdateTigerTime();
        menuBottomView.RefreshFlagTip();
        menuBottomView.RefreshLottoRedPoint(); // a free draw comes with time alone
        RefreshBuildCount();
        OnIndulgeNotify("");
        CheckMainCityEventOpen();
        ShowAlienAwards(); // until their time is over
        if (hour == TimeSystemMgr.g_Ins.ServerTime.Hour) return;
        hour = TimeSystemMgr.g_Ins.ServerTime.Hour;
        multiMenuView.RefreshBtnCountryWar(); // nobody tells of a war that the machine slept through
    }

    /// <summary>Once the day's events are over, the city shows its buildings without them.</summary>
    static void CheckMainCityEventOpen()
    {
        if (Game.Building.Release_BuildingData.Ins is not { IsBuildingEventEnded: true, isNotifyBuildEventOpen: true } city) return;
        Screen<Game.Building.Release_BuildingMediator>()?.RefreshBuildingInfo();
        city.isNotifyBuildEventOpen = false;
    }

    // ---- which buttons there are ------------------------------------------------------------------------------

    /// <summary>From this level on a feature is announced.</summary>
    internal static bool IsOnPreview(SysOpenType system) =>
        Row<Release_SystemOpenConfigVo>((int)system) is { } row && Release_RoleData.Ins.curLevel >= row.level_pre;

    public void CheckOpenLevel()
    {
        if (!IsOpen) return;
        menuUpMediatorView.CheckOpenLevel();
        var level = Role?.level ?? -1;
        if (Role != null)
        {
            multiMenuView.btn_m_flag.SetActive(level >= Math.Min(Levels.FlagOpenPlayerLevel, Levels.StrategicsOpenPlayerLevel));
            menuBottomView.CheckOpenLevel(level);
        }
        else menuBottomView.InactiveAllBtn();
        isFiefOpen = level >= Levels.FiefOpenPlayerLevel;
        isTaskOpen = level >= Levels.TaskOpenPlayerLevel;
        isRankOpen = level >= Levels.RankOpenPlayerLevel;
        isBuildOpen = level >= Levels.BuildOpenPlayerLevel;
        expeditionView.isExpeditionOpen = level >= Levels.ExpeditionOpenPlayerLevel;
        isArenaOpen = level >= Levels.v_ArenaOpenPlayerLevel;
        IsWorld();
        menuBottomView.SetBgPos();
        grid_menu_right.Reposition();
        SetRightBg();
    }

    public void IsWorld()
    {
        isWorld = MediatorMgr.g_Ins.IsScreenOpen("Release_WorldMapMediator");
        btn_building.SetActive(isWorld);
        btn_task.SetActive(isWorld && isTaskOpen);
        btn_fief.SetActive(isWorld && (isFiefOpen || IsOnPreview(SysOpenType.fief)));
        btn_arenapvp.SetActive(isWorld && isArenaOpen);
        btn_world.SetActive(!isWorld && Release_GuideMgr.Ins.IsGuideBattleComplete);
        btn_guide_instance.SetActive(!isWorld && !Release_GuideMgr.Ins.IsGuideBattleComplete);
        btn_rank.SetActive(!isWorld && isRankOpen);
        btn_build.SetActive(!isWorld && (isBuildOpen || IsOnPreview(SysOpenType.build_build)));
        btn_achieve.SetActive(!isWorld && Role?.level >= Levels.AchieveOpenLevel);
        if (isFiefOpen) Unlock(btn_fief, sp_unlocklevel_fief);
        multiMenuView.ProcessBtn(isWorld);
        expeditionView.ProcessExpeditionUI(isWorld);
        if (isBuildOpen) Unlock(btn_build, sp_unlocklevel_build);
        menuUpMediatorView.ShowFrame();
        grid_menu_right.Reposition();
        SetRightBg();
    }

    internal static void Unlock(Release_Button button, Release_Sprite mark)
    {
        button.SetEnable(true);
        mark.SetActive(false);
    }

    /// <summary>How many of a grid's buttons are to be seen.</summary>
    internal static int CountActive(Release_Grid grid) => grid.Go.Children.Count(static child => child.ActiveSelf);

    public void SetRightBg() => sp_right_bg.Size = new(RightWidth, RightHeight - (MostRight - CountActive(grid_menu_right)) * RightStep);

    /// <summary>The tutorial is over: the top row shows itself.</summary>
    public void CheckGuideComplete() => menuUpMediatorView.RefreshActivityBtn();

    // ---- what its buttons show --------------------------------------------------------------------------------

    void OnIndulgeNotify(string text)
    {
        if (AppSetting.v_IsCloseRecharge) return;
        var left = TimeHelper.TimestampToSec(Release_AuthData.g_Ins.v_EndTime, true);
        btn_screen_time.SetActive(left > 0);
        if (left > 0) lbl_screen_time.Text = TimeHelper.GetTimeByMinutes(left);
    }

    public void RefreshBuildCount()
    {
        if (!IsOpen || !btn_build.GetActive() || !btn_build.GetEnable()) return;
        var (busy, most) = (Release_BuildingData.Ins.GetCurBuildCount(), Role?.maxBuildCount ?? 0);
        lbl_build_count.SetActive(true);
        lbl_build_count.Text = Release_Const.GetColorString(busy.ToString(), busy < 1 ? Release_Const.redTextColorStr : Release_Const.greenTextColorStr)
            + "/" + Release_Const.GetColorString(most.ToString(), Release_Const.whiteTextColorStr);
        sp_redpoint_btn_build.SetActive(Role != null && busy < most);
    }

    /// <summary>Tells of what opens tomorrow.</summary>
    public void RefreshOpenDayUI()
    {
        if (Release_RoleData.Ins.curServerMessageVo == null || !isInit) return;
        var tomorrow = Release_RoleData.Ins.GetCurServerOpenDay() + 1;
        var row = Release_ConfigManager.g_Ins.GetList<Release_SysOpenDayConfigVo>()?.Find(r => r.openday == tomorrow);
        if (row != null) btn_open_day.SetSpriteName(row.icon);
        btn_open_day.SetActive(row != null && !btn_alien_invasion.GetActive()); // the column has no room for both
        grid_menu_right.Reposition();
        SetRightBg();
    }

    /// <summary>The aliens have their own button while something is to be claimed for them.</summary>
    void ShowAlienAwards()
    {
        var waiting = AlienInvasion.Release_AlienInvasionData.Ins.HasAwards;
        if (btn_alien_invasion.GetActive() == waiting) return;
        btn_alien_invasion.SetActive(waiting);
        RefreshOpenDayUI();
    }

    // ---- clicks -----------------------------------------------------------------------------------------------

    public void CommonBtnClick(Release_Button source)
    {
        multiMenuView.HideMMask();
        if (source == btn_fief) Do(ClickFiefEvent, AssistantStepTypes.Fief);
        else if (source == btn_task) Do(OpenTasks, AssistantStepTypes.CityWar);
        else if (source == btn_rank) Screen<Release_RankMediator>()?.Open();
        else if (source == btn_build) Do(() => MediatorMgr.g_Ins.OpenScreen("Release_BuildingBuildMediator"), AssistantStepTypes.OpenBuildingList);
        else if (source == btn_building) Do(MediatorMgr.g_Ins.OpenBuilding, AssistantStepTypes.Build);
        else if (source == btn_world) Do(MediatorMgr.g_Ins.OpenWorld, AssistantStepTypes.Word);
        else if (source == btn_achieve) Do(() => MediatorMgr.g_Ins.OpenScreen("Release_AchieveMediator"), AssistantStepTypes.ClickAchieve);
        else if (source == btn_city_event) MediatorMgr.g_Ins.OpenScreen("Release_MainCityBuildEventMediator");
        else if (source == btn_alien_invasion) MediatorMgr.g_Ins.OpenScreen("Release_AlienInvasionMediator");
        else if (source == btn_nation_arena) MediatorMgr.g_Ins.OpenScreen("Release_NationArenaAwardMediator");
        else if (source == btn_open_day) Screen<Release_AssistantMediator>()?.OpenOpenDay();
        else if (source == btn_arenapvp) Do(() => MediatorMgr.g_Ins.OpenScreen("Release_ArenaPvPMediator"), AssistantStepTypes.ArenaPvp);

        static void Do(Action act, AssistantStepTypes step)
        {
            act();
            Guidance.CheckAssistantStep(step);
        }
    }

    void OpenTasks()
    {
        go_function_task.SetActive(false);
        var world = Release_WorldData.Ins;
        var defends = world.GetAtkTaskTownVoListBySort().Count == 0 && world.GetDefTaskTownVoListBySort().Count > 0;
        Screen<Release_AtkTaskMediator>()?.OpenUIByState(defends ? AtkState.defState : AtkState.atkState);
        BTimerMgr.Ins.AddTimer(static _ => BTriggerGuideMgr.Ins.CheckArenaGuide(), 0.12f);
    }

    /// <summary>Goes to the fief on the map first.</summary>
    void ClickFiefEvent()
    {
        const int NoFief = -1;
        if (Role is not { } role) return;
        float wait;
        if (MediatorMgr.g_Ins.IsScreenOpen("Release_WorldMapMediator"))
        {
            wait = role.manorCityId == NoFief ? 0 : 0.5f;
            if (wait > 0) Screen<Release_WorldMapMediator>()?.SetMapPos(role.manorCityId, DirectArrowState.None);
        }
        else if (MediatorMgr.g_Ins.IsScreenOpen("Release_BuildingMediator"))
        {
            MediatorMgr.g_Ins.OpenWorld();
            wait = 0.02f;
        }
        else return;
        if (wait == 0) OpenFief();
        else BTimerMgr.Ins.AddTimer(static _ => OpenFief(), wait);

        static void OpenFief() => MediatorMgr.g_Ins.OpenScreen("Release_FiefBuildingMediator");
    }
}
