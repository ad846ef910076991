using Game.Fight;
using Game.Login;
using Game.MonthCard;
using Realm.General;
using Realm.Item;

namespace Realm.Battle;

/// <summary>A feature with scenes that are fought unit by unit. It takes part by implementing this.</summary>
public interface IBattleground
{
    bool Owns(int scene);
    /// <summary>Each player fights here for himself: two in the same scene never meet, and nobody only looks on.</summary>
    bool IsPrivate => false;
    /// <summary>Refuses who may not come as he wants to, and begins the fight if there is none yet.</summary>
    Engagement Open(Role role, int scene, bool withTroops, Engagement? running);
    EGroupCamp SideOf(Role role, Engagement fight);
    /// <summary>Whom somebody leads into the fight.</summary>
    List<Lieutenant> TeamOf(Role role, Engagement fight) => Battles.TeamOf(role);
    /// <summary>What a client has to know before it loads the scene.</summary>
    void Prepare(Role role, Engagement fight) { }
    /// <summary>A fight that waited for its player goes on.</summary>
    void Begin(Engagement fight) { }
    /// <summary>What somebody has to know before he sees the units; without a captain he only looks on.</summary>
    void Introduce(Role role, Engagement fight, Captain? captain);
    /// <summary>Every other second.</summary>
    void Report(Engagement fight);
    /// <summary>The matter is decided. True when that is all that clients need to hear; otherwise everybody is sent home.</summary>
    bool End(Engagement fight);
    /// <summary>Somebody's troops are gone, before the end or with it.</summary>
    void Dismissed(Engagement fight, Captain captain) { }
}

/// <summary>
/// The fights that somebody sees. Each goes on for as long as anybody looks on or has troops there. A realm that stops forgets them.
/// </summary>
public sealed class Battles : Feature
{
    const float Beat = 0.2f;
    const int TooLittleAnger = 30208, NobodyAble = 30209, AlwaysAutomatic = 30210, SecondsATroop = 3, LongestMarch = 18, GrainShare = 250, MostAppetite = 45;
    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(60), s_betweenReports = TimeSpan.FromSeconds(2), s_longestPause = TimeSpan.FromSeconds(1);

    sealed record Next(int Scene, long Owner);

    /// <summary>What somebody asked to see while his client loads it, and what his client holds loaded.</summary>
    sealed class View
    {
        public int Asked, Shown;
        public bool WithTroops;
    }

    sealed class Running(Engagement fight, IBattleground ground, DateTime now)
    {
        public readonly Engagement Fight = fight;
        public readonly IBattleground Ground = ground;
        public DateTime Reported = now, LastSeen = now, Due = now;
    }

    /// <summary>By scene, and by who fights there alone.</summary>
    readonly Dictionary<(int Scene, long Owner), Running> _running = [];
    readonly Dictionary<Role, View> _views = [];
    readonly Dictionary<string, Release_MapJsonData> _grids = [];

    static (int, long) KeyOf(Engagement fight) => (fight.Id, fight.Owner?.Id ?? 0);

    /// <summary>The fight in a scene, or somebody's own.</summary>
    public Engagement? Find(int scene, Role? owner = null) => _running.GetValueOrDefault((scene, owner?.Id ?? 0))?.Fight;

    /// <summary>What a scene stands for to somebody: his own fight there, or everybody's.</summary>
    Running? At(int scene, Role role) => _running.GetValueOrDefault((scene, role.Id)) ?? _running.GetValueOrDefault((scene, 0));

    public Release_MapJsonData GridOf(Release_BattlefieldConfigVo field)
    {
        if (_grids.TryGetValue(field.resId, out var known)) return known;
        var grid = _grids[field.resId] = new();
        grid.Init(File.ReadAllText(Directory.EnumerateFiles(Realm.Fields).First(f => Path.GetFileNameWithoutExtension(f) == field.resId)), field.width);
        return grid;
    }

    public Release_MapJsonData GridOf(int field) => GridOf(RowOf<Release_BattlefieldConfigVo>(field));

    // ---- who sees what

    IEnumerable<Role> Viewers(int scene) => _views.Where(v => v.Value.Shown == scene).Select(v => v.Key);

    public IEnumerable<Role> Viewers(Engagement fight) => fight.Owner is { } owner ? Viewers(fight.Id).Where(r => r == owner) : Viewers(fight.Id);

    public bool Sees(Role role, Engagement fight) => Viewers(fight).Contains(role);

