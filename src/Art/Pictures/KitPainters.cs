using SkiaSharp;
using static Art.Brush;
using static Art.Frames;
using static Art.KitTools;

namespace Art;

/// <summary>The pieces that layouts are put together from: frames, buttons, tabs, bars, marks, icons.</summary>
static class KitPainters
{
    /// <summary>Both ends keep their shape, the whole grows with its height.</summary>
    static SKRect Ends(float each) => new(each, 0, each, 0);
    static SKRect Edge(float each) => new(each, each, each, each);

    const float CornerFade = 66, CornerStart = 16;

    public static readonly Dictionary<string, Painter> All = new()
    {
        ["window"] = new((c, r, w) => Window(c, r, "", closable: false, curtain: w[0] != "plain"), 800, 320, new SKRect(60, 90, 60, 150)),
        ["curtain"] = new((c, r, _) => Curtain(c, r), 450, 50),
        ["title"] = new((c, r, w) => Plaque(c, r, "", Dyes.Find(w[0])), 248, 72, Ends(40)),
        ["panel"] = new((c, r, w) =>
        {
            if (w[0] == "dark") DarkPanel(c, r); else Panel(c, r);
        }, 96, 96, Edge(32)),
        ["paper"] = new(Sheet, 96, 96, Edge(24)),
        ["row"] = new((c, r, w) => Row(c, r, w[0] == "on"), 96, 52, Edge(14)),
        ["note"] = new((c, r, _) =>
        {
            using var note = Chamfered(r, 8);
            Ink.Shadow(c, note, 0, 4, 5, 130);
            c.Fill(note, Palette.Lacquer, Palette.LacquerDeep);
            Gild(c, note, 2);
            Frets(c, Inset(r, 8), 8, Palette.Gold.WithAlpha(120));
        }, 96, 96, Edge(30)),
        ["bubble"] = new((c, r, w) => SpeechBubble(c, r, w[0] switch
        {
            "left" => new SKPoint(r.Left + 44, r.Bottom + 30), "right" => new SKPoint(r.Right - 44, r.Bottom + 30), _ => new SKPoint(r.MidX, r.MidY),
        }), 200, 80, new SKRect(80, 24, 80, 24)),
        ["dim"] = new((c, r, _) => Dim(c, r), 8, 8),
        ["divider"] = new((c, r, w) => Divider(c, r, w[0] == "gold" ? Palette.Gold : Palette.Wood), 256, 12),
        ["button"] = new((c, r, w) => ButtonBody(c, r, Dyes.Find(w[0]), w.One<Look>(1), w[2] == "long"), 152, 52, Ends(46)),
        ["tab"] = new((c, r, w) => Show(c, r, w.One<Look>(1), () => Tab(c, r, "", w[0] == "on")), 136, 52, Ends(24)),
        ["top-tab"] = new((c, r, w) => Show(c, r, w.One<Look>(1), () => TopTab(c, r, w[0] == "on")), 136, 48, Ends(24)),
        ["disc"] = new((c, r, w) => Show(c, r, w.One<Look>(1), () =>
        {
            Disc(c, r, Dyes.Find(w[0]));
            if (w[2] != "") Icons.Draw(c, w[2], Inset(r, r.Width * 0.25f));
        }), 80, 80),
        ["medal"] = new((c, r, w) => Show(c, r, w.One<Look>(0), () =>
        {
            Disc(c, r, Dyes.Find(w[1]));
            Icons.Draw(c, w[2], Inset(r, r.Width * 0.17f));
        }), 64, 64),
        ["socket"] = new((c, r, _) =>
        {
            using var well = Ellipse(r);
            c.Fill(well, Palette.LacquerDeep.WithAlpha(200));
            c.Line(well, Palette.Gold.WithAlpha(110), 1.4f);
        }, 66, 66),
        // Deepest along the edge of the picture on which it lies; it begins softly.
        ["shade"] = new((c, r, w) =>
        {
            var (clear, deep) = (Palette.LacquerDeep.WithAlpha(0), Palette.LacquerDeep.WithAlpha(215));
            var (right, down) = (new SKPoint(r.Right, r.Top), new SKPoint(r.Left, r.Bottom));
            var (along, across) = w[0] == "foot" ? (right, down) : (down, right);
            using var depth = SKShader.CreateLinearGradient(r.Location, across, [clear, deep], SKShaderTileMode.Clamp);
            using var start = SKShader.CreateLinearGradient(r.Location, along, [SKColors.Transparent, SKColors.Black], [0, 0.42f], SKShaderTileMode.Clamp);
            using var both = SKShader.CreateCompose(start, depth, SKBlendMode.SrcIn);
            using var paint = new SKPaint { Shader = both };
            c.DrawRect(r, paint);
        }, 76, 140, new SKRect(0, 60, 0, 20)),
        // Lies in the upper right corner of the picture and ends as softly as a shadow on both other sides; below another one it also begins softly.
        ["corner"] = new((c, r, w) =>
        {
            const int steps = 12;
            var stops = Enumerable.Range(0, steps + 1).Select(i => (float)i / steps).ToArray();
            SKColor[] fade = [.. stops.Select(t => SKColors.Black.WithAlpha((byte)(255 * t * t * (3 - 2 * t))))];
            using var across = SKShader.CreateLinearGradient(r.Location, new SKPoint(r.Left + CornerFade, r.Top), fade, stops, SKShaderTileMode.Clamp);
            using var up = SKShader.CreateLinearGradient(
                new SKPoint(r.Left, r.Bottom), new SKPoint(r.Left, r.Bottom - CornerFade), fade, stops, SKShaderTileMode.Clamp);
            using var down = SKShader.CreateLinearGradient(
                r.Location, new SKPoint(r.Left, r.Top + (w[0] == "below" ? CornerStart : 0.01f)), fade, stops, SKShaderTileMode.Clamp);
            using var upright = SKShader.CreateCompose(up, down, SKBlendMode.SrcIn);
            using var both = SKShader.CreateCompose(across, upright, SKBlendMode.SrcIn);
            using var dark = SKColorFilter.CreateBlendMode(Palette.Mix(Palette.LacquerDeep, Palette.Lacquer, 0.4f).WithAlpha(222), SKBlendMode.SrcIn);
            using var paint = new SKPaint { Shader = both, ColorFilter = dark };
            c.DrawRect(r, paint);
        }, 96, 96, new SKRect(CornerFade, 0, 0, CornerFade)),
        ["check"] = new((c, r, w) => CheckBox(c, r, w[0] == "on"), 36, 36),
        ["radio"] = new((c, r, w) => Radio(c, r, w[0] == "on"), 36, 36),
        ["input"] = new((c, r, w) => TextInput(c, r, "", focused: w[0] == "on"), 96, 52, Ends(24)),
        ["bar"] = new((c, r, w) =>
        {
            if (w[0] == "") BarFrame(c, r); else BarFill(c, r, w.One<BarColour>(0));
        }, 96, 26, Ends(16)),
        ["scroll-groove"] = new((c, r, _) =>
        {
            using var groove = Rounded(r, r.Width / 2);
            c.Fill(groove, Palette.Wood.WithAlpha(110));
        }, 10, 48, new SKRect(0, 8, 0, 8)),
        ["scroll-grip"] = new((c, r, _) => ScrollBar(c, r, 0, 1), 10, 48, new SKRect(0, 8, 0, 8)),
        ["red-point"] = new((c, r, _) => RedPoint(c, new SKPoint(r.MidX, r.MidY), r.Height), 18, 18),
        ["online"] = new((c, r, _) => Lamp(c, new SKPoint(r.MidX, r.MidY), r.Height), 18, 18),
        ["red-count"] = new((c, r, _) =>
        {
            using var drop = Rounded(r, r.Height / 2);
            Ink.Shadow(c, drop, 0, r.Height * 0.06f, r.Height * 0.06f, 130);
            c.Fill(drop, SKColor.Parse("#FF6A4D"), SKColor.Parse("#D2261C"));
            c.Line(drop, SKColor.Parse("#FFF2D8"), r.Height * 0.09f);
        }, 40, 26, Ends(13)),
        ["resource-plate"] = new((c, r, _) =>
        {
            using var plate = Rounded(r, r.Height * 0.24f);
            c.Fill(plate, Palette.LacquerDeep.WithAlpha(225), Palette.Lacquer.WithAlpha(225));
            Gild(c, plate, r.Height * 0.042f);
        }, 96, 36, Ends(16)),
        ["avatar"] = new((c, r, _) => AvatarRing(c, r), 112, 112),
        ["item"] = new((c, r, w) =>
        {
            switch (w[0])
            {
                case "empty": EmptySlot(c, r); break;
                case "chosen": Chosen(c, r); break;
                case "locked": EmptySlot(c, r); Icons.Draw(c, "lock", Inset(r, r.Width * 0.28f)); break;
                default: ItemFrame(c, r, w.Number(0)); break;
            }
        }, 80, 80),
        ["card-back"] = new((c, r, w) => CardBack(c, r, w.Number(0)), 208, 288),
        ["card-reverse"] = new((c, r, w) => CardReverse(c, r, w[0]), 208, 288),
        ["card-front"] = new((c, r, w) => CardFront(c, r, w.Number(0)), 208, 288),
        ["ribbon"] = new((c, r, w) => Ribbon(c, SKRect.Create(r.Left + 6, r.Top - 8, 96, 96),
            w[1] == "" ? new string('\u3000', 3) : w[1], w.One<RibbonKind>(0)), 80, 30),
        ["camp-seal"] = new((c, r, w) => CampSeal(c, r, w.Number(0)), 40, 40),
        ["lit-icon"] = new((c, r, w) => Show(c, r, w.One<Look>(1), () => Icons.Draw(c, w[0], r)), 64, 64),
        ["icon"] = new((c, r, w) => Icons.Draw(c, w[0], r, w[1] == "" ? null : Dyes.Find(w[1])), 64, 64),
        ["dyed"] = new((c, r, w) =>
        {
            Icons.Draw(c, w[0], r);
            using var half = new SKPaint { Color = SKColors.White.WithAlpha(165) };
            c.SaveLayer(half);
            Icons.Draw(c, w[0], r, Dyes.Find(w[1]));
            c.Restore();
        }, 64, 64),
        ["pair"] = new((c, r, w) =>
        {
            Icons.Draw(c, w[0], new SKRect(r.Left, r.Top, r.Left + r.Width * 0.88f, r.Top + r.Height * 0.88f));
            Icons.Draw(c, w[1], new SKRect(r.Left + r.Width * 0.48f, r.Top + r.Height * 0.48f, r.Right, r.Bottom), w[2] == "" ? null : Dyes.Find(w[2]));
        }, 64, 64),
        ["stack"] = new((c, r, w) =>
        {
            foreach (var (x, y) in ((float, float)[])[(0.02f, 0.3f), (0.4f, 0.34f), (0.2f, 0.02f)])
                Icons.Draw(c, w[0], SKRect.Create(r.Left + x * r.Width, r.Top + y * r.Height, r.Width * 0.6f, r.Height * 0.6f),
                    w[1] == "" ? null : Dyes.Find(w[1]));
        }, 64, 64),
        ["hoard"] = new(Hoard, 132, 96),
        ["sign"] = new(Sign, 64, 64),
        ["word"] = new(Word, 0, 48),
        ["label"] = new((c, r, w) => Plaque(c, r, w[0], Dyes.Find(w[1])), 120, 40),
        ["slip"] = new((c, r, w) =>
        {
            using var slip = Chamfered(r, r.Height * 0.16f);
            c.Fill(slip, Palette.Light(Dyes.Find(w[1]), 0.2f), Palette.Dark(Dyes.Find(w[1]), 0.25f));
            c.Line(slip, Palette.GoldLight, r.Height * 0.05f);
            Label(c, w[0], r, r.Height * 0.66f, Cream, SKTextAlign.Center, TitleBold, Palette.Dark(Dyes.Find(w[1]), 0.65f));
        }, 72, 28),
        ["flag"] = new(Flag, 96, 128),
        ["state-flag"] = new(StateFlag, 96, 128),
        ["stone"] = new((c, r, w) => Stone(c, r, w[0], w[1], w[2] == "shard"), 64, 64),
        ["seal-wheel"] = new((c, r, _) => SealWheel.Plate(c, r), 470, 470),
        ["seal-heart"] = new((c, r, w) => SealWheel.Heart(c, r, w[0], Dyes.Find(w[1]), w[2] != "asleep"), 72, 72),
        ["seal-hollow"] = new((c, r, w) => SealWheel.Hollow(c, r, w[0] == "open"), 92, 92),
        ["cords"] = new((c, r, _) => SealWheel.Cords(c, r), 92, 20),
        ["tassel"] = new((c, r, _) => Tassel(c, r.MidX, r.Top + r.Height * 0.16f, r.Height * 0.8f), 28, 56),
    };

