using System.Text.Json.Nodes;

namespace Game.Channel;

/// <summary>Who has logged in through the channel.</summary>
public sealed class User
{
    public string userid = "", token = "", channelid = "", imsi = "", imei = "", mac = "", ua = "";
    public JsonNode? extraMessage;
}

/// <summary>Where the game begins once its tables are there: the login screen, with the channel's login in front of it.</summary>
public sealed class BChannelMgr
{
    public static readonly BChannelMgr Ins = new();

    public User user = new();
    public int phoneNetState;

    public void LoginSdk()
    {
        if (Screen<Release_LoginMediator>() is not { } screen) return;
        screen.Open();
        screen.ShowMeLogin();
        BSdkMgr.Ins.Login();
    }

    public void Reset() => user = new();
    public void WifiChanged(string state) => phoneNetState = GameUtil.IntParse(state);
}
