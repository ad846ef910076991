using System.Numerics;

namespace Game.Fight;

/// <summary>Anything that the battlefield steps and removes.</summary>
public abstract class SceneEntity
{
    public long uId;
    /// <summary>The entity is done; the next step lets it go.</summary>
    public bool isRemove;
    public Node? tf;
    public int mon_type;

    public bool IsRemove => isRemove;
    public virtual Node? Transform => tf;

    public virtual Vector3 Position
    {
        get => tf ? tf!.Position : default;
        set { if (tf) tf!.Position = value; }
    }

    /// <summary>Towers keep the pose in which they were built.</summary>
    public Quaternion Rotation
    {
        get => tf ? tf!.Rotation : Quaternion.Identity;
        set { if (tf && !IsTower(mon_type)) tf!.Rotation = value; }
    }

    public bool Visible { set { if (tf && tf!.ActiveInHierarchy != value) tf.SetActive(value); } }

    public static bool IsTower(int mon_type) => mon_type is 11 or 17;

    public abstract void Update(float deltaTime);
    public virtual void ForceRemove() => Release();
    public virtual void Release() => tf?.Destroy();
}

public enum EAnimationName
{
    Idle, Death,
    Attack01, Attack02, Attack03, Attack04, Attack05, Attack06,
    Run,
    Skill01, Skill02, Skill03, Skill04,
    Stun, Repulse, Hit,
}

/// <summary>An entity with a figure that moves, and places on it for effects.</summary>
public abstract class AnimationEntity : SceneEntity
{
    public const string Body = "Body";
    const float Fade = 0.2f;

    readonly Dictionary<string, SubAnimationModel> dicName_SubModel = [];
    protected EffectGroup effectGroup { get; private set; }

    protected AnimationEntity() => effectGroup = new(this);

    public virtual void InitAnim(Node go)
    {
        tf = go;
        dicName_SubModel.Clear();
        effectGroup = new(this);
        AddSubModelOld(Body, go);
    }

    public void AddSubModelOld(string name, Node t) => dicName_SubModel.Add(name, new(t));

    public Node? GetBindPointTransform(EBindPoint bp)
    {
        if (bp == EBindPoint.zero) return tf;
        Node? found = null;
        foreach (var model in dicName_SubModel.Values)
            if ((found = model.GetBindPointTransform(bp)) is { ActiveInHierarchy: true }) return found;
        return found ?? tf;
    }

    public override void Update(float deltaTime)
    {
        foreach (var model in dicName_SubModel.Values) model.Update();
    }

    public void PlayAnimator(string animation, float fadeTime, float speed)
    {
        if (animation == "") return;
        foreach (var model in dicName_SubModel.Values) model.PlayAnimator(animation, fadeTime, speed);
    }

    public void PlayAnimatorFade(EAnimationName name, float speed = Release_Const.DEFAULT_ANIMATOR_SPEED) => PlayAnimator(name.ToString(), Fade, speed);

    public void PlayEffect(string path, EBindPoint bp)
    {
        if (path != "") effectGroup.AddEffect(path, bp);
    }

    public void StopEffect(string path, EBindPoint bp)
    {
        if (path != "") effectGroup.RemoveEffect(path, bp);
    }
}

/// <summary>
/// One figure of an entity. What it is to play is only noted; it begins with the next step in which the figure is shown, so of several
/// wishes the last counts and one for what plays already changes nothing but the speed.
/// </summary>
public sealed class SubAnimationModel
{
    readonly Puppet? animator;
    readonly Dictionary<EBindPoint, Node> dicEBindPoint_Transform = [];
    string lastAnimation = "", nextAnimation = "";
    float fadeTime;

    public SubAnimationModel(Node t)
    {
        animator = t.GetComponent<Puppet>();
        animator?.Play(nameof(EAnimationName.Idle)); // it may have fallen with the last who wore it
        SetSpeed(Release_Const.DEFAULT_ANIMATOR_SPEED);
        foreach (var (point, name) in Release_ConfigManager.g_Ins.GetBindPointMap())
            if (UITool.FindInChildByName(t, name) is { } node) dicEBindPoint_Transform[point] = node;
    }

    // The figures are made for the speed that nearly everything is played with.
    void SetSpeed(float speed)
    {
        if (animator != null) animator.Speed = speed / Release_Const.DEFAULT_ANIMATOR_SPEED;
    }

    public Node? GetBindPointTransform(EBindPoint point) => dicEBindPoint_Transform.GetValueOrDefault(point);

    public void PlayAnimator(string name, float fadeTime, float speed)
    {
        if (animator == null) return;
        SetSpeed(speed);
        (nextAnimation, this.fadeTime) = (name, fadeTime);
        if (animator.Finished) lastAnimation = ""; // a blow that was struck to its end can be struck again
    }

