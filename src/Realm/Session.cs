namespace Realm;

/// <summary>One connection of a client and who is behind it.</summary>
public sealed class Session
{
    readonly Link _link;
    Role? _role;

    internal Session(Server realm, Link link)
    {
        Realm = realm;
        _link = link;
    }

    public Server Realm { get; }

    /// <summary>The account that has logged in here, 0 for none.</summary>
    public long Account { get; set; }

    public bool HasRole => _role != null;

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

    /// <summary>Sends what nobody asked for.</summary>
    public void Push(Release_BaseMessageVo message) => Send(Realm.Messages.GetProtocolByMessageVo(message.GetType()), message);

    void Send(int number, Release_BaseMessageVo message)
    {
        var fault = Realm.Faults.For(number);
        if (fault is { Kind: FaultKind.Error }) message = new Release_BaseMessageVo { ret = fault.Value };
        message.curTime = Realm.Now;
        var frame = Records.Frame(Realm.Messages, number, message);
        if (fault == null) _link.Send(frame);
        else fault.Apply(frame, _link.Send, _link.Close, Realm.After);
    }

    public void Close() => _link.Close();
}
