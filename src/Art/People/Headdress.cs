using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>Helmets, crowns, caps and flowers, in two layers: behind the face and over the brow.</summary>
static class Headdress
{
    static readonly SKColor Edge = Ornament.Outline;
    static readonly SKColor Kingfisher = SKColor.Parse("#2F9C9A");
    static readonly SKColor HairBlack = SKColor.Parse("#17120F");

    public static void Back(SKCanvas canvas, FaceSpec spec)
    {
        if (spec.Plumes) canvas.Mirror(() => Ornament.Plume(canvas, new(22, -92), new(46, -230), new(150, -220), new(142, -40), 11));
        switch (spec.Hat)
        {
            case FaceHat.Helmet or FaceHat.TigerHelmet or FaceHat.LadyHelmet or FaceHat.PrinceCrown: NeckCurtain(canvas, spec.Cloth); break;
            case FaceHat.ScholarCap or FaceHat.Turban: Ribbons(canvas, spec.HatColour); break;
            case FaceHat.TopKnot or FaceHat.Flowers or FaceHat.PhoenixCrown: LongHair(canvas); break;
        }
        if (spec.Hat is FaceHat.WingedHat or FaceHat.GauzeHat) Wings(canvas, spec);
    }

    public static void Front(SKCanvas canvas, FaceSpec spec)
    {
        canvas.Save();
        if (spec.Paint != FacePaint.Natural) { canvas.Translate(0, -14); canvas.Scale(1.12f, 1.04f); }
        else if (spec.Woman) { canvas.Translate(0, 2); canvas.Scale(0.94f); }
        else canvas.Fill(Both("M-1,-35 C18,-35 38,-26 43,4 C49,6 53,-2 54,-14 L40,-50 L-1,-54"), HairBlack);
        if (spec.Woman) FramingHair(canvas);
        switch (spec.Hat)
        {
            case FaceHat.TigerHelmet: TigerHelmet(canvas, spec); break;
            case FaceHat.PrinceCrown: PrinceCrown(canvas, spec); break;
            case FaceHat.BeadCrown: BeadCrown(canvas, spec); break;
            case FaceHat.WingedHat or FaceHat.GauzeHat: Gauze(canvas, spec); break;
            case FaceHat.ScholarCap: ScholarCap(canvas, spec); break;
            case FaceHat.TopKnot: TopKnot(canvas, spec); break;
            case FaceHat.Turban: Turban(canvas, spec); break;
            case FaceHat.Flowers: Flowers(canvas, spec); break;
            case FaceHat.PhoenixCrown: PhoenixCrown(canvas, spec); break;
            case FaceHat.LadyHelmet: LadyHelmet(canvas, spec); break;
            default: Helmet(canvas, spec); break;
        }
        canvas.Restore();
    }

    static void NeckCurtain(SKCanvas canvas, SKColor cloth)
    {
        var curtain = Both("M-1,-60 L46,-50 C60,-30 62,10 74,78 C50,96 20,100 -1,100");
        canvas.Fill(curtain, Palette.Dark(cloth, 0.2f), Palette.Dark(cloth, 0.65f));
        canvas.Line(curtain, Palette.Gold, 2);
    }

    static void Ribbons(SKCanvas canvas, SKColor cloth)
    {
        var ribbon = Both("M36,-40 C62,-20 60,20 76,60 C82,78 78,96 84,112 L62,116 C60,90 54,60 46,30Z");
        canvas.Fill(ribbon, cloth, Palette.Dark(cloth, 0.4f));
        canvas.Line(ribbon, Edge, 2);
        canvas.Line(Both("M45,-24 C58,0 58,30 70,62 C74,78 71,94 75,108"), Palette.Gold, 1.6f);
    }

    static void LongHair(SKCanvas canvas)
    {
        canvas.Fill(Both("M-1,-80 C40,-80 58,-40 56,0 C58,40 66,80 60,120 C50,136 20,140 -1,140"), HairBlack);
        canvas.Line(Both("M50,-10 C52,40 58,80 54,120 M46,20 C48,60 50,90 46,124"), SKColor.Parse("#5A4A42"), 1.2f);
    }

