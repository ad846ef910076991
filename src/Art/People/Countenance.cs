using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>The face itself: skin or paint, brows, eyes, nose, mouth.</summary>
static class Countenance
{
    static readonly SKColor Black = SKColor.Parse("#1A1211");
    static readonly SKColor White = SKColor.Parse("#F8F1E4");
    static readonly SKColor Rouge = SKColor.Parse("#D23A33");

    const string ManFace = "M-1,-70 C28,-70 44,-50 45.5,-24 C46,-12 46.5,-4 45.5,6 C44,20 41,31 35,42 C28,54 14,65 -1,65";
    const string WomanFace = "M-1,-64 C25,-64 40,-48 41.5,-22 C42.5,2 39,20 31,36 C23,51 10,62 -1,62.5";
    const string BroadFace = "M-1,-86 C32,-86 51,-64 52,-28 C53,-8 53,6 50,20 C47,36 42,46 34,54 C24,64 12,69 -1,69";

    static readonly string[] MenFaces =
    [
        ManFace,
        "M-1,-70 C26,-70 41,-50 42.5,-24 C43,-8 42.6,6 40,18 C36,36 24,56 11,65 C7,67 3,67.6 -1,67.6", // long, with a pointed chin
        "M-1,-69 C30,-69 46,-50 47.6,-24 C48.6,-8 48.6,6 46.6,18 C44,34 38,46 28,54 C19,60.6 9,62.6 -1,62.6", // round
        "M-1,-70 C28,-70 44,-50 45.5,-24 C46,-8 46,8 44,24 C42,38 36,46 27,55 C19,62 9,63.6 -1,63.6", // a strong jaw
    ];
    static readonly string[] WomenFaces =
    [
        WomanFace,
        "M-1,-64 C25,-64 41,-48 42.6,-22 C43.6,-2 42,14 37,28 C31,44 15,59 -1,59.6", // round
        "M-1,-64 C24,-64 38,-48 39.6,-22 C40.6,0 37,20 29,37 C21,53 8,65 -1,65.4", // long
    ];

    /// <summary>What tells two unpainted faces apart: a number from 0 to 1 for each trait, always the same for a person.</summary>
    static float Trait(FaceSpec spec, int trait) => spec.Likeness == 0 ? 0.5f : Chance.At(spec.Likeness, trait, 61);

    static float Trait(FaceSpec spec, int trait, float low, float high) => low + (high - low) * Trait(spec, trait);

    static string Outline(FaceSpec spec)
    {
        if (spec.Paint != FacePaint.Natural) return spec.Woman ? WomanFace : BroadFace;
        var shapes = spec.Woman ? WomenFaces : MenFaces;
        return spec.Likeness == 0 ? shapes[0] : shapes[(int)(Trait(spec, 0) * shapes.Length)];
    }

    public static void Paint(SKCanvas canvas, FaceSpec spec)
    {
        var outline = Both(Outline(spec));
        Ears(canvas, spec);
        canvas.Save();
        canvas.ClipPath(outline, antialias: true);
        if (spec.Paint == FacePaint.Natural) Skin(canvas, spec, outline); else Pattern(canvas, spec, outline);
        canvas.Restore();
        canvas.Line(outline, SKColor.Parse("#3A1A12"), 1.7f);
        if (spec.Paint == FacePaint.Natural) Features(canvas, spec); else MaskEyes(canvas, spec);
    }

    static void Ears(SKCanvas canvas, FaceSpec spec)
    {
        if (spec.Woman) return;
        var skin = spec.Paint == FacePaint.Natural ? SKColor.Parse("#E3B48E") : Palette.Dark(spec.Main, 0.15f);
        var ear = Both("M42,-12 C52,-20 58,-8 55,6 C53,16 48,24 42,22");
        canvas.Fill(ear, skin);
        canvas.Line(ear, SKColor.Parse("#3A1A12"), 1.5f);
        canvas.Line(Both("M47,-8 C52,-8 52,2 48,10"), SKColor.Parse("#7A3A22").WithAlpha(160), 1.2f);
    }

