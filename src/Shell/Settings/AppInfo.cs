/// <summary>What the realm says about this client: the data of the app-info reply.</summary>
public sealed class AppInfo
{
    public string clientUrl = "", clientVersion = "", resVersion = "", resUrl = "";
    public int rechargeOpen;

    /// <summary>0: normal, else review mode.</summary>
    public int type;
}

/// <summary>An older form of <see cref="AppInfo"/>.</summary>
public sealed class AppInfoOld
{
    public enum EUpdate { def, url, hotfix, sdk }

    public const string b = "1";
    public string version = "1.8.0", number = "", code_version = "1", realm_name = "192.168.0.1", cdn_realm_name = "127.0.0.1", app_downurl = "", isbn = "";
    public int channel, pv = 1;
    public bool is_test, is_check, is_close_recharge;
    public EUpdate eUpdate;

    public void SetJson(string json) { }
}
