using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>Clothes of the half figure.</summary>
static class Wardrobe
{
    static readonly SKColor Edge = Ornament.Outline;
    static readonly SKColor Linen = SKColor.Parse("#F3EBDB");

    public static void Paint(SKCanvas canvas, FaceSpec spec)
    {
        switch (spec.Dress)
        {
            case FaceDress.Armour: Armour(canvas, spec); break;
            case FaceDress.DragonRobe: DragonRobe(canvas, spec); break;
            case FaceDress.ScholarRobe: ScholarRobe(canvas, spec); break;
            default: CloudCollar(canvas, spec); break;
        }
    }

    static void Neck(SKCanvas canvas, FaceSpec spec)
    {
        var skin = spec.Woman ? SKColor.Parse("#F6D9C2") : spec.Paint == FacePaint.Natural ? SKColor.Parse("#DDA982") : Palette.Dark(spec.Main, 0.3f);
        canvas.Fill(Both("M-1,40 L22,40 C22,70 26,84 40,96 L-1,110"), Palette.Dark(skin, 0.35f), skin);
    }

    static void Armour(SKCanvas canvas, FaceSpec spec)
    {
        var cloth = spec.Cloth;
        var trim = Palette.Mix(Palette.Light(cloth, 0.7f), Palette.Paper, 0.4f);
        var plate = Palette.Mix(cloth, Palette.Gold, 0.3f);
        Cloak(canvas, spec);
        canvas.Fill(Both("M-1,80 L24,84 C60,92 100,106 112,150 C112,190 108,240 104,300 L-1,300"), Palette.Dark(cloth, 0.45f));
        Neck(canvas, spec);
        var chest = Both("M-1,106 C30,106 60,110 76,126 C82,160 78,196 70,226 L-1,232");
        Ornament.Scales(canvas, chest, plate);
        Hem(canvas, chest, trim);
        canvas.Mirror(() =>
        {
            var shoulder = Shape("M46,94 C84,86 124,106 138,148 C146,176 146,204 140,228 C120,236 98,230 84,216 C90,172 74,122 46,94Z");
            Ornament.Scales(canvas, shoulder, plate, 0.9f);
            Hem(canvas, shoulder, trim);
            var cap = Shape("M58,92 C84,84 114,100 126,128 C112,124 104,130 102,142 C92,132 84,134 78,142 C78,120 70,104 58,92Z");
            Ornament.Gilded(canvas, cap);
            canvas.Line(Shape("M74,98 C90,100 102,108 110,118 M84,114 C90,106 100,110 96,118 C92,122 87,119 90,115"), Palette.Dark(Palette.Gold, 0.55f), 1.6f);
        });
        canvas.Line(Both("M8,172 C30,160 50,144 66,126 M8,182 C30,192 52,200 70,206"), Edge, 5.4f);
        canvas.Line(Both("M8,172 C30,160 50,144 66,126 M8,182 C30,192 52,200 70,206"), spec.Pompom, 3.4f);
        Ornament.Jewel(canvas, 0, 177, 19, SKColor.Parse("#BFD0D6"));
        canvas.Glow(0, 118, 84, 46, Edge.WithAlpha(120));
        Belt(canvas, spec);
        Scarf(canvas, spec);
    }

    static void Hem(SKCanvas canvas, SKPath piece, SKColor trim)
    {
        canvas.Line(piece, Edge, 10);
        canvas.Line(piece, trim, 7);
        canvas.Line(piece, Palette.Gold, 2);
    }

    static void Cloak(SKCanvas canvas, FaceSpec spec)
    {
        var cloak = Both("M-1,84 C60,84 118,96 146,130 C164,180 168,240 176,300 L-1,300");
        var colour = Palette.Mix(spec.Pompom, Palette.Lacquer, 0.45f);
        canvas.Fill(cloak, Palette.Dark(colour, 0.25f));
        canvas.Line(cloak, Edge, 2);
        canvas.Line(Both("M148,160 C156,200 160,250 164,300 M156,170 C164,220 168,260 172,300"), Palette.Dark(colour, 0.5f), 2.4f);
    }