    static void Skin(SKCanvas canvas, FaceSpec spec, SKPath outline)
    {
        var skin = SKColor.Parse(spec.Woman ? "#FAE6D3" : spec.Age switch { 0 => "#F6DCC0", 1 => "#EFCBA4", _ => "#E8C39C" });
        var warmth = spec.Likeness == 0 ? 0 : MathF.Max(0, Trait(spec, 1) * 1.3f - 0.5f) * (spec.Woman ? 0.7f : 0.9f);
        skin = Palette.Mix(skin, SKColor.Parse(spec.Woman ? "#F3D2B4" : "#D9A273"), warmth);
        canvas.Fill(outline, Palette.Light(skin, 0.2f), Palette.Dark(skin, 0.08f));
        var rouge = (spec.Woman ? 205 : spec.Age switch { 0 => 180, 1 => 110, _ => 70 }) * Trait(spec, 2, 0.6f, 1.2f) / (spec.Likeness == 0 ? 0.9f : 1);
        var shadow = spec.Likeness == 0 ? Rouge : Palette.Mix(Rouge, SKColor.Parse(Trait(spec, 3) > 0.5f ? "#E08A4A" : "#A0386E"), Trait(spec, 4, 0, 0.55f));
        canvas.Mirror(() =>
        {
            canvas.Glow(52, 34, 22, 60, SKColor.Parse("#7A3A1E").WithAlpha(120));
            canvas.Glow(27, -6, 27, 27, shadow.WithAlpha((byte)MathF.Min(255, rouge)));
            canvas.Glow(30, 16, 22, 30, SKColor.Parse("#E0604C").WithAlpha((byte)(rouge * 0.55f)));
        });
        canvas.Glow(0, 2, 10, 46, SKColors.White.WithAlpha(150));
        canvas.Glow(0, 30, 9, 8, SKColors.White.WithAlpha(110));
        canvas.Glow(0, 72, 46, 20, SKColor.Parse("#7A3A1E").WithAlpha(110));
        canvas.Glow(0, 52, 14, 5, SKColor.Parse("#8A4A2E").WithAlpha(80));
        canvas.Glow(0, -52, 54, 26, SKColor.Parse("#5A2A18").WithAlpha(150));
    }

    static void Features(SKCanvas canvas, FaceSpec spec)
    {
        if (spec.Motif != FaceMotif.None)
            Mark(canvas, spec.Motif, spec.Woman ? -25 : -24, spec.Woman ? 0.5f : 0.56f);
        else if (!spec.Woman && spec.Age == 0)
            canvas.Fill(Shape("M0,-38 C1.6,-30 3.8,-22 3.2,-14.6 C1.4,-11.6 -1.4,-11.6 -3.2,-14.6 C-3.8,-22 -1.6,-30 0,-38Z"),
                Rouge.WithAlpha(110), Rouge.WithAlpha(225));
        if (spec.Likeness == 0)
        {
            Eyes(canvas, spec);
            Brows(canvas, spec);
            Nose(canvas);
            Mouth(canvas, spec);
            return;
        }
        EachSide(canvas, Trait(spec, 5, -5, 6), Trait(spec, 6, 0.94f, 1.08f), Trait(spec, 7, 0.84f, 1.22f), Trait(spec, 8, -1.6f, 1.4f),
            () => Eyes(canvas, spec));
        EachSide(canvas, Trait(spec, 9, -5, 6), Trait(spec, 10, 0.92f, 1.06f), Trait(spec, 11, 0.8f, 1.3f), Trait(spec, 12, -2.4f, 2),
            () => Brows(canvas, spec));
        Around(canvas, 22, Trait(spec, 13, 0.86f, 1.16f), Trait(spec, 14, 0.92f, 1.06f), () => Nose(canvas));
        Around(canvas, 43, Trait(spec, 15, 0.82f, 1.2f), Trait(spec, 16, 0.85f, 1.15f), () => Mouth(canvas, spec));
        Blemish(canvas, spec);
    }

