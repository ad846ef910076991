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
    static readonly Dictionary<string, Wanted> Columns = new(StringComparer.OrdinalIgnoreCase)
    {
        ["icon"] = Wanted.Sprite, ["act_icon"] = Wanted.Sprite, ["eventicon"] = Wanted.Sprite, ["gemicon"] = Wanted.Sprite, ["Streng_icon"] = Wanted.Sprite, ["smallicon"] = Wanted.Sprite,
        ["day_icon"] = Wanted.Sprite, ["wenyinicon"] = Wanted.Sprite, ["armyIcon"] = Wanted.Sprite, ["town_icon"] = Wanted.Sprite, ["map_icon"] = Wanted.Sprite, ["vippic"] = Wanted.Sprite, ["source"] = Wanted.Sprite,
        ["buildpic"] = Wanted.Sprite, ["pic"] = Wanted.Picture, ["pic_small"] = Wanted.Picture, ["picview"] = Wanted.Picture, ["headsculpture"] = Wanted.Portrait, ["resId"] = Wanted.Picture, ["resId_wall"] = Wanted.Picture,
        ["begineffect"] = Wanted.Effect, ["doneeffect"] = Wanted.Effect, ["eff"] = Wanted.Effect, ["dead_effect"] = Wanted.Effect, ["hit_effect"] = Wanted.Effect, ["effectPath"] = Wanted.Effect,
        ["effectFly"] = Wanted.Effect, ["effectBlast"] = Wanted.Effect, ["effect"] = Wanted.Effect, ["effectSound"] = Wanted.Sound,
    };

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
        var templates = Directory.EnumerateFiles(House.At("content/layouts/templates"), "*.xml").SelectMany(file => XElement.Load(file).Elements("Template")).ToDictionary(t => t.Attribute("name")!.Value);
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
            return template.Descendants().SelectMany(inner => Asked(inner, templates, value => given.Aggregate(value, (text, pair) => text.Replace(pair.Key, pair.Value))));
        }
        return from attribute in element.Attributes()
               let name = attribute.Name.LocalName
               let kind = name == "src" ? Wanted.Picture : name == "effect" ? Wanted.Effect : Looks.Contains(name) || name == "sample" && element.Name == "Sprite" ? Wanted.Sprite : (Wanted?)null
               where kind != null
               select (kind.Value, fill(attribute.Value));
    }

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
        var pictures = textures.Pictures.Select(picture => picture.Name).Concat(Grounds.All().Concat(Fields.Pictures()).Select(ground => Path.ChangeExtension(ground.Path, null))).ToHashSet();
        var effects = EffectBook.Chapters.SelectMany(chapter => chapter.Effects.Keys).ToHashSet();
        var heads = atlases.Select(table => Path.GetFileNameWithoutExtension(table.File)).ToHashSet();
        bool Known(Question question) => question.Kind switch
        {
            Wanted.Portrait => sprites.Contains("touxiang_" + question.Name),
            Wanted.Effect => effects.Contains(question.Name),
            Wanted.Sound => Library.Effects.Contains(question.Name),
            Wanted.Picture => pictures.Contains("ab/texture/" + question.Name) || pictures.Contains(question.Name) || !question.Place.Contains("layouts") && (sprites.Contains(question.Name) || pictures.Any(name => name.EndsWith("/" + question.Name, StringComparison.Ordinal))),
            _ => sprites.Contains(question.Name) || heads.Contains(question.Name)
                || question.Place.StartsWith("src") && question.Name[^1] is '_' or '0' && sprites.Any(name => name.StartsWith(question.Name, StringComparison.Ordinal)),
        };
        return [.. Questions().Where(question => !Known(question))];
    }
}
