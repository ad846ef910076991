using Engine;
using Xunit;

public sealed class ClockTests
{
    static readonly TimeZoneInfo s_east = TimeZoneInfo.CreateCustomTimeZone("+8", TimeSpan.FromHours(8), null, null);

    readonly ManualClock _clock = new(new DateTimeOffset(2026, 12, 24, 23, 59, 0, s_east.BaseUtcOffset), s_east);

    [Fact]
    public async Task A_manual_clock_fires_timers_in_order_and_at_their_own_moment()
    {
        var calls = new List<string>();
        string At(string name) => $"{name} {_clock.GetTimestamp() / TimeSpan.TicksPerSecond}";
        using var late = _clock.CreateTimer(_ => calls.Add(At("late")), null, TimeSpan.FromSeconds(7), Timeout.InfiniteTimeSpan);
        using var beat = _clock.CreateTimer(_ => calls.Add(At("beat")), null, TimeSpan.FromSeconds(3), TimeSpan.FromSeconds(3));
        using var gone = _clock.CreateTimer(_ => calls.Add("gone"), null, TimeSpan.FromSeconds(1), Timeout.InfiniteTimeSpan);
        gone.Dispose();
        var delay = Task.Delay(TimeSpan.FromSeconds(8), _clock, TestContext.Current.CancellationToken);
        _clock.SetDate(_clock.GetUtcNow() + TimeSpan.FromDays(1)); // a changed date moves no timer
        _clock.Advance(TimeSpan.FromSeconds(7.5));
        Assert.Equal(["beat 3", "beat 6", "late 7"], calls);
        Assert.False(delay.IsCompleted);
        _clock.Advance(TimeSpan.FromSeconds(52.5));
        await delay;
        Assert.Equal(new DateTime(2026, 12, 26), _clock.GetLocalNow().DateTime);
    }

    [Fact]
    public void Time_can_wait_for_work()
    {
        _clock.Begin();
        Assert.False(_clock.WaitIdle(TimeSpan.Zero));
        var work = Task.Run(_clock.End, TestContext.Current.CancellationToken);
        Assert.True(_clock.WaitIdle(TimeSpan.FromSeconds(30)));
    }

    [Fact]
    public void Frames_keep_game_time_and_real_time_apart()
    {
        var frames = new FrameClock(_clock) { Scale = 0.5f };
        _clock.Advance(TimeSpan.FromMilliseconds(100));
        Assert.Equal((0.05f, 0.1f), (frames.Next(), frames.RealSeconds));
        _clock.Advance(TimeSpan.FromMilliseconds(10));
        Assert.Equal(0.05, frames.GameTime, 6);
        Assert.Equal(0.11, frames.RealTime, 6);
        var fixedSteps = 0;
        while (frames.TakeFixedStep()) fixedSteps++;
        Assert.Equal(2, fixedSteps);
        Assert.Equal(TimeSpan.Zero, frames.Left); // late already
        frames.Next();
        Assert.Equal(1 / 30.0 - 0.01, frames.Left.TotalSeconds, 4);
        frames.Rate = 3;
        _clock.Advance(frames.Left);
        frames.Next();
        Assert.Equal(1 / 3.0, frames.Left.TotalSeconds, 4);

        frames.Hurry = true;
        Assert.Equal(TimeSpan.Zero, frames.Left);
        frames.Waits = true;
        Assert.Equal(1 / 3.0, frames.Left.TotalSeconds, 4);
        frames.Waits = false;
        for (var i = 0; i < 100; i++) frames.Next();
        frames.Hurry = false;
        Assert.InRange(frames.Left.TotalSeconds, 0, 1 / 3.0); // no rest for the frames that came early
    }
}