    /// <summary>Draws what lies around the eyes with a turn and a size of its own, alike on both sides.</summary>
    static void EachSide(SKCanvas canvas, float turn, float wide, float high, float lift, Action draw) => canvas.Mirror(() =>
    {
        canvas.Save();
        canvas.ClipRect(new SKRect(0, -60, 62, 40));
        canvas.Translate(0, lift);
        canvas.RotateDegrees(-turn, 22, -6);
        canvas.Scale(wide, high, 22, -6);
        draw();
        canvas.Restore();
    });

    static void Around(SKCanvas canvas, float y, float wide, float high, Action draw)
    {
        canvas.Save();
        canvas.Scale(wide, high, 0, y);
        draw();
        canvas.Restore();
    }

    /// <summary>Some have a spot, a scar or a first moustache.</summary>
    static void Blemish(SKCanvas canvas, FaceSpec spec)
    {
        var (kind, side) = (Trait(spec, 17), Trait(spec, 18) > 0.5f ? 1 : -1);
        if (kind < 0.22f) canvas.Dot(side * Trait(spec, 19, 12, 26), Trait(spec, 20, 26, 40), 1.5f, SKColor.Parse("#5A2416"));
        else if (kind < 0.34f && !spec.Woman)
        {
            canvas.Save();
            canvas.Scale(side, 1);
            canvas.Line(Shape("M25,12 L35,34 M26,18 L30,16 M29,25 L33,23"), SKColor.Parse("#A0503C").WithAlpha(210), 1.7f);
            canvas.Restore();
        }
        else if (kind < 0.6f && spec is { Woman: false, Age: 0, Beard: FaceBeard.None })
            canvas.Fill(Both("M1,36.4 C7,33.6 13,36.6 17,41.4 C12,39 6,39 1,38.6Z"), SKColor.Parse("#2A1A14").WithAlpha((byte)Trait(spec, 21, 90, 220)));
    }

    static void Eyes(SKCanvas canvas, FaceSpec spec)
    {
        canvas.Fill(Both("M9,3.5 C13,-5 22,-9 32,-6 C28,4 18,9 9,3.5Z"), SKColor.Parse("#FCF8EF"), SKColor.Parse("#E6DCCB"));
        canvas.Mirror(() =>
        {
            canvas.Dot(20.6f, -1.4f, 5.3f, Black);
            canvas.Glow(20.6f, 1.2f, 4.4f, 3.4f, SKColor.Parse("#A05A30").WithAlpha(230));
            canvas.Dot(20.6f, -1.4f, 2.3f, Black);
        });
        canvas.Dot(18.6f, -3.4f, 1.5f, SKColors.White);
        canvas.Dot(-22.4f, -3.4f, 1.5f, SKColors.White);
        if (spec.Woman || spec.Age == 0)
        {
            canvas.Fill(Both("M6.6,5.6 C10,-7 22,-13.5 43,-17 C37,-10.5 33.5,-7 31.5,-4.2 C22,-8.4 14,-4 9,4 Z"), Black);
            canvas.Fill(Both("M8.6,3.4 C17,9 27,6 35,-6 C30,8.4 17,11.8 8.6,3.4Z"), Black);
            canvas.Line(Both("M12,-8.5 C20,-14.5 28,-16 37,-18.5"), SKColor.Parse("#7A241C").WithAlpha(150), 1.1f);
            return;
        }
        canvas.Fill(Both("M7,5.4 C11,-6 22,-11.6 38,-10 C35,-7.4 33,-6 31.5,-4.4 C22,-7.6 14,-3.4 9,4 Z"), Black);
        canvas.Fill(Both("M10,4.2 C18,8.6 27,6 33,-4 C28,7 18,10 10,4.2Z"), Black.WithAlpha(200));
        canvas.Line(Both("M12,-9 C20,-14 28,-14 35,-12.6 M12,12 C19,15.4 27,13.6 32,9"), SKColor.Parse("#7A3A22").WithAlpha(150), 1.1f);
        if (spec.Age == 2) canvas.Line(Both("M35,-2 C39,-1 42,1 44,4 M35,2 C38,4 41,7 42,10 M12,26 C17,30 20,36 21,42 M8,-34 C16,-38 26,-38 34,-34"),
            SKColor.Parse("#7A3A22").WithAlpha(170), 1.2f);
    }

