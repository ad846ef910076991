using SkiaSharp;

namespace Art;

/// <summary>The mineral colours of old painting, mixed from the colours of the game.</summary>
public static class Pigment
{
    public static readonly SKColor Azurite = Palette.Mix(Palette.Camp[1], Palette.Night, 0.25f);
    public static readonly SKColor Malachite = Palette.Mix(Palette.Jade, Palette.Paper, 0.12f);
    public static readonly SKColor Ochre = Palette.Mix(Palette.Gold, Palette.Wood, 0.42f);
    public static readonly SKColor Earth = Palette.Mix(Palette.PaperDark, Palette.Wood, 0.28f);
    public static readonly SKColor Stone = Palette.Mix(Palette.PaperDark, Palette.InkSoft, 0.16f);
    public static readonly SKColor Slate = Palette.Mix(Palette.InkSoft, Palette.Camp[1], 0.34f);
    public static readonly SKColor Thatch = Palette.Mix(Palette.Gold, Palette.InkSoft, 0.34f);
    public static readonly SKColor Plaster = Palette.Mix(Palette.Paper, Palette.Gold, 0.12f);
}
