using SkiaSharp;

namespace Art;

/// <summary>What is seen under a name. An endless effect plays until it is taken away; its duration is then that of a typical round.</summary>
public sealed record Effect(float Duration, bool Endless, Part Parts)
{
    /// <summary>Adds its light to what is under it instead of covering it. In other effects single parts may do so.</summary>
    public bool Light => Parts.Light;
}

/// <summary>
/// Plays effects. What is seen follows from the name, the time since the effect began, the seed and the area alone:
/// an effect can be paused, rewound and drawn in many places at once.
/// </summary>
public static class Effects
{
    const float Closing = 0.25f;
    [ThreadStatic] static MoteBatch? batch;

    /// <summary>Paints what these effects are made of, so that their first moment is not late. May be called from another thread.</summary>
    public static void Prepare(params ReadOnlySpan<string> names)
    {
        using var nowhere = new SKNoDrawCanvas(1, 1);
        foreach (var name in names)
            for (var share = 0.1f; share < 1; share += 0.2f) Draw(nowhere, name, EffectBook.Find(name).Duration * share, new SKRect(0, 0, 1, 1));
    }

    /// <summary>
    /// Draws one moment of an effect around an area: the widget it belongs to or, on the battlefield, the box of the unit
    /// whose feet are at its lower edge. "direction" is where it looks or flies, in radians, 0 to the right, clockwise.
    /// </summary>
    public static void Draw(SKCanvas canvas, string name, float time, SKRect area, int seed = 0, float direction = 0) =>
        Draw(canvas, EffectBook.Find(name), time, area, seed, direction);

    public static void Draw(SKCanvas canvas, Effect effect, float time, SKRect area, int seed = 0, float direction = 0)
    {
        if (time < 0 || (!effect.Endless && time >= effect.Duration)) return;
        batch ??= new MoteBatch();
        batch.Begin(canvas);
        var strength = effect.Endless ? 1 : Math.Min(1, (effect.Duration - time) / Closing);
        effect.Parts.Play(new Moment(canvas, batch, area, time, effect.Endless ? 0 : effect.Duration, seed, direction, strength, false));
        batch.Flush();
    }
}
