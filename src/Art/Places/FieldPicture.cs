using System.Numerics;
using SkiaSharp;

namespace Art;

/// <summary>
/// The diamonds on which units walk, one digit a cell: 0 closed, 1 ground, 2 water, 3 wood, 4 wall, 5 its foot, 6 and 7 the same of the
/// other side, 8 oil.
/// </summary>
public sealed record FieldGrid(float Width, float Height, float CellWide, float CellHigh, int Columns, int Rows, string Cells)
{
    public char this[int x, int y] => x < 0 || y < 0 || x >= Columns || y >= Rows ? '0' : Cells[y * Columns + x];

    /// <summary>The middle of a cell on the map.</summary>
    public SKPoint CentreOf(int x, int y) => new(Width / 2 + (x - y) * CellWide, -Width / 2 * CellHigh / CellWide + (x + y + 1) * CellHigh);

    public char KindAt(SKPoint at)
    {
        var (across, down) = ((at.X - Width / 2) / CellWide, (at.Y + Width / 2 * CellHigh / CellWide) / CellHigh - 1);
        return this[(int)MathF.Round((down + across) / 2), (int)MathF.Round((down - across) / 2)];
    }

    public IEnumerable<(int X, int Y, SKPoint At)> All(params char[] kinds) =>
        from y in Enumerable.Range(0, Rows) from x in Enumerable.Range(0, Columns) where kinds.Contains(this[x, y]) select (x, y, CentreOf(x, y));
}

/// <summary>
/// A battlefield painted over its grid: woods and water where the cells say so, a town behind the wall, a road to its gate.
/// Walls run along the diamonds and look at the attackers; they are pictures of their own.
/// </summary>
public sealed class FieldPicture(FieldGrid grid, FieldGround ground, IReadOnlyCollection<string> extras)
{
    /// <summary>Pixels per unit; a soldier is a little over two units high.</summary>
    const float Scale = 26;

    /// <summary>The turn with which a line of the ground follows the diamonds, twice as wide as high.</summary>
    static readonly float Yaw = MathF.Atan(0.5f / MathF.Sin(Battleground.Pitch));

    static Oblique View(SKPoint at, float scale = Scale) => new(at, scale, Yaw, Battleground.Pitch);

    readonly List<(float Y, Action Paint)> standing = [];

    public void Paint(SKCanvas canvas)
    {
        standing.Clear();
        Battleground.PaintGround(canvas, SKRect.Create(grid.Width, grid.Height), ground);
        if (!extras.Contains("terrace")) FieldRelief.PaintSwells(canvas, new SKSize(grid.Width, grid.Height), ground);
        if (extras.Contains("crops")) PaintCrops(canvas);
        if (ground == FieldGround.Grass) PaintFlowers(canvas);
        PaintTownGround(canvas);
        if (extras.Contains("road")) PaintRoad(canvas);
        if (extras.Contains("avenue")) PaintAvenue(canvas);
        if (extras.Contains("terrace")) BuildCourt(canvas, Courts.Terrace, true);
        if (extras.Contains("stage")) BuildCourt(canvas, Courts.Stage, false);
        PaintWater(canvas);
        PaintThickets(canvas);
        if (extras.Contains("bridge")) BuildBridge(canvas);
        if (extras.Contains("craters")) ScatterRemains(canvas);
        foreach (var (x, y, at) in grid.All('0')) Close(canvas, x, y, at);
        foreach (var pit in grid.All('8').Where(cell => grid[cell.X - 1, cell.Y] != '8'))
            Battleground.PaintCrater(canvas, View(pit.At + new SKPoint(grid.CellWide / 2, grid.CellHigh / 2)), 1.1f, 3);
        if (extras.Contains("craters")) PaintCraters(canvas);
        if (extras.Contains("barriers")) RaiseBarriers(canvas);
        if (extras.Contains("tents")) RaiseTents(canvas);
        foreach (var thing in standing.OrderBy(thing => thing.Y)) thing.Paint();
    }

