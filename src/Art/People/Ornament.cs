using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>The jeweller's and the tailor's work: pompoms, tassels, plumes, filigree, scales, dragons.</summary>
public static class Ornament
{
    public static readonly SKColor Outline = SKColor.Parse("#2A130D");
    public static readonly SKColor PearlWhite = SKColor.Parse("#F3ECDD");
    static readonly SKPath Fluff = MakeFluff(1, 0.87f, 34);
    static readonly SKPath InnerFluff = MakeFluff(0.8f, 0.55f, 21);

    /// <summary>A silk pompom that trembles on a wire.</summary>
    public static void Pompom(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(radius);
        canvas.Dot(0.06f, 0.12f, 1.04f, Palette.Dark(colour, 0.72f).WithAlpha(150));
        using var shader = SKShader.CreateRadialGradient(new(-0.32f, -0.4f), 1.45f,
            [Palette.Light(colour, 0.5f), colour, Palette.Dark(colour, 0.6f)], [0, 0.42f, 1], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, IsAntialias = true };
        canvas.DrawPath(Fluff, paint);
        canvas.Fill(InnerFluff, Palette.Light(colour, 0.55f).WithAlpha(90), colour.WithAlpha(0));
        canvas.Restore();
    }

    static SKPath MakeFluff(float outer, float inner, int hairs)
    {
        using var builder = new SKPathBuilder();
        for (var i = 0; i < hairs * 2; i++)
        {
            var angle = i * MathF.PI / hairs;
            var reach = i % 2 == 0 ? outer * (0.97f + 0.07f * MathF.Sin(i * 2.4f)) : inner;
            var point = new SKPoint(MathF.Cos(angle) * reach, MathF.Sin(angle) * reach);
            if (i == 0) builder.MoveTo(point); else builder.LineTo(point);
        }
        builder.Close();
        return builder.Detach();
    }

    /// <summary>A gold plate: polished, dark at the edge, with an engraved line inside.</summary>
    public static void Gilded(SKCanvas canvas, SKPath shape, SKColor? metal = null, float edge = 1.6f)
    {
        canvas.Metal(shape, metal ?? Palette.Gold);
        canvas.Line(shape, Outline, edge);
    }

    /// <summary>A jewel in a gold setting.</summary>
    public static void Jewel(SKCanvas canvas, float x, float y, float radius, SKColor colour)
    {
        canvas.Dot(x, y, radius * 1.55f, Outline);
        canvas.Ball(x, y, radius * 1.4f, Palette.Gold);
        canvas.Dot(x, y, radius * 1.08f, Palette.Dark(colour, 0.6f));
        canvas.Ball(x, y, radius, colour);
    }

    /// <summary>A hanging silk tassel with a bead on top.</summary>
    public static void Tassel(SKCanvas canvas, float x, float y, float length, float width, SKColor colour)
    {
        using var hairs = new SKPathBuilder();
        const int count = 7;
        for (var i = 0; i < count; i++)
        {
            var t = i / (count - 1f) * 2 - 1;
            hairs.Hair(new(x + t * width * 0.3f, y), new(x + t * width * 0.62f, y + length * 0.5f),
                new(x + t * width * 0.55f, y + length * (1 - 0.05f * MathF.Abs(t) * (i % 2 + 1))), width * 0.24f);
        }
        using var silk = hairs.Detach();
        canvas.Line(silk, Palette.Dark(colour, 0.65f), 0.8f);
        canvas.Fill(silk, Palette.Light(colour, 0.2f), Palette.Dark(colour, 0.25f));
        canvas.Ball(x, y, width * 0.42f, Palette.Gold);
    }

