using System.Runtime.InteropServices;
using SkiaSharp;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>One small picture that effects are made of. Most are painted in white and grey and get their colour when drawn.</summary>
public enum Mote
{
    // light
    Glow, Aura, Edge, Corner, Dot, Glint, Ring, Wave, Ray, Comet, Streak, Beam, Shine, Dome, Slash,
    // the same circles lying on the ground
    GroundGlow, GroundRing, GroundWave, Crack,
    // ink, smoke and silk
    Smoke1, Smoke2, Smoke3, Cloud1, Cloud2, Blot, Splash, Drop, Brush, Swath, Ribbon1, Ribbon2,
    // cut leather flames, in full colour
    Flame1, Flame2, Flame3,
    // the same without colour, for fires that are not of this world
    Wisp1, Wisp2, Wisp3,
    // things that fly and fall
    Petal, Leaf, Foil, Scrap, Chip1, Chip2, Splinter, Coin, Ear, Arrow, Hand, Scroll, Cloth, Trim, Pole,
    // things from the icon painter, in full colour
    Sword, Spear, Shield, Hammer, Ingot, Star, Crossed, Boulder, Wine, Book, Pointer, Skull,
    // people in the streets and birds over them, step by step
    Folk, Crane,
}

/// <summary>All motes painted once on one sheet, so that a whole effect can be drawn in one go.</summary>
public static class Motes
{
    public const int FlagFrames = 12;
    const int SheetWidth = 2046; // just below a power of two, for which software drivers would compile anew
    const int Gap = 6;

    /// <summary>How large a mote is painted, by whom, and which point of it is placed and turned about.</summary>
    sealed record Plan(Mote Mote, int Width, int Height, Action<SKCanvas, SKRect> Paint, float PivotX = 0.5f, float PivotY = 0.5f);

    /// <summary>Where a mote lies on the sheet, its pivot in pixels, and the part of it in which anything can be seen.</summary>
    public readonly record struct Place(SKRect Area, SKPoint Pivot, SKRect Ink);

    static readonly Lazy<(SKImage Image, Place[] Places)> Painted = new(PaintSheet);

    public static SKImage Sheet => Painted.Value.Image;

    /// <summary>How far below a mote the same mote lies as pure light: without alpha it covers nothing, it only adds itself to what is under it.</summary>
    public static int Lit => Sheet.Height / 2;
    public static Place Of(Mote mote) => Painted.Value.Places[(int)mote];

