using SkiaSharp;

namespace Art;

public enum BuildingKind
{
    Palace, Farm, Market, Storehouse, Barracks, Stable, ArcheryRange, SiegeWorkshop, Forge, Tavern,
    Inn, Academy, Altar, SteleGarden, TradeHouse, Embassy, MilitaryOffice, DrumTower, Gate, Treasury,
}

public enum BuildingState { Standing, UnderConstruction, EmptyLot }

/// <summary>The buildings of a city, each on a square lot ten units wide, all seen from the same side.</summary>
public static class Buildings
{
    public const float Lot = 10;
    public const float Yaw = 0.44f;
    public const float Pitch = 0.52f;

    /// <summary>The view in which a lot fills the foot of the frame and the tallest roof still fits.</summary>
    public static Oblique ViewIn(SKRect frame)
    {
        var (sin, cos) = MathF.SinCos(Yaw);
        var scale = MathF.Min(frame.Width / (Lot * (sin + cos) * 1.04f), frame.Height / 15.2f);
        var half = Lot / 2 * (sin + cos) * MathF.Sin(Pitch) * scale;
        return new Oblique(new SKPoint(frame.MidX, frame.Bottom - half * 1.06f), scale, Yaw, Pitch);
    }

    /// <summary>Paints a building into a frame a little higher than wide.</summary>
    public static void Paint(SKCanvas canvas, SKRect frame, BuildingKind kind, int level = 1, BuildingState state = BuildingState.Standing, int camp = 0) =>
        Paint(canvas, ViewIn(frame), kind, level, state, camp);

    /// <summary>Paints a building around the origin of a view, for instance on its lot in the city.</summary>
    public static void Paint(SKCanvas canvas, Oblique view, BuildingKind kind, int level = 1, BuildingState state = BuildingState.Standing, int camp = 0)
    {
        var yard = new Yard();
        Verge(yard);
        if (state == BuildingState.EmptyLot) EmptyLot(yard);
        else if (state == BuildingState.UnderConstruction) Construction(yard, level);
        else Build(yard, kind, level, Palette.Camp[camp]);
        var (centre, reach) = (view.At(0, 0), view.Scale * Lot);
        var high = kind is BuildingKind.Palace or BuildingKind.Academy or BuildingKind.DrumTower or BuildingKind.Gate or BuildingKind.Altar ? 1.5f : 1;
        PlaceBrush.Glaze(canvas, new SKRect(centre.X - reach * 0.74f, centre.Y - reach * high, centre.X + reach * 0.74f, centre.Y + reach * 0.42f), () =>
        {
            LotGround(canvas, view, level, state);
            yard.Paint(canvas, view);
        });
    }

    /// <summary>Grass along the edge of the lot.</summary>
    static void Verge(Yard yard)
    {
        (float X, float Y, int Seed)[] tufts =
            [(-4.7f, -2.6f, 1), (-4.6f, 2.2f, 2), (-1.9f, 4.7f, 3), (2.2f, 4.8f, 4), (4.7f, 3.2f, 5), (4.8f, -1, 6), (1.2f, -4.7f, 7), (-3.2f, -4.8f, 8)];
        foreach (var (x, y, seed) in tufts) yard.Put(x, y, YardProps.Grass(seed));
    }

    static void Build(Yard yard, BuildingKind kind, int level, SKColor camp)
    {
        switch (kind)
        {
            case BuildingKind.Palace: Palace(yard, level, camp); break;
            case BuildingKind.Farm: Farm(yard, level); break;
            case BuildingKind.Market: Market(yard, level); break;
            case BuildingKind.Storehouse: Storehouse(yard, level); break;
            case BuildingKind.Barracks: Barracks(yard, level, camp); break;
            case BuildingKind.Stable: Stable(yard, level); break;
            case BuildingKind.ArcheryRange: ArcheryRange(yard, level, camp); break;
            case BuildingKind.SiegeWorkshop: SiegeWorkshop(yard, level); break;
            case BuildingKind.Forge: Forge(yard, level); break;
            case BuildingKind.Tavern: Tavern(yard, level); break;
            case BuildingKind.Inn: Inn(yard, level); break;
            case BuildingKind.Academy: Academy(yard, level); break;
            case BuildingKind.Altar: Altar(yard, level); break;
            case BuildingKind.SteleGarden: SteleGarden(yard, level); break;
            case BuildingKind.TradeHouse: TradeHouse(yard, level); break;
            case BuildingKind.Embassy: Embassy(yard, level); break;
            case BuildingKind.MilitaryOffice: MilitaryOffice(yard, level, camp); break;
            case BuildingKind.DrumTower: DrumTower(yard, level); break;
            case BuildingKind.Gate: Gate(yard, level, camp); break;
            case BuildingKind.Treasury: Treasury(yard, level); break;
        }
    }

