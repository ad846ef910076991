namespace Engine;

/// <summary>
/// What a node looks like or does. The steps run only while the component is enabled and its node active:
/// <see cref="Awake"/> once when that is first so, <see cref="Start"/> once before the first frame step.
/// </summary>
public abstract class Component
{
    bool _enabled = true, _awake, _started, _running;

    public Node Node { get; private set; } = null!;
    public bool Alive => Node is { Alive: true } && !_removed;
    bool _removed;

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (Node is { ActiveInHierarchy: true }) Run(value);
        }
    }

    public static implicit operator bool(Component? component) => component is { Alive: true };

    protected virtual void Awake() { }
    protected virtual void OnEnable() { }
    protected virtual void Start() { }
    protected virtual void OnDisable() { }
    protected virtual void OnDestroy() { }

    /// <summary>Frame steps are only run for components that ask for them.</summary>
    public virtual void Update(float seconds) { }
    public virtual void LateUpdate(float seconds) { }
    public virtual void FixedUpdate(float seconds) { }
    public virtual Steps Wants => Steps.None;

    /// <summary>Called on a copy, so that references to nodes and components inside the copied tree point into the copy.</summary>
    public virtual void Rebind(Component original, IReadOnlyDictionary<Node, Node> copies) { }

    /// <summary>Values are copied as they are; override where a copy needs containers of its own.</summary>
    public virtual Component Copy()
    {
        var copy = (Component)MemberwiseClone();
        copy.Node = null!;
        copy._awake = copy._started = copy._running = copy._removed = copy.Enrolled = false;
        return copy;
    }

    internal void Attach(Node node)
    {
        Node = node;
        if (node.ActiveInHierarchy) NodeActive(true);
    }

    internal void NodeActive(bool active)
    {
        if (active && !_awake)
        {
            _awake = true;
            Awake();
        }
        if (_enabled) Run(active);
    }

    void Run(bool run)
    {
        if (_running == run || !Node.Alive && run) return;
        _running = run;
        if (run)
        {
            if (Wants != Steps.None || !_started) Node.Stage.Enrol(this);
            OnEnable();
        }
        else OnDisable();
        Node.Stage.TouchTree();
    }

    internal bool Running => _running;
    internal bool Enrolled { get; set; }
    internal bool HasStarted => _started;

    internal void EnsureStarted()
    {
        if (_started || !_running) return;
        _started = true;
        Start();
    }

    internal void Bury()
    {
        if (_running) { _running = false; OnDisable(); }
        _removed = true;
        if (_awake) OnDestroy();
    }

    /// <summary>Takes this component off its node.</summary>
    public void Remove()
    {
        if (_removed) return;
        Bury();
        Node.Remove(this);
        Node.Stage.TouchTree();
    }
}

[Flags]
public enum Steps { None = 0, Update = 1, Late = 2, Fixed = 4 }
