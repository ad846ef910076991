using System.Numerics;
using System.Text.RegularExpressions;
using Engine;

namespace Pilot;

/// <summary>Whether what lies open shows what it would show if it were opened now.</summary>
sealed partial class Play
{
    /// <summary>What stays over map and city, however often he comes and goes.</summary>
    static readonly string[] s_home = ["Release_MainMediator", "Release_MenuMediator", "Release_CurrencyMediator", "Release_BuildingMediator"];

    /// <summary>
    /// Opens window after window, page by page, and does each of the changes (lines with " ; " between them, or " &amp; " where several make
    /// one change) while it lies open. Then it opens the page anew and names what had been left as it was, and where the player was taken from
    /// his tab or his place in a list. What differs also when nothing was done lives by itself. "in SCREEN" looks at that window only; "by"
    /// before the changes leads there with the lines that follow it, for a window that opens only with something chosen.
    /// </summary>
    void Mirror(Words words)
    {
        const float patience = 3;
        string[] windows = words.Try("in") ? [words.Next("screen")] : Client.Screens();
        var leads = words.Try("by");
        var changes = words.Lines.Split(" ; ");
        string[] road = leads ? changes[0].Split(" & ") : [];
        if (leads) changes = changes[1..];
        var before = Client.Screens(open: true).Except(windows.Length == 1 ? windows : []).ToList(); // it may be the one that was opened for this
        HashSet<string> stale = [];
        foreach (var screen in windows.Except([.. before, .. s_scenes]))
        {
            TurnTo([]);
            if (windows.Length == 1 && !Client.IsOpen(screen)) throw new ScriptException($"{screen} did not open");
            foreach (var page in Client.Ticks(screen, false).Prepend(""))
            {
                TurnTo(page);
                var alive = Differences(Look(patience), Anew()).Concat(Differences(Look(patience), Anew())).Select(static d => d.Place).ToHashSet();
                foreach (var change in changes)
                {
                    if (!Client.IsOpen(screen)) TurnTo(page);
                    var place = Client.Place(screen);
                    foreach (var line in change.Split(" & ")) Do(line);
                    var shown = Look(patience);
                    if (!Client.IsOpen(screen)) continue; // it has made way for something else
                    foreach (var left in place.Except(Client.Place(screen)))
                        if (stale.Add($"{screen} {change} {left}")) Console.WriteLine($"{screen}, {change}: leads away from {left}");
                    foreach (var (part, was, now) in Differences(shown, Anew()))
                        if (!alive.Contains(part) && stale.Add($"{screen} {change} {part}"))
                            Console.WriteLine($"{screen}, {change}: {part} {was}, anew {now}");
                }
            }
            Close();

            string[] Anew()
            {
                TurnTo(Client.Ticks(screen, true));
                return Look(1);
            }

            void TurnTo(params string[] ticks)
            {
                Close();
                if (!leads) Client.Show(screen, true);
                foreach (var line in road) Do(line);
                RunFor(0.5f);
                foreach (var tick in ticks) if (Client.Tick(screen, tick)) RunFor(0.3f);
                Client.Scroll(screen);
            }

            string[] Look(float seconds)
            {
                RunFor(seconds);
                return Client.Seen(screen);
            }
        }
        if (stale.Count > 0) throw new ScriptException($"{stale.Count} things were left as they had been");

        void Close()
        {
            const int stubborn = 8;
            for (var tries = 0; tries < stubborn && Client.Screens(open: true).Except(before).FirstOrDefault() is { } open; tries++) Client.Show(open, false);
            RunFor(0.1f);
        }
    }

    /// <summary>Closes the game and comes back, and names what menus, resources and city had shown otherwise before. The chat begins anew.</summary>
    void Again()
    {
        const float patience = 4;
        var home = Client.IsOpen(s_home[^1]);
        var before = Look();
        var alive = Differences(before, before = Look()).Select(static d => d.Place).ToHashSet();
        Do("restart");
        Do("enter");
        if (home != Client.IsOpen(s_home[^1])) Do("click (Button)btn_building in Release_MenuMediator");
        var now = Look();
        alive.UnionWith(Differences(now, Look()).Select(static d => d.Place));
        var stale = Differences(before, now).Where(d => !alive.Contains(d.Place)).ToList();
        foreach (var (place, was, wanted) in stale) Console.WriteLine($"{place} {was}, after a restart {wanted}");
        if (stale.Count > 0) throw new ScriptException($"{stale.Count} things were not as they are after a restart");

        string[] Look()
        {
            RunFor(patience);
            return [.. s_home.SelectMany(Client.Seen).Where(static seen => !seen.Contains("_chat")).Select(static seen => Place.Replace(seen, ""))]; // the ground is moved
        }
    }