    /// <summary>A plain sheet of old paper with a worn edge.</summary>
    static void Sheet(SKCanvas canvas, SKRect area, Words words)
    {
        using var page = Rounded(area, 4);
        Ink.Shadow(canvas, page, 0, 3, 4, 90);
        OldPaper(canvas, page, words[0] == "light" ? Palette.Light(Palette.Paper, 0.35f) : Palette.Paper, 8);
        canvas.Line(page, Palette.Wood.WithAlpha(150), 1.4f);
    }

    /// <summary>A heap of gold in its own light: how many ingots lie in the lowest row, and "chest" for one behind them.</summary>
    static void Hoard(SKCanvas canvas, SKRect area, Words words)
    {
        var (row, chest) = (words.Number(0, 1), words[1] == "chest");
        var centre = new SKPoint(area.MidX, area.MidY + area.Height * 0.06f);
        using (var light = SKShader.CreateRadialGradient(centre, area.Height * 0.62f,
            [SKColor.Parse("#B0FFDF8A"), SKColor.Parse("#00FFDF8A")], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = light }) canvas.DrawRect(area, paint);
        if (chest) Icons.Draw(canvas, "chest-open", Square(area.MidX, area.Top + area.Height * 0.42f, area.Height * 0.86f));
        const float across = 0.66f, up = 0.34f;
        var side = Math.Min(area.Height * (chest ? 0.42f : 0.74f), area.Width * 0.98f / (1 + (row - 1) * across));
        for (var level = 0; level < (chest ? Math.Min(2, row) : row); level++)
            for (var i = 0; i < row - level; i++)
                Icons.Draw(canvas, "gold", Square(area.MidX + (i - (row - level - 1) / 2f) * side * across, area.Bottom - side * (0.42f + level * up), side));
    }

