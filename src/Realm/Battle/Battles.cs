using Game.Fight;
using Game.Item;
using Game.Login;
using Game.World;
using Realm.General;
using Realm.Item;
using Realm.World;

namespace Realm.Battle;

/// <summary>
/// The sieges that somebody sees. Elsewhere the slow war of the world goes on by itself; here it is fought unit by unit, for as long as
/// anybody looks on or has troops there. A realm that stops forgets them, and the towns are as they last were.
/// </summary>
public sealed class Battles : Feature
{
    const float Beat = 0.2f;
    const int TooLittleAnger = 30208, MostFriends = 3;
    static readonly int[] s_boxes = [1, 2, 3, 5, 6];
    static readonly TimeSpan s_patience = TimeSpan.FromSeconds(60);

    sealed record Next(int Town);

    /// <summary>What somebody asked to see while his client loads it, and what his client holds loaded.</summary>
    sealed class View
    {
        public int Asked, Shown;
        public bool WithTroops, Looks;
    }

    sealed class Running(Siege siege, EM_CityStatus status)
    {
        public readonly Siege Siege = siege;
        public readonly EM_CityStatus Status = status;
        public DateTime Reported, LastSeen;
    }

    readonly Dictionary<int, Running> _sieges = [];
    readonly Dictionary<Role, View> _views = [];

    Towns Towns => Get<Towns>();

    public bool Holds(int town) => _sieges.ContainsKey(town);

    public Release_MapJsonData GridOf(Release_BattlefieldConfigVo field)
    {
        var grid = new Release_MapJsonData();
        grid.Init(File.ReadAllText(Directory.EnumerateFiles(Realm.Fields, field.resId + ".*").First()), field.width);
        return grid;
    }

    // ---- who sees what

    IEnumerable<Role> Viewers(int town) => _views.Where(v => v.Value.Shown == town && v.Value.Looks).Select(v => v.Key);

    /// <summary>Tells those who look on or fight there.</summary>
    public void Tell(int town, Release_BaseMessageVo message)
    {
        var roles = Viewers(town).ToHashSet();
        if (message is not Release_SceneSyncNotifyMessageVo && _sieges.GetValueOrDefault(town) is { } running) roles.UnionWith(running.Siege.Captains.Select(c => c.Role));
        foreach (var role in roles) role.Push(message);
    }

    (Siege Siege, Captain Captain)? Service(Role role)
    {
        foreach (var running in _sieges.Values)
            if (running.Siege.Find(role) is { } captain) return (running.Siege, captain);
        return null;
    }

    /// <summary>Where he fights; refuses who doesn't.</summary>
    public (Siege Siege, Captain Captain) Fighting(Role role)
    {
        var service = Service(role) ?? throw new Refused(Codes.NotAvailable);
        Refused.If(service.Siege.Outcome != EOutcome.open, Codes.NotAvailable);
        return service;
    }

    // ---- into the scene

    static EGroupCamp SideOf(Role role, Release_TownMessageVo town) =>
        town.camp == role.Camp && town.status != (int)EM_CityStatus.Rebellion ? EGroupCamp.def : EGroupCamp.attack;

    [Request(301005)]
    void Enter(Session s, Release_PlayerEnterSceneReqSendVo request)
    {
        var (role, fort) = (s.Role, Towns.Find(request.sceneId));
        var (id, service) = (fort.Record.cityid, Service(s.Role));
        var fights = service?.Siege.Id == id;
        var joins = request.type == 1 && !fights;
        if (joins)
        {
            Refused.If(service != null || !Towns.CanEnter(role, fort) || fort.Record.status is (int)EM_CityStatus.Invade or (int)EM_CityStatus.DecisiveBattle, Codes.NotAvailable);
            Refused.If(_sieges.GetValueOrDefault(id)?.Siege.Outcome is EOutcome.fallen or EOutcome.held, Codes.NotAvailable);
            if (fort.Record.status == (int)EM_CityStatus.Peace) Get<Sieges>().Attack(fort, role.Camp, EM_CityStatus.NationalDefense);
        }
        else Refused.If(!fights && !Holds(id) && !IsFought(fort.Record), Codes.NotAvailable);
        if (!Holds(id)) Begin(fort);
        var view = _views.TryGetValue(role, out var known) ? known : _views[role] = new();
        if (view.Shown != id) view.Shown = 0;
        (view.Asked, view.WithTroops, view.Looks) = (id, joins, view.Shown == id);
        s.Reply(new Release_PlayerEnterSceneRespMessageVo { sceneId = id });
    }

