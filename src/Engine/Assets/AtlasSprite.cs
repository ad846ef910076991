using SkiaSharp;

namespace Engine.Assets;

/// <summary>Distances at the four edges of a picture, in design units.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public static readonly Edges None;

    public float Across => Left + Right;
    public float Down => Top + Bottom;
}

/// <summary>
/// A named picture on a page of an atlas. Layouts see its size in design units; how finely it is painted and how it
/// lies on the page is the canvas's affair, which asks <see cref="Cover"/> or <see cref="Slice"/> where the pixels go.
/// </summary>
public sealed class AtlasSprite
{
    public required string Name { get; init; }

    /// <summary>Where the painted pixels lie on the page.</summary>
    public required SKRectI Source { get; init; }
    public int PageIndex { get; init; }

    /// <summary>Pixels per design unit: 2 for pictures painted at twice the design size.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>The size in design units.</summary>
    public required SKSize Size { get; init; }

    /// <summary>
    /// What keeps its shape when the sprite is stretched, measured inwards from the edges of its size. With edges on two
    /// opposite sides only, the sprite grows as a whole with its other side, as a button's ends do with its height.
    /// </summary>
    public Edges Border { get; init; }

    /// <summary>How far the pixels reach beyond the size (shadows, corner mounts); negative where an empty margin was cut off.</summary>
    public Edges Reach { get; init; }

    public Atlas Atlas { get; internal set; } = null!;

    /// <summary>The page as an image. The first call decodes it, which takes some milliseconds: see <see cref="Atlas.Load"/>.</summary>
    public SKImage Page => Atlas.Page(PageIndex);

    public bool Sliced => Border != Edges.None;

    /// <summary>Where the pixels of <see cref="Source"/> go when the sprite is stretched as a whole over an area.</summary>
    public SKRect Cover(SKRect area)
    {
        var (x, y) = (area.Width / Size.Width, area.Height / Size.Height);
        return new SKRect(area.Left - Reach.Left * x, area.Top - Reach.Top * y, area.Right + Reach.Right * x, area.Bottom + Reach.Bottom * y);
    }

    /// <summary>
    /// Splits the sprite so that it fills an area while its border keeps its shape. Fills at most nine pairs of places
    /// on the page and on the canvas and returns how many. A border that has no room shrinks.
    /// </summary>
    public int Slice(SKRect area, Span<SKRect> from, Span<SKRect> to)
    {
        if (!Sliced)
        {
            (from[0], to[0]) = (Source, Cover(area));
            return 1;
        }
        var scale = Border.Down == 0 ? area.Height / Size.Height
            : Border.Across == 0 ? area.Width / Size.Width
            : MathF.Min(1, MathF.Min(area.Width / Border.Across, area.Height / Border.Down));
        Span<float> fromX = stackalloc float[4], fromY = stackalloc float[4], toX = stackalloc float[4], toY = stackalloc float[4];
        Cut(Source.Left, Source.Right, Border.Left, Border.Right, Reach.Left, Reach.Right, fromX, area.Left, area.Right, scale, toX);
        Cut(Source.Top, Source.Bottom, Border.Top, Border.Bottom, Reach.Top, Reach.Bottom, fromY, area.Top, area.Bottom, scale, toY);
        var count = 0;
        for (var y = 0; y < 3; y++)
            for (var x = 0; x < 3; x++)
            {
                if (fromX[x + 1] <= fromX[x] || fromY[y + 1] <= fromY[y] || toX[x + 1] <= toX[x] || toY[y + 1] <= toY[y]) continue;
                from[count] = new SKRect(fromX[x], fromY[y], fromX[x + 1], fromY[y + 1]);
                to[count++] = new SKRect(toX[x], toY[y], toX[x + 1], toY[y + 1]);
            }
        return count;
    }

    void Cut(float start, float end, float border1, float border2, float reach1, float reach2, Span<float> from, float low, float high, float scale, Span<float> to)
    {
        // An axis without a border has no fixed ends: its reach belongs to the stretched middle.
        var whole = border1 + border2 == 0;
        (from[0], from[1], from[2], from[3]) = whole
            ? (start, start, end, end)
            : (start, start + (border1 + reach1) * Scale, end - (border2 + reach2) * Scale, end);
        (to[0], to[1], to[2], to[3]) = (low - reach1 * scale, whole ? low - reach1 * scale : low + border1 * scale, whole ? high + reach2 * scale : high - border2 * scale, high + reach2 * scale);
        if (to[1] > to[2]) to[1] = to[2] = (to[1] + to[2]) / 2;
    }
}
