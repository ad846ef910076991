using System.Numerics;
using Game.World;

namespace Game.Building;

/// <summary>One building on the city's ground with its name, times and buttons.</summary>
public sealed class Release_ComponentBuildingView : Release_BaseComponentView
{
    static readonly Vector2 function_buttons_center = new(0, 81.7f), function_buttons_right = new(95, 81.7f);

    static readonly int[] s_stateTexts = [411, 412, 413, 414, 415, 417];

    public Release_Button btn_building = null!, btn_extend_board = null!, btn_product = null!, btn_accelerate = null!,
        btn_fast_function = null!, btn_stop = null!, btn_tradeRole = null!, btn_process_event = null!;
    public Release_GameObject go_building_arrow_effect = null!, go_on_building_effect = null!, go_on_building_effect_farm = null!,
        go_on_building_effect_other = null!, go_acclerate_arrow_effect = null!, go_fast_function_arrow_effect = null!, go_building_info = null!,
        go_lvl_bg = null!, go_Trade = null!, go_building_extend_effect = null!, go_building_lvlup_effect = null!, go_building_full_effect = null!,
        go_process_event_arrow_effect = null!, go_building_event_done_effect = null!, go_building_event_begin_effect = null!;
    public Release_Grid grid_function_buttons = null!;
    public Release_Sprite sp_tip = null!, sp_can_build = null!, sp_assistant_icon = null!, sp_speedBuildSliver_bg = null!, sp_role_icon = null!,
        sp_speedBuildSliver_icon = null!, sp_double_sign = null!, sp_reinforce_sign = null!, sp_redpoint_building = null!, process_bar_sprite = null!, sp_direct = null!;
    public Release_Label lbl_product = null!, lbl_hammer_num = null!, lbl_name = null!, lbl_lvl = null!, lbl_time = null!, lbl_stele_count = null!,
        lbl_state = null!, lbl_tradeRole_name = null!, lbl_tradeNum = null!, lbl_double = null!, lbl_build_event_left_time = null!;
    public BCProgressBar pb_time = null!, pb_stele_count = null!, pb_build_event = null!;

    static readonly Color s_resting = new(0.5f, 0.5f, 0.5f);

    public Release_BuildingVo? buildingVo;
    /// <summary>Points at the event's button; the city's screen lets it appear.</summary>
    public Node? buildingEventArrow;
    readonly Dictionary<string, Node?> m_Effects = [];
    float curMultiple = 1;

