using Game.Activity;
using Game.Assistant;
using Game.Building;
using Game.Guide;

namespace Game.World;

/// <summary>The buttons above a town, which come and go with what can be done there.</summary>
public sealed partial class Release_TownComponent
{
    const int Monarch = 1, ShowRewardTimeBelow = 16, AnotherOnHisWay = 5218;

    /// <summary>A drag that begins on a button still moves the map.</summary>
    void BindWithDrag(Release_Button button, ClickDelegate click)
    {
        button.SetClickDelegate(click);
        button.SetEnableDelegate(SetEnableColor);
        Map?.MoveWith(button);
    }

    public void SetEnableColor(Release_Button source, bool isEnable)
    {
        var own = source.GetWidget();
        foreach (var widget in source.Go.GetComponentsBelow<Widget>(true))
            if (widget != own) widget.Color = widget is Label ? Color.White : isEnable ? Release_Const.btnNormalColor : Release_Const.btnDisabledColor;
    }

    // ---- votes ------------------------------------------------------------------------------------------------

    /// <summary>The camp's votes on this town as they stand, if it is up for one.</summary>
    public void RefreshVoteUI()
    {
        if (Release_VoteData.Ins.dicAtkCityVote_Vo.TryGetValue(curCityId, out var vote))
            RefreshVoteUI(true, vote.messageVo.count, vote.isCanVote, vote.messageVo.type);
        else RefreshVoteUI(false, 0, false, 0);
    }

    public void RefreshVoteUI(bool isShowVote, int count, bool isShowVoteBtn, int type)
    {
        var monarch = Role?.officialPosition == Monarch;
        sp_vote.SetActive(isShowVote);
        if (isShowVote)
        {
            sp_vote.SetSpriteName(monarch ? "word_fd_0001_05" : "word_fd_0001_04");
            lbl_vote_num.Text = $"{count}";
        }
        go_vote_icon.SetActive(isShowVoteBtn && World.curWorldMapState == WorldMapState.NormalState); // not while he chooses a fief
        sp_conquer_state.SetActive(false);
        if (isShowVoteBtn)
        {
            sp_txt_vote.SetSpriteName(monarch ? "word_fd_0001_03" : "word_fd_0001_02");
            if (Game.Conquer.Release_ConquerData.IsWanted(curCityId) && World.GetTown(curCityId) != null)
            {
                sp_conquer_state.SetActive(true);
                sp_conquer_state.SetSpriteName("ui_zfz_0001_02");
                if (type == 1 && monarch) sp_txt_vote.SetSpriteName("word_fd_0001_08");
            }
        }
        StackTips();
    }

    public void BtnClickVote(Release_Button source) => Release_VoteData.Ins.SendAtkCityTaskVote(curCityId);

    // ---- reward -----------------------------------------------------------------------------------------------

