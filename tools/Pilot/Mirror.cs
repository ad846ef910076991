using System.Numerics;
using System.Text.RegularExpressions;
using Engine;

namespace Pilot;

/// <summary>Whether what lies open shows what it would show if it were opened now.</summary>
sealed partial class Play
{
    /// <summary>What stays over map and city, however often he comes and goes.</summary>
    static readonly string[] s_home =
        ["Release_MainMediator", "Release_MenuMediator", "Release_CurrencyMediator", "Release_MilitaryExploitsMediator", "Release_BuildingMediator"];

    /// <summary>What isn't closed either, but shows nothing of his.</summary>
    static readonly string[] s_lasting =
        ["Release_AdapterScreenMediator", "Release_MarqueeMediator", "Release_SceneMapMediator", "Release_TipMediator", "Release_BMaskMediator"];

    /// <summary>
    /// Opens window after window, page by page, and does each of the changes (lines with " ; " between them, or " &amp; " where several make
    /// one change) while it lies open. Then it opens the page anew and names what had been left as it was, and where the player was taken from
    /// his tab or his place in a list. What differs also when nothing was done lives by itself. "in SCREEN" looks at that window only; "by"
    /// before the changes leads there with the lines that follow it, for a window that opens only with something chosen.
    /// </summary>
    void Mirror(Words words)
    {
        const float patience = 3, little = 10;
        string[] windows = words.Try("in") ? [words.Next("screen")] : Client.Screens();
        var leads = words.Try("by");
        var changes = words.Lines.Split(" ; ");
        string[]? road = leads ? changes[0].Split(" & ") : null;
        if (leads) changes = changes[1..];
        string[] before = [.. Client.Screens(open: true).Except(windows.Length == 1 ? windows : [])]; // it may be the one that was opened for this
        HashSet<string> stale = [];
        foreach (var screen in windows.Except([.. before, .. s_scenes]))
        {
            foreach (var page in Pages(screen, before, road))
            {
                if (windows.Length == 1 && !Client.IsOpen(screen)) throw new ScriptException($"{screen} did not open");
                var there = Client.Places(screen);
                var alive = Differences(Look(screen, patience), Anew(there)).Concat(Differences(Look(screen, patience), Anew(there)))
                    .Select(static d => d.Place).ToHashSet();
                foreach (var change in changes)
                {
                    if (!Client.IsOpen(screen)) TurnTo(screen, before, road, page);
                    var (ticks, places) = (Client.Ticks(screen, true), Client.Places(screen));
                    foreach (var line in change.Split(" & ")) Do(line);
                    var (shown, led) = (Look(screen, patience), Client.Places(screen));
                    if (!Client.IsOpen(screen)) continue; // it has made way for something else
                    Client.Scroll(screen, places); // a list that has become shorter doesn't go so far any more
                    var lost = Client.Places(screen).Where(place => led.GetValueOrDefault(place.Key, place.Value) < place.Value - little).Select(static place => place.Key);
                    foreach (var left in ticks.Except(Client.Ticks(screen, true)).Concat(lost))
                        if (stale.Add($"{screen} {change} {left}")) Console.WriteLine($"{screen}, {change}: leads away from {left}");
                    foreach (var (part, was, now) in Differences(shown, Anew(led)))
                        if (!alive.Contains(part) && stale.Add($"{screen} {change} {part}"))
                            Console.WriteLine($"{screen}, {change}: {part} {was}, anew {now}");
                }
            }

            string[] Anew(Dictionary<string, float> places)
            {
                TurnTo(screen, before, road, Client.Ticks(screen, true));
                Client.Scroll(screen, places);
                return Look(screen, 1);
            }
        }
        if (stale.Count > 0) throw new ScriptException($"{stale.Count} things were left as they had been");
    }

    /// <summary>
    /// What was looked at, asked for or read last, what falls by lot, the tutorial's windows, and marks that a look takes away until the next
    /// start: after a restart they begin anew, as the chat does. And where a mere look spends something.
    /// </summary>
    static readonly string[] s_passing =
    [
        "Release_ActivityRewardMediator", "Release_AliianceMediator", "Release_AtkTaskMediator", "Release_CampSelectResultMediator",
        "Release_ChatMediator", "Release_EmailMediator", "Release_FriendMediator", "Release_GeneralGemInMediator",
        "Release_GeneralTeamChangeMediator", "Release_GrainPrintAwardDisplayMediator", "Release_GuideMediator", "Release_GuideEndMediator",
        "Release_InstanceLevelMediator", "Release_NoticeMediator", "Release_RoleCreateMediator", "Release_SupplyTipMediator",
        "Release_ThreeKindomsLevelMediator", "Release_ThreeKindomsWarMediator", "sp_redpoint_btn_renown", "sp_redpoint_btn_tavern",
        "sp_friend_recourse", "btn_switch_top", "go_menu_top", "_chat", "btn_assistant/(Label)lbl_tips",
    ];

