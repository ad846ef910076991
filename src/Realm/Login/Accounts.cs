using System.Security.Cryptography;
using Engine;
using Game.Auth;
using Game.Login;
using Microsoft.Data.Sqlite;

namespace Realm.Login;

/// <summary>An account. Its id can't be guessed, since whoever names it to the game server is taken for its owner.</summary>
public sealed class Account
{
    public long Id;
    public string Name = "";
    public byte[] Salt = [], Hash = [];
    public bool Visitor;
    public string Device = "";
    public int Age = Accounts.GrownUp;
    public List<int> RecentServers = [];
}

/// <summary>The login server: accounts, the server list, the notices.</summary>
public sealed class Accounts : Feature
{
    public const int GrownUp = 18;
    /// <summary>What the names of a channel's users begin with, so that nobody else can take them.</summary>
    const string ChannelUser = "channel:";
    const int LongestName = 32, Rounds = 100_000, MostRecentServers = 6, MostTries = 5;
    static readonly TimeSpan s_rest = TimeSpan.FromMinutes(1);

    /// <summary>Wrong passwords in a row, and when the last came.</summary>
    readonly Dictionary<long, (int Count, DateTime Last)> _wrong = [];
    readonly Dictionary<string, long> _ids = new(StringComparer.OrdinalIgnoreCase);

    public override void Start()
    {
        foreach (var (id, account) in Realm.Store.All<Account>()) _ids[account.Name] = id;
    }

    public Account? Find(long id) => _ids.ContainsValue(id) ? Realm.Store.Get<Account>(id) : null;
    public Account? Find(string name) => _ids.TryGetValue(name, out var id) ? Realm.Store.Get<Account>(id) : null;
    public IEnumerable<Role> RolesOf(Account account) => Realm.Roles.Where(r => !r.Invented && r.Record.userid == account.Id);

    [Request(100001)]
    void Register(Session s, Release_RegisterSendVo request)
    {
        Check(request.username, request.pwd);
        Refused.If(IsReserved(request.username!), Codes.BadAccount);
        s.Later(() => Seal.Of(request.pwd!), seal =>
        {
            var account = Open(request.username!, seal, request.visitor == 1, request.imei).Id;
            Save();
            s.Later(Realm.Store.Flush, _ => s.Reply(new Release_RegisterMessageVo { userid = account }));
        });
    }

    /// <summary>A device remembers its account at once, and the realm must not know less. Comes last, as what is saved can't be taken back.</summary>
    void Save()
    {
        try { Realm.Store.Save(); }
        catch (SqliteException e)
        {
            Log.Error($"realm: an account can't be kept: {e.Message}");
            throw new Refused(Codes.NotKept);
        }
    }

    static bool IsReserved(string name) => name.StartsWith(ChannelUser, StringComparison.OrdinalIgnoreCase);

    void Check(string? name, string? password)
    {
        Refused.If(string.IsNullOrWhiteSpace(name) || name.Length > LongestName || name.Any(char.IsControl), Codes.BadAccount);
        Refused.If(string.IsNullOrEmpty(password) || password.Length > LongestName, Codes.BadAccount);
        Refused.If(_ids.ContainsKey(name!), Codes.AccountTaken);
    }

    public Account Open(string name, string password)
    {
        Check(name, password);
        return Open(name, Seal.Of(password));
    }

    /// <summary>Makes an account. An ordinary one takes over what guests have begun on the same device.</summary>
    Account Open(string name, Seal seal, bool visitor = false, string? device = null)
    {
        Refused.If(_ids.ContainsKey(name), Codes.AccountTaken); // somebody may have been faster
        var id = BitConverter.ToInt64(RandomNumberGenerator.GetBytes(8)) & long.MaxValue;
        var account = Realm.Store.Get<Account>(id);
        account.Id = id;
        account.Name = name;
        account.Visitor = visitor;
        account.Device = device ?? "";
        (account.Salt, account.Hash) = seal;
        Realm.Leave(() => _ids[name] = id);
        if (!visitor && account.Device != "") TakeOver(account);
        return account;
    }

    /// <summary>A server has room for one role of an account: the one played last, not that of a guest whom the device has forgotten.</summary>
    void TakeOver(Account account)
    {
        var guests = _ids.Values.Select(Realm.Store.Get<Account>).Where(a => a.Visitor && a.Device == account.Device).ToList();
        foreach (var roles in guests.SelectMany(RolesOf).GroupBy(static role => role.Record.serverId).ToList())
            roles.MaxBy(static role => role.Life.LastSeen)!.Record.userid = account.Id;
        foreach (var guest in guests)
        {
            guest.Device = ""; // what is left of him is for no later account, either
            if (RolesOf(guest).Any()) continue;
            account.RecentServers = [.. account.RecentServers.Union(guest.RecentServers)];
            Realm.Leave(() => _ids.Remove(guest.Name));
            Realm.Store.Delete(guest.Id);
        }
    }

