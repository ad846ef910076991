using System.Collections.Concurrent;
using Engine;

namespace Realm;

/// <summary>
/// The one thread on which the realm lives: it runs what others post and what falls due, so that no feature needs a lock.
/// Without a thread of its own it is stepped by its owner.
/// </summary>
sealed class Loop(Clock clock) : IDisposable
{
    static readonly TimeSpan s_longestSleep = TimeSpan.FromSeconds(1);

    readonly ConcurrentQueue<Action> _posted = new();
    readonly PriorityQueue<Action, (TimeSpan Due, long Order)> _later = new();
    readonly AutoResetEvent _wake = new(false);
    Thread? _thread;
    volatile bool _stopping;
    long _order;

    public bool HasThread => _thread != null;

    /// <summary>Called after each round of work, and in between when that has no end.</summary>
    public Action? Round;
    TimeSpan _round;

    public void StartThread()
    {
        _thread = new Thread(Run) { Name = "realm", IsBackground = true };
        _thread.Start();
    }

    void Run()
    {
        while (!_stopping)
        {
            Step();
            _wake.WaitOne(Sleep());
        }
    }

    TimeSpan Sleep()
    {
        if (!_later.TryPeek(out _, out var next)) return s_longestSleep;
        var wait = next.Due - clock.Elapsed;
        return wait <= TimeSpan.Zero ? TimeSpan.Zero : wait < s_longestSleep ? wait + TimeSpan.FromMilliseconds(1) : s_longestSleep;
    }

    /// <summary>Runs everything that waits or is due, and what that in turn posts. True when there was anything.</summary>
    public bool Step()
    {
        var any = false;
        while (_posted.TryDequeue(out var work) || TryDue(out work))
        {
            any = true;
            Guard(work);
            if (HasThread && clock.Elapsed - _round > s_longestSleep) GoRound();
        }
        GoRound();
        return any;
    }

    void GoRound()
    {
        if (Round != null) Guard(Round);
        _round = clock.Elapsed;
    }

    bool TryDue([System.Diagnostics.CodeAnalysis.MaybeNullWhen(false)] out Action work)
    {
        work = null;
        return _later.TryPeek(out _, out var next) && next.Due <= clock.Elapsed && _later.TryDequeue(out work, out _);
    }

    static void Guard(Action work)
    {
        try { work(); }
        catch (Exception e) { Log.Error($"realm: {e}"); }
    }

    public void Post(Action work)
    {
        _posted.Enqueue(work);
        _wake.Set();
    }

    /// <summary>The same; the task ends when the work is done.</summary>
    public Task Run(Action work)
    {
        var done = new TaskCompletionSource();
        Post(() =>
        {
            try { work(); }
            finally { done.SetResult(); }
        });
        return done.Task;
    }

    /// <summary>Runs work after a while. Only called on the realm's own thread; forgotten when the realm stops.</summary>
    public void After(TimeSpan delay, Action work) => _later.Enqueue(work, (clock.Elapsed + delay, _order++));

    /// <summary>Runs something on the realm's thread and waits for its result.</summary>
    public T Call<T>(Func<T> work)
    {
        if (_thread == null || Thread.CurrentThread == _thread) return work();
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        Post(() =>
        {
            try { done.SetResult(work()); }
            catch (Exception e) { done.SetException(e); }
        });
        return done.Task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        _stopping = true;
        _wake.Set();
        if (Thread.CurrentThread != _thread) _thread?.Join();
    }
}
