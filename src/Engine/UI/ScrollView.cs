using System.Numerics;

namespace Engine;

public enum Movement { Horizontal, Vertical, Unrestricted, Custom }

/// <summary>
/// Moves the content of the clipping panel on its node by drag and wheel: the node shifts one way, the clip offset the other. Let go
/// with a swing it runs on, pulled past an end it springs back.
/// </summary>
public sealed class ScrollView : Component
{
    const float Braking = 4, SpringRate = 14, SlowestRun = 8, WheelStep = 90, AllButThere = 15;

    Rect _bounds;
    bool _boundsKnown, _barKnown, _held, _springing, _interrupted, _wheeled;
    Vector2 _speed, _moved, _spring;

    public Movement Movement { get; set; } = Movement.Vertical;
    public Panel? Panel => Node.GetComponent<Panel>();

    /// <summary>Springs back when pulled past the ends of the content.</summary>
    public bool Restrict { get; set; } = true;
    /// <summary>Stays put while all of the content is seen anyway.</summary>
    public bool OnlyWhenNeeded { get; set; } = true;
    /// <summary>Where content that is smaller than the view rests.</summary>
    public Pivot Rest { get; set; } = Pivot.TopLeft;
    public ScrollBar? Bar
    {
        get;
        set
        {
            field = value;
            if (value != null)
            {
                value.View = this;
                value.Node.SetActive(false); // until there is something to scroll
            }
            _barKnown = false;
        }
    }

    public Action? DragStarted { get; set; }
    public Action? DragFinished { get; set; }
    public Action? Stopped { get; set; }

    public bool Moves(bool vertical) => Movement is Movement.Unrestricted || Movement == (vertical ? Movement.Vertical : Movement.Horizontal);

    /// <summary>What the content covers, relative to the node.</summary>
    public Rect Content
    {
        get
        {
            if (_boundsKnown) return _bounds;
            _bounds = default;
            for (var i = 0; i < Node.Children.Count; i++)
                if (Node.Children[i].ActiveSelf) _bounds = _bounds.Union(Bounds.Of(Node.Children[i], Node));
            if (Node.GetComponentBelow<WrapList>() is { } list && Matrix4x4.Invert(Node.World, out var into))
                _bounds = _bounds.Union(list.Extent.Transform(list.Node.World * into));
            _boundsKnown = true;
            return _bounds;
        }
    }

    public void InvalidateBounds()
    {
        _boundsKnown = false;
        _barKnown = false;
        if (!Enabled) ShowBar(); // one that stands still never comes to it later
    }

    /// <summary>Stops the springing back and the running on.</summary>
    public void DisableSpring()
    {
        _springing = false;
        _speed = Vector2.Zero;
    }

    /// <summary>Shifts the content by so much, in the space of the node's parent.</summary>
    public void Move(Vector2 by)
    {
        if (by == Vector2.Zero || Panel is not { } panel) return;
        Node.LocalPosition += new Vector3(by, 0);
        panel.ClipOffset -= by;
        ShowBar();
    }

    /// <summary>How far the content would have to move to cover the view again.</summary>
    public Vector2 Overshoot()
    {
        if (Panel is not { } panel || Content.IsEmpty) return default;
        var (view, content, rest) = (panel.ClipRegion, Content, Rest.Fraction());
        var by = new Vector2(Back(view.X, view.Right, content.X, content.Right, rest.X), Back(view.Y, view.Top, content.Y, content.Top, rest.Y));
        return new(Moves(vertical: false) ? by.X : 0, Moves(vertical: true) ? by.Y : 0);

        static float Back(float viewLow, float viewHigh, float low, float high, float rest)
        {
            if (high - low <= viewHigh - viewLow) return rest == 0 ? viewLow - low : rest == 1 ? viewHigh - high : (viewLow + viewHigh - low - high) / 2;
            return low > viewLow ? viewLow - low : high < viewHigh ? viewHigh - high : 0;
        }
    }

    public static ScrollView? Above(Node? node)
    {
        while (node?.GetComponentAbove<ScrollView>() is { } view)
        {
            if (view.Enabled) return view;
            node = view.Node.Parent; // a short list in a long one leaves the scrolling to that
        }
        return null;
    }

    public bool CanMove(bool vertical)
    {
        if (!Enabled || !Moves(vertical) || Panel is not { } panel) return false;
        InvalidateBounds();
        return !OnlyWhenNeeded || !Restrict || (vertical ? Content.Height > panel.ClipSize.Y + 0.5f : Content.Width > panel.ClipSize.X + 0.5f);
    }

    // ---- by finger and wheel ----------------------------------------------------------------------------------

    /// <summary>Has so far to go that a press is meant to stop it. After a single notch of the wheel it is meant for what lies there.</summary>
    internal bool Glides => (_springing ? _spring : _speed / Braking).Length() > (_wheeled ? WheelStep : AllButThere);

    internal void Hold(bool held)
    {
        _held = held;
        if (held)
        {
            _interrupted = _springing || _speed != Vector2.Zero;
            _wheeled = false;
            DisableSpring();
            _moved = Vector2.Zero;
        }
    }

