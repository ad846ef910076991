using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Distances at the four edges of a picture, in design units.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public static readonly Edges None;

    public static Edges Even(float distance) => new(distance, distance, distance, distance);

    public float Across => Left + Right;
    public float Down => Top + Bottom;
}

/// <summary>A picture as sprites show it: an image or a part of one, with its size in design units.</summary>
public class ImagePart
{
    readonly LazyImage? _image;
    readonly SKRectI _source;
    readonly Vector2 _size;

    protected ImagePart() { }

    public ImagePart(LazyImage image) => _image = image;

    public virtual LazyImage Image => _image!;

    /// <summary>Where the painted pixels lie in the image; all of it if not given.</summary>
    public SKRectI Source { get => _source.IsEmpty ? SKRectI.Create(Image.Width, Image.Height) : _source; init => _source = value; }

    /// <summary>Pixels per design unit: 2 for pictures painted at twice the design size.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>The size in design units; that of the painted pixels if not given.</summary>
    public Vector2 Size { get => _size == default ? new Vector2(Source.Width, Source.Height) / Scale : _size; init => _size = value; }

    /// <summary>
    /// What keeps its shape when the picture is stretched, measured inwards from the edges of its size. With edges on two
    /// opposite sides only, the picture grows as a whole with its other side, as a button's ends do with its height.
    /// </summary>
    public Edges Border { get; init; }

    /// <summary>How far the pixels reach beyond the size (shadows, corner mounts); negative where an empty margin was cut off.</summary>
    public Edges Reach { get; init; }

    public bool Sliced => Border != Edges.None;

    /// <summary>Where the pixels of <see cref="Source"/> go when the picture is stretched as a whole over an area.</summary>
    public SKRect Cover(SKRect area)
    {
        if (Reach == Edges.None) return area;
        var (x, y) = (area.Width / Size.X, area.Height / Size.Y);
        return new SKRect(area.Left - Reach.Left * x, area.Top - Reach.Top * y, area.Right + Reach.Right * x, area.Bottom + Reach.Bottom * y);
    }

    /// <summary>
    /// Splits the picture so that it fills an area while its border keeps its shape: four places on each axis, between
    /// which nine pieces lie. A border that has no room shrinks.
    /// </summary>
    public void Slice(SKRect area, Span<float> fromX, Span<float> fromY, Span<float> toX, Span<float> toY)
    {
        var grow = Border.Down == 0 ? area.Height / Size.Y
            : Border.Across == 0 ? area.Width / Size.X
            : MathF.Min(1, MathF.Min(area.Width / Border.Across, area.Height / Border.Down));
        Cut(Source.Left, Source.Right, Border.Left, Border.Right, Reach.Left, Reach.Right, fromX, area.Left, area.Right, grow, toX);
        Cut(Source.Top, Source.Bottom, Border.Top, Border.Bottom, Reach.Top, Reach.Bottom, fromY, area.Top, area.Bottom, grow, toY);
    }

    void Cut(
        float start, float end, float border1, float border2, float reach1, float reach2, Span<float> from,
        float low, float high, float grow, Span<float> to)
    {
        // An axis without a border has no fixed ends: its reach belongs to the stretched middle.
        var whole = border1 + border2 == 0;
        (from[0], from[1], from[2], from[3]) = whole
            ? (start, start, end, end)
            : (start, start + (border1 + reach1) * Scale, end - (border2 + reach2) * Scale, end);
        var (first, last) = (low - reach1 * grow, high + reach2 * grow);
        (to[0], to[1], to[2], to[3]) = whole ? (first, first, last, last) : (first, low + border1 * grow, high - border2 * grow, last);
        if (to[1] > to[2]) to[1] = to[2] = (to[1] + to[2]) / 2;
    }
}
