using System.Collections;
using Engine;
using Game.Login;
using Realm;
using Xunit;

/// <summary>A client that has been tampered with asks for everything, with values that no screen would send.</summary>
public sealed class HostileRequestTests
{
    const int Requests = 8_000;

    readonly Random _random = new(23);
    readonly List<string> _failures = [];
    int[] _own = [], _known = [];

    [Fact]
    public void Whatever_is_asked_is_answered_and_nothing_fails()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        using var client = new RealmClient(realm.Host);
        var entered = client.Enter("dongzhuo", "董仲颖", 60, 1);
        foreach (var id in (int[])[1000001, 1000002, 1000003, 1000004, 1000005, 1010101, 1060201, 1030501, 1090101]) realm.Host.Command($"give {id} 50");
        _own = [.. entered.generals.Select(g => int.Parse(g.GetId())), .. entered.builds.Select(b => int.Parse(b.GetId())), 1010101, 1060201, 1030501, 1090101];
        _known =
        [
            .. ContentTables.Store.GetList<Game.World.Release_TownConfigVo>()!.Select(t => t.id),
            .. ContentTables.Store.GetList<Game.Item.Release_ItemConfigVo>()!.Select(i => i.id),
        ];
        var asked = ConnectMessages.All.Where(e => e.Number >= 301003 && e.Class?.IsSubclassOf(typeof(Release_BaseSendVo)) == true).ToList();

        var thread = Environment.CurrentManagedThreadId; // the realm is stepped here, others log at the same time
        void Listen(string text, bool isError) { if (isError && Environment.CurrentManagedThreadId == thread) _failures.Add(text); }
        Log.Written += Listen;
        try
        {
            for (var i = 0; i < Requests; i++)
            {
                client.Send((Release_BaseSendVo)Fill(Activator.CreateInstance(asked[_random.Next(asked.Count)].Class!)!));
                if (i % 50 == 0) realm.Pass(TimeSpan.FromSeconds(_random.Next(1, 600)));
                if (i % 200 == 0) client.Ask<Release_HeartBeatMessageVo>(new Release_HeartBeatSendVo());
            }
        }
        finally { Log.Written -= Listen; }
        Assert.Empty(_failures.Distinct());
    }

    object Fill(object message)
    {
        foreach (var field in message.GetType().GetFields().Where(f => f.IsDefined(typeof(AMessageMemberAttribute), false)))
            field.SetValue(message, Value(field.FieldType));
        return message;
    }

    object? Value(Type type)
    {
        if (type == typeof(int)) return Number();
        if (type == typeof(long)) return _random.Next(4) == 0 ? _random.NextInt64(long.MinValue, long.MaxValue) : (long)Number();
        if (type == typeof(bool)) return _random.Next(2) == 0;
        if (type == typeof(float)) return (float)Number();
        if (type == typeof(string)) return _random.Next(5) switch { 0 => null, 1 => "", 2 => new string('[', 300), 3 => "1;2|3;;x", _ => Number().ToString() };
        if (type == typeof(int[])) return Enumerable.Range(0, _random.Next(4)).Select(_ => Number()).ToArray();
        if (type == typeof(long[])) return Enumerable.Range(0, _random.Next(4)).Select(_ => (long)Number()).ToArray();
        if (type == typeof(DateTime)) return DateTime.UnixEpoch;
        var list = (IList)Activator.CreateInstance(type)!;
        for (var count = _random.Next(4); count > 0; count--) list.Add(Value(type.GenericTypeArguments[0]));
        return list;
    }

    int Number() => _random.Next(16) switch
    {
        0 => int.MinValue,
        1 => int.MaxValue,
        2 => -1,
        3 => 0,
        < 7 => _random.Next(1, 12),
        < 10 => _known[_random.Next(_known.Length)],
        _ => _own[_random.Next(_own.Length)],
    };
}
