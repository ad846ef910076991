using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>The colours of a puppet: the camp's own, and one that answers it.</summary>
public readonly struct PuppetDye(SKColor camp)
{
    public readonly SKColor Camp = camp;
    public readonly SKColor Deep = Palette.Dark(camp, 0.4f);
    public readonly SKColor Answer = camp.Red > camp.Green + 40 && camp.Red > camp.Blue + 40 ? SKColor.Parse("#2F7F78") : SKColor.Parse("#B8392C");
}

/// <summary>A piece of leather: its name, the room it needs, and how it is cut and dyed.</summary>
public sealed record PuppetPiece(string Name, SKRect Bounds, Action<SKCanvas, PuppetDye> Paint);

/// <summary>All the pieces. Each lies around its own joint at the origin; 100 units are the height of a foot soldier.</summary>
static class PuppetParts
{
    static readonly SKColor Edge = SKColor.Parse("#1D100C");
    static readonly SKColor Lamp = SKColor.Parse("#FFEDBE");
    static readonly SKColor Gold = SKColor.Parse("#DDA43A");
    static readonly SKColor Soot = SKColor.Parse("#2B2024");
    static readonly SKColor Bone = SKColor.Parse("#F3E2BC");
    static readonly SKColor Wood = SKColor.Parse("#8A5528");

    static readonly List<PuppetPiece> All = [];
    public static IReadOnlyList<PuppetPiece> Pieces => All;

    static int Add(string name, float left, float top, float right, float bottom, Action<SKCanvas, PuppetDye> paint)
    {
        All.Add(new PuppetPiece(name, new SKRect(left, top, right, bottom), paint));
        return All.Count - 1;
    }

    /// <summary>Dyed leather before a lamp: glowing in the middle, dark along the cut, with a second fine cut that follows the edge.</summary>
    static void Hide(this SKCanvas canvas, string data, SKColor colour, float edge = 1.9f, float inset = 0)
    {
        var shape = Shape(data);
        var bounds = shape.Bounds;
        using var shader = SKShader.CreateRadialGradient(new(bounds.MidX, bounds.MidY), MathF.Max(bounds.Width, bounds.Height) * 0.6f,
            [Palette.Mix(colour, Lamp, 0.34f), colour, Palette.Dark(colour, 0.34f)], [0, 0.5f, 1], SKShaderTileMode.Clamp);
        using var dye = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.Line(shape, Edge, edge);
        canvas.DrawPath(shape, dye);
        if (inset == 0) return;
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.Line(shape, Lamp, inset * 2 + 0.9f);
        dye.Style = SKPaintStyle.Stroke;
        dye.StrokeWidth = inset * 2 - 0.7f;
        canvas.DrawPath(shape, dye);
        canvas.Restore();
    }

    /// <summary>Fine cuts that let the lamplight through.</summary>
    static void Cut(this SKCanvas canvas, string data, float width = 0.8f) => canvas.Line(Shape(data), Lamp, width);

    static void Hole(this SKCanvas canvas, string data) => canvas.Fill(Shape(data), Lamp);

