using SkiaSharp;

namespace Art;

/// <summary>The few tools that every picture is painted with: paper, brush strokes, soft shadows, carved seals.</summary>
public static class Ink
{
    static readonly string[] TitleFamilies = ["LXGW WenKai", "KaiTi", "Kaiti SC", "STKaiti", "AR PL UKai CN"];
    static readonly string[] TextFamilies = ["Noto Sans CJK SC", "Microsoft YaHei", "PingFang SC", "WenQuanYi Micro Hei"];

    public static readonly SKTypeface Title = Pick(TitleFamilies, SKFontStyle.Normal);
    public static readonly SKTypeface Text = Pick(TextFamilies, SKFontStyle.Normal);

    static SKTypeface Pick(string[] families, SKFontStyle style)
    {
        foreach (var family in families)
            if (SKFontManager.Default.MatchFamily(family, style) is { } face && face.FamilyName.Length > 0 && new SKFont(face).ContainsGlyph('汉'))
                return face;
        return SKFontManager.Default.MatchCharacter('汉') ?? SKTypeface.Default;
    }

    /// <summary>A brush stroke through the points: thin where the brush lands and leaves, full between.</summary>
    public static void Stroke(SKCanvas canvas, ReadOnlySpan<SKPoint> points, float width, SKColor colour)
    {
        if (points.Length < 2) return;
        var left = new List<SKPoint>();
        var right = new List<SKPoint>();
        for (var i = 0; i < points.Length; i++)
        {
            var before = points[Math.Max(0, i - 1)];
            var after = points[Math.Min(points.Length - 1, i + 1)];
            var along = after - before;
            var length = Math.Max(0.001f, along.Length);
            var t = i / (points.Length - 1f);
            var half = width / 2 * (0.15f + 0.85f * MathF.Pow(MathF.Sin(MathF.PI * Math.Clamp(t * 0.92f + 0.06f, 0, 1)), 0.6f));
            var across = new SKPoint(-along.Y / length * half, along.X / length * half);
            left.Add(points[i] + across);
            right.Add(points[i] - across);
        }
        using var outline = new SKPathBuilder();
        outline.MoveTo(left[0]);
        for (var i = 1; i < left.Count; i++) outline.LineTo(left[i]);
        for (var i = right.Count - 1; i >= 0; i--) outline.LineTo(right[i]);
        outline.Close();
        using var path = outline.Detach();
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    /// <summary>Text centred on a point, with an optional outline that keeps it readable on any ground.</summary>
    public static void Write(
        SKCanvas canvas, string text, SKPoint centre, float size, SKColor colour, SKTypeface? face = null, SKColor? edge = null, float edgeWidth = 3)
    {
        using var font = new SKFont(face ?? Title, size) { Edging = SKFontEdging.Antialias, Subpixel = true };
        var metrics = font.Metrics;
        var y = centre.Y - (metrics.Ascent + metrics.Descent) / 2;
        if (edge is { } e)
        {
            using var rim = Brush.Nib(e, edgeWidth);
            rim.StrokeJoin = SKStrokeJoin.Round;
            canvas.DrawText(text, centre.X, y, SKTextAlign.Center, font, rim);
        }
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawText(text, centre.X, y, SKTextAlign.Center, font, paint);
    }

    /// <summary>A soft shadow under a shape.</summary>
    public static void Shadow(SKCanvas canvas, SKPath shape, float dx, float dy, float blur, byte alpha = 110)
    {
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { Color = SKColors.Black.WithAlpha(alpha), MaskFilter = filter, IsAntialias = true };
        canvas.Save();
        canvas.Translate(dx, dy);
        canvas.DrawPath(shape, paint);
        canvas.Restore();
    }

    /// <summary>Paints one picture of the given size and saves it.</summary>
    public static void Save(string file, int width, int height, Action<SKCanvas> paint) => Save(file, width, height, SKColors.Transparent, paint);

    public static void Save(string file, int width, int height, SKColor ground, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Clear(ground);
        paint(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        using var stream = File.Create(file);
        data.SaveTo(stream);
    }
}
