namespace Engine;

/// <summary>What a text stands on.</summary>
public enum Ground : byte { Any, Paper, Dark }

/// <summary>Brings the pure colours that texts are marked with to tones that can be read on their ground.</summary>
public static class Legible
{
    const float Darkest = 0.7f, Ink = 0.36f, Vivid = 0.8f, Shine = 0.09f;

    /// <summary>The ground that a colour was chosen for.</summary>
    public static Ground GroundOf(Color color) => Lightness(color) < 0.5f ? Ground.Paper : Ground.Dark;

    static float Lightness(Color c) => (MathF.Max(c.R, MathF.Max(c.G, c.B)) + MathF.Min(c.R, MathF.Min(c.G, c.B))) / 2;

    public static Color On(Ground ground, Color color)
    {
        if (ground == Ground.Any) return color;
        var lightness = Lightness(color);
        var chroma = MathF.Max(color.R, MathF.Max(color.G, color.B)) - MathF.Min(color.R, MathF.Min(color.G, color.B));
        var saturation = chroma == 0 ? 0 : chroma / (1 - MathF.Abs(2 * lightness - 1));
        var wanted = ground == Ground.Paper ? MathF.Min(lightness, Ink) : MathF.Max(lightness, Darkest);
        // Green glares long before red or blue do.
        var green = chroma == 0 ? 0 : Math.Clamp((color.G - MathF.Max(color.R, color.B)) / chroma, 0, 1);
        var most = wanted > 0.7f ? 1 : Vivid - 0.3f * green;
        if (wanted == lightness && saturation <= most) return color;
        var scale = chroma == 0 ? 0 : MathF.Min(saturation, most) * (1 - MathF.Abs(2 * wanted - 1)) / chroma;
        var (r, g, b) = (wanted + (color.R - lightness) * scale, wanted + (color.G - lightness) * scale, wanted + (color.B - lightness) * scale);
        // Of equally dark tones yellow and green still shine.
        var shine = 0.21f * r * r + 0.72f * g * g + 0.07f * b * b;
        var ink = ground == Ground.Paper && shine > Shine ? MathF.Sqrt(Shine / shine) : 1;
        return new(r * ink, g * ink, b * ink, color.A);
    }
}
