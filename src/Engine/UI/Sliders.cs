using System.Numerics;

namespace Engine;

/// <summary>A value from 0 to 1 that shows as the length of a bar and, when it takes touches, follows the finger.</summary>
public class Slider : Component, ITouchable
{
    float _value;
    Node? _fill, _thumb;

    public Action? Changed { get; set; }
    public Action? DragFinished { get; set; }
    public bool Vertical { get; set; }

    /// <summary>The picture that is cut to the value, and the handle that sits at its end; both optional.</summary>
    public Node? Fill { get => _fill; set { _fill = value; ForceUpdate(); } }
    public Node? Thumb { get => _thumb; set { _thumb = value; ForceUpdate(); } }

    /// <summary>A value that is not a number shows as 0.</summary>
    public float Value
    {
        get => _value;
        set
        {
            value = float.IsFinite(value) ? Math.Clamp(value, 0, 1) : 0;
            if (_value == value) return;
            _value = value;
            ForceUpdate();
            Changed?.Invoke();
        }
    }

    protected override void OnEnable() => ForceUpdate();

    /// <summary>Room between the track's edges and the fill.</summary>
    public float Inset { get; set; }

    /// <summary>Shows the value now.</summary>
    public virtual void ForceUpdate()
    {
        if (Track is not { } track) return;
        var r = track.LocalRect.Inflate(-Inset);
        if (_fill?.GetComponent<Image>() is { } image)
        {
            // A picture that is cut keeps its size; another gets shorter and keeps its ends.
            var share = image.Mode == SpriteMode.Filled ? 1 : _value;
            if (image.Mode == SpriteMode.Filled) image.Amount = _value;
            image.Pivot = Vertical ? Pivot.Bottom : Pivot.Left;
            image.SetSize((int)(Vertical ? r.Width : r.Width * share), (int)(Vertical ? r.Height * share : r.Height));
            _fill.LocalPosition = Vertical ? new(r.Center.X, r.Y, 0) : new(r.X, r.Center.Y, 0);
        }
        if (_thumb != null) _thumb.LocalPosition = Vertical ? new(r.Center.X, r.Y + r.Height * _value, 0) : new(r.X + r.Width * _value, r.Center.Y, 0);
    }

    protected Widget? Track => Node?.GetComponent<Widget>();

    bool ITouchable.HoldsDrag => true;
    void ITouchable.OnPress(bool down) { if (down) Follow(pressed: true); else DragFinished?.Invoke(); }
    void ITouchable.OnDrag(Vector2 delta) => Follow(pressed: false);

    void Follow(bool pressed)
    {
        if (Track is { } track && UiRoot.Of(Node) is { CurrentTouch: { } touch } root) Follow(root.ToLocal(Node, touch.Position), track.LocalRect, pressed);
    }

    /// <summary>Takes the value from where the finger is on the track.</summary>
    protected virtual void Follow(Vector2 at, Rect track, bool pressed)
        => Value = Vertical ? (at.Y - track.Y) / Math.Max(1, track.Height) : (at.X - track.X) / Math.Max(1, track.Width);

    public override void Rebind(Component original, IReadOnlyDictionary<Node, Node> copies)
    {
        if (_fill != null && copies.TryGetValue(_fill, out var fill)) _fill = fill;
        if (_thumb != null && copies.TryGetValue(_thumb, out var thumb)) _thumb = thumb;
    }
}

/// <summary>Shows which part of a <see cref="ScrollView"/> is seen, by the place and length of its thumb, and moves it.</summary>
public sealed class ScrollBar : Slider
{
    float _share = 1, _grip; // the second one is where the finger holds the thumb

    internal ScrollView? View { get; set; }

    /// <summary>The length of the thumb as a share of the bar.</summary>
    public float Share
    {
        get => _share;
        set
        {
            value = float.IsFinite(value) ? Math.Clamp(value, 0.08f, 1) : 1;
            if (_share == value) return;
            _share = value;
            ForceUpdate();
        }
    }

    /// <summary>There is nothing to see of a bar while all of the content is in sight.</summary>
    internal void Show(float value, float share)
    {
        (Share, Value) = (share, value);
        Node.SetActive(Share < 1);
    }

    public override void ForceUpdate()
    {
        if (Thumb?.GetComponent<Widget>() is not { } thumb || Track is not { } track) return;
        var r = track.LocalRect;
        if (Vertical)
        {
            thumb.Height = (int)(r.Height * _share);
            Thumb.LocalPosition = new(r.Center.X, r.Top - (r.Height - thumb.Height) * Value - thumb.Height * (1 - thumb.Pivot.Fraction().Y), 0);
        }
        else
        {
            thumb.Width = (int)(r.Width * _share);
            Thumb.LocalPosition = new(r.X + (r.Width - thumb.Width) * Value + thumb.Width * thumb.Pivot.Fraction().X, r.Center.Y, 0);
        }
    }

    protected override void Follow(Vector2 at, Rect track, bool pressed)
    {
        var place = Vertical ? (track.Top - at.Y) / track.Height : (at.X - track.X) / track.Width;
        if (pressed)
        {
            _grip = place - Value * (1 - _share);
            if (_grip < 0 || _grip > _share) _grip = _share / 2; // beside the thumb, which comes to the finger
        }
        Value = (place - _grip) / Math.Max(0.01f, 1 - _share);
        if (View is { Alive: true } view) view.Amount = Value;
    }
}

/// <summary>A <see cref="Slider"/> that only shows.</summary>
public sealed class ProgressBar : Slider
{
    protected override void Follow(Vector2 at, Rect track, bool pressed) { }
}
