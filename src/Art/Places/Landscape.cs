using SkiaSharp;

namespace Art;

public enum DayTime { Dawn, Day, Dusk, Night }

/// <summary>The colours of one hour: sky, mist, far and near ink, the mineral wash on the slopes, and the sun or moon.</summary>
sealed record LandscapeHour(
    SKColor Zenith, SKColor Horizon, SKColor Far, SKColor Near, SKColor Mineral, SKColor Disc, float DiscHeight, SKColor Lamp, bool Stars = false)
{
    static readonly SKColor Rose = Palette.Mix(Palette.Cinnabar, Palette.Paper, 0.62f);

    public static LandscapeHour At(DayTime time) => time switch
    {
        DayTime.Dawn => new(Palette.Mix(Pigment.Azurite, Palette.Paper, 0.5f), Palette.Mix(Rose, Palette.GoldLight, 0.55f),
            Palette.Mix(Pigment.Azurite, Rose, 0.55f), Palette.Mix(Palette.Ink, Pigment.Azurite, 0.35f),
            Palette.Mix(Palette.Jade, Rose, 0.3f), Palette.Mix(Palette.Cinnabar, Palette.Rarity[5], 0.5f), 0.46f, Palette.GoldLight),
        DayTime.Day => new(Palette.Mix(Palette.PaperDark, Pigment.Azurite, 0.22f), Palette.Paper,
            Palette.Mix(Pigment.Azurite, Palette.PaperDark, 0.45f), Palette.Mix(Palette.Ink, Pigment.Azurite, 0.25f),
            Palette.Jade, Palette.Mix(Palette.Cinnabar, Palette.Rarity[5], 0.25f), 0.2f, Palette.GoldLight),
        DayTime.Dusk => new(Palette.Mix(Palette.Lacquer, Palette.Cinnabar, 0.4f), Palette.Mix(Palette.Rarity[5], Palette.GoldLight, 0.42f),
            Palette.Mix(Palette.Cinnabar, Palette.Wood, 0.4f), Palette.LacquerDeep,
            Palette.Mix(Palette.Rarity[5], Palette.Wood, 0.5f), Palette.Mix(Palette.GoldLight, Palette.Rarity[5], 0.25f), 0.44f, Palette.GoldLight),
        _ => new(Palette.Night, Palette.Mix(Pigment.Azurite, Palette.Paper, 0.16f),
            Palette.Mix(Pigment.Azurite, Palette.Night, 0.4f), Palette.Mix(Palette.Night, Palette.Ink, 0.5f),
            Palette.Mix(Palette.Jade, Palette.Night, 0.35f), Palette.Mix(Palette.GoldLight, Palette.Paper, 0.5f), 0.22f, Palette.Rarity[5], Stars: true),
    };
}

/// <summary>
/// An endless ink-wash panorama, hung like a stage set: one layer behind the other, near layers passing faster than far ones.
/// All sizes are in picture heights, and everything on a layer depends only on its place, so the picture can have any size and pan for ever.
/// </summary>
public static class Landscape
{
    /// <summary>Paints what lies between two places of a layer.</summary>
    internal delegate void LayerPainter(SKCanvas canvas, LandscapeHour hour, float from, float to);

    internal readonly record struct Layer(float Speed, LayerPainter Paint);

    internal static readonly Layer[] Layers =
    [
        new(0, PaintSky), new(0.1f, PaintFarMountains), new(0.34f, PaintNearMountains), new(0, PaintWater), new(0.6f, PaintFleet), new(1, PaintShore),
    ];

