using Game.General;
using Game.Login;
using Realm.Battle;
using Realm.Chat;
using Realm.Equip;
using Realm.Guard;
using Realm.Handbook;
using Realm.Recruit;
using Realm.Strategics;

namespace Realm.General;

/// <summary>Who serves a role, and in which place of the team.</summary>
public sealed class Generals : Feature, IKeeper
{
    const int PlacesFromStart = 3;

    public (int First, int Last) Section => (2000001, 2999999);

    static int TypeOf(int id) => id / 100;

    public long Count(Role role, int id) => Find(role, TypeOf(id)) == null ? 0 : 1;

    public static Officer? Find(Role role, int type) => role.State<Army>().Officers.Find(o => o.Type == type && o.Serves);

    /// <summary>Who serves already isn't given twice. One who served before comes back as he was, but for his place.</summary>
    public long Give(Role role, int id, long count)
    {
        if (Count(role, id) > 0) return 0;
        var row = RowOf<Release_LeaderConfigVo>(id);
        var officers = role.State<Army>().Officers;
        var officer = officers.Find(o => o.Type == TypeOf(id));
        var isNew = officer == null;
        if (officer == null) officers.Add(officer = new Officer());
        officer.Serves = true;
        if (officer.Row < id) (officer.Row, officer.Chance) = (id, row.strongRate);
        officer.Seal = row.eGeneralRare >= ERare.cheng ? EGeneralGrantState.NotGrant : EGeneralGrantState.CanNotGrant;
        Tell(role, officer);
        Bonds.Changed(role, officer.Type);
        if (isNew)
        {
            Bonds.Tell(role, officer.Type);
            Get<Handbooks>().Tell(role);
            Get<Fame>().Won(role, row);
        }
        Get<Taverns>().FreeSeatOf(role, officer.Type);
        role.State<Army>().Robbed.RemoveAll(notice => TypeOf(notice.robbedGeneralId) == officer.Type);
        return 1;
    }

    public void Take(Role role, int id, long count) => Leave(role, Find(role, TypeOf(id))!);

    /// <summary>He goes, and leaves behind what belongs to his lord.</summary>
    public static void Leave(Role role, Officer officer)
    {
        if (officer.State == EGeneralState.guard) role.Realm.Get<GuardPosts>().Relieve(role, officer);
        role.Realm.Get<Battles>().Withdraw(role, officer.Type);
        role.Realm.Get<Supplies>().CallOff(role, officer.Type);
        foreach (var piece in officer.Equips.Where(id => id > 0)) Equips.Open(role, piece).generalsType = 0;
        if (officer.Gem > 0) role.Give(officer.Gem, 1);
        (officer.Serves, officer.State, officer.Gem, officer.Equips) = (false, EGeneralState.idle, 0, new long[4]);
        var team = role.State<Army>().Team;
        if (Array.IndexOf(team, officer.Type) is >= 0 and var place) team[place] = 0;
        Tell(role, officer);
        Bonds.Changed(role, officer.Type);
    }

    /// <summary>To be called whenever something changed that a general's worth follows from.</summary>
    public static Release_GeneralMessageVo Tell(Role role, Officer officer)
    {
        var record = officer.Record(role);
        role.News.generals.RemoveAll(g => g.type == record.type);
        role.News.generals.Add(record);
        return record;
    }

    /// <summary>For an answer that has a place of its own for him: clients compare him with what they knew before.</summary>
    public static Release_GeneralMessageVo TellApart(Role role, Officer officer)
    {
        var record = Tell(role, officer);
        role.News.generals.Remove(record);
        return record;
    }

    // ---- beginning and entering

    public override void Created(Role role) => Muster(role);

    /// <summary>
    /// A new lord begins with five plain men, one of each kind and of no camp. Invented people have generals a little behind what their
    /// level allows, so that who prepares well is ahead of them, and get others as it grows.
    /// </summary>
    public void Muster(Role role)
    {
        var (army, invented, level) = (role.State<Army>(), role.Invented, role.Level);
        army.Officers.Clear();
        Array.Clear(army.Team);
        var rows = (Realm.Tables.GetList<Release_LeaderConfigVo>() ?? []).Where(row => invented ? row.needLevel <= level * 3 / 4 : row.id % 100 == 0);
        var best = rows.GroupBy(row => TypeOf(row.id)).Select(steps => steps.MaxBy(row => row.id)!);
        var chosen = invented
            ? best.OrderBy(row => Math.Abs(row.quality - Math.Clamp((level + 5) / 10, 1, 6))).ThenBy(row => TypeOf(row.id) * 7919L * role.Id % 1009)
            : best.GroupBy(row => row.job).Select(kind => kind.MinBy(row => (row.quality, -row.id))!).OrderBy(row => row.job);
        foreach (var row in chosen.Take(army.Team.Length)) Give(role, row.id, 1);
        FillTeam(role);
        if (!invented) return;
        Get<Equips>().Outfit(role);
        Get<Strategies>().Educate(role);
        role.ForgetNews(); // nobody is there to be told
    }

    public bool IsOpen(Role role, int place) => place < PlacesFromStart
        || role.Level >= (place == PlacesFromStart ? Realm.Constants.FourthGeneralOpenLevel : Realm.Constants.FifthGeneralOpenLevel);

