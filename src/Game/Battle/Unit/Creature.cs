using System.Numerics;

namespace Game.Fight;

/// <summary>Where a unit stands on the grid and where it is going.</summary>
public sealed class CreatureNavInfo : Component
{
    public PosPoint currentPoint, realNextPoint, wantNextPoint, destPoint;
    public int recursionCount;
    public List<PosPoint> path = [];
    public float speed = 3;

    public void Clear()
    {
        realNextPoint = wantNextPoint = PosPoint.Zero;
        path = [];
    }

    public bool IsDestChange => path is not [.., var last] || last != destPoint;

    /// <summary>The cell that follows the current one on the way; (0, 0) when there is none.</summary>
    public PosPoint GetCurrentNextPoint
    {
        get
        {
            for (var i = 0; i < path.Count - 1; i++) if (path[i] == currentPoint) return path[i + 1];
            return PosPoint.Zero;
        }
    }
}

/// <summary>
/// A unit. The server fights; the unit shows it: it walks to the cell it is told, strikes the blows that were struck, and dies when it is
/// said to be dead.
/// </summary>
public abstract partial class Creature : AnimationEntity
{
    const float RunSpeed = 0.55f;
    const int AlienFirst = 51200000, AlienLast = 51299999;

    public long roleId;
    public EGroupCamp eGroupCamp;
    public EBattleCamp eBattleCamp;
    public ENationCamp eNationCamp;
    public Release_ComponentCreatureSpriteView? creatureSpriteView;
    public int location;
    public CreatureConfigVo? creatureConfigVo { get; private set; }
    public readonly AttributeGroup attributeGroup = new();
    public readonly BuffGroup buffGroup;
    public readonly SkillGroup skillGroup;
    public readonly SkillCommandGroup skillCommandGroup = new();
    public readonly CreatureInfo creatureInfo = new();
    public CreatureNavInfo navInfo = null!;
    public PosPoint bornPoint;
    /// <summary>World units a second.</summary>
    public float speed;
    public int spriteID;

    readonly BFSM fsm = new();
    Node? m_FlagGo, m_ShadowGo;
    string m_FlagName = "";
    Vector3 vecDestPos;

    protected bool v_InitCreate { get; private set; }

    protected Creature() => (buffGroup, skillGroup) = (new(this), new(this));

    public static bool IsAlien(CreatureConfigVo? row) => row?.id is >= AlienFirst and <= AlienLast;

    public virtual void Init(CreatureConfigVo cfgVo, Node go)
    {
        creatureConfigVo = cfgVo;
        v_InitCreate = true;
        go.Name = $"{cfgVo.id}:{cfgVo.nameChinese}:{uId}";
        navInfo = go.GetOrAddComponent<CreatureNavInfo>();
        (navInfo.currentPoint, navInfo.destPoint) = (PosPoint.Zero, PosPoint.Zero);
        navInfo.Clear();
        // A model that served before has its centre already.
        var center = go.Find("bind_center") ?? new Node("bind_center", go);
        center.LocalPosition = new(0, cfgVo.bodyHeight * 0.5f, 0);
        InitAnim(go);
        InitSkill();
        DoIdle();
        if (eBattleCamp == EBattleCamp.monster_guard) PlayBuffEffect(30274);
        if (IsAlien(cfgVo)) PlayBuffEffect(cfgVo.job switch { 1 => 30604, 2 => 30605, 3 => 30603, _ => 0 });
    }

    void PlayBuffEffect(int id)
    {
        if (id != 0 && Row<Release_BuffConfigVo>(id) is { } row) PlayEffect(row.effectPath, row.eBindPoint);
    }

    protected virtual void InitSkill() => skillGroup.AddSkill(creatureConfigVo!.listSkill);

    // ---- health -----------------------------------------------------------------------------------------------

    public int Hp => attributeGroup.GetAttribute(CreatureAttributeType.HEALTH);
    public int MaxHp => attributeGroup.GetBoundAttribute(CreatureAttributeType.HEALTH)?.Max ?? 0;

    public void InitAttribute(int curHp, int maxHp)
    {
        attributeGroup.AddAttribute(CreatureAttributeType.HEALTH);
        SetHp(CreatureAttributeBound.Max, maxHp);
        SetHp(CreatureAttributeBound.Value, curHp);
    }

    public void SetHp(CreatureAttributeBound type, int hp) => SetAttribute(CreatureAttributeType.HEALTH, type, hp);