    static void Helmet(SKCanvas canvas, FaceSpec spec)
    {
        Finial(canvas, spec);
        Ornament.Gilded(canvas, Shape("M-50,-16 C-60,-70 -36,-112 0,-116 C36,-112 60,-70 50,-16 C44,-38 20,-44 0,-44 C-20,-44 -44,-38 -50,-16Z"));
        var panels = Both("M4,-110 C22,-104 32,-88 34,-66 C24,-72 12,-74 4,-74Z M37,-62 C37,-82 32,-96 24,-104 C42,-94 52,-70 49,-44 C46,-52 42,-58 37,-62Z");
        canvas.Metal(panels, spec.HatColour);
        canvas.Line(panels, Edge, 1.1f);
        canvas.Line(Both("M10,-100 C16,-98 20,-92 14,-89 C9,-87 8,-93 12,-93 M26,-80 C20,-82 14,-80 17,-76 M44,-70 C40,-74 38,-82 41,-85"),
            Palette.GoldLight, 1.2f);
        EarWings(canvas, spec);
        Band(canvas);
        Pompoms(canvas, 7, 54, 60, 66, 7.5f, spec.Pompom);
        Ornament.Jewel(canvas, 0, -62, 6, Kingfisher);
        Ornament.Pompom(canvas, 0, -88, 13, spec.Pompom);
    }

    static void Band(SKCanvas canvas)
    {
        Ornament.Gilded(canvas, Shape("M-52,-6 C-50,-36 -24,-47 0,-47 C24,-47 50,-36 52,-6 L60,-22 C54,-54 28,-66 0,-66 C-28,-66 -54,-54 -60,-22Z"));
        canvas.Line(Shape("M-55,-13 C-50,-42 -24,-52 0,-52 C24,-52 50,-42 55,-13"), Palette.Cinnabar, 2.4f);
        Beads(canvas, 13, 66, 56, 49, 2.5f, Ornament.PearlWhite);
    }

    static void Finial(SKCanvas canvas, FaceSpec spec)
    {
        canvas.Fill(Shape("M-3,-132 C-22,-128 -26,-112 -22,-100 C-12,-108 12,-108 22,-100 C26,-112 22,-128 3,-132Z"),
            spec.Pompom, Palette.Dark(spec.Pompom, 0.5f));
        Ornament.Gilded(canvas, Shape("M-7,-112 L7,-112 L5,-122 C12,-132 4,-142 0,-158 C-4,-142 -12,-132 -5,-122Z"));
    }

    static void EarWings(SKCanvas canvas, FaceSpec spec) => canvas.Mirror(() =>
    {
        Ornament.Tassel(canvas, 62, 2, 92, 12, spec.Pompom);
        Ornament.Gilded(canvas, Shape("M48,-4 C50,-30 58,-52 76,-70 C74,-58 78,-52 86,-50 C76,-44 76,-38 80,-30 C70,-30 68,-20 68,-8 C64,2 54,4 48,-4Z"));
        canvas.Line(Shape("M55,-8 C56,-28 62,-42 70,-54 M61,-10 C62,-22 66,-32 74,-40"), Palette.Dark(Palette.Gold, 0.55f), 1.3f);
        canvas.Ball(60, -3, 4, Kingfisher);
    });