    /// <summary>Free places go to those who have nothing to do. True when somebody got one.</summary>
    bool FillTeam(Role role)
    {
        var (army, filled) = (role.State<Army>(), false);
        for (var place = 0; place < army.Team.Length; place++)
        {
            if (army.Team[place] != 0 || !IsOpen(role, place)) continue;
            if (army.Officers.Find(o => o is { Serves: true, State: EGeneralState.idle }) is not { } officer) break;
            army.Team[place] = officer.Type;
            officer.State = EGeneralState.battle;
            Tell(role, officer);
            filled = true;
        }
        return filled;
    }

    /// <summary>A player fills his places himself; this is for whoever skips the levels in which he would have done so.</summary>
    public void FillPlaces(Role role)
    {
        if (!FillTeam(role)) return;
        role.Push(new Release_GeneralTeamChangeMessageVo { team = Team(role) });
        Get<Battles>().Reinforce(role);
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot)
    {
        var army = role.State<Army>();
        snapshot.generals = [.. army.Officers.Select(officer => officer.Record(role))];
        snapshot.team = Team(role);
        snapshot.generalRobInfos = [.. army.Robbed];
    }

    // ---- the team

    static Release_TeamMessageVo Team(Role role) => new() { generalTypes = role.State<Army>().Team };

    /// <summary>The whole team anew. A closed place keeps whom it has.</summary>
    [Request(302017)]
    void ChangeTeam(Session s, Release_GeneralTeamChangeSendVo request)
    {
        var army = s.Role.State<Army>();
        var team = request.generalTypes ?? [];
        Refused.If(team.Length != army.Team.Length || team.Any(type => type < 0), Codes.BadRequest);
        for (var place = 0; place < team.Length; place++) Refused.If(team[place] != army.Team[place] && !IsOpen(s.Role, place), Codes.LevelTooLow);
        var chosen = team.Where(type => type != 0).ToList();
        Refused.If(chosen.Distinct().Count() != chosen.Count, Codes.BadRequest);
        Refused.If(chosen.Any(type => Find(s.Role, type) is not { State: not EGeneralState.guard }), Codes.NotFound);

        army.Team = team;
        var changed = new List<Release_GeneralMessageVo>();
        foreach (var officer in army.Officers.Where(o => o.Serves && o.State != EGeneralState.guard))
        {
            var state = team.Contains(officer.Type) ? EGeneralState.battle : EGeneralState.idle;
            if (state == officer.State) continue;
            officer.State = state;
            changed.Add(officer.Record(s.Role));
        }
        s.Reply(new Release_GeneralTeamChangeMessageVo { team = Team(s.Role), generals = changed });
        Get<Battles>().Reinforce(s.Role);
    }

    // ---- rivals

    /// <summary>Another lord takes a general away, who can be won back in the tavern. Sealed ones stay: then it is false.</summary>
    public static bool Rob(Role victim, Officer officer, Role robber)
    {
        if (officer.Seal >= EGeneralGrantState.Grant) return false;
        Leave(victim, officer);
        robber.Give(officer.Row, 1);
        var notice = new Release_GeneralRobInfoMessageVo
        {
            robbedGeneralId = officer.Row, robberName = robber.Name, robberCamp = robber.Camp, robberIcon = robber.Record.imageId,
            curTime = victim.Realm.Now,
        };
        victim.State<Army>().Robbed.Add(notice);
        var guest = victim.Realm.Get<Taverns>().Welcome(victim, officer.Type, robber);
        victim.News.generals.RemoveAll(g => g.type == officer.Type);
        if (victim.News.generals is { Count: > 0 } friends)
        {
            victim.Push(new Release_PushGeneralDataMessageVo { general = [.. friends] }); // before the team is reckoned anew
            friends.Clear();
        }
        victim.Push(new Release_GeneralRobbedNotifyMessageVo
        {
            team = Team(victim), general = officer.Record(victim), generalRobInfo = notice, recruitGeneralInfo = guest,
        });
        return true;
    }

    [Operator("rob", "somebody takes a general away")]
    string Rob(Role role, int type)
    {
        var robber = Realm.Roles.Where(r => r.Invented).MaxBy(r => r.Level) ?? throw new OperatorException("nobody lives here");
        return Rob(role, Find(role, type) ?? throw new Refused(Codes.NotFound), robber) ? $"{robber.Name} has taken him" : "his seal of office holds him";
    }

    [Operator("team", "the team, its generals' types and powers")]
    string ShowTeam(Role role) => string.Join('\n',
        DescribeTeam(role).Select(g => $"{g.type} {Realm.Tables.Get<Release_LeaderConfigVo>(g.leaderId)?.name} {g.fightPoint}"));

    [Operator("generals", "everybody who serves a player, the noblest first: name, quality and steps")]
    string ShowAll(Role role) => string.Join('\n', role.State<Army>().Officers.Where(static officer => officer.Serves)
        .Select(officer => Realm.Tables.Get<Release_LeaderConfigVo>(officer.Row)!).OrderByDescending(static row => row.quality)
        .ThenByDescending(static row => row.advancedLevel).Select(static row => $"{row.nameChinese} {row.quality} {row.advancedLevel}"));

    [Operator("team power", "what the team is worth in all")]
    string ShowPower(Role role) => TeamPower(role).ToString();

    // ---- what others see

    public static int TeamPower(Role role) => DescribeTeam(role).Sum(general => general.fightPoint);

    public static List<Release_GeneralDetailMessageVo> DescribeTeam(Role role) =>
        [.. role.State<Army>().Team.Select(type => Find(role, type)).OfType<Officer>().Select(officer => officer.Detail(role))];
}
