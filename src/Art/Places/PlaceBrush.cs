using SkiaSharp;

namespace Art;

/// <summary>Short names for the everyday strokes and washes.</summary>
public static class PlaceBrush
{
    /// <summary>A soft curve through all the points.</summary>
    public static SKPath Smooth(ReadOnlySpan<SKPoint> points, bool closed)
    {
        using var outline = new SKPathBuilder();
        AddSmooth(outline, points, closed);
        return outline.Detach();
    }

    /// <summary>More points along a soft curve, for a brush stroke without corners.</summary>
    public static SKPoint[] Bend(ReadOnlySpan<SKPoint> points, int parts = 6)
    {
        var bent = new SKPoint[(points.Length - 1) * parts + 1];
        for (var i = 0; i < bent.Length; i++)
        {
            var (cell, t) = (Math.Min(i / parts, points.Length - 2), i == bent.Length - 1 ? 1 : i % parts / (float)parts);
            var (a, b, c, d) = (points[Math.Max(0, cell - 1)], points[cell], points[cell + 1], points[Math.Min(points.Length - 1, cell + 2)]);
            bent[i] = new SKPoint(Spline(a.X, b.X, c.X, d.X, t), Spline(a.Y, b.Y, c.Y, d.Y, t));
        }
        return bent;
    }

