using System.Numerics;
using Game.World;

namespace Game.Alliance;

/// <summary>The whole realm on a small map that moves the great one, how the camps stand to each other, and what the army earns.</summary>
public sealed class Release_AliianceMediator : Release_BaseMediator
{
    const int TOWN_NUM = 81, Great = 2700, Together = 2701, RewardOfOffices = 2704, OfficesWithOwn = 3;
    const int ApartTip = 2709, AlliedTip = 2710, ApartName = 223, AlliedName = 224;
    const float DragEvery = 0.15f, RewardScale = 0.65f, ClickReach = 6, AreaAlpha = 0.4f;
    const string TownIcon = "icon_lm_0001_0", CapitalIcon = "icon_lm_0002_0";
    const string AttackIcon = "icon_lm_0003_0", DefenceIcon = "icon_lm_0004_0", AllianceIcon = "icon_lm_0006_0";
    static readonly Vector2 minificationVec = new(5, 6);

    readonly List<Release_GameObject> goList = [];
    readonly Dictionary<int, Release_ComponentCityRemarkView> dicTownId_View = [];
    readonly Dictionary<int, Release_Sprite> dicTownArean_View = [];

    Release_Label lbl_alliance_state = null!, lbl_number_state = null!, lbl_bigNation_Reward1 = null!, lbl_bigNation_Reward2 = null!;
    Release_Label lbl_txt_tip = null!, lbl_world_level = null!, wei_count = null!, su_count = null!, wu_count = null!, lbl_reward = null!;
    Release_Button btn_bg = null!, btn_slider_bg = null!, btn_reward = null!;
    Release_Sprite sp_bigNation_icon1 = null!, sp_bigNation_icon2 = null!, sp_state_icon = null!, sp_conquer_outline = null!;
    Release_Grid gr_reward_items = null!;

    Vector2 offsetMapVec, minVecCritical, maxVecCritical, mousePosition, pressedAt;
    bool isPressed;

    static Release_WorldData World => Release_WorldData.Ins;
    static Release_WorldMapMediator? Map => Screen<Release_WorldMapMediator>();
    static string Constant(int id) => CurConfigManager.g_Ins.GetCurCurConfigValue(id).Replace("\\n", "\n");

    /// <summary>Where the pointer is among the parts of the small map.</summary>
    Vector2 Pointer => UiRootMgr.g_Ins.v_UiRoot!.Pointer - Guidance.GetGoPos(btn_bg.Go.Parent!);

    public Release_AliianceMediator() => Hear(
        (EventID.E_UPDATE_ARMY_SALARY, _ => UpdateArmySalaryInfo(Release_AllianceData.Ins.m_ArmySalaryVo)),
        (EventID.E_UPDATE_ROLE, _ => RefreshUI()), (EventID.E_UPDATE_ROLE_LEVEL, _ => Release_AllianceData.Ins.SendArmySalary()));

