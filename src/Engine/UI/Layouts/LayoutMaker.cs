using System.Globalization;
using System.Numerics;
using System.Reflection;

namespace Engine;

/// <summary>Turns the tags of a layout into nodes with their components, then puts them in their places.</summary>
sealed partial class LayoutMaker(LayoutBook book)
{
    /// <summary>The width that means the whole screen, also where that is wider.</summary>
    const int WholeWidth = 1280;

    static Vector2 Screen => Window.Design;

    static readonly HashSet<string> s_typed =
    [
        "Button", "Label", "Sprite", "Texture", "Checkbox", "ProgressBar", "Input", "Grid", "Table", "ScrollPanel", "GameObject", "MultiWarp",
        "Widget", "Anchor", "Slider", "ScrollBar",
    ];

    Node? _root;

    /// <summary>Fills the root node of a layout.</summary>
    public void Fill(Node node, Element root)
    {
        _root = node;
        if (root.Tag is not ("Screen" or "Item")) root.Report($"a layout begins with <Screen> or <Item>, not with <{root.Tag}>");
        var box = new LayoutBox(node) { Group = true };
        if (root.Tag != "Item") node.AddComponent<Panel>();
        Common(root, box);
        foreach (var child in root.Children) Make(child, box);
        Reject(root);
        SettleLabels();
        var size = root.Tag == "Item" ? box.Measure(Screen) : new(box.Width.In(Screen.X) ?? Screen.X, box.Height.In(Screen.Y) ?? Screen.Y);
        if (root.Tag == "Item" && node.GetComponent<Widget>() == null) node.AddComponent<Widget>();
        box.Settle(Rect.Around(default, size));
        node.LocalPosition = default;
        box.Arrange(size);
        for (var i = 0; i < _done.Count; i++) _done[i]();
        foreach (var space in _spaces) space.Destroy();
    }

    LayoutBox? Make(Element raw, LayoutBox parent)
    {
        if (book.Expand(raw) is not { } e) return null;
        e.Take("slot");
        if (e.Tag == "Space")
        {
            var space = new Node("", parent.Node);
            var room = new LayoutBox(space) { Grow = e.Number("grow") };
            var size = e.Pair("size");
            (room.Width, room.Height) = (new(size.X, false), new(size.Y, false));
            parent.Children.Add(room);
            _spaces.Add(space);
            return room;
        }
        if (e.Tag == "Tween")
        {
            AddTween(e, parent.Node);
            Reject(e);
            return null;
        }
        var flow = e.Tag switch { "Row" => Flow.Row, "Column" => Flow.Column, "Tiles" => Flow.Tiles, _ => Flow.Hand };
        var node = new Node(NodeName(e), parent.Node);
        var box = new LayoutBox(node, flow);
        if (!Equip(e, box, parent))
        {
            node.Destroy();
            e.Report($"there is no tag <{e.Tag}>");
            return null;
        }
        parent.Children.Add(box);
        Common(e, box);
        foreach (var child in e.Children) Make(child, _inside.GetValueOrDefault(box) ?? box);
        Reject(e);
        return box;
    }

    // Space has done its work once everything is placed; what draws never needs to step over it.
    readonly List<Node> _spaces = [];

    /// <summary>Where the children of a tag go when not right below its node.</summary>
    readonly Dictionary<LayoutBox, LayoutBox> _inside = [];

    static string NodeName(Element e)
    {
        if (e.Take("node") is { } exact) return exact;
        var name = e.Take("name");
        if (string.IsNullOrEmpty(name)) return e.Tag.ToLowerInvariant();
        if (e.Tag == "Node" || name.StartsWith('(')) return name;
        return $"({(s_typed.Contains(e.Tag) ? e.Tag : "GameObject")}){name}";
    }

    static void Reject(Element e)
    {
        foreach (var (attribute, value) in e.Attributes) e.Report($"<{e.Tag}> takes no {attribute}=\"{value}\"");
    }

    // ---- what every tag takes ---------------------------------------------------------------------------------