    /// <summary>A tiger's head bites down on the brow.</summary>
    static void TigerHelmet(SKCanvas canvas, FaceSpec spec)
    {
        var fur = spec.HatColour;
        canvas.Mirror(() =>
        {
            Ornament.Gilded(canvas, Shape("M26,-104 C30,-126 52,-128 58,-110 C60,-96 52,-86 42,-84Z"), fur);
            canvas.Fill(Shape("M34,-102 C38,-114 48,-114 51,-106 C51,-98 46,-93 41,-92Z"), Palette.Dark(Palette.Cinnabar, 0.3f));
        });
        EarWings(canvas, spec);
        Ornament.Gilded(canvas, Shape("M-56,-10 C-66,-60 -50,-108 0,-112 C50,-108 66,-60 56,-10 C48,-34 22,-46 0,-46 C-22,-46 -48,-34 -56,-10Z"), fur);
        canvas.Fill(Both("M54,-40 C46,-44 42,-44 36,-40 C42,-50 50,-52 56,-50Z M56,-62 C48,-66 42,-66 36,-62 C42,-72 50,-74 54,-72Z M30,-106 C28,-98 24,-94 18,-92 C20,-100 22,-104 24,-108Z"), Edge);
        canvas.Line(Shape("M-9,-103 H9 M-7,-96 H7 M-9,-88 H9 M0,-103 V-88"), Edge, 3);
        canvas.Mirror(() =>
        {
            canvas.Fill(Shape("M9,-74 C14,-88 32,-90 42,-80 C36,-66 18,-62 9,-74Z"), Ornament.PearlWhite);
            canvas.Line(Shape("M9,-74 C14,-88 32,-90 42,-80 C36,-66 18,-62 9,-74Z"), Edge, 2.4f);
            canvas.Ball(25, -76, 6.4f, Palette.Gold);
            canvas.Dot(25, -76, 2.8f, Edge);
        });
        canvas.Fill(Shape("M-11,-68 C-4,-74 4,-74 11,-68 C9,-60 -9,-60 -11,-68Z"), Edge);
        Band(canvas);
        canvas.Fill(Both("M14,-47 L20,-30 L26,-44Z M32,-41 L36,-26 L41,-35Z"), Ornament.PearlWhite, Palette.Dark(Ornament.PearlWhite, 0.2f));
        canvas.Line(Both("M14,-47 L20,-30 L26,-44 M32,-41 L36,-26 L41,-35"), Edge, 1.2f);
        Pompoms(canvas, 6, 62, 62, 62, 7, spec.Pompom);
    }

    static void HairDome(SKCanvas canvas)
    {
        canvas.Fill(Shape("M-50,-6 C-58,-58 -36,-88 0,-90 C36,-88 58,-58 50,-6 C44,-32 20,-42 0,-42 C-20,-42 -44,-32 -50,-6Z"),
            SKColor.Parse("#2C2320"), HairBlack);
        canvas.Line(Both("M4,-86 C22,-82 36,-66 42,-44 M3,-80 C16,-76 26,-64 32,-48 M8,-88 C32,-84 46,-64 49,-34"),
            SKColor.Parse("#6A5850").WithAlpha(170), 1.1f);
    }

    static void PrinceCrown(SKCanvas canvas, FaceSpec spec)
    {
        HairDome(canvas);
        Ornament.Gilded(canvas, Shape("M-26,-86 C-30,-104 -38,-110 -34,-122 C-26,-118 -22,-114 -18,-110 C-16,-120 -8,-126 0,-140 C8,-126 16,-120 18,-110 C22,-114 26,-118 34,-122 C38,-110 30,-104 26,-86 C10,-80 -10,-80 -26,-86Z"));
        canvas.Fill(Both("M6,-90 C8,-104 12,-108 16,-100 C20,-94 18,-90 14,-88Z"), Kingfisher);
        Ornament.Jewel(canvas, 0, -106, 5.5f, Palette.Cinnabar);
        Beads(canvas, 7, 26, 56, 77, 2.4f, Ornament.PearlWhite);
        EarWings(canvas, spec);
        Ornament.Gilded(canvas, Shape("M-53,-6 C-50,-34 -24,-46 0,-46 C24,-46 50,-34 53,-6 L59,-20 C52,-44 34,-54 20,-58 C12,-62 6,-70 0,-84 C-6,-70 -12,-62 -20,-58 C-34,-54 -52,-44 -59,-20Z"));
        canvas.Line(Shape("M-55,-13 C-50,-40 -24,-51 0,-51 C24,-51 50,-40 55,-13"), Palette.Cinnabar, 2.2f);
        Beads(canvas, 13, 66, 56, 47, 2.3f, Ornament.PearlWhite);
        Pompoms(canvas, 8, 56, 60, 58, 7, spec.Pompom);
        Ornament.Jewel(canvas, 0, -62, 5.5f, Kingfisher);
    }

