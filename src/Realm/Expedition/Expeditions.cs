using Game.Activity;
using Game.Expedition;
using Game.Fight;
using Game.Item;
using Game.Login;
using Realm.Activity;
using Realm.Battle;
using Realm.Building;
using Realm.General;
using Resources = Realm.Item.Resources;

namespace Realm.Expedition;

/// <summary>Duels with other lords: now he challenges one, now he is challenged himself. Victories in a row pay better and better.</summary>
public sealed class Expeditions : Feature, IBattleground
{
    const int Scene = ExpeditionSpoils.Field, Prestige = ExpeditionSpoils.Prestige;
    const int Full = 100, SecondsAPoint = 6, AheadOfUs = 2;
    const int Attempts = 8, Books = 10, Rounds = 11;
    const int Offered = 5, Known = 20, MostDefiers = 3, PlunderShare = 100;
    const string Name = "远征", Defied = "expedition defied", Defended = "expedition defended";

    static readonly TimeSpan s_accepts = TimeSpan.FromSeconds(4), s_departs = TimeSpan.FromSeconds(10), s_comes = TimeSpan.FromSeconds(40);
    static readonly TimeSpan s_away = TimeSpan.FromMinutes(2);

    /// <summary>What a lord is about. The client knows these numbers.</summary>
    enum EState { Idle, Calls, Called, Answered, Defends, Fights }

    public sealed class Opponent
    {
        public long Id;
        /// <summary>The row that pays for a victory over him.</summary>
        public int Wins;
        /// <summary>How strong he comes beside the player, whatever he is worth at other times.</summary>
        public double Share = 1;
    }

    public sealed class Journey
    {
        public int Attempts, Victories, State;
        public DateTime Changed;
        /// <summary>The points of the meter when it was last stopped, and since when it has gone on.</summary>
        public double Points;
        public DateTime Since;
        public List<Opponent> Opponents = [];
        public Opponent? Against;
    }

    sealed record MeterFull;
    sealed record Accepted;
    sealed record Departs;
    /// <summary>Looks whether he came, and whether a fight still goes on.</summary>
    sealed record Watch(bool Called);
    sealed record Unanswered;
    sealed record Defiance(DateTime Due);

    // ---- the meter

    Journey Of(Role role)
    {
        var journey = role.State<Journey>();
        if (journey.Since == default) Rest(role, journey);
        return journey;
    }

    static EState StateOf(Journey journey) => (EState)journey.State;

    void Enter(Journey journey, EState state) => (journey.State, journey.Changed) = ((int)state, Now);

    /// <summary>He is free again. The meter goes on while nothing is left of it.</summary>
    void Rest(Role role, Journey journey)
    {
        Enter(journey, EState.Idle);
        journey.Against = null;
        journey.Since = Now;
        // What was to happen of the last challenge would disturb the next one.
        role.Cancel<Accepted>();
        role.Cancel<Departs>();
        role.Cancel<Watch>();
        role.Cancel<Unanswered>();
        role.Cancel<MeterFull>();
        if (journey.Attempts == 0) role.At(Now.AddSeconds((Full - journey.Points) * SecondsAPoint), new MeterFull());
    }

    /// <summary>The meter stands still while he has other things to do.</summary>
    void Leave(Role role, Journey journey, EState state)
    {
        journey.Points = PointsOf(journey);
        Enter(journey, state);
        role.Cancel<MeterFull>();
    }

    double PointsOf(Journey journey) =>
        journey.Attempts > 0 ? 0 : Math.Min(Full, journey.Points + (StateOf(journey) == EState.Idle ? (Now - journey.Since).TotalSeconds / SecondsAPoint : 0));

    int AttemptsOf(Role role) => Get<Buildings>().Extended(role, Attempts) is { } row ? GameUtil.IntParse(row.value1) : 1;

    void Fill(Role role, Journey journey) => (journey.Attempts, journey.Points) = (AttemptsOf(role), 0);

    [Timer]
    void Filled(Role role, MeterFull full)
    {
        Fill(role, Of(role));
        Tell(role);
    }

    Release_ExpedInfoMessageVo Describe(Role role)
    {
        var journey = Of(role);
        return new()
        {
            canexpedcount = journey.Attempts, progress = (int)PointsOf(journey), maxProgress = Full, increasespeed = SecondsAPoint,
            victorycount = journey.Victories, state = journey.State, stateChangeTime = CountsFrom(journey), refreshTime = journey.Since,
            technologyRewardMui = SpoilsOf(role).Times, againstCount = role.Today.GetValueOrDefault(Defended),
        };
    }

