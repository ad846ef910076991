using SkiaSharp;
using static Art.Brush;
using static Art.Frames;
using static Art.KitTools;

namespace Art;

/// <summary>The wheel of the five elements that holds the seals: its plate, its heart, its hollows.</summary>
static class SealWheel
{
    const int Elements = 5, Trigrams = 8;

    static readonly SKColor Bronze = SKColor.Parse("#6B5434"), Patina = SKColor.Parse("#2E4A44"), Deep = SKColor.Parse("#141A1A");

    static SKPoint On(SKRect area, float radius, float turn)
    {
        var angle = (turn - 0.25f) * MathF.Tau;
        return new(area.MidX + MathF.Cos(angle) * radius * area.Width, area.MidY + MathF.Sin(angle) * radius * area.Height);
    }

    static SKPath Round(SKRect area, float radius) => Ellipse(Square(area.MidX, area.MidY, radius * 2 * area.Width));

    /// <summary>A plate of old bronze. The circle joins the elements that feed each other, the star those that master each other.</summary>
    public static void Plate(SKCanvas canvas, SKRect area)
    {
        var w = area.Width;
        using var outside = Round(area, 0.485f);
        Ink.Shadow(canvas, outside, 0, w * 0.012f, w * 0.012f, 170);
        canvas.Fill(outside, Palette.Light(Bronze, 0.25f), Bronze, Palette.Dark(Bronze, 0.5f));
        Mottle(canvas, outside, Palette.Dark(Bronze, 0.6f).WithAlpha(110), 0.8f);
        Gild(canvas, outside, w * 0.011f);
        for (var i = 0; i < Trigrams; i++) Trigram(canvas, area, i);

        using var inside = Round(area, 0.415f);
        canvas.Fill(inside, Palette.Light(Patina, 0.06f), Patina, Deep);
        Mottle(canvas, inside, Palette.Light(Patina, 0.3f).WithAlpha(46), 0.7f);
        InnerShadow(canvas, inside, w * 0.03f, SKColors.Black.WithAlpha(190));
        Gild(canvas, inside, w * 0.008f);

        using var circle = Round(area, 0.357f);
        Cut(canvas, circle, w * 0.007f);
        using var star = Polygon([.. Enumerable.Range(0, Elements).Select(i => On(area, 0.357f, i * 2f / Elements))]);
        Cut(canvas, star, w * 0.007f);
        using var heart = Round(area, 0.19f);
        canvas.Fill(heart, Palette.Dark(Patina, 0.3f), Deep);
        Gild(canvas, heart, w * 0.009f);
    }

    static void Cut(SKCanvas canvas, SKPath line, float width)
    {
        canvas.Line(line, Deep, width * 2);
        canvas.Line(line, Palette.Gold.WithAlpha(190), width);
    }

    /// <summary>Three bars, whole or broken, as the bits of their number say.</summary>
    static void Trigram(SKCanvas canvas, SKRect area, int number)
    {
        var (w, at) = (area.Width, On(area, 0.45f, number / (float)Trigrams));
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(number * 360f / Trigrams);
        for (var bar = 0; bar < 3; bar++)
        {
            var y = (bar - 1) * w * 0.013f - w * 0.003f;
            canvas.Box(-w * 0.03f, y, w * 0.06f, w * 0.0065f, Palette.GoldLight);
            if ((number >> bar & 1) == 0) canvas.Box(-w * 0.006f, y - 1, w * 0.012f, w * 0.0065f + 2, Bronze);
        }
        canvas.Restore();
    }

    /// <summary>What the disc goes with, on a lit or a sleeping ground.</summary>
    public static void Heart(SKCanvas canvas, SKRect area, string icon, SKColor colour, bool lit)
    {
        Disc(canvas, Inset(area, area.Width * 0.02f), lit ? colour : SKColor.Parse("#5A554C"));
        if (lit)
        {
            Icons.Draw(canvas, icon, Inset(area, area.Width * 0.2f));
            return;
        }
        using var grey = SKColorFilter.CreateColorMatrix([0.2f, 0.4f, 0.1f, 0, 0, 0.2f, 0.4f, 0.1f, 0, 0, 0.2f, 0.4f, 0.1f, 0, 0, 0, 0, 0, 1, 0]);
        using var paint = new SKPaint { ColorFilter = grey };
        canvas.SaveLayer(paint);
        Icons.Draw(canvas, icon, Inset(area, area.Width * 0.2f));
        canvas.Restore();
    }

    /// <summary>A hollow for a seal, or the stone that still closes it.</summary>
    public static void Hollow(SKCanvas canvas, SKRect area, bool open)
    {
        var w = area.Width;
        using var rim = Round(area, 0.47f);
        Ink.Shadow(canvas, rim, 0, w * 0.03f, w * 0.03f, 160);
        canvas.Fill(rim, Palette.Light(Bronze, 0.3f), Palette.Dark(Bronze, 0.4f));
        Gild(canvas, rim, w * 0.04f);
        using var hollow = Round(area, 0.38f);
        if (open)
        {
            canvas.Fill(hollow, Deep, Palette.Dark(Patina, 0.2f));
            InnerShadow(canvas, hollow, w * 0.09f, SKColors.Black.WithAlpha(220));
        }
        else
        {
            canvas.Fill(hollow, SKColor.Parse("#6A675E"), SKColor.Parse("#3C3A35"));
            Mottle(canvas, hollow, SKColors.Black.WithAlpha(90), 0.7f);
            Carve(canvas, hollow, w * 0.03f, SKColors.White.WithAlpha(70), SKColors.Black.WithAlpha(130));
        }
        canvas.Line(hollow, Palette.Gold.WithAlpha(open ? (byte)200 : (byte)90), w * 0.018f);
    }

    /// <summary>Two cords that hold one tablet to the next.</summary>
    public static void Cords(SKCanvas canvas, SKRect area)
    {
        foreach (var x in (ReadOnlySpan<float>)[area.Left + 4, area.Right - 4])
        {
            canvas.Line(new(x, area.Top), new(x, area.Bottom), Palette.LacquerDeep, 5);
            canvas.Line(new(x, area.Top), new(x, area.Bottom), Palette.Cinnabar, 3);
        }
    }
}
