using Game.Fight;
using Game.General;
using Game.World;
using Realm.Strategics;

namespace Realm.Battle;

/// <summary>What a siege is fought over, as it stands when the first captain arrives: a town, or whatever else somebody has put a wall around.</summary>
public sealed record Stronghold(int Scene, Release_CityWallConfigVo Wall, Posts Posts, int Hp, int MaxHp)
{
    public Release_TownConfigVo? Town { get; init; }
    public EM_CityStatus Status { get; init; }
    public bool Revolts { get; init; }
    public int Star { get; init; }
    /// <summary>Camps.</summary>
    public int Defender { get; init; }
    public int Attacker { get; init; }
    /// <summary>How often guards come out as the wall breaks.</summary>
    public int Guards { get; init; }
    public int CityLevel { get; init; } = 1;
    /// <summary>Strategies bring more of a lord's generals here at once.</summary>
    public bool HasRoomForMore { get; init; }
    /// <summary>The kinds of soldiers who defend it, the strongest last, and of those who come to somebody's help.</summary>
    public List<int> Garrison { get; init; } = [];
    public List<int> Reinforcements { get; init; } = [];
}

/// <summary>Where players plant their flags, where soldiers of the garrison appear and where its guards come out.</summary>
public sealed record Posts(List<PosPoint> Attackers, List<PosPoint> Defenders, List<PosPoint> Garrison, List<PosPoint> Guards);

/// <summary>The fight for a town: captains with their generals, soldiers in waves, guards that come out as the wall breaks.</summary>
public class Siege : Engagement
{
    const float WaveEvery = 40, LookForRoom = 5, EnemyTacticEvery = 90, Longest = 600, Calm = 60;
    const float Cracks = 240, CrackEvery = 5, Crack = 1 / 50f;
    const int Plain = 1, Mountains = 2, Water = 3, Snow = 5; // fields
    const int FirstElite = 5900010, Rumour = 30503, Oil = 30504, Heat = 3;
    protected const int MostSoldiers = 26;

    public readonly Stronghold Place;
    protected readonly Func<DateTime> Now;
    readonly int[] _reserve = new int[3];
    readonly List<PosPoint> _pits;
    readonly int _field;
    float _nextWave = WaveEvery / 2, _nextCharge = 5, _nextTactic = EnemyTacticEvery;
    float _lastAttacker, _nextScorch, _nextCrack = Cracks;
    float _struck = float.MinValue; // when a player's troops last hit the wall
    int _wave, _coming, _guardsOut;

    public Siege(TableStore tables, CurConfigManager settings, Release_MapJsonData grid, Release_BattlefieldConfigVo field, Stronghold place,
        int attackers, int defenders, Random random, Func<DateTime> now, Action<Release_BaseMessageVo> tell)
        : base(tables, settings, grid, random, place.Scene, tell)
    {
        (Place, Now, _pits, _field) = (place, now, [.. grid.Cells(ECellType.fireOil)], field.id);
        (_reserve[(int)EGroupCamp.attack], _reserve[(int)EGroupCamp.def]) = (attackers, defenders);
        Wall = Join(place.Wall, EBattleCamp.wall, EGroupCamp.def, field.cityWallPoint, wall =>
            (wall.Hp, wall.MaxHp, wall.Attack, wall.Camp) = (Math.Clamp(place.Hp, 1, place.MaxHp), place.MaxHp, place.Wall.atk / 5, place.Defender))!;
        _guardsOut = place.Guards - GuardsLeft;
        for (var i = 0; i < place.Posts.Garrison.Count; i++) Muster(EGroupCamp.def, place.Garrison, i, place.Posts.Garrison[i], 4);
        _coming = WaveSize;
    }

    public Fighter Wall { get; }

    protected virtual Fighter WallOf(EGroupCamp side) => Wall;

