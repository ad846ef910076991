using System.Buffers.Binary;
using System.Net.Sockets;
using Engine;
using Game.Login;
using Microsoft.Data.Sqlite;
using Realm;
using TLVCodec;

/// <summary>A realm of its own in a folder that is thrown away, and a client of it that speaks frames.</summary>
sealed class TestRealm : IDisposable
{
    public string Folder { get; } = Directory.CreateTempSubdirectory("realm").FullName;

    /// <summary>With a few rows of a few tables, or with the game's own.</summary>
    public TestRealm(bool stepped = true, string? tables = null)
    {
        _options = new()
        {
            Folder = Folder, Tables = tables ?? WriteTables(), Fields = Path.Combine(ContentTables.Root, "content", "maps", "fields"),
            Time = stepped ? Clock : TimeProvider.System, Stepped = stepped, Seed = 1,
        };
        Host = RealmHost.Start(_options);
    }

    readonly RealmOptions _options;

    /// <summary>The realm as it would wake up if it were killed now.</summary>
    public RealmHost Killed()
    {
        var folder = Directory.CreateDirectory(Path.Combine(Folder, "killed", Path.GetRandomFileName())).FullName;
        foreach (var file in Directory.GetFiles(Folder, "realm.db*")) File.Copy(file, Path.Combine(folder, Path.GetFileName(file)));
        return RealmHost.Start(_options with { Folder = folder });
    }

    /// <summary>From now on the disk takes nothing new, or does again.</summary>
    public void FillDisk(bool full = true)
    {
        using var memory = new SqliteConnection($"Data Source={Path.Combine(Folder, "realm.db")};Pooling=False");
        memory.Open();
        using var command = memory.CreateCommand();
        command.CommandText = full ? "CREATE TRIGGER full BEFORE INSERT ON documents BEGIN SELECT RAISE(ABORT, 'full'); END" : "DROP TRIGGER full";
        command.ExecuteNonQuery();
    }

    string WriteTables()
    {
        var tables = Path.Combine(Folder, "tables");
        Directory.CreateDirectory(tables);
        void Table(string name, params string[] lines) => File.WriteAllText(Path.Combine(tables, name + ".csv"), string.Join("\r\n", [name, .. lines]));
        Table("randomname", "id,firstnameChinese,maleChinese,femaleChinese", "int,string,string,string",
            "1,刘,备,婵", "2,关,羽,香", "3,张,飞,乔", "4,赵,云,姬", "5,马,超,琰", "6,黄,忠,英", "7,曹,操,宓", "8,孙,权,贞");
        Table("playerslevel", "id,exp,reward,num", "int,long,string,string", "1,0,,", "2,100,1000001;1010101,5;2",
            string.Join("\r\n", Enumerable.Range(3, 50).Select(level => $"{level},{level * 100},,")));
        Table("commonitem", "id,nameChinese,max", "int,string,int", "1010101,酒,10");
        Table("expedition_field", "id,wine", "int,string", "600001,20;5");
        Table("chat_tips", "id,textc", "int,string", "102,无法保存");
        return tables;
    }

    public RealmHost Host { get; }
    public ManualClock Clock { get; } = new(new DateTimeOffset(2026, 5, 12, 12, 0, 0, TimeSpan.Zero));

    public void Publish(string name, string content)
    {
        var file = Path.Combine(Folder, "res", name);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, content);
    }

    public void Pass(TimeSpan time)
    {
        Clock.Advance(time);
        while (Host.Step()) { }
    }

    public void Dispose()
    {
        Host.Dispose();
        Directory.Delete(Folder, recursive: true);
    }
}

/// <summary>Tests of a realm with the game's own tables and one client; each test has new ones.</summary>
public abstract class WithRealm : IDisposable
{
    private protected readonly TestRealm _realm = new(tables: Path.Combine(ContentTables.Root, "content", "tables"));
    private protected RealmClient _client;

