using System.Diagnostics;
using System.Net;
using Engine;
using Game.Login;
using MessagePack;
using TLVCodec;

/// <summary>The role record as the MessagePack package takes it.</summary>
[MessagePackObject]
public sealed class PackedRole
{
    [Key(0)] public long roleid; [Key(1)] public string rolename = string.Empty; [Key(2)] public long userid;
    [Key(3)] public int coin; [Key(4)] public int gold; [Key(5)] public int level; [Key(6)] public long exp;
    [Key(7)] public int serverId; [Key(8)] public int serverIndex; [Key(9)] public int imageId; [Key(10)] public int camp;
    [Key(11)] public int gainLevel; [Key(12)] public int vipExp; [Key(13)] public int gain; [Key(14)] public int food;
    [Key(15)] public int marble; [Key(16)] public int ironOre; [Key(17)] public string param = string.Empty;
    [Key(18)] public int grain_capacity; [Key(19)] public int silver_capacity; [Key(20)] public int marble_capacity;
    [Key(21)] public int manorCityId; [Key(22)] public DateTime feoffeeTime; [Key(23)] public int officialPosition;
    [Key(24)] public int fame; [Key(25)] public DateTime createTime; [Key(26)] public int anger;
    [Key(27)] public DateTime angerRecoverTimer; [Key(28)] public DateTime beforeRefreshGoveAffTime; [Key(29)] public int state;
    [Key(30)] public DateTime militaryTime; [Key(31)] public int vipLevel; [Key(32)] public int lastUnlockMainTaskId;
    [Key(33)] public int technologyPoint; [Key(34)] public int step; [Key(35)] public int amount;
    [Key(36)] public int strategicsFlagLevel; [Key(37)] public int worldLevel; [Key(38)] public DateTime freeSupplementStartTime;
    [Key(39)] public int armyFlagId; [Key(40)] public int rcvOblast; [Key(41)] public int achievePoint;
    [Key(42)] public int expTotalRate; [Key(43)] public int hasForumComment; [Key(44)] public int avgLevel;
    [Key(45)] public int ret; [Key(46)] public DateTime curTime; [Key(47)] public int operate;
}

/// <summary>The price of talking to the servers.</summary>
sealed class CodecBench : Bench
{
    const int Rounds = 2000, Messages = 10_000;

    readonly MessageCodec _codec = new();
    readonly Release_RoleMessageVo _role = new();
    readonly PackedRole _packed = new();

    public override IEnumerable<Figure> Run()
    {
        _codec.Init();
        ConnectMessages.Register(_codec);
        var random = new Random(1);
        foreach (var field in typeof(PackedRole).GetFields())
        {
            object value = field.FieldType == typeof(int) ? random.Next(1 << random.Next(1, 24))
                : field.FieldType == typeof(long) ? random.NextInt64(1L << 40)
                : field.FieldType == typeof(string) ? "曹孟德" + random.Next(100)
                : new DateTime(2026, 5, 6, 1, 2, 3, DateTimeKind.Local).AddSeconds(random.Next(1_000_000));
            field.SetValue(_packed, value);
            typeof(Release_RoleMessageVo).GetField(field.Name)!.SetValue(_role, value);
        }
        var (ours, theirs) = (Encode(), MessagePackSerializer.Serialize(_packed));
        Warm(() => Encode(), () => MessagePackSerializer.Serialize(_packed),
            () => _codec.UnSerialize(ours, out _), () => MessagePackSerializer.Deserialize<PackedRole>(theirs));
        yield return new("encoding a full role record, against MessagePack",
            Ratio(Many(() => Encode()), Many(() => MessagePackSerializer.Serialize(_packed))), 2);
        yield return new("decoding a full role record, against MessagePack",
            Ratio(Many(() => _codec.UnSerialize(ours, out _)), Many(() => MessagePackSerializer.Deserialize<PackedRole>(theirs))), 2);
        using var scene = new BusyScene();
        yield return new("10,000 small messages at once, in frames of the busy scene", Ratio(Flood(), () => scene.Frame(20)), 1);
        BSocketManager.Ins.Dispose();
        ReceiveMgr.g_Ins.Clear();
    }

    byte[] Encode()
    {
        var writer = new BWriter();
        writer.WriteByte(2);
        _codec.Encode(_role, writer);
        return writer.ToArray();
    }

    static Action Many(Action action) => () => { for (var i = 0; i < Rounds; i++) action(); };

    /// <summary>Long enough for the compiler to take its second, better look.</summary>
    static void Warm(params Action[] actions)
    {
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalSeconds < 2;)
            foreach (var action in actions) Many(action)();
    }

    /// <summary>The frame in which the game connection finds that many answers.</summary>
    static Action Flood()
    {
        ReceiveMgr.g_Ins.Clear();
        ConnectMessageMgr.g_Ins.Init();
        ReceiveMgr.g_Ins.Init();
        byte[] answer = [0, 0, 0, 13, 0, 0xC2, 0xB5, 0x18, 0xE4, 0x01, 0x46, 0xC0, 0xA0, 0xAB, 0xFE, 0xF9, 0x62];
        var server = new Spout([.. Enumerable.Repeat(answer, Messages).SelectMany(a => a)]);
        var dial = Dialer.Dial;
        Dialer.Dial = (_, _, _) => Task.FromResult<Stream>(server);
        BSocketManager.Ins.socketGame.Connect(IPAddress.Loopback, 0);
        NetManager.Ins.Update();
        Dialer.Dial = dial;
        return () =>
        {
            server.Pour();
            NetManager.Ins.Update();
            if (!server.IsEmpty) throw new InvalidOperationException("the messages were not read");
        };
    }

    /// <summary>Gives the same bytes again whenever it is asked to.</summary>
    sealed class Spout(byte[] bytes) : MemoryStream(bytes)
    {
        TaskCompletionSource<int>? _waiting;
        Memory<byte> _into;

        public bool IsEmpty => Position == Length && _waiting != null;

        public override ValueTask<int> ReadAsync(Memory<byte> buffer, CancellationToken cancel = default)
        {
            if (Position > 0 && Position < Length) return ValueTask.FromResult(Read(buffer.Span));
            (_waiting, _into) = (new TaskCompletionSource<int>(), buffer);
            return new ValueTask<int>(_waiting.Task);
        }

        public void Pour()
        {
            Position = 0;
            var waiting = _waiting;
            _waiting = null;
            waiting?.SetResult(Read(_into.Span));
        }
    }
}
