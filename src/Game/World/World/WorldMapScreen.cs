using System.Numerics;
using Game.Activity;
using Game.Guide;

namespace Game.World;

/// <summary>
/// The map of the realm: a painted ground in tiles, a view for each town, and what goes on in it. This part builds it and moves it;
/// buttons and camps, the choice of a fief, and what runs by the clock stand in the files beside it.
/// </summary>
public sealed partial class Release_WorldMapMediator : Release_BaseMediator
{
    const int m_BgCount = 63, ArenaTown = 820000, TileHalf = 256;
    const float Closer = 0.3f, ClosePerTick = 1 / 30f;

    /// <summary>What the menu covers of the view's upper right corner, and how far the map can be pulled beyond its edge to bring out the towns there.</summary>
    static readonly Vector2 UnderMenu = new(190, 330), Beyond = new(80, 200);
    /// <summary>Keeps the way into a country war, below its town, clear of what the adviser says.</summary>
    static readonly Vector2 BesideAdvice = new(75, 0);

    Release_Button btn_bg = null!, btn_reward = null!, btn_back_war = null!, btn_return = null!;
    Release_Button btn_integer_refresh = null!, btn_alliance = null!, btn_weak = null!;
    Release_GameObject go_aspect_ratios = null!, go_map_offset = null!, go_weak_tip = null!, go_btn_contain = null!;
    Release_Grid grid_both = null!;
    Release_Sprite sp_reward_double_activity = null!, sp_refresh_type = null!, sprite_normal_flag = null!, sp_red_point = null!, sp_alliance_red_point = null!;
    Release_Label lbl_double_activity = null!, lbl_refresh_name = null!, lbl_refresh_state = null!, lbl_refresh_time = null!;
    Release_Label lbl_nation_num = null!, lbl_alliance_state = null!;
    ZoAnchor[] frame = [];

    readonly GroundTiles ground = new();
    readonly List<Release_GameObject> goList = [], goNationArenaList = [];
    public readonly Dictionary<int, Release_TownComponent> dicTownId_View = [];

    bool isPressed, m_Init;
    Vector2 mousePosition;
    /// <summary>Where somebody was led before the towns stood.</summary>
    (int Town, DirectArrowState Sign) ledTo;

    static Release_WorldData World => Release_WorldData.Ins;
    static float Setting(int id) => CurConfigManager.g_Ins.GetCurConfigValue(id);
    static bool HasSetting(int id) => Row<Release_CurConfigConfigVo>(id) != null;

    // ---- building ---------------------------------------------------------------------------------------------

