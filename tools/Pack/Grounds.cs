using System.Globalization;
using Art;
using SkiaSharp;

namespace Pack;

/// <summary>The large grounds in the tiles that the game loads: the world map and the city.</summary>
static class Grounds
{
    public const int Tile = 512, WorldColumns = 9, WorldRows = 7, CityColumns = 8, CityRows = 6;

    /// <summary>The towns of content/maps/towns.csv, whose places count from the lower left corner, and the ways between them.</summary>
    static WorldMap ReadWorld()
    {
        var rows = File.ReadLines(House.At("content/maps/towns.csv")).Skip(1).Select(line => line.Split(',')).Where(row => row.Length == 7).ToArray();
        float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
        var towns = rows.Select(row => new Town(Number(row[4]), WorldMap.Height - Number(row[5]), int.Parse(row[3]), int.Parse(row[2]), row[1])).ToArray();
        var ids = rows.Select((row, i) => (row[0], i)).ToDictionary();
        var ways = from row in rows from other in row[6].Split(' ') let pair = (From: ids[row[0]], To: ids[other]) where pair.From < pair.To select pair;
        return new WorldMap(towns, [.. ways]);
    }

    static readonly Lazy<WorldMap> World = new(ReadWorld);

    /// <summary>Every file with a key for what it is made from, and how to make it.</summary>
    public static IEnumerable<(string Path, string Key, Func<byte[]> Make)> All()
    {
        var code = House.Hash("src/Art/Tools", "src/Art/Places");
        var world = Cache.Key("1", code, File.ReadAllText(House.At("content/maps/towns.csv")));
        for (var i = 0; i < WorldColumns * WorldRows; i++)
        {
            var corner = new SKPoint(i % WorldColumns * Tile, i / WorldColumns * Tile);
            yield return ($"ab/texture/bg/world/world{i}.webp", Cache.Key(world, $"{i}"), () => PaintTile(corner, 1, World.Value.PaintLand));
        }
        for (var i = 0; i < CityColumns * CityRows; i++)
        {
            var corner = new SKPoint(i % CityColumns * Tile, i / CityColumns * Tile);
            yield return ($"ab/texture/bg/build/build{i}.webp", Cache.Key("city", code, $"{i}"), () => PaintTile(corner, 1, City.PaintGround));
        }
    }

    static byte[] PaintTile(SKPoint corner, float scale, Action<SKCanvas, SKRect> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Tile, Tile, SKColorType.Rgba8888, SKAlphaType.Opaque));
        surface.Canvas.Clear(Palette.LacquerDeep);
        surface.Canvas.Scale(scale);
        surface.Canvas.Translate(-corner.X, -corner.Y);
        paint(surface.Canvas, SKRect.Create(corner.X, corner.Y, Tile / scale, Tile / scale));
        using var image = surface.Snapshot();
        return Compression.Opaque(image);
    }
}
