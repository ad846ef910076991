using Game.ArenaPvP;
using Game.Expedition;
using Game.Fight;
using Realm.Battle;
using Realm.Chat;
using Realm.General;

namespace Realm.Ladder;

/// <summary>A hundred places. Who beats somebody above him takes his place, and every midnight pays.</summary>
public sealed class Ladders : Feature, IBattleground
{
    const int Scene = 600002, Size = 100, Reach = 10, MostReports = 20, MostRows = 20, PlaceLost = 109;
    static readonly TimeSpan s_betweenTrials = TimeSpan.FromHours(1);

    /// <summary>Who stands where, the first first.</summary>
    public sealed class Standing { public List<long> Places = []; }

    public sealed class Report
    {
        public long Other;
        public bool Attacked, Won;
        /// <summary>His place afterwards, 0 for none.</summary>
        public int Place;
        /// <summary>As both went into the fight. Earlier reports don't know it.</summary>
        public int Level, Power, OtherLevel, OtherPower;
        public DateTime Time;
    }

    public sealed class Reports { public List<Report> Last = []; }

    sealed record Trial;

    /// <summary>Whom somebody challenges at this moment.</summary>
    Role? _against;

    List<long> Places
    {
        get
        {
            var places = Realm.Store.Get<Standing>(0).Places;
            if (places.Count == 0) places.AddRange(Strongest.Take(Size));
            return places;
        }
    }

    IEnumerable<long> Strongest => Realm.Roles.Where(r => r.Invented && IsOpen(r)).OrderByDescending(Generals.TeamPower).Select(r => r.Id);

    bool IsOpen(Role role) => role.Level >= Realm.Constants.v_ArenaOpenPlayerLevel;

    public override void Start()
    {
        Realm.Cancel<Trial>();
        Realm.At(Now + s_betweenTrials, new Trial());
        Contend();
    }

    /// <summary>
    /// The invented people grow, and whoever has become stronger passes the others. A player's place stays his. On the first days
    /// fewer than a hundred are old enough.
    /// </summary>
    void Contend()
    {
        const int nobody = 0;
        var strongest = new Queue<long>(Strongest);
        for (var i = 0; i < Places.Count; i++)
            if (Realm.Find(Places[i]) is { Invented: true }) Places[i] = strongest.TryDequeue(out var next) ? next : nobody;
        Places.RemoveAll(static id => id == nobody);
        while (Places.Count < Size && strongest.TryDequeue(out var next)) Places.Add(next);
    }

    int PlaceOf(Role role) => Places.IndexOf(role.Id) + 1;

    [Request(350001)]
    void List(Session s, Release_ArenaListReqSendVo request)
    {
        Refused.If(request.start < 1 || request.end - request.start is < 0 or >= MostRows, Codes.BadRequest);
        var shown = Places.Skip(request.start - 1).Take(request.end - request.start + 1);
        s.Reply(new Release_ArenaListRespMessageVo
        {
            rankSize = Places.Count, myRank = PlaceOf(s.Role), ranklist = [.. shown.Select((id, i) => Describe(Realm.Find(id)!, request.start + i))],
        });
    }

    static Release_AreanRankPlayerVo Describe(Role role, int place) => new()
    {
        roleid = role.Id, serverId = role.Record.serverId, name = role.Name, level = role.Level, camp = role.Camp,
        fp = Generals.TeamPower(role), rank = place,
    };

    // ---- a challenge

    [Request(350003)]
    void Challenge(Session s, Release_ArenaFightReqSendVo request)
    {
        var (role, own, place) = (s.Role, PlaceOf(s.Role), Places.IndexOf(request.targetId) + 1);
        Refused.If(!IsOpen(role), Codes.LevelTooLow);
        Refused.If(place == 0 || place == own || (own > 0 ? Math.Abs(place - own) > Reach : place <= Places.Count - Reach), Codes.PlacesChanged);
        Refused.If(Get<Battles>().IsFighting(role), Codes.FightsElsewhere);
        Refused.If(Get<Battles>().Find(Scene, role) != null, Codes.TooSoon); // he would fight the first and be ranked against the second
        _against = Realm.Find(request.targetId);
        try { Get<Battles>().Invite(role, Scene, true); } // the client loads the scene without asking once more
        finally { _against = null; }
        s.Reply(new Release_ArenaFightRespMessageVo { sceneId = Scene });
    }

    /// <summary>He has beaten somebody above him, or hasn't. Both can read of it.</summary>
    void Settle(Role challenger, Role defender, bool won)
    {
        var (from, to) = (Places.IndexOf(challenger.Id), Places.IndexOf(defender.Id));
        if (won && to >= 0 && (from < 0 || to < from))
        {
            Places[to] = challenger.Id;
            if (from >= 0) Places[from] = defender.Id;
            if (!defender.Invented) Get<Chats>().Tell(defender, PlaceLost, "", challenger.Name, PlaceOf(defender) is > 0 and var place ? $"退居第{place}名" : "跌出榜外");
        }
        Note(challenger, defender, true, won);
        Note(defender, challenger, false, !won);
    }

    void Note(Role role, Role other, bool attacked, bool won)
    {
        if (role.Invented) return;
        var reports = role.State<Reports>().Last;
        reports.Insert(0, new()
        {
            Other = other.Id, Attacked = attacked, Won = won, Place = PlaceOf(role), Time = Now,
            Level = role.Level, Power = Generals.TeamPower(role), OtherLevel = other.Level, OtherPower = Generals.TeamPower(other),
        });
        if (reports.Count > MostReports) reports.RemoveAt(MostReports);
    }

