using System.Numerics;

namespace Game.Fight;

/// <summary>Flies from who strikes to who is struck, and shows there what the server has decided.</summary>
public abstract class AMissile : SceneEntity
{
    public const string FLY = "missile";
    const float SteepestAngle = 45;

    protected Release_MissileConfigVo cfg { get; private set; } = null!;
    protected Attack at { get; private set; } = null!;
    protected float life = 1, time, speed;
    bool v_InitCreate, v_InitFire, isHide;

    /// <summary>Its own wound of the attack, which may have more.</summary>
    public BHurtVo hurtVo { get; set; } = null!;

    protected Vector3 Attacker => at.cFire?.Position ?? default;

    // ---- from making to flying --------------------------------------------------------------------------------

    public void Init(Release_MissileConfigVo row)
    {
        cfg = row;
        if (row.effectFly == "")
        {
            if (this is not BLockDirectMissile) Ready(null); // nothing to see flying, but it arrives all the same
        }
        else FightCacheMgr.g_Ins.GetSkillEffect(row.effectFly, Ready);
    }

    void Ready(Node? effect)
    {
        v_InitCreate = true;
        tf = effect ?? new Node(FLY + cfg.id);
        if (isRemove)
        {
            Release();
            return;
        }
        UITool.AddChild(tf, Release_EffectManager.g_Ins.tfInstance);
        EffectEntity.Surround(tf, EBindPoint.center);
        if (v_InitFire) DoFire();
    }

    public void Fire(Attack at, float life)
    {
        (this.at, this.life, time, v_InitFire) = (at, life, 0, true);
        if (v_InitCreate) DoFire();
    }

    void DoFire()
    {
        Start();
        if (tf) UITool.ShowFightEffect(tf!);
    }

    protected virtual void Start()
    {
        if (at.cFire is not { } attacker) return;
        Position = attacker.GetAtkPositionBind(cfg.eStartBindPoint, at.CreatureTarMust?.Position ?? attacker.Position);
        Rotation = attacker.Rotation;
        speed = cfg.acceleration;
    }

    public sealed override void Update(float deltaTime)
    {
        if (isRemove || !v_InitFire || !v_InitCreate && this is not BLockDirectMissile) return;
        time += deltaTime;
        if (time > life && this is not BLockDirectMissile) isRemove = true;
        else Fly(deltaTime);
    }

    protected abstract void Fly(float deltaTime);

    protected void Hide()
    {
        if (isHide) return;
        isHide = true;
        if (tf) tf!.SetActive(false);
    }

    public override void Release()
    {
        if (tf && cfg.effectFly != "") FightCacheMgr.g_Ins.SetSkillEffect(cfg.effectFly, tf!);
        else tf?.Destroy();
        tf = null;
    }

    // ---- ways -------------------------------------------------------------------------------------------------

    protected Vector3 HitPosition(Creature? target) => target?.GetHitPositionBind(cfg.eTargetBindPoint, Attacker) ?? default;

    /// <summary>Straight on; true once it is there.</summary>
    protected bool MoveStraight(Vector3 to, float deltaTime)
    {
        Position = Game3dUtil.MoveTowards(Position, to, speed * deltaTime);
        if (Vector3.DistanceSquared(to, Position) > 1e-10f) Rotation = Game3dUtil.LookAlong(to - Position);
        return Game3dUtil.IsArrive(Position, to);
    }

    /// <summary>Nose up at first, down at the end; true once it is there.</summary>
    protected bool MoveInArc(Vector3 to, float startDistance, float deltaTime)
    {
        var left = Vector3.Distance(Position, to);
        if (left >= 0.01f)
        {
            var rise = startDistance > 0 ? SteepestAngle * MathF.Min(1, left / startDistance) : 0;
            Rotation = Game3dUtil.LookAlong(to - Position) * Angles.ToRotation(new(-rise, 0, 0));
            Position += Game3dUtil.Forward(Rotation) * MathF.Min(left, speed * deltaTime);
        }
        return Game3dUtil.IsArrive(Position, to);
    }

    // ---- there ------------------------------------------------------------------------------------------------

    protected void HandleHurtVo(BHurtVo vo) => vo.GetCreatureTar?.CreateHud(vo, at.cFire);

    protected void BlastByHurtVo(BHurtVo vo)
    {
        if (vo.GetCreatureTar is { } target)
            Release_EffectManager.g_Ins.PlayWorldEffectPos(cfg.effectBlast, HitPosition(target), cfg.effectBlastTime, Attacker);
    }

