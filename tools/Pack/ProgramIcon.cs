using Art;
using SkiaSharp;

namespace Pack;

/// <summary>The icon that Windows shows for Client.exe: a file of pictures in the sizes of its desktop, its lists and its title bars.</summary>
static class ProgramIcon
{
    public static byte[] Make()
    {
        int[] sizes = [256, 48, 32, 16];
        var pictures = Array.ConvertAll(sizes, Paint);
        var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write([0, 0, 1, 0, (byte)sizes.Length, 0]);
        var place = 6 + 16 * sizes.Length;
        for (var i = 0; i < sizes.Length; i++)
        {
            var size = (byte)sizes[i]; // 256 is written as 0
            writer.Write([size, size, 0, 0, 1, 0, 32, 0]); // one plane of 32 bits
            writer.Write(pictures[i].Length);
            writer.Write(place);
            place += pictures[i].Length;
        }
        foreach (var picture in pictures) writer.Write(picture);
        return file.ToArray();
    }

    static byte[] Paint(int size)
    {
        using var image = Icons.OfGame(size);
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
