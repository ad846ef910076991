using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Client;
using Engine;
using SkiaSharp;

namespace Pilot;

/// <summary>
/// The player inside an isolated client: looks at the interface and acts on it through the window's events. Operations are called by
/// name, since the caller knows another copy of this class. Those that can fail give the reason, or nothing.
/// </summary>
public sealed class Hands
{
    const int MeasuredFrames = 90;

    readonly ManualClock _clock;
    readonly Window _window;
    readonly Host _host;
    readonly Eyes _eyes;
    Window? _card;
    Vector2 _finger;
    double? _slowest; // measured only once somebody asked, as that takes longer than many a frame
    Reading? _reading;
    bool _quit;

    public Hands(
        string folder, Func<Stream> connect, HttpMessageHandler http, Dictionary<string, string> settings, DateTimeOffset now, bool visible,
        Action<string, bool> log)
    {
        Log.Written += log;
        Folders.Data = folder;
        ProtectedStore.Current = new(Path.Combine(folder, "credentials"), desktop: false);
        if (settings.Remove("listen", out var tape)) Speaker.Tape = new(tape);
        Speaker.Enabled = visible || tape != null;
        if (Environment.GetEnvironmentVariable("PILOT_PIXELS") is { } pixels) Pixels.KeepIn(pixels);
        Dialer.Dial = (_, _, _) => Background.Run(() => Task.FromResult(connect()));
        HttpManager.Client = new HttpClient(http, disposeHandler: false) { Timeout = Timeout.InfiniteTimeSpan };
        Device.Browser = static address => Log.Info($"opened {address}");
        if (!settings.Remove("screen", out var shape)) shape = "1280 720";
        foreach (var (key, value) in settings) AppSetting.Override(key, value);
        _clock = new ManualClock(now, TimeZoneInfo.Local);
        var screen = shape.Split(' ').Select(int.Parse).ToArray();
        Window.DesignFor(new(screen[0], screen[1]));
        _window = visible ? new Window("三国 · 群雄逐鹿") : Window.Headless();
        Resize(screen[0], screen[1]);
        _host = new Host(_window, _clock);
        _eyes = new Eyes(_host);
    }

    public object? Call(string operation, object?[] arguments) =>
        GetType().GetMethod(operation)!.Invoke(this, System.Reflection.BindingFlags.DoNotWrapExceptions, null, arguments, null);

    public bool IsRunning() => _host.Running;
    public bool IsBusy() => Background.Pending > 0 || !_clock.Idle;
    public bool IsHurried() => FrameClock.Current is { Hurry: true, Waits: false };
    public bool IsOpen(string screen) => _eyes.Screen(screen) != null;
    public bool GoTo(string screen) => DllMgr.g_Ins.GetHotGameEnterMethod("GoTo", screen) is true;
    public string[] Screens(bool open) => (string[])DllMgr.g_Ins.GetHotGameEnterMethod("Screens", open)!;
    public void Show(string screen, bool open) => DllMgr.g_Ins.GetHotGameEnterMethod("Show", screen, open);
    public string[] Sprites() => _eyes.Sprites();
    public string[] Seen(string screen) => _eyes.Seen(screen);
    public string[] Ticks(string screen, bool set) => _eyes.Ticks(screen, set);
    public void Scroll(string screen, Dictionary<string, float> places) => _eyes.Scroll(screen, places);
    public float[] Wind(string screen, params float[] to) => _eyes.Wind(screen, to);
    public Dictionary<string, float> Places(string screen) => _eyes.Places(screen);
    public bool Tick(string screen, string name) => _eyes.Tick(screen, name);
    public bool Lead(int walkthrough) => DllMgr.g_Ins.GetHotGameEnterMethod("Lead", walkthrough) is true;
    public int[] Led() => (int[])DllMgr.g_Ins.GetHotGameEnterMethod("Led")!;
    public void SetDate(DateTimeOffset date) => _clock.SetDate(date);

