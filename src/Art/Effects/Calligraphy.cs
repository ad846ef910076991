using SkiaSharp;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>How big characters are made: gilded on lacquer, written in ink on light paper, or cut into a seal.</summary>
public enum Script { Gilded, Inked, Sealed }

/// <summary>Big brushed characters for banners, each in its own square cell.</summary>
public static class Calligraphy
{
    public const int Cell = 224;
    const float Letter = 150;

    public static SKImage Paint(string text, SKColor colour, Script script)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Cell * text.Length, Cell, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (var i = 0; i < text.Length; i++)
        {
            using var sign = Brushed(text[i], i * 5 + text[i]);
            surface.Canvas.Save();
            surface.Canvas.Translate(i * Cell, 0);
            PaintSign(surface.Canvas, sign, colour, script, text[i]);
            surface.Canvas.Restore();
        }
        return surface.Snapshot();
    }

    /// <summary>A character as a broad brush writes it: leaning, with a slightly ragged edge.</summary>
    static SKPath Brushed(char sign, int seed)
    {
        using var font = new SKFont(TitleBold, Letter);
        using var plain = font.GetTextPath(sign.ToString(), new SKPoint(0, 0));
        var box = plain.TightBounds;
        var slant = new SKMatrix(1, -0.09f, Cell / 2f - box.MidX + 0.09f * box.MidY, -0.07f, 1, Cell / 2f - box.MidY + 0.07f * box.MidX, 0, 0, 1);
        using var leaning = new SKPath();
        plain.Transform(in slant, leaning);
        using var ragged = SKPathEffect.CreateDiscrete(11, 0.8f, (uint)seed);
        using var pen = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 6, StrokeJoin = SKStrokeJoin.Miter, PathEffect = ragged };
        return pen.GetFillPath(leaning)!;
    }

    static void PaintSign(SKCanvas canvas, SKPath sign, SKColor colour, Script script, int seed)
    {
        if (script == Script.Sealed)
        {
            PaintSeal(canvas, sign, colour, seed);
            return;
        }
        var inked = script == Script.Inked;
        Glow(canvas, sign, 10, inked ? Palette.Paper.WithAlpha(220) : SKColors.Black.WithAlpha(200));
        canvas.Line(sign, inked ? Palette.Paper : Palette.LacquerDeep, inked ? 8 : 15);
        if (!inked) canvas.Line(sign, Palette.Dark(colour, 0.45f), 5);
        canvas.SaveLayer();
        if (inked) canvas.Fill(sign, Palette.Light(colour, 0.1f), colour);
        else canvas.Fill(sign, Gilded(sign.Bounds, colour));
        RunDry(canvas, new Random(seed));
        canvas.Restore();
    }

    /// <summary>The print of a seal: a square of colour from which frame and character are cut.</summary>
    static void PaintSeal(SKCanvas canvas, SKPath sign, SKColor colour, int seed)
    {
        var stone = Square(Cell / 2f, Cell / 2f, Cell * 0.86f);
        using var ragged = SKPathEffect.CreateDiscrete(9, 2.2f, (uint)seed);
        using var pen = new SKPaint { Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 3, PathEffect = ragged };
        using var plain = Rounded(stone, 12);
        using var edge = pen.GetFillPath(plain)!;
        using var frame = Rounded(Inset(stone, 13), 7);
        Glow(canvas, edge, 7, SKColors.Black.WithAlpha(150));
        canvas.Fill(edge, Palette.Light(colour, 0.15f), colour, Palette.Dark(colour, 0.2f));
        canvas.Line(frame, Palette.Paper, 5);
        canvas.Save();
        canvas.Scale(0.94f, 0.94f, Cell / 2f, Cell / 2f);
        canvas.Fill(sign, Palette.Paper);
        canvas.Restore();
    }

    /// <summary>Polished metal: a bright sky above, a dark horizon in the middle, a warm ground below.</summary>
    static SKShader Gilded(SKRect box, SKColor colour) => SKShader.CreateLinearGradient(new(box.MidX, box.Top), new(box.MidX + 12, box.Bottom),
        [Palette.Light(colour, 0.85f), Palette.Light(colour, 0.5f), colour,
            Palette.Dark(colour, 0.22f), Palette.Light(colour, 0.25f), Palette.Dark(colour, 0.15f)],
        [0, 0.3f, 0.5f, 0.56f, 0.75f, 1], SKShaderTileMode.Clamp);

    /// <summary>Thin lines where the hairs of the brush left no ink.</summary>
    static void RunDry(SKCanvas canvas, Random random)
    {
        using var wipe = new SKPaint { BlendMode = SKBlendMode.DstOut, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeCap = SKStrokeCap.Round };
        for (var i = 0; i < 26; i++)
        {
            wipe.StrokeWidth = 0.8f + random.NextSingle() * 1.8f;
            wipe.Color = SKColors.Black.WithAlpha((byte)random.Next(60, 190));
            float x = random.Next(Cell), y = random.Next(Cell), length = random.Next(14, 60);
            canvas.DrawLine(x, y, x + length, y - length * 0.12f, wipe);
        }
    }
}
