using System.Security.Cryptography;
using Engine;

namespace Game.Channel;

/// <summary>
/// A channel to develop with: it asks in a small window how each of its answers is to turn out, and has a bar from which the player
/// switches accounts, logs out or leaves.
/// </summary>
sealed class ChannelWindows : ChannelSdk
{
    Release_Panel? _window, _bar;

    public override void Login() => Ask("渠道登录", "以哪个渠道用户登录？", true,
        () => Greet(static (id, name, token) => Listener?.LoginSucceeded(id, name, token, "")),
        static () => Listener?.LoginFailed("the developer let it fail"), static () => Listener?.LoginFailed("cancelled"));

    public void SwitchAccount() => Ask("切换账号", "换成哪个渠道用户？", true,
        () => Greet(static (id, name, token) => Listener?.AccountSwitched(id, name, token, "")),
        static () => Listener?.Failed("the developer let the switch fail"), static () => Listener?.Failed("the switch was cancelled"));

    public override void Pay(ChannelOrder order, ChannelRole role) => Ask("支付", $"{order.GoodsName}　{order.Amount:0.##} 元", false,
        () => PayDesk.Take(order, PayDesk.Goods, (outcome, _) =>
        {
            if (outcome == PayOutcome.Paid) Listener?.PaySucceeded(Guid.NewGuid().ToString("N"), order.GameOrderId, order.Extras);
            else Listener?.PayFailed("", order.GameOrderId, order.Extras);
        }),
        () => Listener?.PayFailed("", order.GameOrderId, order.Extras), () => Listener?.PayCancelled("", order.GameOrderId, order.Extras));

    public override bool HasExitDialog => true;
    public override void Exit() => Ask("离开", "要离开游戏吗？", false,
        static () => Listener?.ExitSucceeded(), static () => Listener?.Failed("the exit failed"), static () => { });

    public override void Report(RoleReport kind, ChannelRole role) =>
        Log.Info($"channel: {kind} {role.Name}, level {role.Level}, {role.PartyName}, {role.ServerName}");

    void Ask(string title, string text, bool user, Action succeed, Action fail, Action cancel)
    {
        if (_window?.go is not { Alive: true }) _window = PayDesk.Show("p_channel");
        if (_window == null) return;
        _window.Com<Release_Label>("lbl_title").Text = title;
        _window.Com<Release_Label>("lbl_text").Text = text;
        _window.Com<BCInput>("input_user").SetActive(user);
        foreach (var (button, answer) in (ReadOnlySpan<(string, Action)>)[("btn_succeed", succeed), ("btn_fail", fail), ("btn_cancel", cancel)])
            _window.Com<Release_Button>(button).SetClickDelegate(_ =>
            {
                _window.SetActive(false);
                answer();
            });
        _window.SetActive(true);
    }

    /// <summary>The user's token is made up once and kept, as it is all that proves him.</summary>
    void Greet(Action<string, string, string> answer)
    {
        var name = _window!.Com<BCInput>("input_user").Text is { Length: > 0 } typed ? typed : "channel-user";
        var key = "channel_token." + name;
        var token = ProtectedStore.Current.GetText(key);
        if (token == "") ProtectedStore.Current.Set(key, token = RandomNumberGenerator.GetHexString(32));
        ShowBar();
        answer("id-" + name, name, token);
    }

    void ShowBar()
    {
        if (_bar?.go is { Alive: true } || (_bar = PayDesk.Show("p_channel_bar")) is not { } bar) return;
        bar.Com<Release_Button>("btn_switch").SetClickDelegate(_ => SwitchAccount());
        bar.Com<Release_Button>("btn_logout").SetClickDelegate(_ => Logout());
        bar.Com<Release_Button>("btn_exit").SetClickDelegate(_ => Exit());
    }
}