    /// <summary>Tells those who look on or fight there.</summary>
    public void Tell(int scene, Release_BaseMessageVo message)
    {
        if (Find(scene) is { } fight) Tell(fight, message);
        else foreach (var role in Viewers(scene)) role.Push(message);
    }

    public void Tell(Engagement fight, Release_BaseMessageVo message) => Tell(fight, _ => message);

    public void Tell(Engagement fight, Func<Role, Release_BaseMessageVo> message)
    {
        List<Role> present = fight.Owner is { } owner ? [owner] : [.. Viewers(fight.Id).Union(fight.Captains.Select(c => c.Role))];
        foreach (var role in present) role.Push(message(role));
    }

    /// <summary>His client has put the scene away.</summary>
    void Forget(Role role, int scene)
    {
        if (_views.TryGetValue(role, out var view) && view.Shown == scene) view.Shown = 0;
    }

    /// <summary>The battle for which he has offered his troops, whether they fight there or wait for room.</summary>
    Engagement? Service(Role role) => _running.Values.Select(r => r.Fight)
        .FirstOrDefault(f => (f.Owner ?? role) == role && (f.Find(role) != null || f.PlaceOf(role) >= 0));

    public override void Rose(Role role, int from) => Tell(role);

    /// <summary>His flag shows his name and his level.</summary>
    internal void Tell(Role role)
    {
        if (Service(role) is { } fight && fight.Find(role) is { } captain)
            Tell(fight, new Release_PushFightRoleMessageVo { sceneId = fight.Id, fightRole = fight.Describe(captain) });
    }

    public bool IsFighting(Role role) => Service(role) != null;

    /// <summary>Where he fights; refuses who doesn't.</summary>
    public (Engagement Fight, Captain Captain) Fighting(Role role)
    {
        if (Service(role) is not { Outcome: EOutcome.open } fight || fight.Find(role) is not { } captain) throw new Refused(Codes.NotAvailable);
        return (fight, captain);
    }

    // ---- into the scene

    [Request(301005)]
    void Enter(Session s, Release_PlayerEnterSceneReqSendVo request)
    {
        Invite(s.Role, request.sceneId, request.type == 1);
        s.Reply(new Release_PlayerEnterSceneRespMessageVo { sceneId = request.sceneId });
    }

    /// <summary>Opens a scene to somebody, whose client will say when it has loaded it. Refuses who may not see it.</summary>
    public void Invite(Role role, int scene, bool wantsToFight)
    {
        var ground = Realm.Features.OfType<IBattleground>().FirstOrDefault(g => g.Owns(scene)) ?? throw new Refused(Codes.NotFound);
        var (fight, service) = (Find(scene, ground.IsPrivate ? role : null), Service(role));
        var joins = wantsToFight && service?.Id != scene && (ground.IsPrivate || !Supplies.Running(role));
        Refused.If(joins && service != null, Codes.FightsElsewhere);
        Refused.If(fight is { Outcome: not EOutcome.open } || ground.IsPrivate && !joins && service?.Id != scene, Codes.NotAvailable);
        if (service?.Id != scene) fight = ground.Open(role, scene, joins, fight);
        if (!_running.ContainsKey(KeyOf(fight!))) Begin(fight!, ground);
        ground.Prepare(role, fight!);
        var view = _views.TryGetValue(role, out var known) ? known : _views[role] = new();
        if (view.Shown != scene) view.Shown = 0;
        (view.Asked, view.WithTroops) = (scene, joins);
    }

    void Begin(Engagement fight, IBattleground ground)
    {
        fight.Dismissed = captain =>
        {
            Forget(captain.Role, fight.Id);
            if (fight.CostsTroops) Recruit(captain);
            ground.Dismissed(fight, captain);
        };
        var running = new Running(fight, ground, Now);
        _running.Add(KeyOf(fight), running);
        GoOn(running);
    }

    /// <summary>A fight keeps to the clock by which clients count down, even where its beats come late. After a long pause it goes on, and their clocks follow.</summary>
    void GoOn(Running running)
    {
        running.Due = running.Due.AddSeconds(Beat);
        if (Now - running.Due > s_longestPause)
        {
            running.Due = Now;
            foreach (var role in Viewers(running.Fight)) Brief(role, running);
        }
        Realm.At(running.Due, new Next(running.Fight.Id, running.Fight.Owner?.Id ?? 0));
    }

