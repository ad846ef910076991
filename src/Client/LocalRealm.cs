using System.Net;
using Engine;
using Game.Enum;
using Game.Tool;
using Realm;

namespace Client;

/// <summary>The realm inside the client, for a player whose settings name this machine.</summary>
static class LocalRealm
{
    public static RealmHost? Start()
    {
        var file = PathHelper.PathCombineStream(PathHelper.GetResPath(EM_ResPathType.AppSetting, "appsettinginfo") + ".txt");
        if (!File.Exists(file) || !IsHere(AppSetting.Parse(File.ReadAllText(file)).v_Realm)) return null;
        var host = RealmHost.Start(new RealmOptions());
        foreach (var (key, value) in host.Settings) AppSetting.Overrides[key] = value;
        return host;
    }

    static bool IsHere(string? host) => host == "localhost" || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);
}
