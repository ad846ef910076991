using System.Numerics;

namespace Engine;

public sealed partial class UiRoot
{
    const float DragDistance = 6, Slip = 15, Fingertip = 24, DoubleClick = 0.4f, Glance = 0.25f, Reading = 1.2f;
    const int Caption = 6;
    const int Halt = 3; // frames, however long they take: nobody has seen yet what his first click has brought

    readonly Touch[] _touches = [new(), new(), new(), new(), new()];
    readonly ScrollView?[] _scrolled = new ScrollView?[5];
    readonly bool[] _down = new bool[5];
    Node? _hovered;
    (Node Node, Panel? Window, Vector2 At, double Time, long Frame, bool Again)? _clicked;
    (string Caption, Panel? Window, Vector2 At, double Time)? _used;
    bool _watched, _meant;
    double _handledAt = double.NegativeInfinity;

    /// <summary>For how many seconds nobody has touched mouse, screen or keys.</summary>
    public double Rested => _down.Contains(true) ? 0 : FrameClock.Current.RealTime - _handledAt;

    /// <summary>When something was last pressed.</summary>
    public double PressedAt { get; private set; } = double.NegativeInfinity;

    /// <summary>Where the mouse is, or the finger that moved last.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>The touch whose notices are being given.</summary>
    public Touch? CurrentTouch { get; private set; }

    /// <summary>The node that was last pressed, such as an input field that the keys go to.</summary>
    public Node? Focus
    {
        get => field is { Alive: true } ? field : null;
        set
        {
            if (field == value) return;
            var old = field;
            field = value;
            if (old is { Alive: true }) foreach (var input in old.Components.OfType<IKeyTarget>().ToArray()) input.OnFocus(false);
            if (value != null) foreach (var input in value.Components.OfType<IKeyTarget>().ToArray()) input.OnFocus(true);
        }
    }

    public bool IsPressed(Node node)
    {
        for (var i = 0; i < _touches.Length; i++) if (_down[i] && _touches[i].Pressed is { Alive: true } pressed && pressed.IsBelow(node)) return true;
        return false;
    }

    /// <summary>The place where a pointer is kept: its own while it is down, else the first one free; the mouse has the first.</summary>
    int Slot(int pointer)
    {
        if (pointer == 0) return 0;
        for (var i = 1; i < _touches.Length; i++) if (_down[i] && _touches[i].Id == pointer) return i;
        for (var i = 1; i < _touches.Length; i++) if (!_down[i]) return i;
        return _touches.Length - 1;
    }

    public void PointerDown(int pointer, Vector2 at)
    {
        var finger = Slot(pointer);
        _touches[finger].Id = pointer;
        var touch = Begin(finger, at);
        _down[finger] = true;
        (touch.Start, touch.Delta, touch.Farthest, touch.Dragging) = (at, default, 0, false);
        touch.Pressed = touch.Current = Hit(at);
        Hover(touch.Pressed);
        var second = Before(at) is { Again: false };
        if (touch.Pressed is { } hit && !_meant)
            if (IsTooNew(hit) || IsAnother(hit, at)) touch.Pressed = null;
            else if (Before(at) is { } first && first.Window != WindowOf(hit)) (touch.Pressed, _clicked) = (null, null);
            else if (ScrollView.Above(hit) is { Glides: true } list) touch.Pressed = list.Node; // it stops the list, and no more
        _meant = false;
        touch.Origin = touch.Pressed;
        _scrolled[finger] = null;
        if (!second) Focus = touch.Pressed; // the second half of a double click leaves the keys where the first has led them
        if (touch.Pressed is { } pressed)
        {
            PressedAt = FrameClock.Current.RealTime;
            ScrollView.Above(pressed)?.Hold(true);
            touch.Told = Hears(pressed);
            if (touch.Told) Tell(pressed, static (t, _) => t.OnPress(true), default);
        }
        CurrentTouch = null;
    }