    [Request(301039)]
    void Ready(Session s, Release_PlayerEnterSceneOKReqVo request)
    {
        var (role, scene) = (s.Role, request.sceneId);
        if (Get<Rehearsal>().Shows(role))
        {
            Get<Rehearsal>().Ready(s, scene);
            return;
        }
        Refused.If(!_views.TryGetValue(role, out var view) || view.Asked != scene, Codes.NotAvailable);
        s.Reply(new Release_PlayerEnterSceneOKRespVo { sceneId = scene });
        if (At(scene, role) is not { } running)
        {
            SendHome(role, scene); // it was decided while he was still on his way
            return;
        }
        var fight = running.Fight;
        if (view!.WithTroops && Service(role) == null)
        {
            fight.Line.Add(new(role, running.Ground.SideOf(role, fight), running.Ground.TeamOf(role, fight)));
            fight.Admit();
        }
        var isFirst = view.Shown != scene;
        (view.Shown, view.WithTroops) = (scene, false);
        TellState(role, running);
        role.Push(new Release_PushFightRoleListMessageVo { sceneId = scene, fightRoles = [.. fight.Captains.Select(fight.Describe)] });
        Brief(role, running);
        if (isFirst) foreach (var leaving in fight.Leaving) role.Push(leaving);
        var overview = fight.Overview();
        (overview.sceneId, overview.isFirst) = (scene, isFirst);
        if (!isFirst) overview.moveList.Clear(); // he has seen whom a tactic has lifted, and would see it used again
        role.Push(overview);
    }

    /// <summary>Whether he fights, waits for room or looks on.</summary>
    static void TellState(Role role, Running running)
    {
        var (fight, side) = (running.Fight, running.Ground.SideOf(role, running.Fight));
        var state = fight.Find(role) != null ? EBattleState.battle : fight.PlaceOf(role) >= 0 ? EBattleState.wait : EBattleState.watch;
        role.Push(new Release_FightInfoWatchMessageVo
        {
            sceneId = fight.Id, state = (int)state, camp = (int)side, waits = Math.Max(0, fight.PlaceOf(role)), selfMaxNum = fight.MostOf(role, side),
        });
    }

    /// <summary>What he can order, and what goes on.</summary>
    void Brief(Role role, Running running)
    {
        var (fight, captain) = (running.Fight, running.Fight.Find(role));
        fight.TellAnger(role);
        fight.TellCommands(role, captain?.Team ?? running.Ground.TeamOf(role, fight));
        running.Ground.Introduce(role, fight, captain);
    }

    public static List<Lieutenant> TeamOf(Role role)
    {
        var team = Generals.DescribeTeam(role);
        // With their backs to the wall they fight harder.
        if (role.Realm.Get<World.Towns>().IsWeak(role.Camp))
            foreach (var general in team) (general.attack, general.defense) = (general.attack * 11 / 10, general.defense * 11 / 10);
        return [.. team.Select(general => new Lieutenant(general, Generals.Find(role, general.type)?.Gem ?? 0))];
    }

    /// <summary>His team in a fight for a town, where gems and suits show what is in them.</summary>
    public static List<Lieutenant> TeamForTown(Role role)
    {
        var team = TeamOf(role);
        foreach (var general in team.Select(static g => g.General))
        {
            if (Generals.Find(role, general.type)?.InFightsForTowns(role) is not { } more) continue;
            (general.attack, general.defense) = ((int)(general.attack * (1 + more.Attack)), (int)(general.defense * (1 + more.Defence)));
        }
        return team;
    }

    /// <summary>The generals whom he has with him there, whether he fights or waits for room.</summary>
    static List<Lieutenant>? With(Role role, Engagement fight) => fight.Find(role)?.Team ?? fight.Line.Find(v => v.Role == role)?.Team;

    /// <summary>Who has left his lord leads out no more troops for him.</summary>
    public void Withdraw(Role role, int general)
    {
        if (Service(role) is not { } fight || With(role, fight) is not { } team || team.Find(g => g.General.type == general) is not { } gone) return;
        fight.Find(role)?.Relieve(gone);
        team.Remove(gone);
        fight.TellCommands(role, team);
    }

    /// <summary>Whoever has come into his team since he joined a battle can be sent there, in the place of who has left it.</summary>
    public void Reinforce(Role role)
    {
        if (Service(role) is not { } fight || With(role, fight) is not { } team) return;
        var now = _running[KeyOf(fight)].Ground.TeamOf(role, fight);
        if (fight.Find(role) is { HasSent: true } captain) captain.Reform(now);
        else
        {
            team.Clear();
            team.AddRange(now);
        }
        fight.TellCommands(role, team);
    }

    // ---- the course of it

