using Engine;

/// <summary>Hides its node when it first becomes active and shows it after a while.</summary>
public sealed class Delay : Component
{
    Tween? _wait;

    public float delayTime { get; set; } = 1;
    public bool isInit { get; private set; }

    protected override void Start() => Init();

    public void Init()
    {
        if (isInit) return;
        isInit = true;
        Node.SetActive(false);
        _wait = Node.Stage.Tweens.Start(0f, 1f, delayTime, static _ => { }).Then(DelayFunc);
    }

    void DelayFunc()
    {
        if (Node) Node.SetActive(true);
    }

    /// <summary>Lets the next <see cref="Init"/> hide and wait again.</summary>
    public void Clear()
    {
        _wait?.Stop();
        isInit = false;
    }

    public override Component Copy()
    {
        var copy = (Delay)base.Copy();
        (copy._wait, copy.isInit) = (null, false);
        return copy;
    }
}

/// <summary>Destroys its node after a while, or gives it back to the cache of battle effects.</summary>
public sealed class DelayDestroy : Component
{
    /// <summary>Takes an effect back by its resource name; the host of the logic sets it.</summary>
    public static Action<string, Node>? GiveBack { get; set; }

    bool m_IsEnbale, m_IsCache;
    float m_CurrTime, m_DelayTime;
    double m_HiddenSince;
    string m_Res = "";

    public void Init(string pRes, float pDelay, bool pIsCache)
    {
        (m_Res, m_DelayTime, m_IsCache) = (pRes, pDelay, pIsCache);
        m_IsEnbale = true;
        m_CurrTime = 0;
    }

    public override Steps Wants => Steps.Update;

    protected override void OnDisable() => m_HiddenSince = Node.Stage.Time;

    /// <summary>What was hidden with its window would begin anew with it. Once it has been seen, its time goes on meanwhile.</summary>
    protected override void OnEnable()
    {
        if (m_CurrTime > 0) m_CurrTime += (float)(Node.Stage.Time - m_HiddenSince);
    }

    public override void Update(float seconds)
    {
        if (!m_IsEnbale || (m_CurrTime += seconds) < m_DelayTime) return;
        m_IsEnbale = false;
        if (m_IsCache) GiveBack?.Invoke(m_Res, Node);
        else Node.Destroy();
    }
}

/// <summary>Takes its node away when the game starts: for what only serves an author.</summary>
public sealed class AwakeDestory : Component
{
    protected override void Start() => Node.Destroy();
}