    protected WithRealm() => _client = new(_realm.Host);

    protected string Tell(string command) => _realm.Host.Command(command);
    protected Release_PlayerDataRespMessageVo Snapshot() => _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo());

    /// <summary>In the steps in which battles go.</summary>
    protected void Pass(float seconds)
    {
        for (var i = 0; i < seconds * 5; i++) _realm.Pass(TimeSpan.FromSeconds(0.2));
    }

    public void Dispose()
    {
        _client.Dispose();
        _realm.Dispose();
    }
}

sealed class RealmClient : IDisposable
{
    readonly RealmHost _host;
    readonly Stream _stream;
    readonly MessageCodec _messages = new();

    /// <param name="at">A door that the realm named; the realm's own address if there is none.</param>
    public RealmClient(RealmHost host, bool socket = false, string? at = null)
    {
        _host = host;
        _messages.Init();
        ConnectMessages.Register(_messages);
        _stream = socket ? new TcpClient("127.0.0.1", int.Parse((at ?? host.Address).Split(':')[1])).GetStream() : host.Connect();
    }

    public byte[] Body(Release_BaseSendVo request)
    {
        using var writer = new BWriter();
        writer.WriteByte(0);
        _messages.Encode(request, writer);
        return writer.ToArray();
    }

    public void Send(Release_BaseSendVo request) => SendBody(Body(request));

    public void SendBody(byte[] body)
    {
        var frame = new byte[4 + body.Length];
        BinaryPrimitives.WriteInt32BigEndian(frame, body.Length);
        body.CopyTo(frame, 4);
        SendRaw(frame);
    }

    public void SendRaw(byte[] bytes)
    {
        _stream.Write(bytes);
        while (_host.Step()) { }
    }

    /// <summary>The next message from the realm, null when it has closed the connection.</summary>
    public (int Number, Release_BaseMessageVo? Message)? Receive()
    {
        if (Read(4) is not { } head || Read(BinaryPrimitives.ReadInt32BigEndian(head)) is not { } body) return null;
        var message = _messages.UnSerialize(body, out var number);
        return (number, message);
    }

    byte[]? Read(int count)
    {
        var bytes = new byte[count];
        var read = _stream.ReadAtLeastAsync(bytes, count, throwOnEndOfStream: false).AsTask();
        if (!read.Wait(TimeSpan.FromMinutes(1))) throw new TimeoutException("the realm says nothing");
        return read.Result < count ? null : bytes;
    }

    /// <summary>Sends a request and takes its answer, over pushes that come before it.</summary>
    public T Ask<T>(Release_BaseSendVo request) where T : Release_BaseMessageVo
    {
        Send(request);
        while (true)
        {
            var next = Receive() ?? throw new IOException("closed");
            if (next.Message is T answer) return answer;
        }
    }

    /// <summary>The code with which the realm refuses a request.</summary>
    public int Refusal(Release_BaseSendVo request)
    {
        Send(request);
        while (true)
            if ((Receive() ?? throw new IOException("closed")).Message is { ret: not 0 and var code }) return code;
    }

    /// <summary>Makes a player of his own and enters with him.</summary>
    public PlayerEnterMessageVo Enter(string account, string name, int level, int camp)
    {
        _host.Command($"create {account} {name} {level} {camp}");
        return Enter(account);
    }

    /// <summary>Enters with the first role of an account.</summary>
    public PlayerEnterMessageVo Enter(string account)
    {
        var login = Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = account, pwd = account });
        var role = login.roles[0];
        return Ask<PlayerEnterMessageVo>(new PlayerEnterSendVo { userId = login.user!.userid, roleId = role.roleid, serverId = role.serverId });
    }

    public T Next<T>() where T : Release_BaseMessageVo
    {
        while (true)
            if ((Receive() ?? throw new IOException("closed")).Message is T message) return message;
    }

    public void Dispose() => _stream.Dispose();
}
