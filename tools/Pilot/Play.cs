using System.Globalization;
using Engine;
using Game.Tool;
using Realm;

namespace Pilot;

/// <summary>
/// Plays one script: a realm and any number of clients in one process. Time passes for all of them at once, a frame after the other,
/// and only when all have done what there is to do.
/// </summary>
sealed partial class Play(string output, bool window, bool log, Album? album = null, bool alone = false) : IDisposable
{
    static readonly TimeSpan s_frame = TimeSpan.FromSeconds(1 / 30.0), s_hurriedFrame = TimeSpan.FromMilliseconds(1);
    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(30);

    /// <summary>Where a kept play holds its date and its players.</summary>
    const string Date = "date";

    // A player looks for a moment too before he says that something isn't there.
    const float Grace = 2, UsualWait = 10;

    /// <summary>
    /// A new level or an achievement may be greeted at any time, over everything. A script that doesn't come to speak of it taps it away, as
    /// a player does.
    /// </summary>
    static readonly string[] s_greetings = ["Release_RoleUpgradeMediator", "Release_AchieveReachMediator"];

    readonly string _folder = Directory.CreateTempSubdirectory("pilot-").FullName;
    readonly Dictionary<string, IsolatedClient> _clients = [];
    readonly Dictionary<string, string> _settings = [];
    readonly HashSet<string> _players = [];
    /// <summary>The lines still to be done, the present one included.</summary>
    ReadOnlyMemory<string> _ahead;
    readonly ErrorLines _errors = new(log);
    ManualClock _clock = null!;
    RealmHost? _realm;
    string _name = "1";
    TimeSpan _passed, _frame = s_frame;
    /// <summary>Time passes for clients only.</summary>
    bool _still;

    IsolatedClient Client => _clients.GetValueOrDefault(_name) ?? throw new ScriptException("no client has started");

    /// <summary>Nothing when every line succeeded, else what went wrong and where.</summary>
    public string? Run(string file)
    {
        Log.Written += _errors.Take;
        Do("fresh");
        var number = 0;
        try
        {
            var lines = File.ReadAllLines(file);
            while (number < lines.Length)
            {
                _ahead = lines.AsMemory(number);
                Do(lines[number++]);
            }
            number++;
            if (_errors.Wanted is { } wanted) throw new ScriptException($"the error \"{wanted}\" never came");
            return null;
        }
        catch (Exception e)
        {
            var reason = e is ScriptException or OperatorException ? e.Message : e.ToString();
            return $"{file}:{number}: {reason}{Picture()}{_errors.Tail()}";
        }
        finally { Log.Written -= _errors.Take; }
    }

    /// <summary>Does what somebody types, line after line, and answers each: time stands still while he thinks. What fails ends nothing.</summary>
    public void Converse()
    {
        Log.Written += _errors.Take;
        Do("fresh");
        while (Console.ReadLine() is { } line)
        {
            string answer;
            try
            {
                Do(line);
                answer = "ok";
            }
            catch (Exception e) { answer = e is ScriptException or OperatorException ? e.Message : e.ToString(); }
            foreach (var error in _errors.Flush()) Console.WriteLine("! " + error);
            Console.WriteLine(answer);
        }
        Log.Written -= _errors.Take;
    }

    string Picture()
    {
        if (!_clients.TryGetValue(_name, out var client)) return "";
        Directory.CreateDirectory(output);
        var picture = Path.Combine(output, "failure.png");
        try { client.Shoot(picture); }
        catch (Exception e) { return $"\n  no picture: {e.Message}"; }
        return $"\n  see {picture}";
    }

