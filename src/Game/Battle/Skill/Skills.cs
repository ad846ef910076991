namespace Game.Fight;

public enum SkillStateType { Ready, Sing, Dash, BAttack, Channel, End, Dead }

/// <summary>What a unit plays when the server says that it attacked.</summary>
public abstract class BSkill
{
    public Attack? at;
    public Release_SkillConfigVo skillConfigVo { get; private set; } = null!;
    public Creature owner { get; private set; } = null!;
    public SkillStateType state;
    protected bool isHand;
    float leftCD;

    public void InitSkill(int skillId, Creature owner)
    {
        this.owner = owner;
        skillConfigVo = Row<Release_SkillConfigVo>(skillId)!;
        Init();
    }

    public virtual void Init() { }

    public virtual void OnCast() => owner.Sound(skillConfigVo.effectSound, skillConfigVo.IsCommonSkill);

    public virtual void Update(float deltaTime)
    {
        if (leftCD > 0) leftCD = MathF.Max(0, leftCD - deltaTime);
    }

    public virtual void BreakCast(bool isIdle)
    {
        state = SkillStateType.Ready;
        if (!owner.skillGroup.IsCurrent(this)) return; // he walked off before it was over, and strikes another blow by now
        owner.skillGroup.isCasting = false;
        if (!isIdle)
        {
            owner.DoIdleNoAnim();
            return;
        }
        owner.skillGroup.ClearSkillCur();
        if (owner.IsCreatureStateType(CreatureStateType.cast)) owner.DoIdle(); // who has been told to walk meanwhile goes on
    }

    public virtual bool CanActiveBreak() => false;

    /// <summary>One missile for each who is hurt.</summary>
    public virtual void Fire() => Fire(static (_, all) => all);

    protected void Fire(Func<BHurtVo, Attack, Attack> attackOf)
    {
        if (at == null || Row<Release_MissileConfigVo>(skillConfigVo.missileId) is not { } row) return;
        foreach (var hurt in at.listHurtVo)
        {
            var missile = SkillFactory.Ins.CreateMissile(row);
            missile.hurtVo = hurt;
            missile.Fire(attackOf(hurt, at), row.life);
        }
    }

    /// <summary>Plays a step of the skill on, and fires when its moment has come.</summary>
    protected void Step(ActionSequence sequence, float deltaTime)
    {
        sequence.Update(deltaTime);
        if (!sequence.IsHand || isHand) return;
        isHand = true;
        Fire();
    }

    public void ResetCD() => leftCD = 0;
    public void SetCD(float seconds) => leftCD = seconds;
    public bool IsInCD => leftCD > 0;
    public void ChangeSkillState(SkillStateType next) => state = next;

    protected void AddSuperArmor() => owner.buffGroup.AddBuff(null, SkillUtil.Buff_SuperArmor);
    protected void RemoveSuperArmor() => owner.buffGroup.RemoveBuff(SkillUtil.Buff_SuperArmor);
}

/// <summary>One movement with one release.</summary>
public class DirectCastSkill : BSkill
{
    ActionSequence actionSequence = new(null);

    public override void Init() => actionSequence = SkillFactory.Ins.CreateActionSequence(skillConfigVo, owner, 0);

    public override void OnCast()
    {
        base.OnCast();
        actionSequence.Break();
        (state, isHand) = (SkillStateType.BAttack, false);
        owner.DoCast();
        actionSequence.Execute();
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (state != SkillStateType.BAttack) return;
        Step(actionSequence, deltaTime);
        if (actionSequence.IsFinished) BreakCast(true);
    }

    public override void BreakCast(bool isIdle)
    {
        base.BreakCast(isIdle);
        isHand = false;
        actionSequence.Break();
    }

    public override bool CanActiveBreak() => actionSequence.CanActiveBreak();
}

/// <summary>Each missile is an attack of its own.</summary>
public sealed class NumRowSkill : DirectCastSkill
{
    public override void Fire() =>
        Fire(static (hurt, all) => new() { cFire = all.cFire, skillConfigVo = all.skillConfigVo, lid = all.lid, listHurtVo = { hurt } });
}

