using Engine;
using Game.Fight;
using Game.Flag;
using Game.General;
using Game.World;

namespace Realm.Battle;

public enum EOutcome { open, fallen, held }

/// <summary>What a siege is fought over, as it stands when the first captain arrives.</summary>
public sealed record Stronghold(Release_TownConfigVo Town, int Star, bool Revolts, int Defender, int Attacker, int Hp, int MaxHp, int Guards, int CityLevel);

/// <summary>The fight for a town: captains with their generals, soldiers in waves, guards that come out as the wall breaks.</summary>
public sealed class Siege : Melee
{
    const float WaveEvery = 40, EnemyTacticEvery = 90, Longest = 1500, Retreat = 10;
    const int MostSoldiers = 26, Garrison = 1, Reinforcements = 2, Rally = 30401, Hurry = 4;

    public readonly Stronghold Place;
    public readonly List<Captain> Captains = [];
    readonly CurConfigManager _settings;
    readonly Action<Release_BaseMessageVo> _tell;
    readonly Func<DateTime> _now;
    readonly List<PosPoint> _guardPoints;
    readonly int[] _reserve = new int[3];
    float _nextWave = WaveEvery / 2, _nextCharge = 5, _nextTactic = EnemyTacticEvery;
    int _wave, _guardsOut;

    /// <summary>Called when a captain's troops are gone, and he with them.</summary>
    public Action<Role>? Dismissed;

    public Fighter Wall { get; }
    public EOutcome Outcome { get; private set; }
    public int Id => Place.Town.id;
    /// <summary>Seconds since the siege began.</summary>
    public float Clock => Time;

    /// <summary>Soldiers that a side has left, on the field and behind it.</summary>
    public int Strength(EGroupCamp side) => _reserve[(int)side] + Fighters.Count(f => f.Side == side && !f.IsWall);

    public Siege(TableStore tables, CurConfigManager settings, Release_MapJsonData grid, Release_BattlefieldConfigVo field, Stronghold place, int attackers, int defenders,
        Func<DateTime> now, Action<Release_BaseMessageVo> tell) : base(tables, grid)
    {
        (Place, _settings, _now, _tell) = (place, settings, now, tell);
        (_reserve[(int)EGroupCamp.attack], _reserve[(int)EGroupCamp.def]) = (attackers, defenders);
        _guardPoints = Cells.Points(place.Town.guardsPoint);
        var row = tables.Get<Release_CityWallConfigVo>(6000000 + place.Town.towntap * 10 + Math.Min(place.Star, 2)) ?? throw new InvalidDataException($"no wall for {Id}");
        Wall = Join(row, EBattleCamp.wall, EGroupCamp.def, field.cityWallPoint, wall =>
            (wall.Hp, wall.MaxHp, wall.Attack, wall.Camp) = (Math.Clamp(place.Hp, 1, place.MaxHp), place.MaxHp, row.atk / 5, place.Defender))!;
        _guardsOut = place.Guards - GuardsLeft;
        for (var i = 0; i < place.Town.monsterPointList.Count; i++) Muster(EGroupCamp.def, Garrison, i, place.Town.monsterPointList[i], 4);
    }

    // ---- who takes part

    public Captain? Find(Role role) => Captains.Find(c => c.Role == role);
    List<PosPoint> Points(EGroupCamp side) => side == EGroupCamp.attack ? Place.Town.atkPointList : Place.Town.defPointList;

    public bool HasFreePoint(EGroupCamp side) => Captains.Count(c => c.Side == side && c.Location >= 0) < Points(side).Count;

    public Captain Enlist(Role role, EGroupCamp side, List<Lieutenant> team)
    {
        var free = Enumerable.Range(0, Points(side).Count).Except(Captains.Where(c => c.Side == side).Select(c => c.Location)).DefaultIfEmpty(-1).First();
        var captain = new Captain(role, side, free, team)
        {
            AngerSince = Time - (role.Invented ? 0 : _settings.SkillAnger / 2f), NextOrder = Time + Random.Next(1, 5), NextTactic = Time + Random.Next(40, 90),
        };
        Captains.Add(captain);
        _tell(new Release_PushFightRoleMessageVo { sceneId = Id, fightRole = Describe(captain) });
        return captain;
    }

    public Release_FightRoleMessageVo Describe(Captain captain) => new()
    {
        roleid = captain.Role.Id, rolename = captain.Role.Name, level = captain.Role.Level, imageId = captain.Role.Record.imageId, battleCamp = (int)captain.Side,
        groupCamp = (int)captain.Side, state = (int)EBattleState.battle, location = captain.Location, strategicsFlagLevel = FlagOf(captain.Role), sceneID = Id, auto = captain.Auto,
    };

