using SkiaSharp;

namespace Art;

public enum TownState { Calm, UnderAttack, Ruined }

/// <summary>A town on the map: class 1 is a capital, class 4 an outpost; camps are those of the palette.</summary>
public sealed record Town(float X, float Y, int Class, int Camp, string Name, TownState State = TownState.Calm);

/// <summary>Towns as they stand on the map.</summary>
public static class TownIcon
{
    /// <summary>A town with its name plate.</summary>
    public static void Paint(SKCanvas canvas, Town town)
    {
        PaintWalls(canvas, town);
        if (town.State == TownState.UnderAttack) CrossedSwords(canvas, ViewOf(town).At(0, 0, 17 - town.Class * 2.2f), 44);
        Plate(canvas, town, Palette.Camp[town.State == TownState.Ruined ? 0 : town.Camp]);
    }

    static Oblique ViewOf(Town town) => new(new SKPoint(town.X, town.Y), 5.6f, Buildings.Yaw, Buildings.Pitch);

    /// <summary>Only what stands on the ground. The game flies flags of its own over its towns.</summary>
    public static void PaintWalls(SKCanvas canvas, Town town, bool flag = true)
    {
        var view = ViewOf(town);
        var ruined = town.State == TownState.Ruined;
        var camp = Palette.Camp[ruined ? 0 : town.Camp];
        var coat = new RoofCoat(ruined ? Palette.InkSoft : Palette.Mix(camp, Palette.Ink, 0.12f), ruined ? Palette.InkSoft : Palette.Gold, Palette.Lacquer);
        switch (town.Class)
        {
            case 1: Walled(canvas, view, 22, 17, coat, true, 3); break;
            case 2: Walled(canvas, view, 17, 13, coat, true, 2); break;
            case 3: Walled(canvas, view, 12, 10, coat, false, 1); break;
            default: Outpost(canvas, view, coat); break;
        }
        if (ruined) Ruin(canvas, view, town.Class);
        else if (flag) Flag(canvas, view.At(town.Class == 4 ? 1.8f : -2.6f, 0, 10.5f - town.Class), 30 - town.Class * 3, camp);
        if (town.State == TownState.UnderAttack) Attack(canvas, view, town.Class);
    }

    static void Walled(SKCanvas canvas, Oblique view, float width, float depth, RoofCoat coat, bool towers, int storeys)
    {
        var (x, y, high) = (width / 2, depth / 2, 2.4f);
        using var ground = Brush.Polygon(view.At(-x - 2, -y - 2), view.At(x + 2, -y - 2), view.At(x + 2, y + 2), view.At(-x - 2, y + 2));
        Ink.Shadow(canvas, ground, 2, 3, 6, 120);
        canvas.Fill(ground, Pigment.Earth);
        Carpentry.Rampart(canvas, view.Move(0, -y), width, 1.6f, high, Pigment.Stone, false);
        Carpentry.Rampart(canvas, view.Move(-x, 0), 1.6f, depth, high, Pigment.Stone, false);
        var house = new Hall(4.4f, 3, 1.8f, RoofCoat.Grey) { Gable = 1, Rise = 1.5f, Bays = 2, Overhang = 0.6f };
        foreach (var (hx, hy) in new[] { (-0.62f, -0.5f), (0.62f, -0.5f), (-0.62f, 0.45f), (0.62f, 0.45f) })
            if (storeys > 1) Carpentry.Hall(canvas, view.Move(hx * x, hy * y), house);
        var main = new Hall(width * 0.36f, depth * 0.34f, 2.6f, coat) { Bays = 3, Overhang = 1.1f };
        Carpentry.Tower(canvas, view.Move(0, -0.1f * y, 0.6f), main, storeys, 0.76f, 1.8f);
        Carpentry.Rampart(canvas, view.Move(x, 0), 1.6f, depth, high, Pigment.Stone);
        Carpentry.Rampart(canvas, view.Move(0, y), width, 1.6f, high, Pigment.Stone);
        canvas.On(view.Front(0, y + 0.8f), () => Carpentry.Arch(canvas, 2, 1.9f, false, Pigment.Stone));
        Carpentry.Hall(canvas, view.Move(0, y, high), new Hall(4, 2, 1.4f, coat) { Bays = 2, Overhang = 0.7f });
        if (!towers) return;
        var turret = new Hall(2, 2, 1.3f, coat) { Gable = 0, Bays = 1, Overhang = 0.6f, Rise = 1.4f };
        foreach (var (tx, ty) in new[] { (-x, y), (x, -y), (x, y) }) Carpentry.Hall(canvas, view.Move(tx, ty, high), turret);
    }

    static void Outpost(SKCanvas canvas, Oblique view, RoofCoat coat)
    {
        Carpentry.Rampart(canvas, view, 6, 5, 2.2f, Pigment.Stone);
        canvas.On(view.Front(0, 2.5f), () => Carpentry.Arch(canvas, 1.7f, 1.6f, false, Pigment.Stone));
        Carpentry.Tower(canvas, view.Move(0, 0, 2.2f), new Hall(3.6f, 3, 1.8f, coat) { Bays = 2, Gable = 0, Rise = 1.9f }, 1, 0.8f);
    }

