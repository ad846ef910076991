using SkiaSharp;

namespace Art;

public enum FieldGround { Grass, Earth, Snow }

public enum WallState { Whole, Cracked, Breached }

/// <summary>
/// The field of battle, seen at 45 degrees from above without perspective. The ground is endless and is painted tile by tile;
/// everything else stands around the origin of a view.
/// </summary>
public static class Battleground
{
    public const float Pitch = MathF.PI / 4;

    public static Oblique ViewAt(SKPoint origin, float scale) => new(origin, scale, 0, Pitch);

    // ---- The ground ----

    /// <summary>The colours of one kind of ground: its wash, bare patches, dark and light growth, stones.</summary>
    sealed record Soil(SKColor Low, SKColor High, SKColor Bare, SKColor Dark, SKColor Light, SKColor Stone, float Growth);

    static readonly Soil[] Soils =
    [
        new(Palette.Mix(Palette.Jade, Palette.Wood, 0.42f), Palette.Mix(Palette.Jade, Palette.Gold, 0.5f), Palette.Mix(Pigment.Earth, Palette.Jade, 0.15f),
            Palette.Mix(Palette.Jade, Palette.Ink, 0.5f), Palette.Mix(Palette.Jade, Palette.GoldLight, 0.5f), Pigment.Stone, 0.7f),
        new(Palette.Mix(Pigment.Earth, Palette.Wood, 0.4f), Palette.Mix(Pigment.Earth, Palette.Gold, 0.3f), Palette.Mix(Palette.PaperDark, Palette.Gold, 0.2f),
            Palette.Mix(Palette.Wood, Palette.Ink, 0.3f), Palette.Mix(Palette.Gold, Palette.Paper, 0.2f), Palette.Dark(Pigment.Stone, 0.1f), 0.22f),
        new(Palette.Mix(Palette.Paper, Pigment.Azurite, 0.34f),
            Palette.Light(Palette.Mix(Palette.Paper, Pigment.Azurite, 0.06f), 0.4f), Palette.Mix(Palette.Paper, Palette.InkSoft, 0.3f),
            Palette.Mix(Palette.InkSoft, Pigment.Azurite, 0.4f), Palette.Light(Palette.Paper, 0.7f), Pigment.Slate, 0.12f),
    ];

    const float Repeat = 2048, Cell = 32;

    static readonly Lazy<WashGround>[] Washes =
        [.. Soils.Select((soil, kind) => new Lazy<WashGround>(() => new WashGround(Repeat, Cell, (x, y) => ColourAt(soil, kind, x, y))))];

    static SKColor ColourAt(Soil soil, int kind, float x, float y)
    {
        var cloud = Chance.Cloud(x / 256, y / 256 * 2, 5 + kind, 4, 8);
        var bare = Chance.Cloud(x / 512, y / 512 * 2, 9 + kind, 3, 4);
        var colour = Palette.Mix(soil.Low, soil.High, Math.Clamp(0.12f + (cloud - 0.3f) * 1.9f, 0, 1));
        return Palette.Mix(colour, soil.Bare, Math.Clamp((bare - 0.54f) * 3.4f, 0, 0.6f));
    }

    /// <summary>Paints the ground inside an area, in pixels of the whole field.</summary>
    public static void PaintGround(SKCanvas canvas, SKRect area, FieldGround kind)
    {
        var soil = Soils[(int)kind];
        canvas.Save();
        canvas.ClipRect(area);
        Washes[(int)kind].Value.Paint(canvas, area);
        for (var y = (int)MathF.Floor(area.Top / LitterHigh) - 1; y * LitterHigh < area.Bottom + LitterHigh; y++) PaintLitter(canvas, area, soil, y);
        canvas.Restore();
    }

    const float LitterWide = 40, LitterHigh = 26;

