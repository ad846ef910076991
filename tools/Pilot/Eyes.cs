using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Client;
using Engine;

namespace Pilot;

/// <summary>Finds nodes as scripts name them, reads what they show, and looks for a place where a finger would reach them.</summary>
sealed partial class Eyes(Host host)
{
    [GeneratedRegex(@"\[(-|[0-9a-fA-F]{6}|[0-9a-fA-F]{8})\]")]
    private static partial Regex Markup { get; }

    [GeneratedRegex(@"-?\d[\d,]*(\.\d+)?")]
    private static partial Regex Number { get; }

    /// <summary>The root of an open screen, by the name of its class. The shell's own are looked for among all components.</summary>
    public Node? Screen(string name) => name.EndsWith("Mediator")
        ? DllMgr.g_Ins.GetHotGameEnterMethod("OpenScreen", name) as Node
        : host.Stage.Roots.SelectMany(static r => r.GetComponentsBelow<Component>()).FirstOrDefault(c => c.GetType().Name == name)?.Node;

    string? Find(string target, bool hiddenToo, out Node node)
    {
        node = null!;
        var (name, screen, number, text) = Target.Split(target);
        if (host.Interface is not { } root) return "there is no interface";
        if ((screen == "" ? root.Node : Screen(screen)) is not { } below) return $"{screen} is not open";
        List<Node> all = [];
        Collect(below, name, all);
        if (all.Count == 0) return $"there is no {name}";
        var seen = all.Where(static n => n.ActiveInHierarchy).ToList();
        if (text != "") seen = [.. seen.Where(n => Beside(n, all, text))];
        if (hiddenToo && seen.Count == 0) seen = text == "" ? all : [.. all.Where(n => Beside(n, all, text))];
        if (seen.Count == 0) return text == "" ? $"{name} is hidden" : $"no {name} with \"{text}\"";
        if (number > seen.Count) return $"there are only {seen.Count} {name}";
        node = seen[Math.Max(0, number - 1)];
        // Named by nothing else, the ground of a screen comes before rows that lie on it.
        if (number == 0 && text == "") node = seen.Find(static n => n.GetComponent<Widget>() is { Width: >= 1280, Height: >= 720 }) ?? node;
        return null;
    }

    static void Collect(Node node, string name, List<Node> into)
    {
        foreach (var child in node.Children)
        {
            if (child.Name == name) into.Add(child);
            Collect(child, name, into);
        }
    }

    /// <summary>Whether the row that a node belongs to, and no other of its kind, shows the text.</summary>
    static bool Beside(Node node, List<Node> others, string text)
    {
        for (var row = node; row != null; row = row.Parent)
        {
            if (row != node && others.Any(o => o != node && o.IsBelow(row))) return false;
            if (row.GetComponentsBelow<Label>().Any(l => Holds(Plain(l.Text), text))) return true;
        }
        return false;
    }

    // ---- reading ----------------------------------------------------------------------------------------------

    public static string Plain(string text) => Markup.Replace(text, "");

    static string Read(Node node) =>
        node.GetComponent<InputField>() is { } field ? field.Value : Plain(string.Join(' ', node.GetComponentsBelow<Label>().Select(static l => l.Text)));

    /// <summary>A number is only found whole: "15" does not hold "5".</summary>
    static bool Holds(string shown, string text)
    {
        if (text == "") return shown == "";
        for (var at = shown.IndexOf(text, StringComparison.Ordinal); at >= 0; at = shown.IndexOf(text, at + 1, StringComparison.Ordinal))
            if (!(Digit(text, 0) && Digit(shown, at - 1)) && !(Digit(text, text.Length - 1) && Digit(shown, at + text.Length))) return true;
        return false;

        static bool Digit(string s, int i) => i >= 0 && i < s.Length && char.IsAsciiDigit(s[i]);
    }

    public string Read(string target) => Find(target, false, out var node) == null ? Read(node) : "";

    public string? Expect(string target, string wanted)
    {
        if (Find(target, wanted is "hidden", out var node) is { } missing)
            return wanted == "hidden" && (missing.Contains("there is no") || missing.StartsWith("no ")) ? null : missing;
        var name = node.Name;
        switch (wanted)
        {
            case "shown": return node.ActiveInHierarchy ? null : $"{name} is hidden";
            case "hidden": return node.ActiveInHierarchy ? $"{name} is shown" : null;
            case "enabled" or "disabled":
                var enabled = node.GetComponent<Button>() is not { Interactable: false };
                return enabled == (wanted == "enabled") ? null : $"{name} is {(enabled ? "enabled" : "disabled")}";
        }
        var shown = Read(node);
        if (wanted[0] == '"') return Holds(shown, wanted[1..]) ? null : $"{name} shows \"{shown}\", not \"{wanted[1..]}\"";
        if (!Number.Match(shown).Success) return $"{name} shows \"{shown}\", which is no number";
        var have = double.Parse(Number.Match(shown).Value.Replace(",", ""), CultureInfo.InvariantCulture);
        var (sign, want) = (wanted.Split(' ')[0], double.Parse(wanted.Split(' ')[1], CultureInfo.InvariantCulture));
        var right = sign switch
        {
            ">=" => have >= want,
            "<=" => have <= want,
            "=" => have == want,
            _ => throw new ArgumentException($"there is no comparison {sign}"),
        };
        return right ? null : $"{name} shows {have}, not {wanted}";
    }

    /// <summary>Every sprite that is shown, behind the name of the layout that it is seen in.</summary>
    public string[] Sprites() =>
        [.. from sprite in host.Interface?.Node.GetComponentsBelow<Sprite>() ?? []
            where sprite is { Enabled: true, SpriteName: not "" } && sprite.Node.ActiveInHierarchy
            select $"{Layout(sprite.Node).Name} {sprite.SpriteName}"];

