using System.Numerics;
using System.Text.RegularExpressions;
using Engine;

namespace Pilot;

/// <summary>How much something calls to be pressed; <see cref="Play"/> reads the numbers.</summary>
enum Call { Silent, Leaves, Closes, Offers, Invites, Waits }

/// <summary>What somebody sees who doesn't know the game: red points, the large buttons of an open window, and the way out of it.</summary>
sealed partial class Eyes
{
    /// <summary>What lies over map, city and battle all the time; everything else is a window.</summary>
    static readonly string[] s_home = ["p_world_map", "p_building", "p_main", "p_menu", "p_resource", "p_marquee", "p_battle"];
    static readonly string[] s_guiding = ["p_guide", "p_guide_assistant", "p_progress"];
    static readonly string[] s_exits = ["(Button)btn_mask", "(Button)btn_m_mask", "(Button)btn_return"];

    public static bool Guides(Node layout) => s_guiding.Contains(layout.Name);

    /// <summary>Whether a layout hides what lies below it, and doesn't only keep touches off.</summary>
    public static bool Hides(Node layout) => !s_home.Contains(layout.Name) && layout.Name is not ("p_guide" or "p_guide_assistant" or "p_mask" or "connect");

    const string Box = "(Button)btn_box_icon";

    static readonly string[] s_bright = ["ui_button_red", "ui_button_jade", "ui_button_gold"];

    public List<(Vector2 At, Call Call, string Name)> Invitations()
    {
        List<(Vector2, Call, string)> found = [];
        if (host.Interface is not { } root) return found;
        var boxes = 0;
        var points = root.Node.GetComponentsBelow<Sprite>().Where(static s => s is { SpriteName: "ui_red_point", Node.ActiveInHierarchy: true })
            .Select(s => (Window: Window(s.Node), At: s.Node.Position)).ToList();
        foreach (var node in root.Node.GetComponentsBelow<Widget>().Select(static w => w.Node))
        {
            var tab = node.Name.StartsWith("(Checkbox)");
            if (!tab && !node.Name.StartsWith("(Button)")) continue;
            var window = Window(node);
            if (s_guiding.Contains(window)) continue;
            var leaves = node.Name == "(Button)btn_close" ? Call.Closes : s_exits.Contains(node.Name) ? Call.Leaves : Call.Silent;
            var name = $"{window}/{node.Name}{(leaves == Call.Silent ? Caption(node) : "")}";
            if (node.Name == Box) name += $" {boxes++}"; // many stand side by side, each with something else in it
            if (leaves == Call.Silent && Priced.IsMatch(name)) continue;
            var call = node.Name is "(Button)btn_systemnew" or "(Button)btn_sure" || IsLit(node)
                || points.Exists(point => point.Window == window && Marks(node, point.At)) ? Call.Waits
                : leaves != Call.Silent ? leaves
                : node.GetComponentsBelow<Sprite>().Exists(static s => s_bright.Contains(s.SpriteName))
                    ? window == "p_world_map" ? Call.Waits : Call.Invites
                : tab || node.Name == Box ? Call.Offers
                : Call.Silent;
            // A group of the menu that lies open, and the choice of a fief, lie over the map like a window.
            var above = !s_home.Contains(window) || node.Name == "(Button)btn_m_mask" || node.Name == "(Button)btn_return" && window == "p_world_map";
            if (call >= (above ? Call.Leaves : Call.Waits) && Reach(node, out var at) == null) found.Add((at, call, name));
        }
        return found;

        static bool IsLit(Node node) => node.Parent is { } place
            && place.Children.Any(static n => n is { Name: "(Sprite)sp_curChapter_remark", ActiveSelf: true });

        static bool Marks(Node node, Vector3 point)
        {
            const float Beside = 36;
            if (node.GetComponent<Widget>() is not { } widget) return false;
            var (local, rect) = (node.ToLocal(point), widget.LocalRect);
            return Vector2.Distance(new(local.X, local.Y), new(rect.X + rect.Width, rect.Y + rect.Height)) < Beside;
        }
    }

    static string Window(Node node)
    {
        var window = node;
        for (var n = node; n != null; n = n.Parent) if (n.Name.StartsWith("p_")) window = n;
        return window.Name;
    }

    /// <summary>Words without figures, which change, of the row that it belongs to.</summary>
    static string Caption(Node node)
    {
        for (var row = node; row != null && row.GetComponent<Panel>() == null; row = row.Parent)
            if (row.GetComponentsBelow<Label>().Select(static l => Wordless.Replace(Plain(l.Text), "")).FirstOrDefault(static t => t != "") is { } text)
                return " " + text;
        return "";
    }

    /// <summary>
    /// What only money buys, what takes silver without end (such as one gem for another), what his fief makes unless he has chosen it, stages that he
    /// has won, and who stands below him on the ladder.
    /// </summary>
    [GeneratedRegex("p_recharge|充值|VIP|已通关|btn_buy|btn_take|btn_vip|btn_recharge|btn_general_invest|p_general_info/.Button.btn_gem|p_recruit/.Button.btn_tavern|btn_production 生产|p_arenapvp/.Button.btn_battle")]
    private static partial Regex Priced { get; }

    [GeneratedRegex(@"[\d\s:/.,%+\-]")]
    private static partial Regex Wordless { get; }
}
