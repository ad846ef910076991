using SkiaSharp;

namespace Art;

/// <summary>What is seen under a name. An endless effect plays until it is taken away; its duration is then that of a typical round.</summary>
public sealed record Effect(float Duration, bool Endless, Part Parts)
{
    /// <summary>Consists of motes alone, so that others can draw it from a list.</summary>
    public bool OnlyMotes { get; } = Parts.OnlyMotes;

    /// <summary>The same without its cuts and words, which stay near the area.</summary>
    public Effect Loose => OnlyMotes ? this : new(Duration, Endless, Parts.Loose ?? new Group());

    /// <summary>Looks different when it looks elsewhere.</summary>
    public bool Turns { get; } = Parts.Turns;

    /// <summary>Wanders through its area: only the place where it is just now needs to be drawn.</summary>
    public bool Roams { get; } = Parts.Roams;
}

/// <summary>
/// Plays effects. What is seen follows from the name, the time since the effect began, the seed and the area alone:
/// an effect can be paused, rewound and drawn in many places at once.
/// </summary>
public static class Effects
{
    const float Closing = 0.25f;
    [ThreadStatic] static MoteBatch? batch;
    [ThreadStatic] static SKCanvas? nowhere;

    /// <summary>Paints what these effects are made of, so that their first moment is not late. May be called from another thread.</summary>
    public static void Prepare(params ReadOnlySpan<string> names)
    {
        using var canvas = new SKNoDrawCanvas(1, 1);
        foreach (var name in names)
            for (var share = 0.1f; share < 1; share += 0.2f) Draw(canvas, name, EffectBook.Find(name).Duration * share, new SKRect(0, 0, 1, 1));
    }

    /// <summary>
    /// Draws one moment of an effect around an area: the widget it belongs to or, on the battlefield, the box of the unit
    /// whose feet are at its lower edge. "direction" is where it looks or flies, in radians, 0 to the right, clockwise.
    /// "motes" is their sheet where a graphics card has it already.
    /// </summary>
    public static void Draw(SKCanvas canvas, string name, float time, SKRect area, int seed = 0, float direction = 0, SKImage? motes = null) =>
        Draw(canvas, EffectBook.Find(name), time, area, seed, direction, motes);

    public static void Draw(SKCanvas canvas, Effect effect, float time, SKRect area, int seed = 0, float direction = 0, SKImage? motes = null)
    {
        if (time < 0 || (!effect.Endless && time >= effect.Duration)) return;
        batch ??= new MoteBatch();
        batch.Begin(canvas, motes);
        Play(effect, canvas, time, area, seed, direction);
        batch.Flush();
    }

    /// <summary>The same as a list of motes, for effects that are <see cref="Effect.OnlyMotes"/>.</summary>
    public static void List(Effect effect, float time, SKRect area, int seed, float direction, List<PlacedMote> motes)
    {
        batch ??= new MoteBatch();
        Play(effect, nowhere ??= new SKNoDrawCanvas(1, 1), time, area, seed, direction);
        batch.Take(motes);
    }

    static void Play(Effect effect, SKCanvas canvas, float time, SKRect area, int seed, float direction)
    {
        var strength = effect.Endless ? 1 : Math.Min(1, (effect.Duration - time) / Closing);
        effect.Parts.Play(new Moment(canvas, batch!, area, time, effect.Endless ? 0 : effect.Duration, seed, direction, strength, false));
    }
}
