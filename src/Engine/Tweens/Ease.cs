namespace Engine;

/// <summary>How a value speeds up and slows down between its ends.</summary>
public enum Ease
{
    Linear,
    SineIn = 3, SineOut, SineInOut,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    BackIn, BackOut, BackInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    BounceIn, BounceOut, BounceInOut,
}

public static class Easing
{
    /// <summary>The eased share for a share of the time, both from 0 to 1; some curves overshoot on the way.</summary>
    public static float At(this Ease ease, float t)
    {
        if (ease == Ease.Linear || t is <= 0 or >= 1) return Math.Clamp(t, 0, 1);
        var curve = ease - (int)ease % 3;
        return ((int)ease % 3) switch
        {
            0 => In(curve, t),
            1 => 1 - In(curve, 1 - t),
            _ => t < 0.5f ? In(curve, 2 * t) / 2 : 1 - In(curve, 2 - 2 * t) / 2,
        };
    }

    static float In(Ease curve, float t) => curve switch
    {
        Ease.SineIn => 1 - MathF.Cos(t * MathF.PI / 2),
        Ease.QuadIn => t * t,
        Ease.CubicIn => t * t * t,
        Ease.ExpoIn => MathF.Pow(2, 10 * (t - 1)),
        Ease.BackIn => t * t * (2.70158f * t - 1.70158f),
        Ease.ElasticIn => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        Ease.BounceIn => 1 - Bounce(1 - t),
        _ => t,
    };

    static float Bounce(float t)
    {
        const float steep = 7.5625f;
        return t switch
        {
            < 1 / 2.75f => steep * t * t,
            < 2 / 2.75f => steep * (t -= 1.5f / 2.75f) * t + 0.75f,
            < 2.5f / 2.75f => steep * (t -= 2.25f / 2.75f) * t + 0.9375f,
            _ => steep * (t -= 2.625f / 2.75f) * t + 0.984375f,
        };
    }
}
