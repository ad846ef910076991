using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A rectangle in the interface. By itself it shows nothing and serves as a size or a touch area; its kinds draw. It belongs to the
/// nearest <see cref="Panel"/> at or above its node; the panel's depth, then its own, then the place in the tree decide who is on top,
/// for the eye and for the finger alike. Its alpha also fades the widgets below its node.
/// </summary>
public class Widget : Component
{
    int _width = 100, _height = 100, _depth;
    Pivot _pivot = Pivot.Center;
    Color _color = Color.White, _tint = Color.White;

    public int Width { get => (int)MathF.Round(Size.X); set { if (_width != (value = Math.Max(0, value))) { _width = value; Resized(); } } }
    public int Height { get => (int)MathF.Round(Size.Y); set { if (_height != (value = Math.Max(0, value))) { _height = value; Resized(); } } }
    public Vector2 Size => Fit(Given);
    protected Vector2 Given => new(_width, _height);

    /// <summary>The size that results from the one that was given.</summary>
    protected virtual Vector2 Fit(Vector2 given) => given;

    public void SetSize(int width, int height) => (Width, Height) = (width, height);

    /// <summary>Where the node lies in the widget. A change keeps the node and moves the picture.</summary>
    public Pivot Pivot { get => _pivot; set { if (_pivot != value) { _pivot = value; Resized(); } } }

    public int Depth
    {
        get => _depth;
        set
        {
            if (_depth == value) return;
            _depth = value;
            Changed();
            Node?.Stage.TouchTree();
        }
    }

    public Color Color { get => _color; set { if (_color != value) { _color = value; Changed(); } } }
    public float Alpha { get => _color.A; set => Color = _color with { A = value }; }

    /// <summary>Multiplies the colour: what a button shows its state with.</summary>
    public Color Tint { get => _tint; set { if (_tint != value) { _tint = value; Changed(); } } }

    /// <summary>Whether it stops the pointer, seen or unseen, and lets the components of its node hear of it.</summary>
    public bool Touchable { get; set; }

    /// <summary>Where it does so, relative to the node, when that isn't the whole rectangle.</summary>
    public Rect? TouchRect { get; set; }

    /// <summary>Whoever touches this while it is shown, such as a plate that hangs beside a button, touches the widget that carries it.</summary>
    public bool TouchesCarrier { get; set; }

    /// <summary>Whoever touches this touches that node, such as the thing that these words are about, or what lies there when it can't be touched itself.</summary>
    public Node? TouchesAt { get; set; }

    /// <summary>Whoever touches the other one, such as the name below a picture, touches this.</summary>
    public void TakeTouches(Widget other)
    {
        if (Matrix4x4.Invert(Node.World, out var inverse))
            TouchRect = (TouchRect ?? LocalRect).Union(other.LocalRect.Transform(other.Node.World * inverse));
    }

    /// <summary>Darkens everything below it, which then rests until the veil is gone.</summary>
    public bool Veils { get; set; }

    /// <summary>Lies under such a veil: what plays on and on stands still.</summary>
    protected bool Rests => Layer is { Rests: true };

    /// <summary>How much smaller it looks under the finger; it can be touched where it always could.</summary>
    public float Pressed { get; set; } = 1;

    /// <summary>The rectangle relative to the node.</summary>
    public Rect LocalRect
    {
        get
        {
            var (pivot, size) = (_pivot.Fraction(), Size);
            return new(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    /// <summary>Draws into an area around the node, y pointing down.</summary>
    protected internal virtual void Draw(Canvas canvas, SKRect area) { }

    /// <summary>How far the picture may reach beyond the rectangle.</summary>
    protected internal virtual Edges Reach => Edges.None;

    /// <summary>Nothing shines through anywhere in its rectangle: what it covers needn't be drawn.</summary>
    protected internal virtual bool Hides => false;

    /// <summary>Counts the changes of the looks, the place aside.</summary>
    internal int Looks { get; private set; }

    // What the interface notes down when it puts everything in order: the widget above that fades it too, and its rank.
    internal Panel? Layer;
    internal Widget? Above;
    internal Rank Rank;
    internal long Listed = -1;
    internal Shown Shown;

    public override void Rebind(Component original, IReadOnlyDictionary<Node, Node> copies)
    {
        if (TouchesAt != null && copies.TryGetValue(TouchesAt, out var twin)) TouchesAt = twin;
    }

    protected void Changed()
    {
        Looks++;
        Node?.Stage.Touch();
    }

    protected virtual void Resized() => Changed();

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Changed();
    }
}
