namespace Game.Fight;

/// <summary>A step of the playback that waits until it can be done.</summary>
public abstract class EntityCommand
{
    public virtual bool CanExecute() => Battlefield.Ins.v_Init;
    public virtual void Execute() { }
}

/// <summary>All waiting steps of the scene. Each is tried once a frame, in the order in which they came.</summary>
public sealed class CommandGroup
{
    readonly List<EntityCommand> listCommand = [], listNoExecute = [];

    public void PushCommand(EntityCommand cmd)
    {
        if (cmd.CanExecute()) cmd.Execute();
        else listCommand.Add(cmd);
    }

    public void ProcessCommand()
    {
        if (listCommand.Count == 0) return;
        for (var i = 0; i < listCommand.Count; i++) // one that is added meanwhile has its turn too
            if (listCommand[i].CanExecute()) listCommand[i].Execute();
            else listNoExecute.Add(listCommand[i]);
        listCommand.Clear();
        listCommand.AddRange(listNoExecute);
        listNoExecute.Clear();
    }

    public void Clear() => listCommand.Clear();
}

// ---- lists that are spread over frames ------------------------------------------------------------------------

/// <summary>
/// Works a list of the server off, so many records a frame, until it is done or the scene is left. A long one goes faster, so that it is
/// done before the next comes.
/// </summary>
public abstract class ListCommand<T>(List<T> list, int perFrame = 1) : EntityCommand
{
    const int Frames = 5;

    readonly int m_PerFrame = Math.Max(perFrame, (list.Count + Frames - 1) / Frames);
    int m_Index, m_Entry;

    public sealed override void Execute()
    {
        m_Entry = Battlefield.Ins.Entry;
        EnterFrameHelper.RegisterUpdate(Release);
    }

    void Release()
    {
        if (m_Entry != Battlefield.Ins.Entry || m_Index >= list.Count)
        {
            EnterFrameHelper.UnRegisterUpdate(Release);
            return;
        }
        for (var end = Math.Min(list.Count, m_Index + m_PerFrame); m_Index < end; m_Index++) Release(list[m_Index]);
    }

    protected abstract void Release(T record);

    protected static void Push(EntityCommand item) => Battlefield.Ins.v_GroupSyncSkill.PushCommand(item);
}

public sealed class SycnEnterCommand(List<Release_SpriteMessageVo> list) : ListCommand<Release_SpriteMessageVo>(list, 4)
{
    protected override void Release(Release_SpriteMessageVo record)
    {
        if (!Battlefield.Ins.IsCreatureExist(record.id)) Battlefield.Ins.RefreshCreature(record);
    }
}

public sealed class MoveGroupCommand(List<Release_SpriteMessageVo> list) : ListCommand<Release_SpriteMessageVo>(list)
{
    protected override void Release(Release_SpriteMessageVo record) => Push(new SycnMoveCommand(record));
}

public sealed class LeaveGroupCommand(List<Release_SpriteMessageVo> list) : ListCommand<Release_SpriteMessageVo>(list)
{
    protected override void Release(Release_SpriteMessageVo record) => Push(new SycnLeaveCommand(record));
}

public sealed class AttackStartGroupCommand(List<Release_SkillAttackMessageVo> list) : ListCommand<Release_SkillAttackMessageVo>(list)
{
    protected override void Release(Release_SkillAttackMessageVo record) => Push(new SycnSkillStartCommand(record));
}

public sealed class AttackEndGroupCommand(List<Release_SkillAttackMessageVo> list) : ListCommand<Release_SkillAttackMessageVo>(list)
{
    protected override void Release(Release_SkillAttackMessageVo record) => Push(new SycnSkillEndCommand(record));
}

public sealed class HurtGroupCommand(List<Release_SkillHurtMessageVo> list) : ListCommand<Release_SkillHurtMessageVo>(list)
{
    protected override void Release(Release_SkillHurtMessageVo record)
    {
        var hurtVo = SkillFactory.Ins.CreateHurtVo(record, true);
        hurtVo.GetCreatureTar?.CreateHud(hurtVo, null);
    }
}

// ---- single records -------------------------------------------------------------------------------------------

/// <summary>Waits for its unit, but not for ever.</summary>
public abstract class SycnSpriteCommand(Release_SpriteMessageVo vo) : EntityCommand
{
    const int Tries = 31;

    protected readonly Release_SpriteMessageVo vo = vo;
    protected Creature? c;
    int num;

    protected bool IsDispose { get; private set; }

    public override bool CanExecute()
    {
        if (++num >= Tries) return IsDispose = true;
        return (c = Battlefield.Ins.GetCreatureByUid(vo.id)) != null;
    }
}