    [Timer]
    void Go(Next next)
    {
        if (!_running.TryGetValue((next.Scene, next.Owner), out var running)) return;
        var fight = running.Fight;
        if (!fight.Waits)
        {
            var news = fight.Step(Beat);
            news.sceneId = fight.Id;
            Admit(running);
            foreach (var role in Viewers(fight)) role.Push(news);
        }
        if (Viewers(fight).Any() || fight.Captains.Exists(c => !c.IsLed) || fight.Line.Count > 0) running.LastSeen = Now;
        if (fight.Outcome == EOutcome.open && Now - running.Reported >= s_betweenReports)
        {
            running.Reported = Now;
            running.Ground.Report(fight);
        }
        if (fight.Outcome != EOutcome.open) End(running);
        else if (Now - running.LastSeen > s_patience) _running.Remove(KeyOf(fight));
        else GoOn(running);
    }

    /// <summary>Whoever got a place is told, and those behind him that they have moved up.</summary>
    void Admit(Running running)
    {
        if (running.Fight.Admit() is not { Count: > 0 } admitted) return;
        foreach (var role in admitted.Select(c => c.Role))
        {
            TellState(role, running);
            Brief(role, running);
        }
        TellLine(running);
    }

    static void TellLine(Running running)
    {
        foreach (var waiting in running.Fight.Line) TellState(waiting.Role, running);
    }

    void End(Running running)
    {
        var fight = running.Fight;
        if (!running.Ground.End(fight))
        {
            foreach (var captain in fight.Captains.ToArray()) fight.Dismiss(captain);
            foreach (var role in Viewers(fight)) SendHome(role, fight.Id);
        }
        Disband(fight);
    }

    /// <summary>Somebody's own fight ends at once, as if it had never been.</summary>
    public void Forget(Role role)
    {
        if (Service(role) is { } fight && fight.Owner == role) Disband(fight);
    }

    void Disband(Engagement fight)
    {
        foreach (var captain in fight.Captains.ToArray()) fight.Release(captain);
        _running.Remove(KeyOf(fight));
        foreach (var role in Viewers(fight).ToList()) Forget(role, fight.Id);
    }

    /// <summary>His client has loaded a field of his own.</summary>
    [Request(308019)]
    void Loaded(Session s)
    {
        if (Service(s.Role) is not { Waits: true } fight) return;
        fight.Waits = false;
        _running[KeyOf(fight)].Ground.Begin(fight);
    }

    // ---- leaving

    static void SendHome(Role role, int scene) => role.Push(new Release_FightRoleLeaveMessageVo { sceneId = scene, leaveRoleId = role.Id, LeaveLastTime = -1 });

    [Request(301007)]
    void Leave(Session s, Release_PlayerLeaveSceneReqSendVo request)
    {
        var role = s.Role;
        Get<Rehearsal>().End(role);
        var running = At(request.sceneId, role);
        if (running is { Fight.Waits: true }) Disband(running.Fight);
        if (running?.Fight.Find(role) is not { } captain)
        {
            if (running != null) StepOut(role, running);
            s.Reply(new Release_PlayerLeaveSceneRespMessageVo());
            SendHome(role, request.sceneId);
            Forget(role, request.sceneId);
            return;
        }
        if (request.type == 2) role.Take(Resources.Gold, (long)Realm.Constants.GetCurConfigValue(214));
        s.Reply(new Release_PlayerLeaveSceneRespMessageVo());
        if (request.type == 2) running.Fight.Dismiss(captain);
        else running.Fight.OrderBack(captain);
    }

    /// <summary>Who doesn't want to wait any longer.</summary>
    static void StepOut(Role role, Running running)
    {
        if (running.Fight.Line.RemoveAll(v => v.Role == role) > 0) TellLine(running);
    }

    /// <summary>What so many fresh troops of a general eat on their way: little while a lord has but a few fields.</summary>
    public static long GrainFor(Captain captain, Lieutenant general, int troops)
    {
        var appetite = Math.Min(MostAppetite, captain.Role.Level * Math.Clamp(captain.Role.Level - 10, 1, 4));
        return (long)troops * general.General.fightPoint * appetite / GrainShare;
    }

    public static void Feed(Captain captain, int grain)
    {
        captain.Role.Take(Resources.Grain, grain);
        captain.Eaten += grain;
        Spoils.TellEaten(captain, grain);
    }