    /// <summary>Soldiers that a side has left, on the field and behind it.</summary>
    public int Strength(EGroupCamp side) => _reserve[(int)side] + Fighters.Count(f => f.Side == side && !f.IsWall);

    // ---- who may send whom

    public override List<PosPoint> Points(EGroupCamp side) => side == EGroupCamp.attack ? Place.Posts.Attackers : Place.Posts.Defenders;

    public override int MostOf(EGroupCamp side) =>
        side == EGroupCamp.attack ? Settings.AtkPlayerSingleGeneralMaxCount : Settings.DefPlayerSingleGeneralMaxCount;

    public override int MostOf(Role role, EGroupCamp side) =>
        MostOf(side) + (Place.HasRoomForMore ? Strategies.BonusesOfAll(role).troops_capacity : 0);

    protected override int MostTogether(EGroupCamp side) => side == EGroupCamp.def ? Settings.DefPlayerTotalGeneralMaxCount : Place.Star switch
    {
        0 => Settings.AtkPlayerStar0TotalGeneralMaxCount,
        1 => Settings.AtkPlayerStar1TotalGeneralMaxCount,
        _ => Settings.AtkPlayerStar2TotalGeneralMaxCount,
    };

    /// <summary>Rams have no use behind a wall. Once the soldiers of an attack are used up, only players go on with it.</summary>
    protected override bool CanSend(Captain captain, Release_LeaderConfigVo row) =>
        captain.Side == EGroupCamp.def ? row.eArmyType != EArmyType.che : _reserve[(int)EGroupCamp.attack] > 0 || !captain.Role.Invented;

    /// <summary>The kinds of soldiers who come when a captain calls for help.</summary>
    protected virtual List<int> Helpers => Place.Reinforcements;

    protected override bool Help(Captain captain) =>
        Muster(captain.Side, Helpers, -1, Points(captain.Side)[captain.Location], 6, caller: captain.Role.Id) > 0;

    /// <summary>The town's window tells of it: horses fly over plains, engines sink into wet ground, and in mountains and snow everybody is slow.</summary>
    protected override float Footing(CreatureConfigVo row) => (_field, row.eArmyType) switch
    {
        (Plain, EArmyType.qibing) => 1.25f,
        (Water, EArmyType.che) => 0.75f,
        (Mountains or Snow, _) => 0.8f,
        _ => 1,
    };

    // ---- soldiers

    public int Muster(EGroupCamp side, List<int> kinds, int location, PosPoint at, int count, int which = -1, long caller = 0)
    {
        if (kinds.Count == 0) return 0;
        var camp = side == EGroupCamp.attack ? Place.Attacker : Place.Defender;
        for (var i = 0; i < count; i++)
        {
            if (Tables.Get<Release_MonsterConfigVo>(kinds[(which < 0 ? i : which) % kinds.Count]) is not { } row) return i;
            var soldier = Join(row, SoldierOf(side), side, InRanks(at, i), f => (f.Camp, f.Location, f.Caller) = (camp, location, caller));
            if (soldier == null) return i;
        }
        return count;
    }

    /// <summary>The next soldiers of the garrison, as everybody sees them coming. While there is no room for any, the last ones have just come.</summary>
    public Release_FightMonsterRefreshMessageVo NextWave()
    {
        var now = Now();
        var end = _coming > 0 ? now.AddSeconds(_nextWave - Time) : now.AddSeconds(-WaveEvery);
        return new()
        {
            sceneId = Id, monsterId = Place.Garrison is { Count: > 0 } kinds ? kinds[_wave % kinds.Count] : 0, num = _coming,
            startTime = end.AddSeconds(-WaveEvery), endTime = end,
            location = _wave % Place.Posts.Garrison.Count, people = _reserve[(int)EGroupCamp.def],
        };
    }

    protected virtual int MostDefenders => 14;
    int WaveSize => Math.Clamp(_reserve[(int)EGroupCamp.def], 0, 5 + Place.Star);

