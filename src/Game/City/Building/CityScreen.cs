using System.Collections;
using System.Numerics;
using Game.Activity;
using Game.Assistant;
using Game.Fight;
using Game.Guide;
using Game.Home;
using Game.World;

namespace Game.Building;

/// <summary>The player's city: a ground larger than the screen, to be dragged, with a view on each building's lot.</summary>
public sealed partial class Release_BuildingMediator : Release_BaseMediator
{
    const int c_BgCount = 48, REFRESH_PRODUCT_INTERVAL = 5, ActivityDouble = 45, ActivityForging = 50;
    const float Glide = 20, DoubleClick = 0.5f, Admire = 6;

    /// <summary>So far below the middle of the picture a building's buttons aren't covered by those of the menu.</summary>
    static readonly Vector2 s_belowMenu = new(0, 90);

    readonly Vector2 mapSize = new(4096, 2640);
    readonly GroundTiles ground = new();
    readonly Dictionary<int, Release_ComponentBuildingView> dicBuildingId_View = [];

    Release_Button btn_bg = null!;
    Release_GameObject go_map_offset = null!, go_aspect_ratios = null!;
    Vector2 viewSize, mapOffset, glidesTo, mousePosition;
    float mapScale = 1;
    bool isPressed, m_InitBuild;
    int refreshProductTimer, m_TempBuildingId;
    Action? m_TempCallback;
    Tween? focusTweener;
    double sentAt = double.NegativeInfinity, builtAt = double.NegativeInfinity;

    /// <summary>The press has stopped the gliding city: it was meant for what had stood there.</summary>
    bool caught;

    public Release_BuildingMediator() => Hear(
        (EventID.E_UPDATE_ITEM, _ => UpdateItem(Release_ItemData.g_Ins.GetTempItemID())),
        (EventID.E_UPDATE_ROLE_LEVEL, _ => UpdateRoleLevel()),
        (EventID.E_UPDATE_DOUBLE_ACTIVITY, _ => UpdateDoubleActivityBuildIcon(Release_DBOActivityData.Ins.GetTempDoubleActivity)));

    static Release_BuildingData City => Release_BuildingData.Ins;

