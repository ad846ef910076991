using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A text that the player types. It shows in the first label below its node; where it is longer than that, the part around the caret
/// is seen.
/// </summary>
public sealed class InputField : Component, ITouchable, IKeyTarget
{
    const float Blink = 0.5f, DoubleClick = 0.4f;

    string _value = "", _placeholder = "", _composing = "";
    int _caret, _anchor, _composingCaret, _first;
    bool _password, _focused, _word;
    float _time, _sincePress = DoubleClick;
    Label? _label;
    FieldMark? _mark;
    Color _color;

    public string Value
    {
        get => _value;
        set
        {
            value ??= "";
            if (Limit > 0 && value.Length > Limit) value = value[..Limit];
            if (_value == value) return;
            _value = value;
            _caret = _anchor = value.Length;
            Show();
            Changed?.Invoke();
        }
    }

    /// <summary>Shown faintly while there is no text.</summary>
    public string Placeholder { get => _placeholder; set { _placeholder = value ?? ""; Show(); } }
    public bool Password { get => _password; set { _password = value; Show(); } }
    public bool Multiline { get; set; }
    /// <summary>The most characters it takes; 0 for any number.</summary>
    public int Limit { get; set; }

    /// <summary>Gets the text so far, the place and the new character; gives the character to take, or '\0' for none.</summary>
    public Func<string, int, char, char>? Validator { get; set; }
    public Action? Changed { get; set; }
    public Action? Submitted { get; set; }

    public bool Focused => _focused;

    protected override void Awake()
    {
        _label = Node.GetComponentBelow<Label>(true);
        if (_label != null)
        {
            _label.Markup = false;
            _color = _label.Color;
            _mark = new Node("caret", _label.Node).AddComponent<FieldMark>();
            _mark.Node.SetActive(false);
        }
        if (Node.GetComponent<Widget>() is { } own) own.Touchable = true;
        Show();
    }

    protected override void OnDisable()
    {
        if (_focused && UiRoot.Of(Node) is { } root) root.Focus = null;
    }

    public override Component Copy()
    {
        var copy = (InputField)base.Copy();
        (copy._label, copy._mark, copy._focused) = (null, null, false);
        return copy;
    }

    // ---- keys -------------------------------------------------------------------------------------------------

    void IKeyTarget.OnFocus(bool focused)
    {
        Settle();
        _focused = focused;
        if (!focused) _sincePress = DoubleClick;
        if (UiRoot.Of(Node) is { Window: { } window } root)
        {
            if (focused && Node.GetComponent<Widget>() is { } widget)
            {
                var r = widget.LocalRect.Transform(Node.World);
                var (x, y) = (root.DesignWidth / 2f, root.DesignHeight / 2f);
                window.StartTyping(new SKRect(r.X + x, y - r.Top, r.Right + x, y - r.Y), _password);
            }
            else window.StopTyping();
        }
        Show();
    }

    /// <summary>Who goes on elsewhere before he has confirmed means what he sees.</summary>
    public void Settle()
    {
        (var composed, _composing) = (_composing, "");
        if (composed != "") Insert(composed);
    }

    void IKeyTarget.OnText(string text)
    {
        _composing = "";
        Insert(text);
    }

    void IKeyTarget.OnComposing(string text, int caret)
    {
        (_composing, _composingCaret) = (text, Math.Clamp(caret, 0, text.Length));
        Show();
    }

