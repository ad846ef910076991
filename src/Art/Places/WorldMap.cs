using SkiaSharp;

namespace Art;

/// <summary>
/// The old painted map of the realm, 3620 by 2972 units. Everything that does not change is laid out once;
/// any part can then be painted alone and meets its neighbours without a seam.
/// </summary>
public sealed class WorldMap
{
    public const float Width = 3620, Height = 2972;

    readonly IReadOnlyList<Town> towns;
    readonly SKPath sea, openWater, borders, roads;
    readonly List<(SKPath Shape, SKRect Bounds)> rivers = [];
    readonly List<Feature> features = [];
    readonly bool[] taken = new bool[TakenColumns * (int)(Height / TakenCell + 1)];
    const float TakenCell = 20;
    const int TakenColumns = (int)(Width / TakenCell) + 1;

    readonly record struct Feature(SKPoint Foot, float Size, FeatureKind Kind, int Seed);
    enum FeatureKind { Peak, Hill, Pine, Broad, Dune, Wave, Grass, Ship, Crops, Hamlet, Herd, Tents }

    readonly IReadOnlyList<(int From, int To)>? ways;

    /// <summary>Without given ways between the towns (by their places in the list) the nearest ones are joined.</summary>
    public WorldMap(IReadOnlyList<Town> towns, IReadOnlyList<(int From, int To)>? ways = null)
    {
        this.towns = towns;
        this.ways = ways;
        sea = SeaShape();
        foreach (var lake in Realm.Lakes) sea = Join(sea, Blob(Realm.At(lake.Longitude, lake.Latitude), lake.Size));
        openWater = Shrink(sea, 15);
        foreach (var river in Realm.Rivers) AddRiver(river);
        borders = BorderLines();
        roads = RoadLines();
        foreach (var town in towns) Take(new SKPoint(town.X, town.Y), 105 - town.Class * 12);
        PlaceFeatures();
    }

    /// <summary>Paints the land and the towns that lie inside an area; the canvas is in map units.</summary>
    public void Paint(SKCanvas canvas, SKRect area)
    {
        PaintLand(canvas, area);
        canvas.Save();
        canvas.ClipRect(area);
        foreach (var town in towns.OrderBy(town => town.Y))
            if (SKRect.Create(town.X - 140, town.Y - 190, 280, 270).IntersectsWith(area)) TownIcon.Paint(canvas, town);
        canvas.Restore();
    }

    /// <summary>Paints the land alone, for tiles that are kept while towns change hands.</summary>
    public void PaintLand(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.ClipRect(area);
        Land.Value.Paint(canvas, area);
        PaintSea(canvas, area);
        PaintRivers(canvas, area);
        PaintBorders(canvas);
        PaintRoads(canvas);
        foreach (var feature in features)
            if (SKRect.Create(feature.Foot.X - feature.Size, feature.Foot.Y - feature.Size * 1.6f, feature.Size * 2, feature.Size * 2).IntersectsWith(area))
                PaintFeature(canvas, feature);
        PaintNames(canvas, area);
        PaintTitle(canvas, area);
        canvas.Restore();
    }

    // ---- Land and water ----

    static readonly Lazy<WashGround> Land = new(() => new WashGround(new SKSize(Width, Height), 36, LandColour));

    static readonly SKColor[] ProvinceTints = [Palette.Rarity[5], Palette.Jade, Palette.Gold, Palette.Cinnabar, Pigment.Azurite];

    static SKColor LandColour(float x, float y)
    {
        var cloud = Chance.Cloud(x / 420, y / 340, 3);
        var north = 1 - y / Height;
        var west = 1 - x / Width;
        var green = Palette.Mix(Palette.PaperDark, Palette.Mix(Palette.Jade, Palette.Gold, 0.45f), 0.42f);
        var dry = Palette.Mix(Palette.PaperDark, Palette.Gold, 0.22f);
        var dryness = Math.Clamp((north * 0.9f + west * 0.5f - 0.62f) * 1.6f + (cloud - 0.5f) * 1.4f, 0, 1);
        var colour = Palette.Mix(Palette.Mix(green, dry, dryness), ProvinceTints[NearestSeat(Wind(new SKPoint(x, y))) % ProvinceTints.Length], 0.17f);
        colour = cloud > 0.5f ? Palette.Mix(colour, Palette.Paper, (cloud - 0.5f) * 1.1f) : Palette.Mix(colour, Palette.Wood, (0.5f - cloud) * 0.7f);
        var rim = MathF.Min(MathF.Min(x, Width - x), MathF.Min(y, Height - y));
        return Palette.Mix(colour, Palette.Wood, Math.Clamp(1 - rim / 190, 0, 1) * 0.5f);
    }