    bool Inside(SKPoint at, float margin) => at.X > margin && at.Y > margin && at.X < grid.Width - margin && at.Y < grid.Height - margin;

    /// <summary>
    /// A closed cell is a roof of the town when a wall lies before it, part of a ship in the water, in the open a rock, or of a house or tent where the
    /// extras say so, and nothing at the edge of the field.
    /// </summary>
    void Close(SKCanvas canvas, int x, int y, SKPoint at)
    {
        var seed = x * 131 + y;
        if (IsTown(x, y))
        {
            var isPlot = x % 4 == y / 3 % 2 * 2 && y % 3 == 0 && x / 4 % 5 != 4 && y / 3 % 4 != 3; // the others are streets
            if (isPlot) House(canvas, at + new SKPoint(20 * (Chance.At(seed, 1, 23) - 0.5f), 10 * (Chance.At(seed, 2, 23) - 0.5f)), seed);
        }
        else if (IsAmid('2', x, y))
        {
            if (IsFirst(x, y)) standing.Add((at.Y, () => Moor(canvas, at + new SKPoint(0, 30), seed)));
        }
        else if (!Inside(at, 90) || !IsAmid('1', x, y)) return;
        else if (!extras.Contains("houses") && !extras.Contains("camp")) RaiseRock(canvas, x, y, at, seed);
        else if (IsFirst(x, y)) standing.Add((at.Y + 30, () => Shelter(canvas, at + new SKPoint(0, 30), seed)));
    }

    /// <summary>The corner of a closed block by which it is known.</summary>
    bool IsFirst(int x, int y) => grid[x - 1, y] != '0' && grid[x, y - 1] != '0';

    /// <summary>A ship on its way along the river.</summary>
    void Moor(SKCanvas canvas, SKPoint at, int seed)
    {
        var size = 38 + 10 * Chance.At(seed, 1, 71);
        canvas.Save();
        canvas.Translate(at.X, at.Y + 6);
        canvas.Scale(1, 0.22f);
        PlaceBrush.Glow(canvas, default, size * 3.4f, Palette.Ink.WithAlpha(170));
        canvas.Restore();
        YardProps.Junk(2 + seed % 2)(canvas, View(at, size));
        for (var i = -2; i <= 2; i++) Ripple(canvas, at + new SKPoint(i * size * 1.1f, 8 + 5 * (i & 1)), size * 0.8f);
        if (extras.Contains("fires")) Battleground.PaintBlaze(canvas, View(at - new SKPoint(0, size * 0.4f), size), 2, seed);
    }

    void Shelter(SKCanvas canvas, SKPoint at, int seed)
    {
        if (extras.Contains("camp")) Tent(canvas, at);
        else
        {
            var coat = Chance.At(seed, 1, 74) < 0.4f ? RoofCoat.Thatch : RoofCoat.Grey;
            Carpentry.Hall(canvas, View(at), new Hall(3.8f + 1.2f * Chance.At(seed, 2, 74), 3, 1.7f, coat) { Rise = 1.5f, Overhang = 0.7f });
        }
        if (extras.Contains("fires") && Chance.At(seed, 3, 74) < 0.8f) Battleground.PaintBlaze(canvas, View(at), 1.7f, seed);
    }

    /// <summary>Great blocks in the middle of a heap, small ones and bushes at its foot.</summary>
    void RaiseRock(SKCanvas canvas, int x, int y, SKPoint at, int seed)
    {
        var isCore = Enumerable.Range(0, 9).All(i => grid[x - 1 + i % 3, y - 1 + i / 3] == '0');
        if (isCore ? (x + y) % 2 == 0 : Chance.At(seed, 5, 23) < 0.24f) return;
        var size = isCore ? 84 + 34 * Chance.At(seed, 3, 23) : 26 + 30 * Chance.At(seed, 3, 23);
        if (isCore && extras.Contains("cliffs")) size *= 1.5f + 0.7f * Chance.At(seed, 4, 23);
        standing.Add((at.Y, () => Boulder(canvas, at + new SKPoint(0, isCore ? 16 : 8), size, seed)));
        if (isCore || Chance.At(seed, 6, 23) > 0.4f) return;
        var leaf = ground == FieldGround.Snow
            ? Palette.Mix(Palette.Jade, Palette.Paper, 0.45f)
            : Palette.Mix(Palette.Mix(Palette.Camp[2], Palette.Gold, 0.35f), Palette.Wood, 0.15f);
        standing.Add((at.Y + 2, () => Grove.Clump(canvas, at + new SKPoint(16 * (Chance.At(seed, 7, 23) - 0.5f), 12), 13, 7, leaf, seed)));
    }

