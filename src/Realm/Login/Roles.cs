using System.Globalization;
using System.Text;
using Game.Chat;
using Game.Login;
using Realm.General;

namespace Realm.Login;

/// <summary>How a role begins, enters, chooses its camp, and what others may see of it.</summary>
public sealed class Roles : Feature
{
    const int Portraits = 5, WelcomePack = 1060201;

    static readonly int[] s_camps = [1, 2, 3];
    /// <summary>Letters that leave their place empty.</summary>
    static readonly int[] s_blank = [0x34F, 0x115F, 0x1160, 0x2800, 0x3164, 0xFFA0];

    // ---- beginning

    [Request(301021)]
    void Create(Session s, PlayerCreateSendVo request)
    {
        var account = Get<Accounts>().Find(request.userid) ?? throw new Refused(Codes.NotFound);
        Servers.Check(request.serverId);
        Refused.If(Get<Accounts>().RolesOf(account).Any(r => r.Record.serverId == request.serverId), Codes.HasRole);
        Refused.If(request.imageId is < 1 or > Portraits, Codes.BadRequest);
        if (request.rolename is { } wish && Realm.Find(wish) is { Invented: true } bearer) Get<People.People>().Rename(bearer); // the dice may have offered it
        CheckName(request.rolename);
        var role = Create(account, (int)request.serverId, request.rolename!, request.imageId);
        Get<Guide.Tutorial>().Begin(role);
        s.Reply(new PlayerCreateMessageVo { role = role.Record });
    }

    /// <summary>Refuses a name that is too long, taken, would be read as markup or can't be seen as it is.</summary>
    public void CheckName(string? name)
    {
        Refused.If(string.IsNullOrWhiteSpace(name) || name.Trim() != name || name.Any("[]|;@".Contains) || name.EnumerateRunes().Any(IsHidden), Codes.BadName);
        Refused.If(RoleNames.Fitting(name!) < name!.Length, Codes.BadName);
        Refused.If(Realm.Find(name!) != null, Codes.NameTaken);
    }

    /// <summary>Nothing is seen of it, so that a name of such characters is empty, or looks like another's.</summary>
    static bool IsHidden(Rune c) => s_blank.Contains(c.Value)
        || Rune.GetUnicodeCategory(c) is UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.LineSeparator or UnicodeCategory.ParagraphSeparator;

    public Role Create(Account account, int server, string name, int portrait) => Realm.Create(life =>
    {
        life.Record.userid = account.Id;
        life.Record.rolename = name;
        life.Record.imageId = portrait;
        life.Record.serverId = life.Record.serverIndex = server;
    });

    /// <summary>With what everybody begins. Features give their own when a role is created.</summary>
    public static Release_RoleMessageVo Young() => new()
    {
        level = 1, fame = 1, step = Guide.Tutorial.Complete, manorCityId = -1, expTotalRate = 100,
        silver_capacity = 50_000, grain_capacity = 50_000, marble_capacity = 50_000,
        gold = 500, coin = 10_000, food = 10_000, marble = 5_000, ironOre = 500,
    };

    /// <summary>Who has played since before there was renown begins it like everybody.</summary>
    public override void Start()
    {
        foreach (var role in Realm.Roles) role.Record.fame = Math.Max(role.Record.fame, 1);
    }

    public override void Created(Role role) => role.Record.worldLevel = WorldLevel;

    /// <summary>How far the best have come: the mean level of the ten highest.</summary>
    public int WorldLevel => (int)Realm.Roles.Select(r => r.Level).OrderDescending().Take(10).DefaultIfEmpty(1).Average();

    (DateTime Day, int Level) _world;

    public override void NewDay(Role role)
    {
        if (_world.Day != Now.Date) _world = (Now.Date, WorldLevel); // everybody's, for which everybody is asked
        role.Record.worldLevel = _world.Level;
    }

    // ---- entering

