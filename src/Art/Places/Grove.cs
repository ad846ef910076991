using SkiaSharp;

namespace Art;

public enum TreeKind { Pine, Broad, Blossom, Willow, Bamboo }

/// <summary>Trees in a few dabs of a loaded brush, lit from the upper left.</summary>
public static class Grove
{
    public static void Tree(SKCanvas canvas, SKPoint foot, float height, TreeKind kind, int seed)
    {
        switch (kind)
        {
            case TreeKind.Pine: Pine(canvas, foot, height, seed); break;
            case TreeKind.Willow: Willow(canvas, foot, height, seed); break;
            case TreeKind.Bamboo: Bamboo(canvas, foot, height, seed); break;
            default: Crown(canvas, foot, height, kind == TreeKind.Blossom ? BlossomLeaf : BroadLeaf, seed); break;
        }
    }

    static readonly SKColor PineLeaf = Palette.Mix(Palette.Jade, Palette.Night, 0.42f);
    static readonly SKColor BroadLeaf = Palette.Mix(Palette.Mix(Palette.Camp[2], Palette.Gold, 0.3f), Palette.Wood, 0.12f);
    static readonly SKColor BlossomLeaf = Palette.Mix(Palette.Cinnabar, Palette.Paper, 0.55f);
    static readonly SKColor WillowLeaf = Palette.Mix(Palette.Jade, Palette.Gold, 0.4f);
    static readonly SKColor Bark = Palette.Mix(Palette.Wood, Palette.Ink, 0.35f);

    static void Crown(SKCanvas canvas, SKPoint foot, float height, SKColor leaf, int seed)
    {
        var dice = new Dice(seed);
        Trunk(canvas, foot, foot + new SKPoint(dice.Between(-0.1f, 0.1f) * height, -height * 0.55f), height * 0.1f);
        var radius = height * 0.3f;
        var centre = foot - new SKPoint(0, height * 0.66f);
        Clump(canvas, centre + new SKPoint(radius * 0.6f, radius * 0.35f), radius * 0.75f, radius * 0.6f, Palette.Dark(leaf, 0.18f), seed + 1);
        Clump(canvas, centre + new SKPoint(-radius * 0.65f, radius * 0.3f), radius * 0.75f, radius * 0.6f, Palette.Dark(leaf, 0.08f), seed + 2);
        Clump(canvas, centre - new SKPoint(0, radius * 0.2f), radius, radius * 0.82f, leaf, seed + 3);
    }

    /// <summary>A pine as the painters like it: a trunk that the wind has bent, pads of needles on bare branches. No two are alike.</summary>
    static void Pine(SKCanvas canvas, SKPoint foot, float height, int seed)
    {
        var dice = new Dice(seed);
        var (lean, kink) = (dice.Between(-0.26f, 0.26f), dice.Between(-0.13f, 0.13f));
        SKPoint Along(float t) => foot + new SKPoint((lean * t * t + kink * MathF.Sin(t * MathF.PI * 1.3f)) * height, -height * 0.88f * t);
        BentTrunk(canvas, Along, height * 0.1f);
        var pads = 4 + (int)(dice.Next() * 3);
        var side = dice.Next() < 0.5f ? -1 : 1;
        for (var i = 0; i < pads; i++, side = dice.Next() < 0.8f ? -side : side)
        {
            var t = 0.4f + 0.6f * i / (pads - 1f) + dice.Between(-0.03f, 0.03f);
            var top = i == pads - 1;
            var reach = height * dice.Between(0.2f, 0.31f) * (1.25f - t * 0.5f);
            var centre = Along(MathF.Min(t, 1)) + new SKPoint(top ? 0 : side * reach * dice.Between(0.5f, 0.85f), -height * 0.03f);
            if (!top) canvas.Line(Along(t - 0.05f), centre + new SKPoint(0, reach * 0.12f), Palette.Mix(Bark, Palette.Ink, 0.3f), height * 0.032f);
            Clump(canvas, centre, reach, reach * (top ? 0.42f : 0.31f), Palette.Mix(PineLeaf, Palette.Gold, dice.Between(0, 0.14f)), seed + i);
        }
    }

    static void BentTrunk(SKCanvas canvas, Func<float, SKPoint> along, float width)
    {
        const int steps = 9;
        Span<SKPoint> outline = stackalloc SKPoint[steps * 2 + 2];
        for (var i = 0; i <= steps; i++)
        {
            var t = i / (float)steps;
            var half = new SKPoint(width * (0.68f - 0.5f * t + 0.3f * MathF.Exp(-t * 14)), 0);
            (outline[i], outline[^(i + 1)]) = (along(t) - half, along(t) + half);
        }
        using var shape = Brush.Polygon(outline);
        canvas.Wash(shape, along(0) - new SKPoint(width, 0), along(0) + new SKPoint(width, 0), Palette.Light(Bark, 0.25f), Bark, Palette.Ink);
    }

