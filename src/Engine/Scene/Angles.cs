using System.Numerics;

namespace Engine;

/// <summary>Degrees about three axes and the rotation they make: about z first, then x, then y.</summary>
public static class Angles
{
    const float Degree = MathF.PI / 180;

    public static Quaternion ToRotation(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(degrees.Y * Degree, degrees.X * Degree, degrees.Z * Degree);

    public static Vector3 FromRotation(Quaternion q)
    {
        var sine = Math.Clamp(2 * (q.W * q.X - q.Y * q.Z), -1, 1);
        var (x, y, z) = MathF.Abs(sine) > 0.99999f
            ? (MathF.CopySign(MathF.PI / 2, sine), 2 * MathF.Atan2(q.Y, q.W), 0f)
            : (MathF.Asin(sine),
                MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y)),
                MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z)));
        return new Vector3(Positive(x), Positive(y), Positive(z));
    }

    static float Positive(float radians)
    {
        var degrees = radians / Degree;
        return degrees < -0.0001f ? degrees + 360 : MathF.Max(degrees, 0);
    }
}