    static bool IsFought(Release_TownMessageVo town) =>
        (EM_CityStatus)town.status is EM_CityStatus.Defense or EM_CityStatus.NationalDefense or EM_CityStatus.Pounce or EM_CityStatus.Rebellion;

    [Request(301039)]
    void Ready(Session s, Release_PlayerEnterSceneOKReqVo request)
    {
        var role = s.Role;
        if (Get<Rehearsal>().Shows(role))
        {
            Get<Rehearsal>().Ready(s, request.sceneId);
            return;
        }
        Refused.If(!_views.TryGetValue(role, out var view) || view.Asked != request.sceneId, Codes.NotAvailable);
        s.Reply(new Release_PlayerEnterSceneOKRespVo { sceneId = request.sceneId });
        if (!_sieges.TryGetValue(request.sceneId, out var running))
        {
            // It was decided while he was still on his way.
            s.Push(new Release_FightRoleLeaveMessageVo { sceneId = request.sceneId, leaveRoleId = role.Id, LeaveLastTime = -1 });
            return;
        }
        var siege = running.Siege;
        var town = Towns.Find(siege.Id).Record;
        if (view!.WithTroops && siege.Find(role) == null && Service(role) == null) siege.Enlist(role, SideOf(role, town), TeamOf(role));
        var first = view.Shown != siege.Id;
        (view.Shown, view.Looks, view.WithTroops) = (siege.Id, true, false);
        Show(role, siege, town);
        var overview = siege.Overview();
        (overview.sceneId, overview.isFirst) = (siege.Id, first);
        role.Push(overview);
    }

    void Show(Role role, Siege siege, Release_TownMessageVo town)
    {
        var captain = siege.Find(role);
        TellState(role, siege, captain?.Side ?? SideOf(role, town), captain != null ? EBattleState.battle : EBattleState.watch);
        role.Push(new Release_PushFightRoleListMessageVo { sceneId = siege.Id, fightRoles = [.. siege.Captains.Select(siege.Describe)] });
        role.Push(new Release_FightRoleAngerMessageVo { sceneId = siege.Id, anger = captain == null ? 0 : siege.AngerOf(captain), needAnger = Realm.Constants.SkillAnger });
        if (captain != null)
        {
            siege.TellCommands(captain);
            role.Push(Standing(siege, captain));
            Get<Spoils>().Tell(siege, captain);
        }
        role.Push(siege.NextWave());
        role.Push(siege.NextTactic());
    }

    static void TellState(Role role, Siege siege, EGroupCamp side, EBattleState state) =>
        role.Push(new Release_FightInfoWatchMessageVo { sceneId = siege.Id, state = (int)state, camp = (int)side, selfMaxNum = siege.MostOf(side) });

    /// <summary>Who comes back while his troops still fight is led back to them.</summary>
    public override void PlayerData(Role role, Release_PlayerDataRespMessageVo snapshot)
    {
        if (Service(role) is { } service) TellState(role, service.Siege, service.Captain.Side, EBattleState.battle);
    }

    public override void Left(Role role)
    {
        _views.Remove(role);
        if (Service(role) is { } service) service.Siege.OrderBack(service.Captain);
    }

    static List<Lieutenant> TeamOf(Role role) =>
        [.. Generals.DescribeTeam(role).Select(general => new Lieutenant(general, Generals.Find(role, general.type)?.Gem ?? 0))];

    // ---- the course of it