    /// <summary>Who hasn't raised a flag of his own yet stands under the plainest.</summary>
    int FlagOf(Role role) => role.Record.strategicsFlagLevel is > 0 and var own ? own : Tables.GetList<Release_FlagConfigVo>()?.Select(f => f.id).Min() ?? 0;

    /// <summary>His troops are gone. The clients take them off the field themselves when they hear of it.</summary>
    public void Dismiss(Captain captain)
    {
        _tell(new Release_FightRoleLeaveMessageVo { sceneId = Id, leaveRoleId = captain.Role.Id, LeaveLastTime = -1 });
        foreach (var general in GeneralsOf(captain).ToList()) Withdraw(general);
        Captains.Remove(captain);
        Dismissed?.Invoke(captain.Role);
        var record = Describe(captain);
        record.operate = 1;
        _tell(new Release_PushFightRoleMessageVo { sceneId = Id, fightRole = record });
    }

    /// <summary>He orders his troops back; for a while they still fight.</summary>
    public void OrderBack(Captain captain)
    {
        if (captain.LeavesAt != null) return;
        captain.LeavesAt = Time + Retreat;
        _tell(new Release_FightRoleLeaveMessageVo { sceneId = Id, leaveRoleId = captain.Role.Id, LeaveLastTime = (int)Retreat });
    }

    // ---- what captains order

    public IEnumerable<Fighter> GeneralsOf(Captain captain) => Fighters.Where(f => f.Owner == captain.Role.Id);

    public int MostOf(EGroupCamp side) => side == EGroupCamp.attack ? _settings.AtkPlayerSingleGeneralMaxCount : _settings.DefPlayerSingleGeneralMaxCount;

    int MostTogether(EGroupCamp side) => side == EGroupCamp.def ? _settings.DefPlayerTotalGeneralMaxCount : Place.Star switch
    {
        0 => _settings.AtkPlayerStar0TotalGeneralMaxCount,
        1 => _settings.AtkPlayerStar1TotalGeneralMaxCount,
        _ => _settings.AtkPlayerStar2TotalGeneralMaxCount,
    };

    /// <summary>Rams have no use behind a wall.</summary>
    static bool CanSend(Captain captain, Release_LeaderConfigVo row) => captain.Side != EGroupCamp.def || row.eArmyType != EArmyType.che;

    public bool Dispatch(Captain captain, Lieutenant command)
    {
        if (command.Left <= 0 || captain.LeavesAt != null || Tables.Get<Release_LeaderConfigVo>(command.General.leaderId) is not { } row || !CanSend(captain, row)) return false;
        if (GeneralsOf(captain).Count() >= MostOf(captain.Side) || Fighters.Count(f => f.Owner != 0 && f.Side == captain.Side) >= MostTogether(captain.Side)) return false;
        var points = Points(captain.Side);
        var sent = Join(row, captain.Side == EGroupCamp.attack ? EBattleCamp.player_atk : EBattleCamp.player_def, captain.Side,
            points[captain.Location >= 0 ? captain.Location : Random.Next(points.Count)], f =>
            {
                (f.Owner, f.Camp, f.Gem, f.Location) = (captain.Role.Id, captain.Role.Camp, command.Gem, captain.Location);
                (f.Attack, f.Defence, f.Hp, f.MaxHp) = (command.General.attack, command.General.defense, command.General.hp, command.General.hp);
            });
        if (sent != null) command.Left--;
        return sent != null;
    }

    public int AngerOf(Captain captain) => (int)Math.Min(_settings.MaxAnger, Time - captain.AngerSince);

    /// <summary>All his generals on the field use their art at once.</summary>
    public bool UseTactic(Captain captain)
    {
        var used = false;
        foreach (var general in GeneralsOf(captain).ToList())
            if (general.Arts.LastOrDefault() is { } art && general.Hp > 0) used |= Use(general, art) || art != general.Arts[0] && Use(general, general.Arts[0]);
        if (used) captain.AngerSince = Time - (AngerOf(captain) - _settings.SkillAnger);
        return used;
    }

    /// <summary>Friends hear his call and come with soldiers.</summary>
    public bool Help(Captain captain)
    {
        if (captain.NextHelp > Time) return false;
        captain.NextHelp = Time + _settings.GetCurConfigValue(121);
        var points = Points(captain.Side);
        Muster(captain.Side, Reinforcements, -1, points[Math.Max(0, captain.Location)], 6);
        return true;
    }

    // ---- soldiers

