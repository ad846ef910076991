using System.Numerics;
using Engine;
using SkiaSharp;

namespace Client;

/// <summary>
/// Draws a little of everything once, two pieces a frame, to be done before the login. A driver compiles each way of drawing when it is first
/// used, and on a new machine that takes so long that the first windows and battles would halt.
/// </summary>
sealed class Rehearsal
{
    const int Together = 2, Side = 90, Tile = 64; // drivers tell powers of two from other sizes

    readonly IEnumerator<Action<Canvas>> _acts = Acts().GetEnumerator();
    readonly RenderTexture _stage;
    readonly ImagePart _seen;

    public Rehearsal()
    {
        _stage = new(Side * 8, Side * 8, Play);
        _seen = new(_stage);
    }

    /// <summary>Plays the next acts in a picture and on the window, as drivers tell these apart, too. False when there is none left.</summary>
    public bool Next(Canvas window)
    {
        Camera.Prepare(window);
        for (var i = 0; i < Together; i++)
        {
            if (!_acts.MoveNext())
            {
                _stage.Dispose();
                return false;
            }
            _stage.Repaint();
            window.DrawSprite(_seen, SKRect.Create(Side, Side));
            Play(window);
        }
        return true;
    }

    void Play(Canvas canvas)
    {
        canvas.PushMatrix(Matrix3x2.CreateTranslation(Side, Side * 7));
        _acts.Current(canvas);
        canvas.Pop();
    }

    static IEnumerable<Action<Canvas>> Acts()
    {
        using var page = new LazyImage(Paint(Side, SKAlphaType.Premul)) { Shrinks = true };
        using var scene = new LazyImage(Paint(Side, SKAlphaType.Opaque));
        using var ground = new LazyImage(Paint(Tile, SKAlphaType.Opaque));
        using var shade = new LazyImage(Paint(Tile, SKAlphaType.Premul));
        (LazyImage, float)[] pictures =
            [(page, 1), (page, 1.5f), (page, 0.3f), (scene, 1), (scene, 1.5f), (ground, 1), (ground, 1.5f), (shade, 1), (shade, 1.5f)];
        foreach (var (image, size) in pictures)
            foreach (var tint in (SKColor[])[SKColors.White, SKColors.White.WithAlpha(99)])
                yield return canvas => canvas.DrawSprite(new(image), SKRect.Create(image.Width * size, image.Height * size), tint);
        yield return canvas => canvas.DrawSprite(new(page), SKRect.Create(Side, Side), new SpriteStyle { Grey = true, Tint = SKColors.Gray });
        yield return static canvas =>
        {
            canvas.PushClip(SKRect.Create(Side, Side), new(9, 9));
            canvas.DrawRect(SKRect.Create(Side, Side), SKColors.Gray);
            canvas.Pop();
        };
        var text = new TextLayout("三国", new());
        yield return canvas => canvas.DrawText(text, default, new(SKColors.White));
        yield return canvas => canvas.DrawText(text, default, new(SKColors.White) { Bottom = SKColors.Gray });
        (string, float)[] effects = [("zhugongshengji_saoguang", 0.5f), ("fuben_shengli", 0.25f), ("fuben_shengli", 0.35f), ("chengchigongxian", 0.35f)];
        foreach (var (effect, moment) in effects)
            yield return canvas => EffectArt.Current!.Draw(canvas, effect, moment, SKRect.Create(Side, Side), 0, 0);
        for (var sewn = false; !sewn;) yield return canvas => sewn = sewn || ModelArt.Current!.Draw(canvas.Skia, "position_08", Side * 6, 0.3f, 0);
    }

    static SKImage Paint(int side, SKAlphaType alpha)
    {
        using var surface = SKSurface.Create(new SKImageInfo(side, side, SKColorType.Rgba8888, alpha));
        return surface.Snapshot();
    }
}
