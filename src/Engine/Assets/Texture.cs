using SkiaSharp;

namespace Engine.Assets;

/// <summary>Decodes single pictures: backgrounds, portraits, map tiles, the pages of an atlas.</summary>
public static class Texture
{
    /// <summary>The picture ready for drawing, or null with one error line when it is missing or broken.</summary>
    public static SKImage? Decode(Blob file)
    {
        try
        {
            var bytes = file.Read();
            using var data = SKData.CreateCopy(bytes);
            using var codec = SKCodec.Create(data) ?? throw new InvalidDataException("it is no picture");
            var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
            var pixels = SKData.Create(info.BytesSize64);
            var result = codec.GetPixels(info, pixels.Data);
            if (result != SKCodecResult.Success) throw new InvalidDataException($"it can't be decoded ({result})");
            var image = SKImage.FromPixels(info, pixels, info.RowBytes);
            pixels.Dispose(); // the image holds on to it
            return image;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"picture in {file.File}: {e.Message}");
            return null;
        }
    }
}
