using System.Collections;

namespace Engine;

/// <summary>
/// Resumable tasks written as iterators. The first step runs inside <see cref="Start"/>; what a step yields is waited for before
/// the next one: a <see cref="Wait"/>, an <see cref="IOperation"/>, a .NET task, another <see cref="Routine"/>, or an iterator,
/// which is started as a routine of its own. Anything else waits for the next frame.
/// </summary>
public sealed class Routines
{
    readonly List<Routine> _running = [];

    /// <summary>A routine with an owner ends with it.</summary>
    public Routine Start(IEnumerator steps, Node? owner = null)
    {
        var routine = new Routine(this, steps, owner);
        if (routine.Step()) _running.Add(routine);
        return routine;
    }

    /// <summary>Runs the steps whose wait has ended. Belongs to the beginning of a frame, so that routines started later wait for the next.</summary>
    public void Update(float seconds)
    {
        var count = _running.Count;
        for (var i = 0; i < count; i++) _running[i].Resume(seconds);
        _running.RemoveAll(static r => r.Finished);
    }
}

/// <summary>An operation that takes its time and tells when it has ended.</summary>
public interface IOperation
{
    bool Finished { get; }
}

/// <summary>Waits for a stretch of game time.</summary>
public sealed record Wait(float Seconds);

/// <summary>The handle of a resumable task.</summary>
public sealed class Routine : IOperation
{
    readonly Routines _host;
    readonly IEnumerator _steps;
    readonly Node? _owner;
    object? _wait;
    float _left;

    internal Routine(Routines host, IEnumerator steps, Node? owner) => (_host, _steps, _owner) = (host, steps, owner);

    public bool Finished { get; private set; }

    /// <summary>No further step runs; what the iterator holds in finally blocks is released.</summary>
    public void Stop()
    {
        if (Finished) return;
        Finished = true;
        if (!_stepping) (_steps as IDisposable)?.Dispose();
    }

    bool _stepping;

    internal void Resume(float seconds)
    {
        if (Finished) return;
        if (_owner is { Alive: false }) { Stop(); return; }
        _left -= seconds;
        var waiting = _wait switch
        {
            Wait => _left > 0,
            IOperation operation => !operation.Finished,
            Task task => !task.IsCompleted,
            _ => false,
        };
        if (!waiting) Step();
    }

    internal bool Step()
    {
        var more = false;
        _stepping = true;
        try
        {
            more = _steps.MoveNext();
        }
        catch (Exception e)
        {
            Log.Error($"a task failed: {e}");
        }
        _stepping = false;
        if (Finished || !more)
        {
            Finished = true;
            (_steps as IDisposable)?.Dispose();
            return false;
        }
        _wait = _steps.Current is IEnumerator inner ? _host.Start(inner, _owner) : _steps.Current;
        _left = _wait is Wait wait ? wait.Seconds : 0;
        return true;
    }
}
