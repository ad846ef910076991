using SkiaSharp;

namespace Engine;

/// <summary>
/// An image that may still be on its way: workers read and decode it, the first drawing after that hands it to the
/// graphics card. What cannot be read is reported once and shows a stand-in.
/// </summary>
public sealed class LazyImage : IDisposable
{
    readonly string _name;
    volatile SKImage? _image;
    SKImage? _uploaded;
    GraphicsDevice? _device;

    LazyImage(string name) => _name = name;

    /// <summary>Takes over an image that is there already.</summary>
    public LazyImage(SKImage image, string name = "") : this(name) => _image = image;

    /// <summary>Ends when the image is there or was given up; never fails.</summary>
    public Task Loading { get; private set; } = Task.CompletedTask;
    public bool Ready => _image != null;
    public bool Broken { get; private set; }

    /// <summary>Pixels; 0 until the image is there.</summary>
    public int Width => _image?.Width ?? 0;
    public int Height => _image?.Height ?? 0;

    public static LazyImage Load(string file) => Load(file, () => File.ReadAllBytes(file));

    /// <summary>The name stands in the error line when the bytes can't be had or are no image.</summary>
    public static LazyImage Load(string name, Func<byte[]> read)
    {
        var image = new LazyImage(name);
        image.Loading = Task.Run(() => image.Read(read));
        return image;
    }

    void Read(Func<byte[]> read)
    {
        try
        {
            using var lazy = SKImage.FromEncodedData(read()) ?? throw new InvalidDataException("not an image");
            _image = lazy.ToRasterImage(true) ?? throw new InvalidDataException("damaged image");
        }
        catch (Exception e)
        {
            Broken = true;
            _image = StandIn.Image;
            Log.Error($"picture {_name}: {e.Message}");
        }
    }

    internal SKImage? For(GraphicsDevice device)
    {
        if (_image == null || device.Context == null) return _image;
        if (_device == device) return _uploaded;
        _uploaded?.Dispose();
        (_device, _uploaded) = (device, _image.ToTextureImage(device.Context));
        return _uploaded;
    }

    public void Dispose()
    {
        _uploaded?.Dispose();
        if (!Broken) _image?.Dispose();
        (_uploaded, _image, _device) = (null, null, null);
    }

    public override string ToString() => _name;
}

/// <summary>What shows where a picture is missing: nobody takes it for a part of the game.</summary>
static class StandIn
{
    public static readonly SKImage Image = Paint();

    static SKImage Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64));
        surface.Canvas.Clear(new SKColor(142, 27, 27));
        using var line = new SKPaint { Color = new SKColor(255, 214, 102), StrokeWidth = 5, Style = SKPaintStyle.Stroke, IsAntialias = true };
        surface.Canvas.DrawRect(3, 3, 58, 58, line);
        surface.Canvas.DrawLine(3, 3, 61, 61, line);
        surface.Canvas.DrawLine(61, 3, 3, 61, line);
        return surface.Snapshot();
    }
}
