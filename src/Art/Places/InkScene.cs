using SkiaSharp;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>Quiet grounds for whole screens, 1280 by 720, in thin ink on old paper.</summary>
public static class InkScene
{
    static readonly SKRect Stage = new(0, 0, 1280, 720);

    /// <summary>A wide valley with a river, for a town to stand in.</summary>
    public static void Valley(SKCanvas canvas)
    {
        using var sheet = Plain(Stage);
        Sky(canvas);
        Sun(canvas, new SKPoint(800, 128), 44);
        for (var range = 0; range < 3; range++)
            Range(canvas, new Hills(176 + range * 52, 170 - range * 36, 130 - range * 20, 0.08f + range * 0.16f, 17 + range));
        Meadow(canvas, 262);
        Fields(canvas);
        River(canvas);
        TownWall(canvas);
        for (var i = 0; i < 90; i++) Tree(canvas, i);
        Range(canvas, new Hills(760, 150, 210, 0.9f, 40));
        Fibres(canvas, sheet);
    }

    /// <summary>Steep peaks over mist and water.</summary>
    public static void Heights(SKCanvas canvas)
    {
        using var sheet = Plain(Stage);
        Sky(canvas);
        Sun(canvas, new SKPoint(352, 264), 168);
        for (var range = 0; range < 4; range++) Range(canvas, new Hills(440 + range * 66, 270 - range * 46, 150 - range * 16, 0.1f + range * 0.22f, 5 + range));
        Water(canvas, 608);
        Fibres(canvas, sheet);
    }

    static void Sky(SKCanvas canvas)
    {
        using var sky = Plain(Stage);
        canvas.Fill(sky, SKColor.Parse("#C9BC97"), SKColor.Parse("#EFE0BC"), SKColor.Parse("#F0D7A6"), SKColor.Parse("#D8BE92"));
    }

    static void Sun(SKCanvas canvas, SKPoint centre, float radius)
    {
        using var disc = Build(b => b.AddCircle(centre.X, centre.Y, radius, SKPathDirection.Clockwise));
        Glow(canvas, disc, radius * 0.5f, SKColor.Parse("#FFB46A").WithAlpha(150));
        canvas.Fill(disc, SKColor.Parse("#DB6236"), SKColor.Parse("#F2B468"));
    }

    /// <summary>One range: where its foot lies, how high and how wide its peaks are, how near (0 far, 1 close).</summary>
    readonly record struct Hills(float Foot, float Height, float Width, float Near, int Seed)
    {
        public float Crest(float x)
        {
            var u = x / Width + Seed * 31;
            var peak = MathF.Pow(Noise(u, Seed), 1.6f) * 0.8f + Noise(u * 3.1f, Seed + 1) * 0.2f
                + Noise(u * 8, Seed + 2) * 0.07f + Noise(u * 22, Seed + 3) * 0.03f;
            return Foot - Height * peak;
        }
    }

    static float Noise(float x, int seed)
    {
        var cell = (int)MathF.Floor(x);
        var t = x - cell;
        t = t * t * (3 - 2 * t);
        return Chance(cell, seed) * (1 - t) + Chance(cell + 1, seed) * t;
    }

    static float Chance(int i, int seed)
    {
        var h = unchecked((uint)(i * 374761393 + seed * 668265263));
        h = unchecked((h ^ (h >> 13)) * 1274126177);
        return (h ^ (h >> 16)) / (float)uint.MaxValue;
    }

    /// <summary>Ink at the crest that thins into mist at the foot and hides what lies behind.</summary>
    static void Range(SKCanvas canvas, Hills hills)
    {
        var ink = Palette.Mix(SKColor.Parse("#A9B0A4"), SKColor.Parse("#26261F"), hills.Near);
        using var whole = Silhouette(hills, hills.Crest);
        Forest(canvas, hills, Palette.Dark(ink, 0.25f));
        Wash(canvas, whole, hills, ink, Palette.Mix(ink, Mist, 0.45f), Mist);
        canvas.Save();
        canvas.ClipPath(whole, antialias: true);
        for (var fold = 1; fold <= 3; fold++)
        {
            using var shoulder = Silhouette(hills, x =>
                hills.Crest(x + fold * 11) + hills.Height * (0.1f + 0.2f * fold) * (0.4f + Noise(x / hills.Width * 1.7f, hills.Seed + fold * 13)));
            var shade = Palette.Dark(ink, 0.14f * fold);
            Wash(canvas, shoulder, hills, shade.WithAlpha(130), shade.WithAlpha(70), shade.WithAlpha(0));
        }
        canvas.Restore();
    }

