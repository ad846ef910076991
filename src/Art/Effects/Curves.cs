namespace Art;

/// <summary>How something changes in its life: takes the share that has passed, 0 to 1.</summary>
public delegate float Curve(float share);

public static class Curves
{
    /// <summary>Always 1.</summary>
    public static float Full(float t) => 1;
    /// <summary>From 0 to 1, fast at first.</summary>
    public static float Out(float t) => 1 - (1 - t) * (1 - t) * (1 - t);
    /// <summary>From 1 to 0, slowly at first.</summary>
    public static float Fade(float t) => 1 - t * t;
    /// <summary>From 0 over 1 to 0.</summary>
    public static float Bell(float t) => MathF.Sin(MathF.PI * t);
    /// <summary>Bright at once, then a long after-glow.</summary>
    public static float Flash(float t) => t < 0.08f ? t / 0.08f : Cube(1 - (t - 0.08f) / 0.92f);
    /// <summary>There at once, stays, goes softly.</summary>
    public static float Hold(float t) => Math.Min(1, Math.Min(t * 10, (1 - t) * 4));
    /// <summary>Grows from nothing, shoots over its size and settles.</summary>
    public static float Pop(float t)
    {
        var u = Math.Min(1, t * 4) - 1;
        return 1 + 2.7f * u * u * u + 1.7f * u * u;
    }
    /// <summary>Comes down from above like a seal on paper: large, then squeezed, then at rest.</summary>
    public static float Slam(float t) => t < 0.12f ? 2.6f - 1.72f * Square(t / 0.12f) : t < 0.24f ? 0.88f + 0.12f * Out((t - 0.12f) / 0.12f) : 1;
    /// <summary>Small, then large, as smoke spreads.</summary>
    public static float Spread(float t) => 0.35f + 0.65f * MathF.Sqrt(t);
    /// <summary>A tongue of fire: leaps up, shrinks to nothing.</summary>
    public static float Leap(float t) => t < 0.35f ? 0.3f + 0.7f * Out(t / 0.35f) : 1 - 0.85f * Square((t - 0.35f) / 0.65f);
    /// <summary>Large first, gone at the end, as embers burn out.</summary>
    public static float Shrink(float t) => t < 0.15f ? 0.5f + t / 0.3f : 1 - Square((t - 0.15f) / 0.85f);

    /// <summary>From 1 to 0 and a little beyond, as something thrown settles in its place.</summary>
    public static float Come(float t) => t > 0.3f ? 0 : 1 - Pop(t / 0.3f * 0.25f);
    /// <summary>From 1 to 0 over the whole time, faster and faster, as things fall.</summary>
    public static float Drop(float t) => 1 - t * t;
    /// <summary>A blow: slowly back, then down at half time, then a small rebound.</summary>
    public static float Strike(float t) => t switch
    {
        < 0.4f => -Out(t / 0.4f),
        < 0.5f => -1 + 2 * Square((t - 0.4f) / 0.1f),
        _ => 1 - 0.5f * Bell(Math.Min(1, (t - 0.5f) / 0.4f)),
    };
    /// <summary>Up and down twice, lower the second time.</summary>
    public static float Hop(float t) => t < 0.6f ? Bell(t / 0.6f) : 0.35f * Bell((t - 0.6f) / 0.4f);

    static float Square(float x) => x * x;
    static float Cube(float x) => x * x * x;
}