    // ---- building ---------------------------------------------------------------------------------------------

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        foreach (var town in (Release_ConfigManager.g_Ins.GetList<Release_TownConfigVo>() ?? []).Take(TOWN_NUM))
        {
            if (GetCom($"(GameObject){town.id}") is { } place) goList.Add(place);
            if (GetCom($"(Sprite)sp_{town.id}") is Release_Sprite area && !dicTownArean_View.TryAdd(town.id, area)) Log.Error("重复的城池id：" + town.id);
        }
    }

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_reward.SetClickDelegate(static _ => Release_AllianceData.Ins.SendArmySalaryReward());
        foreach (var place in goList)
            if (place.AddItem<Release_ComponentCityRemarkView>() is { } view)
            {
                view.curCityId = BModuleUtil.GetTownIdByName(place.Go.Name);
                dicTownId_View[view.curCityId] = view;
            }
        foreach (var button in (ReadOnlySpan<Release_Button>)[btn_bg, btn_slider_bg]) button.StateColor(false);
        btn_bg.SetPressDownDeleate(BtnClickDown);
        btn_bg.SetPressUpDeleate(BtnClickUp);
        btn_slider_bg.SetPressDownDeleate(DragBtnPressDown);
        btn_slider_bg.SetPressUpDeleate(DragBtnPressUp);
        btn_slider_bg.SetClickDelegate(_ => { if (Vector2.Distance(pressedAt, Pointer) < ClickReach) Close(); });
    }

    protected override void FirstOpen()
    {
        offsetMapVec = btn_bg.Position;
        var (ground, slider) = (btn_bg.GetWidget()!.Size, btn_slider_bg.GetWidget()!.Size);
        (minVecCritical, maxVecCritical) = (offsetMapVec + slider / 2, offsetMapVec + ground - slider / 2);
        BTimerMgr.Ins.AddTimerRepeat(_ => CountTimeCallBack(), DragEvery);
        World.UpdateCityDataPushMsgDelegate += TownsChanged;
        Release_AllianceData.Ins.UpdateAllianceDelegate += () => { if (IsOpen) RefreshUI(); };
    }

    /// <summary>Towns are attacked and fall while he looks at the map.</summary>
    void TownsChanged(List<Release_TownMessageVo> towns)
    {
        if (!IsOpen) return;
        foreach (var town in towns) UpdateTownInfo(town.cityid);
        if (!towns.Exists(static town => town.ContainFieldInfo("camp"))) return;
        RefreshUI();
        Release_AllianceData.Ins.SendArmySalary(); // which counts the towns
    }

    public override void UpdateWin()
    {
        Release_AllianceData.Ins.SendArmySalary();
        foreach (var town in dicTownId_View.Keys) UpdateTownInfo(town);
        RefreshUI();
        sp_conquer_outline.SetActive(false);
    }

    protected override void Destory()
    {
        (isPressed, mousePosition) = (false, default);
        dicTownId_View.Clear();
        dicTownArean_View.Clear();
        goList.Clear();
    }

    // ---- how the camps stand ----------------------------------------------------------------------------------

    void RefreshUI()
    {
        if (!isPressed)
            btn_slider_bg.Position = ControlViewCenter(minVecCritical - World.curMapPos / minificationVec);
        lbl_txt_tip.Text = Constant(AlliedTip);
        if (CurConfigManager.g_Ins.GetCurConfigValue(Great) is > 0 and var target)
        {
            lbl_number_state.Text = $"{World.GetMyTampTown().Count}/{(int)target}";
            sp_state_icon.SetSpriteName("icon_lm_0005_01");
            sp_state_icon.Snap();
            lbl_alliance_state.Text = Text(ApartName);
            lbl_txt_tip.Text = Constant(ApartTip);
        }
        if (Release_AllianceData.Ins.curAlliance_Vo is { state: not 0, allianceCamps: [var one, var other] }) RefreshAllianceState(one, other);
        if (Role is not { } role) return;
        lbl_world_level.Text = Text(1140) + role.worldLevel;
        RefreshAwakeReward(role.officialPosition);
    }

    void RefreshAllianceState(int camp1, int camp2)
    {
        if (CurConfigManager.g_Ins.GetCurConfigValue(Together) is not (> 0 and var needed)) return;
        if (new Release_AllianceVo(1, [camp1, camp2]).RefreshAllianceState() is not (> 0 and var alliance)) return;
        sp_state_icon.Size = new(106, 70);
        sp_state_icon.SetSpriteName(AllianceIcon + (int)alliance);
        lbl_alliance_state.Text = Text(AlliedName + (int)alliance - 1);
        lbl_txt_tip.Text = Constant(AlliedTip);
        var third = 6 - camp1 - camp2;
        lbl_number_state.Text = Role?.camp == third
            ? $"{World.GetTownListByCamp(third).Count}/{World.GetTownVoList().Count - (int)needed}"
            : $"{World.GetTownListByCamp(camp1).Count + World.GetTownListByCamp(camp2).Count}/{(int)needed}";
    }

    /// <summary>What the player gets when his camp has grown so great that the others ally.</summary>
    void RefreshAwakeReward(int officePosition) =>
        RefreshAwakeRewardByID(RewardOfOffices + (officePosition is >= 1 and <= OfficesWithOwn ? officePosition : OfficesWithOwn + 1));

    void RefreshAwakeRewardByID(int configId)
    {
        if (CurConfigManager.g_Ins.GetCurCurConfigValue(configId).Split(';') is not [var first, var second])
        {
            Log.Error("大国崛起的奖励物品超过两个,curcofig表id:" + configId);
            return;
        }
        Show(first, sp_bigNation_icon1, lbl_bigNation_Reward1);
        Show(second, sp_bigNation_icon2, lbl_bigNation_Reward2);

        static void Show(string reward, Release_Sprite icon, Release_Label count)
        {
            if (reward.Split('|') is not [var id, var number, ..]) return;
            if (Row<Release_ItemConfigVo>(GameUtil.IntParse(id)) is not { } item) return;
            icon.SetSpriteName(item.icon);
            count.Text = number;
            icon.Tells(item.id);
            count.Tells(item.id);
        }
    }

    // ---- the small map ----------------------------------------------------------------------------------------

    void UpdateTownInfo(int townId)
    {
        if (!dicTownId_View.TryGetValue(townId, out var view) || !dicTownArean_View.TryGetValue(townId, out var area)) return;
        if (World.GetTown(townId)?.messageVo is not { } town) return;
        var ground = town.camp switch
        {
            1 => Release_Const.blueAreanColor,
            2 => Release_Const.greenAreanColor,
            3 => Release_Const.redAreanColor,
            _ => area.GetSpriteColor(),
        };
        area.SetSpriteColor(ground.Faded(AreaAlpha));
        view.curCityState = World.getCityRealState(Role?.camp ?? 0, town);
        if (view.curCityState == RealState.nationAttackState)
        {
            var icon = view.sp_item_icon;
            view.obj_attack_effect ??= Release_EffectManager.g_Ins.PlayUiEffect("gongjichengchileida", icon.Go, icon.GetWidget(), 0, true);
        }
        else
        {
            view.obj_attack_effect?.Destroy();
            view.obj_attack_effect = null;
        }
        view.sp_item_icon.SetSpriteName(view.curCityState switch
        {
            RealState.attackState or RealState.nationAttackState => AttackIcon + town.camp,
            RealState.nationDefineState => DefenceIcon + town.camp,
            RealState.rebelState or RealState.rebelOtherState => TownIcon + 4,
            _ => (town.towntap == 1 ? CapitalIcon : TownIcon) + town.camp,
        });
    }

    Vector2 ControlViewCenter(Vector2 place) => Vector2.Clamp(place, minVecCritical, maxVecCritical);

    Vector2 OnMap(Vector2 place) => (place - offsetMapVec) * minificationVec is var point ? World.ControlViewCenter(point.X, point.Y) : default;

    void BtnClickDown(Release_Button source) => btn_slider_bg.Position = ControlViewCenter(Pointer);

    void BtnClickUp(Release_Button source)
    {
        if (!IsOpen) return;
        Map?.SetMapPos(OnMap(Pointer));
        Close();
    }

    void DragBtnPressDown(Release_Button source) => (isPressed, mousePosition, pressedAt) = (true, Pointer, Pointer);
    void DragBtnPressUp(Release_Button source) => isPressed = false;

    void CountTimeCallBack()
    {
        if (!IsOpen || !isPressed || Pointer == mousePosition) return;
        var place = ControlViewCenter(btn_slider_bg.Position - (mousePosition - Pointer));
        btn_slider_bg.Position = place;
        Map?.SetMapPos(OnMap(place));
        mousePosition = Pointer;
    }

    // ---- the army's salary ------------------------------------------------------------------------------------

    void UpdateArmySalaryInfo(Release_ArmySalaryRespMessageVo? salary)
    {
        if (salary == null) return;
        ShowCityCount(salary.cityNum1, salary.cityNum2, salary.cityNum3);
        btn_reward.SetEnable(salary.status == 1);
        if (salary.status is 0 or 1) lbl_reward.Text = Text(16);
        else if (salary.status == 2) lbl_reward.Text = Text(15);
        gr_reward_items.ClearItem();
        foreach (var (id, count) in Row<Release_ArmysalaryConfigVo>(salary.csvid)?.RewardsOf(salary, Role?.camp ?? 0) ?? [])
            gr_reward_items.AddItem<Release_ComponentItemView>()?.ShowItem(id, count, RewardScale);
        gr_reward_items.Reposition();
    }

    void ShowCityCount(int pWei, int pSu, int pWu) => (wei_count.Text, su_count.Text, wu_count.Text) = ($"{pWei}", $"{pSu}", $"{pWu}");
}