    /// <summary>Paints the panorama into an area; pan moves the view to the right, in picture heights.</summary>
    public static void Paint(SKCanvas canvas, SKRect area, DayTime time, float pan = 0)
    {
        canvas.Save();
        canvas.ClipRect(area);
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Height);
        foreach (var layer in Layers)
        {
            var from = pan * layer.Speed;
            canvas.Save();
            canvas.Translate(-from, 0);
            layer.Paint(canvas, LandscapeHour.At(time), from, from + area.Width / area.Height);
            canvas.Restore();
        }
        canvas.Restore();
        PlaceBrush.Grain(canvas, area, Weave(area.Height), strength: GrainStrength);
        Vignette(canvas, area);
    }

    internal const byte GrainStrength = 150;

    internal static float Weave(float height) => MathF.Max(0.7f, height / 900);

    // ---- Sky ----

    static void PaintSky(SKCanvas canvas, LandscapeHour hour, float from, float to)
    {
        var width = to - from;
        using var sky = Brush.Polygon(new(0, 0), new(width, 0), new(width, 1), new(0, 1));
        canvas.Wash(sky, new(0, 0), new(0, 0.78f), hour.Zenith, Palette.Mix(hour.Zenith, hour.Horizon, 0.6f), hour.Horizon);
        if (hour.Stars) Stars(canvas, width);
        var disc = new SKPoint(width * 0.66f, hour.DiscHeight);
        PlaceBrush.Glow(canvas, disc, 0.62f, Palette.Mix(hour.Disc, hour.Horizon, 0.4f).WithAlpha(150));
        PlaceBrush.Glow(canvas, disc, 0.2f, hour.Disc.WithAlpha(170));
        canvas.Dot(disc.X, disc.Y, 0.062f, hour.Disc);
        for (var i = 0; i < 7; i++)
        {
            var at = new SKPoint(Chance.At(i, 5, 6) * width, 0.08f + 0.3f * Chance.At(i, 6, 6));
            Cloud(canvas, at, 0.16f + 0.2f * Chance.At(i, 7, 6), hour.Horizon.WithAlpha(60));
        }
        Birds(canvas, new SKPoint(width * 0.36f, 0.2f), hour.Near);
    }

    static void Stars(SKCanvas canvas, float width)
    {
        for (var i = 0; i < 70; i++)
            canvas.Dot(Chance.At(i, 1, 5) * width, Chance.At(i, 2, 5) * 0.5f,
                0.0008f + 0.0012f * Chance.At(i, 3, 5), Palette.Paper.WithAlpha((byte)(60 + 150 * Chance.At(i, 4, 5))));
    }

    static void Cloud(SKCanvas canvas, SKPoint centre, float length, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(centre.X, centre.Y);
        canvas.Scale(1, 0.1f);
        PlaceBrush.Glow(canvas, new(0, 0), length, colour);
        canvas.Restore();
    }

    static void Birds(SKCanvas canvas, SKPoint at, SKColor ink)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 9; i++)
        {
            var bird = at + new SKPoint((i + 1) / 2 * 0.028f, (i % 2 == 0 ? 1 : -1) * (i + 1) / 2 * 0.012f + 0.004f * Chance.At(i, 1, 7));
            var (wing, lift) = (0.011f, 0.005f + 0.004f * Chance.At(i, 2, 7));
            outline.MoveTo(bird.X - wing, bird.Y - lift);
            outline.QuadTo(bird.X - wing * 0.3f, bird.Y - lift * 1.1f, bird.X, bird.Y);
            outline.QuadTo(bird.X + wing * 0.3f, bird.Y - lift * 1.1f, bird.X + wing, bird.Y - lift * 0.7f);
        }
        using var flock = outline.Detach();
        canvas.Line(flock, ink.WithAlpha(200), 0.0022f);
    }

    // ---- Mountains ----

    /// <summary>One rock of a range: a steep body around a centre line, measured down from 0 at the top to 1 at the foot and across from -1 to 1.</summary>
    readonly record struct Rock(SKPoint Foot, float Half, float High, int Seed)
    {
        public SKPoint At(float across, float down)
        {
            var edge = MathF.Pow(down, 0.5f + 0.25f * Chance.At(Seed, 2, 61))
                * (1 + 0.5f * (1 - down) * (Chance.Smooth(down * 8, MathF.Sign(across) * 3 + 5, Seed) - 0.5f));
            var lean = (Chance.At(Seed, 1, 61) - 0.5f) * Half * 0.8f * (1 - down);
            return new SKPoint(Foot.X + lean + across * Half * edge, Foot.Y - High * (1 - down));
        }
    }

    /// <summary>One range: where its foot lies and how high it rises, how far its peaks stand apart, how near it is (0 to 1).</summary>
    readonly record struct Range(float Foot, float Rise, float Apart, float Near, int Seed);

    static void PaintFarMountains(SKCanvas canvas, LandscapeHour hour, float from, float to)
    {
        PaintRange(canvas, hour, new Range(0.66f, 0.52f, 0.13f, 0.08f, 3), from, to);
        PaintRange(canvas, hour, new Range(0.70f, 0.50f, 0.15f, 0.24f, 14), from, to);
    }

    static void PaintNearMountains(SKCanvas canvas, LandscapeHour hour, float from, float to)
    {
        PaintRange(canvas, hour, new Range(0.745f, 0.42f, 0.19f, 0.44f, 25), from, to);
        PaintRange(canvas, hour, new Range(0.80f, 0.40f, 0.26f, 0.68f, 36), from, to);
    }

    static void PaintRange(SKCanvas canvas, LandscapeHour hour, Range range, float from, float to)
    {
        var tint = new RangeTint(range, hour);
        for (var row = 0; row < 2; row++)
        {
            var lowest = range.Rise * (row == 0 ? 0.3f : 0.14f);
            var pagodas = row == 1 && range.Near is > 0.4f and < 0.5f;
            var rocks = Places(from, to, range.Apart, 0.4f).Select(i => (Place: i, Rock: RockAt(range, row, i)))
                .Where(p => p.Rock.High > lowest).OrderByDescending(p => p.Rock.High);
            foreach (var (place, rock) in rocks)
            {
                if (pagodas && place % 9 == 4) Pagoda(canvas, rock.At(0, 0.06f), 0.2f, Palette.Mix(tint.Ink, hour.Near, 0.4f), hour.Lamp);
                PaintRock(canvas, rock, tint);
            }
        }
        foreach (var i in Places(from, to, 0.5f, 0.6f))
            Cloud(canvas, new SKPoint((i + Chance.At(i, range.Seed, 70)) * 0.5f, range.Foot - 0.03f - 0.07f * Chance.At(i, range.Seed, 71)),
                0.3f + 0.25f * Chance.At(i, range.Seed, 72), Palette.Light(hour.Horizon, 0.12f).WithAlpha(150));
    }

    /// <summary>The numbered places, a step apart, whose things can reach into a stretch.</summary>
    static IEnumerable<int> Places(float from, float to, float apart, float reach)
    {
        for (var i = (int)MathF.Floor((from - reach) / apart) - 1; i * apart < to + reach; i++) yield return i;
    }

    /// <summary>High peaks stand together where the land swells; a lower row stands before them.</summary>
    static Rock RockAt(Range range, int row, int place)
    {
        var seed = range.Seed * 1009 + place * 2 + row;
        var centre = (place + row * 0.5f + 0.7f * Chance.At(seed, 1, 60)) * range.Apart;
        var swell = Chance.Smooth(centre * 1.15f, range.Seed, 62);
        var high = range.Rise * (0.16f + 0.84f * swell * swell * (0.75f + 0.4f * Chance.At(seed, 2, 60))) * (row == 0 ? 1 : 0.56f);
        var half = MathF.Min(high * 0.8f, range.Apart * (0.5f + 0.5f * Chance.At(seed, 3, 60)) * (0.55f + 0.45f * swell));
        return new Rock(new SKPoint(centre, range.Foot + row * 0.012f), half, high, seed);
    }

    /// <summary>The washes of one range, paler the farther it lies.</summary>
    sealed class RangeTint
    {
        public readonly SKColor Ink, Light;
        public readonly SKColor[] Body;
        public readonly float Near;

        /// <summary>Far away all rocks fade into one bank of mist, however low they are.</summary>
        public readonly float Mist;

        public RangeTint(Range range, LandscapeHour hour)
        {
            (Near, Mist) = (range.Near, range.Near < 0.3f ? range.Rise * 0.62f : 0);
            var air = hour.Horizon;
            Ink = Palette.Mix(hour.Far, hour.Near, MathF.Min(1, Near * 1.35f));
            Light = Palette.Light(air, 0.25f);
            var top = Palette.Mix(Palette.Mix(Ink, hour.Mineral, 0.3f), air, 0.42f * (1 - Near));
            var side = Palette.Mix(Palette.Mix(Ink, hour.Mineral, 0.66f), air, 0.3f + 0.3f * (1 - Near));
            Body = [top, side, Palette.Mix(side, air, 0.62f), Palette.Mix(side, air, 0.9f), air.WithAlpha(0)];
        }
    }

    static void PaintRock(SKCanvas canvas, Rock rock, RangeTint tint)
    {
        const int steps = 12;
        Span<SKPoint> rim = stackalloc SKPoint[steps * 2 + 1];
        for (var i = 0; i <= steps; i++)
        {
            var down = i / (float)steps;
            (rim[steps - i], rim[steps + i]) = (rock.At(-1, down * down), rock.At(1, down * down));
        }
        var (top, foot) = (new SKPoint(rock.Foot.X, MathF.Min(rim[steps].Y, rock.Foot.Y - tint.Mist)), rock.Foot);
        using var body = Brush.Polygon(rim);
        canvas.Wash(body, top, rock.At(0, 0.94f), tint.Body);
        if (tint.Near < 0.15f) return;
        using var shade = Brush.Polygon([.. rim[steps..], rock.At(0.45f, 0.7f), rock.At(0.12f, 0.5f), rock.At(0.34f, 0.3f), rock.At(0.02f, 0.14f)]);
        canvas.Wash(shade, top, foot,
            tint.Ink.WithAlpha((byte)(150 * tint.Near + 40)), tint.Ink.WithAlpha((byte)(70 * tint.Near)), tint.Ink.WithAlpha(0), tint.Ink.WithAlpha(0));
        canvas.Line(body, top, foot, 0.0012f + 0.0014f * tint.Near,
            tint.Ink.WithAlpha((byte)(90 + 140 * tint.Near)), tint.Ink.WithAlpha(40), tint.Ink.WithAlpha(0), tint.Ink.WithAlpha(0));
        Wrinkles(canvas, rock, tint, top, foot);
        if (tint.Near > 0.3f) Woods(canvas, rock, tint);
        if (tint.Near > 0.5f && rock.High > 0.2f && Chance.At(rock.Seed, 7, 60) < 0.3f) Waterfall(canvas, rock, tint);
    }

    /// <summary>Brush lines that follow the fall of the rock.</summary>
    static void Wrinkles(SKCanvas canvas, Rock rock, RangeTint tint, SKPoint top, SKPoint foot)
    {
        using var outline = new SKPathBuilder();
        var count = (int)(10 + 26 * tint.Near);
        for (var i = 0; i < count; i++)
        {
            var across = Chance.At(rock.Seed, i, 63) * 1.8f - 0.9f;
            var down = 0.03f + 0.5f * Chance.At(rock.Seed, i, 64);
            var fall = 0.08f + 0.2f * Chance.At(rock.Seed, i, 65);
            outline.MoveTo(rock.At(across, down));
            outline.QuadTo(rock.At(across * 0.92f, down + fall * 0.5f), rock.At(across * 1.04f, down + fall));
        }
        using var lines = outline.Detach();
        canvas.Line(lines, top, foot, 0.001f + 0.0016f * tint.Near,
            tint.Ink.WithAlpha((byte)(50 + 150 * tint.Near)), tint.Ink.WithAlpha((byte)(100 * tint.Near)), tint.Ink.WithAlpha(0), tint.Ink.WithAlpha(0));
    }

    /// <summary>Small pines on the crest and on the ledges.</summary>
    static void Woods(SKCanvas canvas, Rock rock, RangeTint tint)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 16; i++)
        {
            var down = 0.01f + 0.42f * Chance.At(rock.Seed, i, 66);
            var across = Chance.At(rock.Seed, i, 67) < 0.6f ? (i % 2 == 0 ? -1 : 1) : Chance.At(rock.Seed, i, 68) * 2 - 1;
            var (at, size) = (rock.At(across, down), (0.011f + 0.014f * Chance.At(rock.Seed, i, 69)) * tint.Near);
            outline.AddRect(SKRect.Create(at.X - size * 0.04f, at.Y - size, size * 0.08f, size * 1.1f));
            for (var pad = 0; pad < 3; pad++)
            {
                var half = size * (0.5f - pad * 0.12f);
                var (x, y) = (at.X + (pad % 2 - 0.5f) * size * 0.2f, at.Y - size * (0.45f + 0.3f * pad));
                outline.AddOval(new SKRect(x - half, y - size * 0.13f, x + half, y + size * 0.1f));
            }
        }
        using var woods = outline.Detach();
        canvas.Fill(woods, tint.Ink.WithAlpha(225));
    }

    static void Waterfall(SKCanvas canvas, Rock rock, RangeTint tint)
    {
        var (top, foot) = (rock.At(0.12f, 0.3f), rock.At(0.2f, 0.86f));
        using var outline = new SKPathBuilder();
        outline.MoveTo(top);
        outline.CubicTo(rock.At(0.2f, 0.42f), rock.At(0.08f, 0.55f), foot);
        using var fall = outline.Detach();
        canvas.Line(fall, top, foot, 0.006f, tint.Ink.WithAlpha(90), tint.Ink.WithAlpha(40), tint.Ink.WithAlpha(0));
        canvas.Line(fall, top, foot, 0.003f, tint.Light, tint.Light.WithAlpha(200), tint.Light.WithAlpha(0));
    }

    /// <summary>A pagoda on a far hill, with lamps behind its windows.</summary>
    static void Pagoda(SKCanvas canvas, SKPoint foot, float height, SKColor ink, SKColor lamp)
    {
        canvas.Save();
        canvas.Translate(foot.X, foot.Y);
        canvas.Scale(height);
        using var outline = new SKPathBuilder();
        using var lights = new SKPathBuilder();
        for (var i = 0; i < 7; i++)
        {
            var (y, half) = (-i * 0.125f, 0.13f - i * 0.012f);
            outline.AddRect(new SKRect(-half * 0.62f, y - 0.125f, half * 0.62f, y));
            outline.MoveTo(-half * 1.35f, y - 0.09f);
            outline.QuadTo(-half * 0.8f, y - 0.095f, -half * 0.5f, y - 0.14f);
            outline.LineTo(half * 0.5f, y - 0.14f);
            outline.QuadTo(half * 0.8f, y - 0.095f, half * 1.35f, y - 0.09f);
            outline.QuadTo(0, y - 0.055f, -half * 1.35f, y - 0.09f);
            outline.Close();
            lights.AddRect(new SKRect(-half * 0.2f, y - 0.055f, half * 0.2f, y - 0.01f));
        }
        outline.AddRect(new SKRect(-0.008f, -1.02f, 0.008f, -0.86f));
        outline.AddCircle(0, -0.93f, 0.02f);
        using var tower = outline.Detach();
        using var windows = lights.Detach();
        canvas.Fill(tower, ink);
        canvas.Fill(windows, lamp);
        canvas.Restore();
    }

    // ---- Water and the near shore ----

    static void PaintWater(SKCanvas canvas, LandscapeHour hour, float from, float to)
    {
        const float top = 0.775f;
        var width = to - from;
        using var water = Brush.Polygon(new(0, top), new(width, top), new(width, 1), new(0, 1));
        canvas.Wash(water, new(0, top), new(0, 1),
            hour.Horizon.WithAlpha(0), Palette.Mix(hour.Horizon, hour.Far, 0.25f), Palette.Mix(hour.Far, hour.Near, 0.3f));
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 90; i++)
        {
            var depth = Chance.At(i, 1, 8);
            var (x, y) = (Chance.At(i, 3, 8) * (width + 0.2f) - 0.1f, top + 0.02f + depth * depth * 0.2f);
            var length = (0.02f + 0.1f * Chance.At(i, 2, 8)) * (0.4f + depth);
            outline.MoveTo(x, y);
            outline.QuadTo(x + length / 2, y - 0.002f, x + length, y);
        }
        using var ripples = outline.Detach();
        canvas.Line(ripples, Palette.Light(hour.Horizon, 0.3f).WithAlpha(110), 0.0014f);
        Glitter(canvas, width * 0.66f, top, hour);
    }

    static void Glitter(SKCanvas canvas, float x, float top, LandscapeHour hour)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 26; i++)
        {
            var y = top + 0.015f + i * 0.0075f;
            var half = (0.012f + i * 0.0016f) * (0.4f + Chance.At(i, 1, 9));
            var shift = (Chance.At(i, 2, 9) - 0.5f) * 0.03f;
            outline.MoveTo(x + shift - half, y);
            outline.LineTo(x + shift + half, y);
        }
        using var light = outline.Detach();
        canvas.Line(light, hour.Disc.WithAlpha(150), 0.0026f);
    }

    /// <summary>War junks under ribbed sails, in groups that drift by.</summary>
    static void PaintFleet(SKCanvas canvas, LandscapeHour hour, float from, float to)
    {
        const float apart = 2.1f;
        foreach (var i in Places(from, to, apart, 1.2f))
            for (var ship = 0; ship < 4; ship++)
            {
                var depth = 0.25f + 0.25f * ship;
                var x = (i + 0.25f) * apart + ship % 2 * 0.34f + 0.1f * ship + 0.1f * Chance.At(i, ship, 90);
                Junk(canvas, new SKPoint(x, 0.81f + 0.034f * ship), 0.055f + 0.07f * depth, Palette.Mix(hour.Far, hour.Near, 0.35f + 0.6f * depth), hour);
            }
    }

    static void Junk(SKCanvas canvas, SKPoint at, float length, SKColor ink, LandscapeHour hour)
    {
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.Scale(length);
        canvas.Box(-0.46f, 0.06f, 0.95f, 0.03f, ink.WithAlpha(70));
        using var hull = PlaceBrush.Smooth(
            [new(-0.56f, -0.2f), new(-0.42f, 0.03f), new(0, 0.07f), new(0.38f, 0.03f), new(0.6f, -0.17f), new(0.3f, -0.07f), new(-0.25f, -0.07f)], true);
        canvas.Fill(hull, ink);
        canvas.Box(-0.42f, -0.22f, 0.24f, 0.16f, ink);
        canvas.Box(-0.36f, -0.18f, 0.05f, 0.06f, hour.Lamp);
        canvas.Box(-0.27f, -0.18f, 0.05f, 0.06f, hour.Lamp);
        foreach (var (x, high, wide) in new[] { (0.02f, 0.95f, 0.34f), (0.36f, 0.66f, 0.22f), (-0.36f, 0.6f, 0.18f) })
            JunkSail(canvas, x, high, wide, ink, hour);
        canvas.Restore();
    }

    static void JunkSail(SKCanvas canvas, float x, float high, float wide, SKColor ink, LandscapeHour hour)
    {
        canvas.Line(new(x, -0.05f), new(x, -high - 0.06f), ink, 0.022f);
        using var sail = Brush.Polygon(new(x - wide * 0.3f, -0.17f), new(x - wide * 0.42f, -high * 0.86f),
            new(x + wide * 0.2f, -high), new(x + wide * 0.66f, -high * 0.62f), new(x + wide * 0.7f, -0.2f));
        canvas.Wash(sail, new(x - wide * 0.4f, 0), new(x + wide * 0.7f, 0), Palette.Mix(ink, hour.Lamp, 0.34f), Palette.Mix(ink, hour.Disc, 0.22f));
        for (var i = 1; i < 6; i++)
            canvas.Line(new(x - wide * 0.38f, -0.17f - (high - 0.2f) * i / 6.4f), new(x + wide * 0.68f, -0.2f - (high - 0.28f) * i / 6.4f), ink, 0.014f);
        using var flag = Brush.Polygon(new(x, -high - 0.06f), new(x - 0.13f, -high - 0.03f), new(x, -high));
        canvas.Fill(flag, Palette.Cinnabar);
    }

    static void PaintShore(SKCanvas canvas, LandscapeHour hour, float from, float to)
    {
        const float apart = 1.75f;
        foreach (var i in Places(from, to, apart, 0.9f))
        {
            var bank = new Rock(new SKPoint((i + 0.3f * Chance.At(i, 1, 80)) * apart, 1.06f), 0.62f, 0.2f + 0.1f * Chance.At(i, 2, 80), i * 31 + 7);
            PaintBank(canvas, bank, hour);
            InkPine(canvas, bank.At(0.1f, 0.012f), 0.42f + 0.16f * Chance.At(i, 3, 80), hour, i);
        }
    }

    static void PaintBank(SKCanvas canvas, Rock bank, LandscapeHour hour)
    {
        Span<SKPoint> rim = stackalloc SKPoint[33];
        for (var i = 0; i <= 16; i++) (rim[16 - i], rim[16 + i]) = (bank.At(-1, i * i / 256f), bank.At(1, i * i / 256f));
        using var body = Brush.Polygon(rim);
        canvas.Wash(body, rim[16], bank.Foot, Palette.Mix(hour.Near, hour.Mineral, 0.4f), Palette.Mix(hour.Near, hour.Mineral, 0.14f), hour.Near);
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 220; i++)
        {
            var (across, down) = (Chance.At(bank.Seed, i, 81) * 1.9f - 0.95f, 0.01f + 0.5f * Chance.At(bank.Seed, i, 82));
            outline.MoveTo(bank.At(across, down));
            outline.LineTo(bank.At(across * 1.03f, down + 0.05f));
        }
        using var lines = outline.Detach();
        canvas.Line(lines, Palette.Mix(hour.Near, hour.Mineral, 0.62f).WithAlpha(90), 0.0016f);
        using var grass = Grass(bank);
        canvas.Line(grass, hour.Near, 0.002f);
    }

    static SKPath Grass(Rock bank)
    {
        using var outline = new SKPathBuilder();
        for (var i = 0; i < 70; i++)
        {
            var root = bank.At(i % 2 == 0 ? -1 : 1, 0.7f * Chance.At(bank.Seed, i, 83));
            var lean = (Chance.At(bank.Seed, i, 84) - 0.5f) * 0.024f;
            outline.MoveTo(root + new SKPoint(0, 0.004f));
            outline.QuadTo(root + new SKPoint(lean * 0.2f, -0.01f), root + new SKPoint(lean, -0.012f - 0.014f * Chance.At(bank.Seed, i, 85)));
        }
        return outline.Detach();
    }

    /// <summary>A bent old pine: flat pads of needles on reaching arms.</summary>
    static void InkPine(SKCanvas canvas, SKPoint foot, float height, LandscapeHour hour, int seed)
    {
        var turn = Chance.At(seed, 1, 15) < 0.5f ? -1 : 1;
        SKPoint At(float x, float y) => foot + new SKPoint(turn * x * height, -y * height);
        var bark = Palette.Mix(hour.Near, hour.Lamp, 0.07f);
        using var needles = new SKPathBuilder();
        using var pads = new SKPathBuilder();
        (float X, float Y, float Full)[] twigs =
            [(0.06f, 0.44f, 0.56f), (-0.02f, 0.56f, -0.36f), (0.12f, 0.66f, 0.5f), (0.16f, 0.78f, -0.3f), (0.24f, 0.84f, 0.3f), (0.24f, 0.92f, 0.02f)];
        foreach (var (x, y, full) in twigs)
        {
            var reach = full * (0.72f + 0.5f * Chance.At(seed, (int)(y * 100), 16));
            Ink.Stroke(canvas, PlaceBrush.Bend([At(x - 0.03f, y - 0.09f), At(x + reach * 0.3f, y - 0.04f),
                At(x + reach * 0.7f, y - 0.012f), At(x + reach, y - 0.01f)]), height * 0.026f, bark);
            for (var i = 0; i < 3; i++)
            {
                var at = At(x + reach * (0.36f + 0.3f * i), y - 0.008f + 0.014f * (i % 2));
                AddPad(pads, needles, at, height * (0.135f - 0.02f * i), seed + i + (int)(y * 100));
            }
        }
        Ink.Stroke(canvas, PlaceBrush.Bend([At(-0.02f, -0.02f), At(0, 0.08f), At(-0.03f, 0.26f),
            At(0.04f, 0.44f), At(0.1f, 0.6f), At(0.2f, 0.74f), At(0.24f, 0.9f)]), height * 0.07f, bark);
        foreach (var (x, y) in new[] { (-0.12f, -0.03f), (0.1f, -0.035f), (0.02f, -0.05f) })
            Ink.Stroke(canvas, PlaceBrush.Bend([At(0, 0.08f), At(x * 0.4f, 0.01f), At(x, y)]), height * 0.04f, bark);
        using var pad = pads.Detach();
        using var needle = needles.Detach();
        canvas.Fill(pad, Palette.Mix(hour.Near, hour.Mineral, 0.34f).WithAlpha(215));
        canvas.Line(needle, hour.Near, height * 0.0042f);
    }

    /// <summary>A flat pad made of little fans of needles.</summary>
    static void AddPad(SKPathBuilder pads, SKPathBuilder needles, SKPoint centre, float half, int seed)
    {
        for (var i = 0; i < 9; i++)
        {
            var across = (i + 0.5f) / 9 * 2 - 1;
            var root = centre + new SKPoint(across * half, -(1 - across * across) * half * 0.26f * Chance.At(seed, i, 1));
            var size = half * (0.26f + 0.1f * Chance.At(seed, i, 2)) * (1 - 0.3f * MathF.Abs(across));
            pads.AddOval(new SKRect(root.X - size, root.Y - size * 0.75f, root.X + size, root.Y + size * 0.2f));
            for (var needle = 0; needle <= 8; needle++)
            {
                var (sin, cos) = MathF.SinCos(MathF.PI * (1.04f + 0.92f * needle / 8));
                needles.MoveTo(root);
                needles.LineTo(root + new SKPoint(cos * size * 1.15f, sin * size * 1.05f));
            }
        }
    }

    internal static void Vignette(SKCanvas canvas, SKRect area)
    {
        using var shader = SKShader.CreateRadialGradient(new(area.MidX, area.MidY), MathF.Max(area.Width, area.Height) * 0.72f,
            [SKColors.Transparent, SKColors.Transparent, Palette.LacquerDeep.WithAlpha(120)], [0, 0.6f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(area, paint);
    }

    // ---- Contact sheet ----

    public static void Sheet(string folder) => Ink.Save(Path.Combine(folder, "places-landscape.png"), 1280, 1080, Palette.LacquerDeep, canvas =>
    {
        for (var i = 0; i < 4; i++) Paint(canvas, SKRect.Create(i % 2 * 642, i / 2 * 362, 638, 358), (DayTime)i, i * 2.35f);
        Paint(canvas, SKRect.Create(0, 724, 1280, 356), DayTime.Dusk, 11.2f);
    });
}