    /// <summary>
    /// Fresh troops march to the generals who have lost some, one after another: the longer the more they need, but no lord looks on for minutes.
    /// </summary>
    void Recruit(Captain captain)
    {
        if (captain.IsLed) return;
        foreach (var general in captain.Team.Where(g => g.Lost > 0))
        {
            var grain = (int)Math.Min(captain.Role.Count(Resources.Grain), GrainFor(captain, general, general.Lost));
            Feed(captain, grain);
            var way = TimeSpan.FromSeconds(Math.Min(general.Lost * SecondsATroop, LongestMarch));
            Get<Supplies>().Send(captain.Role, general.General.type, way, grain);
        }
    }

    public override void Enter(Role role, PlayerEnterMessageVo snapshot) => snapshot.sceneId = Service(role)?.Id ?? 0;

    /// <summary>Who comes back while his troops still fight is led back to them.</summary>
    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        if (Service(role) is not { } fight || fight.Find(role) is not { } captain) return;
        captain.AwaySince = null;
        TellState(role, _running[KeyOf(fight)]);
        Spoils.Remind(captain);
    }

    public override void Left(Role role)
    {
        _views.Remove(role);
        foreach (var running in _running.Values) StepOut(role, running);
        if (Service(role) is not { } fight) return;
        if (fight.Waits) Disband(fight); // nothing has happened yet
        else fight.Find(role)!.AwaySince = fight.Clock;
    }

    // ---- orders

    [Request(301011)]
    void Dispatch(Session s, Release_PlayerDispatchReqSendVo request)
    {
        Dispatch(s.Role, request.generalType);
        s.Reply(new Release_PlayerDispatchRespMessageVo { generalType = request.generalType });
    }

    public void Dispatch(Role role, int type)
    {
        var (fight, captain) = Fighting(role);
        var general = captain.Team.Find(g => g.General.type == type) ?? throw new Refused(Codes.NotFound);
        Refused.If(!fight.Dispatch(captain, general), fight.IsFull(captain) ? Codes.OwnFull : Codes.SideFull);
    }

    [Request(301009)]
    void SetAuto(Session s, Release_PlayerAutoDispatchSendVo request)
    {
        var (fight, captain) = Fighting(s.Role);
        Refused.If(fight.GoByThemselves, AlwaysAutomatic);
        var served = Get<MonthCard.MonthCards>().Services(s.Role).Contains(MonthCardLockType.AutoFight);
        Refused.If(!served && s.Role.Level < Realm.Constants.GetCurConfigValue(703), Codes.LevelTooLow);
        captain.Auto = request.type == 0;
        s.Reply(new Release_PlayerAutoDispatchMessageVo { type = captain.Auto ? 0 : 1 });
    }

    [Request(301015)]
    void UseTactic(Session s, Release_PlayerTacticsReqSendVo request)
    {
        UseTactic(s.Role);
        s.Reply(new Release_PlayerTacticsRespMessageVo());
        Fighting(s.Role).Fight.TellAnger(s.Role);
    }

    public void UseTactic(Role role)
    {
        var (fight, captain) = Fighting(role);
        Refused.If(fight.AngerOf(captain) < fight.AngerFor(role), TooLittleAnger);
        var able = fight.UseTactic(captain);
        Refused.If(able.Count == 0, NobodyAble);
        if (fight is Siege { Owner: null } siege) Get<Spoils>().Teach(siege, role, able);
    }

    [Request(301013)]
    void CallForHelp(Session s)
    {
        var (fight, captain) = Fighting(s.Role);
        Refused.If(captain.NextHelp > fight.Clock, Codes.TooSoon);
        Refused.If(!fight.CallForHelp(captain), Codes.NotAvailable);
        s.Reply(new Release_PlayerFightHelperMessageVo());
        s.Push(new Release_UseItemMessageVo { msg = "援兵赶来助阵" });
        Get<Friends.Friends>().AskForHelp(s.Role, fight.Id);
    }

    // ---- for operators and play scripts

    [Operator("battle end", "decides a battle: fallen or held")]
    void Decide(int scene, EOutcome outcome)
    {
        var running = _running.Values.FirstOrDefault(r => r.Fight.Id == scene) ?? throw new OperatorException("nobody fights there");
        running.Fight.Decide(outcome);
    }

    [Operator("battle send", "sends each of a player's generals into his battle once")]
    void Send(Role role)
    {
        var (fight, captain) = Fighting(role);
        foreach (var general in captain.Team) fight.Dispatch(captain, general);
        fight.TellCommands(captain);
    }

    [Operator("anger", "a player's generals are ready for their tactic")]
    void Anger(Role role)
    {
        var (fight, captain) = Fighting(role);
        captain.AngerSince = fight.Clock - Realm.Constants.MaxAnger;
        fight.TellAnger(role);
    }
}