    /// <summary>What is kept of a password. Making and comparing one takes long on purpose, so neither is done on the realm's thread.</summary>
    readonly record struct Seal(byte[] Salt, byte[] Hash)
    {
        public static Seal Of(string password) => Of(password, RandomNumberGenerator.GetBytes(16));
        static Seal Of(string password, byte[] salt) => new(salt, Rfc2898DeriveBytes.Pbkdf2(password, salt, Rounds, HashAlgorithmName.SHA256, 32));
        public bool Fits(string password) => CryptographicOperations.FixedTimeEquals(Of(password, Salt).Hash, Hash);
    }

    [Request(100003)]
    void Login(Session s, Release_LoginSendVo request)
    {
        // A channel's user comes with a token. The stand-in has no server that could be asked, so the first token stays his password.
        var byChannel = !string.IsNullOrEmpty(request.token);
        var name = byChannel ? ChannelUser + request.userid : request.username ?? "";
        var password = (byChannel ? request.token : request.pwd) ?? "";
        if (Find(name) is not { } account)
        {
            // A guest's device made up his name and goes on using it: where the world had to begin anew, so does he.
            var guest = !byChannel && request.visitor == 1 && !IsReserved(name);
            Refused.If(!byChannel && !guest, Codes.WrongPassword);
            Check(name, password);
            s.Later(() => Seal.Of(password), seal => Welcome(s, guest ? Open(name, seal, visitor: true, request.imei) : Open(name, seal)));
            return;
        }
        var (tries, last) = _wrong.GetValueOrDefault(account.Id);
        Refused.If(tries >= MostTries && Now - last < s_rest, Codes.TooSoon);
        _wrong[account.Id] = (tries + 1, Now); // counted before it is compared, or many at once would all be the first
        var kept = new Seal(account.Salt, account.Hash);
        // A guest never knew the password that his device made up. Where that has been lost, the device still proves him, as it does when he registers.
        var isHisDevice = account.Visitor && request.visitor == 1 && account.Device != "" && account.Device == request.imei;
        s.Later(() => isHisDevice || kept.Fits(password), fits =>
        {
            Refused.If(!fits, Codes.WrongPassword);
            _wrong.Remove(account.Id);
            Welcome(s, account);
        });
    }

    void Welcome(Session s, Account account)
    {
        s.Account = account.Id;
        s.Reply(new Release_LoginMessageVo
        {
            user = Describe(account),
            servers = Get<Servers>().List(s),
            roles = [.. RolesOf(account).Select(r => r.Record)],
            notices = Notices(),
        });
    }

    static Release_UserMessageVo Describe(Account account) => new()
    {
        userid = account.Id, account = account.Name, age = account.Age, visitor = account.Visitor ? 1 : 0,
        recentServerIndexArr = string.Join(';', account.RecentServers),
    };

    static List<Release_NoticeMessageVo> Notices() =>
    [
        new()
        {
            id = 1, title = "天下英雄",
            content = "黄巾刚平，诸侯又起。乱世从今日算起，主公来得正好。\\n\\n[8A2A20]择主[-]　魏据中原，蜀守天府，吴临大江，选定后不可更改。\\n[8A2A20]招贤[-]　酒馆里藏着猛将与谋士，备足银币便可相邀。\\n"
                + "[8A2A20]攻城[-]　城池要大家一起打，破城之后论功行赏。",
        },
        new()
        {
            id = 2, title = "健康游戏",
            content = "抵制不良游戏，拒绝盗版游戏。\\n注意自我保护，谨防受骗上当。\\n适度游戏益脑，沉迷游戏伤身。\\n合理安排时间，享受健康生活。",
        },
    ];

    [Request(100007)]
    void ListServers(Session s) => s.Reply(new Release_ServerReqMessageVo { servers = Get<Servers>().List(s) });

    /// <summary>The age follows from the date of birth inside the number. Neither the number nor the name is kept.</summary>
    [Request(100009)]
    void CheckIdentity(Session s, IdAuthReqVo request)
    {
        var account = Find(request.userId) ?? throw new Refused(Codes.NotFound);
        Refused.If(string.IsNullOrWhiteSpace(request.name) || request.idNo is not { Length: 18 }, Codes.BadIdentity);
        Refused.If(!DateTime.TryParseExact(request.idNo![6..14], "yyyyMMdd", null, default, out var born) || born > Now, Codes.BadIdentity);
        var years = Now.Year - born.Year;
        account.Age = Math.Max(1, born.AddYears(years) > Now ? years - 1 : years);
        s.Reply(new IdAuthRespMsgVo { user = Describe(account) });
        if (account.Age < GrownUp) return;
        foreach (var role in RolesOf(account)) role.Push(new IndulgeNotifyMsgVo()); // his time is no longer counted
    }

    public static void Entered(Account account, int server)
    {
        account.RecentServers.Remove(server);
        account.RecentServers.Insert(0, server);
        if (account.RecentServers.Count > MostRecentServers) account.RecentServers.RemoveAt(MostRecentServers);
    }

    [Operator("account", "opens an account")]
    string OpenAccount(string name, string password) => $"account {Open(name, password).Name}";

    [Operator("age", "sets an account's age: 0 is not verified, 1 to 17 is turned away")]
    void SetAge(string name, int age) => (Find(name) ?? throw new OperatorException($"no account {name}")).Age = age;
}
