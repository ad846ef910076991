using SkiaSharp;

namespace Art;

/// <summary>Where all the pieces lie in several colours on one image, and the flags over them, so that a whole battle is one drawing call.</summary>
public sealed class PuppetAtlas
{
    const float Gap = 2;

    /// <summary>The atlas of the game: the colours of the camps, then that of invaders; a foot soldier is 128 pixels high.</summary>
    public static readonly PuppetAtlas Standard = new([.. Palette.Camp, SKColor.Parse("#7A4A8C")], 128);

    readonly IReadOnlyList<SKColor> colours;
    readonly SKRect[] cells, flags;
    readonly float pixels;

    /// <param name="colours">One for each set of pieces.</param>
    /// <param name="pixelsPerUnit">The height of a foot soldier on the image.</param>
    public PuppetAtlas(IReadOnlyList<SKColor> colours, float pixelsPerUnit)
    {
        (this.colours, pixels) = (colours, pixelsPerUnit / 100);
        cells = Pack(colours.Count, out var width, out var height);
        flags = PackFlags(width, ref height);
        Size = new SKSizeI(width, height);
    }

    public SKSizeI Size { get; }

    public SKImage Paint()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Size.Width, Size.Height));
        for (var i = 0; i < cells.Length; i++)
            PaintCell(surface.Canvas, PuppetParts.Pieces[i % PuppetParts.Pieces.Count], cells[i], colours[i / PuppetParts.Pieces.Count]);
        for (var i = 0; i < UnitFlags.Count; i++) UnitFlags.Paint(surface.Canvas, i, Flag(i));
        return surface.Snapshot();
    }

    /// <summary>The pictures of a waving flag.</summary>
    public ReadOnlySpan<SKRect> Flag(int flag) => flags.AsSpan(flag * UnitFlags.Frames, UnitFlags.Frames);

    /// <summary>Where a piece lies on the image.</summary>
    public SKRect Cell(int piece, int colour) => cells[colour * PuppetParts.Pieces.Count + piece];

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

    static SKRect[] PackFlags(int width, ref int height)
    {
        var (across, top) = (width / UnitFlags.Size, height);
        var places = new SKRect[UnitFlags.Count * UnitFlags.Frames];
        for (var i = 0; i < places.Length; i++)
            places[i] = SKRect.Create(i % across * UnitFlags.Size, top + i / across * UnitFlags.Size, UnitFlags.Size, UnitFlags.Size);
        height = (int)places[^1].Bottom;
        return places;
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
}
