using SkiaSharp;

namespace Art;

/// <summary>The places of honour on which lords measure themselves. What stands around them keeps clear of the middle, where they fight.</summary>
static class Courts
{
    const float Wide = 19, Deep = 15, High = 0.55f, Medal = 7.2f;

    static readonly SKRect Floor = new(-Wide, -Deep, Wide, Deep);
    static readonly SKColor Inlay = Palette.Mix(Pigment.Slate, Pigment.Stone, 0.35f);
    static readonly SKColor Trim = Palette.Mix(Palette.Cinnabar, Pigment.Stone, 0.34f);
    static readonly SKColor Cloth = Palette.Mix(Palette.Cinnabar, Palette.Lacquer, 0.2f);

    // ---- what is walked on ------------------------------------------------------------------------------------

    /// <summary>A terrace of stone slabs with the eight trigrams let into its middle.</summary>
    public static void Terrace(SKCanvas canvas, Oblique view)
    {
        Raise(canvas, view, Pigment.Stone);
        canvas.On(view.Ground(0, 0, High), () =>
        {
            PlaceBrush.Pave(canvas, Floor, Pigment.Stone);
            Frame(canvas, Palette.Mix(Pigment.Stone, Pigment.Slate, 0.3f), Palette.Light(Pigment.Stone, 0.34f));
            Wear(canvas, 3);
            canvas.Dot(0, 0, Medal, Palette.Mix(Pigment.Stone, Pigment.Slate, 0.22f).WithAlpha(200));
            Trigrams(canvas, Trim, Inlay, Palette.Mix(Pigment.Stone, Palette.Paper, 0.45f));
        });
    }

    /// <summary>A stage of planks under a carpet with golden seams.</summary>
    public static void Stage(SKCanvas canvas, Oblique view)
    {
        var timber = Palette.Mix(Palette.Wood, Pigment.Ochre, 0.5f);
        Raise(canvas, view, timber);
        canvas.On(view.Ground(0, 0, High), () =>
        {
            canvas.Box(Floor.Left, Floor.Top, Floor.Width, Floor.Height, timber);
            for (var (row, y) = (0, Floor.Top); y < Floor.Bottom; row++, y++)
            {
                var tone = Chance.At(row, 1, 71) < 0.5f ? Palette.Ink : Palette.GoldLight;
                canvas.Box(Floor.Left, y, Floor.Width, 1, tone.WithAlpha((byte)(14 + 22 * Chance.At(row, 2, 71))));
                canvas.Box(Floor.Left, y, Floor.Width, 0.07f, Palette.Ink.WithAlpha(120));
                for (var x = Floor.Left + 9 * Chance.At(row, 3, 71); x < Floor.Right; x += 9) canvas.Box(x, y, 0.08f, 1, Palette.Ink.WithAlpha(120));
            }
            Frame(canvas, Palette.Mix(Palette.Lacquer, Palette.Cinnabar, 0.3f), Palette.Mix(Palette.Gold, timber, 0.25f));
            var carpet = SKRect.Inflate(Floor, -4.4f, -4);
            canvas.Box(carpet.Left + 0.2f, carpet.Top + 0.25f, carpet.Width, carpet.Height, Palette.Ink.WithAlpha(90));
            using var cloth = Brush.Plain(carpet);
            canvas.Wash(cloth, carpet.Location, new SKPoint(carpet.Right, carpet.Bottom),
                Palette.Mix(Cloth, timber, 0.16f), Palette.Mix(Cloth, Palette.Ink, 0.22f));
            foreach (var (inset, width) in new[] { (0.5f, 0.22f), (1.1f, 0.1f) })
            {
                using var seam = Brush.Plain(SKRect.Inflate(carpet, -inset, -inset));
                canvas.Line(seam, Palette.Mix(Palette.Gold, Cloth, 0.2f), width);
            }
            Wear(canvas, 8);
            var thread = Palette.Mix(Palette.Gold, Cloth, 0.22f);
            Trigrams(canvas, thread, thread, Palette.Mix(Cloth, Palette.Ink, 0.35f));
        });
    }

