using SkiaSharp;

namespace Art;

/// <summary>
/// A watercolour ground for a large picture: a few coarse colours that flow into each other.
/// Any tile of the picture can be painted alone and meets its neighbours without a seam.
/// </summary>
public sealed class WashGround
{
    const int Finer = 4;

    readonly SKImage wash;
    readonly SKMatrix stretch;
    readonly SKShaderTileMode beyond;

    /// <summary>A ground of a given size.</summary>
    public WashGround(SKSize size, float cell, Func<float, float, SKColor> colourAt)
    {
        beyond = SKShaderTileMode.Clamp;
        wash = Flow((int)MathF.Ceiling(size.Width / cell) + 2, (int)MathF.Ceiling(size.Height / cell) + 2,
            (x, y) => colourAt((x - 0.5f) * cell, (y - 0.5f) * cell));
        stretch = SKMatrix.CreateScaleTranslation(cell / Finer, cell / Finer, -cell, -cell);
    }

    /// <summary>An endless ground; the colours must repeat after the given length.</summary>
    public WashGround(float repeat, float cell, Func<float, float, SKColor> colourAt)
    {
        beyond = SKShaderTileMode.Repeat;
        wash = Flow((int)(repeat / cell), (int)(repeat / cell), (x, y) => colourAt((x + 0.5f) * cell, (y + 0.5f) * cell));
        stretch = SKMatrix.CreateScale(cell / Finer, cell / Finer);
    }

    /// <summary>Mixes the coarse colours and lets them flow into a finer picture, so that painting a tile is cheap.</summary>
    SKImage Flow(int columns, int rows, Func<int, int, SKColor> colourAt)
    {
        var pixels = new SKColor[columns * rows];
        for (var y = 0; y < rows; y++)
            for (var x = 0; x < columns; x++) pixels[y * columns + x] = colourAt(x, y);
        using var bitmap = new SKBitmap(columns, rows) { Pixels = pixels };
        using var coarse = SKImage.FromBitmap(bitmap);
        using var surface = SKSurface.Create(new SKImageInfo(columns * Finer, rows * Finer));
        using var shader = coarse.ToShader(beyond, beyond, new SKSamplingOptions(SKCubicResampler.Mitchell), SKMatrix.CreateScale(Finer, Finer));
        using var paint = new SKPaint { Shader = shader };
        surface.Canvas.DrawPaint(paint);
        return surface.Snapshot();
    }

    public void Paint(SKCanvas canvas, SKRect area)
    {
        using var shader = wash.ToShader(beyond, beyond, new SKSamplingOptions(SKFilterMode.Linear), stretch);
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawRect(area, paint);
        PlaceBrush.Grain(canvas, area, 1.5f);
    }
}
