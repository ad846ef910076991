using SkiaSharp;
using static Art.Brush;
using static Art.KitTools;

namespace Art;

/// <summary>
/// Windows, panels, buttons and all other frames. Borders and corners follow "scale" (1 suits a screen 720 high)
/// or the height of a piece, never its width, so nothing stretches. A full window is worth keeping as an image.
/// </summary>
public static partial class Frames
{
    public enum ButtonKind { Primary, Secondary, Disabled }
    /// <summary>How the pointer finds a button.</summary>
    public enum Look { Normal, Hover, Pressed, Disabled }
    public enum BarColour { Green, Blue, Red, Gold }

    static readonly SKColor Warm = SKColor.Parse("#FFD9A0");

    public static readonly SKSize SmallButton = new(112, 40), MediumButton = new(152, 52), LargeButton = new(232, 68);

    // ---- windows ----------------------------------------------------------------------------------------------

    public static SKRect CloseBox(SKRect window, float scale = 1) => Square(window.Right - 24 * scale, window.Top + 24 * scale, 56 * scale);

    /// <summary>A lacquered stage: gold corners, a curtain under the upper beam, the title on a hanging board.</summary>
    public static void Window(SKCanvas canvas, SKRect area, string title, float scale = 1, bool closable = true, bool curtain = true)
    {
        DropShadow(canvas, area, 10 * scale, 16 * scale);
        var stage = Inset(area, 15 * scale);
        using var page = Plain(stage);
        OldPaper(canvas, page, Palette.Paper, 14 * scale);
        Hills(canvas, stage, 120 * scale);
        if (curtain) Curtain(canvas, new SKRect(stage.Left, stage.Top, stage.Right, stage.Top + 50 * scale), scale);
        Beams(canvas, area, stage, scale);
        Corners(canvas, Inset(area, -3 * scale), 60 * scale, Mounts);
        if (title.Length > 0) TitleBoard(canvas, area, title, scale);
        if (closable) CloseButton(canvas, CloseBox(area, scale));
    }

    /// <summary>Far hills in thin ink along the foot of a page.</summary>
    static void Hills(SKCanvas canvas, SKRect page, float height)
    {
        for (var range = 0; range < 3; range++)
        {
            var crest = page.Bottom - height * (1 - range * 0.27f);
            using var hills = Build(b =>
            {
                b.MoveTo(page.Left, page.Bottom);
                for (var x = page.Left; x < page.Right + 8; x += 8)
                {
                    var t = (x - page.Left) / height + range * 7.3f;
                    var peak = MathF.Abs(MathF.Sin(t * 0.9f)) * 0.5f + MathF.Abs(MathF.Sin(t * 2.3f + 1)) * 0.2f + MathF.Sin(t * 7) * 0.03f;
                    b.LineTo(Math.Min(x, page.Right), crest + height * 0.6f * (0.6f - peak));
                }
                b.LineTo(page.Right, page.Bottom);
            });
            canvas.Fill(hills, Palette.InkSoft.WithAlpha(38), Palette.InkSoft.WithAlpha(0));
        }
    }

    static void Beams(SKCanvas canvas, SKRect area, SKRect stage, float scale)
    {
        using var outside = Chamfered(area, 10 * scale);
        SKRect[] beams =
        [
            new(area.Left, area.Top, stage.Left, area.Bottom), new(stage.Right, area.Top, area.Right, area.Bottom),
            new(area.Left, area.Top, area.Right, stage.Top), new(area.Left, stage.Bottom, area.Right, area.Bottom),
        ];
        foreach (var beam in beams)
        {
            using var plank = Plain(beam);
            using var cut = plank.Op(outside, SKPathOp.Intersect);
            Lacquer(canvas, cut, Palette.Lacquer, 3 * scale);
        }
        using var rim = Chamfered(Inset(area, 2.5f * scale), 9 * scale);
        Gild(canvas, rim, 2.8f * scale);
        using var inside = Plain(stage);
        Gild(canvas, inside, 1.6f * scale);
    }

    /// <summary>Red cloth in swags with a gold hem; the number of swags follows the width.</summary>
    public static void Curtain(SKCanvas canvas, SKRect area, float scale = 1)
    {
        var count = Math.Max(2, (int)MathF.Round(area.Width / (150 * scale)));
        using var cloth = Swags(area, count, 1, false);
        foreach (var drop in new[] { 8, 5, 2 }) Cast(canvas, cloth, drop * scale, 30);
        canvas.Fill(cloth, Palette.Dark(Palette.Cinnabar, 0.6f), Palette.Dark(Palette.Cinnabar, 0.1f), Palette.Dark(Palette.Cinnabar, 0.3f));
        Folds(canvas, area, count, scale);
        using var hem = Swags(area, count, 1, true);
        Gild(canvas, hem, 2.6f * scale);
        for (var i = 1; i < count; i++) Tassel(canvas, area.Left + i * area.Width / count, area.Top + area.Height * 0.3f, 30 * scale);
    }

    /// <summary>One thin layer of a shadow, cheap enough for long shapes.</summary>
    static void Cast(SKCanvas canvas, SKPath shape, float drop, byte alpha)
    {
        canvas.Save();
        canvas.Translate(0, drop);
        canvas.Fill(shape, Palette.Wood.WithAlpha(alpha));
        canvas.Restore();
    }

    static void Folds(SKCanvas canvas, SKRect area, int count, float scale)
    {
        using var lines = Build(b =>
        {
            foreach (var depth in new[] { 0.2f, 0.4f, 0.6f, 0.8f })
            {
                using var line = Swags(area, count, depth, true);
                b.AddPath(line, SKPathAddMode.Append);
            }
        });
        using var shade = Tapered(lines, 7 * scale);
        canvas.Fill(shade, Palette.LacquerDeep.WithAlpha(100));
        using var light = Tapered(lines, 3 * scale);
        canvas.Save();
        canvas.Translate(0, 4 * scale);
        canvas.Fill(light, Palette.Light(Palette.Cinnabar, 0.3f).WithAlpha(120));
        canvas.Restore();
    }

