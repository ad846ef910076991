using SkiaSharp;
using static Art.Brush;

namespace Art;

/// <summary>What frames and icons share: lacquer, paper and gilded lines, carved edges, knife strokes, fitted text.</summary>
public static class KitTools
{
    public static readonly SKTypeface TitleBold = Bold(Ink.Title);
    public static readonly SKTypeface TextBold = Bold(Ink.Text);

    public static readonly SKColor GoldDark = SKColor.Parse("#8A5A1E");

    static readonly SKImage WoodGrain = Weave(0.004f, 0.09f, 3, 0.75f, SKColors.Black, SKColor.Parse("#FFB080"));
    static readonly SKImage PaperGrain = Weave(0.03f, 0.11f, 8, 0.17f, Palette.Wood, SKColors.White);
    static readonly SKImage Clouds = Weave(0.03f, 0.03f, 5, 4, SKColors.Black, SKColors.Transparent);

    static SKTypeface Bold(SKTypeface face) => SKFontManager.Default.MatchFamily(face.FamilyName, SKFontStyle.Bold) ?? face;

    /// <summary>A seamless tile of dark and light streaks, woven once and laid over larger surfaces.</summary>
    static SKImage Weave(float across, float down, int seed, float contrast, SKColor dark, SKColor light)
    {
        const int size = 256;
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var noise = SKShader.CreatePerlinNoiseFractalNoise(across, down, 4, seed, new SKSizeI(size, size));
        Streaks(surface.Canvas, noise, -contrast, dark);
        if (light.Alpha > 0) Streaks(surface.Canvas, noise, contrast, light);
        return surface.Snapshot();
    }

    static void Streaks(SKCanvas canvas, SKShader noise, float contrast, SKColor colour)
    {
        using var filter = SKColorFilter.CreateColorMatrix([
            0, 0, 0, 0, colour.Red / 255f, 0, 0, 0, 0, colour.Green / 255f, 0, 0, 0, 0, colour.Blue / 255f, contrast, 0, 0, 0, -contrast / 2]);
        using var paint = new SKPaint { Shader = noise, ColorFilter = filter };
        canvas.DrawPaint(paint);
    }

    // ---- rectangles -------------------------------------------------------------------------------------------

    public static SKRect Inset(SKRect rect, float by) => Inset(rect, by, by);
    public static SKRect Inset(SKRect rect, float x, float y) => new(rect.Left + x, rect.Top + y, rect.Right - x, rect.Bottom - y);
    public static SKRect Square(float centreX, float centreY, float side) => SKRect.Create(centreX - side / 2, centreY - side / 2, side, side);

    /// <summary>A rectangle with its corners cut off straight.</summary>
    public static SKPath Chamfered(SKRect r, float n) => Polygon(
        new(r.Left + n, r.Top), new(r.Right - n, r.Top), new(r.Right, r.Top + n), new(r.Right, r.Bottom - n),
        new(r.Right - n, r.Bottom), new(r.Left + n, r.Bottom), new(r.Left, r.Bottom - n), new(r.Left, r.Top + n));

    /// <summary>A rectangle whose corners are hollowed inwards, like the edge of a lacquer tray.</summary>
    public static SKPath Notched(SKRect r, float n) => Build(b =>
    {
        b.MoveTo(r.Left + n, r.Top);
        b.LineTo(r.Right - n, r.Top);
        b.ArcTo(n, n, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, r.Right, r.Top + n);
        b.LineTo(r.Right, r.Bottom - n);
        b.ArcTo(n, n, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, r.Right - n, r.Bottom);
        b.LineTo(r.Left + n, r.Bottom);
        b.ArcTo(n, n, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, r.Left, r.Bottom - n);
        b.LineTo(r.Left, r.Top + n);
        b.ArcTo(n, n, 0, SKPathArcSize.Small, SKPathDirection.CounterClockwise, r.Left + n, r.Top);
        b.Close();
    });

    // ---- surfaces and lines -----------------------------------------------------------------------------------

