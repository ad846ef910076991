using Game.Guide;

namespace Game.World;

/// <summary>GrayState: another town is being traded with.</summary>
public enum TradeState { NoTradeState, CanTradeState, IsTradeState, GrayState }

/// <summary>A town that the server lets the player trade with, or did when the running trade began.</summary>
public sealed class Release_TradeVo(int id, TradeState state, bool isCan)
{
    public readonly int townId = id;
    public TradeState tradeState = state;
    public bool isCanTrade = isCan;
    public DateTime countDownEndTime;
}

public sealed class Release_TradeData : Release_BaseData
{
    const int TradeSeconds = 2303;
    public const int OnHisWay = 5217;

    public static Release_TradeData Ins => DataMgr.g_Ins.GetBaseData<Release_TradeData>()!;

    public Release_TradeQueueMessageVo myTradeQueueMessageVo = new();
    public readonly Dictionary<int, Release_TradeVo> dicTradeVo = [];
    public Action<int>? updateTownTradeDelegate, RemoveTownTradeDelegate;
    public Action? updateTradeQueueDelegate;

    public override void Reset()
    {
        dicTradeVo.Clear();
        myTradeQueueMessageVo = new();
        (updateTownTradeDelegate, RemoveTownTradeDelegate, updateTradeQueueDelegate) = (null, null, null);
    }

    static TradeState Open => Release_GuideMgr.Ins.isGuideComplete ? TradeState.CanTradeState : TradeState.NoTradeState;

    /// <summary>The server's word on a town. A running trade isn't disturbed: its end looks at the permission.</summary>
    public Release_TradeVo? UpdateTradeVo(int cityId, bool isCanTrade)
    {
        if (cityId == 0) return null;
        if (dicTradeVo.TryGetValue(cityId, out var trade))
        {
            trade.isCanTrade = isCanTrade;
            if (trade.tradeState == TradeState.IsTradeState)
            {
                Log.Info("正在通商中....");
                return null;
            }
            if (!isCanTrade)
            {
                Remove(cityId);
                return null;
            }
            trade.tradeState = GetTradeingStateCityID() != 0 ? TradeState.GrayState : Open;
        }
        else if (!isCanTrade) return null;
        else dicTradeVo.Add(cityId, trade = new(cityId, GetTradeingStateCityID() != 0 ? TradeState.GrayState : Open, true));
        updateTownTradeDelegate?.Invoke(cityId);
        return trade;
    }

    /// <summary>What the login brings. Only this device knows how long the merchant who travels meanwhile still needs.</summary>
    public void UpdateTradeVo(List<int> cityIdList)
    {
        if (Release_LocalDataMgr.g_Ins.Merchant is var (town, arrives) && arrives > TimeSystemMgr.g_Ins.ServerTime)
        {
            dicTradeVo[town] = new(town, TradeState.IsTradeState, false) { countDownEndTime = arrives };
            updateTownTradeDelegate?.Invoke(town);
        }
        foreach (var city in cityIdList) UpdateTradeVo(city, true);
    }

    public void UpdateTradeVo(int cityId, TradeState state)
    {
        if (cityId == 0) return;
        if (!dicTradeVo.TryGetValue(cityId, out var trade))
        {
            Log.Info("没有此城池的通商ID");
            return;
        }
        var ends = trade.tradeState == TradeState.IsTradeState && state != TradeState.IsTradeState;
        trade.tradeState = state;
        if (state == TradeState.NoTradeState) Remove(cityId);
        else
        {
            var seconds = CurConfigManager.g_Ins.GetCurConfigValue(TradeSeconds);
            if (state == TradeState.IsTradeState && seconds > 0)
            {
                trade.countDownEndTime = TimeSystemMgr.g_Ins.ServerTime.AddSeconds(seconds);
                Release_LocalDataMgr.g_Ins.Merchant = (cityId, trade.countDownEndTime);
            }
            updateTownTradeDelegate?.Invoke(cityId);
        }
        if (!ends) return;
        foreach (var waiting in dicTradeVo.Values.Where(t => t.tradeState == TradeState.GrayState)) waiting.tradeState = Open;
    }

    void Remove(int cityId)
    {
        dicTradeVo.Remove(cityId);
        (RemoveTownTradeDelegate ?? updateTownTradeDelegate)?.Invoke(cityId);
    }

    public void UpdateTradeQueue(Release_TradeQueueMessageVo? queue)
    {
        if (queue == null) return;
        myTradeQueueMessageVo = queue;
        updateTradeQueueDelegate?.Invoke();
    }

    public int GetTradeingStateCityID() => dicTradeVo.Values.FirstOrDefault(trade => trade.tradeState == TradeState.IsTradeState)?.townId ?? 0;
    public List<Release_TradeVo> GetTradeVoList() => [.. dicTradeVo.Values];

    public Release_TradeVo? GetTownTrade(int townID)
    {
        if (dicTradeVo.TryGetValue(townID, out var trade)) return trade;
        Log.Info("GetTownTrade Error : " + townID);
        return null;
    }

    /// <summary>Sends a new trader to the inn.</summary>
    public void SendStartTradeReq() => NetManager.Ins.SendSocket(new Release_StartTradeReqSendVo());
    public void SendReceiveTradeReq(int cityid) => NetManager.Ins.SendSocket(new Release_ReceiveTradeReqSendVo { cityid = cityid });
}

public sealed class Release_StartTradeRespReceive : Release_BaseReceive<Release_StartTradeRespMessageVo>;

/// <summary>The trader is on his way, so the town shows it only now.</summary>
public sealed class Release_ReceiveTradeRespReceive : Release_BaseReceive<Release_ReceiveTradeRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveTradeRespMessageVo vo)
    {
        Release_TradeData.Ins.UpdateTradeVo(vo.city, TradeState.IsTradeState);
        MediatorMgr.g_Ins.OpenTipsMediator(Release_TradeData.OnHisWay);
    }
}

public sealed class Release_PushCityTradeReceive : Release_BaseReceive<Release_PushCityTradeMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushCityTradeMessageVo vo) => Release_TradeData.Ins.UpdateTradeVo(vo.city, vo.canTrade);
}

public sealed class Release_PushTradeQueueReceive : Release_BaseReceive<Release_PushTradeQueueMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushTradeQueueMessageVo vo) => Release_TradeData.Ins.UpdateTradeQueue(vo.queue);
}
