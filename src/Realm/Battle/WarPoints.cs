using Game.Fight;
using Game.Rank;
using Game.World;
using Realm.Rank;

namespace Realm.Battle;

/// <summary>
/// The country war's boards: who does most in its battles, how they ended, and what that earns. And the cheers of those who wait for a place in them.
/// </summary>
public sealed class WarPoints : Feature, IKeepBoards
{
    const string Points = "war points";
    const int Target = 8000, TargetAwards = 8002, SiegeAwards = 8003, CampItems = 8004, CampCounts = 8005;
    const int CheerRest = 8006, LeastForRank = 8007, PerEnemy = 8009, Places = 8010, PlaceGold = 8011, WeekPlaces = 8013, WeekGold = 8014;
    const int Kept = 200;
    /// <summary>What somebody fells at most in a battle that nobody saw.</summary>
    const int MostFelled = 20;

    /// <summary>A fight over a town, who won, and the camp that stood with one of them, if any did.</summary>
    public sealed record Fought(int Town, int Attacker, int Defender, bool Taken, DateTime Ended, int AttackersAlly = 0, int DefendersAlly = 0)
    {
        public int Winner => Taken ? Attacker : Defender;
    }

    public sealed class Chronicle
    {
        public List<Fought> Fights = [];
    }

    readonly Dictionary<Role, DateTime> _cheered = [];

    int Setting(int row) => (int)Realm.Constants.GetCurConfigValue(row);

    /// <summary>Before his captain's deeds are paid for.</summary>
    public void Score(Captain captain) => Score(captain.Role, captain.Kills - captain.KillsPaid);

    void Score(Role role, int felled, bool today = true)
    {
        foreach (var counts in (Dictionary<string, int>[])(today ? [role.Today, role.ThisWeek] : [role.ThisWeek]))
            if (felled > 0) counts[Points] = counts.GetValueOrDefault(Points) + felled * Setting(PerEnemy);
    }

    /// <summary>Half of the people who are awake fight where nobody looks, too, so that a player finds others on the boards.</summary>
    public void Imagine(int attacker, int defender, bool today = true)
    {
        foreach (var role in Realm.Roles.Where(r => r.Invented && (r.Camp == attacker || r.Camp == defender) && Get<People.People>().IsAwake(r)))
            if (Realm.Random.Next(2) == 0) Score(role, Realm.Random.Next(MostFelled + 1), today);
    }

    static int PointsOf(Role role) => role.Today.GetValueOrDefault(Points);
    static int AllPointsOf(Role role) => role.ThisWeek.GetValueOrDefault(Points);

    List<Role> Ranked => RankedBy(PointsOf);
    List<Role> RankedBy(Func<Role, int> points) =>
        [.. Realm.Roles.Where(r => points(r) >= Math.Max(1, Setting(LeastForRank))).OrderByDescending(points).ThenBy(r => r.Id)];

    // ---- what happened

    List<Fought> Fights => Realm.Store.Get<Chronicle>(0).Fights;
    public static DateTime Monday(DateTime day) => day.Date.AddDays(-(((int)day.DayOfWeek + 6) % 7));
    /// <summary>The last day of the camps' week. Their board counts the days down to it.</summary>
    static DateTime Saturday(DateTime day) => day.Date.AddDays(DayOfWeek.Saturday - day.DayOfWeek);
    int Wins(int camp, DateTime week) => Fights.Count(f => f.Winner == camp && Saturday(f.Ended) == week);
    List<int> CampsOf(DateTime week) => [.. new[] { 1, 2, 3 }.OrderByDescending(camp => Wins(camp, week))];

    /// <summary>A fight has ended; those who have taken the town by storm are paid.</summary>
    public void Note(Release_TownMessageVo town, int attacker, bool taken, DateTime ended, IEnumerable<Captain> captains)
    {
        Add(town, attacker, taken, ended);
        Get<Chat.Chats>().Tell(taken ? Chat.Chats.WarTown : Chat.Chats.WarHeld, $"{town.cityid}", Get<World.Towns>().RowOf(town.cityid).nameChinese);
        if (!taken) return;
        foreach (var captain in captains.Where(static c => c is { Side: EGroupCamp.attack, HasSent: true, Role.Invented: false }))
            captain.Role.Award("国战破城", Amounts(SiegeAwards));
    }

    /// <summary>A town was held while nobody looked.</summary>
    public void Recall(Release_TownMessageVo town, int attacker, DateTime ended)
    {
        Add(town, attacker, false, ended);
        if (Monday(ended) == Monday(Now)) Imagine(attacker, town.camp, ended.Date == Now.Date);
    }

    void Add(Release_TownMessageVo town, int attacker, bool taken, DateTime ended)
    {
        var third = 6 - attacker - town.camp;
        int Ally(int camp) => Get<Alliance.Alliances>().StandTogether(camp, third) ? third : 0;
        Fights.Add(new(town.cityid, attacker, town.camp, taken, ended, Ally(attacker), Ally(town.camp)));
        if (Fights.Count > Kept) Fights.RemoveAt(0);
    }

    public void PayDay() => PayPlaces(Ranked, Places, PlaceGold);
    public void PayWeek() => PayPlaces(RankedBy(AllPointsOf), WeekPlaces, WeekGold);