    protected void Blast()
    {
        SoundManager.g_Ins.sePlayer.PlaySE(cfg.se_blast);
        if (at.listHurtVo is [var first, ..]) BlastByHurtVo(first);
    }

    protected void BlastAll() => at.listHurtVo.ForEach(BlastByHurtVo);
    protected void DoHurt() => at.listHurtVo.ForEach(HandleHurtVo);
}

/// <summary>Doesn't fly: after a moment it is simply felt.</summary>
public sealed class BLockDirectMissile : AMissile
{
    protected override void Start()
    {
        if (hurtVo.GetCreatureTar is { } target)
        {
            Position = HitPosition(target);
            Rotation = Game3dUtil.LookAlong(Attacker - Position); // what falls there comes from his side
        }
        else Log.Info($"非致命错误:BLockDirectMissile Start target null ; uid:{hurtVo.targetUid}撤退时或者被踢出战场时弹出可忽略");
    }

    protected override void Fly(float deltaTime)
    {
        if (time <= cfg.handTime) return;
        BlastByHurtVo(hurtVo); // the others are struck by missiles of their own
        HandleHurtVo(hurtVo);
        isRemove = true;
    }
}

public sealed class SingleLockLineMissile : AMissile
{
    protected override void Start()
    {
        base.Start();
        life = 3;
    }

    protected override void Fly(float deltaTime)
    {
        if (!MoveStraight(at.IsAimed ? HitPosition(at.CreatureTarMust) : default, deltaTime)) return;
        Blast();
        DoHurt();
        isRemove = true;
    }
}

public sealed class SingleLockLineSwitchMissile : AMissile
{
    protected override void Start()
    {
        base.Start();
        (life, speed) = (8, 5);
    }

    protected override void Fly(float deltaTime)
    {
        if (!MoveStraight(HitPosition(at.listHurtVo[0].GetCreatureTar), deltaTime)) return;
        BlastAll();
        DoHurt();
        isRemove = true;
    }
}

/// <summary>Sweeps on along its way and wounds one after the other.</summary>
public sealed class AoeLineMissile : AMissile
{
    const float c_Interval = 0.3f;
    int m_index;

    protected override void Start()
    {
        base.Start();
        (life, m_index) = (1.5f, 0);
    }

    protected override void Fly(float deltaTime)
    {
        Position += Game3dUtil.Forward(Rotation) * speed * deltaTime;
        if (time < c_Interval || m_index >= at.listHurtVo.Count) return;
        var hurt = at.listHurtVo[m_index++];
        BlastByHurtVo(hurt);
        HandleHurtVo(hurt);
    }
}

public sealed class SingleLockParabolaMissile : AMissile
{
    float startDistance, MaxTime;

    Vector3 Target => at.IsAimed ? HitPosition(at.CreatureTarMust) : default;

    protected override void Start()
    {
        base.Start();
        startDistance = Target is var to && to == default ? 0 : Vector3.Distance(Position, to);
        MaxTime = startDistance / speed + 0.2f;
    }

    protected override void Fly(float deltaTime)
    {
        if (!MoveInArc(Target, startDistance, deltaTime)) return;
        Hide();
        if (time <= MaxTime) return;
        BlastByHurtVo(hurtVo);
        HandleHurtVo(hurtVo);
        isRemove = true;
    }
}

/// <summary>Takes as long whatever the way, so that a volley lands together.</summary>
public sealed class SingleLockParabolaTimeMissile : AMissile
{
    const float MaxTime = 1.2f;
    float startDistance;

    Vector3 From => at.cFire?.GetAtkPositionBind(cfg.eStartBindPoint, hurtVo.GetCreatureTar?.Position ?? default) ?? default;

    Vector3 Target => at.IsAimed && hurtVo.GetCreatureTar is { } target ? target.GetHitPositionBind(cfg.eTargetBindPoint, From) : default;

    protected override void Start()
    {
        if (hurtVo.GetCreatureTar == null)
        {
            isRemove = true;
            return;
        }
        Position = From;
        Rotation = Game3dUtil.LookAlong(Target - Position);
        startDistance = Vector3.Distance(Position, Target);
        speed = startDistance * MaxTime;
    }

    protected override void Fly(float deltaTime)
    {
        if (time > MaxTime) speed++;
        if (!MoveInArc(Target, startDistance, deltaTime)) return;
        Hide();
        if (time <= MaxTime) return;
        HandleHurtVo(hurtVo);
        isRemove = true;
    }
}
