using System.Collections.Frozen;
using System.Text.RegularExpressions;

namespace Pack;

/// <summary>Names of pictures that tables, layouts and code ask for, as far as the text of their files shows.</summary>
static partial class Asked
{
    static readonly Lazy<FrozenSet<string>> s_words = new(Read);

    /// <summary>Every word with an underscore in tables, layouts and game code.</summary>
    public static FrozenSet<string> Words => s_words.Value;

    [GeneratedRegex(@"[a-z]\w*_[\w-]+", RegexOptions.IgnoreCase)]
    private static partial Regex Name();

    static FrozenSet<string> Read()
    {
        var words = new HashSet<string>(StringComparer.Ordinal);
        foreach (var (folder, pattern) in (ReadOnlySpan<(string, string)>)[("content/tables", "*.csv"), ("content/layouts", "*.xml"), ("src/Game", "*.cs")])
        {
            if (!Directory.Exists(House.At(folder))) continue;
            foreach (var file in Directory.EnumerateFiles(House.At(folder), pattern, SearchOption.AllDirectories))
                foreach (var match in Name().EnumerateMatches(File.ReadAllText(file) is var text ? text : ""))
                    words.Add(text.Substring(match.Index, match.Length));
        }
        return words.ToFrozenSet(StringComparer.Ordinal);
    }
}