    public void SetAttribute(CreatureAttributeType attrType, CreatureAttributeBound boundType, int value)
    {
        if (attributeGroup.GetBoundAttribute(attrType) is not { } own) return;
        if (boundType == CreatureAttributeBound.Value) own.Attribute = value;
        else if (boundType == CreatureAttributeBound.Max) own.Max = value;
        else own.Min = value;
    }

    public virtual bool IsDead => v_InitCreate && (isRemove || Hp == 0);
    public bool IsAlive => !IsDead;

    // ---- what it does -----------------------------------------------------------------------------------------

    public bool IsCreatureStateType(CreatureStateType type) => fsm.IsCreatureStateType(type);
    public void ChangeFSM(CreatureStateType type) => fsm.ChangeState(type);
    public bool CanMove => IsCreatureStateType(CreatureStateType.idle) || IsCreatureStateType(CreatureStateType.move);
    public bool StartMove => CanMove;

    public virtual void DoIdle()
    {
        if (IsCreatureStateType(CreatureStateType.idle)) return;
        PlayAnimatorFade(EAnimationName.Idle);
        ChangeFSM(CreatureStateType.idle);
    }

    public void DoIdleNoAnim() => ChangeFSM(CreatureStateType.idle);

    public void DoMove()
    {
        if (IsCreatureStateType(CreatureStateType.move)) return;
        PlayAnimatorFade(EAnimationName.Run, RunSpeed);
        ChangeFSM(CreatureStateType.move);
    }

    public virtual void DoCast() => ChangeFSM(CreatureStateType.cast);
    public void DoStun() => DoRepulse(Vector3.Zero);

    public virtual void DoRepulse(Vector3 dir)
    {
        if (IsCreatureStateType(CreatureStateType.stun)) return;
        skillCommandGroup.Clear();
        skillGroup.BreakCur(false);
    }

    public virtual void DoRelive()
    {
        DoIdle();
        buffGroup.SetEnable(true);
    }

    /// <summary>The last stun has worn off.</summary>
    public void DoCanMoveAndSkillSim()
    {
        if (IsCreatureStateType(CreatureStateType.stun)) DoIdle();
    }

    public virtual void CreateHud(BHurtVo hurtVo, Creature? creatureFire) => creatureInfo.EnqueueHud(hurtVo, creatureFire);

    // ---- skills -----------------------------------------------------------------------------------------------

    public void StartSkillAt(Attack at)
    {
        if (IsDead) return;
        skillCommandGroup.StartSkillAt(at);
        if (skillGroup.GetSkill(at.skillConfigVo?.id ?? 0) is { } skill) AddCommandSkill(skill, at);
        else Log.Error($"StartSkillAt skill {at.skillConfigVo?.id} c:{creatureConfigVo?.id} {creatureConfigVo?.nameChinese}");
    }

    public void EndSkillAt(Attack at) => skillCommandGroup.EndSkillAt(at);
    public void CastSkill(BSkill skill) => skillGroup.OnCast(skill);

    public void AddCommandSkill(BSkill skill, Attack at)
    {
        at.cFire = this;
        skillCommandGroup.AddCommand(skill, at);
    }

    /// <summary>
    /// The blows of a crowd are the ground that orders and tactics are heard on: softer, and never in place of another sound. Nobody hears what happens
    /// outside the picture, and below a window all of it is far away.
    /// </summary>
    public void Sound(string effect, bool common)
    {
        if (effect == "" || !MediatorMgr.g_Ins.isBattleMediator || !CameraMgr.g_Ins.Sees(Position)) return;
        var volume = (common ? 0.7f : 1) * (MediatorMgr.g_Ins.Top() is Release_BattleMediator ? 1 : 0.4f);
        SoundManager.g_Ins.sePlayer.PlayAmong(effect, volume, common ? 2 : 1);
    }

    // ---- places -----------------------------------------------------------------------------------------------

    public virtual Vector3 GetHitPosition(Vector3 pos) => Position;
    public virtual Vector3 GetAtkPosition(Vector3 pos) => Position;
    public virtual Vector3 GetAtkPositionBind(EBindPoint bp, Vector3 pos) => GetPositionBind(bp);
    public virtual Vector3 GetHitPositionBind(EBindPoint bp, Vector3 pos) => GetPositionBind(bp);
    public Vector3 GetPositionBind(EBindPoint bp) => GetBindPointTransform(bp) is { Alive: true } node ? node.Position : default;

