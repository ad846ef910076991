using Engine.Assets;
using SkiaSharp;

namespace Engine;

/// <summary>
/// An image that comes when it is wanted: workers read and decode it, the first drawing after that hands it to the
/// graphics card. What cannot be read is reported once and shows a stand-in.
/// </summary>
public class LazyImage : IDisposable
{
    readonly string _name;
    readonly Func<SKImage>? _read;
    readonly Lock _gate = new();
    volatile SKImage? _pixels;
    Task _loading = Task.CompletedTask;
    SKImage? _shown;
    SKShader? _shader, _smallShader, _evenShader;
    GraphicsDevice? _device;
    int _round;
    bool _disposed;

    /// <summary>An image that loads once it is drawn. The name stands in the error line when the bytes can't be had or are no image.</summary>
    public LazyImage(string name, Func<byte[]> read) : this(name, () => Decoder(read())) { }

    /// <summary>An image that a worker paints once it is drawn.</summary>
    public LazyImage(string name, Func<SKImage> paint) => (_name, _read) = (name, paint);

    /// <summary>Takes over an image that is there already.</summary>
    public LazyImage(SKImage image, string name = "")
    {
        (_name, _pixels) = (name, image);
        Measure(image);
    }

    private protected LazyImage(int width, int height) => (_name, Width, Height) = ("", width, height);

    /// <summary>Makes an image of a file's bytes.</summary>
    public static Func<byte[], SKImage> Decoder { get; set; } = Decode;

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

    /// <summary>
    /// Some of it is drawn much smaller than it is, so that the card gets copies of lower resolution at once and needn't make them itself.
    /// </summary>
    public bool Shrinks { get; set; }

    public bool Ready => _pixels != null || _shown != null;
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
            if (_shown != null) Release(); // only the graphics card has them now
            Load().Wait();
        }
    }

    void Read()
    {
        try
        {
            Accept(_read!());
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

    public static unsafe SKImage Decode(byte[] bytes)
    {
        fixed (byte* at = bytes) return Decode(at, bytes.Length);
    }

    static unsafe SKImage Decode(byte* bytes, int length)
    {
        using var data = SKData.Create((nint)bytes, length);
        using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("it is no picture");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
        using var pixels = SKData.Create(info.BytesSize64);
        var result = codec.GetPixels(info, pixels.Data);
        if (result != SKCodecResult.Success) throw new InvalidDataException($"it can't be decoded ({result})");
        return SKImage.FromPixels(info, pixels, info.RowBytes);
    }

    /// <summary>The image as the device has it; nothing while it is on its way.</summary>
    internal SKImage? On(GraphicsDevice device)
    {
        if (_device != device) Replace(null);
        (_device, _round) = (device, device.Round);
        return Current(device);
    }

    /// <summary>
    /// The image as the device draws it; nothing while it is on its way. Drawn much smaller than it is, it needs copies of
    /// lower resolution, or it would sparkle; drawn <paramref name="even"/>, each of its pixels falls on one of the canvas.
    /// </summary>
    internal SKShader? For(GraphicsDevice device, bool small = false, bool even = false)
    {
        small &= KeepsCopies;
        Shrinks |= small;
        if (On(device) is not { } image) return null;
        if (even) return _evenShader ??= image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Nearest));
        if (!small) return _shader ??= image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(Filter));
        if (_smallShader != null) return _smallShader;
        if (device.Context != null)
        {
            var whole = image.ToTextureImage(device.Context, mipmapped: true, budgeted: false);
            if (whole != image) Replace(whole);
            image = whole;
        }
        return _smallShader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
    }

    /// <summary>It is on show, though it needn't be drawn anew.</summary>
    internal void Keep()
    {
        if (_device != null) _round = _device.Round;
    }

    /// <summary>Lets the graphics card's copy go when nobody has seen it for some rounds. True when it is gone.</summary>
    internal bool LetGo(int since)
    {
        if (_shown != null && _round < since) Release();
        return _shown == null;
    }

    private protected SKImage? Shown => _shown;
    private protected virtual SKFilterMode Filter => SKFilterMode.Linear;

    /// <summary>Whether it lasts long enough for copies of lower resolution to pay.</summary>
    private protected virtual bool KeepsCopies => true;

    /// <summary>Nothing shines through any of its pixels.</summary>
    internal bool Opaque => _shown?.AlphaType == SKAlphaType.Opaque;

    /// <summary>Whether something in it is still on its way.</summary>
    internal virtual bool Incomplete => false;

    private protected virtual SKImage? Current(GraphicsDevice device)
    {
        if (_shown != null) return _shown;
        if (_pixels is not { } pixels)
        {
            if (!_disposed) Load();
            return null;
        }
        if (device.Context == null) return pixels;
        if (_read != null && !device.Takes(Memory)) return null;
        Replace(pixels.ToTextureImage(device.Context, mipmapped: Shrinks, budgeted: false));
        if (_read == null || Broken) return _shown;
        device.Hold(this);
        if (GraphicsDevice.MemoryUsed) return _shown;
        _pixels = null; // one copy is enough: the file still has it
        pixels.Dispose();
        return _shown;
    }

    /// <summary>Puts another picture in the place of what the graphics card has.</summary>
    private protected void Replace(SKImage? image)
    {
        _shader?.Dispose();
        _smallShader?.Dispose();
        _evenShader?.Dispose();
        _shown?.Dispose();
        (_shader, _smallShader, _evenShader, _shown) = (null, null, null, image);
        if (image != null) Measure(image);
    }

    /// <summary>Lets the memory go. The image comes back when it is drawn again, unless it was only ever in memory.</summary>
    public virtual void Release()
    {
        Replace(null);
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
