using System.Globalization;
using System.Text.Json;
using Art;
using SkiaSharp;

namespace Pack;

/// <summary>The battlefields of the table "battlefield": ground and small picture over the grid of content/maps/fields, walls in three stages.</summary>
static class Fields
{
    const float SmallWidth = 500, Unit = 720 / 13f, Sin = 0.70710677f;

    /// <summary>A row of the table: the size of the field, and where its wall lies on the map.</summary>
    sealed record Field(string Name, float Width, float Height, string Wall, SKRect WallArea);

    static readonly Lazy<Field[]> All = new(() => [.. File.ReadLines(House.At("content/tables/battlefield.csv")).Skip(3)
        .Select(PictureTable.Split).Where(row => row.Length > 8).Select(Read)]);

    static Field Read(string[] row)
    {
        var (width, height) = (Number(row[3]), Number(row[4]));
        if (row[6] == "") return new(row[1], width, height, "", SKRect.Empty);
        var (place, scale) = (row[7].Split('_').Select(Number).ToArray(), row[8].Split('_').Select(Number).ToArray());
        var (x, y, wide, high) = (place[0] * Unit, -place[2] * Unit * Sin, scale[0] * 10 * Unit, scale[2] * 10 * Unit * Sin);
        return new(row[1], width, height, row[6][..^1], SKRect.Create(x - wide / 2, y - high / 2, wide, high));
    }

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    static FieldGrid ReadGrid(Field field)
    {
        using var json = JsonDocument.Parse(File.ReadAllBytes(House.At($"content/maps/fields/{field.Name}.json")));
        float Get(string name) => Number(json.RootElement.GetProperty(name).ToString());
        return new FieldGrid(field.Width, field.Height, Get("cellWidth"), Get("cellHeight"), (int)Get("cellWidthCount"), (int)Get("cellHeightCount"),
            json.RootElement.GetProperty("cellArray").GetString()!.Replace('9', '2')); // deep water looks like any other
    }

    public static IEnumerable<(string Path, string Key, Func<byte[]> Make)> Pictures()
    {
        var code = House.Hash("src/Art/Tools", "src/Art/Places", "src/Art/People");
        var looks = File.ReadLines(House.At("content/art/fields.csv")).Skip(1).Select(line => line.Split(',')).ToDictionary(row => row[0]);
        foreach (var field in All.Value)
        {
            var (name, ground, extras) = (field.Name, FieldGround.Grass, "");
            if (looks.TryGetValue(field.Name, out var look)) (ground, extras) = (Enum.Parse<FieldGround>(look[1], true), look[2]);
            var grid = ReadGrid(field);
            var key = Cache.Key("2", code, $"{grid} {ground} {extras}");
            void Ground(SKCanvas canvas) => new FieldPicture(grid, ground, extras.Split(' ')).Paint(canvas);
            yield return ($"ab/map/ground/{name}.webp", Cache.Key(key, "ground"), () => Paint(field.Width, field.Height, 1, Ground));
            yield return ($"ab/map/small/{name}.webp", Cache.Key(key, "small", $"{field}"),
                () => Paint(field.Width, field.Height, SmallWidth / field.Width, canvas =>
                {
                    Ground(canvas);
                    if (field.Wall == "") return;
                    canvas.Translate(field.WallArea.Left, field.WallArea.Top);
                    Wall(canvas, field, grid, '5', 1, 0);
                }));
        }
        foreach (var wall in All.Value.Where(field => field.Wall != "").DistinctBy(field => field.Wall))
            foreach (var picture in WallPictures(wall, ReadGrid(wall), '5', code)) yield return picture;
        // The attackers' own wall in a country war has a fixed place and size in the game.
        var war = All.Value.First(field => field.Name == "guozhan") with
        {
            Wall = "cq_left_0", WallArea = SKRect.Create(1060.6f - 1063.4f, 1620 - 538.5f, 2126.8f, 1077),
        };
        foreach (var picture in WallPictures(war, ReadGrid(war), '7', code)) yield return picture;
        yield return ("ab/map/wall/column.webp", Cache.Key(code, "column"), () => Paint(120, 300, 2, canvas =>
            Battleground.PaintColumn(canvas, Battleground.ViewAt(new SKPoint(60, 262), 40), 5.4f, shadow: false)));
    }

    /// <summary>Two digits end the name: the camp that holds the wall, whose banners hang there, and how much it has suffered.</summary>
    static IEnumerable<(string Path, string Key, Func<byte[]> Make)> WallPictures(Field field, FieldGrid grid, char foot, string code) =>
        from camp in Enumerable.Range(0, field.Name == "leitai" ? 1 : 4) // each camp storms the arena's for itself
        from stage in Enumerable.Range(1, 3)
        select ($"ab/map/wall/{field.Wall[..^1]}{camp}{stage}.webp", Cache.Key("2", code, $"{field} {grid} {foot}{stage}" + (camp == 0 ? "" : $" {camp}")),
            (Func<byte[]>)(() => Paint(field.WallArea.Width, field.WallArea.Height, 1, canvas => Wall(canvas, field, grid, foot, stage, camp))));

    /// <summary>The foot of a wall follows the cells before it.</summary>
    static void Wall(SKCanvas canvas, Field field, FieldGrid grid, char foot, int stage, int camp)
    {
        var cells = grid.All(foot).Select(cell => cell.At - new SKPoint(field.WallArea.Left, field.WallArea.Top)).OrderBy(at => at.X).ToArray();
        if (cells.Length == 0) return;
        var rows = foot == '5' ? 0.8f : -2.4f; // the attackers' wall is seen from behind: its own cells lie nearer to the viewer than its foot
        var back = new SKPoint(grid.CellWide * rows, -grid.CellHigh * rows);
        FieldPicture.PaintWall(canvas, cells[0] + back, cells[^1] + back, stage, camp);
    }

    static byte[] Paint(float width, float height, float scale, Action<SKCanvas> paint)
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)(width * scale), (int)(height * scale), SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(scale);
        paint(surface.Canvas);
        using var image = surface.Snapshot();
        return Compression.Smallest(image);
    }
}
