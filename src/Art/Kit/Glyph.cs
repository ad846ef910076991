using SkiaSharp;

namespace Art;

/// <summary>The colours a part is dyed with, from its lit top to its shaded foot.</summary>
public readonly record struct Dye(SKColor Light, SKColor Body, SKColor Dark)
{
    public Dye(string light, string body, string dark) : this(SKColor.Parse(light), SKColor.Parse(body), SKColor.Parse(dark)) { }

    public static readonly Dye Gold = new("#FFF0B4", "#E6B453", "#8A5319");
    public static readonly Dye Silver = new("#FFFDF2", "#C6C5B8", "#6C6F6B");
    public static readonly Dye Bronze = new("#F0C08A", "#B4713E", "#5C2F16");
    public static readonly Dye Steel = new("#E4E6DC", "#8C9A9C", "#36424A");
    public static readonly Dye Iron = new("#A9ADA6", "#5D6668", "#23292D");
    public static readonly Dye Red = new("#E0654A", "#A82C25", "#560F0E");
    public static readonly Dye Wood = new("#B98452", "#744627", "#371D0E");
    public static readonly Dye Leather = new("#D08F4E", "#93512A", "#451F10");
    public static readonly Dye Straw = new("#F2D9A0", "#C79E5C", "#7A5326");
    public static readonly Dye Paper = new("#FFF6DD", "#EBDBB3", "#AF935E");
    public static readonly Dye Marble = new("#FFFFFA", "#EFEBDF", "#B4AD9E");
    public static readonly Dye Stone = new("#D6CFBE", "#978F80", "#4C473F");
    public static readonly Dye Jade = new("#B4DDBB", "#4E8F73", "#1B4436");
    public static readonly Dye Blue = new("#9CC4DE", "#3F6FA8", "#173153");
    public static readonly Dye Glass = new("#E4F1EE", "#A9CBCB", "#55808A");
    public static readonly Dye Purple = new("#CFACE2", "#7C4FA0", "#371F52");
    public static readonly Dye Fire = new("#FFDD83", "#E27B2C", "#8C2412");
    public static readonly Dye Ebony = new("#7A5A4A", "#3C2620", "#170C0A");
    public static readonly Dye Skin = new("#FBE3C2", "#DDB083", "#8F6040");
}

/// <summary>One icon on a 100 by 100 square: dyed parts with carved cuts that let the light through, like shadow-puppet leather.</summary>
public sealed class Glyph
{
    readonly record struct Layer(SKPath Shape, Dye Dye, Kind Kind);
    enum Kind { Part, Ball, Cut, Mark, Shade }

    const float Contour = 2f;
    const float OuterContour = 5f;
    static readonly SKColor ContourColour = SKColor.Parse("#1B100C");
    static readonly Dye Lamp = new("#FFFBE6", "#FFE9AE", "#F3C56F");

    readonly List<Layer> layers = [];

    public Glyph Part(Dye dye, params SKPath[] shapes) => Add(Kind.Part, dye, shapes);
    public Glyph Part(Dye dye, params string[] outlines) => Part(dye, outlines.Select(Read).ToArray());
    public Glyph Ball(Dye dye, params SKPath[] shapes) => Add(Kind.Ball, dye, shapes);
    public Glyph Ball(Dye dye, string outline) => Ball(dye, Read(outline));
    public Glyph Bar(Dye dye, string line, float width) => Part(dye, Thick(Read(line), width));
    public Glyph Cut(string line, float width = 4f) => Add(Kind.Cut, Lamp, [KitTools.Tapered(Read(line), width)]);
    public Glyph Hole(params SKPath[] shapes) => Add(Kind.Cut, Lamp, shapes);
    public Glyph Hole(string outline) => Hole(Read(outline));
    public Glyph Mark(params SKPath[] shapes) => Add(Kind.Mark, default, shapes);
    public Glyph Mark(string line, float width = 4f) => Mark(KitTools.Tapered(Read(line), width));
    public Glyph Shade(string outline) => Add(Kind.Shade, default, [Read(outline)]);

    Glyph Add(Kind kind, Dye dye, SKPath[] shapes)
    {
        foreach (var shape in shapes) layers.Add(new Layer(shape, dye, kind));
        return this;
    }

    /// <summary>The same drawing seen in a mirror; the light still comes from above.</summary>
    public Glyph Turned(bool leftRight, bool upDown)
    {
        var matrix = new SKMatrix(leftRight ? -1 : 1, 0, leftRight ? 100 : 0, 0, upDown ? -1 : 1, upDown ? 100 : 0, 0, 0, 1);
        var turned = new Glyph();
        foreach (var layer in layers)
        {
            var shape = new SKPath();
            layer.Shape.Transform(in matrix, shape);
            turned.layers.Add(layer with { Shape = shape });
        }
        return turned;
    }