    protected override void GetCom()
    {
        btn_bg = Com<Release_Button>("btn_bg");
        go_aspect_ratios = Com<Release_GameObject>("go_aspect_ratios");
        go_map_offset = Com<Release_GameObject>("go_map_offset");
        for (var i = 0; i < c_BgCount; i++) ground.Add(Com<Release_Texture>("tx_bg" + i));
    }

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        btn_bg.StateColor(false);
        btn_bg.MuteClick();
        DragWith(btn_bg);
        Screen<Release_ProgressMediator>()?.StartProgress(Release_Language.PreloadBuilding, null);
        CoroutineHelper.StartCoroutine(CreateBuild());
        ground.Load("build/build");
    }

    /// <summary>One building a frame behind the loading screen, so that no frame stalls.</summary>
    IEnumerator CreateBuild()
    {
        var rows = Release_ConfigManager.g_Ins.GetList<Release_BuildingConfigVo>() ?? [];
        for (var i = 0; i < rows.Count; i++)
        {
            if (!go_map_offset.Go) yield break; // the game restarts
            if (GetCom("(GameObject)go_building_" + (i + 1))?.AddItem<Release_ComponentBuildingView>() is { } view) Bind(view, rows[i].id);
            yield return null;
            Screen<Release_ProgressMediator>()?.SetProgressBarValue((i + 1f) / rows.Count);
        }
        if (!go_map_offset.Go || rows.Count == 0) yield break;
        City.updateBuildingDelegate += UpdateBuildingInfo;
        City.buildingLevelUpDelegate += BuildingLevelUpSuccess;
        Release_TradeData.Ins.updateTradeQueueDelegate += RefreshInnBuildingTradeRoleUI;
        SetMapScale(0.75f);
        FocusPositionByBuildId(m_TempBuildingId > 0 && m_TempCallback == null ? m_TempBuildingId : (int)EBuildingType.farm_01);
        Ready();
    }

    void Bind(Release_ComponentBuildingView view, int id)
    {
        dicBuildingId_View[id] = view;
        view.buildingVo = City.GetBuilding(id);
        DragWith(view.btn_building);
        view.btn_building.SetClickDelegate(_ => { if (!caught) BuildingBtnClick(id); });
        view.btn_product.SetClickDelegate(_ => ProductBtnClick(id));
        view.btn_accelerate.SetClickDelegate(_ => AccelerateBtnClick(id));
        view.btn_fast_function.SetClickDelegate(_ => FastFunctionBtnClick(id));
        view.btn_extend_board.SetClickDelegate(_ => ExtendBoardBtnClick(id));
        view.btn_stop.SetClickDelegate(_ => StopBtnClick(id));
        view.btn_tradeRole.SetClickDelegate(_ => BtnClickTradeRole());
        view.btn_process_event.SetClickDelegate(_ => ProcessEventBtnClick(id));
    }

    void Ready()
    {
        m_InitBuild = true;
        RefreshAll();
        Screen<Release_ProgressMediator>()?.ProgressComplete();
        if (m_TempCallback != null) FocusPosition(m_TempBuildingId, m_TempCallback, true);
        (m_TempBuildingId, m_TempCallback) = (0, null);
    }

    protected override void FirstOpen()
    {
        (refreshProductTimer, mapScale, mapOffset, isPressed, focusTweener) = (0, 1, default, false, null);
        var adapter = Screen<Release_AdapterScreenMediator>()!;
        go_aspect_ratios.Position = -adapter.GetAspectRatiosCentre();
        viewSize = adapter.GetAspectRatios();
        BTimerMgr.Ins.AddTimerRepeat(_ => UpdateTime(), 1);
    }

    public override void Open()
    {
        base.Open();
        if (m_InitBuild) RefreshAll();
        if (!MediatorMgr.g_Ins.IsScreenOpen("Release_ThreeKindomsWarMediator")) Screen<Release_CurrencyMediator>()?.Open();
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        (m_TempBuildingId, m_TempCallback, isPressed) = (0, null, false);
    }

    protected override void Destory()
    {
        City.buildingLevelUpDelegate -= BuildingLevelUpSuccess;
        dicBuildingId_View.Clear();
        ground.Clear();
        m_InitBuild = false;
    }

    // ---- moving -----------------------------------------------------------------------------------------------

    void DragWith(Release_Button button)
    {
        button.SetPressDownDeleate(DragBtnPressDown);
        button.SetPressUpDeleate(DragBtnPressUp);
    }

    void DragBtnPressDown(Release_Button source)
    {
        caught = false;
        if (Release_GuideMgr.Ins.IsPointing) return;
        caught = focusTweener is { Finished: false } && Vector2.Distance(mapOffset, glidesTo) > Glide; // its last steps are hardly seen
        focusTweener?.Stop();
        (isPressed, mousePosition) = (true, UiRootMgr.g_Ins.v_UiRoot!.Pointer);
    }

    void DragBtnPressUp(Release_Button source) => isPressed = false;

    public override void Update(float deltaTime)
    {
        if (!m_InitBuild || !isPressed) return;
        var pointer = UiRootMgr.g_Ins.v_UiRoot!.Pointer;
        if (pointer == mousePosition) return;
        MoveTo(mapOffset + mousePosition - pointer);
        mousePosition = pointer;
    }

    void MoveTo(Vector2 offset)
    {
        mapOffset = Release_MapManager.CorrectMapOffset(offset, mapSize * mapScale, viewSize);
        go_map_offset.Position = -mapOffset;
        ShowBgRang();
    }

    /// <summary>Tiles out of sight sleep.</summary>
    void ShowBgRang()
    {
        const int ahead = 256;
        for (var i = 0; i < ground.Count; i++)
        {
            var corner = new Vector2(i % 8 * 512, mapSize.Y - i / 8 * 512) * mapScale - mapOffset; // upper left
            var size = 512 * mapScale;
            ground.Show(i, corner.X < viewSize.X + ahead && corner.X + size > -ahead && corner.Y > -ahead && corner.Y - size < viewSize.Y + ahead);
        }
    }

    public void SetMapScale(float scale)
    {
        if (!isInit) return;
        mapScale = scale;
        go_map_offset.Go.LocalScale = new(scale);
    }

    public float GetMapScale() => mapScale;

    public Vector2 GetBuildingPosition(int buildingId) =>
        isInit && dicBuildingId_View.GetValueOrDefault(buildingId)?.go?.Parent is { } lot ? new(lot.LocalPosition.X, lot.LocalPosition.Y) : default;

    /// <summary>Leads the player into his city, to one building or its lot.</summary>
    public static void GoTo(EBuildingType building)
    {
        MediatorMgr.g_Ins.CloseAllMediator(); // what led here would hide it
        MediatorMgr.g_Ins.OpenBuilding();
        Screen<Release_BuildingMediator>()?.SendTo((int)building);
    }

    /// <summary>What he has chosen comes before what the adviser would show him.</summary>
    public void SendTo(int building)
    {
        sentAt = FrameClock.Current.RealTime;
        FocusPosition(building, null, true);
    }

    /// <summary>Brings a building to the middle. A city that is still being set up begins there, or glides there when something is to follow.</summary>
    public void FocusPosition(int buildingId, Action? callback, bool smooth)
    {
        if (m_InitBuild) FocusPosition(GetBuildingPosition(buildingId), callback, smooth);
        else (m_TempBuildingId, m_TempCallback) = (buildingId, callback);
    }

    public void FocusPosition(Vector2 focusPosition, Action? callback, bool smooth)
    {
        if (!isInit) return;
        focusTweener?.Stop();
        glidesTo = Release_MapManager.CorrectMapOffset(focusPosition * mapScale - (viewSize / 2 - s_belowMenu), mapSize * mapScale, viewSize);
        if (smooth && Vector2.Distance(mapOffset, glidesTo) > Glide)
            focusTweener = Stage.Current.Tweens.Start(mapOffset, glidesTo, 1, MoveTo).Ease(Ease.SineInOut).Then(callback);
        else
        {
            MoveTo(glidesTo);
            callback?.Invoke();
        }
    }

    public void FocusPositionByBuildId(int buildingId) => FocusPosition(GetBuildingPosition(buildingId), null, false);

    public void TweenScale(int buildingId) => TweenScale(GetBuildingPosition(buildingId), 0.35f, 0.75f, 3);

    public void TweenScale(Vector2 focusPosition, float from, float to, float duration)
    {
        if (!isInit) return;
        focusTweener?.Stop();
        focusTweener = Stage.Current.Tweens.Start(from, to, duration, scale =>
        {
            SetMapScale(scale);
            MoveTo(focusPosition * scale - viewSize / 2);
        }).Ease(Ease.SineInOut);
    }

    // ---- showing ----------------------------------------------------------------------------------------------

    void RefreshAll()
    {
        RefreshBuildingInfo();
        RefreshFastFunction();
        RefreshProduct();
        RefreshInnBuildingTradeRoleUI();
        UpdateDoubleActivityBuildIcon(ActivityDouble);
        UpdateDoubleActivityBuildIcon(ActivityForging);
    }

    /// <summary>Signs on the buildings that an activity favours.</summary>
    void UpdateDoubleActivityBuildIcon(int type)
    {
        var activity = Release_DBOActivityData.Ins.GetActivityByActType((ActivityType)type)?.messageVo;
        var factors = activity?.param2.Trim().Split(';') ?? [];
        foreach (var (id, view) in dicBuildingId_View)
            if (type == ActivityForging) view.ShowBuildReinfroceSign(activity != null && id == (int)EBuildingType.forging);
            else if (type == ActivityDouble)
            {
                var place = activity?.GetParam1List.IndexOf(id) ?? -1;
                view.ShowBuildDoubleSign(place >= 0, place >= 0 && place < factors.Length ? GameUtil.FloatParse(factors[place]) : 1);
            }
    }

    public void RefreshBuildingInfo()
    {
        foreach (var (id, view) in dicBuildingId_View)
        {
            view.buildingVo = City.GetBuilding(id);
            view.buildingVo?.UpdateInfo();
            view.UpdateInfo();
        }
    }

    void RefreshProduct()
    {
        foreach (var view in dicBuildingId_View.Values) view.RefreshProduct();
    }

    void RefreshInnBuildingTradeRoleUI()
    {
        dicBuildingId_View.GetValueOrDefault((int)EBuildingType.inn)?.RefreshTradeRoleUI();
        for (var market = 1; market <= 4; market++) dicBuildingId_View.GetValueOrDefault(market)?.RefreshSliverSpeedUp();
    }

    void RefreshFastFunction()
    {
        var free = !City.AreBuildersBusy;
        foreach (var view in dicBuildingId_View.Values)
        {
            if (view.buildingVo is not { messageVo: not null } building) continue;
            var sprite = building.CanExtend() ? "icon_zc_0008_01" : free && building.CanLevelUp() ? "icon_zc_0007_01" : "";
            if (sprite != "") view.btn_fast_function.SetSpriteName(sprite);
            view.btn_fast_function.SetActive(sprite != "" && !City.IsBuildingContainBuildEvent(building.id));
            view.grid_function_buttons.Reposition();
        }
    }

    void UpdateItem(int item)
    {
        if (item is not (ESpeedUpType.LowHammer or ESpeedUpType.InHammer or ESpeedUpType.HighHammer)) return;
        foreach (var view in dicBuildingId_View.Values)
            if (view.buildingVo is { state: EBuildingUIState.building or EBuildingUIState.upgrading }) view.UpdateInfo();
    }

    void UpdateRoleLevel()
    {
        RefreshBuildingInfo();
        RefreshFastFunction();
    }

    void UpdateBuildingInfo(int buildingId)
    {
        dicBuildingId_View.GetValueOrDefault(buildingId)?.UpdateInfo();
        RefreshFastFunction();
    }

    void BuildingLevelUpSuccess(int buildingId)
    {
        SoundManager.g_Ins.sePlayer.PlaySE("ui_jianzaojieshu");
        PlayOn(buildingId, "jianzhushengji_01", v => v.go_building_lvlup_effect);
    }

    public void BuildingExtendSuccess(int buildingId)
    {
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_building_build_start); // hammers are seen
        PlayOn(buildingId, "jianzhukuojian_02", v => v.go_building_extend_effect);
        if (City.GetBuilding(buildingId) is { } building && Release_BuildingInfoMediator.Effect(building.configVo.technologyList, building.extLevel - 1) is { } gain)
            MediatorMgr.g_Ins.OpenTipsMediator(gain);
    }

    void PlayOn(int buildingId, string effect, Func<Release_ComponentBuildingView, Release_GameObject> place)
    {
        if (dicBuildingId_View.GetValueOrDefault(buildingId) is { } view)
            Release_EffectManager.g_Ins.PlayUiEffect(effect, place(view).Go, view.btn_building.GetWidget(), 2, true);
    }

    /// <summary>Points at what to do with a building.</summary>
    public void ShowArrowEffect(int buildingId)
    {
        foreach (var other in dicBuildingId_View.Values) other.HideEventArrow();
        if (dicBuildingId_View.GetValueOrDefault(buildingId) is not { buildingVo: { } building } view) return;
        if (City.IsBuildingContainBuildEvent(buildingId))
        {
            view.buildingEventArrow = Point(view.go_process_event_arrow_effect, view.btn_process_event, 5);
            return;
        }
        Point(building.state == EBuildingUIState.canBuild ? view.go_building_arrow_effect
            : building.CanLevelUp() ? view.go_fast_function_arrow_effect : view.go_acclerate_arrow_effect, view.btn_fast_function, 3);

        static Node? Point(Release_GameObject place, Release_Button at, float seconds) =>
            Release_EffectManager.g_Ins.PlayUiEffect("jiantou", place.Go, at.GetWidget(), seconds, true);
    }

    // ---- where things are, for walkthroughs -------------------------------------------------------------------

    public bool GetBuildingState() => m_InitBuild;
    public bool IsBtnFastFunctionActive(int buildID) => dicBuildingId_View.GetValueOrDefault(buildID)?.btn_fast_function.GetActive() == true;
    public Vector2 GetBtnFastFunctionPos(int buildID) => dicBuildingId_View.GetValueOrDefault(buildID)?.BtnFastFunctionPos ?? default;
    public bool HasHammer(int buildID) => dicBuildingId_View.GetValueOrDefault(buildID)?.HasHammer == true;
    public Vector2 GetHammerPos(int buildID) => dicBuildingId_View.GetValueOrDefault(buildID)?.HammerPos ?? default;
    public Vector2 GetTavernExtendPos() => dicBuildingId_View.GetValueOrDefault((int)EBuildingType.pub)?.BtnExtendPos ?? default;
    public Vector2 GetBuildPos(int buildID) => dicBuildingId_View.GetValueOrDefault(buildID)?.go is { } view ? Guidance.GetGoPos(view) : default;
    public Vector2 GetBtnBuildingPos(int buildID) =>
        dicBuildingId_View.GetValueOrDefault(buildID)?.go is { } view ? UiRootMgr.g_Ins.GetTrasnsPosByUiRoot(view.Position) : default;

    /// <summary>He has pressed nothing since he was sent to one of his lots, however he moves the mouse.</summary>
    bool IsSent => UiRootMgr.g_Ins.v_UiRoot?.PressedAt < sentAt + DoubleClick;

    /// <summary>He is on his way to something that he wants to settle, an arrow shows it to him, or what he has waited for has just been built.</summary>
    bool IsLed => IsSent || FrameClock.Current.RealTime - builtAt < Admire || focusTweener is { Finished: false }
        || dicBuildingId_View.Values.Any(static view => view.buildingEventArrow is { ActiveInHierarchy: true });

    void UpdateTime()
    {
        if (!IsOpen || !m_InitBuild) return;
        if (City.AreBuildersBusy) builtAt = FrameClock.Current.RealTime;
        if (MediatorMgr.g_Ins.Top() == this && MediatorMgr.IsPause && !IsLed) BTriggerGuideMgr.Ins.CheckStores();
        foreach (var (id, view) in dicBuildingId_View)
            if (view.btn_process_event.GetActive() && !City.IsBuildingContainBuildEvent(id)) UpdateBuildingInfo(id); // the event's time has run out
            else view.UpdateTime();
        if (++refreshProductTimer < REFRESH_PRODUCT_INTERVAL) return;
        refreshProductTimer = 0;
        RefreshProduct();
    }
}