    public static Node Layout(Node node)
    {
        while (node.Parent is { Name: not "Anchor" } parent) node = parent;
        return node;
    }

    // ---- reaching ---------------------------------------------------------------------------------------------

    /// <summary>Where a finger tries to reach a widget, as shares of its size: from the centre outwards.</summary>
    static readonly (float X, float Y)[] s_tries =
    [
        (0.5f, 0.5f), (0.3f, 0.5f), (0.7f, 0.5f), (0.5f, 0.25f), (0.5f, 0.75f),
        (0.15f, 0.2f), (0.85f, 0.2f), (0.15f, 0.8f), (0.85f, 0.8f), (0.05f, 0.5f), (0.95f, 0.5f),
    ];

    /// <summary>A place in the window where a press reaches the node, or why there is none.</summary>
    public string? Reach(string target, out Vector2 at)
    {
        at = default;
        return Find(target, false, out var node) ?? Reach(node, out at);
    }

    string? Reach(Node node, out Vector2 at)
    {
        at = default;
        if (node.GetComponent<Button>() is { Interactable: false }) return $"{node.Name} is disabled";
        var root = host.Interface!;
        if ((node.GetComponent<Widget>() ?? node.GetComponentBelow<Widget>()) is not { } widget) return $"{node.Name} shows nothing";
        var (place, rect, touchable) = node.GetComponent<Panel>() is { Clips: true } list
            ? (node, list.ClipRegion, false) // what it shows may have been scrolled away
            : (widget.Node, widget.LocalRect, widget.Touchable);
        Node? cover = null;
        var inside = false;
        foreach (var (x, y) in s_tries)
        {
            var aim = root.Node.ToLocal(place.ToWorld(new(rect.X + rect.Width * x, rect.Y + rect.Height * y, 0)));
            var flat = new Vector2(aim.X, aim.Y);
            if (!root.Area.Contains(flat)) continue;
            inside = true;
            var hit = root.Hit(flat);
            if (hit != null && (hit.IsBelow(node) || node.IsBelow(hit) && !touchable))
            {
                at = InWindow(root, flat);
                return null;
            }
            cover ??= hit;
        }
        return !inside ? $"{node.Name} lies outside the picture" : cover == null ? $"{node.Name} takes no touches" : $"{node.Name} is covered by {cover}";
    }

    /// <summary>The window counts from its upper left corner, the interface from its middle upwards.</summary>
    static Vector2 InWindow(UiRoot root, Vector2 at) => new(at.X + root.DesignWidth / 2f, root.DesignHeight / 2f - at.Y);

    // ---- being led --------------------------------------------------------------------------------------------

    static readonly string[] s_guides = ["Release_AssistantGuideMediator", "Release_GuideMediator"];
    static readonly string[] s_words = ["(Button)btn_go", "(Button)btn_button", "(Button)btn_dialog_next"];

    /// <summary>
    /// Where the game's finger points, if a touch there does something, or where its adviser's words are tapped away. An empty reason: there
    /// is neither.
    /// </summary>
    public string? Guided(out Vector2 at)
    {
        at = default;
        foreach (var guide in s_guides)
        {
            if (Screen(guide) is not { } overlay) continue;
            foreach (var word in s_words)
                if (Find($"{word} in {guide}", out _)) return Reach(Target.Read(new Words($"{word} in {guide}")), out at);
            if (!Find($"(GameObject)go_function_center in {guide}", out var finger)) continue;
            var root = host.Interface!;
            var place = root.Node.ToLocal(finger.Position);
            var flat = new Vector2(place.X, place.Y);
            at = InWindow(root, flat);
            var hit = root.Hit(flat);
            if (hit == null || hit.IsBelow(overlay)) return $"the finger points at nothing ({flat.X:0}, {flat.Y:0})";
            var button = hit.GetComponentAbove<Button>();
            return button is { Interactable: false } ? $"the finger points at {button.Node.Name}, which is disabled" : null;
        }
        return "";
    }

    bool Find(string target, out Node node) => Find(Target.Read(new Words(target)), false, out node) == null && node.ActiveInHierarchy;

    // ---- wandering --------------------------------------------------------------------------------------------

    const int Raster = 23;

    /// <summary>Whatever a finger can reach now, with a place for it.</summary>
    public Dictionary<Node, Vector2> Reachable()
    {
        Dictionary<Node, Vector2> found = [];
        if (host.Interface is not { } root) return found;
        for (var x = Raster / 3; x < root.DesignWidth; x += Raster)
            for (var y = Raster / 3; y < root.DesignHeight; y += Raster)
                if (root.Hit(new(x - root.DesignWidth / 2f, root.DesignHeight / 2f - y)) is { } hit) found.TryAdd(hit, new(x, y));
        return found;
    }

    /// <summary>A node's name behind that of the panel it lies in.</summary>
    public static string Place(Node node)
    {
        var panel = node;
        while (panel.Parent != null && panel.GetComponent<Panel>() == null) panel = panel.Parent;
        return $"{panel.Name}/{node.Name}";
    }

    /// <summary>A text that still holds a place to be filled, or what a value looks like that was never there.</summary>
    public string? Unfinished() =>
        host.Interface?.Node.GetComponentsBelow<Label>().Where(static l => l.Node.ActiveInHierarchy)
            .Select(static l => l.Text).FirstOrDefault(static t => Blank.IsMatch(t));

    [GeneratedRegex(@"\{\d|NaN|null|Infinity|∞")]
    private static partial Regex Blank { get; }
}