    public void Step(TimeSpan time)
    {
        _clock.Advance(time);
        var start = _slowest == null ? 0 : Work.Now;
        _host.Frame();
        _reading?.Look((float)time.TotalSeconds);
        Speaker.Tape?.Run(time);
        if (_window.Device != GraphicsDevice.None) _host.Draw();
        if (_window.Device != GraphicsDevice.None && FrameClock.Current.Frame == Host.FirstPicture + 1) Painters.Prepare();
        if (_slowest is { } slowest) _slowest = Math.Max(slowest, Work.Now - start);
    }

    /// <summary>Milliseconds for which a frame has kept the main thread busy at most, since somebody asked.</summary>
    public double Slowest()
    {
        var slowest = _slowest ?? 0;
        _slowest = 0;
        return slowest;
    }

    /// <summary>What he could not read, since somebody asked.</summary>
    public string[] Missed()
    {
        var missed = _reading?.Report() ?? [];
        _reading ??= new(() => _host.Interface);
        return missed;
    }

    public void Quit()
    {
        if (_quit) return;
        _quit = true;
        _host.Dispose();
        Speaker.Tape?.Dispose();
        _card?.Dispose();
        _window.Dispose();
    }

    // ---- acting -----------------------------------------------------------------------------------------------

    public string? Press(string target) => _eyes.Reach(target, out var at) ?? PressAt(at);

    /// <summary>Whether the game's finger or adviser asks for something that can be done. An empty reason: nobody leads just now.</summary>
    public string? Guided() => _eyes.Guided(out _);
    public string? Follow() => _eyes.Guided(out var at) ?? PressAt(at);

    string? PressAt(Vector2 at)
    {
        UiRootMgr.g_Ins.v_UiRoot?.ForgetClick(); // it is meant for what lies there by now, however fast a script goes on
        PutDown(at);
        return null;
    }

    void PutDown(Vector2 at)
    {
        _reading?.Touch(at);
        _finger = at;
        _window.Post(InputEvent.Move(at));
        _window.Post(InputEvent.Down(at));
    }

    /// <summary>What invites to be pressed, the most inviting first: where it is, how much it calls, and its name.</summary>
    public string[] Invitations() => [.. _eyes.Invitations().OrderByDescending(static i => i.Call)
        .Select(static i => FormattableString.Invariant($"{i.At.X} {i.At.Y} {(int)i.Call} {i.Name}"))];
    public void PressAt(float x, float y) => PressAt(new Vector2(x, y));

    public void Move(float x, float y) => _window.Post(InputEvent.Move(_finger += new Vector2(x, y), 0, 1));
    public string? MoveTo(string target)
    {
        if (_eyes.Reach(target, out var at) is { } reason) return reason;
        _window.Post(InputEvent.Move(_finger = at, 0, 1));
        return null;
    }

    /// <summary>What the desktop does to the window, such as "Minimized".</summary>
    public void Tell(string happened) => _window.Post(new(Enum.Parse<InputKind>(happened, ignoreCase: true)));

    public void Release()
    {
        _reading?.LetGo();
        _window.Post(InputEvent.Up(_finger));
    }

    /// <summary>At the same place, whatever lies there now.</summary>
    public void PressAgain() => PutDown(_finger);

    public string? Wheel(string target, float notches)
    {
        if (_eyes.Reach(target, out var at) is { } reason) return reason;
        _window.Post(InputEvent.Scroll(at, notches));
        return null;
    }

    /// <summary>Types over what the field that was pressed holds.</summary>
    public string? Type(string text)
    {
        if (_host.Interface?.Focus is not { } focus || focus.GetComponent<InputField>() == null) return "there is no field to type into";
        _window.Post(InputEvent.Press(Key.A, KeyMods.Control));
        if (text == "") _window.Post(InputEvent.Press(Key.Delete));
        else _window.Post(InputEvent.Type(text));
        return null;
    }