    /// <summary>A long pheasant plume along a bent line, barred from root to tip.</summary>
    public static void Plume(SKCanvas canvas, SKPoint root, SKPoint bend1, SKPoint bend2, SKPoint tip, float width)
    {
        const int steps = 44;
        var spine = new SKPoint[steps + 1];
        for (var i = 0; i <= steps; i++) spine[i] = Bezier(root, bend1, bend2, tip, i / (float)steps);
        using var left = new SKPathBuilder();
        using var bars = new SKPathBuilder();
        var back = new SKPoint[steps + 1];
        for (var i = 0; i <= steps; i++)
        {
            var along = spine[Math.Min(steps, i + 1)] - spine[Math.Max(0, i - 1)];
            var unit = new SKPoint(along.X / along.Length, along.Y / along.Length);
            var half = width / 2 * MathF.Pow(1 - i / (steps + 2f), 0.6f) * MathF.Min(1, 0.3f + i * 0.22f);
            var across = new SKPoint(-unit.Y * half, unit.X * half);
            if (i == 0) left.MoveTo(spine[i] + across); else left.LineTo(spine[i] + across);
            back[i] = spine[i] - across;
            if (i % 2 != 1 || i < 3) continue;
            var forward = new SKPoint(unit.X * half * 1.1f, unit.Y * half * 1.1f);
            bars.MoveTo(spine[i] + across);
            bars.LineTo(spine[i] + forward);
            bars.LineTo(back[i]);
        }
        for (var i = steps; i >= 0; i--) left.LineTo(back[i]);
        left.Close();
        using var feather = left.Detach();
        using var barred = bars.Detach();
        canvas.Line(feather, Outline, 2.2f);
        canvas.Fill(feather, SKColor.Parse("#E7B861"), SKColor.Parse("#A9602B"));
        canvas.Line(barred, SKColor.Parse("#3B1A10"), width * 0.17f);
    }

    static SKPoint Bezier(SKPoint a, SKPoint b, SKPoint c, SKPoint d, float t)
    {
        var u = 1 - t;
        float p = u * u * u, q = 3 * u * u * t, r = 3 * u * t * t, s = t * t * t;
        return new(a.X * p + b.X * q + c.X * r + d.X * s, a.Y * p + b.Y * q + c.Y * r + d.Y * s);
    }

    const float ScaleSheetSize = 170;
    static readonly SKImage ScaleSheet = MakeImage(ScaleSheetSize, ScaleSheetSize, 2.5f, DrawScales);

    static void DrawScales(SKCanvas canvas)
    {
        const float size = 11;
        using var builder = new SKPathBuilder();
        for (var row = -1; row < 26; row++)
            for (var column = -1; column < 17; column++)
            {
                var x = (column + (row & 1) * 0.5f) * size;
                var y = row * size * 0.62f;
                builder.MoveTo(x, y);
                builder.CubicTo(x, y + size * 0.95f, x + size, y + size * 0.95f, x + size, y);
            }
        using var rows = builder.Detach();
        canvas.Fill(Shape("M0,0 H170 V70 H0Z"), SKColors.White.WithAlpha(130), SKColors.White.WithAlpha(0));
        canvas.Fill(Shape("M0,50 H170 V170 H0Z"), SKColors.Black.WithAlpha(0), SKColors.Black.WithAlpha(150));
        canvas.Line(rows, SKColors.Black.WithAlpha(165), 2.6f);
        canvas.Translate(-0.4f, -0.9f);
        canvas.Line(rows, Palette.GoldLight.WithAlpha(225), 1.1f);
    }

    /// <summary>Covers a shape with fish-scale armour.</summary>
    public static void Scales(SKCanvas canvas, SKPath shape, SKColor colour, float size = 1)
    {
        canvas.Fill(shape, colour);
        canvas.Save();
        canvas.ClipPath(shape, antialias: true);
        canvas.DrawImage(ScaleSheet, SKRect.Create(shape.Bounds.Left, shape.Bounds.Top, ScaleSheetSize * size, ScaleSheetSize * size),
            new SKSamplingOptions(SKFilterMode.Linear));
        canvas.Restore();
    }

