using SkiaSharp;

namespace Art;

/// <summary>Hills in thin gold on lacquer, as on a writing box: what large dark panels have for a ground. All around them is clear.</summary>
public static class GiltLandscape
{
    public const float Width = 1280, Height = 260;

    static readonly SKColor Ground = Palette.Mix(Palette.Lacquer, Palette.LacquerDeep, 0.5f);
    static readonly MountainTint Tint = new(Palette.Mix(Ground, Palette.Gold, 0.42f), Palette.Mix(Ground, Palette.Gold, 0.18f), Ground,
        Palette.Gold.WithAlpha(210), Palette.GoldLight.WithAlpha(90));

    public static void Paint(SKCanvas canvas)
    {
        canvas.SaveLayer();
        for (var i = 0; i < 9; i++) // far ones first
        {
            var (x, near) = (60 + i * 7 % 9 * 146f, i / 9f);
            var middle = 1 - MathF.Abs(x - Width / 2) / (Width / 2); // words stand in the middle
            var height = (96 + 90 * Chance.At(i, 1, 5)) * (1 - 0.62f * middle);
            MountainBrush.Peak(canvas, new(x, Height - 26 + near * 30), height * 1.9f, height, 40 + i, Tint, 3);
        }
        Mists(canvas);
        using var fade = SKShader.CreateLinearGradient(new(0, 0), new(Width, 0),
            [SKColors.White.WithAlpha(0), SKColors.White, SKColors.White, SKColors.White.WithAlpha(0)], [0, 0.1f, 0.9f, 1], SKShaderTileMode.Clamp);
        using var mask = new SKPaint { Shader = fade, BlendMode = SKBlendMode.DstIn };
        canvas.DrawRect(0, 0, Width, Height, mask);
        canvas.Restore();
    }

    /// <summary>Thin bands of mist between the hills, drawn with three or four lines each.</summary>
    static void Mists(SKCanvas canvas)
    {
        for (var i = 0; i < 14; i++)
        {
            var (x, y, wide) = (Chance.At(i, 2, 8) * Width, Height - 20 - Chance.At(i, 3, 8) * 70, 60 + Chance.At(i, 4, 8) * 120);
            using var line = KitTools.Tapered(Brush.OpenLine(new(x - wide, y), new(x + wide, y)), 2.4f);
            canvas.Fill(line, Palette.GoldLight.WithAlpha(90));
        }
    }
}
