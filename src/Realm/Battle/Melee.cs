using System.Numerics;
using Game.Fight;
using Lesson = Game.Strategics.EStrategicsAttributeType;

namespace Realm.Battle;

/// <summary>
/// Units on a grid that look for each other, march, strike and fall, told in the records that clients play back. Who takes part and what
/// for is the business of those who derive from it.
/// </summary>
public abstract class Melee(TableStore tables, Release_MapJsonData grid, Random random)
{
    const float Swing = 0.6f;        // seconds from the beginning of a blow to the hurt
    const float CellSize = 1.45f;    // areas of skills are measured on the ground, not in cells
    const int Engines = 4, AgainstWalls = 3, Volley = 4;
    const int Front = 15, Apart = 4; // cells of the wall's foot that are stormed, and how far from each other those are who come one after the other
    const int Gate = -3;             // from the wall's place
    protected const int StrongGuard = 12, Chieftain = 18;

    sealed record Hit(float Due, Fighter By, Release_SkillConfigVo Skill, List<Fighter> On, Release_SkillAttackMessageVo Record);

    protected readonly TableStore Tables = tables;
    protected readonly Release_MapJsonData Grid = grid;
    protected readonly Random Random = random;
    protected readonly List<Fighter> Fighters = [];

    readonly HashSet<PosPoint> _taken = [];
    readonly List<Hit> _hits = [];
    readonly HashSet<Fighter> _changed = [];
    readonly List<PosPoint> _foot = [.. grid.Cells(ECellType.wallAttack)], _attackersFoot = [.. grid.Cells(ECellType.wallAttack2)];
    readonly GridSearch _ground = new(grid.IsOpen, static _ => false);
    GridSearch? _free;
    Release_SceneSyncNotifyMessageVo _news = new();
    long _lastId;

    protected GridSearch Free => _free ??= new(Grid.IsOpen, _taken.Contains);
    protected float Time { get; private set; }

    /// <summary>What happened in so many seconds.</summary>
    public Release_SceneSyncNotifyMessageVo Step(float seconds)
    {
        Time += seconds;
        Command(seconds);
        Land();
        foreach (var fighter in Fighters.ToArray())
        {
            if (fighter.Hp <= 0) continue;
            Suffer(fighter);
            if ((fighter.Busy -= seconds) < seconds / 2 && fighter.Hp > 0) Act(fighter);
        }
        foreach (var fighter in _changed)
        {
            if (fighter.Hp > 0) _news.moveList.Add(Describe(fighter));
            fighter.NewBuffs.Clear();
            fighter.LostBuffs.Clear();
        }
        _changed.Clear();
        var news = _news;
        _news = new();
        return news;
    }

    /// <summary>Everything there is, for somebody who has just come.</summary>
    public Release_SceneSyncNotifyMessageVo Overview() => new()
    {
        enterList = [.. Fighters.Select(f => Describe(f))],
        moveList = [.. Fighters.Where(f => f.Ailments.Count > 0).Select(f =>
        {
            var record = Describe(f);
            record.addBuffs = [.. f.Ailments.Select(a => a.Row.id)];
            return record;
        })],
    };

    Release_SpriteMessageVo Describe(Fighter f, ESpriteState state = ESpriteState.normal)
    {
        var (at, next) = f.Arrives > Time ? (f.From, f.At) : (f.At, PosPoint.Zero);
        return new()
        {
            id = f.Id, roleid = f.Owner, spriteId = f.Row.id, spriteState = (int)state, hp = f.Hp, countHp = f.MaxHp, gemId = f.Gem,
            x = at.x, y = at.y, x2 = next.x, y2 = next.y, speed = f.Pace,
            battleCamp = (int)f.Kind, groupCamp = (int)f.Side, camp = f.Camp, location = f.Location,
            addBuffs = [.. f.NewBuffs], removeBuffs = [.. f.LostBuffs],
        };
    }

    // ---- coming and going

    /// <summary>What the leaders want: reinforcements, orders, the end.</summary>
    protected abstract void Command(float seconds);

    /// <summary>Where one of many stands when they come together: in ranks, with room between them.</summary>
    protected static PosPoint InRanks(PosPoint at, int which) => new(at.x + which % 4 * 2 - 3, at.y + which / 4 * 2);

