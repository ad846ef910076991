using SkiaSharp;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>The name of the game, written with a broad brush that runs dry.</summary>
public static class BrushTitle
{
    /// <summary>Strokes as x, y, width triples on a 100 by 100 square.</summary>
    static readonly float[][] Three =
    [
        [18, 17, 4, 25, 22, 15, 50, 20, 10, 73, 16, 15, 82, 21, 4],
        [25, 45, 4, 31, 49, 14, 50, 47, 9, 68, 44, 14, 76, 49, 4],
        [3, 75, 4, 12, 82, 18, 50, 79, 11, 86, 74, 19, 98, 81, 4],
    ];
    static readonly float[][] Realm =
    [
        [12, 8, 3, 18, 15, 14, 17, 50, 10, 16, 80, 12, 11, 97, 3],
        [19, 17, 8, 50, 14, 8, 78, 11, 13, 86, 17, 14, 84, 50, 11, 85, 80, 13, 82, 95, 10, 70, 88, 2],
        [30, 30, 3, 35, 33, 9, 50, 32, 6, 66, 29, 9, 71, 32, 3],
        [33, 49, 3, 37, 51, 8, 50, 50, 6, 62, 48, 8, 67, 50, 3],
        [49, 31, 8, 50, 42, 9, 50, 56, 8, 49, 70, 9],
        [26, 69, 3, 31, 73, 9, 50, 71, 7, 69, 68, 10, 76, 71, 3],
        [55, 54, 2, 62, 59, 10, 70, 67, 4],
        [18, 88, 7, 45, 87, 8, 83, 86, 7],
    ];

    /// <summary>Both characters, one under the other, with a red seal beside them.</summary>
    public static void Draw(SKCanvas canvas, SKRect area)
    {
        var side = Math.Min(area.Width, area.Height * 0.52f);
        canvas.SaveLayer();
        Write(canvas, Three, SKRect.Create(area.MidX - side / 2, area.Top - side * 0.04f, side, side * 0.92f), 3);
        Write(canvas, Realm, SKRect.Create(area.MidX - side * 0.46f, area.Bottom - side * 0.96f, side * 0.92f, side * 0.96f), 8);
        canvas.Restore();
        Seal(canvas, SKRect.Create(area.Right - side * 0.04f, area.MidY - side * 0.2f, side * 0.2f, side * 0.2f), "群雄逐鹿");
    }

    /// <summary>Four characters in a red seal, read downwards from the right.</summary>
    static void Seal(SKCanvas canvas, SKRect area, string words)
    {
        var half = area.Width * 0.43f;
        using var stone = Rounded(area, area.Width * 0.08f);
        canvas.Fill(stone, Palette.Cinnabar);
        for (var i = 0; i < 4; i++)
        {
            var cell = SKRect.Create(i < 2 ? area.MidX : area.MidX - half, i % 2 == 0 ? area.MidY - half : area.MidY, half, half);
            Label(canvas, words[i].ToString(), cell, half * 0.94f, Palette.Paper, SKTextAlign.Center, TitleBold);
        }
    }

    static void Write(SKCanvas canvas, float[][] strokes, SKRect box, int seed)
    {
        foreach (var stroke in strokes)
        {
            var random = new Random(seed++);
            var run = Follow(stroke, box);
            using var body = run.Outline(random);
            canvas.Fill(body, Palette.Ink);
            if (stroke.Length > 9) RunDry(canvas, run, random, box.Width / 100);
        }
    }

    /// <summary>The way of the brush: where its middle passes and how far it spreads.</summary>
    readonly record struct Run(SKPoint[] Middle, float[] Spread)
    {
        public int Last => Middle.Length - 1;

        /// <summary>A point across the brush, from -1 at one edge to 1 at the other.</summary>
        public SKPoint Across(int step, float share)
        {
            var along = Middle[Math.Min(Last, step + 1)] - Middle[Math.Max(0, step - 1)];
            var reach = Spread[step] * share / Math.Max(0.01f, along.Length);
            return Middle[step] + new SKPoint(-along.Y * reach, along.X * reach);
        }

        public SKPath Outline(Random random)
        {
            var outline = new List<SKPoint>();
            for (var i = 0; i <= Last; i++) outline.Add(Across(i, 1 + (random.NextSingle() - 0.5f) * 0.09f));
            for (var i = Last; i >= 0; i--) outline.Add(Across(i, -1 + (random.NextSingle() - 0.5f) * 0.09f));
            return Polygon([.. outline]);
        }
    }

    static Run Follow(float[] stroke, SKRect box)
    {
        const int steps = 70;
        var run = new Run(new SKPoint[steps + 1], new float[steps + 1]);
        for (var i = 0; i <= steps; i++)
        {
            var (x, y, width) = At(stroke, i / (float)steps);
            run.Middle[i] = new SKPoint(box.Left + x * box.Width / 100, box.Top + y * box.Height / 100);
            run.Spread[i] = width * box.Width / 200;
        }
        return run;
    }

    /// <summary>Hairs without ink leave the ground showing towards the end of a stroke.</summary>
    static void RunDry(SKCanvas canvas, Run run, Random random, float unit)
    {
        using var wipe = new SKPaint { BlendMode = SKBlendMode.DstOut, IsAntialias = true, Color = SKColors.Black.WithAlpha(190) };
        for (var hair = 0; hair < 9; hair++)
        {
            var share = random.NextSingle() * 1.8f - 0.9f;
            var from = (int)(run.Last * (0.35f + random.NextSingle() * 0.4f));
            var to = Math.Min(run.Last - 2, from + 8 + random.Next(24));
            using var gap = Build(b => b.AddPoly([.. Enumerable.Range(from, to - from + 1).Select(i => run.Across(i, share))], false));
            using var streak = Tapered(gap, unit * (0.5f + random.NextSingle() * 0.8f));
            canvas.DrawPath(streak, wipe);
        }
    }

    /// <summary>A smooth run through the points of a stroke.</summary>
    static (float X, float Y, float Width) At(float[] stroke, float t)
    {
        var last = stroke.Length / 3 - 1;
        var place = t * last;
        var i = Math.Min((int)place, last - 1);
        var u = place - i;
        float Blend(int part)
        {
            float Value(int k) => stroke[Math.Clamp(k, 0, last) * 3 + part];
            var (a, b, c, d) = (Value(i - 1), Value(i), Value(i + 1), Value(i + 2));
            return b + 0.5f * u * (c - a + u * (2 * a - 5 * b + 4 * c - d + u * (3 * (b - c) + d - a)));
        }
        return (Blend(0), Blend(1), Math.Max(0.5f, Blend(2)));
    }
}