    /// <summary>
    /// Closes the game and comes back, and names what menus, resources and city had shown otherwise before; "everywhere" also what the windows
    /// had, page by page. The realm's time hardly moves meanwhile, so that nothing else can have changed.
    /// </summary>
    void Again(Words words)
    {
        const float settles = 6, glance = 0.7f; // the realm waits a moment before it tells what has happened
        const string fresh = " #fec"; // the words of a button that was disabled at times are white from then on
        var everywhere = words.Try("everywhere");
        if (!_clients.ContainsKey(_name)) ComeBack();
        var (home, stale) = (Client.IsOpen(s_home[^1]), 0);
        string[] lasting = [.. s_home, .. s_lasting, .. s_scenes];
        Uncover(lasting);
        try
        {
            var before = Survey();
            var alive = Differ(before, before = Survey()).Select(static d => d.Place).ToHashSet();
            Stop(_name);
            ComeBack();
            Uncover(lasting); // offers may greet him
            if (Client.IsOpen(Field)) throw new ScriptException("his troops still fight, and he was led back to them");
            if (home != Client.IsOpen(s_home[^1])) Do("click (Button)btn_building in Release_MenuMediator");
            var now = Survey();
            alive.UnionWith(Differ(now, Survey()).Select(static d => d.Place));
            foreach (var (place, was, wanted) in Differ(before, now))
            {
                if (alive.Contains(place) || s_passing.Any(place.Contains) || was.Replace(fresh, "") == wanted.Replace(fresh, "")) continue;
                if (!s_home.Any(place.StartsWith) && IsLittle(was, wanted)) continue;
                stale++;
                Console.WriteLine($"{place} {was}, after a restart {wanted}");
            }
        }
        finally { _still = false; }
        Client.SetDate(_clock.GetUtcNow());
        if (stale > 0) throw new ScriptException($"{stale} things were not as they are after a restart");

        Dictionary<string, string[]> Survey()
        {
            _still = false;
            RunFor(settles);
            _still = true;
            var open = Client.Screens(open: true);
            // The ground is moved.
            var seen = s_home.ToDictionary(static screen => screen, screen => Client.Seen(screen).Select(static one => Place.Replace(one, "")).ToArray());
            string[] windows = everywhere ? [.. Client.Screens().Except([.. open, .. s_scenes, .. s_passing])] : [];
            foreach (var screen in windows)
                foreach (var _ in Pages(screen, open))
                    if (Look(screen, glance) is { Length: > 0 } shown) seen.TryAdd(string.Join(' ', [screen, .. Client.Ticks(screen, true)]), shown);
            return seen;
        }

        // Other people's figures and bars of time move on while he is away.
        static bool IsLittle(string was, string now)
        {
            const float share = 0.05f, barely = 0.02f;
            var figures = Amount.Matches(was).Zip(Amount.Matches(now), static (old, anew) => (Old: float.Parse(old.Value), New: float.Parse(anew.Value)));
            return Amount.Replace(was, "") == Amount.Replace(now, "")
                && figures.All(static figure => MathF.Abs(figure.Old - figure.New) <= MathF.Max(barely, share * figure.New));
        }

        // A window that isn't there has made way for something else. Where words are missing, something would have to be chosen first.
        static IEnumerable<(string Place, string Was, string Now)> Differ(Dictionary<string, string[]> old, Dictionary<string, string[]> anew) =>
            from page in old.Keys.Intersect(anew.Keys)
                where s_home.Contains(page) || !Places(old[page], filled: true).Except(Places(anew[page], filled: true)).Intersect(Places(anew[page])).Any()
                from difference in Differences(old[page], anew[page])
                select ($"{page}: {difference.Place}", difference.Was, difference.Now);

        static IEnumerable<string> Places(string[] seen, bool filled = false) =>
            seen.Select(static s => s.Split('\t')).Where(s => !filled || s[1] != "").Select(static s => s[0]);
    }

    /// <summary>Logs in whoever plays here: the player that scripts enter with, or one who lives.</summary>
    void ComeBack()
    {
        if (_players.Contains("player" + _name)) Do("enter");
        else
        {
            Start();
            foreach (var line in s_laterEntry) Do(line);
        }
    }

