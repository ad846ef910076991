using System.Net;
using Engine;
using Game.Enum;
using Game.Tool;
using Realm;

namespace Client;

/// <summary>
/// The realm inside the client, for a player whose settings name this machine. It opens while the player reads the notice pages.
/// A second window joins the first one's world, and keeps it open when the first one closes.
/// </summary>
public sealed class LocalRealm : IDisposable
{
    static readonly TimeSpan s_betweenLooks = TimeSpan.FromSeconds(0.5);

    readonly CancellationTokenSource _leaving = new();
    Task<(RealmHost? Host, string Address)>? _opening, _joined;

    /// <summary>Why the player's world can't be opened; null while all is well.</summary>
    public string? Trouble { get; private set; }

    /// <summary>It was damaged, and some of what came last may be missing.</summary>
    public bool WasDamaged { get; private set; }

    (RealmHost?, string) Open()
    {
        var file = PathHelper.PathCombineStream(PathHelper.GetResPath(EM_ResPathType.AppSetting, "appsettinginfo") + ".txt");
        if (!File.Exists(file) || !IsHere(AppSetting.Parse(File.ReadAllText(file)).v_Realm)) return (null, "");
        try
        {
            var host = RealmHost.Start(new RealmOptions());
            WasDamaged = host.WasDamaged;
            _ = HttpManager.Client.GetAsync($"http://{host.Address}/"); // both sides take long for their very first request
            return (host, host.Address);
        }
        catch (RealmBusyException busy) when (busy.Address == "") // both windows were started at once: the other one is about to open
        {
            Thread.Sleep(s_betweenLooks);
            return Open();
        }
        catch (RealmBusyException busy) { return (null, busy.Address); }
        catch (Exception e)
        {
            Log.Error($"the realm can't be opened: {Trouble = e.Message}");
            return (null, "");
        }
    }

    static bool IsHere(string? host) => host == "localhost" || IPAddress.TryParse(host, out var address) && IPAddress.IsLoopback(address);

    /// <summary>Waits until nobody else keeps the world open, and opens it where everybody looks for it.</summary>
    async Task<(RealmHost?, string)> TakeOver(string address)
    {
        var port = int.Parse(address.Split(':')[1]);
        while (true)
        {
            await Task.Delay(s_betweenLooks, _leaving.Token).ConfigureAwait(false);
            try
            {
                var host = RealmHost.Start(new RealmOptions { Port = port });
                return (host, host.Address);
            }
            catch (RealmBusyException) { }
            catch (Exception) { port = 0; } // another program has taken it, or the disk has no room yet
        }
    }

    /// <summary>
    /// Begins to open the realm and, once it is, leads the client there; when the client is about to ask for it, that is waited for.
    /// </summary>
    public void Join(bool needed = true)
    {
        _opening ??= Task.Run(Open);
        if (_joined == _opening || !_opening.IsCompleted && (_joined != null || !needed)) return;
        _joined = _opening;
        var (host, address) = _joined.GetAwaiter().GetResult();
        if (address == "") return;
        foreach (var (key, value) in RealmHost.SettingsFor(address)) AppSetting.Overrides[key] = value;
        AppSetting.RefreshConfig();
        if (host == null) _opening = TakeOver(address);
    }

    public void Dispose()
    {
        _leaving.Cancel();
        try { _opening?.GetAwaiter().GetResult().Host?.Dispose(); }
        catch (OperationCanceledException) { } // it was another's to the end
    }
}
