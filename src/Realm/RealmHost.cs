using System.IO.Pipelines;
using System.Text;
using Engine;
using Realm.Chat;
using Realm.Recharge;

namespace Realm;

public sealed record RealmOptions
{
    /// <summary>Holds the realm's memory, and in "res" the resource versions that it publishes.</summary>
    public string Folder { get; init; } = Path.Combine(Folders.Data, "realm");
    /// <summary>The folder of the configuration tables.</summary>
    public string Tables { get; init; } = Path.Combine(Folders.Packaged, "AllRes", "ab", "cfg");
    /// <summary>The folder of the battlefields' grids.</summary>
    public string Fields { get; init; } = Path.Combine(Folders.Packaged, "AllRes", "ab", "map", "json");
    /// <summary>0 takes a free one.</summary>
    public int Port { get; init; }
    public TimeProvider Time { get; init; } = TimeProvider.System;
    /// <summary>Makes all chance come out the same each time.</summary>
    public int? Seed { get; init; }
    /// <summary>No thread, no port: the owner steps the realm and connects with <see cref="RealmHost.Connect"/>.</summary>
    public bool Stepped { get; init; }
}

/// <summary>Another program keeps the same world open, at that address.</summary>
public sealed class RealmBusyException(string address) : IOException($"this world is open at {address}")
{
    public string Address => address;
}

/// <summary>A running realm: login, game and chat server and the web side of one world, on this machine only.</summary>
public sealed class RealmHost : IDisposable
{
    static readonly TimeSpan s_betweenSaves = TimeSpan.FromSeconds(1), s_betweenWarnings = TimeSpan.FromMinutes(1);
    static readonly string[] s_tableFiles = [".txt", ".csv"];

    readonly RealmOptions _options;
    readonly Clock _clock;
    readonly Web _web;
    TableStore? _tables;
    readonly HashSet<Session> _sessions = [];
    readonly Dictionary<long, ChatDoor> _chatDoors = [];
    FileStream? _lock;
    Loop? _loop;
    Port? _port;
    Server? _server;
    TimeSpan _saved, _nextWarning;
    int _number;

    RealmHost(RealmOptions options)
    {
        _options = options;
        _clock = new Clock(options.Time);
        _web = new Web(Path.Combine(options.Folder, "res"));
        _number = options.Port;
    }

    TableStore ReadTables()
    {
        var tables = new TableStore();
        foreach (var name in ACSVFilter.Ins.listConfig)
        {
            var file = Path.Combine(_options.Tables, name);
            if (s_tableFiles.Select(kind => file + kind).FirstOrDefault(File.Exists) is not { } found) continue;
            try { tables.Add(name, File.ReadAllBytes(found)); }
            catch (TableException e) { Log.Error("realm: " + e.Message); } // the client tells its player
        }
        return tables;
    }

    /// <exception cref="RealmBusyException">Its folder belongs to another running realm, whose address is empty until it is open.</exception>
    public static RealmHost Start(RealmOptions options)
    {
        var host = new RealmHost(options);
        host.Open();
        return host;
    }

    public bool IsOpen => _server != null;

    /// <summary>Its memory was damaged when it opened, and some of what came last may be missing.</summary>
    public bool WasDamaged => _server is { Store.WasDamaged: true };

    /// <summary>Host and port, for HTTP and all three connections of the game.</summary>
    public string Address => $"127.0.0.1:{_number}";

    /// <summary>The client's settings that lead to a realm, by their keys.</summary>
    public static IReadOnlyDictionary<string, string> SettingsFor(string address)
    {
        var (host, port) = (address.Split(':')[0], address.Split(':')[1]);
        return new Dictionary<string, string>
        {
            ["v_Realm"] = host, ["v_RealmUrl"] = $":{port}/login/version?", ["v_ServerPortIp"] = $":{port}",
            ["v_RechargeUrl"] = $"http://{address}{Orders.Page}",
        };
    }

    /// <summary>What an HTTP client in this process goes through instead of a socket.</summary>
    public HttpMessageHandler Http => _web;