    Release_MonsterRandomConfigVo? Wave(int kind)
    {
        for (var level = Place.CityLevel; level > 0; level--)
            if (Tables.Get<Release_MonsterRandomConfigVo>(Release_MonsterRandomConfigVo.IdOf(Place.Star, Place.Town.towntap, Place.Revolts, kind, level)) is { } row) return row;
        return null;
    }

    public int Muster(EGroupCamp side, int kind, int location, PosPoint at, int count, int which = -1)
    {
        if (Wave(kind) is not { } row || Cells.Ints(row.random_id) is not { Count: > 0 } ids) return 0;
        var camp = side == EGroupCamp.attack ? EBattleCamp.monster_help_atk : EBattleCamp.monster_help_def;
        for (var i = 0; i < count; i++)
            if (Tables.Get<Release_MonsterConfigVo>(ids[(which < 0 ? i : which) % ids.Count]) is not { } monster
                || Join(monster, camp, side, at, f => (f.Camp, f.Location) = (side == EGroupCamp.attack ? Place.Attacker : Place.Defender, location)) == null) return i;
        return count;
    }

    int Soldiers(EGroupCamp side) => Fighters.Count(f => f.Side == side && f.Owner == 0 && !f.IsWall);

    /// <summary>The next soldiers of the garrison, as everybody sees them coming.</summary>
    public Release_FightMonsterRefreshMessageVo NextWave()
    {
        var (now, ids) = (_now(), Wave(Garrison) is { } row ? Cells.Ints(row.random_id) : [0]);
        return new()
        {
            sceneId = Id, monsterId = ids[_wave % ids.Count], num = WaveSize, startTime = now.AddSeconds(_nextWave - Time - WaveEvery), endTime = now.AddSeconds(_nextWave - Time),
            location = _wave % Place.Town.monsterPointList.Count, people = _reserve[(int)EGroupCamp.def],
        };
    }

    int WaveSize => Math.Clamp(_reserve[(int)EGroupCamp.def], 0, 5 + Place.Star);

    void SendWaves()
    {
        if (Time >= _nextWave)
        {
            var size = Soldiers(EGroupCamp.def) < MostSoldiers ? WaveSize : 0;
            var point = _wave % Place.Town.monsterPointList.Count;
            _reserve[(int)EGroupCamp.def] -= Muster(EGroupCamp.def, Garrison, point, Place.Town.monsterPointList[point], size, _wave);
            _wave++;
            _nextWave = Time + WaveEvery;
            _tell(NextWave());
        }
        if (Time >= _nextCharge)
        {
            _nextCharge = Time + WaveEvery * 0.8f;
            var size = Soldiers(EGroupCamp.attack) < MostSoldiers ? Math.Min(7, _reserve[(int)EGroupCamp.attack]) : 0;
            _reserve[(int)EGroupCamp.attack] -= Muster(EGroupCamp.attack, Reinforcements, -1, Place.Town.atkPointList[Random.Next(Place.Town.atkPointList.Count)], size);
        }
        if (Time < _nextTactic) return;
        foreach (var f in Fighters.Where(f => f.Side == EGroupCamp.def && f.Owner == 0 && !f.IsWall).ToList()) Buff(f, Rally);
        _nextTactic = Time + EnemyTacticEvery;
        _tell(NextTactic());
    }

    public Release_FightMonsterTacticsMessageVo NextTactic() =>
        new() { sceneId = Id, startTime = _now().AddSeconds(_nextTactic - Time - EnemyTacticEvery), endTime = _now().AddSeconds(_nextTactic - Time) };

    // ---- the course of the siege

    int GuardsLeft => Enumerable.Range(1, Place.Guards).Count(i => (float)Wall.Hp / Wall.MaxHp > i / (Place.Guards + 1f));

    protected override void Command(float seconds)
    {
        if (Outcome != EOutcome.open) return;
        SendWaves();
        foreach (var captain in Captains.ToArray())
        {
            if (captain.LeavesAt <= Time) Dismiss(captain);
            else if (captain.Auto && captain.NextOrder <= Time) Order(captain);
        }
        if (_reserve[(int)EGroupCamp.attack] <= 0 && !Fighters.Exists(f => f.Side == EGroupCamp.attack) && !Captains.Exists(c => c.Side == EGroupCamp.attack && c.Team.Exists(g => g.Left > 0))
            || Time > Longest) Outcome = EOutcome.held;
    }

