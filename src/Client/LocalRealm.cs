using System.Net;
using Engine;
using Game.Enum;
using Game.Tool;
using Realm;

namespace Client;

/// <summary>The realm inside the client, for a player whose settings name this machine. It opens while the window does.</summary>
sealed class LocalRealm : IDisposable
{
    readonly Task<(RealmHost? Host, string Address)> _opening = Task.Run(Open);

    static (RealmHost?, string) Open()
    {
        var file = PathHelper.PathCombineStream(PathHelper.GetResPath(EM_ResPathType.AppSetting, "appsettinginfo") + ".txt");
        if (!File.Exists(file) || !IsHere(AppSetting.Parse(File.ReadAllText(file)).v_Realm)) return (null, "");
        try
        {
            var host = RealmHost.Start(new RealmOptions());
            return (host, host.Address);
        }
        catch (RealmBusyException busy) { return (null, busy.Address); } // a second window joins the first one's world
    }

    static bool IsHere(string? host) => host == "localhost" || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);

    /// <summary>Waits until the realm is open and leads the client there.</summary>
    public void Join()
    {
        if (_opening.GetAwaiter().GetResult().Address is not { Length: > 0 } address) return;
        foreach (var (key, value) in RealmHost.SettingsFor(address)) AppSetting.Overrides[key] = value;
    }

    public void Dispose() => _opening.GetAwaiter().GetResult().Host?.Dispose();
}
