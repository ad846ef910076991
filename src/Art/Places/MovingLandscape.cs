using SkiaSharp;

namespace Art;

/// <summary>
/// The same panorama for a picture that pans all the time: every layer is painted once, strip by strip before it comes into view and
/// beside the thread that draws, and a frame only lays the strips over each other.
/// </summary>
public sealed class MovingLandscape : IDisposable
{
    /// <summary>The rows of a strip on which there is something, and how far below the upper edge they begin.</summary>
    sealed record Rows(SKImage Image, int Top);

    static readonly SKSamplingOptions Exact = new(SKFilterMode.Nearest);

    readonly int width, height;
    readonly LandscapeHour hour;
    readonly Dictionary<(int Layer, int Strip), Task<Rows>> strips = [];
    readonly Task<Rows> frame;

    public MovingLandscape(int width, int height, DayTime time)
    {
        (this.width, this.height, hour) = (width, height, LandscapeHour.At(time));
        frame = Task.Run(() => Draw(width, canvas => Landscape.Vignette(canvas, SKRect.Create(width, height))));
    }

    public void Dispose()
    {
        foreach (var strip in strips.Values) Drop(strip);
        Drop(frame);
        strips.Clear();
    }

    static void Drop(Task<Rows> strip) => strip.ContinueWith(static done => done.Result.Image.Dispose(), TaskContinuationOptions.OnlyOnRanToCompletion);

    /// <summary>Has what is seen from there painted, and what comes next. True once all that is seen is there.</summary>
    public bool Prepare(float pan)
    {
        var ready = frame.IsCompleted;
        for (var layer = 0; layer < Landscape.Layers.Length; layer++)
        {
            var (offset, wide) = Place(layer, pan);
            var (first, last) = ((int)MathF.Floor(offset / (float)wide), (int)MathF.Floor((offset + width - 1) / (float)wide));
            for (var strip = first; strip <= last; strip++) ready &= Strip(layer, strip, wide).IsCompleted;
            if (Landscape.Layers[layer].Speed > 0) Strip(layer, last + 1, wide);
            Forget(layer, first - 1, last + 1);
        }
        return ready;
    }

    /// <summary>Paints one frame at the origin; pan is in picture heights.</summary>
    public void Paint(SKCanvas canvas, float pan)
    {
        Prepare(pan);
        for (var layer = 0; layer < Landscape.Layers.Length; layer++)
        {
            var (offset, wide) = Place(layer, pan);
            for (var strip = (int)MathF.Floor(offset / (float)wide); strip * wide < offset + width; strip++)
                Lay(canvas, Strip(layer, strip, wide).Result, strip * wide - offset);
        }
        Lay(canvas, frame.Result, 0);
    }

    static void Lay(SKCanvas canvas, Rows rows, int x) => canvas.DrawImage(rows.Image, x, rows.Top, Exact);

    /// <summary>How far a layer has moved, and how wide its strips are.</summary>
    (int Offset, int Wide) Place(int layer, float pan) =>
        Landscape.Layers[layer].Speed == 0 ? (0, width) : ((int)MathF.Round(pan * Landscape.Layers[layer].Speed * height), height);

    Task<Rows> Strip(int layer, int strip, int wide)
    {
        if (strips.TryGetValue((layer, strip), out var painted)) return painted;
        return strips[(layer, strip)] = Task.Run(() => Draw(wide, canvas =>
        {
            var area = SKRect.Create(strip * wide, 0, wide, height);
            canvas.Translate(-area.Left, 0);
            canvas.Save();
            canvas.Scale(height);
            Landscape.Layers[layer].Paint(canvas, hour, area.Left / height, area.Right / height);
            canvas.Restore();
            PlaceBrush.Grain(canvas, area, Landscape.Weave(height), SKBlendMode.SrcATop, Landscape.GrainStrength);
        }));
    }

    Rows Draw(int wide, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(wide, height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        paint(surface.Canvas);
        using var whole = surface.Snapshot();
        using var pixels = whole.PeekPixels();
        var seen = pixels.GetPixelSpan<uint>();
        var (top, bottom) = (seen.IndexOfAnyExcept(0u) / wide, seen.LastIndexOfAnyExcept(0u) / wide + 1);
        return new(whole.Subset(new SKRectI(0, top, wide, bottom)), top);
    }

    /// <summary>Drops the strips that have moved out of sight.</summary>
    void Forget(int layer, int first, int last)
    {
        foreach (var key in strips.Keys.Where(key => key.Layer == layer && (key.Strip < first || key.Strip > last)).ToArray())
        {
            Drop(strips[key]);
            strips.Remove(key);
        }
    }
}
