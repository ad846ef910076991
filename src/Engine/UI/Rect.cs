using System.Numerics;

namespace Engine;

/// <summary>A rectangle with y pointing up: X and Y are its left and lower edge.</summary>
public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);
    public Vector2 Size => new(Width, Height);
    public bool IsEmpty => Width <= 0 || Height <= 0;

    public static Rect Around(Vector2 center, Vector2 size) => new(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);
    public static Rect Between(Vector2 low, Vector2 high) => new(low.X, low.Y, high.X - low.X, high.Y - low.Y);

    public bool Contains(Vector2 p) => p.X >= X && p.X <= Right && p.Y >= Y && p.Y <= Top;
    public bool Contains(in Rect o) => o.X >= X && o.Right <= Right && o.Y >= Y && o.Top <= Top;
    public bool Overlaps(in Rect o) => X < o.Right && o.X < Right && Y < o.Top && o.Y < Top;
    public Rect Inflate(float by) => new(X - by, Y - by, Width + 2 * by, Height + 2 * by);
    public Rect Inflate(in Edges by) => new(X - by.Left, Y - by.Bottom, Width + by.Across, Height + by.Down);

    /// <summary>The smallest rectangle around both; an empty one adds nothing.</summary>
    public Rect Union(in Rect o) => IsEmpty ? o : o.IsEmpty ? this
        : Between(Vector2.Min(new(X, Y), new(o.X, o.Y)), Vector2.Max(new(Right, Top), new(o.Right, o.Top)));

    public Rect Intersect(in Rect o)
    {
        var low = Vector2.Max(new(X, Y), new(o.X, o.Y));
        return Between(low, Vector2.Max(low, Vector2.Min(new(Right, Top), new(o.Right, o.Top))));
    }

    /// <summary>The bounds of this rectangle after a transformation, seen along the z axis.</summary>
    public Rect Transform(in Matrix4x4 m)
    {
        var (a, b) = (Vector2.Transform(new(X, Y), m), Vector2.Transform(new(X, Top), m));
        var (c, d) = (Vector2.Transform(new(Right, Top), m), Vector2.Transform(new(Right, Y), m));
        return Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}

/// <summary>The point of a widget that lies at its node.</summary>
public enum Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight }

public static class Pivots
{
    /// <summary>The point as fractions of width and height, from the lower left.</summary>
    public static Vector2 Fraction(this Pivot pivot) => new((int)pivot % 3 * 0.5f, 1 - (int)pivot / 3 * 0.5f);
}