    public void PointerMove(int pointer, Vector2 at)
    {
        var finger = Slot(pointer);
        if (!_down[finger])
        {
            Pointer = _touches[finger].Position = at;
            if (finger == 0) Hover(Hit(at));
            return;
        }
        var before = _touches[finger].Position;
        var touch = Begin(finger, at);
        touch.Delta = at - before;
        touch.Current = Hit(at);
        if (touch.Pressed is { Alive: true } && touch.Delta != Vector2.Zero)
        {
            touch.Farthest = MathF.Max(touch.Farthest, Vector2.Distance(at, touch.Start));
            if (!touch.Dragging && touch.Farthest > DragDistance) StartDrag(finger, touch);
            if (touch.Dragging)
            {
                if (Hears(touch.Pressed)) Tell(touch.Pressed, static (t, delta) => t.OnDrag(delta), touch.Delta);
                if (_scrolled[finger] is { Alive: true } view) view.Drag(ToParent(view.Node, touch.Delta));
            }
        }
        CurrentTouch = null;
    }

    public void PointerUp(int pointer, Vector2 at)
    {
        var finger = Slot(pointer);
        if (!_down[finger]) return;
        PointerMove(pointer, at);
        End(finger, Begin(finger, at));
        if (finger == 0) Hover(Hit(at));
    }

    /// <summary>Ends what finger and mouse are doing, without a click or a drop: nobody will hear of their release.</summary>
    void LetGo()
    {
        for (var finger = 0; finger < _touches.Length; finger++)
        {
            if (!_down[finger]) continue;
            var touch = Begin(finger, _touches[finger].Position);
            touch.Current = null;
            End(finger, touch);
        }
        Hover(null);
    }

    void End(int finger, Touch touch)
    {
        _down[finger] = false;
        var (pressed, dragging, clicks) = (touch.Pressed, touch.Dragging, !touch.Dragging || Slips(touch));
        if (_scrolled[finger] is { Alive: true } view) view.EndDrag(stops: clicks);
        else if (pressed is { Alive: true }) ScrollView.Above(pressed)?.Release();
        _scrolled[finger] = null;
        if (pressed is { Alive: true } && touch.Told) // also a button that was switched off meanwhile, or it would be held for ever
        {
            Tell(pressed, static (t, _) => t.OnPress(false), default);
            if (dragging) Tell(pressed, static (t, _) => t.OnDragEnd(), default);
            if (clicks && touch.Origin is { Alive: true } origin && touch.Current == origin && Hears(origin)) Click(origin, touch.Position);
        }
        else if (clicks && touch.Current == pressed && Before(touch.Position) == null
            && pressed?.GetComponent<Button>() is { Interactable: false, Refusal: { } refuse })
            refuse();
        if (dragging && pressed is { Alive: true } && touch.Current is { Alive: true } below && below != pressed)
            foreach (var target in below.Components.OfType<ITouchable>().ToArray()) target.OnDrop(pressed);
        (touch.Pressed, touch.Dragging, CurrentTouch) = (null, false, null);
    }

    /// <summary>The click that was made here a moment ago. If it has brought another window under the finger, the next press is lost, too.</summary>
    (Node Node, Panel? Window, Vector2 At, double Time, long Frame, bool Again)? Before(Vector2 at) => _clicked is { } last
        && (FrameClock.Current.RealTime - last.Time < DoubleClick || FrameClock.Current.Frame - last.Frame <= Halt)
        && IsNear(at, last.At) ? last : null;

    bool IsNear(Vector2 at, Vector2 before) => Vector2.Distance(at, before) <= (CurrentTouch == _touches[0] ? DragDistance : Fingertip);

    /// <summary>
    /// Whoever claims one thing after the other at the same place doesn't mean the button with another caption that follows the last one there,
    /// until he can have read it.
    /// </summary>
    bool IsAnother(Node node, Vector2 at) => _used is { } last && FrameClock.Current.RealTime - last.Time < Reading && IsNear(at, last.At)
        && CaptionOf(node) is { } caption && caption != last.Caption && WindowOf(node) == last.Window;

    /// <summary>The words on a button, without numbers, which may count on.</summary>
    static string? CaptionOf(Node node) => node.GetComponent<Button>() is { Interactable: true, Repeats: false }
        && node.GetComponentsBelow<Label>() is [{ Text: { Length: > 0 and <= Caption } text }] ? string.Concat(text.Where(static c => !char.IsDigit(c))) : null;