    static SKPath Swags(SKRect area, int count, float depth, bool apart) => Build(b =>
    {
        var width = area.Width / count;
        var shoulder = area.Top + area.Height * 0.3f * depth;
        var sag = shoulder + area.Height * 0.95f * depth;
        if (!apart) b.MoveTo(area.Left, area.Top);
        for (var left = area.Left; left < area.Right - 1; left += width)
        {
            if (apart) b.MoveTo(left, shoulder); else b.LineTo(left, shoulder);
            b.CubicTo(left + width * 0.2f, sag, left + width * 0.8f, sag, left + width, shoulder);
        }
        if (!apart) b.LineTo(area.Right, area.Top);
    });

    internal static void Tassel(SKCanvas canvas, float x, float top, float height)
    {
        using var threads = Polygon(new(x - height * 0.1f, top), new(x + height * 0.1f, top),
            new(x + height * 0.2f, top + height), new(x - height * 0.2f, top + height));
        canvas.Line(threads, Palette.LacquerDeep, height * 0.07f);
        canvas.Fill(threads, Palette.GoldLight, Palette.Gold, GoldDark);
        using var knot = Build(b => b.AddCircle(x, top, height * 0.15f, SKPathDirection.Clockwise));
        canvas.Line(knot, Palette.LacquerDeep, height * 0.07f);
        canvas.Fill(knot, Palette.GoldLight, Palette.Gold);
    }

    static void TitleBoard(SKCanvas canvas, SKRect window, string title, float scale)
    {
        var width = Math.Max(248, 112 + title.Length * 40) * scale;
        var board = SKRect.Create(window.MidX - width / 2, window.Top - 12 * scale, width, 72 * scale);
        Plaque(canvas, board, title, Palette.Lacquer);
    }

    /// <summary>A board with bracket-shaped ends, for titles and names.</summary>
    public static void Plaque(SKCanvas canvas, SKRect area, string text, SKColor colour)
    {
        var h = area.Height;
        DropShadow(canvas, Inset(area, h * 0.14f, 0), h * 0.08f, h * 0.08f, 130);
        using var board = Bracketed(area);
        Lacquer(canvas, board, colour, h * 0.08f);
        Gild(canvas, board, h * 0.05f);
        using var inner = Bracketed(Inset(area, h * 0.15f, h * 0.13f));
        Gild(canvas, inner, h * 0.018f);
        Label(canvas, text, Inset(area, h * 0.42f, 0), h * 0.52f, Palette.GoldLight, SKTextAlign.Center, TitleBold, Palette.LacquerDeep);
    }

    static SKPath Bracketed(SKRect r)
    {
        var h = r.Height;
        using var quarter = Build(b =>
        {
            b.MoveTo(r.MidX, r.Top);
            b.LineTo(r.Left + h * 0.4f, r.Top);
            b.CubicTo(r.Left + h * 0.36f, r.Top + h * 0.22f, r.Left + h * 0.1f, r.Top + h * 0.16f, r.Left + h * 0.14f, r.Top + h * 0.36f);
            b.QuadTo(r.Left + h * 0.06f, r.Top + h * 0.46f, r.Left, r.MidY);
            b.LineTo(r.MidX, r.MidY);
        });
        return Fourfold(quarter, r);
    }

    /// <summary>Mirrors the upper left quarter of an outline into the three others.</summary>
    static SKPath Fourfold(SKPath quarter, SKRect area)
    {
        SKPath Flipped(SKPath path, float x, float y) => Build(b =>
        {
            var matrix = SKMatrix.CreateScale(x, y, area.MidX, area.MidY);
            b.AddPath(path, in matrix, SKPathAddMode.Append);
        });
        using var right = Flipped(quarter, -1, 1);
        using var upper = quarter.Op(right, SKPathOp.Union);
        using var lower = Flipped(upper, 1, -1);
        return upper.Op(lower, SKPathOp.Union);
    }

    public static void CloseButton(SKCanvas canvas, SKRect area)
    {
        Disc(canvas, area, Palette.Cinnabar);
        Icons.Draw(canvas, "close", Inset(area, area.Width * 0.25f));
    }

    internal static void Disc(SKCanvas canvas, SKRect area, SKColor colour)
    {
        var h = area.Height;
        using var disc = Ellipse(area);
        Ink.Shadow(canvas, disc, 0, h * 0.05f, h * 0.05f, 150);
        Lacquer(canvas, disc, colour, h * 0.05f);
        using var rim = Ellipse(Inset(area, h * 0.05f));
        Gild(canvas, rim, h * 0.06f);
        using var hair = Ellipse(Inset(area, h * 0.12f));
        canvas.Line(hair, Palette.Gold.WithAlpha(170), h * 0.012f);
    }

    // ---- corner mounts ----------------------------------------------------------------------------------------

    static readonly Glyph Mount = new Glyph()
        .Part(Dye.Gold, "M5 5H76C88 4 96 12 92 21C87 30 74 28 70 20C60 21 57 32 46 35C50 44 44 50 35 46C32 57 21 60 20 70C28 74 30 87 21 92C12 96 4 88 5 76Z")
        .Cut("M13 72V26Q13 13 26 13H72M21 52Q22 22 52 21", 4.5f)
        .Part(Dye.Red, "M29 19L39 29L29 39L19 29Z");
    static readonly Glyph Clasp = new Glyph()
        .Part(Dye.Gold, "M4 4H74Q72 24 50 26Q44 44 26 50Q24 72 4 74Z")
        .Cut("M14 56V14H56", 7);
    static readonly Glyph[] Mounts = AllCorners(Mount), Clasps = AllCorners(Clasp);

    static Glyph[] AllCorners(Glyph upperLeft) => [upperLeft, upperLeft.Turned(true, false), upperLeft.Turned(false, true), upperLeft.Turned(true, true)];

    static void Corners(SKCanvas canvas, SKRect area, float size, Glyph[] corners)
    {
        corners[0].Draw(canvas, SKRect.Create(area.Left, area.Top, size, size));
        corners[1].Draw(canvas, SKRect.Create(area.Right - size, area.Top, size, size));
        corners[2].Draw(canvas, SKRect.Create(area.Left, area.Bottom - size, size, size));
        corners[3].Draw(canvas, SKRect.Create(area.Right - size, area.Bottom - size, size, size));
    }

