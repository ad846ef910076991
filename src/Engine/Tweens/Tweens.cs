using System.Numerics;

namespace Engine;

/// <summary>The values that are on their way.</summary>
public sealed class Tweens
{
    readonly List<Tween> _running = [];

    /// <summary>Hands a value between two ends to a setter in every frame, from the next one on.</summary>
    public Tween Start(float from, float to, float seconds, Action<float> step) => Add(from, to, seconds, step, float.Lerp);
    public Tween Start(Vector2 from, Vector2 to, float seconds, Action<Vector2> step) => Add(from, to, seconds, step, Vector2.Lerp);
    public Tween Start(Vector3 from, Vector3 to, float seconds, Action<Vector3> step) => Add(from, to, seconds, step, Vector3.Lerp);
    public Tween Start(Color from, Color to, float seconds, Action<Color> step) => Add(from, to, seconds, step, Color.Lerp);

    Tween Add<T>(T from, T to, float seconds, Action<T> step, Func<T, T, float, T> between)
    {
        var tween = new Tween(this, seconds, share => step(between(from, to, share)));
        _running.Add(tween);
        return tween;
    }

    /// <summary>Belongs to the beginning of a frame.</summary>
    public void Update(float seconds)
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++)
            try { _running[i].Advance(seconds); }
            catch (Exception e)
            {
                _running[i].Stop();
                Log.Error($"a tween failed: {e}");
            }
        _running.RemoveAll(static t => t.Finished);
    }

    /// <summary>Pauses or stops what runs on a target, on one of its values or on all.</summary>
    public void Pause(object target, string? value = null) { foreach (var tween in _running) if (tween.IsOn(target, value)) tween.Pause(); }
    public void Stop(object target, string? value = null) { foreach (var tween in _running) if (tween.IsOn(target, value)) tween.Stop(); }

    /// <summary>The scene changes: only what runs on something that stays goes on.</summary>
    internal void Forsake() { foreach (var tween in _running) if (!tween.Held) tween.Stop(); }
}

/// <summary>One value on its way. A tween that was stopped, or whose node is gone, has finished without its end notice.</summary>
public sealed class Tween : IOperation
{
    readonly Tweens _host;
    readonly Action<float> _step;
    readonly float _seconds;
    float _time;
    Ease _ease;
    int _passes = 1;
    bool _back;
    object? _target;
    string? _value;
    Action? _done;

    internal Tween(Tweens host, float seconds, Action<float> step) => (_host, _seconds, _step) = (host, seconds, step);

    public bool Finished { get; private set; }
    public bool Paused { get; private set; }

    public Tween Ease(Ease ease) { _ease = ease; return this; }
    public Tween Then(Action? done) { _done += done; return this; }
    public Tween Delay(float seconds) { _time = -seconds; return this; }

    /// <summary>Runs several times, every second time backwards when asked; 0 times is for ever.</summary>
    public Tween Repeat(int passes, bool back = true) { (_passes, _back) = (passes, back); return this; }

    /// <summary>Names what is changed: another tween on the same value of the same target stops.</summary>
    public Tween On(object target, string value)
    {
        _host.Stop(target, value);
        (_target, _value) = (target, value);
        return this;
    }

    public void Pause() => Paused = true;
    public void Resume() => Paused = false;
    public void Stop() => Finished = true;

    internal bool Held => _target is Node { Alive: true } or Component { Alive: true };
    internal bool IsOn(object target, string? value) => ReferenceEquals(target, _target) && (value == null || value == _value);

    internal void Advance(float seconds)
    {
        if (_target is Node { Alive: false }) Finished = true;
        if (Finished || Paused) return;
        _time += seconds;
        if (_time < 0) return;
        if (_passes == 0 && _seconds > 0) _time %= 2 * _seconds;
        var passed = _seconds > 0 ? _time / _seconds : _passes;
        var ended = _passes > 0 && passed >= _passes;
        var pass = ended ? _passes - 1 : (int)passed;
        var share = ended ? 1 : passed - pass;
        _step(_ease.At(_back && pass % 2 == 1 ? 1 - share : share));
        if (!ended || Finished) return;
        Finished = true;
        _done?.Invoke();
    }
}