    void Begin(Fort fort)
    {
        var (town, row) = (fort.Record, Towns.RowOf(fort.Record.cityid));
        var field = Realm.Tables.Get<Release_BattlefieldConfigVo>(row.battleFieldId) ?? throw new Refused(Codes.NotFound);
        var revolts = town.status == (int)EM_CityStatus.Rebellion;
        var levels = (Get<Login.Roles>().WorldLevel - Realm.Constants.GetCurConfigValue(105)) / Math.Max(1, Realm.Constants.GetCurConfigValue(104));
        var place = new Stronghold(row, town.star, revolts, revolts ? 0 : town.camp, revolts ? town.camp : town.atkCamp, fort.Hp, Towns.MaxHp(town.towntap), town.guardNum, Math.Max(1, (int)levels));
        var siege = new Siege(Realm.Tables, Realm.Constants, GridOf(field), field, place, Math.Max(30, town.enemyNum), Math.Max(30, town.defNum), () => Now, message => Tell(town.cityid, message));
        siege.Dismissed = role => Forget(role, town.cityid);
        _sieges.Add(town.cityid, new(siege, (EM_CityStatus)town.status) { LastSeen = Now, Reported = Now });
        foreach (var (side, number) in (ReadOnlySpan<(EGroupCamp, int)>)[(EGroupCamp.attack, town.atkPlayers), (EGroupCamp.def, revolts ? 0 : town.defPlayers)])
        {
            var camp = side == EGroupCamp.attack ? place.Attacker : place.Defender;
            var points = side == EGroupCamp.attack ? row.atkPointList : row.defPointList;
            var people = Realm.Roles.Where(r => r.Invented && r.Camp == camp && Service(r) == null).OrderBy(r => (r.Id * 7919 + town.cityid) % 1009);
            foreach (var friend in people.Take(Math.Clamp(number, 1, Math.Min(MostFriends, points.Count - 1)))) siege.Enlist(friend, side, TeamOf(friend));
        }
        Realm.At(Now.AddSeconds(Beat), new Next(town.cityid));
    }

    [Timer]
    void Go(Next next)
    {
        if (!_sieges.TryGetValue(next.Town, out var running)) return;
        var siege = running.Siege;
        var news = siege.Step(Beat);
        news.sceneId = siege.Id;
        if (Viewers(siege.Id).Any()) Tell(siege.Id, news);
        if (Viewers(siege.Id).Any() || siege.Captains.Exists(c => !c.Role.Invented)) running.LastSeen = Now;
        if (siege.Outcome == EOutcome.open && Now - running.Reported >= TimeSpan.FromSeconds(2)) Report(running);
        if (siege.Outcome != EOutcome.open) End(running);
        else if (Now - running.LastSeen > s_patience) _sieges.Remove(siege.Id);
        else Realm.At(Now.AddSeconds(Beat), next);
    }

    /// <summary>Brings the town's record up to the siege, and the players' standings; notices when somebody else has decided it.</summary>
    void Report(Running running)
    {
        running.Reported = Now;
        var (siege, fort) = (running.Siege, Towns.Find(running.Siege.Id));
        var town = fort.Record;
        if (town.status != (int)running.Status)
        {
            siege.Decide(town.camp == siege.Place.Attacker ? EOutcome.fallen : EOutcome.held);
            return;
        }
        fort.Hp = siege.Wall.Hp;
        (town.enemyNum, town.defNum) = (siege.Strength(EGroupCamp.attack), siege.Strength(EGroupCamp.def));
        (town.atkPlayers, town.defPlayers) = (siege.Captains.Count(c => c.Side == EGroupCamp.attack), siege.Captains.Count(c => c.Side == EGroupCamp.def));
        Towns.Tell(fort);
        foreach (var captain in siege.Captains.Where(c => !c.Role.Invented))
        {
            captain.Role.Push(Standing(siege, captain));
            Get<Spoils>().Pay(siege, captain);
        }
    }

