using SkiaSharp;

namespace Art;

/// <summary>A place for a building in the city, in units of the city ground; the id is that of the building's row.</summary>
public sealed record CityLot(int Id, BuildingKind Kind, float X, float Y, float Size = 1);

/// <summary>
/// The city picture: wall and moat, streets, dwellings and gardens, 4096 by 2640 units, painted tile by tile.
/// The buildings of the player are painted over it on their lots, from back to front.
/// </summary>
public static class City
{
    public const float Width = 4096, Height = 2640;
    const float HalfX = 58, HalfY = 50;

    public static readonly Oblique View = new(new SKPoint(Width * 0.5f, Height * 0.535f), 24, Buildings.Yaw, Buildings.Pitch);

    /// <summary>Where the buildings of the player stand.</summary>
    public static readonly CityLot[] Lots =
    [
        new(1, BuildingKind.Market, -12, -4), new(2, BuildingKind.Market, -30, -4), new(3, BuildingKind.Market, 12, -4), new(4, BuildingKind.Market, 30, -4),
        new(5, BuildingKind.Farm, -12, 32), new(6, BuildingKind.Farm, -30, 32), new(7, BuildingKind.Farm, 12, 32), new(8, BuildingKind.Farm, 30, 32),
        new(9, BuildingKind.Tavern, 12, 14), new(10, BuildingKind.Storehouse, 48, -4),
        new(11, BuildingKind.Treasury, 30, -22), new(12, BuildingKind.Inn, -12, 14),
        new(13, BuildingKind.Palace, -30, -22), new(14, BuildingKind.Embassy, 30, -40),
        new(15, BuildingKind.Forge, 30, 14), new(16, BuildingKind.TradeHouse, -30, 14),
        new(17, BuildingKind.SteleGarden, -30, -40), new(18, BuildingKind.Barracks, -48, -4), new(19, BuildingKind.MilitaryOffice, -48, -22),
    ];

    /// <summary>What belongs to the city itself and never changes: the old palace, the drum tower, the gate.</summary>
    static readonly CityLot[] Landmarks =
        [new(0, BuildingKind.Palace, 0, -30, 2), new(0, BuildingKind.DrumTower, 0, 5), new(0, BuildingKind.Gate, 0, HalfY, 1.2f)];

    /// <summary>Paints the ground that lies inside an area; the canvas is in units of the whole picture.</summary>
    public static void PaintGround(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.ClipRect(area);
        Ground.Value.Paint(canvas, area);
        canvas.On(View.Ground(0, 0), () => PaintPlan(canvas));
        foreach (var standing in Scenery.Value)
            if (standing.IsSeenIn(area)) standing.Piece(canvas, View.Move(standing.X, standing.Y));
        canvas.Restore();
    }

    public static void PaintBuilding(SKCanvas canvas, CityLot lot, int level, BuildingState state = BuildingState.Standing, int camp = 0) =>
        Buildings.Paint(canvas, View.Move(lot.X, lot.Y).Grow(lot.Size), lot.Kind, level, state, camp);

    static readonly SKColor Grass = Palette.Mix(Palette.Mix(Palette.Jade, Palette.Gold, 0.34f), Palette.PaperDark, 0.3f);
    static readonly SKColor Soil = Palette.Mix(Pigment.Earth, Palette.Gold, 0.12f);
    static readonly SKColor Water = Palette.Mix(Pigment.Azurite, Palette.Jade, 0.45f);

    static readonly Lazy<WashGround> Ground = new(() => new WashGround(new SKSize(Width, Height), 32, ColourAt));

    static SKColor ColourAt(float x, float y)
    {
        var p = View.GroundUnder(new SKPoint(x, y));
        var inside = MathF.Max(MathF.Abs(p.X) / HalfX, MathF.Abs(p.Y) / HalfY) < 1;
        var cloud = Chance.Cloud(x / 260, y / 170, 21);
        var colour = inside
            ? Palette.Mix(Soil, Grass, Math.Clamp((cloud - 0.42f) * 2.2f, 0, 0.85f))
            : Palette.Mix(Grass, Soil, Math.Clamp((cloud - 0.5f) * 2, 0, 0.7f));
        return Palette.Mix(colour, cloud > 0.5f ? Palette.Light(colour, 0.3f) : Palette.Dark(colour, 0.3f), MathF.Abs(cloud - 0.5f));
    }

    // ---- Drawn flat on the ground ----

