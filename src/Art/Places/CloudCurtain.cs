using SkiaSharp;

namespace Art;

/// <summary>Painted clouds on a frame, as the opera pushes them over the stage from both sides, 1280 by 720.</summary>
public static class CloudCurtain
{
    static readonly SKColor[] Layers = [SKColor.Parse("#A9BBB4"), SKColor.Parse("#C9CDB9"), SKColor.Parse("#E4DABB"), SKColor.Parse("#F4EAD0")];

    /// <summary>One half covers its side to a little beyond the middle.</summary>
    public static void Paint(SKCanvas canvas, bool right)
    {
        canvas.Save();
        if (right) canvas.Scale(-1, 1, 640, 360);
        for (var layer = 0; layer < Layers.Length; layer++)
        {
            var reach = 800 - layer * 96;
            for (var row = 0; row <= 7; row++)
            {
                var size = 124 + 46 * Chance.At(row, layer, 3);
                var at = new SKPoint(reach + 84 * (Chance.At(row, layer, 4) - 0.5f), row * 108 - 20 + 50 * Chance.At(row, layer, 5));
                Bank(canvas, at, size, Layers[layer]);
            }
        }
        for (var i = 0; i < 11; i++)
            Bank(canvas, new SKPoint(60 + 420 * Chance.At(i, 8, 1), 40 + i * 66), 84 + 50 * Chance.At(i, 8, 2), Palette.Light(Layers[3], 0.25f));
        canvas.Restore();
    }

    /// <summary>A long cloud that ends in a rolled head; everything behind it is covered.</summary>
    static void Bank(SKCanvas canvas, SKPoint head, float size, SKColor colour)
    {
        using var builder = new SKPathBuilder();
        builder.AddRect(new SKRect(-80, head.Y - size * 0.42f, head.X, head.Y + size * 0.62f), SKPathDirection.Clockwise);
        (float X, float Y, float Radius)[] puffs = [(0, 0, 0.62f), (-0.75f, -0.3f, 0.5f), (0.42f, 0.34f, 0.4f), (-0.5f, 0.3f, 0.56f), (-1.5f, -0.22f, 0.44f)];
        foreach (var (x, y, r) in puffs) builder.AddCircle(head.X + x * size, head.Y + y * size, r * size, SKPathDirection.Clockwise);
        using var parts = builder.Detach();
        using var cloud = parts.Simplify()!;
        Ink.Shadow(canvas, cloud, 6, 10, 14, 60);
        canvas.Line(cloud, Palette.Mix(colour, Palette.InkSoft, 0.65f), 7);
        canvas.Fill(cloud, Palette.Light(colour, 0.3f), colour, Palette.Mix(colour, Pigment.Azurite, 0.16f));
        canvas.Save();
        canvas.ClipPath(cloud, antialias: true);
        (float X, float Y, float Radius)[] curls = [(-0.02f, 0.02f, 0.4f), (0.42f, 0.36f, 0.22f), (-0.78f, -0.28f, 0.3f)];
        foreach (var (x, y, r) in curls) Curl(canvas, head + new SKPoint(x * size, y * size), r * size, Palette.Mix(colour, Palette.Gold, 0.75f));
        canvas.Restore();
    }

    /// <summary>The rolled line that makes a cloud a lucky one.</summary>
    static void Curl(SKCanvas canvas, SKPoint centre, float radius, SKColor colour)
    {
        var points = new SKPoint[30];
        for (var i = 0; i < points.Length; i++)
        {
            var (turn, r) = (i * 0.36f, radius * (1 - i / 34f));
            points[i] = centre + new SKPoint(MathF.Cos(turn - 0.4f) * r, MathF.Sin(turn - 0.4f) * r);
        }
        Ink.Stroke(canvas, points, radius * 0.16f, colour);
    }
}