    static void Brows(SKCanvas canvas, FaceSpec spec)
    {
        var hair = spec.WhiteBrows ? White : spec.Age == 2 ? Palette.Mix(spec.Hair, SKColors.White, 0.1f) : Black;
        var shape = spec.Brow switch
        {
            FaceBrow.Willow => "M7,-17 C16,-26 28,-28 42,-24 C32,-25 18,-22 9,-15.5 C7,-14.6 6,-15.4 7,-17Z",
            FaceBrow.Silkworm => "M5,-15 C8,-26 22,-31 34,-30 C40,-30 44,-33 48,-37 C46,-26 36,-21 26,-21 C18,-21 12,-17 8,-12.5 C6,-11 4.4,-12.6 5,-15Z",
            FaceBrow.Level => "M6,-14.4 C12,-22 26,-26 44,-27 C36,-18.6 22,-15.6 11,-11.4 C7.6,-10.4 5.4,-12 6,-14.4Z",
            FaceBrow.Flame => "M6,-15 C11,-26 24,-29 35,-42 C36,-36 40,-36 49,-43 C44,-29 27,-19 12,-12.6 C9,-11.4 5.4,-12 6,-15Z",
            FaceBrow.Old => "M7,-14 C14,-25 28,-28 38,-24 C46,-20 49,-10 50,0 C46,-8 42,-14 34,-17 C24,-20 14,-15 10,-11.6 C7.6,-10.6 6,-11.6 7,-14Z",
            _ => "M6,-15.6 C13,-25 28,-31 47,-39 C39,-28 24,-20 12,-13 C9,-11.6 5.4,-12 6,-15.6Z",
        };
        canvas.Fill(Both(shape), hair);
    }

    static void Nose(SKCanvas canvas)
    {
        var shade = SKColor.Parse("#8A4528");
        canvas.Fill(Both("M3.6,-10 C5.4,0 5.6,12 9.6,22 C8,20 4.4,10 3.6,-10Z"), shade.WithAlpha(120));
        canvas.Fill(Both("M9,20 C12.4,24 11.6,30 6.6,30.4 C9,28.6 10,25 9,20Z"), shade.WithAlpha(220));
        canvas.Fill(Both("M-0.5,31.6 C2,31.6 3,29 5.6,29.4 C7,30 6,31 4.4,31.4 C2.6,32 1.4,33 -0.5,33"), SKColor.Parse("#5A2416"));
    }

    static void Mouth(SKCanvas canvas, FaceSpec spec)
    {
        var lip = spec.Woman || spec.Age == 0 ? SKColor.Parse("#BE2A26") : SKColor.Parse("#A9503C");
        canvas.Save();
        canvas.Translate(0, 43);
        canvas.Scale(spec.Woman ? 0.82f : 1, spec.Woman ? 1.1f : 0.95f);
        canvas.Fill(Shape("M-11.4,0 C-6,-5 -2.4,-5.4 0,-3.2 C2.4,-5.4 6,-5 11.4,0 C5,1.6 -5,1.6 -11.4,0Z"), lip, Palette.Dark(lip, 0.25f));
        canvas.Fill(Shape("M-10,0.7 C-4,2 4,2 10,0.7 C6,8 -6,8 -10,0.7Z"), Palette.Light(lip, 0.2f), Palette.Dark(lip, 0.12f));
        canvas.Line(Shape("M-12.4,-0.6 C-6,1.8 6,1.8 12.4,-0.6"), SKColor.Parse("#4A1210"), 1f);
        canvas.Restore();
    }

