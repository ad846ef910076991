using Xunit;

public sealed class BTimerMgrTests
{
    readonly BTimerMgr _timers = new();
    readonly List<string> _calls = [];

    string Step(float seconds)
    {
        _calls.Clear();
        _timers.Update(seconds);
        return string.Join(' ', _calls);
    }

    [Fact]
    public void A_timer_is_taken_in_at_the_end_of_a_step_and_runs_from_the_next()
    {
        var id = _timers.AddTimerOnePram(args => _calls.Add(string.Join(',', args)), 0, "a", 5);
        Assert.Equal(0, _timers.AddTimer(null, 1));
        _timers.AddTimer(_ => { _calls.Add("outer"); _timers.AddTimer(_ => _calls.Add("inner"), 0); }, 1);
        Assert.Equal("", Step(9));
        Assert.Equal($"{id},a,5", Step(0.5f));
        Assert.Equal("outer", Step(0.5f));
        Assert.Equal("inner", Step(0));
        Assert.Equal("", Step(9));
    }

    [Fact]
    public void A_repeating_timer_runs_at_once_and_then_once_a_period_until_removed()
    {
        var passed = 0f;
        _timers.AddTimerRepeat(args =>
        {
            _calls.Add("tick");
            passed = BTimerMgr.Passed;
            if (_calls.Count == 1 && _stop) _timers.RemoveTimer((int)args[0]!);
        }, 5);
        Step(0);
        Assert.Equal("tick", Step(0.1f));
        Assert.Equal("", Step(4.9f));
        Assert.Equal("tick", Step(100));
        Assert.Equal(104.9f, passed, 3);
        _stop = true;
        Assert.Equal("tick", Step(5));
        Assert.Equal("", Step(5));
    }
    bool _stop;

    [Fact]
    public void Timers_may_be_cleared_from_within_and_a_failing_one_runs_once()
    {
        _timers.AddTimer(_ => throw new InvalidOperationException("meant to fail"), 0);
        Step(0);
        Assert.Throws<InvalidOperationException>(() => Step(0));
        Assert.Equal("", Step(0));
        for (var i = 0; i < 3; i++) _timers.AddTimer(_ => { _calls.Add("clear"); _timers.Clear(); }, 0);
        Step(0);
        Assert.Equal("clear", Step(0));
        Assert.Equal("", Step(0));
    }
}
