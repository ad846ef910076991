using SkiaSharp;

namespace Art;

public enum ChapterRegion { Plain, Pass, Heartland, YellowRiver, Bamboo, RedCliffs, Shu, Hanzhong, Flood, Fire, Loess, Dawn }

/// <summary>
/// The ground of a chapter, as if cut from an old painted map: a road joins its stages, and land, water and growth are those of the region.
/// The stages' places are given as the game knows them, from the lower left corner and y up.
/// </summary>
public sealed class ChapterGround
{
    public const float Width = 796, Height = 508;
    const float Left = 38, Foot = 10, Scale = 0.92f, Clearing = 58, Verge = 15, Ford = 60;

    /// <param name="Rocks">How much of the ground mountains take, from 0 to 1; Woods likewise.</param>
    sealed record Look(SKColor Land, SKColor Rich, MountainTint Rock, float Rocks, float Size, TreeKind[] Trees, float Woods)
    {
        public SKPoint[] Water { get; init; } = [];
        public float WaterWidth { get; init; } = 30;
        public SKColor Stream { get; init; } = River;
        public SKColor Air { get; init; } = Palette.GoldLight.WithAlpha(46);
        public (Piece Piece, float X, float Y, float Size)[] Props { get; init; } = [];
        public SKPoint[] Fires { get; init; } = [];
    }

    static readonly SKColor River = Palette.Mix(Palette.Mix(Pigment.Azurite, Palette.Jade, 0.42f), Palette.Paper, 0.16f);
    static readonly SKColor Silt = Palette.Mix(Pigment.Ochre, Palette.Paper, 0.3f);
    static readonly SKColor Meadow = Palette.Mix(Palette.PaperDark, Palette.Mix(Palette.Jade, Palette.Gold, 0.42f), 0.5f);
    static readonly SKColor Lush = Palette.Mix(Palette.PaperDark, Palette.Mix(Palette.Jade, Palette.Gold, 0.2f), 0.68f);
    static readonly SKColor Wheat = Palette.Mix(Palette.PaperDark, Palette.Gold, 0.45f);
    static readonly SKColor Dust = Palette.Mix(Palette.PaperDark, Palette.Wood, 0.2f);
    static readonly SKColor Ash = Palette.Mix(Palette.PaperDark, Palette.Lacquer, 0.3f);
    static readonly SKColor Snow = Palette.Mix(Palette.Paper, Pigment.Azurite, 0.12f);

    static MountainTint Rock(SKColor top, SKColor side, SKColor low) => new(top, side, low, Palette.Ink, Palette.GoldLight);

