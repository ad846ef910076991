using Engine;

namespace Client;

/// <summary>The running game: a window, the clock of its frames and the stage. Whoever owns it says when a frame is due.</summary>
public sealed class Host : IDisposable
{
    const int Rate = 30, IdleRate = 3;

    readonly Window _window;
    readonly GameEnter _entry;
    bool _paused;

    public Host(Window window, TimeProvider time)
    {
        _window = window;
        _window.Input += Take;
        FrameClock.Current = new FrameClock(time) { Rate = Rate };
        Scenes.Add(Stage);
        var entry = new Node("GameEnter");
        Stage.Keep(entry);
        var display = new Node("Display", entry);
        foreach (var name in (string[])["CreatePlayer", "UIShow", "NpcPortrait", "DisplayCamera"]) _ = new Node(name, display);
        _entry = entry.AddComponent<GameEnter>();
    }

    public Stage Stage { get; } = Stage.Current = new Stage();

    /// <summary>False once the player has left.</summary>
    public bool Running { get; private set; } = true;

    public TimeSpan Left => FrameClock.Current.Left;

    public void Frame()
    {
        _window.Deliver();
        var clock = FrameClock.Current;
        var seconds = clock.Next();
        while (clock.TakeFixedStep()) Stage.FixedUpdate(FrameClock.FixedSeconds);
        Stage.Update(seconds);
        Stage.LateUpdate(seconds);
    }

    void Take(InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.CloseRequested: Running = false; break;
            case InputKind.Minimized: Pause(true); break;
            case InputKind.Restored: Pause(false); break;
        }
    }

    void Pause(bool paused)
    {
        if (_paused == paused) return;
        _paused = paused;
        _entry.OnApplicationPause(paused);
        FrameClock.Current.Rate = paused ? IdleRate : Rate;
    }

    public void Dispose() => _entry.OnApplicationQuit();
}
