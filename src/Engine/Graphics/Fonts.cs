using System.Collections.Concurrent;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The faces that texts are set in: "text" and "title" choose the best family this machine has, other names are families
/// of the system. A character that a face lacks comes from any font that has it.
/// </summary>
public static class Fonts
{
    public const string Text = "text", Title = "title";

    static readonly string[] s_text = ["Noto Sans CJK SC", "Source Han Sans SC", "Microsoft YaHei", "PingFang SC", "WenQuanYi Micro Hei"];
    static readonly string[] s_title = ["LXGW WenKai", "KaiTi", "Kaiti SC", "STKaiti", "AR PL UKai CN"];
    static readonly ConcurrentDictionary<(string, bool), FontFace> s_faces = new();

    /// <summary>Looks for the usual faces ahead of the first text, on any thread: a system with many fonts takes its time.</summary>
    public static void Prepare()
    {
        Get(Text, false);
        Get(Title, false);
    }

    /// <summary>Whether any font of this machine has the character.</summary>
    public static bool CanWrite(char character) => Get(Text, false).Find(character).Id != 0;

    internal static FontFace Get(string name, bool bold) => s_faces.GetOrAdd((name, bold), static key => new FontFace(Find(key.Item1, key.Item2), key.Item2));

    internal static bool Has(SKTypeface face, int character)
    {
        using var font = new SKFont(face);
        return font.ContainsGlyph(character);
    }

    static SKTypeface Find(string name, bool bold)
    {
        var weight = bold ? SKFontStyle.Bold : SKFontStyle.Normal;
        foreach (var family in name switch { Text => s_text, Title => s_title, _ => [name] })
            if (SKFontManager.Default.MatchFamily(family, weight) is { } face && face.FamilyName.Length > 0 && Has(face, '汉')) return face;
        return name != Text ? Find(Text, bold) : SKFontManager.Default.MatchCharacter(null, weight, null, '汉') ?? SKTypeface.Default;
    }
}

/// <summary>How one character is drawn: its face and number there, and its width at size 1.</summary>
readonly record struct Glyph(SKTypeface Face, ushort Id, float Advance);

/// <summary>A face together with the fonts that stand in for characters it lacks.</summary>
sealed class FontFace(SKTypeface main, bool bold)
{
    const float Scale = 1000;

    readonly ConcurrentDictionary<int, Glyph> _glyphs = new();
    readonly ConcurrentDictionary<(SKTypeface, float, bool), SKFont> _fonts = new();

    public Glyph Find(int character) => _glyphs.TryGetValue(character, out var glyph) ? glyph : _glyphs.GetOrAdd(character, Look);

    Glyph Look(int character)
    {
        var face = Fonts.Has(main, character) ? main
            : SKFontManager.Default.MatchCharacter(null, bold ? SKFontStyle.Bold : SKFontStyle.Normal, null, character) ?? main;
        using var font = new SKFont(face, Scale) { LinearMetrics = true, Hinting = SKFontHinting.None };
        var id = font.GetGlyph(character);
        return new Glyph(face, id, font.MeasureText([id]) / Scale);
    }

    public SKFont At(SKTypeface face, float size, bool italic) => _fonts.GetOrAdd((face, size, italic), key => new SKFont(key.Item1, key.Item2)
    {
        Subpixel = true, LinearMetrics = true, Hinting = SKFontHinting.Slight, Edging = SKFontEdging.Antialias,
        Embolden = bold && key.Item1.FontStyle.Weight < 600, SkewX = key.Item3 ? -0.22f : 0,
    });
}