    static void PaintPlan(SKCanvas canvas)
    {
        Moat(canvas);
        foreach (var y in new[] { -31f, -13, 5, 23 }) Street(canvas, -HalfX, y - 1.7f, HalfX * 2, 3.4f);
        foreach (var x in new[] { -39f, -21, 21, 39 }) Street(canvas, x - 1.7f, -HalfY, 3.4f, HalfY * 2);
        Street(canvas, -16, -42, 32, 25);
        Street(canvas, -3.6f, -17, 7.2f, HalfY + 120);
    }

    static void Moat(SKCanvas canvas)
    {
        using var outline = new SKPathBuilder();
        outline.AddRoundRect(new SKRect(-HalfX - 8, -HalfY - 8, HalfX + 8, HalfY + 8), 4, 4);
        using var ring = outline.Detach();
        canvas.Line(ring, Palette.Mix(Soil, Palette.Ink, 0.35f), 7.4f);
        canvas.Line(ring, Palette.Mix(Water, Palette.Ink, 0.3f), 6.4f);
        canvas.Line(ring, Water, 5);
        canvas.Line(ring, Palette.Light(Water, 0.12f), 2.6f);
        using var measure = new SKPathMeasure(ring);
        using var builder = new SKPathBuilder();
        for (var (i, way) = (0, 0f); way < measure.Length; i++, way += 1.1f)
        {
            if (Chance.Cloud(way / 9, 0, 33, 2) < 0.44f || !measure.GetPositionAndTangent(way, out var at, out var along)) continue;
            if (along.X * along.Y != 0) continue; // in the bends they would cross
            var (across, reach) = (4.4f * (Chance.At(i, 1, 34) - 0.5f), 0.5f + 1.1f * Chance.At(i, 2, 34));
            var middle = at + new SKPoint(-along.Y * across, along.X * across);
            var bulge = new SKPoint(-along.Y * 0.22f, along.X * 0.22f);
            builder.MoveTo(middle - new SKPoint(along.X * reach, along.Y * reach));
            builder.QuadTo(middle + bulge, middle + new SKPoint(along.X * reach, along.Y * reach));
        }
        using var ripples = builder.Detach();
        canvas.Line(ripples, Palette.Paper.WithAlpha(70), 0.09f);
    }

    static void Street(SKCanvas canvas, float x, float y, float width, float depth)
    {
        canvas.Box(x - 0.4f, y - 0.4f, width + 0.8f, depth + 0.8f, Palette.Mix(Pigment.Stone, Palette.Ink, 0.3f));
        PlaceBrush.Pave(canvas, SKRect.Create(x, y, width, depth), Palette.Mix(Pigment.Stone, Palette.Paper, 0.2f));
    }

    // ---- Standing on the ground ----

    /// <summary>A piece of the scenery, its place on the ground and how far it reaches around it.</summary>
    readonly record struct Standing(float X, float Y, float Reach, Piece Piece)
    {
        public bool IsSeenIn(SKRect area)
        {
            var (at, reach) = (View.At(X, Y), Reach * View.Scale);
            return area.IntersectsWith(new SKRect(at.X - reach, at.Y - reach * 1.3f, at.X + reach, at.Y + reach * 0.6f));
        }
    }

    static readonly Lazy<Standing[]> Scenery = new(PlaceScenery);

    static Standing[] PlaceScenery()
    {
        var pieces = new List<Standing>();
        PlaceWall(pieces);
        PlaceWaterPlants(pieces);
        foreach (var landmark in Landmarks)
            pieces.Add(new(landmark.X, landmark.Y, 17 * landmark.Size, (canvas, view) => Buildings.Paint(canvas, view.Grow(landmark.Size), landmark.Kind, 3)));
        PlaceDwellings(pieces);
        PlaceFields(pieces);
        PlaceTrees(pieces);
        PlaceClutter(pieces);
        PlaceMountains(pieces);
        return [.. pieces.OrderBy(piece => View.Nearness(piece.X, piece.Y))];
    }

