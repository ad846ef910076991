using SkiaSharp;

namespace Art;

/// <summary>Paints a picture into an area; the words are those of its row in the picture table.</summary>
public delegate void Paint(SKCanvas canvas, SKRect area, Words words);

/// <summary>
/// Something that a row of the picture table can ask for. "Border" says how much of each side keeps its shape when the
/// picture is stretched; with two opposite sides only, the whole grows with its other side.
/// </summary>
public sealed record Painter(Paint Paint, float Width, float Height, SKRect Border = default);

/// <summary>The arguments of a row.</summary>
public readonly struct Words(string text)
{
    readonly string[] all = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public int Count => all.Length;
    public string this[int index] => index < all.Length ? all[index] : "";
    public int Number(int index, int other = 0) => int.TryParse(this[index], out var number) ? number : other;
    public T One<T>(int index) where T : struct, Enum => Enum.TryParse<T>(this[index], true, out var value) ? value : default;
}

static class WholeScreen
{
    /// <summary>Fits what is painted 1280 by 720 into an area.</summary>
    public static void Fit(SKCanvas canvas, SKRect area, Action<SKCanvas> paint)
    {
        canvas.Save();
        canvas.Translate(area.Left, area.Top);
        canvas.Scale(area.Width / 1280, area.Height / 720);
        paint(canvas);
        canvas.Restore();
    }
}

/// <summary>All painters by the name that the picture table uses.</summary>
public static class Painters
{
    /// <summary>Each family with the rooms of the sources that its pictures depend on.</summary>
    static readonly (string Rooms, Dictionary<string, Painter> Painters)[] Families =
    [
        ("Tools Kit Pictures", KitPainters.All),
        ("Tools Kit Pictures People Places", PeoplePainters.All),
        ("Tools Kit Pictures People Places", FestivalPainters.All),
        ("Tools Kit Pictures Places", PlacePainters.All),
    ];

    static readonly Dictionary<string, (string Rooms, Painter Painter)> All =
        Families.SelectMany(family => family.Painters.Select(p => (p.Key, (family.Rooms, p.Value)))).ToDictionary(p => p.Key, p => p.Item2);

    public static Painter? Find(string name) => All.TryGetValue(name, out var found) ? found.Painter : null;

    public static string Rooms(string name) => All[name].Rooms;
}