    static readonly SKColor Mist = SKColor.Parse("#EAD9B2");

    static SKPath Silhouette(Hills hills, Func<float, float> crest) => Build(b =>
    {
        b.MoveTo(0, hills.Foot + 40);
        for (var x = 0f; x <= 1280; x += 4) b.LineTo(x, crest(x));
        b.LineTo(1280, hills.Foot + 40);
        b.Close();
    });

    static void Wash(SKCanvas canvas, SKPath shape, Hills hills, params SKColor[] colours)
    {
        using var fading = SKShader.CreateLinearGradient(new SKPoint(0, hills.Foot - hills.Height), new SKPoint(0, hills.Foot + 20), colours,
            [0, 0.5f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(shape, fading);
    }

    /// <summary>A fringe of small trees along parts of the crest.</summary>
    static void Forest(SKCanvas canvas, Hills hills, SKColor ink)
    {
        using var trunks = Build(b =>
        {
            for (var x = 0f; x < 1280; x += 2.5f + hills.Near * 2)
            {
                var growth = Noise(x / 70, hills.Seed + 9) - 0.42f;
                if (growth < 0) continue;
                var height = (4 + Chance((int)(x * 7), hills.Seed) * 16) * (0.5f + hills.Near) * Math.Min(1, growth * 5);
                b.AddPoly([new(x - height * 0.22f, hills.Crest(x) + 4), new(x, hills.Crest(x) - height), new(x + height * 0.22f, hills.Crest(x) + 4)], true);
            }
        });
        canvas.Fill(trunks, ink.WithAlpha(215));
    }

    static void Meadow(SKCanvas canvas, float horizon)
    {
        using var land = Plain(new SKRect(0, horizon, 1280, 720));
        using var earth = SKShader.CreateLinearGradient(new SKPoint(0, horizon), new SKPoint(0, 720),
            [SKColor.Parse("#DFCB9C").WithAlpha(0), SKColor.Parse("#CDB985"), SKColor.Parse("#A99A68"), SKColor.Parse("#7C7350")],
            [0, 0.16f, 0.6f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(land, earth);
    }

    /// <summary>Ploughed strips at the edge of the town, each with its own green or gold.</summary>
    static void Fields(SKCanvas canvas)
    {
        (float X, float Y, float Width, float Height, string Colour)[] strips =
        [
            (-20, 344, 150, 46, "#B7A655"), (140, 336, 130, 40, "#8E9A5C"), (-30, 404, 190, 62, "#8E9A5C"), (172, 390, 140, 54, "#C2A85A"),
            (-40, 482, 230, 76, "#BCA356"), (1140, 486, 170, 66, "#8E9A5C"), (1204, 340, 120, 42, "#B7A655"), (1188, 402, 130, 56, "#BCA356"),
        ];
        foreach (var strip in strips)
        {
            SKPoint At(float across, float down) =>
                new(strip.X + across * strip.Width + down * strip.Height * 0.35f, strip.Y + down * strip.Height + across * 8);
            using var patch = Polygon(At(0, 0), At(1, 0), At(1, 1), At(0, 1));
            canvas.Fill(patch, SKColor.Parse(strip.Colour).WithAlpha(150), SKColor.Parse(strip.Colour).WithAlpha(210));
            using var furrows = Build(b => { for (var i = 1; i < 9; i++) { b.MoveTo(At(i / 9f, 0.04f)); b.LineTo(At(i / 9f, 0.96f)); } });
            using var strokes = Tapered(furrows, 3.2f);
            canvas.Fill(strokes, Palette.InkSoft.WithAlpha(80));
            canvas.Line(patch, Palette.InkSoft.WithAlpha(110), 1.6f);
        }
    }

    static void River(SKCanvas canvas)
    {
        using var bed = SKPath.ParseSvgPathData("M700 282C900 296 1110 318 1090 372C1060 446 590 420 580 490C570 560 1160 550 1280 640V720H960C920 650 350 610 350 492C350 400 880 392 880 340C876 316 780 300 700 282Z")!;
        Glow(canvas, bed, 6, SKColor.Parse("#8C8A62").WithAlpha(200));
        canvas.Fill(bed, SKColor.Parse("#E3DABB"), SKColor.Parse("#A9BAAB"), SKColor.Parse("#6F8C88"));
        canvas.Save();
        canvas.ClipPath(bed, antialias: true);
        Ripples(canvas, 300);
        canvas.Restore();
    }

    /// <summary>A long low wall with towers behind the houses.</summary>
    static void TownWall(SKCanvas canvas)
    {
        static float Top(float x) => 300 - 26 * MathF.Sin((x - 352) / 800 * MathF.PI);
        using var wall = Build(b =>
        {
            b.MoveTo(352, 336);
            for (var x = 352; x < 1152; x += 10)
            {
                var notch = x / 10 % 2 * 5;
                b.LineTo(x, Top(x) + notch);
                b.LineTo(x + 10, Top(x) + notch);
            }
            b.LineTo(1152, 336);
            b.Close();
        });
        canvas.Fill(wall, SKColor.Parse("#8F8A76"), SKColor.Parse("#B8AB84").WithAlpha(160));
        foreach (var x in new[] { 352f, 560, 790, 980, 1150 }) Icons.Draw(canvas, "tower", SKRect.Create(x - 26, Top(x) - 34, 52, 64));
    }

    /// <summary>One of many small trees, dabbed in flat strokes, in loose groups away from the houses.</summary>
    static void Tree(SKCanvas canvas, int number)
    {
        var (x, y) = new[] { (380f, 352f), (566, 356), (770, 398), (968, 330), (1170, 420), (580, 566), (800, 440), (1010, 480), (340, 450) }[number % 9];
        x += (Chance(number, 21) - 0.5f) * 120;
        y += number / 9 * 5 - 20;
        var size = 14 + y / 60 + Chance(number, 23) * 9;
        using var dabs = Build(b =>
        {
            for (var tier = 0; tier < 5; tier++)
            {
                var half = size * (0.56f - tier * 0.1f);
                var middle = x + (Chance(number * 5 + tier, 24) - 0.5f) * size * 0.3f;
                var height = y - size * (0.4f + tier * 0.27f);
                b.AddOval(new SKRect(middle - half, height - size * 0.17f, middle + half, height + size * 0.17f), SKPathDirection.Clockwise);
            }
        });
        using var trunk = Tapered(OpenLine(new(x, y - size), new(x + 1, y + size * 0.1f)), size * 0.12f);
        canvas.Fill(trunk, Palette.Ink);
        var green = Palette.Mix(SKColor.Parse("#6B7A58"), SKColor.Parse("#4A5A48"), Chance(number, 25));
        canvas.Line(dabs, Palette.Dark(green, 0.55f).WithAlpha(200), 1.6f);
        canvas.Fill(dabs, Palette.Light(green, 0.12f), Palette.Dark(green, 0.45f));
    }

    static void Ripples(SKCanvas canvas, float level)
    {
        using var lines = Build(b =>
        {
            for (var i = 0; i < 60; i++)
            {
                var y = level + 8 + Chance(i, 3) * (712 - level);
                var x = Chance(i, 4) * 1240;
                b.MoveTo(x, y);
                b.QuadTo(x + 30, y - 3, x + 40 + Chance(i, 5) * 80, y);
            }
        });
        using var strokes = Tapered(lines, 2.2f);
        canvas.Fill(strokes, Palette.InkSoft.WithAlpha(90));
    }

    static void Water(SKCanvas canvas, float level)
    {
        using var lake = Plain(new SKRect(0, level, 1280, 720));
        canvas.Fill(lake, Mist, SKColor.Parse("#B4BBA4"), SKColor.Parse("#7F9389"));
        Ripples(canvas, level);
    }
}