    /// <summary>Let go without a drag: what was stopped half-way past an end springs back, what lay still stays.</summary>
    internal void Release()
    {
        _held = false;
        if (_interrupted) SpringBack();
    }

    internal void StartDrag()
    {
        InvalidateBounds();
        DragStarted?.Invoke();
    }

    internal void Drag(Vector2 delta)
    {
        delta = new(Moves(vertical: false) ? delta.X : 0, Moves(vertical: true) ? delta.Y : 0);
        if (Restrict)
        {
            var over = Overshoot(); // past an end the content follows at half the way
            if (over.X * delta.X < 0) delta.X /= 2;
            if (over.Y * delta.Y < 0) delta.Y /= 2;
        }
        Move(delta);
        _moved += delta;
    }

    internal void EndDrag(bool stops)
    {
        _held = false;
        if (stops) _speed = Vector2.Zero;
        DragFinished?.Invoke();
        SpringBack();
    }

    public void Wheel(float steps)
    {
        InvalidateBounds();
        (_springing, _wheeled) = (false, true);
        var vertical = Moves(vertical: true);
        var by = new Vector2(vertical ? 0 : steps, vertical ? -steps : 0) * WheelStep * Braking;
        _speed = Vector2.Dot(_speed, by) < 0 ? by : _speed + by;
    }

    /// <summary>Springs back if the content lies past an end.</summary>
    public void SpringBack()
    {
        if (!Restrict) return;
        _spring = Overshoot();
        _springing = _spring != Vector2.Zero;
        if (_springing) _speed = Vector2.Zero;
    }

    /// <summary>Glides until something in it that its edge cuts off is seen whole.</summary>
    public void Reveal(Node part)
    {
        if (Panel is not { } panel) return;
        var (view, seen) = (panel.ClipRegion, Bounds.Of(part, Node));
        _spring = new(Moves(vertical: false) ? Into(view.X, view.Right, seen.X, seen.Right) : 0,
            Moves(vertical: true) ? Into(view.Y, view.Top, seen.Y, seen.Top) : 0);
        _springing = _spring != Vector2.Zero;
        if (_springing) _speed = Vector2.Zero;

        static float Into(float viewLow, float viewHigh, float low, float high) => low < viewLow ? viewLow - low : Math.Min(0, viewHigh - high);
    }

    public override Steps Wants => Steps.Late;

    public override void LateUpdate(float seconds)
    {
        if (!_barKnown) ShowBar();
        if (seconds <= 0) return;
        if (_held)
        {
            _speed = Vector2.Lerp(_speed, _moved / seconds, 0.6f);
            _moved = Vector2.Zero;
        }
        else if (_springing)
        {
            var step = _spring * (1 - MathF.Exp(-SpringRate * seconds));
            if (_spring.LengthSquared() < 1) (step, _springing) = (_spring, false);
            _spring -= step;
            Move(step);
            if (!_springing) Stopped?.Invoke();
        }
        else if (_speed != Vector2.Zero)
        {
            Move(_speed * (1 - MathF.Exp(-Braking * seconds)) / Braking);
            _speed *= MathF.Exp(-Braking * seconds);
            var back = Restrict ? Overshoot() : default;
            if (back != default && !_wheeled) SpringBack();
            else if (back != default || _speed.LengthSquared() < SlowestRun * SlowestRun)
            {
                Move(back); // the wheel stops at an end: whoever turned it on would drive the whole list out of sight
                _speed = Vector2.Zero;
                Stopped?.Invoke();
            }
        }
    }

    protected override void OnDisable()
    {
        if (_springing) Move(_spring); // else it would be seen again half-way, and stay there
        DisableSpring();
        _held = false;
        if (!_barKnown) ShowBar();
    }

    // ---- scroll bar -------------------------------------------------------------------------------------------

    /// <summary>The share of the way from the beginning of the content to its end.</summary>
    public float Amount
    {
        get
        {
            if (Panel is not { } panel) return 0;
            var (view, content) = (panel.ClipRegion, Content);
            var (way, gone) = Moves(vertical: true) ? (content.Height - view.Height, content.Top - view.Top) : (content.Width - view.Width, view.X - content.X);
            return way > 0 ? Math.Clamp(gone / way, 0, 1) : 0;
        }
        set
        {
            if (Panel is not { } panel) return;
            DisableSpring();
            var (view, content) = (panel.ClipRegion, Content);
            var by = (Math.Clamp(value, 0, 1) - Amount) * (Moves(vertical: true) ? content.Height - view.Height : content.Width - view.Width);
            if (by != 0) Move(Moves(vertical: true) ? new(0, by) : new(-by, 0));
        }
    }

    void ShowBar()
    {
        _barKnown = true;
        if (Bar is not { Alive: true } bar || Panel is not { } panel) return;
        bar.Show(Amount, Moves(vertical: true) ? panel.ClipSize.Y / Math.Max(1, Content.Height) : panel.ClipSize.X / Math.Max(1, Content.Width));
    }

    public override void Rebind(Component original, IReadOnlyDictionary<Node, Node> copies)
    {
        if (Bar != null && copies.TryGetValue(Bar.Node, out var twin)) Bar = twin.GetComponent<ScrollBar>();
    }
}