    static void Pattern(SKCanvas canvas, FaceSpec spec, SKPath outline)
    {
        canvas.Fill(outline, Palette.Light(spec.Main, 0.12f), Palette.Dark(spec.Main, 0.1f));
        canvas.Mirror(() => canvas.Glow(36, 26, 22, 20, Palette.Light(spec.Main, 0.4f).WithAlpha(120)));
        switch (spec.Paint)
        {
            case FacePaint.Whole: WholePattern(canvas, spec); break;
            case FacePaint.Cross: CrossPattern(canvas, spec); break;
            case FacePaint.Halves: HalvesPattern(canvas, spec); break;
            case FacePaint.Flowered: FloweredPattern(canvas, spec); break;
            default: TilePattern(canvas, spec); break;
        }
        if (spec.Motif != FaceMotif.None) Mark(canvas, spec.Motif, -42, 1);
        canvas.Fill(Shape("M-14,47 C-7,42.6 -3,42.4 0,44 C3,42.4 7,42.6 14,47 C8,54 -8,54 -14,47Z"), SKColor.Parse("#A23A30"), SKColor.Parse("#5E1712"));
        canvas.Glow(0, 8, 5, 24, SKColors.White.WithAlpha(70));
        canvas.Glow(-3, 24, 7, 7, SKColors.White.WithAlpha(120));
        canvas.Glow(-20, -44, 26, 18, SKColors.White.WithAlpha(60));
        canvas.Mirror(() => canvas.Glow(60, 20, 22, 78, SKColors.Black.WithAlpha(160)));
        canvas.Glow(0, 80, 54, 30, SKColors.Black.WithAlpha(140));
        canvas.Glow(0, -74, 60, 24, SKColors.Black.WithAlpha(170));
    }

    /// <summary>One colour all over, features drawn in fine lines: the dignified and the cunning.</summary>
    static void WholePattern(SKCanvas canvas, FaceSpec spec)
    {
        var deep = Palette.Dark(spec.Main, 0.45f);
        canvas.Mirror(() => { canvas.Glow(22, -4, 26, 20, deep.WithAlpha(150)); canvas.Glow(12, 18, 8, 18, deep.WithAlpha(110)); });
        canvas.Fill(Both("M5,-17 C9,-30 22,-35 34,-36 C44,-37 50,-42 55,-50 C54,-34 42,-26 28,-25 C18,-24 12,-20 8,-14 C6,-12 4,-14 5,-17Z"), Black);
        canvas.Fill(Both("M5,6 C10,-7 24,-13 56,-24 C50,-14 42,-7 33,-2 C24,-7 14,-3 9,4 C7,7 4,8 5,6Z"), Black);
        canvas.Fill(Both("M8,4 C16,9 27,7 36,-4 C46,-8 50,-10 55,-14 C48,-2 38,6 28,9 C18,12 11,9 8,4Z"), Black);
        canvas.Fill(Both("M10,20 C16,24 20,30 26,40 C20,34 16,30 10,28 C8,26 8,22 10,20Z M36,12 C42,10 46,6 51,0 C48,8 43,13 36,12Z M38,18 C44,17 48,13 52,7 C49,15 44,20 38,18Z"), Black);
        if (spec.Motif == FaceMotif.None) canvas.Fill(Both("M3,-14 C2,-24 3,-32 6,-40 C6,-32 5.4,-24 6,-16 C5,-13 3.6,-12 3,-14Z"), Black);
        canvas.Fill(Both("M-1,31 C5,32 8,31 11,27 C11,33 6,36 -1,35"), Black);
    }

