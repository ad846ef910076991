using System.Globalization;
using System.Numerics;
using Game.Assistant;
using Game.Fight;
using Game.General;
using Game.Guide;
using Game.MonthCard;

namespace Game.Home;

/// <summary>Who the player is and what he commands; it stays above map, city and battle. Notices for him stand in a row below.</summary>
public sealed partial class Release_MainMediator : Release_BaseMediator
{
    const float FullRate = 1, LowRate = 0.2f, RateWithoutRedPoint = 1.3f;

    Release_Sprite sp_player_camp = null!, sp_player_exp_fg = null!, sp_arena_redPoint = null!;
    Release_Label lbl_player_name = null!, lbl_player_exp = null!, lbl_player_vip = null!,
        lbl_player_level = null!, lbl_fighting = null!, lbl_arena_exp_rate = null!;
    BCProgressBar pb_player_exp = null!;
    Release_Button btn_player_portrait = null!, btn_player_vip = null!, btn_arena = null!;
    Release_GameObject go_player_vip = null!, go_fighting = null!;
    Release_Grid grid_function = null!;
    /// <summary>The last one that the trial was looked at for.</summary>
    int trialLevel;

    public readonly MianLeftBottomView mianLeftBottomView = new();
    Release_ComponentGeneralSupplyView? generalSupplyView;
    bool arenaWanted = true;

    public Release_MainMediator() => Hear(
        (EventID.E_PROGRESS_SHOW, _ => mianLeftBottomView.OnDestoryMilitaryPledgeEffect()),
        (EventID.E_UPDATE_ROLE, OnUpdateRole), (EventID.E_UPDATE_ROLE_LEVEL, OnUpdateRoleLevel),
        (EventID.E_ROLE_LEVEL_CHANGE, _ => RefreshWorldLevelExp()),
        (EventID.E_UPDATE_TEAM_FIGHTING, _ => RefreshFighting()), (EventID.E_ROBBED_GENERAL, _ => CheckRobbedGeneral()),
        (EventID.E_ADD_GENERAL, _ => ForgetRobbed()), (EventID.E_UPDATE_GENERAL_LIST, _ => ForgetRobbed()));

