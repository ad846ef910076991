using Game.General;
using Game.Login;

namespace Realm.General;

/// <summary>A role's generals and its team.</summary>
public sealed class Army
{
    public List<Release_GeneralMessageVo> Generals = [];
    public int[] Team = new int[5];
}

public sealed class Generals : Feature, IKeeper
{
    const int Idle = 0, InTeam = 1;

    public (int First, int Last) Section => (2000001, 2999999);

    static int TypeOf(int id) => id / 100;

    public long Count(Role role, int id) => Find(role, TypeOf(id)) == null ? 0 : 1;

    public static Release_GeneralMessageVo? Find(Role role, int type) => role.State<Army>().Generals.Find(g => g.type == type && g.isExist);

    /// <summary>A general joins, and the team too while it has a free place. Who serves already isn't given twice.</summary>
    public long Give(Role role, int id, long count)
    {
        if (Count(role, id) > 0) return 0;
        var row = Realm.Tables.Get<Release_LeaderConfigVo>(id) ?? throw new Refused(Codes.NotFound);
        var general = new Release_GeneralMessageVo
        {
            type = TypeOf(id), leaderId = id, roleid = role.Id, isExist = true, loyal = 60, maxLoyal = 100, strongRate = row.strongRate,
            hp = row.hp, attack = row.atk, defense = row.def, commander = row.commander, courage = 100, moveSpeed = row.moveSpeed,
            equipArr = new long[4],
        };
        var army = role.State<Army>();
        army.Generals.RemoveAll(g => g.type == general.type);
        army.Generals.Add(general);
        if (Array.IndexOf(army.Team, 0) is >= 0 and var place)
        {
            army.Team[place] = general.type;
            general.state = InTeam;
        }
        Tell(role, general);
        return 1;
    }

    public void Take(Role role, int id, long count)
    {
        var general = Find(role, TypeOf(id))!;
        var team = role.State<Army>().Team;
        if (Array.IndexOf(team, general.type) is >= 0 and var place) team[place] = 0;
        general.isExist = false;
        general.state = Idle;
        Tell(role, general);
    }

    static void Tell(Role role, Release_GeneralMessageVo general)
    {
        if (!role.News.generals.Contains(general)) role.News.generals.Add(general);
    }

    public override void Created(Role role) => Muster(role);

    /// <summary>Five generals to begin with. The invented people's are as good as their level, and are replaced as it grows.</summary>
    public void Muster(Role role)
    {
        var army = role.State<Army>();
        army.Generals.Clear();
        Array.Clear(army.Team);
        var rarity = role.Invented ? Math.Clamp(1 + role.Level / 10, 1, 6) : 1;
        var chosen = (Realm.Tables.GetList<Release_LeaderConfigVo>() ?? []).GroupBy(r => TypeOf(r.id)).Select(g => g.MinBy(r => r.id)!)
            .OrderBy(r => Math.Abs(r.quality - rarity)).ThenBy(r => role.Invented ? r.id * 7919L * role.Id % 1009 : r.id);
        foreach (var row in chosen.Take(army.Team.Length)) Give(role, row.id, 1);
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        var army = role.State<Army>();
        snapshot.generals = army.Generals;
        snapshot.team = new Release_TeamMessageVo { generalTypes = army.Team };
    }

    // ---- what others see

    public static int Power(Release_GeneralMessageVo general) =>
        general.attack + general.defense + general.hp / 10 + general.commander + general.courage;

    public static int TeamPower(Role role) => Team(role).Sum(Power);

    static IEnumerable<Release_GeneralMessageVo> Team(Role role) =>
        role.State<Army>().Team.Select(type => Find(role, type)).OfType<Release_GeneralMessageVo>();

    public static List<Release_GeneralDetailMessageVo> DescribeTeam(Role role) => [.. Team(role).Select(Describe)];

    public static Release_GeneralDetailMessageVo Describe(Release_GeneralMessageVo general) => new()
    {
        type = general.type, leaderId = general.leaderId, attack = general.attack, defense = general.defense, commander = general.commander,
        courage = general.courage, hp = general.hp, fightPoint = Power(general), grant = general.grantState >= 2,
    };
}