    /// <summary>One row of the ground: broad dabs of the brush, growth and pebbles.</summary>
    static void PaintLitter(SKCanvas canvas, SKRect area, Soil soil, int row)
    {
        using var shade = new SKPathBuilder();
        using var shine = new SKPathBuilder();
        using var dark = new SKPathBuilder();
        using var light = new SKPathBuilder();
        using var stones = new SKPathBuilder();
        for (var x = (int)MathF.Floor(area.Left / LitterWide) - 2; x * LitterWide < area.Right + LitterWide; x++)
        {
            var at = new SKPoint((x + Chance.At(x, row, 1)) * LitterWide, (row + Chance.At(x, row, 2)) * LitterHigh);
            AddDab(Chance.At(x, row, 7) < 0.5f ? shade : shine, at, 14 + 30 * Chance.At(x, row, 8));
            var lush = Math.Clamp((Chance.Cloud(at.X / 150, at.Y / 110, 17, 2) - 0.36f) * 3.4f, 0, 1);
            if (Chance.At(x, row, 3) < soil.Growth * lush) AddTuft(dark, light, at, x * 7919 + row, 0.6f + 0.6f * lush);
            else if (Chance.At(x, row, 4) > 0.94f) AddStone(stones, at, 1.5f + 4.5f * MathF.Pow(Chance.At(x, row, 5), 3));
        }
        Stroke(shade, soil.Dark.WithAlpha(17), 11);
        Stroke(shine, soil.Light.WithAlpha(24), 9);
        Stroke(dark, soil.Dark.WithAlpha(170), 1.7f);
        Stroke(light, soil.Light.WithAlpha(200), 1);
        using var pebbles = stones.Detach();
        canvas.Translate(1.2f, 1.5f);
        canvas.Fill(pebbles, Palette.Ink.WithAlpha(90));
        canvas.Translate(-1.2f, -1.5f);
        canvas.Fill(pebbles, soil.Stone);

        void Stroke(SKPathBuilder outline, SKColor colour, float width)
        {
            using var shape = outline.Detach();
            canvas.Line(shape, colour, width);
        }
    }

    static void AddDab(SKPathBuilder outline, SKPoint at, float length)
    {
        outline.MoveTo(at);
        outline.QuadTo(at.X + length / 2, at.Y - length * 0.14f, at.X + length, at.Y + length * 0.04f);
    }

    static void AddTuft(SKPathBuilder dark, SKPathBuilder light, SKPoint at, int seed, float size)
    {
        var blades = 3 + (int)(5 * Chance.At(seed, 9, 4));
        for (var blade = 0; blade < blades; blade++)
        {
            var spread = blade - (blades - 1) / 2f;
            var root = at + new SKPoint(spread * 2.1f * size, Chance.At(seed, blade, 4) * 3);
            var tip = root + new SKPoint((spread * 1.5f + 2 * Chance.At(seed, blade, 6)) * size, -(4 + 7 * Chance.At(seed, blade, 5)) * size);
            var outline = blade % 3 == 1 ? light : dark;
            outline.MoveTo(root);
            outline.QuadTo(root.X, tip.Y + 3 * size, tip.X, tip.Y);
        }
    }

    static void AddStone(SKPathBuilder stones, SKPoint at, float size) =>
        stones.AddOval(new SKRect(at.X - size, at.Y - size * 0.6f, at.X + size, at.Y + size * 0.6f));

    // ---- The city wall ----

    const float WallHigh = 5, WallDeep = 2.6f;

    /// <summary>A city wall along x with its gate in the middle and a tower at each end.</summary>
    public static void PaintWall(SKCanvas canvas, Oblique view, float length, WallState state, int camp)
    {
        var stone = state == WallState.Whole ? Pigment.Stone : Palette.Mix(Pigment.Stone, Palette.Ink, state == WallState.Cracked ? 0.12f : 0.24f);
        var yard = new Yard();
        var part = (length - 8) / 2;
        foreach (var side in new[] { -1, 1 })
        {
            yard.Put(side * (4 + part / 2), 0, (c, v) => Curtain(c, v, part, stone, state, side, camp));
            yard.Put(side * (length / 2), 0.2f, (c, v) => CornerTower(c, v, stone, state, camp));
        }
        yard.Put(0, 0.5f, (c, v) => Gatehouse(c, v, stone, state, camp));
        yard.Paint(canvas, view);
    }

    static void Curtain(SKCanvas canvas, Oblique view, float length, SKColor stone, WallState state, int side, int camp)
    {
        WallShadow(canvas, view, length);
        canvas.Save();
        var gap = state == WallState.Breached ? Gap(view, side) : [];
        if (gap.Length > 0)
        {
            using var hole = Brush.Polygon([.. gap, gap[^1] - new SKPoint(0, view.Scale * 8), gap[0] - new SKPoint(0, view.Scale * 8)]);
            canvas.ClipPath(hole, SKClipOperation.Difference, true);
        }
        Carpentry.Rampart(canvas, view, length, WallDeep, WallHigh, stone, false);
        Walkway(canvas, view, length, stone, state, camp);
        Weather(canvas, view, length, side);
        if (state != WallState.Whole) Scars(canvas, view, length, side);
        Buttresses(canvas, view, length, stone, camp, state);
        canvas.Restore();
        if (gap.Length > 0) Breach(canvas, view, gap, stone, side);
    }

