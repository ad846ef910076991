namespace Engine;

/// <summary>
/// All layouts with the templates and styles they use. A layout is read once and kept as a sleeping tree of nodes; each use is a copy
/// of that.
/// </summary>
public sealed class LayoutBook
{
    readonly Func<string, TextReader?> _open;
    readonly Dictionary<string, Element> _templates = [], _styles = [];
    readonly Dictionary<string, Node> _ready = [];
    readonly Stage _store = new();

    /// <param name="open">Gives the text of a layout by its name, or null.</param>
    public LayoutBook(Func<string, TextReader?> open) => _open = open;

    /// <summary>A book over a folder and all below it; "templates" in it holds templates and styles.</summary>
    public static LayoutBook Of(string folder, bool samples = false)
    {
        var files = new Dictionary<string, string>();
        var book = new LayoutBook(Open) { Samples = samples };
        foreach (var file in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            if (Path.GetFileName(Path.GetDirectoryName(file)) == "templates")
            {
                using var text = File.OpenText(file);
                book.Learn(Path.GetFileName(file), text);
            }
            else files.TryAdd(Path.GetFileNameWithoutExtension(file), file);
        return book;

        TextReader? Open(string name)
        {
            var file = File.Exists(name) ? name : files.GetValueOrDefault(name);
            return file == null ? null : File.OpenText(file);
        }
    }

    /// <summary>The behaviour that <c>with="Name"</c> adds: any component class of the program by that name, the latest one loaded.</summary>
    internal static Component? NewBehaviour(string name)
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies().Reverse())
            if (!assembly.IsDynamic && assembly.GetType(name) is { IsAbstract: false } type && type.IsSubclassOf(typeof(Component)))
                return (Component)Activator.CreateInstance(type)!;
        return null;
    }

    /// <summary>Gives the text that a layout names by its id, or null.</summary>
    public static Func<int, string?> Texts { get; set; } = static _ => null;

    /// <summary>Shows sample texts and items where code would put its own.</summary>
    public bool Samples { get; init; }

    /// <summary>Takes in the templates and styles of a file.</summary>
    public void Learn(string file, TextReader text)
    {
        if (Element.Read(file, text) is not { } root) return;
        foreach (var each in root.Tag is "Template" or "Style" ? [root] : root.Children)
        {
            if (each["name"] is not { } name) each.Report($"<{each.Tag}> has no name");
            else if (each.Tag == "Template") _templates[name] = each;
            else if (each.Tag == "Style") _styles[name] = each;
            else each.Report($"<{each.Tag}> is neither a template nor a style");
        }
    }

    /// <summary>A copy of a layout, or null when there is none of that name.</summary>
    public Node? Create(string name, Node? parent = null) => Find(name)?.Clone(parent, Stage.Current);

    /// <summary>A layout that stands in no book.</summary>
    public Node Create(string name, TextReader layout, Node? parent = null)
    {
        var original = Make(name, Element.Read(name, layout) ?? new Element("Screen", name, 1));
        var copy = original.Clone(parent, Stage.Current);
        original.Destroy();
        return copy;
    }

    /// <summary>The sleeping original of a layout, to be copied.</summary>
    public Node? Find(string name)
    {
        if (_ready.TryGetValue(name, out var ready)) return ready;
        using var text = _open(name);
        if (text == null) return null;
        return Element.Read(name, text) is { } root ? _ready[name] = Make(name, root) : null;
    }

    Node Make(string name, Element root)
    {
        var node = new Node(Path.GetFileNameWithoutExtension(name), null, _store);
        node.SetActive(false);
        new LayoutMaker(this).Fill(node, root);
        return node;
    }

    // ---- templates and styles ---------------------------------------------------------------------------------

    /// <summary>The tag with its styles put in and, where it is a template, what that stands for; null when it drops out.</summary>
    internal Element? Expand(Element use, int depth = 0)
    {
        if (!_templates.TryGetValue(use.Tag, out var template)) return Styled(use);
        if (depth > 20 || template.Children.Count != 1)
        {
            use.Report(depth > 20 ? $"template <{use.Tag}> uses itself" : $"template <{use.Tag}> needs exactly one tag inside");
            return null;
        }
        use = Styled(use);
        var root = Put(template.Children[0], template, use);
        if (root == null) return null;
        foreach (var (name, value) in use.Attributes) if (!template.Attributes.ContainsKey(name) || name == "name") Override(root, name, value);
        return Expand(root, depth + 1);
    }

    Element Styled(Element use)
    {
        if (use["style"] is not { } styles) return use;
        var styled = use.Blank();
        styled.Children.AddRange(use.Children);
        foreach (var name in styles.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (!_styles.TryGetValue(name, out var style)) use.Report($"there is no style \"{name}\"");
            else foreach (var (attribute, value) in style.Attributes) if (attribute != "name") styled.Attributes[attribute] = value;
        }
        foreach (var (attribute, value) in use.Attributes) if (attribute != "style") Override(styled, attribute, value);
        return styled;
    }

    /// <summary>Sets an attribute in place of those that say the same in other words.</summary>
    static void Override(Element e, string name, string value)
    {
        if (name is "box") foreach (var part in (string[])["x", "y", "at", "size"]) e.Attributes.Remove(part);
        if (name is "box" or "size") foreach (var part in (string[])["width", "height"]) e.Attributes.Remove(part);
        e.Attributes[name] = value;
    }

    /// <summary>A tag of a template as this use wants it.</summary>
    static Element? Put(Element source, Element template, Element use)
    {
        var copy = source.Blank();
        foreach (var (name, value) in source.Attributes) copy.Attributes[name] = Fill(value, template, use);
        if (copy["if"] is "" or "false" || copy["unless"] is not (null or "" or "false")) return null;
        copy.Attributes.Remove("if");
        copy.Attributes.Remove("unless");
        foreach (var child in source.Children)
        {
            if (child.Tag != "Slot") { if (Put(child, template, use) is { } put) copy.Children.Add(put); }
            else copy.Children.AddRange(use.Children.Where(c => c["slot"] == child["name"]));
        }
        return copy;
    }

    static string Fill(string value, Element template, Element use)
    {
        for (var open = value.IndexOf('{'); open >= 0; open = value.IndexOf('{', open))
        {
            var close = value.IndexOf('}', open);
            if (close < 0) break;
            var name = value[(open + 1)..close];
            if (!template.Attributes.ContainsKey(name)) { open++; continue; } // not a parameter: "{0}" belongs to the text
            var put = use[name] ?? template[name]!;
            value = value[..open] + put + value[(close + 1)..];
            open += put.Length;
        }
        return value;
    }
}
