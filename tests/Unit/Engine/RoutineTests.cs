using System.Collections;
using Engine;
using Xunit;

public sealed class RoutineTests
{
    readonly Routines _routines = new();
    readonly List<string> _steps = [];

    IEnumerator Say(string name, params object?[] waits)
    {
        _steps.Add(name + 0);
        for (var i = 0; i < waits.Length; i++)
        {
            yield return waits[i];
            _steps.Add(name + (i + 1));
        }
    }

    string After(float seconds)
    {
        _steps.Clear();
        _routines.Update(seconds);
        return string.Join(' ', _steps);
    }

    [Fact]
    public void A_routine_begins_at_once_and_waits_for_what_it_yields()
    {
        var source = new TaskCompletionSource();
        var routine = _routines.Start(Say("a", null, new Wait(1), source.Task, Say("b", 5)));
        Assert.Equal(["a0"], _steps);
        Assert.Equal("a1", After(0.5f));
        Assert.Equal("", After(0.5f));
        Assert.Equal("a2", After(0.5f));
        Assert.Equal("", After(100));
        source.SetResult();
        Assert.Equal("a3 b0", After(0));
        Assert.Equal("b1", After(0));
        Assert.False(routine.Finished);
        Assert.Equal("a4", After(0));
        Assert.True(routine.Finished);
    }

    [Fact]
    public void A_routine_ends_when_stopped_when_it_fails_and_with_its_owner()
    {
        var released = 0;
        IEnumerator Holder(bool fail = false)
        {
            try
            {
                yield return null;
                if (fail) throw new InvalidOperationException("meant to fail");
                yield return null;
            }
            finally { released++; }
        }

        var owner = new Node("owner", null);
        Routine[] all = [_routines.Start(Holder()), _routines.Start(Holder(fail: true)), _routines.Start(Holder(), owner)];
        all[0].Stop();
        owner.Destroy();
        _routines.Update(0);
        Assert.All(all, r => Assert.True(r.Finished));
        Assert.Equal(3, released);
    }
}