    /// <summary>Four small square scrolls, one in each corner.</summary>
    internal static void Frets(SKCanvas canvas, SKRect area, float size, SKColor colour)
    {
        using var fret = Build(b =>
        {
            (float X, float Y, int Dx, int Dy)[] corners =
                [(area.Left, area.Top, 1, 1), (area.Right, area.Top, -1, 1), (area.Left, area.Bottom, 1, -1), (area.Right, area.Bottom, -1, -1)];
            foreach (var (x, y, dx, dy) in corners)
            {
                SKPoint At(float across, float down) => new(x + dx * across * size, y + dy * down * size);
                b.AddPoly([At(1.8f, 0), At(0, 0), At(0, 1), At(0.7f, 1), At(0.7f, 0.45f)], false);
                b.AddPoly([At(0, 1), At(0, 1.8f)], false);
            }
        });
        canvas.Line(fret, colour, size * 0.14f);
    }

    // ---- panels and rows --------------------------------------------------------------------------------------

    /// <summary>A sunken field on the paper of a window.</summary>
    public static void Panel(SKCanvas canvas, SKRect area, float scale = 1)
    {
        using var field = Notched(area, 8 * scale);
        canvas.Fill(field, Palette.PaperDark.WithAlpha(120));
        InnerShadow(canvas, field, 6 * scale, Palette.Wood.WithAlpha(90));
        canvas.Line(field, Palette.Wood.WithAlpha(190), 1.6f * scale);
        Frets(canvas, Inset(area, 7 * scale), 10 * scale, Palette.Wood.WithAlpha(130));
    }

    /// <summary>A dark field that lies directly on the scene.</summary>
    public static void DarkPanel(SKCanvas canvas, SKRect area, float scale = 1)
    {
        using var field = Notched(area, 8 * scale);
        canvas.Fill(field, Palette.LacquerDeep.WithAlpha(246), Palette.Lacquer.WithAlpha(240));
        Gild(canvas, field, 1.6f * scale);
        Frets(canvas, Inset(area, 6 * scale), 9 * scale, Palette.Gold.WithAlpha(150));
    }

    public static void Row(SKCanvas canvas, SKRect area, bool selected, float scale = 1)
    {
        using var strip = Chamfered(area, 6 * scale);
        if (!selected)
        {
            canvas.Fill(strip, Palette.Light(Palette.Paper, 0.5f), Palette.Light(Palette.Paper, 0.2f));
            canvas.Line(strip, Palette.Wood.WithAlpha(110), 1.2f * scale);
            return;
        }
        canvas.Fill(strip, Palette.GoldLight, SKColor.Parse("#EBC67A"));
        Carve(canvas, strip, 2 * scale, SKColors.White.WithAlpha(150), GoldDark.WithAlpha(90));
        Gild(canvas, strip, 2 * scale);
        using var mark = Polygon(new(area.Left, area.Top + 8 * scale), new(area.Left + 9 * scale, area.MidY), new(area.Left, area.Bottom - 8 * scale));
        canvas.Fill(mark, Palette.Cinnabar);
    }

    /// <summary>A wooden tablet; the chosen one is red and points at what it opens.</summary>
    public static void Tab(SKCanvas canvas, SKRect area, string text, bool selected)
    {
        var h = area.Height;
        using var tablet = selected ? Pointed(area) : Notched(area, h * 0.14f);
        Ink.Shadow(canvas, tablet, 0, h * 0.05f, h * 0.05f, 110);
        Lacquer(canvas, tablet, selected ? Palette.Cinnabar : Palette.Wood, h * 0.06f);
        if (selected) Gild(canvas, tablet, h * 0.05f); else canvas.Line(tablet, Palette.LacquerDeep, h * 0.03f);
        using var inner = Notched(new SKRect(area.Left + h * 0.1f, area.Top + h * 0.1f,
            area.Right - h * (selected ? 0.25f : 0.1f), area.Bottom - h * 0.1f), h * 0.1f);
        canvas.Line(inner, Palette.Gold.WithAlpha((byte)(selected ? 190 : 90)), h * 0.02f);
        Label(canvas, text, Inset(area, h * 0.3f, 0), h * 0.44f,
            selected ? Palette.GoldLight : Palette.Paper, SKTextAlign.Center, TitleBold, Palette.LacquerDeep);
    }

    /// <summary>A tablet that hangs over the edge of what it opens.</summary>
    public static void TopTab(SKCanvas canvas, SKRect area, bool selected)
    {
        var h = area.Height;
        var n = h * 0.2f;
        using var tablet = Polygon(new(area.Left + n, area.Top), new(area.Right - n, area.Top), new(area.Right, area.Top + n),
            new(area.Right, area.Bottom), new(area.Left, area.Bottom), new(area.Left, area.Top + n));
        Lacquer(canvas, tablet, selected ? Palette.Cinnabar : Palette.Wood, h * 0.06f);
        if (selected) Gild(canvas, tablet, h * 0.05f); else canvas.Line(tablet, Palette.LacquerDeep, h * 0.03f);
        using var inner = OpenLine(new(area.Left + h * 0.1f, area.Bottom - h * 0.06f), new(area.Left + h * 0.1f, area.Top + n * 1.3f),
            new(area.Left + n * 1.3f, area.Top + h * 0.1f), new(area.Right - n * 1.3f, area.Top + h * 0.1f),
            new(area.Right - h * 0.1f, area.Top + n * 1.3f), new(area.Right - h * 0.1f, area.Bottom - h * 0.06f));
        canvas.Line(inner, Palette.Gold.WithAlpha((byte)(selected ? 190 : 90)), h * 0.02f);
    }

    static SKPath Pointed(SKRect r)
    {
        var n = r.Height * 0.14f;
        return Polygon(new(r.Left + n, r.Top), new(r.Right - n * 1.6f, r.Top), new(r.Right, r.MidY),
            new(r.Right - n * 1.6f, r.Bottom), new(r.Left + n, r.Bottom), new(r.Left, r.Bottom - n), new(r.Left, r.Top + n));
    }

    // ---- buttons ----------------------------------------------------------------------------------------------

    static readonly SKColor Pine = SKColor.Parse("#2F5D55"), Ash = SKColor.Parse("#7D756A"), Cream = SKColor.Parse("#FFF2CF");