    void End(Running running)
    {
        var (siege, fort) = (running.Siege, Towns.Find(running.Siege.Id));
        var fell = siege.Outcome == EOutcome.fallen;
        var untouched = fort.Record.status == (int)running.Status;
        foreach (var captain in siege.Captains) Get<Spoils>().Pay(siege, captain);
        if (fell)
        {
            Tell(siege.Id, new Release_FightOverNotifyMessageVo { sceneId = siege.Id });
            if (untouched && siege.Place.Revolts) Towns.SetState(fort, EM_CityStatus.Peace);
            else if (untouched) Get<Sieges>().Conquer(fort, siege.Place.Attacker);
            Reward(siege);
        }
        else
        {
            if (untouched) Towns.SetState(fort, EM_CityStatus.Peace);
            foreach (var captain in siege.Captains.ToArray()) siege.Dismiss(captain);
            foreach (var role in Viewers(siege.Id).ToList()) role.Push(new Release_FightRoleLeaveMessageVo { sceneId = siege.Id, leaveRoleId = role.Id, LeaveLastTime = -1 });
        }
        _sieges.Remove(siege.Id);
        foreach (var role in _views.Keys) Forget(role, siege.Id);
    }

    // ---- leaving

    [Request(301007)]
    void Leave(Session s, Release_PlayerLeaveSceneReqSendVo request)
    {
        var role = s.Role;
        Get<Rehearsal>().End(role);
        var service = Service(role);
        if (service is not { } own || own.Siege.Id != request.sceneId)
        {
            s.Reply(new Release_PlayerLeaveSceneRespMessageVo());
            role.Push(new Release_FightRoleLeaveMessageVo { sceneId = request.sceneId, leaveRoleId = role.Id, LeaveLastTime = -1 });
            Forget(role, request.sceneId);
            return;
        }
        if (request.type == 2) role.Take(Resources.Gold, (long)Realm.Constants.GetCurConfigValue(214));
        s.Reply(new Release_PlayerLeaveSceneRespMessageVo());
        if (request.type == 2) own.Siege.Dismiss(own.Captain);
        else own.Siege.OrderBack(own.Captain);
    }

    /// <summary>His client has put the scene away.</summary>
    void Forget(Role role, int town)
    {
        if (_views.TryGetValue(role, out var view) && view.Shown == town) (view.Shown, view.Looks) = (0, false);
    }

    // ---- orders

    [Request(301011)]
    void Dispatch(Session s, Release_PlayerDispatchReqSendVo request)
    {
        var (siege, captain) = Fighting(s.Role);
        var general = captain.Team.Find(c => c.General.type == request.generalType) ?? throw new Refused(Codes.NotFound);
        Refused.If(!siege.Dispatch(captain, general), Codes.Full);
        s.Reply(new Release_PlayerDispatchRespMessageVo { generalType = request.generalType });
    }

    [Request(301009)]
    void SetAuto(Session s, Release_PlayerAutoDispatchSendVo request)
    {
        var (_, captain) = Fighting(s.Role);
        Refused.If(s.Role.Level < Realm.Constants.GetCurConfigValue(703), Codes.NotAvailable);
        captain.Auto = request.type == 0;
        s.Reply(new Release_PlayerAutoDispatchMessageVo { type = request.type });
    }

    [Request(301015)]
    void UseTactic(Session s, Release_PlayerTacticsReqSendVo request)
    {
        var (siege, captain) = Fighting(s.Role);
        Refused.If(siege.AngerOf(captain) < Realm.Constants.SkillAnger, TooLittleAnger);
        Refused.If(!siege.UseTactic(captain), Codes.NotAvailable);
        s.Reply(new Release_PlayerTacticsRespMessageVo());
        s.Push(new Release_FightRoleAngerMessageVo { sceneId = siege.Id, anger = siege.AngerOf(captain), needAnger = Realm.Constants.SkillAnger });
    }

    [Request(301013)]
    void CallForHelp(Session s)
    {
        var (siege, captain) = Fighting(s.Role);
        Refused.If(!siege.Help(captain), Codes.NotAvailable);
        s.Reply(new Release_PlayerFightHelperMessageVo());
    }

    // ---- the share

