using System.IO.MemoryMappedFiles;
using System.Security.Cryptography;
using Engine;
using SkiaSharp;

namespace Pilot;

/// <summary>
/// Decoded pictures in a folder that many plays share: each maps them into its memory, while decoding them anew would take longer than
/// most scripts.
/// </summary>
static class Pixels
{
    const int Header = 16;

    public static void KeepIn(string folder)
    {
        Directory.CreateDirectory(folder);
        LazyImage.Decoder = bytes =>
        {
            var file = Path.Combine(folder, Convert.ToHexString(SHA256.HashData(bytes)));
            if (File.Exists(file)) return Map(file);
            var image = LazyImage.Decode(bytes);
            try { Write(image, file); }
            catch (IOException) { } // a full disk only costs time
            return image;
        };
    }

    static void Write(SKImage image, string file)
    {
        using var pixels = image.PeekPixels();
        var part = $"{file}.{Environment.ProcessId}";
        using (var writer = new BinaryWriter(File.Create(part)))
        {
            writer.Write(image.Width);
            writer.Write(image.Height);
            writer.Write((long)image.AlphaType);
            writer.Write(pixels.GetPixelSpan());
        }
        File.Move(part, file, overwrite: true); // whole or not at all, whoever else writes it
    }

    static SKImage Map(string file)
    {
        using var map = MemoryMappedFile.CreateFromFile(file, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
        var view = map.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
        var info = new SKImageInfo(view.ReadInt32(0), view.ReadInt32(4), SKColorType.Rgba8888, (SKAlphaType)view.ReadInt64(8));
        var address = view.SafeMemoryMappedViewHandle.DangerousGetHandle() + Header;
        using var data = SKData.Create(address, info.BytesSize, (_, _) => view.Dispose());
        return SKImage.FromPixels(info, data, info.RowBytes);
    }
}
