using Game.Fight;
using Game.World;

namespace Realm.Battle;

/// <summary>
/// The country war's fight for a town: two camps, each before a wall of its own. Whose wall falls first, or stands worse at the end, has lost.
/// </summary>
public sealed class DecisiveBattle : Siege
{
    const float SoldiersEvery = 30;
    const int Company = 6, Guards = 3;

    readonly Release_WorldWarConfigVo _row;
    readonly DateTime _until;
    readonly Fighter _camp;
    readonly int[] _guardsOut = new int[3], _zeal = new int[3], _calm = new int[3];
    float _nextSoldiers;

    public DecisiveBattle(TableStore tables, CurConfigManager settings, Release_MapJsonData grid, Release_BattlefieldConfigVo field, Stronghold place,
        int attackersHp, Release_WorldWarConfigVo row, DateTime until, int soldiers, Random random, Func<DateTime> now, Action<Release_BaseMessageVo> tell)
        : base(tables, settings, grid, field, place, soldiers, soldiers, random, now, tell)
    {
        (_row, _until) = (row, until);
        List<PosPoint> cells = [.. grid.Cells(ECellType.wall2).OrderBy(static cell => cell.x)]; // its gate is in the middle
        _camp = Join(Wall.Row, EBattleCamp.wall, EGroupCamp.attack, cells[cells.Count / 2], wall =>
            (wall.Hp, wall.MaxHp, wall.Attack, wall.Camp) = (attackersHp, place.MaxHp, Wall.Attack, place.Attacker))!;
    }

    public override int MostOf(EGroupCamp side) => _row.armylimit;
    protected override int MostTogether(EGroupCamp side) => _row.totalarmylimit;
    protected override bool CanSend(Captain captain, Game.General.Release_LeaderConfigVo row) => true;
    protected override int Sight(Fighter f) => f.Kind == EBattleCamp.monster_guard ? 9 : base.Sight(f) / 2;

    /// <summary>How much of a side's wall still stands, in percent.</summary>
    public int StrengthOf(EGroupCamp side) => WallOf(side) is var wall ? (int)(100L * wall.Hp / wall.MaxHp) : 0;

    protected override Fighter WallOf(EGroupCamp side) => side == EGroupCamp.def ? Wall : _camp;

    /// <summary>The last minutes, or a wall that hardly stands: everybody fights as if there were no tomorrow.</summary>
    public bool IsDecisive { get; private set; }

    public Release_DecisiveFightDataMessageVo Describe() => new()
    {
        sceneid = Id, endTime = _until, decisive = IsDecisive, atkcheer_atkadd = _zeal[(int)EGroupCamp.attack], defcheer_atkadd = _zeal[(int)EGroupCamp.def],
        atkcheer_dgereduction = _calm[(int)EGroupCamp.attack], defcheer_degreduction = _calm[(int)EGroupCamp.def],
    };

    /// <summary>What a cheer adds in percent: 1 to the blows of a side, 2 to how it bears those of the other.</summary>
    public int Cheer(EGroupCamp side, int kind)
    {
        var (bonus, limit) = kind == 1 ? (_zeal, _row.fighting_atk_limit) : (_calm, _row.fighting_dgerdt_limit);
        var steps = Cells.Ints(_row.fighting_num);
        var more = (int)Math.Min(steps[Random.Next(steps.Count)], limit - bonus[(int)side]);
        bonus[(int)side] += more;
        return more;
    }

    protected override float Spirit(EGroupCamp striking, EGroupCamp struck) => (1 + _zeal[(int)striking] / 100f) * (1 - _calm[(int)struck] / 100f);

    protected override void Reinforce()
    {
        if (!IsDecisive && (Now() >= _until.AddMinutes(-_row.last_time) || Math.Min(StrengthOf(EGroupCamp.attack), StrengthOf(EGroupCamp.def)) <= _row.last_hp))
        {
            IsDecisive = true;
            Affect(_ => true, _row.lastbuff);
            Tell(Describe());
        }
        if (Time < _nextSoldiers) return;
        _nextSoldiers = Time + SoldiersEvery;
        foreach (var side in (ReadOnlySpan<EGroupCamp>)[EGroupCamp.attack, EGroupCamp.def])
        {
            if (Soldiers(side) >= MostSoldiers || HearsRumours(side)) continue;
            var points = Points(side);
            Muster(side, Place.Reinforcements, -1, points[Random.Next(points.Count)], Company);
        }
    }

    /// <summary>Guards come out wherever a wall has lost another part.</summary>
    protected override void Hurt(Fighter fighter, Fighter by, int damage)
    {
        base.Hurt(fighter, by, damage);
        if (!fighter.IsWall) return;
        ref var guards = ref _guardsOut[(int)fighter.Side];
        var (places, kinds) = (Cells.Points(fighter.Side == EGroupCamp.attack ? _row.atkguardpoint : _row.defguardpoint), Cells.Ints(_row.guard));
        for (; guards < Math.Min(_row.guards.Length, kinds.Count) && StrengthOf(fighter.Side) <= _row.guards[guards] && places.Count > 0; guards++)
        {
            if (Elite(kinds[guards] % 10) is not { } guard) continue;
            var place = places[guards % places.Count];
            for (var i = 0; i < Guards; i++) Join(guard, EBattleCamp.monster_guard, fighter.Side, InRanks(place, i), f => f.Camp = fighter.Camp);
        }
    }

    protected override void Judge()
    {
        if (Now() >= _until) Outcome = StrengthOf(EGroupCamp.attack) > StrengthOf(EGroupCamp.def) ? EOutcome.fallen : EOutcome.held;
    }
}
