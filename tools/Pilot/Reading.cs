using System.Numerics;
using System.Text.RegularExpressions;
using Engine;

namespace Pilot;

/// <summary>
/// Reads along with a player, and notes what went by itself before he could have read it. Time counts only while a text can be seen, and what comes
/// back soon he may read then. What he touches away he has had enough of, and captions go with what they belong to: so a place counts once a text has
/// gone there before his eyes, soon after it came, while he touched nothing.
/// </summary>
sealed class Reading(Func<UiRoot?> ui)
{
    /// <summary>Seconds until he looks there, and signs that he then reads in each.</summary>
    const float Notice = 0.7f, Pace = 6;
    const int Number = 2; // taken in at a glance, like a word of two signs

    /// <summary>Seconds: for which a press may have taken a text away, elsewhere and in its own window; between which a text comes and goes; until it is back.</summary>
    const float Answer = 0.7f, Effect = 2, Flicker = 0.45f, Passing = 15, Soon = 120;

    /// <summary>How faint a text can still be read, and how near to the edge it has rather been moved out of the picture.</summary>
    const float Faded = 0.5f, Edge = 40;

    /// <summary>What a fight throws up has the fight's pace, thanks that of the gifts, and the chat keeps its lines: these are counted apart.</summary>
    static readonly string[] s_apart =
        ["(Label)lbl_show_item", "(Label)lbl_skill", "(Label)lbl_general_say", "(Label)lbl_acquire", "(Label)lbl_interrupt_tip", "(Label)lbl_chat_text"];

    sealed record Text((Node Window, string Letters) Key, string Words, float Needs, double Came)
    {
        public Label Label = null!;
        public float Seen;
        public int Look;
        public double Went;
        public Node Window => Key.Window;
        public string Place => $"{Window.Name}/{Label.Node.Name}";
    }

    readonly Dictionary<(Node Window, string Letters), Text> _texts = [];
    readonly Dictionary<string, (string Letters, int Signs)> _known = [];
    readonly HashSet<string> _passing = [];
    readonly List<Text> _gone = [];
    Node? _touched;
    double _now, _touchedAt;
    int _look, _hidden;

    public void Touch(Vector2 at)
    {
        if (ui() is not { } root) return;
        _touched = root.Hit(new(at.X - root.DesignWidth / 2f, root.DesignHeight / 2f - at.Y)) is { } hit ? Eyes.Layout(hit) : null;
        _touchedAt = double.PositiveInfinity;
    }

    public void LetGo() => _touchedAt = _now;

    public void Look(float seconds)
    {
        if (ui() is not { } root) return;
        _now += seconds;
        _look++;
        var top = root.Hit(default) is { } hit ? Eyes.Layout(hit) : null; // a window keeps touches off all that lies below it, also beside it
        _hidden = top != null && Eyes.Hides(top) ? Depth(top) : int.MinValue;
        foreach (var window in root.Node.Children) Look(window, null, 1, seconds);
        foreach (var (key, text) in _texts)
        {
            if (text.Look == _look) continue;
            _texts.Remove(key);
            text.Went = _now;
            if (text.Seen >= text.Needs) _gone.RemoveAll(earlier => earlier.Key == key && earlier.Seen < earlier.Needs && _now - earlier.Went < Soon);
            var (idle, lived) = (_now - _touchedAt, _now - text.Came);
            var answered = idle < (text.Window == _touched ? Effect : Eyes.Guides(text.Window) ? Answer : 0);
            if (answered || !text.Window.ActiveInHierarchy || lived < Flicker || !root.Area.Inflate(-Edge).Contains(Center(root, text.Label))) continue;
            if (idle > Answer && lived < Passing && Depth(text.Window) >= _hidden) _passing.Add(text.Place);
            _gone.Add(text);
        }
    }

    void Look(Node node, Node? window, float strength, float seconds)
    {
        if (!node.ActiveSelf) return;
        window = node.Name == "Anchor" ? null : window ?? node;
        for (var i = 0; i < node.Components.Count; i++) // an enumerator for each node would cost more than all else
        {
            var component = node.Components[i];
            if (component is Panel panel) strength *= panel.Alpha;
            else if (component is Widget widget) strength *= widget.Alpha;
            if (component is Label { Enabled: true, Text: not "" } label && window != null) Read(label, window, strength, seconds);
        }
        for (var i = 0; i < node.Children.Count; i++) Look(node.Children[i], window, strength, seconds);
    }

    void Read(Label label, Node window, float strength, float seconds)
    {
        if (!_known.TryGetValue(label.Text, out var known))
        {
            var words = Eyes.Plain(label.Text);
            _known[label.Text] = known = (string.Concat(words.Where(char.IsLetter)), words.Count(char.IsLetter) + Regex.Count(words, @"\d+") * Number);
        }
        if (known.Letters == "") return;
        var key = (window, known.Letters); // a number that runs leaves the words the same
        if (!_texts.TryGetValue(key, out var text))
            _texts[key] = text = new(key, Eyes.Plain(label.Text), Notice + known.Signs / Pace, _now);
        if (text.Look == _look) return;
        (text.Look, text.Label) = (_look, label);
        if (text.Seen < text.Needs && strength >= Faded && Depth(window) >= _hidden) text.Seen += seconds;
    }

    static Vector2 Center(UiRoot root, Label label)
    {
        Matrix4x4.Invert(root.Node.World, out var into);
        return label.LocalRect.Transform(label.Node.World * into).Intersect(root.Area).Center;
    }

    static int Depth(Node window) => window.GetComponent<Panel>()?.Depth ?? 0;

    /// <summary>What he could not read since he was asked last: how much, and each text, the worst first.</summary>
    public string[] Report()
    {
        var all = _gone.FindAll(text => _passing.Contains(text.Place)).ToLookup(static text => s_apart.Contains(text.Label.Node.Name));
        _gone.Clear();
        return
        [
            $"{Missed(all[false]).Count()} of {all[false].Count()} texts that come and go were gone before he could read them",
            .. Missed(all[false]).GroupBy(static text => (text.Place, text.Words)).OrderBy(static same => same.Min(static text => text.Seen / text.Needs))
                .Select(static same => FormattableString.Invariant(
                    $"{same.Count(),5} x {same.Key.Words}: {same.Min(static text => text.Seen):0.0} s of {same.First().Needs:0.0} ({same.Key.Place})")),
            $"apart from these, {string.Join(", ", all[true].GroupBy(static text => text.Place).Select(static place => $"{Missed(place).Count()} of {place.Count()} in {place.Key}"))}",
        ];

        static IEnumerable<Text> Missed(IEnumerable<Text> texts) => texts.Where(static text => text.Seen < text.Needs);
    }
}