    static void PlaceWall(List<Standing> pieces)
    {
        const int parts = 12;
        var (stepX, stepY) = (HalfX * 2 / parts, HalfY * 2 / parts);
        for (var i = 0; i < parts; i++)
            foreach (var side in new[] { -1, 1 })
            {
                var (x, y) = (-HalfX + (i + 0.5f) * stepX, -HalfY + (i + 0.5f) * stepY);
                pieces.Add(new(x, side * HalfY, 9, (canvas, view) => Carpentry.Rampart(canvas, view, stepX, 2, 2.6f, Pigment.Stone, false)));
                pieces.Add(new(side * HalfX, y, 9, (canvas, view) => Carpentry.Rampart(canvas, view, 2, stepY, 2.6f, Pigment.Stone)));
                if (i == 0) continue;
                pieces.Add(new(x - stepX / 2, side * HalfY + 0.5f, 7, Bastion));
                pieces.Add(new(side * HalfX + 0.5f, y - stepY / 2, 7, Bastion));
            }
        foreach (var x in new[] { -HalfX, HalfX })
            foreach (var y in new[] { -HalfY, HalfY })
                pieces.Add(new(x, y, 12, CornerTower));
    }

    /// <summary>Lotus and reeds along the moat, and a few boats; before the gate the water is clear.</summary>
    static void PlaceWaterPlants(List<Standing> pieces)
    {
        const float shore = 2.3f, step = 1.5f;
        var (x, y) = (HalfX + 8, HalfY + 8);
        for (var side = 0; side < 4; side++)
        {
            var half = side < 2 ? x - 5 : y - 5;
            for (var (i, way) = (0, -half); way < half; i++, way += step)
            {
                var seed = side * 331 + i;
                if (side == 1 && MathF.Abs(way) < 8) continue;
                var (lush, inner) = (Chance.Cloud(way / 11, side * 5, 35, 2), Chance.At(seed, 1, 36) < 0.5f ? -1 : 1);
                var isBoat = i % 31 == 17;
                if (lush < 0.5f && !isBoat) continue;
                var off = isBoat ? 0 : inner * (shore - 0.9f * Chance.At(seed, 2, 36));
                Piece piece = isBoat ? Skiff : lush > 0.56f && MathF.Abs(off) < shore - 0.25f ? LotusLeaves(seed) : YardProps.Grass(seed);
                var edge = (side & 1) == 0 ? -1 : 1;
                pieces.Add(side < 2 ? new(way, edge * (y + off), 4, piece) : new(edge * (x + off), way, 4, piece));
            }
        }
    }

    static Piece LotusLeaves(int seed) => (canvas, view) => canvas.On(view.Ground(0, 0), () =>
    {
        for (var i = 0; i < 4; i++)
        {
            var (x, y, size) = (1.9f * (Chance.At(seed, i, 37) - 0.5f), 1.1f * (Chance.At(seed, i, 38) - 0.5f), 0.3f + 0.26f * Chance.At(seed, i, 39));
            canvas.Dot(x + 0.06f, y + 0.1f, size, Palette.Ink.WithAlpha(90));
            canvas.Dot(x, y, size, Palette.Mix(Pigment.Malachite, Palette.Gold, 0.3f * Chance.At(seed, i, 40)));
            canvas.Line(new SKPoint(x, y), new SKPoint(x + size * 0.8f, y - size * 0.4f), Palette.Mix(Palette.Jade, Palette.Ink, 0.5f), 0.08f);
            if (i == 3 && seed % 3 == 0)
                foreach (var petal in new[] { -0.16f, 0, 0.16f })
                    canvas.Dot(x + petal, y - MathF.Abs(petal), 0.16f, Palette.Mix(Palette.Paper, Palette.Cinnabar, 0.32f));
        }
    });

    /// <summary>A ferryman's boat with a roof of mats.</summary>
    static void Skiff(SKCanvas canvas, Oblique view)
    {
        canvas.On(view.Ground(0, 0), () => canvas.Box(-2, -0.2f, 4.2f, 1, Palette.Night.WithAlpha(60)));
        canvas.On(view.Front(0, 0.2f), () =>
        {
            using var hull = PlaceBrush.Smooth(
                [new(-2.3f, -0.75f), new(-1.5f, 0.05f), new(1.5f, 0.05f), new(2.3f, -0.75f), new(1.3f, -0.42f), new(-1.3f, -0.42f)], true);
            canvas.Wash(hull, new(0, -0.7f), new(0, 0.1f), Palette.Mix(Palette.Wood, Palette.Gold, 0.35f), Palette.Dark(Palette.Wood, 0.2f));
            canvas.Line(hull, Carpentry.Outline, 0.08f);
            using var roof = PlaceBrush.Smooth([new(-1.1f, -0.42f), new(-0.9f, -1.25f), new(0.5f, -1.25f), new(0.8f, -0.42f)], false);
            canvas.Wash(roof, new(0, -1.3f), new(0, -0.4f), Palette.Light(Pigment.Thatch, 0.25f), Pigment.Thatch);
            canvas.Line(roof, Carpentry.Outline, 0.08f);
        });
    }