    /// <summary>What the ground makes of a unit's pace.</summary>
    protected virtual float Footing(CreatureConfigVo row) => 1;

    /// <summary>Brings a unit onto the field, at or near a place; null when there is no room.</summary>
    protected Fighter? Join(CreatureConfigVo row, EBattleCamp kind, EGroupCamp side, PosPoint near, Action<Fighter>? describe = null)
    {
        var at = kind == EBattleCamp.wall ? near : Free.FindEmptyPoint(near, 12);
        if (at == PosPoint.Zero) return null;
        var fighter = new Fighter
        {
            Id = ++_lastId, Row = row, Kind = kind, Side = side, At = at, Hp = row.hp, MaxHp = row.hp, Attack = row.atk, Defence = row.def, Busy = 0.5f,
            Pace = kind == EBattleCamp.wall || SceneEntity.IsTower(row.mon_type) ? 0 : Math.Clamp(row.moveSpeed * Footing(row), 1, 4),
            Blow = Tables.Get<Release_SkillConfigVo>(row.skillId),
        };
        foreach (var id in row.listSkill.Skip(1))
            if (Tables.Get<Release_SkillConfigVo>(id) is { eSkillType: ESkillType.Active or ESkillType.NumRow } art) fighter.Arts.Add(art);
        foreach (var art in fighter.Arts) fighter.ReadyAt[art.id] = Time + art.cd / 2;
        describe?.Invoke(fighter);
        if (!fighter.IsWall) _taken.Add(at);
        Fighters.Add(fighter);
        _news.enterList.Add(Describe(fighter));
        return fighter;
    }

    /// <summary>Takes a unit off the field without a word: whoever orders it tells the clients.</summary>
    protected void Withdraw(Fighter fighter)
    {
        fighter.Hp = 0;
        _taken.Remove(fighter.At);
        Fighters.Remove(fighter);
    }

    /// <summary>Lets a unit go in peace.</summary>
    protected void Retreat(Fighter fighter)
    {
        _news.leaveList.Add(Describe(fighter, ESpriteState.retreat));
        Withdraw(fighter);
    }

    void Fall(Fighter fighter, Fighter? by)
    {
        if (fighter.IsWall)
        {
            Felled(fighter, by);
            return;
        }
        _news.leaveList.Add(Describe(fighter, ESpriteState.dead));
        Withdraw(fighter);
        Felled(fighter, by);
    }

    protected virtual void Felled(Fighter fighter, Fighter? by) { }
    protected virtual void Hurt(Fighter fighter, Fighter by, int damage) { }

    // ---- what a unit does

    /// <summary>How far a unit looks for enemies before it turns to the wall.</summary>
    protected virtual int Sight(Fighter f) => f.Stands ? 9 : f.Row.job == Engines ? 3 : 9;

    /// <summary>Whether a unit uses its specials by itself. Generals wait for their lord's order.</summary>
    protected virtual bool UsesArts(Fighter f) => f.Owner == 0;

    /// <summary>The place at which an enemy is struck: a wall is struck along its whole foot.</summary>
    PosPoint Mark(Fighter target, PosPoint from)
    {
        var foot = target.Side == EGroupCamp.def ? _foot : _attackersFoot;
        return target.IsWall && foot.Count > 0 ? foot.MinBy(cell => PosPointUtil.Distance(cell, from)) : target.At;
    }

    /// <summary>A wall is stormed before its gate, side by side, wherever the flags stand.</summary>
    PosPoint Breach(Fighter f, Fighter wall) => Mark(wall, new(wall.At.x + Gate + (int)(f.Id * Apart % Front) - Front / 2, wall.At.y));

    int Range(Fighter f, Fighter target) => f.IsWall ? PosPointUtil.Steps(Mark(f, target.At), target.At) : PosPointUtil.Steps(f.At, Mark(target, f.At));

