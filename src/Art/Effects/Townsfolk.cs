using SkiaSharp;
using static Art.Brush;

namespace Art;

/// <summary>People of the town, cut from leather like the soldiers and no larger than a door: a porter, a lady, a scholar and a farmer.</summary>
static class Townsfolk
{
    public const int Kinds = 4, Steps = 6;
    /// <summary>Each step is there twice: to the right, and to the left.</summary>
    public const int Frames = Kinds * Steps * 2;
    public const int Width = 42, Height = 66;

    static readonly SKColor Skin = SKColor.Parse("#F0D0A8");
    static readonly SKColor Straw = SKColor.Parse("#DDB868");
    static readonly SKColor Outline = Palette.Ink;

    /// <summary>The robe, its hem and the trousers of each kind.</summary>
    static readonly (SKColor Robe, SKColor Hem, SKColor Legs)[] Clothes =
    [
        (Palette.Light(Palette.Wood, 0.25f), Straw, Palette.Paper),
        (Palette.Cinnabar, Palette.GoldLight, Palette.GoldLight),
        (Palette.Camp[1], Palette.Paper, Palette.InkSoft),
        (Palette.Jade, Palette.GoldLight, Palette.Wood),
    ];

    /// <summary>Where a step lies in the row of pictures.</summary>
    public static int Picture(int kind, int step, bool left) => (kind * 2 + (left ? 1 : 0)) * Steps + step % Steps;

    public static void PaintAll(SKCanvas canvas, SKRect area)
    {
        for (var kind = 0; kind < Kinds; kind++)
            for (var step = 0; step < Steps; step++)
                foreach (var left in new[] { false, true })
                {
                    canvas.Save();
                    canvas.Translate(area.Left + Picture(kind, step, left) * Width, area.Top);
                    canvas.ClipRect(new SKRect(0, 0, Width, Height));
                    if (left) canvas.Scale(-1, 1, Width / 2f, 0);
                    PaintOne(canvas, kind, MathF.Sin(step * MathF.Tau / Steps), MathF.Cos(step * MathF.Tau / Steps));
                    canvas.Restore();
                }
    }

    static void PaintOne(SKCanvas canvas, int kind, float stride, float sway)
    {
        var (robe, hem, legs) = Clothes[kind];
        var lady = kind == 1;
        canvas.Translate(0, MathF.Abs(stride) * 1.4f);
        if (kind == 0) Pole(canvas, sway);
        foreach (var side in new[] { -1, 1 }) Leg(canvas, new(21, 44), new(21 + side * stride * (lady ? 4 : 8), 61 - MathF.Abs(stride) * 1.4f), legs);
        Robe(canvas, robe, hem, stride, lady || kind == 2 ? 57 : 49);
        if (lady) Parasol(canvas);
        Head(canvas, kind);
        Limb(canvas, new(20, 29), lady ? new(27, 34) : new(20 + stride * 6, 41), robe, lady ? 4.4f : 5);
    }

    static void Leg(SKCanvas canvas, SKPoint hip, SKPoint foot, SKColor colour)
    {
        Limb(canvas, hip, foot, colour, 4);
        canvas.Line(foot, foot + new SKPoint(3, 0), Outline, 3.4f);
    }

    static void Limb(SKCanvas canvas, SKPoint from, SKPoint to, SKColor colour, float width)
    {
        canvas.Line(from, to, Outline, width + 2.4f);
        canvas.Line(from, to, colour, width);
    }

    static void Robe(SKCanvas canvas, SKColor robe, SKColor hem, float stride, float foot)
    {
        var wide = MathF.Abs(stride) * 1.6f;
        using var cloth = Polygon(new(17, 24), new(25, 24), new(27.4f, 38), new(28.4f + wide, foot), new(13 - wide, foot), new(14.4f, 38));
        using var edge = OpenLine(new(28.4f + wide, foot - 1.6f), new(13 - wide, foot - 1.6f));
        using var sash = OpenLine(new(14.8f, 36), new(27, 36));
        canvas.Line(cloth, Outline, 3);
        canvas.Fill(cloth, Palette.Light(robe, 0.18f), robe, Palette.Dark(robe, 0.18f));
        canvas.Line(edge, hem, 2);
        canvas.Line(sash, hem, 2.4f);
    }