    /// <summary>The flat board of an emperor, with strings of jade before the brow.</summary>
    static void BeadCrown(SKCanvas canvas, FaceSpec spec)
    {
        canvas.Mirror(() => Ornament.Tassel(canvas, 58, 0, 96, 11, Palette.Cinnabar));
        Ornament.Gilded(canvas, Shape("M-50,-10 C-52,-44 -48,-66 -46,-84 L46,-84 C48,-66 52,-44 50,-10 C44,-34 20,-44 0,-44 C-20,-44 -44,-34 -50,-10Z"),
            spec.HatColour);
        Ornament.Gilded(canvas, Shape("M-52,-6 C-50,-34 -24,-46 0,-46 C24,-46 50,-34 52,-6 L56,-20 C50,-48 26,-58 0,-58 C-26,-58 -50,-48 -56,-20Z"));
        Ornament.Gilded(canvas, Shape("M-76,-44 L-52,-48 L-52,-42 L-76,-38Z M76,-44 L52,-48 L52,-42 L76,-38Z"));
        for (var i = -4; i <= 4; i++)
            for (var j = 0; j < 6; j++)
            {
                var colour = (j % 3) switch { 0 => Palette.Cinnabar, 1 => Ornament.PearlWhite, _ => Palette.Jade };
                canvas.Ball(i * 14.6f, -78 + j * 6.9f + MathF.Abs(i) * 0.8f, 3, colour);
            }
        var board = Shape("M-64,-106 C-30,-102 30,-102 64,-106 L76,-84 C40,-78 -40,-78 -76,-84Z");
        canvas.Fill(board, SKColor.Parse("#3A3844"), SKColor.Parse("#17161D"));
        canvas.Line(board, Edge, 2);
        canvas.Line(Shape("M-75,-84.6 C-40,-78.6 40,-78.6 75,-84.6"), Palette.Gold, 5);
        canvas.Line(Shape("M-75,-84.6 C-40,-78.6 40,-78.6 75,-84.6"), Palette.GoldLight, 1.4f);
    }

    static void Wings(SKCanvas canvas, FaceSpec spec) => canvas.Mirror(() =>
    {
        var wing = spec.Hat == FaceHat.WingedHat
            ? Shape("M40,-52 C70,-60 110,-66 150,-66 C158,-66 160,-56 152,-54 C112,-50 72,-42 42,-36Z")
            : Shape("M42,-46 C52,-60 72,-78 94,-74 C108,-68 104,-48 88,-40 C72,-34 54,-38 42,-36Z");
        canvas.Fill(wing, Palette.Light(spec.HatColour, 0.12f), Palette.Dark(spec.HatColour, 0.3f));
        canvas.Line(wing, Edge, 3);
        canvas.Line(wing, Palette.Gold, 1.5f);
        var gleam = spec.Hat == FaceHat.WingedHat ? "M52,-48 C90,-56 120,-59 148,-60" : "M50,-44 C62,-56 78,-66 92,-64 M56,-42 C70,-50 84,-54 94,-52";
        canvas.Line(Shape(gleam), Palette.Gold.WithAlpha(150), 1.1f);
    });

    static void Gauze(SKCanvas canvas, FaceSpec spec)
    {
        var high = Shape("M-40,-62 C-44,-96 -28,-118 0,-118 C28,-118 44,-96 40,-62Z");
        canvas.Metal(high, spec.HatColour); canvas.Line(high, Edge, 2);
        var low = Shape("M-50,-6 C-54,-44 -50,-66 -42,-76 C-20,-86 20,-86 42,-76 C50,-66 54,-44 50,-6 C44,-32 20,-43 0,-43 C-20,-43 -44,-32 -50,-6Z");
        canvas.Metal(low, Palette.Light(spec.HatColour, 0.06f)); canvas.Line(low, Edge, 2);
        canvas.Line(Shape("M-43,-74 C-20,-83 20,-83 43,-74"), Palette.Gold, 2.4f);
        canvas.Line(Shape("M-49,-16 C-44,-40 -20,-49 0,-49 C20,-49 44,-40 49,-16"), Palette.Gold, 2.6f);
        canvas.Line(Both("M14,-62 C20,-70 30,-68 28,-61 C26,-56 20,-58 22,-62 M34,-56 C40,-62 46,-58 43,-53 M10,-100 C16,-110 26,-106 24,-98 C22,-94 16,-96 18,-100"), Palette.Gold.WithAlpha(170), 1.4f);
        Ornament.Gilded(canvas, Shape("M-11,-54 L-11,-72 L0,-78 L11,-72 L11,-54 L0,-50Z"));
        canvas.Fill(Shape("M-7,-56 L-7,-70 L0,-74 L7,-70 L7,-56 L0,-53Z"), Palette.Light(Palette.Jade, 0.5f), Palette.Jade);
    }

