using System.Globalization;
using System.Text;
using Art;
using Engine;
using Engine.Assets;
using SkiaSharp;

namespace Pack;

/// <summary>Shows authors what the picture tables offer: sheets with every picture and its name, and the guide to the kit.</summary>
static class Catalogue
{
    const int Width = 1600, Space = 14, Caption = 18;

    /// <summary>Draws all sprites of an atlas as the game does, with their names; a large atlas takes several sheets.</summary>
    public static void Paint(Atlas atlas, string folder)
    {
        var sheet = 0;
        var waiting = new Queue<AtlasSprite>(atlas.Sprites.OrderBy(s => s.Name, StringComparer.Ordinal));
        while (waiting.Count > 0)
        {
            var places = new List<(AtlasSprite Sprite, SKRect Area)>();
            var (x, y, row) = (Space, Space, 0);
            while (waiting.TryPeek(out var sprite))
            {
                var shrink = Math.Min(1, 400 / Math.Max(sprite.Size.X, sprite.Size.Y));
                var (w, h) = ((int)(sprite.Size.X * shrink), (int)(sprite.Size.Y * shrink));
                var cell = Math.Max(w, Math.Min(150, sprite.Name.Length * 7 + 4));
                if (x + cell + Space > Width) (x, y, row) = (Space, y + row + Space, 0);
                if (y + h + Caption > 1560 && places.Count > 0) break;
                places.Add((waiting.Dequeue(), SKRect.Create(x, y, w, h)));
                (x, row) = (x + cell + Space, Math.Max(row, h + Caption));
            }
            Ink.Save(Path.Combine(folder, $"{atlas.Name}{(sheet++ == 0 ? "" : $"-{sheet}")}.png"), Width, y + row + Space, SKColor.Parse("#6B6A5C"), canvas =>
            {
                foreach (var (sprite, area) in places) Draw(canvas, sprite, area);
            });
        }
    }

    static void Draw(SKCanvas canvas, AtlasSprite sprite, SKRect area)
    {
        var smooth = new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest);
        var pixels = sprite.Image.Pixels();
        if (!sprite.Sliced) canvas.DrawImage(pixels, sprite.Source, sprite.Cover(area), smooth);
        else
        {
            Span<float> fromX = stackalloc float[4], fromY = stackalloc float[4], toX = stackalloc float[4], toY = stackalloc float[4];
            sprite.Slice(area, fromX, fromY, toX, toY);
            for (var i = 0; i < 9; i++)
            {
                var (x, y) = (i % 3, i / 3);
                var from = new SKRect(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]);
                if (!from.IsEmpty) canvas.DrawImage(pixels, from, new SKRect(toX[x], toY[y], toX[x + 1], toY[y + 1]), smooth);
            }
        }
        var text = new SKRect(area.Left, area.Bottom + 2, area.Left + Math.Max(area.Width, 150), area.Bottom + Caption);
        KitTools.Label(canvas, sprite.Name, text, 12, SKColors.White, SKTextAlign.Left);
    }

    /// <summary>Writes what some picture tables offer to the end of a guide: every family with its size, border and use.</summary>
    public static void Guide(string file, params ReadOnlySpan<string> tables)
    {
        const string head = "| sprite | size | border (left, top, right, bottom) | use |";
        var old = File.ReadAllText(file);
        var text = new StringBuilder(old[..old.IndexOf(head, StringComparison.Ordinal)]);
        text.AppendLine(head).AppendLine("|---|---|---|---|");
        foreach (var table in tables)
        {
            var pictures = PictureTable.Read(House.At($"content/art/{table}.csv")).Pictures;
            foreach (var row in pictures.GroupBy(p => p.Row)) text.AppendLine(Line(row.First(), row.Select(p => $"`{p.Name}`")));
        }
        File.WriteAllText(file, text.ToString());
    }

    /// <summary>Appends where the buildings of the city stand.</summary>
    public static void CityGuide(string file)
    {
        var places = from lot in City.Lots
                     let at = City.View.At(lot.X, lot.Y)
                     select $"{lot.Id} ({at.X:0}, {City.Height - at.Y:0})";
        File.AppendAllText(file, $"""

            The middles of the building lots on the city ground (4096 x 2640, from its lower left corner), by the id of the building: {string.Join(", ", places)}. A building's sprite has the middle of its lot 84 above its lower edge.

            """);
    }

    static string Line(Picture first, IEnumerable<string> names)
    {
        static string Number(float n) => n.ToString(CultureInfo.InvariantCulture);
        var b = first.Border;
        var border = b == Edges.None ? "whole"
            : b.Down == 0 ? $"ends {Number(b.Left)}"
            : b.Across == 0 ? $"ends {Number(b.Top)}, upright"
            : $"{Number(b.Left)}, {Number(b.Top)}, {Number(b.Right)}, {Number(b.Bottom)}";
        var all = names.ToArray();
        if (all.Length > 20 && first.Name.Contains('/')) all = [all[0], "...", all[^1]]; // as many as there are generals, who are listed with their heads
        return $"| {string.Join(", ", all)} | {Number(first.Width)} x {Number(first.Height)} | {border} | {first.Use} |";
    }
}