    /// <summary>A flower of six cuts around a dot, the mark of the leather carver.</summary>
    static void Rosette(this SKCanvas canvas, float x, float y, float radius)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(radius);
        canvas.Hole("M0.3,0 L0.62,-0.2 L1,0 L0.62,0.2Z M-0.3,0 L-0.62,-0.2 L-1,0 L-0.62,0.2Z M0.15,-0.26 L0.14,-0.64 L0.5,-0.87 L0.48,-0.44Z M-0.15,-0.26 L-0.14,-0.64 L-0.5,-0.87 L-0.48,-0.44Z M0.15,0.26 L0.14,0.64 L0.5,0.87 L0.48,0.44Z M-0.15,0.26 L-0.14,0.64 L-0.5,0.87 L-0.48,0.44Z");
        canvas.Restore();
    }

    static void Pin(this SKCanvas canvas, float x, float y)
    {
        canvas.Dot(x, y, 1.3f, Edge);
        canvas.Dot(x, y, 0.6f, Gold);
    }

    // ---- people

    public static readonly int Thigh = Add("Thigh", -9, -7, 9, 26, (c, dye) =>
    {
        c.Hide("M-5.6,-3 C-2,-6 4,-6 6.6,-3 C8,5 6,14 4.2,22.6 L-4.2,22.6 C-7,14 -7.4,5 -5.6,-3Z", dye.Answer);
        c.Cut("M-4.6,12 L0,15 L4.6,12 M-4.4,16 L0,19 L4.2,16");
    });

    public static readonly int Shin = Add("Shin", -8, -5, 16, 29, (c, dye) =>
    {
        c.Hide("M-4,-2 C-2,-4 3,-4 4.6,-2 C6,5 4.4,11 4,17 C6,19 10,19.4 12.6,21.6 C14,23 14,24 13.6,25 L-4.6,25 C-5.6,17 -5.4,6 -4,-2Z", Soot);
        c.Hide("M-4.8,24.4 L13.8,24.4 L12.8,27.4 L-4.4,27.4Z", Bone, 1.2f);
        c.Cut("M-3.6,3 C-1,5 2,5 4.4,3 M-3.8,6 C-1,8 2,8 4.2,6 M-2,21.6 C3,20.6 7,22 11,22.4");
        c.Pin(0, 0);
    });

    public static readonly int Skirt = Add("Skirt", -32, -5, 20, 24, (c, dye) =>
    {
        c.Hide("M-8,-1 C-15,0 -17,7 -24,6 C-26,8 -28,9 -30,8.6 C-26,13 -20,12 -16,8 C-18,14 -21,17 -25,18 C-17,19 -10,12 -6,3Z", dye.Answer, 1.4f);
        c.Cut("M-10,2 C-15,3.4 -17,8.6 -24,8.4 M-10,4.4 C-14,9 -16,13 -20,16", 0.7f);
        c.Hide("M-9,-2 L10,-2 C13,4 16,10 17.6,17 L11.4,15 L7,21 L1.6,15.6 L-3.6,20.6 L-8,14.6 L-14.6,16.6 C-14,10 -12,4 -9,-2Z", dye.Camp, inset: 1.5f);
        c.Cut("M-10.6,4.4 C-9,7 -7,7 -5.4,4.4 C-3.6,7 -1.6,7 0,4.4 C1.6,7 3.6,7 5.4,4.4 C7,7 9,7 11,4.4");
        c.Rosette(-4.4f, 9.4f, 2.5f); c.Rosette(3, 9.4f, 2.5f); c.Rosette(10, 9, 2.5f);
    });

    public static readonly int Torso = Add("Torso", -15, -36, 16, 8, (c, dye) =>
    {
        Cuirass(c, dye.Camp);
        c.Dot(5.6f, -18, 6.4f, Edge); c.Dot(5.6f, -18, 5.4f, Gold); c.Rosette(5.6f, -18, 4.4f);
        c.Hide("M-6.6,-27 C-2,-23.6 5,-23.6 9.6,-26.6 L6.4,-32 L-5,-32Z", dye.Answer, 1.4f);
        c.Cut("M-4.4,-27.6 C-1,-26 4,-26 7,-27.4");
        Belt(c, dye);
    });

    static void Cuirass(SKCanvas c, SKColor colour)
    {
        c.Hide("M-8.4,3 C-9.6,-5 -12,-13 -10.4,-22 C-9,-28 -4,-30 2,-30 C8.6,-30 12.4,-25 12.8,-19 C13,-12 10,-5 9.6,3Z", colour, inset: 1.5f);
        c.Cut("M-10,-20 C-8.6,-17.6 -6.8,-17.6 -5.4,-20 C-4,-17.6 -2.2,-17.6 -0.8,-20 M-10.4,-15.6 C-9,-13.2 -7.4,-13.2 -6,-15.6 C-4.6,-13.2 -3,-13.2 -1.6,-15.6 M-9.8,-11 C-8.4,-8.6 -6.8,-8.6 -5.4,-11 C-4,-8.6 -2.4,-8.6 -1,-11 C0.4,-8.6 2,-8.6 3.4,-11 C4.8,-8.6 6.4,-8.6 7.8,-11 M-9,-6.4 C-7.6,-4 -6,-4 -4.6,-6.4 C-3.2,-4 -1.6,-4 -0.2,-6.4 C1.2,-4 2.8,-4 4.2,-6.4 C5.6,-4 7.2,-4 8.6,-6.4");
    }

    static void Belt(SKCanvas c, PuppetDye dye)
    {
        c.Hide("M-10.4,-1.4 L11.4,-1.4 L11.8,4.4 L-10.8,4.4Z", Gold, 1.4f);
        c.Cut("M-8,1.5 H-4 M-2,1.5 H2", 1.3f);
        c.Hide("M4,-2.6 L10,-2.6 L11.4,1.6 L9.4,6 L4.6,6 L2.8,1.6Z", dye.Answer, 1.2f);
    }

    /// <summary>A jerkin crossed at the breast, with a quiver on the back.</summary>
    public static readonly int Jerkin = Add("Jerkin", -23, -45, 14, 8, (c, dye) =>
    {
        c.Line(Shape("M-14,-26 L-19,-40 M-12,-27 L-15,-42 M-10,-28 L-11,-42"), Edge, 2.2f);
        c.Line(Shape("M-18,-36 L-19.6,-41 M-14,-38 L-15.4,-43 M-10.6,-38 L-11,-43"), Lamp, 2.6f);
        c.Hide("M-17,-28 L-7,-31 L-1,-6 L-8,-4Z", Wood, 1.6f);
        c.Cut("M-15,-24 L-7,-26 M-10,-9 L-3,-11");
        c.Hide("M-8.4,3 C-9.6,-5 -11,-13 -9.4,-22 C-8,-28 -4,-30 2,-30 C8,-30 11,-25 11.4,-19 C12,-12 10,-5 9.6,3Z", dye.Camp);
        c.Hide("M8,-28 L11.4,-22 L-4,1 L-8.6,1Z M-5,-29 L-1,-30 L10.4,-8 L10,-2Z", Gold, 1.3f);
        c.Rosette(-4.6f, -15, 3); c.Rosette(7, -20, 2.4f);
        Belt(c, dye);
    });

    /// <summary>The general's coat: plates, a mantle that flies behind, and flags on the back.</summary>
    public static readonly int Regalia = Add("Regalia", -56, -73, 15, 15, (c, dye) =>
    {
        foreach (var (turn, colour) in new[] { (-62f, dye.Answer), (-40f, dye.Camp), (-18f, dye.Answer) })
        {
            c.Save();
            c.Translate(-5, -18);
            c.RotateDegrees(turn);
            c.Line(Shape("M0,0 V-56"), Edge, 2); c.Line(Shape("M0,0 V-56"), Gold, 1);
            c.Hide("M0,-56 C-7,-50 -14,-47 -20,-38 C-14,-37 -7,-32 0,-26Z", colour, 1.5f);
            c.Cut("M-2,-50 C-7,-45 -12,-43 -16,-39 C-11,-38 -6,-34 -2,-31 M-4,-42 C-6,-44 -9,-41 -6,-39", 0.8f);
            c.Restore();
        }
        c.Hide("M-4,-26 C-16,-22 -16,-8 -26,0 C-30,6 -34,9 -40,10 C-32,16 -20,14 -12,6 C-8,2 -6,-4 -4,-10Z", dye.Answer, 1.6f);
        c.Cut("M-10,-16 C-14,-8 -18,4 -32,9.6 M-8,-10 C-10,-2 -14,6 -22,10");
        Cuirass(c, dye.Camp);
        c.Dot(5.6f, -18, 6.8f, Edge); c.Dot(5.6f, -18, 5.8f, Gold); c.Rosette(5.6f, -18, 4.8f);
        c.Hide("M-8,-26 C-2,-21 6,-21 11,-25 L7,-33 L-6,-33Z", Gold, 1.4f);
        c.Cut("M-5,-27 C-1,-24.6 5,-24.6 8.6,-26.6");
        Belt(c, dye);
    });

    public static readonly int Sleeve = Add("Sleeve", -12, -10, 11, 19, (c, dye) =>
    {
        c.Hide("M-3.8,4 L4.4,4 C5,9 4.2,13 3.4,16.6 L-3.4,16.6 C-5,12 -4.8,8 -3.8,4Z", dye.Deep);
        c.Hide("M-6.6,-3 C-5,-8.4 5,-8.6 7.6,-3 C9,1.6 9,5 8.6,9.4 L4,7.6 L1,10.8 L-3,7.8 L-9.4,10.2 C-8.6,5 -8,1.4 -6.6,-3Z", Gold, 1.7f);
        c.Cut("M-6,1 C-4,-1.4 -2,-1.4 0,1 C2,-1.4 5,-1.4 7.4,1 M-7,6.6 L-3,4.6 L1,7.6 L4,4.8 L7.6,6", 0.9f);
        c.Line(Shape("M-4,-3.4 C-2,-6.4 3,-6.4 5,-3.4"), dye.Answer, 1.4f);
    });

    public static readonly int Forearm = Add("Forearm", -7, -5, 7, 20, (c, dye) =>
    {
        c.Hide("M-3.4,-2 C-2,-4 2,-4 3.6,-2 C4.6,4 3.4,8 2.6,11 L-2.6,11 C-4,8 -4.6,3 -3.4,-2Z", dye.Camp);
        c.Hide("M-3.4,8.4 L3.4,8.4 L3.8,11.8 L-3.8,11.8Z", Gold, 1.2f);
        c.Hide("M-2.6,12 C-4,14 -3,17.6 0,18 C3,17.6 4,14 2.6,12Z", Bone, 1.3f);
        c.Cut("M-3,1.6 L0,3.6 L3,1.6 M-3,4.8 L0,6.8 L3,4.8");
        c.Pin(0, 0);
    });

    // ---- heads

    /// <summary>The hollow face of a hero: all cut away but brow, eye and outline.</summary>
    static void Face(SKCanvas c)
    {
        c.Hide("M3.4,3 L3.4,-1.4 C5,-1.2 7.4,-1.8 8.2,-3.4 C9.2,-4 9.6,-5 8.8,-5.9 C9.8,-6.4 10,-7.4 9.2,-8.4 C10.6,-8.6 12.6,-9.2 12.8,-10.4 C11.4,-12 10.2,-13.8 9.8,-15.6 C10.2,-17.6 9.8,-19.6 8.6,-21 L-5,-21 L-5,-4 L-3.4,3Z", Palette.Light(Bone, 0.35f), 1.6f);
        c.Line(Shape("M0,-19.6 C3,-20.6 6.6,-20 9.2,-17.6"), Edge, 1.7f);
        c.Fill(Shape("M-2,-16.8 C1,-17.2 6.6,-17.6 9.8,-14 C7.6,-12.6 4.4,-12.8 2.4,-14 C1,-15 -0.6,-16 -2,-16.8Z"), Edge);
        c.Hole("M3.4,-14.6 C4.4,-15.6 6.8,-15.6 8.2,-14.2 C6.6,-13.5 4.6,-13.6 3.4,-14.6Z");
        c.Dot(6.1f, -14.7f, 0.95f, Edge);
        c.Line(Shape("M7.4,-6.1 L9.4,-6"), Palette.Cinnabar, 1.2f);
    }

    /// <summary>The iron pot with neck guard that most heads wear.</summary>
    static void Pot(SKCanvas c, SKColor colour, SKColor ear)
    {
        c.Hide("M-4,3 C-8,3 -12,1 -16,2 C-13,-4 -11.4,-10 -11,-17 C-10.4,-25 -3,-29 2,-29 C7.4,-29 11,-25.6 11.2,-21 C13,-20.4 15.2,-21.6 16,-24 C17.4,-19.4 14.4,-16.6 10.4,-18 C6,-20.6 1.4,-20.4 -0.4,-15.6 C-2,-10 -1.8,-4 -2.6,2Z", colour, inset: 1.3f);
        c.Cut("M-8,-19.6 C-3,-24.6 5,-25 9,-21.8 M-10,-8 C-8,-7 -6,-7 -4,-7.6 M-10.6,-4.6 C-8,-3.6 -6,-3.6 -4,-4.2");
        c.Hide("M-8,-13 C-8,-17 -2,-18 -1.4,-13.6 C-1,-9.6 -8,-8.6 -8,-13Z", Gold, 1.3f);
        c.Dot(-4.6f, -13, 1.3f, ear);
    }

    public static readonly int SoldierHead = Add("SoldierHead", -26, -42, 19, 6, (c, dye) =>
    {
        Face(c);
        c.Hide("M3,-35 C-5,-41 -14,-38 -18,-30 C-20,-26 -22,-24 -24,-23 C-18,-21 -12,-24 -8,-28 C-5,-30 -1,-30 3,-30Z", dye.Answer, 1.4f);
        c.Cut("M-1,-34 C-8,-36 -14,-31 -18,-26 M-1,-32 C-6,-33 -11,-29 -15,-25", 0.7f);
        Pot(c, dye.Camp, dye.Answer);
        c.Hide("M-0.6,-28.4 L3,-37.6 L6,-28.4Z", Gold, 1.3f);
    });

    /// <summary>The tiger cap of the shield bearers.</summary>
    public static readonly int TigerHead = Add("TigerHead", -20, -36, 19, 6, (c, dye) =>
    {
        Face(c);
        c.Hide("M-9,-24 C-13,-31 -7,-35 -3,-29Z M4,-28 C5,-35 12,-34 10,-26Z", Gold, 1.5f);
        Pot(c, SKColor.Parse("#D98E2C"), dye.Answer);
        c.Line(Shape("M-10,-20 L-5,-19 M-9,-24 L-4,-22 M-1,-28 L0,-24 M4,-28.6 L4.4,-25 M-13,-4 L-8,-5 M-12,-8 L-7,-8.6"), Edge, 1.6f);
        c.Dot(7.6f, -24, 2.2f, Lamp); c.Dot(8.2f, -24, 1.1f, Edge);
        c.Hole("M9.6,-18.6 L10.4,-15 L12,-18Z M5.4,-20 L6.2,-17 L7.6,-19.6Z");
    });

    /// <summary>A felt hat with a wide brim and a feather.</summary>
    public static readonly int HatHead = Add("HatHead", -27, -43, 22, 6, (c, dye) =>
    {
        Face(c);
        c.Hide("M-5,3 C-9,1 -10,-8 -8,-17 L0,-18 C-2,-10 -2,-4 -3,2Z", Soot, 1.4f);
        c.Line(Shape("M-6,-27 C-12,-34 -18,-38 -24,-39"), Edge, 3.4f); c.Line(Shape("M-6,-27 C-12,-34 -18,-38 -24,-39"), dye.Answer, 1.8f);
        c.Hide("M-8,-21 C-8,-30 -2,-34 2,-34 C7,-34 11,-29 11,-21Z", dye.Camp, 1.6f);
        c.Hide("M-18,-17 C-12,-23 14,-24 20,-18 C14,-17.4 8,-19 1,-19 C-6,-19 -12,-16.6 -18,-17Z", Gold, 1.6f);
        c.Cut("M-6,-25 C-1,-23.4 5,-23.4 9.6,-25 M-12,-18.6 C-4,-21 6,-21 14,-19.4");
    });

    /// <summary>A headcloth whose ends fly in the wind.</summary>
    public static readonly int ClothHead = Add("ClothHead", -30, -34, 18, 6, (c, dye) =>
    {
        Face(c);
        c.Hide("M-8,-19 C-16,-22 -20,-17 -28,-19 C-24,-14 -18,-12 -14,-13 C-18,-9 -22,-8 -25,-8 C-18,-4 -10,-8 -7,-14Z", dye.Answer, 1.4f);
        c.Hide("M-5,3 C-9,1 -10,-8 -8,-15 L0,-16 C-2,-10 -2,-4 -3,2Z", Soot, 1.4f);
        c.Hide("M-10,-15 C-12,-25 -4,-30 2,-30 C8,-30 12,-25 11,-18.6 C4,-21.6 -3,-19 -10,-15Z", dye.Camp, 1.6f);
        c.Hide("M-10.4,-14 C-4,-18.6 4,-21 11,-18 L11.4,-21.4 C4,-24 -5,-22 -11,-17.6Z", Gold, 1.2f);
        c.Cut("M-7,-24 C-3,-27 4,-27.6 8,-25");
    });

    /// <summary>A closed helm with a horsehair crest.</summary>
    public static readonly int HelmHead = Add("HelmHead", -30, -44, 19, 6, (c, dye) =>
    {
        Face(c);
        c.Hide("M8,-32 C0,-43 -16,-42 -20,-32 C-24,-24 -24,-16 -28,-11 C-20,-11 -14,-17 -12,-24 C-8,-30 0,-30 6,-28Z", Palette.Cinnabar, 1.5f);
        c.Cut("M4,-33 C-4,-39 -14,-36 -17,-28 C-19,-22 -20,-18 -22,-14 M2,-31 C-6,-35 -12,-30 -14,-24");
        Pot(c, SKColor.Parse("#9AA3A6"), dye.Answer);
        c.Hide("M-3,-6 C2,-5 6,-6 10.6,-9 L10,-3.6 C7,0.6 2,2 -3,2Z", SKColor.Parse("#9AA3A6"), 1.4f);
        c.Cut("M-1,-3.4 C3,-3 6,-4 9,-6");
    });

    /// <summary>The general: golden helm, two long plumes, a flowing beard.</summary>
    public static readonly int GeneralHead = Add("GeneralHead", -62, -66, 20, 24, (c, dye) =>
    {
        foreach (var plume in new[] { "M-2,-30 C-10,-62 -38,-64 -58,-38", "M2,-31 C0,-64 -30,-72 -52,-54" })
        {
            c.Line(Shape(plume), Edge, 4.2f); c.Line(Shape(plume), SKColor.Parse("#D58A3A"), 2.6f);
            using var bars = SKPathEffect.CreateDash([1.5f, 3], 0);
            using var paint = Brush.Nib(Edge, 2.6f, bars);
            c.DrawPath(Shape(plume), paint);
        }
        Face(c);
        c.Hide("M9.4,-8 C6,-8.6 3,-6 -2,-9 C-2,-2 0,8 5,21 C9,14 10,6 8.6,-1 C10,-3 10.4,-5.6 9.4,-8Z", Soot, 1.3f);
        c.Cut("M1,-4 C1,4 3,10 5,16 M4,-4 C5,3 6,8 6.4,13", 0.6f);
        Pot(c, Gold, dye.Answer);
        c.Dot(0, -32, 4.6f, Edge); c.Dot(0, -32, 3.6f, dye.Answer);
        c.Dot(8, -28, 3.4f, Edge); c.Dot(8, -28, 2.5f, dye.Camp);
        c.Dot(-7, -28, 3.4f, Edge); c.Dot(-7, -28, 2.5f, dye.Camp);
    });

    /// <summary>The strategist: tall cap with ribbons, three strands of beard.</summary>
    public static readonly int SageHead = Add("SageHead", -24, -44, 17, 24, (c, dye) =>
    {
        Face(c);
        c.Hide("M9.4,-8 C6,-8.6 4,-7 2,-8 C4,-2 4,10 7,20 C9,12 10,6 8.6,-1 C10,-3 10.4,-5.6 9.4,-8Z", Soot, 1.2f);
        c.Hide("M-8,-18 C-14,-10 -13,0 -20,10 L-13,13 C-10,4 -8,-4 -5,-10Z", dye.Deep, 1.4f);
        c.Hide("M-5,3 C-9,1 -9,-8 -8,-16 L0,-17 C-2,-10 -2,-4 -3,2Z", Soot, 1.3f);
        c.Hide("M-10,-16 C-11,-26 -13,-34 -10,-41 C-4,-43 6,-42 11,-38 C10,-32 11,-26 11,-19 C4,-22 -3,-20 -10,-16Z", dye.Deep, 1.8f);
        c.Hide("M-10.4,-15 C-4,-19.4 4,-21.6 11.2,-18.4 L11.4,-23 C4,-25.6 -5,-23.6 -11,-19.4Z", Gold, 1.2f);
        c.Cut("M-6,-39 C-7,-34 -6,-29 -6,-25 M-1,-40 C-2,-35 -1,-30 -1,-26 M5,-39 C4,-35 5,-30 5,-26.4");
        c.Dot(7.6f, -21.6f, 1.7f, SKColor.Parse("#4E8F73"));
    });

    /// <summary>A lady: hair in a high knot with blossoms and a pin, long strands down her back.</summary>
    public static readonly int LadyHead = Add("LadyHead", -24, -44, 19, 24, (c, dye) =>
    {
        c.Hide("M-8,-18 C-15,-10 -13,4 -19,18 C-14,20 -9,18 -7,12 C-5,4 -3,-4 -2,-10Z", Soot, 1.5f);
        c.Cut("M-10,-8 C-12,2 -13,8 -15,15 M-7,-6 C-8,2 -9,8 -11,14", 0.7f);
        Face(c);
        c.Hide("M-6,-26 C-15,-30 -14,-41 -4,-42 C5,-42 8,-34 3,-27Z", Soot, 1.6f);
        c.Cut("M-9,-33 C-6,-38 0,-38 3,-34 M-7,-30 C-4,-34 0,-34 2,-31", 0.7f);
        c.Hide("M-4,2 C-10,1 -12,-9 -11,-17 C-10,-26 -3,-29 3,-28.6 C9,-28 12,-23 10.6,-17.6 C6,-22 1,-20.6 -0.6,-15 C-2,-9 -2,-3 -4,2Z", Soot, 1.6f);
        c.Line(Shape("M-16,-31 L9,-24"), Edge, 2.8f); c.Line(Shape("M-16,-31 L9,-24"), Gold, 1.5f);
        c.Line(Shape("M-15,-30 V-20"), Gold, 1); c.Dot(-15, -19, 1.9f, dye.Answer);
        foreach (var (x, y) in new[] { (-6f, -24f), (1f, -27f) })
        {
            c.Dot(x, y, 4.2f, Edge); c.Dot(x, y, 3.4f, SKColor.Parse("#E58AA0")); c.Rosette(x, y, 3); c.Dot(x, y, 0.9f, Gold);
        }
        c.Dot(-4.4f, -6, 1.6f, Gold);
    });

    // ---- arms

    static readonly SKColor Iron = SKColor.Parse("#E2E4DA");

    public static readonly int Spear = Add("Spear", -8, -78, 8, 52, (c, dye) =>
    {
        Shaft(c, dye.Answer, "M0,-52 V50");
        c.Hide("M0,-51 C-5,-46 -6.4,-40 -5.6,-32 L-2.4,-37 L0,-31 L2.4,-37 L5.6,-32 C6.4,-40 5,-46 0,-51Z", Palette.Cinnabar, 1.3f);
        c.Hide("M0,-76 C4,-68 4.4,-60 2,-51 L-2,-51 C-4.4,-60 -4,-68 0,-76Z", Iron, 1.5f);
        c.Line(Shape("M0,-70 V-54"), Edge, 0.7f);
    });

    static void Shaft(SKCanvas c, SKColor colour, string data)
    {
        c.Line(Shape(data), Edge, 2.9f);
        c.Line(Shape(data), colour, 1.3f);
    }

    public static readonly int Lance = Add("Lance", -27, -96, 6, 46, (c, dye) =>
    {
        Shaft(c, Wood, "M0,-70 V44");
        c.Hide("M0,-62 C-14,-58 -16,-50 -25,-50 C-20,-44 -12,-42 0,-46Z", dye.Camp, 1.4f);
        c.Cut("M-3,-56 C-10,-54 -13,-49 -18,-48.6");
        c.Hide("M0,-94 C4,-86 4.6,-78 2.4,-70 L-2.4,-70 C-4.6,-78 -4,-86 0,-94Z", Iron, 1.5f);
    });

    public static readonly int Sabre = Add("Sabre", -8, -46, 12, 8, (c, dye) =>
    {
        c.Hide("M-1.6,-4 C-3,-20 -2,-32 8,-43 C9,-30 6,-16 3,-4Z", Iron, 1.6f);
        c.Line(Shape("M1.4,-8 C1.6,-20 3,-28 6,-35"), Edge, 0.6f);
        c.Hide("M-5,-5 L6.4,-5 L5,-2 L-4,-2Z", Gold, 1.2f);
        Shaft(c, Palette.Cinnabar, "M0.6,-1 V6");
    });

    public static readonly int Shield = Add("Shield", -16, -22, 16, 22, (c, dye) =>
    {
        c.Hide("M0,-20 C12,-18 14,-8 14,0 C14,10 10,17 0,20 C-10,17 -14,10 -14,0 C-14,-8 -12,-18 0,-20Z", Gold, 2);
        c.Hide("M0,-16.4 C9,-15 10.8,-7 10.8,0 C10.8,8 8,13.6 0,16.4 C-8,13.6 -10.8,8 -10.8,0 C-10.8,-7 -9,-15 0,-16.4Z", dye.Camp, 1.2f);
        c.Hole("M-1.4,-3.6 L-8.6,-8.4 C-8.4,-4.4 -5.4,-2.6 -1.4,-3.6Z M1.4,-3.6 L8.6,-8.4 C8.4,-4.4 5.4,-2.6 1.4,-3.6Z M-7.4,5 C-3,3 3,3 7.4,5 C6.4,11 -6.4,11 -7.4,5Z M0,-0.6 L2.6,2 L-2.6,2Z");
        c.Dot(-4.4f, -4.8f, 1.1f, Edge); c.Dot(4.4f, -4.8f, 1.1f, Edge);
        c.Cut("M-3,-13.4 H3 M-2.4,-11 H2.4 M-3,-8.6 H3 M0,-13.4 V-8.6", 0.9f);
        c.Fill(Shape("M-6,4.6 L-4.6,8 L-3,4Z M6,4.6 L4.6,8 L3,4Z M-4,9 L-2.6,6.4 L-1.2,9.4Z M4,9 L2.6,6.4 L1.2,9.4Z"), Edge);
    });

    static void BowLimbs(SKCanvas c, string data)
    {
        c.Line(Shape(data), Edge, 4.2f);
        c.Line(Shape(data), Palette.Cinnabar, 2.4f);
        c.Line(Shape("M1,-5 L1.6,5"), Gold, 3.4f);
    }

    public static readonly int Bow = Add("Bow", -18, -36, 7, 36, (c, _) =>
    {
        c.Line(Shape("M-9,-31 V31"), Edge, 0.9f);
        BowLimbs(c, "M-13,-33 C-9,-32 -8,-28 -6,-24 C2,-16 2,-6 1.4,0 C2,6 2,16 -6,24 C-8,28 -9,32 -13,33");
    });

    public static readonly int DrawnBow = Add("DrawnBow", -30, -34, 7, 34, (c, _) =>
    {
        c.Line(Shape("M-13,-28 L-25,0 L-13,28"), Edge, 0.9f);
        BowLimbs(c, "M-17,-30 C-13,-30 -12,-26 -9,-22 C2,-15 2,-6 1.4,0 C2,6 2,15 -9,22 C-12,26 -13,30 -17,30");
    });

    public static readonly int Arrow = Add("Arrow", -6, -4, 42, 4, (c, dye) =>
    {
        c.Line(Shape("M0,0 H34"), Edge, 1.6f);
        c.Hide("M32,-2.4 L40,0 L32,2.4Z", Iron, 1);
        c.Hide("M-3,-2.6 L6,-2.2 L8,0 L6,2.2 L-3,2.6 L-1,0Z", dye.Answer, 0.9f);
    });

    public static readonly int Crossbow = Add("Crossbow", -20, -19, 32, 14, (c, _) =>
    {
        c.Line(Shape("M22,-15 L4,-1 L22,9"), Edge, 0.9f);
        c.Hide("M-18,-1 L28,-2.6 L28,1.6 L2,3 L0,9 L-4,9 L-4,3.4 L-18,6Z", Wood, 1.7f);
        c.Line(Shape("M18,-16 C26,-12 29,-6 28,0 C28,4 25,8 20,10"), Edge, 4.4f);
        c.Line(Shape("M18,-16 C26,-12 29,-6 28,0 C28,4 25,8 20,10"), Gold, 2.4f);
        c.Cut("M-14,2 H-4 M6,0 H20");
    });

    public static readonly int Glaive = Add("Glaive", -8, -84, 14, 50, (c, dye) =>
    {
        Shaft(c, dye.Answer, "M0,-48 V48");
        c.Hide("M-3,-50 C-6,-60 -5,-72 6,-82 C6,-77 8,-75 12,-74 C13,-64 9,-54 3,-50Z", Iron, 1.6f);
        c.Line(Shape("M0,-54 C-2,-62 0,-70 5,-76"), Edge, 0.7f);
        c.Hide("M-4.6,-51 L4.6,-51 L3,-45 L-3,-45Z", Gold, 1.2f);
        c.Hide("M0,-45 C-5,-41 -6,-36 -5,-29 L-2,-33 L0,-28 L2,-33 L5,-29 C6,-36 5,-41 0,-45Z", Palette.Cinnabar, 1.2f);
    });

    public static readonly int Fan = Add("Fan", -22, -34, 22, 6, (c, _) =>
    {
        foreach (var turn in new[] { -48, 48, -32, 32, -16, 16, 0 })
        {
            c.Save();
            c.RotateDegrees(turn, 0, -4);
            c.Hide("M0,-6 C-4.6,-14 -4.6,-26 0,-32 C4.6,-26 4.6,-14 0,-6Z", Bone, 1.2f);
            c.Restore();
        }
        Shaft(c, Wood, "M0,-8 V4");
        c.Dot(0, -8, 3, Edge); c.Dot(0, -8, 2, Palette.Cinnabar);
    });

    /// <summary>The robe of one who sits and thinks.</summary>
    public static readonly int Robe = Add("Robe", -16, -36, 30, 26, (c, dye) =>
    {
        c.Hide("M-10,-2 C-2,-6 12,-6 22,-2 C26,2 26,8 25,24 L14,24 L12,10 L-10,10Z", dye.Camp);
        c.Cut("M14,4 C18,4 21,6 21,20 M-6,4 C2,6 8,4 16,1", 0.9f);
        c.Hide("M-10.4,6 C-11,-5 -12,-13 -10.4,-22 C-9,-28 -4,-30 2,-30 C8,-30 11,-25 11,-19 C12,-12 10,-5 10,4Z", dye.Camp);
        c.Hide("M8,-28 L11.4,-22 L-2,4 L-7,4Z M-5,-29 L-1,-30 L10.4,-8 L10,-2Z", Lamp, 1.3f);
        c.Rosette(-5, -14, 3.6f); c.Rosette(7.4f, -18, 2.4f);
        c.Hide("M-10.6,0 L10.6,-1 L11,3.6 L-10.6,5Z", Gold, 1.3f);
    });

    public static readonly int RobeShoulder = Add("RobeShoulder", -10, -9, 11, 20, (c, dye) =>
    {
        c.Hide("M-6,-3 C-4,-7.6 4,-7.6 6.4,-3 C8,4 7,12 5,17 L-5,17 C-8,12 -8,4 -6,-3Z", dye.Camp, inset: 1.4f);
        c.Rosette(0, 4, 3.6f);
    });

    public static readonly int WideSleeve = Add("WideSleeve", -15, -6, 9, 28, (c, dye) =>
    {
        c.Hide("M-2.4,12 C-3.6,14 -3,17.4 0,18 C3,17.4 4,14 2.4,12Z", Bone, 1.3f);
        c.Hide("M-4,-3 C-1,-5 3,-4 4.4,-2 C6,4 5.4,9 4.4,13 L-3,14.4 C-4,20 -8,25 -12,26 C-12,16 -8,4 -4,-3Z", dye.Camp, inset: 1.4f);
    });

    // ---- horses

    /// <summary>The pieces of one breed.</summary>
    public sealed record Horse(int Body, int Neck, int Tail, int Fore, int ForeShin, int Hind, int HindShin);

    public static readonly Horse Chestnut = Breed("Chestnut", SKColor.Parse("#A9602F"), false);
    public static readonly Horse Barded = Breed("Barded", SKColor.Parse("#4A3B3C"), true);
    public static readonly Horse White = Breed("White", SKColor.Parse("#EFE3C8"), false);

    static Horse Breed(string name, SKColor coat, bool armoured)
    {
        var mane = armoured ? Soot : Palette.Dark(coat, 0.55f);
        return new Horse(
            Add(name + "Body", -48, -25, 47, 27, (c, dye) =>
            {
                c.Hide("M17,-17 C10,-12 -4,-10 -13,-13 C-21,-19 -34,-18 -40,-8 C-45,2 -40,13 -31,14 C-24,12 -18,6 -8,7 C4,9 14,17 25,15 C36,13 43,5 42,-5 C41,-15 30,-21 17,-17Z", coat, inset: 2);
                Curl(c, -29, -1, 1, 1.15f); Curl(c, 31, -2, -1, 1.05f);
                if (armoured) Barding(c, dye); else Harness(c, dye);
            }),
            Add(name + "Neck", -28, -67, 42, 20, (c, dye) =>
            {
                c.Hide("M-16,-4 C-24,-8 -26,-14 -24,-19 C-20,-16 -17,-17 -15,-20 C-23,-23 -22,-32 -18,-35 C-15,-31 -12,-31 -9,-34 C-15,-39 -12,-47 -7,-48 C-5,-44 -1,-44 3,-46 C0,-52 5,-58 12,-57 C12,-54 15,-53 17,-53 L14,-45 C6,-42 2,-36 0,-30 C-5,-22 -8,-14 -9,-4Z", mane, 1.6f);
                c.Cut("M-14,-8 C-19,-11 -21,-14 -22,-16 M-12,-16 C-18,-22 -19,-28 -17,-31 M-7,-27 C-11,-33 -11,-40 -8,-44 M-1,-37 C-3,-41 -3,-42 -2,-43 M6,-45 C4,-49 6,-53 10,-54", 0.9f);
                c.Hide("M-13,-2 C-9,-20 -3,-36 10,-45 C12,-49 13,-53 14,-57 L18,-50 C23,-48 28,-41 33,-33 C37,-28 40,-24 38,-21 C36,-18 32,-19 30,-22 C26,-25 22,-27 18,-26 C13,-18 14,-4 12,8 C6,15 -10,11 -13,-2Z", coat, inset: 1.8f);
                c.Line(Shape("M16,-40 C18,-43 22,-42 24,-39"), Edge, 1.5f); c.Dot(20, -39.6f, 1.5f, Edge); c.Dot(35.6f, -23.6f, 1.1f, Edge);
                c.Line(Shape("M12,-46 L18,-27 M25,-43 L21,-27 M30,-36 L25,-25 M14,-47 C20,-46 26,-40 32,-32"), Edge, 2.6f);
                c.Line(Shape("M12,-46 L18,-27 M25,-43 L21,-27 M30,-36 L25,-25 M14,-47 C20,-46 26,-40 32,-32"), Gold, 1.4f);
                if (armoured)
                {
                    c.Hide("M-12,-2 C-8,-20 -2,-36 10,-44 L17,-29 C12,-18 13,-4 11,7 C5,13 -9,10 -12,-2Z", dye.Camp, 1.6f, 1.6f);
                    c.Cut("M-8,-6 C-5,-3 -2,-3 0,-6 C3,-3 6,-3 9,-6 M-5,-15 C-2,-12 1,-12 3,-15 C5,-12 7,-12 9.6,-15 M0,-24 C3,-21 5,-21 7,-24 C8.6,-22 9.6,-22 11,-24 M5,-33 C7,-30 9,-30 11,-33");
                    c.Hide("M14,-49 C21,-48 28,-40 33,-31 L28,-28 C24,-35 19,-40 13,-42Z", Gold, 1.3f);
                }
                c.Hide("M13,9 C7,11 4,8 2,12 C2,17 7,18 10,16.6 C13,15 15,13 13,9Z", dye.Answer, 1.2f);
                c.Hide("M14,-54 C8,-58 10,-65 16,-65 C21,-64 22,-58 18,-51Z", dye.Answer, 1.2f);
                c.Cut("M13,-61 C14,-59 15,-56 16,-54 M17,-62 C17,-59 17,-57 17,-55", 0.6f);
            }),
            Add(name + "Tail", -36, -9, 8, 44, (c, _) =>
            {
                c.Hide("M2,-4 C-8,-9 -17,-3 -18,8 C-19,18 -24,22 -34,22 C-30,27 -25,28 -20,26 C-22,32 -26,35 -31,36 C-22,41 -12,36 -9,27 C-7,33 -9,38 -12,42 C-2,37 2,24 0,14 C0,8 2,4 4,3Z", mane, 1.7f);
                c.Cut("M-3,-1 C-12,-2 -14,8 -15,14 C-17,20 -21,24 -27,24.6 M-2,4 C-9,6 -11,16 -12,22 C-14,30 -19,34 -25,35.4 M-2,11 C-5,16 -4,24 -5,32", 0.8f);
            }),
            Add(name + "Fore", -10, -13, 12, 24, (c, _) => c.Hide("M-6.6,-6 C-3,-11 7,-10 8.6,-4 C8,4 4.4,12 3,20 L-3,20 C-4,12 -8,3 -6.6,-6Z", coat)),
            Add(name + "ForeShin", -7, -5, 10, 30, (c, dye) => Hoof(c, coat, dye, 0)),
            Add(name + "Hind", -16, -14, 15, 26, (c, _) =>
                c.Hide("M-11.6,-8 C-5,-14 9,-12 11.4,-4 C11,5 2.6,11 0.6,21 L-5.4,22 C-5.4,14 -14,4 -11.6,-8Z", coat)),
            Add(name + "HindShin", -7, -5, 10, 30, (c, dye) => Hoof(c, coat, dye, 1)));
    }

    /// <summary>A wave that curls into itself, cut into shoulder and haunch.</summary>
    static void Curl(SKCanvas c, float x, float y, float side, float size)
    {
        c.Save();
        c.Translate(x, y);
        c.Scale(side * size, size);
        c.Hole("M-1,0 C-1,-2.4 3,-2.4 3,0.6 C3,4.4 -4.4,4.6 -5,-0.6 C-5.4,-6.4 2,-8.4 6.6,-5.4 C1.6,-6.4 -3.4,-4.4 -3.4,-0.8 C-3.2,2.8 1.4,2.8 1.4,0.6 C1.4,-0.6 0,-0.6 -1,0Z M-7,3 C-6,7 0,8.4 5,6.4 C1.6,9.8 -6.4,9 -7,3Z M6,-2.6 C8,-1.6 8.6,1.4 7,4 C7,1.4 6.8,-0.6 6,-2.6Z");
        c.Restore();
    }

    static void Hoof(SKCanvas c, SKColor coat, PuppetDye dye, int side)
    {
        c.Hide("M-3,-2 C-1,-4 2,-4 3.2,-2 C3.6,6 1.8,12 2.2,17 L5,22 L-3.4,22 L-2.6,16 C-2.4,10 -3.6,4 -3,-2Z", coat);
        c.Hide("M-3.6,21.6 L5,21.6 L7.4,27 L-4.4,27Z", Soot, 1.4f);
        c.Line(Shape("M-2.4,14 H2.2"), side == 0 ? dye.Answer : dye.Camp, 2.6f);
        c.Pin(0, 0);
    }

    static void Harness(SKCanvas c, PuppetDye dye)
    {
        c.Line(Shape("M14,-8 C24,2 32,6 40,4 M-14,-6 C-24,-8 -32,-6 -40,-4"), Edge, 3.2f);
        c.Line(Shape("M14,-8 C24,2 32,6 40,4 M-14,-6 C-24,-8 -32,-6 -40,-4"), Gold, 1.7f);
        foreach (var (x, y) in new[] { (22f, 1f), (30f, 5f), (38f, 5f), (-24f, -7f), (-33f, -6f) })
            c.Hide(FormattableString.Invariant($"M{x},{y} C{x - 4},{y + 5} {x - 3},{y + 9} {x},{y + 11} C{x + 3},{y + 9} {x + 4},{y + 5} {x},{y}Z"),
                dye.Answer, 1.1f);
        c.Hide("M-16,-14 C-6,-11 8,-12 15,-16 L20,8 L14,13 L8,9 L2,14 L-4,9 L-10,13 L-18,7Z", dye.Camp, 1.7f);
        c.Cut("M-15.6,4 L-10,9 L-4,5 L2,10 L8,5 L14,9 L17.4,5 M-14,-9 C-6,-7 8,-8 15,-11", 1);
        c.Rosette(-7, -1.6f, 3.6f); c.Rosette(2.6f, -1.4f, 3.6f); c.Rosette(11.4f, -3, 3.2f);
        c.Hide("M-14,-14 C-15,-19 -10,-20 -7,-17 C0,-14 6,-16 10,-20 C14,-20 14,-15 13,-13 C6,-9 -8,-9 -14,-14Z", Wood, 1.4f);
    }

    static void Barding(SKCanvas c, PuppetDye dye)
    {
        c.Hide("M16,-16 C8,-12 -6,-11 -14,-13 C-22,-18 -34,-18 -39,-9 C-43,-2 -42,10 -40,20 L-34,16 L-28,22 L-21,17 L-14,23 L-7,18 L0,24 L7,18 L14,23 L21,17 L28,22 L35,15 L41,18 C43,8 42,0 41,-4 C40,-14 30,-20 16,-16Z", dye.Camp);
        for (var row = 0; row < 4; row++)
            for (var i = 0; i < 9; i++)
            {
                var x = -37 + i * 8.6f + (row & 1) * 4.3f;
                var y = -8 + row * 5.4f;
                c.Cut(FormattableString.Invariant($"M{x - 3.6f:0.0},{y:0.0} C{x - 3:0.0},{y + 3.6f:0.0} {x + 3:0.0},{y + 3.6f:0.0} {x + 3.6f:0.0},{y:0.0}"));
            }
        c.Cut("M-38,14.6 L-34,11.6 L-28,17 L-21,12 L-14,18 L-7,13 L0,19 L7,13 L14,18 L21,12 L28,17 L35,10.6 L40,13", 1.2f);
        c.Hide("M-14,-14 C-15,-19 -10,-20 -7,-17 C0,-14 6,-16 10,-20 C14,-20 14,-15 13,-13 C6,-9 -8,-9 -14,-14Z", Gold, 1.4f);
    }

    // ---- the elephant

    static readonly SKColor Grey = SKColor.Parse("#9A8C8C");

    public static readonly int ElephantBody = Add("ElephantBody", -47, -60, 47, 32, (c, dye) =>
    {
        c.Hide("M-44,-6 C-46,-26 -28,-34 -6,-34 C16,-35 38,-30 43,-10 C46,8 42,24 34,28 C22,30 12,24 0,24 C-14,24 -24,31 -36,28 C-44,20 -44,6 -44,-6Z",
            Grey, inset: 2.2f);
        c.Hide("M-30,-33 C-12,-37 12,-37 26,-32 L32,8 L26,15 L19,9 L12,16 L5,10 L-2,17 L-9,10 L-16,16 L-23,9 L-30,15 L-37,7Z", dye.Camp, inset: 2.2f);
        c.Cut("M-31,-24 C-12,-28 12,-28 27,-23 M-32,-1 C-12,3 12,3 29,-1", 1.2f);
        foreach (var x in new[] { -24f, -10, 4, 18 }) { c.Rosette(x, -11, 6); c.Dot(x, -11, 1.2f, dye.Answer); }
        c.Hide("M-30,-34 L24,-34 L28,-58 L20,-58 L20,-52 L12,-52 L12,-58 L2,-58 L2,-52 L-8,-52 L-8,-58 L-18,-58 L-18,-52 L-26,-52 L-26,-58 L-34,-58Z", Gold);
        c.Hide("M-27,-38 L21,-38 L23,-48 L-29,-48Z", dye.Answer, 1.4f);
        c.Cut("M-24,-41 L-18,-45 L-12,-41 L-6,-45 L0,-41 L6,-45 L12,-41 L18,-45", 1.2f);
    });

    public static readonly int ElephantHead = Add("ElephantHead", -31, -33, 44, 26, (c, dye) =>
    {
        c.Hide("M16,10 C24,19 34,18 42,8 C40,22 26,30 12,20Z", Bone, 1.6f);
        c.Hide("M-14,-12 C-12,-28 8,-32 19,-21 C27,-13 28,0 24,12 C20,18 12,20 8,15 C0,20 -13,12 -14,-12Z", Grey, inset: 1.8f);
        c.Fill(Shape("M8,1 C11,-3 17,-3 20,0.4 C16,3.4 11,3.4 8,1Z"), Edge); c.Dot(14.4f, 0.2f, 1.3f, Lamp); c.Cut("M6,6 C10,8.6 15,8.6 19,6");
        c.Hide("M-2,-27 C8,-33 22,-25 25,-11 L20,-4 L16,-11 L11,-9 L9,-15 L3,-14 L2,-20Z", dye.Camp, 1.6f, 1.5f);
        c.Hide("M-2,-28 C8,-34 22,-26 26,-11 L22,-10 C18,-20 10,-26 -1,-23.6Z", Gold, 1.3f);
        c.Dot(20, -3, 1.8f, dye.Answer); c.Dot(11, -8, 1.8f, dye.Answer);
        c.Hide("M-14,-20 C-30,-18 -34,6 -20,24 C-8,22 0,6 -2,-8 C-4,-17 -8,-21 -14,-20Z", Palette.Mix(Grey, dye.Answer, 0.3f), inset: 1.8f);
        c.Cut("M-16,-14 C-26,-10 -27,6 -19,17 M-13,-9 C-20,-6 -20,4 -15,11", 1.1f);
    });

    public static readonly int Trunk = Add("Trunk", -10, -8, 10, 24, (c, _) =>
    {
        c.Hide("M-7,-4 C-4,-7 4,-7 7,-4 C7,6 5.6,12 4.6,19 L-4.6,19 C-5.6,12 -7,6 -7,-4Z", Grey);
        c.Line(Shape("M-5.6,3 C-2,5 2,5 5.6,3 M-5.2,9 C-2,11 2,11 5.2,9 M-4.4,15 C-2,16.6 2,16.6 4.4,15"), Edge, 0.8f);
    });

    public static readonly int Pillar = Add("Pillar", -12, -11, 12, 25, (c, _) =>
    {
        c.Hide("M-10,-6 C-5,-10 6,-10 10,-6 C11,6 9,14 8,22 L-8,22 C-9,14 -11,6 -10,-6Z", Grey);
        Curl(c, 0, 8, 1, 0.85f);
    });

    public static readonly int Foot = Add("Foot", -12, -6, 13, 26, (c, dye) =>
    {
        c.Hide("M-8,-3 C-4,-5 5,-5 8,-3 C8,8 8.6,14 10,22 L-9,22 C-8,14 -8.6,8 -8,-3Z", Grey);
        c.Line(Shape("M-7.6,8 H8"), Edge, 4.4f); c.Line(Shape("M-7.6,8 H8"), dye.Answer, 2.8f);
        c.Hole("M-6,22 C-6,18 -2,18 -2,22Z M-1,22 C-1,18 3,18 3,22Z M4,22 C4,18 8,18 8,22Z");
    });

    // ---- engines

    public static readonly int Wheel = Add("Wheel", -17, -17, 17, 17, (c, dye) =>
    {
        c.Dot(0, 0, 16, Edge); c.Dot(0, 0, 14.6f, Wood); c.Dot(0, 0, 11, Edge); c.Dot(0, 0, 10, Lamp);
        for (var i = 0; i < 4; i++)
        {
            c.Save();
            c.RotateDegrees(i * 45);
            c.Line(Shape("M0,-11 V11"), Edge, 3.6f); c.Line(Shape("M0,-11 V11"), Wood, 2);
            c.Restore();
        }
        c.Dot(0, 0, 4.6f, Edge); c.Dot(0, 0, 3.6f, Gold); c.Dot(0, 0, 1.4f, dye.Answer);
    });

    static void Beam(SKCanvas c, string data, float width = 5)
    {
        c.Line(Shape(data), Edge, width + 2);
        c.Line(Shape(data), Wood, width);
        c.Line(Shape(data), Palette.Mix(Wood, Lamp, 0.4f), width * 0.22f);
    }

    /// <summary>A roof of wet hides over a row of posts, with the snarling beast of the camp on the ridge.</summary>
    public static readonly int RamHouse = Add("RamHouse", -78, -123, 73, -12, (c, dye) =>
    {
        Beam(c, "M-60,-16 H54"); Beam(c, "M-56,-16 L-52,-78 M-2,-16 V-84 M50,-16 L46,-78", 4);
        c.Hide("M-76,-70 L-50,-106 C-30,-112 24,-112 44,-106 L70,-70 L62,-66 L52,-70 L42,-66 L32,-70 L22,-66 L12,-70 L2,-66 L-8,-70 L-18,-66 L-28,-70 L-38,-66 L-48,-70 L-58,-66 L-68,-66Z", Soot, 2.2f, 2.2f);
        for (var row = 0; row < 4; row++)
            for (var i = 0; i < 10 + row; i++)
            {
                var x = -3 + (i - (9 + row) * 0.5f) * 10.2f;
                var y = -102 + row * 8.4f;
                var colour = (row & 1) == 0 ? dye.Camp : dye.Deep;
                c.Hide(FormattableString.Invariant($"M{x - 4.6f:0.0},{y:0.0} H{x + 4.6f:0.0} V{y + 6:0.0} L{x:0.0},{y + 9:0.0} L{x - 4.6f:0.0},{y + 6:0.0}Z"),
                    colour, 1.1f);
                c.Dot(x, y + 3.4f, 0.9f, Lamp);
            }
        c.Hide("M-56,-104 C-58,-114 -66,-116 -72,-112 C-70,-122 -56,-124 -50,-112 C-30,-116 24,-116 44,-112 C50,-124 64,-122 66,-112 C60,-116 52,-114 50,-104 C30,-110 -36,-110 -56,-104Z", Gold, 1.8f);
        c.Cut("M-46,-109 C-30,-112 24,-112 40,-109", 1.1f);
        foreach (var x in new[] { -30f, 24 }) RoundShield(c, dye, x);
    });

    static void RoundShield(SKCanvas c, PuppetDye dye, float x)
    {
        c.Dot(x, -44, 14, Edge); c.Dot(x, -44, 12.8f, Gold); c.Dot(x, -44, 10.4f, Edge); c.Dot(x, -44, 9.6f, dye.Answer);
        c.Rosette(x, -44, 7);
    }

    /// <summary>The log with its bronze head; it hangs from two ropes.</summary>
    public static readonly int RamLog = Add("RamLog", -65, -42, 103, 16, (c, dye) =>
    {
        c.Line(Shape("M-36,-40 V0 M30,-40 V0"), Edge, 2.6f); c.Line(Shape("M-36,-40 V0 M30,-40 V0"), Bone, 1.2f);
        c.Hide("M-62,-7 L62,-7 L62,7 L-62,7Z", Wood, 2.2f);
        c.Cut("M-54,-2 H-40 M-30,3 H-8 M0,-3 H22 M30,2 H46", 0.8f);
        c.Line(Shape("M-40,-7 V7 M-34,-7 V7 M28,-7 V7 M34,-7 V7 M54,-7 V7"), dye.Answer, 2.4f);
        c.Hide("M58,-12 C66,-16 74,-15 80,-10 L98,0 C102,4 101,9 97,11 L84,12 C74,14 66,13 58,11Z", Gold, 2, 1.6f);
        c.Hide("M72,-12 C70,-24 54,-26 50,-14 C47,-2 56,8 65,5 C73,2 72,-8 65,-8 C60,-8 60,-1 65,-1 C58,2 55,-6 58,-11 C61,-16 67,-16 68,-10Z", Bone, 1.8f);
        c.Fill(Shape("M78,-6 L88,-2 L80,-1Z"), Edge); c.Line(Shape("M86,11 C88,8 92,6 99,6 M95,2 L97,3"), Edge, 1.4f);
    });

    public static readonly int CatapultFrame = Add("CatapultFrame", -53, -71, 56, -9, (c, dye) =>
    {
        Beam(c, "M-48,-14 H48", 6); Beam(c, "M-26,-14 L0,-62 L30,-14 M-14,-34 H17", 5);
        c.Hide("M-7,-68 L7,-68 L9,-56 L-9,-56Z", Gold, 1.8f); c.Rosette(0, -62, 4.4f);
        c.Hide("M34,-17 L34,-44 C44,-42 46,-34 54,-34 C50,-28 44,-26 38,-26 L38,-17Z", dye.Camp, 1.5f); c.Cut("M37,-39 C42,-37 44,-32 49,-31.4");
    });

    public static readonly int CatapultArm = Add("CatapultArm", -76, -11, 35, 31, (c, dye) =>
    {
        c.Hide("M12,-4 L30,-4 L33,28 L9,28Z", dye.Camp, 2); c.Cut("M13,3 H29 M12.4,20 H30", 1.2f); c.Rosette(21, 11.4f, 6);
        Beam(c, "M-62,0 H26", 4.6f);
        c.Line(Shape("M-40,-3 V3 M-30,-3 V3 M-20,-3 V3"), dye.Answer, 2);
        c.Hide("M-74,-8 C-74,2 -70,6 -64,6 C-58,6 -54,2 -54,-8 C-60,-3 -68,-3 -74,-8Z", Wood, 1.8f);
        c.Dot(0, 0, 3.4f, Edge); c.Dot(0, 0, 2.2f, Gold);
    });

    public static readonly int Stone = Add("Stone", -10, -10, 10, 10, (c, _) =>
    {
        c.Hide("M-8,1 C-9,-6 -3,-9 2,-8 C8,-8 9,-1 8,3 C5,9 -5,9 -8,1Z", Grey, 1.7f);
        c.Cut("M-4,-3 C-2,-5 1,-5 3,-4");
    });

    /// <summary>The strategist's chair on wheels, under a silk canopy.</summary>
    public static readonly int Cart = Add("Cart", -62, -128, 49, -18, (c, dye) =>
    {
        Beam(c, "M-58,-40 L-34,-28", 3);
        Beam(c, "M-22,-30 L-4,-112", 2.8f);
        c.Hide("M-46,-88 C-40,-102 -26,-112 -6,-116 L-3,-126 L1,-116 C22,-112 38,-102 46,-88 L38,-84 L31,-89 L23,-83 L15,-89 L7,-83 L-1,-89 L-9,-83 L-17,-89 L-25,-83 L-33,-89 L-39,-84Z", dye.Camp, 2, 1.8f);
        c.Cut("M-3,-114 C-8,-108 -10,-100 -10,-92 M-3,-114 C3,-108 6,-100 6,-92 M-8,-113 C-20,-108 -26,-100 -28,-93 M3,-113 C16,-108 22,-100 25,-93", 1);
        foreach (var x in new[] { -39f, -25, -9, 7, 23, 38 })
            c.Hide(FormattableString.Invariant($"M{x},-84 C{x - 3},-79 {x - 3},-75 {x},-72 C{x + 3},-75 {x + 3},-79 {x},-84Z"), dye.Answer, 1.1f);
        c.Hide("M-38,-30 C-34,-46 -38,-58 -34,-70 C-30,-74 -24,-72 -20,-67 L-15,-30Z", dye.Answer, 1.8f, 1.8f);
        c.Rosette(-27, -48, 6);
        c.Hide("M-40,-34 H34 C38,-34 40,-40 46,-40 C48,-32 44,-26 40,-20 H-40Z", Gold, 2, 1.8f);
        foreach (var x in new[] { -28f, -14, 0, 14, 28 }) c.Rosette(x, -27, 3.6f);
    });
}
