using Engine;
using Game.Timer;
using Game.Tool;
using Xunit;

public sealed class TimerHeapTests : IDisposable
{
    readonly ManualClock _time = new(DateTimeOffset.UnixEpoch);
    readonly List<string> _calls = [];
    readonly FrameClock _before = FrameClock.Current;

    public TimerHeapTests()
    {
        TimerHeap.Reset();
        FrameClock.Current = new(_time);
    }

    public void Dispose()
    {
        TimerHeap.Reset();
        FrameClock.Current = _before;
    }

    string Frame(double seconds)
    {
        _calls.Clear();
        _time.Advance(TimeSpan.FromSeconds(seconds));
        FrameClock.Current.Next();
        TimerHeap.UpdateTick();
        return string.Join(' ', _calls);
    }

    [Fact]
    public void Delays_count_game_time_and_repeat_once_a_frame()
    {
        Assert.Equal(1u, TimerHeap.AddTimer(500, 0, () => _calls.Add("late"), true));
        TimerHeap.AddTimer(0, 0, () => { _calls.Add("now"); TimerHeap.AddTimer(0, 0, _calls.Add, "nested", true); }, true);
        var beat = TimerHeap.AddTimer(0, 100, () => _calls.Add("beat"), true);
        var gone = TimerHeap.AddTimer(0, 0, () => _calls.Add("gone"), true);
        TimerHeap.DelTimer(gone);
        Assert.Equal("now nested", Frame(0));
        FrameClock.Current.Scale = 0.5f;
        Assert.Equal("beat", Frame(0.9));
        Assert.Equal("late beat", Frame(0.2));
        TimerHeap.DelTimer(beat);
        Assert.Equal("", Frame(1));
    }

    [Fact]
    public void Frame_hooks_may_leave_while_they_run()
    {
        void Once()
        {
            _calls.Add("once");
            EnterFrameHelper.UnRegisterUpdate(Once);
            EnterFrameHelper.UnRegisterUpdate(Last);
        }
        void Last() => _calls.Add("last");

        EnterFrameHelper.RegisterUpdate(Once);
        EnterFrameHelper.RegisterUpdate(Last);
        EnterFrameHelper.RegisterUpdate(Last);
        EnterFrameHelper.DoUpdate();
        EnterFrameHelper.DoUpdate();
        EnterFrameHelper.UnRegisterUpdate(Last);
        EnterFrameHelper.DoUpdate();
        Assert.Equal(["once", "last", "last", "last"], _calls);
    }
}
