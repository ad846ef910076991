using SkiaSharp;

namespace Art;

/// <summary>One mote that grows, fades, turns or moves.</summary>
public sealed record Shot(Mote Mote, SKColor Colour, float Size) : Part
{
    public Curve Grow { get; init; } = Curves.Full;
    public Curve Fade { get; init; } = Curves.Bell;
    /// <summary>Degrees at the beginning, and degrees a second.</summary>
    public float Turn { get; init; }
    public float Spin { get; init; }
    /// <summary>Degrees it swings through, as a curve tells.</summary>
    public float Swing { get; init; }
    public Curve Swinging { get; init; } = Curves.Strike;
    /// <summary>How far from its place it begins, in units, and how it comes there: 1 is far, 0 is there.</summary>
    public float FromX { get; init; }
    public float FromY { get; init; }
    public Curve Coming { get; init; } = Curves.Come;
    /// <summary>How much of it is seen, from its left edge, as a brush draws it or silk runs out.</summary>
    public Curve? Reveal { get; init; }
    /// <summary>How deep it breathes, and how long one breath takes.</summary>
    public float Breath { get; init; }
    public float Beat { get; init; } = 1.6f;

    protected override void Draw(in Moment now, float share)
    {
        var breath = Breathe(now.Time, Beat, Breath);
        var way = FromX == 0 && FromY == 0 ? 0 : Coming(share) * now.Unit;
        var at = now.Place(X, Y) + new SKPoint(FromX * way * Side(now), FromY * way);
        var turn = (Turn + Spin * now.Time + (Swing == 0 ? 0 : Swing * Swinging(share))) * Degree + (Aimed ? now.Direction : 0);
        now.Batch.Put(Mote, at, Size * now.Unit * Grow(share) * (0.9f + 0.1f * breath),
            turn, now.Dye(Colour, Fade(share) * breath), Reveal?.Invoke(share) ?? 1);
    }
}

/// <summary>Beams of light that turn slowly around the middle, each flickering on its own.</summary>
public sealed record Rays(SKColor Colour, float Size) : Part
{
    public int Count { get; init; } = 14;
    public float Spin { get; init; } = 14;
    /// <summary>How far from the middle they begin.</summary>
    public float Hollow { get; init; }
    public Curve Fade { get; init; } = Curves.Hold;
    public Curve Grow { get; init; } = Curves.Full;

    protected override void Draw(in Moment now, float share)
    {
        var middle = now.Place(X, Y);
        for (var i = 0; i < Count; i++)
        {
            var luck = new Luck(now.Seed, i);
            var turn = (i + luck[0] * 0.7f) / Count * MathF.Tau + Spin * Degree * now.Time * (i % 3 == 0 ? -0.6f : 1);
            var flicker = 0.6f + 0.4f * MathF.Sin((now.Time * 0.4f * luck.Around(1, 0.5f) + luck[2]) * MathF.Tau);
            var foot = Away(middle, turn - MathF.PI / 2, Hollow * now.Unit);
            var length = (Size - Hollow) * now.Unit * luck.Around(3, 0.25f) * Grow(share);
            now.Batch.Put(Mote.Ray, foot, length, turn, now.Dye(Colour, Fade(share) * flicker));
        }
    }
}

/// <summary>A frame of soft light that breathes.</summary>
public sealed record Glowing(SKColor Colour, float Width) : Part
{
    public float Breath { get; init; } = 0.65f;
    public float Beat { get; init; } = 1.6f;
    public Curve Fade { get; init; } = Curves.Hold;

    protected override void Draw(in Moment now, float share)
    {
        var colour = now.Dye(Colour, Fade(share) * Breathe(now.Time, Beat, Breath));
        var width = Width * now.Unit;
        var area = now.Area;
        ReadOnlySpan<SKPoint> corners = [new(area.Left, area.Top), new(area.Right, area.Top), new(area.Right, area.Bottom), new(area.Left, area.Bottom)];
        for (var i = 0; i < 4; i++)
        {
            now.Batch.Band(Mote.Edge, corners[i], corners[(i + 1) % 4], width, colour);
            now.Batch.Put(Mote.Corner, corners[i], width / 2, i * MathF.PI / 2, colour);
        }
    }
}

/// <summary>Lightning between two places; it strikes anew several times a second.</summary>
public sealed record Lightning(SKColor Colour, float Width) : Part
{
    const int Joints = 17;
    public float ToX { get; init; }
    public float ToY { get; init; } = 0.5f;
    public float Jitter { get; init; } = 0.16f;
    public int Branches { get; init; } = 3;
    public Curve Fade { get; init; } = Curves.Fade;