    static void Bastion(SKCanvas canvas, Oblique view) => Carpentry.Rampart(canvas, view, 2.8f, 3.2f, 3, Pigment.Stone);

    static void CornerTower(SKCanvas canvas, Oblique view)
    {
        Carpentry.Rampart(canvas, view, 5, 5, 3.6f, Pigment.Stone);
        Carpentry.Hall(canvas, view.Move(0, 0, 3.6f), new Hall(3, 3, 1.5f, RoofCoat.Grey) { Gable = 0, Rise = 1.6f });
    }

    static void PlaceDwellings(List<Standing> pieces)
    {
        foreach (var bx in new[] { -48f, -30, -12, 12, 30, 48 })
            foreach (var by in new[] { -40f, -22, -4, 14, 32 })
            {
                if (MathF.Abs(bx) == 12 && by < -10 || Lots.Any(lot => lot.X == bx && lot.Y == by)) continue;
                PlaceBlock(pieces, bx, by, (int)(Chance.At((int)bx, (int)by, 57) * 4));
            }
    }

    /// <summary>One block of the town: close houses, a great courtyard, a row of shops or a garden.</summary>
    static void PlaceBlock(List<Standing> pieces, float bx, float by, int kind)
    {
        void Put(float x, float y, Piece piece, float reach = 6) => pieces.Add(new(bx + x, by + y, reach, piece));
        Piece House(float x, float y, bool turned) => Dwelling((int)(bx * 7 + by * 3 + x * 5 + y), turned);
        switch (kind)
        {
            case 0:
                foreach (var (x, y, turned) in new[] { (-3.4f, -4.4f, false), (3.8f, -4.2f, false), (-5f, 1.6f, true), (4.6f, 1.4f, true), (0f, 5f, false) })
                    Put(x, y, House(x, y, turned));
                Put(0, 0, YardProps.Tree(3.6f, TreeKind.Blossom), 5);
                break;
            case 1:
                var inn = new Hall(7.4f, 3.2f, 1.8f, RoofCoat.Grey) { Bays = 5, Rise = 1.4f, Wall = Pigment.Plaster, Column = Palette.Wood };
                Put(0, -4.6f, (canvas, view) => Carpentry.Tower(canvas, view, inn, 2, 0.8f), 9);
                Put(-5.4f, 0.6f, House(-5, 0, true));
                Put(5.4f, 0.6f, House(5, 0, true));
                Put(0, 5.6f, YardProps.MoonWall);
                Put(-1.8f, 1.8f, YardProps.Tree(4, TreeKind.Pine), 5);
                Put(2.4f, 1.4f, YardProps.Jars, 3);
                break;
            case 2:
                foreach (var (x, y) in new[] { (-5f, -4.4f), (0f, -4.6f), (5f, -4.2f), (-4.6f, 1f), (4.8f, 1.2f) }) Put(x, y, House(x, y, false));
                SKColor[] cloths = [Palette.Cinnabar, Palette.Camp[1], Palette.Gold, Palette.Jade];
                for (var i = 0; i < 3; i++) Put(-4.4f + i * 4.4f, 5.4f, YardProps.Stall(cloths[(i + (int)MathF.Abs(bx)) % 4]), 4);
                Put(0, 1.4f, YardProps.Cart, 3);
                break;
            default:
                Put(0.6f, 0.4f, YardProps.Basin(7, 4.6f));
                Put(-4.4f, -4.6f, (canvas, view) => Carpentry.Pavilion(canvas, view, new Hall(3, 3, 2, RoofCoat.Green) { Gable = 0, Rise = 1.8f }), 7);
                Put(4.4f, -4.8f, House(4, -5, false));
                (float X, float Y, TreeKind Kind)[] trees =
                [
                    (-6, 1, TreeKind.Bamboo), (5.6f, 4.4f, TreeKind.Willow), (-3.4f, 5.4f, TreeKind.Blossom), (1.4f, -4.8f, TreeKind.Pine),
                    (2, 5.8f, TreeKind.Bamboo),
                ];
                foreach (var (x, y, tree) in trees) Put(x, y, YardProps.Tree(3.4f + Chance.At((int)(bx + x), (int)by, 58), tree), 5);
                break;
        }
    }

