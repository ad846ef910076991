using SkiaSharp;

namespace Art;

/// <summary>What the feasts are played on: the thatched cottage, the peach garden, and the silver wheel.</summary>
static class FestivalPainters
{
    public static readonly Dictionary<string, Action<SKCanvas>> Scenes = new() { ["cottage"] = Cottage, ["garden"] = static canvas => Garden(canvas, 846), ["wheel"] = WheelStage };

    public static readonly Dictionary<string, Painter> All = new()
    {
        ["cottage-stage"] = new((c, r, _) => WholeScreen.Fit(c, r, Cottage), 1280, 720),
        ["garden-stage"] = new((c, r, _) => WholeScreen.Fit(c, r, Garden), 1280, 720),
        ["wheel-stage"] = new((c, r, _) => WholeScreen.Fit(c, r, WheelStage), 1280, 720),
        ["cottage-strip"] = new((c, r, _) => Strip(c, r, Cottage), 548, 190),
        ["garden-strip"] = new((c, r, _) => Strip(c, r, Garden), 548, 190),
        ["wheel-strip"] = new((c, r, _) => Strip(c, r, WheelStage), 548, 190),
        ["silver-wheel"] = new((c, r, _) => Wheel(c, r), 560, 560),
    };

    /// <summary>The part of a scene where the players stand.</summary>
    static void Strip(SKCanvas canvas, SKRect area, Action<SKCanvas> scene)
    {
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(area, 12), antialias: true);
        var height = area.Width * 720 / 1280;
        WholeScreen.Fit(canvas, SKRect.Create(area.Left, area.Bottom - height * 0.9f, area.Width, height), scene);
        canvas.Restore();
    }

    /// <summary>The ground is high, so that buttons have room before the players' feet.</summary>
    const float Ground = 590;

    // ---- the thatched cottage ---------------------------------------------------------------------------------

    static void Cottage(SKCanvas canvas) => PeoplePainters.Stage(canvas, () =>
    {
        Ranges(canvas, SKColor.Parse("#8A6A48"));
        for (var i = 0; i < 9; i++) Grove.Tree(canvas, new(30 + i * 40 + i % 3 * 9, 574 - i % 2 * 12), 330 - i % 4 * 34, TreeKind.Bamboo, 5 + i);
        var view = new Oblique(new SKPoint(410, 516), 34, 0.34f, 0.42f);
        Carpentry.Block(canvas, view, -5.4f, -3.4f, 0, 10.8f, 6.8f, 0.35f, Pigment.Stone);
        var house = new Hall(8.6f, 4.6f, 3, RoofCoat.Thatch)
        {
            Gable = 1, Lift = 0.1f, Wall = Palette.Mix(Palette.PaperDark, Palette.Wood, 0.25f), Column = Palette.Wood,
        };
        Carpentry.Hall(canvas, view.Move(0, 0, 0.35f), house);
        Fence(canvas, 640, 1290, 574);
        Grove.Tree(canvas, new(1222, 592), 320, TreeKind.Pine, 12);
        PeoplePainters.Actor(canvas, PuppetKind.General, "Idle", 0.2f, 2, true, 770, 598, 160);
        PeoplePainters.Actor(canvas, PuppetKind.Strategist, "Idle", 0.3f, 2, false, 1070, 598, 170);
    }, Ground);

    // ---- the peach garden -------------------------------------------------------------------------------------

    static void Garden(SKCanvas canvas) => Garden(canvas, 640);

    static void Garden(SKCanvas canvas, float altar) => PeoplePainters.Stage(canvas, () =>
    {
        Ranges(canvas, SKColor.Parse("#A0705A"));
        for (var i = 0; i < 10; i++) Grove.Tree(canvas, new(20 + i * 138, 556 - i % 2 * 16), 270 + i % 3 * 40, TreeKind.Blossom, 40 + i);
        Grove.Tree(canvas, new(70, 640), 430, TreeKind.Blossom, 77);
        Grove.Tree(canvas, new(1216, 644), 440, TreeKind.Blossom, 81);
        string[] brothers = ["关羽", "刘备", "张飞"];
        for (var i = 0; i < brothers.Length; i++) Faces.Figure(canvas, SKRect.Create(altar - 320 + i * 215, 226, 210, 294), FaceCast.Of(brothers[i], 0, 0, 0));
        Altar(canvas, altar, 584);
        Petals(canvas);
    }, Ground);

    static void Petals(SKCanvas canvas)
    {
        var dice = new Dice(9);
        for (var i = 0; i < 150; i++)
        {
            canvas.Save();
            canvas.Translate(dice.Between(0, 1280), dice.Between(120, 700));
            canvas.RotateDegrees(dice.Between(0, 180));
            var rose = Palette.Mix(Palette.Cinnabar, Palette.Paper, dice.Between(0.45f, 0.8f)).WithAlpha(210);
            using var petal = new SKPaint { Color = rose, IsAntialias = true };
            canvas.DrawOval(0, 0, dice.Between(3, 7), dice.Between(2, 4), petal);
            canvas.Restore();
        }
    }

    /// <summary>A table with a red cloth, incense and offerings.</summary>
    static void Altar(SKCanvas canvas, float x, float y)
    {
        const float half = 346;
        var top = SKRect.Create(x - half, y - 116, half * 2, 16);
        using var cloth = Brush.Polygon(new(x - half + 12, y - 104), new(x + half - 12, y - 104), new(x + half - 6, y), new(x - half + 6, y));
        canvas.Fill(cloth, Palette.Cinnabar, Palette.Lacquer);
        for (var fold = 24 - half; fold < half; fold += 23)
            canvas.Line(new SKPoint(x + fold * 0.98f, y - 100), new SKPoint(x + fold, y), Palette.Lacquer.WithAlpha(110), 3);
        canvas.Box(x - half + 9, y - 34, half * 2 - 18, 5, Palette.Gold);
        using var board = Brush.Rounded(top, 5);
        canvas.Fill(board, Palette.Light(Palette.Wood, 0.25f), Palette.Wood);
        KitTools.Gild(canvas, board, 2);
        Icons.Draw(canvas, "incense", KitTools.Square(x, y - 152, 78));
        Icons.Draw(canvas, "peach", KitTools.Square(x - 108, y - 140, 50));
        Icons.Draw(canvas, "wine", KitTools.Square(x + 108, y - 142, 56));
    }

    // ---- the silver wheel -------------------------------------------------------------------------------------

    static void WheelStage(SKCanvas canvas) => PeoplePainters.Stage(canvas, () =>
    {
        canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, 1280, 604));
        using var light = SKShader.CreateRadialGradient(new(430, 390), 430, [SKColor.Parse("#E0FFF8E0"), SKColor.Parse("#00FFE9A8")], SKShaderTileMode.Clamp);
        using (var glow = new SKPaint { Shader = light }) canvas.DrawCircle(430, 390, 430, glow);
        for (var i = 0; i < 24; i++)
        {
            using var ray = Brush.Polygon(new(430, 390), Around(new(430, 390), 900, i * 15 - 2.5f), Around(new(430, 390), 900, i * 15 + 2.5f));
            canvas.Fill(ray, SKColor.Parse("#FFF3C8").WithAlpha(46));
        }
        canvas.Restore();
        foreach (var x in (ReadOnlySpan<float>)[56, 804, 1224]) Lantern(canvas, x, 176, 28);
    });

    static SKPoint Around(SKPoint centre, float radius, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new(centre.X + radius * sin, centre.Y - radius * cos);
    }

    /// <summary>A disc of beaten silver in a rim of lacquer and gold, with eight fields around a hub.</summary>
    static void Wheel(SKCanvas canvas, SKRect area)
    {
        var (centre, radius) = (new SKPoint(area.MidX, area.MidY), area.Width / 2 - 10);
        SKPath Disc(float share) => Brush.Build(b => b.AddCircle(centre.X, centre.Y, radius * share, SKPathDirection.Clockwise));
        using var rim = Disc(1);
        using var face = Disc(0.9f);
        KitTools.Glow(canvas, rim, 10, SKColors.Black.WithAlpha(130));
        KitTools.Lacquer(canvas, rim, Palette.Cinnabar, 3);
        KitTools.Gild(canvas, rim, 5);
        for (var i = 0; i < 32; i++)
        {
            var stud = Around(centre, radius * 0.95f, i * 11.25f);
            canvas.Dot(stud.X, stud.Y, i % 4 == 0 ? 6 : 3.4f, i % 4 == 0 ? Palette.GoldLight : Palette.Gold);
        }
        for (var i = 0; i < 8; i++)
        {
            using var field = Brush.Build(b =>
            {
                b.MoveTo(centre);
                for (var a = -22.5f; a <= 22.6f; a += 2.25f) b.LineTo(Around(centre, radius * 0.9f, i * 45 + a));
                b.Close();
            });
            var silver = i % 2 == 0 ? SKColor.Parse("#DDE0DC") : SKColor.Parse("#A9B2B3");
            canvas.Wash(field, Around(centre, radius * 0.9f, i * 45 - 20), Around(centre, radius * 0.2f, i * 45 + 20),
                Palette.Light(silver, 0.35f), silver, Palette.Dark(silver, 0.2f));
        }
        KitTools.Mottle(canvas, face, SKColor.Parse("#5A6468").WithAlpha(60));
        for (var i = 0; i < 8; i++) canvas.Line(Around(centre, radius * 0.3f, i * 45 + 22.5f), Around(centre, radius * 0.9f, i * 45 + 22.5f), Palette.Gold, 4);
        KitTools.Gild(canvas, face, 3);
        KitTools.InnerShadow(canvas, face, 14, SKColors.Black.WithAlpha(110));
        using var hub = Disc(0.33f);
        KitTools.Lacquer(canvas, hub, Palette.Lacquer, 3);
        KitTools.Gild(canvas, hub, 4);
    }

    // ---- what stands around -----------------------------------------------------------------------------------

    /// <summary>Far hills, thin as breath on the screen.</summary>
    static void Ranges(SKCanvas canvas, SKColor ink)
    {
        for (var range = 0; range < 3; range++)
        {
            var foot = 470 + range * 52;
            var ridge = Enumerable.Range(0, 12).Select(i => new SKPoint(i * 118 - 20, foot - 40 - 150 * Chance.At(i, range, 3) + range * 26));
            SKPoint[] crest = [new(-40, 730), new(-40, foot), .. ridge, new(1330, foot), new(1330, 730)];
            using var hills = PlaceBrush.Smooth(crest, true);
            canvas.Fill(hills, ink.WithAlpha((byte)(60 + range * 34)), ink.WithAlpha(0));
        }
    }

    static void Fence(SKCanvas canvas, float from, float to, float foot)
    {
        for (var x = from; x < to; x += 26) canvas.Line(new SKPoint(x, foot), new SKPoint(x + 3, foot - 62), Palette.Dark(Palette.Wood, 0.1f), 7);
        foreach (var rail in (ReadOnlySpan<float>)[18, 44]) canvas.Line(new SKPoint(from - 8, foot - rail), new SKPoint(to, foot - rail), Palette.Wood, 5);
    }

    static void Lantern(SKCanvas canvas, float x, float y, float size)
    {
        canvas.Line(new SKPoint(x, 60), new SKPoint(x, y + size * 1.9f), Palette.Wood, 2);
        PlaceBrush.Glow(canvas, new(x, y), size * 2.6f, SKColor.Parse("#FFB45A").WithAlpha(120));
        using var body = Brush.Ellipse(SKRect.Create(x - size, y - size * 0.86f, size * 2, size * 1.72f));
        canvas.Fill(body, SKColor.Parse("#E4573A"), Palette.Cinnabar);
        for (var i = -1; i <= 1; i++)
        {
            using var rib = Brush.Ellipse(SKRect.Create(x - size * 0.5f * MathF.Abs(i) - 0.5f, y - size * 0.86f, size * MathF.Abs(i) + 1, size * 1.72f));
            canvas.Line(rib, Palette.Lacquer.WithAlpha(120), 1.5f);
        }
        foreach (var edge in (ReadOnlySpan<float>)[-0.98f, 0.8f]) canvas.Box(x - size * 0.45f, y + size * edge, size * 0.9f, size * 0.2f, Palette.Gold);
    }
}