    protected override void Draw(in Moment now, float share)
    {
        var strike = (int)(now.Time * 14);
        var flicker = 0.65f + 0.35f * new Luck(now.Seed, strike)[0];
        Span<SKPoint> joints = stackalloc SKPoint[Joints];
        Span<SKPoint> twig = stackalloc SKPoint[Joints];
        Bend(joints, now.Place(X, Y), now.Place(ToX, ToY), new Luck(now.Seed, strike, 1));
        DrawBolt(now, joints, Width, Fade(share) * flicker);
        for (var i = 0; i < Branches; i++)
        {
            var luck = new Luck(now.Seed, strike, i + 2);
            var root = joints[3 + (int)(luck[30] * 9)];
            Bend(twig, root, Away(root, (90 + (luck[31] - 0.5f) * 130) * Degree, now.Area.Height * (0.15f + 0.25f * luck[32])), luck);
            DrawBolt(now, twig, Width * 0.45f, Fade(share) * flicker * 0.8f);
        }
    }

    /// <summary>Bends a line in its middle, then both halves in theirs, and so on.</summary>
    void Bend(Span<SKPoint> joints, SKPoint from, SKPoint to, Luck luck)
    {
        (joints[0], joints[^1]) = (from, to);
        for (var step = Joints - 1; step > 1; step /= 2)
            for (var i = 0; i + step < Joints; i += step)
            {
                var along = joints[i + step] - joints[i];
                var off = (luck[i + step / 2] - 0.5f) * 2 * Jitter * 1.6f;
                joints[i + step / 2] = joints[i] + new SKPoint(along.X / 2 - along.Y * off, along.Y / 2 + along.X * off);
            }
    }

    void DrawBolt(in Moment now, Span<SKPoint> joints, float width, float strength)
    {
        DrawLayer(now, joints, width * 2.2f, Palette.Dark(Colour, 0.55f), strength * 0.6f);
        DrawLayer(now, joints, width * 3, Colour, strength * 0.8f);
        DrawLayer(now, joints, width * 1.2f, Palette.Light(Colour, 0.9f), strength);
    }

    static void DrawLayer(in Moment now, Span<SKPoint> joints, float width, SKColor colour, float strength)
    {
        for (var i = 1; i < joints.Length; i++)
            now.Batch.Band(Mote.Beam, joints[i - 1], joints[i], width * now.Unit * (1 - 0.6f * i / joints.Length), now.Dye(colour, strength));
    }
}

/// <summary>A flag in the wind. Its place is the foot of the pole.</summary>
public sealed record Flag(SKColor Colour, float Size) : Part
{
    /// <summary>Pictures a second: puppets move in small steps.</summary>
    public float Pace { get; init; } = 12;
    public Curve Fade { get; init; } = Curves.Hold;
    public Curve Grow { get; init; } = Curves.Full;

    protected override void Draw(in Moment now, float share)
    {
        var size = Size * now.Unit * Grow(share);
        var strength = Fade(share);
        var foot = now.Place(X, Y);
        var top = foot - new SKPoint(0, size * 1.3f);
        var frame = (int)(now.Time * Pace + new Luck(now.Seed, 0)[0] * Motes.FlagFrames) % Motes.FlagFrames;
        now.Batch.Put(Mote.Pole, foot, size * 1.4f, 0, now.Dye(SKColors.White, strength));
        now.Batch.Slice(Mote.Cloth, frame, Motes.FlagFrames, top, size, now.Dye(Colour, strength));
        now.Batch.Slice(Mote.Trim, frame, Motes.FlagFrames, top, size, now.Dye(SKColors.White, strength));
    }
}

/// <summary>Words in big calligraphy, brought down on the picture one after the other like seals.</summary>
public sealed record Stamp(string Text, SKColor Colour, float Size) : Part
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);
    [ThreadStatic] static SKPaint? paint;

    public Script Script { get; init; }
    /// <summary>Seconds between two characters, and how far apart they stand.</summary>
    public float Gap { get; init; } = 0.12f;
    public float Spacing { get; init; } = 0.92f;
    public Curve Grow { get; init; } = Curves.Slam;
    SKImage? picture;

    internal override bool OnlyMotes => false;

    protected override void Draw(in Moment now, float share)
    {
        now.Batch.Flush();
        picture ??= Calligraphy.Paint(Text, Colour, Script);
        paint ??= new SKPaint();
        var size = Math.Min(Size * now.Unit, Math.Max(now.Area.Width, now.Unit) * 1.1f / (Text.Length * Spacing));
        var first = now.Place(X, Y) - new SKPoint(size * Spacing * (Text.Length - 1) / 2, 0);
        for (var i = 0; i < Text.Length; i++)
        {
            var age = now.Time - i * Gap;
            if (age < 0) continue;
            var side = size * 1.4f * Grow(Math.Min(1, age * 0.8f)) * (1 + 0.03f * share);
            paint.Color = now.Dye(SKColors.White, Math.Min(1, age * 9) * (now.End == 0 ? 1 : Math.Min(1, (1 - share) * 5)));
            var source = SKRect.Create(i * Calligraphy.Cell, 0, Calligraphy.Cell, Calligraphy.Cell);
            var at = first + new SKPoint(i * size * Spacing, 0);
            now.Canvas.DrawImage(picture, source, SKRect.Create(at.X - side / 2, at.Y - side / 2, side, side), Smooth, paint);
        }
    }
}