    // ---- The ground under a building ----

    static void LotGround(SKCanvas canvas, Oblique view, int level, BuildingState state)
    {
        var half = Lot / 2;
        Span<SKPoint> rim = stackalloc SKPoint[40];
        for (var i = 0; i < rim.Length; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / rim.Length);
            var square = MathF.Pow(MathF.Pow(MathF.Abs(cos), 9) + MathF.Pow(MathF.Abs(sin), 9), -1 / 9f);
            var reach = half * square * (0.985f + 0.03f * Chance.At(i, 3, 11));
            rim[i] = view.At(cos * reach, sin * reach);
        }
        using var shape = PlaceBrush.Smooth(rim, true);
        var earth = state == BuildingState.Standing && level > 1 ? Pigment.Stone : Pigment.Earth;
        Ink.Shadow(canvas, shape, view.Scale * 0.15f, view.Scale * 0.2f, view.Scale * 0.3f, 90);
        canvas.Wash(shape, view.At(-half, -half), view.At(half, half), Palette.Light(earth, 0.12f), earth, Palette.Dark(earth, 0.14f));
        canvas.Line(shape, Palette.Dark(earth, 0.45f).WithAlpha(160), view.Scale * 0.07f);
        if (earth != Pigment.Stone) return;
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.On(view.Ground(0, 0), () => PlaceBrush.Pave(canvas, new SKRect(-half, -half, half, half), earth.WithAlpha(0)));
        canvas.Restore();
    }

    static void EmptyLot(Yard yard)
    {
        foreach (var (x, y) in new[] { (-4f, -4f), (4f, -4f), (-4f, 4f), (4f, 4f) }) yard.Put(x, y, YardProps.Stake);
        yard.Put(0, -4, YardProps.Rope(8, true), -0.1f);
        yard.Put(0, 4, YardProps.Rope(8, true));
        yard.Put(-4, 0, YardProps.Rope(8, false));
        yard.Put(4, 0, YardProps.Rope(8, false));
        yard.Put(0, 0.4f, YardProps.Board("空"));
        yard.Put(-2.4f, -1.8f, YardProps.Grass(1));
        yard.Put(2.6f, 1.6f, YardProps.Grass(2));
        yard.Put(-1.6f, 2.4f, YardProps.Grass(3));
        yard.Put(2.2f, -2.4f, YardProps.Rocks);
    }

    static void Construction(Yard yard, int level)
    {
        var hall = new Hall(6.2f, 4.4f, 2.6f + level * 0.3f, RoofCoat.Grey) { Face = FaceKind.Open };
        yard.Put(0, -0.6f, (canvas, view) => Carpentry.Terrace(canvas, view, 7.4f, 5.6f, 0.7f, Pigment.Stone), -0.5f);
        yard.Put(0, -0.6f, (canvas, view) => Carpentry.Skeleton(canvas, view.Move(0, 0, 0.7f), hall));
        yard.Put(-3.4f, 3.4f, YardProps.Logs);
        yard.Put(2.6f, 3.6f, YardProps.Bricks);
        yard.Put(4.3f, 1.2f, YardProps.Sacks);
    }

    // ---- The kinds ----

    static RoofCoat Coat(int level, RoofCoat best) => level switch { 1 => RoofCoat.Grey, 2 => RoofCoat.Grey with { Ridge = Palette.Gold }, _ => best };

    /// <summary>Built from finer parts than the others, since the city shows it twice as large.</summary>
    static void Palace(Yard yard, int level, SKColor camp)
    {
        const float fine = 0.58f;
        var marble = Palette.Mix(Pigment.Stone, Palette.Paper, 0.6f);
        yard.Put(0, -0.3f, (canvas, view) =>
        {
            view = view.Grow(fine);
            for (var i = 0; i < level; i++)
                Carpentry.Terrace(canvas, view.Move(0, -0.5f * i, 0.85f * i), 16 - i * 1.9f, 12.6f - i * 1.7f, 0.85f, marble, rail: true);
            view = view.Move(0, -0.5f * level, 0.85f * level);
            var wing = new Hall(2.6f, 4, 2.5f, RoofCoat.Gold) { Bays = 1, Overhang = 0.8f, Gable = 0 };
            if (level > 1) Carpentry.Tower(canvas, view.Move(-5.2f, -1.2f), wing, level - 1, 0.8f);
            Carpentry.Tower(canvas, view, new Hall(8, 5.2f, 3.2f, RoofCoat.Gold) { Bays = 7, Overhang = 1.2f }, level, 0.76f, upper: 1.7f);
            if (level > 1) Carpentry.Tower(canvas, view.Move(5.3f, 1), wing, level - 1, 0.8f);
        });
        foreach (var x in new[] { -4, -1.6f, 1.6f, 4 })
            yard.Put(x, 4.4f, (canvas, view) => (MathF.Abs(x) > 2 ? YardProps.Banner("漢", camp, 5) : YardProps.Lamp)(canvas, view.Grow(fine)));
    }

    static void Farm(Yard yard, int level)
    {
        yard.Put(-2.5f, 2.2f, YardProps.Field(4.4f, 4.6f, Palette.Mix(Palette.Jade, Palette.Gold, 0.3f)), -9);
        var crop = level > 1 ? Palette.Mix(Palette.Gold, Palette.Rarity[5], 0.3f) : Palette.Mix(Palette.Jade, Palette.Gold, 0.55f);
        yard.Put(2.4f, 2.4f, YardProps.Field(4.2f, 4.2f, crop), -9);
        if (level > 2) yard.Put(2.9f, -2.6f, YardProps.Field(3.4f, 3.6f, Palette.Mix(Palette.Jade, Palette.Gold, 0.1f)), -9);
        var home = new Hall(3.8f + level * 0.3f, 3, 1.9f, RoofCoat.Thatch)
        {
            Wall = Pigment.Plaster, Column = Palette.Wood, Bays = 3, Rise = 2.1f, Lift = 0.2f, Gable = 0.6f, Face = FaceKind.Plain,
        };
        yard.Put(-1.8f, -2.4f, (canvas, view) => Carpentry.Hall(canvas, view, home));
        yard.Put(2.2f, -3.4f, YardProps.Hay(1.2f));
        if (level > 1) yard.Put(3.8f, -1.6f, YardProps.Hay(0.9f));
        if (level > 2) yard.Put(0.2f, 0.4f, YardProps.WaterWheel);
        yard.Put(0, 4.3f, YardProps.Scarecrow);
        yard.Put(-4.4f, -3.8f, YardProps.Tree(3.2f, TreeKind.Broad));
    }

    static void Market(Yard yard, int level)
    {
        SKColor[] cloth = [Palette.Cinnabar, Pigment.Azurite, Palette.Gold, Palette.Jade, Palette.Rarity[5], Palette.Camp[3]];
        var stalls = 2 + level * 2;
        for (var i = 0; i < Math.Min(6, stalls); i++)
            yard.Put(-3 + i % 3 * 3, i < 3 ? -2.8f : 0.4f, YardProps.Stall(cloth[i]));
        yard.Put(0, 3.7f, YardProps.Archway(level, "市"));
        yard.Put(-3.6f, 2.9f, YardProps.Crates);
        if (level > 1) yard.Put(3.6f, 3.1f, YardProps.Jars);
    }

    static void Storehouse(Yard yard, int level)
    {
        var coat = level < 3 ? RoofCoat.Thatch : RoofCoat.Green;
        yard.Put(-2.4f, -2.2f, YardProps.Granary(1.7f, 2.5f, coat));
        yard.Put(2.3f, -2.4f, YardProps.Granary(1.7f, 2.5f, coat));
        if (level > 1) yard.Put(-2.6f, 1.8f, YardProps.Granary(1.6f, 2.2f, coat));
        yard.Put(2.2f, 1.7f, YardProps.Granary(1.6f, 2.2f, coat));
        yard.Put(-0.2f, 3.6f, YardProps.Sacks);
        if (level > 2) yard.Put(4, 3.8f, YardProps.Sacks);
        yard.Put(-4, 3.8f, YardProps.Cart);
    }

    /// <summary>Thick walls without windows, and what didn't fit inside.</summary>
    static void Treasury(Yard yard, int level)
    {
        var vault = new Hall(5.4f, 3.4f, 2.5f, Coat(level, RoofCoat.Gold))
        {
            Bays = 5, Face = FaceKind.Plain, Wall = Pigment.Stone, Column = Pigment.Slate, Overhang = 0.6f,
        };
        if (level > 1) yard.Put(3.4f, -3, (canvas, view) => Carpentry.Hall(canvas, view, vault with { Width = 2.4f, Depth = 2.8f, Height = 1.8f, Bays = 3 }));
        yard.Put(-1.2f, -2.2f, (canvas, view) => Carpentry.Tower(canvas, view, vault, level > 2 ? 2 : 1, 0.7f, upper: 1.4f));
        yard.Put(-4.1f, 3.4f, YardProps.Banner("銀", Pigment.Azurite, 4.6f));
        yard.Put(-1.4f, 2.2f, YardProps.Ingots);
        yard.Put(3.5f, 1, YardProps.Crates);
        if (level > 1) yard.Put(1.6f, 3.2f, YardProps.Ingots);
        if (level > 2) yard.Put(4.1f, 3.7f, YardProps.Ingots);
    }

    static void Barracks(Yard yard, int level, SKColor camp)
    {
        var hall = new Hall(8, 2.6f, 2.1f, Coat(level, RoofCoat.Blue))
        {
            Gable = 1, Bays = 5, Face = FaceKind.Boards, Wall = Palette.Wood, Overhang = 0.6f, Rise = 1.5f,
        };
        yard.Put(0, -3.2f, (canvas, view) => Carpentry.Hall(canvas, view, hall));
        if (level > 1) yard.Put(-3.5f, 0.4f, (canvas, view) => Carpentry.Hall(canvas, view, hall with { Width = 2.2f, Depth = 3.8f, Bays = 1, Gable = 0.5f }));
        if (level > 2) yard.Put(3.8f, 0.2f, YardProps.Watchtower(camp));
        yard.Put(0.4f, 0.6f, YardProps.Rack, 0.4f);
        yard.Put(2.2f, 2.6f, YardProps.Dummy);
        yard.Put(0.4f, 3, YardProps.Dummy);
        yard.Put(-4, 4, YardProps.Banner("兵", camp, 4.4f));
        if (level > 1) yard.Put(4, 4, YardProps.Banner("兵", camp, 4.4f));
    }

    static void Stable(Yard yard, int level)
    {
        var coat = level == 1 ? RoofCoat.Thatch : Coat(level, RoofCoat.Green);
        var stable = new Hall(8, 2.8f, 2.3f, coat) { Gable = 1, Bays = 4, Face = FaceKind.Open, Column = Palette.Wood, Overhang = 0.6f, Rise = 1.5f };
        yard.Put(0, -2.9f, (canvas, view) => Carpentry.Hall(canvas, view, stable));
        yard.Put(-2.2f, -0.4f, YardProps.Horse(Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.35f)));
        yard.Put(2.2f, 1.6f, YardProps.Horse(Palette.Mix(Palette.Paper, Palette.InkSoft, 0.15f)));
        if (level > 1) yard.Put(-1.6f, 2.9f, YardProps.Horse(Palette.InkSoft));
        yard.Put(0, 4.5f, YardProps.Fence(9, true));
        yard.Put(4.5f, 0.8f, YardProps.Fence(7, false));
        yard.Put(-4, 1.4f, YardProps.Hay(0.9f));
    }

    static void ArcheryRange(Yard yard, int level, SKColor camp)
    {
        for (var i = 0; i < 1 + level; i++) yard.Put(-3.4f + i * 2.3f, -2.8f, YardProps.Target);
        var pavilion = new Hall(2.8f, 2.8f, 2, Coat(level, RoofCoat.Green)) { Bays = 1, Gable = 0, Rise = 1.7f, Face = FaceKind.Open };
        yard.Put(3, 1.6f, (canvas, view) => Carpentry.Pavilion(canvas, view, pavilion));
        yard.Put(-1.2f, 2.6f, YardProps.Bows);
        yard.Put(-4, 3.8f, YardProps.Banner("射", camp, 4.2f));
        yard.Put(-4.5f, 0, YardProps.Fence(7, false));
        yard.Put(0, -4.5f, YardProps.Fence(9, true));
    }

    static void SiegeWorkshop(Yard yard, int level)
    {
        var shed = new Hall(6.4f, 3, 2.8f, Coat(level, RoofCoat.Blue))
        {
            Gable = 1, Bays = 2, Face = FaceKind.Open, Column = Palette.Wood, Overhang = 0.6f, Rise = 1.6f,
        };
        yard.Put(-0.8f, -2.9f, (canvas, view) => Carpentry.Hall(canvas, view, shed));
        yard.Put(0.2f, 1.9f, YardProps.Catapult);
        if (level > 1) yard.Put(3.9f, -1.4f, YardProps.SiegeTower(level));
        yard.Put(-3.8f, 1.8f, YardProps.Logs);
        yard.Put(3.6f, 3.6f, YardProps.Stones);
    }

    static void Forge(Yard yard, int level)
    {
        var smithy = new Hall(5, 3.4f, 2.1f, Coat(level, RoofCoat.Gold))
        {
            Gable = 1, Bays = 3, Face = FaceKind.Open, Column = Palette.Wood, Overhang = 0.6f, Rise = 1.6f,
        };
        yard.Put(-1.6f, -2.2f, (canvas, view) => Carpentry.Hall(canvas, view, smithy));
        yard.Put(2.9f, -1.2f, YardProps.Furnace(3.6f + level * 0.7f));
        yard.Put(0.6f, 2.2f, YardProps.Anvil);
        yard.Put(-2.8f, 2.6f, YardProps.Rack);
        if (level > 1) yard.Put(3.4f, 3.4f, YardProps.Coal);
    }

    static void Tavern(Yard yard, int level)
    {
        var hall = new Hall(5.4f, 3.8f, 2, Coat(level, RoofCoat.Green)) { Bays = 3, Wall = Palette.Wood };
        yard.Put(-0.4f, -1.6f, (canvas, view) => Carpentry.Tower(canvas, view, hall, level == 1 ? 1 : 2, 0.86f, upper: 1.7f));
        yard.Put(-3.4f, 2.6f, YardProps.Banner("酒", Palette.Cinnabar, 5.2f));
        yard.Put(1.2f, 2.8f, YardProps.Jars);
        yard.Put(3.4f, 1.4f, YardProps.Jars);
        yard.Put(-0.4f, 1.6f, YardProps.LanternRow(5, 2.1f, 2 + level));
        if (level > 2) yard.Put(4.2f, -2.4f, YardProps.Tree(4.4f, TreeKind.Blossom));
    }

    static void Inn(Yard yard, int level)
    {
        var coat = Coat(level, RoofCoat.Blue);
        var main = new Hall(6.4f, 2.8f, 1.9f, coat) { Bays = 4, Wall = Pigment.Plaster, Column = Palette.Wood, Gable = 0.6f, Overhang = 0.6f };
        yard.Put(-0.4f, -3, (canvas, view) => Carpentry.Tower(canvas, view, main, level > 1 ? 2 : 1, 0.92f, upper: 1.6f));
        yard.Put(-3.5f, 0.8f, (canvas, view) => Carpentry.Hall(canvas, view, main with { Width = 2.2f, Depth = 3.6f, Bays = 1 }));
        yard.Put(2.5f, 4.3f, YardProps.Wall(4.4f, true));
        yard.Put(-1.5f, 4.4f, YardProps.Archway(level, "客"), 0.4f);
        yard.Put(2, 1.2f, YardProps.Cart);
        if (level > 2) yard.Put(4, -0.6f, YardProps.Tree(4, TreeKind.Willow));
    }

    static void Academy(Yard yard, int level)
    {
        var library = new Hall(4.4f, 3.6f, 2.1f, Coat(level, RoofCoat.Blue)) { Bays = 3, Wall = Pigment.Plaster, Gable = 0, Rise = 1.8f };
        yard.Put(-1.4f, -2, (canvas, view) => Carpentry.Tower(canvas, view, library, level + (level < 3 ? 1 : 0), 0.84f, upper: 1.5f));
        yard.Put(2.9f, -2.8f, YardProps.Tree(4.6f, TreeKind.Bamboo));
        yard.Put(4.2f, -1.2f, YardProps.Tree(3.8f, TreeKind.Bamboo));
        yard.Put(2.2f, 1.4f, YardProps.MoonWall);
        yard.Put(-1.6f, 2.8f, YardProps.Scroll);
        if (level > 1) yard.Put(4.4f, 3.4f, YardProps.Tree(2.8f, TreeKind.Pine));
    }

    static void Altar(Yard yard, int level)
    {
        var marble = Palette.Mix(Pigment.Stone, Palette.Paper, 0.6f);
        yard.Put(0, -0.5f, (canvas, view) =>
        {
            for (var i = 0; i < level; i++) Carpentry.Cylinder(canvas, view.Move(0, 0, i * 0.55f), 4.3f - i * 0.75f, 0.55f, marble);
            Carpentry.Rotunda(canvas, view.Move(0, 0, level * 0.55f), 1.9f, 1.9f, level == 1 ? 1 : level, level == 1 ? RoofCoat.Grey : RoofCoat.Blue);
        });
        yard.Put(0, 4, YardProps.Burner);
        if (level > 1) foreach (var x in new[] { -3.6f, 3.6f }) yard.Put(x, 3.9f, YardProps.Tree(2.8f, TreeKind.Pine));
    }

    static void SteleGarden(Yard yard, int level)
    {
        yard.Put(-3.3f, -3, YardProps.Tree(5, TreeKind.Pine));
        yard.Put(3.4f, -3.4f, YardProps.Tree(4.4f, TreeKind.Pine));
        var pavilion = new Hall(2.8f, 2.8f, 2.1f, Coat(level, RoofCoat.Green)) { Bays = 1, Gable = 0, Rise = 1.8f, Face = FaceKind.Open };
        yard.Put(0, -2, (canvas, view) => Carpentry.Pavilion(canvas, view, pavilion));
        for (var i = 0; i < 2 + level; i++) yard.Put(-3.4f + i * 1.7f, 1.6f + i % 2 * 1.3f, YardProps.Stele(2.1f));
        yard.Put(3.7f, 0.2f, YardProps.Rocks);
    }

    static void TradeHouse(Yard yard, int level)
    {
        yard.Put(0, 2.8f, YardProps.Basin(9.4f, 3.8f), -9);
        var hall = new Hall(6, 3.2f, 2, Coat(level, RoofCoat.Gold)) { Bays = 4, Wall = Palette.Wood };
        yard.Put(-0.6f, -2.6f, (canvas, view) => Carpentry.Tower(canvas, view, hall, level > 2 ? 2 : 1, 0.8f, upper: 1.5f));
        yard.Put(3.9f, -0.4f, YardProps.Crates);
        yard.Put(-3.6f, 0.2f, YardProps.Cloths);
        yard.Put(0.6f, 2.9f, YardProps.Junk(level));
    }

    static void Embassy(Yard yard, int level)
    {
        yard.Put(0, 1.8f, YardProps.Carpet(1.6f, 6), -9);
        yard.Put(0, -2.8f, (canvas, view) => Carpentry.Hall(canvas, view, new Hall(6, 3, 2.3f, Coat(level, RoofCoat.Green)) { Bays = 3 }));
        foreach (var x in new[] { -3.7f, 3.7f }) yard.Put(x, 0.4f, YardProps.QueTower(1.2f + level * 0.7f));
        for (var i = 1; i <= 3; i++) yard.Put(-4.6f + i * 1.15f, 3.7f, YardProps.Pennant(Palette.Camp[i]));
        yard.Put(2.5f, 3, YardProps.Parasol);
    }

    static void MilitaryOffice(Yard yard, int level, SKColor camp)
    {
        yard.Put(0, -4.5f, YardProps.Palisade(9, true));
        yard.Put(-4.5f, 0, YardProps.Palisade(9, false), -1);
        yard.Put(0, -0.6f, YardProps.CommandTent(2.5f + level * 0.35f, camp));
        yard.Put(-3, 2.9f, YardProps.Banner("帥", Palette.Cinnabar, 5.6f));
        yard.Put(3.2f, 2.6f, YardProps.Drum(0.8f));
        if (level > 1) yard.Put(0.4f, 3.8f, YardProps.Rack);
        if (level > 2) yard.Put(3.8f, -2.6f, YardProps.Watchtower(camp));
    }

    static void DrumTower(Yard yard, int level)
    {
        var high = 2.4f + level * 0.4f;
        yard.Put(0, 0, (canvas, view) =>
        {
            Carpentry.Rampart(canvas, view, 6.6f, 5.4f, high, Pigment.Stone);
            canvas.On(view.Front(0, 2.7f), () => Carpentry.Arch(canvas, 1.7f, high * 0.72f, false, Pigment.Stone));
            var tower = new Hall(4.8f, 3.6f, 3.1f, Coat(level, RoofCoat.Gold)) { Bays = 3, Overhang = 0.6f, Rise = 1.6f };
            Carpentry.Pavilion(canvas, view.Move(0, 0, high), tower, (c, v) => YardProps.Drum(1.25f)(c, v.Move(0, 0.9f)));
            if (level > 2) Carpentry.Hall(canvas, view.Move(0, 0, high + tower.Eave(view) + 0.75f),
                tower with { Width = 3, Depth = 2.1f, Height = 1.2f, Rise = 1.3f });
        });
    }

    static void Gate(Yard yard, int level, SKColor camp)
    {
        var high = 2.8f + level * 0.4f;
        yard.Put(0, 0, (canvas, view) =>
        {
            Carpentry.Rampart(canvas, view, 9.6f, 3, high * 0.8f, Pigment.Stone);
            Carpentry.Rampart(canvas, view.Move(0, 0.3f), 5.6f, 3.8f, high, Pigment.Stone);
            canvas.On(view.Front(0, 2.2f), () => Carpentry.Arch(canvas, 2, high * 0.74f, true, Pigment.Stone));
            Carpentry.Tower(canvas, view.Move(0, 0.2f, high), new Hall(4.6f, 2.6f, 1.7f, Coat(level, RoofCoat.Green)) { Bays = 3 },
                level > 1 ? 2 : 1, 0.88f, upper: 1.3f);
        });
        foreach (var x in new[] { -3.8f, 3.8f }) yard.Put(x, 2.6f, YardProps.Banner("門", camp, 4.6f));
    }

    // ---- Contact sheet ----

    public static void Sheet(string folder) => Ink.Save(Path.Combine(folder, "places-buildings.png"), 1600, 1200, Palette.LacquerDeep, canvas =>
    {
        canvas.Clear(Palette.Mix(Palette.Mix(Palette.Jade, Palette.Gold, 0.4f), Palette.PaperDark, 0.55f));
        var kinds = Enum.GetValues<BuildingKind>();
        for (var i = 0; i < 21; i++)
        {
            var (frame, known) = (SKRect.Create(i % 7 * 228 + 5, i / 7 * 288 - 16, 218, 290), i < kinds.Length);
            Paint(canvas, frame, known ? kinds[i] : default, 3, known ? BuildingState.Standing : (BuildingState)(i - kinds.Length + 1), 1 + i % 3);
        }
        for (var i = 0; i < kinds.Length; i++)
            for (var level = 1; level < 4; level++)
                Paint(canvas, SKRect.Create(i * 84 + 4, 752 + level * 108, 80, 112), kinds[i], level, BuildingState.Standing, 1 + i % 3);
    });
}
