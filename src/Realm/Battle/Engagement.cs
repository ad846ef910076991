using Game.Fight;
using Game.General;
using Realm.Flag;
using Realm.Strategics;

namespace Realm.Battle;

/// <summary>Stopped when something else happens on the field from now on.</summary>
public enum EOutcome { open, fallen, held, stopped }

/// <summary>A fight in which captains send their generals. What else happens there, and how it ends, is the business of each kind.</summary>
public abstract class Engagement(
    TableStore tables, CurConfigManager settings, Release_MapJsonData grid, Random random, int id, Action<Release_BaseMessageVo> tell)
    : Melee(tables, grid, random)
{
    const float MarchOff = 10, Patience = 60, InView = 8;
    const int Hurry = 4, LeastAnger = 10, Immune = 30273, Spirited = 30401;

    protected readonly CurConfigManager Settings = settings;
    protected readonly Action<Release_BaseMessageVo> Tell = tell;

    /// <summary>The scene.</summary>
    public readonly int Id = id;
    /// <summary>The player for whom alone it is fought; nobody where everybody may come.</summary>
    public Role? Owner { get; init; }
    /// <summary>Nothing moves until the player's client has loaded the field.</summary>
    public bool Waits { get; set; }
    public readonly List<Captain> Captains = [];
    /// <summary>Who waits for a place among the captains of his side, the first first.</summary>
    public readonly List<Volunteer> Line = [];
    /// <summary>Players who have sent troops here, also if they have left since.</summary>
    public readonly HashSet<Role> Joined = [];
    /// <summary>One for all who fight here.</summary>
    public Banner? ExperienceFlag;
    /// <summary>Each player's own, which awaits him when he leaves and comes back.</summary>
    public readonly Dictionary<Role, Banner> MeritFlags = [];
    /// <summary>Called when a captain's troops are gone, and he with them.</summary>
    public Action<Captain>? Dismissed;

    /// <summary>Seconds since it began.</summary>
    public float Clock => Time;
    /// <summary>Fallen when the attackers have won.</summary>
    public EOutcome Outcome { get; protected set; }
    /// <summary>None while it is open, and when it was stopped.</summary>
    public EGroupCamp Winners => Outcome switch { EOutcome.fallen => EGroupCamp.attack, EOutcome.held => EGroupCamp.def, _ => EGroupCamp.none };

    /// <summary>For operators, and for when the world decides it.</summary>
    public void Decide(EOutcome outcome) => Outcome = outcome;

    // ---- what the kinds decide

    /// <summary>Where the flags and the fresh generals of a side stand.</summary>
    public abstract List<PosPoint> Points(EGroupCamp side);
    /// <summary>The most generals that a captain may have on the field, and a side.</summary>
    public abstract int MostOf(EGroupCamp side);
    public virtual int MostOf(Role role, EGroupCamp side) => MostOf(side);
    protected abstract int MostTogether(EGroupCamp side);
    protected virtual bool CanSend(Captain captain, Release_LeaderConfigVo row) => true;
    /// <summary>Generals go by themselves, and their lord can't change it.</summary>
    public virtual bool GoByThemselves => false;
    /// <summary>Wine works here; other things only where everybody fights.</summary>
    public virtual bool ServesWine => true;
    /// <summary>Troops that are lost here have to be replaced.</summary>
    public virtual bool CostsTroops => true;
    /// <summary>His tactic is used for him now and then.</summary>
    protected virtual bool UsesTactics(Captain captain) => captain.IsLed;
    /// <summary>Brings the friends for whom a captain has called.</summary>
    protected virtual bool Help(Captain captain) => false;

    // ---- who takes part

    public Captain? Find(Role role) => Captains.Find(c => c.Role == role);

    /// <summary>Each captain has a place for his flag; when all are taken, the field is full.</summary>
    public bool HasRoom(EGroupCamp side) => Captains.Count(c => c.Side == side) < Points(side).Count;

    /// <summary>How many are before him in the line of his side, -1 when he doesn't wait.</summary>
    public int PlaceOf(Role role) => Line.Find(v => v.Role == role) is { } own ? Line.Where(v => v.Side == own.Side).TakeWhile(v => v != own).Count() : -1;

    /// <summary>Who has waited longest takes the place that somebody left.</summary>
    public List<Captain> Admit()
    {
        List<Captain> admitted = [];
        foreach (var next in Line.ToArray())
        {
            if (!HasRoom(next.Side)) continue;
            Line.Remove(next);
            admitted.Add(Enlist(next.Role, next.Side, next.Team));
        }
        return admitted;
    }

    public Captain Enlist(Role role, EGroupCamp side, List<Lieutenant> team, string? name = null)
    {
        // The first point is the one that a client shows at first, so it is for players.
        var free = Enumerable.Range(0, Points(side).Count).Except(Captains.Where(c => c.Side == side).Select(c => c.Location)).ToList();
        var led = role.Invented || Owner != null && Owner != role;
        var captain = new Captain(role, side, led ? free[^1] : free[0], team, led)
        {
            AngerSince = Time - (led && !GoByThemselves ? 0 : Settings.SkillAnger / 2f), NextOrder = Time + Random.Next(1, 5), NextTactic = Time + Random.Next(40, 90),
            Name = name,
        };
        if (GoByThemselves) captain.Auto = captain.Hurries = true;
        Captains.Add(captain);
        Tell(new Release_PushFightRoleMessageVo { sceneId = Id, fightRole = Describe(captain) });
        return captain;
    }

    public Release_FightRoleMessageVo Describe(Captain captain) => new()
    {
        roleid = captain.Role.Id, rolename = captain.Name ?? captain.Role.Name, level = captain.Role.Level, imageId = captain.Role.Record.imageId,
        battleCamp = (int)captain.Side, groupCamp = (int)captain.Side, state = (int)EBattleState.battle, location = captain.Location,
        strategicsFlagLevel = Flags.Over(captain.Role), sceneID = Id, auto = captain.Auto, camp = captain.Role.Camp,
    };

    /// <summary>His troops are gone. The clients take them off the field themselves when they hear of it.</summary>
    public void Dismiss(Captain captain)
    {
        Tell(new Release_FightRoleLeaveMessageVo { sceneId = Id, leaveRoleId = captain.Role.Id, LeaveLastTime = -1 });
        var record = Describe(captain);
        record.operate = 1;
        Release(captain);
        Tell(new Release_PushFightRoleMessageVo { sceneId = Id, fightRole = record });
    }

    /// <summary>The battle is over for him. Who still stands comes home with him.</summary>
    public void Release(Captain captain)
    {
        foreach (var general in GeneralsOf(captain).ToList())
        {
            captain.Team.Find(g => g.General.leaderId == general.Row.id)?.Return();
            Withdraw(general);
        }
        Captains.Remove(captain);
        Dismissed?.Invoke(captain);
    }

    /// <summary>He orders his troops back; for a while they still fight.</summary>
    public void OrderBack(Captain captain)
    {
        if (captain.LeavesAt != null) return;
        captain.LeavesAt = Time + MarchOff;
        Tell(Leaves(captain, MarchOff));
    }

    Release_FightRoleLeaveMessageVo Leaves(Captain captain, float seconds) =>
        new() { sceneId = Id, leaveRoleId = captain.Role.Id, LeaveLastTime = (int)MathF.Ceiling(seconds) };

    /// <summary>Whose troops are marching off, for somebody who comes only now.</summary>
    public IEnumerable<Release_FightRoleLeaveMessageVo> Leaving =>
        from captain in Captains let left = captain.LeavesAt - Time ?? 0 where left > 0 select Leaves(captain, left);

    protected override void Felled(Fighter fighter, Fighter? by)
    {
        if (by is { Owner: not 0 } && Captains.Find(c => c.Role.Id == by.Owner) is { } captain) Credit(captain, fighter);
        if (by is { Caller: not 0 } && Captains.Find(c => c.Role.Id == by.Caller) is { } helped) helped.HelpersKills++;
        if (fighter.Caller != 0 && Captains.Find(c => c.Role.Id == fighter.Caller) is { } bereft) bereft.HelpersLost++;
    }

    static void Credit(Captain captain, Fighter felled)
    {
        captain.Kills++;
        if (felled.Owner != 0) captain.Generals++;
    }

    // ---- what captains order

    /// <summary>Where a general appears who has so many others on the field.</summary>
    protected virtual PosPoint PostOf(EGroupCamp side, PosPoint flag, int others) => InRanks(flag, others);

    public IEnumerable<Fighter> GeneralsOf(Captain captain) => Fighters.Where(f => f.Owner == captain.Role.Id);

    /// <summary>A general's row, if there is a use for him here.</summary>
    Release_LeaderConfigVo? Useful(Captain captain, Lieutenant general) =>
        Tables.Get<Release_LeaderConfigVo>(general.General.leaderId) is { } row && CanSend(captain, row) ? row : null;

    public bool Needs(Captain captain, Lieutenant general) => Useful(captain, general) != null;

    /// <summary>Nobody is left whom he could send; engines that wait behind a wall don't count.</summary>
    public bool IsSpent(Captain captain) => captain.Team.TrueForAll(general => general.Left == 0 || !Needs(captain, general));

    /// <summary>As many of his generals fight as he may send.</summary>
    public bool IsFull(Captain captain) => GeneralsOf(captain).Count() >= MostOf(captain.Role, captain.Side);

    public bool Dispatch(Captain captain, Lieutenant general)
    {
        if (general.Left <= 0 || captain.LeavesAt != null || Useful(captain, general) is not { } row) return false;
        if (IsFull(captain) || Fighters.Count(f => f.Owner != 0 && f.Side == captain.Side) >= MostTogether(captain.Side)) return false;
        var post = PostOf(captain.Side, Points(captain.Side)[captain.Location], GeneralsOf(captain).Count());
        var sent = Join(row, captain.Side == EGroupCamp.attack ? EBattleCamp.player_atk : EBattleCamp.player_def, captain.Side, post, f =>
        {
            (f.Owner, f.Camp, f.Gem, f.Location) = (captain.Role.Id, captain.Role.Camp, general.Gem, captain.Location);
            (f.Attack, f.Defence, f.Hp, f.MaxHp) = (general.General.attack, general.General.defense, general.General.hp, general.General.hp);
            f.Courage = general.General.courage * Settings.BraveAddDamageRate;
            f.Drill = Strategies.DrillOf(captain.Teacher, row.job);
        });
        if (sent == null) return false;
        Buff(sent, Flags.SkillOver(captain.Role));
        general.Send();
        return captain.HasSent = true;
    }

    public void TellCommands(Captain captain) => TellCommands(captain.Role, captain.Team);

    public void TellCommands(Role role, List<Lieutenant> team) => role.Push(new Release_FightGeneralsCommanderMessageVo
    {
        sceneId = Id, generalTypes = [.. team.Select(g => g.General.type)], generalCommands = [.. team.Select(g => g.Left)],
    });

    public virtual int AngerOf(Captain captain) => (int)Math.Min(Settings.MaxAnger, Time - captain.AngerSince);

    /// <summary>The anger that somebody's tactic takes.</summary>
    public int AngerFor(Role role) => Math.Max(LeastAnger, Settings.SkillAnger - Strategies.BonusesOfAll(role).angerRemission_bonuses);

    public void TellAnger(Role role) => role.Push(new Release_FightRoleAngerMessageVo
    {
        sceneId = Id, anger = Find(role) is { } captain ? AngerOf(captain) : 0, needAnger = AngerFor(role),
    });

    /// <summary>All his generals on the field use the tactic of their arm and their own art at once. Returns those who could.</summary>
    public List<Fighter> UseTactic(Captain captain)
    {
        var able = GeneralsOf(captain).Where(general => general.Arts.Count(art => Use(general, art)) > 0).ToList();
        if (able.Count > 0) captain.AngerSince = Time - Math.Max(0, AngerOf(captain) - AngerFor(captain.Role));
        return able;
    }

    public bool CallForHelp(Captain captain)
    {
        if (captain.NextHelp > Time || !Help(captain)) return false;
        captain.NextHelp = Time + Settings.GetCurConfigValue(121);
        return true;
    }

    /// <summary>
    /// Tells players when their last troops have fallen, lets those leave who want to, and commands for those who don't do it themselves.
    /// Invented people make room for players.
    /// </summary>
    protected void Lead()
    {
        if (Outcome != EOutcome.open) return;
        foreach (var captain in Captains.Where(c => c is { HasSent: true, KnowsHeIsSpent: false, IsLed: false } && IsSpent(c) && !GeneralsOf(c).Any()))
        {
            captain.KnowsHeIsSpent = true;
            captain.Role.Push(new Release_UseItemMessageVo { msg = "兵马已尽，可回地图等候" });
        }
        foreach (var captain in Captains.ToArray())
            if (captain.LeavesAt <= Time || captain.AwaySince + Patience < Time && !GeneralsOf(captain).Any()) Dismiss(captain);
            else if (captain.Auto && captain.NextOrder <= Time) Order(captain);
        foreach (var side in Line.Where(v => !v.Role.Invented && !HasRoom(v.Side)).Select(v => v.Side).Distinct())
        {
            if (Captains.Exists(c => c.Side == side && c.LeavesAt != null)) continue;
            if (Captains.Find(c => c.Side == side && c.Role.Invented) is { } polite) OrderBack(polite);
        }
    }

    /// <summary>Seconds until a captain sends the next general.</summary>
    protected virtual int PauseOf(Captain captain) => captain.Hurries ? Hurry : Random.Next(5, 11);

    /// <summary>Sends one of each first, and whoever has most troops left; now and then uses the tactic of a captain who isn't there.</summary>
    void Order(Captain captain)
    {
        captain.NextOrder = Time + PauseOf(captain);
        if (captain.Hurries || GeneralsOf(captain).Count() < 3)
        {
            var general = captain.Team.Where(g => g.Left > 0 && Useful(captain, g) != null)
                .MinBy(g => (GeneralsOf(captain).Count(f => f.Row.id == g.General.leaderId), -g.Left));
            if (general != null && Dispatch(captain, general) && !captain.IsLed) TellCommands(captain);
        }
        if (!UsesTactics(captain) || captain.NextTactic > Time) return;
        captain.NextTactic = Time + Random.Next(50, 100);
        UseTactic(captain);
        if (!captain.IsLed) TellAnger(captain.Role);
    }

    // ---- soldiers

    /// <summary>Brings a soldier of nobody's camp, one of many who come together.</summary>
    public void Bring(EGroupCamp side, Release_MonsterConfigVo row, PosPoint at, int which) => Join(row, SoldierOf(side), side, InRanks(at, which));

    protected static EBattleCamp SoldierOf(EGroupCamp side) => side == EGroupCamp.attack ? EBattleCamp.monster_help_atk : EBattleCamp.monster_help_def;

    protected bool IsSoldier(Fighter f) => f is { Owner: 0, IsWall: false };

    public int Soldiers(EGroupCamp side) => Fighters.Count(f => f.Side == side && IsSoldier(f));

    /// <summary>The soldiers of a side use their tactic.</summary>
    public void Rally(EGroupCamp side) => Affect(f => f.Side == side && IsSoldier(f), Spirited);

    /// <summary>Fights it out at once, with no clock and nobody looking. What is open after so many seconds stays so.</summary>
    public EOutcome Finish(float longest = 1800)
    {
        while (Outcome == EOutcome.open && Time < longest) Step(0.2f);
        return Outcome;
    }

    // ---- things that are thrown and called

    public bool Strike(PosPoint at, float radius, int percent, Captain by)
    {
        var struck = Fighters.Where(f => f.Side != by.Side && !f.IsWall && PosPointUtil.Distance(f.At, at) <= radius).ToList();
        foreach (var f in struck)
            if (f.Row.mon_type is StrongGuard or Chieftain) Buff(f, Immune);
            else Burn(f, f.MaxHp * percent / 100);
        foreach (var f in struck.Where(f => f.Hp <= 0)) Credit(by, f);
        return struck.Count > 0;
    }

    /// <summary>Where most enemies can be hit at once, near the captain's generals or his flag if any are: there he sees it.</summary>
    public PosPoint Thickest(Captain captain)
    {
        var enemies = Fighters.Where(f => f.Side != captain.Side && !f.IsWall).ToList();
        var own = GeneralsOf(captain).Select(static f => f.At).DefaultIfEmpty(Points(captain.Side)[captain.Location]).ToList();
        if (enemies.FindAll(f => own.Exists(at => PosPointUtil.Distance(at, f.At) <= InView)) is { Count: > 0 } near) enemies = near;
        return enemies.Count == 0 ? PosPoint.Zero : enemies.MaxBy(f => enemies.Count(o => PosPointUtil.Distance(o.At, f.At) <= 4))!.At;
    }

    public void Affect(Func<Fighter, bool> whom, int buff)
    {
        foreach (var f in Fighters.Where(f => !f.IsWall && whom(f)).ToList()) Buff(f, buff);
    }

    public bool Feast(Captain captain)
    {
        var (guests, strength) = (GeneralsOf(captain).ToList(), Strategies.BonusesOfAll(captain.Role).wine_bonuses);
        foreach (var f in guests)
        {
            Heal(f, f.MaxHp);
            f.Refreshment = f.MaxHp * strength / 100;
        }
        return guests.Count > 0;
    }
}