public sealed class SycnMoveCommand(Release_SpriteMessageVo vo) : SycnSpriteCommand(vo)
{
    public override void Execute()
    {
        if (IsDispose || c == null || c is { IsDead: true } and not CityWall) return; // late news of the fallen
        var oldHp = c.Hp;
        c.SetHp(CreatureAttributeBound.Value, vo.hp);
        c.SyncBuff(vo.addBuffs, vo.removeBuffs);
        if (c is CityWall)
        {
            var screen = Screen<Release_BattleMediator>();
            if (BattleMgr.g_Ins.curCityWarType == ECityWarType.CountryWar) screen?.UpdateCountryWarWallHp(vo.eGroupCamp, oldHp, c.Hp);
            else screen?.UpdateWallHp(oldHp, c.Hp);
        }
        else if (vo.nextPoint == PosPoint.Zero)
        {
            c.SyncDestPoint(vo.curPoint);
            if (!c.IsCreatureStateType(CreatureStateType.cast)) c.DoIdle(); // a blow is struck to its end
        }
        else
        {
            c.SyncDestPoint(vo.nextPoint);
            c.speed = CalculateSpeed(vo.speed, vo.curPoint, vo.nextPoint);
            c.DoMove();
        }
    }

    /// <summary>World units a second from cells a second: a step to a neighbour takes as long in every direction.</summary>
    public static float CalculateSpeed(float pointSpeed, PosPoint curPoint, PosPoint desPoint)
    {
        var map = Release_MapManager.g_Ins;
        return System.Numerics.Vector3.Distance(map.ChangePointTo3D(curPoint), map.ChangePointTo3D(desPoint)) * pointSpeed;
    }
}

public sealed class SycnLeaveCommand(Release_SpriteMessageVo vo) : SycnSpriteCommand(vo)
{
    public override void Execute()
    {
        if (IsDispose)
        {
            Log.Info("BSycnLeaveCommand IsDispose !!!uId:" + vo.id);
            RefreshManager.g_Ins.Forbid(vo.id);
        }
        else if (vo.GetSpriteState == ESpriteState.retreat) c!.DoClear();
        else c!.DoDead();
    }
}

/// <summary>Waits a moment for its attacker.</summary>
public abstract class SycnSkillCommand : EntityCommand
{
    const int Tries = 6;

    protected readonly Attack at;
    protected Creature? attackerCreature;
    readonly long m_Attacker;
    int num;

    protected bool IsDispose { get; private set; }

    protected SycnSkillCommand(Release_SkillAttackMessageVo vo)
    {
        at = Battlefield.Ins.CreateAt(vo);
        at.lid = vo.attackId;
        m_Attacker = vo.attacker;
    }

    public override bool CanExecute()
    {
        if (++num >= Tries) return IsDispose = true;
        return (attackerCreature = Battlefield.Ins.GetCreatureByUid(m_Attacker)) != null;
    }
}

public sealed class SycnSkillStartCommand(Release_SkillAttackMessageVo vo) : SycnSkillCommand(vo)
{
    public override void Execute()
    {
        if (IsDispose || at.listHurtVo.Count == 0) return;
        attackerCreature!.StartSkillAt(at);
        if (at.CreatureTarMust is { } target) BattleMgr.g_Ins.FollowBlow(attackerCreature, target);
    }
}

public sealed class SycnSkillEndCommand(Release_SkillAttackMessageVo vo) : SycnSkillCommand(vo)
{
    public override void Execute()
    {
        if (!IsDispose) attackerCreature!.EndSkillAt(at);
    }
}

// ---- a unit's own queue ---------------------------------------------------------------------------------------

public sealed class SkillCommand(BSkill skill, Attack at) : EntityCommand
{
    public override bool CanExecute() => at.cFire is not { } unit || !unit.IsCreatureStateType(CreatureStateType.cast);

    public override void Execute()
    {
        if (at.cFire is not { IsAlive: true } unit) return;
        skill.at = at;
        SkillUtil.Ins.TurnToTarget(unit, at);
        unit.CastSkill(skill);
    }
}

/// <summary>The attacks that the server started and didn't end, and those that the unit still has to show, one after the other.</summary>
public sealed class SkillCommandGroup
{
    readonly Dictionary<long, Attack> dicId_Attack = [];
    readonly List<SkillCommand> listCommand = [];

    public void StartSkillAt(Attack at)
    {
        if (!dicId_Attack.TryAdd(at.lid, at)) Log.Error("StartSkillAt id has " + at.lid);
    }

    public void AddCommand(BSkill skill, Attack at) => listCommand.Add(new(skill, at));

    public void ProcessCommand()
    {
        for (var i = 0; i < listCommand.Count; i++)
        {
            if (!listCommand[i].CanExecute()) continue;
            var command = listCommand[i];
            listCommand.RemoveAt(i);
            command.Execute();
            return;
        }
    }

    /// <summary>What flies already shows the end record's numbers when it arrives.</summary>
    public void EndSkillAt(Attack at)
    {
        if (dicId_Attack.Remove(at.lid, out var started)) started.UpdateListHurtVo(at.listHurtVo);
    }

    public void Clear()
    {
        listCommand.Clear();
        dicId_Attack.Clear();
    }
}
