using SkiaSharp;

namespace Pack;

/// <summary>How finished pictures are stored.</summary>
static class Compression
{
    /// <summary>Keeps every pixel and is read in half the time, at a quarter more room: the pages of atlases, which screens wait for.</summary>
    public static byte[] Quick(SKImage image)
    {
        using var pixels = image.PeekPixels();
        using var data = pixels.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub | SKPngEncoderFilterFlags.Up, 8))
            ?? throw new InvalidDataException("the picture can't be encoded");
        return data.ToArray();
    }

    /// <summary>Keeps every pixel: whatever is partly transparent.</summary>
    public static byte[] Exact(SKImage image) => Encode(image, new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossless, 50));

    /// <summary>For painted grounds, which are opaque and large.</summary>
    public static byte[] Opaque(SKImage image) => Encode(image, new SKWebpEncoderOptions(SKWebpEncoderCompression.Lossy, 92));

    /// <summary>The one that fits.</summary>
    public static byte[] Smallest(SKImage image)
    {
        using var pixels = image.PeekPixels();
        return pixels.GetPixelSpan<uint>().ContainsAnyInRange(0u, 0xFEFFFFFF) ? Exact(image) : Opaque(image);
    }

    static byte[] Encode(SKImage image, SKWebpEncoderOptions options)
    {
        using var pixels = image.PeekPixels();
        using var data = pixels.Encode(options) ?? throw new InvalidDataException("the picture can't be encoded");
        return data.ToArray();
    }
}
