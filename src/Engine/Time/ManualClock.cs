namespace Engine;

/// <summary>
/// A clock that stands still until somebody advances it. Whoever does work that must end before time may pass marks it with
/// <see cref="Begin"/> and <see cref="End"/>; whoever advances waits for that with <see cref="WaitIdle"/>. So an hour
/// passes in a moment, and nothing times out because a machine was slow.
/// </summary>
public sealed class ManualClock(DateTimeOffset start, TimeZoneInfo? zone = null) : TimeProvider
{
    readonly Lock _lock = new();
    readonly PriorityQueue<Timer, (long Due, long Order)> _timers = new();
    readonly ManualResetEventSlim _idle = new(true);
    long _ticks, _order;
    TimeSpan _shift;
    int _busy;

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;
    public override long GetTimestamp() => Interlocked.Read(ref _ticks);
    public override DateTimeOffset GetUtcNow() { lock (_lock) return start.ToUniversalTime() + _shift + new TimeSpan(_ticks); }
    public override TimeZoneInfo LocalTimeZone { get; } = zone ?? TimeZoneInfo.Utc;

    /// <summary>Sets the date as a user sets a computer's: elapsed time and timers don't notice.</summary>
    public void SetDate(DateTimeOffset now) { lock (_lock) _shift += now - GetUtcNow(); }

    public void Begin()
    {
        lock (_lock) if (++_busy == 1) _idle.Reset();
    }

    public void End()
    {
        lock (_lock) if (--_busy == 0) _idle.Set();
    }

    public bool Idle => _idle.IsSet;

    /// <summary>Waits, in true time, until no marked work is left; false when that took longer than the limit.</summary>
    public bool WaitIdle(TimeSpan limit) => _idle.Wait(limit);

    /// <summary>Passes the time and runs every timer that falls due on the way, in order and at its own moment.</summary>
    public void Advance(TimeSpan time)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(time, TimeSpan.Zero);
        var end = GetTimestamp() + time.Ticks;
        while (TakeDue(end) is { } timer) timer.Fire();
        lock (_lock) _ticks = Math.Max(_ticks, end);
    }

    Timer? TakeDue(long end)
    {
        lock (_lock)
        {
            while (_timers.TryPeek(out var timer, out var at) && at.Due <= end)
            {
                _timers.Dequeue();
                if (at != timer.At) continue; // was changed or stopped meanwhile
                _ticks = Math.Max(_ticks, at.Due);
                timer.At = default;
                if (timer.Period > 0) Enqueue(timer, timer.Period);
                return timer;
            }
            return null;
        }
    }

    void Enqueue(Timer timer, long delay) => _timers.Enqueue(timer, timer.At = (_ticks + delay, ++_order));

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    sealed class Timer(ManualClock clock, TimerCallback callback, object? state) : ITimer
    {
        bool _disposed;
        public (long Due, long Order) At;
        public long Period;

        public void Fire() => callback(state);

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock._lock)
            {
                if (_disposed) return false;
                At = default;
                Period = period.Ticks;
                if (dueTime >= TimeSpan.Zero) clock.Enqueue(this, dueTime.Ticks);
                return true;
            }
        }

        public void Dispose() { lock (clock._lock) { _disposed = true; At = default; } }

        public ValueTask DisposeAsync()
        {
            Dispose();
            return default;
        }
    }
}
