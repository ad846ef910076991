using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Widths of the four sides of a frame, in design units.</summary>
public readonly record struct Sides(float Left, float Top, float Right, float Bottom)
{
    public bool IsEmpty => this == default;
}

/// <summary>A part of an image, as sprites show it.</summary>
public class ImagePart(LazyImage image, SKRect source, float density = 1)
{
    /// <summary>A whole image; its size is known once it is there.</summary>
    public ImagePart(LazyImage image, float density = 1) : this(image, SKRect.Empty, density) { }

    public LazyImage Image { get; } = image;

    /// <summary>Where the part lies in the image, in pixels.</summary>
    public SKRect Source => source.IsEmpty ? new SKRect(0, 0, Image.Width, Image.Height) : source;

    /// <summary>Pixels per design unit.</summary>
    public float Density { get; } = density;

    /// <summary>What stays unstretched when the part is sliced.</summary>
    public Sides Border { get; init; }

    /// <summary>Transparent edges that were cut off when the part was packed; they still count for size and place.</summary>
    public Sides Padding { get; init; }

    public Vector2 Size => new(Source.Width / Density + Padding.Left + Padding.Right, Source.Height / Density + Padding.Top + Padding.Bottom);
}
