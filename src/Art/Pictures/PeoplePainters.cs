using SkiaSharp;

namespace Art;

/// <summary>Generals and players: heads for lists, cards, and half figures that speak.</summary>
static class PeoplePainters
{
    public static readonly Dictionary<string, Painter> All = new()
    {
        ["head"] = new((c, r, w) => Faces.Icon(c, r, Spec(w)), 96, 96),
        ["card"] = new((c, r, w) => Faces.Card(c, r, Spec(w)), 320, 448),
        ["figure"] = new((c, r, w) => Faces.Figure(c, r, Spec(w)), 320, 448),
        ["emoji"] = new(Emoji.Paint, 48, 48),
        ["opera"] = new((c, r, w) =>
        {
            using var frame = new SKAutoCanvasRestore(c); // in an atlas the stage ends at its edges
            c.ClipRect(r);
            WholeScreen.Fit(c, r, canvas => Opera(canvas, w.Number(0), w.Number(1)));
        }, 1280, 720),
        ["stage-curtain"] = new((c, r, _) => WholeScreen.Fit(c, SKRect.Create(r.Left, r.Top, r.Width, r.Width * 720 / 1280), StageCurtain), 1280, 120),
        ["ink-play"] = new((c, r, w) => InkPlay(c, r, w.Number(0)), 708, 260),
        ["foes"] = new((c, r, w) => Foes(c, r, w.One<DayTime>(0), w.Number(1)), 236, 196),
        ["banner-scene"] = new((c, r, w) => FestiveScene(c, r, w), 916, 132),
        ["camp-banner"] = new((c, r, w) => Fit(c, r, canvas => Banner.Paint(canvas, w.Number(0))), 320, 560),
        ["banner-halo"] = new((c, r, _) => Fit(c, r, Banner.Halo), 320, 560),
        ["unknown-head"] = new((c, r, _) =>
        {
            Faces.Icon(c, r, FaceCast.Of("赵云", 0, 0, 0) with { Camp = 0 });
            using var dark = new SKPaint { Color = Palette.LacquerDeep.WithAlpha(225) };
            c.DrawRect(r, dark);
            KitTools.Label(c, "?", r, r.Height * 0.7f, Palette.GoldLight, SKTextAlign.Center, KitTools.TitleBold);
        }, 96, 96),
    };

    /// <summary>An act of the play or an hour of the day behind glass, dark at the left where words go, with a great sign at the right.</summary>
    static void FestiveScene(SKCanvas canvas, SKRect area, Words words)
    {
        var inside = SKRect.Inflate(area, -3, -3);
        canvas.Save();
        canvas.ClipRoundRect(new SKRoundRect(inside, 10), antialias: true);
        // The scene keeps its shape and shows the part where people and houses stand.
        var height = inside.Width * 720 / 1280;
        var scene = SKRect.Create(inside.Left, inside.Top - Math.Max(0, height - inside.Height) * 0.78f, inside.Width, Math.Max(height, inside.Height));
        if (int.TryParse(words[0], out var act)) WholeScreen.Fit(canvas, scene, c => Opera(c, act));
        else if (FestivalPainters.Scenes.TryGetValue(words[0], out var feast)) WholeScreen.Fit(canvas, scene, feast);
        else Landscape.Paint(canvas, scene, words.One<DayTime>(0));
        using (var veil = SKShader.CreateLinearGradient(new(inside.Left, 0), new(inside.Right, 0),
            [SKColor.Parse("#E8200C08"), SKColor.Parse("#A0200C08"), SKColor.Parse("#10200C08")], [0, 0.45f, 0.85f], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = veil }) canvas.DrawRect(inside, paint);
        var staged = inside.Height > 300 && (char.IsAsciiDigit(words[0][0]) || FestivalPainters.Scenes.ContainsKey(words[0])); // it hides nobody who plays there
        var size = staged ? inside.Height * 0.25f : Math.Min(inside.Height * 0.78f, 190);
        var sign = SKRect.Create(inside.Right - size - inside.Height * (staged ? 0.06f : 0.16f), staged ? inside.Top + inside.Height * 0.08f : inside.MidY - size / 2, size, size);
        using (var glow = SKShader.CreateRadialGradient(new(sign.MidX, sign.MidY), size * 0.75f,
            [SKColor.Parse("#C0FFE9A8"), SKColor.Parse("#00FFE9A8")], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = glow }) canvas.DrawRect(SKRect.Inflate(sign, size / 2, size / 2), paint);
        Icons.Draw(canvas, words[1], sign);
        if (words.Count > 2) Write(2, SKRect.Create(inside.Left + 48, inside.MidY - 90, inside.Width / 2, 100), 76, Palette.GoldLight);
        if (words.Count > 3) Write(3, SKRect.Create(inside.Left + 52, inside.MidY + 24, inside.Width / 2, 40), 27, SKColor.Parse("#EADFC6"));
        canvas.Restore();
        using var rim = Brush.Nib(Palette.Gold, 3);
        canvas.DrawRoundRect(inside, 10, 10, rim);

        void Write(int word, SKRect place, float high, SKColor colour) =>
            KitTools.Label(canvas, words[word], place, high, colour, SKTextAlign.Left, KitTools.TitleBold);
    }

