using SkiaSharp;

namespace Art;

/// <summary>What keeps an open field from looking flat. All of it lies on the ground, as armies march over it.</summary>
static class FieldRelief
{
    /// <summary>Low rises of the land: a lit back, a shaded foot, and the dry strokes by which a painter tells how the ground falls.</summary>
    public static void PaintSwells(SKCanvas canvas, SKSize field, FieldGround ground)
    {
        const float wide = 430, high = 250;
        var (shade, light) = ground switch
        {
            FieldGround.Snow => (Palette.Mix(Pigment.Azurite, Palette.InkSoft, 0.3f), Palette.Light(Palette.Paper, 0.8f)),
            FieldGround.Earth => (Palette.Mix(Palette.Wood, Palette.Ink, 0.35f), Palette.Mix(Palette.GoldLight, Palette.Paper, 0.4f)),
            _ => (Palette.Mix(Palette.Jade, Palette.Ink, 0.6f), Palette.Mix(Palette.Jade, Palette.GoldLight, 0.7f)),
        };
        for (var row = 0; row * high < field.Height + high; row++)
            for (var column = 0; column * wide < field.Width + wide; column++)
            {
                var seed = row * 37 + column;
                if (Chance.At(seed, 1, 81) < 0.42f) continue;
                var at = new SKPoint((column + (row & 1) * 0.5f + 0.9f * Chance.At(seed, 2, 81)) * wide, (row + 0.9f * Chance.At(seed, 3, 81)) * high);
                Swell(canvas, at, wide * (0.26f + 0.5f * Chance.At(seed, 4, 81)), shade, light, seed);
            }
    }

    static void Swell(SKCanvas canvas, SKPoint at, float half, SKColor shade, SKColor light, int seed)
    {
        var high = half * (0.16f + 0.12f * Chance.At(seed, 1, 82));
        var crest = new SKPoint[9];
        for (var i = 0; i < crest.Length; i++)
        {
            var t = i / (crest.Length - 1f) * 2 - 1;
            var lean = t - 0.5f * (Chance.At(seed, 2, 82) - 0.5f) * (1 - t * t); // no two fall alike on both sides
            crest[i] = at + new SKPoint(t * half, high * (lean * lean * 0.9f - 0.9f + 0.3f * (Chance.At(seed, i, 83) - 0.5f)));
        }
        using var back = PlaceBrush.Smooth(crest, false);
        using var body = new SKPathBuilder(back);
        body.QuadTo(at + new SKPoint(half * 0.4f, high * 0.9f), at + new SKPoint(-half * 0.1f, high * 0.5f));
        body.Close();
        using var hill = body.Detach();
        canvas.Save();
        canvas.ClipPath(hill, SKClipOperation.Intersect, true);
        canvas.Wash(hill, at - new SKPoint(0, high), at + new SKPoint(high * 0.2f, high * 0.45f), light.WithAlpha(58), light.WithAlpha(0));
        canvas.Restore();
        // Behind the crest the ground falls away into shade.
        canvas.Save();
        canvas.ClipPath(hill, SKClipOperation.Difference, true);
        foreach (var (width, strength) in new[] { (40f, 9), (24f, 11), (11f, 14) }) canvas.Line(back, shade.WithAlpha((byte)strength), width);
        canvas.Restore();
        Ink.Stroke(canvas, PlaceBrush.Bend(crest), 2.6f, shade.WithAlpha(70));
        for (var i = 1; i < 9; i++)
        {
            var from = crest[i * (crest.Length - 1) / 9] + new SKPoint(half * 0.12f * (Chance.At(seed, i, 84) - 0.5f), 5 + 7 * Chance.At(seed, i, 85));
            var lean = (from.X - at.X) * 0.16f;
            var fall = high * (0.22f + 0.4f * Chance.At(seed, i, 86));
            var way = PlaceBrush.Bend([from, from + new SKPoint(lean * 0.4f, fall * 0.5f), from + new SKPoint(lean, fall)]);
            Ink.Stroke(canvas, way, 2.2f, shade.WithAlpha(46));
        }
    }

    static readonly SKColor[] Crops =
    [
        Palette.Mix(Palette.Gold, Palette.Jade, 0.34f), Palette.Mix(Pigment.Earth, Palette.Wood, 0.25f), Palette.Mix(Palette.Jade, Palette.Gold, 0.22f),
        Palette.Mix(Pigment.Thatch, Palette.Paper, 0.12f),
    ];

    /// <summary>A strip of farmland over which armies have marched: crops or stubble, trodden down here and there.</summary>
    public static void PaintStrip(SKCanvas canvas, Oblique view, int seed) => canvas.On(view.Ground(0, 0), () =>
    {
        var strip = new SKRect(-7.2f, -5.3f, 7.2f, 5.3f);
        var crop = Crops[(int)(Chance.At(seed, 1, 92) * Crops.Length)];
        canvas.SaveLayer();
        canvas.Box(strip.Left, strip.Top, strip.Width, strip.Height, crop.WithAlpha(74));
        for (var y = strip.Top + 0.4f; y < strip.Bottom; y += 0.94f)
        {
            canvas.Line(new SKPoint(strip.Left + 0.3f, y + 0.16f), new SKPoint(strip.Right - 0.3f, y + 0.16f), Palette.Ink.WithAlpha(34), 0.24f);
            canvas.Line(new SKPoint(strip.Left + 0.3f, y), new SKPoint(strip.Right - 0.3f, y), Palette.Light(crop, 0.25f).WithAlpha(84), 0.2f);
        }
        for (var i = 0; i < 9; i++)
        {
            var trodden = new SKPoint(strip.Width * (Chance.At(seed, i, 93) - 0.5f), strip.Height * (Chance.At(seed, i, 94) - 0.5f));
            PlaceBrush.Glow(canvas, trodden, 1.6f + 3.4f * Chance.At(seed, i, 95), SKColors.Black.WithAlpha(210), SKBlendMode.DstOut);
        }
        canvas.Restore();
    });
}
