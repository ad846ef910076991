using Engine;
using Game.Fight;

namespace Realm.Battle;

/// <summary>
/// Two crowds that march at each other and fight, told in the same records as any battle. Who falls is replaced, so the fight goes on
/// for as long as somebody looks. For rehearsals and measurements.
/// </summary>
public sealed class Skirmish
{
    const float Pace = 1.6f; // cells a second
    static readonly string[] s_attackers = ["Spearman", "Swordsman", "LightCavalry", "Archer", "HeavyCavalry", "Crossbowman", "Ram"];
    static readonly string[] s_defenders = ["Swordsman", "Archer", "Spearman", "Crossbowman", "HeavyCavalry", "Elephant", "Catapult"];

    sealed class Fighter
    {
        public required long Id;
        public required Release_MonsterConfigVo Row;
        public required Release_SkillConfigVo Skill;
        public required EGroupCamp Side;
        public PosPoint At;
        public int Hp;
        public float Busy;
        public Fighter? Foe;
    }

    sealed record Blow(float Due, Fighter By, Fighter On, Release_SkillAttackMessageVo Record);

    readonly TableStore _tables;
    readonly Release_MapJsonData _grid;
    readonly PosPoint _middle;
    readonly int _camp;
    readonly Random _random = new(5);
    readonly List<Fighter> _fighters = [];
    readonly HashSet<PosPoint> _taken = [];
    readonly List<Blow> _blows = [];
    readonly GridSearch _search;
    readonly int _perSide;
    long _lastId;
    float _time;

    public Skirmish(TableStore tables, Release_MapJsonData grid, PosPoint middle, int units, int attackingCamp = 1)
    {
        (_tables, _grid, _middle, _perSide, _camp) = (tables, grid, middle, units / 2, attackingCamp);
        _search = new(grid.IsOpen, _taken.Contains);
    }

    /// <summary>What happened in so many seconds.</summary>
    public Release_SceneSyncNotifyMessageVo Step(float seconds)
    {
        _time += seconds;
        var news = new Release_SceneSyncNotifyMessageVo();
        foreach (var side in (ReadOnlySpan<EGroupCamp>)[EGroupCamp.attack, EGroupCamp.def])
            for (var missing = _perSide - _fighters.Count(f => f.Side == side); missing > 0 && Recruit(side) is { } fresh; missing--) news.enterList.Add(Describe(fresh, fresh.At));
        Land(news);
        foreach (var fighter in _fighters.ToArray())
            if ((fighter.Busy -= seconds) <= 0) Act(fighter, news);
        return news;
    }

    Fighter? Recruit(EGroupCamp side)
    {
        var (kinds, away) = side == EGroupCamp.attack ? (s_attackers, 1) : (s_defenders, -1);
        var at = _search.FindEmptyPoint(new(_middle.x + _random.Next(-9, 9) - away * 7, _middle.y + _random.Next(-9, 9) + away * 7), 12);
        if (at == PosPoint.Zero) return null;
        var kind = kinds[Math.Min(_random.Next(kinds.Length + 6) % kinds.Length, kinds.Length - 1)];
        var row = _tables.GetList<Release_MonsterConfigVo>()!.First(m => m.res == kind && !SceneEntity.IsTower(m.mon_type));
        _taken.Add(at);
        var fighter = new Fighter { Id = ++_lastId, Row = row, Skill = _tables.Get<Release_SkillConfigVo>(row.skillId)!, Side = side, At = at, Hp = row.hp, Busy = 0.5f };
        _fighters.Add(fighter);
        return fighter;
    }

    Release_SpriteMessageVo Describe(Fighter f, PosPoint next, ESpriteState state = ESpriteState.normal) => new()
    {
        id = f.Id, hp = f.Hp, countHp = f.Row.hp, x = f.At.x, y = f.At.y, x2 = next.x, y2 = next.y, speed = Pace, spriteId = f.Row.id, spriteState = (int)state,
        battleCamp = (int)(f.Side == EGroupCamp.attack ? EBattleCamp.monster_help_atk : EBattleCamp.monster_help_def), groupCamp = (int)f.Side,
        camp = f.Side == EGroupCamp.attack ? _camp : _camp % 3 + 1, location = -1,
    };

    void Act(Fighter f, Release_SceneSyncNotifyMessageVo news)
    {
        if (f.Foe is not { Hp: > 0 }) f.Foe = _fighters.Where(o => o.Side != f.Side).MinBy(o => PosPointUtil.Distance(o.At, f.At));
        if (f.Foe is not { } foe) return;
        if (PosPointUtil.Steps(f.At, foe.At) <= Math.Max(1, f.Skill.maxDis)) Strike(f, foe, news);
        else Walk(f, foe.At, news);
    }

    void Walk(Fighter f, PosPoint to, Release_SceneSyncNotifyMessageVo news)
    {
        var next = _search.FindSimpleNextPoint(f.At, to);
        if (next == PosPoint.Zero || PosPointUtil.Distance(next, to) >= PosPointUtil.Distance(f.At, to))
        {
            f.Busy = 0.6f;
            f.Foe = null;
            news.moveList.Add(Describe(f, PosPoint.Zero));
            return;
        }
        news.moveList.Add(Describe(f, next));
        _taken.Remove(f.At);
        _taken.Add(f.At = next);
        f.Busy = 1 / Pace;
    }

    void Strike(Fighter f, Fighter foe, Release_SceneSyncNotifyMessageVo news)
    {
        var kind = _random.Next(20) switch { 0 => EHurtType.miss, 1 or 2 => EHurtType.crit, 3 => EHurtType.parry, _ => EHurtType.normal };
        var damage = kind == EHurtType.miss ? 0 : Math.Max(1, f.Row.atk * _random.Next(80, 120) / 100 * (kind == EHurtType.crit ? 2 : 1) - foe.Row.def);
        var record = new Release_SkillAttackMessageVo { attacker = f.Id, skillId = f.Skill.id, attackId = ++_lastId, hurtList = [new() { targetBid = foe.Id, damage = damage, hurtType = (int)kind, hurtNum = 1 }] };
        news.moveList.Add(Describe(f, PosPoint.Zero));
        news.startAttackList.Add(record);
        _blows.Add(new(_time + 0.6f, f, foe, record));
        f.Busy = MathF.Max(f.Skill.cd, 1);
    }

    /// <summary>Blows that were struck a moment ago are felt.</summary>
    void Land(Release_SceneSyncNotifyMessageVo news)
    {
        foreach (var blow in _blows.Where(b => b.Due <= _time).ToArray())
        {
            _blows.Remove(blow);
            news.endAttackList.Add(blow.Record);
            var struck = blow.On;
            if (struck.Hp <= 0) continue;
            struck.Hp = Math.Max(0, struck.Hp - blow.Record.hurtList[0].damage);
            news.moveList.Add(Describe(struck, PosPoint.Zero));
            if (struck.Hp > 0) continue;
            news.leaveList.Add(Describe(struck, PosPoint.Zero, ESpriteState.dead));
            _fighters.Remove(struck);
            _taken.Remove(struck.At);
        }
    }
}
