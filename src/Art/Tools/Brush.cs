using SkiaSharp;

namespace Art;

/// <summary>The everyday shapes, fills and lines that all painters share.</summary>
public static class Brush
{
    // ---- shapes -----------------------------------------------------------------------------------------------

    public static SKPath Build(Action<SKPathBuilder> draw)
    {
        using var builder = new SKPathBuilder();
        draw(builder);
        return builder.Detach();
    }

    public static SKPath Plain(SKRect rect) => Build(b => b.AddRect(rect, SKPathDirection.Clockwise));
    public static SKPath Ellipse(SKRect rect) => Build(b => b.AddOval(rect, SKPathDirection.Clockwise));
    public static SKPath Rounded(SKRect rect, float radius) => Build(b => b.AddRoundRect(rect, radius, radius, SKPathDirection.Clockwise));
    public static SKPath Polygon(params ReadOnlySpan<SKPoint> corners) => Joined(corners, true);
    public static SKPath OpenLine(params ReadOnlySpan<SKPoint> points) => Joined(points, false);

    static SKPath Joined(ReadOnlySpan<SKPoint> points, bool closed)
    {
        using var builder = new SKPathBuilder();
        builder.AddPoly(points, closed);
        return builder.Detach();
    }

    // ---- fills ------------------------------------------------------------------------------------------------

    /// <summary>A vertical blend through the given colours, from the top of the area to its bottom.</summary>
    public static SKShader Falling(SKRect area, params SKColor[] colours) => SKShader.CreateLinearGradient(
        new SKPoint(area.MidX, area.Top), new SKPoint(area.MidX, area.Bottom), colours, SKShaderTileMode.Clamp);

    public static void Fill(this SKCanvas canvas, SKPath shape, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(shape, paint);
    }

    public static void Fill(this SKCanvas canvas, SKPath shape, SKShader shader)
    {
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawPath(shape, paint);
    }

    /// <summary>Fills a shape with colours that blend from the top of its bounds to the bottom.</summary>
    public static void Fill(this SKCanvas canvas, SKPath shape, SKColor top, SKColor bottom, params SKColor[] further)
    {
        using var shader = Falling(shape.Bounds, [top, bottom, .. further]);
        canvas.Fill(shape, shader);
    }

    /// <summary>A wash that runs from one colour to another.</summary>
    public static void Wash(this SKCanvas canvas, SKPath shape, SKPoint from, SKPoint to, params SKColor[] colours)
    {
        using var shader = SKShader.CreateLinearGradient(from, to, colours, SKShaderTileMode.Clamp);
        canvas.Fill(shape, shader);
    }

    public static void Box(this SKCanvas canvas, float x, float y, float width, float height, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawRect(x, y, width, height, paint);
    }

    public static void Dot(this SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawCircle(x, y, radius, paint);
    }

    // ---- lines ------------------------------------------------------------------------------------------------

    /// <summary>A pen with round ends and joints.</summary>
    public static SKPaint Pen(float width) => new()
    {
        IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
    };

    /// <summary>A pen with flat ends and pointed joints.</summary>
    public static SKPaint Nib(SKColor colour, float width, SKPathEffect? effect = null) => new()
    {
        Color = colour, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width, PathEffect = effect,
    };

    public static void Line(this SKCanvas canvas, SKPath shape, SKColor colour, float width, SKPathEffect? effect = null)
    {
        using var paint = Pen(width);
        (paint.Color, paint.PathEffect) = (colour, effect);
        canvas.DrawPath(shape, paint);
    }

    /// <summary>A line that changes its colour on the way.</summary>
    public static void Line(this SKCanvas canvas, SKPath shape, SKPoint from, SKPoint to, float width, params SKColor[] colours)
    {
        using var shader = SKShader.CreateLinearGradient(from, to, colours, SKShaderTileMode.Clamp);
        using var paint = Pen(width);
        paint.Shader = shader;
        canvas.DrawPath(shape, paint);
    }

    public static void Line(this SKCanvas canvas, SKPoint from, SKPoint to, SKColor colour, float width)
    {
        using var paint = Pen(width);
        paint.Color = colour;
        canvas.DrawLine(from, to, paint);
    }

    /// <summary>Draws in another plane and comes back.</summary>
    public static void On(this SKCanvas canvas, SKMatrix plane, Action draw)
    {
        canvas.Save();
        canvas.Concat(plane);
        draw();
        canvas.Restore();
    }
}