    public Release_WorldMapMediator() => Hear(
        (EventID.E_FIRST_LOGIN_START, _ => ShowFrame(false)), (EventID.E_FIRST_LOGIN_END, _ => ShowFrame(true)),
        (EventID.E_WORLD_HIDE_BTN_CONTAIN, _ => ShowGoContain(false)), (EventID.E_WORLD_SHOW_BTN_CONTAIN, _ => ShowGoContain(true)),
        (EventID.E_UPDATE_DOUBLE_ACTIVITY, _ => RefreshAtkTownRewardBtnShow()), (EventID.E_UPDATE_ARMY_SALARY, _ => OnUpdateArmySalary()));

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        btn_bg.StateColor(false);
        btn_return.SetActive(false);
        frame = [Com<ZoAnchor>("sp_shadow_up"), Com<ZoAnchor>("sp_shadow_down"), Com<ZoAnchor>("an_left_mask"), Com<ZoAnchor>("an_right_mask")];
        Com<Release_Label>("lbl_btn_name").Text = Text(1073);
        Com<Release_Label>("lbl_weak_name").Text = Text(1074);
        Com<Release_Label>("lbl_weak_tip").Text = Text(1075);
        for (var i = 0; i < m_BgCount; i++) ground.Add(Com<Release_Texture>("tx_bg" + i));
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_TownConfigVo>() ?? [])
            if (GetCom("(GameObject)" + row.id) is { } place) goList.Add(place);
        for (var camp = 1; camp <= 3; camp++) goNationArenaList.Add(Com<Release_GameObject>($"{ArenaTown + camp}"));
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        Screen<Release_ProgressMediator>()?.StartProgress(Release_Language.PreloadCtiy, null);
        CoroutineHelper.StartCoroutine(CreateCity());
    }

    /// <summary>One town a frame behind the loading screen, so that no frame stalls. The ground's tiles load meanwhile.</summary>
    System.Collections.IEnumerator CreateCity()
    {
        yield return null;
        for (var i = 0; i < goList.Count; i++)
        {
            if (!go_map_offset.Go) yield break; // the game restarts
            if (i == 10) InitCountryArena();
            if (i == 20) ground.Load("world/world");
            CreateItemCity(goList[i]);
            yield return null;
            Screen<Release_ProgressMediator>()?.SetProgressBarValue((float)i / goList.Count);
        }
        if (!go_map_offset.Go) yield break;
        BindButtons();
        BTimerMgr.Ins.AddTimerRepeat(_ => Timer(), 1);
        FirstOpenInit();
    }

    void CreateItemCity(Release_GameObject place)
    {
        if (place.AddItem<Release_TownComponent>() is not { } town) return;
        town.curCityId = BModuleUtil.GetTownIdByName(place.Go.Name);
        dicTownId_View[town.curCityId] = town;
        if (place.Go.Find("signs") is { } aside) town.grid_btn.Position += new Vector2(aside.LocalPosition.X, aside.LocalPosition.Y);
        Bind(town.btn_twon_icon, town.BtnClickTownIcon);
        Bind(town.sp_change, town.BtnClickTakeManor);
        town.sp_apply.SetClickDelegate(town.BtnClickTakeManor);
        town.btn_vote_icon.SetClickDelegate(town.BtnClickVote);
        Bind(town.btn_affair_event, town.BtnClickAffair);
        town.btn_affair_event.SetEnableDelegate(town.SetEnableColor);
        Bind(town.btn_bussiness, town.BtnClickBussiness);
        town.btn_bussiness.SetEnableDelegate(town.SetEnableColor);
        town.btn_go_battle.SetClickDelegate(town.BtnClickGoBattle);
        ReadOnlySpan<Release_GameObject> shownLater =
            [town.go_my_city, town.btn_affair_event, town.btn_fief, town.btn_bussiness, town.sp_apply, town.sp_change];
        foreach (var part in shownLater) part.SetActive(false);
        town.RefreshTownUI(town.curCityId);
    }

    void FirstOpenInit()
    {
        if (m_Init) return;
        m_Init = true;
        Subscribe();
        World.startNormalRefreshAffairTime = TimeSystemMgr.g_Ins.ServerTime;
        foreach (var capital in Release_WorldData.Capitals) RefreshCapitalTown((int)capital);
        RefreshStartAffairUI();
        UpdateVote();
        foreach (var reward in Release_AtkTownRewardData.Ins.GetAtkTownList2()) UpdateAtkCityAwardInfo(reward.rewardId);
        foreach (var trade in Release_TradeData.Ins.GetTradeVoList()) UpdateTownTrade(trade.townId);
        RefreshAtkTownRewardBtnShow();
        RefreshInitFiefUI();
        RefreshWeakBuffState();
        RefreshAllianceUI();
        if (Release_GuideMgr.Ins.SpecialStep == EGuideSpecialStep.TownWarReward_Tip_2002070) ground.Fetch(); // he sees it from far above first
        else if (ledTo.Town != 0) SetMapPos(ledTo.Town, ledTo.Sign);
        else SetMapPos(World.LocalMapPos(true), DirectArrowState.None);
        Release_InteralRefreshData.Ins.SendGetGAGatherEvent();
        Game.Alliance.Release_AllianceData.Ins.SendGetAllianceCamps();
        if (Release_GuideMgr.Ins.isGuideComplete && !AppSetting.v_IsCloseRecharge)
        {
            // Who came back in the midst of a battle may only look at the map, or be led on by a finger.
            if (Game.Assistant.Release_AssistantMgr.g_Ins.curConfigVo == null && Game.Fight.BattleMgr.g_Ins.curSceneId == 0) Greet();
            else MediatorMgr.g_Ins.Tell(News.Greeting, Greet);
        }
        BTimerMgr.Ins.AddTimer(_ => ShowFirst(), 1);
        if (Screen<Release_ProgressMediator>() is { } progress) progress.Waits = true;
        BTimerMgr.Ins.AddTimerRepeat(_ => CountTimeCallBack(), 0);
        BTimerMgr.Ins.AddTimerRepeat(_ => CountTimeCallBack2(), 1);
    }

    static void Greet()
    {
        Screen<Release_AdvertisementMediator>()?.OpenUI();
        Screen<Release_LimitTimeGiftBagMediator>()?.OpenUI();
    }

    // ---- opening and closing ----------------------------------------------------------------------------------

    public override void UpdateWin()
    {
        if (ChoosesFief) EndFiefChoice(); // something else has led him to the map
        if (Screen<Release_AdapterScreenMediator>() is { } adapter) go_aspect_ratios.Position = -adapter.GetAspectRatiosCentre();
        MediatorMgr.g_Ins.GetBaseMediator("Release_CurrencyMediator")?.Open();
        CheckCanBackWar();
        RefreshGatherTime();
        foreach (var arena in nationArenaTownViewList) arena.RefreshUI(arena.arenaCamp);
        OnUpdateArmySalary();
        if (m_Init) TellAlliance();
        if (m_Init) Screen<Release_ProgressMediator>()?.ProgressComplete();
    }

    void ShowFrame(bool show) => Array.ForEach(frame, part => part.SetActive(show));
    public void ShowGoContain(bool show) { if (isInit) go_btn_contain.SetActive(show); }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        Screen<Release_AtkTaskMediator>()?.Close(source);
    }

    protected override void Destory()
    {
        ground.Clear();
        goNationArenaList.Clear();
        nationArenaTownViewList.Clear();
        goList.Clear();
        dicTownId_View.Clear();
        (m_Init, isPressed, obj_alliance_effect, ledTo) = (false, false, null, default);
    }

    // ---- moving -----------------------------------------------------------------------------------------------

    void Bind(Release_Button button, ClickDelegate click)
    {
        button.SetClickDelegate(click);
        MoveWith(button);
    }

    /// <summary>A drag that begins on this button moves the map.</summary>
    public void MoveWith(Release_Button button)
    {
        button.SetPressDownDeleate(_ => (isPressed, mousePosition) = (true, UiRootMgr.g_Ins.v_UiRoot!.Pointer));
        button.SetPressUpDeleate(_ => isPressed = false);
    }

    void CountTimeCallBack()
    {
        if (!IsOpen) return;
        if (isPressed && Release_GuideMgr.Ins.isGuideComplete) Drag();
        MoveToTargetPos();
        NearCamera(FrameClock.Current.Seconds);
    }

    void Drag()
    {
        var pointer = UiRootMgr.g_Ins.v_UiRoot!.Pointer;
        if (pointer == mousePosition) return;
        var offset = BModuleUtil.CorrectMapOffsetMapPos(go_map_offset.Position + pointer - mousePosition, World.boundaryValue - Beyond);
        mousePosition = pointer;
        World.targetMapPos = offset;
        Show(offset);
    }

    /// <summary>Closes a fixed share of the gap every thirtieth of a second, however long the frames are.</summary>
    void MoveToTargetPos()
    {
        var (cur, target) = (World.curMapPos, World.targetMapPos);
        if (cur == target) return;
        var share = 1 - MathF.Pow(1 - Closer, FrameClock.Current.Seconds / ClosePerTick);
        Show(Vector2.Distance(cur, target) > 1 ? Vector2.Lerp(go_map_offset.Position, target, share) : target);
    }

    void Show(Vector2 offset)
    {
        World.curMapPos = offset;
        go_map_offset.Position = offset;
        ShowCityRange();
    }

    /// <summary>What lies outside of the view sleeps.</summary>
    void ShowCityRange()
    {
        if (UiRootMgr.g_Ins.v_UiRoot is not { } root) return;
        var (w, h) = (root.Area.Width * root.CameraSize, root.Area.Height * root.CameraSize);
        var half = new Vector3(root.DesignWidth / 2, root.DesignHeight / 2, 0);
        for (var i = 0; i < ground.Count; i++)
        {
            var p = CameraMgr.g_Ins.WorldPointToUI(ground[i].Position) - half;
            ground.Show(i, p.X > -w - TileHalf && p.X < w - TileHalf && p.Y > -h + TileHalf && p.Y < h + TileHalf);
        }
        foreach (var town in dicTownId_View.Values)
        {
            var p = town.GetCityUIPos(half);
            var seen = p.X > -w + TileHalf && p.X < w - TileHalf && p.Y > -h + TileHalf && p.Y < h - TileHalf;
            if (town.ActiveSelf != seen) town.SetActive(seen);
        }
    }

    // ---- the first login --------------------------------------------------------------------------------------

    static readonly Vector2 pos = new(-990, -995);

    const float LooksFromAbove = 1.5f;

    bool canNear;
    float dua;

    /// <summary>A new player sees the realm from far above first.</summary>
    void ShowFirst()
    {
        Screen<Release_ProgressMediator>()?.ProgressComplete();
        if (Release_GuideMgr.Ins.SpecialStep != EGuideSpecialStep.TownWarReward_Tip_2002070) return;
        MediatorMgr.g_Ins.GetBaseMediator("Release_MenuMediator")?.Close();
        World.targetMapPos = pos;
        UiRootMgr.g_Ins.v_UiRoot!.CameraSize = 1.8f;
        Show(pos);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_FIRST_LOGIN_START);
        Screen<Release_GuideMediator>()?.Wait(true);
        dua = 0;
        BTimerMgr.Ins.AddTimer(_ => canNear = true, LooksFromAbove);
    }

    void NearCamera(float dt)
    {
        if (!canNear || UiRootMgr.g_Ins.v_UiRoot is not { } root) return;
        root.CameraSize = Math.Max(1, root.CameraSize - dua);
        dua += dt * 0.5f;
        if (root.CameraSize > 1) return;
        canNear = false;
        ReadOnlySpan<string> bars = ["Release_MenuMediator", "Release_MainMediator", "Release_MilitaryExploitsMediator", "Release_CurrencyMediator"];
        foreach (var name in bars) MediatorMgr.g_Ins.GetBaseMediator(name)?.Open();
        ShowGoContain(true);
        Release_GuideMgr.Ins.GoOnOnMap();
        EventMgr.g_Ins.RefreshGlobal(EventID.E_FIRST_LOGIN_END);
    }

    // ---- for others -------------------------------------------------------------------------------------------

    /// <summary>Scrolls to a town and points at something there.</summary>
    public void SetMapPos(int cityID, DirectArrowState state) => MSetMapPos(cityID, default, state);

    static Vector2 ClearOfMenu(Vector2 place)
    {
        var clear = 2 * World.minVecCritical - UnderMenu - place;
        return Vector2.Max(Vector2.Min(World.ControlViewCenter(place.X, place.Y), clear), World.boundaryValue - Beyond);
    }

    public void MSetMapPos(int cityID, Vector3 offest, DirectArrowState state)
    {
        if (!m_Init) ledTo = (cityID, state);
        if (!m_Init || !dicTownId_View.TryGetValue(cityID, out var town)) return;
        if (ChoosesFief && state != DirectArrowState.None) EndFiefChoice();
        var place = town.Place + new Vector2(offest.X, offest.Y);
        World.targetMapPos = ClearOfMenu(town.curCityState == RealState.bothBattle ? place + BesideAdvice : place);
        town.ControlDirectArrowShowByState(state);
    }

    /// <summary>Sets out towards a map offset.</summary>
    public void SetMapPos(Vector2 pos)
    {
        go_map_offset.Position = Vector2.Lerp(go_map_offset.Position, pos, 0.02f);
        World.targetMapPos = pos;
    }

    public void SetMapPosOfCountryArena(int camp)
    {
        if (nationArenaTownViewList.Find(arena => arena.arenaCamp == camp) is { } found)
            World.targetMapPos = World.ControlViewCenter(found.Place.X, found.Place.Y);
    }

    public void RefreshAllTown()
    {
        foreach (var town in dicTownId_View.Values) town.RefreshTownUI(town.curCityId);
    }

    int First(params ReadOnlySpan<RealState> states)
    {
        foreach (var town in dicTownId_View.Values) if (states.Contains(town.curCityState)) return town.curCityId;
        return 0;
    }

    public int GetNationAttackCityId() => First(RealState.rebelState, RealState.nationAttackState);
    public int GetNationDefCityId() => First(RealState.nationDefineState);

    readonly List<Release_TownComponent> towns = [];

    /// <summary>A town that the player can take as his fief.</summary>
    public int GetAChoseTownID()
    {
        towns.Clear();
        towns.AddRange(dicTownId_View.Values.Where(static town => town.sp_apply.GetActive() || town.sp_change.GetActive()));
        SortUtil.SortFief(towns);
        return towns is [var first, ..] ? first.curCityId : 0;
    }

    public Vector2 GetAChoseTownPos() => towns is [var first, ..] ? Guidance.GetGoPos(first.sp_apply.Go) : default;
    public Vector2 BtnIntegerRefreshPos => Guidance.GetGoPos(btn_integer_refresh.Go);
    public Vector2 BtnBackToBattlePos => Guidance.GetGoPos(btn_back_war.Go);
    public Vector2 BtnAlliancePos => Guidance.GetGoPos(btn_alliance.Go);
}
