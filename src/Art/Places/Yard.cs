using SkiaSharp;

namespace Art;

/// <summary>Something that stands on the ground at the origin of a view.</summary>
public delegate void Piece(SKCanvas canvas, Oblique view);

/// <summary>Pieces are set up in any order and painted from back to front.</summary>
public sealed class Yard
{
    readonly List<(float X, float Y, float Nearer, Piece Piece)> pieces = [];

    public void Put(float x, float y, Piece piece, float nearer = 0) => pieces.Add((x, y, nearer, piece));

    public void Paint(SKCanvas canvas, Oblique view)
    {
        foreach (var (x, y, _, piece) in pieces.OrderBy(p => view.Nearness(p.X, p.Y) / view.Scale + p.Nearer))
            piece(canvas, view.Move(x, y));
    }
}
