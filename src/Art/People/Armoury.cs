using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>The weapon that stands behind the shoulder.</summary>
static class Armoury
{
    static readonly SKColor Edge = Ornament.Outline;
    static readonly SKColor Steel = SKColor.Parse("#B9C4CB");

    public static void Paint(SKCanvas canvas, FaceWeapon weapon)
    {
        if (weapon is FaceWeapon.None or FaceWeapon.Fan) return;
        canvas.Save();
        canvas.Translate(weapon == FaceWeapon.Axe ? 106 : 116, -172);
        canvas.RotateDegrees(6);
        switch (weapon)
        {
            case FaceWeapon.Bow: Bow(canvas); break;
            case FaceWeapon.Sword: Sword(canvas); break;
            default: Pole(canvas, weapon); break;
        }
        canvas.Restore();
    }

    static void Pole(SKCanvas canvas, FaceWeapon weapon)
    {
        canvas.Line(Shape("M0,40 V420"), Edge, 9);
        canvas.Line(Shape("M0,40 V420"), Palette.Cinnabar, 6);
        canvas.Line(Shape("M-1.4,40 V420"), Palette.Light(Palette.Cinnabar, 0.4f), 1.4f);
        switch (weapon)
        {
            case FaceWeapon.Glaive:
                Blade(canvas, "M-6,104 C-12,76 -16,52 -12,30 C-9,14 2,2 18,-4 C14,8 18,14 26,22 C38,44 30,80 8,104Z");
                canvas.Line(Shape("M-4,92 C-9,66 -8,36 4,16"), Palette.Gold, 3);
                canvas.Line(Shape("M4,86 C0,74 8,70 10,62 C12,52 2,52 4,44 C6,36 14,38 13,30"), Palette.Jade, 2.2f);
                Collar(canvas, 108);
                break;
            case FaceWeapon.SnakeSpear:
                Blade(canvas, "M6,-8 C16,4 16,14 8,24 C0,34 2,40 9,48 C17,58 16,68 8,78 L6,96 L-6,96 L-6,76 C2,66 2,60 -5,52 C-13,42 -12,32 -4,22 C2,14 -2,8 -8,-4 C0,0 4,0 6,-8Z");
                Collar(canvas, 98);
                break;
            case FaceWeapon.Halberd:
                Blade(canvas, "M0,-10 C10,10 10,34 5,56 L5,92 L-5,92 L-5,56 C-10,34 -10,10 0,-10Z M30,14 C22,32 22,58 30,78 C8,70 8,22 30,14Z M-30,14 C-22,32 -22,58 -30,78 C-8,70 -8,22 -30,14Z M-18,42 H18 V50 H-18Z");
                Collar(canvas, 94);
                break;
            case FaceWeapon.Axe:
                Blade(canvas, "M0,-12 C7,2 7,16 4,26 L-4,26 C-7,16 -7,2 0,-12Z M4,36 C18,34 28,22 36,8 C52,34 52,64 36,92 C28,78 18,68 4,64Z M-4,42 L-22,34 L-16,50 L-22,66 L-4,58Z");
                Collar(canvas, 78);
                break;
            case FaceWeapon.Mace:
                canvas.Dot(0, 34, 30, Edge); canvas.Ball(0, 34, 28, Palette.Gold);
                canvas.Line(Shape("M0,6 C-14,22 -14,46 0,62 M0,6 C14,22 14,46 0,62 M-28,34 H28"), Palette.Dark(Palette.Gold, 0.5f), 2);
                Collar(canvas, 70);
                break;
            default:
                Tuft(canvas, 56);
                Blade(canvas, "M0,-14 C11,6 12,26 5,44 L5,56 L-5,56 L-5,44 C-12,26 -11,6 0,-14Z");
                canvas.Line(Shape("M0,-4 V42"), Palette.Dark(Steel, 0.4f), 1.6f);
                break;
        }
    }

    static void Blade(SKCanvas canvas, string data)
    {
        canvas.Metal(Shape(data), Steel);
        canvas.Line(Shape(data), Edge, 1.8f);
    }

    static void Collar(SKCanvas canvas, float y)
    {
        Tuft(canvas, y);
        canvas.Save();
        canvas.Translate(0, y);
        Ornament.Gilded(canvas, Shape("M-9,-8 C-4,-2 4,-2 9,-8 L12,4 C6,10 -6,10 -12,4Z"));
        canvas.Restore();
    }