    public static SKPath Read(string outline) => SKPath.ParseSvgPathData(outline)
        ?? throw new ArgumentException($"Not a path: {outline}");

    public static SKPath Thick(SKPath line, float width)
    {
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        return paint.GetFillPath(line)!;
    }

    public void Draw(SKCanvas canvas, SKRect area, SKColor? tint = null)
    {
        var outside = canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 100, area.Height / 100);
        if (tint is { } colour) Toned(canvas, colour);
        foreach (var layer in layers.Where(l => l.Kind is Kind.Part or Kind.Ball)) canvas.Line(layer.Shape, ContourColour, OuterContour);
        using var light = TopLight();
        foreach (var layer in layers) Paint(canvas, layer, light);
        canvas.RestoreToCount(outside);
    }

    /// <summary>Until the next restore, keeps light and shade but replaces all colours by one.</summary>
    static void Toned(SKCanvas canvas, SKColor colour)
    {
        using var tone = Tone(colour);
        using var paint = new SKPaint { ColorFilter = tone };
        canvas.SaveLayer(new SKRect(-6, -6, 106, 106), paint);
    }

    static void Paint(SKCanvas canvas, Layer layer, SKPaint light)
    {
        switch (layer.Kind)
        {
            case Kind.Part or Kind.Ball: PaintPart(canvas, layer, light); break;
            case Kind.Cut: PaintCut(canvas, layer); break;
            case Kind.Mark: canvas.Fill(layer.Shape, ContourColour.WithAlpha(220)); break;
            case Kind.Shade: canvas.Fill(layer.Shape, ContourColour.WithAlpha(90)); break;
        }
    }

    static void PaintPart(SKCanvas canvas, Layer layer, SKPaint light)
    {
        var (shape, dye, kind) = layer;
        canvas.Line(shape, Palette.Mix(dye.Dark, ContourColour, 0.7f), Contour);
        using var shader = kind == Kind.Ball ? Round(shape.Bounds, dye) : Metal(shape.Bounds, dye);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawPath(shape, paint);
        KitTools.Mottle(canvas, shape, dye.Dark.WithAlpha(60));
        canvas.DrawPath(shape, light);
        KitTools.Carve(canvas, shape, 2f, Palette.Light(dye.Light, 0.45f).WithAlpha(200), Palette.Dark(dye.Dark, 0.35f).WithAlpha(150));
    }

    /// <summary>Lit from above, darkest just over the foot, where the ground throws a little light back.</summary>
    static SKShader Metal(SKRect area, Dye dye) => SKShader.CreateLinearGradient(
        new SKPoint(area.MidX - area.Width * 0.12f, area.Top), new SKPoint(area.MidX + area.Width * 0.12f, area.Bottom),
        [dye.Light, dye.Body, dye.Dark, Palette.Mix(dye.Dark, dye.Body, 0.5f)], [0, 0.45f, 0.9f, 1], SKShaderTileMode.Clamp);

    static SKShader Round(SKRect area, Dye dye) => SKShader.CreateRadialGradient(
        new SKPoint(area.MidX - area.Width * 0.15f, area.Top + area.Height * 0.28f), Math.Max(area.Width, area.Height) * 0.75f,
        [Palette.Light(dye.Light, 0.3f), dye.Light, dye.Body, dye.Dark], [0, 0.2f, 0.55f, 1], SKShaderTileMode.Clamp);

    static void PaintCut(SKCanvas canvas, Layer layer)
    {
        KitTools.Glow(canvas, layer.Shape, 2.5f, layer.Dye.Dark.WithAlpha(170));
        canvas.Line(layer.Shape, ContourColour.WithAlpha(170), 1.4f);
        canvas.Fill(layer.Shape, layer.Dye.Light, layer.Dye.Body);
    }

    /// <summary>One soft light from above for the whole icon, whatever its parts.</summary>
    static SKPaint TopLight()
    {
        using var shader = SKShader.CreateLinearGradient(new SKPoint(40, 0), new SKPoint(60, 100),
            [SKColors.White.WithAlpha(70), SKColors.White.WithAlpha(0), SKColors.Black.WithAlpha(0), SKColors.Black.WithAlpha(70)],
            [0, 0.4f, 0.6f, 1], SKShaderTileMode.Clamp);
        return new SKPaint { Shader = shader, IsAntialias = true };
    }

    static SKColorFilter Tone(SKColor c)
    {
        float r = c.Red / 255f * 1.25f, g = c.Green / 255f * 1.25f, b = c.Blue / 255f * 1.25f;
        return SKColorFilter.CreateColorMatrix([
            0.3f * r, 0.59f * r, 0.11f * r, 0, 0, 0.3f * g, 0.59f * g, 0.11f * g, 0, 0,
            0.3f * b, 0.59f * b, 0.11f * b, 0, 0, 0, 0, 0, c.Alpha / 255f, 0]);
    }
}
