using System.Numerics;
using Game.Guide;
using Game.NationArena;
using Game.World;

namespace Game.Fight;

/// <summary>
/// The screen over every battle. It sends orders and shows what the realm answers; the fight itself is played by the battlefield. Each of
/// its matters stands in a file of its own.
/// </summary>
public sealed partial class Release_BattleMediator : Release_BaseMediator
{
    const float COUNT_DOWN_CLOSE_DELAY_TIME = -3;
    const float Slip = 15; // so far moves a hand that only touches the ground

    static readonly Vector3 s_newsBelowWall = new(-330, -115, 0);

    public readonly BCountryWarBattleView countryWarBattleView = new();
    readonly BHitCityWallRank hitCityWallRank = new();
    readonly BBattleItemView battleItemView = new();
    bool isPressed;
    int shownScene, clockedScene;
    float unseen;
    Vector2 mousePosition, pressedAt, updateDeltaMove, updateMapCenter;

    public Release_BattleMediator() => Hear(
        (EventID.E_GENERAL_SUPPLY_START, _ => ShowUIByBattleType()),
        (EventID.E_GENERAL_SUPPLY_END, _ => ShowUIByBattleType()),
        (EventID.E_UPDATE_ITEM, _ => OnUpdateItem()),
        (EventID.E_UPDATE_ROLE_LEVEL, _ => OnUpdateRoleLevel()),
        (EventID.E_UPDATE_TEAM, _ => UpdateBattleTeam()),
        (EventID.E_WIN_OPEN, _ => Screen<Home.Release_CurrencyMediator>()?.ShareWithBattle()),
        (EventID.E_WIN_CLOSE, _ => Screen<Home.Release_CurrencyMediator>()?.ShareWithBattle()));

    static BattleMgr Battle => BattleMgr.g_Ins;
    static Release_BattleData Data => Release_BattleData.Ins;
    static Vector2 Pointer => UiRootMgr.g_Ins.v_UiRoot?.Pointer ?? default;