    /// <summary>A narrow tower that holds a road.</summary>
    public static void PaintBeacon(SKCanvas canvas, SKRect area, int camp)
    {
        var view = new Oblique(new SKPoint(area.MidX, area.Bottom - area.Height * 0.2f), area.Height / 19, Buildings.Yaw, Buildings.Pitch);
        var coat = new RoofCoat(Palette.Mix(Palette.Camp[camp], Palette.Ink, 0.12f), Palette.Gold, Palette.Lacquer);
        using var ground = Brush.Polygon(view.At(-4, -3.4f), view.At(4, -3.4f), view.At(4, 3.4f), view.At(-4, 3.4f));
        Ink.Shadow(canvas, ground, 2, 3, 6, 120);
        canvas.Fill(ground, Pigment.Earth);
        Carpentry.Rampart(canvas, view, 6, 5, 4.2f, Pigment.Stone);
        canvas.On(view.Front(0, 2.5f), () => Carpentry.Arch(canvas, 1.9f, 2.4f, false, Pigment.Stone));
        Carpentry.Tower(canvas, view.Move(0, 0, 4.2f), new Hall(3.8f, 3.2f, 2, coat) { Bays = 2, Gable = 0, Rise = 1.9f }, 2, 0.78f);
    }

    /// <summary>The flag by which the owner is known from far away.</summary>
    static void Flag(SKCanvas canvas, SKPoint foot, float size, SKColor camp)
    {
        canvas.Line(foot, foot - new SKPoint(0, size * 1.2f), Palette.LacquerDeep, 2.4f);
        using var cloth = PlaceBrush.Smooth(
        [
            foot - new SKPoint(0, size * 1.2f), foot + new SKPoint(-size * 0.5f, -size * 1.28f), foot + new SKPoint(-size, -size * 1.08f),
            foot + new SKPoint(-size * 0.8f, -size * 0.82f), foot + new SKPoint(-size * 0.98f, -size * 0.5f),
            foot + new SKPoint(-size * 0.45f, -size * 0.66f), foot - new SKPoint(0, size * 0.58f),
        ], true);
        canvas.Line(cloth, Palette.LacquerDeep, 3.4f);
        canvas.Wash(cloth, foot, foot - new SKPoint(size, 0), Palette.Light(camp, 0.12f), camp, Palette.Light(camp, 0.2f));
        canvas.Line(cloth, Palette.Gold, 1.3f);
    }

    static void Ruin(SKCanvas canvas, Oblique view, int level)
    {
        for (var i = 0; i < 3; i++) YardProps.Smoke(canvas, view.At(-4 + i * 4, 0, 3), view.Scale * (3.6f - level * 0.4f), Palette.Ink.WithAlpha(150));
    }

    static void Attack(SKCanvas canvas, Oblique view, int level)
    {
        YardProps.Smoke(canvas, view.At(5 - level, -1, 4), view.Scale * 3.4f, Palette.Ink.WithAlpha(140));
        PlaceBrush.Glow(canvas, view.At(4 - level, 2, 2), view.Scale * 3, Palette.Rarity[5].WithAlpha(210));
    }

    public static void CrossedSwords(SKCanvas canvas, SKPoint centre, float size)
    {
        canvas.Dot(centre.X, centre.Y, size * 0.62f, Palette.Ink.WithAlpha(170));
        canvas.Dot(centre.X, centre.Y, size * 0.56f, Palette.Cinnabar);
        using var ring = Brush.Nib(Palette.Gold, size * 0.05f);
        canvas.DrawCircle(centre, size * 0.5f, ring);
        foreach (var turn in new[] { 45f, -45 })
        {
            canvas.Save();
            canvas.Translate(centre.X, centre.Y);
            canvas.RotateDegrees(turn);
            using var blade = Brush.Polygon(new(-size * 0.05f, size * 0.2f), new(-size * 0.05f, -size * 0.4f),
                new(0, -size * 0.5f), new(size * 0.05f, -size * 0.4f), new(size * 0.05f, size * 0.2f));
            canvas.Line(blade, Palette.Ink, size * 0.05f);
            canvas.Fill(blade, Palette.Paper);
            canvas.Box(-size * 0.15f, size * 0.18f, size * 0.3f, size * 0.06f, Palette.Gold);
            canvas.Box(-size * 0.035f, size * 0.2f, size * 0.07f, size * 0.2f, Palette.Lacquer);
            canvas.Restore();
        }
    }

    static void Plate(SKCanvas canvas, Town town, SKColor camp)
    {
        var size = 27 - town.Class * 2;
        var width = size * (town.Name.Length + 1.7f);
        var at = new SKPoint(town.X, town.Y + 78 - town.Class * 11);
        using var outline = new SKPathBuilder();
        outline.AddRoundRect(SKRect.Create(at.X - width / 2, at.Y - size * 0.72f, width, size * 1.44f), size * 0.3f, size * 0.3f);
        using var plate = outline.Detach();
        Ink.Shadow(canvas, plate, 1, 2, 3, 140);
        canvas.Wash(plate, new(0, at.Y - size), new(0, at.Y + size), Palette.Lacquer, Palette.LacquerDeep);
        canvas.Line(plate, Palette.Gold, 1.6f);
        canvas.Dot(at.X - width / 2 + size * 0.6f, at.Y, size * 0.32f, Palette.Gold);
        canvas.Dot(at.X - width / 2 + size * 0.6f, at.Y, size * 0.26f, camp);
        Ink.Write(canvas, town.Name, at + new SKPoint(size * 0.32f, 0), size, Palette.GoldLight);
    }
}