    static Release_BuildingData City => Release_BuildingData.Ins;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        ReadOnlySpan<Release_GameObject> hidden =
            [btn_product, btn_fast_function, sp_direct, pb_build_event, sp_double_sign, sp_reinforce_sign, lbl_state, go_Trade];
        foreach (var part in hidden) part.SetActive(false);
        panel.SetTexts(("lbl_d_speedSliver", 744), ("lbl_reinforce_m", 1690));
        btn_building.StateColor(false);
        btn_building.GetWidget()!.TouchRect = new(-115, -185, 230, 250); // with its name; a roof reaches far into the lot behind
        ReadOnlySpan<Release_Button> discs = [btn_product, btn_accelerate, btn_fast_function];
        foreach (var disc in discs) disc.GetWidget()!.TouchRect = new(-39, -39, 78, 78);
    }

    public Vector2 BtnFastFunctionPos => Guidance.GetGoPos(btn_fast_function.Go);
    public bool HasHammer => sp_can_build.GetActive() || btn_fast_function.GetActive();
    public Vector2 HammerPos => Guidance.GetGoPos((sp_can_build.GetActive() ? sp_can_build : (Release_GameObject)btn_fast_function).Go);
    public Vector2 BtnExtendPos => Guidance.GetGoPos(btn_extend_board.Go);

    bool IsMarket => buildingVo!.type <= EBuildingType.market_04;
    bool IsFarm => buildingVo!.type is >= EBuildingType.farm_01 and <= EBuildingType.farm_04;

    /// <summary>An effect that is made once and then only shown or hidden.</summary>
    void Show(string effect, Release_GameObject place, Release_Button over, bool shown)
    {
        if (!m_Effects.TryGetValue(effect, out var node))
        {
            if (!shown) return;
            m_Effects[effect] = node = Release_EffectManager.g_Ins.PlayUiEffect(effect, place.Go, over.GetWidget(), 0, true);
        }
        if (node) node!.SetActive(shown);
    }

    public void HideEventArrow()
    {
        if (buildingEventArrow) buildingEventArrow!.SetActive(false);
    }

    public void UpdateInfo()
    {
        if (buildingVo is not { } b) return;
        lbl_name.Text = b.configVo.namec;
        lbl_lvl.Text = b.level > 0 ? b.level.ToString("d2") : "";
        go_lvl_bg.SetActive(b.level > 0);
        lbl_state.Text = Text(s_stateTexts[(int)b.state]);
        ReadOnlySpan<Release_GameObject> hidden = [sp_tip, sp_can_build, btn_fast_function, btn_accelerate, btn_extend_board, pb_stele_count];
        foreach (var part in hidden) part.SetActive(false);
        var waits = City.IsBuildingContainBuildEvent(b.id);
        if (Release_BuildingData.GetBuildEventConfig(b.messageVo) is { } row) process_bar_sprite.SetSpriteName(row.eventicon);
        btn_process_event.SetActive(waits);
        if (!waits) HideEventArrow();

        var works = b.state is EBuildingUIState.building or EBuildingUIState.upgrading;
        go_building_info.SetActive(b.state != EBuildingUIState.empty);
        btn_building.SetActive(b.state != EBuildingUIState.empty);
        btn_accelerate.SetActive(works && !waits);
        pb_time.SetActive(works && !waits);
        go_on_building_effect.SetActive(works);
        ShowUpgradingEffect(works);
        switch (b.state)
        {
            case EBuildingUIState.canBuild or EBuildingUIState.tip:
                btn_building.SetSpriteName(IsFarm ? "ui_zc_0005_00" : "ui_zc_0002_01");
                (b.state == EBuildingUIState.canBuild ? sp_can_build : sp_tip).SetActive(true);
                break;
            case EBuildingUIState.buildComplete when b.type == EBuildingType.pub:
                var share = b.extLevel / (float)Math.Max(1, b.maxExtendLevel);
                btn_extend_board.SetSpriteName(share > 0.66f ? "icon_zc_0004_01" : share > 0.33f ? "icon_zc_0003_01" : "icon_zc_0002_01");
                btn_extend_board.SetActive(!waits);
                break;
            case EBuildingUIState.buildComplete when b is { currentSubConfigVo: Release_BuildingSteleConfigVo stele, messageVo: { } record }:
                pb_stele_count.SetValue(record.product / (float)Math.Max(1, stele.crit_number));
                pb_stele_count.SetActive(!waits);
                btn_building.GetWidget()!.TakeTouches(pb_stele_count.GetWidget()!);
                lbl_stele_count.Text = Text(416) + record.product + "/" + stele.crit_number;
                break;
        }
        ChangeBuildingBtnIcon(waits);
        RefreshProduct();
        UpdateTime();
    }

    public void UpdateAccelerateHammerUI()
    {
        if (buildingVo?.messageVo is not { } record) return;
        var tool = AccelerateSelectUseTool.Ins.GetApplayAccelerate(record.finishConstructRemainTime);
        btn_accelerate.SetSpriteName(tool.PictureName);
        lbl_hammer_num.Text = tool.ItemNumToString;
    }

    void ShowUpgradingEffect(bool active)
    {
        active &= !City.IsShowBuildingEventEffect(buildingVo!);
        Show(IsFarm ? "nongtiandonghua" : "jianzhudonghua", IsFarm ? go_on_building_effect_farm : go_on_building_effect_other, btn_building, active);
        ShowHammerEffect(active);
    }

    void ShowHammerEffect(bool active) => Show("jiasuchui_tishi", btn_accelerate, btn_accelerate, active);

    void ShowFullProductEffect(bool active)
    {
        if (!IsMarket && !IsFarm) return;
        var effect = IsMarket ? "shichangfengshou" : "liangshifengshou";
        Show(effect, go_building_full_effect, btn_building, active && !City.IsShowBuildingEventEffect(buildingVo!));
    }

    void ChangeBuildingBtnIcon(bool waits)
    {
        if (buildingVo!.state is not (EBuildingUIState.building or EBuildingUIState.buildComplete or EBuildingUIState.upgrading)) return;
        if (waits && Release_BuildingData.GetBuildingIconInEvent(buildingVo) is { Length: > 0 } own) btn_building.SetSpriteName(own);
        else RefreshBuildingIcon(buildingVo.GetProduct(1));
    }

    void RefreshBuildingIcon(int made) => btn_building.SetSpriteName(Picture(made));

    /// <summary>Markets and farms show how full they are.</summary>
    string Picture(int made)
    {
        if (!IsMarket && !IsFarm) return buildingVo!.configVo.icon;
        var room = buildingVo!.messageVo?.productUpperLimit ?? 0;
        return (IsMarket ? "ui_zc_0004_0" : "ui_zc_0005_0") + (made < 1 || made < room * 0.05f ? 1 : made >= room ? 3 : 2);
    }

    public void RefreshProduct()
    {
        if (buildingVo is not { } b) return;
        var made = b.GetStored(curMultiple);
        var room = b.messageVo?.productUpperLimit ?? 0;
        var full = made >= 1 && made >= room;
        lbl_product.Text = made.ToString();
        btn_product.SetActive(made >= 1);
        if (made >= 1)
        {
            var icon = IsMarket ? full ? "icon_dj_0002_02" : "icon_dj_0002_01"
                : IsFarm ? full ? "icon_dj_0003_02" : "icon_dj_0003_01"
                : b.type == EBuildingType.army ? "icon_dj_0021_01" : "";
            if (icon != "") btn_product.SetSpriteName(icon);
            btn_product.SetSpriteColor(b.IsStoreFull ? s_resting : Color.White);
            if (!City.IsBuildingContainBuildEvent(b.id) && b.state == EBuildingUIState.buildComplete) RefreshBuildingIcon(made);
        }
        ShowFullProductEffect(full);
        grid_function_buttons.Reposition();
    }

    // ---- once a second ----------------------------------------------------------------------------------------

    public void UpdateTime()
    {
        if (buildingVo is not { messageVo: { } record } b) return;
        UpdateBuildingProgress(b, record);
        UpdateBuildingEventProgress(b, record);
        UpdateBuildingEventDoneEffect(b);
        if (b.type == EBuildingType.inn) RefreshTradeRoleUI();
        sp_redpoint_building.SetActive(b.type == EBuildingType.military && Release_BuildingTechnologyData.Ins.CanLearn);
    }

    void UpdateBuildingProgress(Release_BuildingVo b, Release_BuildingMessageVo record)
    {
        if (b.state is not (EBuildingUIState.building or EBuildingUIState.upgrading)) return;
        sp_assistant_icon.SetActive(record.isAuto);
        lbl_time.Text = GameUtil.GetTimeString((int)record.finishConstructRemainTime + 1);
        if (b.nextSubConfigVo is { time: > 0 } next) pb_time.SetValue(1 - record.finishConstructRemainTime / next.time);
        UpdateAccelerateHammerUI(); // the less is left, the smaller the hammer that a click takes
        ShowUpgradingEffect(true); // what has happened at the building may have ended meanwhile
    }

    void UpdateBuildingEventProgress(Release_BuildingVo b, Release_BuildingMessageVo record)
    {
        var waits = City.IsBuildingContainBuildEvent(b.id);
        pb_build_event.SetActive(waits);
        sp_direct.SetActive(waits && b.buildEventConfigVo!.eventview is 1 or 2);
        if (waits)
        {
            var row = b.buildEventConfigVo!;
            var left = Release_WorldData.Ins.GetDeltaTime(record.triggerEventTime.AddSeconds(row.eventtime));
            lbl_build_event_left_time.Text = GameUtil.GetTimeString(left);
            pb_build_event.SetValue(left / (float)row.eventtime);
            sp_direct.SetSpriteName("ui_ty_0055_0" + row.eventview);
        }
        if (Release_BuildingData.GetBuildingEventBeginEffect(b) is not { Length: > 0 } begin) return;
        Show(begin, go_building_event_begin_effect, btn_building, waits);
        Release_BuildingData.SetBeginEventEffectPosition(begin, go_building_event_begin_effect.Go);
    }

    void UpdateBuildingEventDoneEffect(Release_BuildingVo b)
    {
        if (Release_BuildingData.GetBuildingEventDoneEffect(b) is not { Length: > 0 } done) return;
        Show(done, go_building_event_done_effect, btn_building, Release_BuildingData.IsShowBuildingDoneEventEffect(b));
        Release_BuildingData.SetDoneEventEffectPosition(done, go_building_event_done_effect.Go);
    }

    // ---- the inn's trade --------------------------------------------------------------------------------------

    public void RefreshTradeRoleUI()
    {
        var queue = Release_TradeData.Ins.myTradeQueueMessageVo;
        var shown = queue.size >= 1 || queue.endTime > TimeSystemMgr.g_Ins.ServerTime;
        ShowTrade(shown);
        if (!shown) return;
        lbl_tradeRole_name.Text = $"{queue.curlevel}.{queue.curName}";
        sp_role_icon.SetSpriteName("pic_ty_0003_0" + queue.imageid);
        sp_speedBuildSliver_bg.SetActive(queue.isTrading);
        sp_speedBuildSliver_icon.SetActive(queue.isTrading);
        UpdateInnBuildingTradeRoleTime();
    }

    void ShowTrade(bool show)
    {
        if (buildingVo is not { messageVo: not null } b) return;
        go_Trade.SetActive(show && !City.IsBuildingContainBuildEvent(b.id));
        grid_function_buttons.Position = show && b.type == EBuildingType.inn ? function_buttons_right : function_buttons_center;
    }

    void UpdateInnBuildingTradeRoleTime()
    {
        var queue = Release_TradeData.Ins.myTradeQueueMessageVo;
        if (queue.isTrading)
            lbl_tradeNum.Text = Release_Const.GetColorString(GameUtil.GetTimeStringFilterHour(Release_WorldData.Ins.GetDeltaTime(queue.endTime)), "fdc500");
        else RefreshTradeQueueUI();
    }

    void RefreshTradeQueueUI()
    {
        if (buildingVo?.currentSubConfigVo is Release_BuildingInnConfigVo inn)
            lbl_tradeNum.Text = Release_Const.GetColorString(Release_TradeData.Ins.myTradeQueueMessageVo.size.ToString(), "fdc500") + "/"
                + Release_Const.GetColorString((inn.limit + Release_BuildingTechnologyData.Ins.TradeLimitAdd).ToString(), "bebeb7");
    }

    /// <summary>While merchants travel, markets yield faster.</summary>
    public void RefreshSliverSpeedUp()
    {
        var queue = Release_TradeData.Ins.myTradeQueueMessageVo;
        Show("yinbijiasuhuoqu", btn_product, btn_product, queue.size > 0 && queue.endTime >= TimeSystemMgr.g_Ins.ServerTime);
    }

    // ---- activities -------------------------------------------------------------------------------------------

    public void ShowBuildDoubleSign(bool show, float param)
    {
        sp_double_sign.SetActive(show);
        if (show) lbl_double.Text = Text(1689, param);
        if (curMultiple == param) return;
        curMultiple = param;
        RefreshProduct();
    }

    public void ShowBuildReinfroceSign(bool show) => sp_reinforce_sign.SetActive(show);
}