    void Act(Fighter f)
    {
        if (f.Ailments.Exists(a => a.Row.eBuffType is EBuffType.StunSim or EBuffType.StunRepulseSim))
        {
            Halt(f, 0);
            return;
        }
        if (f.NextArts.TryDequeue(out var next) && AimOf(f, next) is { } aim)
        {
            Strike(f, next, aim);
            return;
        }
        if (f.Blow == null) return;
        if (Choose(f) is not { } foe)
        {
            Halt(f, 0.6f);
            return;
        }
        if (UsesArts(f) && f.Arts.Find(a => a.cd > 0 && f.ReadyAt[a.id] <= Time) is { } art && Use(f, art)) return;
        if (Range(f, foe) <= Math.Max(1, f.Blow.maxDis + f.Drill.GetValueOrDefault(Lesson.攻击距离))) Strike(f, f.Blow, foe);
        else if (!f.Stands) Walk(f, foe.IsWall ? _ground.FindEmptyPoint(Breach(f, foe), 4) : foe.At);
    }

    /// <summary>Stays where it has come to, and is seen to stand.</summary>
    void Halt(Fighter f, float seconds)
    {
        f.Busy = seconds;
        if (f.Arrives == 0) return;
        f.Arrives = 0;
        _changed.Add(f);
    }

    Fighter? Choose(Fighter f)
    {
        var (best, nearest) = (default(Fighter), Sight(f) + 0.5f);
        foreach (var other in Fighters)
        {
            if (other.Side == f.Side || other.IsWall) continue;
            var distance = f.IsWall ? Range(f, other) : PosPointUtil.Distance(other.At, f.At);
            if (distance < nearest) (best, nearest) = (other, distance);
        }
        return best ?? Fighters.Find(o => o.IsWall && o.Side != f.Side);
    }

    /// <summary>Straight on while that leads closer, around what lies in the way when it doesn't.</summary>
    void Walk(Fighter f, PosPoint to)
    {
        PosPoint next;
        if (f.Way.Count > 0)
        {
            next = f.Way[0];
            if (Free.IsEmpty(next)) f.Way.RemoveAt(0);
            else
            {
                f.Way.Clear();
                next = PosPoint.Zero;
            }
        }
        else
        {
            next = Free.FindSimpleNextPoint(f.At, to);
            if (next != PosPoint.Zero && PosPointUtil.Distance(next, to) >= PosPointUtil.Distance(f.At, to)) next = PosPoint.Zero;
            if (next == PosPoint.Zero && PosPointUtil.Steps(f.At, to) > 3 && f.NextSearch <= Time)
            {
                f.NextSearch = Time + 4;
                if (_ground.FindInteractiveAStarPath(f.At, to) is { Count: > 1 } way) f.Way = way.GetRange(1, Math.Min(12, way.Count - 1));
            }
        }
        if (next == PosPoint.Zero)
        {
            Halt(f, 0.4f);
            return;
        }
        var pace = f.Pace;
        _taken.Remove(f.At);
        (f.From, f.At) = (f.At, next);
        _taken.Add(next);
        f.Busy = MathF.Max(f.Busy, -0.2f) + 1 / pace;
        f.Arrives = Time + 1 / pace;
        _changed.Add(f);
    }

    // ---- blows

    /// <summary>On whom a special would be used now.</summary>
    Fighter? AimOf(Fighter f, Release_SkillConfigVo art)
    {
        var range = Math.Max(1, art.maxDis);
        return art.eSkillTargetCamp == ESkillTargetCamp.Friend || art.eSkillTargetType == ESkillTargetType.HandleSelf ? f
            : Fighters.Where(o => o.Side != f.Side && Range(f, o) <= range).MinBy(o => (o.IsWall, Range(f, o)));
    }

    /// <summary>Uses a special if there is anybody to use it on. One that follows another waits until that is over.</summary>
    protected bool Use(Fighter f, Release_SkillConfigVo art)
    {
        if (AimOf(f, art) is not { } target) return false;
        f.ReadyAt[art.id] = Time + art.cd;
        if (_hits.Exists(h => h.By == f && h.Skill != f.Blow)) f.NextArts.Enqueue(art);
        else Strike(f, art, target);
        return true;
    }

