namespace Game.Channel;

/// <summary>A role as it is reported to the channel.</summary>
public sealed class ChannelRole
{
    public string Id = "", Name = "", Level = "", Balance = "", VipLevel = "", CreateTime = "", Power = "";
    public string PartyId = "", PartyName = "", ServerId = "", ServerName = "";
    public string Gender = "男", ProfessionId = "11", Profession = "法师", PartyRoleId = "1", PartyRoleName = "帮主", FriendList = "无";
    public string? FightPower;
}

public sealed class ChannelOrder
{
    public string GoodsId = "", GoodsName = "", GoodsDescription = "", Unit = "个", Extras = "", CallbackAddress = "", GameOrderId = "";
    public int Count = 1;
    public double Price, Amount;
}

public enum RoleReport { Created, Entered, Updated }

/// <summary>What a channel's SDK tells the game.</summary>
public interface IChannelListener
{
    void InitSucceeded();
    void InitFailed(string message);
    void LoginSucceeded(string userId, string userName, string token, string message);
    void AccountSwitched(string userId, string userName, string token, string message);
    void LoginFailed(string message);
    void LogoutSucceeded();
    void Succeeded(string text);
    void Failed(string message);
    void PaySucceeded(string sdkOrderId, string gameOrderId, string extra);
    void PayFailed(string sdkOrderId, string gameOrderId, string extra);
    void PayCancelled(string sdkOrderId, string gameOrderId, string extra);
    void ExitSucceeded();
    void PrivacyAgreed();
    void PrivacyRefused();
}

/// <summary>
/// The channel that this build comes from. The desktop's own has no login: it says so, and the player logs in with an account of the game.
/// Nothing costs real money there: orders are paid with what the realm gives each account. Everything works without <see cref="Init"/>, too.
/// </summary>
public class ChannelSdk
{
    static readonly ChannelSdk s_none = new(), s_windows = new ChannelWindows();

    public static ChannelSdk Ins => AppSetting.v_ChannelWindows ? s_windows : s_none;

    public static IChannelListener? Listener { get; set; }

    public virtual void Init() => Listener?.InitSucceeded();
    public virtual void InitNative() { }
    public virtual void Login() => Listener?.LoginFailed("this channel has no login of its own");
    public virtual void Logout() => Listener?.LogoutSucceeded();
    public virtual void Pay(ChannelOrder order, ChannelRole role) => PayDesk.Open(order, (outcome, receipt) =>
    {
        if (outcome == PayOutcome.Paid) Listener?.PaySucceeded(receipt, order.GameOrderId, order.Extras);
        else if (outcome == PayOutcome.Cancelled) Listener?.PayCancelled("", order.GameOrderId, order.Extras);
        else Listener?.PayFailed("", order.GameOrderId, order.Extras);
    });
    public virtual void Report(RoleReport kind, ChannelRole role) { }

    /// <summary>Whether the channel asks by itself before the game ends.</summary>
    public virtual bool HasExitDialog => false;
    public virtual void Exit() => Listener?.ExitSucceeded();
    public void ExitGame() => Engine.Device.Quit();
}