    /// <summary>A round badge with a dragon that looks straight at you, as embroidered on court robes.</summary>
    public static void Dragon(SKCanvas canvas, float x, float y, float radius, SKColor cloth)
    {
        var flame = SKColor.Parse("#E0562E");
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(radius / 40);
        canvas.Dot(0, 0, 41, Palette.Gold);
        canvas.Dot(0, 0, 38.6f, Palette.Dark(cloth, 0.5f));
        var coil = Shape("M-22,-14 C-36,4 -30,28 -6,31 C16,34 34,20 30,-4 C29,-12 26,-17 22,-20");
        canvas.Line(coil, Outline, 10);
        canvas.Line(coil, Palette.Gold, 7.6f);
        canvas.Line(coil, SKColor.Parse("#2F8C7A"), 2.6f);
        canvas.Line(Both("M16,27 L20,34 M16,27 L24,30 M16,27 L12,35 M29,2 L37,0 M29,2 L36,7 M29,2 L36,-7"), Palette.GoldLight, 2.2f);
        canvas.Fill(Both("M-1,-20 L4,-21 L8,-30 L11,-20 L20,-25 L17,-16 L27,-16 L20,-9 L28,-3 L19,-2 L24,7 L15,5 L16,15 L8,13 L-1,24"),
            flame, Palette.Cinnabar);
        canvas.Line(Both("M5,-14 C7,-22 11,-28 17,-32 M10,-24 C13,-24 17,-24 20,-22"), Outline, 4.6f);
        canvas.Line(Both("M5,-14 C7,-22 11,-28 17,-32 M10,-24 C13,-24 17,-24 20,-22"), Palette.GoldLight, 2.6f);
        var skull = Shape("M0,-16 C8,-17 15,-12 15,-5 C15,0 11,2 12,6 C14,13 7,18 0,18 C-7,18 -14,13 -12,6 C-11,2 -15,0 -15,-5 C-15,-12 -8,-17 0,-16Z");
        canvas.Fill(skull, Palette.GoldLight, Palette.Gold);
        canvas.Line(skull, Outline, 1.4f);
        canvas.Ball(7, -5, 4, PearlWhite); canvas.Ball(-7, -5, 4, PearlWhite);
        canvas.Dot(6.4f, -4.6f, 1.9f, Outline); canvas.Dot(-6.4f, -4.6f, 1.9f, Outline);
        canvas.Fill(Both("M1,-7 C4,-13 12,-14 15,-9 C11,-10 7,-9 4,-6Z"), SKColor.Parse("#2F8C7A"));
        canvas.Fill(Both("M-1,3 C3,1 8,3 8,7 C5,9 2,8 -1,8"), Palette.Dark(Palette.Gold, 0.35f));
        canvas.Fill(Shape("M-10,10 C-4,12 4,12 10,10 C8,17 -8,17 -10,10Z"), Palette.Dark(Palette.Cinnabar, 0.3f));
        canvas.Fill(Both("M4,11.4 L8,10.8 L6.6,15Z"), PearlWhite);
        canvas.Line(Both("M8,7 C16,8 20,14 27,10 C30,8 30,5 28,4"), Palette.GoldLight, 1.5f);
        canvas.Restore();
    }