    /// <summary>The two sides of a terrace that are seen, and its shadow.</summary>
    static void Raise(SKCanvas canvas, Oblique view, SKColor stone)
    {
        SKPoint At(float x, float y, float z = 0) => view.At(x, y, z);
        using var shade = Brush.Polygon(
            At(-Wide, Deep), At(-Wide + 0.6f, Deep + 0.9f), At(Wide + 0.9f, Deep + 0.9f), At(Wide + 0.9f, -Deep + 0.6f), At(Wide, -Deep));
        Ink.Shadow(canvas, shade, 0, 2, 7, 120);
        using var left = Brush.Polygon(At(-Wide, Deep, High), At(Wide, Deep, High), At(Wide, Deep), At(-Wide, Deep));
        using var right = Brush.Polygon(At(Wide, Deep, High), At(Wide, -Deep, High), At(Wide, -Deep), At(Wide, Deep));
        canvas.Fill(left, Palette.Mix(stone, Palette.Ink, 0.25f));
        canvas.Fill(right, Palette.Mix(stone, Palette.Ink, 0.45f));
    }

    /// <summary>The border of a terrace: a band with a meander between two lines.</summary>
    static void Frame(SKCanvas canvas, SKColor band, SKColor line)
    {
        using var middle = Brush.Plain(SKRect.Inflate(Floor, -0.9f, -0.9f));
        using var square = Brush.Nib(band, 1.8f);
        canvas.DrawPath(middle, square);
        foreach (var inset in new[] { 0.12f, 1.78f })
        {
            using var edge = Brush.Plain(SKRect.Inflate(Floor, -inset, -inset));
            canvas.Line(edge, line, 0.16f);
        }
        using var builder = new SKPathBuilder();
        foreach (var side in new[] { -1, 1 })
        {
            for (var x = -Wide + 2.2f; x < Wide - 2.4f; x += 1.44f) Key(x, side * (Deep - 0.9f), false);
            for (var y = -Deep + 2.2f; y < Deep - 2.4f; y += 1.44f) Key(side * (Wide - 0.9f), y, true);
        }
        using var keys = builder.Detach();
        using var pen = Brush.Nib(line.WithAlpha(170), 0.11f);
        canvas.DrawPath(keys, pen);

        void Key(float x, float y, bool upright)
        {
            ReadOnlySpan<SKPoint> way = [new(0, 0.4f), new(0, -0.4f), new(0.96f, -0.4f), new(0.96f, 0.16f), new(0.46f, 0.16f), new(0.46f, -0.08f)];
            for (var i = 0; i < way.Length; i++)
            {
                var at = upright ? new SKPoint(x + way[i].Y, y + way[i].X) : new SKPoint(x + way[i].X, y + way[i].Y);
                if (i == 0) builder.MoveTo(at); else builder.LineTo(at);
            }
        }
    }

    static void Trigrams(SKCanvas canvas, SKColor rings, SKColor dark, SKColor light)
    {
        foreach (var (radius, width) in new[] { (Medal, 0.34f), (Medal - 0.55f, 0.12f), (3.5f, 0.2f) })
        {
            using var ring = Brush.Ellipse(SKRect.Create(-radius, -radius, radius * 2, radius * 2));
            canvas.Line(ring, rings, width);
        }
        for (var i = 0; i < 8; i++)
        {
            canvas.Save();
            canvas.RotateDegrees(i * 45);
            for (var line = 0; line < 3; line++)
            {
                var y = -4.35f - line * 0.68f;
                if ((i >> line & 1) == 0) canvas.Box(-1.25f, y, 2.5f, 0.36f, dark);
                else foreach (var x in new[] { -1.25f, 0.25f }) canvas.Box(x, y, 1, 0.36f, dark);
            }
            canvas.Restore();
        }
        const float half = 1.6f;
        canvas.Dot(0, 0, half * 2, light);
        using var builder = new SKPathBuilder();
        builder.AddArc(SKRect.Create(-half * 2, -half * 2, half * 4, half * 4), 90, 180);
        builder.ArcTo(SKRect.Create(-half, -half * 2, half * 2, half * 2), 270, 180, false);
        builder.ArcTo(SKRect.Create(-half, 0, half * 2, half * 2), 270, -180, false);
        builder.Close();
        using var fish = builder.Detach();
        canvas.Fill(fish, dark);
        canvas.Dot(0, -half, 0.42f, light);
        canvas.Dot(0, half, 0.42f, dark);
    }

