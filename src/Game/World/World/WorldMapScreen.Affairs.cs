using Game.Assistant;

namespace Game.World;

/// <summary>What runs by the clock: government affairs, the gathering, trade, rebuilding, and rewards that end.</summary>
public sealed partial class Release_WorldMapMediator
{
    const int WorkersReady = 107, AffairDone = 110, Monarch = 1, Minister = 2;

    float interalRefreshTime;

    static Release_EventConfigVo? Event(int id) => Row<Release_EventConfigVo>(id);
    static string Tip(int id) => Row<Release_TipsConfigVo>(id)?.text ?? "";
    static Release_InteralRefreshData Gathering => Release_InteralRefreshData.Ins;
    static bool IsOrganiser => Role?.officialPosition is Monarch or Minister;

    void CountTimeCallBack2()
    {
        if (!IsOpen) return;
        RefreshInteralState(BTimerMgr.Passed);
        RenewAffairs();
        RefreshGoveAffProgressInfo();
        RefreshBussinessTradeProgress();
        RefreshRebuildingTown();
        RefreshAtkTownReward();
    }

    // ---- government affairs -----------------------------------------------------------------------------------

    /// <summary>
    /// Offers others when it is time, but none is taken from under his eyes. Nobody does while the map is closed, so who leads to an affair has to ask first.
    /// </summary>
    public void RenewAffairs()
    {
        if (Screen<Release_AffairEventInfoMediator>() is { IsOpen: true }) return;
        if (m_Init && HasSetting(2604) && World.GetDeltaTimeStart(World.startNormalRefreshAffairTime) >= Setting(2604)) RefreshStartAffairUI();
    }

    /// <summary>Takes back the affairs that nobody wanted and offers others. The gathering's stays as long as that goes on.</summary>
    public void RefreshStartAffairUI()
    {
        Screen<Release_AffairEventInfoMediator>()?.Close();
        World.startNormalRefreshAffairTime = TimeSystemMgr.g_Ins.ServerTime;
        foreach (var town in World.dicWorldTownType_Vo.Values)
        {
            if (town.affairVo is not { } old) continue;
            var view = dicTownId_View.GetValueOrDefault(town.townId);
            if (old.isStart) view?.RefreshAffairUI(old, true);
            else if (Event(old.gaId) is { type1: not (5 or 6), type2: not ((int)LittleType.BigGet or (int)LittleType.MarbleMining) })
            {
                town.affairVo = null;
                view?.RefreshAffairUI(null, false);
            }
        }
        foreach (var (id, city) in World.FindAffairId().Zip(World.FindAllocationTowns()))
        {
            var affair = new Release_GoveAffProgressInfoMessageVo { gaId = id, cityId = city };
            if (Event(id) is { type2: (int)LittleType.Tonden or (int)LittleType.Mining, reward_numList: { Count: > 0 } numbers })
                affair.rewardNumber = numbers[RandomUtil.RandomInt(Math.Max(1, numbers.Count - 1))];
            World.GetTown(city)!.affairVo = affair;
            dicTownId_View.GetValueOrDefault(city)?.RefreshAffairUI(affair, false);
        }
        StairAutoAffair();
        RefreshAffiarGrayState();
    }

    void RefreshGoveAffProgressInfo()
    {
        for (var i = World.goveAffProgressInfosList.Count - 1; i >= 0; i--)
        {
            var affair = World.goveAffProgressInfosList[i];
            var seconds = Event(affair.gaId)?.time ?? 0;
            var left = World.GetDeltaTime(affair.startTime.AddSeconds(seconds));
            var town = dicTownId_View.GetValueOrDefault(affair.cityId);
            if (left < 1)
            {
                DeleteAffairUI(i);
                continue;
            }
            if (town == null) continue;
            town.lbl_affairCountDown_time.Text = GameUtil.GetTimeString(left);
            town.pb_affairCountDown_time.SetValue((seconds - left) / (float)seconds);
            town.SetBtnAffairEventShow(true);
            town.pb_affairCountDown_time.SetActive(true);
            town.sp_assistant_icon.SetActive(affair.isAuto);
        }
    }

    public void DeleteAffairUI(int i)
    {
        if (i < 0 || i >= World.goveAffProgressInfosList.Count) return;
        var city = World.goveAffProgressInfosList[i].cityId;
        if (World.GetTown(city) is not { affairVo: { } affair } town) return;
        World.goveAffProgressInfosList.RemoveAt(i);
        World.affairQueueNumber--;
        if (Event(affair.gaId) is { } row) MediatorMgr.g_Ins.OpenTipsMediator(row.type1 == 5 ? Tip(WorkersReady) : Tip(AffairDone).Replace("%s", row.name));
        town.affairVo = null;
        if (dicTownId_View.TryGetValue(city, out var view))
        {
            view.pb_affairCountDown_time.SetActive(false);
            view.RefreshAffairUI(null, false);
        }
        RefreshAffiarGrayState();
    }