    public Vector2 BtnFriendsPos => Guidance.GetGoPos(mianLeftBottomView.btn_friends.Go);
    public Vector2 BtnMilitaryPledgePos => Guidance.GetGoPos(mianLeftBottomView.btn_military_pledge.Go);
    public Vector2 BtnArena => Guidance.GetGoPos(btn_arena.Go);
    public Vector2 BtnSupply => generalSupplyView?.panel?.GetCom("(Button)btn_general_supply") is { } button ? Guidance.GetGoPos(button.Go) : default;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        btn_world_level_exp.SetActive(false);
    }

    // ---- life -------------------------------------------------------------------------------------------------

    protected override void Init()
    {
        mianLeftBottomView.Init(mRelease_Panel!);
        base.Init();
        SetMaskActive(false);
        generalSupplyView = grid_function.AddItem<Release_ComponentGeneralSupplyView>();
        if (generalSupplyView != null) generalSupplyView.generalSupplyStartDelegate = generalSupplyView.generalSupplyCompleteDelegate = RepositionGrid;
        InitNotices();
        Release_EffectManager.g_Ins.PlayUiEffect("zhanli", lbl_fighting.Go, lbl_fighting.GetWidget(), 0, false);
        btn_player_portrait.SetClickDelegate(_ =>
        {
            if (Release_GuideMgr.Ins.isGuideComplete) OpenPlayerInfo();
        });
        btn_player_vip.SetClickDelegate(static _ =>
        {
            if (Release_GuideMgr.Ins.isGuideComplete) Recharge.Release_RechargeMediator.OpenPrivileges();
        });
        btn_arena.SetClickDelegate(ClickArena);
        go_player_vip.SetActive(!AppSetting.v_IsCloseRecharge);
    }

    protected override void FirstOpen()
    {
        mianLeftBottomView.FirstOpen();
        ForgetNotices();
        RecallSigns();
        RefreshArenaRedPoint();
        Release_GeneralData.Ins.UpdateTeamFighting(false);
        RefreshFighting();
        RefreshRole();
        RecallUnlocked();
        Release_RoleData.Ins.TellLevel();
        Flag.Release_FlagData.Ins.RecallRaised();
        ForgetRobbed();
        CheckGuideComplete();
        Building.Release_BuildingData.Ins.updateBuildingDelegate += ForgetBuilt;
        Release_MonthCardData.Ins.updateMonthCardDelegate += RefreshProMonthCardUI;
        RefreshProMonthCardUI(TrialCard);
        BTimerMgr.Ins.AddTimerRepeat(_ => Tick(), 1);
    }

    public override void Open()
    {
        base.Open();
        generalSupplyView?.OpenView();
        RefreshWorldLevelExp();
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        generalSupplyView?.CloseView();
    }

    protected override void Destory()
    {
        base.Destory();
        sysNewViews.Clear();
        (unlockGeneralRare, trialLevel) = (ERare.bai, 0);
    }

    void OnUpdateRole(string text)
    {
        RefreshRole();
        RefreshArenaRedPoint();
    }

    void OnUpdateRoleLevel(string text)
    {
        CheckMonthCardLevel();
        RefreshWorldLevelExp();
        mianLeftBottomView.UpdateRoleLevel();
        if (!MediatorMgr.g_Ins.IsScreenOpen("Release_MenuMediator")) Assistant.BSystemOpenMgr.Ins.CheckSystemOpen(); // in battle; elsewhere the menu does it
    }

    void Tick()
    {
        if (!IsOpen) return;
        generalSupplyView?.UpdateData();
        BTriggerGuideMgr.Ins.CheckBuBingGuide();
        RefreshMonthCardTime();
        mianLeftBottomView.CheckMilitaryPledgeIsOpen(1);
        mianLeftBottomView.RefreshFriendRecourse();
    }

    // ---- the role ---------------------------------------------------------------------------------------------

    void RefreshRole()
    {
        if (Role is not { } role) return;
        lbl_player_name.Text = role.rolename;
        btn_player_portrait.SetSpriteName("pic_ty_0003_0" + role.imageId);
        sp_player_camp.SetActive(role.camp != 0);
        sp_player_camp.SetSpriteName("word_ty_0001_0" + role.camp);
        lbl_player_vip.Text = role.vipLevel.ToString();
        lbl_player_level.Text = role.level.ToString();
        RefreshExperience(role);
        RefreshArena(role);
    }

    void RefreshExperience(Release_RoleMessageVo role)
    {
        sp_player_exp_fg.SetSpriteName(ByRate(role.expRate, "ui_zjm_0001_01", "ui_zjm_0002_01", "ui_zjm_0003_01"));
        if (Row<Release_PlayersLevelConfigVo>(role.level + 1) is not { } next)
        {
            lbl_player_exp.Text = Text(312);
            pb_player_exp.SetValue(1);
        }
        else if (next.exp == 0) pb_player_exp.SetValue(0);
        else
        {
            lbl_player_exp.Text = $"{Release_Language.GetBigValueString(role.exp)}/{Release_Language.GetBigValueString(next.exp)}";
            pb_player_exp.SetValue((float)role.exp / next.exp);
        }
    }

    static T ByRate<T>(float rate, T high, T middle, T low) => rate >= FullRate ? high : rate > LowRate ? middle : low;

    void RefreshArena(Release_RoleMessageVo role)
    {
        ShowArena();
        if (!btn_arena.GetActive()) return;
        lbl_arena_exp_rate.Text = (role.expRate * 100).ToString("G7", CultureInfo.InvariantCulture) + "%";
        btn_arena.SetSpriteName(ByRate(role.expRate, "icon_zjm_0005_01", "icon_zjm_0006_01", "icon_zjm_0007_01"));
        lbl_arena_exp_rate.uiLabel.SetGradient(Release_Const.GetColor("feffce"), Release_Const.GetColor(ByRate(role.expRate, "81b866", "b2935e", "627b7a")));
    }

    /// <summary>The map may ask for its room, but nobody brings the button before its level.</summary>
    void ShowArena() =>
        btn_arena.SetActive(arenaWanted && Release_GuideMgr.Ins.isGuideComplete && Role?.level >= CurConfigManager.g_Ins.ArenaExpRateOpenPlayerLevel);

    void RefreshArenaRedPoint()
    {
        if (!isNoOpen) sp_arena_redPoint.SetActive(Role is { expRate: < RateWithoutRedPoint });
    }

    void RefreshFighting()
    {
        var fighting = Release_GeneralData.Ins.teamFighting;
        go_fighting.SetActive(fighting >= 1);
        lbl_fighting.Text = fighting.ToString();
    }

    // ---- what others ask of the panel -------------------------------------------------------------------------

    /// <summary>The level rose where its own screen would disturb.</summary>
    public void SetGoUpGradeEffectShow()
    {
        if (!isInit) return;
        var effect = Release_EffectManager.g_Ins.AddUiEffect("zhanchangshengji_01", btn_player_portrait.Go, btn_player_portrait.GetWidget(), true, 3);
        if (effect != null) effect.LocalPosition = new(20, -40, 0);
    }

    public void CheckGuideComplete()
    {
        if (!isInit) return;
        ShowArena();
        mianLeftBottomView.IsGuideComplete(Release_GuideMgr.Ins.isGuideComplete);
    }

    /// <summary>Who chooses a fief sees the towns that lie below the arena's button and the notices.</summary>
    public void SetBtnArenaShow(bool isShow)
    {
        arenaWanted = isShow;
        if (!isInit) return;
        ShowArena();
        grid_function.SetActive(isShow);
    }

    /// <summary>
    /// New features wait in line for a place in the row, which ends where the menu begins, or what a spectator is told. Nobody is called away from
    /// a fight of his own.
    /// </summary>
    public void RepositionGrid()
    {
        var places = !MediatorMgr.g_Ins.isBattleMediator ? 5 : BattleMgr.g_Ins.curSceneState == (int)EBattleState.watch ? 4 : 0;
        var taken = grid_function.Go.Children.Count(child => child.ActiveSelf && !sysNewViews.Exists(sign => sign.go == child));
        foreach (var (place, sign) in sysNewViews.Index()) sign.SetActive(place < Math.Min(places, Math.Max(1, places - taken)));
        grid_function.Reposition();
    }

    // ---- buttons ----------------------------------------------------------------------------------------------

    static void OpenPlayerInfo()
    {
        Release_BattleData.Ins.IsLightingState = false;
        MediatorMgr.g_Ins.OpenScreen("Release_PlayerInfoMediator");
    }

    void ClickArena(Release_Button source)
    {
        var level = CurConfigManager.g_Ins.InstanceOpenPlayerLevel;
        if (Role is not { } role || role.level < level)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(Text(607, level));
            return;
        }
        Release_BattleData.Ins.IsLightingState = false;
        MediatorMgr.g_Ins.OpenScreen("Release_ArenaMediator");
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickArena);
    }
}