    /// <summary>The row of "atk_wall" that his next box is, null when he has had them all.</summary>
    Release_AtkWallConfigVo? Box(Siege siege, int index) =>
        index < s_boxes.Length ? Realm.Tables.Get<Release_AtkWallConfigVo>(s_boxes[index] * 100 + Math.Clamp(siege.Place.Star, 0, 2) + 1) : null;

    Release_AtkCityInfoMessageVo Standing(Siege siege, Captain captain)
    {
        var box = Box(siege, captain.Boxes);
        return new()
        {
            sceneId = siege.Id, atkCityHurtPoint = captain.WallDamage, atkCityRanking = captain.WallDamage == 0 ? 0 : RankOf(siege, captain), nextAwardId = box?.id ?? -1,
            rewardProgress = Math.Min(captain.WallDamage, box?.para ?? 0), rewardMaxProgress = box?.para ?? 1,
        };
    }

    static int RankOf(Siege siege, Captain captain) => 1 + siege.Captains.Count(c => c.WallDamage > captain.WallDamage);

    [Request(307023)]
    void OpenBox(Session s, Release_ReciveAtkCityRankAwardSendVo request)
    {
        var (siege, captain) = Fighting(s.Role);
        var box = Box(siege, captain.Boxes);
        Refused.If(siege.Id != request.sceneId || box == null || captain.WallDamage < box.para, Codes.NotAvailable);
        var awards = box!.rewardIdList.Zip(box.rewardNumList, (id, number) => new Release_ShowItemMessageVo { itemId = id, itemNum = (int)s.Role.Give(id, number) }).ToList();
        captain.Boxes++;
        s.Reply(new Release_ReciveAtkCityRankAwardMessageVo { aci = Standing(siege, captain), awards = awards, resource = s.Role.Changes() });
    }

    /// <summary>What the attackers earned and didn't take yet, the tax for the three foremost, and the army's reward.</summary>
    void Reward(Siege siege)
    {
        foreach (var captain in siege.Captains.Where(c => c is { Side: EGroupCamp.attack, WallDamage: > 0, Role.Invented: false }))
        {
            var rank = RankOf(siege, captain);
            var rows = new List<int>();
            for (var i = captain.Boxes; Box(siege, i) is { } box && captain.WallDamage >= box.para; i++) rows.Add(box.id);
            if (rank <= 3) rows.Add(401);
            rows.Add(701 + Math.Clamp(siege.Place.Star, 0, 2));
            Get<Rewards>().Earn(captain.Role, siege.Id, rank, rows);
        }
    }

    // ---- for operators and play scripts

    Siege Open(int town) => _sieges.GetValueOrDefault(town)?.Siege ?? throw new OperatorException("nobody fights there unit by unit");

    [Operator("siege", "how a siege stands")]
    string Describe(int town)
    {
        var siege = Open(town);
        return $"{siege.Clock:0} s, wall {siege.Wall.Hp}/{siege.Wall.MaxHp}, attackers {siege.Strength(EGroupCamp.attack)}, defenders {siege.Strength(EGroupCamp.def)}, "
            + string.Join(", ", siege.Captains.OrderBy(c => c.Role.Invented).Select(c => $"{c.Role.Name} {c.Side}: {siege.GeneralsOf(c).Count()} there, {c.WallDamage} damage, {c.Kills} felled"));
    }

    [Operator("siege wall", "breaks the wall down to so many percent")]
    void SetWall(int town, int percent) => Open(town).SetWall(percent);

    [Operator("siege end", "decides a siege: fallen or held")]
    void Decide(int town, EOutcome outcome) => Open(town).Decide(outcome);

    [Operator("anger", "a player's generals are ready for their tactic")]
    void Anger(Role role)
    {
        var (siege, captain) = Fighting(role);
        captain.AngerSince = siege.Clock - Realm.Constants.MaxAnger;
        role.Push(new Release_FightRoleAngerMessageVo { sceneId = siege.Id, anger = siege.AngerOf(captain), needAnger = Realm.Constants.SkillAnger });
    }
}