    static void Tuft(SKCanvas canvas, float y)
    {
        for (var i = -1; i <= 1; i++) Ornament.Tassel(canvas, i * 5, y, 42 - 6 * Math.Abs(i), 13, Palette.Cinnabar);
    }

    /// <summary>Worn on the back: only hilt and sheath show.</summary>
    static void Sword(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Translate(6, 92);
        canvas.RotateDegrees(14);
        Ornament.Tassel(canvas, 6, -18, 84, 12, Palette.Cinnabar);
        var sheath = Shape("M-10,62 H10 L8,300 H-8Z");
        canvas.Metal(sheath, SKColor.Parse("#5A1B16")); canvas.Line(sheath, Edge, 1.8f);
        canvas.Line(Shape("M0,-10 V50"), Edge, 12); canvas.Line(Shape("M0,-10 V50"), Palette.Wood, 8.6f);
        canvas.Line(Shape("M-4,0 L4,6 M-4,10 L4,16 M-4,20 L4,26 M-4,30 L4,36 M-4,40 L4,46"), Palette.Gold, 2);
        Ornament.Gilded(canvas, Shape("M-20,50 C-10,44 10,44 20,50 L16,66 C8,60 -8,60 -16,66Z"));
        Ornament.Gilded(canvas, Shape("M0,-28 C10,-26 12,-14 7,-8 H-7 C-12,-14 -10,-26 0,-28Z"));
        canvas.Restore();
    }

    /// <summary>A bow across the back, and a quiver whose feathers look over the shoulder.</summary>
    static void Bow(SKCanvas canvas)
    {
        canvas.Line(Shape("M34,22 L-20,330"), Palette.GoldLight, 1.4f);
        var limb = Shape("M26,14 C32,12 38,16 36,24 C30,40 44,70 44,120 C44,170 30,250 0,330");
        canvas.Line(limb, Edge, 11); canvas.Line(limb, Palette.Cinnabar, 7.6f); canvas.Line(limb, Palette.Gold, 2);
        canvas.Save();
        canvas.Translate(-10, 116);
        canvas.RotateDegrees(12);
        for (var i = -2; i <= 2; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 7, 0, 120);
            canvas.Line(Shape("M0,-40 V40"), Edge, 3.4f); canvas.Line(Shape("M0,-40 V40"), Palette.Wood, 1.8f);
            var feather = Shape("M0,-48 C8,-44 9,-36 8,-20 L0,-10 L-8,-20 C-9,-36 -8,-44 0,-48Z");
            canvas.Fill(feather, i % 2 == 0 ? SKColor.Parse("#F4ECDC") : SKColor.Parse("#E2873A"), i % 2 == 0 ? SKColor.Parse("#BFB29C") : Palette.Cinnabar);
            canvas.Line(feather, Edge, 1.4f); canvas.Line(Shape("M0,-46 V-12"), Edge, 1);
            canvas.Restore();
        }
        Ornament.Gilded(canvas, Shape("M-20,8 H20 L16,200 H-16Z"), SKColor.Parse("#7A3A22"));
        Ornament.Gilded(canvas, Shape("M-22,4 C-10,10 10,10 22,4 L20,22 C10,28 -10,28 -20,22Z"));
        canvas.Restore();
    }

    /// <summary>A fan of crane feathers, held before the chest.</summary>
    public static void FeatherFan(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Translate(-82, 244);
        canvas.RotateDegrees(-10);
        var feather = Shape("M0,0 C-13,-30 -15,-74 0,-102 C15,-74 13,-30 0,0Z");
        foreach (var angle in new[] { -56, 56, -42, 42, -28, 28, -14, 14, 0 })
        {
            canvas.Save();
            canvas.RotateDegrees(angle);
            canvas.Fill(feather, SKColor.Parse("#FFFDF6"), SKColor.Parse("#B9AE9C"));
            canvas.Line(feather, Edge.WithAlpha(190), 1.3f);
            canvas.Line(Shape("M0,-4 V-96 M0,-40 L-7,-52 M0,-40 L7,-52 M0,-58 L-8,-70 M0,-58 L8,-70"), SKColor.Parse("#A89C8C"), 0.9f);
            canvas.Restore();
        }
        canvas.Line(Shape("M0,0 V70"), Edge, 11); canvas.Line(Shape("M0,0 V70"), Palette.Wood, 7.6f);
        Ornament.Gilded(canvas, Shape("M0,-30 C14,-26 20,-10 12,8 H-12 C-20,-10 -14,-26 0,-30Z"));
        Ornament.Jewel(canvas, 0, -9, 5, Palette.Jade);
        canvas.Restore();
    }
}