    void Do(string command, Words words)
    {
        switch (command)
        {
            case "fresh": Fresh(); break;
            case "start": Start(); break;
            case "restart": Stop(_name); Start(); break;
            case "keep": Keep(words.Next("folder")); break;
            case "return": Return(words.Next("folder")); break;
            case "enter": Enter(words); break;
            case "client": _name = words.Next("name"); break;
            case "setting": _settings[words.Next("key")] = words.Rest; break;
            case "date": SetDate(words.Rest); break;
            case "realm": Tell(words.Rest); break;
            case "run": RunFor(words.Number("seconds")); break;
            case "wait": Wait(words.Next("screen"), words.End ? UsualWait : words.Number("seconds")); break;
            case "open": Open(words.Next("screen")); break;
            case "click": Press(words); Step(); Client.Release(); Step(); break;
            case "touch": Touch(words); break;
            case "doubleclick": Press(words); Step(); Client.Release(); RunFor(0.1f); Client.PressAgain(); Step(); Client.Release(); Step(); break;
            case "follow": Follow(words); break;
            case "press": Press(words); Step(); break;
            case "over": Try(Client.MoveTo, words); Step(); break;
            case "release": Client.Release(); Step(); break;
            case "window": Tell(words); break;
            case "hold": Press(words, out var held); RunFor(held); Client.Release(); Step(); break;
            case "drag": Drag(words); break;
            case "wander": Wander((int)words.Number("clicks"), (int)words.Number("seed")); break;
            case "live": Live(words); break;
            case "wheel": Turn(words); break;
            case "type": Type(words); break;
            case "key": Client.PressKey(words.Next("key")); Step(); break;
            case "expect": Expect(words); break;
            case "errors": _errors.Check(); break;
            case "size": Client.Resize((int)words.Number("width"), (int)words.Number("height")); Step(); break;
            case "shot": Shoot(words.Next("file")); break;
            case "tour": Tour(); break;
            case "mirror": Mirror(words); break;
            case "again": Again(words); break;
            case "stats": Console.WriteLine(Stats()); break;
            case "idle": Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{Idle(words.Number("seconds")):P0} of a core")); break;
            default: throw new ScriptException($"there is no command {command}");
        }
    }

    // ---- programs ---------------------------------------------------------------------------------------------

    void Fresh()
    {
        foreach (var name in _clients.Keys.ToList()) Stop(name);
        _realm?.Dispose();
        foreach (var folder in Directory.EnumerateDirectories(_folder)) Directory.Delete(folder, true);
        _settings.Clear();
        _players.Clear();
        _clock = new ManualClock(new DateTime(2026, 6, 1, 10, 0, 0, DateTimeKind.Local), TimeZoneInfo.Local);
        _realm = RealmHost.Start(new RealmOptions { Folder = Path.Combine(_folder, "realm"), Time = _clock, Stepped = true, Seed = 1 });
    }

    void Start()
    {
        if (_clients.ContainsKey(_name)) throw new ScriptException($"client {_name} runs already");
        _clients[_name] = new IsolatedClient(Path.Combine(_folder, "client-" + _name), _realm!, _settings, _clock.GetUtcNow(), window, alone, _errors.Take);
        _settings.Remove("listen"); // a tape for each
        Step();
    }

    void Stop(string name)
    {
        if (_clients.Remove(name, out var client)) client.Dispose();
        Settle();
    }

    /// <summary>Closes the game and copies realm and clients into a folder from which any play may go on.</summary>
    void Keep(string folder)
    {
        if (Directory.Exists(folder) && !File.Exists(Path.Combine(folder, Date))) throw new ScriptException($"{folder} holds something else");
        foreach (var name in _clients.Keys.ToList()) Stop(name);
        _realm!.Command("stop");
        FileHelper.CopyDirectory(_folder, folder, true);
        File.WriteAllLines(Path.Combine(folder, Date), [_clock.GetLocalNow().ToString("s", CultureInfo.InvariantCulture), .. _players]);
        _realm.Command("start");
    }

    void Return(string folder)
    {
        if (!File.Exists(Path.Combine(folder, Date))) throw new ScriptException($"nothing is kept in {folder}");
        Fresh();
        _realm!.Command("stop");
        FileHelper.CopyDirectory(folder, _folder, false);
        var kept = File.ReadAllLines(Path.Combine(folder, Date));
        SetDate(kept[0]);
        _players.UnionWith(kept[1..]);
        _realm.Command("start");
    }