    public void PressKey(string name)
    {
        if (!Enum.TryParse<Key>(name, ignoreCase: true, out var key)) throw new ArgumentException($"there is no key {name}");
        _window.Post(InputEvent.Press(key));
        _window.Post(InputEvent.Release(key));
    }

    readonly Dictionary<string, int> _touched = [];

    /// <summary>Presses anything within reach, what was touched least first. Says what it was.</summary>
    public string? Wander(int roll)
    {
        var choices = _eyes.Reachable().Select(c => (Name: Eyes.Place(c.Key), At: c.Value)).OrderBy(c => _touched.GetValueOrDefault(c.Name)).ToList();
        if (choices.Count == 0) return null;
        // Mostly one of the three that are newest, so that a window is looked through before it is left.
        var (name, at) = choices[roll % 4 == 0 ? roll / 4 % choices.Count : roll / 4 % Math.Min(3, choices.Count)];
        _touched[name] = _touched.GetValueOrDefault(name) + 1;
        PressAt(at);
        return $"{name} at {at.X:0}, {at.Y:0}";
    }

    public void Resize(int width, int height) => _window.SetSize(width, height);

    public string? Unfinished() => _eyes.Unfinished();

    public string Read(string target) => _eyes.Read(target);
    public string? Expect(string target, string wanted) => _eyes.Expect(target, wanted);

    // ---- pictures and figures ---------------------------------------------------------------------------------

    /// <summary>Pictures that are still on their way are waited for.</summary>
    public void Shoot(string file)
    {
        Speaker.Tape?.Note(file);
        for (var tries = 0; tries < 200; tries++)
        {
            var changes = _host.Stage.Changes;
            _host.Paint(_window);
            if (changes == _host.Stage.Changes) break;
            Thread.Sleep(10);
        }
        _host.Paint(_window, out var picture);
        using (picture)
        using (var pixels = picture.PeekPixels())
        using (var png = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, 1))!)
        using (var stream = File.Create(file)) png.SaveTo(stream);
    }

    /// <summary>What a frame costs now, drawn on the graphics card when it shows something new.</summary>
    public string Measure(Action step)
    {
        _card ??= new Window("stats", (int)_window.PixelSize.X, (int)_window.PixelSize.Y, offscreen: true);
        var (work, allocated) = (new List<double>(), new List<long>());
        step();
        _host.Paint(_card);
        var shown = _host.Stage.Changes;
        FrameStep.TakeFigures();
        for (var i = 0; i < MeasuredFrames; i++)
        {
            step();
            var (start, bytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
            _host.Paint(_card);
            _card.Device.Finish();
            work.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds + _host.FrameTime.TotalMilliseconds);
            allocated.Add(GC.GetAllocatedBytesForCurrentThread() - bytes + _host.FrameBytes);
        }
        work.Sort();
        allocated.Sort();
        using var textures = new Textures();
        _card.Device.Context?.DumpMemoryStatistics(textures);
        var figures = FrameStep.TakeFigures().Where(static f => f.Microseconds >= 1)
            .Select(static f => string.Create(CultureInfo.InvariantCulture, $"  {f.Microseconds,8:0} µs {f.Name}"));
        var (median, late) = (MeasuredFrames / 2, MeasuredFrames * 95 / 100);
        return string.Create(CultureInfo.InvariantCulture,
            $"frame {work[median]:0.00} ms median, {work[late]:0.00} ms p95, {allocated[median]} bytes allocated, ")
            + $"{GC.GetTotalMemory(true) >> 20} MB in use, {textures.Bytes >> 20} MB of textures\n{string.Join('\n', figures)}";
    }
}

/// <summary>Counts what lies on the graphics card, whoever keeps it.</summary>
sealed class Textures() : SKTraceMemoryDump(false, true)
{
    public long Bytes { get; private set; }

    protected override void OnDumpNumericValue(string dumpName, string valueName, string units, ulong value)
    {
        if (valueName == "size") Bytes += (long)value;
    }
}