    static Piece Dwelling(int seed, bool turned)
    {
        var (length, depth) = (4.6f + Chance.At(seed, 1, 1), 2.8f + Chance.At(seed, 2, 1) * 0.6f);
        var coat = Chance.At(seed, 3, 1) < 0.8f ? RoofCoat.Grey : RoofCoat.Thatch;
        var hall = new Hall(turned ? depth : length, turned ? length : depth, 1.6f, coat)
        {
            Gable = turned ? 0.5f : 1, Bays = turned ? 1 : 3, Overhang = 0.5f, Rise = 1.3f, Lift = 0.3f, Column = Palette.Wood,
            Wall = Chance.At(seed, 4, 1) < 0.6f ? Pigment.Plaster : Palette.Wood,
        };
        return (canvas, view) => Carpentry.Hall(canvas, view, hall);
    }

    /// <summary>How far a place lies outside the wall.</summary>
    static float Outside(float x, float y) => MathF.Max(MathF.Abs(x) - HalfX, MathF.Abs(y) - HalfY);

    static bool IsFarmland(float x, float y) => Outside(x, y) > 15 && MathF.Abs(x) > 8 && Chance.Cloud(x / 34, y / 34, 47, 2) > 0.55f;

    static void PlaceFields(List<Standing> pieces)
    {
        SKColor[] crops =
            [Palette.Mix(Palette.Jade, Palette.Gold, 0.3f), Palette.Mix(Palette.Gold, Palette.Rarity[5], 0.25f), Palette.Mix(Palette.Jade, Palette.Gold, 0.6f)];
        for (var row = -14; row <= 14; row++)
            for (var column = -14; column <= 14; column++)
            {
                var (x, y) = (column * 8.6f, row * 7.4f);
                if (!IsFarmland(x, y)) continue;
                var (crop, kind) = (Palette.Mix(crops[(int)(Chance.At(column, row, 48) * 3)], Grass, 0.4f), Chance.At(column, row, 49));
                if (kind < 0.12f) pieces.Add(new(x, y, 6, Dwelling(column * 31 + row, false)));
                else if (kind < 0.34f) pieces.Add(new(x, y, 7, Paddy));
                else pieces.Add(new(x, y, 7, YardProps.Field(7.9f, 6.7f, crop)));
                if (kind is > 0.34f and < 0.46f) pieces.Add(new(x + 1.5f, y + 0.6f, 3, YardProps.Scarecrow));
                else if (kind > 0.86f) foreach (var hay in new[] { -2.4f, 0.2f, 2.6f }) pieces.Add(new(x + hay, y + 0.4f * hay, 3, YardProps.Hay(0.7f)));
                if (kind is > 0.5f and < 0.62f) pieces.Add(new(x - 4.2f, y - 3.5f, 5, YardProps.Tree(2.6f + 3 * (kind - 0.5f), WildTree(kind))));
            }
    }

    /// <summary>A flooded field with rows of seedlings, in which the sky is seen.</summary>
    static void Paddy(SKCanvas canvas, Oblique view) => canvas.On(view.Ground(0, 0), () =>
    {
        var pool = new SKRect(-3.8f, -3.2f, 3.8f, 3.2f);
        canvas.Box(pool.Left - 0.3f, pool.Top - 0.3f, pool.Width + 0.6f, pool.Height + 0.6f, Palette.Mix(Soil, Palette.Ink, 0.25f));
        using var water = Brush.Plain(pool);
        canvas.Wash(water, pool.Location, new SKPoint(pool.Right, pool.Bottom), Palette.Mix(Water, Palette.Paper, 0.5f), Palette.Mix(Water, Grass, 0.35f));
        for (var y = pool.Top + 0.55f; y < pool.Bottom; y += 0.75f)
            for (var x = pool.Left + 0.5f; x < pool.Right - 0.2f; x += 0.62f)
                canvas.Line(new SKPoint(x, y), new SKPoint(x + 0.12f, y - 0.32f), Palette.Mix(Palette.Jade, Palette.Gold, 0.25f), 0.13f);
    });

