using System.Globalization;
using Game.Recharge;

namespace Game.Channel;

public enum ReportEventType
{
    Install, Session, CompleteRegistration, TutorialCompletion, InitiatedCheckout, Purchase, SpendCredit, ALogin, OpenfromPushNotification,
}

/// <summary>What the game asks of the channel's SDK.</summary>
public sealed class BSdkMgr
{
    public static readonly BSdkMgr Ins = new();

    static ChannelSdk Sdk => ChannelSdk.Ins;

    /// <summary>Logs in whom the player switched to before the restart; else the SDK answers, and its login follows.</summary>
    public void Login()
    {
        Log.Info("SdkMgr Login");
        if (SwitchedAccount.Take() is var (token, userId, userName)) Release_StartData.Ins.LoginPlatform(token, userId, userName);
        else Sdk.Init();
    }

    /// <summary>The goods come from the game server once it has verified the order, whatever the SDK says.</summary>
    public void Recharge(Release_RoleMessageVo roleMessageVo, Release_RechargeConfigVo goodsInfoVo, string orderId) =>
        Sdk.Pay(Order(roleMessageVo, goodsInfoVo, orderId), roleMessageVo.GetGameRoleInfo());

    public static ChannelOrder Order(Release_RoleMessageVo roleMessageVo, Release_RechargeConfigVo goodsInfoVo, string orderId)
    {
        var role = roleMessageVo.GetGameRoleInfo();
        var goods = goodsInfoVo.get_gold.ToString(CultureInfo.InvariantCulture) + Release_Const.MONEY_NAME;
        return new()
        {
            GoodsId = goodsInfoVo.id.ToString(), GoodsName = goods, GoodsDescription = goods, Extras = $"{AppSetting.v_Channel}-{role.ServerId}-{role.Id}",
            Price = goodsInfoVo.money, Amount = goodsInfoVo.money, CallbackAddress = AppSetting.v_RechargeUrl ?? "", GameOrderId = orderId,
        };
    }

    public void OnGameExit()
    {
        if (Sdk.HasExitDialog) Sdk.Exit();
        else Device.Quit();
    }

    public void OnLogout() => Sdk.Logout();

    /// <summary>Marketing events; the desktop's channel collects none.</summary>
    public void U2I_ReportEvent(ReportEventType eventType, string args = "") { }
}