    void SetDate(string text)
    {
        if (text == "midnight") text = _clock.GetLocalNow().Date.AddDays(1).AddSeconds(-1).ToString("s", CultureInfo.InvariantCulture);
        if (!DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal, out var date)) throw new ScriptException($"{text} is no date");
        _clock.SetDate(date);
        foreach (var client in _clients.Values) client.SetDate(date);
    }

    void Tell(string line)
    {
        if (_realm!.Command(line) is { Length: > 0 } answer) Console.WriteLine(answer);
        Step();
    }

    /// <summary>What the desktop does to the window. While it is minimised, frames are as rare as in a real one.</summary>
    void Tell(Words words)
    {
        var happened = words.Next("event");
        Client.Tell(happened);
        if (happened is "Minimized" or "Restored") _frame = happened == "Minimized" ? 10 * s_frame : s_frame;
        Step();
    }

    /// <summary>What the shop shows to whoever comes in.</summary>
    static readonly string[] s_offers = ["Release_LimitTimeGiftBagMediator", "Release_MonthCardProMediator"];

    /// <summary>Logs in the client's own player, who is made at first: "enter 30 2" is of level 30 in the second camp.</summary>
    void Enter(Words words)
    {
        var account = "player" + _name;
        var first = _players.Add(account);
        if (_players.Count == 1 && first) Tell("hub off"); // it would lie over everything
        if (first) Tell($"create {account} 主公{_name} {(words.End ? 10 : words.Number("level"))} {(words.End ? 1 : words.Number("camp"))}");
        _settings.TryAdd("v_Unguided", "true"); // notices would lie over everything
        if (!_clients.ContainsKey(_name)) Start();
        string[] way =
        [
            "wait Release_LoginMediator", $"type (Input)input_account \"{account}\"", $"type (Input)input_password \"{account}\"",
            "click (Button)btn_login in Release_LoginMediator",
            "expect (Label)lbl_enter_server_name \"七擒孟获\"", "expect closed Release_ConnectMediator",
        ];
        foreach (var line in way) Do(line);
        if (Client.IsOpen("Release_NoticeMediator")) for (var i = 0; i < 2; i++) Do("click (Button)btn_sure in Release_NoticeMediator");
        if (first) Do("click (Checkbox)cb_agree in Release_LoginMediator");
        Do("click (Button)btn_enter in Release_LoginMediator");
        string[] before = ["Release_LoginMediator", "Release_ProgressMediator"];
        Until(UsualWait, () => before.Any(Client.IsOpen) ? "the player did not get into the game" : null);
        if (Client.IsOpen("Release_AdvertisementMediator")) return; // a script that lets the hub open wants to see what lies below it, too
        foreach (var offer in s_offers)
            if (Client.IsOpen(offer)) Do($"click (Button)btn_close in {offer}");
    }

    /// <summary>What a frame costs now, in words.</summary>
    public string Stats() => Client.Measure(Step);

    /// <summary>The same while a finger pulls at a node, so far in each frame.</summary>
    public string Stats(string node, float dx, float dy)
    {
        Until(Grace, () => Client.Press(Target.Read(new Words(node))));
        var figures = Client.Measure(() =>
        {
            Client.Move(dx, dy);
            Step();
        });
        Client.Release();
        Step();
        return figures;
    }

    /// <summary>The processor time that passes in a second in which nobody touches anything. Only in a window is anything drawn.</summary>
    public double Idle(float seconds)
    {
        var before = Environment.CpuUsage.TotalTime;
        RunFor(seconds);
        return (Environment.CpuUsage.TotalTime - before).TotalSeconds / seconds;
    }

    /// <summary>Does one line of a script.</summary>
    public void Do(string line)
    {
        var words = new Words(line);
        if (!words.End) Do(words.Next("command"), words);
        words.Done();
    }

    // ---- time -------------------------------------------------------------------------------------------------

    void Step()
    {
        var start = DateTime.UtcNow;
        Settle();
        var time = _clients.Values.Any(static c => c.Hurried) ? s_hurriedFrame : _frame;
        if (!_still) _clock.Advance(time);
        _passed += time;
        foreach (var client in _clients.Values)
        {
            client.Step(time);
            album?.Look(client);
        }
        foreach (var name in _clients.Where(c => !c.Value.Running).Select(c => c.Key).ToList()) Stop(name);
        Settle();
        if (window && start + time - DateTime.UtcNow is var left && left > TimeSpan.Zero) Thread.Sleep(left);
    }

    /// <summary>Lets realm and clients finish what they can do without time passing.</summary>
    void Settle()
    {
        var since = DateTime.UtcNow;
        while (_realm!.Step() | _clients.Values.Any(static c => c.Busy))
        {
            if (DateTime.UtcNow - since > s_patience) throw new ScriptException("something in the background never ends");
            if (_clients.Values.Any(static c => c.Busy)) Thread.Yield();
        }
    }

    void RunFor(float seconds)
    {
        for (var end = _passed + TimeSpan.FromSeconds(seconds); _passed < end;) Step();
    }

    /// <summary>Tries until it works or the time is over; then the last reason counts.</summary>
    void Until(float seconds, Func<string?> attempt)
    {
        for (var end = _passed + TimeSpan.FromSeconds(seconds); attempt() is { } reason; Step())
            if (_passed >= end) throw new ScriptException(reason);
    }

    void Wait(string screen, float seconds) => Until(seconds, () => Client.IsOpen(screen) ? null : $"{screen} did not open within {seconds} s");

    void Open(string screen) => Until(Grace, () => Client.GoTo(screen) ? null : $"{screen} did not open");

    static readonly string[] s_scenes =
        ["Release_LoginMediator", "Release_ProgressMediator", "Release_WorldMapMediator", "Release_BuildingMediator", "Release_BattleMediator"];

    /// <summary>Opens every window in turn, also those that the player can't open now, and says what the slowest frame of each took.</summary>
    public Dictionary<string, double> Tour()
    {
        const float look = 0.4f;
        var slowest = new Dictionary<string, double>();
        var before = Client.Screens(open: true);
        foreach (var screen in Client.Screens().Except([.. before, .. s_scenes]))
        {
            Client.Slowest();
            Client.Show(screen, true);
            RunFor(look);
            slowest[screen] = Client.Slowest();
            Uncover(before);
        }
        return slowest;
    }

    /// <summary>What the slowest frame since the last time took, in milliseconds.</summary>
    public double Slowest() => Client.Slowest();

    // ---- hands ------------------------------------------------------------------------------------------------

    void Try(Func<string, string?> act, Words words) => Reach(Target.Read(words), act);

    void Reach(string target, Func<string, string?> act) => Until(Grace, () =>
    {
        foreach (var greeting in s_greetings.Where(greeting => !target.Contains(greeting) && !_ahead.ToArray().Any(line => line.Contains(greeting))))
            while (Client.IsOpen(greeting) && Client.Press(Target.Read(new Words($"(Button)btn_mask in {greeting}"))) == null)
            {
                Step();
                Client.Release();
                Step();
            }
        return act(target);
    });

    void Press(Words words) => Try(target => Client.Press(target), words);

    /// <summary>A hand on the mouse: a click at a place of the picture, or a pull from there, whatever lies below it.</summary>
    void Touch(Words words)
    {
        Client.PressAt(words.Number("x"), words.Number("y"));
        Step();
        if (!words.End) Pull(words.Number("dx"), words.Number("dy"));
        Client.Release();
        Step();
    }

    void Press(Words words, out float seconds)
    {
        var target = Target.Read(words);
        seconds = words.Number("seconds");
        Reach(target, Client.Press);
    }

    void Turn(Words words)
    {
        var (target, notches) = (Target.Read(words), words.Number("notches"));
        Reach(target, place => Client.Wheel(place, notches));
        Step();
    }

    void Drag(Words words)
    {
        var target = Target.Read(words);
        var (x, y) = (words.Number("dx"), words.Number("dy"));
        Reach(target, Client.Press);
        Pull(x, y);
        Client.Release();
        Step();
    }

    void Pull(float x, float y)
    {
        const int steps = 8;
        for (var i = 1; i <= steps; i++)
        {
            Client.Move(x / steps, y / steps);
            Step();
        }
    }

    void Type(Words words)
    {
        Press(words);
        Step();
        Client.Release();
        Step();
        if (Client.Type(words.Quoted() ?? throw new ScriptException("the text is missing")) is { } reason) throw new ScriptException(reason);
        Step();
    }

    /// <summary>
    /// Does what the game's finger and adviser say, a step after the other, until they fall silent. A number begins a walkthrough, a file's
    /// name takes a picture of each step.
    /// </summary>
    void Follow(Words words)
    {
        const int mostSteps = 40, stubborn = 3;
        const float Read = 0.4f;
        var (picture, steps, same) = ("", 0, 0);
        while (!words.End)
            if (words.Next("walkthrough") is var word && !int.TryParse(word, out var walkthrough)) picture = word;
            else if (!Client.Lead(walkthrough)) throw new ScriptException($"walkthrough {walkthrough} did not begin");
        var led = Client.Led;
        while (true)
        {
            string? reason = null;
            var shown = false;
            for (var end = _passed + TimeSpan.FromSeconds(Grace); (reason = Client.Guided(out shown)) != null && _passed < end;) Step();
            if (!shown) return;
            RunFor(Read);
            if (picture != "") Shoot($"{Path.GetFileNameWithoutExtension(picture)}-{steps + 1}.png");
            if ((reason ?? Client.Follow()) is { } why) throw new ScriptException(why + At(led));
            Step();
            Client.Release();
            RunFor(Read);
            var now = Client.Led;
            same = now.SequenceEqual(led) && led[1] > 0 ? same + 1 : 0;
            if (same == stubborn) throw new ScriptException("nothing comes of it" + At(led));
            if (++steps == mostSteps) throw new ScriptException("the finger never rests" + At(led));
            led = now;
        }

        static string At(int[] step) => step[1] == 0 ? "" : $" (step {step[0]} of {step[1]})";
    }

    /// <summary>Clicks about like a child, and stops at the first error.</summary>
    void Wander(int clicks, int seed)
    {
        var chance = new Random(seed);
        Queue<string> last = new();
        for (var i = 0; i < clicks; i++)
        {
            if (Client.Wander(chance.Next()) is { } touched)
            {
                last.Enqueue(touched);
                if (last.Count > 12) last.Dequeue();
                if (log) Console.WriteLine($"{i} {touched}");
                Step();
                if (chance.Next(8) == 0) Pull(chance.Next(-360, 360), chance.Next(-360, 360));
                Client.Release();
            }
            RunFor(chance.Next(12) == 0 ? 4 : chance.NextSingle());
            try
            {
                _errors.Check();
                if (Client.Unfinished() is { } text) throw new ScriptException($"\"{text}\" is shown");
            }
            catch (ScriptException e) { throw new ScriptException($"after {string.Join(", ", last)}: {e.Message}"); }
        }
    }

    // ---- eyes -------------------------------------------------------------------------------------------------

    void Expect(Words words)
    {
        if (words.Try("error")) _errors.Want(words.Quoted() ?? throw new ScriptException("the text is missing"));
        else if (words.Try("open")) Wait(words.Next("screen"), Grace);
        else if (words.Try("closed")) Closed(words.Next("screen"));
        else
        {
            var state = new[] { "shown", "hidden", "enabled", "disabled" }.FirstOrDefault(words.Try);
            var target = Target.Read(words);
            var wanted = state ?? (words.Quoted() is { } text ? '"' + text
                : words.Next("comparison") + " " + Figure(words).ToString(CultureInfo.InvariantCulture));
            Until(Grace, () => Client.Expect(target, wanted));
        }
    }

    /// <summary>A number, or what the realm answers to a command.</summary>
    float Figure(Words words)
    {
        if (!words.Try("realm")) return words.Number("number");
        if (float.TryParse(_realm!.Command(words.Rest), CultureInfo.InvariantCulture, out var answer)) return answer;
        throw new ScriptException("the realm's answer is no number");
    }

    void Closed(string screen) => Until(Grace, () => Client.IsOpen(screen) ? $"{screen} is open" : null);

    void Shoot(string file)
    {
        var path = Path.IsPathRooted(file) || file.Contains('/') ? file : Path.Combine(output, file);
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        Client.Shoot(path);
    }

    public void Dispose()
    {
        foreach (var client in _clients.Values) client.Dispose();
        _realm?.Dispose();
        Directory.Delete(_folder, true);
    }
}