    static readonly SKColor Deep = Palette.Mix(Pigment.Azurite, Palette.Jade, 0.32f);
    static readonly SKColor Shallow = Palette.Mix(Palette.Mix(Pigment.Azurite, Palette.Jade, 0.5f), Palette.Paper, 0.3f);

    void PaintSea(SKCanvas canvas, SKRect area)
    {
        canvas.Line(sea, Palette.Mix(Pigment.Ochre, Palette.Wood, 0.3f).WithAlpha(60), 34);
        canvas.Line(sea, Palette.Mix(Pigment.Ochre, Palette.Wood, 0.3f).WithAlpha(80), 16);
        canvas.Wash(sea, new(Width * 0.72f, 0), new(Width, Height * 0.25f), Palette.Mix(Shallow, Deep, 0.55f), Deep);
        canvas.Save();
        canvas.ClipPath(sea, antialias: true);
        canvas.Line(sea, Shallow.WithAlpha(90), 120);
        canvas.Line(sea, Shallow.WithAlpha(130), 64);
        canvas.Line(sea, Palette.Paper.WithAlpha(90), 22);
        PlaceBrush.Grain(canvas, area, 1.5f);
        canvas.Restore();
        canvas.Line(sea, Palette.Mix(Palette.Ink, Pigment.Azurite, 0.3f), 3.2f);
    }