    /// <summary>The war that began then is over: what each camp has achieved in it is paid for.</summary>
    public void Settle(DateTime begun)
    {
        var target = Cells.Ints(Realm.Constants.GetCurCurConfigValue(Target));
        foreach (var role in Realm.Roles.Where(r => !r.Invented && PointsOf(r) > 0))
        {
            var won = Fights.Where(f => f.Ended >= begun && f.Winner == role.Camp).ToLookup(static f => f.Taken);
            if (target is [var taken, var held, ..] && won[true].Count() >= taken && won[false].Count() >= held)
                role.Award("国战目标达成", Amounts(TargetAwards));
        }
    }

    /// <summary>On Sunday the people of each camp get what it has earned in the last week that was fought.</summary>
    public override void NewDay(Role role)
    {
        var week = Saturday(Realm.LastDay);
        if (role.Invented || week == Saturday(Now)) return;
        var place = CampsOf(week).IndexOf(role.Camp);
        if (place < 0 || Wins(role.Camp, week) == 0) return;
        var (items, counts) = (Realm.Constants.GetCurCurConfigValue(CampItems).Split(';'), Realm.Constants.GetCurCurConfigValue(CampCounts).Split(';'));
        role.Award("上周国战封赏", items[place].Split('|').Zip(counts[place].Split('|'), static (item, count) => (int.Parse(item), int.Parse(count))));
    }

    void PayPlaces(List<Role> ranked, int places, int gold)
    {
        var steps = Cells.Ints(Realm.Constants.GetCurCurConfigValue(places)).Zip(Cells.Ints(Realm.Constants.GetCurCurConfigValue(gold))).ToList();
        for (var i = 0; i < ranked.Count; i++)
            if (!ranked[i].Invented) ranked[i].Award($"国战积分第{i + 1}名", [(Release_Const.ITEM_GOLD, steps.LastOrDefault(s => i + 1 >= s.First).Second)]);
    }

    IEnumerable<(int, int)> Amounts(int setting) => Cells.Amounts(Realm.Constants.GetCurCurConfigValue(setting)).Select(static a => (a.id, a.count));

    // ---- the boards

    public bool Moves => true;
    public int PointsOf(Role role, RankTagType type) => PointsOf(role);

    public IEnumerable<Release_RankMessageVo>? Rows(RankTagType type, int activity) => type switch
    {
        RankTagType.CountryWarDayPointType => Ranked.Select(Describe),
        RankTagType.CountryWarTotalPointType => RankedBy(AllPointsOf).Select(Describe),
        RankTagType.CountryWarType => CampsOf(Saturday(Now)).Select(camp => new Release_RankMessageVo
        {
            camp = camp, contrywarWinCount = Wins(camp, Saturday(Now)),
            name = Realm.Find(Get<World.Towns>().Find(World.Towns.CapitalOf(camp)).Lord)?.Name ?? "",
        }),
        RankTagType.CountryWarReportType => Fights.AsEnumerable().Reverse().Select(static f => new Release_RankMessageVo
        {
            contrywar_atkcamp = Side(f.Attacker, f.AttackersAlly), contrywar_defcamp = Side(f.Defender, f.DefendersAlly), contrywar_atkvectory = f.Taken,
            contrywar_cityid = f.Town, contrywar_over_time = f.Ended,
        }),
        _ => null,
    };

    static int[] Side(int camp, int ally) => ally == 0 ? [camp] : [camp, ally];

    static Release_RankMessageVo Describe(Role role)
    {
        var row = Ranks.Row(role);
        (row.contrywarDayIntegral, row.contrywarTotalIntegral) = (PointsOf(role), AllPointsOf(role));
        return row;
    }

    /// <summary>Seconds until somebody may cheer again.</summary>
    public int RestOf(Role role) =>
        _cheered.TryGetValue(role, out var last) ? Math.Max(0, (int)Math.Ceiling(Setting(CheerRest) - (Now - last).TotalSeconds)) : 0;

    /// <summary>Lifts a side's spirits by a little, now in attack, now in defence, and sometimes not at all.</summary>
    [Request(301035)]
    void Cheer(Session s, Release_CheerReqSendVo request)
    {
        var role = s.Role;
        if (Get<Battles>().Find(request.sceneid) is not DecisiveBattle fight) throw new Refused(Codes.NotAvailable);
        bool StandsWith(int camp) => Get<Alliance.Alliances>().StandTogether(camp, role.Camp);
        Refused.If(!StandsWith(fight.Place.Attacker) && !StandsWith(fight.Place.Defender), Codes.NotAvailable);
        Refused.If(RestOf(role) > 1, Codes.TooSoon);
        _cheered[role] = Now;
        var side = Get<CountryWars>().SideOf(role, fight);
        var kind = Realm.Random.Next(5) switch { 0 => 0, 1 or 2 => 1, _ => 2 };
        var lift = kind == 0 ? 0 : fight.Cheer(side, kind);
        if (lift == 0) kind = 0;
        s.Reply(new Release_CheerRespMessageVo { sceneid = fight.Id, cdlefttime = Setting(CheerRest), addtiontype = kind, addtion = lift });
        Get<Battles>().Tell(fight, fight.Describe());
    }
}