    bool IKeyTarget.OnKey(Key key, KeyMods mods)
    {
        if (_composing != "") return true; // the input method's own
        var select = (mods & KeyMods.Shift) != 0;
        if ((mods & (KeyMods.Control | KeyMods.Command)) != 0)
        {
            if (key == Key.A) SelectAll();
            else if (key is Key.C or Key.X && _anchor != _caret && !_password)
            {
                UiRoot.Of(Node)!.Clipboard = Selected;
                if (key == Key.X) Insert("");
            }
            else if (key == Key.V) Insert(UiRoot.Of(Node)!.Clipboard);
            else if (key is Key.Left or Key.Home) Go(key == Key.Home || _password ? 0 : WordBounds.Step(_value, _caret, -1), select);
            else if (key is Key.Right or Key.End) Go(key == Key.End || _password ? _value.Length : WordBounds.Step(_value, _caret, 1), select);
            else return false;
            Show();
            return true;
        }
        switch (key)
        {
            case Key.Left: Go(!select && _caret != _anchor ? Math.Min(_caret, _anchor) : Step(-1), select); break;
            case Key.Right: Go(!select && _caret != _anchor ? Math.Max(_caret, _anchor) : Step(1), select); break;
            case Key.Up or Key.Down when Multiline && _label != null: Go(Row(key == Key.Down ? 1.5f : -0.5f), select); break;
            case Key.Home: Go(_value[.._caret].LastIndexOf('\n') + 1, select); break;
            case Key.End: Go(_value.IndexOf('\n', _caret) is >= 0 and var end ? end : _value.Length, select); break;
            case Key.Backspace or Key.Delete:
                if (_caret == _anchor) _caret = Step(key == Key.Delete ? 1 : -1);
                Insert("");
                break;
            case Key.Enter when Multiline: Insert("\n"); break;
            case Key.Enter: Submitted?.Invoke(); break;
            case Key.Tab: Leave(select ? -1 : 1); break;
            default: return false;
        }
        return true;
    }

    /// <summary>Hands the keys to the next field of the same panel, or to the one before.</summary>
    void Leave(int way)
    {
        if (UiRoot.Of(Node) is not { } root || Panel.Of(Node) is not { } panel) return;
        var fields = panel.Node.GetComponentsBelow<InputField>();
        var next = fields[(fields.IndexOf(this) + way + fields.Count) % fields.Count];
        root.Focus = next.Node;
        next.SelectAll();
    }

    /// <summary>What is typed next takes the place of the whole text.</summary>
    public void SelectAll()
    {
        (_anchor, _caret) = (0, _value.Length);
        Show();
    }

    string Selected => _value[Math.Min(_caret, _anchor)..Math.Max(_caret, _anchor)];

    void Go(int index, bool select)
    {
        _caret = index;
        if (!select) _anchor = index;
        Show();
    }

    /// <summary>The place one character on or back; a pair of surrogates is one.</summary>
    int Step(int way)
    {
        var next = Math.Clamp(_caret + way, 0, _value.Length);
        return next > 0 && next < _value.Length && char.IsSurrogatePair(_value[next - 1], _value[next]) ? next + way : next;
    }

    /// <summary>The place over or under the caret, so many rows below the upper end of its own.</summary>
    int Row(float rows)
    {
        var layout = _label!.Layout;
        return _value == "" ? 0 : layout.IndexAt(layout.CaretAt(_caret) + new Vector2(0, rows * layout.FontSize * TextStyle.Line));
    }

    /// <summary>Puts a text in place of what is selected, as far as validator and limit let it.</summary>
    void Insert(string text)
    {
        var (from, to) = (Math.Min(_caret, _anchor), Math.Max(_caret, _anchor));
        var result = new StringBuilder(_value, 0, from, _value.Length + text.Length);
        foreach (var typed in text)
        {
            if (typed == '\r' || char.IsControl(typed) && !(typed == '\n' && Multiline)) continue;
            if (Limit > 0 && result.Length + _value.Length - to >= Limit) break;
            var taken = Validator == null ? typed : Validator(result.ToString(), result.Length, typed);
            if (taken != '\0') result.Append(taken);
        }
        if (result.Length > 0 && char.IsHighSurrogate(result[^1])) result.Length--;
        _caret = _anchor = result.Length;
        var changed = result.Append(_value, to, _value.Length - to).ToString();
        if (changed == _value) { Show(); return; }
        _value = changed;
        Show();
        Changed?.Invoke();
    }

    // ---- pointer ----------------------------------------------------------------------------------------------

    bool ITouchable.HoldsDrag => true;
    void ITouchable.OnDrag(Vector2 delta) { if (!_word) Go(Pointed().Edge, select: true); }

    void ITouchable.OnPress(bool down)
    {
        if (!down) return;
        if (_composing != "" && UiRoot.Of(Node) is { } root)
        {
            root.Focus = null; // else the input method would go on with it at the new place
            root.Focus = Node;
        }
        var (edge, character) = Pointed();
        _word = _sincePress < DoubleClick && edge == _caret;
        _sincePress = _word ? DoubleClick : 0;
        if (_word) (_anchor, edge) = _password ? (0, _value.Length) : WordBounds.At(_value, character);
        Go(edge, select: _word);
    }