    static readonly SKColor Cream = SKColor.Parse("#FFF2CF");

    /// <summary>Big brushed characters: text, colour and script.</summary>
    static void Word(SKCanvas canvas, SKRect area, Words words)
    {
        using var image = Calligraphy.Paint(words[0], words[1] == "" ? Palette.Gold : Dyes.Find(words[1]), words.One<Script>(2));
        var side = area.Width / words[0].Length * 1.24f; // the cells leave room for the glow, so neighbours overlap
        for (var i = 0; i < words[0].Length; i++)
        {
            var centre = area.Left + (i + 0.5f) * area.Width / words[0].Length;
            canvas.DrawImage(image, SKRect.Create(i * Calligraphy.Cell, 0, Calligraphy.Cell, Calligraphy.Cell),
                Square(centre, area.MidY, side), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
    }

    /// <summary>One character on a ground that says what it belongs to: "disc", "tablet", "shield" or "scroll", its colour, the character.</summary>
    static void Sign(SKCanvas canvas, SKRect area, Words words)
    {
        var (colour, h) = (Dyes.Find(words[1]), area.Height);
        if (words[0] == "scroll")
        {
            Icons.Draw(canvas, "exp", area, colour);
            using var face = Plain(Inset(area, h * 0.24f, h * 0.26f));
            canvas.Fill(face, Palette.Paper);
            Label(canvas, words[2], area, h * 0.46f, Palette.Dark(colour, 0.3f), SKTextAlign.Center, TitleBold);
            return;
        }
        using var shape = words[0] switch
        {
            "tablet" => Notched(Inset(area, h * 0.04f), h * 0.14f),
            "shield" => Build(b =>
            {
                b.MoveTo(area.MidX, area.Top + h * 0.03f);
                b.QuadTo(area.Right - h * 0.16f, area.Top + h * 0.16f, area.Right - h * 0.05f, area.Top + h * 0.14f);
                b.CubicTo(area.Right, area.MidY + h * 0.12f, area.MidX + h * 0.26f, area.Bottom - h * 0.12f, area.MidX, area.Bottom - h * 0.02f);
                b.CubicTo(area.MidX - h * 0.26f, area.Bottom - h * 0.12f, area.Left, area.MidY + h * 0.12f, area.Left + h * 0.05f, area.Top + h * 0.14f);
                b.QuadTo(area.Left + h * 0.16f, area.Top + h * 0.16f, area.MidX, area.Top + h * 0.03f);
                b.Close();
            }),
            _ => Ellipse(Inset(area, h * 0.04f)),
        };
        Ink.Shadow(canvas, shape, 0, h * 0.03f, h * 0.03f, 130);
        Lacquer(canvas, shape, colour, h * 0.08f);
        Mottle(canvas, shape, Palette.Light(colour, 0.4f).WithAlpha(50));
        Gild(canvas, shape, h * 0.055f);
        Label(canvas, words[2], Inset(area, h * 0.14f), h * 0.56f, Palette.GoldLight, SKTextAlign.Center, TitleBold, Palette.Dark(colour, 0.75f));
    }

    /// <summary>A raw stone with a carved sign, or a splinter of one: an outline in hundredths, broken faces around a smooth one.</summary>
    static void Stone(SKCanvas canvas, SKRect area, string dye, string sign, bool shard)
    {
        (float X, float Y)[] outline = shard
            ? [(27, 12), (58, 3), (95, 33), (88, 78), (52, 97), (31, 86), (4, 62), (14, 44)]
            : [(34, 6), (68, 4), (93, 25), (97, 62), (79, 94), (25, 95), (4, 67), (8, 28)];
        var (colour, h) = (Dyes.Find(dye), area.Height);
        SKPoint At((float X, float Y) p, float far) =>
            new(area.MidX + (p.X - 50) / 100 * area.Width * 0.94f * far, area.MidY + (p.Y - 50) / 100 * h * 0.94f * far);
        using var stone = Polygon([.. outline.Select(p => At(p, 1))]);
        using var face = Polygon([.. outline.Select((p, i) => At(p, i % 2 == 0 ? 0.8f : 0.7f))]);
        Ink.Shadow(canvas, stone, 0, h * 0.03f, h * 0.03f, 140);
        canvas.Line(stone, Palette.LacquerDeep, h * 0.06f);
        for (var i = 0; i < outline.Length; i++)
        {
            var next = (i + 1) % outline.Length;
            using var side = Polygon(At(outline[i], 1), At(outline[next], 1), At(outline[next], 0.6f), At(outline[i], 0.6f));
            var (x, y) = (outline[i].X + outline[next].X - 100, outline[i].Y + outline[next].Y - 100);
            var lit = -(x * 0.4f + y) / 110; // the light falls from above, a little from the left
            canvas.Fill(side, lit > 0 ? Palette.Light(colour, lit * 0.7f) : Palette.Dark(colour, -lit * 0.6f));
        }
        canvas.Fill(face, Palette.Light(colour, 0.22f), colour, Palette.Dark(colour, 0.3f));
        Mottle(canvas, face, Palette.Dark(colour, 0.6f).WithAlpha(90), 0.8f);
        canvas.Line(face, Palette.Light(colour, 0.6f).WithAlpha(120), h * 0.015f);
        if (sign != "") Label(canvas, sign, area, h * 0.5f, Palette.Light(colour, 0.8f), SKTextAlign.Center, TitleBold, Palette.Dark(colour, 0.8f));
    }

    /// <summary>The national flag as it waves in windows and on fields: colour, and the state from 1 to 8 that says how rich it is.</summary>
    static void StateFlag(SKCanvas canvas, SKRect area, Words words)
    {
        const float tall = 7.4f, wide = 4.4f;
        using var flag = new CampFlag(Dyes.Find(words[0]), "汉", (CampFlag.Finery)(int.Parse(words[1]) - 1));
        var view = Battleground.ViewAt(new(area.Left + area.Width * 0.11f, area.Bottom - area.Height * 0.04f), area.Width / wide);
        flag.Paint(canvas, view, tall, 0.35f, 0.1f, false);
    }

    /// <summary>A flag on its pole, blown to the right: colour, character, and "great" for one with a flaming edge.</summary>
    static void Flag(SKCanvas canvas, SKRect area, Words words)
    {
        var (colour, w, h) = (Dyes.Find(words[0]), area.Width, area.Height);
        SKPoint At(float x, float y) => new(area.Left + x * w, area.Top + y * h);
        using var pole = OpenLine(At(0.16f, 0.06f), At(0.16f, 1));
        canvas.Line(pole, Palette.LacquerDeep, w * 0.085f);
        canvas.Line(pole, Palette.Mix(Palette.Wood, Palette.Cinnabar, 0.35f), w * 0.05f);
        const int steps = 16;
        var (upper, lower, great) = (new SKPoint[steps + 1], new SKPoint[steps + 1], words[2] == "great");
        for (var i = 0; i <= steps; i++)
        {
            var t = i / (float)steps;
            var wave = 0.03f * MathF.Sin(t * 6.6f) * t;
            upper[i] = At(0.17f + t * 0.76f, 0.1f + wave);
            lower[i] = At(0.17f + t * 0.72f, 0.6f + wave * 1.4f + (great && i % 2 == 1 ? 0.05f : 0));
        }
        SKPoint[] tails = great ? [At(0.99f, 0.2f), At(0.92f, 0.28f), At(0.98f, 0.38f), At(0.9f, 0.46f), At(0.95f, 0.56f)] : [];
        using var cloth = Polygon([.. upper, .. tails, .. lower.Reverse()]);
        canvas.Line(cloth, Palette.LacquerDeep, w * 0.06f);
        SKColor[] shades =
            [Palette.Dark(colour, 0.2f), Palette.Light(colour, 0.22f), Palette.Dark(colour, 0.16f), Palette.Light(colour, 0.14f), Palette.Dark(colour, 0.1f)];
        using var folds = SKShader.CreateLinearGradient(At(0.17f, 0), At(0.93f, 0.1f), shades, [0, 0.25f, 0.5f, 0.75f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(cloth, folds);
        canvas.Line(cloth, Palette.Gold, w * 0.025f);
        Label(canvas, words[1], new SKRect(At(0.22f, 0).X, At(0, 0.12f).Y, At(0.88f, 0).X, At(0, 0.6f).Y),
            h * 0.4f, Palette.GoldLight, SKTextAlign.Center, TitleBold, Palette.Dark(colour, 0.7f));
        using var tip = Polygon(At(0.11f, 0.08f), At(0.16f, -0.03f), At(0.21f, 0.08f));
        canvas.Line(tip, Palette.LacquerDeep, w * 0.04f);
        canvas.Fill(tip, Palette.GoldLight, Palette.Gold);
    }
}
