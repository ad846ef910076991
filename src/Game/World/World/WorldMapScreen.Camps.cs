using System.Numerics;
using Game.Activity;
using Game.Alliance;
using Game.Assistant;
using Game.Fight;
using Game.Guide;
using Game.Home;
using Game.NationArena;

namespace Game.World;

/// <summary>The map's own buttons, the count of towns between the camps, the choice of a fief, and the arenas.</summary>
public sealed partial class Release_WorldMapMediator
{
    const int WeakTipDepth = 19;

    readonly List<Release_ComponentNationArenaTownView> nationArenaTownViewList = [];
    Node? obj_alliance_effect;
    int interalRefreshCallWorker, interalRefreshCollected, atkTownRewardTime;
    float openLevel;

    void BindButtons()
    {
        btn_reward.SetClickDelegate(BtnClickReward);
        btn_back_war.SetClickDelegate(BtnClickBackWar);
        btn_return.SetClickDelegate(BtnClickReturn);
        btn_integer_refresh.SetClickDelegate(BtnClickIntegerRefresh);
        MoveWith(btn_bg);
        btn_alliance.SetClickDelegate(BtnClickAlliance);
        btn_weak.SetClickDelegate(BtnClickWeak);
        interalRefreshCallWorker = (int)Setting(2607) * 60;
        interalRefreshCollected = (int)Setting(2608) * 60;
        atkTownRewardTime = (int)Setting(1401) * 60;
        openLevel = Setting(9003);
        if (go_weak_tip.Go.GetComponent<Panel>() is { } tip) tip.Depth = WeakTipDepth;
    }

    void Subscribe()
    {
        World.updateCapitalTownDelegate += RefreshCapitalTown;
        Release_VoteData.Ins.UpdateVoteDelegate += UpdateVote;
        Release_VoteData.Ins.UpdateRemoveVoteDeleagate += UpdateRemoveVote;
        Release_AtkTownRewardData.Ins.UpdateAtkTownRewardDelegate += UpdateAtkCityAwardInfo;
        Release_TradeData.Ins.updateTownTradeDelegate += UpdateTownTrade;
        Release_TradeData.Ins.RemoveTownTradeDelegate += RemoveTownTrade;
        Release_InteralRefreshData.Ins.UpdateGetGAGatherEventAffairDelegate += UpdateGetGAGatherEvent;
        World.UpdateCityInfosDelegate += UpdateCityChangeApplyState;
        World.UpdateCityDataPushMsgDelegate += UpdateCityDataPushMsg;
        World.UpdateExecGADelegate += UpdateExecGA;
        Assistant.Release_PrivilegeAssistantData.Ins.OpenPrivilegeTabDelegate += StairAutoAffair;
        Release_FiefBuildingData.Ins.UpdateTackManorInfoDelegate += UpdateTackManorInfo;
        Release_FiefBuildingData.Ins.UpdateFiefBtnShowDelegate += UpdateFiefBtnShow;
        Release_AllianceData.Ins.UpdateAllianceDelegate += UpdateAlliance;
        Release_NationArenaData.Ins.updateNationArenaRoundAwardDelegate += UpdateWorldNationArena;
    }

    void UpdateCityDataPushMsg(List<Release_TownMessageVo> list)
    {
        foreach (var town in list)
        {
            var view = dicTownId_View.GetValueOrDefault(town.cityid);
            view?.RefreshTownUI(town.cityid);
            if (World.GetTown(town.cityid) is not { affairVo.isStart: false } lost || lost.messageVo.camp == Role?.camp) continue;
            if (World.curAffPInfoMessageVo?.cityId == town.cityid) Screen<Release_AffairEventInfoMediator>()?.Close();
            lost.affairVo = null; // what was offered there went with the town
            view?.RefreshAffairUI(null, false);
        }
        RefreshAllianceNumChange();
        RefreshWeakBuffState();
    }

    // ---- back to battle ---------------------------------------------------------------------------------------

    public void CheckCanBackWar()
    {
        if (!isInit) return;
        btn_back_war.SetActive(BattleMgr.g_Ins.battleSceneId != 0);
        grid_both.Reposition();
    }

    void BtnClickBackWar(Release_Button source)
    {
        if (BattleMgr.g_Ins.battleSceneId == 0) return;
        ReturnToBattle();
    }

    /// <summary>Leads to the battle in which the player has troops.</summary>
    public static void ReturnToBattle()
    {
        BattleMgr.g_Ins.ReturnTo(BattleMgr.g_Ins.battleSceneId);
        Guidance.CheckAssistantStep(AssistantStepTypes.BackToWar);
    }

    // ---- rewards for attacks ----------------------------------------------------------------------------------