    public static void Button(SKCanvas canvas, SKRect area, string text, ButtonKind kind)
    {
        var h = area.Height;
        var (colour, ink) = kind switch
        {
            ButtonKind.Primary => (Palette.Cinnabar, Cream),
            ButtonKind.Secondary => (Pine, Cream),
            _ => (Ash, Palette.PaperDark),
        };
        ButtonBody(canvas, area, colour, kind == ButtonKind.Disabled ? Look.Disabled : Look.Normal, area.Width - text.Length * h * 0.46f > h * 1.6f);
        Label(canvas, text, Inset(area, h * 0.3f, 0), h * 0.46f, ink, SKTextAlign.Center, TitleBold, Palette.Dark(colour, 0.72f));
    }

    /// <summary>A button without its text: it glows under the pointer and sinks into its frame when pressed.</summary>
    public static void ButtonBody(SKCanvas canvas, SKRect area, SKColor colour, Look look, bool marks)
    {
        var h = area.Height;
        var off = look == Look.Disabled;
        if (off) colour = Ash;
        using var body = Notched(area, h * 0.16f);
        if (look == Look.Hover) Halo(canvas, body, h * 0.09f, Warm.WithAlpha(210));
        if (look != Look.Pressed) Ink.Shadow(canvas, body, 0, h * 0.06f, h * 0.05f, 130);
        switch (look)
        {
            case Look.Hover: canvas.Fill(body, Palette.Light(colour, 0.42f), Palette.Light(colour, 0.14f), Palette.Dark(colour, 0.24f)); break;
            case Look.Pressed: canvas.Fill(body, Palette.Dark(colour, 0.5f), Palette.Dark(colour, 0.28f), Palette.Dark(colour, 0.12f)); break;
            default: canvas.Fill(body, Palette.Light(colour, 0.25f), colour, Palette.Dark(colour, 0.4f)); break;
        }
        if (look == Look.Pressed) InnerShadow(canvas, body, h * 0.1f, SKColors.Black.WithAlpha(170)); else Gloss(canvas, body, area);
        if (off) canvas.Line(body, Palette.InkSoft, h * 0.045f); else Gild(canvas, body, h * 0.05f);
        using var inner = Notched(Inset(area, h * 0.1f), h * 0.12f);
        canvas.Line(inner, (off ? Palette.PaperDark : Palette.GoldLight).WithAlpha((byte)(look == Look.Pressed ? 60 : 120)), h * 0.018f);
        if (marks) SideMarks(canvas, area, (off ? Palette.PaperDark : Cream).WithAlpha(170));
    }

    /// <summary>Light that shines out from behind a shape.</summary>
    static void Halo(SKCanvas canvas, SKPath shape, float blur, SKColor colour)
    {
        using var halo = SKMaskFilter.CreateBlur(SKBlurStyle.Outer, blur);
        using var glow = new SKPaint { Color = colour, MaskFilter = halo, IsAntialias = true };
        canvas.DrawPath(shape, glow);
    }

    /// <summary>Shows anything that can be clicked as the pointer finds it: brighter, sunk or without colour.</summary>
    public static void Show(SKCanvas canvas, SKRect area, Look look, Action paint)
    {
        if (look == Look.Normal) { paint(); return; }
        var (colour, gain, lift) = look switch { Look.Hover => (1.08f, 1.16f, 0.03f), Look.Pressed => (1, 0.74f, 0), _ => (0.12f, 0.86f, 0.04f) };
        var (r, g, b) = (0.3f * (1 - colour) * gain, 0.59f * (1 - colour) * gain, 0.11f * (1 - colour) * gain);
        var own = colour * gain;
        using var filter = SKColorFilter.CreateColorMatrix(
        [
            r + own, g, b, 0, lift,
            r, g + own, b, 0, lift * 0.8f,
            r, g, b + own, 0, lift * 0.4f,
            0, 0, 0, 1, 0,
        ]);
        using var layer = new SKPaint { ColorFilter = filter };
        canvas.SaveLayer(layer);
        if (look == Look.Pressed) canvas.Translate(0, area.Height * 0.025f);
        paint();
        canvas.Restore();
    }