    /// <summary>The nearest edge between two characters, and the character under the pointer.</summary>
    (int Edge, int Character) Pointed()
    {
        if (_label == null || _value == "" || UiRoot.Of(Node) is not { CurrentTouch: { } touch } root) return (_value.Length, _value.Length);
        var (at, r) = (root.ToLocal(_label.Node, touch.Position), _label.LocalRect);
        var place = new Vector2(at.X - r.X, r.Top - at.Y);
        var shown = _label.Layout.IndexAt(place);
        var edge = Math.Min(_value.Length, _first + shown);
        return (edge, edge > 0 && _label.Layout.CaretAt(shown).X > place.X ? edge - 1 : edge);
    }

    // ---- picture ----------------------------------------------------------------------------------------------

    void Show()
    {
        _time = 0;
        if (_label == null || _mark == null) return;
        var empty = _value == "" && _composing == "";
        _label.Color = empty ? _color.Faded(0.55f) : _color;
        var (text, caret) = (_value, _caret);
        if (_composing != "") (text, caret) = (text.Insert(_caret, _composing), _caret + _composingCaret);
        if (_password) text = new string('•', text.Length);
        _first = 0;
        if (!Multiline && !empty) text = Window(text, caret);
        _label.Text = empty ? _placeholder : text;
        _mark.Node.SetActive(_focused);
        if (!_focused) return;
        _mark.Label = _label;
        _mark.Caret = empty ? 0 : caret - _first;
        var (from, to) = _composing != "" ? (_caret, _caret + _composing.Length) : (Math.Min(_caret, _anchor), Math.Max(_caret, _anchor));
        (_mark.From, _mark.To) = (from - _first, to - _first);
        _mark.Underline = _composing != "";
        _mark.Show(true);
    }

    /// <summary>The part of a long line that is seen: as much as has room, with the caret in it.</summary>
    string Window(string text, int caret)
    {
        var whole = new TextLayout(text, _label!.Layout.Style with { Overflow = TextOverflow.Grow, MaxLines = 0 });
        var room = _label.Width;
        if (whole.Size.X <= room) return text;
        while (_first < caret && whole.CaretAt(caret).X - whole.CaretAt(_first).X > room - 2) _first++;
        var end = caret;
        while (end < text.Length && whole.CaretAt(end + 1).X - whole.CaretAt(_first).X <= room) end++;
        return text[_first..end];
    }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        if (!_focused) return;
        _time += seconds;
        _sincePress += seconds;
        _mark?.Show(_time % (2 * Blink) < Blink);
    }
}

/// <summary>Caret and selection of an input field, drawn over its label.</summary>
sealed class FieldMark : Widget
{
    bool _lit;

    public Label? Label;
    public int Caret, From, To;
    public bool Underline;

    public void Show(bool lit)
    {
        _lit = lit;
        if (Label is { Alive: true } label)
        {
            Pivot = label.Pivot;
            SetSize(label.Width, label.Height);
        }
        Changed();
    }

    protected internal override Edges Reach => Edges.Even(4);

    protected internal override void Draw(Canvas canvas, SKRect area)
    {
        if (Label is not { Alive: true } label) return;
        var (layout, corner) = (label.Layout, new Vector2(area.Left, area.Top));
        var height = layout.FontSize * 1.2f;
        if (To > From)
            foreach (var (start, width) in layout.Stretches(From, To))
            {
                var a = corner + start;
                if (Underline) canvas.DrawRect(SKRect.Create(a.X, a.Y + height - 1, width, 1.5f), (SKColor)label.Color);
                else canvas.DrawRect(SKRect.Create(a.X, a.Y, width, height), new SKColor(70, 130, 180, 90));
            }
        if (!_lit) return;
        var at = corner + (label.Text == "" || Caret == 0 ? layout.CaretAt(0) : layout.CaretAt(Caret));
        canvas.DrawRect(new SKRect(at.X, at.Y + 1, at.X + 1.6f, at.Y + height - 1), (SKColor)label.Color.WithAlpha(1));
    }
}