    static void Belt(SKCanvas canvas, FaceSpec spec)
    {
        var sash = Both("M-1,214 C30,214 60,210 92,200 L96,236 C60,248 30,252 -1,252");
        canvas.Fill(sash, spec.Pompom, Palette.Dark(spec.Pompom, 0.5f));
        canvas.Line(sash, Edge, 2);
        canvas.Line(Both("M-1,220 C30,220 60,216 92,207 M-1,245 C30,245 62,240 94,230"), Palette.Gold, 2.4f);
        Ornament.LionMask(canvas, 0, 230, 0.86f);
    }

    static void Scarf(SKCanvas canvas, FaceSpec spec)
    {
        var silk = Palette.Light(spec.Pompom, 0.15f);
        var scarf = Both("M-1,126 C24,126 50,114 60,92 C48,78 36,72 27,66 C22,86 10,96 -1,98");
        canvas.Fill(scarf, Palette.Light(silk, 0.15f), Palette.Dark(silk, 0.35f));
        canvas.Line(scarf, Edge, 2);
        canvas.Line(Both("M6,120 C24,116 44,106 53,91 M10,108 C22,104 34,94 38,82"), Palette.Dark(silk, 0.45f), 1.6f);
        canvas.Line(Both("M-1,122 C22,122 46,111 56,92"), Palette.Gold, 1.6f);
    }

    static readonly (float X, float Y, float Size)[] Clouds =
        [(74, 112, 0.9f), (112, 134, 0.8f), (74, 162, 1), (136, 192, 1), (96, 218, 1.1f), (48, 244, 0.9f), (146, 246, 0.9f)];

    static SKPath Gown(SKCanvas canvas, SKColor cloth)
    {
        var body = Both("M-1,76 L26,80 C62,88 110,98 130,136 C148,180 160,240 168,300 L-1,300");
        canvas.Fill(body, Palette.Light(cloth, 0.12f), Palette.Dark(cloth, 0.45f));
        canvas.Line(body, Edge, 2.2f);
        using var folds = new SKPathBuilder();
        for (var side = -1; side <= 1; side += 2)
        {
            folds.Hair(new(side * 92, 150), new(side * 100, 220), new(side * 92, 300), 5);
            folds.Hair(new(side * 116, 136), new(side * 126, 210), new(side * 134, 300), 6);
            folds.Hair(new(side * 60, 96), new(side * 96, 110), new(side * 112, 152), 4);
            folds.Hair(new(side * 138, 180), new(side * 142, 240), new(side * 152, 300), 4);
        }
        using var shade = folds.Detach();
        canvas.Fill(shade, Palette.Dark(cloth, 0.55f).WithAlpha(150));
        canvas.Mirror(() => { foreach (var (x, y, size) in Clouds) Ornament.Cloud(canvas, x, y, size, Palette.Mix(cloth, Palette.GoldLight, 0.55f)); });
        canvas.Glow(0, 112, 74, 40, Edge.WithAlpha(110));
        return body;
    }

    static void DragonRobe(SKCanvas canvas, FaceSpec spec)
    {
        var body = Gown(canvas, spec.Cloth);
        canvas.Save();
        canvas.ClipPath(body, antialias: true);
        Ornament.Dragon(canvas, -118, 152, 34, spec.Cloth);
        Ornament.Dragon(canvas, 118, 152, 34, spec.Cloth);
        Ornament.Waves(canvas, 252, spec.Cloth);
        canvas.Restore();
        Ornament.Dragon(canvas, 0, 176, 50, spec.Cloth);
        Neck(canvas, spec);
        var collar = Both("M-1,124 C24,122 44,102 44,80 L28,64 C28,86 16,100 -1,104");
        canvas.Fill(collar, Linen, Palette.Dark(Linen, 0.15f));
        canvas.Line(collar, Edge, 2);
        canvas.Line(Both("M-1,119 C20,117 38,100 39,82"), Palette.Gold, 1.8f);
        JadeBelt(canvas);
    }

