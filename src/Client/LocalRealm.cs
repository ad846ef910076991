using System.Net;
using Engine;
using Game.Enum;
using Game.Tool;
using Realm;

namespace Client;

/// <summary>The realm inside the client, for a player whose settings name this machine. It opens while the player reads the notice pages.</summary>
public sealed class LocalRealm : IDisposable
{
    readonly Lazy<Task<(RealmHost? Host, string Address)>> _opening = new(static () => Task.Run(Open));

    static (RealmHost?, string) Open()
    {
        var file = PathHelper.PathCombineStream(PathHelper.GetResPath(EM_ResPathType.AppSetting, "appsettinginfo") + ".txt");
        if (!File.Exists(file) || !IsHere(AppSetting.Parse(File.ReadAllText(file)).v_Realm)) return (null, "");
        try
        {
            var host = RealmHost.Start(new RealmOptions());
            _ = HttpManager.Client.GetAsync($"http://{host.Address}/"); // both sides take long for their very first request
            return (host, host.Address);
        }
        catch (RealmBusyException busy) { return (null, busy.Address); } // a second window joins the first one's world
        catch (Exception e)
        {
            Log.Error($"the realm can't be opened: {e.Message}"); // the player is asked to try again, as with any realm that is away
            return (null, "");
        }
    }

    static bool IsHere(string? host) => host == "localhost" || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);

    bool _joined;

    /// <summary>
    /// Begins to open the realm and, once it is, leads the client there; when the client is about to ask for it, that is waited for.
    /// </summary>
    public void Join(bool needed = true)
    {
        if (_joined || !_opening.Value.IsCompleted && !needed) return;
        _joined = true;
        if (_opening.Value.GetAwaiter().GetResult().Address is not { Length: > 0 } address) return;
        foreach (var (key, value) in RealmHost.SettingsFor(address)) AppSetting.Overrides[key] = value;
        AppSetting.RefreshConfig();
    }

    public void Dispose()
    {
        if (_opening.IsValueCreated) _opening.Value.GetAwaiter().GetResult().Host?.Dispose();
    }
}
