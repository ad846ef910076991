using System.Numerics;
using SkiaSharp;

namespace Art;

/// <summary>
/// A parallel view from above: x runs along a facade to the right, y comes towards the viewer, z goes up.
/// Each plane of that small world can also be drawn in directly, through a matrix.
/// </summary>
public readonly struct Oblique
{
    readonly SKPoint origin, alongX, alongY;
    readonly float up;

    /// <summary>Pixels per unit.</summary>
    public float Scale { get; }
    public float Yaw { get; }
    public float Pitch { get; }

    public Oblique(SKPoint origin, float scale, float yaw, float pitch)
    {
        var (sinYaw, cosYaw) = MathF.SinCos(yaw);
        var (sinPitch, cosPitch) = MathF.SinCos(pitch);
        this.origin = origin;
        alongX = new SKPoint(cosYaw * scale, sinYaw * sinPitch * scale);
        alongY = new SKPoint(-sinYaw * scale, cosYaw * sinPitch * scale);
        up = cosPitch * scale;
        (Scale, Yaw, Pitch) = (scale, yaw, pitch);
    }

    public SKPoint At(float x, float y, float z = 0) => new(
        origin.X + alongX.X * x + alongY.X * y, origin.Y + alongX.Y * x + alongY.Y * y - up * z);

    public SKPoint At(Vector3 p) => At(p.X, p.Y, p.Z);

    /// <summary>The same view with its origin moved.</summary>
    public Oblique Move(float x, float y, float z = 0) => new(At(x, y, z), Scale, Yaw, Pitch);

    /// <summary>The same view of a smaller or larger model.</summary>
    public Oblique Grow(float factor) => new(origin, Scale * factor, Yaw, Pitch);

    /// <summary>How near a point of the ground is to the viewer; things are painted in rising order.</summary>
    public float Nearness(float x, float y) => alongX.Y * x + alongY.Y * y;

    /// <summary>The point of the ground (z = 0) under a point of the picture.</summary>
    public Vector2 GroundUnder(SKPoint p)
    {
        var d = p - origin;
        var det = alongX.X * alongY.Y - alongX.Y * alongY.X;
        return new Vector2((d.X * alongY.Y - d.Y * alongY.X) / det, (alongX.X * d.Y - alongX.Y * d.X) / det);
    }

    /// <summary>Draw on an upright plane that faces the viewer's left: right is x, down is minus z.</summary>
    public SKMatrix Front(float x, float y, float z = 0) => Plane(At(x, y, z), alongX, new SKPoint(0, up));

    /// <summary>Draw on an upright plane that faces the viewer's right: right is minus y, down is minus z.</summary>
    public SKMatrix Side(float x, float y, float z = 0) => Plane(At(x, y, z), new SKPoint(-alongY.X, -alongY.Y), new SKPoint(0, up));

    /// <summary>Draw flat on the ground: right is x, down is y.</summary>
    public SKMatrix Ground(float x, float y, float z = 0) => Plane(At(x, y, z), alongX, alongY);

    static SKMatrix Plane(SKPoint at, SKPoint right, SKPoint down) =>
        new(right.X, down.X, at.X, right.Y, down.Y, at.Y, 0, 0, 1);
}