    /// <summary>Brings fresh soldiers for both sides.</summary>
    protected virtual void Reinforce()
    {
        if (Time >= _nextWave)
        {
            var point = _wave % Place.Posts.Garrison.Count;
            if (!HearsRumours(EGroupCamp.def))
            {
                ref var reserve = ref _reserve[(int)EGroupCamp.def];
                reserve -= Muster(EGroupCamp.def, Place.Garrison, point, Place.Posts.Garrison[point], Math.Min(_coming, reserve), _wave);
            }
            if (_coming > 0) _wave++;
            _coming = Soldiers(EGroupCamp.def) < MostDefenders ? WaveSize : 0;
            _nextWave = Time + (_coming > 0 ? WaveEvery : LookForRoom);
            Tell(NextWave());
        }
        Charge();
        if (Time < _nextTactic) return;
        Rally(Schemers);
        _nextTactic = Time + EnemyTacticEvery;
        Tell(NextTactic());
    }

    /// <summary>Brings the attackers' soldiers.</summary>
    protected virtual void Charge()
    {
        if (Time < _nextCharge) return;
        _nextCharge = Time + WaveEvery * 0.8f;
        var size = Soldiers(EGroupCamp.attack) < MostSoldiers ? Math.Min(10, _reserve[(int)EGroupCamp.attack]) : 0;
        var posts = Place.Posts.Attackers;
        _reserve[(int)EGroupCamp.attack] -= Muster(EGroupCamp.attack, Place.Reinforcements, -1, posts[Random.Next(posts.Count)], size);
    }

    /// <summary>The side whose soldiers use a tactic now and then.</summary>
    protected virtual EGroupCamp Schemers => EGroupCamp.def;

    protected (DateTime Start, DateTime End) TacticTime => (Now().AddSeconds(_nextTactic - Time - EnemyTacticEvery), Now().AddSeconds(_nextTactic - Time));

    public virtual Release_BaseMessageVo NextTactic() =>
        new Release_FightMonsterTacticsMessageVo { sceneId = Id, startTime = TacticTime.Start, endTime = TacticTime.End };

    // ---- the course of the siege

    int GuardsLeft => Enumerable.Range(1, Place.Guards).Count(i => (float)Wall.Hp / Wall.MaxHp > i / (Place.Guards + 1f));

    protected override void Command(float seconds)
    {
        if (Outcome != EOutcome.open) return;
        Reinforce();
        Scorch();
        Lead();
        foreach (var tired in Captains.Where(c => c.Role.Invented && _reserve[(int)c.Side] > 0 && c.Team.TrueForAll(g => g.Left == 0)))
            foreach (var general in tired.Team) general.Left = Lieutenant.Full(general.General); // his friends come in his place
        Judge();
    }

    /// <summary>Sees whether the defence has held.</summary>
    protected virtual void Judge()
    {
        if (Fighters.Exists(f => f.Side == EGroupCamp.attack)) _lastAttacker = Time;
        var playersGoOn = Captains.Exists(c => c is { Side: EGroupCamp.attack, Role.Invented: false } && (c.ReliefAt != null || !IsSpent(c)));
        var spent = _reserve[(int)EGroupCamp.attack] <= 0 && !playersGoOn;
        if (Time - _lastAttacker > (spent ? 0 : Calm) || Time > Longest) Outcome = EOutcome.held;
        else Wear();
    }

    /// <summary>A wall that players have stormed for minutes gives way bit by bit: nobody stands before it all evening and leaves with nothing.</summary>
    void Wear()
    {
        if (Time < _nextCrack || Time - _struck > CrackEvery) return;
        _nextCrack = Time + CrackEvery;
        Harm(Wall, null, (int)(Wall.MaxHp * Crack));
    }

