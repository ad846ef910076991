using System.Numerics;

namespace Engine;

/// <summary>A width or height as an author gives it: units, a share of the room, or whatever the content needs.</summary>
readonly record struct Length(float Value, bool Share)
{
    public static readonly Length Natural = new(float.NaN, false);
    public bool IsNatural => float.IsNaN(Value);
    public float? In(float room) => IsNatural ? null : Share ? Value * room : Value;
}

enum Flow { Hand, Row, Column, Tiles }

enum Align { None, Start, Center, End, Between }

/// <summary>The place of a node while its layout is worked out, measured from the upper left of its parent, y down.</summary>
sealed class LayoutBox(Node node, Flow flow = Flow.Hand)
{
    public readonly List<LayoutBox> Children = [];
    public Node Node => node;
    public Flow Flow => flow;
    public Length Width = Length.Natural, Height = Length.Natural;
    public float? X, Y;
    public Align SideX, SideY;
    public float Grow;
    public Pivot? Pivot;
    public bool Group;

    /// <summary>Its picture grows around what lies in it.</summary>
    public bool Frames;

    public Vector2 Gap, Cell;
    public Vector4 Pad;
    public int Columns = 1;
    public Align Cross, Pack = Align.Start;

    /// <summary>The size of a picture or text in the width that there is; null where the children decide.</summary>
    public Func<float, Vector2>? Natural;

    /// <summary>Told its final size and place in the space of the parent node.</summary>
    public Action<Rect>? Placed;

    Vector2 PadSize => new(Pad.X + Pad.Z, Pad.Y + Pad.W);

    /// <summary>The size it wants in a room of this size.</summary>
    public Vector2 Measure(Vector2 room)
    {
        var (width, height) = (Width.In(room.X), Height.In(room.Y));
        if (width is { } w && height is { } h) return new(w, h);
        var inner = new Vector2(width ?? room.X, height ?? room.Y) - PadSize;
        var natural = Natural?.Invoke(width ?? room.X) ?? Content(inner) + PadSize;
        if (Frames && Children.Count > 0) natural = Vector2.Max(natural, Content(inner, framed: true) + PadSize);
        return new(width ?? natural.X, height ?? natural.Y);
    }

    Vector2 Content(Vector2 room, bool framed = false)
    {
        var all = Vector2.Zero;
        if (flow == Flow.Tiles)
        {
            var cell = TileSize(room);
            var rows = (Children.Count + Columns - 1) / Columns;
            return new(Columns * (cell.X + Gap.X) - Gap.X, rows * (cell.Y + Gap.Y) - Gap.Y);
        }
        foreach (var child in Children)
        {
            var size = child.Measure(room);
            if (framed && Width.IsNatural && child.Width.Share) size.X = 0; // a share of the frame doesn't widen it
            if (framed && Height.IsNatural && child.Height.Share) size.Y = 0;
            all = flow switch
            {
                Flow.Row => new(all.X + size.X + Gap.X, MathF.Max(all.Y, size.Y)),
                Flow.Column => new(MathF.Max(all.X, size.X), all.Y + size.Y + Gap.Y),
                _ => Vector2.Max(all, size + new Vector2(child.X ?? 0, child.Y ?? 0)),
            };
        }
        if (Children.Count == 0) return all;
        return flow == Flow.Row ? all - new Vector2(Gap.X, 0) : flow == Flow.Column ? all - new Vector2(0, Gap.Y) : all;
    }

    Vector2 TileSize(Vector2 room)
    {
        if (Cell != default) return Cell;
        var cell = Vector2.Zero;
        foreach (var child in Children) cell = Vector2.Max(cell, child.Measure(room));
        return cell;
    }

    /// <summary>Takes its size and puts the children in their places.</summary>
    public void Arrange(Vector2 size)
    {
        var room = Vector2.Max(default, size - PadSize);
        var corner = new Vector2(Pad.X, Pad.Y);
        switch (flow)
        {
            case Flow.Row or Flow.Column: Line(room, corner, size); break;
            case Flow.Tiles:
                var cell = TileSize(room);
                for (var i = 0; i < Children.Count; i++)
                {
                    var wanted = Vector2.Min(cell, Children[i].Measure(cell));
                    var at = corner + new Vector2(i % Columns, i / Columns) * (cell + Gap) + (cell - wanted) / 2;
                    Children[i].Place(at, wanted, this, size);
                }
                break;
            default:
                foreach (var child in Children) ByHand(child, room, corner, size);
                break;
        }
    }

