namespace Realm;

/// <summary>One connection of a client and who is behind it.</summary>
public sealed class Session
{
    readonly Link _link;
    Role? _role;

    readonly long? _guest;

    /// <param name="guest">The account for which the door was opened through which he came: 0 for everybody's, null inside one process.</param>
    internal Session(Server realm, Link link, long? guest)
    {
        Realm = realm;
        _link = link;
        _guest = guest;
    }

    public Server Realm { get; }

    public bool HasRole => _role != null;

    /// <summary>Who chats names his role and proves nothing, so he may do nothing else with it.</summary>
    internal bool OnlyChats => _role != null && _role.Session != this;

    /// <summary>Who has logged in here, or 0.</summary>
    internal long Account;

    /// <summary>The chat believes only who comes through the door that his login opened for him.</summary>
    internal bool MaySpeakFor(long account) => _guest == null || _guest == account;

    /// <summary>The role that plays here. Refuses the request when none has entered.</summary>
    public Role Role => _role ?? throw new Refused(Codes.NotEntered);

    /// <summary>The number of the request that waits for its answer, 0 for none.</summary>
    internal int Asked;

    internal void Bind(Role? role) => _role = role;

    /// <summary>Answers the request. A handler that doesn't is answered for, with an empty success.</summary>
    public void Reply(Release_BaseMessageVo message)
    {
        if (Asked == 0) throw new InvalidOperationException($"no request waits for {message.GetType().Name}");
        var number = Asked + 1;
        Asked = 0;
        Send(number, message);
    }

    /// <summary>Does something long beside the realm's thread, then goes on with the request: <paramref name="then"/> may reply or refuse.</summary>
    internal void Later<T>(Func<T> work, Action<T> then)
    {
        var asked = Asked;
        Asked = 0;
        Realm.Beside(work, done => Realm.GoOn(this, asked, () => then(done.GetAwaiter().GetResult())));
    }

    /// <summary>Sends what nobody asked for.</summary>
    public void Push(Release_BaseMessageVo message) => Send(Realm.Messages.GetProtocolByMessageVo(message.GetType()), message);

    void Send(int number, Release_BaseMessageVo message)
    {
        var frame = Frame(number, message);
        Realm.Leave(() =>
        {
            var fault = Realm.Faults.For(number);
            if (fault == null) _link.Send(frame);
            else fault.Apply(fault.Kind == FaultKind.Error ? Frame(number, new() { ret = fault.Value }) : frame, _link.Send, _link.Close, Realm.After);
        });
    }

    byte[] Frame(int number, Release_BaseMessageVo message)
    {
        message.curTime = Realm.Now;
        return Records.Frame(Realm.Messages, number, message);
    }

    public void Close() => Realm.Leave(_link.Close);
}