    public void SetCurPoint(PosPoint point) => navInfo.currentPoint = point;
    public void SyncDestPoint(PosPoint pos) => vecDestPos = Release_MapManager.g_Ins.ChangePointTo3D(pos);

    public void StopNavigation()
    {
        Position = Release_MapManager.g_Ins.ChangePointTo3D(navInfo.currentPoint);
        navInfo.Clear();
    }

    // ---- frame ------------------------------------------------------------------------------------------------

    public override void Update(float deltaTime)
    {
        if (!v_InitCreate) return;
        base.Update(deltaTime);
        skillGroup.Update(deltaTime);
        creatureInfo.Update(deltaTime);
        skillCommandGroup.ProcessCommand();
        CheckMoveUpdateSync(deltaTime);
        ShowOnSmallMap();
    }

    public void CheckMoveUpdateSync(float deltaTime)
    {
        if (!IsDead) UpdateCheckMove(deltaTime);
    }

    public void UpdateCheckMove(float deltaTime)
    {
        if (vecDestPos.LengthSquared() < 1e-10f || Vector3.Distance(vecDestPos, Position) <= ANavigationUtil.MOVE_STOP_DISTANCE) return;
        var at = Position = Game3dUtil.MoveTowards(Position, vecDestPos, speed * deltaTime);
        if (IsCreatureStateType(CreatureStateType.move)) ANavigationUtil.TurnTo(this, vecDestPos - at);
        navInfo.currentPoint = Release_MapManager.g_Ins.Change3DToPoint(at);
        navInfo.destPoint = Release_MapManager.g_Ins.Change3DToPoint(vecDestPos);
    }

    void ShowOnSmallMap()
    {
        if (creatureSpriteView?.go is not { Alive: true } marker) return;
        var at = Release_MapManager.g_Ins.Change3DTo2D(Position) * Release_MapManager.g_Ins.smallMapScale;
        marker.LocalPosition = new(at.X, -at.Y, 0);
        creatureSpriteView.sp_creature_sprite.SetActive(true);
    }

    // ---- the end ----------------------------------------------------------------------------------------------

    public void SetFlag(string name, Node flag)
    {
        GiveBackFlag();
        (m_FlagName, m_FlagGo) = (name, flag);
    }

    public void SetShadow(Node shadow)
    {
        m_ShadowGo?.Destroy();
        m_ShadowGo = shadow;
    }

    void GiveBackFlag()
    {
        if (m_FlagGo) FightCacheMgr.g_Ins.SetFlag(m_FlagName, m_FlagGo!);
        m_FlagGo = null;
    }

    public virtual void DoDead()
    {
        if (IsCreatureStateType(CreatureStateType.dead)) return;
        skillGroup.BreakCur(false); // or he would rise when the blow is over
        buffGroup.Release();
        effectGroup.Release();
        skillCommandGroup.Clear();
        SetHp(CreatureAttributeBound.Value, 0); // it neither walks nor strikes from now on
        PlayAnimatorFade(EAnimationName.Death);
        PlayEffect(creatureConfigVo!.dead_effect, EBindPoint.center);
        Battlefield.Ins.After(Release_Const.DeadAnimatorTime, DoClear);
        LoseDecoration();
    }

    void LoseDecoration()
    {
        GiveBackFlag();
        m_ShadowGo?.Destroy();
        m_ShadowGo = null;
    }

    /// <summary>Takes it off the field: at once when it retreats, some seconds after its death.</summary>
    public virtual void DoClear()
    {
        skillGroup.BreakCur(false);
        skillGroup.DeadState();
        skillGroup.ResetAllCD();
        buffGroup.SetEnable(false);
        effectGroup.Release();
        skillCommandGroup.Clear();
        ChangeFSM(CreatureStateType.dead);
        LoseDecoration();
        if (creatureSpriteView != null) HubMgr.g_Ins.SetRedView(creatureSpriteView);
        creatureSpriteView = null;
        creatureInfo.Clear();
        if (IsTower(creatureConfigVo?.mon_type ?? 0)) BattleFlagMgr.g_Ins.ShowSpeBase(location, true);
    }

    public override void ForceRemove()
    {
        DoClear();
        Release();
    }

    public override string ToString() => GetType().Name;
}