    static float Spline(float a, float b, float c, float d, float t) =>
        b + 0.5f * t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * (b - c) + d - a)));

    public static void AddSmooth(SKPathBuilder outline, ReadOnlySpan<SKPoint> points, bool closed)
    {
        var count = points.Length;
        outline.MoveTo(points[0]);
        for (var i = 0; i < (closed ? count : count - 1); i++)
        {
            var (a, b) = (points[i], points[(i + 1) % count]);
            var before = closed ? points[(i + count - 1) % count] : points[Math.Max(0, i - 1)];
            var after = closed ? points[(i + 2) % count] : points[Math.Min(count - 1, i + 2)];
            outline.CubicTo(a.X + (b.X - before.X) / 6, a.Y + (b.Y - before.Y) / 6, b.X - (after.X - a.X) / 6, b.Y - (after.Y - a.Y) / 6, b.X, b.Y);
        }
        if (closed) outline.Close();
    }

    /// <summary>Light or smoke that fades out from its centre.</summary>
    public static void Glow(SKCanvas canvas, SKPoint centre, float radius, SKColor colour, SKBlendMode blend = SKBlendMode.SrcOver)
    {
        using var shader = SKShader.CreateRadialGradient(centre, radius,
            [colour, colour.WithAlpha((byte)(colour.Alpha * 0.4f)), colour.WithAlpha(0)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = blend };
        canvas.DrawCircle(centre, radius, paint);
    }

    /// <summary>Paints a picture as one piece, then lays warm light, cool shade and paper grain over it.</summary>
    public static void Glaze(SKCanvas canvas, SKRect area, Action paint)
    {
        using var vivid = SKColorFilter.CreateColorMatrix(Vivid);
        using var layer = new SKPaint { ColorFilter = vivid };
        canvas.SaveLayer(area, layer);
        paint();
        using var light = SKShader.CreateLinearGradient(new(area.Left, area.Top), new(area.Right, area.Bottom),
            [Palette.GoldLight.WithAlpha(56), Palette.GoldLight.WithAlpha(0), Palette.Night.WithAlpha(64)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var wash = new SKPaint { Shader = light, BlendMode = SKBlendMode.SrcATop };
        canvas.DrawRect(area, wash);
        Grain(canvas, area, 1, SKBlendMode.SrcATop);
        canvas.Restore();
    }

    /// <summary>Lays fibres of old paper over an area.</summary>
    public static void Grain(SKCanvas canvas, SKRect area, float size, SKBlendMode blend = SKBlendMode.SrcOver, byte strength = 255)
    {
        using var fibres = Fibres.Value.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat,
            new SKSamplingOptions(size == 1 ? SKFilterMode.Nearest : SKFilterMode.Linear), SKMatrix.CreateScale(size, size));
        using var paint = new SKPaint { Shader = fibres, BlendMode = blend, Color = SKColors.White.WithAlpha(strength) };
        canvas.DrawRect(area, paint);
    }

    /// <summary>Covers a rectangle of a ground plane with stone slabs, about one unit wide.</summary>
    public static void Pave(SKCanvas canvas, SKRect area, SKColor stone)
    {
        canvas.Box(area.Left, area.Top, area.Width, area.Height, stone);
        using var slabs = Slabs.Value.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat,
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest), SKMatrix.CreateScale(SlabUnits / SlabPixels, SlabUnits / SlabPixels));
        using var paint = new SKPaint { Shader = slabs, IsAntialias = true };
        canvas.DrawRect(area, paint);
    }

    const float SlabUnits = 7.2f, SlabPixels = 256;

    static readonly Lazy<SKImage> Slabs = new(CutSlabs);

    static SKImage CutSlabs()
    {
        const int rows = 8, columns = 6;
        using var surface = SKSurface.Create(new SKImageInfo((int)SlabPixels, (int)SlabPixels));
        var (wide, high) = (SlabPixels / columns, SlabPixels / rows);
        for (var row = 0; row < rows; row++)
            for (var i = -1; i < columns; i++)
            {
                var chance = Chance.At((i + columns) % columns, row, 88);
                var tone = chance < 0.5f ? Palette.InkSoft.WithAlpha((byte)(70 * (0.5f - chance))) : Palette.Paper.WithAlpha((byte)(130 * (chance - 0.5f)));
                var x = (i + row % 2 * 0.5f) * wide;
                surface.Canvas.Box(x, row * high, wide, high, Palette.InkSoft.WithAlpha(66));
                surface.Canvas.Box(x + 1.6f, row * high + 1.6f, wide - 3.2f, high - 3.2f, Palette.Mix(Pigment.Stone, Palette.Paper, 0.2f).WithAlpha(130));
                surface.Canvas.Box(x + 1.6f, row * high + 1.6f, wide - 3.2f, high - 3.2f, tone);
            }
        return surface.Snapshot();
    }

    /// <summary>Deepens the colours by a quarter.</summary>
    static readonly float[] Vivid = Saturation(1.32f, 1.04f);

    static float[] Saturation(float s, float gain)
    {
        var (r, g, b) = (0.3f * (1 - s) * gain, 0.59f * (1 - s) * gain, 0.11f * (1 - s) * gain);
        return [r + s * gain, g, b, 0, 0, r, g + s * gain, b, 0, 0, r, g, b + s * gain, 0, 0, 0, 0, 0, 1, 0];
    }

    static readonly Lazy<SKImage> Fibres = new(WeaveFibres);

    static SKImage WeaveFibres()
    {
        const int size = 256;
        var pixels = new SKColor[size * size];
        for (var y = 0; y < size; y++)
            for (var x = 0; x < size; x++)
            {
                var along = Chance.Smooth(x / 16f, y / 2f, 1, 128) + Chance.Smooth(x / 2f, y / 16f, 2, 128);
                var cloud = Chance.Smooth(x / 32f, y / 32f, 3, 8) + Chance.Smooth(x / 8f, y / 8f, 4, 32) * 0.5f;
                var tone = (along - 1) * 0.5f + (cloud - 0.75f) * 0.45f + (Chance.At(x, y, 5) - 0.5f) * 0.3f;
                var colour = tone > 0 ? Palette.GoldLight : Palette.Ink;
                pixels[y * size + x] = colour.WithAlpha((byte)(MathF.Min(1, MathF.Abs(tone)) * 50));
            }
        using var bitmap = new SKBitmap(size, size) { Pixels = pixels };
        return SKImage.FromBitmap(bitmap);
    }
}
