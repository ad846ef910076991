using Game.Channel;

namespace Game.Recharge;

/// <summary>What the player has bought for money, and the way to buy more: an order of the game server, paid through the channel or a store.</summary>
public sealed class Release_RechargeData : Release_BaseData
{
    public static Release_RechargeData Ins => DataMgr.g_Ins.GetBaseData<Release_RechargeData>()!;

    public Release_RechargeInfoMessageVo? curRechargeInfo = new();
    /// <summary>The product that was clicked last.</summary>
    public int clickRechargeId;
    public Action? UpdateRechargeIdListDelegate;

    /// <summary>After so many seconds an answer doesn't come any more.</summary>
    const float Patience = 10;

    /// <summary>The product whose order is on its way, 0 for none, and since when.</summary>
    int _ordered;
    float _orderedAt;

    public override void Reset()
    {
        curRechargeInfo = null;
        UpdateRechargeIdListDelegate = null;
        _ordered = 0;
    }

    public Release_RechargeInfoMessageVo? GetRechargeInfo() => curRechargeInfo;

    public void UpdateRecharge(Release_RechargeInfoMessageVo? messageVo)
    {
        if (messageVo == null) return;
        curRechargeInfo = messageVo;
        UpdateRechargeIdListDelegate?.Invoke();
    }

    /// <summary>One order at a time, or of two quick clicks the first would be ordered and the second paid.</summary>
    public void SendGetOrderReq(int rgid)
    {
        if (AppSetting.v_IsCloseRecharge)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(13);
            return;
        }
        var now = TimeSystemMgr.g_Ins.RealTime;
        if (_ordered != 0 && now - _orderedAt < Patience) return;
        (_ordered, _orderedAt) = (rgid, now);
        NetManager.Ins.SendSocket(new Release_GetOrderReqSendVo { rgid = rgid });
    }

    public void SendOrderVerifyReq(string pOrderId, string pPayload) =>
        NetManager.Ins.SendSocket(new Release_OrderVerifyReq { type = 1, orderId = pOrderId, receipt = pPayload });

    /// <summary>The order's product, now that its answer has come.</summary>
    internal int TakeOrdered()
    {
        var ordered = _ordered;
        _ordered = 0;
        return ordered;
    }
}

public sealed class RechargeMgr : Singleton<RechargeMgr>
{
    public readonly string m_Info = "serverId={0}&rolename={1}&roleid={2}&orderId={3}&cny={4}&version={5}&channel={6}";
    /// <summary>Activities that disappear where nothing is sold.</summary>
    public readonly Dictionary<int, int> m_RechargeTypeActivity = new() { [4101] = 4101 };

    public void SendRecharge(Release_RoleMessageVo pRoleMsgVo, Release_RechargeConfigVo rechargeVo, string pOrderId) =>
        BSdkMgr.Ins.Recharge(pRoleMsgVo, rechargeVo, pOrderId);
    public bool CheckRechargeActivity(int pActivityId) => m_RechargeTypeActivity.ContainsKey(pActivityId) && AppSetting.v_IsCloseRecharge;
}

/// <summary>Leads the player to where the order is paid.</summary>
public sealed class Release_GetOrderRespReceive : Release_BaseReceive<Release_GetOrderRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetOrderRespMessageVo vo)
    {
        var product = Row<Release_RechargeConfigVo>(Release_RechargeData.Ins.TakeOrdered());
        if (product == null || Role is not { } role) return;
        if (!AppSetting.v_iOSPay) RechargeMgr.g_Ins.SendRecharge(role, product, vo.orderId);
        else IAPMgr.g_Ins?.SendiOSPay(role, Release_RoleData.Ins.GetCurServer()?.serverAreaId ?? 0, vo.orderId, product,
            DllToGameUtil.AppInfo()?.clientVersion ?? "", AppSetting.v_Channel);
    }

    protected override void ProcessDataRefused(Release_GetOrderRespMessageVo vo) => Release_RechargeData.Ins.TakeOrdered();
}

public sealed class Release_OrderVerifyResp : Release_BaseReceive<Release_OrderVerifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_OrderVerifyMessageVo vo) => Release_LocalDataMgr.g_Ins.DeleteLocalRechargeDate(vo.orerid);
}

public sealed class PayNotifyReceive : Release_BaseReceive<Release_PayNotifyMessageVo>
{
    const int Paid = 1;

    protected override void ProcessDataSuccess(Release_PayNotifyMessageVo vo)
    {
        if (vo.status == Paid) Release_RechargeData.Ins.UpdateRecharge(vo.rgInfo);
        else MediatorMgr.g_Ins.OpenTipsMediator(581);
    }
}
