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
        RealmHost? host = null;
        string address;
        try { address = (host = RealmHost.Start(new RealmOptions())).Address; }
        catch (RealmBusyException busy) { address = busy.Address; } // a second window joins the first one's world
        foreach (var (key, value) in RealmHost.SettingsFor(address)) AppSetting.Overrides[key] = value;
        return host;
    }

    static bool IsHere(string? host) => host == "localhost" || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);
}