    /// <summary>Clients count down from there: to the end of his time to answer, or to the fight.</summary>
    DateTime CountsFrom(Journey journey) =>
        StateOf(journey) is EState.Idle or EState.Called ? journey.Changed : journey.Changed + s_departs - TimeSpan.FromSeconds(Field.lasttime);

    void Tell(Role role) => role.Push(new Release_ExpedInfoPushMessageVo { ei = Describe(role) });

    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        snapshot.ei = Describe(role);
        if (Of(role) is { Against: { } foe } journey && StateOf(journey) is EState.Called or EState.Defends) snapshot.defier = Describe(role, foe);
    }

    // ---- whom he can challenge

    /// <summary>He comes from another server: only whom he leads is taken from somebody who lives here.</summary>
    Release_ExpedPlayerMessageVo Describe(Role role, Opponent opponent)
    {
        var other = Realm.Find(opponent.Id) ?? throw new Refused(Codes.NotFound);
        var server = other.Record.serverId == role.Record.serverId ? other.Record.serverId + 1 : other.Record.serverId;
        var team = Duel.Match(other, role, opponent.Share);
        return new()
        {
            roleid = other.Id, name = Get<People.People>().NameElsewhere(other), level = other.Level, camp = other.Camp, imageId = other.Record.imageId,
            serverid = server, severIndex = server,
            isRobot = other.Invented, isOnline = Get<People.People>().IsAwake(other),
            winCount = opponent.Wins, fp = team.Sum(general => general.fightPoint), team = team,
            state = (int)(Of(role).Against == opponent ? ExpePlayerState.CountDownState : ExpePlayerState.NormalState), challStartTime = CountsFrom(Of(role)),
        };
    }

    /// <summary>Lords of about his level, others each time. Victories over the stronger ones pay more.</summary>
    List<Opponent> Choose(Role role, int count)
    {
        var journey = role.State<Journey>();
        var known = journey.Opponents.Select(o => o.Id).ToHashSet();
        var lords = Realm.Roles.Where(r => r.Invented && r.State<Army>().Team.Any(type => type != 0)).OrderBy(r => Math.Abs(r.Level - role.Level)).Take(Known)
            .OrderBy(r => known.Contains(r.Id)).ThenBy(_ => Realm.Random.Next()).Take(count).OrderBy(static r => r.Level).ToList();
        var last = Realm.Tables.GetList<Release_ExpeditionConfigVo>()?.LastOrDefault()?.id ?? 0;
        return [.. lords.Select((lord, place) =>
        {
            var share = count == 1 ? 0.9 + 0.2 * Realm.Random.NextDouble() : 0.8 + 0.4 * place / (count - 1);
            var ahead = share > 1.05 ? 2 : share > 0.95 ? 1 : 0;
            return new Opponent { Id = lord.Id, Share = share, Wins = Math.Min(last - 2, journey.Victories) + ahead };
        })];
    }

    [Request(315001)]
    void List(Session s)
    {
        var (role, journey) = (s.Role, Of(s.Role));
        Refused.If(role.Level < Realm.Constants.ExpeditionOpenPlayerLevel, Codes.LevelTooLow);
        Refused.If(StateOf(journey) != EState.Idle, Codes.TooSoon);
        journey.Opponents = Choose(role, Offered);
        s.Reply(new Release_GetCanAtkPlayersRespMessageVo { players = [.. journey.Opponents.Select(o => Describe(role, o))] });
    }

    // ---- he challenges

    [Request(315003)]
    void Challenge(Session s, Release_ChallengeReqSendVo request)
    {
        var (role, journey) = (s.Role, Of(s.Role));
        Refused.If(role.Level < Realm.Constants.ExpeditionOpenPlayerLevel, Codes.LevelTooLow);
        Refused.If(StateOf(journey) != EState.Idle, Codes.TooSoon);
        Refused.If(Get<Battles>().IsFighting(role), Codes.FightsElsewhere);
        var foe = journey.Opponents.Find(o => o.Id == request.playerid) ?? throw new Refused(Codes.NotFound);
        if (journey.Attempts == 0 && PointsOf(journey) >= Full - AheadOfUs) Fill(role, journey); // the client counts by itself and may be ahead
        Refused.If(journey.Attempts == 0, Codes.NoneLeft);
        Leave(role, journey, EState.Calls);
        journey.Attempts--;
        journey.Against = foe;
        role.At(Now + s_accepts, new Accepted());
        role.At(Now + s_departs, new Departs());
        s.Reply(new Release_ChallengeRespMessageVo { ep = Describe(role, foe), ei = Describe(role) });
    }

    [Timer]
    void Accept(Role role, Accepted accepted)
    {
        if (StateOf(Of(role)) != EState.Calls) return;
        Of(role).State = (int)EState.Answered;
        Tell(role);
    }

    [Timer]
    void Depart(Role role, Departs departs)
    {
        var journey = Of(role);
        if (StateOf(journey) is not (EState.Answered or EState.Defends)) return;
        role.At(Now + s_comes - s_departs, new Watch(StateOf(journey) == EState.Answered));
        role.Push(new Release_ExpedFightStartNofityMessageVo { sceneId = Scene });
    }

    /// <summary>Whoever doesn't come, or whose fight was forgotten, has his attempt back.</summary>
    [Timer]
    void See(Role role, Watch watch)
    {
        var journey = Of(role);
        if (StateOf(journey) is not (EState.Answered or EState.Defends or EState.Fights)) return;
        if (Get<Battles>().Find(Scene, role) != null)
        {
            role.At(Now + s_comes, watch);
            return;
        }
        if (watch.Called) journey.Attempts++;
        Rest(role, journey);
        Tell(role);
    }

    // ---- he is challenged

    public override void Settled(Role role) => Expect(role);

    void Expect(Role role)
    {
        role.Cancel<Defiance>();
        var due = Now.AddMinutes(Realm.Random.Next(25, 60));
        role.At(due, new Defiance(due));
    }

    public override void Left(Role role) => role.Cancel<Defiance>();

    [Timer]
    void Defy(Role role, Defiance defiance)
    {
        if (!role.Online) return;
        if (Now - role.ActedAt > s_away) // he couldn't answer and would pay for it: the challenger comes once he is back
        {
            var later = Now + s_away / 2;
            role.At(later, new Defiance(later));
            return;
        }
        Expect(role);
        if (Now - defiance.Due > s_accepts) return; // the clock was set
        var journey = Of(role);
        if (role.Level < Realm.Constants.ExpeditionOpenPlayerLevel || role.Today.GetValueOrDefault(Defied) >= MostDefiers) return;
        if (StateOf(journey) != EState.Idle || Get<Battles>().IsFighting(role)) return;
        if (Choose(role, 1) is not [var foe]) return;
        role.Today[Defied] = role.Today.GetValueOrDefault(Defied) + 1;
        Leave(role, journey, EState.Called);
        journey.Against = foe;
        role.At(Now.AddSeconds(Field.lasttime), new Unanswered());
        role.Push(new Release_BeChallengeNotifyMessageVo { defier = Describe(role, foe), ei = Describe(role) });
    }

    Release_ExpeditionFieldConfigVo Field => Realm.Tables.Get<Release_ExpeditionFieldConfigVo>(Scene)!;

    [Request(315005)]
    void Answer(Session s)
    {
        var (role, journey) = (s.Role, Of(s.Role));
        Refused.If(StateOf(journey) != EState.Called, Codes.Over);
        Refused.If(Get<Battles>().IsFighting(role), Codes.FightsElsewhere);
        Enter(journey, EState.Defends);
        role.At(Now + s_departs, new Departs());
        s.Reply(new Release_AgainstRespMessageVo { ei = Describe(role) });
    }

    [Request(315007)]
    void Refuse(Session s)
    {
        Refused.If(StateOf(Of(s.Role)) != EState.Called, Codes.Over);
        Yield(s.Role);
        s.Reply(new Release_RetreatRespMessageVo { ei = Describe(s.Role), resource = s.Role.Changes() });
    }

    [Timer]
    void Wait(Role role, Unanswered unanswered)
    {
        if (StateOf(Of(role)) != EState.Called) return;
        Yield(role);
        Tell(role);
    }

    /// <summary>He doesn't stand up to his challenger, and people talk.</summary>
    void Yield(Role role)
    {
        var price = Realm.Tables.Get<Release_ExpeditionConfigVo>(Of(role).Victories)?.decrease ?? 0;
        role.Take(Prestige, Math.Min(price, role.Count(Prestige)));
        Rest(role, Of(role));
    }

    // ---- the fight

    bool IBattleground.Owns(int scene) => scene == Scene;
    bool IBattleground.IsPrivate => true;

    EGroupCamp IBattleground.SideOf(Role role, Engagement fight) => Defends(role, fight) ? EGroupCamp.def : EGroupCamp.attack;
    List<Lieutenant> IBattleground.TeamOf(Role role, Engagement fight) => Duel.TeamOf(role);

    static bool Defends(Role role, Engagement fight) => fight.Captains.Exists(c => c.Role != role && c.Side == EGroupCamp.attack);

    Engagement IBattleground.Open(Role role, int scene, bool withTroops, Engagement? running)
    {
        var journey = Of(role);
        Refused.If(StateOf(journey) is not (EState.Answered or EState.Defends) || journey.Against == null, Codes.Over);
        if (running != null) return running;
        var duel = new Duel(Realm, Scene, role, Realm.Tables.Get<Release_ExpeditionConfigVo>(journey.Victories)?.army_limit ?? 0);
        var foe = Realm.Find(journey.Against!.Id) ?? throw new Refused(Codes.NotFound);
        var side = StateOf(journey) == EState.Defends ? EGroupCamp.attack : EGroupCamp.def;
        duel.Enlist(foe, side, Duel.TeamOf(foe, Duel.Match(foe, role, journey.Against.Share)), Get<People.People>().NameElsewhere(foe)).Teacher = role;
        return duel;
    }

    void IBattleground.Introduce(Role role, Engagement fight, Captain? captain)
    {
        if (!fight.Waits) return;
        fight.Waits = false;
        Enter(Of(role), EState.Fights);
        Tell(role);
        role.Did(Deed.ExpeditionFought);
    }

    void IBattleground.Report(Engagement fight) { }

    bool IBattleground.End(Engagement fight)
    {
        var (role, journey) = (fight.Owner!, Of(fight.Owner!));
        var defends = Defends(role, fight);
        var won = fight.Outcome == (defends ? EOutcome.held : EOutcome.fallen);
        var plunder = Plunder(role, won);
        List<Release_ShowItemMessageVo> rewards = won ? Pay(role, journey.Against!, defends) : [];
        if (defends) role.Today[Defended] = role.Today.GetValueOrDefault(Defended) + 1;
        journey.Victories = won ? Math.Min(journey.Victories + 1, Realm.Tables.GetList<Release_ExpeditionConfigVo>()!.Last().id) : 0;
        Rest(role, journey);
        if (won) role.Did(Deed.ExpeditionWon, journey.Victories);
        role.Push(new Release_ExpedFightFinishNotifyMessageVo
        {
            isWin = won, pillageItems = plunder, rewards = rewards, resource = role.Changes(), ei = Describe(role),
        });
        return true;
    }

    /// <summary>The winner helps himself to a little of what the other's storehouse holds.</summary>
    static List<Release_ShowItemMessageVo> Plunder(Role role, bool won)
    {
        var silver = role.Record.silver_capacity / PlunderShare;
        if (won) return role.Win(Name, [(Resources.Silver, silver)]);
        silver = (int)Math.Min(silver, role.Count(Resources.Silver));
        role.Take(Resources.Silver, silver);
        return silver == 0 ? [] : [new() { itemId = Resources.Silver, itemNum = silver }];
    }

    ExpeditionSpoils SpoilsOf(Role role)
    {
        var rounds = Get<Buildings>().Extended(role, Rounds);
        var next = role.State<Journey>().Victories + 1;
        var times = rounds != null && Cells.Ints(rounds.value1, '|').Contains(next) ? GameUtil.IntParse(rounds.value2) : 1;
        return ExpeditionSpoils.Of(Get<Buildings>().Extended(role, Books), times);
    }

    List<Release_ShowItemMessageVo> Pay(Role role, Opponent foe, bool defends)
    {
        var level = Realm.Find(foe.Id)?.Level ?? role.Level;
        var spoils = SpoilsOf(role);
        var levelUnit = (int)Realm.Constants.GetCurConfigValue(ExpeditionSpoils.LevelUnit);
        var rewards = defends ? spoils.OfDefence(Field, level)
            : spoils.OfVictory(Realm.Tables.Get<Release_ExpeditionConfigVo>(foe.Wins), Field, levelUnit, level, role.Level);
        if (defends && role.Today.GetValueOrDefault(Defended) >= Field.limit) rewards = rewards[1..];
        // The client shows the factor of a festive day beside the reward.
        role.Win(Name, rewards.Select(r => (r.Id, (int)(r.Count * Get<Doubles>().For(ActivityType.ExpeditionDouble, r.Id, Of(role).Victories + 1)))));
        return [.. rewards.Select(r => new Release_ShowItemMessageVo { itemId = r.Id, itemNum = (int)r.Count })];
    }

    // ---- for operators

    [Operator("expedition", "expedition full: fills the meter; expedition defy: somebody challenges the player")]
    string Play(Role role, string what)
    {
        switch (what)
        {
            case "full":
                role.Cancel<MeterFull>();
                Filled(role, new());
                return $"{Of(role).Attempts} attempts";
            case "defy":
                Defy(role, new(Now));
                return StateOf(Of(role)) == EState.Called ? $"{Describe(role, Of(role).Against!).name} challenges him" : "nobody dares";
            default: throw new OperatorException("expedition full|defy");
        }
    }
}
