using SkiaSharp;

namespace Art;

/// <summary>A bridge of planks on piles, low enough that whoever marches over it stands on the ground's own height.</summary>
static class WoodenBridge
{
    const float Wide = 5.4f, Rail = 1.15f, Thick = 0.4f, Span = 2.6f;

    static readonly SKColor s_plank = Palette.Mix(Palette.Mix(Palette.Wood, Pigment.Ochre, 0.35f), Palette.Paper, 0.22f);
    static readonly SKColor s_beam = Palette.Mix(Palette.Wood, Palette.Ink, 0.2f);

    /// <summary>It runs along the view's x, with its middle at the origin.</summary>
    public static void Paint(SKCanvas canvas, Oblique view, float length)
    {
        var (half, side) = (length / 2, Wide / 2);
        using var shade = Brush.Polygon(view.At(-half, side), view.At(half, side), view.At(half + 0.6f, side + 1.7f), view.At(0.6f - half, side + 1.7f));
        canvas.Wash(shade, view.At(0, side), view.At(0, side + 1.7f), Palette.Night.WithAlpha(150), Palette.Night.WithAlpha(20));
        for (var x = Span / 2 - half; x < half; x += Span) Pile(canvas, view, x, side);
        PaintRail(canvas, view, half, -side);
        PaintDeck(canvas, view, half, side);
        PaintRail(canvas, view, half, side);
    }

    static void Pile(SKCanvas canvas, Oblique view, float x, float y)
    {
        var (head, foot) = (view.At(x, y), view.At(x, y, -1.5f));
        canvas.Line(head, foot, Carpentry.Outline, view.Scale * 0.5f);
        canvas.Line(head, foot, s_beam, view.Scale * 0.36f);
        canvas.Line(foot - new SKPoint(view.Scale * 0.7f, 0), foot + new SKPoint(view.Scale * 0.7f, 0), Palette.Paper.WithAlpha(110), 2);
    }

    static void PaintDeck(SKCanvas canvas, Oblique view, float half, float side)
    {
        using var face = Brush.Polygon(view.At(-half, side), view.At(half, side), view.At(half, side, -Thick), view.At(-half, side, -Thick));
        canvas.Fill(face, s_beam);
        canvas.Line(face, Carpentry.Outline, 1.6f);
        var planks = (int)(half * 2 / 0.55f);
        var each = half * 2 / planks;
        for (var i = 0; i < planks; i++)
        {
            // They were never cut to one length, and some have been replaced.
            var (x, end) = (i * each - half, side + 0.22f * (Chance.At(i, 1, 81) - 0.3f));
            var tone = Palette.Mix(s_plank, Chance.At(i, 2, 81) < 0.16f ? Palette.Paper : Palette.Ink, 0.06f + 0.16f * Chance.At(i, 3, 81));
            using var plank = Brush.Polygon(view.At(x, -end), view.At(x + each, -end), view.At(x + each, end), view.At(x, end));
            canvas.Fill(plank, tone);
            canvas.Line(plank, Palette.Mix(s_plank, Palette.Ink, 0.6f).WithAlpha(190), 1.3f);
            var grain = x + each * (0.3f + 0.4f * Chance.At(i, 4, 81));
            canvas.Line(view.At(grain, -end * 0.8f), view.At(grain, end * 0.7f), Palette.Ink.WithAlpha(38), 1);
        }
        // Where thousands have walked the wood is lighter.
        using var worn = Brush.Polygon(view.At(-half, -0.8f), view.At(half, -0.8f), view.At(half, 0.9f), view.At(-half, 0.9f));
        canvas.Fill(worn, Palette.PaperDark.WithAlpha(22));
    }

    static void PaintRail(SKCanvas canvas, Oblique view, float half, float y)
    {
        foreach (var z in new[] { Rail * 0.5f, Rail * 0.92f })
        {
            canvas.Line(view.At(-half, y, z), view.At(half, y, z), Carpentry.Outline, view.Scale * 0.24f);
            canvas.Line(view.At(-half, y, z), view.At(half, y, z), Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.35f), view.Scale * 0.15f);
        }
        for (var x = -half; x <= half + 0.1f; x += half * 2 / MathF.Round(half * 2 / Span))
            Carpentry.Post(canvas, view.Move(x, y), Rail + 0.25f, Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.45f), 0.34f);
    }
}