    // ---- leafing --------------------------------------------------------------------------------------------------

    /// <summary>Turns to each page of a window, then closes it. A page is named by its tab, the first by nothing.</summary>
    IEnumerable<string> Pages(string screen, string[] below, string[]? road = null)
    {
        TurnTo(screen, below, road);
        foreach (var page in Client.Ticks(screen, false).Prepend(""))
        {
            TurnTo(screen, below, road, page);
            yield return page;
        }
        Uncover(below);
    }

    /// <summary>Opens a window anew at the page with these tabs, by itself or with the lines that lead there.</summary>
    void TurnTo(string screen, string[] below, string[]? road, params string[] tabs)
    {
        Uncover(below);
        if (road == null) Client.Show(screen, true);
        else foreach (var line in road) Do(line);
        RunFor(0.5f);
        foreach (var tab in tabs) if (Client.Tick(screen, tab)) RunFor(0.3f);
        Client.Scroll(screen, []);
    }

    void Uncover(string[] below)
    {
        const int stubborn = 8;
        for (var tries = 0; tries < stubborn && Client.Screens(open: true).Except(below).FirstOrDefault() is { } open; tries++) Client.Show(open, false);
        RunFor(0.1f);
    }

    /// <summary>All that a window shows, also at the beginning of its long lists, whose few views show other rows there.</summary>
    string[] Look(string screen, float seconds)
    {
        const float settles = 0.1f;
        RunFor(seconds);
        var shown = Client.Seen(screen);
        if (Client.Wind(screen) is not { Length: > 0 } places) return shown;
        RunFor(settles);
        var above = Client.Seen(screen);
        Client.Wind(screen, places);
        RunFor(settles);
        return [.. shown, .. above.Select(static one => "above in " + one)];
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
            seen.Select(static s => s.Split('\t')).Where(static s => s[1] != "").ToLookup(static s => s[0], static s => Clock.Replace(s[1], "0:00"));
        static string Some(IEnumerable<string> all, int first) => $"({all.Count()}) {string.Join(" | ", all.Skip(first).Take(2))}";
    }

    [GeneratedRegex(@"\d+(:\d\d)+|(\d+(小时|[天时分秒])钟?)+")]
    private static partial Regex Clock { get; }

    [GeneratedRegex(@"\d+(\.\d+)?")]
    private static partial Regex Amount { get; }

    [GeneratedRegex(@" at -?\d+,-?\d+$")]
    private static partial Regex Place { get; }
}

sealed partial class Eyes
{
    /// <summary>
    /// All that a screen shows, from top to bottom, behind its place and a tabulator: texts, pictures, bars, and which buttons rest. Nothing
    /// stands behind the place of what has no text or picture yet.
    /// </summary>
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
                if (component.Enabled && What(component) is { } what) seen.Add((place, what == "" ? "" : $"{what}{Where(node)}", node.Position));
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
            Widget { Alpha: 0 } => null,
            Label { Text: "" } => "",
            Label label => label.Text.Replace('\n', ' ') + Shade(label),
            Sprite sprite => sprite.SpriteName.Replace("_hover", "") + Shade(sprite), // wherever the mouse happens to rest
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

    /// <summary>Scrolls every list to its place, as far as it goes; to its end where none is given.</summary>
    public void Scroll(string screen, Dictionary<string, float> places)
    {
        foreach (var (name, list) in Lists(screen))
            list.Amount = Way(list) is > 0 and var way ? Math.Clamp(places.GetValueOrDefault(name, way) / way, 0, 1) : 0;
    }

    /// <summary>How far each list is scrolled.</summary>
    public Dictionary<string, float> Places(string screen) => Lists(screen).ToDictionary(static one => one.Name, static one => one.List.Amount * Way(one.List));

    /// <summary>Takes the lists that show all their rows in a few views to their beginning, or back, and says where they were.</summary>
    public float[] Wind(string screen, params float[] to)
    {
        List<ScrollView> lists = [.. Lists(screen).Select(static one => one.List).Where(static list => list.Node.GetComponentBelow<WrapList>() != null)];
        float[] places = [.. lists.Select(static list => list.Amount)];
        foreach (var (i, list) in lists.Index()) list.Amount = to.ElementAtOrDefault(i);
        return places;
    }

    IEnumerable<(string Name, ScrollView List)> Lists(string screen) => Screen(screen) is not { } root ? []
        : from list in root.GetComponentsBelow<ScrollView>()
            where list.CanMove(list.Moves(vertical: true))
            group list by list.Node.Name into same
            from one in same.Select((list, i) => ($"{same.Key} {i}", list))
            select one;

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
