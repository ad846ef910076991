using SkiaSharp;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>A white crane on the wing, as painters set it over mountains.</summary>
static class Cranes
{
    public const int Frames = 8, Width = 72, Height = 60;

    static readonly SKColor Feather = SKColor.Parse("#FBF6E6");

    public static void PaintAll(SKCanvas canvas, SKRect area)
    {
        for (var i = 0; i < Frames; i++)
        {
            canvas.Save();
            canvas.Translate(area.Left + i * Width, area.Top);
            canvas.ClipRect(new SKRect(0, 0, Width, Height));
            PaintOne(canvas, MathF.Cos(i * MathF.Tau / Frames));
            canvas.Restore();
        }
    }

    /// <summary>Seen a little from above, so the far wing is the upper one; both rise and fall with "lift", -1 to 1.</summary>
    static void PaintOne(SKCanvas canvas, float lift)
    {
        canvas.Translate(0, 31 + lift * 2);
        Wing(canvas, new(35, -2), new(-9, -9 - lift * 5), Palette.Dark(Feather, 0.12f));
        canvas.Line(new SKPoint(20, 2), new(4, 3), Palette.Ink, 1.8f);
        using var body = Glyph.Read("M15 2Q28 -6 44 -2Q53 0 63 -3Q53 4 41 5Q27 7 15 2Z");
        canvas.Line(body, Palette.Ink, 2.2f);
        canvas.Fill(body, Feather, Palette.Dark(Feather, 0.12f));
        canvas.Line(new SKPoint(63, -3), new(70, -2), Palette.Ink, 2);
        canvas.Dot(62, -3.6f, 2.2f, Palette.Cinnabar);
        Wing(canvas, new(36, 1), new(-11, 9 - lift * 5), Feather);
    }

    /// <summary>A long wing with its bend in front and dark quills at its end.</summary>
    static void Wing(SKCanvas canvas, SKPoint root, SKPoint reach, SKColor colour)
    {
        SKPoint tip = root + reach + reach, front = root + new SKPoint(8, reach.Y * 1.15f), back = root + new SKPoint(-13, reach.Y * 0.5f);
        using var wing = Build(b =>
        {
            b.MoveTo(root + new SKPoint(7, 0));
            b.QuadTo(front, tip);
            b.QuadTo(back, root + new SKPoint(-9, 0));
            b.Close();
        });
        using var quills = Build(b =>
        {
            b.MoveTo(tip);
            b.QuadTo(back + new SKPoint(1, 0), root + new SKPoint(-8, reach.Y * 0.2f));
        });
        canvas.Line(wing, Palette.Ink, 2.2f);
        canvas.Fill(wing, colour);
        using var dark = Tapered(quills, 6);
        canvas.Fill(dark, Palette.Ink);
    }
}

/// <summary>Cranes that cross the area in a slanted row, from its lower left corner to the upper right one, and after a while the next ones.</summary>
public sealed record Flock(int Count, float Size) : Part
{
    /// <summary>Units a second.</summary>
    public float Speed { get; init; } = 0.2f;

    internal override bool Roams => true;

    protected override void Draw(in Moment now, float share)
    {
        const float pause = 1.3f, beats = 9; // beats in pictures a second
        var luck = new Luck(now.Seed, 0);
        var way = new SKPoint(now.Area.Width, now.Area.Height).Length / now.Unit;
        var along = (now.Time * Speed / way + luck[1]) % pause;
        if (along >= 1) return;
        var width = Size * now.Unit;
        var strength = Math.Min(1, Math.Min(along, 1 - along) * 8);
        for (var i = 0; i < Count; i++)
        {
            var own = new Luck(now.Seed, i + 1);
            var row = (i + 1) / 2 * (i % 2 == 0 ? 1 : -0.8f);
            var drift = MathF.Sin((now.Time * 0.12f + own[0]) * MathF.Tau) * 0.08f;
            var at = now.Place(along - 0.5f, 0.5f - along) + new SKPoint(-MathF.Abs(row) * width * 1.05f, (row * 0.62f + drift) * width);
            var picture = (int)(now.Time * beats + own[1] * Cranes.Frames) % Cranes.Frames;
            now.Batch.Slice(Mote.Crane, picture, Cranes.Frames, at - new SKPoint(width / 2, width / 2), width, now.Dye(SKColors.White, strength));
        }
    }
}