    static void ScholarCap(SKCanvas canvas, FaceSpec spec)
    {
        var cap = Shape("M-50,-6 C-52,-46 -60,-84 -54,-112 C-40,-122 -18,-126 0,-118 C18,-126 40,-122 54,-112 C60,-84 52,-46 50,-6 C44,-32 20,-43 0,-43 C-20,-43 -44,-32 -50,-6Z");
        canvas.Metal(cap, spec.HatColour);
        canvas.Line(Both("M8,-118 C10,-96 10,-76 8,-58 M24,-120 C28,-96 28,-74 24,-54 M40,-116 C44,-90 42,-66 38,-46"),
            Palette.Dark(spec.HatColour, 0.55f), 1.8f);
        canvas.Line(cap, Edge, 2);
        canvas.Line(Both("M0,-113 C18,-121 38,-117 50,-109"), Palette.Gold, 2.2f);
        var band = Shape("M-50,-8 C-46,-34 -22,-44 0,-44 C22,-44 46,-34 50,-8 L52,-26 C46,-50 24,-60 0,-60 C-24,-60 -46,-50 -52,-26Z");
        canvas.Fill(band, Palette.Dark(spec.HatColour, 0.1f), Palette.Dark(spec.HatColour, 0.5f));
        canvas.Line(band, Palette.Gold, 1.6f);
        Ornament.Gilded(canvas, Shape("M-13,-47 L-13,-70 C-6,-76 6,-76 13,-70 L13,-47 C6,-43 -6,-43 -13,-47Z"));
        canvas.Fill(Shape("M-8.5,-49 L-8.5,-67 C-4,-71 4,-71 8.5,-67 L8.5,-49 C4,-46.4 -4,-46.4 -8.5,-49Z"), Palette.Light(Palette.Jade, 0.55f), Palette.Jade);
    }

    static void TopKnot(SKCanvas canvas, FaceSpec spec)
    {
        canvas.Fill(Shape("M-15,-86 C-22,-104 -16,-122 0,-124 C16,-122 22,-104 15,-86Z"), SKColor.Parse("#352A26"), HairBlack);
        HairDome(canvas);
        Ornament.Gilded(canvas, Shape("M-44,-99 L44,-107 L52,-104 L44,-101 L-44,-93Z"), Palette.GoldLight);
        Ornament.Gilded(canvas, Shape("M-19,-84 C-24,-96 -22,-104 -18,-110 L-8,-102 L0,-118 L8,-102 L18,-110 C22,-104 24,-96 19,-84 C8,-80 -8,-80 -19,-84Z"),
            spec.HatColour);
        Ornament.Jewel(canvas, 0, -93, 4, Palette.Cinnabar);
        var band = Shape("M-50,-10 C-46,-34 -22,-43 0,-43 C22,-43 46,-34 50,-10 L51,-19 C46,-42 22,-52 0,-52 C-22,-52 -46,-42 -51,-19Z");
        canvas.Fill(band, Palette.Light(spec.Cloth, 0.15f), Palette.Dark(spec.Cloth, 0.3f));
        canvas.Line(band, Palette.Gold, 1.3f);
        Ornament.Jewel(canvas, 0, -47, 4.6f, Palette.Jade);
    }

    static void Turban(SKCanvas canvas, FaceSpec spec)
    {
        var cloth = Shape("M-52,-4 C-66,-44 -58,-92 -20,-104 C20,-118 66,-88 54,-4 C46,-32 20,-43 0,-43 C-20,-43 -46,-32 -52,-4Z");
        canvas.Metal(cloth, spec.HatColour);
        canvas.Line(Shape("M-54,-34 C-30,-66 16,-72 44,-94 M-56,-52 C-36,-80 0,-88 26,-106 M-44,-26 C-16,-56 28,-58 56,-66 M-22,-42 C8,-54 36,-48 55,-42"),
            Palette.Dark(spec.HatColour, 0.5f), 2);
        canvas.Line(cloth, Edge, 2);
        var knot = Shape("M44,-58 C60,-78 84,-80 92,-70 C84,-62 74,-58 64,-54 C78,-50 88,-40 90,-28 C76,-28 58,-38 48,-48Z");
        canvas.Metal(knot, spec.HatColour); canvas.Line(knot, Edge, 2);
        canvas.Ball(50, -54, 8, spec.HatColour);
        Ornament.Gilded(canvas, Shape("M-53,-4 C-50,-34 -24,-45 0,-45 C24,-45 50,-34 53,-4 L56,-16 C50,-44 26,-55 0,-55 C-26,-55 -50,-44 -56,-16Z"));
        Beads(canvas, 11, 64, 54, 43, 2.2f, Ornament.PearlWhite);
        Ornament.Pompom(canvas, 0, -70, 15, spec.Pompom);
        Ornament.Pompom(canvas, -50, -50, 9, spec.Pompom);
    }

