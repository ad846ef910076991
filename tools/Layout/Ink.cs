using System.Numerics;
using Engine;
using SkiaSharp;

namespace Layout;

/// <summary>How far texts stand out from what really lies behind them.</summary>
static class Ink
{
    /// <summary>Ratios of brightness: small letters need more.</summary>
    const double Needed = 4.5, NeededByLarge = 3;
    const float Large = 20, Smallest = 14;

    /// <summary>What lies behind everything: most list items without a ground of their own lie on paper.</summary>
    static readonly SKColor s_paper = new(0xD5, 0xCA, 0xB3);

    /// <summary>Names every text that a player can't read. Nothing is written on the layout afterwards.</summary>
    public static void Look(string name, UiRoot root, Window window)
    {
        var labels = root.Node.GetComponentsBelow<Label>().Where(static l => l is { Enabled: true, Text: not "" }).ToList();
        if (labels.Count == 0) return;
        var outlines = labels.ConvertAll(static l => l.Outline);
        foreach (var label in labels) (label.Outline, label.Shadow) = (0, default);
        using var written = Painter.Paint(root, window, s_paper);
        foreach (var label in labels) label.Tint = default;
        using var bare = Painter.Paint(root, window, s_paper);
        using var letters = written.PeekPixels();
        using var ground = bare.PeekPixels();
        Matrix4x4.Invert(root.Node.World, out var into);
        foreach (var (label, outline) in labels.Zip(outlines))
        {
            var place = label.Node.World * into;
            var size = label.Layout.FontSize * new Vector2(place.M11, place.M12).Length();
            if (size < Smallest) Log.Error($"{name}: \"{label.Text}\" is only {size:0} high");
            place *= Matrix4x4.CreateScale(1 / root.CameraSize);
            foreach (var part in Letters(label).Where(letter => IsSeen(label.Node, letter.Area)).GroupBy(static letter => letter.Part))
            {
                List<double> contrasts = [];
                foreach (var (_, area) in part)
                    if (Colors(letters, ground, area.Transform(place)) is var (ink, behind))
                        contrasts.Add(Math.Max(Contrast(ink, behind), outline >= 1 ? Contrast(ink, (SKColor)label.OutlineColor) : 0));
                contrasts.Sort();
                // The middle one, as something may reach over the first or last letter.
                if (contrasts.Count > 0 && contrasts[contrasts.Count / 2] is var contrast && contrast < (size < Large ? Needed : NeededByLarge))
                    Log.Error($"{name}: \"{label.Text}\" is hard to read ({contrast:0.0})");
            }
        }
    }

    /// <summary>Where each letter stands, and how many colours have begun before it.</summary>
    static IEnumerable<(int Part, Rect Area)> Letters(Label label)
    {
        var (corner, line, part) = (label.LocalRect, label.Layout.FontSize * 1.2f, 0);
        for (var i = 0; i < label.Text.Length; i++)
            if (label.Markup && TextMarkup.Read(label.Text.AsSpan(i), out _) is > 0 and var mark) (i, part) = (i + mark - 1, part + 1);
            else if (char.IsLetterOrDigit(label.Text[i]))
                foreach (var (at, width) in label.Layout.Stretches(i, i + 1)) yield return (part, new(corner.X + at.X, corner.Top - at.Y - line, width, line));
    }

    /// <summary>Whether no list cuts it off.</summary>
    static bool IsSeen(Node node, Rect area)
    {
        for (var panel = node.GetComponentAbove<Panel>(); panel != null; panel = panel.Free ? null : panel.Node.Parent?.GetComponentAbove<Panel>())
            if (panel.Clips && !panel.ClipRegion.Transform(panel.Node.World).Contains(area.Transform(node.World))) return false;
        return true;
    }

    /// <summary>The colours of a letter and of what lies behind it; nothing when it is covered.</summary>
    static (SKColor Ink, SKColor Ground)? Colors(SKPixmap letters, SKPixmap ground, Rect area)
    {
        const float core = 0.8f; // the edges of strokes are mixed with the ground
        var middle = Window.Design / 2;
        var box = SKRectI.Intersect(letters.Rect, SKRectI.Truncate(new(middle.X + area.X, middle.Y - area.Top, middle.X + area.Right, middle.Y - area.Y)));
        List<(SKColor Over, SKColor Under, int Far)> pixels = [];
        for (var y = box.Top; y < box.Bottom; y++)
            for (var x = box.Left; x < box.Right; x++)
            {
                var (over, under) = (letters.GetPixelColor(x, y), ground.GetPixelColor(x, y));
                pixels.Add((over, under, Math.Abs(over.Red - under.Red) + Math.Abs(over.Green - under.Green) + Math.Abs(over.Blue - under.Blue)));
            }
        var most = pixels.Select(static p => p.Far).DefaultIfEmpty().Max();
        if (most == 0 || pixels.Count(static p => p.Under == s_paper) * 4 > pixels.Count) return null;
        return (Mean(pixels.Where(p => p.Far >= most * core).Select(static p => p.Over)), Mean(pixels.Select(static p => p.Under)));
    }

    static SKColor Mean(IEnumerable<SKColor> colors)
    {
        var all = colors.ToList();
        return new((byte)all.Average(static c => c.Red), (byte)all.Average(static c => c.Green), (byte)all.Average(static c => c.Blue));
    }

    static double Contrast(SKColor a, SKColor b)
    {
        var (light, dark) = (Brightness(a), Brightness(b));
        return (Math.Max(light, dark) + 0.05) / (Math.Min(light, dark) + 0.05);

        static double Brightness(SKColor c) => 0.2126 * Linear(c.Red) + 0.7152 * Linear(c.Green) + 0.0722 * Linear(c.Blue);
        static double Linear(byte channel) => channel / 255.0 is var c && c <= 0.04045 ? c / 12.92 : Math.Pow((c + 0.055) / 1.055, 2.4);
    }
}