    /// <summary>A raised gold line with glints along its way.</summary>
    public static void Gild(SKCanvas canvas, SKPath shape, float width)
    {
        var box = shape.Bounds;
        var reach = Math.Max(60, width * 60);
        using var glints = SKShader.CreateLinearGradient(new SKPoint(box.Left, box.Top), new SKPoint(box.Left + reach, box.Top + reach * 0.7f),
            [Palette.GoldLight, Palette.Gold, GoldDark, Palette.Gold], [0, 0.35f, 0.75f, 1], SKShaderTileMode.Mirror);
        canvas.Line(shape, Palette.LacquerDeep.WithAlpha(190), width * 1.7f);
        using var paint = Pen(width);
        paint.Shader = glints;
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Polished wood: a blend from top to bottom, streaks of grain and darker edges.</summary>
    public static void Lacquer(SKCanvas canvas, SKPath shape, SKColor colour, float edge)
    {
        canvas.Fill(shape, Palette.Light(colour, 0.12f), colour, Palette.Dark(colour, 0.35f));
        Grain(canvas, shape, WoodGrain);
        InnerShadow(canvas, shape, edge, SKColors.Black.WithAlpha(120));
    }

    /// <summary>Old paper: fibres and a brown edge.</summary>
    public static void OldPaper(SKCanvas canvas, SKPath shape, SKColor colour, float edge)
    {
        canvas.Fill(shape, colour);
        Grain(canvas, shape, PaperGrain);
        InnerShadow(canvas, shape, edge, Palette.Wood.WithAlpha(110));
    }

    /// <summary>Paper fibres over something already painted.</summary>
    public static void Fibres(SKCanvas canvas, SKPath shape) => Grain(canvas, shape, PaperGrain);

    static void Grain(SKCanvas canvas, SKPath shape, SKImage tile)
    {
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        var area = shape.Bounds;
        for (var y = area.Top; y < area.Bottom; y += tile.Height)
            for (var x = area.Left; x < area.Right; x += tile.Width)
                canvas.DrawImage(tile, x, y, new SKSamplingOptions(SKFilterMode.Nearest));
        canvas.Restore();
    }

    /// <summary>Darkness that creeps in from the bounds of a shape.</summary>
    public static void InnerShadow(SKCanvas canvas, SKPath shape, float blur, SKColor colour)
    {
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        using var frame = Hollow(Inset(shape.Bounds, -blur * 4), Inset(shape.Bounds, blur * 0.3f));
        Glow(canvas, frame, blur, colour);
        canvas.Restore();
    }

    /// <summary>The soft shadow of something that hides what is under it: only the rim is painted.</summary>
    public static void DropShadow(SKCanvas canvas, SKRect area, float drop, float blur, byte alpha = 150)
    {
        area.Offset(0, drop);
        using var rim = Hollow(area, Inset(area, Math.Min(blur * 3 + drop, Math.Min(area.Width, area.Height) * 0.45f)));
        Glow(canvas, rim, blur, SKColors.Black.WithAlpha(alpha));
    }

    /// <summary>A rectangle with a rectangular hole; blurred far faster than any other shape.</summary>
    static SKPath Hollow(SKRect outside, SKRect hole) => Build(b =>
    {
        b.AddRect(outside, SKPathDirection.Clockwise);
        b.AddRect(hole, SKPathDirection.CounterClockwise);
    });

    public static void Glow(SKCanvas canvas, SKPath shape, float blur, SKColor colour)
    {
        using var filter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        using var paint = new SKPaint { Color = colour, MaskFilter = filter, IsAntialias = true };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Uneven dye: clouds of a colour inside the shape.</summary>
    public static void Mottle(SKCanvas canvas, SKPath shape, SKColor colour, float size = 0.5f)
    {
        using var tile = SKShader.CreateImage(Clouds, SKShaderTileMode.Repeat, SKShaderTileMode.Repeat,
            new SKSamplingOptions(SKFilterMode.Nearest), SKMatrix.CreateScale(size, size));
        using var dyed = SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn);
        using var paint = new SKPaint { Shader = tile, ColorFilter = dyed, IsAntialias = true };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Light along the upper edges of a shape and shade along its lower ones.</summary>
    public static void Carve(SKCanvas canvas, SKPath shape, float depth, SKColor light, SKColor shade)
    {
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        FillOutside(canvas, shape, 0, -depth, shade);
        FillOutside(canvas, shape, depth * 0.35f, depth, light);
        canvas.Restore();
    }

    static void FillOutside(SKCanvas canvas, SKPath shape, float dx, float dy, SKColor colour)
    {
        using var moved = Build(b => b.AddPath(shape, dx, dy, SKPathAddMode.Append));
        moved.FillType = SKPathFillType.InverseWinding;
        canvas.Fill(moved, colour);
    }

    /// <summary>Lines as a knife or a brush makes them: full in the middle, pointed at both ends. Closed lines keep their width.</summary>
    public static SKPath Tapered(SKPath lines, float width)
    {
        using var outline = new SKPathBuilder();
        using var measure = new SKPathMeasure(lines, false, 4);
        do AddTapered(outline, measure, width);
        while (measure.NextContour());
        return outline.Detach();
    }

    static void AddTapered(SKPathBuilder outline, SKPathMeasure measure, float width)
    {
        var steps = Math.Clamp((int)(measure.Length / width * 2), 12, 48);
        var left = new SKPoint[steps + 1];
        var right = new SKPoint[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var t = i / (float)steps;
            measure.GetPositionAndTangent(measure.Length * t, out var at, out var along);
            var fullness = measure.IsClosed ? 1 : 0.08f + 0.92f * MathF.Pow(MathF.Abs(MathF.Sin(MathF.PI * t)), 0.55f);
            var across = new SKPoint(-along.Y * fullness * width / 2, along.X * fullness * width / 2);
            left[i] = at + across;
            right[steps - i] = at - across;
        }
        if (!measure.IsClosed) { outline.AddPoly([.. left, .. right], true); return; }
        outline.AddPoly(left, true);
        outline.AddPoly(right, true);
    }

    // ---- text -------------------------------------------------------------------------------------------------

    /// <summary>One line of text in an area: centred vertically, made smaller when it would not fit.</summary>
    public static void Label(SKCanvas canvas, string text, SKRect area, float size, SKColor colour,
        SKTextAlign align = SKTextAlign.Center, SKTypeface? face = null, SKColor? edge = null)
    {
        using var font = new SKFont(face ?? Ink.Text, size) { Edging = SKFontEdging.Antialias, Subpixel = true };
        var width = font.MeasureText(text);
        if (width > area.Width && width > 0) font.Size = size * area.Width / width;
        var x = align switch { SKTextAlign.Left => area.Left, SKTextAlign.Right => area.Right, _ => area.MidX };
        var y = area.MidY - (font.Metrics.Ascent + font.Metrics.Descent) / 2;
        if (edge is { } rim)
        {
            using var outline = Pen(font.Size * 0.16f);
            outline.Color = rim;
            canvas.DrawText(text, x, y, align, font, outline);
        }
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawText(text, x, y, align, font, paint);
    }

    /// <summary>Several lines of text from the top of an area; returns where the next line would begin.</summary>
    public static float Paragraph(SKCanvas canvas, string text, SKRect area, float size, SKColor colour, SKTypeface? face = null, float spacing = 1.5f)
    {
        using var font = new SKFont(face ?? Ink.Text, size);
        var top = area.Top;
        foreach (var line in Wrap(text, font, area.Width))
        {
            Label(canvas, line, new SKRect(area.Left, top, area.Right + size, top + size * spacing), size, colour, SKTextAlign.Left, face);
            top += size * spacing;
        }
        return top;
    }

    /// <summary>Breaks a text into lines; a closing mark never begins a line.</summary>
    static IEnumerable<string> Wrap(string text, SKFont font, float width)
    {
        var line = "";
        foreach (var sign in text)
        {
            if (sign != '\n' && (font.MeasureText(line + sign) <= width || "，。；：、！？）》」".Contains(sign))) { line += sign; continue; }
            yield return line;
            line = sign == '\n' ? "" : sign.ToString();
        }
        if (line.Length > 0) yield return line;
    }
}