    /// <summary>Things that people leave beside their houses.</summary>
    static void PlaceClutter(List<Standing> pieces)
    {
        Piece[] things =
            [YardProps.Crates, YardProps.Sacks, YardProps.Cart, YardProps.Logs, YardProps.Jars, YardProps.Rocks, YardProps.Hay(0.8f), YardProps.Grass(3)];
        foreach (var lot in Lots.Where(lot => lot.Size == 1))
            foreach (var (x, y) in new[] { (-6.4f, 3.4f), (6.6f, 5.2f), (-2.6f, -6.7f) })
            {
                var pick = (int)(Chance.At((int)(lot.X + x), (int)(lot.Y + y), 55) * things.Length);
                pieces.Add(new(lot.X + x, lot.Y + y, 3, (canvas, view) => things[pick](canvas, view.Grow(0.85f))));
            }
    }

    static void PlaceMountains(List<Standing> pieces)
    {
        for (var i = 0; i < 34; i++)
        {
            var foot = new SKPoint((i + Chance.At(i, 1, 52)) * Width / 33, 40 + 150 * Chance.At(i, 2, 52) + 150 * MathF.Pow(MathF.Abs(i / 16.5f - 1), 2));
            var (p, size, seed) = (View.GroundUnder(foot), 150 + 150 * Chance.At(i, 3, 52), i);
            if (Outside(p.X, p.Y) > 18) pieces.Add(new(p.X, p.Y, 16, (canvas, view) =>
                MountainBrush.Peak(canvas, view.At(0, 0), size * 1.5f, size * 1.1f, seed, MeadowTint)));
        }
    }

    static readonly MountainTint MeadowTint = MountainTint.Map with { Low = Grass };

    static void PlaceTrees(List<Standing> pieces)
    {
        for (var row = -22; row <= 22; row++)
            for (var column = -26; column <= 26; column++)
            {
                var (x, y) = ((column + Chance.At(column, row, 41)) * 4.5f, (row + Chance.At(column, row, 42)) * 4.5f);
                var onRoad = MathF.Abs(x) < 6 && y > 0;
                var onField = IsFarmland(x + 4, y) || IsFarmland(x - 4, y) || IsFarmland(x, y + 4) || IsFarmland(x, y - 4);
                if (Outside(x, y) < 13 || onRoad || onField || Chance.Cloud(x / 18, y / 18, 43) < 0.52f) continue;
                pieces.Add(new(x, y, 5, YardProps.Tree(3.4f + 2 * Chance.At(column, row, 44), WildTree(Chance.At(column, row, 45)))));
            }
        for (var y = -10f; y < HalfY - 4; y += 6)
            foreach (var x in new[] { -4.9f, 4.9f })
                if (MathF.Abs(y - 5) > 8) pieces.Add(new(x, y, 5, (int)y % 4 == 0 ? YardProps.Lamp : YardProps.Tree(3.2f, TreeKind.Willow)));
        foreach (var lot in Lots.Where(lot => lot.Size == 1))
            foreach (var (x, y) in new[] { (-6.6f, -6.4f), (6.5f, -6.6f), (6.8f, 0.4f) })
                pieces.Add(new(lot.X + x, lot.Y + y, 5, YardProps.Tree(2.8f + Chance.At((int)lot.X, (int)(lot.Y + x), 4),
                    WildTree(Chance.At((int)lot.X, (int)(lot.Y + x), 5)))));
    }

    static TreeKind WildTree(float chance) => chance < 0.42f ? TreeKind.Pine : chance < 0.9f ? TreeKind.Broad : TreeKind.Blossom;

    // ---- Contact sheet ----

    public static void Sheet(string folder) => Ink.Save(Path.Combine(folder, "places-city.png"), 1280, 1176, Palette.LacquerDeep, canvas =>
    {
        PaintCut(canvas, SKRect.Create(1280, 720), new SKPoint(1400, 840), 1);
        PaintCut(canvas, SKRect.Create(291, 726, 698, 450), new SKPoint(0, 0), 450 / Height);
    });

    static void PaintCut(SKCanvas canvas, SKRect frame, SKPoint corner, float scale)
    {
        canvas.Save();
        canvas.ClipRect(frame);
        canvas.Translate(frame.Left, frame.Top);
        canvas.Scale(scale);
        canvas.Translate(-corner.X, -corner.Y);
        PaintGround(canvas, SKRect.Create(corner.X, corner.Y, frame.Width / scale, frame.Height / scale));
        foreach (var lot in Lots.OrderBy(lot => View.Nearness(lot.X, lot.Y))) PaintBuilding(canvas, lot, 3, camp: 1);
        canvas.Restore();
    }
}
