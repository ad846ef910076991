using SkiaSharp;

namespace Art;

/// <summary>The colours of a mountain from its top to its foot, and of its lines.</summary>
public sealed record MountainTint(SKColor Top, SKColor Side, SKColor Low, SKColor Line, SKColor Light)
{
    public static readonly MountainTint Map =
        new(Pigment.Azurite, Pigment.Malachite, Palette.Mix(Palette.PaperDark, Palette.Gold, 0.22f), Palette.Ink, Palette.GoldLight);
}

/// <summary>Mountains in the blue-green manner: fold before fold, mineral colour at the top, mist at the foot.</summary>
public static class MountainBrush
{
    public static void Peak(SKCanvas canvas, SKPoint foot, float width, float height, int seed, MountainTint? tint = null, int folds = 5)
    {
        tint ??= MountainTint.Map;
        for (var i = 0; i < folds; i++)
        {
            var (side, spread) = (i % 2 == 0 ? 1 : -1, (i + 1) / 2 / (folds / 2f));
            if (Chance.At(seed, 9, 1) < 0.5f) side = -side;
            var high = height * (1 - 0.6f * spread + 0.16f * (Chance.At(seed, i, 2) - 0.5f));
            var wide = width * (0.6f - 0.14f * spread + 0.12f * Chance.At(seed, i, 3));
            var at = foot + new SKPoint(side * spread * width * 0.36f + (Chance.At(seed, i, 4) - 0.5f) * width * 0.08f, spread * height * 0.05f);
            Fold(canvas, at, wide, high, seed * 7 + i, tint);
        }
    }

    static void Fold(SKCanvas canvas, SKPoint foot, float width, float height, int seed, MountainTint tint)
    {
        const int steps = 7;
        Span<SKPoint> rim = stackalloc SKPoint[steps * 2 + 1];
        SKPoint At(float across, float down) => Inside(foot, width, height, seed, across, down);
        for (var i = 0; i <= steps; i++)
        {
            var down = i * i / (float)(steps * steps);
            (rim[steps - i], rim[steps + i]) = (At(-1, down), At(1, down));
        }
        var top = rim[steps];
        using var body = PlaceBrush.Smooth(rim, false);
        canvas.Wash(body, top, foot,
            tint.Top, Palette.Mix(tint.Top, tint.Side, 0.8f), tint.Side, Palette.Mix(tint.Side, tint.Low, 0.75f), tint.Low, tint.Low.WithAlpha(0));
        using var shade = Brush.Polygon([.. rim[steps..(steps * 2 - 1)], At(0.6f, 0.5f), At(0.25f, 0.4f), At(0.3f, 0.2f)]);
        canvas.Fill(shade, tint.Line.WithAlpha(64));
        using var lines = new SKPathBuilder();
        for (var i = 0; i < 6; i++)
        {
            var (across, down) = (i / 2.5f - 1, 0.06f + 0.16f * Chance.At(seed, i, 6));
            lines.MoveTo(At(across * 0.8f, down));
            lines.QuadTo(At(across * 0.82f, down + 0.16f), At(across * 0.9f, down + 0.2f + 0.26f * Chance.At(seed, i, 7)));
        }
        using var wrinkles = lines.Detach();
        var pen = MathF.Min(1, height * 0.012f);
        canvas.Line(wrinkles, tint.Line.WithAlpha(120), pen);
        canvas.Translate(-pen, 0);
        canvas.Line(wrinkles, tint.Light.WithAlpha(110), pen);
        canvas.Translate(pen, 0);
        canvas.Line(body, top, foot, height * 0.016f + 0.4f, tint.Line, tint.Line.WithAlpha(170), tint.Line.WithAlpha(0));
        Moss(canvas, At, height, seed, tint);
    }

    /// <summary>A point of the fold: across from -1 to 1, down from 0 at the top to 1 at the foot.</summary>
    static SKPoint Inside(SKPoint foot, float width, float height, int seed, float across, float down)
    {
        var lean = (Chance.At(seed, 1, 5) - 0.5f) * width * 0.3f * (1 - down);
        var edge = MathF.Pow(down, 0.62f) * (1 + 0.3f * (1 - down) * (Chance.Smooth(down * 5, MathF.Sign(across) + 3, seed) - 0.5f));
        return new SKPoint(foot.X + lean + across * edge * width / 2, foot.Y - height * (1 - down));
    }

    /// <summary>Dots of moss and far trees on the crest.</summary>
    static void Moss(SKCanvas canvas, Func<float, float, SKPoint> at, float height, int seed, MountainTint tint)
    {
        using var paint = new SKPaint { Color = Palette.Mix(tint.Line, tint.Side, 0.25f), IsAntialias = true };
        for (var i = 0; i < 7; i++)
        {
            if (Chance.At(seed, i, 12) < 0.4f) continue;
            var size = height * (0.014f + 0.016f * Chance.At(seed, i, 10));
            var dot = at(i % 2 == 0 ? 1 : -1, i * i * 0.006f);
            canvas.DrawOval(dot.X, dot.Y - size * 0.6f, size * 0.7f, size, paint);
        }
    }
}
