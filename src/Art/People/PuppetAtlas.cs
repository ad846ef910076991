using SkiaSharp;
using static Art.PeopleTools;

namespace Art;

/// <summary>All the pieces in several camp colours on one image, so that a whole battle is one drawing call.</summary>
public sealed class PuppetAtlas : IDisposable
{
    const float Gap = 2;
    readonly SKRect[] cells;
    readonly float pixels;

    public SKImage Image { get; }

    /// <param name="camps">One colour for each camp.</param>
    /// <param name="pixelsPerUnit">The height of a foot soldier on the image.</param>
    public PuppetAtlas(IReadOnlyList<SKColor> camps, float pixelsPerUnit)
    {
        pixels = pixelsPerUnit / 100;
        cells = Pack(camps.Count, out var width, out var height);
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        for (var i = 0; i < cells.Length; i++) PaintCell(surface.Canvas, PuppetParts.Pieces[i % PuppetParts.Pieces.Count], cells[i], camps[i / PuppetParts.Pieces.Count]);
        Image = surface.Snapshot();
    }

    /// <summary>Where a piece lies on the image.</summary>
    public SKRect Cell(int piece, int camp) => cells[camp * PuppetParts.Pieces.Count + piece];

    /// <summary>Leads from the upper left corner of a piece's cell, in pixels, to where the part belongs.</summary>
    public SKMatrix Place(PlacedPart part)
    {
        var bounds = PuppetParts.Pieces[part.Piece].Bounds;
        return part.Transform.PreConcat(new SKMatrix(1 / pixels, 0, bounds.Left, 0, 1 / pixels, bounds.Top, 0, 0, 1));
    }

    SKRect[] Pack(int camps, out int width, out int height)
    {
        var placed = new SKRect[camps * PuppetParts.Pieces.Count];
        width = (int)MathF.Max(512, 1200 * pixels);
        float x = 0, y = 0, row = 0;
        foreach (var i in Enumerable.Range(0, placed.Length).OrderByDescending(i => PuppetParts.Pieces[i % PuppetParts.Pieces.Count].Bounds.Height))
        {
            var bounds = PuppetParts.Pieces[i % PuppetParts.Pieces.Count].Bounds;
            var (w, h) = (MathF.Ceiling(bounds.Width * pixels), MathF.Ceiling(bounds.Height * pixels));
            if (x + w > width) (x, y, row) = (0, y + row + Gap, 0);
            placed[i] = SKRect.Create(x, y, w, h);
            x += w + Gap;
            row = MathF.Max(row, h);
        }
        height = (int)(y + row);
        return placed;
    }

    void PaintCell(SKCanvas canvas, PuppetPiece piece, SKRect cell, SKColor camp)
    {
        canvas.Save();
        canvas.ClipRect(cell);
        canvas.Translate(cell.Left, cell.Top);
        canvas.Scale(pixels);
        canvas.Translate(-piece.Bounds.Left, -piece.Bounds.Top);
        piece.Paint(canvas, new PuppetDye(camp));
        canvas.Restore();
    }

    public void Dispose() => Image.Dispose();
}

/// <summary>Collects the parts of many puppets and draws them together, in the order in which they came.</summary>
public sealed class PuppetCrowd(PuppetAtlas atlas)
{
    readonly List<SKPoint> corners = [];
    readonly List<SKPoint> pixels = [];

    public void Add(PuppetKind kind, string state, float timeSeconds, int camp, bool facingRight, SKPoint feet, float size)
    {
        Span<PlacedPart> parts = stackalloc PlacedPart[Puppet.MaxParts];
        var stand = SKMatrix.CreateScaleTranslation(size, size, feet.X, feet.Y);
        foreach (var part in parts[..Puppet.Pose(kind, state, timeSeconds, facingRight, parts)])
            AddPart(atlas.Cell(part.Piece, camp), SKMatrix.Concat(stand, atlas.Place(part)));
    }

    void AddPart(SKRect cell, SKMatrix place)
    {
        ReadOnlySpan<(float X, float Y)> twoTriangles = [(0, 0), (1, 0), (1, 1), (0, 0), (1, 1), (0, 1)];
        foreach (var (x, y) in twoTriangles)
        {
            corners.Add(place.MapPoint(x * cell.Width, y * cell.Height));
            pixels.Add(new(cell.Left + x * cell.Width, cell.Top + y * cell.Height));
        }
    }

    /// <summary>Draws everybody with one call and forgets them.</summary>
    public void Draw(SKCanvas canvas)
    {
        using var shader = SKShader.CreateImage(atlas.Image, SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
        using var paint = new SKPaint { Shader = shader };
        canvas.DrawVertices(SKVertexMode.Triangles, [.. corners], [.. pixels], null, paint);
        corners.Clear();
        pixels.Clear();
    }
}