    /// <summary>An act of the play in thin ink, as a ground for paper on which little may lie.</summary>
    static void InkPlay(SKCanvas canvas, SKRect area, int act)
    {
        // Dark lines become ink, light leather nearly vanishes.
        var (red, green, blue) = (Palette.InkSoft.Red / 255f, Palette.InkSoft.Green / 255f, Palette.InkSoft.Blue / 255f);
        using var ink = SKColorFilter.CreateColorMatrix([0, 0, 0, 0, red, 0, 0, 0, 0, green, 0, 0, 0, 0, blue, -0.12f, -0.24f, -0.06f, 0.46f, 0]);
        using var layer = new SKPaint { ColorFilter = ink };
        canvas.SaveLayer(area, layer);
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 1280);
        canvas.Translate(0, area.Height / area.Width * 1280 - 660);
        foreach (var (kind, state, time, camp, right, x, size) in Cast(act)) Actor(canvas, kind, state, time, camp, right, x, 626, size);
        canvas.Restore();
    }

    /// <summary>Who waits in the hills, the stronger the later in the day.</summary>
    static void Foes(SKCanvas canvas, SKRect area, DayTime time, int strength)
    {
        using var frame = new SKAutoCanvasRestore(canvas);
        canvas.ClipRect(area);
        var (width, height) = (area.Height * 2, area.Height * 1.125f);
        Landscape.Paint(canvas, SKRect.Create(area.MidX - width * 0.6f, area.Top - area.Height * 0.08f, width, height), time);
        var ground = SKRect.Create(area.Left - area.Width * 0.3f, area.Bottom - area.Height * 0.22f, area.Width * 1.6f, area.Height * 0.6f);
        using var hill = Brush.Ellipse(ground);
        canvas.Fill(hill, SKColor.Parse("#7A4A28"), SKColor.Parse("#2A120C"));
        (PuppetKind Kind, string State, float X, float Size)[] foes = strength switch
        {
            1 => [(PuppetKind.Swordsman, "Idle", 0.3f, 0.4f), (PuppetKind.Spearman, "Idle", 0.68f, 0.4f)],
            2 => [(PuppetKind.Archer, "Attack01", 0.24f, 0.36f), (PuppetKind.Archer, "Attack01", 0.5f, 0.36f), (PuppetKind.Spearman, "Run", 0.78f, 0.38f)],
            3 => [(PuppetKind.LightCavalry, "Run", 0.28f, 0.38f), (PuppetKind.HeavyCavalry, "Run", 0.7f, 0.4f)],
            _ => [(PuppetKind.Elephant, "Run", 0.36f, 0.36f), (PuppetKind.General, "Run", 0.76f, 0.38f)],
        };
        foreach (var (kind, state, x, size) in foes)
            Actor(canvas, kind, state, 0.3f, strength > 2 ? 3 : 0, false,
                area.Left + area.Width * x, area.Bottom - area.Height * 0.13f, area.Height * size);
    }

    static void Fit(SKCanvas canvas, SKRect area, Action<SKCanvas> paint)
    {
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 320, area.Height / 560);
        paint(canvas);
        canvas.Restore();
    }

    /// <summary>"name camp role": a known hero by name, anybody else made up from his name. "player N" is one of the five looks of a new player.</summary>
    static FaceSpec Spec(Words words)
    {
        if (words[0] == "player") return Player(words.Number(1));
        var seed = words[0].Aggregate(7, (sum, sign) => sum * 31 + sign);
        return FaceCast.Of(words[0], seed, words.Number(1), words.Number(2));
    }

    static FaceSpec Player(int look) => look switch
    {
        1 => Named("赵云") with { HatColour = Palette.Gold, Cloth = SKColor.Parse("#9A2A24"), Pompom = Palette.Cinnabar, Weapon = FaceWeapon.Sword },
        2 => Named("诸葛亮") with { Beard = FaceBeard.None, Age = 0, HatColour = Palette.Jade, Cloth = SKColor.Parse("#2B6F73") },
        3 => Named("马超")
            with { Hat = FaceHat.TigerHelmet, HatColour = SKColor.Parse("#8C5A2C"), Cloth = SKColor.Parse("#26405F"), Plumes = false, Weapon = FaceWeapon.Axe },
        4 => Named("孙尚香") with { Cloth = SKColor.Parse("#9A2A24"), Pompom = SKColor.Parse("#EFA98C") },
        _ => Named("黄月英") with { Hat = FaceHat.PhoenixCrown, Cloth = SKColor.Parse("#67477F"), Pompom = SKColor.Parse("#A58BC0") },
    } with { Name = "", Camp = 0 };

    static FaceSpec Named(string name) => FaceCast.Of(name, 0, 0, 0);

    /// <summary>The lit screen of the shadow play with an act on it, a duel, a march or a siege, or empty. Below an act there is room for a bar.</summary>
    static void Opera(SKCanvas canvas, int act, int army = 0) => Stage(canvas, () =>
    {
        foreach (var (kind, state, time, camp, right, x, size) in Cast(act))
            Actor(canvas, kind, state, time, army > 0 ? army : camp, right, x, ActFoot, size);
    }, act > 0 ? ActFoot + 14 : 640);

    const float ActFoot = 572;

    /// <summary>The lit screen with its ground; what plays on it stands between them and the curtain.</summary>
    internal static void Stage(SKCanvas canvas, Action play, float ground = 640)
    {
        var stage = new SKRect(0, 0, 1280, 720);
        SKColor[] light = [SKColor.Parse("#FFF1C9"), SKColor.Parse("#F3D9A0"), SKColor.Parse("#C58F4C"), SKColor.Parse("#4A2415")];
        using var lamp = SKShader.CreateRadialGradient(new(640, 300), 820, light, [0, 0.35f, 0.72f, 1], SKShaderTileMode.Clamp);
        using var screen = new SKPaint { Shader = lamp };
        canvas.DrawRect(stage, screen);
        using var sheet = Brush.Plain(stage);
        KitTools.Fibres(canvas, sheet);
        SKPoint[] ridge =
            [new(-40, ground), new(260, ground - 36), new(640, ground - 18), new(1010, ground - 40), new(1320, ground - 4), new(1320, 760), new(-40, 760)];
        using var hill = PlaceBrush.Smooth(ridge, true);
        canvas.Fill(hill, SKColor.Parse("#7A4A28"), SKColor.Parse("#2A120C"));
        play();
        Frames.Curtain(canvas, s_cloth, 2);
        DarkenRim(canvas, SKBlendMode.SrcOver);
    }

    static readonly SKRect s_cloth = new(-20, -4, 1300, 92);

    static void DarkenRim(SKCanvas canvas, SKBlendMode blend)
    {
        using var dark = SKShader.CreateRadialGradient(new(640, 360), 860,
            [SKColor.Parse("#00140806"), SKColor.Parse("#00140806"), SKColor.Parse("#C0140806")], [0, 0.6f, 1], SKShaderTileMode.Clamp);
        using var rim = new SKPaint { Shader = dark, BlendMode = blend };
        canvas.DrawRect(new SKRect(0, 0, 1280, 720), rim);
    }

    /// <summary>The curtain alone, for wide screens, on which that of the picture lies above the upper edge.</summary>
    static void StageCurtain(SKCanvas canvas)
    {
        using var layer = new SKAutoCanvasRestore(canvas);
        canvas.SaveLayer();
        Frames.Curtain(canvas, s_cloth, 2);
        DarkenRim(canvas, SKBlendMode.SrcATop);
    }

    internal static void Actor(SKCanvas canvas, PuppetKind kind, string state, float time, int camp, bool right, float x, float y, float size)
    {
        canvas.Save();
        canvas.Translate(x, y);
        using (var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 10))
        using (var shade = new SKPaint { Color = SKColors.Black.WithAlpha(60), MaskFilter = blur, IsAntialias = true })
            canvas.DrawOval(0, 0, size * 0.6f, 10, shade);
        canvas.Scale(size);
        Puppet.Draw(canvas, kind, state, time, Palette.Camp[camp], right);
        canvas.Restore();
    }

    static (PuppetKind Kind, string State, float Time, int Camp, bool Right, float X, float Size)[] Cast(int act) => act switch
    {
        1 => [(PuppetKind.General, "Attack01", 0.32f, 2, true, 440, 190), (PuppetKind.General, "Attack01", 0.24f, 1, false, 840, 190)],
        2 =>
        [
            (PuppetKind.Spearman, "Run", 0.1f, 3, true, 120, 170), (PuppetKind.Spearman, "Run", 0.3f, 3, true, 230, 170),
            (PuppetKind.Elephant, "Run", 0.4f, 3, true, 500, 160),
            (PuppetKind.HeavyCavalry, "Run", 0.2f, 3, true, 800, 180), (PuppetKind.Strategist, "Idle", 0.4f, 3, true, 1080, 180),
        ],
        3 =>
        [
            (PuppetKind.Catapult, "Attack01", 0.45f, 1, true, 250, 190), (PuppetKind.Ram, "Run", 0.2f, 1, true, 640, 180),
            (PuppetKind.Swordsman, "Run", 0.1f, 1, true, 930, 170), (PuppetKind.Archer, "Attack01", 0.3f, 1, true, 1090, 170),
        ],
        // The duel with room for a word between the two.
        4 => [(PuppetKind.General, "Attack01", 0.32f, 2, true, 196, 225), (PuppetKind.General, "Attack01", 0.24f, 1, false, 1084, 225)],
        _ => [],
    };
}