    /// <summary>Both sides of a cell are soon of a kind.</summary>
    bool IsAmid(char kind, int x, int y) =>
        Enumerable.Range(1, 4).Any(step => grid[x - step, y] == kind) && Enumerable.Range(1, 4).Any(step => grid[x + step, y] == kind);

    /// <summary>Behind the defenders' wall lie lower rows, behind that of the attackers higher ones.</summary>
    bool IsTown(int x, int y) => Enumerable.Range(3, 40).Any(step => grid[x, y + step] == '4') || Enumerable.Range(3, 40).Any(step => grid[x, y - step] == '6');

    void House(SKCanvas canvas, SKPoint at, int seed)
    {
        RoofCoat[] coats = [RoofCoat.Grey, RoofCoat.Grey, RoofCoat.Grey, RoofCoat.Thatch, RoofCoat.Green, RoofCoat.Blue];
        if (Chance.At(seed, 4, 23) < 0.18f) Plant(canvas, at, seed);
        else
        {
            var coat = coats[(int)(Chance.At(seed, 6, 23) * coats.Length)];
            var hall = new Hall(3.8f + 1.4f * Chance.At(seed, 5, 23), 3, 1.7f, coat) { Rise = 1.5f, Overhang = 0.7f };
            standing.Add((at.Y, () => Carpentry.Hall(canvas, View(at, Scale * 0.85f), hall)));
        }
    }

    void Plant(SKCanvas canvas, SKPoint at, int seed)
    {
        at += new SKPoint(grid.CellWide * (Chance.At(seed, 7, 23) - 0.5f), grid.CellHigh * (Chance.At(seed, 8, 23) - 0.5f));
        var kind = ground == FieldGround.Snow ? TreeKind.Pine : Chance.At(seed, 9, 23) switch
        {
            < 0.5f => TreeKind.Pine,
            < 0.88f => TreeKind.Broad,
            < 0.95f => TreeKind.Willow,
            _ => TreeKind.Blossom,
        };
        standing.Add((at.Y, () =>
        {
            canvas.Save();
            canvas.Translate(at.X, at.Y);
            canvas.Scale(1, 0.35f);
            PlaceBrush.Glow(canvas, new SKPoint(10, 8), 40, Palette.Ink.WithAlpha(110));
            canvas.Restore();
            Grove.Tree(canvas, at, 78 + 50 * Chance.At(seed, 10, 23), kind, seed);
        }));
    }

