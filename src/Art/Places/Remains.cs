using SkiaSharp;

namespace Art;

/// <summary>What earlier fights left in the grass. Small and low, since armies march over it.</summary>
static class Remains
{
    static readonly SKColor Outline = Palette.Ink.WithAlpha(190),
        Wood = Palette.Mix(Palette.Wood, Pigment.Earth, 0.35f), Iron = Palette.Mix(Pigment.Stone, Palette.Ink, 0.25f);

    /// <summary>One of several things, where it fell.</summary>
    public static void Paint(SKCanvas canvas, SKPoint at, int seed)
    {
        switch ((int)(Chance.At(seed, 0, 41) * 10))
        {
            case < 4:
                for (var i = 0; i < 2 + (int)(Chance.At(seed, 1, 41) * 4); i++) Arrow(canvas, Near(at, 44, seed, i), seed + i);
                break;
            case < 6:
                Shield(canvas, at, seed);
                Arrow(canvas, Near(at, 30, seed, 7), seed);
                break;
            case < 8: Spear(canvas, at, seed); break;
            case 8: Wheel(canvas, at); break;
            default: Banner(canvas, at, seed); break;
        }
    }

    static SKPoint Near(SKPoint at, float reach, int seed, int i) =>
        at + new SKPoint(reach * (Chance.At(seed, i, 42) - 0.5f), reach * 0.5f * (Chance.At(seed, i, 43) - 0.5f));

    /// <summary>Sticks in the ground, its feathers up.</summary>
    static void Arrow(SKCanvas canvas, SKPoint foot, int seed)
    {
        var end = foot + new SKPoint(-7 + 5 * Chance.At(seed, 1, 44), -19 - 5 * Chance.At(seed, 2, 44));
        var back = new SKPoint(end.X - foot.X, end.Y - foot.Y);
        canvas.Line(foot, foot + new SKPoint(12, 4), Palette.Ink.WithAlpha(70), 2);
        canvas.Line(foot, end, Outline, 2.6f);
        canvas.Line(foot, end, Wood, 1.3f);
        var feather = Chance.At(seed, 3, 44) < 0.5f ? Palette.Paper : Palette.Cinnabar;
        for (var i = 0; i < 3; i++)
        {
            var root = end - new SKPoint(back.X * 0.1f * i, back.Y * 0.1f * i);
            canvas.Line(root, root + new SKPoint(4, -3), feather, 1.5f);
            canvas.Line(root, root + new SKPoint(-4.5f, -1), feather, 1.5f);
        }
    }

    static void Shield(SKCanvas canvas, SKPoint at, int seed)
    {
        PlaceBrush.Glow(canvas, at + new SKPoint(3, 4), 20, Palette.Ink.WithAlpha(120));
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(30 * (Chance.At(seed, 1, 45) - 0.5f));
        canvas.Scale(1, 0.55f);
        canvas.Dot(0, 0, 15, Outline);
        canvas.Dot(0, 0, 13.4f, Palette.Mix(Palette.Camp[1 + (int)(Chance.At(seed, 2, 45) * 3)], Palette.Wood, 0.3f));
        canvas.Dot(0, 0, 9, Palette.Mix(Pigment.Ochre, Palette.Paper, 0.15f));
        canvas.Dot(0, 0, 7, Palette.Mix(Palette.Cinnabar, Palette.Wood, 0.4f));
        canvas.Dot(-1, -1, 3, Palette.GoldLight);
        canvas.Restore();
    }

    /// <summary>Broken in two.</summary>
    static void Spear(SKCanvas canvas, SKPoint at, int seed)
    {
        var slope = 0.35f * (Chance.At(seed, 1, 46) - 0.5f);
        SKPoint Along(float x) => at + new SKPoint(x, x * slope);
        void Shaft(SKPoint from, SKPoint to)
        {
            canvas.Line(from + new SKPoint(2, 4), to + new SKPoint(2, 4), Palette.Ink.WithAlpha(60), 4);
            canvas.Line(from, to, Outline, 4);
            canvas.Line(from, to, Wood, 2.2f);
        }

        Shaft(Along(-34), Along(-3));
        Shaft(Along(4) + new SKPoint(0, 5), Along(30) + new SKPoint(0, 9));
        var root = Along(30) + new SKPoint(0, 9);
        using var blade = Brush.Polygon(root + new SKPoint(0, -3.5f), root + new SKPoint(14, 1.5f), root + new SKPoint(0, 3.5f));
        canvas.Fill(blade, Palette.Light(Iron, 0.4f));
        canvas.Line(blade, Outline, 1.2f);
        canvas.Line(root, root + new SKPoint(-5, 6), Palette.Cinnabar, 2.4f);
    }

    static void Wheel(SKCanvas canvas, SKPoint at)
    {
        PlaceBrush.Glow(canvas, at + new SKPoint(3, 5), 30, Palette.Ink.WithAlpha(110));
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.Scale(1, 0.6f);
        using var rim = Brush.Ellipse(new SKRect(-22, -22, 22, 22));
        canvas.Line(rim, Outline, 7.5f);
        canvas.Line(rim, Wood, 4.6f);
        for (var i = 0; i < 8; i++)
        {
            if (i == 2) continue; // one is gone
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4 + 0.2f);
            canvas.Line(new SKPoint(cos * 4, sin * 4), new SKPoint(cos * 20, sin * 20), Outline, 4.4f);
            canvas.Line(new SKPoint(cos * 4, sin * 4), new SKPoint(cos * 20, sin * 20), Wood, 2.2f);
        }
        canvas.Dot(0, 0, 6, Outline);
        canvas.Dot(0, 0, 4.4f, Pigment.Ochre);
        canvas.Restore();
    }

    /// <summary>Lies torn beside its pole.</summary>
    static void Banner(SKCanvas canvas, SKPoint at, int seed)
    {
        var cloth = Palette.Mix(Palette.Camp[1 + (int)(Chance.At(seed, 1, 47) * 3)], Palette.Ink, 0.12f);
        SKPoint P(float x, float y) => at + new SKPoint(x, y);
        using var shape = Brush.Polygon(P(-20, -4), P(8, -11), P(24, -4), P(19, 2), P(27, 8), P(14, 10), P(10, 16), P(2, 11), P(-12, 15), P(-17, 6));
        PlaceBrush.Glow(canvas, P(4, 8), 30, Palette.Ink.WithAlpha(90));
        canvas.Wash(shape, P(-20, -8), P(20, 16), Palette.Light(cloth, 0.16f), Palette.Mix(cloth, Palette.Ink, 0.3f));
        canvas.Line(shape, Outline, 1.4f);
        canvas.Line(P(-8, -3), P(0, 9), Palette.Ink.WithAlpha(70), 2);
        canvas.Line(P(8, -6), P(15, 6), Palette.Ink.WithAlpha(70), 2);
        canvas.Line(P(-38, 4), P(18, -13), Outline, 4.4f);
        canvas.Line(P(-38, 4), P(18, -13), Wood, 2.4f);
    }
}