    static void Willow(SKCanvas canvas, SKPoint foot, float height, int seed)
    {
        Trunk(canvas, foot, foot - new SKPoint(0, height * 0.6f), height * 0.09f);
        Clump(canvas, foot - new SKPoint(0, height * 0.72f), height * 0.32f, height * 0.2f, Palette.Dark(WillowLeaf, 0.15f), seed);
        var dice = new Dice(seed);
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 13; i++)
        {
            var across = (i / 12f - 0.5f) * 2;
            var top = foot + new SKPoint(across * height * 0.3f, -height * (0.86f - across * across * 0.16f));
            outline.MoveTo(top);
            outline.QuadTo(top + new SKPoint(across * height * 0.16f, height * 0.2f),
                top + new SKPoint(across * height * 0.12f, height * dice.Between(0.45f, 0.66f)));
        }
        using var strands = outline.Detach();
        canvas.Line(strands, Palette.Dark(WillowLeaf, 0.3f), height * 0.035f);
        canvas.Save();
        canvas.Translate(-height * 0.012f, -height * 0.01f);
        canvas.Line(strands, Palette.Light(WillowLeaf, 0.2f), height * 0.016f);
        canvas.Restore();
    }

    static void Bamboo(SKCanvas canvas, SKPoint foot, float height, int seed)
    {
        var dice = new Dice(seed);
        using var stems = new SKPathBuilder();
        using var leaves = new SKPathBuilder();
        for (var i = 0; i < 5; i++)
        {
            var root = foot + new SKPoint((i - 2) * height * 0.09f, dice.Between(-0.04f, 0.04f) * height);
            var tip = root + new SKPoint(dice.Between(-0.12f, 0.16f) * height, -height * dice.Between(0.75f, 1));
            stems.MoveTo(root);
            stems.LineTo(tip);
            for (var leaf = 0; leaf < 9; leaf++)
            {
                var from = Lerp(root, tip, dice.Between(0.4f, 1));
                var to = from + new SKPoint(dice.Between(-0.16f, 0.16f) * height, dice.Between(0.02f, 0.12f) * height);
                leaves.MoveTo(from);
                leaves.QuadTo(Lerp(from, to, 0.5f) + new SKPoint(0, -height * 0.03f), to);
                leaves.QuadTo(Lerp(from, to, 0.5f) + new SKPoint(0, height * 0.03f), from);
            }
        }
        using var stem = stems.Detach();
        using var leafShape = leaves.Detach();
        canvas.Line(stem, Palette.Mix(Palette.Jade, Palette.Ink, 0.3f), height * 0.03f);
        canvas.Line(stem, Palette.Mix(Palette.Jade, Palette.Gold, 0.4f), height * 0.013f);
        canvas.Line(leafShape, Palette.Mix(Palette.Jade, Palette.Ink, 0.6f), height * 0.014f);
        canvas.Fill(leafShape, Palette.Mix(Palette.Jade, Palette.Gold, 0.15f));
    }

    static void Trunk(SKCanvas canvas, SKPoint foot, SKPoint top, float width)
    {
        using var shape = Brush.Polygon(foot - new SKPoint(width * 0.65f, 0), foot + new SKPoint(width * 0.65f, 0),
            top + new SKPoint(width * 0.25f, 0), top - new SKPoint(width * 0.25f, 0));
        canvas.Wash(shape, foot - new SKPoint(width * 0.6f, 0), foot + new SKPoint(width * 0.6f, 0), Palette.Light(Bark, 0.2f), Bark, Palette.Ink);
    }

    /// <summary>One pad of leaves: dark dabs below, the leaf colour over them and light where the sun falls.</summary>
    public static void Clump(SKCanvas canvas, SKPoint centre, float rx, float ry, SKColor leaf, int seed)
    {
        using var heart = new SKPaint { Color = Palette.Mix(leaf, Palette.Ink, 0.62f), IsAntialias = true };
        canvas.DrawOval(centre.X, centre.Y, rx * 0.78f, ry * 0.78f, heart);
        Dabs(canvas, centre, rx, ry, 0.3f, 17, heart.Color, seed);
        Dabs(canvas, centre - new SKPoint(rx * 0.07f, ry * 0.16f), rx * 0.88f, ry * 0.8f, 0.25f, 16, Palette.Mix(leaf, Palette.Ink, 0.22f), seed + 1);
        Dabs(canvas, centre - new SKPoint(rx * 0.16f, ry * 0.32f), rx * 0.7f, ry * 0.58f, 0.2f, 13, leaf, seed + 2);
        Dabs(canvas, centre - new SKPoint(rx * 0.26f, ry * 0.46f), rx * 0.5f, ry * 0.36f, 0.14f, 9, Palette.Mix(leaf, Palette.GoldLight, 0.5f), seed + 3);
    }

    static void Dabs(SKCanvas canvas, SKPoint centre, float rx, float ry, float size, int count, SKColor colour, int seed)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < count; i++)
        {
            var reach = MathF.Sqrt((i + 0.5f) / count) * 0.92f;
            var (sin, cos) = MathF.SinCos(i * 2.4f + Chance.At(i, 5, seed));
            var (w, h) = (rx * size * (0.8f + 0.5f * Chance.At(i, 6, seed)), ry * size * (0.8f + 0.5f * Chance.At(i, 7, seed)));
            var (x, y) = (centre.X + cos * rx * reach, centre.Y + sin * ry * reach);
            outline.AddOval(new SKRect(x - w, y - h, x + w, y + h));
        }
        using var dabs = outline.Detach();
        canvas.Fill(dabs, colour);
    }

    static SKPoint Lerp(SKPoint a, SKPoint b, float t) => new(a.X + (b.X - a.X) * t, a.Y + (b.Y - a.Y) * t);
}
