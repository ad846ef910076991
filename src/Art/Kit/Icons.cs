using SkiaSharp;

namespace Art;

/// <summary>All icons by name. A name without a drawing becomes a carved seal, so nothing is ever blank.</summary>
public static partial class Icons
{
    public static IEnumerable<string> Names => IconShapes.All.Keys;

    /// <summary>Draws an icon; "tint" gives it one colour, "label" lends its first Chinese character to an unknown name.</summary>
    public static void Draw(SKCanvas canvas, string name, SKRect area, SKColor? tint = null, string label = "")
    {
        var glyph = IconShapes.All.TryGetValue(name, out var known) ? known : IconShapes.Seal(FirstSign(label + name));
        glyph.Draw(canvas, area, tint);
    }

    /// <summary>The game's own, for its window and its program.</summary>
    public static SKImage OfGame(int size)
    {
        using var seal = SKSurface.Create(new SKImageInfo(size, size));
        Draw(seal.Canvas, "鹿", SKRect.Create(size, size));
        return seal.Snapshot();
    }

    static string FirstSign(string text)
    {
        var sign = text.FirstOrDefault(c => c is >= '\u4E00' and <= '\u9FFF');
        return sign == default ? "印" : sign.ToString();
    }
}
