using System.Text.Json;
using Engine;
using Game.Enum;
using Game.Mgr;
using Game.Tool;

namespace Game.Enum
{
    public enum EM_PlatformTarget { iOS, Android }
}

/// <summary>The settings asset as it is written: missing keys leave no value.</summary>
public sealed class AppSettingInfo
{
    public int v_Platform, v_Channel;
    public bool v_IsHidePro, v_IsFps, v_HotUpdateMode, v_IsHotDLL, v_IsHotPdb, v_LogEnabled, v_iOSPay;
    public bool v_ChannelWindows; // for developers: a channel that asks in small windows how it is to answer
    public bool v_BattleGrid;     // for developers: the cells of battlefields and the ways of their units
    public bool v_Unguided;       // for tests: nothing explains itself unasked
    public string? v_Version, v_PackageName, v_Realm, v_RealmUrl, v_ServerPortIp, v_HttpServerPortIp, v_RechargeUrl;
}

/// <summary>The settings of this client, for the whole program.</summary>
public static class AppSetting
{
    /// <summary>The package that pays through the store and shows its filing number.</summary>
    public const string ReleasePackage = "com.threekingdoms.release";

    public static int v_Platform, v_Channel;
    public static bool v_IsHidePro, v_IsFps, v_HotUpdateMode, v_IsHotDLL, v_IsHotPdb, v_LogEnabled;
    public static string? v_Version, v_PackageName, v_Realm, v_RechargeUrl;
    public static string? v_RealmUrl = "/login/version?", v_ServerPortIp = ":1010", v_HttpServerPortIp = ":9800";

    public static EM_PlatformTarget v_TargetPlatform;
    public static bool v_iOSPay, v_IsCloseRecharge, v_ChannelWindows, v_BattleGrid, v_Unguided;

    /// <summary>What a developer or a test wants otherwise than the asset says, by key.</summary>
    public static Dictionary<string, string> Overrides { get; } = [];

    /// <summary>Makes the game's shows repeat themselves.</summary>
    public static int? Seed { get; private set; }

    /// <summary>A good app-info reply opens the ways to buy, unless this is wanted otherwise.</summary>
    public static bool SellsNothing { get; private set; }

    /// <summary>The same with "network", the kind of connection that the game is to see, "recharge", which may be "closed", and "seed".</summary>
    public static void Override(string key, string value)
    {
        if (key == "network") Network.Kind = System.Enum.Parse<NetworkKind>(value, ignoreCase: true);
        else if (key == "recharge") SellsNothing = value == "closed";
        else if (key == "seed") Seed = int.Parse(value);
        else Overrides[key] = value;
    }

    public static void RefreshConfig() => AssetMgr.g_Ins.LoadTxt(PathHelper.GetResPath(EM_ResPathType.AppSetting, "appsettinginfo"), LoadConfig, false, false);

    public static AppSettingInfo Parse(string json) => Json.Read<AppSettingInfo>(json);

    public static void LoadConfig(object? asset)
    {
        if (asset is not TextAsset text) return;
        AppSettingInfo info;
        try { info = Parse(text.Text); }
        catch (JsonException e)
        {
            Engine.Log.Error($"{text.Name}: {e.Message}");
            return;
        }
        foreach (var (key, value) in Overrides) Apply(info, key, value);

        v_Platform = info.v_Platform;
        v_Channel = info.v_Channel;
        v_IsHidePro = info.v_IsHidePro;
        v_Version = info.v_Version;
        v_PackageName = info.v_PackageName;
        v_IsFps = info.v_IsFps;
        v_Realm = info.v_Realm;
        v_RealmUrl = info.v_RealmUrl;
        v_ServerPortIp = info.v_ServerPortIp;
        v_HttpServerPortIp = info.v_HttpServerPortIp;
        v_HotUpdateMode = info.v_HotUpdateMode;
        v_IsHotDLL = info.v_IsHotDLL;
        v_IsHotPdb = info.v_IsHotPdb;
        v_LogEnabled = info.v_LogEnabled;
        v_RechargeUrl = info.v_RechargeUrl;
        v_ChannelWindows = info.v_ChannelWindows;
        v_BattleGrid = info.v_BattleGrid;
        v_Unguided = info.v_Unguided;

        v_TargetPlatform = v_Platform == 1 ? EM_PlatformTarget.iOS : EM_PlatformTarget.Android;
        if (v_TargetPlatform == EM_PlatformTarget.iOS && v_PackageName == ReleasePackage) v_iOSPay = true;
    }

    static void Apply(AppSettingInfo info, string key, string value)
    {
        if (typeof(AppSettingInfo).GetField(key) is { } field) field.SetValue(info, Convert.ChangeType(value, field.FieldType));
        else Engine.Log.Error($"there is no setting {key}");
    }

    public static void Log()
    {
        foreach (var (key, value) in new (string, object?)[]
        {
            ("v_Platform", v_Platform), ("v_Channel", v_Channel), ("v_IsCloseRecharge", v_IsCloseRecharge), ("v_Version", v_Version),
            ("v_PackageName", v_PackageName), ("v_IsFps", v_IsFps), ("v_Realm", v_Realm), ("v_RealmUrl", v_RealmUrl),
            ("v_ServerPortIp", v_ServerPortIp), ("v_HotUpdateMode", v_HotUpdateMode), ("v_IsHotDLL", v_IsHotDLL),
        })
            Engine.Log.Info($"======> {key}  {value}");
    }
}
