using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>Beards hang from a wire above the lip, as on the stage.</summary>
static class Beards
{
    public static void Paint(SKCanvas canvas, FaceSpec spec)
    {
        switch (spec.Beard)
        {
            case FaceBeard.Moustache: Moustache(canvas, spec.Hair); break;
            case FaceBeard.Goatee: Moustache(canvas, spec.Hair); Goatee(canvas, spec.Hair); break;
            case FaceBeard.Three: Three(canvas, spec.Hair); break;
            case FaceBeard.Five: Five(canvas, spec.Hair); break;
            case FaceBeard.Full: Full(canvas, spec.Hair); break;
            case FaceBeard.Wild: Wild(canvas, spec.Hair); break;
        }
    }

    static void Moustache(SKCanvas canvas, SKColor hair)
    {
        canvas.Fill(Both("M0.6,35 C7,32.4 14,35 18,41 C21,46 22.6,52 21,61 C19.6,52 15,46 9,42 C5,39.8 2.4,39.2 0.6,39.4Z"), hair);
        canvas.Line(Both("M4,36.6 C11,36.4 17,42 19.6,50"), Sheen(hair), 0.7f);
    }

    static void Goatee(SKCanvas canvas, SKColor hair)
    {
        canvas.Fill(Shape("M-4,53 C-2,51.6 2,51.6 4,53 C10,60 10,80 2,104 C3,92 2,88 0,84 C-1,90 -2,96 -4,100 C-9,80 -10,60 -4,53Z"), hair);
    }

    static void Three(SKCanvas canvas, SKColor hair)
    {
        SideLocks(canvas, hair, 45, 130, 4.6f);
        Chin(canvas, hair, 172);
        Whiskers(canvas, hair);
    }

    static void Five(SKCanvas canvas, SKColor hair)
    {
        SideLocks(canvas, hair, 49, 120, 5);
        Lock(canvas, hair, new(27, 44), new(38, 92), new(29, 168), 8);
        Lock(canvas, hair, new(-27, 44), new(-38, 92), new(-27, 168), 8);
        Chin(canvas, hair, 206);
        Whiskers(canvas, hair);
    }

    static void SideLocks(SKCanvas canvas, SKColor hair, float x, float bottom, float half)
    {
        Lock(canvas, hair, new(x, 4), new(x + 5, 60), new(x - 3, bottom), half);
        Lock(canvas, hair, new(-x, 4), new(-x - 5, 60), new(3 - x, bottom), half);
    }

    static void Chin(SKCanvas canvas, SKColor hair, float bottom)
    {
        canvas.Fill(Shape("M-3,51.5 C-1,50.5 1,50.5 3,51.5 C8,56 16,58 17,68 C14,78 -14,78 -17,68 C-16,58 -8,56 -3,51.5Z"), hair);
        Lock(canvas, hair, new(0, 62), new(4, 108), new(-2, bottom), 14);
    }

    /// <summary>Two wings of a moustache that leave the lips free.</summary>
    static void Whiskers(SKCanvas canvas, SKColor hair)
    {
        canvas.Fill(Both("M0.6,35 C8,31.6 17,34 22,42 C26,50 27,62 24,78 C22,66 19,54 12,45 C8,41 4,39.4 0.6,39.6Z"), hair);
        canvas.Line(Both("M5,36.6 C13,36.6 19,43 22,54 M7,38.8 C14,40 18,47 21,58"), Sheen(hair), 0.7f);
    }

    static void Full(SKCanvas canvas, SKColor hair)
    {
        canvas.Fill(Shape("M-49,2 C-46,22 -36,35 -23,39 C-16,33.4 -8,31.6 0,35 C8,31.6 16,33.4 23,39 C36,35 46,22 49,2 C55,32 56,64 51,92 C46,118 30,136 0,140 C-30,136 -46,118 -51,92 C-56,64 -55,32 -49,2Z"), hair);
        using var fringe = new SKPathBuilder();
        for (var i = -7; i <= 7; i++)
            fringe.Hair(new(i * 6.2f, 96 - i * i * 0.5f), new(i * 6.8f, 134 - i * i * 0.7f),
                new(i * 5.4f + 3 * MathF.Sin(i * 2.1f), 164 - i * i * 1.05f + 5 * MathF.Sin(i * 1.7f)), 5);
        using var tips = fringe.Detach();
        canvas.Fill(tips, hair);
        Strands(canvas, hair, 42, 47, 40, 34, 158, 44);
        Moustache(canvas, hair);
        Lips(canvas);
    }

