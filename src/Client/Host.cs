using System.Diagnostics;
using System.Numerics;
using Engine;
using SkiaSharp;

namespace Client;

/// <summary>The running game: a window, the clock of its frames and the stage. Whoever owns it says when a frame is due.</summary>
public sealed class Host : IDisposable
{
    const int Rate = 30, IdleRate = 3, SecondsToTidy = 5, PicturesWithoutCard = 10, Patience = 12, PatienceAtFirst = 39;
    const long PicturesInFrame = 4 << 20;

    readonly Window _window;
    readonly GameEnter _entry;
    readonly FrameStep _update, _late, _draw;
    readonly Action<Canvas> _world;
    Window _target;
    long _shown = -1, _drawnAt, _lackedAt, _tidiedAt = Stopwatch.GetTimestamp();
    int _patience, _patienceAtFirst = PatienceAtFirst; // pictures that may still wait
    TimeSpan _drawTime;
    bool _paused, _hurried;
    Rehearsal? _rehearsal;

    public Host(Window window, TimeProvider time)
    {
        Device.KeepMemorySmall();
        _window = _target = window;
        _window.Input += Take;
        _window.Device.Ration = PicturesInFrame;
        if (_window.Device.Software) Stage.Pictures = PicturesWithoutCard;
        if (_window.Device != GraphicsDevice.None) _rehearsal = new();
        _update = new("stage", Stage.Update);
        _late = new("stage, late", Stage.LateUpdate);
        _draw = new("picture", Picture);
        _world = DrawWorld;
        Painters.Install();
        Device.Quit = () => Running = false;
        FrameClock.Current = new FrameClock(time) { Rate = Rate };
        Scenes.Add(Stage, window);
        Stage.SceneLoaded += _ => _patienceAtFirst = PatienceAtFirst;
        var entry = new Node("GameEnter");
        Stage.Keep(entry);
        Scenes.AddDisplay(entry);
        _entry = entry.AddComponent<GameEnter>();
    }

    public Stage Stage { get; } = Stage.Current = new Stage();

    public UiRoot? Interface => Stage.Roots.Select(static r => r.GetComponent<UiRoot>()).FirstOrDefault(static r => r != null);

    /// <summary>False once the player has left.</summary>
    public bool Running { get; private set; } = true;

    /// <summary>By this frame the player sees something; what takes long begins after it.</summary>
    public const int FirstPicture = 3;

    /// <summary>Plays until the player leaves, or until something wanted has come.</summary>
    public void Play(LocalRealm realm, Func<bool>? wanted = null)
    {
        const double noticePages = 0.5; // nobody asks for the realm before they have gone
        while (Running && wanted?.Invoke() != true)
        {
            Frame();
            Draw();
            var clock = FrameClock.Current;
            if (clock.Frame == FirstPicture + 1) Painters.Prepare();
            var late = clock.GameTime > noticePages; // also before the first picture, where that takes long
            if (late || clock.Frame > FirstPicture) realm.Join(needed: late);
            if (clock.Frame > FirstPicture && clock.Left is var left && left > TimeSpan.Zero) Thread.Sleep(left);
        }
    }

    /// <summary>What the last frame took, without drawing.</summary>
    public TimeSpan FrameTime { get; private set; }
    public long FrameBytes { get; private set; }

    public void Frame()
    {
        var (start, bytes) = (Stopwatch.GetTimestamp(), GC.GetAllocatedBytesForCurrentThread());
        Device.BackPressed = false;
        _window.Deliver();
        var clock = FrameClock.Current;
        var seconds = clock.Next();
        while (clock.TakeFixedStep()) Stage.FixedUpdate(FrameClock.FixedSeconds);
        _update.Run(seconds);
        _late.Run(seconds);
        (FrameTime, FrameBytes) = (Stopwatch.GetElapsedTime(start), GC.GetAllocatedBytesForCurrentThread() - bytes);
    }

    /// <summary>
    /// Shows the frame, unless nobody sees it or the picture is the same as before. While frames hurry, only a small part of the time goes
    /// into pictures. After them, and in a new scene, the first picture waits until it is whole, and a later one until what is new in it has come: for
    /// so many frames as nobody minds.
    /// </summary>
    public void Draw()
    {
        const double calm = 0.25; // seconds; while a ground is pulled about, a gap is better than a halt
        var (now, hurry) = (Stopwatch.GetTimestamp(), FrameClock.Current.Hurry);
        if (hurry != _hurried) (_hurried, _patienceAtFirst) = (hurry, PatienceAtFirst);
        if (_window.Minimized || _window.Covered || _shown == Stage.Changes && !_window.Damaged && !Rehearses) return;
        if (DllMgr.g_Ins.IsStarting) return; // the check's last picture stays until there is another
        if (hurry && Stopwatch.GetElapsedTime(_drawnAt, now) is var since && (since < _drawTime * 5 || since.TotalSeconds < 1.0 / Rate)) return;
        _shown = Stage.Changes;
        _target = _window;
        _draw.Run(0);
        var (complete, whole) = Interface is { } root ? (root.Complete, root.Whole) : (true, true);
        if (_patienceAtFirst > 0 || Stopwatch.GetElapsedTime(_lackedAt, now).TotalSeconds > calm) _patience = Patience;
        if (!complete) _lackedAt = now;
        if (whole) _patienceAtFirst = 0;
        if (_patienceAtFirst > 0 || !complete && _patience > 0)
        {
            if (_patienceAtFirst > 0) _patienceAtFirst--;
            else _patience--;
            _shown = -1;
            _window.Withhold();
        }
        else
        {
            _window.Present();
            Interface?.Seen();
        }
        _drawnAt = Stopwatch.GetTimestamp();
        _drawTime = Stopwatch.GetElapsedTime(now, _drawnAt);
    }

    public void Paint(Window window)
    {
        _target = window;
        _draw.Run(0);
        window.Present();
    }

    public void Paint(Window window, out SKImage picture)
    {
        _target = window;
        _draw.Run(0);
        picture = window.Capture();
        window.Present();
    }

    /// <summary>Behind the first pages, which cover it.</summary>
    bool Rehearses => _rehearsal != null && FrameClock.Current.Frame > FirstPicture && Interface != null;

    void Picture()
    {
        var canvas = _target.Begin(keep: Interface != null && !Rehearses);
        if (Rehearses && !_rehearsal!.Next(canvas)) _rehearsal = null;
        Interface?.Draw(canvas, alone: true, Camera.Any(Stage) ? _world : null);
        if (Stopwatch.GetElapsedTime(_tidiedAt).TotalSeconds < SecondsToTidy) return;
        _tidiedAt = Stopwatch.GetTimestamp();
        Interface?.Tidy();
    }

    void DrawWorld(Canvas canvas)
    {
        canvas.PushMatrix(Matrix3x2.CreateTranslation(Window.Design / 2));
        Camera.DrawAll(Stage, canvas);
        canvas.Pop();
    }

    void Take(InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.CloseRequested: Running = false; break;
            case InputKind.Minimized: Pause(true); break;
            case InputKind.Restored: Pause(false); break;
        }
        if (Interface?.Handle(e) != true && e is { Kind: InputKind.KeyDown, Key: Key.Escape }) Device.BackPressed = true;
    }

    void Pause(bool paused)
    {
        if (_paused == paused) return;
        _paused = paused;
        _entry.OnApplicationPause(paused);
        FrameClock.Current.Rate = paused ? IdleRate : Rate;
    }

    public void Dispose()
    {
        _entry.OnApplicationQuit();
        Preferences.Current.Save();
    }
}
