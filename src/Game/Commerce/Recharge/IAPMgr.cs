using Game.Channel;

namespace Game.Recharge;

/// <summary>Buys in the device's store. The store's plug-in answers by calling one of the four operations by its name.</summary>
public sealed class IAPMgr : Component
{
    public static IAPMgr? g_Ins { get; private set; }

    static Release_iOSPayWaitMediator? Wait => Screen<Release_iOSPayWaitMediator>();

    protected override void Start() => g_Ins = this;

    public void SendiOSPay(
        Release_RoleMessageVo pRoleMsgVo, int serverAreaId, string pOrderId, Release_RechargeConfigVo pRechargeConfig, string pVersion, int pChannel)
    {
        Wait?.Open();
        DeviceStore.Buy(BSdkMgr.Order(pRoleMsgVo, pRechargeConfig, pOrderId), pRechargeConfig.product_id,
            (callback, content) => GetType().GetMethod(callback)!.Invoke(this, [content]));
    }

    public void OnIAPCanMakePaymentsError(string content)
    {
        Wait?.Close();
        MediatorMgr.g_Ins.OpenSysPopMediatorTwo(Text(3135), ResInitMgr.g_Ins.RestartToStart, null, Release_Language.reLogin);
    }

    public void OnIAPProductConfigError(string content)
    {
        Wait?.Close();
        MediatorMgr.g_Ins.OpenSysPopMediatorOne(Text(3136), null, Release_Language.sure);
    }

    /// <summary>The receipt is kept until the server has confirmed it, whatever happens in between.</summary>
    public void OnIAPCompleteTransaction(string content)
    {
        Wait?.Close();
        if (content.Split(',') is not [_, var orderId, _, var receipt, ..]) return;
        Release_LocalDataMgr.g_Ins.AddLocalRechargeDate(orderId, receipt);
        Release_RechargeData.Ins.SendOrderVerifyReq(orderId, receipt);
    }

    public void OnIAPFailedTransaction(string str)
    {
        Wait?.Close();
        Log.Error("======> " + str);
    }
}

/// <summary>Keeps the player from clicking while the store is asked.</summary>
public sealed class Release_iOSPayWaitMediator : Release_BaseMediator;
