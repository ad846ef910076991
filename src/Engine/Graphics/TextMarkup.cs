using System.Globalization;
using SkiaSharp;

namespace Engine;

/// <summary>Colour marks in texts: [RRGGBB] or [RRGGBBAA] begins a colour, [-] returns to the one before.</summary>
public static class TextMarkup
{
    /// <summary>Length of the mark at the start of the text, 0 if there is none; the colour is empty for [-].</summary>
    public static int Read(ReadOnlySpan<char> text, out SKColor? color)
    {
        color = null;
        if (text.Length < 3 || text[0] != '[') return 0;
        if (text[1] == '-' && text[2] == ']') return 3;
        foreach (var digits in (ReadOnlySpan<int>)[6, 8])
        {
            if (text.Length < digits + 2 || text[digits + 1] != ']') continue;
            if (!uint.TryParse(text.Slice(1, digits), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var value)) return 0;
            color = digits == 6 ? new SKColor(0xFF000000 | value) : new SKColor(value >> 8 | value << 24);
            return digits + 2;
        }
        return 0;
    }

    /// <summary>The text as it is read, without marks.</summary>
    public static string Strip(string text)
    {
        if (!text.Contains('[')) return text;
        var plain = new char[text.Length];
        var length = 0;
        for (var i = 0; i < text.Length;)
        {
            var mark = Read(text.AsSpan(i), out _);
            if (mark == 0) plain[length++] = text[i];
            i += Math.Max(1, mark);
        }
        return new string(plain, 0, length);
    }
}