    // ---- life -------------------------------------------------------------------------------------------------

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        InitCommands();
        InitWall();
        InitClocks();
        InitFlags();
        InitSpecial();
        InitLeaving();
        lbl_function_finger_explain.Text = Text(792);
        lbl_function_dispatch_explain.Text = Text(793);
        countryWarBattleView.Init(mRelease_Panel!, this);
        hitCityWallRank.Init(mRelease_Panel!);
        battleItemView.Init(mRelease_Panel!);
        maskView!.tx_mask.SetActive(false);
        maskView.btn_mask.SetClickDelegate(BtnClickMask);
        maskView.btn_mask.SetPressDownDeleate(MaskBtnPressDown);
        maskView.btn_mask.SetPressUpDeleate(MaskBtnPressUp);
    }

    protected override void FirstOpen()
    {
        Forget();
        InitThreeKindomsWarStartTipItem();
        Instance.Release_InstanceData.Ins.UpdateInstanceTeamChangeDelegate += UpdateBattleTeam;
        Assistant.Release_PrivilegeAssistantData.Ins.OpenPrivilegeTabDelegate += RefreshAutoDispatchOpen;
        BattleFlag.Release_BattleFlagData.g_Ins!.updateExpFlagDelegate += RefreshExpFlag;
        BattleFlag.Release_BattleFlagData.g_Ins.updateMilitalyFlagDelegate += RefreshMilitalyFlag;
        TimeSystemMgr.g_Ins.CheckAcrossDayDelegate += RefreshFlags;
        Game.Alliance.Release_AllianceData.Ins.UpdateAllianceDelegate += () =>
        {
            if (IsOpen && Battle.curCityWarType == ECityWarType.CountryWar) countryWarBattleView.ShowSides();
        };
        battleItemView.FirstOpen();
        RefreshAutoDispatchOpen();
        hitCityWallRank.FirstOpen();
    }

    /// <summary>Nothing is known of any battle.</summary>
    void Forget()
    {
        (isPressed, mousePosition) = (false, default);
        ForgetCommands();
        ForgetClocks();
        ForgetNotices();
        (wallCityHudEffect, guardMaxNum) = (null, 0);
        guardViewList.Clear();
    }

    public override void Open()
    {
        base.Open();
        (v_FightOver, decided) = (false, false);
        if (shownScene != Battle.curSceneId)
        {
            cutRoadTipState = false;
            curAnger = 0;
            lbl_monster_refresh_last_num.Text = "";
            dicGeneralType_LastCommand.Clear();
            ForgetClocks();
            ForgetUnseen();
        }
        shownScene = Battle.curSceneId;
        UpdateBattleTeam();
        ShowUIByBattleType();
        UpdateAutoDispatch();
        Screen<Military.Release_MilitaryExploitsMediator>()?.SetGridMilTaskOutShow(false);
        ClearNotices();
        RefreshFlags();
        Battle.CheckShowFireOil();
        countryWarBattleView.Open();
        (m_leaveLastTime, m_CurState) = (OwnLeave?.timer ?? -1, 0);
        countrydefenseConfigVo = Release_WorldData.Ins.GetCountryDefConfigByTownVo(Battle.curSceneId);
        countryArenaConfigVo = Row<Release_CountryContestConfigVo>(Battle.curSceneId);
        StartPointers();
        RefreshWeakBuffState();
        MoveNews(s_newsBelowWall);
    }

    /// <summary>What came for a moment while he looked at the map would begin now, over another battle.</summary>
    void ForgetUnseen()
    {
        foreach (var brief in mRelease_Panel?.go?.GetComponentsBelow<DelayDestroy>(true) ?? []) brief.Node.Destroy();
    }

    /// <summary>In battle the ticker leaves its usual place to the wall.</summary>
    static void MoveNews(Vector3 place)
    {
        if (MediatorMgr.g_Ins.GetBaseMediator("Release_MarqueeMediator") is { } news) news.Position = place;
    }

    public override void UpdateWin() => RefreshAutoDispatchOpen();

    public override void Close(Release_Button? source)
    {
        if (!isInit) return;
        base.Close(source);
        MoveNews(default);
        Screen<Military.Release_MilitaryExploitsMediator>()?.SetGridMilTaskOutShow(true);
        battleItemView.Close();
    }

    protected override void Destory()
    {
        base.Destory();
        Forget();
        canGuideDispatch = false;
        Array.Clear(numViewArr);
        Array.Clear(generalViewArr);
        (eff_guide_skill, eff_guide_arms, eff_guide_dispatch, curStartTipItem) = (null, null, null, null);
    }

    // ---- every frame ------------------------------------------------------------------------------------------

    public override void Update(float deltaTime)
    {
        if (!isInit) return;
        if (!IsOpen)
        {
            if ((unseen += deltaTime) < 1) return;
            RunClocks(unseen);
            unseen = 0;
            return;
        }
        DragMap();
        UpdateArmyNum();
        RunClocks(deltaTime);
        UpdateInstanceLeftTime(deltaTime);
        UpdateBattleTip(deltaTime);
        UpdateShowItem(deltaTime);
        UpdateWallHpShowItem(deltaTime);
        UpdateHelpArmyShowItem(deltaTime);
        RefreshExpCountDownTime();
        RefreshMilitalyFlagCountDownTime();
        UpdateCountryArenaRelativeTime(deltaTime);
        countryWarBattleView.Update(deltaTime, IsOpen);
    }

    /// <summary>These go on while the player looks at the world, a second at a time.</summary>
    void RunClocks(float seconds)
    {
        UpdateFightRoleAnger(seconds);
        battleItemView.Update(seconds);
        UpdateSeekHelpCountDown(seconds);
        UpdateFightRoleLeaveCountDown(seconds);
        UpdateFightMonsterRefreshCountDown(seconds);
        UpdateFightMonsterTacticsCountDown(seconds);
        UpdateAlienInvasionMonsterRelativeTime(seconds);
        UpdateSpeItem(seconds);
        countryWarBattleView.RunClocks(seconds);
    }

    // ---- the map goes along with the finger -------------------------------------------------------------------

    void MaskBtnPressDown(Release_Button source) => (isPressed, mousePosition, pressedAt) = (true, Pointer, Pointer);

    void MaskBtnPressUp(Release_Button source)
    {
        DragMap(); // a short pull begins and ends between two frames
        isPressed = false;
    }

    void DragMap()
    {
        if (!isPressed || Screen<Release_SceneMapMediator>() is not { } map) return;
        updateDeltaMove = Pointer - mousePosition;
        mousePosition = Pointer;
        if (updateDeltaMove == default) return; // a view that glides somewhere is left to it
        if (Vector2.Distance(pressedAt, mousePosition) > Slip) Battle.MovedByHand();
        updateMapCenter = new(map.mapCenter.X - updateDeltaMove.X, map.mapCenter.Y + updateDeltaMove.Y);
        Release_MapManager.g_Ins.SetMapFocus(updateMapCenter.X, updateMapCenter.Y, false, null);
    }

    // ---- the kind of battle -----------------------------------------------------------------------------------

    /// <summary>Shows what belongs to the kind of the battle and to the player's part in it.</summary>
    public void ShowUIByBattleType()
    {
        if (!isInit || decided || Battle.curSceneId == 0) return; // the new lord of a fallen town would turn the sides
        RefreshAlienRelativeUI(false);
        sp_country_arena_left_time.SetActive(false);
        var kind = Battle.v_CurSceneType;
        if (kind is ESceneType.instance or ESceneType.arena or ESceneType.threeKindomsWar or ESceneType.ArenaPvp)
            MediatorMgr.g_Ins.GetBaseMediator("Release_MilitaryExploitsMediator")?.Close();
        switch (kind)
        {
            case ESceneType.town: ShowTownUI(); break;
            case ESceneType.instance: ShowInstanceUI(); break;
            case ESceneType.arena: ShowArenaUI(); break;
            case ESceneType.expedition: ShowExpeditionUI(); break;
            case ESceneType.threeKindomsWar: ShowThreeKindomsWarUI(); break;
            case ESceneType.CountryArena: ShowCountryArenaUI(); break;
            case ESceneType.ArenaPvp: ShowArenaPvpUI(); break;
        }
        if (OwnLeave != null) ShowLeaving(true);
        GuideStepProcess();
        if (!Release_GuideMgr.Ins.isGuideComplete) ShowAutoDispatch(false);
    }
}