    void Open()
    {
        Directory.CreateDirectory(_options.Folder);
        var known = Path.Combine(_options.Folder, "address");
        try { _lock = new FileStream(Path.Combine(_options.Folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None); }
        catch (IOException e) when (SafeFile.IsHeld(e)) { throw new RealmBusyException(SafeFile.Read(known, Encoding.UTF8.GetString) ?? ""); }

        try
        {
            SafeFile.Patiently(() => File.Delete(known)); // nobody is to look for it where it was last time
            Open(new Store(Path.Combine(_options.Folder, "realm.db")));
        }
        catch
        {
            _server = null;
            _port?.Dispose();
            _lock.Dispose();
            throw;
        }
        try { SafeFile.Write(known, Encoding.UTF8.GetBytes(Address)); } // whoever waits for it never reads half of it
        catch
        {
            Close(); // or nobody could open it once the disk has room again
            throw;
        }
        Log.Info($"realm: open at {Address}");
    }

    void Open(Store store)
    {
        if (!_options.Stepped) _number = (_port = Listen()).Number;
        var messages = new MessageCodec();
        messages.Init();
        ConnectMessages.Register(messages);
        _loop = new Loop(_clock);
        _server = new Server(_loop, _clock, _web, store, messages, _tables ??= ReadTables())
        {
            Address = Address, ChatFor = ChatFor, Fields = _options.Fields, Random = _options.Seed is { } seed ? new(seed) : new(),
        };
        _server.Start();
        _loop.Round = Round;
        _web.Open = true;
        if (!_options.Stepped) _loop.StartThread();
    }

    Port Listen()
    {
        try { return new Port(_number, _web, pipe => Serve(pipe, 0)); }
        catch (IOException) when (_options.Port == 0 && _number != 0) { return new Port(0, _web, pipe => Serve(pipe, 0)); } // taken while the realm was closed
    }

    string ChatFor(long account)
    {
        if (_options.Stepped) return Address;
        if (_chatDoors.TryGetValue(account, out var door)) door.Expect();
        else _chatDoors[account] = door = new ChatDoor(pipe => Serve(pipe, account));
        return $"127.0.0.1:{door.Number}";
    }

    void Close()
    {
        if (_server is not { } server || _loop is not { } loop) return;
        _server = null;
        _web.Open = false;
        loop.Call(() =>
        {
            foreach (var session in _sessions)
            {
                session.Close();
                server.Ended(session);
            }
            foreach (var door in _chatDoors.Values) door.Dispose();
            _chatDoors.Clear();
            return true;
        });
        _port?.Dispose();
        loop.Dispose();
        _sessions.Clear();
        try { server.Store.Dispose(); }
        catch (Exception e) { Log.Error($"realm: what came last isn't kept: {e}"); }
        _lock?.Dispose();
        Log.Info("realm: closed");
    }

    void Round()
    {
        if (_server is not { } server) return;
        server.Turn();
        if (_clock.Elapsed - _saved < s_betweenSaves) return;
        _saved = _clock.Elapsed;
        try { server.Store.Save(); }
        catch when (_clock.Elapsed >= _nextWarning)
        {
            _nextWarning = _clock.Elapsed + s_betweenWarnings;
            server.Get<Chats>().Tell(Chats.NothingKept, "");
            throw;
        }
    }

    async Task Serve(IDuplexPipe pipe, long? guest)
    {
        if (_server is not { } server || _loop is not { } loop) return;
        var link = new Link(pipe);
        var session = new Session(server, link, guest);
        loop.Post(() => _sessions.Add(session));
        await link.ReadAsync(body => loop.Run(() => server.Received(session, body)));
        loop.Post(() =>
        {
            _sessions.Remove(session);
            server.Ended(session);
        });
    }

    /// <summary>A connection without a socket. Throws like a refused one when the realm is closed.</summary>
    public Stream Connect()
    {
        if (!IsOpen) throw new IOException("the realm is closed");
        var link = new MemoryLink();
        _ = Serve(link, null);
        return link.Open();
    }

    /// <summary>Leads every client of this process here, without sockets.</summary>
    public void PlugIn()
    {
        Dialer.Dial = async (_, _, _) => Connect();
        HttpManager.Client = new HttpClient(_web, disposeHandler: false) { Timeout = Timeout.InfiniteTimeSpan };
    }

    /// <summary>Does everything that waits or is due, unless the realm has a thread that does. True when there was anything.</summary>
    public bool Step() => _loop is { HasThread: false } loop && IsOpen && loop.Step();

    /// <summary>Carries out an operator command and returns what it says; "help" lists them.</summary>
    /// <exception cref="OperatorException">It can't be carried out.</exception>
    public string Command(string line)
    {
        switch (line.Trim())
        {
            case "stop":
                Close();
                return "stopped";
            case "start":
                if (!IsOpen) Open();
                return Address;
        }
        if (_server is not { } server || _loop is not { } loop) throw new OperatorException("the realm is stopped (try start)");
        return loop.Call(() =>
        {
            var said = "";
            server.Do(() => said = server.Operators.Run(line));
            server.Turn();
            return said;
        });
    }

    public void Dispose() => Close();
}