    [Request(350006)]
    void Tell(Session s) => s.Reply(new Release_ArenaReportRespMessageVo
    {
        reports = [.. s.Role.State<Reports>().Last.Where(r => Realm.Find(r.Other) != null).Select(r => new Release_ArenaReportVo
        {
            left = Describe(s.Role, r.Level, r.Power), right = Describe(Realm.Find(r.Other)!, r.OtherLevel, r.OtherPower),
            type = r.Attacked ? 1 : 0, result = r.Won, rank = r.Place, time = new DateTimeOffset(r.Time).ToUnixTimeMilliseconds(),
        })],
    });

    static Release_ArenaReportPlayerVo Describe(Role role, int level, int power) => new()
    {
        roleid = role.Id, serverId = role.Record.serverId, name = role.Name, image = role.Record.imageId,
        level = level > 0 ? level : role.Level, fp = power > 0 ? power : Generals.TeamPower(role),
    };

    /// <summary>Those below a player try him now and then, whether he is there or not.</summary>
    [Timer]
    void Try(Trial trial)
    {
        Realm.At(Now + s_betweenTrials, trial);
        Contend();
        foreach (var role in Realm.Roles.Where(r => !r.Invented && PlaceOf(r) > 0).ToList())
            if (Realm.Random.Next(4) == 0) Try(role);
    }

    string Try(Role role)
    {
        var rivals = Places.Skip(PlaceOf(role)).Take(Reach).Select(Realm.Find).OfType<Role>().Where(r => r.Invented).ToList();
        if (PlaceOf(role) == 0 || rivals.Count == 0 || Get<Battles>().Find(Scene, role) != null) return "nobody tries him";
        var rival = rivals[Realm.Random.Next(rivals.Count)];
        var lost = Duel.Decide(Realm, Scene, rival, role, MostOf(role)).Won;
        Settle(rival, role, lost);
        return $"{rival.Name} has {(lost ? "beaten" : "not beaten")} him";
    }

    // ---- every midnight

    public override void NewDay(Role role)
    {
        if (role.Invented || PlaceOf(role) is not (> 0 and var place)) return;
        var row = Realm.Tables.GetList<ArenaRewardConfigVo>()?.Find(r => place >= r.startid && place <= r.endid);
        if (row != null) role.Award("竞技场每日排名奖励", row.itemList.Zip(row.numList, (item, count) => (item, count * Realm.Midnights)));
    }

    // ---- the fight

    bool IBattleground.Owns(int scene) => scene == Scene;
    bool IBattleground.IsPrivate => true;
    EGroupCamp IBattleground.SideOf(Role role, Engagement fight) => EGroupCamp.attack;
    List<Lieutenant> IBattleground.TeamOf(Role role, Engagement fight) => Duel.TeamOf(role);

    int MostOf(Role role) => Realm.Tables.Get<Release_ExpeditionConfigVo>(role.State<Expedition.Expeditions.Journey>().Victories)?.army_limit ?? 0;

    Engagement IBattleground.Open(Role role, int scene, bool withTroops, Engagement? running)
    {
        if (running != null) return running;
        var other = _against ?? throw new Refused(Codes.Over);
        var duel = new Duel(Realm, Scene, role, MostOf(role));
        duel.Enlist(other, EGroupCamp.def, Duel.TeamOf(other));
        return duel;
    }

    void IBattleground.Introduce(Role role, Engagement fight, Captain? captain)
    {
        if (!fight.Waits) return;
        fight.Waits = false;
        role.Did(Deed.LadderFought);
    }

    void IBattleground.Report(Engagement fight) { }

    bool IBattleground.End(Engagement fight)
    {
        var (role, won) = (fight.Owner!, fight.Outcome == EOutcome.fallen);
        var before = PlaceOf(role);
        Settle(role, fight.Captains.Find(c => c.Side == EGroupCamp.def)!.Role, won);
        if (PlaceOf(role) is > 0 and var place && place != before) role.Did(Deed.LadderReached, place);
        role.Push(new Release_ArenaFightOverNoticeRespMessageVo { sceneId = Scene, victory = won });
        return true;
    }

    [Operator("duel", "how the player would fare against somebody: a name, and how often they try")]
    string Rehearse(Role role, string name, int times = 20)
    {
        var other = Realm.Find(name) ?? throw new OperatorException($"there is no {name}");
        var fights = Enumerable.Range(0, times).Select(seed => Duel.Decide(Realm, Scene, role, other, MostOf(role), new Random(seed))).ToList();
        return $"{fights.Count(fight => fight.Won)} of {times} won, {fights.Average(fight => fight.Seconds):0} s each";
    }

    [Operator("ladder", "ladder PLACE puts the player there; ladder try: somebody below challenges him")]
    string Play(Role role, string what)
    {
        if (what == "try") return Try(role);
        if (!int.TryParse(what, out var place) || place is < 1 or > Size) throw new OperatorException("ladder PLACE|try");
        Places.Remove(role.Id);
        Places.Insert(Math.Min(place - 1, Places.Count), role.Id);
        if (Places.Count > Size) Places.RemoveAt(Size);
        return $"place {PlaceOf(role)}";
    }
}
