using System.Numerics;

namespace Game.Fight;

/// <summary>Who stands in the area of a skill. Plain geometry on the ground, for client and server alike.</summary>
public static class SkillAreas
{
    const float Degrees = 57.29578f;

    /// <summary>Areas are given in cells; a cell is a little larger than a unit of the world.</summary>
    public static bool InCircle(Vector3 target, Vector3 center, float radius) =>
        Vector3.Distance(target, center with { Y = 0 }) < (radius == 0 ? 1 : radius) * 1.45f;

    public static bool InFan(Vector3 target, Vector3 from, Vector3 forward, float radius, float angle) =>
        Vector3.Distance(target, from) <= radius && Angle(forward, target - from) <= angle / 2;

    static float Angle(Vector3 a, Vector3 b)
    {
        (a, b) = (CheckVector3Zero(a), CheckVector3Zero(b));
        var lengths = a.Length() * b.Length();
        return lengths < 1e-15f ? 0 : MathF.Acos(Math.Clamp(Vector3.Dot(a, b) / lengths, -1, 1)) * Degrees;
    }

    public static Vector3 CheckVector3Zero(Vector3 v) => v.LengthSquared() < 1e-10f ? new(0.01f, 0, 0) : v;

    /// <summary>A rectangle that begins at a place and reaches so far to the front.</summary>
    public static bool InRectangle(Vector3 target, Vector3 from, Quaternion rotation, float height, float width)
    {
        var (right, forward) = (Vector3.Transform(Vector3.UnitX, rotation) * width / 2, Vector3.Transform(Vector3.UnitZ, rotation) * height);
        return IsInRect(target, from - right + forward, from + right + forward, from + right, from - right);
    }

    /// <summary>Corners clockwise from the front left; the edges belong to it.</summary>
    public static bool IsInRect(Vector3 p, Vector3 frontLeft, Vector3 frontRight, Vector3 backRight, Vector3 backLeft)
    {
        return Cross(p - frontRight, frontLeft - frontRight) * Cross(p - backRight, backLeft - backRight) <= 0
            && Cross(p - frontRight, backRight - frontRight) * Cross(p - frontLeft, backLeft - frontLeft) <= 0;

        static float Cross(Vector3 a, Vector3 b) => a.X * b.Z - b.X * a.Z;
    }
}