    void RefreshAffiarGrayState()
    {
        if (!HasSetting(2605)) return;
        foreach (var city in World.GetMyTampTown())
            if (World.GetTown(city)?.affairVo != null) dicTownId_View.GetValueOrDefault(city)?.RefreshAffairGray(false);
    }

    void UpdateExecGA(Release_ExecGAMessageVo reply)
    {
        if (reply.proInfo is { } affair) dicTownId_View.GetValueOrDefault(affair.cityId)?.RefreshAffairUI(affair, true);
        RefreshAffiarGrayState();
    }

    /// <summary>Lets the aide take the next affair when he has nothing to do.</summary>
    public void StairAutoAffair()
    {
        if (!World.isAutoState && !World.isAutoAsked && World.GetAutoAffairVo() is { } affair) RefreshAutoAffair(affair);
    }

    void RefreshAutoAffair(Release_GoveAffProgressInfoMessageVo affair)
    {
        var aide = Assistant.Release_PrivilegeAssistantData.Ins;
        if (World.isAutoState || !HasSetting(2605) || !aide.IsOpen(Assistant.PrivilegeAssistantType.AutoStartAffair)) return;
        if (Event(affair.gaId) is { } row && aide.Handles(row.type2) && Release_WorldData.IsPayable(row.id))
            World.SendExecGA(affair.gaId, affair.cityId, affair.rewardNumber, true);
    }

    // ---- the gathering on the hour ----------------------------------------------------------------------------

    void BtnClickIntegerRefresh(Release_Button source)
    {
        Screen<Release_InteralRefreshMediator>()?.Open();
        Guidance.CheckAssistantStep(AssistantStepTypes.Mine);
    }

    public void RefreshRedPointShow(bool isShow) { if (isInit) sp_red_point.SetActive(isShow); }

    void RefreshGatherTime()
    {
        var gathering = Gathering.getGAGatherEventMessageVo;
        var length = gathering.state switch { 1 => interalRefreshCallWorker, 2 => interalRefreshCollected, _ => 0 };
        interalRefreshTime = length > 0 ? World.GetDeltaTime(gathering.stateChangedTime.AddSeconds(length)) : 0;
    }

    void UpdateGetGAGatherEvent()
    {
        var gathering = Gathering.getGAGatherEventMessageVo;
        sp_red_point.SetActive(false);
        RefreshGatherTime();
        if (gathering.state != 1 ? !GathersNow : IsOrganiser) HideInteralAffair();
        var calls = gathering is { state: 1, isExec: false } && Role != null && !IsOrganiser;
        var works = gathering is { state: 2, isExec: false } && (IsOrganiser || Gathering.Own?.state == 1);
        if (calls) RefreshInteralAffairUI(LittleType.CallWorker);
        if (works) RefreshInteralAffairUI((LittleType)gathering.gatherType);
        var approvals = gathering.state == 2 && IsOrganiser
            && Gathering.dicGAGatherApplyInfo.Values.Any(static a => a is { office: not (Monarch or Minister), state: 0 });
        sp_red_point.SetActive(calls || works || approvals);
        RefreshInteralTextState();
    }

    /// <summary>The player's own part of the gathering is under way. Who begins late is still at it when the others have finished.</summary>
    static bool GathersNow => World.GetTown(World.FindKindCityByCamp())?.affairVo is { isStart: true } affair
        && Event(affair.gaId)?.type2 is (int)LittleType.BigGet or (int)LittleType.MarbleMining;

    /// <summary>The gathering's affair stands on the capital.</summary>
    void HideInteralAffair()
    {
        var capital = World.FindKindCityByCamp();
        World.goveAffProgressInfosList.RemoveAll(affair => affair.cityId == capital);
        dicTownId_View.GetValueOrDefault(capital)?.RefreshAffairUI(null, false);
        if (World.GetTown(capital) is { } town) town.affairVo = null;
    }

    public void RefreshInteralAffairUI(LittleType littleType)
    {
        if (!isInit) return;
        if (World.FindAffairEventID((int)littleType) is not (not 0 and var id))
        {
            Log.Info("找不到召集民工的政务ID");
            return;
        }
        if (World.GetTown(World.FindKindCityByCamp()) is not { } capital)
        {
            Log.Info("没有空闲的城池ID");
            return;
        }
        if (littleType switch
        {
            LittleType.BigGet or LittleType.MarbleMining => Gathering.Own?.state == 2,
            LittleType.CallWorker => IsOrganiser || Gathering.Own != null,
            _ => true,
        }) return;
        if (capital.affairVo is { isStart: true }) return;
        var affair = new Release_GoveAffProgressInfoMessageVo { gaId = id, cityId = capital.townId };
        capital.affairVo = affair;
        dicTownId_View.GetValueOrDefault(capital.townId)?.RefreshAffairUI(affair, false);
        if (littleType == LittleType.CallWorker) RefreshAutoAffair(affair);
    }