    void Common(Element e, LayoutBox box)
    {
        var node = box.Node;
        if (e.Take("box") is { } all)
        {
            var n = e.Numbers("box", all, 4);
            (box.X, box.Y, box.Width, box.Height) = (n[0], n[1], new(n[2], false), new(n[3], false));
        }
        if (e.Take("size") is { } size)
        {
            var parts = size.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            (box.Width, box.Height) = (ReadLength(e, "size", parts[0]), ReadLength(e, "size", parts[^1]));
        }
        if (e.Take("width") is { } width) box.Width = ReadLength(e, "width", width);
        if (e.Take("height") is { } height) box.Height = ReadLength(e, "height", height);
        // Grounds and curtains cover a wide screen, too; what is arranged within 1280 x 720 stays together in its middle.
        if (box.Width is { Share: false, Value: WholeWidth } && e.Tag is not ("GameObject" or "Stack" or "Screen"))
        {
            // A picture keeps its shape and reaches over the upper and lower edge.
            if (e.Tag == "Texture" && !box.Height.Share) box.Height = new(box.Height.Value * Screen.X / WholeWidth, false);
            box.Width = new(Screen.X, false);
        }
        if (e.Attributes.ContainsKey("x")) box.X = e.Number("x");
        if (e.Attributes.ContainsKey("y")) box.Y = e.Number("y");
        foreach (var side in (e.Take("at") ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries))
            switch (side)
            {
                case "left": box.SideX = Align.Start; break;
                case "right": box.SideX = Align.End; break;
                case "top": box.SideY = Align.Start; break;
                case "bottom": box.SideY = Align.End; break;
                case "center":
                    if (box.SideX == Align.None) box.SideX = Align.Center;
                    if (box.SideY == Align.None) box.SideY = Align.Center;
                    break;
                default: e.Report($"at=\"{side}\" is no side"); break;
            }
        box.Grow = e.Number("grow");
        if (e.Attributes.ContainsKey("pivot")) box.Pivot = e.Choice("pivot", Pivot.Center);
        if (box.Group || e.Children.Count > 0) Container(e, box);

        if (e.Take("panel") is { } panel) node.GetOrAddComponent<Panel>().Depth = (int)e.Numbers("panel", panel, 1)[0];
        var widget = node.GetComponent<Label>() ?? node.GetComponent<Widget>();
        string[] ofWidgets = ["touch", "alpha", "depth", "for"];
        if (widget == null && ofWidgets.Any(e.Attributes.ContainsKey)) widget = node.AddComponent<Widget>();
        if (widget != null)
        {
            widget.Color = e.Paint("color", widget.Color);
            widget.Alpha *= e.Number("alpha", 1);
            widget.Depth = (int)e.Number("depth");
            if (e.Take("touch") is { } touch)
                (widget.Touchable, widget.TouchesCarrier, widget.TouchesAt) = (touch is "true" or "place", touch == "button", touch == "place" ? node.Parent : null);
            Join(e, widget);
        }
        if (e.Attributes.ContainsKey("scale")) node.LocalScale = new(e.Pair("scale"), 1);
        if (e.Attributes.ContainsKey("rotate")) node.LocalEulerAngles = new(0, 0, -e.Number("rotate"));
        if (e.Attributes.ContainsKey("leave")) node.AddComponent<Farewell>().Seconds = e.Number("leave");
        if (e.Flag("hidden")) node.SetActive(false);
        if (e.Take("with") is { } behaviours) foreach (var each in behaviours.Split(';')) AddBehaviour(e, node, each);
        e.Take("sample");
    }

    static void Container(Element e, LayoutBox box)
    {
        box.Gap = e.Pair("gap");
        if (e.Take("pad") is { } pad)
        {
            var count = pad.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length;
            var n = e.Numbers("pad", pad, count == 4 ? 4 : 2);
            box.Pad = count == 4 ? new(n[0], n[1], n[2], n[3]) : new(n[0], n[1], n[0], n[1]);
        }
        if (e.Tag is "Row" or "Column")
        {
            box.Cross = e.Take("align") switch
            {
                null => Align.None,
                "top" or "left" => Align.Start,
                "center" => Align.Center,
                "bottom" or "right" => Align.End,
                var odd => Odd(odd),
            };
            box.Pack = e.Choice("pack", Align.Start);
        }
        if (e.Tag != "Tiles") return;
        box.Columns = Math.Max(1, (int)e.Number("columns", 1));
        box.Cell = e.Pair("cell");

        Align Odd(string text)
        {
            e.Report($"align=\"{text}\" is none of top, left, center, bottom, right");
            return Align.None;
        }
    }

    static Length ReadLength(Element e, string attribute, string text)
        => text.EndsWith('%') ? new(e.Numbers(attribute, text[..^1], 1)[0] / 100, true) : new(e.Numbers(attribute, text, 1)[0], false);

    static void AddBehaviour(Element e, Node node, string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length == 0) return;
        if (LayoutBook.NewBehaviour(words[0]) is not { } component)
        {
            e.Report($"there is no behaviour \"{words[0]}\"");
            return;
        }
        node.AddComponent(component);
        foreach (var word in words[1..])
            if (word.IndexOf('=') is var at and > 0) Assign(e, component, word[..at], word[(at + 1)..]);
            else e.Report($"\"{word}\" is no setting");
    }

    /// <summary>Sets a field or property by its name, letter case ignored.</summary>
    static void Assign(Element e, Component component, string name, string value)
    {
        const BindingFlags any = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;
        try
        {
            if (component.GetType().GetField(name, any) is { } field) field.SetValue(component, Read(field.FieldType));
            else if (component.GetType().GetProperty(name, any) is { CanWrite: true } property) property.SetValue(component, Read(property.PropertyType));
            else e.Report($"{component.GetType().Name} has no {name}");
        }
        catch (Exception fault) when (fault is FormatException or ArgumentException or OverflowException or InvalidCastException)
        {
            e.Report($"{component.GetType().Name}: {name} can't be \"{value}\"");
        }

        object Read(Type type) => type.IsEnum ? Enum.Parse(type, value, true) : Convert.ChangeType(value, type, CultureInfo.InvariantCulture);
    }
}