    [Request(301001)]
    void Enter(Session s, PlayerEnterSendVo request)
    {
        var account = Get<Accounts>().Find(request.userId) ?? throw new Refused(Codes.NotFound);
        var role = Get<Accounts>().RolesOf(account).FirstOrDefault(r => r.Id == request.roleId) ?? throw new Refused(Codes.NotFound);
        Servers.Check(role.Record.serverId);
        if (role.Session is { } other && other != s)
        {
            other.Push(new Release_GateNotfiyMessageVo { ret = Codes.PlaysElsewhere });
            other.Close();
        }
        Accounts.Entered(account, role.Record.serverId);
        Get<Attendance>().Come(role);
        Realm.Enter(role, s);
        var snapshot = new PlayerEnterMessageVo { role = role.Record };
        Realm.Each(f => f.Enter(role, snapshot));
        s.Reply(Records.Complete(snapshot));
        role.Told();
    }

    [Request(301003)]
    void PlayerData(Session s)
    {
        var snapshot = new Release_PlayerDataRespMessageVo();
        Realm.Each(f => f.PlayerData(s.Role, snapshot));
        s.Reply(Records.Complete(snapshot));
    }

    [Request(200001)]
    void HeartBeat(Session s) { }

    [Request(600013)]
    void ChatHeartBeat(Session s) { }

    [Request(600007)]
    void EnterChat(Session s, BChatUserInfoSendVo request)
    {
        var role = Realm.Find(request.roleId);
        Refused.If(role is not { Online: true } || !s.MaySpeakFor(role.Record.userid), Codes.NotEntered);
        Realm.EnterChat(role!, s);
    }

    // ---- the camp

    /// <summary>What each who hasn't chosen yet was promised a gift for. Others may join that camp before him.</summary>
    readonly Dictionary<long, int> _recommended = [];

    int Members(int camp) => Realm.Roles.Count(r => r.Camp == camp);

    /// <summary>The camp with the fewest people is recommended, and one that has far too many advised against.</summary>
    [Request(301029)]
    void RecommendCamp(Session s) => s.Reply(new Release_GetRecommendCampMessageVo
    {
        recommendCamp = _recommended[s.Role.Id] = Recommended, disrecommendCamp = Crowded,
    });

    int Recommended => s_camps.MinBy(Members);

    /// <summary>0 for none.</summary>
    int Crowded
    {
        get
        {
            var largest = s_camps.MaxBy(Members);
            return Members(largest) > 2 * s_camps.Min(Members) + 10 ? largest : 0;
        }
    }

    [Request(301017)]
    void ChooseCamp(Session s, Release_PlayerCampSendVo request)
    {
        Refused.If(s.Role.Camp != 0, Codes.HasCamp);
        Refused.If(!s_camps.Contains(request.camp) || !request.isRandom && request.camp == Crowded, Codes.BadRequest);
        var recommended = _recommended.Remove(s.Role.Id, out var told) ? told : Recommended;
        s.Role.Record.camp = request.camp;
        var reward = Realm.Tables.Get<Release_CurConfigConfigVo>(4103)?.parameterChinese.Split('|') ?? [];
        s.Role.Give(WelcomePack, 1);
        if (request.camp == recommended && reward is [var id, var count]) s.Role.Give(int.Parse(id), int.Parse(count));
        s.Reply(new Release_PlayerCampMessageVo { res = s.Role.Changes() });
    }

    // ---- what others see

    Role Other(long id) => Realm.Find(id) ?? throw new Refused(Codes.NotFound);

    [Request(301027)]
    void Detail(Session s, Release_GetRoleDetailSendVo request)
    {
        var role = Other(request.roleid);
        var record = role.Record;
        s.Reply(new Release_GetRoleDetailMessageVo
        {
            detail = new Release_RoleDetailMessageVo
            {
                roleid = role.Id, rolename = role.Name, level = role.Level, vipLevel = record.vipLevel, imageId = record.imageId,
                camp = role.Camp, officialPosition = record.officialPosition, lastUnlockMainTaskId = Get<Rank.Ranks>().StageOf(role),
                generalDetail = Generals.DescribeTeam(role),
            },
        });
    }

    [Request(301031)]
    void GeneralDetail(Session s, Release_GetGeneralDetailSendVo request) => s.Reply(new Release_GetGeneralDetailMessageVo
    {
        general = Generals.Find(Other(request.roleid), request.generalType)?.Detail(Other(request.roleid)) ?? throw new Refused(Codes.ServesNoMore),
    });
}