    static void Lips(SKCanvas canvas) =>
        canvas.Fill(Shape("M-9,45.6 C-4,43 4,43 9,45.6 C5,51.6 -5,51.6 -9,45.6Z"), SKColor.Parse("#A8443A"), SKColor.Parse("#6E2018"));

    /// <summary>Bristling whiskers that stand out to all sides.</summary>
    static void Wild(SKCanvas canvas, SKColor hair)
    {
        canvas.Fill(Shape("M-50,2 C-46,22 -36,34 -23,38 C-16,32.4 -8,31 0,34 C8,31 16,32.4 23,38 C36,34 46,22 50,2 L60,26 L58,40 L68,56 L62,70 L68,90 L56,98 L58,118 L44,122 L40,142 L26,140 L16,158 L2,146 L-10,160 L-22,142 L-38,146 L-42,124 L-58,120 L-54,100 L-68,92 L-62,72 L-68,56 L-58,40 L-60,26Z"), hair);
        Strands(canvas, hair, 34, 48, 42, 38, 146, 40, 1.35f);
        Moustache(canvas, hair);
        canvas.Fill(Both("M14,36 C24,34 32,40 44,30 C40,42 30,48 20,46Z"), hair);
        Lips(canvas);
    }

    static SKColor Sheen(SKColor hair) => Palette.Mix(hair, SKColor.Parse("#C9B8A6"), 0.3f);

    /// <summary>One tapering lock, dark with a few lit hairs.</summary>
    static void Lock(SKCanvas canvas, SKColor hair, SKPoint root, SKPoint bend, SKPoint tip, float half)
    {
        using var mass = new SKPathBuilder();
        mass.MoveTo(root.X - half, root.Y);
        mass.CubicTo(new(bend.X - half * 1.25f, bend.Y), new(bend.X - half * 0.8f, (bend.Y + tip.Y) / 2), tip);
        mass.CubicTo(new(bend.X + half * 0.9f, (bend.Y + tip.Y) / 2), new(bend.X + half * 1.25f, bend.Y), new(root.X + half, root.Y));
        mass.Close();
        using var outline = mass.Detach();
        canvas.Fill(outline, hair);
        using var lit = new SKPathBuilder();
        for (var i = -2; i <= 2; i++)
            lit.Hair(new(root.X + i * half * 0.36f, root.Y + 6), new(bend.X + i * half * 0.5f, bend.Y),
                new(tip.X + i * half * 0.12f, tip.Y - 14 - 7 * Math.Abs(i)), half * 0.05f + 0.25f);
        using var hairs = lit.Detach();
        canvas.Fill(hairs, Sheen(hair), Palette.Mix(hair, Sheen(hair), 0.3f));
    }

    static void Strands(SKCanvas canvas, SKColor hair, int count, float halfWidth, float top, float rise, float bottom, float lift, float flare = 1)
    {
        using var lit = new SKPathBuilder();
        using var deep = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            var side = (i + 0.5f) / count * 2 - 1;
            var edge = side * side;
            var wave = MathF.Sin(i * 2.3f) * 4;
            var root = new SKPoint(side * halfWidth, top - rise * edge * MathF.Abs(side) + 2);
            var tip = new SKPoint(side * halfWidth * 0.82f * flare + wave * 0.5f, bottom - lift * edge - 6 - 9 * MathF.Abs(MathF.Sin(i * 1.7f)));
            var bend = new SKPoint(side * halfWidth * 1.18f * flare + wave, (root.Y + tip.Y) * 0.5f);
            (i % 3 == 0 ? deep : lit).Hair(root, bend, tip, 0.75f);
        }
        using var lights = lit.Detach();
        using var darks = deep.Detach();
        canvas.Fill(darks, Palette.Dark(hair, 0.6f));
        canvas.Fill(lights, Sheen(hair), Sheen(hair).WithAlpha(50));
    }
}
