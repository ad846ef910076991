using SkiaSharp;

namespace Engine;

public enum SpriteMode { Simple, Sliced, Tiled, Filled }

public enum FillDirection { Horizontal, Vertical, Radial90, Radial180, Radial360 }

/// <summary>How a sprite fills its rectangle.</summary>
public record struct SpriteStyle()
{
    public SpriteMode Mode;

    /// <summary>Colour that the picture is multiplied with.</summary>
    public SKColor Tint = SKColors.White;

    /// <summary>The colour at the bottom when it differs: the tint then fades into it from top to bottom.</summary>
    public SKColor? TintBottom;

    public bool MirrorX, MirrorY, Grey;

    /// <summary>A sliced sprite without its middle.</summary>
    public bool Hollow;

    public FillDirection Fill = FillDirection.Horizontal;
    public float Amount = 1;

    /// <summary>Fills from the other end, or against the clock.</summary>
    public bool Inverted;
}
