using System.Reflection;
using Engine;

/// <summary>
/// A loaded layout whose widgets code finds by node names such as "(Button)btn_close"; the first of two equal names counts. What lies
/// below a node whose name begins with "component" has a panel of its own.
/// </summary>
public sealed class Release_Panel
{
    public const string com = "component";

    static readonly (string Tag, Func<Release_GameObject> Make)[] s_tags =
    [
        ("(Button)", () => new Release_Button()), ("(Label)", () => new Release_Label()), ("(Sprite)", () => new Release_Sprite()),
        ("(Texture)", () => new Release_Texture()), ("(Checkbox)", () => new Release_Checkbox()),
        ("(ProgressBar)", () => new BCProgressBar { isFirst = true }), ("(Input)", () => new BCInput()),
        ("(Grid)", () => new Release_Grid()), ("(Table)", () => new Release_Table()), ("(ScrollPanel)", () => new Release_ScrollPanel()),
        ("(GameObject)", () => new Release_GameObject()), ("(MultiWarp)", () => new BCMultiWarp()), ("(Widget)", () => new ZoWidget()),
        ("(Anchor)", () => new ZoAnchor()),
    ];

    static readonly Dictionary<Type, string> s_tagOf = s_tags.ToDictionary(t => t.Make().GetType(), t => t.Tag);

    readonly Dictionary<string, Release_GameObject> dic = [];

    public Panel? uiPanel { get; private set; }
    public Node? go { get; private set; }

    /// <summary>Gets each name that code asks for and whether the layout has it; checks of all layouts listen here.</summary>
    public static event Action<Release_Panel, string, bool>? Asked;

    public void Init(Node root)
    {
        go = root;
        uiPanel = root.GetComponent<Panel>();
        Index(root);
    }

    void Index(Node node)
    {
        for (var i = 0; i < node.Children.Count; i++)
        {
            var child = node.Children[i];
            if (child.Name.StartsWith(com, StringComparison.Ordinal)) continue;
            if (child.Name.Contains('(') && !dic.ContainsKey(child.Name) && Wrapper(child.Name) is { } wrapper)
            {
                (wrapper.Go, wrapper.Panel) = (child, this);
                wrapper.Init();
                dic.Add(child.Name, wrapper);
            }
            Index(child);
        }
    }

    static Release_GameObject? Wrapper(string name)
    {
        foreach (var (tag, make) in s_tags)
        {
            var anywhere = tag is "(Grid)" or "(Table)" or "(ScrollPanel)";
            if (anywhere ? name.Contains(tag, StringComparison.Ordinal) : name.StartsWith(tag, StringComparison.Ordinal)) return make();
        }
        return null;
    }

    public Release_GameObject? GetCom(string name)
    {
        var found = dic.GetValueOrDefault(name);
        Asked?.Invoke(this, name, found != null);
        return found;
    }

    /// <summary>
    /// The widget of that kind and bare name ("btn_close"). Where the layout lacks it, one error line says so and a hidden stand-in is
    /// returned, so that the rest of the screen works.
    /// </summary>
    public T Com<T>(string name) where T : Release_GameObject, new() => (T)Com(typeof(T), name);

    /// <summary>Gives every field of a view that holds a widget the one of its own name; properties are the view's own business.</summary>
    public void Fill(object view)
    {
        for (var type = view.GetType(); type != null; type = type.BaseType) // which shows each only its own private fields
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (s_tagOf.ContainsKey(field.FieldType) && field.Name[0] != '<') field.SetValue(view, Com(field.FieldType, field.Name));
    }

    Release_GameObject Com(Type kind, string name)
    {
        var tag = s_tagOf[kind];
        if (GetCom(tag + name) is { } found && found.GetType() == kind) return found;
        Log.Error($"{go?.Name} has no {tag}{name}");
        var node = new Node(tag + name, go);
        node.SetActive(false);
        _ = new Node("checkmark", node);
        _ = new Node("offset", node);
        var standIn = Wrapper(tag)!;
        (standIn.Go, standIn.Panel) = (node, this);
        standIn.Init();
        dic[tag + name] = standIn;
        return standIn;
    }

    /// <summary>How far the layout was moved in front of others; what is added to it later moves as far.</summary>
    public int depthOffset { get; private set; }

    public void SetDepthOffset(int offset)
    {
        if (!go) return;
        UITool.SetAllPanelDepthOffset(offset - depthOffset, go!);
        depthOffset = offset;
    }

    public void SetActive(bool active) => go?.SetActive(active);

    public void Destroy()
    {
        dic.Clear();
        go?.Destroy();
        go = null;
    }
}

public sealed class BUILibUtil
{
    public static readonly BUILibUtil Ins = new();

    public Release_Panel CreatePanel(Node root)
    {
        var panel = new Release_Panel();
        panel.Init(root);
        return panel;
    }
}

/// <summary>Code for a part of a screen; it shares the screen's layout.</summary>
public class Release_BaseView
{
    public Node go = null!;
    public Release_Panel mRelease_Panel = null!;

    public virtual void Init(Release_Panel panel)
    {
        go = panel.go!;
        mRelease_Panel = panel;
        GetCom();
    }

    public virtual void GetCom() { }
    public virtual void UpdateData() { }

    public void SetActive(bool value) => go.SetActive(value);

    protected T Com<T>(string name) where T : Release_GameObject, new() => mRelease_Panel.Com<T>(name);
}

/// <summary>Code for a layout of its own, as a rule one item of a list.</summary>
public class Release_BaseComponentView
{
    public Node? go;
    public Release_Panel? panel;

    public virtual void Init(Release_Panel panel)
    {
        go = panel.go;
        this.panel = panel;
        GetCom();
    }

    public virtual void GetCom() { }
    public virtual void UpdateData() { }
    public virtual void Update(float deltaTime) { }

    public virtual void Destroy()
    {
        panel?.Destroy();
        (panel, go) = (null, null);
    }

    public void SetActive(bool value) => go?.SetActive(value);
    public bool ActiveSelf => go is { ActiveSelf: true };

    protected T Com<T>(string name) where T : Release_GameObject, new() => panel!.Com<T>(name);
}
