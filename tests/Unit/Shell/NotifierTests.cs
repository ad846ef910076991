using Xunit;

public sealed class NotifierTests
{
    readonly Notifier _bus = new();
    readonly List<string> _calls = [];

    [Fact]
    public void Listeners_may_come_and_go_while_an_event_is_raised()
    {
        void Late(string _) => _calls.Add("late");
        void Leaver(string _)
        {
            _calls.Add("leaver");
            _bus.RemoveEventHandler(1, Leaver);
        }
        void Next(string text)
        {
            _calls.Add("next" + text);
            _bus.RemoveEventHandler(1, Next);
            _bus.AddEventHandler(1, Late);
        }

        _bus.AddEventHandler(1, Leaver);
        _bus.AddEventHandler(1, Next);
        _bus.RaiseEvent(1, "!");
        _bus.RaiseEvent(1, "?");
        Assert.Equal(["leaver", "next?"], _calls); // the follower of one that left waits for the next raise
        _bus.RaiseEvent(1, "");
        Assert.Equal("late", _calls[^1]);
    }

    [Fact]
    public void One_removal_takes_all_registrations_and_clearing_ends_a_raise()
    {
        void Twice(string _) => _calls.Add("twice");
        _bus.AddEventHandler(1, Twice);
        _bus.AddEventHandler(1, Twice);
        _bus.RaiseEvent(1, "");
        _bus.RemoveEventHandler(1, Twice);
        _bus.RaiseEvent(1, "");
        Assert.Equal(["twice", "twice"], _calls);

        _bus.AddEventHandler(1, _ => _bus.ClearEventHandle());
        _bus.AddEventHandler(1, Twice);
        _bus.RaiseEvent(1, "");
        Assert.Equal(2, _calls.Count);
    }
}