    /// <summary>Black shapes with the thin white border that separates them from the ground colour.</summary>
    static void Bordered(SKCanvas canvas, SKPath shape, float border = 5.4f)
    {
        canvas.Line(shape, White, border);
        canvas.Fill(shape, Black);
    }

    static void Nose(SKCanvas canvas, FaceSpec spec)
    {
        Bordered(canvas, Both("M6,29 C8,18 17,19 24,20 C31,22 30,34 22,38 C14,41 7,38 6,29Z"), 5);
        canvas.Fill(Both("M9,30 C11,25 17,25 21,27 C20,34 11,36 9,30Z"), spec.Accent);
        canvas.Fill(Both("M-1,-16 C2,-10 3,2 3,14 C3.4,22 3,28 -1,32"), White);
    }

    /// <summary>Forehead and cheeks as three tiles of one colour, brows, eyes and nose black on white.</summary>
    static void TilePattern(SKCanvas canvas, FaceSpec spec)
    {
        Nose(canvas, spec);
        Bordered(canvas, Both(spec.Brow switch
        {
            FaceBrow.Flame => "M4,-18 C4,-32 13,-40 20,-54 C23,-46 26,-43 31,-44 C34,-52 42,-60 51,-74 C56,-52 47,-34 32,-27 C20,-22 10,-23 4,-18Z",
            FaceBrow.Silkworm => "M4,-17 C3,-33 16,-40 28,-37 C38,-35 47,-44 54,-58 C58,-41 47,-26 33,-24 C20,-22 11,-22 4,-17Z",
            _ => "M4,-18 C7,-33 22,-38 35,-46 C42,-51 48,-57 53,-68 C57,-50 45,-33 31,-27 C20,-23 10,-24 4,-18Z",
        }));
        canvas.Fill(Both("M13,-27 C24,-31 36,-36 47,-49 C45,-36 32,-27 13,-27Z"), spec.Accent);
        Bordered(canvas, Both("M4,8 C6,-9 18,-17 34,-21 C42,-23 48,-28 56,-37 C55,-14 42,3 29,10 C18,15 8,15 4,8Z"));
    }

    /// <summary>Tiles broken into flames, hooks and petals: the wild ones.</summary>
    static void FloweredPattern(SKCanvas canvas, FaceSpec spec)
    {
        Nose(canvas, spec);
        Bordered(canvas, Both("M4,-18 C4,-34 12,-46 24,-48 C20,-42 20,-38 24,-36 C28,-46 36,-52 48,-62 C44,-52 43,-46 46,-42 C50,-46 53,-52 57,-60 C57,-40 46,-28 32,-25 C20,-23 10,-25 4,-18Z"));
        canvas.Fill(Both("M10,-27 C12,-34 16,-37 20,-36 C20,-31 26,-30 32,-34 C36,-36 39,-41 41,-45 C40,-36 46,-36 50,-42 C46,-33 36,-28 10,-27Z"),
            spec.Accent);
        Bordered(canvas, Both("M4,8 C5,-8 16,-17 32,-20 C42,-22 50,-28 57,-40 C57,-26 54,-18 48,-13 C52,-13 54,-15 57,-18 C54,-2 42,6 30,10 C18,15 8,15 4,8Z"));
        Bordered(canvas, Both("M33,22 C39,14 50,18 48,28 C45,37 34,35 35,28 C36,24 41,25 41,28 C43,24 40,20 33,22Z"), 4);
    }