    static readonly MountainTint Green = Rock(Pigment.Azurite, Pigment.Malachite, Meadow);
    static readonly MountainTint Brown = Rock(Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.2f), Pigment.Ochre, Dust);

    static Look Of(ChapterRegion region) => region switch
    {
        ChapterRegion.Plain => new(Wheat, Meadow, Green, 0.16f, 46, [TreeKind.Broad, TreeKind.Willow], 0.42f)
        {
            Water = [new(-20, 250), new(120, 232), new(250, 268), new(420, 246), new(560, 262), new(820, 214)], WaterWidth = 22,
            Props = [(YardProps.CommandTent(3, Palette.Gold), 270, 330, 8), (YardProps.CommandTent(3, Palette.Gold), 700, 110, 8),
                (YardProps.Watchtower(Palette.Gold), 60, 200, 7)],
        },
        ChapterRegion.Pass => new(Dust, Wheat, Brown, 0.5f, 74, [TreeKind.Pine, TreeKind.Broad], 0.25f)
        {
            Air = Palette.Cinnabar.WithAlpha(34), Fires = [new(470, 250), new(520, 236)],
            Props = [(YardProps.Watchtower(Palette.Camp[3]), 300, 250, 9), (YardProps.CommandTent(3, Palette.Camp[0]), 210, 262, 8)],
        },
        ChapterRegion.Heartland => new(Meadow, Lush, Green, 0.22f, 50, [TreeKind.Broad, TreeKind.Blossom, TreeKind.Willow], 0.5f)
        {
            Water = [new(-20, 150), new(140, 210), new(300, 230), new(420, 300), new(640, 330), new(820, 420)], WaterWidth = 26,
            Props = [(YardProps.CommandTent(3, Palette.Camp[1]), 660, 200, 8), (YardProps.CommandTent(3, Palette.Camp[3]), 90, 370, 8)],
        },
        ChapterRegion.YellowRiver => new(Wheat, Dust, Brown, 0.14f, 44, [TreeKind.Willow, TreeKind.Broad], 0.34f)
        {
            Water = [new(-30, 60), new(150, 40), new(330, 96), new(480, 210), new(640, 190), new(830, 260)], WaterWidth = 64, Stream = Silt,
            Props = [(YardProps.Junk(3), 330, 84, 9), (YardProps.CommandTent(3, Palette.Camp[1]), 280, 400, 8),
                (YardProps.CommandTent(3, Palette.Camp[0]), 720, 330, 8)],
        },
        ChapterRegion.Bamboo => new(Lush, Meadow, Green, 0.3f, 62, [TreeKind.Bamboo, TreeKind.Bamboo, TreeKind.Blossom, TreeKind.Pine], 0.66f)
        {
            Water = [new(250, -20), new(236, 90), new(290, 200), new(250, 300), new(270, 420), new(250, 540)],
            WaterWidth = 18, Air = Palette.Paper.WithAlpha(80),
        },
        ChapterRegion.RedCliffs => new(Meadow, Wheat, Rock(Palette.Cinnabar, Palette.Mix(Palette.Cinnabar, Palette.Wood, 0.5f), Meadow),
            0.3f, 62, [TreeKind.Pine, TreeKind.Broad], 0.4f)
        {
            Water = [new(-40, 330), new(160, 300), new(330, 340), new(470, 250), new(600, 160), new(840, 90)],
            WaterWidth = 118, Air = Palette.Cinnabar.WithAlpha(44),
            Props = [(YardProps.Junk(3), 60, 330, 13), (YardProps.Junk(3), 420, 320, 12), (YardProps.Junk(3), 520, 246, 12), (YardProps.Junk(3), 740, 130, 12)],
            Fires = [new(420, 316), new(524, 240)],
        },
        ChapterRegion.Shu => new(Lush, Meadow, Green, 0.85f, 92, [TreeKind.Pine, TreeKind.Bamboo], 0.45f)
        {
            Water = [new(560, -20), new(500, 60), new(470, 180), new(540, 260), new(480, 380), new(560, 540)],
            WaterWidth = 20, Air = Palette.Paper.WithAlpha(84),
        },
        ChapterRegion.Hanzhong => new(Meadow, Wheat, Rock(Pigment.Slate, Pigment.Malachite, Meadow), 0.6f, 76, [TreeKind.Pine], 0.5f)
        {
            Water = [new(-20, 230), new(160, 250), new(330, 210), new(420, 250), new(620, 230), new(820, 280)], WaterWidth = 30,
            Props = [(YardProps.Watchtower(Palette.Camp[2]), 250, 110, 8), (YardProps.CommandTent(3, Palette.Camp[2]), 720, 120, 8)],
        },
        ChapterRegion.Flood => new(Palette.Mix(Meadow, River, 0.3f), Lush, Green, 0.2f, 52, [TreeKind.Willow, TreeKind.Broad], 0.36f)
        {
            Water = [new(-40, 200), new(150, 250), new(300, 330), new(440, 300), new(600, 240), new(840, 300)],
            WaterWidth = 150, Air = Pigment.Azurite.WithAlpha(44),
            Props = [(YardProps.Junk(3), 200, 290, 11), (YardProps.Junk(3), 470, 260, 11), (YardProps.Junk(3), 740, 300, 11)],
        },
        ChapterRegion.Fire => new(Ash, Meadow, Rock(Palette.Lacquer, Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.25f), Ash),
            0.3f, 58, [TreeKind.Pine, TreeKind.Broad], 0.62f)
        {
            Water = [new(-20, 470), new(200, 440), new(360, 470), new(520, 420), new(640, 470), new(820, 440)],
            WaterWidth = 34, Air = Palette.Rarity[5].WithAlpha(60),
            Props = [(YardProps.CommandTent(3, Palette.Camp[2]), 330, 330, 8),
                (YardProps.CommandTent(3, Palette.Camp[2]), 560, 270, 8), (YardProps.CommandTent(3, Palette.Camp[2]), 120, 250, 8)],
            Fires = [new(340, 318), new(570, 258), new(130, 238), new(650, 150), new(300, 130)],
        },
        ChapterRegion.Loess => new(Dust, Wheat, Brown, 0.5f, 66, [TreeKind.Pine], 0.16f)
        {
            Water = [new(-20, 300), new(180, 250), new(330, 290), new(500, 230), new(660, 250), new(820, 190)], WaterWidth = 20, Stream = Silt,
            Props = [(YardProps.CommandTent(3, Palette.Camp[2]), 520, 350, 8), (YardProps.Catapult, 250, 350, 7)],
        },
        _ => new(Snow, Wheat, Rock(Palette.Paper, Palette.Mix(Pigment.Azurite, Palette.Paper, 0.35f), Snow), 0.4f, 70, [TreeKind.Pine, TreeKind.Blossom], 0.4f)
        {
            Water = [new(250, -20), new(230, 130), new(310, 260), new(280, 380), new(240, 540)], WaterWidth = 26, Air = Palette.Rarity[5].WithAlpha(46),
        },
    };

    readonly Look look;
    readonly int seed;
    readonly SKPoint[] stages, road, water;

    ChapterGround(ChapterRegion region, SKPoint[] places)
    {
        (look, seed) = (Of(region), (int)region * 101 + 7);
        stages = [.. places.Select(static p => new SKPoint(Left + p.X * Scale, Height - Foot - p.Y * Scale))];
        road = PlaceBrush.Bend(stages, 14);
        water = look.Water.Length > 0 ? PlaceBrush.Bend(look.Water, 10) : [];
    }

    public static void Paint(SKCanvas canvas, SKRect area, ChapterRegion region, SKPoint[] places)
    {
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / Width, area.Height / Height);
        canvas.ClipRect(SKRect.Create(Width, Height));
        new ChapterGround(region, places).Paint(canvas);
        canvas.Restore();
    }

    void Paint(SKCanvas canvas)
    {
        var all = SKRect.Create(Width, Height);
        new WashGround(new SKSize(Width, Height), 22, LandAt).Paint(canvas, all);
        if (water.Length > 0) PaintWater(canvas);
        if (look.WaterWidth > Ford) foreach (var stage in stages) PaintIsland(canvas, stage + new SKPoint(0, 22));
        PaintRoad(canvas);
        foreach (var stage in stages) PlaceBrush.Glow(canvas, stage + new SKPoint(0, 20), 74, Palette.Mix(look.Land, Palette.Paper, 0.55f).WithAlpha(190));
        foreach (var (_, paint) in Growth().OrderBy(static thing => thing.Foot)) paint(canvas);
        foreach (var fire in look.Fires) Burn(canvas, fire);
        using var air = Brush.Plain(all);
        canvas.Wash(air, new(0, 0), new(0, Height), look.Air, look.Air.WithAlpha((byte)(look.Air.Alpha / 3)));
        Landscape.Vignette(canvas, all);
        canvas.Line(air, Palette.Mix(Palette.Wood, Palette.Ink, 0.3f), 7);
        canvas.Line(air, Palette.Gold, 2.4f);
    }

    SKColor LandAt(float x, float y)
    {
        var cloud = Chance.Cloud(x / 210, y / 170, seed);
        var colour = Palette.Mix(look.Land, look.Rich, Math.Clamp((cloud - 0.36f) * 3.2f, 0, 1));
        return cloud > 0.5f ? Palette.Mix(colour, Palette.Paper, (cloud - 0.5f) * 0.9f) : Palette.Mix(colour, Palette.Wood, (0.5f - cloud) * 0.7f);
    }

    // ---- water and road ---------------------------------------------------------------------------------------

    void PaintWater(SKCanvas canvas)
    {
        using var shape = Banks();
        var shallow = Palette.Mix(look.Stream, Palette.Paper, 0.4f);
        canvas.Line(shape, Palette.Mix(Pigment.Ochre, Palette.Wood, 0.3f).WithAlpha(70), 16);
        canvas.Line(shape, Palette.Mix(Palette.Ink, Pigment.Azurite, 0.3f).WithAlpha(200), 3.4f);
        canvas.Fill(shape, shallow);
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        using var middle = PlaceBrush.Smooth(water, false);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, look.WaterWidth * 0.16f);
        using var deep = Brush.Pen(look.WaterWidth * 0.62f);
        (deep.Color, deep.MaskFilter) = (look.Stream, soft);
        canvas.DrawPath(middle, deep);
        using var ripples = new SKPathBuilder();
        for (var i = 0; i < 90; i++)
        {
            var at = water[(int)(Chance.At(i, 1, seed) * water.Length)]
                + new SKPoint(60 * (Chance.At(i, 2, seed) - 0.5f), look.WaterWidth * (Chance.At(i, 3, seed) - 0.5f));
            var reach = 7 + 14 * Chance.At(i, 4, seed);
            ripples.MoveTo(at);
            ripples.QuadTo(at + new SKPoint(reach / 2, -3), at + new SKPoint(reach, 0));
        }
        using var lines = ripples.Detach();
        canvas.Line(lines, Palette.Paper.WithAlpha(120), 1.3f);
        canvas.Restore();
    }

    SKPath Banks()
    {
        var bank = new SKPoint[water.Length * 2];
        for (var i = 0; i < water.Length; i++)
        {
            var along = water[Math.Min(i + 1, water.Length - 1)] - water[Math.Max(i - 1, 0)];
            var half = look.WaterWidth * (0.4f + 0.24f * Chance.Smooth(i / 3f, 1, seed)) / MathF.Max(0.01f, along.Length);
            (bank[i], bank[^(i + 1)]) = (water[i] + new SKPoint(-along.Y * half, along.X * half), water[i] - new SKPoint(-along.Y * half, along.X * half));
        }
        return PlaceBrush.Smooth(bank, true);
    }

    /// <summary>Dry ground for a stage in the middle of the water.</summary>
    void PaintIsland(SKCanvas canvas, SKPoint at)
    {
        if (Nearest(water, at) > look.WaterWidth * 0.6f) return;
        Span<SKPoint> rim = stackalloc SKPoint[12];
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / rim.Length);
            var reach = 0.85f + 0.3f * Chance.At(i, (int)at.X, seed);
            rim[i] = at + new SKPoint(cos * reach * 74, sin * reach * 36);
        }
        using var island = PlaceBrush.Smooth(rim, true);
        canvas.Line(island, Palette.Paper.WithAlpha(90), 12);
        canvas.Line(island, Palette.Mix(Palette.Ink, Pigment.Azurite, 0.3f).WithAlpha(200), 3.4f);
        canvas.Fill(island, Palette.Light(look.Land, 0.1f), Palette.Dark(look.Land, 0.08f));
    }

    void PaintRoad(SKCanvas canvas)
    {
        using var way = PlaceBrush.Smooth(road, false);
        canvas.Save();
        if (look.WaterWidth > Ford)
        {
            using var banks = Banks();
            canvas.ClipPath(banks, SKClipOperation.Difference, true); // boats take over there
        }
        canvas.Line(way, Palette.Mix(Palette.Wood, Palette.Ink, 0.3f).WithAlpha(60), 17);
        canvas.Line(way, Palette.Mix(Palette.Wood, Palette.Ink, 0.2f).WithAlpha(190), 11);
        canvas.Line(way, Palette.Mix(Palette.Paper, Palette.Gold, 0.3f), 7.4f);
        canvas.Restore();
        using var dashes = SKPathEffect.CreateDash([10, 9], 0);
        canvas.Line(way, Palette.Cinnabar.WithAlpha(200), 2.4f, dashes);
    }

    // ---- what stands on the land ------------------------------------------------------------------------------

    static float Nearest(SKPoint[] points, SKPoint at) => points.Length == 0 ? float.MaxValue : points.Min(p => SKPoint.Distance(p, at));

    /// <summary>Nothing covers a stage, the road, water or a camp.</summary>
    bool IsFree(SKPoint foot, float half, float height)
    {
        if (stages.Any(stage => MathF.Abs(stage.X - foot.X) < Clearing + half && foot.Y > stage.Y - 46 && foot.Y - height < stage.Y + 66)) return false;
        if (look.Props.Any(prop => MathF.Abs(prop.X - foot.X) < 26 + half && foot.Y > prop.Y - 34 && foot.Y - height < prop.Y + 8)) return false;
        foreach (var (across, up) in s_body)
        {
            var at = foot + new SKPoint(across * half, -up * height);
            if (Nearest(road, at) < Verge || Nearest(water, at) < look.WaterWidth * 0.6f) return false;
        }
        return true;
    }

    static readonly (float Across, float Up)[] s_body = [(-1, 0), (0, 0), (1, 0), (-0.6f, 0.4f), (0, 0.4f), (0.6f, 0.4f), (0, 0.8f)];

    IEnumerable<(float Foot, Action<SKCanvas> Paint)> Growth()
    {
        foreach (var (piece, x, y, size) in look.Props)
            yield return (y, canvas => piece(canvas, new Oblique(new SKPoint(x, y), size, Buildings.Yaw, Buildings.Pitch)));
        List<(SKPoint Foot, float Half)> peaks = [];
        for (var i = 0; i < 420; i++)
        {
            var foot = new SKPoint(Chance.At(i, 11, seed) * (Width + 60) - 30, 40 + Chance.At(i, 12, seed) * (Height + 10));
            var size = look.Size * (0.55f + 0.75f * Chance.At(i, 13, seed));
            if (Chance.Cloud(foot.X / 150, foot.Y / 150, seed + 5) > 0.32f + look.Rocks * 0.42f || !IsFree(foot, size * 0.85f, size * 1.2f)) continue;
            if (peaks.Exists(peak => MathF.Abs(peak.Foot.X - foot.X) < (peak.Half + size * 0.5f) * 0.62f && MathF.Abs(peak.Foot.Y - foot.Y) < 26)) continue;
            peaks.Add((foot, size * 0.5f));
            var number = seed + i;
            yield return (foot.Y, canvas => MountainBrush.Peak(canvas, foot, size * 1.6f, size * 1.25f, number, look.Rock, size > 50 ? 5 : 3));
        }
        for (var row = 0; row < 22; row++)
            for (var column = 0; column < 34; column++)
            {
                var foot = new SKPoint((column + Chance.At(column, row, seed + 1)) * 24, 24 + (row + Chance.At(column, row, seed + 2)) * 23);
                var height = 20 + 12 * Chance.At(column, row, seed + 3);
                if (Chance.Cloud(foot.X / 110, foot.Y / 110, seed + 9) < 0.72f - look.Woods * 0.4f || !IsFree(foot, 8, height)) continue;
                if (peaks.Exists(peak => MathF.Abs(peak.Foot.X - foot.X) < peak.Half
                    && foot.Y < peak.Foot.Y + 2 && foot.Y > peak.Foot.Y - peak.Half * 2)) continue;
                var (kind, number) = (look.Trees[(int)(Chance.At(column, row, seed + 4) * look.Trees.Length)], seed + row * 41 + column);
                yield return (foot.Y, canvas => Grove.Tree(canvas, foot, height, kind, number));
            }
    }

    static void Burn(SKCanvas canvas, SKPoint at)
    {
        YardProps.Smoke(canvas, at, 26, Palette.Ink.WithAlpha(130));
        PlaceBrush.Glow(canvas, at, 34, Palette.Rarity[5].WithAlpha(220));
        PlaceBrush.Glow(canvas, at, 14, Palette.GoldLight.WithAlpha(230));
    }
}