    /// <summary>Glossy locks that shape a woman's face into an oval.</summary>
    static void FramingHair(SKCanvas canvas)
    {
        canvas.Fill(Both("M-1,-46 C6,-50 12,-44 17,-42 C24,-44 28,-36 31,-32 C37,-28 38,-20 39.5,-14 C41,4 39,20 33,36 C44,30 54,10 56,-16 C56,-56 30,-76 -1,-76"), SKColor.Parse("#2A211E"), HairBlack);
        canvas.Line(Both("M44,-26 C47,-4 45,14 39,27 M49,-22 C51,-4 49,10 44,20"), SKColor.Parse("#7A665C").WithAlpha(190), 1.1f);
        Beads(canvas, 13, 50, 47, 37, 1.7f, SKColor.Parse("#DDE9EC"));
    }

    static void Coiffure(SKCanvas canvas)
    {
        canvas.Fill(Shape("M-52,-14 C-62,-56 -46,-88 -22,-96 C-26,-120 -10,-134 0,-134 C10,-134 26,-120 22,-96 C46,-88 62,-56 52,-14 C44,-46 20,-54 0,-54 C-20,-54 -44,-46 -52,-14Z"), SKColor.Parse("#332825"), HairBlack);
        canvas.Line(Both("M4,-92 C26,-88 42,-70 47,-40 M2,-84 C20,-80 32,-68 38,-50 M-1,-128 C12,-126 18,-114 15,-98"),
            SKColor.Parse("#7A665C").WithAlpha(170), 1.2f);
    }

    static void Flowers(SKCanvas canvas, FaceSpec spec)
    {
        Coiffure(canvas);
        canvas.Mirror(() => Dangle(canvas, 56, -40, 5, 8.5f));
        Ornament.Gilded(canvas, Shape("M-30,-60 C-20,-72 -8,-74 0,-84 C8,-74 20,-72 30,-60 C16,-62 8,-58 0,-52 C-8,-58 -16,-62 -30,-60Z"));
        Ornament.Jewel(canvas, 0, -66, 5, Kingfisher);
        Bloom(canvas, 44, -72, 19, spec.Pompom);
        Bloom(canvas, 26, -92, 12, Palette.Light(spec.Pompom, 0.45f));
        Bloom(canvas, 56, -50, 10, Palette.Light(spec.Pompom, 0.45f));
        Bloom(canvas, -47, -66, 11, Palette.Light(spec.Pompom, 0.3f));
        Ornament.Gilded(canvas, Shape("M-70,-96 L-24,-84 L-25,-80 L-71,-92 C-78,-90 -78,-98 -70,-96Z"));
        canvas.Ball(-72, -94, 5, Ornament.PearlWhite);
    }

    static void Dangle(SKCanvas canvas, float x, float y, int count, float step)
    {
        for (var i = 0; i < count; i++)
            canvas.Ball(x + i * 0.4f, y + i * step, i == count - 1 ? 4.4f : 2.6f, i % 2 == 0 ? Palette.GoldLight : Palette.Cinnabar);
    }

    /// <summary>A silk peony.</summary>
    static void Bloom(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(radius / 10);
        for (var ring = 0; ring < 2; ring++)
            for (var i = 0; i < 5; i++)
            {
                canvas.Save();
                canvas.RotateDegrees(i * 72 + ring * 36 + 10);
                if (ring == 1) canvas.Scale(0.66f);
                var petal = Shape("M0,0 C-7,-3 -7,-10 -2,-10.5 C-1,-9.5 1,-9.5 2,-10.5 C7,-10 7,-3 0,0Z");
                canvas.Fill(petal, Palette.Light(colour, 0.4f), Palette.Dark(colour, 0.25f));
                canvas.Line(petal, Palette.Dark(colour, 0.55f), 0.5f);
                canvas.Restore();
            }
        canvas.Ball(0, 0, 2.2f, Palette.GoldLight);
        canvas.Restore();
    }