    void ByHand(LayoutBox child, Vector2 room, Vector2 corner, Vector2 size)
    {
        var free = child is { X: null, Y: null, SideX: Align.None, SideY: Align.None };
        var wanted = child.Measure(room);
        if (free && child.Group) wanted = new(child.Width.In(room.X) ?? room.X, child.Height.In(room.Y) ?? room.Y);
        child.Place(corner + new Vector2(Along(child.X, child.SideX, room.X, wanted.X), Along(child.Y, child.SideY, room.Y, wanted.Y)), wanted, this, size);

        static float Along(float? at, Align side, float room, float size) => side switch
        {
            Align.End => room - size - (at ?? 0),
            Align.Start => at ?? 0,
            Align.Center => (room - size) / 2 + (at ?? 0),
            _ => at ?? (room - size) / 2,
        };
    }

    void Line(Vector2 room, Vector2 corner, Vector2 size)
    {
        var row = flow == Flow.Row;
        Span<float> lengths = Children.Count < 256 ? stackalloc float[Children.Count] : new float[Children.Count];
        var (length, across, gap) = row ? (room.X, room.Y, Gap.X) : (room.Y, room.X, Gap.Y);
        var left = length - gap * Math.Max(0, Children.Count - 1);
        var shares = 0f;
        for (var i = 0; i < Children.Count; i++)
        {
            shares += Children[i].Grow;
            if (Children[i].Grow > 0) continue;
            var wanted = Children[i].Measure(room);
            left -= lengths[i] = row ? wanted.X : wanted.Y;
        }
        for (var i = 0; i < Children.Count; i++) if (Children[i].Grow > 0) lengths[i] = MathF.Max(0, left) * Children[i].Grow / shares;
        var at = shares > 0 ? 0 : Pack switch { Align.Center => left / 2, Align.End => left, _ => 0 };
        if (Pack == Align.Between && shares == 0 && Children.Count > 1) gap += left / (Children.Count - 1);
        for (var i = 0; i < Children.Count; i++)
        {
            var child = Children[i];
            var wanted = child.Measure(row ? new(lengths[i], room.Y) : new(room.X, lengths[i]));
            var thick = row ? wanted.Y : wanted.X;
            var side = (row ? child.SideY : child.SideX) is var own and not Align.None ? own : Cross != Align.None ? Cross : row ? Align.Center : Align.Start;
            var off = side switch { Align.Center => (across - thick) / 2, Align.End => across - thick, _ => 0 };
            var shift = new Vector2(child.X ?? 0, child.Y ?? 0);
            child.Place(corner + shift + (row ? new Vector2(at, off) : new(off, at)), row ? new(lengths[i], thick) : new(thick, lengths[i]), this, size);
            at += lengths[i] + gap;
        }
    }

    void Place(Vector2 corner, Vector2 size, LayoutBox parent, Vector2 parentSize)
    {
        size = new(MathF.Round(size.X), MathF.Round(size.Y));
        corner = new(MathF.Round(corner.X), MathF.Round(corner.Y));
        var origin = (parent.Pivot ?? Engine.Pivot.Center).Fraction() * parentSize;
        var area = new Rect(corner.X - origin.X, parentSize.Y - corner.Y - size.Y - origin.Y, size.X, size.Y);
        if (Placed != null) Placed(area);
        else Settle(area);
        Arrange(size);
    }

    /// <summary>Gives the node its place and its widget its size.</summary>
    public void Settle(Rect area)
    {
        var pivot = Pivot ?? Engine.Pivot.Center;
        node.LocalPosition = new(new Vector2(area.X, area.Y) + pivot.Fraction() * area.Size, 0);
        foreach (var component in node.Components)
        {
            if (component is not Widget widget) continue;
            widget.Pivot = pivot;
            widget.SetSize((int)area.Width, (int)area.Height);
        }
    }
}