    /// <summary>A dark band from crown to nose crosses the laughing butterfly eyes.</summary>
    static void CrossPattern(SKCanvas canvas, FaceSpec spec)
    {
        canvas.Fill(Both("M-1,-90 L56,-90 L56,14 C46,22 34,22 27,20 C30,34 24,42 14,42 L-1,42"), White);
        canvas.Fill(Both("M-1,-90 L9,-90 C6,-66 6,-46 10,-32 C6,-20 4,-6 6,10 C7,20 4,28 -1,32"), Black);
        canvas.Fill(Both("M10,-30 C14,-50 30,-60 54,-58 C42,-52 40,-46 48,-40 C36,-42 26,-38 20,-28 C16,-22 10,-22 10,-30Z"), Black);
        canvas.Fill(Both("M5,6 C8,-12 22,-22 38,-18 C50,-14 54,-2 57,12 C50,6 46,6 40,10 C32,18 22,18 16,14 C10,13 6,12 5,6Z"), Black);
        canvas.Fill(Both("M42,2 C46,-2 50,2 52,8 C48,4 45,4 42,2Z M20,-34 C26,-44 34,-48 42,-50 C36,-44 34,-42 36,-41 C30,-42 25,-39 20,-34Z"),
            Palette.Cinnabar);
        canvas.Fill(Both("M8,28 C12,18 20,22 26,24 C28,32 22,39 14,38 C8,37 6,33 8,28Z"), Black);
        canvas.Fill(Both("M11,30 C14,26 18,27 21,29 C19,34 13,34 11,30Z"), Palette.Cinnabar);
    }

    /// <summary>White forehead and white brows above, colour below: the old lions.</summary>
    static void HalvesPattern(SKCanvas canvas, FaceSpec spec)
    {
        canvas.Fill(Both("M-1,-90 L56,-90 L56,-26 C46,-18 36,-18 24,-18 C12,-18 6,-10 4,0 L-1,4"), White);
        canvas.Fill(Both("M4,-10 C6,-30 24,-34 40,-33 C50,-32 54,-24 56,-8 C48,-20 42,-22 30,-22 C18,-22 10,-18 4,-10Z"), Palette.Dark(White, 0.08f));
        canvas.Line(Both("M6,-16 C14,-28 30,-30 46,-26 M12,-18 C22,-25 36,-26 50,-18 M5,-12 C6,-26 24,-34 40,-33 C50,-32 54,-24 56,-8"),
            Palette.Mix(Black, White, 0.25f), 1.2f);
        canvas.Fill(Both("M5,7 C10,-7 22,-13 54,-16 C46,-8 40,-3 34,2 C26,13 10,14 5,7Z"), Black);
        canvas.Fill(Both("M8,21 C16,24 22,30 29,42 C21,36 16,33 9,31 C7,28 6,23 8,21Z"), Black);
        canvas.Fill(Both("M-1,31 C5,32 8,31 11,27 C11,33 6,36 -1,35"), Black);
        if (spec.Motif == FaceMotif.None) canvas.Fill(Both("M3,-30 C2,-38 3,-46 7,-54 C6,-46 6,-38 6,-31Z"), Black);
    }

