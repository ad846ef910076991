using SkiaSharp;

namespace Art;

/// <summary>
/// The same panorama for a picture that pans all the time: every layer is painted once, strip by strip as it comes into view,
/// and a frame only lays the strips over each other.
/// </summary>
public sealed class MovingLandscape : IDisposable
{
    static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);

    readonly int width, height;
    readonly LandscapeHour hour;
    readonly Dictionary<(int Layer, int Strip), SKImage> strips = [];
    readonly SKImage frame;

    public MovingLandscape(int width, int height, DayTime time)
    {
        (this.width, this.height, hour) = (width, height, LandscapeHour.At(time));
        frame = Draw(width, canvas => Landscape.Vignette(canvas, SKRect.Create(width, height)));
    }

    public void Dispose()
    {
        foreach (var strip in strips.Values) strip.Dispose();
        frame.Dispose();
    }

    /// <summary>Paints one frame at the origin; pan is in picture heights.</summary>
    public void Paint(SKCanvas canvas, float pan)
    {
        for (var layer = 0; layer < Landscape.Layers.Length; layer++)
        {
            var still = Landscape.Layers[layer].Speed == 0;
            var (offset, wide) = still ? (0, width) : ((int)MathF.Round(pan * Landscape.Layers[layer].Speed * height), height);
            for (var strip = (int)MathF.Floor(offset / (float)wide); strip * wide < offset + width; strip++)
                canvas.DrawImage(Strip(layer, strip, wide), strip * wide - offset, 0, Exact);
            Forget(layer, (int)MathF.Floor(offset / (float)wide) - 1, (offset + width) / wide + 1);
        }
        canvas.DrawImage(frame, 0, 0, Exact);
    }

    SKImage Strip(int layer, int strip, int wide)
    {
        if (strips.TryGetValue((layer, strip), out var image)) return image;
        var area = SKRect.Create(strip * wide, 0, wide, height);
        return strips[(layer, strip)] = Draw(wide, canvas =>
        {
            canvas.Translate(-area.Left, 0);
            canvas.Save();
            canvas.Scale(height);
            Landscape.Layers[layer].Paint(canvas, hour, area.Left / height, area.Right / height);
            canvas.Restore();
            PlaceBrush.Grain(canvas, area, Landscape.Weave(height), SKBlendMode.SrcATop, Landscape.GrainStrength);
        });
    }

    SKImage Draw(int wide, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(wide, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        paint(surface.Canvas);
        return surface.Snapshot();
    }

    /// <summary>Drops the strips that have moved out of sight.</summary>
    void Forget(int layer, int first, int last)
    {
        foreach (var key in strips.Keys.Where(key => key.Layer == layer && (key.Strip < first || key.Strip > last)).ToArray())
        {
            strips[key].Dispose();
            strips.Remove(key);
        }
    }
}
