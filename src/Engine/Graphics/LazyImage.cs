using Engine.Assets;
using SkiaSharp;

namespace Engine;

/// <summary>
/// An image that comes when it is wanted: workers read and decode it, the first drawing after that hands it to the
/// graphics card. What cannot be read is reported once and shows a stand-in.
/// </summary>
public sealed class LazyImage : IDisposable
{
    readonly string _name;
    readonly Func<byte[]>? _read;
    readonly Lock _gate = new();
    volatile SKImage? _pixels;
    Task _loading = Task.CompletedTask;
    SKImage? _uploaded;
    GraphicsDevice? _device;
    bool _disposed;

    /// <summary>An image that loads once it is drawn. The name stands in the error line when the bytes can't be had or are no image.</summary>
    public LazyImage(string name, Func<byte[]> read) => (_name, _read) = (name, read);

    /// <summary>Takes over an image that is there already.</summary>
    public LazyImage(SKImage image, string name = "")
    {
        (_name, _pixels) = (name, image);
        Measure(image);
    }

    public static LazyImage Load(string file) => Load(file, () => File.ReadAllBytes(file));

    /// <summary>An image that starts to load at once.</summary>
    public static LazyImage Load(string name, Func<byte[]> read)
    {
        var image = new LazyImage(name, read);
        image.Load();
        return image;
    }

    /// <summary>Pixels; 0 until the image has been there once.</summary>
    public int Width { get; private set; }
    public int Height { get; private set; }

    public bool Ready => _pixels != null || _uploaded != null;
    public bool Broken { get; private set; }

    /// <summary>Bytes that the image takes now.</summary>
    public long Memory => Ready && !Broken ? 4L * Width * Height : 0;

    /// <summary>Loads the image if it isn't there. The task never fails.</summary>
    public Task Load()
    {
        lock (_gate)
        {
            if (Ready || _read == null || !_loading.IsCompleted) return _loading;
            return _loading = Task.Run(Read);
        }
    }

    /// <summary>Waits for the pixels.</summary>
    public SKImage Pixels()
    {
        while (true)
        {
            if (_pixels is { } pixels) return pixels;
            ObjectDisposedException.ThrowIf(_disposed, this);
            if (_uploaded != null) Release(); // only the graphics card has them now
            Load().Wait();
        }
    }

    void Read()
    {
        try
        {
            Accept(Decode(_read!()));
        }
        catch (Exception e)
        {
            if (!Broken) Log.Error($"picture {_name}: {e.Message}");
            Broken = true;
            Accept(StandIn.Seal);
        }
    }

    void Accept(SKImage image)
    {
        Measure(image);
        _pixels = image;
    }

    void Measure(SKImage image) => (Width, Height) = (image.Width, image.Height);

    static SKImage Decode(byte[] bytes)
    {
        using var data = SKData.CreateCopy(bytes);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("it is no picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
        using var pixels = SKData.Create(info.BytesSize64);
        var result = codec.GetPixels(info, pixels.Data);
        if (result != SKCodecResult.Success) throw new InvalidDataException($"it can't be decoded ({result})");
        return SKImage.FromPixels(info, pixels, info.RowBytes);
    }

    /// <summary>The image as the device draws it; nothing while it is on its way.</summary>
    internal SKImage? For(GraphicsDevice device)
    {
        if (_uploaded != null && _device == device) return _uploaded;
        if (_uploaded != null) Release();
        if (_pixels is not { } pixels)
        {
            if (!_disposed) Load();
            return null;
        }
        if (device.Context == null) return pixels;
        (_device, _uploaded) = (device, pixels.ToTextureImage(device.Context));
        if (_read == null || Broken) return _uploaded;
        _pixels = null; // one copy is enough: the file still has it
        pixels.Dispose();
        return _uploaded;
    }

    /// <summary>Lets the memory go. The image comes back when it is drawn again, unless it was only ever in memory.</summary>
    public void Release()
    {
        _uploaded?.Dispose();
        _uploaded = null;
        if (_read == null || Broken) return;
        _pixels?.Dispose();
        _pixels = null;
    }

    public void Dispose()
    {
        _disposed = true;
        Release();
        if (!Broken) _pixels?.Dispose();
        _pixels = null;
    }

    public override string ToString() => _name;
}