    /// <summary>Light on polished lacquer: strong at the top, faint again at the foot.</summary>
    static void Gloss(SKCanvas canvas, SKPath body, SKRect area)
    {
        using var shine = SKShader.CreateLinearGradient(new SKPoint(0, area.Top), new SKPoint(0, area.Bottom),
            [Warm.WithAlpha(78), Warm.WithAlpha(14), Warm.WithAlpha(0), Warm.WithAlpha(26)], [0, 0.46f, 0.5f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(body, shine);
    }

    /// <summary>A thin line with a diamond on each side of the text.</summary>
    static void SideMarks(SKCanvas canvas, SKRect area, SKColor colour)
    {
        var h = area.Height;
        using var marks = Build(b =>
        {
            foreach (var (start, side) in new[] { (area.Left, 1), (area.Right, -1) })
            {
                SKPoint At(float x, float y) => new(start + side * x * h, area.MidY + y * h);
                b.AddPoly([At(0.22f, 0), At(0.3f, -0.08f), At(0.38f, 0), At(0.3f, 0.08f)], true);
                b.AddPoly([At(0.42f, -0.018f), At(0.8f, 0), At(0.42f, 0.018f)], true);
            }
        });
        canvas.Fill(marks, colour);
    }

    /// <summary>A round lacquer button with an icon and, under it, a name.</summary>
    public static void RoundButton(SKCanvas canvas, SKRect area, string icon, string name = "")
    {
        Disc(canvas, area, Palette.Lacquer);
        Icons.Draw(canvas, icon, Inset(area, area.Width * 0.2f));
        if (name.Length == 0) return;
        var text = SKRect.Create(area.Left - area.Width * 0.25f, area.Bottom - area.Height * 0.12f, area.Width * 1.5f, area.Height * 0.34f);
        Label(canvas, name, text, area.Height * 0.3f, Palette.GoldLight, SKTextAlign.Center, TitleBold, Palette.LacquerDeep);
    }

    public static void CheckBox(SKCanvas canvas, SKRect area, bool on)
    {
        using var box = Notched(area, area.Height * 0.14f);
        Socket(canvas, box, area.Height);
        if (on) Icons.Draw(canvas, "check", Inset(area, -area.Height * 0.04f));
    }

    public static void Radio(SKCanvas canvas, SKRect area, bool on)
    {
        using var ring = Ellipse(area);
        Socket(canvas, ring, area.Height);
        if (!on) return;
        using var pearl = Ellipse(Inset(area, area.Height * 0.24f));
        canvas.Fill(pearl, Palette.Light(Palette.Cinnabar, 0.4f), Palette.Cinnabar, Palette.Dark(Palette.Cinnabar, 0.3f));
        canvas.Line(pearl, Palette.LacquerDeep, area.Height * 0.03f);
    }

    static void Socket(SKCanvas canvas, SKPath shape, float size)
    {
        canvas.Fill(shape, Palette.PaperDark, Palette.Paper);
        InnerShadow(canvas, shape, size * 0.07f, Palette.Ink.WithAlpha(120));
        Gild(canvas, shape, size * 0.08f);
    }

    // ---- bars, fields, bubbles --------------------------------------------------------------------------------

    static readonly SKColor[] Liquids = [SKColor.Parse("#5FA05A"), Palette.Rarity[3], Palette.Cinnabar, Palette.Gold];

    public static void ProgressBar(SKCanvas canvas, SKRect area, float share, BarColour colour, string text = "")
    {
        var h = area.Height;
        BarGroove(canvas, area);
        var inside = Inset(area, h * 0.16f);
        canvas.Save();
        using var channel = Rounded(inside, inside.Height / 2);
        canvas.ClipPath(channel, antialias: true);
        BarLiquid(canvas, new SKRect(inside.Left, inside.Top, inside.Left + inside.Width * Math.Clamp(share, 0, 1), inside.Bottom), colour);
        canvas.Restore();
        using var rim = Rounded(area, h / 2);
        Gild(canvas, rim, h * 0.09f);
        if (text.Length > 0) Label(canvas, text, area, h * 0.72f, SKColors.White, SKTextAlign.Center, TextBold, Palette.LacquerDeep);
    }

    static void BarGroove(SKCanvas canvas, SKRect area)
    {
        using var groove = Rounded(area, area.Height / 2);
        canvas.Fill(groove, Palette.LacquerDeep, Palette.Dark(Palette.Lacquer, 0.1f));
    }

    static void BarLiquid(SKCanvas canvas, SKRect area, BarColour colour)
    {
        var h = area.Height / 0.68f;
        var tone = Liquids[(int)colour];
        using var liquid = Plain(area);
        canvas.Fill(liquid, Palette.Light(tone, 0.45f), tone, Palette.Dark(tone, 0.4f));
        using var gloss = Plain(new SKRect(area.Left, area.Top + h * 0.08f, area.Right, area.Top + h * 0.2f));
        canvas.Fill(gloss, SKColors.White.WithAlpha(90));
        using var front = Plain(new SKRect(area.Right - h * 0.12f, area.Top, area.Right, area.Bottom));
        canvas.Fill(front, Palette.Light(tone, 0.75f).WithAlpha(200));
    }

    /// <summary>The empty bar of the kit.</summary>
    public static void BarFrame(SKCanvas canvas, SKRect area)
    {
        BarGroove(canvas, area);
        using var rim = Rounded(area, area.Height / 2);
        Gild(canvas, rim, area.Height * 0.09f);
    }

    /// <summary>What fills a bar; the area is that of the whole bar.</summary>
    public static void BarFill(SKCanvas canvas, SKRect area, BarColour colour)
    {
        var inside = Inset(area, area.Height * 0.16f);
        canvas.Save();
        using var channel = Rounded(inside, inside.Height / 2);
        canvas.ClipPath(channel, antialias: true);
        BarLiquid(canvas, inside, colour);
        canvas.Restore();
    }

    public static void TextInput(SKCanvas canvas, SKRect area, string text, string hint = "", bool focused = false, string icon = "")
    {
        var h = area.Height;
        using var field = Notched(area, h * 0.12f);
        canvas.Fill(field, Palette.Mix(Palette.Paper, Palette.PaperDark, 0.4f), Palette.Light(Palette.Paper, 0.4f));
        InnerShadow(canvas, field, h * 0.07f, Palette.Wood.WithAlpha(150));
        if (focused) Gild(canvas, field, h * 0.05f); else canvas.Line(field, Palette.Wood, h * 0.035f);
        var left = area.Left + h * 0.32f;
        if (icon.Length > 0)
        {
            Icons.Draw(canvas, icon, SKRect.Create(area.Left + h * 0.2f, area.Top + h * 0.2f, h * 0.6f, h * 0.6f));
            left = area.Left + h;
        }
        var line = new SKRect(left, area.Top, area.Right - h * 0.3f, area.Bottom);
        Label(canvas, text.Length > 0 ? text : hint, line, h * 0.42f, text.Length > 0 ? Palette.Ink : Palette.InkSoft.WithAlpha(170), SKTextAlign.Left);
    }

    /// <summary>A dark note; its arrow points at the given place outside the note.</summary>
    public static void Tooltip(SKCanvas canvas, SKRect area, SKPoint target, float scale = 1)
    {
        using var note = WithTail(Chamfered(area, 8 * scale), area, target, 12 * scale);
        Ink.Shadow(canvas, note, 0, 4 * scale, 5 * scale, 130);
        canvas.Fill(note, Palette.Lacquer, Palette.LacquerDeep);
        Gild(canvas, note, 2 * scale);
        Frets(canvas, Inset(area, 8 * scale), 8 * scale, Palette.Gold.WithAlpha(120));
    }

    /// <summary>Spoken words on paper with an ink edge.</summary>
    public static void SpeechBubble(SKCanvas canvas, SKRect area, SKPoint speaker, float scale = 1)
    {
        using var bubble = WithTail(Rounded(area, 16 * scale), area, speaker, 14 * scale);
        Ink.Shadow(canvas, bubble, 0, 4 * scale, 5 * scale, 110);
        OldPaper(canvas, bubble, Palette.Light(Palette.Paper, 0.35f), 5 * scale);
        canvas.Line(bubble, Palette.Ink, 2.6f * scale);
    }

    static SKPath WithTail(SKPath body, SKRect area, SKPoint tip, float width)
    {
        var root = new SKPoint(Math.Clamp(tip.X, area.Left + width * 2, area.Right - width * 2), Math.Clamp(tip.Y, area.Top + width, area.Bottom - width));
        var along = tip - root;
        var across = new SKPoint(-along.Y / along.Length * width, along.X / along.Length * width);
        using var tail = Polygon(root + across, tip, root - across);
        using (body) return body.Op(tail, SKPathOp.Union);
    }

    // ---- marks ------------------------------------------------------------------------------------------------

    /// <summary>The red point of news; with a number above 0 it shows the number, at most 99.</summary>
    public static void RedPoint(SKCanvas canvas, SKPoint centre, float size, int number = 0)
    {
        var text = number > 99 ? "99+" : number > 0 ? number.ToString() : "";
        var width = size * (text.Length > 1 ? 0.7f + text.Length * 0.3f : 1);
        var area = SKRect.Create(centre.X - width / 2, centre.Y - size / 2, width, size);
        Drop(canvas, area, SKColor.Parse("#FF6A4D"), SKColor.Parse("#D2261C"));
        if (text.Length > 0) Label(canvas, text, area, size * 0.72f, SKColors.White, SKTextAlign.Center, TextBold);
    }

    /// <summary>A green light: he is there.</summary>
    public static void Lamp(SKCanvas canvas, SKPoint centre, float size) =>
        Drop(canvas, SKRect.Create(centre.X - size / 2, centre.Y - size / 2, size, size), SKColor.Parse("#8CF08A"), SKColor.Parse("#2C9A3C"));

    static void Drop(SKCanvas canvas, SKRect area, SKColor above, SKColor below)
    {
        var size = area.Height;
        using var drop = Rounded(area, size / 2);
        Ink.Shadow(canvas, drop, 0, size * 0.06f, size * 0.06f, 130);
        canvas.Fill(drop, above, below);
        canvas.Line(drop, SKColor.Parse("#FFF2D8"), size * 0.09f);
    }

    /// <summary>Darkens the scene behind a window.</summary>
    public static void Dim(SKCanvas canvas, SKRect area)
    {
        using var paint = new SKPaint { Color = Palette.LacquerDeep.WithAlpha(205) };
        canvas.DrawRect(area, paint);
    }

    /// <summary>An icon on a dark plate with an amount and, if wanted, a button to get more.</summary>
    public static void ResourcePlate(SKCanvas canvas, SKRect area, string icon, string amount, bool more = false)
    {
        var h = area.Height;
        using var plate = Rounded(new SKRect(area.Left + h * 0.3f, area.Top + h * 0.08f, area.Right, area.Bottom - h * 0.08f), h * 0.2f);
        canvas.Fill(plate, Palette.LacquerDeep.WithAlpha(225), Palette.Lacquer.WithAlpha(225));
        Gild(canvas, plate, h * 0.035f);
        Icons.Draw(canvas, icon, SKRect.Create(area.Left - h * 0.02f, area.Top - h * 0.03f, h * 1.06f, h * 1.06f));
        var end = area.Right - h * (more ? 0.9f : 0.25f);
        Label(canvas, amount, new SKRect(area.Left + h * 1.1f, area.Top, end, area.Bottom), h * 0.5f, Palette.Paper, SKTextAlign.Right, TextBold);
        if (more) Icons.Draw(canvas, "plus", SKRect.Create(area.Right - h * 0.72f, area.Top + h * 0.24f, h * 0.52f, h * 0.52f));
    }

    public enum RibbonKind { New, SoldOut, Claimed }

    /// <summary>A folded ribbon over the upper left corner of a tile.</summary>
    public static void Ribbon(SKCanvas canvas, SKRect tile, string text, RibbonKind kind)
    {
        var h = tile.Height * 0.27f;
        var colour = kind switch { RibbonKind.New => Palette.Cinnabar, RibbonKind.SoldOut => Palette.InkSoft, _ => Palette.Jade };
        var area = SKRect.Create(tile.Left - h * 0.24f, tile.Top + h * 0.3f, h * (0.9f + text.Length * 0.74f), h);
        using var fold = Polygon(new(area.Left, area.Bottom), new(tile.Left, area.Bottom), new(tile.Left, area.Bottom + h * 0.24f));
        canvas.Fill(fold, Palette.Dark(colour, 0.65f));
        using var band = Polygon(new(area.Left, area.Top), new(area.Right, area.Top),
            new(area.Right - h * 0.3f, area.MidY), new(area.Right, area.Bottom), new(area.Left, area.Bottom));
        Ink.Shadow(canvas, band, 0, h * 0.08f, h * 0.08f, 120);
        canvas.Fill(band, Palette.Light(colour, 0.2f), Palette.Dark(colour, 0.15f));
        canvas.Line(band, Palette.GoldLight, h * 0.05f);
        Label(canvas, text, new SKRect(area.Left + h * 0.1f, area.Top, area.Right - h * 0.3f, area.Bottom), h * 0.7f,
            SKColors.White, SKTextAlign.Center, TextBold, Palette.Dark(colour, 0.6f));
    }

    /// <summary>A line with a knot in the middle that fades towards its ends.</summary>
    public static void Divider(SKCanvas canvas, SKRect area, SKColor colour)
    {
        var h = area.Height;
        using var line = Tapered(OpenLine(new(area.Left, area.MidY), new(area.Right, area.MidY)), h * 0.16f);
        canvas.Fill(line, colour);
        using var knot = Build(b =>
        {
            b.AddPoly(
                [new(area.MidX - h * 0.5f, area.MidY), new(area.MidX, area.Top), new(area.MidX + h * 0.5f, area.MidY), new(area.MidX, area.Bottom)], true);
            foreach (var side in new[] { -1, 1 }) b.AddCircle(area.MidX + side * h * 0.9f, area.MidY, h * 0.16f, SKPathDirection.Clockwise);
        });
        canvas.Fill(knot, colour);
    }

    /// <summary>A scroll groove; start and share say which part of the whole is in sight.</summary>
    public static void ScrollBar(SKCanvas canvas, SKRect area, float start, float share)
    {
        var w = area.Width;
        using var groove = Rounded(area, w / 2);
        canvas.Fill(groove, Palette.Wood.WithAlpha(110));
        var thumb = SKRect.Create(area.Left, area.Top + area.Height * start, w, Math.Max(w * 2, area.Height * share));
        using var grip = Rounded(thumb, w / 2);
        canvas.Fill(grip, Palette.GoldLight, Palette.Gold, GoldDark);
        canvas.Line(grip, Palette.LacquerDeep, w * 0.16f);
    }

    // ---- rarity -----------------------------------------------------------------------------------------------

    /// <summary>A tile for an item, rarity 1 to 6: lit ground, metal rim, one gem per rank, gold corners from rank 4.</summary>
    public static void ItemFrame(SKCanvas canvas, SKRect area, int rarity)
    {
        var h = area.Height;
        Screen(canvas, area, rarity, h);
        Rim(canvas, area, rarity, h * 0.055f);
        if (rarity >= 4) Corners(canvas, Inset(area, -h * 0.025f), h * (0.1f + rarity * 0.04f), Clasps);
        Gems(canvas, new SKPoint(area.MidX, area.Top + h * 0.035f), h * 0.11f, rarity);
    }

    public static void Item(SKCanvas canvas, SKRect area, int rarity, string icon, string count = "")
    {
        ItemFrame(canvas, area, rarity);
        Icons.Draw(canvas, icon, Inset(area, area.Width * 0.12f));
        var line = new SKRect(area.Left, area.Bottom - area.Height * 0.33f, area.Right - area.Width * 0.09f, area.Bottom - area.Height * 0.05f);
        if (count.Length == 0) return;
        var size = Math.Max(area.Height * 0.21f, Math.Min(18, area.Height * 0.26f));
        Label(canvas, count, line, size, SKColors.White, SKTextAlign.Right, TextBold, Palette.LacquerDeep);
    }

    /// <summary>A glowing gold edge around the chosen tile; draw it after the tile.</summary>
    public static void Chosen(SKCanvas canvas, SKRect tile)
    {
        var h = tile.Height;
        using var edge = Chamfered(Inset(tile, -h * 0.03f), h * 0.07f);
        Halo(canvas, edge, h * 0.07f, SKColor.Parse("#FF9A1F"));
        canvas.Line(edge, GoldDark, h * 0.075f);
        canvas.Line(edge, SKColor.Parse("#FFF0B0"), h * 0.045f);
    }

    /// <summary>An empty place in a grid.</summary>
    public static void EmptySlot(SKCanvas canvas, SKRect area)
    {
        using var slot = Chamfered(area, area.Height * 0.08f);
        canvas.Fill(slot, Palette.Wood.WithAlpha(60), Palette.Wood.WithAlpha(35));
        InnerShadow(canvas, slot, area.Height * 0.05f, Palette.Wood.WithAlpha(120));
        canvas.Line(slot, Palette.Wood.WithAlpha(140), area.Height * 0.018f);
    }

    /// <summary>Cloth with a lamp behind it, in the colour of the rarity.</summary>
    static void Screen(SKCanvas canvas, SKRect area, int rarity, float unit)
    {
        var colour = Palette.Rarity[Math.Clamp(rarity, 0, 6)];
        using var tile = Chamfered(area, unit * 0.08f);
        DropShadow(canvas, area, unit * 0.03f, unit * 0.03f, 120);
        using var lamp = SKShader.CreateRadialGradient(new SKPoint(area.MidX, area.Top + area.Height * 0.46f), Math.Max(area.Width, area.Height) * 0.68f,
            [Palette.Light(colour, 0.3f), Palette.Dark(colour, 0.1f), Palette.Dark(colour, 0.72f)], [0, 0.45f, 1], SKShaderTileMode.Clamp);
        canvas.Fill(tile, lamp);
        Mottle(canvas, tile, Palette.Dark(colour, 0.6f).WithAlpha(60), unit / 110);
    }

    static void Rim(SKCanvas canvas, SKRect area, int rarity, float width)
    {
        var colour = Palette.Rarity[Math.Clamp(rarity, 0, 6)];
        using var outside = Chamfered(area, width * 1.5f);
        using var inside = Chamfered(Inset(area, width), width);
        using var rim = outside.Op(inside, SKPathOp.Difference);
        canvas.Fill(rim, Palette.Light(colour, 0.45f), colour, Palette.Dark(colour, 0.35f));
        canvas.Line(inside, Palette.LacquerDeep.WithAlpha(200), width * 0.28f);
        canvas.Line(outside, Palette.LacquerDeep, width * 0.35f);
    }

    static void Gems(SKCanvas canvas, SKPoint centre, float size, int count)
    {
        using var row = Build(b =>
        {
            for (var i = 0; i < count; i++)
            {
                var x = centre.X + (i - (count - 1) / 2f) * size;
                b.AddPoly(
                    [new(x - size * 0.46f, centre.Y), new(x, centre.Y - size * 0.6f), new(x + size * 0.46f, centre.Y), new(x, centre.Y + size * 0.6f)], true);
            }
        });
        canvas.Line(row, Palette.LacquerDeep, size * 0.34f);
        canvas.Fill(row, SKColor.Parse("#FFFBE8"), Palette.GoldLight, Palette.Gold);
    }

    /// <summary>The space for the picture inside a general's frame.</summary>
    public static SKRect Portrait(SKRect frame) =>
        new(frame.Left + frame.Width * 0.06f, frame.Top + frame.Width * 0.06f, frame.Right - frame.Width * 0.06f, frame.Bottom - frame.Width * 0.3f);

    /// <summary>A tall card for a general: lit ground first, then the picture, then rim, gems and name.</summary>
    public static void General(SKCanvas canvas, SKRect area, int rarity, int camp, string name, Action<SKCanvas, SKRect> picture)
    {
        var w = area.Width;
        CardBack(canvas, area, rarity);
        canvas.Save();
        canvas.ClipRect(Portrait(area));
        picture(canvas, Portrait(area));
        canvas.Restore();
        CardFront(canvas, area, rarity);
        Label(canvas, name, CardName(area), w * 0.17f, Palette.GoldLight, SKTextAlign.Center, TitleBold);
        CampSeal(canvas, SKRect.Create(area.Left + w * 0.08f, area.Top + w * 0.08f, w * 0.22f, w * 0.22f), camp);
    }

    /// <summary>What lies behind the picture on a general's card.</summary>
    public static void CardBack(SKCanvas canvas, SKRect area, int rarity)
    {
        Screen(canvas, area, rarity, area.Width);
        if (rarity >= 5) LampRings(canvas, Portrait(area));
    }

    /// <summary>What lies over it: the board for the name, the rim and the gems of the rank.</summary>
    public static void CardFront(SKCanvas canvas, SKRect area, int rarity)
    {
        var w = area.Width;
        NameBoard(canvas, area);
        Rim(canvas, area, rarity, w * 0.05f);
        if (rarity >= 4) Corners(canvas, Inset(area, -w * 0.03f), w * (rarity == 4 ? 0.2f : 0.28f), rarity == 4 ? Clasps : Mounts);
        Gems(canvas, new SKPoint(area.MidX, area.Bottom - w * 0.3f), w * 0.1f, rarity);
    }

    /// <summary>The side that says nothing: a gold lattice on lacquer, and a medal that tells what the card is for.</summary>
    public static void CardReverse(SKCanvas canvas, SKRect area, string icon)
    {
        var w = area.Width;
        DropShadow(canvas, area, w * 0.03f, w * 0.03f, 120);
        using var card = Chamfered(area, w * 0.08f);
        Lacquer(canvas, card, Palette.Dark(Palette.Cinnabar, 0.25f), w * 0.05f);
        using var field = Chamfered(Inset(area, w * 0.085f), w * 0.06f);
        canvas.Save();
        canvas.ClipPath(field, antialias: true);
        canvas.Fill(field, Palette.LacquerDeep.WithAlpha(120));
        using var lattice = Build(b =>
        {
            var mesh = w * 0.14f;
            for (var x = area.MidX % mesh - area.Height; x < area.Right + area.Height; x += mesh)
            {
                b.AddPoly([new(x, area.MidY - area.Height), new(x + area.Height * 2, area.MidY + area.Height)], false);
                b.AddPoly([new(x, area.MidY + area.Height), new(x + area.Height * 2, area.MidY - area.Height)], false);
            }
        });
        canvas.Line(lattice, Palette.Gold.WithAlpha(95), w * 0.011f);
        canvas.Restore();
        Gild(canvas, field, w * 0.014f);
        using var rim = Chamfered(Inset(area, w * 0.025f), w * 0.075f);
        Gild(canvas, rim, w * 0.028f);
        Frets(canvas, Inset(area, w * 0.13f), w * 0.075f, Palette.GoldLight.WithAlpha(200));
        var medal = Square(area.MidX, area.MidY, w * 0.5f);
        Disc(canvas, medal, Palette.Lacquer);
        Icons.Draw(canvas, icon, Inset(medal, w * 0.09f));
    }

    static SKRect CardName(SKRect card)
    {
        var w = card.Width;
        return new SKRect(card.Left + w * 0.12f, card.Bottom - w * 0.25f, card.Right - w * 0.12f, card.Bottom - w * 0.02f);
    }

    static void NameBoard(SKCanvas canvas, SKRect card)
    {
        var w = card.Width;
        var foot = new SKRect(card.Left, card.Bottom - w * 0.3f, card.Right, card.Bottom);
        using var outline = Chamfered(card, w * 0.08f);
        using var plank = Plain(foot);
        using var board = plank.Op(outline, SKPathOp.Intersect);
        Lacquer(canvas, board, Palette.Lacquer, w * 0.03f);
        using var beam = OpenLine(new(foot.Left + w * 0.05f, foot.Top), new(foot.Right - w * 0.05f, foot.Top));
        Gild(canvas, beam, w * 0.018f);
    }

    /// <summary>Rings of lamplight behind a general of the two highest ranks.</summary>
    static void LampRings(SKCanvas canvas, SKRect area)
    {
        canvas.Save();
        canvas.ClipRect(area);
        for (var ring = 0; ring < 4; ring++)
        {
            using var light = Ellipse(Square(area.MidX, area.MidY, area.Width * (0.74f + ring * 0.24f)));
            canvas.Line(light, Palette.GoldLight.WithAlpha((byte)(64 - ring * 13)), area.Width * (0.06f - ring * 0.012f));
        }
        canvas.Restore();
    }

    /// <summary>A square seal with the name of a camp.</summary>
    public static void CampSeal(SKCanvas canvas, SKRect area, int camp)
    {
        using var seal = Rounded(area, area.Height * 0.16f);
        canvas.Fill(seal, Palette.Light(Palette.Camp[camp], 0.15f), Palette.Dark(Palette.Camp[camp], 0.25f));
        canvas.Line(seal, Palette.GoldLight, area.Height * 0.08f);
        Label(canvas, "群魏蜀吴"[camp].ToString(), area, area.Height * 0.74f, SKColors.White, SKTextAlign.Center, TitleBold);
    }

    /// <summary>A round gold frame around a face, with a level on a small board.</summary>
    public static void Avatar(SKCanvas canvas, SKRect area, Action<SKCanvas, SKRect> picture, string level = "")
    {
        var h = area.Height;
        Disc(canvas, area, Palette.Jade);
        canvas.Save();
        using var hole = Ellipse(Inset(area, h * 0.11f));
        canvas.ClipPath(hole, antialias: true);
        picture(canvas, Inset(area, h * 0.11f));
        canvas.Restore();
        Gild(canvas, hole, h * 0.025f);
        if (level.Length > 0) Plaque(canvas, SKRect.Create(area.MidX - h * 0.36f, area.Bottom - h * 0.24f, h * 0.72f, h * 0.34f), level, Palette.Cinnabar);
    }

    /// <summary>The frame of an avatar alone, open in the middle.</summary>
    public static void AvatarRing(SKCanvas canvas, SKRect area)
    {
        var h = area.Height;
        using var hole = Ellipse(Inset(area, h * 0.11f));
        canvas.Save();
        canvas.ClipPath(hole, SKClipOperation.Difference, true);
        Disc(canvas, area, Palette.Jade);
        canvas.Restore();
        Gild(canvas, hole, h * 0.025f);
    }
}