    void Strike(Fighter f, Release_SkillConfigVo skill, Fighter target)
    {
        var helps = skill.eSkillTargetCamp == ESkillTargetCamp.Friend;
        var all = skill.eSkillType == ESkillType.NumRow
            ? Fighters.Where(o => o == target || o.Side != f.Side && !o.IsWall && Range(f, o) <= skill.maxDis)
                .OrderBy(o => o != target).ThenBy(o => Range(f, o)).Take(Volley).ToList()
            : Fighters.Where(o => o == target || o.Side == f.Side == helps && !o.IsWall && InArea(skill, f, target, o)).ToList();
        if (!helps && target.Side == f.Side) all.Remove(target); // struck around himself
        if (all.Count == 0) return;
        var record = new Release_SkillAttackMessageVo { attacker = f.Id, skillId = skill.id, attackId = ++_lastId };
        foreach (var struck in all) record.hurtList.Add(helps ? Relief(f, skill, struck) : Wound(f, skill, struck));
        foreach (var lifted in helps ? all : [f]) Buff(lifted, skill.startBuff);
        f.Arrives = 0;
        _changed.Add(f);
        _news.startAttackList.Add(record);
        _hits.Add(new(Time + Swing, f, skill, all, record));
        f.Busy = f.Blow == skill ? MathF.Max(skill.cd, 0.8f) : MathF.Max(f.Busy, 0) + 1.2f;
    }

    static Vector3 Place(PosPoint cell) => new(cell.x * CellSize, 0, cell.y * CellSize);

    static bool InArea(Release_SkillConfigVo skill, Fighter f, Fighter target, Fighter other)
    {
        float Size(int index) => index < skill.listAreaParm.Count ? skill.listAreaParm[index] : 0;
        var (from, to, at) = (Place(f.At), Place(target.At), Place(other.At));
        return skill.eSkillAreaType switch
        {
            ESkillAreaType.SelfCircle => SkillAreas.InCircle(at, from, Size(0)),
            ESkillAreaType.PositionCircle or ESkillAreaType.SurroundPositionCircle => SkillAreas.InCircle(at, to, Size(0)),
            ESkillAreaType.SelfFaceFan => SkillAreas.InFan(at, from, to - from, Size(0) * CellSize, Size(1)),
            _ => false,
        };
    }

    /// <summary>What those who look on make of a blow.</summary>
    protected virtual float Spirit(EGroupCamp striking, EGroupCamp struck) => 1;

    Release_SkillHurtMessageVo Wound(Fighter f, Release_SkillConfigVo skill, Fighter struck)
    {
        var kind = struck.IsWall ? EHurtType.normal : Random.Next(20) switch
        {
            0 => EHurtType.miss,
            1 or 2 => EHurtType.crit,
            3 => EHurtType.parry,
            _ => EHurtType.normal,
        };
        if (kind == EHurtType.normal && Befalls(struck.Drilled(Lesson.格挡概率增加))) kind = EHurtType.parry;
        var isSoldier = struck is { Owner: 0, Stands: false } && struck.Row.mon_type is not (StrongGuard or Chieftain);
        if (isSoldier && kind != EHurtType.miss && Befalls(f.Drilled(Lesson.击杀概率增加)))
            return new() { targetBid = struck.Id, damage = struck.Hp, hurtType = (int)EHurtType.kill, hurtNum = 1 };
        var force = f.Attack * (1 + f.Sum(EBuffType.AddAtk)) * (1 + f.Courage) * skill.rate * Random.Next(85, 116) / 100;
        if (!struck.IsWall) force = MathF.Max(force / 10, force - struck.Defence * (1 + struck.Sum(EBuffType.AddDefense)) / 2);
        else if (f.Row.job == Engines) force *= AgainstWalls;
        force *= Practice(f, skill, struck) * Spirit(f.Side, struck.Side) * MathF.Max(0, 1 - struck.Sum(EBuffType.Shield));
        force *= kind switch { EHurtType.miss => 0, EHurtType.crit => 2, EHurtType.parry => 0.5f, _ => 1 };
        return new() { targetBid = struck.Id, damage = (int)force, hurtType = (int)kind, hurtNum = 1 };
    }

    bool Befalls(float chance) => chance > 0 && Random.NextSingle() < chance;

    /// <summary>What both have learnt makes of a blow.</summary>
    static float Practice(Fighter f, Release_SkillConfigVo skill, Fighter struck)
    {
        var isPlain = skill == f.Blow;
        var more = f.Drilled(isPlain ? Lesson.普攻伤害 : Lesson.战术伤害) + struck switch
        {
            { IsWall: true } => f.Drilled(Lesson.攻城伤害加成),
            { Row.eArmyType: EArmyType.qibing } => f.Drilled(Lesson.攻击骑兵伤害),
            { Row.eArmyType: EArmyType.bubing } => f.Drilled(Lesson.攻击步兵伤害),
            _ => 0,
        };
        if (!isPlain) more += f.Drilled(Lesson.齐射伤害加成);
        var less = struck.Drilled(Lesson.伤害减免) + struck.Drilled(isPlain ? Lesson.普攻伤害减免 : Lesson.战术伤害减免);
        if (f.Row.eArmyType == EArmyType.gongbing) less += struck.Drilled(Lesson.弓兵伤害减免);
        return (1 + more) * (1 - less);
    }

