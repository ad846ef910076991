using System.Globalization;

namespace Engine;

/// <summary>
/// Where words begin and end. Chinese is written without spaces: there a word is what stands between punctuation, digits and foreign letters,
/// which in a game is mostly a name or a short sentence.
/// </summary>
static class WordBounds
{
    enum Kind { Gap, Chinese, Other, Pair }

    static Kind Of(char c) => c switch
    {
        _ when char.IsSurrogate(c) => Kind.Pair,
        >= '\u2E80' and <= '\u2FFF' or >= '\u3040' and <= '\u9FFF' or >= '\uF900' and <= '\uFAFF' or '々' => Kind.Chinese,
        _ when char.IsLetterOrDigit(c) || char.GetUnicodeCategory(c) is UnicodeCategory.NonSpacingMark or UnicodeCategory.ConnectorPunctuation => Kind.Other,
        _ => Kind.Gap,
    };

    /// <summary>The word, or the gap between two, that holds the character at an index; behind the last one it is the last.</summary>
    public static (int From, int To) At(string text, int index)
    {
        if (text == "") return (0, 0);
        var from = Math.Min(index, text.Length - 1);
        var (to, kind) = (from + 1, Of(text[from]));
        while (from > 0 && Of(text[from - 1]) == kind) from--;
        while (to < text.Length && Of(text[to]) == kind) to++;
        return (from, to);
    }

    /// <summary>Where the next word begins, or the one before.</summary>
    public static int Step(string text, int index, int way)
    {
        if (way > 0)
        {
            if (index < text.Length) index = At(text, index).To;
            return index < text.Length && Of(text[index]) == Kind.Gap ? At(text, index).To : index;
        }
        if (index > 0 && Of(text[index - 1]) == Kind.Gap) index = At(text, index - 1).From;
        return index > 0 ? At(text, index - 1).From : 0;
    }
}