    void Boulder(SKCanvas canvas, SKPoint foot, float size, int seed)
    {
        var stone = ground == FieldGround.Snow ? Palette.Mix(Pigment.Stone, Palette.Paper, 0.35f) : Pigment.Stone;
        stone = Palette.Mix(stone, Pigment.Earth, 0.3f * Chance.At(seed, 1, 36));
        PlaceBrush.Glow(canvas, foot + new SKPoint(size * 0.15f, 0), size * 0.8f, Palette.Ink.WithAlpha(110));
        Span<SKPoint> rim = stackalloc SKPoint[9];
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * (1 + i / 6f)); // the last ones run back below
            var reach = 0.8f + 0.25f * Chance.At(seed, i, 37);
            rim[i] = foot + new SKPoint(cos * size * 0.52f * reach, sin * size * (i > 6 ? 0.16f : 0.66f) * reach);
        }
        using var shape = Brush.Polygon(rim);
        canvas.Wash(shape, rim[1], rim[6], Palette.Light(stone, 0.3f), Palette.Mix(stone, Palette.Ink, 0.34f));
        // The side that the sun falls on ends in a sharp edge.
        var edge = foot + new SKPoint(size * (0.1f - 0.25f * Chance.At(seed, 2, 36)), -size * 0.22f);
        using var lit = Brush.Polygon(rim[1], rim[2], rim[3], rim[4], edge);
        canvas.Wash(lit, rim[2], edge, Palette.Light(stone, 0.5f).WithAlpha(220), Palette.Light(stone, 0.16f).WithAlpha(160));
        canvas.Line(rim[4], edge, Palette.Ink.WithAlpha(80), 1.2f);
        canvas.Line(edge, foot + new SKPoint(size * 0.04f, size * 0.02f), Palette.Ink.WithAlpha(70), 1.2f);
        canvas.Line(shape, Palette.Mix(stone, Palette.Ink, 0.75f).WithAlpha(200), 1.7f);
    }

    // ---- what lies flat ---------------------------------------------------------------------------------------

    void PaintCrops(SKCanvas canvas)
    {
        foreach (var (x, y, at) in grid.All('1'))
            if (x % 12 == 5 && y % 9 == 4 && Chance.Cloud(at.X / 700, at.Y / 500, 91, 1) >= 0.6f) FieldRelief.PaintStrip(canvas, View(at), x * 61 + y);
    }

    /// <summary>Trodden earth under the houses and in the streets between them.</summary>
    void PaintTownGround(SKCanvas canvas)
    {
        var earth = ground == FieldGround.Snow ? Palette.Mix(Pigment.Stone, Palette.Paper, 0.4f) : Palette.Mix(Pigment.Earth, Pigment.Stone, 0.5f);
        foreach (var (x, y, at) in grid.All('0', '4', '6'))
            if (x % 2 == 0 && y % 2 == 0 && Inside(at, -60) && IsTown(x, y)) PlaceBrush.Glow(canvas, at, grid.CellWide * 2.6f, earth.WithAlpha(200));
    }

    void PaintWater(SKCanvas canvas)
    {
        using var builder = new SKPathBuilder();
        var (wide, high) = (grid.CellWide * 1.6f, grid.CellHigh * 1.6f);
        foreach (var (_, _, at) in grid.All('2'))
            builder.AddOval(new SKRect(at.X - wide, at.Y - high, at.X + wide, at.Y + high), SKPathDirection.Clockwise);
        using var drops = builder.Detach();
        if (drops.IsEmpty) return;
        using var rough = drops.Simplify()!;
        using var lake = Close(rough, 70);
        var water = Palette.Mix(Palette.Mix(Pigment.Azurite, Palette.Jade, 0.45f), Palette.Paper, 0.16f);
        var mud = Palette.Mix(Pigment.Earth, Palette.Paper, 0.15f);
        foreach (var (width, strength) in new[] { (64, 34), (44, 52), (26, 80) }) canvas.Line(lake, mud.WithAlpha((byte)strength), width);
        // Armies wade through it: the bed is seen everywhere, the banks are flat.
        canvas.Fill(lake, Palette.Mix(Pigment.Earth, water, 0.35f).WithAlpha(120));
        canvas.Save();
        canvas.ClipPath(lake, SKClipOperation.Intersect, true);
        foreach (var (x, y, at) in grid.All('2'))
            if (Chance.At(x, y, 28) > 0.5f) Pebbles(canvas, at, x * 53 + y);
        canvas.Fill(lake, water.WithAlpha(105));
        foreach (var width in new[] { 150, 110, 74, 42, 18 }) canvas.Line(lake, Palette.Light(water, 0.45f).WithAlpha(34), width);
        PlaceBrush.Grain(canvas, lake.Bounds, 1.5f);
        foreach (var (x, y, at) in grid.All('2'))
            if (Chance.At(x, y, 24) > 0.72f) Ripple(canvas, at, 24 + 40 * Chance.At(x, y, 25));
        canvas.Restore();
        canvas.Line(lake, Palette.Mix(water, Palette.Ink, 0.4f).WithAlpha(90), 1.6f);
        PaintBanks(canvas, lake);
    }

    /// <summary>Reeds and stones along the water, and lotus leaves off the shore.</summary>
    void PaintBanks(SKCanvas canvas, SKPath lake)
    {
        using var measure = new SKPathMeasure(lake);
        var part = 0;
        do
            for (var way = 20f; way < measure.Length; way += 34)
            {
                var seed = part * 613 + (int)way;
                if (Chance.Cloud(way / 150, part * 3.7f, 51, 2) < 0.46f || !measure.GetPositionAndTangent(way, out var at, out var along)) continue;
                var off = lake.Contains(at.X + along.Y * 8, at.Y - along.X * 8) ? new SKPoint(-along.Y, along.X) : new SKPoint(along.Y, -along.X);
                if (Chance.At(seed, 1, 52) < 0.2f) Boulder(canvas, at + new SKPoint(off.X * 9, off.Y * 9 + 6), 15 + 17 * Chance.At(seed, 2, 52), seed);
                else if (ground != FieldGround.Snow && Chance.At(seed, 3, 52) < 0.4f) Lotus(canvas, at - new SKPoint(off.X * 30, off.Y * 20), seed);
                else Reeds(canvas, at + new SKPoint(off.X * 3, off.Y * 3), seed);
            }
        while (part++ < 40 && measure.NextContour());
    }

    void Reeds(SKCanvas canvas, SKPoint foot, int seed)
    {
        var green = ground == FieldGround.Grass ? Palette.Mix(Palette.Jade, Palette.Gold, 0.35f) : Pigment.Thatch;
        PlaceBrush.Glow(canvas, foot, 18, Palette.Ink.WithAlpha(60));
        for (var i = 0; i < 7; i++)
        {
            var root = foot + new SKPoint(24 * (Chance.At(seed, i, 53) - 0.5f), 8 * (Chance.At(seed, i, 54) - 0.5f));
            var tip = root + new SKPoint(14 * (Chance.At(seed, i, 55) - 0.4f), -16 - 20 * Chance.At(seed, i, 56));
            canvas.Line(root, tip, Palette.Mix(green, Palette.Ink, 0.55f), 2.6f);
            canvas.Line(root, tip, Palette.Light(green, 0.25f * Chance.At(seed, i, 57)), 1.3f);
            if (i % 3 == 0)
                canvas.Line(tip, tip + new SKPoint((tip.X - root.X) * 0.22f, (tip.Y - root.Y) * 0.22f), Palette.Mix(Palette.Wood, Pigment.Ochre, 0.5f), 4);
        }
    }

    static void Lotus(SKCanvas canvas, SKPoint at, int seed)
    {
        for (var i = 0; i < 2 + seed % 3; i++)
        {
            var (x, y, size) = (at.X + 44 * (Chance.At(seed, i, 58) - 0.5f), at.Y + 22 * (Chance.At(seed, i, 59) - 0.5f), 7 + 5 * Chance.At(seed, i, 60));
            using var leaf = Brush.Ellipse(new SKRect(x - size, y - size * 0.55f, x + size, y + size * 0.55f));
            canvas.Fill(leaf, Palette.Mix(Pigment.Malachite, Palette.Gold, 0.2f * Chance.At(seed, i, 61)));
            canvas.Line(leaf, Palette.Mix(Palette.Jade, Palette.Ink, 0.55f).WithAlpha(170), 1.2f);
            canvas.Line(new SKPoint(x, y), new SKPoint(x + size * 0.8f, y - size * 0.3f), Palette.Ink.WithAlpha(90), 1.2f);
            if (i > 0 || seed % 2 == 0) continue;
            var pink = Palette.Mix(Palette.Paper, Palette.Cinnabar, 0.3f);
            foreach (var petal in new[] { -4, 0, 4 })
                canvas.Line(new SKPoint(x + 2, y - 3), new SKPoint(x + 2 + petal, y - 11 + Math.Abs(petal) * 0.6f), pink, 4);
        }
    }

    /// <summary>Drifts of small flowers where the grass is high.</summary>
    void PaintFlowers(SKCanvas canvas)
    {
        SKColor[] colours =
            [Palette.Paper, Palette.GoldLight, Palette.Mix(Palette.Cinnabar, Palette.Paper, 0.35f), Palette.Mix(Palette.Camp[1], Palette.Paper, 0.45f)];
        foreach (var (x, y, at) in grid.All('1'))
        {
            if (x % 3 != 0 || y % 3 != 1 || Chance.Cloud(at.X / 260, at.Y / 170, 62, 2) < 0.6f) continue;
            var seed = x * 83 + y;
            var colour = colours[(int)(Chance.Cloud(at.X / 420, at.Y / 300, 63, 1) * 7) % colours.Length];
            for (var i = 0; i < 6; i++)
            {
                var (fx, fy) = (at.X + 90 * (Chance.At(seed, i, 64) - 0.5f), at.Y + 52 * (Chance.At(seed, i, 65) - 0.5f));
                canvas.Dot(fx + 0.8f, fy + 1.4f, 2.5f, Palette.Ink.WithAlpha(90));
                canvas.Dot(fx, fy, 1.8f + Chance.At(seed, i, 66), colour);
                canvas.Dot(fx, fy, 0.9f, Pigment.Ochre);
            }
        }
    }

    /// <summary>The nearer to the wall, the more.</summary>
    void ScatterRemains(SKCanvas canvas)
    {
        var gate = Gate('5') ?? new SKPoint(grid.Width / 2, grid.Height / 2);
        foreach (var (x, y, at) in grid.All('1').OrderBy(cell => cell.At.Y))
        {
            if (x % 4 != 1 || y % 4 != 2 || !Inside(at, 40)) continue;
            var far = SKPoint.Distance(at, gate) / grid.Width;
            if (Chance.At(x, y, 40) < 0.3f - 0.22f * Math.Min(1, far)) Remains.Paint(canvas, at, x * 211 + y);
        }
    }

    static void Pebbles(SKCanvas canvas, SKPoint at, int seed)
    {
        for (var i = 0; i < 3; i++)
        {
            var (x, y, size) = (at.X + 60 * (Chance.At(seed, i, 29) - 0.5f), at.Y + 30 * (Chance.At(seed, i, 30) - 0.5f), 3 + 7 * Chance.At(seed, i, 31));
            using var stone = Brush.Ellipse(new SKRect(x - size, y - size * 0.6f, x + size, y + size * 0.6f));
            canvas.Fill(stone, Palette.Mix(Pigment.Stone, Pigment.Earth, Chance.At(seed, i, 32)).WithAlpha(170));
            canvas.Line(stone, Palette.Ink.WithAlpha(60), 1);
        }
    }

    /// <summary>Woods that armies march through: what grows there is low enough to stand in.</summary>
    void PaintThickets(SKCanvas canvas)
    {
        var leaf = ground == FieldGround.Snow
            ? Palette.Mix(Palette.Jade, Palette.Paper, 0.4f)
            : Palette.Mix(Palette.Mix(Palette.Camp[2], Palette.Gold, 0.3f), Palette.Wood, 0.08f);
        foreach (var (_, _, at) in grid.All('3')) PlaceBrush.Glow(canvas, at, grid.CellWide * 2.1f, Palette.Mix(leaf, Palette.Ink, 0.55f).WithAlpha(64));
        foreach (var (x, y, at) in grid.All('3').OrderBy(cell => cell.At.Y))
        {
            var seed = x * 97 + y;
            SKPoint Somewhere(int i) =>
                at + new SKPoint(grid.CellWide * 1.6f * (Chance.At(seed, i, 33) - 0.5f), grid.CellHigh * 1.6f * (Chance.At(seed, i, 34) - 0.5f));
            for (var i = 0; i < 2; i++) YardProps.Grass(seed + i)(canvas, View(Somewhere(i)));
            if (Chance.At(seed, 1, 35) < 0.5f)
            {
                var (foot, size) = (Somewhere(5), 15 + 12 * Chance.At(seed, 2, 35));
                PlaceBrush.Glow(canvas, foot + new SKPoint(4, 5), size * 1.4f, Palette.Ink.WithAlpha(90));
                Grove.Clump(canvas, foot, size, size * 0.55f, Palette.Mix(leaf, Palette.Gold, 0.25f * Chance.At(seed, 3, 35)), seed);
            }
            else if (Chance.At(seed, 4, 35) < 0.14f) YardProps.Rock(canvas, Somewhere(6), 22, seed);
        }
    }

    /// <summary>A shape without the narrow bays and gaps between its drops.</summary>
    static SKPath Close(SKPath shape, float width)
    {
        using var brim = Rim(shape, width);
        using var grown = shape.Op(brim, SKPathOp.Union)!;
        using var edge = Rim(grown, width);
        return grown.Op(edge, SKPathOp.Difference)!;

        static SKPath Rim(SKPath of, float width)
        {
            using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = width, StrokeJoin = SKStrokeJoin.Round };
            using var rim = pen.GetFillPath(of)!;
            return rim.Simplify()!;
        }
    }

    static void Ripple(SKCanvas canvas, SKPoint at, float reach)
    {
        using var wave = PlaceBrush.Smooth(
            [at - new SKPoint(reach, 0), at - new SKPoint(reach * 0.3f, 4), at + new SKPoint(reach * 0.4f, 1), at + new SKPoint(reach, -3)], false);
        canvas.Line(wave, Palette.Paper.WithAlpha(70), 2);
    }

    /// <summary>The middle of the foot of the wall, where its gate opens.</summary>
    SKPoint? Gate(char foot)
    {
        SKPoint[] cells = [.. grid.All(foot).Select(cell => cell.At)];
        return cells.Length > 0 ? new SKPoint(cells.Average(p => p.X), cells.Average(p => p.Y)) : null;
    }

    SKPath Way()
    {
        var from = Gate('5') is { } gate ? gate - new SKPoint(-34, 34) : new SKPoint(grid.Width + 60, grid.Height * 0.3f);
        var to = Gate('7') is { } other ? other + new SKPoint(-20, 24) : new SKPoint(-60, grid.Height * 0.82f);
        var across = to - from;
        SKPoint At(float t, float aside) => from + new SKPoint(across.X * t - across.Y * aside, across.Y * t + across.X * aside);
        return PlaceBrush.Smooth([from, At(0.12f, -0.03f), At(0.34f, 0.05f), At(0.58f, -0.04f), At(0.8f, 0.03f), to], false);
    }

    void PaintRoad(SKCanvas canvas)
    {
        using var way = Way();
        var sand = ground == FieldGround.Snow ? Palette.Mix(Palette.PaperDark, Palette.InkSoft, 0.3f) : Palette.Mix(Pigment.Earth, Palette.PaperDark, 0.45f);
        for (var layer = 0; layer < 5; layer++) canvas.Line(way, sand.WithAlpha((byte)(34 + layer * 10)), 190 - layer * 20);
        using var ruts = SKPathEffect.CreateDiscrete(30, 5, 9);
        foreach (var side in new[] { -26, 24 })
        {
            canvas.Save();
            canvas.Translate(side, side * 0.5f);
            canvas.Line(way, Palette.Wood.WithAlpha(34), 9, ruts);
            canvas.Restore();
        }
    }

    /// <summary>Where the road crosses water.</summary>
    void BuildBridge(SKCanvas canvas)
    {
        using var way = Way();
        using var measure = new SKPathMeasure(way);
        List<SKPoint> wet = [];
        for (var far = 0f; far < measure.Length; far += 6)
            if (measure.GetPosition(far, out var at) && grid.KindAt(at) == '2') wet.Add(at);
        if (wet is not [var from, .., var to]) return;
        var across = to - from;
        var yaw = MathF.Atan2(-across.Y / MathF.Sin(Battleground.Pitch), -across.X); // the road runs from right to left
        var view = new Oblique(new SKPoint((from.X + to.X) / 2, (from.Y + to.Y) / 2), Scale, yaw, Battleground.Pitch);
        const float onLand = 4; // at both ends together
        var end = view.GroundUnder(from);
        WoodenBridge.Paint(canvas, view, end.Length() * 2 + onLand);
    }

    /// <summary>The way to the palace gate: slabs between two kerbs.</summary>
    void PaintAvenue(SKCanvas canvas)
    {
        using var way = Way();
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = 150, StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round };
        using var lane = pen.GetFillPath(way)!;
        canvas.Line(way, Palette.Ink.WithAlpha(60), 172);
        canvas.Line(way, Palette.Light(Pigment.Stone, 0.3f), 164);
        canvas.Line(way, Palette.Mix(Pigment.Stone, Palette.Ink, 0.45f), 154);
        canvas.Save();
        canvas.ClipPath(lane, SKClipOperation.Intersect, true);
        var middle = View(new SKPoint(grid.Width / 2, grid.Height / 2));
        canvas.On(middle.Ground(0, 0), () => PlaceBrush.Pave(canvas, new SKRect(-120, -120, 120, 120), Pigment.Stone));
        canvas.Restore();
        canvas.Line(way, Palette.GoldLight.WithAlpha(26), 60);
    }

    /// <summary>A court in the middle of the field. Those who look on stand where no army marches.</summary>
    void BuildCourt(SKCanvas canvas, Action<SKCanvas, Oblique> floor, bool withOnlookers)
    {
        var view = View(new SKPoint(grid.Width * 0.47f, grid.Height * 0.53f));
        floor(canvas, view);
        if (withOnlookers) Courts.Surround((x, y, piece) =>
        {
            var at = view.At(x, y);
            standing.Add((at.Y, () => piece(canvas, View(at))));
        });
    }

    void PaintCraters(SKCanvas canvas)
    {
        foreach (var (x, y, at) in grid.All('1'))
            if (x % 9 == 4 && y % 9 == 4 && Chance.At(x, y, 26) < 0.16f && Inside(at, 200))
                Battleground.PaintCrater(canvas, View(at), 0.45f + 0.5f * Chance.At(x, y, 27), x + y);
    }

    // ---- what stands ------------------------------------------------------------------------------------------

    void RaiseBarriers(SKCanvas canvas)
    {
        if (Gate('5') is not { } gate) return;
        foreach (var side in new[] { -1, 1 })
        {
            var at = gate + new SKPoint(side * 300 - 190, side * 150 + 190);
            standing.Add((at.Y, () => Battleground.PaintBarrier(canvas, View(at), 8)));
        }
    }

    void RaiseTents(SKCanvas canvas)
    {
        foreach (var (x, y) in new[] { (0.06f, 0.5f), (0.2f, 0.93f), (0.1f, 0.68f) })
        {
            var at = new SKPoint(grid.Width * x, grid.Height * y);
            standing.Add((at.Y, () => Tent(canvas, at)));
        }
    }

    static void Tent(SKCanvas canvas, SKPoint at) => YardProps.CommandTent(2.3f, Palette.Mix(Pigment.Ochre, Palette.Cinnabar, 0.2f))(canvas, View(at));

    // ---- walls ------------------------------------------------------------------------------------------------

    /// <summary>Paints a wall into a picture: its foot runs from one point to the other, its stages go from 1, whole, to 3, breached.</summary>
    public static void PaintWall(SKCanvas canvas, SKPoint from, SKPoint to, int stage, int camp = 0)
    {
        var along = Vector2.Distance(new(from.X, from.Y), new(to.X, to.Y));
        var unit = Scale * MathF.Sqrt(Square(MathF.Cos(Yaw)) + Square(MathF.Sin(Yaw) * MathF.Sin(Battleground.Pitch)));
        Battleground.PaintWall(canvas, View(new SKPoint((from.X + to.X) / 2, (from.Y + to.Y) / 2)), along / unit, (WallState)(stage - 1), camp);
    }

    static float Square(float x) => x * x;
}