    /// <summary>Rivers cross the line of the shore and are lost in the open water, as those of ink are.</summary>
    void PaintRivers(SKCanvas canvas, SKRect area)
    {
        canvas.SaveLayer(area, null);
        foreach (var (shape, bounds) in rivers)
            if (bounds.IntersectsWith(area)) PaintRiver(canvas, shape);
        using var soft = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 7);
        using var lost = new SKPaint { BlendMode = SKBlendMode.DstOut, MaskFilter = soft, IsAntialias = true };
        canvas.DrawPath(openWater, lost);
        canvas.Restore();
    }

    static void PaintRiver(SKCanvas canvas, SKPath shape)
    {
        canvas.Line(shape, Palette.Mix(Pigment.Ochre, Palette.Wood, 0.3f).WithAlpha(70), 14);
        canvas.Line(shape, Palette.Mix(Palette.Ink, Pigment.Azurite, 0.3f), 4);
        canvas.Fill(shape, Palette.Mix(Shallow, Deep, 0.45f));
        canvas.Line(shape, Palette.Paper.WithAlpha(70), 1);
    }

    void PaintBorders(SKCanvas canvas)
    {
        canvas.Save();
        canvas.ClipPath(sea, SKClipOperation.Difference, true);
        using var dashes = SKPathEffect.CreateDash([16, 9, 3, 9], 0);
        canvas.Line(borders, Palette.Cinnabar.WithAlpha(36), 16);
        canvas.Line(borders, Palette.Mix(Palette.Cinnabar, Palette.Ink, 0.3f).WithAlpha(140), 3, dashes);
        canvas.Restore();
    }

    void PaintRoads(SKCanvas canvas)
    {
        canvas.Line(roads, Palette.Mix(Palette.Wood, Palette.Ink, 0.3f).WithAlpha(150), 9);
        canvas.Line(roads, Palette.Mix(Palette.Paper, Palette.Gold, 0.35f), 5.4f);
    }

    static void PaintNames(SKCanvas canvas, SKRect area)
    {
        using var font = new SKFont(Ink.Title, 118) { Edging = SKFontEdging.Antialias };
        using var thin = new SKPaint { Color = Palette.Mix(Palette.Wood, Palette.Ink, 0.3f).WithAlpha(58), IsAntialias = true };
        for (var province = 0; province < Seats.Length; province++)
        {
            var (name, at) = (Realm.Provinces[province].Name, Seats[province]);
            if (!SKRect.Create(at.X - 260, at.Y - 130, 520, 260).IntersectsWith(area)) continue;
            for (var i = 0; i < name.Length; i++)
                canvas.DrawText(name[i].ToString(), at.X + (i - (name.Length - 1) / 2f) * 210, at.Y + 42, SKTextAlign.Center, font, thin);
        }
    }

    /// <summary>The title slip of the map, pasted on the open sea.</summary>
    static void PaintTitle(SKCanvas canvas, SKRect area)
    {
        var slip = SKRect.Create(Width - 330, Height - 790, 170, 610);
        if (!slip.IntersectsWith(area)) return;
        using var outline = new SKPathBuilder();
        outline.AddRect(slip);
        using var paper = outline.Detach();
        Ink.Shadow(canvas, paper, 5, 7, 9);
        canvas.Wash(paper, new(slip.Left, 0), new(slip.Right, 0), Palette.Paper, Palette.PaperDark);
        canvas.Save();
        canvas.ClipRect(slip);
        PlaceBrush.Grain(canvas, slip, 1.5f);
        canvas.Restore();
        canvas.Line(paper, Palette.Wood, 5);
        using var border = Brush.Polygon(new(slip.Left + 13, slip.Top + 13), new(slip.Right - 13, slip.Top + 13),
            new(slip.Right - 13, slip.Bottom - 13), new(slip.Left + 13, slip.Bottom - 13));
        canvas.Line(border, Palette.Cinnabar, 2.4f);
        const string title = "天下輿圖";
        for (var i = 0; i < title.Length; i++) Ink.Write(canvas, title[i].ToString(), new SKPoint(slip.MidX, slip.Top + 84 + i * 114), 104, Palette.Ink);
        canvas.Box(slip.MidX - 34, slip.Bottom - 98, 68, 68, Palette.Cinnabar);
        Ink.Write(canvas, "漢", new SKPoint(slip.MidX, slip.Bottom - 64), 54, Palette.Paper);
    }

    // ---- Shapes laid out once ----

    static SKPath SeaShape()
    {
        var shore = Roughen(Realm.Coast.Select(p => Realm.At(p.Longitude, p.Latitude)).ToArray(), 4, 0.16f, 7);
        return Brush.Polygon([.. shore, new(Width * 0.3f, Height + 200), new(Width + 300, Height + 200), new(Width + 300, shore[0].Y)]);
    }

    static SKPath Shrink(SKPath shape, float by)
    {
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = by * 2, StrokeJoin = SKStrokeJoin.Round };
        using var rim = pen.GetFillPath(shape)!;
        return shape.Op(rim, SKPathOp.Difference) ?? new SKPath();
    }

    static SKPath Join(SKPath a, SKPath b)
    {
        using (a) using (b) return a.Op(b, SKPathOp.Union) ?? new SKPath();
    }

    static SKPath Blob(SKPoint centre, float size)
    {
        Span<SKPoint> rim = stackalloc SKPoint[14];
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / rim.Length);
            var reach = size * (0.7f + 0.6f * Chance.At(i, (int)centre.X, 4));
            rim[i] = centre + new SKPoint(cos * reach, sin * reach * 0.7f);
        }
        return PlaceBrush.Smooth(rim, true);
    }

    /// <summary>Breaks a line into smaller and smaller bends.</summary>
    static SKPoint[] Roughen(SKPoint[] line, int rounds, float bend, int seed)
    {
        for (var round = 0; round < rounds; round++)
        {
            var finer = new List<SKPoint>();
            for (var i = 0; i + 1 < line.Length; i++)
            {
                var (a, b) = (line[i], line[i + 1]);
                var push = (Chance.At(i, round, seed) - 0.5f) * 2 * bend;
                finer.Add(a);
                finer.Add(new SKPoint((a.X + b.X) / 2 - (b.Y - a.Y) * push, (a.Y + b.Y) / 2 + (b.X - a.X) * push));
            }
            finer.Add(line[^1]);
            line = [.. finer];
        }
        return line;
    }

    void AddRiver(Realm.River river)
    {
        var course = Roughen(river.Course.Select(p => Realm.At(p.Longitude, p.Latitude)).ToArray(), 3, 0.13f, river.Course.Length);
        var bank = new SKPoint[course.Length * 2];
        for (var i = 0; i < course.Length; i++)
        {
            var along = course[Math.Min(i + 1, course.Length - 1)] - course[Math.Max(i - 1, 0)];
            var half = river.Width / 2 * (0.3f + 0.7f * i / course.Length) / MathF.Max(0.01f, along.Length);
            (bank[i], bank[^(i + 1)]) = (course[i] + new SKPoint(-along.Y * half, along.X * half), course[i] - new SKPoint(-along.Y * half, along.X * half));
            Take(course[i], 22);
        }
        var shape = PlaceBrush.Smooth(bank, true);
        var bounds = shape.Bounds;
        bounds.Inflate(12, 12);
        rivers.Add((shape, bounds));
    }

    // ---- Provinces ----

    static readonly SKPoint[] Seats = [.. Realm.Provinces.Select(province => Realm.At(province.Longitude, province.Latitude))];

    /// <summary>A point moved a little, so that borders wind like real ones.</summary>
    static SKPoint Wind(SKPoint p) =>
        p + new SKPoint((Chance.Cloud(p.X / 260, p.Y / 260, 51, 2) - 0.5f) * 260, (Chance.Cloud(p.X / 260, p.Y / 260, 61, 2) - 0.5f) * 260);

    static int NearestSeat(SKPoint p)
    {
        var nearest = 0;
        for (var i = 1; i < Seats.Length; i++)
            if (SKPoint.DistanceSquared(p, Seats[i]) < SKPoint.DistanceSquared(p, Seats[nearest])) nearest = i;
        return nearest;
    }

    /// <summary>Lines where the nearest seat of a province changes.</summary>
    static SKPath BorderLines()
    {
        const float cell = 30;
        var (columns, rows) = ((int)(Width / cell) + 3, (int)(Height / cell) + 3);
        var corners = new (SKPoint At, SKPoint Wound, int Seat)[columns, rows];
        for (var y = 0; y < rows; y++)
            for (var x = 0; x < columns; x++)
            {
                var at = new SKPoint((x - 1) * cell, (y - 1) * cell);
                corners[x, y] = (at, Wind(at), NearestSeat(Wind(at)));
            }
        using var outline = new SKPathBuilder();
        for (var y = 0; y + 1 < rows; y++)
            for (var x = 0; x + 1 < columns; x++) AddBorder(outline, [corners[x, y], corners[x + 1, y], corners[x + 1, y + 1], corners[x, y + 1]]);
        return outline.Detach();
    }

    /// <summary>Joins the points where the border crosses the sides of one cell.</summary>
    static void AddBorder(SKPathBuilder outline, ReadOnlySpan<(SKPoint At, SKPoint Wound, int Seat)> cell)
    {
        var begun = false;
        for (var i = 0; i < 4; i++)
        {
            var (a, b) = (cell[i], cell[(i + 1) % 4]);
            if (a.Seat == b.Seat) continue;
            var gapA = SKPoint.Distance(a.Wound, Seats[b.Seat]) - SKPoint.Distance(a.Wound, Seats[a.Seat]);
            var gapB = SKPoint.Distance(b.Wound, Seats[a.Seat]) - SKPoint.Distance(b.Wound, Seats[b.Seat]);
            var t = gapA / MathF.Max(0.01f, gapA + gapB);
            var crossing = new SKPoint(a.At.X + (b.At.X - a.At.X) * t, a.At.Y + (b.At.Y - a.At.Y) * t);
            if (begun) outline.LineTo(crossing); else outline.MoveTo(crossing);
            begun = true;
        }
    }

    SKPath RoadLines()
    {
        using var outline = new SKPathBuilder();
        foreach (var (a, b) in ways ?? NearestWays())
        {
            var line = Roughen([new(towns[a].X, towns[a].Y), new(towns[b].X, towns[b].Y)], 4, 0.14f, a * 31 + b);
            if (ways == null && line.Count(p => sea.Contains(p.X, p.Y)) > line.Length / 5) continue;
            PlaceBrush.AddSmooth(outline, line, false);
            foreach (var p in line) Take(p, 20);
        }
        return outline.Detach();
    }

    /// <summary>Joins towns that have no other town between them.</summary>
    IEnumerable<(int From, int To)> NearestWays() =>
        from a in Enumerable.Range(0, towns.Count)
        from b in Enumerable.Range(a + 1, towns.Count - a - 1)
        let length = Distance(towns[a], towns[b])
        where !towns.Any(c => MathF.Max(Distance(towns[a], c), Distance(towns[b], c)) < length * 0.98f)
        select (a, b);

    static float Distance(Town a, Town b) => SKPoint.Distance(new(a.X, a.Y), new(b.X, b.Y));

    // ---- Mountains, woods and waves ----

    void Take(SKPoint centre, float radius)
    {
        for (var y = centre.Y - radius; y <= centre.Y + radius; y += TakenCell / 2)
            for (var x = centre.X - radius; x <= centre.X + radius; x += TakenCell / 2)
                if (x >= 0 && y >= 0 && x < Width && y < Height && SKPoint.Distance(centre, new(x, y)) <= radius)
                    taken[(int)(y / TakenCell) * TakenColumns + (int)(x / TakenCell)] = true;
    }

    bool IsFree(SKPoint foot, float half)
    {
        for (var x = foot.X - half; x <= foot.X + half; x += TakenCell)
            for (var y = foot.Y - half * 0.9f; y <= foot.Y; y += TakenCell)
                if (x >= 0 && y >= 0 && x < Width && y < Height && taken[(int)(y / TakenCell) * TakenColumns + (int)(x / TakenCell)]) return false;
        return true;
    }

    void PlaceFeatures()
    {
        foreach (var chain in Realm.Chains)
            for (var i = 0; i + 1 < chain.Course.Length; i++)
            {
                var (from, to) = (chain.Course[i], chain.Course[i + 1]);
                PlaceChain(chain, Realm.At(from.Longitude, from.Latitude), Realm.At(to.Longitude, to.Latitude), i);
            }
        for (var row = 0; row * 34 < Height; row++)
            for (var column = 0; column * 38 < Width; column++)
                PlaceGrowth(new SKPoint((column + Chance.At(column, row, 1)) * 38, (row + Chance.At(column, row, 2)) * 34), column, row);
        features.Sort((a, b) => a.Foot.Y.CompareTo(b.Foot.Y));
    }

    void PlaceChain(Realm.Chain chain, SKPoint from, SKPoint to, int part)
    {
        var count = (int)(SKPoint.Distance(from, to) / 30) + 1;
        for (var i = 0; i < count; i++)
            for (var row = 0; row < chain.Rows; row++)
            {
                var (t, seed) = ((i + Chance.At(i, row, part)) / count, part * 997 + i * 13 + row + (int)from.X);
                var size = chain.Size * (0.6f + 0.7f * Chance.At(seed, 1, 9));
                var x = from.X + (to.X - from.X) * t + (Chance.At(seed, 2, 9) - 0.5f) * 60;
                var y = from.Y + (to.Y - from.Y) * t + (row - chain.Rows / 2f) * 34 + (Chance.At(seed, 3, 9) - 0.5f) * 26;
                var foot = new SKPoint(x, y);
                if (!IsFree(foot, size * 0.4f) || sea.Contains(foot.X, foot.Y)) continue;
                features.Add(new Feature(foot, size, size > 44 ? FeatureKind.Peak : FeatureKind.Hill, seed));
                Take(foot - new SKPoint(0, size * 0.2f), 10);
            }
    }

    void PlaceGrowth(SKPoint at, int column, int row)
    {
        var seed = column * 131 + row;
        if (sea.Contains(at.X, at.Y))
        {
            var (chance, open) = (Chance.At(column, row, 3), sea.Contains(at.X - 60, at.Y) && sea.Contains(at.X, at.Y - 60));
            if (open && chance < 0.14f) features.Add(new Feature(at, 26, FeatureKind.Wave, seed));
            else if (open && chance > 0.988f && at.X < Width - 420) features.Add(new Feature(at, 70, FeatureKind.Ship, seed));
            return;
        }
        if (!IsFree(at, 12)) return;
        var wood = Chance.Cloud(at.X / 190, at.Y / 190, 71) + (at.Y / Height - 0.5f) * 0.22f;
        var steppe = at.Y < Height * 0.3f && at.X < Width * 0.5f;
        var pick = Chance.At(column, row, 6);
        if (wood > 0.6f && !steppe) PlaceTrees(at, seed, wood);
        else if (steppe && pick > 0.982f && IsFree(at, 44) && !sea.Contains(at.X - 40, at.Y) && !sea.Contains(at.X + 40, at.Y))
            Settle(at, pick > 0.99f ? FeatureKind.Tents : FeatureKind.Herd, seed);
        else if (steppe && pick < 0.2f) features.Add(new Feature(at, 14 + 34 * MathF.Pow(Chance.At(column, row, 7), 3), FeatureKind.Dune, seed));
        else if (!steppe && pick > 0.9f && wood < 0.56f && IsFree(at + new SKPoint(0, 14), 40) && IsNearTown(at))
            Settle(at, pick > 0.985f ? FeatureKind.Hamlet : FeatureKind.Crops, seed);
        else if (pick < 0.12f) features.Add(new Feature(at, 20, FeatureKind.Grass, seed));
    }

    /// <summary>Trees stand in groves, the closer the deeper in the wood.</summary>
    void PlaceTrees(SKPoint at, int seed, float wood)
    {
        for (var i = 0; i < (wood > 0.64f ? 3 : 2); i++)
        {
            var foot = at + new SKPoint(i == 0 ? 0 : 40 * (Chance.At(seed, i, 72) - 0.5f), i == 0 ? 0 : 26 * (Chance.At(seed, i, 73) - 0.5f));
            var kind = Chance.Cloud(foot.X / 130, foot.Y / 130, 74, 1) + 0.3f * (Chance.At(seed, i, 75) - 0.5f) < 0.5f ? FeatureKind.Pine : FeatureKind.Broad;
            features.Add(new Feature(foot, 20 + 14 * Chance.At(seed, i, 76), kind, seed + i * 7));
        }
    }

    void Settle(SKPoint at, FeatureKind kind, int seed)
    {
        features.Add(new Feature(at, 44, kind, seed));
        Take(at, 34);
    }

    bool IsNearTown(SKPoint at) => towns.Any(town => SKPoint.Distance(at, new SKPoint(town.X, town.Y)) < 230);

    static readonly MountainTint MapTint = MountainTint.Map with { Low = Palette.Mix(Palette.PaperDark, Palette.Mix(Palette.Jade, Palette.Gold, 0.5f), 0.34f) };

    static void PaintFeature(SKCanvas canvas, Feature feature)
    {
        var (foot, size) = (feature.Foot, feature.Size);
        if (feature.Kind is FeatureKind.Pine or FeatureKind.Broad)
            PlaceBrush.Glow(canvas, foot + new SKPoint(3, -2), size * 0.75f, Palette.Mix(Palette.Jade, Palette.Ink, 0.55f).WithAlpha(90));
        switch (feature.Kind)
        {
            case FeatureKind.Peak: MountainBrush.Peak(canvas, foot, size * 1.7f, size * 1.45f, feature.Seed, MapTint); break;
            case FeatureKind.Hill: MountainBrush.Peak(canvas, foot, size * 1.9f, size * 1.05f, feature.Seed, MapTint, 3); break;
            case FeatureKind.Crops: PaintCrops(canvas, feature); break;
            case FeatureKind.Hamlet:
                foreach (var (x, y) in new[] { (-1.6f, -2f), (2.6f, 0.4f), (-2f, 3f) })
                    Carpentry.Hall(canvas, new Oblique(foot, 5.4f, Buildings.Yaw, Buildings.Pitch).Move(x * 1.5f, y * 1.3f),
                        new Hall(4.2f, 2.6f, 1.6f, RoofCoat.Thatch) { Rise = 1.4f, Overhang = 0.6f });
                break;
            case FeatureKind.Herd:
                for (var i = 0; i < 4; i++)
                    YardProps.Horse(i % 2 == 0 ? Palette.Wood : Pigment.Ochre)(canvas,
                        new Oblique(foot + new SKPoint(i * 23 - 34, 16 * Chance.At(feature.Seed, i, 77) - 4), 9, 0, Buildings.Pitch));
                break;
            case FeatureKind.Tents:
                foreach (var (x, y, wide) in new[] { (-15f, -8f, 1f), (16f, -3f, 1.25f), (-4f, 10f, 1.1f) })
                    YardProps.CommandTent(wide * 1.7f, Palette.Mix(Pigment.Ochre, Palette.Cinnabar, 0.3f))(canvas,
                        new Oblique(foot + new SKPoint(x, y), 8, Buildings.Yaw, Buildings.Pitch));
                break;
            case FeatureKind.Pine: Grove.Tree(canvas, foot, size * 1.12f, TreeKind.Pine, feature.Seed); break;
            case FeatureKind.Broad: Grove.Tree(canvas, foot, size * 0.95f, TreeKind.Broad, feature.Seed); break;
            case FeatureKind.Dune: Dune(canvas, foot, size); break;
            case FeatureKind.Grass: Ink.Stroke(canvas, [foot, foot + new SKPoint(2, -9)], 2.4f, Palette.Jade.WithAlpha(150)); break;
            case FeatureKind.Wave: PaintWave(canvas, foot, size); break;
            case FeatureKind.Ship: YardProps.Junk(3)(canvas, new Oblique(foot, 12, Buildings.Yaw, Buildings.Pitch)); break;
        }
    }

    /// <summary>A few strips of land under the plough.</summary>
    static void PaintCrops(SKCanvas canvas, Feature feature)
    {
        SKColor[] crops =
            [Palette.Mix(Palette.Jade, Palette.Gold, 0.45f), Palette.Mix(Palette.Gold, Palette.Rarity[5], 0.2f), Palette.Mix(Palette.Jade, Palette.Gold, 0.2f)];
        canvas.On(new Oblique(feature.Foot, 7.4f, Buildings.Yaw, Buildings.Pitch).Ground(0, 0), () =>
        {
            for (var i = 0; i < 6; i++)
            {
                if (Chance.At(feature.Seed, i, 78) < 0.2f) continue;
                var (x, y, crop) = (i % 3 * 3.4f - 5, i / 3 * 3.7f - 3.6f, crops[(int)(Chance.At(feature.Seed, i, 79) * 3)]);
                canvas.Box(x - 0.14f, y - 0.14f, 3.28f, 3.58f, Palette.Mix(Palette.Wood, Pigment.Earth, 0.3f).WithAlpha(120));
                canvas.Box(x, y, 3, 3.3f, Palette.Mix(crop, Palette.PaperDark, 0.25f));
                for (var line = 0.4f; line < 3.3f; line += 0.6f) canvas.Box(x, y + line, 3, 0.16f, Palette.Mix(crop, Palette.Ink, 0.4f).WithAlpha(150));
            }
        });
    }

    /// <summary>A ridge of sand: lit towards the wind, a sharp crest, shade in its lee.</summary>
    static void Dune(SKCanvas canvas, SKPoint foot, float size)
    {
        SKPoint At(float x, float y) => foot + new SKPoint(x * size, y * size);
        var (left, top, right) = (At(-1.7f, 0), At(-0.1f, -0.62f), At(1.6f, 0.06f));
        using var sand = Outline(left, (At(-0.7f, -0.58f), top), (At(0.7f, -0.52f), right), (At(0.5f, -0.12f), At(0.12f, 0.16f)), (At(-0.5f, 0.02f), left));
        canvas.Wash(sand, top, At(0, 0.2f), Palette.GoldLight.WithAlpha(110), Palette.GoldLight.WithAlpha(20));
        using var lee = Outline(top, (At(0.7f, -0.52f), right), (At(0.5f, -0.12f), At(0.12f, 0.16f)), (At(0.3f, -0.3f), top));
        canvas.Wash(lee, top, right, Palette.Wood.WithAlpha(105), Palette.Wood.WithAlpha(26));
        Ink.Stroke(canvas, PlaceBrush.Bend([left, At(-0.75f, -0.42f), top, At(0.75f, -0.38f), right]), 1.2f + size * 0.03f, Palette.Wood.WithAlpha(140));
    }

    static SKPath Outline(SKPoint from, params ReadOnlySpan<(SKPoint Bend, SKPoint To)> bows)
    {
        using var builder = new SKPathBuilder();
        builder.MoveTo(from);
        foreach (var (bend, to) in bows) builder.QuadTo(bend, to);
        return builder.Detach();
    }

    static void PaintWave(SKCanvas canvas, SKPoint at, float size)
    {
        using var outline = new SKPathBuilder();
        for (var ring = 1; ring <= 3; ring++)
            outline.AddArc(SKRect.Create(at.X - size * ring / 3, at.Y - size * ring / 4, size * ring / 1.5f, size * ring / 2), 180, 180);
        using var arcs = outline.Detach();
        canvas.Line(arcs, Palette.Paper.WithAlpha(110), 2);
    }

    // ---- Contact sheet ----

    public static void Sheet(string folder)
    {
        var map = new WorldMap(SampleTowns());
        Ink.Save(Path.Combine(folder, "places-map.png"), 1280, 1200, Palette.LacquerDeep, canvas =>
        {
            canvas.On(SKMatrix.CreateTranslation(-1740, -820), () => map.Paint(canvas, SKRect.Create(1740, 820, 1280, 720)));
            canvas.On(SKMatrix.CreateScaleTranslation(474 / Height, 474 / Height, 0, 726), () => map.Paint(canvas, SKRect.Create(Width, Height)));
            canvas.On(SKMatrix.CreateTranslation(582 - 520, 726 - 250), () => new WorldMap([]).Paint(canvas, SKRect.Create(520, 250, 698, 474)));
            TownState[] states = [TownState.UnderAttack, TownState.Calm, TownState.Ruined];
            for (var row = 0; row < states.Length; row++)
                for (var size = 1; size <= 4; size++)
                    TownIcon.Paint(canvas, new Town(500 + size * 172, 816 + row * 152, size, (size + row) % 4, "城池", states[row]));
        });
    }

    static Town[] SampleTowns()
    {
        (string Name, float Longitude, float Latitude, int Class, int Camp)[] towns =
        [
            ("洛阳", 112.4f, 34.6f, 1, 1), ("长安", 108.9f, 34.3f, 1, 1), ("许昌", 113.8f, 34, 2, 1), ("邺城", 114.5f, 36.5f, 2, 1),
            ("成都", 104.1f, 30.7f, 1, 2), ("建业", 118.8f, 32, 1, 3), ("襄阳", 112.1f, 32, 2, 1), ("江陵", 112.2f, 30.3f, 2, 3),
            ("汉中", 107, 33.1f, 2, 2), ("天水", 105.7f, 34.6f, 3, 1), ("武威", 102.6f, 37.9f, 3, 1), ("晋阳", 112.5f, 37.8f, 3, 1),
            ("蓟城", 116.4f, 39.9f, 2, 1), ("襄平", 123.1f, 41.3f, 3, 0), ("北海", 118.8f, 36.7f, 3, 1), ("下邳", 117.9f, 34.3f, 2, 1),
            ("寿春", 116.4f, 32.8f, 3, 1), ("合肥", 117.2f, 31.7f, 3, 1), ("柴桑", 116, 29.7f, 3, 3), ("长沙", 113, 28.2f, 3, 3),
            ("武陵", 111.7f, 29, 4, 3), ("零陵", 111.6f, 26.2f, 4, 3), ("桂阳", 113, 25.8f, 4, 3), ("永安", 109.5f, 31, 3, 2),
            ("江州", 106.5f, 29.6f, 3, 2), ("建宁", 103.8f, 25.5f, 3, 2), ("云南", 100.6f, 25.5f, 4, 2), ("会稽", 120.6f, 30, 3, 3),
            ("建安", 118.3f, 27, 4, 3), ("南海", 113.3f, 23.1f, 3, 3), ("交趾", 106.4f, 21.6f, 4, 3), ("濮阳", 115.2f, 35.6f, 3, 1),
            ("小沛", 116.9f, 34.9f, 4, 1), ("宛城", 112.5f, 33, 3, 1), ("江夏", 114.3f, 30.6f, 3, 3), ("吴郡", 120.6f, 31.3f, 3, 3),
            ("庐陵", 115, 27.1f, 4, 3), ("梓潼", 105.2f, 31.6f, 4, 2), ("西平", 101.8f, 36.6f, 4, 0), ("朔方", 108, 40, 4, 0),
            ("代郡", 114.3f, 39.6f, 4, 1), ("汝南", 114.4f, 33, 4, 0), ("安定", 107, 35.5f, 4, 1), ("上庸", 109.9f, 32.3f, 4, 1),
        ];
        return [.. towns.Select((town, i) =>
        {
            var at = Realm.At(town.Longitude, town.Latitude);
            var state = i % 15 == 2 ? TownState.UnderAttack : i % 15 == 13 ? TownState.Ruined : TownState.Calm;
            return new Town(at.X, at.Y, town.Class, town.Camp, town.Name, state);
        })];
    }
}