    /// <summary>A friend's art lifts the spirits and closes some wounds.</summary>
    static Release_SkillHurtMessageVo Relief(Fighter f, Release_SkillConfigVo skill, Fighter helped) => new()
    {
        targetBid = helped.Id, damage = (int)Math.Min(helped.MaxHp - helped.Hp, f.Attack * skill.rate), hurtType = (int)EHurtType.recover, hurtNum = 1,
    };

    /// <summary>Blows that were struck a moment ago are felt.</summary>
    void Land()
    {
        foreach (var hit in _hits.Where(h => h.Due <= Time).ToArray())
        {
            _hits.Remove(hit);
            _news.endAttackList.Add(hit.Record);
            foreach (var (struck, hurt) in hit.On.Zip(hit.Record.hurtList))
            {
                if (struck.Hp <= 0) continue;
                if (hurt.hurtType == (int)EHurtType.recover) Heal(struck, hurt.damage);
                else Harm(struck, hit.By, hurt.damage);
                if (struck.Hp > 0 && !struck.IsWall && hurt.hurtType != (int)EHurtType.miss) Buff(struck, hit.Skill.hitBuff);
            }
        }
    }

    protected void Heal(Fighter f, int amount)
    {
        f.Hp = Math.Min(f.MaxHp, f.Hp + amount);
        _changed.Add(f);
    }

    protected void Harm(Fighter f, Fighter? by, int damage)
    {
        damage = Math.Clamp(damage, 0, f.Hp);
        f.Hp -= damage;
        _changed.Add(f);
        if (by != null) Hurt(f, by, damage);
        if (f.Hp == 0) Fall(f, by);
        else if (f.Refreshment > 0 && f.MaxHp - f.Hp >= f.Refreshment)
        {
            Heal(f, f.Refreshment);
            f.Refreshment = 0;
        }
    }

    /// <summary>Hurts without a blow: fire, poison, lightning.</summary>
    protected void Burn(Fighter f, int damage, Fighter? by = null)
    {
        _news.hurtList.Add(new() { targetBid = f.Id, damage = damage, hurtType = (int)EHurtType.bleed, hurtNum = 1 });
        Harm(f, by, damage);
    }

    // ---- lasting effects

    protected void Buff(Fighter f, string ids)
    {
        foreach (var id in Cells.Ints(ids)) Buff(f, id);
    }

    protected void Buff(Fighter f, int id)
    {
        if (Tables.Get<Release_BuffConfigVo>(id) is not { } row) return;
        f.Ailments.RemoveAll(a => a.Row.id == id);
        f.LostBuffs.Remove(id);
        if (!f.NewBuffs.Contains(id)) f.NewBuffs.Add(id); // also while it lasts: whoever uses a tactic twice sees it twice
        var longer = row.eBuffType == EBuffType.AddDefense ? f.Drill.GetValueOrDefault(Lesson.防卫时间) : 0;
        f.Ailments.Add(new(row, row.eBuffLifeType == EBuffLifeType.time ? Time + row.lifeTime + longer : float.MaxValue) { NextHurt = Time + 1 });
        _changed.Add(f);
    }

    void Suffer(Fighter f)
    {
        foreach (var ailment in f.Ailments.ToArray())
        {
            if (ailment.Until <= Time)
            {
                f.Ailments.Remove(ailment);
                f.LostBuffs.Add(ailment.Row.id);
                _changed.Add(f);
            }
            else if (ailment.NextHurt <= Time && !f.IsWall)
            {
                ailment.NextHurt = Time + 1;
                var amount = (int)(f.MaxHp * ailment.Row.rate);
                if (ailment.Row.eBuffType == EBuffType.Poisoning && f.Hp > 0) Burn(f, amount);
                else if (ailment.Row.eBuffType == EBuffType.Recover) Heal(f, amount);
            }
        }
    }
}
