using System.Numerics;

namespace Game.Fight;

/// <summary>Marks the ground that it will strike.</summary>
public abstract class RegionSkill : BSkill
{
    readonly List<RegionEntity> regionList = [];

    protected void ShowWarning(Vector3 pos)
    {
        var region = new RegionEntity();
        region.Init(skillConfigVo.listAreaParm is [var size, ..] ? size : 1, skillConfigVo.eSkillAreaType, pos);
        region.Visible = true;
        regionList.Add(region);
    }

    protected void HideWarning()
    {
        foreach (var region in regionList)
        {
            region.Visible = false;
            region.Release();
        }
        regionList.Clear();
    }
}

/// <summary>Begins, goes on for a while, ends.</summary>
public sealed class ChannelSkill : RegionSkill
{
    ActionSequence actionSequenceSing = new(null), actionSequenceChannel = new(null), actionSequenceEnd = new(null);
    float timer;

    public override void Init()
    {
        actionSequenceSing = SkillFactory.Ins.CreateActionSequence(skillConfigVo, owner, 0);
        actionSequenceChannel = SkillFactory.Ins.CreateActionSequence(skillConfigVo, owner, 1);
        actionSequenceEnd = SkillFactory.Ins.CreateActionSequence(skillConfigVo, owner, 2);
    }

    bool CheckTargetNull() => at?.CreatureTarMust is not { IsAlive: true };

    public override void OnCast()
    {
        base.OnCast();
        owner.DoCast();
        (timer, state) = (0, SkillStateType.Sing);
        actionSequenceSing.Execute();
        if (skillConfigVo.eSkillAreaType != ESkillAreaType.SurroundPositionCircle) ShowWarning(owner.Position);
        else foreach (var place in SkillUtil.Ins.GetSurroundPosList(owner.tf!, skillConfigVo)) ShowWarning(place);
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        timer += deltaTime;
        switch (state)
        {
            case SkillStateType.Sing:
                actionSequenceSing.Update(deltaTime);
                if (!actionSequenceSing.IsFinished) break;
                (timer, state) = (0, SkillStateType.Channel);
                actionSequenceChannel.Execute();
                break;
            case SkillStateType.Channel:
                Step(actionSequenceChannel, deltaTime);
                if (!actionSequenceChannel.IsFinished) break;
                var goesOn = timer < skillConfigVo.duration && (!CheckTargetNull() || skillConfigVo.eSkillAreaType != ESkillAreaType.Single);
                if (goesOn) isHand = false;
                else state = SkillStateType.End;
                (goesOn ? actionSequenceChannel : actionSequenceEnd).Execute();
                break;
            case SkillStateType.End:
                actionSequenceEnd.Update(deltaTime);
                if (actionSequenceEnd.IsFinished) BreakCast(true);
                break;
        }
    }

    public override void BreakCast(bool isIdle)
    {
        base.BreakCast(isIdle);
        isHand = false;
        actionSequenceSing.Break();
        actionSequenceChannel.Break();
        actionSequenceEnd.Break();
        HideWarning();
    }
}

/// <summary>Several blows in a row.</summary>
public sealed class ComboSkill : BSkill
{
    List<ActionSequence> list = [];
    int actionIndex;

    ActionSequence? Current => actionIndex < list.Count ? list[actionIndex] : null;

    public override void Init() => list = SkillFactory.Ins.CreateActionSequenceList(skillConfigVo, owner);

    public override void OnCast()
    {
        base.OnCast();
        (state, actionIndex) = (SkillStateType.BAttack, 0);
        owner.DoCast();
        Current?.Execute();
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (state != SkillStateType.BAttack) return;
        if (Current is { } step)
        {
            Step(step, deltaTime);
            if (!step.IsFinished) return;
            actionIndex++;
        }
        if (Current is not { } next) BreakCast(true);
        else
        {
            isHand = false;
            next.Execute();
        }
    }

    public override void BreakCast(bool isIdle)
    {
        base.BreakCast(isIdle);
        isHand = false;
        Current?.Break();
    }

    public override bool CanActiveBreak() => Current?.CanActiveBreak() ?? false;
}

/// <summary>Dashes onto its target, up to three times.</summary>
public sealed class TeleportationToPosSkill : RegionSkill
{
    const float dashTimeMax = 1;
    const int dashCountMax = 3;

    ActionSequence actionSequenceCast = new(null), actionSequenceDash = new(null), actionSequenceDashEnd = new(null);
    float dashTime;
    int dashCount;
    Vector3 vecTar;

    public override void Init()
    {
        actionSequenceCast = SkillFactory.Ins.CreateActionSequence(skillConfigVo, owner, 0);
        actionSequenceDash = SkillFactory.Ins.CreateActionSequence(skillConfigVo, owner, 1);
        actionSequenceDashEnd = SkillFactory.Ins.CreateActionSequence(skillConfigVo, owner, 2);
    }

    public override void OnCast()
    {
        base.OnCast();
        state = SkillStateType.Sing;
        owner.DoCast();
        actionSequenceCast.Execute();
        dashCount = 0;
        AddSuperArmor();
    }

    public override void Update(float deltaTime)
    {
        base.Update(deltaTime);
        if (state == SkillStateType.Ready) return;
        if (owner.IsDead || at?.CreatureTarMust is not { IsAlive: true } target)
        {
            BreakCast(false);
            return;
        }
        switch (state)
        {
            case SkillStateType.Sing:
                actionSequenceCast.Update(deltaTime);
                if (!actionSequenceCast.IsFinished) break;
                (state, dashTime, vecTar) = (SkillStateType.Dash, 0, target.Position);
                actionSequenceDash.Execute();
                ShowWarning(vecTar);
                break;
            case SkillStateType.Dash:
                if ((dashTime += deltaTime) <= dashTimeMax) break;
                owner.Position = vecTar;
                OnArrive();
                break;
            case SkillStateType.BAttack:
                var released = isHand;
                Step(actionSequenceDashEnd, deltaTime);
                if (isHand && !released) dashCount++;
                if (!actionSequenceDashEnd.IsFinished) break;
                if (dashCount >= dashCountMax || !isHand) BreakCast(true);
                else
                {
                    (state, isHand) = (SkillStateType.Sing, false);
                    actionSequenceCast.Execute();
                }
                break;
        }
    }

    void OnArrive()
    {
        state = SkillStateType.BAttack;
        actionSequenceDash.Break();
        actionSequenceDashEnd.Execute();
        HideWarning();
    }

    public override void BreakCast(bool isIdle)
    {
        base.BreakCast(isIdle);
        isHand = false;
        actionSequenceCast.Break();
        actionSequenceDash.Break();
        actionSequenceDashEnd.Break();
        HideWarning();
        RemoveSuperArmor();
    }
}