    /// <summary>Defenders come out to meet the attackers, players' generals a little further, but none runs into the crowd; guards stay at the wall.</summary>
    protected override int Sight(Fighter f) => f is not { Side: EGroupCamp.def, Stands: false, Kind: not EBattleCamp.monster_guard } ? base.Sight(f)
        : f.Owner != 0 && Captains.Exists(c => c.Role.Id == f.Owner && !c.IsLed) ? 20 : 12;

    protected override void Hurt(Fighter fighter, Fighter by, int damage)
    {
        if (!fighter.IsWall) return;
        if (Captains.Find(c => c.Role.Id == by.Owner) is { } captain)
        {
            (captain.WallDamage, captain.WallBlows) = (captain.WallDamage + damage, captain.WallBlows + 1);
            if (!captain.Role.Invented) _struck = Time;
        }
        for (; _guardsOut < Place.Guards - GuardsLeft && Place.Posts.Guards.Count > 0; _guardsOut++)
        {
            if (Place.Garrison is not [.., var strongest] || Tables.Get<Release_MonsterConfigVo>(strongest) is not { } guard) continue;
            var post = Place.Posts.Guards[_guardsOut % Place.Posts.Guards.Count];
            for (var i = 0; i < 3; i++) Join(guard, EBattleCamp.monster_guard, EGroupCamp.def, InRanks(post, i), f => f.Camp = Place.Defender);
        }
    }

    protected override void Felled(Fighter fighter, Fighter? by)
    {
        base.Felled(fighter, by);
        if (fighter.IsWall) Outcome = fighter == Wall ? EOutcome.fallen : EOutcome.held;
    }

    /// <summary>The garrison gets no fresh soldiers any more, and those who were announced don't come.</summary>
    public void CutOff()
    {
        IsCutOff = true;
        _reserve[(int)EGroupCamp.def] = _coming = 0;
        Tell(NextWave());
    }

    public bool IsCutOff { get; private set; }

    public void SetReserve(int attackers, int defenders) =>
        (_reserve[(int)EGroupCamp.attack], _reserve[(int)EGroupCamp.def]) = (attackers, defenders);

    public void SetWall(int percent)
    {
        if (percent > 0) Harm(Wall, null, Wall.Hp - Math.Min(Wall.Hp, Math.Max(1, Wall.MaxHp * percent / 100)));
    }

    // ---- things that are thrown and called

    public bool Call(Captain captain, Release_MonsterConfigVo row, PosPoint at, int location) =>
        Join(row, SoldierOf(captain.Side), captain.Side, at, f => (f.Camp, f.Location, f.Caller) = (captain.Role.Camp, location, captain.Role.Id)) != null;

    /// <summary>While rumours go round behind a side's wall, nobody wants to come out.</summary>
    public void SpreadRumours(EGroupCamp among) => Buff(WallOf(among), Rumour);

    protected bool HearsRumours(EGroupCamp side) => WallOf(side).Has(Rumour);

    /// <summary>The pits of oil before the wall burn for a while, and whoever is near them.</summary>
    public void BurnOil() => Buff(Wall, Oil);

    void Scorch()
    {
        if (Time < _nextScorch || !Wall.Has(Oil)) return;
        _nextScorch = Time + 1;
        bool Burns(Fighter f) => f is { Side: EGroupCamp.attack, IsWall: false } && _pits.Exists(pit => PosPointUtil.Steps(pit, f.At) <= Heat);
        foreach (var f in Fighters.Where(Burns).ToList()) Burn(f, f.MaxHp / 20);
    }

    /// <summary>Towers and strong guards are as strong as the realm has come.</summary>
    public Release_MonsterConfigVo? Elite(int kind) => Tables.Get<Release_MonsterConfigVo>(FirstElite + Math.Clamp(Place.CityLevel, 1, 10) * 10 - 10 + kind);

    public int CountOf(int kind, EGroupCamp side) => Fighters.Count(f => f.Side == side && f.Row.mon_type == kind);
    public bool HasTowerAt(int location) => Fighters.Exists(f => f.Stands && !f.IsWall && f.Location == location);
}
