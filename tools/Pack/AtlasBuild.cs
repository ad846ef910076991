using System.Numerics;
using Engine.Assets;
using SkiaSharp;

namespace Pack;

/// <summary>Lays painted pictures close together on pages and writes them as an atlas.</summary>
static class AtlasBuild
{
    // Small pages of what is seen together: nothing needs to be read, and to lie on the graphics card, because of a neighbour.
    // Just below powers of two, as software drivers compile anew for those.
    const int Largest = 2048, Width = 1022, Height = 510, Gap = 2, Back = 4;

    static readonly Lazy<Dictionary<string, int>> s_scenes = new(static () =>
    {
        var scenes = new Dictionary<string, int>();
        foreach (var (number, line) in File.ReadLines(House.At("content/art/seen.txt")).Index())
            foreach (var name in line.Split(' ').Skip(1)) scenes.TryAdd(name, number);
        return scenes;
    });

    /// <summary>The first scene in which a picture is seen: a number that others have, too, or the last one when nobody saw it.</summary>
    public static int Scene(string name) => s_scenes.Value.GetValueOrDefault(name, int.MaxValue);

    /// <summary>"ui_menu" of "ui_menu_mail".</summary>
    static string Family(string name) => string.Join('_', name.Split('_').Take(2));

    readonly record struct Place(int Page, int X, int Y);

    public static byte[] Pack(IReadOnlyList<Painted> pictures)
    {
        var sorted = pictures.OrderBy(p => Scene(p.Picture.Name)).ThenBy(p => Family(p.Picture.Name), StringComparer.Ordinal)
            .ThenByDescending(p => p.Image.Height).ThenByDescending(p => p.Image.Width)
            .ThenBy(p => p.Picture.Name, StringComparer.Ordinal).ToArray();
        var (places, sizes) = Lay(sorted);
        var pages = new byte[sizes.Count][];
        Parallel.For(0, sizes.Count, page => pages[page] = DrawPage(sorted, places, page, sizes[page]));
        var file = new MemoryStream();
        Atlas.Write(file, pages, sorted.Select((painted, i) => new AtlasSprite
        {
            Name = painted.Picture.Name, PageIndex = places[i].Page,
            Source = SKRectI.Create(places[i].X, places[i].Y, painted.Image.Width, painted.Image.Height),
            Scale = painted.Picture.Scale, Size = new Vector2(painted.Picture.Width, painted.Picture.Height),
            Border = painted.Picture.Border, Reach = painted.Reach,
        }));
        return file.ToArray();
    }

    /// <summary>Puts each picture where the skyline of its page is lowest.</summary>
    static (Place[], List<SKSizeI>) Lay(Painted[] pictures)
    {
        var places = new Place[pictures.Length];
        var sizes = new List<SKSizeI>();
        var lines = new List<int[]>();
        for (var i = 0; i < pictures.Length; i++)
        {
            var (width, height) = (pictures[i].Image.Width + Gap, pictures[i].Image.Height + Gap);
            if (width > Largest || height > Largest) throw new InvalidDataException($"{pictures[i].Picture.Name} is too large for an atlas");
            var page = Math.Max(0, lines.Count - Back);
            var spot = (X: 0, Y: int.MaxValue);
            for (; page < lines.Count; page++)
                if ((spot = Lowest(lines[page], width)).Y <= Height - height) break;
            if (page == lines.Count)
            {
                lines.Add(new int[Math.Max(Width, width)]);
                sizes.Add(default);
                spot = (0, 0);
            }
            lines[page].AsSpan(spot.X, width).Fill(spot.Y + height);
            sizes[page] = new SKSizeI(Math.Max(sizes[page].Width, spot.X + width), Math.Max(sizes[page].Height, spot.Y + height));
            places[i] = new Place(page, spot.X, spot.Y);
        }
        return (places, sizes);
    }

    static (int X, int Y) Lowest(int[] line, int width)
    {
        var best = (X: 0, Y: int.MaxValue);
        for (var x = 0; x + width <= line.Length;)
        {
            var top = 0;
            for (var i = x; i < x + width; i++) top = Math.Max(top, line[i]);
            if (top < best.Y) best = (x, top);
            var here = line[x]; // the next place worth trying begins where the skyline changes
            while (x < line.Length && line[x] == here) x++;
        }
        return best;
    }

    static byte[] DrawPage(Painted[] pictures, Place[] places, int page, SKSizeI size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Premul));
        for (var i = 0; i < pictures.Length; i++)
            if (places[i].Page == page) surface.Canvas.DrawImage(pictures[i].Image, places[i].X, places[i].Y, new SKSamplingOptions(SKFilterMode.Nearest));
        using var image = surface.Snapshot();
        return Compression.Quick(image);
    }
}