    static void JadeBelt(SKCanvas canvas)
    {
        canvas.Line(Shape("M-128,232 C-60,262 60,262 128,232"), Edge, 17);
        canvas.Line(Shape("M-128,232 C-60,262 60,262 128,232"), Palette.Lacquer, 13.6f);
        for (var i = -4; i <= 4; i++)
        {
            var x = i * 27f;
            canvas.Save();
            canvas.Translate(x, 254.6f - x * x * 0.00135f);
            canvas.RotateDegrees(-x * 0.13f);
            Ornament.Gilded(canvas, Shape("M-10,-8 H10 V8 H-10Z"), edge: 1);
            canvas.Fill(Shape("M-7.5,-5.5 H7.5 V5.5 H-7.5Z"), Palette.Light(Palette.Jade, 0.65f), Palette.Jade);
            canvas.Restore();
        }
    }

    static void ScholarRobe(SKCanvas canvas, FaceSpec spec)
    {
        Gown(canvas, spec.Cloth);
        Neck(canvas, spec);
        var border = Palette.Dark(spec.Cloth, 0.62f);
        Lapel(canvas, Shape("M-36,70 C-30,104 -14,138 12,168 L30,150 C4,126 -12,96 -20,62Z"), Linen, false);
        Lapel(canvas, Shape("M-52,80 C-46,124 -22,164 14,196 L34,172 C2,146 -24,112 -34,72Z"), border, true);
        Lapel(canvas, Shape("M36,70 C30,104 12,140 -18,172 L-34,154 C-4,126 12,96 20,62Z"), Linen, false);
        Lapel(canvas, Shape("M52,80 C46,136 6,196 -58,250 L-84,236 C-20,176 22,124 34,72Z"), border, true);
        var sash = Shape("M-96,232 C-50,246 50,246 96,232 L98,256 C50,270 -50,270 -98,256Z");
        canvas.Fill(sash, Palette.Mix(spec.Cloth, Palette.Gold, 0.55f), Palette.Mix(spec.Cloth, Palette.Wood, 0.6f));
        canvas.Line(sash, Edge, 2);
        canvas.Mirror(() => { if (spec.Hat == FaceHat.ScholarCap) Ornament.Trigrams(canvas, 104, 190, 22); else Ornament.Medallion(canvas, 104, 190, 21); });
    }

    static void Lapel(SKCanvas canvas, SKPath shape, SKColor colour, bool gilded)
    {
        canvas.Fill(shape, colour, Palette.Dark(colour, 0.2f));
        if (gilded) canvas.Line(shape, Palette.Gold, 3.4f);
        canvas.Line(shape, Edge, 1.4f);
    }

    static void CloudCollar(SKCanvas canvas, FaceSpec spec)
    {
        Gown(canvas, spec.Cloth);
        Neck(canvas, spec);
        canvas.Fill(Both("M-1,118 L26,70 L40,80 L6,140 L-1,140"), Linen, Palette.Dark(Linen, 0.2f));
        var petals = Both("M30,72 C60,76 96,90 112,122 C104,142 88,142 78,134 C82,158 66,170 50,160 C48,184 20,196 -1,212 L-1,150 C14,130 28,104 30,72Z");
        canvas.Fill(petals, Palette.Light(spec.Pompom, 0.35f), Palette.Dark(spec.Pompom, 0.15f));
        canvas.Line(petals, Edge, 6); canvas.Line(petals, Palette.Gold, 3.4f);
        canvas.Line(Both("M44,90 C62,94 82,106 94,120 C84,128 76,122 68,116 M40,112 C56,124 64,140 58,148 M26,140 C34,152 30,168 14,180"),
            Palette.GoldLight, 1.8f);
        var shawl = Both("M116,116 C140,156 124,204 74,232 C52,244 34,250 22,270 L52,270 C60,256 84,246 104,230 C148,196 158,152 134,120Z");
        canvas.Fill(shawl, Palette.Light(spec.Pompom, 0.6f).WithAlpha(215), spec.Pompom.WithAlpha(225));
        canvas.Line(shawl, Edge.WithAlpha(200), 1.8f);
        canvas.Line(Both("M126,122 C150,156 136,202 88,232 C66,244 50,252 40,268"), Palette.GoldLight, 1.4f);
        canvas.Mirror(() => { for (var i = 0; i < 5; i++) Ornament.Tassel(canvas, 108 - i * 22, 136 + i * 14 + (i % 2) * 4, 34, 7, spec.Cloth); });
        Ornament.Jewel(canvas, 0, 150, 7, Palette.Jade);
    }
}
