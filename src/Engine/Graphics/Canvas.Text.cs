using System.Numerics;
using SkiaSharp;

namespace Engine;

public sealed partial class Canvas
{
    readonly SKPaint _textPaint = new() { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };

    /// <summary>Draws a text with the top left corner of its room at a point.</summary>
    public void DrawText(TextLayout text, Vector2 at, in TextPaint paint)
    {
        if (_alpha == 0) return;
        if (text.Whole is { } whole)
        {
            var canvas = Skia;
            _textPaint.BlendMode = _additive ? SKBlendMode.Plus : SKBlendMode.SrcOver;
            if (paint.Shadow.Alpha > 0)
            {
                Pen(paint.Shadow, paint.OutlineWidth);
                canvas.DrawText(whole, at.X + paint.ShadowOffset.X, at.Y + paint.ShadowOffset.Y, _textPaint);
            }
            if (paint.OutlineWidth > 0 && paint.Outline.Alpha > 0)
            {
                Pen(paint.Outline, paint.OutlineWidth);
                canvas.DrawText(whole, at.X, at.Y, _textPaint);
            }
            _textPaint.Style = SKPaintStyle.Fill;
            foreach (var run in text.Runs)
            {
                if (run.Color is { } marked)
                {
                    var own = (SKColor)Legible.On(paint.Ground, Color.FromBytes(marked.Red, marked.Green, marked.Blue, marked.Alpha));
                    _textPaint.Color = Faded(own.WithAlpha((byte)(own.Alpha * paint.Color.Alpha / 255)));
                }
                else _textPaint.Color = Faded(paint.Color);
                if (run.Color == null && paint.Bottom is { } bottom) DrawShaded(text, run.Blob, at, paint.Color, bottom);
                else canvas.DrawText(run.Blob, at.X, at.Y, _textPaint);
            }
        }
        foreach (var (picture, place) in text.Pictures)
            DrawSprite(picture, SKRect.Create(at.X + place.Left, at.Y + place.Top, place.Width, place.Height), SKColors.White.WithAlpha(paint.Color.Alpha));
    }

    void DrawShaded(TextLayout text, SKTextBlob blob, Vector2 at, SKColor top, SKColor bottom)
    {
        PushMatrix(Matrix3x2.CreateTranslation(at));
        _textPaint.Color = Faded(SKColors.White);
        _textPaint.Shader = text.Shade(top, bottom);
        Skia.DrawText(blob, 0, 0, _textPaint);
        _textPaint.Shader = null;
        Pop();
    }

    void Pen(SKColor color, float outline)
    {
        _textPaint.Color = Faded(color);
        _textPaint.Style = outline > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        _textPaint.StrokeWidth = outline * 2;
    }
}