    /// <summary>The paved top of the wall: soldiers, shields and flags behind the battlements.</summary>
    static void Walkway(SKCanvas canvas, Oblique view, float length, SKColor stone, WallState state, int camp)
    {
        canvas.On(view.Ground(0, 0, WallHigh), () =>
        {
            PlaceBrush.Pave(canvas, new SKRect(-length / 2, -WallDeep / 2, length / 2, WallDeep / 2 - 0.75f), stone);
            canvas.Box(-length / 2, -WallDeep / 2, length, 0.4f, Palette.Ink.WithAlpha(70));
        });
        for (var (x, i) = (-length / 2 + 1.4f, 0); x < length / 2 - 1; x += 1.7f, i++)
        {
            if (i % 5 == 2 && state != WallState.Breached) Standard(canvas, view.Move(x, -0.5f, WallHigh), camp, i);
            else if (i % 5 is 0 or 3 && state != WallState.Breached) Guard(canvas, view.At(x, 0.1f, WallHigh), view.Scale * 2.3f, camp, i);
            else Arms(canvas, view.Move(x, 0.3f, WallHigh));
        }
        canvas.On(view.Front(-length / 2, WallDeep / 2, WallHigh), () => Carpentry.Teeth(canvas, length, Palette.Light(stone, 0.12f)));
    }

    /// <summary>The cloth of a camp; a town that is nobody's in particular flies old gold.</summary>
    static SKColor Cloth(int camp) => camp == 0 ? Palette.Mix(Pigment.Ochre, Palette.Cinnabar, 0.22f) : Palette.Camp[camp];

    static void Guard(SKCanvas canvas, SKPoint foot, float size, int camp, int number)
    {
        canvas.Save();
        canvas.Translate(foot.X, foot.Y);
        canvas.Scale(size);
        var kind = (number & 1) == 0 ? PuppetKind.Archer : PuppetKind.Spearman;
        Puppet.Draw(canvas, kind, "Idle", Chance.At(number, 1, 12), Cloth(camp), Chance.At(number, 2, 12) > 0.5f);
        canvas.Restore();
    }