    static void PhoenixCrown(SKCanvas canvas, FaceSpec spec)
    {
        Coiffure(canvas);
        canvas.Mirror(() => { Dangle(canvas, 64, -36, 9, 9); Dangle(canvas, 55, -30, 8, 9); });
        Ornament.Gilded(canvas, Shape("M-58,-24 C-66,-52 -62,-70 -70,-90 C-54,-86 -50,-92 -44,-108 C-34,-98 -26,-104 -18,-122 C-10,-114 -6,-122 0,-140 C6,-122 10,-114 18,-122 C26,-104 34,-98 44,-108 C50,-92 54,-86 70,-90 C62,-70 66,-52 58,-24 C50,-50 26,-62 0,-62 C-26,-62 -50,-50 -58,-24Z"));
        canvas.Fill(Both("M10,-70 C12,-90 14,-100 18,-108 C24,-96 26,-84 26,-70Z M32,-66 C36,-82 40,-90 44,-96 C48,-86 48,-72 46,-58Z M52,-52 C54,-66 58,-74 62,-80 C62,-66 60,-54 56,-42Z"), Palette.Light(Kingfisher, 0.2f), Palette.Dark(Kingfisher, 0.2f));
        canvas.Fill(Shape("M0,-66 C-10,-74 -12,-88 -4,-96 C-3,-104 4,-106 6,-100 L12,-98 L6,-95 C12,-86 10,-74 0,-66Z"), Palette.GoldLight, Palette.Gold);
        Beads(canvas, 11, 52, 66, 62, 2.6f, Ornament.PearlWhite);
        Pompoms(canvas, 4, 40, 72, 84, 7, spec.Pompom);
        canvas.Ball(0, -112, 5, Palette.Cinnabar);
    }

    static void LadyHelmet(SKCanvas canvas, FaceSpec spec)
    {
        Coiffure(canvas);
        EarWings(canvas, spec);
        Ornament.Gilded(canvas, Shape("M-58,-16 C-70,-50 -64,-84 -44,-104 C-30,-116 -14,-120 0,-132 C14,-120 30,-116 44,-104 C64,-84 70,-50 58,-16 C50,-46 26,-60 0,-60 C-26,-60 -50,-46 -58,-16Z"));
        canvas.Line(Both("M-1,-118 C20,-114 46,-98 54,-62"), Kingfisher, 4);
        Beads(canvas, 13, 62, 59, 54, 2.3f, Ornament.PearlWhite);
        Pompoms(canvas, 8, 58, 65, 70, 7.4f, spec.Pompom);
        Pompoms(canvas, 7, 44, 66, 88, 7.4f, Palette.Light(spec.Pompom, 0.3f));
        Ornament.Jewel(canvas, 0, -74, 6, Kingfisher);
        Ornament.Pompom(canvas, 0, -98, 11, spec.Pompom);
    }

    static void Beads(SKCanvas canvas, int count, float spread, float radiusX, float radiusY, float size, SKColor colour)
    {
        for (var i = 0; i < count; i++)
        {
            var angle = (i / (count - 1f) * 2 - 1) * spread * MathF.PI / 180;
            canvas.Ball(radiusX * MathF.Sin(angle), -8 - radiusY * MathF.Cos(angle), size, colour);
        }
    }

    /// <summary>An arc of pompoms; the place in the middle stays free for a jewel.</summary>
    static void Pompoms(SKCanvas canvas, int count, float spread, float radiusX, float radiusY, float size, SKColor colour)
    {
        for (var i = 0; i < count; i++)
        {
            var angle = (i / (count - 1f) * 2 - 1) * spread * MathF.PI / 180;
            if (i * 2 != count - 1) Ornament.Pompom(canvas, radiusX * MathF.Sin(angle), -8 - radiusY * MathF.Cos(angle), size, colour);
        }
    }
}
