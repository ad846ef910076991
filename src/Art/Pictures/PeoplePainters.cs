using SkiaSharp;

namespace Art;

/// <summary>Generals and players: heads for lists, cards, and half figures that speak.</summary>
static class PeoplePainters
{
    public static readonly Dictionary<string, Painter> All = new()
    {
        ["head"] = new((c, r, w) => Faces.Icon(c, r, Spec(w)), 96, 96),
        ["card"] = new((c, r, w) => Faces.Card(c, r, Spec(w)), 320, 448),
        ["figure"] = new((c, r, w) => Faces.Figure(c, r, Spec(w)), 320, 448),
        ["unknown-head"] = new((c, r, _) =>
        {
            Faces.Icon(c, r, FaceCast.Of("赵云", 0, 0, 0) with { Camp = 0 });
            using var dark = new SKPaint { Color = Palette.LacquerDeep.WithAlpha(225) };
            c.DrawRect(r, dark);
            KitTools.Label(c, "?", r, r.Height * 0.7f, Palette.GoldLight, SKTextAlign.Center, KitTools.TitleBold);
        }, 96, 96),
    };

    /// <summary>"name camp role": a known hero by name, anybody else made up from his name. "player N" is one of the five looks of a new player.</summary>
    static FaceSpec Spec(Words words) => words[0] == "player" ? Player(words.Number(1)) : FaceCast.Of(words[0], words[0].Aggregate(7, (seed, sign) => seed * 31 + sign), words.Number(1), words.Number(2));

    static FaceSpec Player(int look) => look switch
    {
        1 => Named("赵云") with { HatColour = Palette.Gold, Cloth = SKColor.Parse("#9A2A24"), Pompom = Palette.Cinnabar, Weapon = FaceWeapon.Sword },
        2 => Named("诸葛亮") with { Beard = FaceBeard.None, Age = 0, HatColour = Palette.Jade, Cloth = SKColor.Parse("#2B6F73") },
        3 => Named("马超") with { Hat = FaceHat.TigerHelmet, HatColour = SKColor.Parse("#8C5A2C"), Cloth = SKColor.Parse("#26405F"), Plumes = false, Weapon = FaceWeapon.Axe },
        4 => Named("孙尚香") with { Cloth = SKColor.Parse("#9A2A24"), Pompom = SKColor.Parse("#EFA98C") },
        _ => Named("黄月英") with { Hat = FaceHat.PhoenixCrown, Cloth = SKColor.Parse("#67477F"), Pompom = SKColor.Parse("#A58BC0") },
    } with { Name = "", Camp = 0 };

    static FaceSpec Named(string name) => FaceCast.Of(name, 0, 0, 0);
}
