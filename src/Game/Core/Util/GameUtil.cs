using System.Globalization;

public static partial class GameUtil
{
    /// <summary>A text that is no number counts as 0 and is logged, so that one bad cell never stops the game.</summary>
    public static int IntParse(string? text) => IsPlain(text, out var value) || int.TryParse(text, out value) ? value : NoNumber("IntParse", text);
    public static long LongParse(string? text) => long.TryParse(text, out var value) ? value : NoNumber("LongParse", text);
    public static float FloatParse(string? text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : NoNumber("FloatParse", text);

    public static bool EqualsFloat(float a, float b) => b > a - 0.001f && b < a + 0.001f;

    /// <summary>Nearly all numbers are a few digits, which need no rules of any culture.</summary>
    internal static bool IsPlain(ReadOnlySpan<char> text, out int value)
    {
        const int longest = 9;
        value = 0;
        if (text.Length is 0 or > longest) return false;
        foreach (var letter in text)
        {
            if (!char.IsAsciiDigit(letter)) return false;
            value = value * 10 + (letter - '0');
        }
        return true;
    }

    static int NoNumber(string parser, string? text)
    {
        Log.Error($"{parser} Error : {text}");
        return 0;
    }
}