    void RefreshInteralTextState()
    {
        var gathering = Gathering.getGAGatherEventMessageVo;
        if (Role == null || gathering.gatherType is not (10 or 11)) return;
        var harvest = gathering.gatherType == 10;
        sp_refresh_type.SetSpriteName(harvest ? "icon_zw_0013_01" : "icon_zw_0012_01");
        lbl_refresh_name.Text = Text(harvest ? 215 : 216);
        var own = IsOrganiser ? null : Gathering.Own;
        lbl_refresh_state.Text = gathering.state switch
        {
            1 => own != null ? $"{Text(220)}:{own.order}" : Text(217),
            2 => own?.state == 1 ? Text(221) : Text(Gathering.GAGatherResourceCount == 0 ? 218 : 219),
            _ => lbl_refresh_state.Text,
        };
    }

    void RefreshInteralState(float dt)
    {
        var state = Gathering.getGAGatherEventMessageVo.state;
        var runs = state is 1 or 2 && interalRefreshTime > 0;
        btn_integer_refresh.SetActive(runs);
        if (runs)
        {
            lbl_refresh_time.Text = GameUtil.GetTimeStringFilterHour((int)interalRefreshTime);
            interalRefreshTime -= dt;
            Screen<Military.Release_MilitaryExploitsMediator>()?.UpdaterMerit();
        }
        else if (state != 1) Screen<Release_InteralRefreshMediator>()?.CloseCurUI();
    }

    /// <summary>Keeps the gathering's button below the military tasks.</summary>
    public void ResetInteralPos(int number)
    {
        if (isInit && number is >= 0 and <= 3) btn_integer_refresh.Position = btn_integer_refresh.Position with { Y = 90 - 45 * number };
    }

    // ---- trade ------------------------------------------------------------------------------------------------

    void UpdateTownTrade(int cityId)
    {
        if (Release_TradeData.Ins.GetTownTrade(cityId) is { } trade) dicTownId_View.GetValueOrDefault(cityId)?.RefreshTrade(trade.tradeState);
    }

    void RemoveTownTrade(int cityId) => dicTownId_View.GetValueOrDefault(cityId)?.RefreshTrade(TradeState.NoTradeState);

    public void RefreshTradeGray(int cityID, bool isGray)
    {
        foreach (var trade in Release_TradeData.Ins.GetTradeVoList())
            if (trade.townId != cityID) dicTownId_View.GetValueOrDefault(trade.townId)?.RefreshTrade(isGray ? TradeState.GrayState : TradeState.CanTradeState);
    }

    void RefreshBussinessTradeProgress()
    {
        var data = Release_TradeData.Ins;
        if (data.GetTradeingStateCityID() is not (not 0 and var city) || data.GetTownTrade(city) is not { } trade) return;
        if (Setting(2303) is not (> 0 and var seconds)) return;
        var left = World.GetDeltaTime(trade.countDownEndTime);
        if (dicTownId_View.TryGetValue(city, out var town))
        {
            town.pb_bussiness_time.SetActive(true);
            town.lbl_bussiness_time.Text = GameUtil.GetTimeString(left);
            town.pb_bussiness_time.SetValue((seconds - left) / seconds);
        }
        if (left >= 1) return;
        data.UpdateTradeVo(city, trade.isCanTrade ? TradeState.CanTradeState : TradeState.NoTradeState);
        RefreshTradeGray(city, false);
    }

    // ---- towns and rewards ------------------------------------------------------------------------------------

    void RefreshRebuildingTown()
    {
        if (Setting(1403) is not (> 0 and var seconds)) return;
        foreach (var town in World.rebuildingTownList)
        {
            if (!dicTownId_View.TryGetValue(town.townId, out var view)) continue;
            var left = World.GetDeltaTime(town.messageVo.submergeTime.AddSeconds(seconds));
            view.lbl_time.Text = GameUtil.GetTimeString(left);
            view.pb_rebuild_time.SetValue((seconds - left) / seconds);
        }
    }

    public void RefreshAtkTownReward()
    {
        foreach (var reward in Release_AtkTownRewardData.Ins.GetAtkTownList2())
            if (reward.messageVo is { } notice && dicTownId_View.TryGetValue(notice.cityId, out var town))
                town.RefreshRewardUI(reward.rewardId, World.GetDeltaTime(notice.createTime.AddSeconds(atkTownRewardTime)));
    }
}