    /// <summary>
    /// People click twice at a desk and mean one click: the second does nothing, whatever lies there by then, save on the same text field or
    /// a button that repeats. Whoever goes on clicking means it: from the third on they count everywhere.
    /// </summary>
    void Click(Node node, Vector2 at)
    {
        var last = Before(at);
        var second = last is { Again: false };
        _clicked = (node, WindowOf(node), at, FrameClock.Current.RealTime, FrameClock.Current.Frame, last != null);
        if (second && (last!.Value.Node != node || node.GetComponent<Button>() is { Repeats: false })) return;
        _used = CaptionOf(node) is { } caption ? (caption, WindowOf(node), at, FrameClock.Current.RealTime) : null;
        Tell(node, static (t, _) => t.OnClick(), default);
    }

    /// <summary>The next click stands for itself and is meant for what lies there, however soon it comes.</summary>
    public void ForgetClick() => (_clicked, _used, _meant) = (null, null, true);

    /// <summary>What was drawn last is on the screen, before somebody's eyes.</summary>
    public void Seen()
    {
        _watched = true;
        foreach (var panel in _panels) if (panel.SeenAt == 0) panel.SeenAt = FrameClock.Current.RealTime;
    }

    /// <summary>Whoever presses as a window opens below his finger means what was there before.</summary>
    bool IsTooNew(Node node) => _watched && WindowOf(node) is { } window && (window.SeenAt == 0 || FrameClock.Current.RealTime - window.SeenAt < Glance);

    /// <summary>The panel that lies on the ground of the interface.</summary>
    static Panel? WindowOf(Node node)
    {
        var panel = Panel.Of(node);
        while (panel?.Above?.Above != null) panel = panel.Above;
        return panel;
    }

    /// <summary>The wheel turned by so many notches, positive away from the hand. Sideways it moves only lists that lie so.</summary>
    public bool PointerWheel(Vector2 at, float notches, float across = 0)
    {
        var sideways = MathF.Abs(across) > MathF.Abs(notches);
        for (var view = Hit(at) is { } node ? ScrollView.Above(node) : null; view != null; view = ScrollView.Above(view.Node.Parent))
            if (view.CanMove(vertical: false) || !sideways && view.CanMove(vertical: true))
            {
                view.Wheel(sideways ? -across : notches);
                return true;
            }
        return false;
    }

    void StartDrag(int finger, Touch touch)
    {
        touch.Dragging = true;
        if (Hears(touch.Pressed!)) Tell(touch.Pressed!, static (t, _) => t.OnDragStart(), default);
        if (touch.Pressed is not { Alive: true } pressed || Holds(pressed)) return;
        // The innermost list that can go that way takes the drag.
        var way = Vector2.Abs(touch.Position - touch.Start);
        for (var view = ScrollView.Above(pressed); view != null; view = ScrollView.Above(view.Node.Parent))
            if (view.CanMove(vertical: way.Y >= way.X))
            {
                _scrolled[finger] = view;
                view.Hold(true);
                view.StartDrag();
                return;
            }
    }

    /// <summary>The hand moves a little while it clicks, though a list or a map may have begun to follow it.</summary>
    static bool Slips(Touch touch) => touch.Farthest <= Slip && touch.Origin is { Alive: true } origin && !Holds(origin);

    static bool Holds(Node node)
    {
        foreach (var component in node.Components) if (component is ITouchable { HoldsDrag: true }) return true;
        return false;
    }

    static bool Hears(Node node) => node.GetComponent<Button>() is not { Interactable: false };

    Touch Begin(int finger, Vector2 at)
    {
        var touch = _touches[finger];
        Pointer = touch.Position = at;
        return CurrentTouch = touch;
    }

    void Hover(Node? node)
    {
        if (_hovered == node) return;
        if (_hovered is { Alive: true } old) Tell(old, static (t, _) => t.OnHover(false), default);
        _hovered = node;
        if (node != null && Hears(node)) Tell(node, static (t, _) => t.OnHover(true), default);
    }

    static void Tell(Node node, Action<ITouchable, Vector2> notice, Vector2 delta)
    {
        for (var i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is ITouchable touchable && node.Components[i].Enabled) notice(touchable, delta);
    }

    Vector2 ToParent(Node node, Vector2 delta)
    {
        var world = new Vector3(ToWorldDirection(delta), 0);
        if (node.Parent == null || !Matrix4x4.Invert(node.Parent.World, out var into)) return delta;
        var local = Vector3.TransformNormal(world, into);
        return new(local.X, local.Y);
    }
}
