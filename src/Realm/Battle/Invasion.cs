using Game.AlienInvasion;
using Game.Fight;

namespace Realm.Battle;

/// <summary>
/// Aliens before a town. They come without end until their time is over, build towers and at last send their chieftain. Players only defend.
/// </summary>
public sealed class Invasion(
    TableStore tables, CurConfigManager settings, Release_MapJsonData grid, Release_BattlefieldConfigVo field, Stronghold place,
    Release_CountrydefenseConfigVo row, DateTime opened, int defenders, Random random, Func<DateTime> now, Action<Release_BaseMessageVo> tell)
    : Siege(tables, settings, grid, field, place, 0, defenders, random, now, tell)
{
    const int Tower = 17, FirstKind = 13, LastKind = 16;
    const float Danger = 0.3f, Growth = 1.13f * 1.13f * 1.13f;

    /// <summary>Places of the warnings in the scene's row.</summary>
    enum Warning { Arrival, Tower, Chieftain, Wall, Retreat }

    readonly List<(int Kind, int Id)> _mighty = Cells.Amounts(row.enemymonster);
    readonly List<int> _hours = Cells.Ints(row.enemyattacktime), _numbers = Cells.Ints(row.enemy_randomnumber);
    readonly float _raidEvery = Math.Max(5, GameUtil.IntParse(row.enemytick));
    readonly List<Release_MonsterConfigVo> _kinds = KindsOf(tables, row);
    float _nextRaid = 8;
    int _raids, _arrived, _towers;
    bool _inDanger;

    public Release_CountrydefenseConfigVo Row => row;

    public override int MostOf(EGroupCamp side) => row.armylimit;
    protected override int MostTogether(EGroupCamp side) => row.totalarmylimit;
    protected override int MostDefenders => 12;
    protected override EGroupCamp Schemers => EGroupCamp.attack;

    /// <summary>Generals hunt them down wherever they are.</summary>
    protected override int Sight(Fighter f) => f.Owner != 0 ? 100 : base.Sight(f);

    void Warn(Warning warning) => Tell(new Release_AlienFightTipNotifyMessageVo { sceneid = Id, index = (int)warning });

    // ---- the aliens

    /// <summary>The common aliens are as strong as the mighty ones of the row.</summary>
    static List<Release_MonsterConfigVo> KindsOf(TableStore tables, Release_CountrydefenseConfigVo row)
    {
        var rank = Cells.Amounts(row.enemymonster) is [var (_, first), ..] ? first / 100 : 0;
        return [.. tables.GetList<Release_MonsterConfigVo>()!
            .Where(m => m.id / 100 == rank && m.mon_type is >= FirstKind and <= LastKind)
            .OrderBy(m => m.mon_type)];
    }

    /// <summary>Each time that all kinds have come, they come in greater numbers.</summary>
    int RaidSize => _numbers.ElementAtOrDefault(_raids % _kinds.Count) + 2 * (_raids / _kinds.Count);
    int RaidPlace => _raids % row.enemyPointList.Count;

    public Release_AlienRefreshAdvanceNotifyMessageVo NextRaid() => new()
    {
        sceneid = Id, startTime = Now().AddSeconds(_nextRaid - Time - _raidEvery), endtime = Now().AddSeconds(_nextRaid - Time),
        location = RaidPlace, num = RaidSize,
    };

    public override Release_BaseMessageVo NextTactic() =>
        new Release_AlienTactickAdvanceNotifyMessageVo { sceneid = Id, startTime = TacticTime.Start, endtime = TacticTime.End };

    protected override void Charge()
    {
        if (Time >= _nextRaid)
        {
            if (_raids == 0) Warn(Warning.Arrival);
            var size = Math.Min(RaidSize, MostSoldiers - Soldiers(EGroupCamp.attack));
            for (var i = size; i > 0; i--) Appear(_kinds[_raids % _kinds.Count], InRanks(row.enemyPointList[RaidPlace], i), -1);
            _raids++;
            _nextRaid = Time + _raidEvery;
            Tell(NextRaid());
        }
        for (; _arrived < _mighty.Count && Now() >= opened.AddSeconds(_hours.ElementAtOrDefault(_arrived)); _arrived++)
        {
            var (kind, id) = _mighty[_arrived];
            if (_arrived >= row.highenemyPointList.Count || Tables.Get<Release_MonsterConfigVo>(id) is not { } monster) continue;
            Appear(monster, row.highenemyPointList[_arrived], kind == Tower ? _towers++ : -1);
            Warn(kind == Tower ? Warning.Tower : Warning.Chieftain);
        }
    }

    /// <summary>They have grown as much as the soldiers of the realm.</summary>
    void Appear(Release_MonsterConfigVo monster, PosPoint at, int location) => Join(monster, EBattleCamp.monster_help_atk, EGroupCamp.attack, at, f =>
    {
        var growth = MathF.Pow(Growth, Place.CityLevel - 1);
        (f.Location, f.Hp, f.Attack, f.Defence) = (location, (int)(f.Hp * growth), (int)(f.Attack * growth), (int)(f.Defence * growth));
        f.MaxHp = f.Hp;
    });

    protected override void Hurt(Fighter fighter, Fighter by, int damage)
    {
        base.Hurt(fighter, by, damage);
        if (!fighter.IsWall || _inDanger || fighter.Hp > fighter.MaxHp * Danger) return;
        _inDanger = true;
        Warn(Warning.Wall);
    }

    /// <summary>When their time is over, the aliens go as they came.</summary>
    protected override void Judge()
    {
        if (Now() < opened.AddMinutes(row.wartime)) return;
        Warn(Warning.Retreat);
        foreach (var alien in Fighters.Where(f => f.Side == EGroupCamp.attack).ToList()) Retreat(alien);
        Outcome = EOutcome.held;
    }
}