    /// <summary>Where many feet have trodden, floors are lighter; in corners lie dust and shade.</summary>
    static void Wear(SKCanvas canvas, int seed)
    {
        canvas.Save();
        canvas.ClipRect(Floor);
        PlaceBrush.Glow(canvas, new SKPoint(0, 0), 15, Palette.GoldLight.WithAlpha(52));
        for (var i = 0; i < 26; i++)
        {
            var at = new SKPoint(Wide * (Chance.At(i, 1, seed) * 2 - 1), Deep * (Chance.At(i, 2, seed) * 2 - 1));
            var stain = (i % 3 == 0 ? Pigment.Earth : Palette.Ink).WithAlpha((byte)(20 + 30 * Chance.At(i, 4, seed)));
            PlaceBrush.Glow(canvas, at, 2 + 4 * Chance.At(i, 3, seed), stain);
        }
        canvas.Restore();
    }

    // ---- what stands around it --------------------------------------------------------------------------------

    /// <summary>Soldiers off duty behind a rope, banners, drums, and on the near sides what they practise with.</summary>
    public static void Surround(Action<float, float, Piece> put)
    {
        Piece[] banners = [YardProps.Banner("武", Cloth, 5.2f), YardProps.Banner("勇", Pigment.Azurite, 5.2f)];
        for (var i = 0; i < 8; i++) put(-Wide + 2.5f + i * 4.9f, -Deep - 3.4f, banners[i % 2]);
        for (var i = 0; i < 6; i++) put(-Wide - 3.4f, -Deep + 2.5f + i * 4.9f, banners[(i + 1) % 2]);
        for (var i = 0; i < 22; i++)
        {
            if (i % 6 == 5) continue;
            var (along, back) = (-Wide + 1.4f + i * 1.7f, Chance.At(i, 1, 73));
            put(along, -Deep - 1.6f - back, Onlooker(i));
            if (i < 17) put(-Wide - 1.6f - back, -Deep + 1.4f + i * 1.7f, Onlooker(i + 40));
        }
        foreach (var x in new[] { -8.6f, 8.6f }) put(x, -Deep - 1.2f, YardProps.Drum(1.3f));
        (float X, float Y, Piece Piece)[] tools =
        [
            (-14, Deep + 3, YardProps.Rack), (-9.5f, Deep + 3.4f, YardProps.Bows), (-4.5f, Deep + 3, YardProps.Rack), (1, Deep + 4.4f, YardProps.Hay(1.3f)),
            (4.5f, Deep + 3.6f, YardProps.Crates), (Wide + 3, -11, YardProps.Target), (Wide + 3, -7.4f, YardProps.Target), (Wide + 3, -3.8f, YardProps.Target),
            (Wide + 3.4f, 1.5f, YardProps.Dummy), (Wide + 4.6f, 4, YardProps.Dummy), (Wide + 3.4f, 6.5f, YardProps.Dummy),
            (Wide + 3.6f, 11, YardProps.Horse(Palette.Wood)),
        ];
        foreach (var (x, y, piece) in tools) put(x, y, piece);
    }

    static Piece Onlooker(int number) => (canvas, view) =>
    {
        PuppetKind[] kinds = [PuppetKind.Spearman, PuppetKind.Archer, PuppetKind.Swordsman, PuppetKind.Spearman, PuppetKind.Crossbowman];
        var foot = view.At(0, 0);
        PlaceBrush.Glow(canvas, foot, view.Scale * 0.8f, Palette.Ink.WithAlpha(110));
        canvas.Save();
        canvas.Translate(foot.X, foot.Y);
        canvas.Scale(view.Scale * 2.2f);
        Puppet.Draw(canvas, kinds[number % kinds.Length], "Idle", Chance.At(number, 1, 74), Palette.Camp[1 + number % 3], Chance.At(number, 2, 74) < 0.3f);
        canvas.Restore();
    };
}
