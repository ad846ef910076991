using SkiaSharp;

namespace Engine.Assets;

/// <summary>What is seen in place of a missing picture: a red seal with a cross, impossible to overlook.</summary>
public static class StandIn
{
    const int Side = 64;

    public static readonly SKImage Seal = Paint();

    public static readonly AtlasSprite Sprite = Atlas.Single("", Seal);

    static SKImage Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var paint = new SKPaint { Color = new SKColor(0xB5, 0x31, 0x2A), IsAntialias = true };
        surface.Canvas.DrawRoundRect(2, 2, Side - 4, Side - 4, 8, 8, paint);
        (paint.Color, paint.Style, paint.StrokeWidth) = (new SKColor(0xEA, 0xDF, 0xC6), SKPaintStyle.Stroke, 5);
        surface.Canvas.DrawRoundRect(8, 8, Side - 16, Side - 16, 5, 5, paint);
        surface.Canvas.DrawLine(20, 20, Side - 20, Side - 20, paint);
        surface.Canvas.DrawLine(Side - 20, 20, 20, Side - 20, paint);
        return surface.Snapshot();
    }
}