    static IEnumerable<(string Place, string Was, string Now)> Differences(string[] shown, string[] anew)
    {
        var (old, now) = (Sorted(shown), Sorted(anew));
        foreach (var place in old.Select(static g => g.Key).Union(now.Select(static g => g.Key)))
        {
            var first = old[place].Zip(now[place]).TakeWhile(static pair => pair.First == pair.Second).Count();
            if (!old[place].SequenceEqual(now[place])) yield return (place, Some(old[place], first), Some(now[place], first));
        }

        static ILookup<string, string> Sorted(string[] seen) =>
            seen.Select(static s => s.Split('\t')).ToLookup(static s => s[0], static s => Clock.Replace(s[1], "0:00"));
        static string Some(IEnumerable<string> all, int first) => $"({all.Count()}) {string.Join(" | ", all.Skip(first).Take(2))}";
    }

    [GeneratedRegex(@"\d+(:\d\d)+|(\d+(小时|[天时分秒])钟?)+")]
    private static partial Regex Clock { get; }

    [GeneratedRegex(@" at -?\d+,-?\d+$")]
    private static partial Regex Place { get; }
}

sealed partial class Eyes
{
    /// <summary>All that a screen shows, from top to bottom, behind its place and a tabulator: texts, pictures, bars, and which buttons rest.</summary>
    public string[] Seen(string screen)
    {
        if (Screen(screen) is not { } root) return [];
        const float row = 8;
        List<(string Place, string What, Vector3 At)> seen = [];
        Look(root, root.Name);
        return [.. seen.OrderBy(static s => -MathF.Round(s.At.Y / row)).ThenBy(static s => MathF.Round(s.At.X / row))
            .Select(static s => $"{s.Place}\t{s.What}")];

        void Look(Node node, string place)
        {
            if (!node.ActiveSelf) return;
            foreach (var component in node.Components)
                if (component.Enabled && What(component) is { Length: > 0 } what) seen.Add((place, $"{what}{Where(node)}", node.Position));
            foreach (var child in node.Children) Look(child, $"{place}/{Wordless.Replace(child.Name, "")}");
        }

        string Where(Node node)
        {
            const float step = 4;
            var at = (node.Position - root.Position) / root.World.M11 / step;
            return $" at {MathF.Round(at.X) * step},{MathF.Round(at.Y) * step}";
        }

        static string? What(Component component) => component switch
        {
            Widget { Alpha: 0 } or Label { Text: "" } => null,
            Label label => label.Text.Replace('\n', ' ') + Shade(label),
            Sprite sprite => sprite.SpriteName + Shade(sprite),
            Picture picture => picture.Source + Shade(picture),
            ProgressBar bar => $"{bar.Value:0.00}",
            Button { Interactable: false } => "disabled",
            _ => null,
        };

        static string Shade(Widget widget) =>
            (widget.Color with { A = 1 } == Color.White ? "" : $" #{Hex(widget.Color.R)}{Hex(widget.Color.G)}{Hex(widget.Color.B)}")
            + (widget is Image { Grey: true } ? " grey" : "") + (widget is Image { Amount: < 1 and var part } ? $" {part:0.00}" : "");
        static string Hex(float value) => ((int)(value * 15)).ToString("x");
    }

    /// <summary>Scrolls every list on a little, to the same place each time.</summary>
    public void Scroll(string screen)
    {
        const float far = 60;
        foreach (var list in Lists(screen)) list.Amount = Way(list) is > 0 and var way ? far / way : 0;
    }

    /// <summary>Where the player is: what is ticked, and how far each list is scrolled.</summary>
    public string[] Place(string screen)
    {
        const float step = 10;
        return [.. Ticks(screen, true), .. Lists(screen).Select(static list => $"{list.Node.Name} {MathF.Round(list.Amount * Way(list) / step) * step}")];
    }

    IEnumerable<ScrollView> Lists(string screen) => Screen(screen)?.GetComponentsBelow<ScrollView>().Where(static list => list.CanMove(list.Moves(vertical: true))) ?? [];

    static float Way(ScrollView list) => list.Panel is not { } panel ? 0
        : list.Moves(vertical: true) ? list.Content.Height - panel.ClipSize.Y : list.Content.Width - panel.ClipSize.X;

    /// <summary>Tabs and other boxes: those that are ticked, or those within reach that aren't.</summary>
    public string[] Ticks(string screen, bool set) =>
        [.. from box in Boxes(screen) where set ? IsTicked(box.Node) : !IsTicked(box.Node) && Reach(box.Node, out _) == null select box.Name];

    public bool Tick(string screen, string name)
    {
        if (Boxes(screen).FirstOrDefault(box => box.Name == name) is not { Node: { } box } || IsTicked(box)) return false;
        box.GetComponent<Button>()!.Clicked?.Invoke();
        return true;
    }

    static bool IsTicked(Node box) => box.Find("checkmark") is { ActiveSelf: true };

    /// <summary>Named by their words; equal ones by their place among themselves.</summary>
    IEnumerable<(string Name, Node Node)> Boxes(string screen) => Screen(screen) is not { } root ? []
        : from button in root.GetComponentsBelow<Button>()
            where button.Node.Name.StartsWith("(Checkbox)")
            let words = (button.Node.Find("uncheck") ?? button.Node.Find("selected"))?.GetComponentBelow<Label>(true)?.Text
            group button.Node by $"{button.Node.Name} {words}" into same
            from box in same.Select((node, i) => ($"{same.Key} {i}", node))
            select box;
}
