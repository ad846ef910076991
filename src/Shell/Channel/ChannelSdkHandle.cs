using Engine;

namespace Game.Channel;

/// <summary>Turns what the channel's SDK reports into logins and restarts of the game. Tokens are never logged.</summary>
public sealed class ChannelSdkHandle : Component, IChannelListener
{
    public override Steps Wants => Steps.Update;

    protected override void Start() => ChannelSdk.Listener = this;

    public override void Update(float seconds)
    {
        if (Device.BackPressed && AppSetting.v_TargetPlatform == Enum.EM_PlatformTarget.Android && ChannelSdk.Ins.HasExitDialog) ChannelSdk.Ins.Exit();
    }

    static void Say(string title, string message = "") => Log.Info($"title: {title}, message: {message}");

    void IChannelListener.InitSucceeded()
    {
        Say("初始化成功");
        ChannelSdk.Ins.Login();
    }

    void IChannelListener.InitFailed(string message)
    {
        Say("初始化失败", message);
        DllMgr.g_Ins.GetHotGameEnterMethod("LoginWithAccount");
    }

    void IChannelListener.LoginSucceeded(string userId, string userName, string token, string message)
    {
        Say("登录成功", $"{userId} {userName} {message}");
        DllMgr.g_Ins.GetHotGameEnterMethod("LoginPlatform", token, userId, userName);
    }

    void IChannelListener.AccountSwitched(string userId, string userName, string token, string message)
    {
        Say("切换账号成功", $"{userId} {userName} {message}");
        SwitchedAccount.Keep(token, userId, userName);
        SceneMgr.g_Ins.CancellationGame(true);
    }

    void IChannelListener.LoginFailed(string message)
    {
        Say("登录失败", message);
        DllMgr.g_Ins.GetHotGameEnterMethod("LoginWithAccount");
    }

    void IChannelListener.LogoutSucceeded()
    {
        Say("注销成功");
        SceneMgr.g_Ins.CancellationGame(true);
    }

    void IChannelListener.Succeeded(string text) => Say("成功", text);
    void IChannelListener.Failed(string message) => Say("失败", message);
    void IChannelListener.PaySucceeded(string sdkOrderId, string gameOrderId, string extra) => Say("支付成功", $"{sdkOrderId} {gameOrderId} {extra}");
    void IChannelListener.PayFailed(string sdkOrderId, string gameOrderId, string extra) => Say("支付失败", $"{sdkOrderId} {gameOrderId} {extra}");
    void IChannelListener.PayCancelled(string sdkOrderId, string gameOrderId, string extra) => Say("支付取消", $"{sdkOrderId} {gameOrderId} {extra}");

    void IChannelListener.ExitSucceeded()
    {
        Say("退出成功");
        ChannelSdk.Ins.ExitGame();
    }

    void IChannelListener.PrivacyAgreed() => ChannelSdk.Ins.InitNative();
    void IChannelListener.PrivacyRefused() => Say("拒绝隐私协议");
}