    /// <summary>The sign on the brow that tells who this is.</summary>
    static void Mark(SKCanvas canvas, FaceMotif motif, float y, float scale)
    {
        canvas.Save();
        canvas.Translate(0, y);
        canvas.Scale(scale);
        switch (motif)
        {
            case FaceMotif.Flame:
                canvas.Fill(Shape("M0,22 C-10,12 -11,0 -6,-8 C-5,-3 -4,-2 -3,-3 C-4,-10 -2,-16 1,-22 C2,-14 8,-10 8,-2 C9,8 6,14 0,22Z"), Palette.Cinnabar);
                canvas.Fill(Shape("M0,16 C-5,9 -5,3 -1,-6 C3,0 5,8 0,16Z"), Palette.Gold);
                break;
            case FaceMotif.Taiji:
                canvas.Dot(0, 0, 12, White);
                canvas.Fill(Shape("M0,-10.5 A10.5,10.5 0 0 1 0,10.5 A5.25,5.25 0 0 0 0,0 A5.25,5.25 0 0 1 0,-10.5Z"), Black);
                canvas.Line(Shape("M0,-10.5 A10.5,10.5 0 1 1 -0.1,-10.5Z"), Black, 1.4f);
                canvas.Dot(0, -5.2f, 1.8f, Black); canvas.Dot(0, 5.2f, 1.8f, White);
                break;
            case FaceMotif.Halberd:
                canvas.Line(Shape("M0,24 V-20 M-8,-10 C-9,-2 -4,0 0,0 C4,0 9,-2 8,-10"), White, 7);
                canvas.Line(Shape("M0,24 V-20 M-8,-10 C-9,-2 -4,0 0,0 C4,0 9,-2 8,-10"), Palette.Cinnabar, 3.4f);
                break;
            case FaceMotif.Crescent:
                canvas.Fill(Shape("M-12,-6 C-10,10 10,10 12,-6 C6,3 -6,3 -12,-6Z"), White); canvas.Ball(0, -8, 4, Palette.Cinnabar);
                break;
            case FaceMotif.Drop:
                canvas.Fill(Shape("M0,-18 C3,-8 7,-2 7,5 C7,11 -7,11 -7,5 C-7,-2 -3,-8 0,-18Z"), Palette.Cinnabar);
                break;
            case FaceMotif.Tiger:
                canvas.Line(Shape("M-9,-11 H9 M-7,-2 H7 M-9,8 H9 M0,-11 V8"), White, 6.6f);
                canvas.Line(Shape("M-9,-11 H9 M-7,-2 H7 M-9,8 H9 M0,-11 V8"), Black, 3.6f);
                break;
            case FaceMotif.Lotus:
                canvas.Fill(Shape("M0,12 C-8,6 -8,-4 0,-14 C8,-4 8,6 0,12Z M0,12 C-12,12 -17,4 -16,-5 C-8,-4 -2,4 0,12Z M0,12 C12,12 17,4 16,-5 C8,-4 2,4 0,12Z"), Palette.Light(Palette.Cinnabar, 0.25f));
                break;
            case FaceMotif.Cloud:
                canvas.Line(Shape("M-12,6 C-18,0 -10,-8 -5,-3 C-6,-13 8,-13 6,-3 C12,-8 18,0 12,6Z"), White, 3);
                break;
        }
        canvas.Restore();
    }

    static void MaskEyes(SKCanvas canvas, FaceSpec spec)
    {
        canvas.Save();
        if (spec.Paint == FacePaint.Whole) { canvas.Translate(0, 0.8f); canvas.Scale(1, 0.62f); }
        canvas.Fill(Both("M10,4 C14,-4 23,-8.4 33,-7.4 C30,2.6 20,9 10,4Z"), SKColor.Parse("#FDFBF4"), SKColor.Parse("#E9DFCE"));
        canvas.Mirror(() =>
        {
            canvas.Dot(21.6f, -1.4f, 5, Black);
            canvas.Glow(21.6f, 0.8f, 4, 3, SKColor.Parse("#B8642E").WithAlpha(230));
            canvas.Dot(21.6f, -1.4f, 2.2f, Black);
        });
        canvas.Dot(19.8f, -3.2f, 1.4f, SKColors.White);
        canvas.Dot(-23.4f, -3.2f, 1.4f, SKColors.White);
        canvas.Restore();
        if (spec.OneEyed) EyePatch(canvas);
    }

    static void EyePatch(SKCanvas canvas)
    {
        canvas.Line(Shape("M-52,-30 C-20,-26 10,-14 24,-4 L50,14"), Black, 5);
        canvas.Line(Shape("M-52,-31 C-20,-27 10,-15 24,-5"), Palette.Wood, 2);
        var patch = Shape("M5,-4 C10,-16 34,-18 42,-8 C40,8 28,18 18,14 C10,11 5,4 5,-4Z");
        canvas.Fill(patch, SKColor.Parse("#4A2A22"), SKColor.Parse("#180C0A"));
        canvas.Line(patch, Palette.Gold, 2);
    }
}