    static void Head(SKCanvas canvas, int kind)
    {
        canvas.Dot(22, 17, 7, Outline);
        canvas.Dot(22.4f, 17.4f, 5.7f, Skin);
        canvas.Dot(25, 17.4f, 0.9f, Outline);
        using var hair = Glyph.Read("M16 20Q14 10 22 10.4Q27 10.4 28 14.4Q21 13.6 19.4 21Z");
        canvas.Fill(hair, Outline);
        switch (kind)
        {
            case 0 or 3:
                using (var hat = Polygon(new(21.4f, 4), new(33, 14.4f), new(10.4f, 14.4f)))
                {
                    canvas.Line(hat, Outline, 2.4f);
                    canvas.Fill(hat, Palette.Light(Straw, 0.4f), Straw);
                }
                break;
            case 1:
                canvas.Dot(18, 9, 4.4f, Outline);
                canvas.Dot(21, 7.6f, 2, Palette.Gold);
                break;
            default:
                canvas.Box(16.4f, 5, 10.4f, 7, Outline);
                canvas.Box(16.4f, 10, 10.4f, 1.4f, Palette.Gold);
                break;
        }
    }

    /// <summary>A bamboo pole over the shoulder with a basket at either end.</summary>
    static void Pole(SKCanvas canvas, float sway)
    {
        using var pole = OpenLine(new(3, 27 + sway), new(12, 24.4f + sway * 0.4f), new(30, 24.4f - sway * 0.4f), new(39, 27 - sway));
        foreach (var (x, dip) in new[] { (6f, sway), (36f, -sway) })
        {
            canvas.Line(new SKPoint(x, 27 + dip), new(x, 40 + dip), Outline, 1.2f);
            using var basket = Polygon(new(x - 5, 39 + dip), new(x + 5, 39 + dip), new(x + 3.6f, 47 + dip), new(x - 3.6f, 47 + dip));
            canvas.Dot(x, 39 + dip, 3.6f, Palette.Cinnabar);
            canvas.Line(basket, Outline, 2);
            canvas.Fill(basket, Straw, Palette.Dark(Straw, 0.3f));
        }
        canvas.Line(pole, Outline, 3.2f);
        canvas.Line(pole, Straw, 1.4f);
    }

    static void Parasol(SKCanvas canvas)
    {
        canvas.Line(new SKPoint(28, 35), new(25, 4), Outline, 1.6f);
        using var shade = Glyph.Read("M6 10Q22 -7 40 7Q23 6 6 10Z");
        canvas.Line(shade, Outline, 2);
        canvas.Fill(shade, Palette.GoldLight, Palette.Gold);
    }
}

/// <summary>
/// Somebody who walks to and fro along a street, alone or with a friend, from the upper corner of the area to the lower one on the other side.
/// </summary>
public sealed record Stroller(float Size) : Part
{
    /// <summary>The street leads down to the left instead of to the right.</summary>
    public bool Leftwards { get; init; }
    /// <summary>Units a second, and how far from the middle of the street one may walk.</summary>
    public float Speed { get; init; } = 0.2f;
    public float Lanes { get; init; } = 0.05f;

    internal override bool Roams => true;

    protected override void Draw(in Moment now, float share)
    {
        const float pace = 7; // steps a second: puppets move in small ones
        var luck = new Luck(now.Seed, 0);
        var height = Size * now.Unit;
        var width = height * Townsfolk.Width / Townsfolk.Height;
        var way = new SKPoint(now.Area.Width, now.Area.Height).Length / now.Unit;
        var walked = (now.Time * Speed * luck.Around(1, 0.25f) / way + luck[2] * 2) % 2;
        var along = walked > 1 ? 2 - walked : walked;
        var left = walked > 1 != Leftwards;
        var at = now.Place(Leftwards ? 0.5f - along : along - 0.5f, along - 0.5f) + new SKPoint(0, (luck[3] * 2 - 1) * Lanes * now.Unit);
        for (var i = luck[4] < 0.4f ? 1 : 0; i >= 0; i--)
        {
            var foot = at + new SKPoint(i * width * 0.8f, -i * height * 0.12f);
            var picture = Townsfolk.Picture((int)(luck[5 + i] * Townsfolk.Kinds), (int)(now.Time * pace + luck[7 + i] * Townsfolk.Steps), left);
            now.Batch.Put(Mote.GroundGlow, foot, width * 1.3f, 0, Palette.Ink.WithAlpha(130));
            now.Batch.Slice(Mote.Folk, picture, Townsfolk.Frames, foot - new SKPoint(width / 2, height * 0.93f), width, SKColors.White);
        }
    }
}
