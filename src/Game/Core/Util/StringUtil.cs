using System.Globalization;

/// <summary>Reads and cuts texts; what is no number counts as 0 without a word.</summary>
public static class StringUtil
{
    public static string trim(string? text) => text?.Trim() ?? "";
    public static string ltrim(string? text) => text?.TrimStart() ?? "";
    public static string rtrim(string? text) => text?.TrimEnd() ?? "";
    public static bool isWhitespace(string? text) => text is " " or "\t" or "\r" or "\n" or "\f";

    /// <summary>Puts the first argument in place of every "{0}", the second of every "{1}" and so on.</summary>
    public static string substitute(string? text, params IReadOnlyList<object?>? arguments)
    {
        text ??= "";
        for (var i = 0; i < arguments?.Count; i++)
            if (arguments[i] is { } argument) text = text.Replace($"{{{i}}}", argument.ToString());
        return text;
    }

    public static string trimDig(string text) => string.Concat(text.Where(static c => !char.IsAsciiDigit(c)));
    public static string? KeepDigits(string? text) => text == null ? null : string.Concat(text.Where(char.IsAsciiDigit));
    public static int GerStringLen(string text) => text.Length + text.Count(static c => c > 127);

    public static string TrimExtension(string text, string ending) =>
        text.EndsWith(ending, StringComparison.Ordinal) ? text[..^ending.Length] : throw new ArgumentException("后缀与字串不符");

    public static float ToFloat(string? text) => float.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : 0;
    public static int ToInt(string? text) => int.TryParse(text, CultureInfo.InvariantCulture, out var value) ? value : 0;
    public static List<int> ToListInt(string text) => [.. text.Split(';').Select(ToInt)];
}