    public void Update()
    {
        if (animator == null || lastAnimation == nextAnimation || !animator.Node.ActiveInHierarchy) return;
        animator.Play(nextAnimation, fadeTime);
        lastAnimation = nextAnimation;
    }
}

/// <summary>The effects on an entity. The same one at the same place is shown once, for as long as anybody wants it.</summary>
public sealed class EffectGroup(AnimationEntity sceneModel)
{
    readonly Dictionary<string, EffectEntity> dicEffect = [];

    static string Key(string path, EBindPoint bp) => path + "_" + bp;

    public void AddEffect(string path, EBindPoint bp)
    {
        if (dicEffect.TryGetValue(Key(path, bp), out var shown) && !shown.Released) shown.refCount++;
        else dicEffect[Key(path, bp)] = new(sceneModel, path, bp);
    }

    public void RemoveEffect(string path, EBindPoint bp)
    {
        if (!dicEffect.TryGetValue(Key(path, bp), out var shown)) Log.Error($"特效不存在! path:{path} bindpoint:{bp}");
        else if (--shown.refCount < 1)
        {
            dicEffect.Remove(Key(path, bp));
            shown.Release();
        }
    }

    /// <summary>The owner is gone. Who played an effect may still stop it.</summary>
    public void Release()
    {
        foreach (var shown in dicEffect.Values) shown.Release();
    }
}

public sealed class EffectEntity
{
    const string Lingering = "shandiancanliu";

    public int refCount = 1;
    readonly string strPath;
    Node? go;

    public bool Released { get; private set; }

    public EffectEntity(AnimationEntity model, string path, EBindPoint bp)
    {
        strPath = path;
        FightCacheMgr.g_Ins.GetSkillEffect(path, effect =>
        {
            if (Released) // nobody waits for it any more
            {
                FightCacheMgr.g_Ins.SetSkillEffect(path, effect);
                return;
            }
            go = effect;
            UITool.AddChild(effect, model.GetBindPointTransform(bp));
            Surround(effect, bp);
            UITool.ShowFightEffect(effect);
        });
    }

    /// <summary>Effects play around a whole figure, wherever on it they hang.</summary>
    public static void Surround(Node effect, EBindPoint bp)
    {
        if (effect.GetComponent<WorldEffect>() is { } shown) shown.Anchor = bp switch { EBindPoint.zero => 0, EBindPoint.head => 1, _ => 0.5f };
    }

    public void Release()
    {
        Released = true;
        if (!go) return;
        var effect = go!;
        go = null;
        if (strPath == Lingering) Battlefield.Ins.After(1.5f, () => FightCacheMgr.g_Ins.SetSkillEffect(strPath, effect));
        else FightCacheMgr.g_Ins.SetSkillEffect(strPath, effect);
    }
}

// ---- attributes -----------------------------------------------------------------------------------------------

public enum CreatureAttributeType { HEALTH, MANA, ATK, DEF, HIT, DODGE, CRITICAL, TENACITY, LUCKY, MOVE_SPEED }

public enum CreatureAttributeBound { Min, Value, Max }

public sealed class BoundAttribute(int max, int min, int cur)
{
    int attribute = cur;

    public int Max = max, Min = min;

    /// <summary>Stays within the bounds as they are when it is set.</summary>
    public int Attribute { get => attribute; set => attribute = value > Max ? Max : value < Min ? Min : value; }
}

public sealed class AttributeGroup
{
    readonly Dictionary<CreatureAttributeType, BoundAttribute> attributes = [];

    public void AddAttribute(CreatureAttributeType type) => attributes.Add(type, new(int.MaxValue, 0, 0));

    /// <summary>Returns what is held afterwards.</summary>
    public int SetAttribute(CreatureAttributeType type, int value)
    {
        if (!attributes.TryGetValue(type, out var own)) return 0;
        own.Attribute = value;
        return own.Attribute;
    }

    public int GetAttribute(CreatureAttributeType type) => attributes.TryGetValue(type, out var own) ? own.Attribute : 0;
    public BoundAttribute? GetBoundAttribute(CreatureAttributeType type) => attributes.GetValueOrDefault(type);
}

/// <summary>Sets the speed of a figure that is looked at by itself.</summary>
public sealed class AnimatorTest : Component
{
    public float speed = Release_Const.DEFAULT_ANIMATOR_SPEED;

    protected override void Start()
    {
        if (Node.GetComponent<Puppet>() is { } animator) animator.Speed = speed / Release_Const.DEFAULT_ANIMATOR_SPEED;
        else Log.Info("缺少 Animator 动画组件！");
    }
}
