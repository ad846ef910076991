using System.Numerics;

namespace Game.Fight;

/// <summary>The visible body of a skill: a movement, an effect, the moment of release and the end.</summary>
public abstract class AAction(Release_ActionConfigVo configVo, Creature owner)
{
    protected readonly Release_ActionConfigVo configVo = configVo;
    protected float curTime;

    /// <summary>The moment of release has come.</summary>
    public bool IsHand { get; protected set; }
    public bool IsFinish { get; protected set; } = true;

    public virtual bool CanActiveBreak() => false;

    public virtual void Execute()
    {
        (curTime, IsFinish) = (0, false);
        PlayAnimation();
        owner.PlayEffect(configVo.effectPath, configVo.eBindPoint);
    }

    protected void PlayAnimation() => owner.PlayAnimator(configVo.anim, configVo.fadeTime, Release_Const.DEFAULT_ANIMATOR_SPEED);

    public virtual void Update(float deltaTime) { }

    public virtual void Break()
    {
        if (IsFinish) return;
        (IsHand, IsFinish) = (false, true);
        owner.StopEffect(configVo.effectPath, configVo.eBindPoint);
    }
}

public sealed class DirectCastAction(Release_ActionConfigVo configVo, Creature owner) : AAction(configVo, owner)
{
    /// <summary>Release and end never share a frame.</summary>
    public override void Update(float deltaTime)
    {
        if (IsFinish) return;
        curTime += deltaTime;
        if (curTime >= configVo.handTime && !IsHand) IsHand = true;
        else if (curTime >= configVo.totalTime) Break();
    }
}

/// <summary>Plays one action, or nothing, and tells when it is over.</summary>
public sealed class ActionSequence(AAction? action)
{
    public bool IsFinished { get; private set; } = true;
    public bool IsHand => action is { IsHand: true };
    public bool CanActiveBreak() => action?.CanActiveBreak() ?? false;

    public void Execute()
    {
        IsFinished = action == null;
        action?.Execute();
    }

    public void Update(float deltaTime)
    {
        if (IsFinished) return;
        action!.Update(deltaTime);
        IsFinished = action.IsFinish;
    }

    public void Break()
    {
        if (IsFinished) return;
        action!.Break();
        IsFinished = true;
    }
}

/// <summary>A wish to go somewhere.</summary>
public sealed class BMoveVo
{
    public bool isPos;
    public Vector3 tarPosition;
    public int skillId;
    public Creature? cTar;
    public float stopDistance = Release_Const.purseMaxDis;

    public static BMoveVo GetMoveVo(Vector3 pos) => new() { isPos = true, tarPosition = pos };
    public static BMoveVo GetMoveVo(int skillId, Creature tar) => new() { skillId = skillId, cTar = tar };
}