    static (SKImage, Place[]) PaintSheet()
    {
        var plans = Plans().OrderByDescending(p => p.Height).ToArray();
        var places = new Place[Enum.GetValues<Mote>().Length];
        var height = Arrange(plans, places);
        using var sheet = new SKBitmap(new SKImageInfo(SheetWidth, height * 2, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(sheet))
            foreach (var plan in plans) PaintOne(canvas, plan, places[(int)plan.Mote].Area);
        var pixels = MemoryMarshal.Cast<byte, uint>(sheet.GetPixelSpan());
        foreach (ref var place in places.AsSpan()) place = place with { Ink = FindInk(pixels, place.Area) };
        for (var (from, to) = (0, pixels.Length / 2); to < pixels.Length; from++, to++) pixels[to] = pixels[from] & 0xFFFFFF;
        sheet.SetImmutable();
        return (SKImage.FromBitmap(sheet), places);
    }

    /// <summary>Puts the motes side by side on shelves, tallest first; answers the height of the sheet.</summary>
    static int Arrange(Plan[] plans, Place[] places)
    {
        int x = Gap, y = Gap, shelf = 0;
        foreach (var plan in plans)
        {
            if (x + plan.Width + Gap > SheetWidth) (x, y, shelf) = (Gap, y + shelf + Gap, 0);
            places[(int)plan.Mote] = new(SKRect.Create(x, y, plan.Width, plan.Height), new(plan.Width * plan.PivotX, plan.Height * plan.PivotY), default);
            x += plan.Width + Gap;
            shelf = Math.Max(shelf, plan.Height);
        }
        return y + shelf + Gap;
    }

    /// <summary>Lights fade out long before their rims; what is fainter than this nobody sees.</summary>
    static SKRect FindInk(ReadOnlySpan<uint> pixels, SKRect area)
    {
        const uint faint = 3u << 24;
        const int margin = 4; // smooth edges need what lies next to them
        var ink = SKRectI.Empty;
        for (var y = (int)area.Top; y < area.Bottom; y++)
        {
            var row = pixels.Slice(y * SheetWidth + (int)area.Left, (int)area.Width);
            var left = row.IndexOfAnyInRange(faint, uint.MaxValue);
            if (left < 0) continue;
            var found = new SKRectI((int)area.Left + left, y, (int)area.Left + row.LastIndexOfAnyInRange(faint, uint.MaxValue) + 1, y + 1);
            ink = ink.IsEmpty ? found : SKRectI.Union(ink, found);
        }
        return SKRect.Intersect(SKRect.Inflate(ink, margin, margin), area);
    }

    static void PaintOne(SKCanvas canvas, Plan plan, SKRect area)
    {
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Translate(area.Left, area.Top);
        plan.Paint(canvas, new SKRect(0, 0, plan.Width, plan.Height));
        canvas.Restore();
    }

    static IEnumerable<Plan> Plans() =>
    [
        new(Mote.Glow, 128, 128, (c, r) => Radial(c, r, d => 0.55f * Cube(1 - d) + 0.45f * Bell(d, 0, 0.22f))),
        new(Mote.Aura, 192, 192, (c, r) => Radial(c, r, d => d < 0.6f ? 0.9f * Bell(d, 0.6f, 0.09f) : 0.9f * Cube(1 - (d - 0.6f) / 0.4f))),
        new(Mote.Edge, 256, 64, (c, r) => Band(c, r, y => Soft(MathF.Abs(y)), _ => 1)),
        new(Mote.Corner, 32, 32, (c, r) => Radial(c, new SKRect(0, 0, 64, 64), Soft), 1, 1),
        new(Mote.Dot, 48, 48, (c, r) => Radial(c, r, d => Bell(d, 0, 0.28f) * 1.6f)),
        new(Mote.Glint, 128, 128, Glint),
        new(Mote.Ring, 256, 256, (c, r) => Radial(c, r, d => Bell(d, 0.86f, 0.02f) + 0.35f * Bell(d, 0.86f, 0.07f))),
        new(Mote.Wave, 256, 256, Wave),
        new(Mote.Ray, 64, 256, Ray, 0.5f, 1),
        new(Mote.Comet, 176, 26, Comet, 0.92f),
        new(Mote.Streak, 200, 14, Streak),
        new(Mote.Beam, 256, 32, Beam),
        new(Mote.Shine, 96, 256, Shine),
        new(Mote.Dome, 256, 256, Dome),
        new(Mote.Slash, 256, 256, Slash),
        new(Mote.GroundGlow, 160, 96, (c, r) => Radial(c, r, d => Cube(1 - d))),
        new(Mote.GroundRing, 256, 150, (c, r) => Radial(c, r, d => Bell(d, 0.86f, 0.025f) + 0.35f * Bell(d, 0.84f, 0.08f))),
        new(Mote.GroundWave, 256, 150, Wave),
        new(Mote.Crack, 256, 150, Crack),
        new(Mote.Smoke1, 128, 128, (c, r) => Smoke(c, r, 3)),
        new(Mote.Smoke2, 128, 128, (c, r) => Smoke(c, r, 11)),
        new(Mote.Smoke3, 128, 128, (c, r) => Smoke(c, r, 29)),
        new(Mote.Cloud1, 160, 112, (c, r) => Cloud(c, r, false)),
        new(Mote.Cloud2, 160, 112, (c, r) => Cloud(c, r, true)),
        new(Mote.Blot, 160, 160, (c, r) => Blot(c, r, 23, 1)),
        new(Mote.Splash, 256, 256, (c, r) => Blot(c, r, 41, 2.1f)),
        new(Mote.Drop, 40, 40, Drop),
        new(Mote.Brush, 512, 64, (c, r) => Bristles(c, r, 7, 0.35f)),
        new(Mote.Swath, 560, 168, (c, r) => Bristles(c, r, 8, 0.55f)),
        new(Mote.Ribbon1, 360, 130, (c, r) => Ribbon(c, r, 0.75f, 0.9f), 0.03f),
        new(Mote.Ribbon2, 360, 130, (c, r) => Ribbon(c, r, 1.2f, 1.4f), 0.03f),
        Fire(Mote.Flame1, 0, Burning), Fire(Mote.Wisp1, 0, Ghostly),
        Fire(Mote.Flame2, 1, Burning), Fire(Mote.Wisp2, 1, Ghostly),
        Fire(Mote.Flame3, 2, Burning), Fire(Mote.Wisp3, 2, Ghostly),
        new(Mote.Petal, 44, 44, Petal),
        new(Mote.Leaf, 56, 56, Leaf),
        new(Mote.Foil, 40, 40, Foil),
        new(Mote.Scrap, 32, 32, Scrap),
        new(Mote.Chip1, 56, 56, (c, r) => Chip(c, r, 2)),
        new(Mote.Chip2, 56, 56, (c, r) => Chip(c, r, 9)),
        new(Mote.Splinter, 72, 20, Splinter),
        new(Mote.Coin, 52, 52, Coin),
        new(Mote.Ear, 40, 88, Ear),
        new(Mote.Scroll, 120, 150, Scroll),
        new(Mote.Cloth, FlagFrames * 140, 104, (c, r) => Frames(c, r, Cloth)),
        new(Mote.Trim, FlagFrames * 140, 104, (c, r) => Frames(c, r, Trim)),
        new(Mote.Pole, 20, 200, Pole, 0.5f, 1),
        new(Mote.Arrow, 160, 28, Arrow, 0.9f),
        new(Mote.Hand, 128, 128, Hand, 0.25f, 0.08f),
        Thing(Mote.Sword, "sword"), Thing(Mote.Spear, "spear"), Thing(Mote.Shield, "shield"), Thing(Mote.Hammer, "hammer", 0.14f, 0.86f),
        Thing(Mote.Ingot, "gold"), Thing(Mote.Star, "star"), Thing(Mote.Crossed, "battle"), Thing(Mote.Boulder, "stone"),
        Thing(Mote.Wine, "wine"), Thing(Mote.Book, "book"), Thing(Mote.Pointer, "arrow-down"), Thing(Mote.Skull, "skull"),
        new(Mote.Folk, Townsfolk.Frames * Townsfolk.Width, Townsfolk.Height, Townsfolk.PaintAll),
        new(Mote.Crane, Cranes.Frames * Cranes.Width, Cranes.Height, Cranes.PaintAll),
    ];

    static Plan Fire(Mote mote, int tongue, (float, SKColor, SKColor)[] leathers) =>
        new(mote, 100, 140, (canvas, _) => Flame(canvas, Tongues[tongue], leathers), 0.5f, 0.92f);

    static Plan Thing(Mote mote, string icon, float pivotX = 0.5f, float pivotY = 0.5f) =>
        new(mote, 112, 112, (canvas, area) => Icons.Draw(canvas, icon, Inset(area, 6)), pivotX, pivotY);

    // ---- light ------------------------------------------------------------------------------------------------

    static SKColor White(float strength) => SKColors.White.WithAlpha((byte)(255 * strength));
    static float Soft(float distance) => 0.75f * Cube(1 - distance) + 0.35f * Bell(distance, 0, 0.12f);
    static float Cube(float x) => x <= 0 ? 0 : x * x * x;
    static float Bell(float x, float centre, float width) => MathF.Exp(-(x - centre) * (x - centre) / (2 * width * width));

    /// <summary>White whose strength depends on the distance from the middle, 0 there and 1 at the rim. Fills an oval in any area.</summary>
    static void Radial(SKCanvas canvas, SKRect area, Func<float, float> strength)
    {
        const int steps = 64;
        var colours = new SKColor[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var fade = Math.Min(1, (steps - i) / 5f);
            colours[i] = SKColors.White.WithAlpha((byte)(255 * Math.Clamp(strength(i / (float)steps) * fade, 0, 1)));
        }
        using var shader = SKShader.CreateRadialGradient(new SKPoint(0, 0), 1, colours, null, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.Save();
        canvas.Translate(area.MidX, area.MidY);
        canvas.Scale(area.Width / 2, area.Height / 2);
        canvas.DrawCircle(0, 0, 1, paint);
        canvas.Restore();
    }

    /// <summary>A star with four thin points, as polished gold throws it.</summary>
    static void Glint(SKCanvas canvas, SKRect r)
    {
        Radial(canvas, r, d => 0.5f * Bell(d, 0, 0.1f) + 0.12f * Cube(1 - d));
        for (var i = 0; i < 4; i++)
        {
            var reach = i % 2 == 0 ? r.Width * 0.49f : r.Width * 0.34f;
            using var spike = Polygon(new(-r.Width * 0.028f, 0), new(0, -reach), new(r.Width * 0.028f, 0));
            canvas.Save();
            canvas.Translate(r.MidX, r.MidY);
            canvas.RotateDegrees(i * 90);
            using var fade = SKShader.CreateLinearGradient(new(0, 0), new(0, -reach), [White(1), White(0.8f), White(0)], [0, 0.3f, 1], SKShaderTileMode.Clamp);
            canvas.Fill(spike, fade);
            canvas.Restore();
        }
    }

    /// <summary>A front of air: a sharp rim that drags streaks behind it.</summary>
    static void Wave(SKCanvas canvas, SKRect r)
    {
        Radial(canvas, r, d => Bell(d, 0.9f, 0.016f) + 0.4f * Bell(d, 0.87f, 0.05f));
        var random = new Random(4);
        canvas.Translate(r.MidX, r.MidY);
        canvas.Scale(r.Width / 2, r.Height / 2);
        for (var i = 0; i < 150; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var half = 0.012f + random.NextSingle() * 0.03f;
            var root = 0.82f - 0.5f * MathF.Pow(random.NextSingle(), 2.5f);
            SKPoint tip = new(cos * root, sin * root), foot = new(cos * 0.9f, sin * 0.9f), side = new(-sin * half, cos * half);
            using var streak = Polygon(tip, foot + side, foot - side);
            using var fade = SKShader.CreateLinearGradient(tip, foot, [White(0), White(0.43f)], SKShaderTileMode.Clamp);
            canvas.Fill(streak, fade);
        }
    }

    static void Ray(SKCanvas canvas, SKRect r)
    {
        canvas.SaveLayer();
        using var wedge = Polygon(new(r.MidX - 0.5f, r.Bottom), new(r.Left + 18, r.Top), new(r.Right - 18, r.Top), new(r.MidX + 0.5f, r.Bottom));
        Glow(canvas, wedge, 6, SKColors.White);
        Mask(canvas, r, new SKPoint(0, r.Bottom), new SKPoint(0, r.Top), [0, 0.7f, 0.6f, 0.35f, 0.12f, 0]);
        canvas.Restore();
    }

    /// <summary>Fades what was painted in this layer along a line.</summary>
    static void Mask(SKCanvas canvas, SKRect r, SKPoint from, SKPoint to, float[] strengths)
    {
        using var shader = SKShader.CreateLinearGradient(from, to,
            [.. strengths.Select(s => SKColors.White.WithAlpha((byte)(255 * s)))], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawRect(r, paint);
    }

    /// <summary>A spark with its tail to the left.</summary>
    static void Comet(SKCanvas canvas, SKRect r)
    {
        canvas.SaveLayer();
        using var halo = Tail(r, 0.5f);
        using var core = Tail(r, 0.34f);
        Glow(canvas, halo, 1.6f, SKColors.White.WithAlpha(200));
        canvas.Fill(core, SKColors.White);
        Mask(canvas, r, new SKPoint(0, 0), new SKPoint(r.Right, 0), [0, 0.4f, 0.85f, 1]);
        canvas.Restore();
    }

    /// <summary>A thin line with two points, as speed is drawn.</summary>
    static void Streak(SKCanvas canvas, SKRect r)
    {
        using var line = Tapered(OpenLine(new(r.Left + 4, r.MidY), new(r.Right - 4, r.MidY)), r.Height * 0.6f);
        Glow(canvas, line, 1, SKColors.White);
        canvas.Fill(line, SKColors.White);
    }

    static SKPath Tail(SKRect r, float width) => Build(b =>
    {
        var half = r.Height * width * 0.75f;
        b.MoveTo(r.Left + 4, r.MidY);
        b.QuadTo(r.Width * 0.6f, r.MidY - half, r.Right - half - 8, r.MidY - half);
        b.ArcTo(half, half, 0, SKPathArcSize.Small, SKPathDirection.Clockwise, r.Right - half - 8, r.MidY + half);
        b.QuadTo(r.Width * 0.6f, r.MidY + half, r.Left + 4, r.MidY);
        b.Close();
    });

    /// <summary>A band of light, the same all along, to be cut to any length.</summary>
    static void Beam(SKCanvas canvas, SKRect r) => Band(canvas, r, y => 0.45f * Bell(y, 0, 0.3f) + 0.75f * Bell(y, 0, 0.1f), _ => 1);

    /// <summary>A band whose strength and brightness depend on the distance from its middle line, -1 to 1.</summary>
    static void Band(SKCanvas canvas, SKRect r, Func<float, float> strength, Func<float, float> brightness)
    {
        const int steps = 48;
        var colours = new SKColor[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var y = i / (steps / 2f) - 1;
            var grey = (byte)(255 * Math.Clamp(brightness(y), 0, 1));
            var fade = Math.Min(1, Math.Min(i, steps - i) / 2f);
            colours[i] = new SKColor(grey, grey, grey, (byte)(255 * Math.Clamp(strength(y) * fade, 0, 1)));
        }
        using var shader = SKShader.CreateLinearGradient(new(0, r.Top), new(0, r.Bottom), colours, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(r, paint);
    }

    /// <summary>A slanted gleam that sweeps over polished things.</summary>
    static void Shine(SKCanvas canvas, SKRect r)
    {
        canvas.SaveLayer();
        canvas.Save();
        canvas.Translate(r.MidX, r.MidY);
        canvas.RotateDegrees(90);
        var lying = new SKRect(-r.Height / 2, -r.Width / 2, r.Height / 2, r.Width / 2);
        Band(canvas, lying, y => 0.35f * Bell(y, -0.1f, 0.3f) + 0.8f * Bell(y, 0, 0.1f) + 0.5f * Bell(y, 0.42f, 0.05f), _ => 1);
        canvas.Restore();
        Mask(canvas, r, new(0, r.Top), new(0, r.Bottom), [0, 1, 1, 0]);
        canvas.Restore();
    }

    /// <summary>A shield of air with the pattern of a turtle's shell.</summary>
    static void Dome(SKCanvas canvas, SKRect r)
    {
        canvas.SaveLayer();
        using var pen = Brush.Nib(SKColors.White.WithAlpha(210), 2.4f);
        var side = r.Width / 11f;
        for (var row = -6; row <= 6; row++)
            for (var column = -5; column <= 5; column++)
            {
                var centre = new SKPoint((column + (row & 1) * 0.5f) * side * 1.732f, row * side * 1.5f);
                if (Bulge(centre, r.Width / 2).Length > r.Width * 0.49f) continue;
                using var cell = Polygon([.. Enumerable.Range(0, 6).Select(i =>
                {
                    var (sin, cos) = MathF.SinCos(i * MathF.PI / 3);
                    return new SKPoint(r.MidX, r.MidY) + Bulge(centre + new SKPoint(sin * side * 0.9f, cos * side * 0.9f), r.Width / 2);
                })]);
                canvas.DrawPath(cell, pen);
            }
        using (var mask = SKShader.CreateRadialGradient(new(r.MidX, r.MidY), r.Width / 2,
            [White(0.23f), White(0.47f), White(1), White(0)], [0, 0.55f, 0.88f, 0.95f], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = mask, BlendMode = SKBlendMode.DstIn })
            canvas.DrawRect(r, paint);
        Radial(canvas, r, d => 0.1f + 0.55f * MathF.Pow(d, 6) * (d > 0.95f ? 0 : 1) + 0.8f * Bell(d, 0.94f, 0.015f));
        using var gleam = Ellipse(SKRect.Create(r.Width * 0.22f, r.Height * 0.12f, r.Width * 0.34f, r.Height * 0.16f));
        Glow(canvas, gleam, 9, SKColors.White.WithAlpha(110));
        canvas.Restore();
    }

    /// <summary>Bends a flat pattern over a ball.</summary>
    static SKPoint Bulge(SKPoint p, float radius)
    {
        var distance = p.Length / radius;
        var bent = distance < 0.001f ? 1 : MathF.Sin(Math.Min(distance * 1.1f, MathF.PI / 2)) * 0.95f / distance;
        return new SKPoint(p.X * bent, p.Y * bent);
    }

    /// <summary>The light of a blade: a crescent, sharp outside, that runs out to the left.</summary>
    static void Slash(SKCanvas canvas, SKRect r)
    {
        canvas.SaveLayer();
        using var outer = Crescent(r, 0.46f, 0.16f);
        using var inner = Crescent(r, 0.455f, 0.07f);
        Glow(canvas, outer, 5, SKColors.White.WithAlpha(110));
        canvas.Fill(outer, SKColors.White.WithAlpha(120));
        canvas.Fill(inner, SKColors.White);
        using var sweep = SKShader.CreateSweepGradient(new(r.MidX, r.MidY),
            [White(1), White(0.9f), White(0.35f), White(0), White(0), White(1)], [0, 0.14f, 0.3f, 0.46f, 0.9f, 1]);
        using var paint = new SKPaint { Shader = sweep, BlendMode = SKBlendMode.DstIn };
        canvas.DrawRect(r, paint);
        canvas.Restore();
    }

    static SKPath Crescent(SKRect r, float radius, float depth)
    {
        var outer = r.Width * radius;
        using var circle = Ellipse(SKRect.Create(r.MidX - outer, r.MidY - outer, outer * 2, outer * 2));
        var inner = outer * (1 - depth * 0.5f);
        var shift = outer * depth * 0.62f;
        using var bite = Ellipse(SKRect.Create(r.MidX - inner - shift, r.MidY - inner - shift, inner * 2, inner * 2));
        return circle.Op(bite, SKPathOp.Difference);
    }

    // ---- ink, smoke and silk ----------------------------------------------------------------------------------

    /// <summary>A puff of smoke in washed ink: lumps lit from above, drawn out by the wind.</summary>
    static void Smoke(SKCanvas canvas, SKRect r, int seed)
    {
        var random = new Random(seed);
        using var noise = SKShader.CreatePerlinNoiseFractalNoise(0.022f, 0.022f, 4, seed);
        using var wind = SKImageFilter.CreateShader(noise, false);
        using var drawn = SKImageFilter.CreateDisplacementMapEffect(SKColorChannel.R, SKColorChannel.G, r.Width * 0.42f, wind);
        using var layer = new SKPaint { ImageFilter = drawn };
        canvas.SaveLayer(layer);
        for (var i = 0; i < 26; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var away = r.Width * 0.2f * MathF.Sqrt(random.NextSingle());
            Lump(canvas, new SKPoint(r.MidX + cos * away, r.MidY + sin * away), (r.Width * 0.28f - away) * (0.5f + random.NextSingle() * 0.4f));
        }
        canvas.Restore();
    }

    static void Lump(SKCanvas canvas, SKPoint centre, float radius)
    {
        using var shade = SKShader.CreateRadialGradient(new(centre.X, centre.Y), radius * 1.4f,
            [White(0.75f), new SKColor(222, 222, 222, 130), new SKColor(180, 180, 180, 50), new SKColor(160, 160, 160, 0)],
            [0, 0.45f, 0.8f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shade, IsAntialias = true };
        canvas.DrawCircle(centre, radius * 1.4f, paint);
    }

    /// <summary>A curled cloud as temple painters draw it, cut from leather.</summary>
    static void Cloud(SKCanvas canvas, SKRect r, bool mirrored)
    {
        canvas.Save();
        canvas.Scale(r.Width / 160, r.Height / 112);
        if (mirrored) canvas.Scale(-1, 1, 80, 0);
        SKPoint[] curls = [new(52, 66), new(86, 44), new(114, 68)];
        float[] sizes = [27, 32, 23];
        using var tail = Glyph.Read("M8 98C36 104 66 94 92 96C118 98 136 94 152 84C146 100 124 108 98 106C66 104 34 110 8 98Z");
        using var body = curls.Zip(sizes, (p, s) => Ellipse(SKRect.Create(p.X - s, p.Y - s, s * 2, s * 2))).Append(tail)
            .Aggregate(Glyph.Read("M40 80L120 80L124 98L36 98Z"), (all, part) => all.Op(part, SKPathOp.Union));
        canvas.Line(body, new SKColor(110, 110, 110, 200), 4);
        canvas.Fill(body, SKColors.White, new SKColor(214, 214, 214), new SKColor(160, 160, 160));
        for (var i = 0; i < curls.Length; i++)
        {
            using var spiral = Spiral(curls[i], sizes[i] * 0.72f, i == 2 ? -1 : 1);
            using var cut = Tapered(spiral, 4.5f);
            canvas.Fill(cut, new SKColor(130, 130, 130, 235));
        }
        canvas.Restore();
    }

    static SKPath Spiral(SKPoint centre, float radius, int way) => Build(b => b.AddPoly([.. Enumerable.Range(0, 40).Select(i =>
    {
        var (sin, cos) = MathF.SinCos(way * (i / 39f * 8.4f) + (way > 0 ? 2.6f : 0.4f));
        var reach = radius * (1 - i / 39f * 0.88f);
        return new SKPoint(centre.X + cos * reach, centre.Y + sin * reach);
    })], false));

    /// <summary>Ink thrown on paper: a ragged pool, spikes and droplets around it.</summary>
    static void Blot(SKCanvas canvas, SKRect r, int seed, float wildness)
    {
        var random = new Random(seed);
        var centre = new SKPoint(r.MidX, r.MidY);
        var pool = r.Width * 0.25f / MathF.Sqrt(wildness);
        canvas.SaveLayer();
        using var body = Pool(centre, pool, random, wildness);
        canvas.Fill(body, SKColors.White);
        for (var i = 0; i < 26 * wildness; i++)
        {
            var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
            var far = pool * 1.05f + (r.Width * 0.47f - pool * 1.05f) * MathF.Pow(random.NextSingle(), 1.4f);
            var size = r.Width * 0.022f * (0.3f + random.NextSingle()) * (1.5f - far / r.Width);
            using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
            canvas.DrawCircle(centre.X + cos * far, centre.Y + sin * far, size, paint);
            if (i % 3 != 0) continue;
            using var line = OpenLine(centre + new SKPoint(cos * pool * 0.8f, sin * pool * 0.8f), centre + new SKPoint(cos * far, sin * far));
            using var thread = Tapered(line, size * 1.3f);
            canvas.Fill(thread, SKColors.White);
        }
        using var noise = SKShader.CreatePerlinNoiseFractalNoise(0.05f, 0.05f, 3, seed);
        using var wash = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 1.2f, 0, 0, 0, 0.5f]);
        using var thin = new SKPaint { Shader = noise, ColorFilter = wash, BlendMode = SKBlendMode.DstIn };
        canvas.DrawRect(r, thin);
        canvas.Restore();
    }

    static SKPath Pool(SKPoint centre, float radius, Random random, float wildness)
    {
        var phases = Enumerable.Range(0, 5).Select(_ => random.NextSingle() * MathF.Tau).ToArray();
        return Build(b => b.AddPoly([.. Enumerable.Range(0, 120).Select(i =>
        {
            var angle = i / 120f * MathF.Tau;
            var bumps = 0.11f * MathF.Sin(3 * angle + phases[0]) + 0.08f * MathF.Sin(5 * angle + phases[1]) + 0.05f * MathF.Sin(11 * angle + phases[2]);
            var spikes = 0.35f * MathF.Pow(Math.Max(0, MathF.Sin(7 * angle + phases[3])), 9)
                + 0.3f * MathF.Pow(Math.Max(0, MathF.Sin(4 * angle + phases[4])), 16);
            var reach = radius * (1 + bumps + spikes * wildness);
            return new SKPoint(centre.X + MathF.Cos(angle) * reach, centre.Y + MathF.Sin(angle) * reach);
        })], true));
    }

    static void Drop(SKCanvas canvas, SKRect r)
    {
        using var drop = Ellipse(Inset(r, r.Width * 0.16f));
        canvas.Fill(drop, SKColors.White);
        using var gleam = Ellipse(SKRect.Create(r.Width * 0.3f, r.Height * 0.26f, r.Width * 0.2f, r.Height * 0.14f));
        canvas.Fill(gleam, new SKColor(255, 255, 255, 60));
    }

    /// <summary>A long brush stroke: every hair leaves its own line, and the ink runs out on the way.</summary>
    static void Bristles(SKCanvas canvas, SKRect r, int seed, float dryness)
    {
        var random = new Random(seed);
        using var hair = new SKPaint { IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        var hairs = (int)(r.Height * 0.7f);
        var head = Wander(random, hairs, r.Width * 0.035f);
        var tail = Wander(random, hairs, r.Width * 0.05f);
        for (var i = 0; i < hairs; i++)
        {
            var across = (i + 0.5f) / hairs * 2 - 1;
            var edge = across * across;
            var start = r.Width * (0.05f + 0.05f * edge * edge) + head[i];
            var end = r.Width * (0.93f - (0.05f + 0.2f * dryness * random.NextSingle()) * (0.3f + edge)) + tail[i];
            hair.StrokeWidth = r.Height / hairs * (0.9f + random.NextSingle() * 1.2f);
            while (start < end)
            {
                var dry = dryness * MathF.Pow(start / r.Width, 1.6f);
                var run = r.Width * (0.1f + random.NextSingle() * 0.5f) * (1.15f - dry);
                hair.Color = SKColors.White.WithAlpha((byte)(255 * Math.Clamp(1.15f - dry * random.NextSingle() * 1.3f, 0.25f, 1)));
                using var line = Hair(r, across, start, Math.Min(end, start + run));
                canvas.DrawPath(line, hair);
                start += run + r.Width * 0.14f * dry * random.NextSingle() * (0.2f + edge);
            }
        }
    }

    /// <summary>Numbers that change little from one to the next.</summary>
    static float[] Wander(Random random, int count, float reach)
    {
        var numbers = new float[count];
        for (var i = 1; i < count; i++) numbers[i] = Math.Clamp(numbers[i - 1] + (random.NextSingle() - 0.5f) * reach * 0.9f, -reach, reach);
        return numbers;
    }

    /// <summary>The way of one hair: the brush is pressed down at first, then lifted a little, and never quite steady.</summary>
    static SKPath Hair(SKRect r, float across, float from, float to) => Build(b => b.AddPoly([.. Enumerable.Range(0, 9).Select(i =>
    {
        var x = from + (to - from) * i / 8;
        var t = x / r.Width;
        var pressed = 0.82f + 0.12f * MathF.Cos(t * 5.5f) + 0.03f * MathF.Sin(t * 17);
        return new SKPoint(x, r.MidY + r.Height * (0.49f * across * pressed + 0.02f * MathF.Sin(t * 9)));
    })], false));

    /// <summary>A silk ribbon that waves and turns its face, with a hem on both sides.</summary>
    static void Ribbon(SKCanvas canvas, SKRect r, float waves, float turns)
    {
        const int steps = 150;
        SKPoint Middle(float t) => new(r.Width * (0.03f + 0.94f * t), r.MidY + r.Height * 0.24f * MathF.Sin(t * waves * MathF.Tau + 0.4f) * (0.4f + 0.6f * t));
        float Face(float t) => MathF.Cos(t * turns * MathF.Tau + 0.3f);
        SKPoint Side(float t, float across)
        {
            var along = Middle(t + 0.004f) - Middle(t - 0.004f);
            var half = r.Height * 0.2f * (0.12f + 0.88f * MathF.Abs(Face(t))) * (0.25f + 0.75f * MathF.Sqrt(Curves.Bell(t))) / along.Length;
            return Middle(t) + new SKPoint((-along.Y + along.X * 0.4f) * half * across, (along.X + along.Y * 0.4f) * half * across);
        }
        Band(-1, 1, 0.6f);
        Band(-0.84f, 0.84f, 1);
        Band(-0.7f, -0.58f, 0.78f);
        Band(0.58f, 0.7f, 0.78f);
        void Band(float left, float right, float brightness)
        {
            for (var i = 0; i < steps; i++)
            {
                float from = i / (float)steps, to = (i + 1.7f) / steps;
                var face = Face(from);
                var grey = (byte)(255 * brightness * (face > 0 ? 0.78f + 0.22f * face : 0.7f + 0.14f * face));
                using var piece = Polygon(Side(from, left), Side(to, left), Side(to, right), Side(from, right));
                canvas.Fill(piece, new SKColor(grey, grey, grey));
            }
        }
    }

    // ---- flames -----------------------------------------------------------------------------------------------

    static readonly string[] Tongues =
    [
        "M50 138C22 138 10 112 19 88C26 69 41 62 41 40C41 28 36 17 29 7C53 14 67 32 67 52C71 46 72 38 70 29C86 46 92 70 88 96C84 122 72 138 50 138Z",
        "M48 138C27 136 15 119 21 99C25 84 39 74 44 58C50 42 46 22 36 4C60 15 73 40 68 63C75 58 78 50 77 41C90 58 89 84 83 104C77 126 66 138 48 138Z",
        "M50 138C33 136 24 121 29 105C34 90 48 82 50 62C51 51 49 41 42 32C63 42 73 62 71 80C76 76 78 71 77 64C86 84 82 108 75 122C69 134 61 139 50 138Z",
    ];

    /// <summary>The leathers of a flame from the outermost to the innermost: size, colour at the tip, colour at the foot.</summary>
    static readonly (float Size, SKColor Tip, SKColor Foot)[] Burning =
    [
        (1, SKColor.Parse("#9C2418"), SKColor.Parse("#C8401F")),
        (0.8f, SKColor.Parse("#D2501F"), SKColor.Parse("#EE8A2C")),
        (0.56f, SKColor.Parse("#F0982F"), SKColor.Parse("#FBCF5E")),
        (0.32f, SKColor.Parse("#FCDD7E"), SKColor.Parse("#FFF7D6")),
    ];
    static readonly (float Size, SKColor Tip, SKColor Foot)[] Ghostly =
    [
        (1, new SKColor(150, 150, 150, 150), new SKColor(190, 190, 190, 170)),
        (0.8f, new SKColor(205, 205, 205, 210), new SKColor(235, 235, 235, 230)),
        (0.52f, SKColors.White, SKColors.White),
    ];

    /// <summary>A tongue of fire from leathers laid on each other, the inner ones letting more light through.</summary>
    static void Flame(SKCanvas canvas, string outline, (float Size, SKColor Tip, SKColor Foot)[] leathers)
    {
        using var tongue = Glyph.Read(outline);
        foreach (var (size, tip, foot) in leathers)
        {
            canvas.Save();
            canvas.Translate(50, 134 - (1 - size) * 5);
            canvas.Scale(size * 0.98f, size);
            canvas.Translate(-50, -138);
            canvas.Fill(tongue, tip, foot);
            canvas.Restore();
        }
    }

    // ---- things that fly and fall -----------------------------------------------------------------------------

    static void Petal(SKCanvas canvas, SKRect r)
    {
        canvas.Scale(r.Width / 44, r.Height / 44);
        using var petal = Glyph.Read("M6 30C6 14 20 4 38 6C40 9 37 11 39 14C40 30 26 41 12 37C8 36 6 34 6 30Z");
        canvas.Fill(petal, SKColors.White, new SKColor(205, 205, 205));
        using var vein = Tapered(Glyph.Read("M10 34C16 28 24 20 34 11"), 2);
        canvas.Fill(vein, new SKColor(150, 150, 150, 120));
    }

    static void Leaf(SKCanvas canvas, SKRect r)
    {
        canvas.Scale(r.Width / 56, r.Height / 56);
        using var leaf = Glyph.Read("M4 52C10 44 10 40 11 33C13 17 30 6 52 4C51 26 41 43 24 46C17 47 12 47 4 52Z");
        canvas.Fill(leaf, SKColors.White, new SKColor(190, 190, 190));
        using var vein = Tapered(Glyph.Read("M5 51C16 38 30 24 46 10M18 36L20 22M26 28L30 15M20 35L33 35M28 26L41 25"), 2.2f);
        canvas.Fill(vein, new SKColor(110, 110, 110, 190));
    }

    /// <summary>A flake of gold leaf, bent in the middle.</summary>
    static void Foil(SKCanvas canvas, SKRect r)
    {
        canvas.Scale(r.Width / 40, r.Height / 40);
        using var lit = Glyph.Read("M5 15L17 4L29 24L15 33Z");
        using var shaded = Glyph.Read("M17 4L34 12L36 27L29 24Z");
        canvas.Fill(shaded, new SKColor(150, 150, 150));
        canvas.Fill(lit, SKColors.White);
    }

    static void Scrap(SKCanvas canvas, SKRect r)
    {
        canvas.Scale(r.Width / 32, r.Height / 32);
        using var scrap = Glyph.Read("M6 9L22 4L27 20L18 19L11 26Z");
        canvas.Fill(scrap, SKColors.White, new SKColor(170, 170, 170));
    }

    /// <summary>A chip of stone: a lit face, a shaded one and a dark rim.</summary>
    static void Chip(SKCanvas canvas, SKRect r, int seed)
    {
        var random = new Random(seed);
        var corners = Enumerable.Range(0, 7).Select(i =>
        {
            var (sin, cos) = MathF.SinCos((i + random.NextSingle() * 0.6f) / 7 * MathF.Tau);
            return new SKPoint(r.MidX + cos * r.Width * (0.3f + random.NextSingle() * 0.14f), r.MidY + sin * r.Height * (0.3f + random.NextSingle() * 0.14f));
        }).ToArray();
        using var stone = Polygon(corners);
        canvas.Line(stone, new SKColor(50, 50, 50), 4);
        canvas.Fill(stone, SKColors.White, new SKColor(170, 170, 170));
        using var shade = Polygon(corners[0], corners[1], corners[2], corners[3], new(r.MidX + r.Width * 0.05f, r.MidY));
        canvas.Fill(shade, new SKColor(110, 110, 110));
    }

    static void Splinter(SKCanvas canvas, SKRect r)
    {
        canvas.Scale(r.Width / 72, r.Height / 20);
        using var wood = Glyph.Read("M3 8L14 4L58 5L69 9L60 11L64 15L20 16L12 12Z");
        canvas.Fill(wood, SKColors.White, new SKColor(130, 130, 130));
    }

    /// <summary>A round coin with a square hole.</summary>
    static void Coin(SKCanvas canvas, SKRect r)
    {
        using var disc = Ellipse(Inset(r, 4));
        using var hole = Rounded(Square(r.MidX, r.MidY, r.Width * 0.24f), 1.5f);
        using var coin = disc.Op(hole, SKPathOp.Difference);
        using var rim = Ellipse(Inset(r, 9));
        canvas.Line(coin, Palette.Ink, 4);
        canvas.Fill(coin, SKColor.Parse("#FFF0B4"), SKColor.Parse("#EDB848"), SKColor.Parse("#A8661E"));
        canvas.Line(rim, SKColor.Parse("#9A5E1C"), 1.6f);
        Carve(canvas, coin, 2, SKColors.White.WithAlpha(190), SKColor.Parse("#6E3C10").WithAlpha(150));
    }

    /// <summary>A ripe ear of grain.</summary>
    static void Ear(SKCanvas canvas, SKRect r)
    {
        canvas.Scale(r.Width / 40, r.Height / 88);
        using var stalk = Tapered(Glyph.Read("M20 84C20 60 19 40 20 10"), 3);
        canvas.Line(stalk, Palette.Ink, 2.5f);
        canvas.Fill(stalk, SKColor.Parse("#C98F34"));
        for (var i = 0; i < 9; i++)
        {
            var y = 52 - (i / 2) * 10 - (i == 8 ? 4 : 0);
            var side = i == 8 ? 0 : i % 2 * 2 - 1;
            using var kernel = Glyph.Read("M0 6C-5 2 -5 -6 0 -11C5 -6 5 2 0 6Z");
            canvas.Save();
            canvas.Translate(20 + side * 6.5f, y);
            canvas.RotateDegrees(side * 28);
            canvas.Line(kernel, Palette.Ink, 3);
            canvas.Fill(kernel, SKColor.Parse("#FFE9A0"), SKColor.Parse("#E0A03C"));
            canvas.Restore();
        }
    }

    /// <summary>A hanging scroll of paper between two rods.</summary>
    static void Scroll(SKCanvas canvas, SKRect r)
    {
        var sheet = new SKRect(r.Left + 14, r.Top + 12, r.Right - 14, r.Bottom - 12);
        using var paper = Plain(sheet);
        canvas.Line(paper, Palette.Ink, 4);
        OldPaper(canvas, paper, Palette.Paper, 5);
        foreach (var y in new[] { sheet.Top, sheet.Bottom })
        {
            using var rod = Rounded(new SKRect(r.Left + 4, y - 5, r.Right - 4, y + 5), 4);
            canvas.Line(rod, Palette.Ink, 3);
            canvas.Fill(rod, SKColor.Parse("#B4713E"), SKColor.Parse("#5C2F16"));
        }
    }

    /// <summary>The pictures of a waving flag side by side.</summary>
    static void Frames(SKCanvas canvas, SKRect r, Action<SKCanvas, SKRect, Func<SKPoint, SKPoint>> paint)
    {
        var width = r.Width / FlagFrames;
        for (var i = 0; i < FlagFrames; i++)
        {
            var phase = i / (float)FlagFrames;
            canvas.Save();
            canvas.Translate(i * width, 0);
            paint(canvas, new SKRect(4, 14, width - 4, r.Height - 14), p =>
                new(p.X - Sag(p.X / width) * 3, p.Y + Wind(p.X / width, phase) * 9 * Math.Min(1, p.X / width * 2)));
            canvas.Restore();
        }
    }

    static float Sag(float x) => x * x;
    static float Wind(float x, float phase) => MathF.Sin((x * 1.15f - phase) * MathF.Tau);

    /// <summary>The cloth without its colour: light on the slopes of its folds.</summary>
    static void Cloth(SKCanvas canvas, SKRect r, Func<SKPoint, SKPoint> bend)
    {
        using var cloth = Bent(Pennant(r, 0), bend);
        canvas.Line(cloth, new SKColor(40, 40, 40, 235), 4);
        var greys = Enumerable.Range(0, 25).Select(i =>
        {
            var slope = bend(new(r.Left + r.Width * (i + 1) / 24f, 0)).Y - bend(new(r.Left + r.Width * i / 24f, 0)).Y;
            var grey = (byte)Math.Clamp(225 - slope * 34, 120, 255);
            return new SKColor(grey, grey, grey);
        }).ToArray();
        using var folds = SKShader.CreateLinearGradient(new(r.Left, 0), new(r.Right, 0), greys, SKShaderTileMode.Clamp);
        canvas.Fill(cloth, folds);
    }

    /// <summary>The golden hem and the coin on the cloth.</summary>
    static void Trim(SKCanvas canvas, SKRect r, Func<SKPoint, SKPoint> bend)
    {
        using var cloth = Bent(Pennant(r, 0), bend);
        using var hem = Bent(Pennant(r, 6), bend);
        using var border = cloth.Op(hem, SKPathOp.Difference);
        canvas.Fill(border, Palette.GoldLight, Palette.Gold, GoldDark);
        using var coin = Bent(Ellipse(Square(r.Left + r.Width * 0.38f, r.MidY, r.Height * 0.54f)), bend);
        using var hole = Bent(Plain(Square(r.Left + r.Width * 0.38f, r.MidY, r.Height * 0.17f)), bend);
        using var emblem = coin.Op(hole, SKPathOp.Difference);
        canvas.Fill(emblem, Palette.GoldLight, Palette.Gold);
    }

    static SKPath Pennant(SKRect r, float inset) => Polygon(new(r.Left + inset, r.Top + inset), new(r.Right - inset * 2.4f, r.Top + inset),
        new(r.Left + r.Width * 0.8f - inset * 0.6f, r.MidY), new(r.Right - inset * 2.4f, r.Bottom - inset), new(r.Left + inset, r.Bottom - inset));

    static SKPath Bent(SKPath shape, Func<SKPoint, SKPoint> bend)
    {
        using var owned = shape;
        using var measure = new SKPathMeasure(owned, true);
        return Build(b => b.AddPoly([.. Enumerable.Range(0, 160).Select(i => bend(measure.GetPosition(measure.Length * i / 160)))], true));
    }

    static void Pole(SKCanvas canvas, SKRect r)
    {
        using var staff = Plain(new SKRect(7.5f, 14, 12.5f, r.Bottom));
        using var tip = Glyph.Read("M10 1L15 11L10 18L5 11Z");
        canvas.Line(staff, Palette.Ink, 3);
        using var round = SKShader.CreateLinearGradient(new(7, 0), new(13, 0), [SKColor.Parse("#C08A55"), SKColor.Parse("#5B3A22")], SKShaderTileMode.Clamp);
        canvas.Fill(staff, round);
        canvas.Line(tip, Palette.Ink, 3);
        canvas.Fill(tip, Palette.GoldLight, Palette.Gold);
    }

    /// <summary>An arrow that flies to the right.</summary>
    static void Arrow(SKCanvas canvas, SKRect r)
    {
        canvas.Scale(r.Width / 160, r.Height / 28);
        using var shaft = Glyph.Read("M12 12.4L134 12.4L134 15.6L12 15.6Z");
        using var feathers = Glyph.Read("M4 3L30 3L42 12.5L16 12.5ZM4 25L30 25L42 15.5L16 15.5Z");
        using var head = Glyph.Read("M130 5L157 14L130 23L136 14Z");
        foreach (var part in new[] { shaft, feathers, head }) canvas.Line(part, Palette.Ink, 3);
        canvas.Fill(shaft, SKColor.Parse("#D9A566"), SKColor.Parse("#7A4A24"));
        canvas.Fill(feathers, SKColor.Parse("#E0654A"), SKColor.Parse("#8E211C"));
        canvas.Fill(head, SKColor.Parse("#F4F2E8"), SKColor.Parse("#7F898B"));
    }

    /// <summary>A pointing hand that comes out of a stage sleeve; the tip of the finger is the pivot.</summary>
    static void Hand(SKCanvas canvas, SKRect r) => new Glyph()
        .Part(Dye.Paper, "M58 78L84 56C92 62 98 72 100 82L80 100C70 98 62 90 58 78Z")
        .Part(Dye.Red, "M55 76L82 53L88 59L61 83Z")
        .Bar(Dye.Skin, "M46 60L36 54", 11)
        .Part(Dye.Skin, "M42 50C46 40 60 34 70 41C80 49 82 58 78 66C70 76 56 78 49 70C44 64 40 58 42 50Z")
        .Bar(Dye.Skin, "M27 13L49 48", 13)
        .Bar(Dye.Skin, "M54 37L62 48", 11).Bar(Dye.Skin, "M63 36L70 46", 11).Bar(Dye.Skin, "M71 39L77 48", 10)
        .Draw(canvas, r);

    /// <summary>Cracks in the ground, running out from the middle.</summary>
    static void Crack(SKCanvas canvas, SKRect r)
    {
        var random = new Random(12);
        canvas.Translate(r.MidX, r.MidY);
        canvas.Scale(r.Width / 2, r.Height / 2);
        for (var i = 0; i < 11; i++)
            Fissure(canvas, random, new SKPoint(0, 0), (i + random.NextSingle() * 0.7f) / 11 * MathF.Tau, 0.55f + random.NextSingle() * 0.4f, 0.07f);
    }

    static void Fissure(SKCanvas canvas, Random random, SKPoint from, float angle, float length, float width)
    {
        const int bends = 5;
        var points = new SKPoint[bends + 1];
        points[0] = from;
        for (var i = 1; i <= bends; i++)
        {
            var (sin, cos) = MathF.SinCos(angle + (random.NextSingle() - 0.5f) * 1.1f);
            points[i] = points[i - 1] + new SKPoint(cos * length / bends, sin * length / bends);
        }
        for (var i = 0; i < bends; i++)
        {
            var along = points[i + 1] - points[i];
            SKPoint Side(float left) => new(-along.Y / along.Length * width * left / bends / 2, along.X / along.Length * width * left / bends / 2);
            using var piece = Polygon(points[i] + Side(bends - i), points[i + 1] + Side(bends - i - 1),
                points[i + 1] - Side(bends - i - 1), points[i] - Side(bends - i));
            canvas.Fill(piece, SKColors.White);
        }
        if (width > 0.04f) Fissure(canvas, random, points[2], angle + (random.NextSingle() > 0.5f ? 0.8f : -0.8f), length * 0.45f, width * 0.5f);
    }
}