    /// <summary>A shield and a spear leaning at the wall.</summary>
    static void Arms(SKCanvas canvas, Oblique view)
    {
        canvas.Line(view.At(0.5f, 0, 0), view.At(0.7f, 0, 2), Palette.Wood, view.Scale * 0.09f);
        canvas.Line(view.At(0.7f, 0, 2), view.At(0.73f, 0, 2.4f), Palette.Paper, view.Scale * 0.14f);
        var shield = view.At(0, 0, 0.6f);
        canvas.Dot(shield.X, shield.Y, view.Scale * 0.5f, Carpentry.Outline);
        canvas.Dot(shield.X, shield.Y, view.Scale * 0.44f, Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.5f));
        canvas.Dot(shield.X, shield.Y, view.Scale * 0.2f, Palette.Gold);
    }

    /// <summary>A tall flag with a flaming edge; no two hang alike in the wind.</summary>
    static void Standard(SKCanvas canvas, Oblique view, int camp, int seed)
    {
        var cloth = Cloth(camp);
        var (u, top, wind) = (view.Scale, view.At(0, 0, 5.6f), 0.35f * (Chance.At(seed, 3, 14) - 0.5f));
        canvas.Line(view.At(0, 0, 0), top, Palette.LacquerDeep, u * 0.2f);
        canvas.Line(view.At(0, 0, 0), top, Palette.Cinnabar, u * 0.1f);
        var edge = new SKPoint[12];
        for (var i = 0; i < edge.Length; i++)
        {
            var t = i / (edge.Length - 1f);
            edge[i] = top + new SKPoint((2.1f + (i & 1) * 0.34f + 0.24f * MathF.Sin(t * 5 + seed)) * u, (0.2f + wind + t * 2.5f) * u);
        }
        using var flag = Brush.Polygon([top + new SKPoint(0, 0.15f * u), top + new SKPoint(u, (0.02f + wind * 0.4f) * u),
            .. edge, top + new SKPoint(u, (2.75f + wind * 0.4f) * u), top + new SKPoint(0, 2.5f * u)]);
        canvas.Line(flag, Carpentry.Outline, u * 0.16f);
        canvas.Wash(flag, top, top + new SKPoint(2.4f * u, 0),
            Palette.Dark(cloth, 0.2f), Palette.Light(cloth, 0.2f), Palette.Dark(cloth, 0.12f), Palette.Light(cloth, 0.1f));
        canvas.Line(flag, Palette.Gold, u * 0.06f);
        Ink.Write(canvas, "守魏蜀吴"[camp].ToString(), top + new SKPoint(1.05f * u, (1.42f + wind * 0.5f) * u), u * 1.35f, Palette.GoldLight);
        canvas.Dot(top.X, top.Y, u * 0.16f, Palette.GoldLight);
    }

    /// <summary>The broken edge: courses of stone torn out like steps.</summary>
    static SKPoint[] Gap(Oblique view, int side)
    {
        const int steps = 12;
        var gap = new List<SKPoint>();
        for (var i = -steps; i < steps; i++)
        {
            var high = 0.5f + MathF.Abs(i + 0.5f) / steps * 5.4f + 0.7f * (Chance.At(i, side + 2, 3) - 0.5f);
            foreach (var edge in new[] { i, i + 1 }) gap.Add(view.At(edge * 3f / steps + side, WallDeep / 2, high));
        }
        return [.. gap];
    }

    /// <summary>The thickness of the torn wall and the stones that fell out of it.</summary>
    static void Breach(SKCanvas canvas, Oblique view, SKPoint[] gap, SKColor stone, int side)
    {
        var back = new SKPoint(0, -WallDeep * view.Scale * MathF.Sin(view.Pitch));
        var core = Palette.Mix(stone, Palette.Wood, 0.45f);
        using var torn = Brush.Polygon([.. gap, .. gap.Reverse().Select(p => p + back)]);
        using var edge = Brush.OpenLine(gap);
        canvas.Wash(torn, gap[gap.Length / 2], gap[0], Palette.Dark(core, 0.5f), core, Palette.Light(core, 0.15f));
        canvas.Line(torn, Carpentry.Outline, view.Scale * 0.06f);
        canvas.Line(edge, Palette.Light(stone, 0.35f), view.Scale * 0.1f);
        Rubble(canvas, view.Move(side, WallDeep / 2), 3.4f);
    }

    /// <summary>Piers that carry the wall, and between them the long banners of its camp.</summary>
    static void Buttresses(SKCanvas canvas, Oblique view, float length, SKColor stone, int camp, WallState state)
    {
        var count = Math.Max(1, (int)(length / 5));
        for (var i = 0; i < count; i++)
        {
            var x = length * ((i + 0.5f) / count - 0.5f);
            Carpentry.Block(canvas, view, x - 0.7f, WallDeep / 2, 0, 1.4f, 0.7f, WallHigh * 0.82f, stone);
            canvas.On(view.Front(x, WallDeep / 2 + 0.7f), () =>
            {
                canvas.Box(-0.7f, -0.5f, 1.4f, 0.5f, Palette.Ink.WithAlpha(60));
                if (state == WallState.Breached) return;
                var cloth = Cloth(camp);
                using var banner = Brush.Polygon(new(-0.42f, -3.4f), new(0.42f, -3.4f), new(0.42f, -1.3f), new(0, -0.9f), new(-0.42f, -1.3f));
                canvas.Wash(banner, new(-0.4f, 0), new(0.4f, 0), Palette.Light(cloth, 0.1f), Palette.Dark(cloth, 0.25f));
                canvas.Line(banner, Palette.Gold, 0.1f);
                canvas.Dot(0, -2.4f, 0.24f, Palette.GoldLight);
            });
        }
    }

    /// <summary>Damp and moss at the foot of the stones, slits to shoot through above.</summary>
    static void Weather(SKCanvas canvas, Oblique view, float length, int seed) => canvas.On(view.Front(-length / 2, WallDeep / 2 + 0.05f), () =>
    {
        for (var i = 0; i < length / 2.2f; i++)
        {
            var x = (i + Chance.At(i, seed + 5, 1)) * 2.2f;
            PlaceBrush.Glow(canvas, new SKPoint(x, -0.2f), 0.7f + Chance.At(i, seed + 5, 2), Palette.Mix(Palette.Jade, Palette.Ink, 0.45f).WithAlpha(120));
            if (i % 3 != 1) continue;
            canvas.Box(x, -WallHigh * 0.76f, 0.22f, 0.9f, Palette.Ink.WithAlpha(210));
            canvas.Box(x + 0.22f, -WallHigh * 0.76f, 0.07f, 0.9f, Palette.Paper.WithAlpha(110));
        }
    });

    /// <summary>Sharpened stakes tied to a beam, against horsemen.</summary>
    public static void PaintBarrier(SKCanvas canvas, Oblique view, float length)
    {
        canvas.Line(view.At(-length / 2, 0.5f), view.At(length / 2, 0.5f), Palette.Ink.WithAlpha(70), view.Scale * 0.5f);
        for (var x = -length / 2; x <= length / 2; x += 0.55f)
            foreach (var (from, to) in new[] { (-0.7f, 0.7f), (0.7f, -0.7f) })
            {
                var (foot, tip) = (view.At(x, from), view.At(x + 0.12f, to, 1.5f));
                canvas.Line(foot, tip, Carpentry.Outline, view.Scale * 0.2f);
                canvas.Line(foot, tip, Palette.Mix(Palette.Wood, Palette.Gold, 0.2f), view.Scale * 0.12f);
            }
        canvas.Line(view.At(-length / 2 - 0.4f, 0, 0.75f), view.At(length / 2 + 0.4f, 0, 0.75f), Carpentry.Outline, view.Scale * 0.3f);
        canvas.Line(view.At(-length / 2 - 0.4f, 0, 0.75f), view.At(length / 2 + 0.4f, 0, 0.75f), Palette.Wood, view.Scale * 0.2f);
    }

    static void WallShadow(SKCanvas canvas, Oblique view, float length)
    {
        using var shade = Brush.Polygon(view.At(-length / 2, WallDeep / 2), view.At(length / 2, WallDeep / 2),
            view.At(length / 2 + 0.8f, WallDeep / 2 + 1.6f), view.At(-length / 2 + 0.8f, WallDeep / 2 + 1.6f));
        canvas.Wash(shade, view.At(0, WallDeep / 2), view.At(0, WallDeep / 2 + 1.6f), Palette.Night.WithAlpha(130), Palette.Night.WithAlpha(0));
    }

    /// <summary>Cracks, soot and arrows on the face of the wall.</summary>
    static void Scars(SKCanvas canvas, Oblique view, float length, int seed) => canvas.On(view.Front(-length / 2, WallDeep / 2 + 0.1f), () =>
    {
        using var cracks = new SKPathBuilder();
        using var arrows = new SKPathBuilder();
        for (var i = 0; i < length / 3.4f; i++)
        {
            var at = new SKPoint((i + Chance.At(i, seed + 9, 1)) * 3.4f, -WallHigh * (1 - 0.3f * Chance.At(i, seed + 9, 2)));
            PlaceBrush.Glow(canvas, at + new SKPoint(0.2f, 0.6f), 1.5f, Palette.Ink.WithAlpha(130));
            using var pit = Splash(0.36f + 0.3f * Chance.At(i, seed + 9, 6), 0.3f, i + seed);
            canvas.Save();
            canvas.Translate(at.X, at.Y + 0.7f);
            canvas.Wash(pit, new(0, -0.6f), new(0, 0.6f), Palette.Mix(Palette.Wood, Palette.Ink, 0.6f), Palette.Mix(Pigment.Earth, Palette.Ink, 0.15f));
            canvas.Restore();
            AddCrack(cracks, at + new SKPoint(0, 1), 7, i + seed * 17);
            AddCrack(cracks, at + new SKPoint(0.3f, 0.9f), 4, i + seed * 31);
            for (var arrow = 0; arrow < 2; arrow++)
            {
                var hit = new SKPoint(length * Chance.At(i, arrow, 4), -WallHigh * (0.2f + 0.7f * Chance.At(i, arrow, 5)));
                arrows.MoveTo(hit);
                arrows.LineTo(hit + new SKPoint(-0.25f, 0.6f));
            }
        }
        using var crackShape = cracks.Detach();
        using var arrowShape = arrows.Detach();
        canvas.Line(crackShape, Palette.Ink.WithAlpha(210), 0.07f);
        canvas.Line(arrowShape, Palette.Wood, 0.07f);
    });

    static void AddCrack(SKPathBuilder cracks, SKPoint at, int length, int seed)
    {
        cracks.MoveTo(at);
        for (var i = 1; i < length; i++)
        {
            at += new SKPoint((Chance.At(i, seed, 3) - 0.5f) * 0.5f, 0.16f + 0.24f * Chance.At(i, seed, 4));
            cracks.LineTo(at);
        }
    }

    static void Rubble(SKCanvas canvas, Oblique view, float half)
    {
        for (var i = 0; i < 26; i++)
        {
            var (x, y) = ((Chance.At(i, 1, 6) * 2 - 1) * half, i / 26f * 2.2f);
            var high = MathF.Max(0, 1 - MathF.Abs(x) / half) * (1 - y / 2.4f) * 1.1f;
            YardProps.Rock(canvas, view.At(x, y, high), view.Scale * (0.6f + 0.9f * Chance.At(i, 2, 6)), i);
        }
    }

    static void CornerTower(SKCanvas canvas, Oblique view, SKColor stone, WallState state, int camp)
    {
        Carpentry.Rampart(canvas, view, 4, 3.4f, WallHigh + 1, stone, false);
        var coat = new RoofCoat(Palette.Mix(Palette.Camp[camp], Palette.Ink, state == WallState.Breached ? 0.5f : 0.15f), Palette.Gold, Palette.Lacquer);
        if (state == WallState.Breached) { YardProps.Smoke(canvas, view.At(0, 0, WallHigh + 2), view.Scale * 1.5f, Palette.Ink.WithAlpha(170)); return; }
        Carpentry.Hall(canvas, view.Move(0, 0, WallHigh + 1), new Hall(3, 2.4f, 1.6f, coat) { Gable = 0, Rise = 1.7f, Bays = 2 });
    }

    static void Gatehouse(SKCanvas canvas, Oblique view, SKColor stone, WallState state, int camp)
    {
        const float high = WallHigh + 1;
        Carpentry.Rampart(canvas, view, 8, 3.6f, high, stone, false);
        canvas.On(view.Front(0, 1.8f), () => Carpentry.Arch(canvas, 2.8f, high * 0.78f, state != WallState.Breached, stone));
        var coat = new RoofCoat(Palette.Mix(Palette.Camp[camp], Palette.Ink, state == WallState.Breached ? 0.4f : 0.1f), Palette.Gold, Palette.Lacquer);
        Carpentry.Tower(canvas, view.Move(0, 0, high), new Hall(6, 2.8f, 1.9f, coat) { Bays = 5 }, state == WallState.Breached ? 1 : 2, 0.84f);
        if (state == WallState.Breached) Fire(canvas, view.Move(1.4f, 1.9f), 1.1f, 0.3f);
        canvas.On(view.Front(0, 1.85f), () =>
        {
            using var board = Brush.Rounded(new SKRect(-1.5f, -high + 0.12f, 1.5f, -high + 1.02f), 0.1f);
            canvas.Fill(board, Palette.Lacquer, Palette.LacquerDeep);
            canvas.Line(board, Palette.Gold, 0.09f);
            Ink.Write(canvas, "雄关", new SKPoint(0, -high + 0.57f), 0.78f, Palette.GoldLight);
        });
        if (state == WallState.Breached) return;
        foreach (var side in new[] { -1, 1 })
        {
            var lantern = view.At(side * 2.4f, 1.95f, high * 0.62f);
            PlaceBrush.Glow(canvas, lantern, view.Scale * 1.3f, Palette.Rarity[5].WithAlpha(120));
            canvas.Line(lantern - new SKPoint(0, view.Scale * 0.9f), lantern, Palette.LacquerDeep, view.Scale * 0.06f);
            canvas.Dot(lantern.X, lantern.Y, view.Scale * 0.46f, Carpentry.Outline);
            canvas.Dot(lantern.X, lantern.Y, view.Scale * 0.4f, Palette.Cinnabar);
            canvas.Dot(lantern.X, lantern.Y, view.Scale * 0.2f, Palette.GoldLight);
        }
    }

    // ---- Things on the field ----

    /// <summary>A column of honour: a dragon winds around the shaft, a cloud crosses it, a beast keeps watch. A broken one lost its upper half.</summary>
    public static void PaintColumn(SKCanvas canvas, Oblique view, float height, bool broken = false, bool shadow = true)
    {
        var stone = Palette.Mix(Pigment.Stone, Palette.Paper, 0.35f);
        var shaft = broken ? height * 0.42f : height;
        if (shadow) Carpentry.CastShadow(canvas, view, 0.9f, 0.9f, shaft + 1);
        Carpentry.Cylinder(canvas, view, 1.25f, 0.3f, Pigment.Stone);
        Carpentry.Cylinder(canvas, view.Move(0, 0, 0.3f), 0.95f, 0.4f, stone);
        var foot = view.Move(0, 0, 0.7f);
        Carpentry.Cylinder(canvas, foot, 0.6f, shaft, stone);
        Dragon(canvas, foot, shaft, stone);
        if (broken)
        {
            for (var i = 0; i < 6; i++)
                YardProps.Rock(canvas, view.At(-1.5f + i * 0.6f, 1.2f + i % 2 * 0.4f), view.Scale * (0.6f + 0.5f * Chance.At(i, 1, 2)), i);
            return;
        }
        canvas.On(foot.Front(0, 0.5f, shaft * 0.84f), () =>
        {
            using var cloud = PlaceBrush.Smooth(
            [
                new(-1.1f, 0.1f), new(-1.3f, -0.25f), new(-0.9f, -0.4f), new(0, -0.24f), new(1.1f, -0.55f),
                new(1.7f, -0.8f), new(1.6f, -0.3f), new(1, 0.05f), new(0, 0.16f),
            ], true);
            canvas.Line(cloud, Carpentry.Outline, 0.12f);
            canvas.Wash(cloud, new(0, -0.6f), new(0, 0.2f), Palette.Light(stone, 0.3f), Pigment.Stone);
        });
        var head = foot.Move(0, 0, shaft);
        Carpentry.Cylinder(canvas, head, 0.85f, 0.3f, stone);
        canvas.On(head.Front(0, 0.2f, 0.3f), () =>
        {
            using var beast = PlaceBrush.Smooth(
            [
                new(-0.5f, 0), new(-0.55f, -0.4f), new(-0.25f, -0.75f), new(-0.35f, -1.2f), new(0, -1.4f),
                new(0.45f, -1.2f), new(0.3f, -0.8f), new(0.5f, -0.4f), new(0.5f, 0),
            ], true);
            canvas.Line(beast, Carpentry.Outline, 0.14f);
            canvas.Wash(beast, new(-0.5f, 0), new(0.5f, 0), Palette.Light(stone, 0.35f), Pigment.Stone);
        });
    }

    /// <summary>Three turns of a carved body; only those in front of the shaft are seen.</summary>
    static void Dragon(SKCanvas canvas, Oblique view, float height, SKColor stone)
    {
        using var coil = new SKPathBuilder();
        for (var turn = 0; turn * 1.7f + 1.2f < height; turn++)
        {
            coil.MoveTo(view.At(-0.58f, 0.1f, turn * 1.7f + 0.3f));
            coil.CubicTo(view.At(-0.3f, 0.7f, turn * 1.7f + 0.2f), view.At(0.3f, 0.7f, turn * 1.7f + 1), view.At(0.58f, 0.1f, turn * 1.7f + 1.25f));
        }
        using var body = coil.Detach();
        canvas.Line(body, Palette.InkSoft, view.Scale * 0.36f);
        canvas.Line(body, Palette.Light(stone, 0.25f), view.Scale * 0.22f);
        using var scales = SKPathEffect.CreateDash([view.Scale * 0.08f, view.Scale * 0.14f], 0);
        using var paint = Brush.Nib(Palette.InkSoft.WithAlpha(150), view.Scale * 0.2f, scales);
        canvas.DrawPath(body, paint);
    }

    /// <summary>The hole a stone leaves, with scorched earth around it.</summary>
    public static void PaintCrater(SKCanvas canvas, Oblique view, float radius, int seed) => canvas.On(view.Ground(0, 0), () =>
    {
        PlaceBrush.Glow(canvas, new(0, 0), radius * 1.9f, Palette.Ink.WithAlpha(170));
        using var rim = Splash(radius, 0.16f, seed);
        using var hole = Splash(radius * 0.72f, 0.12f, seed + 1);
        canvas.Wash(rim, new(0, -radius), new(0, radius), Palette.Mix(Palette.Wood, Palette.Ink, 0.4f), Palette.Mix(Pigment.Earth, Palette.Paper, 0.2f));
        canvas.Wash(hole, new(0, -radius * 0.7f), new(0, radius * 0.7f), Palette.Ink, Palette.Mix(Palette.Wood, Palette.Ink, 0.5f));
        for (var i = 0; i < 9; i++)
        {
            var (sin, cos) = MathF.SinCos(i * 0.7f + seed);
            canvas.Dot(cos * radius * (1 + 0.5f * Chance.At(i, seed, 1)), sin * radius * (1 + 0.5f * Chance.At(i, seed, 1)),
                radius * 0.09f, Palette.Mix(Palette.Wood, Palette.Ink, 0.5f));
        }
    });

    static SKPath Splash(float radius, float rough, int seed)
    {
        Span<SKPoint> rim = stackalloc SKPoint[16];
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / rim.Length);
            var reach = radius * (1 + rough * (Chance.At(i, seed, 2) - 0.5f) * 2);
            rim[i] = new SKPoint(cos * reach, sin * reach);
        }
        return PlaceBrush.Smooth(rim, true);
    }

    /// <summary>A pool of burning oil; time makes the flames dance and repeats after 1.</summary>
    public static void PaintOil(SKCanvas canvas, Oblique view, float radius, float time)
    {
        canvas.On(view.Ground(0, 0), () =>
        {
            using var pool = Splash(radius, 0.1f, 5);
            PlaceBrush.Glow(canvas, new(0, 0), radius * 2.2f, Palette.Rarity[5].WithAlpha(130), SKBlendMode.Plus);
            canvas.Fill(pool, Palette.LacquerDeep.WithAlpha(215));
            PlaceBrush.Glow(canvas, new(0, 0), radius, Palette.Mix(Palette.Cinnabar, Palette.Rarity[5], 0.5f));
        });
        const int count = 13;
        for (var i = 0; i < count; i++)
        {
            var y = ((i + 0.5f) / count * 2 - 1) * radius * 0.8f;
            var x = (i % 3 - 1 + 0.6f * (Chance.At(i, 2, 3) - 0.5f)) * 0.62f * MathF.Sqrt(radius * radius - y * y);
            var middle = 1 - (x * x + y * y) / (radius * radius);
            Fire(canvas, view.Move(x, y), radius * (0.3f + 0.34f * middle), time + i * 0.37f);
        }
        PlaceBrush.Glow(canvas, view.At(0, 0, radius * 0.5f), view.Scale * radius * 1.3f, Palette.Rarity[5].WithAlpha(90), SKBlendMode.Plus);
        YardProps.Smoke(canvas, view.At(0, 0, radius * 1.2f), view.Scale * 0.9f, Palette.Ink.WithAlpha(90));
    }

    /// <summary>Flames and smoke over something that burns, so far to both sides.</summary>
    public static void PaintBlaze(SKCanvas canvas, Oblique view, float reach, int seed)
    {
        YardProps.Smoke(canvas, view.At(0, 0, 2.6f), view.Scale * reach * 0.8f, Palette.Ink.WithAlpha(120));
        PlaceBrush.Glow(canvas, view.At(0, 0, 1), view.Scale * reach * 1.9f, Palette.Rarity[5].WithAlpha(120), SKBlendMode.Plus);
        for (var i = 0; i < 7; i++)
        {
            var foot = view.At(0, 0, 0.3f + 1.1f * Chance.At(seed, i, 73)) + new SKPoint(reach * (i / 3f - 1) * view.Scale, 0);
            Fire(canvas, ViewAt(foot, view.Scale), 0.55f + 0.5f * Chance.At(seed, i, 72), i * 0.37f);
        }
    }

    /// <summary>One tongue of flame: red outside, gold within.</summary>
    static void Fire(SKCanvas canvas, Oblique view, float size, float time)
    {
        var (at, scale) = (view.At(0, 0), size * view.Scale);
        SKColor[] heat = [Palette.Cinnabar.WithAlpha(200), Palette.Rarity[5].WithAlpha(235), Palette.GoldLight];
        for (var layer = 0; layer < heat.Length; layer++)
        {
            var wide = scale * (0.62f - layer * 0.19f);
            var high = scale * (2.3f - layer * 0.62f) * (0.86f + 0.14f * MathF.Sin(MathF.Tau * (time + layer * 0.3f)));
            var sway = scale * 0.3f * MathF.Sin(MathF.Tau * (time + layer * 0.15f));
            using var outline = new SKPathBuilder();
            outline.MoveTo(at.X, at.Y + scale * 0.12f);
            outline.CubicTo(at.X - wide * 1.2f, at.Y, at.X - wide * 1.1f, at.Y - high * 0.36f, at.X - wide * 0.25f + sway * 0.2f, at.Y - high * 0.62f);
            outline.QuadTo(at.X + sway * 0.5f, at.Y - high * 0.8f, at.X + sway, at.Y - high);
            outline.CubicTo(at.X + sway + wide * 0.3f, at.Y - high * 0.66f, at.X + wide * 0.5f, at.Y - high * 0.6f, at.X + wide * 0.72f, at.Y - high * 0.34f);
            outline.CubicTo(at.X + wide * 1.1f, at.Y - high * 0.1f, at.X + wide * 0.7f, at.Y + scale * 0.1f, at.X, at.Y + scale * 0.12f);
            using var flame = outline.Detach();
            canvas.Fill(flame, heat[layer]);
        }
    }

    // ---- Contact sheet ----

    public static void Sheet(string folder) => Ink.Save(Path.Combine(folder, "places-battle.png"), 1280, 1200, Palette.LacquerDeep, canvas =>
    {
        PaintScene(canvas);
        for (var stage = 0; stage < 3; stage++)
        {
            var frame = SKRect.Create(stage * 427, 726, 424, 234);
            canvas.Save();
            canvas.ClipRect(frame);
            PaintGround(canvas, frame, (FieldGround)stage);
            PaintWall(canvas, ViewAt(new SKPoint(frame.MidX, frame.Bottom - 56), 12), 32, (WallState)stage, stage + 1);
            canvas.Restore();
        }
        PaintGround(canvas, SKRect.Create(0, 966, 1280, 234), FieldGround.Earth);
        using var flag = new CampFlag(1);
        for (var i = 0; i < 8; i++) flag.Paint(canvas, ViewAt(new SKPoint(90 + i * 156, 1178), 26), 7.4f, i * MathF.PI / 4, i * 0.13f);
    });

    static void PaintScene(SKCanvas canvas)
    {
        canvas.Save();
        canvas.ClipRect(SKRect.Create(1280, 720));
        PaintGround(canvas, SKRect.Create(1280, 720), FieldGround.Grass);
        PaintWall(canvas, ViewAt(new SKPoint(640, 250), 26), 56, WallState.Cracked, 3);
        PaintCrater(canvas, ViewAt(new SKPoint(590, 500), 24), 1.8f, 2);
        PaintCrater(canvas, ViewAt(new SKPoint(1080, 420), 24), 1.2f, 5);
        PaintColumn(canvas, ViewAt(new SKPoint(400, 400), 22), 5.4f);
        PaintColumn(canvas, ViewAt(new SKPoint(920, 400), 22), 5.4f, broken: true);
        PaintOil(canvas, ViewAt(new SKPoint(760, 450), 24), 2.4f, 0.2f);
        for (var camp = 0; camp < 4; camp++)
        {
            using var flag = new CampFlag(camp);
            flag.Paint(canvas, ViewAt(new SKPoint(150 + camp * 290, 660), 29), 7, 0.2f + camp * 0.1f, camp * 0.23f);
        }
        canvas.Restore();
    }
}