    void BtnClickReward(Release_Button source)
    {
        if (Release_AtkTownRewardData.Ins.GetAtkTownList2() is not [{ messageVo: { } notice }, ..]) return;
        SetMapPos(notice.cityId, DirectArrowState.AtkCityReward);
        if (dicTownId_View.TryGetValue(notice.cityId, out var town)) town.OpenReward(notice.id); // at the map's edge its chest lies below the menu
    }

    public void RefreshAtkTownRewardBtnShow()
    {
        if (!isInit) return;
        var rewards = Release_AtkTownRewardData.Ins.GetAtkTownList2();
        var doubled = Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.CityWallDouble)?.messageVo != null;
        btn_reward.SetActive(rewards.Count > 0);
        sp_reward_double_activity.SetActive(doubled);
        lbl_double_activity.SetActive(doubled);
        if (doubled && rewards.Count > 0) lbl_double_activity.Text = Text(1689, World.GetDoubleDelta(rewards[RandomUtil.RandomInt(rewards.Count)].rewardId));
        grid_both.Reposition();
    }


    void UpdateAtkCityAwardInfo(long rewardId)
    {
        if (Release_AtkTownRewardData.Ins.dicAtkTownRewardType_Vo.GetValueOrDefault(rewardId)?.messageVo is { } notice)
            dicTownId_View.GetValueOrDefault(notice.cityId)?.RefreshRewardUI(rewardId, atkTownRewardTime);
        RefreshAtkTownRewardBtnShow();
    }

    // ---- camps and alliances ----------------------------------------------------------------------------------

    void BtnClickAlliance(Release_Button source)
    {
        MediatorMgr.g_Ins.OpenScreen("Release_AliianceMediator");
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickAlliance);
    }

    void OnUpdateArmySalary() => sp_alliance_red_point.SetActive(Release_AllianceData.Ins.m_ArmySalaryVo?.status == 1);

    /// <summary>What an alliance is called, its flag, and the camp outside of it.</summary>
    static (int Name, string Flag, int Outside)? Pair(List<int> camps) => camps is [var a, var b] ? (Math.Min(a, b), Math.Max(a, b)) switch
    {
        (1, 2) => (224, "icon_lm_0006_01", 3),
        (1, 3) => (225, "icon_lm_0006_02", 2),
        (2, 3) => (226, "icon_lm_0006_03", 1),
        _ => null,
    } : null;

    void UpdateAlliance()
    {
        RefreshAllianceUI();
        if (Release_AllianceData.Ins.curAlliance_Vo.state == 0 && Screen<Release_AllianceTipMediator>() is { IsOpen: true } told)
            told.UpdateWin(); // who is away would read hours later that two camps have allied
        TellAlliance();
    }

    /// <summary>Who was elsewhere when two camps allied learns it when he comes back to the map.</summary>
    void TellAlliance() => MediatorMgr.g_Ins.Tell(News.Alliance, () =>
    {
        var alliance = Release_AllianceData.Ins.curAlliance_Vo;
        if (IsOpen && alliance.curState != alliance.refreshNextState) Screen<Release_AllianceTipMediator>()?.Open();
    });

    public void RefreshAllianceUI()
    {
        if (Release_AllianceData.Current is not { } alliance) return;
        if (alliance.State == 0)
        {
            lbl_alliance_state.Text = Text(223);
            sprite_normal_flag.SetSpriteName("icon_lm_0005_01");
            obj_alliance_effect ??= Release_EffectManager.g_Ins.AddUiEffect("lianmeng_huo", sprite_normal_flag.Go, sprite_normal_flag.GetWidget(), false, 0);
        }
        else if (Pair(alliance.Camps) is { } pair)
        {
            obj_alliance_effect?.Destroy();
            obj_alliance_effect = null;
            lbl_alliance_state.Text = Text(pair.Name);
            sprite_normal_flag.SetSpriteName(pair.Flag);
        }
        RefreshAllianceNumChange();
        if (!Release_GuideMgr.Ins.isGuideComplete) return;
        foreach (var town in dicTownId_View.Values) town.UpdateCountryWar(World.GetTown(town.curCityId)?.messageVo);
    }

    /// <summary>The towns held of those that the own side needs.</summary>
    void RefreshAllianceNumChange()
    {
        if (Release_AllianceData.Current is not { } alliance) return;
        int Held(params ReadOnlySpan<int> camps)
        {
            var sum = 0;
            foreach (var camp in camps) sum += World.GetTownListByCamp(camp).Count;
            return sum;
        }
        if (alliance.State == 0) lbl_nation_num.Text = $"{World.GetMyTampTown().Count}/{(int)Setting(2700)}";
        else if (Pair(alliance.Camps) is { } pair && HasSetting(2701))
            lbl_nation_num.Text = Role?.camp == pair.Outside
                ? $"{Held(pair.Outside)}/{World.dicWorldTownType_Vo.Count - (int)Setting(2701)}"
                : $"{Held(alliance.Camps[0], alliance.Camps[1])}/{(int)Setting(2701)}";
    }

    void RefreshWeakBuffState()
    {
        if (Role is { } role && HasSetting(2704)) btn_weak.SetActive(World.GetTownListByCamp(role.camp).Count <= Setting(2704));
    }

    void BtnClickWeak(Release_Button source)
    {
        if (HasSetting(2711)) MediatorMgr.g_Ins.OpenPopInfoMediatorOne(CurConfigManager.g_Ins.GetCurCurConfigValue(2711), null, Text(1), Text(1074));
    }

    void RefreshCapitalTown(int cityId)
    {
        if (!dicTownId_View.TryGetValue(cityId, out var town))
        {
            Log.Error("找不到城池id：" + cityId);
            return;
        }
        if (World.GetTown(cityId)?.messageVo is not { towntap: 1 } record) return;
        if (record.camp is >= 1 and <= 3) town.lbl_town_own_num.Text = Text(210 + record.camp) + World.GetTownListByCamp(record.camp).Count;
        town.grid_tip.Position = new(38, -45);
    }

    // ---- votes ------------------------------------------------------------------------------------------------

    void UpdateVote()
    {
        foreach (var vote in Release_VoteData.Ins.dicAtkCityVote_Vo.Values)
            if (dicTownId_View.TryGetValue(vote.townId, out var town)) town.RefreshVoteUI();
            else Log.Info("不存在此投票城池id");
    }

    void UpdateRemoveVote(int cityId)
    {
        if (dicTownId_View.TryGetValue(cityId, out var town)) town.RefreshVoteUI();
        else Log.Info("不存在此投票城池id");
    }

    // ---- the choice of a fief ---------------------------------------------------------------------------------

    static bool ChoosesFief => World.curWorldMapState == WorldMapState.BiefState;

    /// <summary>Ends the choice, or begins it.</summary>
    public void ControlShowByFiefState(bool isShow)
    {
        var chose = ChoosesFief;
        World.curWorldMapState = isShow ? WorldMapState.NormalState : WorldMapState.BiefState;
        if (isInit)
        {
            go_btn_contain.SetActive(isShow);
            btn_return.SetActive(!isShow);
        }
        if (isShow == !chose) return; // the menus are as they should be
        foreach (var name in (ReadOnlySpan<string>)["Release_MilitaryExploitsMediator", "Release_MenuMediator"])
            if (!isShow) MediatorMgr.g_Ins.GetBaseMediator(name)?.Close();
            else if (IsOpen) MediatorMgr.g_Ins.GetBaseMediator(name)?.Open(); // he may be in a battle by now
        Screen<Release_MainMediator>()?.SetBtnArenaShow(isShow);
        if (isShow) CheckCanBackWar();
        else btn_back_war.SetActive(false);
    }

    /// <summary>Marks the towns that would have the player as their lord, or as their deputy.</summary>
    void UpdateCityChangeApplyState(List<Release_CityInfoMessageVo> list)
    {
        if (!ChoosesFief) return; // he has turned back before the answer came
        foreach (var town in dicTownId_View.Values)
        {
            town.EndFiefChoice();
            town.btn_twon_icon.SetEnable(false);
            town.grid_btn.SetActive(false);
            town.grid_remark.SetActive(false);
            town.HideFight();
            town.RefreshVoteUI();
        }
        if (Role is not { } role) return;
        foreach (var info in list)
            if (World.IsOfferedAsFief(info.cityid) && dicTownId_View.TryGetValue(info.cityid, out var town))
                MarkCandidate(town, World.GetTown(info.cityid)!.messageVo, info, role);
        ShowCandidate();
    }

    /// <summary>Where the towns around are lost or held by better men, the map goes on to the nearest one that would have him.</summary>
    void ShowCandidate()
    {
        const int Edge = 80, NoTown = 5154;
        var (centre, sight) = (World.minVecCritical - World.targetMapPos, World.minVecCritical - new Vector2(Edge));
        var ways = dicTownId_View.Values.Where(static town => town.sp_change.GetActive() || town.sp_apply.GetActive())
            .Select(town => (town.curCityId, Way: Vector2.Abs(town.Place - centre))).ToList();
        if (ways.Count == 0) MediatorMgr.g_Ins.OpenTipsMediator(NoTown);
        else if (!ways.Exists(town => town.Way.X < sight.X && town.Way.Y < sight.Y))
            SetMapPos(ways.MinBy(static town => town.Way.LengthSquared()).curCityId, DirectArrowState.None);
    }

    static void MarkCandidate(Release_TownComponent town, Release_TownMessageVo record, Release_CityInfoMessageVo info, Game.Login.Release_RoleMessageVo role)
    {
        var vacant = info.castellanRoleId == -1;
        town.lbl_isCastellan.SetActive(true);
        town.lbl_isCastellan.Text = vacant ? Text(222) : info.castellanRolename;
        town.lbl_Castellan_lv.SetActive(!vacant);
        town.lbl_Castellan_lv.Text = $"{info.castellanRoleLevel}";
        var lord = vacant || info.castellanRoleLevel < role.level;
        var deputy = !lord && (info.deputyCastellanRoleId == -1 || info.deputyCastellanRoleLevel < role.level);
        town.btn_twon_icon.SetEnable(lord || deputy);
        town.sp_change.SetActive(lord);
        town.sp_apply.SetActive(deputy);
        if (deputy) town.lbl_apply.Text = Text(227, Text(record.towntap == 1 ? 144 : 147)); // the monarch's deputy is his minister
        if (lord || deputy) town.go_alien_invasion.SetActive(false);
        else if (record.camp == role.camp && World.getCityRealState(role.camp, record) == RealState.alienInvasion) town.go_alien_invasion.SetActive(true);
    }

    void BtnClickReturn(Release_Button source)
    {
        EndFiefChoice();
        Screen<Release_FiefBuildingMediator>()?.Open();
    }

    public void EndFiefChoice()
    {
        ControlShowByFiefState(true);
        RefreshAllTown();
        foreach (var town in dicTownId_View.Values) town.EndFiefChoice();
    }

    /// <summary>The player's fief is another one, or none any more.</summary>
    void UpdateTackManorInfo()
    {
        if (Role is not { } role || role.manorCityId == World.curFiefTownId) return;
        dicTownId_View.GetValueOrDefault(World.curFiefTownId)?.RefreshFiefUI(true);
        World.curFiefTownId = 0;
        if (dicTownId_View.TryGetValue(role.manorCityId, out var town))
        {
            World.curFiefTownId = role.manorCityId;
            town.RefreshFiefUI(false);
            SetMapPos(role.manorCityId, DirectArrowState.None); // the menu comes back over where it may lie
        }
        EndFiefChoice();
    }

    void UpdateFiefBtnShow()
    {
        if (Role is { manorCityId: -1 } && World.curFiefTownId != 0) UpdateTackManorInfo();
    }

    void RefreshInitFiefUI()
    {
        if (Role is not { } role) Log.Info("找不到当前玩家信息");
        else if (dicTownId_View.TryGetValue(role.manorCityId, out var town))
        {
            World.curFiefTownId = role.manorCityId;
            town.RefreshFiefUI();
        }
    }

    // ---- arenas -----------------------------------------------------------------------------------------------

    void InitCountryArena()
    {
        foreach (var place in goNationArenaList)
        {
            if (place.AddItem<Release_ComponentNationArenaTownView>() is not { } arena) continue;
            arena.arenaCamp = nationArenaTownViewList.Count + 1;
            nationArenaTownViewList.Add(arena);
            Bind(arena.btn_twon_icon, arena.OnClickTownIcon);
            arena.btn_go_battle.SetClickDelegate(arena.OnClickGoBattle);
            arena.RefreshUI(arena.arenaCamp);
        }
        Release_EffectManager.g_Ins.PlayUiEffect("ruoguoanniu", btn_weak.Go, btn_weak.GetWidget(), 0, true);
        Release_EffectManager.g_Ins.PlayUiEffect("gongchengjiangli_tishi", btn_reward.Go, btn_reward.GetWidget(), 0, true);
    }

    public void UpdateWorldNationArena(Release_NationArenaRoundAwardMessageVo record)
    {
        foreach (var arena in nationArenaTownViewList)
        {
            if (arena.arenaCamp == Role?.camp) arena.RefreshUI(arena.arenaCamp);
            arena.SetActive(arena.arenaCamp == Role?.camp);
        }
    }

    // ---- every second -----------------------------------------------------------------------------------------

    void Timer()
    {
        if (!IsOpen || Role is not { } role) return;
        nationArenaTownViewList.Find(arena => arena.arenaCamp == role.camp)?.MyUpdate();
        if (role.level >= openLevel) foreach (var arena in nationArenaTownViewList) arena.RefreshUI(arena.arenaCamp);
        foreach (var town in dicTownId_View.Values) RefreshAlienInvasionLeftTime(town);
    }

    static void RefreshAlienInvasionLeftTime(Release_TownComponent town)
    {
        if (World.GetTown(town.curCityId)?.messageVo.status != (int)EM_CityStatus.Invade) return;
        if (World.GetCountryDefConfigByTownVo(town.curCityId) is not { } row) return;
        var left = World.GetDeltaTime(AlienInvasion.Release_AlienInvasionData.Ins.alienInvasionOpenTime.AddMinutes(row.wartime));
        if (left < 1) town.RefreshTownUI(town.curCityId);
        town.lbl_defense_left_time.Text = GameUtil.GetTimeStringFilterHour(left);
    }
}
