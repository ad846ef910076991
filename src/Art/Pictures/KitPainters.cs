using SkiaSharp;
using static Art.Brush;
using static Art.Frames;
using static Art.KitTools;

namespace Art;

/// <summary>The pieces that layouts are put together from: frames, buttons, tabs, bars, marks, icons.</summary>
static class KitPainters
{
    static readonly Dictionary<string, SKColor> Dyes = new()
    {
        ["red"] = Palette.Cinnabar, ["jade"] = SKColor.Parse("#2F5D55"), ["wood"] = Palette.Wood, ["dark"] = Palette.Lacquer,
        ["gold"] = SKColor.Parse("#A8752B"), ["blue"] = Palette.Dark(Palette.Camp[1], 0.15f), ["grey"] = SKColor.Parse("#7D756A"),
        ["light"] = Palette.PaperDark, ["green"] = Palette.Camp[2],
    };

    /// <summary>Both ends keep their shape, the whole grows with its height.</summary>
    static SKRect Ends(float each) => new(each, 0, each, 0);
    static SKRect Edge(float each) => new(each, each, each, each);

    public static readonly Dictionary<string, Painter> All = new()
    {
        ["window"] = new((c, r, w) => Window(c, r, "", closable: false, curtain: w[0] != "plain"), 800, 320, new SKRect(60, 90, 60, 150)),
        ["curtain"] = new((c, r, _) => Curtain(c, r), 450, 50),
        ["title"] = new((c, r, w) => Plaque(c, r, "", Dyes[w[0]]), 248, 72, Ends(40)),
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
        ["button"] = new((c, r, w) => ButtonBody(c, r, Dyes[w[0]], w.One<Look>(1), w[2] == "long"), 152, 52, Ends(46)),
        ["tab"] = new((c, r, w) => Show(c, r, w.One<Look>(1), () => Tab(c, r, "", w[0] == "on")), 136, 52, Ends(24)),
        ["top-tab"] = new((c, r, w) => Show(c, r, w.One<Look>(1), () => TopTab(c, r, w[0] == "on")), 136, 48, Ends(24)),
        ["disc"] = new((c, r, w) => Show(c, r, w.One<Look>(1), () =>
        {
            Disc(c, r, Dyes[w[0]]);
            if (w[2] != "") Icons.Draw(c, w[2], Inset(r, r.Width * 0.25f));
        }), 80, 80),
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
        ["card-front"] = new((c, r, w) => CardFront(c, r, w.Number(0)), 208, 288),
        ["ribbon"] = new((c, r, w) => Ribbon(c, SKRect.Create(r.Left + 6, r.Top - 8, 96, 96), w[1], w.One<RibbonKind>(0)), 80, 30),
        ["camp-seal"] = new((c, r, w) => CampSeal(c, r, w.Number(0)), 40, 40),
        ["lit-icon"] = new((c, r, w) => Show(c, r, w.One<Look>(1), () => Icons.Draw(c, w[0], r)), 64, 64),
        ["icon"] = new((c, r, w) => Icons.Draw(c, w[0], r, null, w[1]), 64, 64),
    };

    /// <summary>A plain sheet of old paper with a worn edge.</summary>
    static void Sheet(SKCanvas canvas, SKRect area, Words words)
    {
        using var page = Rounded(area, 4);
        Ink.Shadow(canvas, page, 0, 3, 4, 90);
        OldPaper(canvas, page, words[0] == "light" ? Palette.Light(Palette.Paper, 0.35f) : Palette.Paper, 8);
        canvas.Line(page, Palette.Wood.WithAlpha(150), 1.4f);
    }
}
