using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Art;
using Sound;

namespace Pack;

enum Wanted { Sprite, Picture, Portrait, Effect, Sound }

/// <summary>A name that a table, a layout or the code asks for, and where it does.</summary>
readonly record struct Question(string Place, Wanted Kind, string Name);

/// <summary>Finds names of pictures, effects and sounds that are asked for and don't exist.</summary>
static partial class Lint
{
    /// <summary>Columns of tables that hold names. A cell may hold several, split by "|" or ";".</summary>
    static readonly (Wanted Kind, string Columns)[] Asking =
    [
        (Wanted.Sprite, "icon act_icon eventicon gemicon Streng_icon smallicon day_icon wenyinicon armyIcon town_icon map_icon vippic source buildpic"),
        (Wanted.Picture, "pic pic_small picview resId resId_wall"),
        (Wanted.Portrait, "headsculpture"),
        (Wanted.Effect, "begineffect doneeffect eff dead_effect hit_effect effectPath effectFly effectBlast effect"),
        (Wanted.Sound, "effectSound"),
    ];

    static readonly Dictionary<string, Wanted> Columns = Asking
        .SelectMany(static row => row.Columns.Split(' '), static (row, column) => (column, row.Kind)).ToDictionary(StringComparer.OrdinalIgnoreCase);

    /// <summary>Attributes of layouts that hold sprites.</summary>
    static readonly string[] Looks = ["sprite", "mark", "off", "bar", "thumb", "hover", "pressed", "disabled"];

    /// <summary>Names as the code writes them; one that ends with "_", "0" or "000" is the beginning of a family.</summary>
    [GeneratedRegex(@"""((?:icon|pic|word|border|touxiang|ui_[a-zA-Z]+\d*)_[\w-]*)""")]
    private static partial Regex CodeNames();

    [GeneratedRegex(@"(?:Effect|EffectPos)\(""(?<effect>\w+)""|(?:SetClickSound|sePlayer\.Play)\(""(?<sound>\w+)""")]
    private static partial Regex CodeCalls();

    public static IEnumerable<Question> Questions() =>
    [
        .. InTables(), .. InLayouts(), .. InCode(),
    ];

    static IEnumerable<Question> InTables()
    {
        foreach (var file in Directory.EnumerateFiles(House.At("content/tables"), "*.csv").Order(StringComparer.Ordinal))
        {
            var rows = File.ReadLines(file).Select(PictureTable.Split).ToArray();
            for (var column = 0; rows.Length > 3 && column < rows[1].Length; column++)
            {
                if (!Columns.TryGetValue(rows[1][column], out var kind)) continue;
                for (var row = 3; row < rows.Length; row++)
                    foreach (var name in column < rows[row].Length ? rows[row][column].Split('|', ';') : [])
                        if (name.Any(char.IsLetter)) yield return new Question($"content/tables/{Path.GetFileName(file)}:{row + 1}", kind, name);
            }
        }
    }

    static IEnumerable<Question> InLayouts()
    {
        var templates = Directory.EnumerateFiles(House.At("content/layouts/templates"), "*.xml")
            .SelectMany(file => XElement.Load(file).Elements("Template")).ToDictionary(t => t.Attribute("name")!.Value);
        return from file in Directory.EnumerateFiles(House.At("content/layouts"), "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
               from element in XElement.Load(file, LoadOptions.SetLineInfo).DescendantsAndSelf()
               from asked in Asked(element, templates, static value => value)
               where asked.Name != "" && !asked.Name.Contains('{') && (asked.Kind is Wanted.Picture or Wanted.Effect || asked.Name.Contains('_'))
               select new Question($"{Path.GetRelativePath(House.Root, file)}:{((IXmlLineInfo)element).LineNumber}", asked.Kind, asked.Name);
    }

    /// <summary>What an element shows, or what its template makes of its attributes.</summary>
    static IEnumerable<(Wanted Kind, string Name)> Asked(XElement element, Dictionary<string, XElement> templates, Func<string, string> fill)
    {
        if (templates.TryGetValue(element.Name.LocalName, out var template))
        {
            var given = template.Attributes().Concat(element.Attributes()).GroupBy(a => $"{{{a.Name}}}").ToDictionary(g => g.Key, g => fill(g.Last().Value));
            string Filled(string value) => given.Aggregate(value, static (text, pair) => text.Replace(pair.Key, pair.Value));
            return template.Descendants().SelectMany(inner => Asked(inner, templates, Filled));
        }
        return from attribute in element.Attributes()
               let kind = KindOf(attribute.Name.LocalName, element)
               where kind != null
               select (kind.Value, fill(attribute.Value));
    }

    static Wanted? KindOf(string attribute, XElement element) => attribute switch
    {
        "src" => Wanted.Picture,
        "effect" => Wanted.Effect,
        "sample" when element.Name == "Sprite" => Wanted.Sprite,
        _ => Looks.Contains(attribute) ? Wanted.Sprite : null,
    };

    static IEnumerable<Question> InCode() =>
        from file in Directory.EnumerateFiles(House.At("src/Game"), "*.cs", SearchOption.AllDirectories).Order(StringComparer.Ordinal)
        where !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}")
        from line in File.ReadLines(file).Index()
        from asked in AskedByCode(line.Item)
        select new Question($"{Path.GetRelativePath(House.Root, file)}:{line.Index + 1}", asked.Kind, asked.Name);

    static IEnumerable<(Wanted Kind, string Name)> AskedByCode(string line) =>
    [
        .. from Match match in CodeNames().Matches(line) let name = match.Groups[1].Value where !Library.Effects.Contains(name) select (Wanted.Sprite, name),
        .. from Match match in CodeCalls().Matches(line)
           select match.Groups["effect"] is { Success: true } effect ? (Wanted.Effect, effect.Value) : (Wanted.Sound, match.Groups["sound"].Value),
    ];

    /// <summary>The questions without an answer.</summary>
    public static List<Question> Missing(IEnumerable<PictureTable> atlases, PictureTable textures)
    {
        var sprites = atlases.SelectMany(table => table.Pictures).Select(picture => picture.Name).ToHashSet();
        var pictures = textures.Pictures.Select(picture => picture.Name)
            .Concat(Grounds.All().Concat(Fields.Pictures()).Select(ground => Path.ChangeExtension(ground.Path, null))).ToHashSet();
        var effects = EffectBook.Chapters.SelectMany(chapter => chapter.Effects.Keys).ToHashSet();
        var heads = atlases.Select(table => Path.GetFileNameWithoutExtension(table.File)).ToHashSet();
        return [.. Questions().Where(question => !Known(question.Place, question.Kind, question.Name))];

        bool Known(string place, Wanted kind, string name) => kind switch
        {
            Wanted.Portrait => sprites.Contains("touxiang_" + name),
            Wanted.Effect => effects.Contains(name),
            Wanted.Sound => Library.Effects.Contains(name),
            Wanted.Picture => pictures.Contains("ab/texture/" + name) || pictures.Contains(name)
                || !place.Contains("layouts") && (sprites.Contains(name) || pictures.Any(p => p.EndsWith("/" + name, StringComparison.Ordinal))),
            _ => sprites.Contains(name) || heads.Contains(name)
                || place.StartsWith("src") && name[^1] is '_' or '0' && sprites.Any(s => s.StartsWith(name, StringComparison.Ordinal)),
        };
    }
}