public sealed class PassiveSkill : BSkill
{
    public override void Init() => owner.buffGroup.AddBuff(null, skillConfigVo.buff);
}

/// <summary>A unit's skills.</summary>
public sealed class SkillGroup(Creature owner)
{
    readonly Dictionary<int, BSkill> dicId_Skill = [];
    BSkill? skillCur;
    public bool isCasting;

    public void AddSkill(List<int> skillIds)
    {
        foreach (var id in skillIds) AddSkill(id);
    }

    public void AddSkill(int skillId)
    {
        if (SkillFactory.Ins.CreateSkill(skillId, owner) is { } skill && !dicId_Skill.TryAdd(skillId, skill)) Log.Error("AddSkill 重复 id. id = " + skillId);
    }

    public BSkill? GetSkill(int skillId) => dicId_Skill.GetValueOrDefault(skillId);

    public void Update(float deltaTime)
    {
        foreach (var skill in dicId_Skill.Values) skill.Update(deltaTime);
    }

    public void OnCast(BSkill skill)
    {
        (skillCur, isCasting) = (skill, true);
        skill.OnCast();
    }

    public void BreakCur(bool isDoIdle) => skillCur?.BreakCast(isDoIdle);
    public void ClearSkillCur() => skillCur = null;
    public bool IsCurrent(BSkill skill) => skillCur == skill;

    public void DeadState()
    {
        if (skillCur != null) skillCur.state = SkillStateType.Dead;
    }

    public void ResetAllCD() { }
}

public sealed class SkillFactory
{
    public static readonly SkillFactory Ins = new();

    public BSkill? CreateSkill(int skillId, Creature owner)
    {
        if (Row<Release_SkillConfigVo>(skillId) is not { } row)
        {
            Log.Info("Failed to find config info for skill id " + skillId);
            return null;
        }
        BSkill? skill = row.eSkillType switch
        {
            ESkillType.NumRow => new NumRowSkill(),
            ESkillType.Passive => new PassiveSkill(),
            ESkillType.Active => new DirectCastSkill(),
            _ => null,
        };
        if (skill == null) Log.Error("error eSkillType " + skillId);
        skill?.InitSkill(skillId, owner);
        return skill;
    }

    public AAction CreateAction(Release_ActionConfigVo row, Creature owner) => new DirectCastAction(row, owner);

    public ActionSequence CreateActionSequence(Release_SkillConfigVo skillRow, Creature owner, int actionIndex)
    {
        if (actionIndex >= skillRow.listAction.Count) return new(null);
        if (Row<Release_ActionConfigVo>(skillRow.listAction[actionIndex]) is { } row) return new(CreateAction(row, owner));
        Log.Error($"BActionConfigVo null skillConfigVo.id:{skillRow.id} BCreature:{owner}");
        return new(null);
    }

    public List<ActionSequence> CreateActionSequenceList(Release_SkillConfigVo skillRow, Creature owner) =>
        [.. skillRow.listAction.Select(Row<Release_ActionConfigVo>).OfType<Release_ActionConfigVo>()
            .Select(row => new ActionSequence(CreateAction(row, owner)))];

    public BHurtVo CreateHurtVo(Release_SkillHurtMessageVo record, bool isDirectHurt) => new()
    {
        targetUid = record.targetBid, damage = record.damage, eHurtType = (EHurtType)record.hurtType, hurtNum = record.hurtNum, isDirectHurt = isDirectHurt,
    };

    public AMissile CreateMissile(Release_MissileConfigVo row)
    {
        AMissile missile = row.eMissileNavType switch
        {
            EMissileNavType.SingleLockParabola => new SingleLockParabolaMissile(),
            EMissileNavType.SingleLockLine => new SingleLockLineMissile(),
            EMissileNavType.AoeLine => new AoeLineMissile(),
            EMissileNavType.SingleLockLineSwitch => new SingleLockLineSwitchMissile(),
            EMissileNavType.SingleLockParabolaTime => new SingleLockParabolaTimeMissile(),
            _ => new BLockDirectMissile(),
        };
        missile.Init(row);
        Battlefield.Ins.AddEntity(missile);
        return missile;
    }
}
