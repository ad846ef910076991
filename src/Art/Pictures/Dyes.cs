using SkiaSharp;

namespace Art;

/// <summary>The colours that the picture tables call by name.</summary>
static class Dyes
{
    static readonly Dictionary<string, SKColor> All = new()
    {
        ["red"] = Palette.Cinnabar, ["jade"] = SKColor.Parse("#2F5D55"), ["wood"] = Palette.Wood, ["dark"] = Palette.Lacquer,
        ["gold"] = SKColor.Parse("#A8752B"), ["blue"] = Palette.Dark(Palette.Camp[1], 0.15f), ["grey"] = SKColor.Parse("#7D756A"),
        ["light"] = Palette.PaperDark, ["green"] = Palette.Camp[2],
        ["purple"] = Palette.Rarity[4], ["orange"] = Palette.Rarity[5], ["white"] = Palette.Rarity[1],
        ["bronze"] = SKColor.Parse("#B4713E"), ["silver"] = SKColor.Parse("#C6C5B8"),
        ["bright"] = Palette.Gold, ["ink"] = Palette.Ink, ["wei"] = Palette.Camp[1], ["shu"] = Palette.Camp[2],
        ["wu"] = Palette.Camp[3], ["none"] = Palette.Camp[0],
        ["wei-night"] = Night(1), ["shu-night"] = Night(2), ["wu-night"] = Night(3),
    };

    /// <summary>A camp's colour under bright names.</summary>
    static SKColor Night(int camp) => Palette.Dark(Palette.Camp[camp], 0.72f);

    public static SKColor Find(string name) => All.TryGetValue(name, out var colour) ? colour : throw new ArgumentException($"no colour is called \"{name}\"");
}
