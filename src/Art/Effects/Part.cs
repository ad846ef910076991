using SkiaSharp;

namespace Art;

/// <summary>What a part needs to know to draw itself. "End" is when all must be over; 0 is never.</summary>
public readonly record struct Moment(
    SKCanvas Canvas, MoteBatch Batch, SKRect Area, float Time, float End, int Seed, float Direction, float Strength, bool Light)
{
    /// <summary>The shorter side of the area, in which all sizes are given.</summary>
    public float Unit => Math.Min(Area.Width, Area.Height);

    /// <summary>A place given as shares of the area: 0, 0 is its middle, 0.5 its right or lower edge.</summary>
    public SKPoint Place(float x, float y) => new(Area.MidX + x * Area.Width, Area.MidY + y * Area.Height);

    public SKColor Dye(SKColor colour, float strength) => colour.WithAlpha((byte)(colour.Alpha * Math.Clamp(strength * Strength, 0, 1)));
}

/// <summary>A building block of effects. Times are in seconds, places in shares of the area, sizes in units.</summary>
public abstract record Part
{
    const float Settling = 0.3f;
    protected const float Degree = MathF.PI / 180;

    /// <summary>When it begins.</summary>
    public float Start { get; init; }
    /// <summary>How long it lasts; 0 is until all is over.</summary>
    public float Span { get; init; }
    /// <summary>Begins again after this time; 0 is never.</summary>
    public float Every { get; init; }
    public float X { get; init; }
    public float Y { get; init; }
    /// <summary>Adds its light to what is under it instead of covering it.</summary>
    public bool Light { get; init; }
    /// <summary>Turns with the direction of the effect.</summary>
    public bool Aimed { get; init; }
    /// <summary>Is mirrored when the effect looks to the left.</summary>
    public bool Sided { get; init; }
    /// <summary>Is seen only inside the area, whose corners are rounded by this share of its shorter side.</summary>
    public float? Clip { get; init; }
    [ThreadStatic] static SKRoundRect? window;

    /// <summary>Consists of motes alone, without cuts and words.</summary>
    internal virtual bool OnlyMotes => Clip == null;
    /// <summary>What of it flies beyond the area: all but cuts and words.</summary>
    internal virtual Part? Loose => OnlyMotes ? this : null;
    /// <summary>Looks different when the effect looks elsewhere.</summary>
    internal virtual bool Turns => Aimed || Sided;
    /// <summary>Wanders through the area instead of filling it.</summary>
    internal virtual bool Roams => false;

    internal void Play(in Moment now)
    {
        var age = now.Time - Start;
        if (age < 0) return;
        var round = Every > 0 ? (int)(age / Every) : 0;
        age -= round * Every;
        var span = Span > 0 ? Span : Every > 0 ? Every : now.End > 0 ? now.End - Start : 0;
        if (span > 0 && age >= span) return;
        var own = now with
        {
            Time = age, End = span, Seed = now.Seed + round * 7919, Light = now.Light || Light,
            Strength = now.Strength * (span > 0 ? 1 : Math.Min(1, age / Settling)),
        };
        if (Clip is { } rounding) DrawClipped(own, rounding);
        else DrawLit(own);
    }

    void DrawLit(in Moment now)
    {
        now.Batch.Lit = now.Light;
        Draw(now, now.End > 0 ? now.Time / now.End : 0.5f);
    }

    void DrawClipped(in Moment now, float rounding)
    {
        now.Batch.Flush();
        now.Canvas.Save();
        (window ??= new SKRoundRect()).SetRect(now.Area, rounding * now.Unit, rounding * now.Unit);
        now.Canvas.ClipRoundRect(window, SKClipOperation.Intersect, true);
        DrawLit(now);
        now.Batch.Flush();
        now.Canvas.Restore();
    }

    /// <summary>Draws the part at its own time, which is a share of its span. A part without end stays at one half.</summary>
    protected abstract void Draw(in Moment now, float share);

    protected float Turned(in Moment now, float angle) => Aimed ? angle + now.Direction : Side(now) < 0 ? MathF.PI - angle : angle;
    protected float Side(in Moment now) => Sided && MathF.Cos(now.Direction) < -0.01f ? -1 : 1;

    /// <summary>1 at the height of a breath, less in between.</summary>
    protected static float Breathe(float time, float beat, float depth) => 1 - depth * (0.5f - 0.5f * MathF.Sin(time / beat * MathF.Tau));

    protected static SKPoint Away(SKPoint from, float angle, float distance)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new SKPoint(from.X + cos * distance, from.Y + sin * distance);
    }
}

/// <summary>Parts that begin, end, repeat and move together.</summary>
public sealed record Group(params Part[] Parts) : Part
{
    internal override bool OnlyMotes => base.OnlyMotes && Array.TrueForAll(Parts, static p => p.OnlyMotes);
    internal override Part? Loose => Clip == null ? this with { Parts = [.. Parts.Select(static p => p.Loose).OfType<Part>()] } : null;
    internal override bool Turns => base.Turns || Array.Exists(Parts, static p => p.Turns);
    internal override bool Roams => Array.TrueForAll(Parts, static p => p.Roams);

    protected override void Draw(in Moment now, float share)
    {
        var area = now.Area;
        area.Offset(X * area.Width, Y * area.Height);
        for (var i = 0; i < Parts.Length; i++) Parts[i].Play(now with { Area = area, Seed = now.Seed * 31 + i });
    }
}
