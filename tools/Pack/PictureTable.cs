using System.Globalization;
using System.Text.RegularExpressions;
using Art;
using Engine;
using SkiaSharp;

namespace Pack;

/// <summary>One picture to paint, as a row of a picture table asks for it.</summary>
sealed record Picture(string Name, string Painter, string Words, float Width, float Height, float Scale, Edges Border, string Use, int Row)
{
    public Painter Work => Painters.Find(Painter)!;
}

/// <summary>
/// A table of content/art: which painter paints which name with which words. A name may stand for a family:
/// "ui_item_{0-6}" or "ui_close{=normal|_hover=hover}"; $1, $2... in the words are what the braces chose, or what
/// follows their "=".
/// </summary>
sealed class PictureTable
{
    /// <summary>Pictures are painted at twice the design size unless their size ends with "@" and another scale.</summary>
    const float Fine = 2;

    public required string File { get; init; }
    public List<Picture> Pictures { get; } = [];
    public List<string> Faults { get; } = [];

    public static PictureTable Read(string file)
    {
        var table = new PictureTable { File = file };
        var rows = System.IO.File.ReadLines(file).Select(Split).ToArray();
        string[] head = ["name", "painter", "arguments", "size", "border", "use"];
        if (rows.Length == 0 || !rows[0].SequenceEqual(head)) throw new InvalidDataException($"{file}: the first line must be {string.Join(',', head)}");
        for (var i = 1; i < rows.Length; i++)
        {
            if (rows[i] is [""] || rows[i][0].StartsWith('#')) continue;
            try { table.Add(rows[i], i + 1); }
            catch (Exception e) when (e is FormatException or InvalidDataException) { table.Faults.Add($"{file}:{i + 1}: {e.Message}"); }
        }
        return table;
    }

    /// <summary>The tables of all atlases, by name.</summary>
    public static PictureTable[] Atlases() => [.. Directory.EnumerateFiles(House.At("content/art/atlas"), "*.csv").Order(StringComparer.Ordinal).Select(Read)];
    public static PictureTable Textures() => Read(House.At("content/art/textures.csv"));

    /// <summary>A carved seal for each sprite that somebody asks for and nobody paints yet.</summary>
    public static PictureTable Seals(IEnumerable<Question> missing)
    {
        var table = new PictureTable { File = "ui_Seals" };
        var names = from question in missing
                    where question.Kind is Wanted.Sprite or Wanted.Portrait
                    select question.Kind == Wanted.Portrait ? "touxiang_" + question.Name : question.Name;
        foreach (var name in names.Distinct().Order(StringComparer.Ordinal))
            table.Pictures.Add(new Picture(name, "icon", name, 64, 64, Fine, Edges.None, "", 0));
        return table;
    }

    /// <summary>What is wrong in some tables, names that occur twice included; of those the first stays.</summary>
    public static List<string> Check(IReadOnlyList<PictureTable> tables)
    {
        var faults = tables.SelectMany(table => table.Faults).ToList();
        var known = new Dictionary<string, string>();
        foreach (var table in tables)
            table.Pictures.RemoveAll(picture =>
            {
                var place = $"{table.File}:{picture.Row}";
                if (known.TryAdd(picture.Name, place)) return false;
                faults.Add($"{place}: {picture.Name} stands already at {known[picture.Name]}");
                return true;
            });
        return faults;
    }

    void Add(string[] row, int line)
    {
        if (row.Length > 6) throw new InvalidDataException("too many columns");
        string Cell(int index) => index < row.Length ? row[index].Trim() : "";
        var size = Cell(3).Split('@');
        var scale = size.Length > 1 ? float.Parse(size[1], CultureInfo.InvariantCulture) : Fine;
        foreach (var (name, choices) in Expand(Cell(0)))
        {
            var (worker, words) = (Fill(Cell(1), choices), Fill(Cell(2), choices));
            var painter = Painters.Find(worker) ?? throw new InvalidDataException($"no painter is called \"{worker}\"");
            var (width, height) = Measure(size[0], painter, words);
            var b = painter.Border;
            var border = new Edges(b.Left, b.Top, b.Right, b.Bottom);
            if (Cell(4) != "" && Numbers(Cell(4), ' ', 4) is [var left, var top, var right, var bottom]) border = new Edges(left, top, right, bottom);
            Pictures.Add(new Picture(name, worker, words, width, height, scale, border, Cell(5), line));
        }
    }

    /// <summary>Puts what the braces of a name chose in place of $1, $2...</summary>
    static string Fill(string text, string[] choices) => Regex.Replace(text, @"\$(\d)", match => choices[match.Groups[1].Value[0] - '1']);

    /// <summary>"WxH", or a height alone for words, which are as wide as they have characters; nothing is the painter's own size.</summary>
    static (float Width, float Height) Measure(string size, Painter painter, string words)
    {
        if (size.Contains('x') && Numbers(size, 'x', 2) is [var width, var height]) return (width, height);
        var tall = size == "" ? painter.Height : float.Parse(size, CultureInfo.InvariantCulture);
        return (painter.Width == 0 ? tall * new Words(words)[0].Length : painter.Width * tall / painter.Height, tall);
    }

    static float[] Numbers(string text, char between, int count)
    {
        var numbers = text.Split(between).Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        return numbers.Length == count ? numbers : throw new InvalidDataException($"\"{text}\" must be {count} numbers");
    }

    /// <summary>All names of a family, each with what its braces chose.</summary>
    public static IEnumerable<(string Name, string[] Choices)> Expand(string pattern)
    {
        if (pattern.EndsWith('*')) return Expand(pattern[..^1]).SelectMany(family => Asked.Words
            .Where(word => word.Length > family.Name.Length && word.StartsWith(family.Name, StringComparison.Ordinal)).Order(StringComparer.Ordinal)
            .Select(word => (word, (string[])[.. family.Choices, word[family.Name.Length..]])));
        var open = pattern.IndexOf('{');
        if (open < 0) return [(pattern, [])];
        var close = pattern.IndexOf('}', open);
        if (close < 0) throw new InvalidDataException($"\"{pattern}\" lacks a closing brace");
        return from choice in Choices(pattern[(open + 1)..close])
               from rest in Expand(pattern[(close + 1)..])
               select (pattern[..open] + choice.Piece + rest.Name, (string[])[choice.Word, .. rest.Choices]);
    }

    static IEnumerable<(string Piece, string Word)> Choices(string inside)
    {
        foreach (var choice in inside.Split('|'))
        {
            if (Regex.Match(choice, @"^(\d+)-(\d+)$") is { Success: true } range)
            {
                var (first, last) = (range.Groups[1].Value, range.Groups[2].Value);
                for (var i = int.Parse(first); i <= int.Parse(last); i++)
                {
                    var number = i.ToString("D" + first.Length);
                    yield return (number, number);
                }
                continue;
            }
            var equals = choice.IndexOf('=');
            yield return equals < 0 ? (choice, choice.Trim('_')) : (choice[..equals], choice[(equals + 1)..]);
        }
    }

    /// <summary>The cells of a line; a quoted cell may hold commas and doubled quotes.</summary>
    public static string[] Split(string line) => [.. Regex.Matches(line.TrimEnd('\r'), "(?:^|,)(?:\"((?:[^\"]|\"\")*)\"|([^,]*))")
        .Select(match => match.Groups[1].Success ? match.Groups[1].Value.Replace("\"\"", "\"") : match.Groups[2].Value)];
}