    /// <summary>Sends whoever has been sent least, and uses the tactic now and then.</summary>
    void Order(Captain captain)
    {
        captain.NextOrder = Time + (captain.Role.Invented ? Random.Next(5, 11) : Hurry);
        if (captain.Role.Invented && _reserve[(int)captain.Side] > 0 && captain.Team.TrueForAll(c => c.Left == 0))
            foreach (var general in captain.Team) general.Left = Lieutenant.Full(general.General); // his friends come in his place
        if (!captain.Role.Invented || GeneralsOf(captain).Count() < 3)
        {
            var command = captain.Team.Where(c => Tables.Get<Release_LeaderConfigVo>(c.General.leaderId) is { } row && CanSend(captain, row)).MaxBy(c => c.Left);
            if (command != null && Dispatch(captain, command) && !captain.Role.Invented) TellCommands(captain);
        }
        if (!captain.Role.Invented || captain.NextTactic > Time) return;
        captain.NextTactic = Time + Random.Next(50, 100);
        UseTactic(captain);
    }

    public void TellCommands(Captain captain) => captain.Role.Push(new Release_FightGeneralsCommanderMessageVo
    {
        sceneId = Id, generalTypes = [.. captain.Team.Select(c => c.General.type)], generalCommands = [.. captain.Team.Select(c => c.Left)],
    });

    /// <summary>The garrison comes out to meet the attackers; guards stay at the wall.</summary>
    protected override int Sight(Fighter f) => f is { Side: EGroupCamp.def, Stands: false, Kind: not EBattleCamp.monster_guard } ? 15 : base.Sight(f);

    protected override void Hurt(Fighter fighter, Fighter by, int damage)
    {
        if (!fighter.IsWall) return;
        if (Captains.Find(c => c.Role.Id == by.Owner) is { } captain) captain.WallDamage += damage;
        for (; _guardsOut < Place.Guards - GuardsLeft && _guardPoints.Count > 0; _guardsOut++)
            if (Wave(Garrison) is { } row && Tables.Get<Release_MonsterConfigVo>(Cells.Ints(row.random_id)[^1]) is { } guard)
                for (var i = 0; i < 3; i++) Join(guard, EBattleCamp.monster_guard, EGroupCamp.def, _guardPoints[_guardsOut % _guardPoints.Count], f => f.Camp = Place.Defender);
    }

    protected override void Felled(Fighter fighter, Fighter? by)
    {
        if (fighter.IsWall) Outcome = EOutcome.fallen;
        else if (by != null && Captains.Find(c => c.Role.Id == by.Owner) is { } captain) captain.Kills++;
    }

    public void SetWall(int percent)
    {
        if (percent > 0) Harm(Wall, null, Wall.Hp - Math.Min(Wall.Hp, Math.Max(1, Wall.MaxHp * percent / 100)));
    }

    /// <summary>Operators end a siege as they like.</summary>
    public void Decide(EOutcome outcome) => Outcome = outcome;

    // ---- things that are thrown and called

    public bool Strike(PosPoint at, float radius, int percent, Captain by)
    {
        var struck = Fighters.Where(f => f.Side != by.Side && !f.IsWall && PosPointUtil.Distance(f.At, at) <= radius).ToList();
        foreach (var f in struck) Burn(f, f.MaxHp * percent / 100);
        by.Kills += struck.Count(f => f.Hp <= 0);
        return struck.Count > 0;
    }

    /// <summary>The place where most can be hit at once: around the enemy who is closest to the captain's own.</summary>
    public PosPoint Thickest(Captain captain)
    {
        var enemies = Fighters.Where(f => f.Side != captain.Side && !f.IsWall).ToList();
        return enemies.Count == 0 ? PosPoint.Zero : enemies.MaxBy(f => enemies.Count(o => PosPointUtil.Distance(o.At, f.At) <= 4))!.At;
    }

    public void Cheer(Func<Fighter, bool> whom, int buff)
    {
        foreach (var f in Fighters.Where(f => !f.IsWall && whom(f)).ToList()) Buff(f, buff);
    }

    public void Feast(Captain captain)
    {
        foreach (var f in GeneralsOf(captain)) Heal(f, f.MaxHp);
    }

    public bool Call(Captain captain, Release_MonsterConfigVo row, PosPoint at, int location) =>
        Join(row, captain.Side == EGroupCamp.attack ? EBattleCamp.monster_help_atk : EBattleCamp.monster_help_def, captain.Side, at, f => (f.Camp, f.Location) = (captain.Role.Camp, location)) != null;

    public int CountOf(int kind, EGroupCamp side) => Fighters.Count(f => f.Side == side && f.Row.mon_type == kind);
    public bool HasTowerAt(int location) => Fighters.Exists(f => f.Stands && !f.IsWall && f.Location == location);
}
