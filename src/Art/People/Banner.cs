using SkiaSharp;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>A camp's war banner, 320 by 560, with its lord before it.</summary>
static class Banner
{
    static readonly (string Name, string Lord)[] Camps = [("群", "吕布"), ("魏", "曹操"), ("蜀", "刘备"), ("吴", "孙权")];

    public static void Paint(SKCanvas canvas, int camp)
    {
        var dye = Palette.Camp[camp];
        using var cloth = Cloth(0);
        foreach (var drop in (ReadOnlySpan<float>)[14, 9, 4])
        {
            canvas.Save();
            canvas.Translate(drop * 0.4f, drop);
            canvas.Fill(cloth, SKColors.Black.WithAlpha(36));
            canvas.Restore();
        }
        canvas.Fill(cloth, Palette.Dark(dye, 0.04f), Palette.Dark(dye, 0.28f), Palette.Dark(dye, 0.62f));
        Fibres(canvas, cloth);
        canvas.Save();
        canvas.ClipPath(cloth, antialias: true);
        for (var i = 0; i < 24; i++) Ornament.Cloud(canvas, 42 + i % 4 * 80 + i / 4 % 2 * 40, 66 + i / 4 * 74, 1.5f, Palette.GoldLight.WithAlpha(70));
        Folds(canvas, dye);
        Ink.Write(canvas, Camps[camp].Name, new(160, 118), 132, Palette.GoldLight, TitleBold, Palette.Dark(dye, 0.65f), 7);
        Faces.Figure(canvas, new SKRect(20, 146, 300, 538), FaceCast.Of(Camps[camp].Lord, 0, 0, 0) with { Name = "", Camp = 0 });
        SKColor[] dusk = [SKColors.Transparent, Palette.Dark(dye, 0.72f).WithAlpha(235)];
        using (var evening = SKShader.CreateLinearGradient(new(0, 400), new(0, 540), dusk, SKShaderTileMode.Clamp)) canvas.Fill(cloth, evening);
        canvas.Restore();
        using (var seam = Cloth(10)) canvas.Line(seam, Palette.Gold.WithAlpha(190), 1.6f);
        Gild(canvas, cloth, 4);
        for (var i = 0; i < 3; i++) Ornament.Tassel(canvas, Tips[i * 2 + 1].X, Tips[i * 2 + 1].Y - 2, 34, 12, Palette.Cinnabar);
        Pole(canvas);
    }

    /// <summary>The light around the banner that is chosen.</summary>
    public static void Halo(SKCanvas canvas)
    {
        using var cloth = Cloth(-4);
        foreach (var (blur, alpha) in (ReadOnlySpan<(float, byte)>)[(22, 200), (9, 255)]) Glow(canvas, cloth, blur, Palette.GoldLight.WithAlpha(alpha));
    }

    static readonly SKPoint[] Tips = [new(298, 474), new(254, 512), new(210, 480), new(160, 522), new(110, 480), new(66, 512), new(22, 474)];

    static SKPath Cloth(float inset) => Build(b =>
    {
        float In(float x) => x + MathF.Sign(160 - x) * inset;
        b.MoveTo(In(22), 34 + inset);
        b.LineTo(In(298), 34 + inset);
        b.CubicTo(In(292), 180, In(304), 330, In(298), Tips[0].Y - inset);
        foreach (var tip in Tips.AsSpan(1)) b.LineTo(tip.X == 160 ? 160 : In(tip.X), tip.Y - inset * 1.3f);
        b.CubicTo(In(16), 330, In(28), 180, In(22), 34 + inset);
        b.Close();
    });

    static void Folds(SKCanvas canvas, SKColor dye)
    {
        for (var i = 0; i < 6; i++)
        {
            var x = 34 + i * 50 + 14 * Chance.At(i, 1, 81);
            SKColor[] shades =
                [SKColors.Transparent, Palette.Dark(dye, 0.7f).WithAlpha(70), Palette.Light(dye, 0.4f).WithAlpha(46), SKColors.Transparent];
            using var fold = SKShader.CreateLinearGradient(new(x - 20, 0), new(x + 24, 0), shades, [0, 0.45f, 0.62f, 1], SKShaderTileMode.Clamp);
            using var strip = Plain(new SKRect(x - 20, 30, x + 24, 560));
            canvas.Fill(strip, fold);
        }
    }

    static void Pole(SKCanvas canvas)
    {
        using var pole = Rounded(new SKRect(6, 22, 314, 38), 8);
        canvas.Fill(pole, Palette.Light(Palette.Wood, 0.35f), Palette.Wood, Palette.LacquerDeep);
        canvas.Line(pole, Ornament.Outline, 1.4f);
        foreach (var x in (ReadOnlySpan<float>)[10, 310])
        {
            using var cap = Ellipse(new SKRect(x - 10, 18, x + 10, 42));
            Ornament.Gilded(canvas, cap);
        }
        foreach (var x in (ReadOnlySpan<float>)[60, 160, 260])
        {
            using var ring = Rounded(new SKRect(x - 7, 18, x + 7, 46), 5);
            Ornament.Gilded(canvas, ring);
        }
    }
}
