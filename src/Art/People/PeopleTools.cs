using System.Collections.Concurrent;
using SkiaSharp;

namespace Art;

/// <summary>What painting people needs: shapes written as path data, their mirror images, glazes, glows, metal, hairs.</summary>
public static class PeopleTools
{
    static readonly ConcurrentDictionary<string, SKPath> Parsed = new();
    static readonly ConcurrentDictionary<string, SKPath> Doubled = new();

    /// <summary>A shape from path data. The same text always gives the same, shared path: never change it.</summary>
    public static SKPath Shape(string data) => Parsed.GetOrAdd(data, static d => SKPath.ParseSvgPathData(d));

    /// <summary>A shape together with its mirror image about x = 0. Shared like <see cref="Shape"/>.</summary>
    public static SKPath Both(string data) => Doubled.GetOrAdd(data, static d => WithMirror(Shape(d)));

    static SKPath WithMirror(SKPath half)
    {
        using var mirrored = new SKPath();
        half.Transform(SKMatrix.CreateScale(-1, 1), mirrored);
        using var builder = new SKPathBuilder();
        builder.AddPath(half, SKPathAddMode.Append);
        builder.ReverseAddPath(mirrored); // reversed, so that overlapping halves join instead of cancelling out
        return builder.Detach();
    }

    /// <summary>Draws something twice: as it is and mirrored about x = 0.</summary>
    public static void Mirror(this SKCanvas canvas, Action draw)
    {
        draw();
        canvas.Save();
        canvas.Scale(-1, 1);
        draw();
        canvas.Restore();
    }

    /// <summary>Fills a shape with polished metal or silk: light above, a dark belt, light reflected from below.</summary>
    public static void Metal(this SKCanvas canvas, SKPath shape, SKColor colour)
    {
        var bounds = shape.Bounds;
        SKColor[] sheen = [Palette.Light(colour, 0.55f), colour, Palette.Dark(colour, 0.5f), Palette.Dark(colour, 0.15f)];
        var top = new SKPoint(bounds.Left + bounds.Width * 0.3f, bounds.Top);
        var foot = new SKPoint(bounds.Left + bounds.Width * 0.6f, bounds.Bottom);
        using var shader = SKShader.CreateLinearGradient(top, foot, sheen, [0, 0.35f, 0.8f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawPath(shape, paint);
    }

    static readonly SKImage Fibres = MakeFibres(512, 7);

    /// <summary>Lays the grain of paper and pigment over an area: faint dark and light fibres.</summary>
    public static void Grain(this SKCanvas canvas, SKRect area, SKBlendMode mode = SKBlendMode.SrcOver)
    {
        using var paint = new SKPaint { BlendMode = mode };
        canvas.DrawImage(Fibres, area, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest), paint);
    }

    static SKImage MakeFibres(int size, int seed) => MakeImage(size, size, 1, canvas =>
    {
        using var noise = SKShader.CreatePerlinNoiseFractalNoise(0.07f, 0.42f, 3, seed);
        foreach (var (ink, sign) in new[] { (0f, -1f), (1f, 1f) })
        {
            using var filter = SKColorFilter.CreateColorMatrix(
            [
                0, 0, 0, 0, ink,
                0, 0, 0, 0, ink * 0.95f,
                0, 0, 0, 0, ink * 0.85f,
                sign * 0.3f, 0, 0, 0, -sign * 0.15f,
            ]);
            using var paint = new SKPaint { Shader = noise, ColorFilter = filter };
            canvas.DrawPaint(paint);
        }
    });

    /// <summary>Paints something once, to be drawn as an image from then on.</summary>
    public static SKImage MakeImage(float width, float height, float sharpness, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(width * sharpness), (int)(height * sharpness)));
        surface.Canvas.Scale(sharpness);
        draw(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>A soft patch of colour that fades to nothing at its rim, like an airbrush.</summary>
    public static void Glow(this SKCanvas canvas, float x, float y, float radiusX, float radiusY, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(radiusX, radiusY);
        using var shader = SKShader.CreateRadialGradient(new(0, 0), 1,
            [colour, colour.WithAlpha((byte)(colour.Alpha * 0.45f)), colour.WithAlpha(0)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(-1, -1, 2, 2, paint);
        canvas.Restore();
    }

    /// <summary>A ball lit from the upper left: pearls, jewels, eyes.</summary>
    public static void Ball(this SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        using var shader = SKShader.CreateRadialGradient(new(x - radius * 0.35f, y - radius * 0.4f), radius * 1.35f,
            [Palette.Light(colour, 0.75f), colour, Palette.Dark(colour, 0.55f)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawCircle(x, y, radius, paint);
    }

    /// <summary>Adds one hair: a sliver from one point to another, bent towards the bend point, widest in the middle.</summary>
    public static void Hair(this SKPathBuilder hairs, SKPoint from, SKPoint bend, SKPoint to, float width)
    {
        var along = to - from;
        var length = MathF.Max(0.001f, along.Length);
        var across = new SKPoint(-along.Y / length * width, along.X / length * width);
        hairs.MoveTo(from);
        hairs.QuadTo(bend + across, to);
        hairs.QuadTo(bend - across, from);
        hairs.Close();
    }
}