    public void RefreshRewardUI(long rewardId, int leftTime)
    {
        if (leftTime < 1)
        {
            Release_AtkTownRewardData.Ins.dicAtkTownRewardType_Vo.Remove(rewardId);
            btn_reward.SetActive(false);
            lbl_reward_time.SetActive(false);
            Map?.RefreshAtkTownRewardBtnShow();
        }
        else
        {
            atkRewardId = rewardId;
            if (!btn_reward.GetActive())
            {
                btn_reward.SetActive(true);
                BindWithDrag(btn_reward, _ => OpenReward(atkRewardId));
            }
            lbl_reward_time.SetActive(leftTime < ShowRewardTimeBelow);
            if (leftTime < ShowRewardTimeBelow) lbl_reward_time.Text = GameUtil.GetTimeString(leftTime);
            var doubled = Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.CityWallDouble)?.messageVo != null;
            sp_double_activity_reward.SetActive(doubled);
            lbl_double_activity_reward.SetActive(doubled);
            if (doubled) lbl_double_activity_reward.Text = Text(1689, World.GetDoubleDelta(atkRewardId));
        }
        grid_btn.Reposition();
    }

    public void OpenReward(long rewardId)
    {
        var window = Screen<Release_WorldAtkTownRewardMediator>();
        window?.Open();
        if (ClaimsFirstShare()) return;
        window?.UpdateAtkTownRewardDetailInfo(rewardId); // not the one he looked at before
        Release_AtkTownRewardData.Ins.SendGetAtkCityAwardContentReq(rewardId);
    }

    /// <summary>The first share is the tutorial's, so the client knows it without asking.</summary>
    bool ClaimsFirstShare()
    {
        if (!Release_GuideMgr.Ins.ClaimsFirstShare) return false;
        if (Row<Release_GuideWarConfigVo>(Release_GuideMgr.GetInstanceGuideSceneID) is not { } siege) return false;
        Release_AtkTownRewardData.Ins.UpdateAtkTownReward(new Release_AtkCityAwardInfoMessageVo { id = siege.id, createTime = TimeSystemMgr.g_Ins.ServerTime });
        Release_AtkTownRewardData.Ins.UpdateAtkTownReward(
            new Release_GetAtkCityAwardContentRespMessageVo { id = siege.id, rank = 1, csvIds = Cells.Ints(siege.atkreward_id) });
        btn_reward.SetActive(false);
        RefreshRewardUI(siege.id, 0);
        return true;
    }

    // ---- fief -------------------------------------------------------------------------------------------------

    /// <summary>The player's fief as the map finds it when it opens.</summary>
    public void RefreshFiefUI()
    {
        btn_fief.SetActive(true);
        btn_bussiness.SetActive(false);
        BindWithDrag(btn_fief, BtnClickFief);
        go_my_city.SetActive(true);
        ProcessAlienBattleBtn(true);
        go_my_own_city_effect.SetActive(true);
        grid_btn.Reposition();
        StackTips();
    }

    /// <summary>The town was the fief until now, or has just become it.</summary>
    public void RefreshFiefUI(bool isOldTown)
    {
        if (isOldTown)
        {
            btn_fief.SetActive(false);
            go_my_city.SetActive(false);
            go_my_own_city_effect.SetActive(false);
            ProcessAlienBattleBtn(false);
            grid_btn.Reposition();
            StackTips();
            return;
        }
        RefreshFiefUI();
        Play("huodefengdi", go_get_fief, btn_twon_icon.GetWidget(), true, 2);
        sp_txt_show.SetSpriteName("word_sj_0001_05");
        Map?.ControlShowByFiefState(true);
        foreach (var town in Map?.dicTownId_View.Values ?? Enumerable.Empty<Release_TownComponent>()) town.EndFiefChoice();
        Screen<Release_FiefBuildingMediator>()?.curApplyFiefState = ApplyFiefState.CDState;
    }

    /// <summary>Takes away what helps to choose a fief.</summary>
    public void EndFiefChoice()
    {
        Withdraw();
        btn_twon_icon.SetEnable(true);
        grid_btn.SetActive(true);
        grid_remark.SetActive(true);
    }

    /// <summary>The town has no seat for the player, or is lost while he chooses.</summary>
    void Withdraw()
    {
        btn_twon_icon.SetEnable(false);
        sp_apply.SetActive(false);
        sp_change.SetActive(false);
        lbl_isCastellan.SetActive(false);
    }

    void BtnClickFief(Release_Button source) => Screen<Release_FiefBuildingMediator>()?.Open();

    /// <summary>Both a free seat and a deputy's are asked for in the same way.</summary>
    public void BtnClickTakeManor(Release_Button source)
    {
        Release_FiefBuildingData.Ins.SendTackManor(curCityId);
        Guidance.CheckAssistantStep(AssistantStepTypes.ClickFiefChangeOrApply);
    }

    // ---- government affair ------------------------------------------------------------------------------------

    public void RefreshAffairUI(Release_GoveAffProgressInfoMessageVo? affair, bool isRefreshing)
    {
        if (affair == null) btn_affair_event.SetActive(false);
        else if (Row<Release_EventConfigVo>(affair.gaId) is not { } row) return;
        else
        {
            btn_affair_event.SetActive(true);
            btn_affair_event.SetSpriteName(row.icon);
            go_effectAffair_pos.SetActive(row.type1 == 4);
            lbl_affair_name.Text = row.name;
            pb_affairCountDown_time.SetActive(isRefreshing);
            sp_assistant_icon.SetActive(isRefreshing && affair.isAuto);
        }
        grid_btn.Reposition();
    }

    public void SetBtnAffairEventShow(bool shown) => btn_affair_event.SetActive(shown);
    public void RefreshAffairGray(bool isGray) => btn_affair_event.SetEnable(!isGray);

    public void BtnClickAffair(Release_Button source)
    {
        if (World.GetTown(curCityId) is { affairVo: { } affair } town) ShowAffair(town, affair);
        Guidance.CheckAssistantStep(AssistantStepTypes.Industry);
    }

    void ShowAffair(Release_TownVo town, Release_GoveAffProgressInfoMessageVo affair)
    {
        if (!affair.isStart)
        {
            if (Row<Release_CurConfigConfigVo>(2605) == null || Row<Release_EventConfigVo>(affair.gaId) is not { } offered) return;
            // The player may have risen into another band since the offer.
            var band = Release_WorldData.AffairBand;
            var row = Release_ConfigManager.g_Ins.GetList<Release_EventConfigVo>()?
                .FindLast(r => r.type2 == offered.type2 && r.level_cvList.Contains(band)) ?? offered;
            (affair.cityId, affair.gaId) = (town.townId, row.id);
            if (row.type1 == 6)
            {
                World.SendExecGA(row.id, curCityId, 0, false);
                return;
            }
        }
        World.curAffPInfoMessageVo = affair;
        Screen<Release_AffairEventInfoMediator>()?.Open();
    }

    // ---- trade ------------------------------------------------------------------------------------------------

    public void RefreshTrade(TradeState tradeState)
    {
        btn_bussiness.SetActive(tradeState != TradeState.NoTradeState);
        btn_bussiness.SetEnable(tradeState != TradeState.GrayState);
        btn_bussiness.uiButton.Refusal = static () => MediatorMgr.g_Ins.OpenTipsMediator(AnotherOnHisWay);
        if (tradeState != TradeState.IsTradeState) pb_bussiness_time.SetActive(false);
        if (tradeState != TradeState.NoTradeState)
            lbl_bussiness_state.Text = Text(tradeState switch { TradeState.CanTradeState => 193, TradeState.IsTradeState => 194, _ => 195 });
        if (tradeState == TradeState.IsTradeState) Map?.RefreshTradeGray(curCityId, true);
        grid_btn.Reposition();
    }

    /// <summary>Invites the town's merchant, if the inn still has room.</summary>
    public void BtnClickBussiness(Release_Button source)
    {
        var trades = Release_TradeData.Ins;
        var state = trades.GetTownTrade(curCityId)?.tradeState;
        if (state == TradeState.IsTradeState) MediatorMgr.g_Ins.OpenTipsMediator(Release_TradeData.OnHisWay);
        else if (Release_BuildingData.Ins.GetBuilding((int)EBuildingType.inn) is not { } inn || Row<Release_BuildingInnConfigVo>(inn.level) is not { } row)
            MediatorMgr.g_Ins.OpenTipsMediator(139);
        else if (row.limit + Release_BuildingTechnologyData.Ins.TradeLimitAdd - trades.myTradeQueueMessageVo.size <= 0) MediatorMgr.g_Ins.OpenTipsMediator(192);
        else if (state == TradeState.CanTradeState) trades.SendReceiveTradeReq(curCityId);
    }

    // ---- arrows -----------------------------------------------------------------------------------------------

    public void ControlDirectArrowShowByState(DirectArrowState state)
    {
        switch (state)
        {
            case DirectArrowState.CityDirect when curCityState == RealState.rebelOtherState: Log.Info("当前城池为不同阵营的叛军状态"); break;
            case DirectArrowState.CityDirect when World.curWorldMapState == WorldMapState.NormalState: World.SendGetCityInfo(curCityId, true); break;
            case DirectArrowState.BussinessDirect: PointAt(go_bussiness_direct_pos, btn_bussiness); break;
            case DirectArrowState.AffairDirect: PointAt(go_affair_direct_pos, btn_affair_event); break;
            case DirectArrowState.AtkCityReward: PointAt(go_reward_direct_pos, btn_reward); break;
        }
    }

    static void PointAt(Release_GameObject holder, Release_Button button)
    {
        if (holder.Go.Children.Count == 0) Play("jiantou", holder, button.GetWidget(), true, 5);
    }
}