    /// <summary>A lion's mask that holds a belt together.</summary>
    public static void LionMask(SKCanvas canvas, float x, float y, float scale)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        Gilded(canvas, Shape("M0,-31 C7,-39 17,-36 19,-29 C29,-33 36,-25 33,-16 C43,-13 43,-1 35,3 C40,13 32,21 25,19 C20,29 8,31 0,27 C-8,31 -20,29 -25,19 C-32,21 -40,13 -35,3 C-43,-1 -43,-13 -33,-16 C-36,-25 -29,-33 -19,-29 C-17,-36 -7,-39 0,-31Z"));
        canvas.Line(Both("M19,-29 C16,-26 15,-23 17,-21 M33,-16 C29,-15 27,-12 28,-9 M35,3 C31,3 28,1 28,-2 M25,19 C23,16 23,13 25,11"),
            Palette.Dark(Palette.Gold, 0.55f), 1.8f);
        canvas.Ball(12, -4, 5.6f, PearlWhite); canvas.Ball(-12, -4, 5.6f, PearlWhite);
        canvas.Dot(11, -3.4f, 2.5f, Outline); canvas.Dot(-11, -3.4f, 2.5f, Outline);
        canvas.Fill(Both("M2,-5 C6,-18 24,-21 28,-8 C20,-12 14,-10 9,-5 C6,-1 2,-1 2,-5Z M-1,4 C5,2 9,5 9,9 C6,11 2,11 -1,11"), Outline);
        canvas.Fill(Shape("M-20,12 C-10,17 10,17 20,12 C17,25 -17,25 -20,12Z"), SKColor.Parse("#6A1511"));
        canvas.Fill(Both("M8,15.4 L16,13.8 L13,23Z M1,16 L6,15.7 L4,19.6Z"), PearlWhite);
        canvas.Restore();
    }

    /// <summary>The eight trigrams around the two that chase each other.</summary>
    public static void Trigrams(SKCanvas canvas, float x, float y, float radius)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(radius / 20);
        canvas.Line(Shape("M0,-20 A20,20 0 1 1 -0.1,-20Z"), Palette.Gold, 1.4f);
        canvas.Dot(0, 0, 7, PearlWhite);
        canvas.Fill(Shape("M0,-7 A7,7 0 0 1 0,7 A3.5,3.5 0 0 0 0,0 A3.5,3.5 0 0 1 0,-7Z"), Palette.Ink);
        for (var i = 0; i < 8; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 45);
            for (var bar = 0; bar < 3; bar++)
            {
                var row = -10 - bar * 2.7f;
                canvas.Line(Shape((i >> bar & 1) == 0 ? $"M-4,{row} H4" : $"M-4,{row} H-1.2 M1.2,{row} H4"), Palette.GoldLight, 1.5f);
            }
            canvas.Restore();
        }
        canvas.Restore();
    }

    /// <summary>A round flower of gold thread.</summary>
    public static void Medallion(SKCanvas canvas, float x, float y, float radius)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(radius / 20);
        canvas.Line(Shape("M0,-20 A20,20 0 1 1 -0.1,-20Z M0,-17 A17,17 0 1 1 -0.1,-17Z"), Palette.Gold, 1.2f);
        for (var i = 0; i < 6; i++)
        {
            canvas.Line(Shape("M0,-4 C-6,-8 -5,-14 0,-15 C5,-14 6,-8 0,-4 M0,-6 V-11"), Palette.GoldLight, 1.3f);
            canvas.RotateDegrees(60);
        }
        canvas.Ball(0, 0, 3.4f, PearlWhite);
        canvas.Restore();
    }

    /// <summary>Rows of embroidered waves from a height downwards.</summary>
    public static void Waves(SKCanvas canvas, float top, SKColor cloth)
    {
        SKColor[] rows = [Palette.Jade, Palette.Light(cloth, 0.3f), SKColor.Parse("#2F6F9A"), Palette.Gold];
        for (var row = 0; row < 5; row++)
            for (var i = -7; i <= 7; i++)
            {
                var x = (i + (row & 1) * 0.5f) * 26;
                var y = top + row * 11 + 14;
                canvas.Dot(x, y, 14.5f, Outline);
                canvas.Dot(x, y, 13, PearlWhite);
                canvas.Dot(x, y, 10, rows[row % 4]);
                canvas.Dot(x, y, 6, PearlWhite);
                canvas.Dot(x, y, 4, rows[(row + 1) % 4]);
            }
    }

    /// <summary>A banner that an opera general carries on the back, its pole rising from the origin.</summary>
    public static void Flag(SKCanvas canvas, SKColor cloth, float length)
    {
        canvas.Save();
        canvas.Scale(length / 240);
        canvas.Line(Shape("M0,0 V-236"), Outline, 5);
        canvas.Line(Shape("M0,0 V-236"), Palette.Gold, 2.6f);
        var banner = Shape("M0,-232 C20,-218 34,-204 54,-196 C70,-188 84,-172 92,-150 C74,-152 60,-142 44,-136 C28,-128 14,-116 0,-106Z");
        canvas.Fill(banner, Palette.Light(cloth, 0.1f), Palette.Dark(cloth, 0.45f));
        canvas.Line(banner, Outline, 9);
        canvas.Line(banner, Palette.Light(cloth, 0.75f), 6);
        canvas.Line(banner, Palette.Gold, 1.8f);
        canvas.Line(Shape("M14,-192 C26,-196 40,-186 36,-174 C30,-164 16,-170 20,-178 M40,-176 C52,-176 60,-166 66,-160 M12,-150 C22,-158 36,-156 42,-148"),
            Palette.Gold, 2.6f);
        canvas.Ball(0, -238, 5, Palette.GoldLight);
        canvas.Restore();
    }

    /// <summary>A small embroidered cloud of gold thread.</summary>
    public static void Cloud(SKCanvas canvas, float x, float y, float size, SKColor thread)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        canvas.Line(Shape("M0,0 C3,-7 12,-6 11,1 C10,6 3,5 5,1 M-1,1 C-5,-5 -13,-2 -11,4 C-9,8 -4,6 -6,3 M-15,7 C-6,11 6,10 18,5"), thread, 1.5f);
        canvas.Restore();
    }
}
