namespace Engine;

/// <summary>
/// Everything that exists at a time: the trees of the current scene and those that outlive it, and the frame steps of their
/// components. <see cref="Current"/> is where new nodes go; tests make their own.
/// </summary>
public sealed class Stage
{
    [ThreadStatic] static Stage? s_current;

    readonly List<Node> _roots = [];
    readonly List<Component> _steps = [];
    readonly HashSet<Node> _lasting = [];
    readonly Dictionary<string, (string Name, Action Build)> _scenes = new(StringComparer.OrdinalIgnoreCase);
    (string Name, Action? Done)? _next;

    public static Stage Current
    {
        get => s_current ??= new Stage();
        set => s_current = value;
    }

    internal List<Scenic> Scenery { get; } = [];
    internal List<Camera> Cameras { get; } = [];

    public IReadOnlyList<Node> Roots => _roots;
    public string SceneName { get; private set; } = "";
    public Routines Routines { get; } = new();
    public Tweens Tweens { get; } = new();

    /// <summary>Counts every change that may alter the picture; a frame in which it stands still need not be drawn.</summary>
    public long Changes { get; private set; }

    /// <summary>Counts the changes of parents, order, activity and components alone: what lists nodes need not list them anew before.</summary>
    public long TreeChanges { get; private set; }

    public void Touch() => Changes++;

    public void TouchTree()
    {
        Changes++;
        TreeChanges++;
    }

    internal void Adopt(Node node)
    {
        _roots.Add(node);
        node.MarkRoot(true);
    }

    internal void Release(Node node)
    {
        _roots.Remove(node);
        _lasting.Remove(node);
        node.MarkRoot(false);
    }

    internal void Enrol(Component component)
    {
        if (component.Enrolled) return;
        component.Enrolled = true;
        _steps.Add(component);
    }

    // ---- scenes -----------------------------------------------------------------------------------------------

    /// <summary>Keeps a root node when the scene changes.</summary>
    public void Keep(Node root) => _lasting.Add(root);

    public void AddScene(string name, Action build) => _scenes[name] = (name, build);

    /// <summary>Told the scene's name as it was added.</summary>
    public event Action<string>? SceneLoaded;

    /// <summary>Changes to a named scene (letter case ignored) at the end of a frame, then gives notice.</summary>
    public void LoadScene(string name, Action? done = null) => _next = (name, done);

    void ChangeScene()
    {
        if (_next is not { } next) return;
        _next = null;
        if (!_scenes.TryGetValue(next.Name, out var scene))
        {
            Log.Error($"no scene named {next.Name}");
            return;
        }
        foreach (var root in _roots.ToArray()) if (!_lasting.Contains(root)) root.Destroy();
        Tweens.Forsake();
        SceneName = scene.Name;
        scene.Build();
        next.Done?.Invoke();
        SceneLoaded?.Invoke(scene.Name);
    }

    // ---- frame ------------------------------------------------------------------------------------------------

    static readonly Action<Component, float>
        s_start = static (c, _) => c.EnsureStarted(),
        s_update = static (c, seconds) => c.Update(seconds),
        s_late = static (c, seconds) => c.LateUpdate(seconds),
        s_fixed = static (c, seconds) => c.FixedUpdate(seconds);

    readonly HashSet<string> _failures = [];

    /// <summary>How often a second moves what moves on and on by itself: flags, smoke, glows.</summary>
    public int Pictures { get; set; } = 15;

    /// <summary>How long it has played, in seconds.</summary>
    public double Time { get; private set; }

    /// <summary>
    /// Counts the pictures of what moves on and on by itself, for which fewer do than there are frames. Who keeps to it moves in the same frames
    /// as all others, or, with half a <paramref name="turn"/>, in those between.
    /// </summary>
    public int Picture(float turn = 0) => (int)(Time * Pictures + turn);

    public void Update(float seconds)
    {
        Time += seconds;
        Routines.Update(seconds);
        Tweens.Update(seconds);
        Run(Steps.None, s_start, 0);
        Run(Steps.Update, s_update, seconds);
    }

    public void FixedUpdate(float seconds) => Run(Steps.Fixed, s_fixed, seconds);

    /// <summary>
    /// Runs a step of all components that want it; what is added meanwhile starts with the next. One that fails is reported, once for
    /// each kind of failure, and keeps none of the others from theirs.
    /// </summary>
    void Run(Steps step, Action<Component, float> run, float seconds)
    {
        var count = _steps.Count;
        for (var i = 0; i < count; i++)
        {
            var component = _steps[i];
            if (!component.Running || (component.Wants & step) != step) continue;
            try { run(component, seconds); }
            catch (Exception e)
            {
                var failure = $"{component.GetType()} {e.GetType()} {e.StackTrace?.Split('\n')[0]}";
                if (_failures.Add(failure)) Log.Error($"{component.GetType().Name} of {component.Node}: {e}");
            }
        }
    }

    /// <summary>The late steps, then the scene change that was asked for, then those that ended leave the list.</summary>
    public void LateUpdate(float seconds)
    {
        Run(Steps.Late, s_late, seconds);
        ChangeScene();
        _steps.RemoveAll(static c => !(c.Enrolled = c.Running && (!c.HasStarted || c.Wants != Steps.None)));
    }
}
