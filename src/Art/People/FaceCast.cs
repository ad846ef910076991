using SkiaSharp;

namespace Art;

/// <summary>The named heroes, each with the colours the stage gives them, and the sheet that shows them.</summary>
public static class FaceCast
{
    static readonly SKColor
        Red = SKColor.Parse("#A92A1E"), Purple = SKColor.Parse("#6E2F4E"), Blue = SKColor.Parse("#2B5DA6"), Green = SKColor.Parse("#2C7A50"),
        Yellow = SKColor.Parse("#D9A02E"), Black = SKColor.Parse("#2A282C"), White = SKColor.Parse("#EFE8DC"), Pink = SKColor.Parse("#D98A78"),
        Orange = SKColor.Parse("#CC6A2C"), Silver = SKColor.Parse("#C3CCD6"), Gold = SKColor.Parse("#C9A14A"), Grey = SKColor.Parse("#8C8882"),
        Snow = SKColor.Parse("#E9E5DC"), Azure = SKColor.Parse("#5E97B8"), Crimson = SKColor.Parse("#9A2A24"), Jade = SKColor.Parse("#3F8A68"),
        Navy = SKColor.Parse("#26405F"), Violet = SKColor.Parse("#67477F"), Rose = SKColor.Parse("#D9607A"), Teal = SKColor.Parse("#2B6F73"),
        Brown = SKColor.Parse("#6B4630"), Gauze = SKColor.Parse("#29242A"), Lilac = SKColor.Parse("#A58BC0"), Peach = SKColor.Parse("#EFA98C");

    public static readonly IReadOnlyList<FaceSpec> All =
        [.. Shu().Concat(Wei()).Concat(Wu()).Concat(Others()).Select((face, i) => face with { Likeness = 7 + i * 13 })];

    static readonly Dictionary<string, FaceSpec> ByName = All.ToDictionary(face => face.Name);

    /// <summary>The portrait of a general: the traditional one of a known hero, otherwise one made up for the seed.</summary>
    public static FaceSpec Of(string name, int seed, int camp, int role) =>
        ByName.TryGetValue(name, out var known) ? known : AsToldOf(FaceSpec.For(seed, camp, role) with { Name = name });

    /// <summary>What everybody knows of some whose faces are otherwise made up.</summary>
    static FaceSpec AsToldOf(FaceSpec face) => face.Name switch
    {
        "关兴" or "凌统" or "钟会" => face with { Paint = FacePaint.Natural, Age = 0, Beard = FaceBeard.None, Brow = FaceBrow.Sword, Hair = Gauze },
        "马腾" or "颜良" or "司马昭" or "徐庶" => face with { Age = 1, Beard = FaceBeard.Full, Brow = FaceBrow.Silkworm, Hair = Gauze },
        "严颜" or "程普" => face with { Paint = FacePaint.Halves, Hair = Snow },
        "左慈" or "于吉" or "张昭" or "刘表" => face with { Age = 2, Beard = FaceBeard.Three, Brow = FaceBrow.Old, Hair = Snow },
        "陈宫" => face with { Age = 1, Beard = FaceBeard.Three, Brow = FaceBrow.Level, Hat = FaceHat.ScholarCap },
        "马良" => face with { Age = 1, Beard = FaceBeard.Goatee, WhiteBrows = true },
        "文聘" or "李严" or "陆抗" => face with { Weapon = FaceWeapon.Bow },
        "兀突骨" => face with { Paint = FacePaint.Flowered, Main = Green, Age = 1, Beard = FaceBeard.Wild, Hair = Gauze },
        "张宝" or "张梁" or "黄巾" => face with { Hat = FaceHat.Turban, HatColour = Yellow, Pompom = Yellow },
        "关银屏" or "星彩" => face with { Hat = FaceHat.LadyHelmet, Dress = FaceDress.Armour, Plumes = true, Weapon = FaceWeapon.Spear },
        _ => face,
    };

    static FaceSpec Painted(string name, int camp, FacePaint paint, SKColor main, SKColor accent, FaceBeard beard, FaceMotif motif = FaceMotif.None) =>
        new() { Name = name, Camp = camp, Age = 1, Paint = paint, Main = main, Accent = accent, Beard = beard, Motif = motif };

    static FaceSpec Man(string name, int camp, int age, FaceBeard beard = FaceBeard.None, FaceBrow brow = FaceBrow.Sword) =>
        new() { Name = name, Camp = camp, Age = age, Beard = beard, Brow = brow };

    static FaceSpec Lady(string name, int camp, FaceHat hat, SKColor flowers, SKColor cloth) =>
        new() { Name = name, Camp = camp, Woman = true, Brow = FaceBrow.Willow, Hat = hat, Pompom = flowers, Cloth = cloth, Dress = FaceDress.CloudCollar };

    static IEnumerable<FaceSpec> Shu() =>
    [
        Painted("关羽", 2, FacePaint.Whole, Red, Gold, FaceBeard.Five) with { HatColour = Green, Pompom = Yellow, Cloth = Green, Weapon = FaceWeapon.Glaive },
        Painted("张飞", 2, FacePaint.Cross, Black, Red, FaceBeard.Wild) with { HatColour = Black, Pompom = Red, Cloth = Black, Weapon = FaceWeapon.SnakeSpear },
        Man("赵云", 2, 0) with { HatColour = Silver, Pompom = Snow, Cloth = Silver, Flags = true, Weapon = FaceWeapon.Spear },
        Man("刘备", 2, 1, FaceBeard.Three, FaceBrow.Level) with { Hat = FaceHat.BeadCrown, HatColour = Crimson, Cloth = Crimson, Dress = FaceDress.DragonRobe },
        Man("诸葛亮", 2, 1, FaceBeard.Three, FaceBrow.Level)
            with { Hat = FaceHat.ScholarCap, HatColour = Navy, Cloth = Navy, Dress = FaceDress.ScholarRobe, Weapon = FaceWeapon.Fan },
        Man("黄忠", 2, 2, FaceBeard.Full, FaceBrow.Old) with { Hair = Snow, HatColour = Yellow, Pompom = Yellow, Cloth = Yellow, Weapon = FaceWeapon.Bow },
        Man("马超", 2, 0, FaceBeard.None, FaceBrow.Flame)
            with { Hat = FaceHat.PrinceCrown, HatColour = Silver, Pompom = Azure, Cloth = Azure, Plumes = true, Weapon = FaceWeapon.Spear },
        Painted("魏延", 2, FacePaint.Tiles, Purple, Gold, FaceBeard.Full, FaceMotif.Crescent)
            with { HatColour = Purple, Pompom = Orange, Cloth = Purple, Weapon = FaceWeapon.Glaive },
        Painted("姜维", 2, FacePaint.Tiles, Red, Gold, FaceBeard.Full, FaceMotif.Taiji)
            with { Brow = FaceBrow.Silkworm, HatColour = Green, Pompom = Snow, Cloth = Jade, Flags = true, Weapon = FaceWeapon.Spear },
        Painted("庞统", 2, FacePaint.Halves, Purple, Gold, FaceBeard.Three)
            with { Hat = FaceHat.ScholarCap, HatColour = Brown, Cloth = Brown, Dress = FaceDress.ScholarRobe },
        Lady("黄月英", 2, FaceHat.Flowers, Peach, Jade) with { Weapon = FaceWeapon.Fan },
        Painted("周仓", 2, FacePaint.Flowered, Black, Red, FaceBeard.Wild, FaceMotif.Cloud)
            with { Hat = FaceHat.Turban, HatColour = Green, Cloth = Black, Weapon = FaceWeapon.Glaive },
        Man("关平", 2, 0) with { Hat = FaceHat.PrinceCrown, Pompom = Yellow, Cloth = Jade, Weapon = FaceWeapon.Sword },
    ];

    static IEnumerable<FaceSpec> Wei() =>
    [
        Painted("曹操", 1, FacePaint.Whole, White, Red, FaceBeard.Full)
            with { Hat = FaceHat.WingedHat, HatColour = Gauze, Cloth = Crimson, Dress = FaceDress.DragonRobe },
        Painted("司马懿", 1, FacePaint.Whole, White, Red, FaceBeard.Full)
            with { Hair = Grey, Hat = FaceHat.GauzeHat, HatColour = Gauze, Cloth = Violet, Dress = FaceDress.DragonRobe },
        Painted("夏侯惇", 1, FacePaint.Tiles, Blue, Red, FaceBeard.Full, FaceMotif.Drop)
            with { OneEyed = true, HatColour = Navy, Cloth = Blue, Weapon = FaceWeapon.Spear },
        Painted("夏侯渊", 1, FacePaint.Tiles, Black, Gold, FaceBeard.Wild, FaceMotif.Flame)
            with { Brow = FaceBrow.Flame, HatColour = Navy, Pompom = Azure, Cloth = Navy, Weapon = FaceWeapon.Bow },
        Painted("典韦", 1, FacePaint.Flowered, Yellow, Red, FaceBeard.Wild, FaceMotif.Halberd)
            with { Hat = FaceHat.Turban, HatColour = Brown, Cloth = Brown, Weapon = FaceWeapon.Halberd },
        Painted("许褚", 1, FacePaint.Flowered, Black, Orange, FaceBeard.Wild)
            with { Hat = FaceHat.TigerHelmet, HatColour = SKColor.Parse("#DB8C2E"), Cloth = Black, Weapon = FaceWeapon.Mace },
        Painted("张辽", 1, FacePaint.Tiles, Pink, Red, FaceBeard.Three, FaceMotif.Lotus)
            with { Brow = FaceBrow.Silkworm, HatColour = Blue, Pompom = Snow, Cloth = Navy, Flags = true, Weapon = FaceWeapon.Glaive },
        Painted("徐晃", 1, FacePaint.Halves, Blue, Gold, FaceBeard.Full) with { HatColour = Silver, Pompom = Azure, Cloth = Azure, Weapon = FaceWeapon.Axe },
        Man("郭嘉", 1, 0, FaceBeard.None, FaceBrow.Level)
            with { Hat = FaceHat.TopKnot, HatColour = Jade, Cloth = Azure, Dress = FaceDress.ScholarRobe, Weapon = FaceWeapon.Fan, Tilt = 3 },
        Man("荀彧", 1, 1, FaceBeard.Goatee, FaceBrow.Level) with { Hat = FaceHat.GauzeHat, HatColour = Gauze, Cloth = Violet, Dress = FaceDress.ScholarRobe },
        Lady("甄姬", 1, FaceHat.PhoenixCrown, Red, Azure) with { Motif = FaceMotif.Drop, Tilt = -3 },
        Painted("张郃", 1, FacePaint.Tiles, Green, Gold, FaceBeard.Three, FaceMotif.Cloud)
            with { Brow = FaceBrow.Flame, HatColour = Silver, Cloth = Teal, Weapon = FaceWeapon.Spear },
        Painted("庞德", 1, FacePaint.Flowered, Blue, Orange, FaceBeard.Full, FaceMotif.Flame)
            with { HatColour = Silver, Pompom = Snow, Cloth = Silver, Weapon = FaceWeapon.Sword },
        Man("贾诩", 1, 2, FaceBeard.Three, FaceBrow.Old)
            with { Hair = Grey, Hat = FaceHat.ScholarCap, HatColour = Gauze, Cloth = Purple, Dress = FaceDress.ScholarRobe },
    ];

    static IEnumerable<FaceSpec> Wu() =>
    [
        Man("孙权", 3, 1, FaceBeard.Full, FaceBrow.Silkworm)
            with { Hair = SKColor.Parse("#6B2A1C"), Hat = FaceHat.BeadCrown, HatColour = Navy, Cloth = Orange, Dress = FaceDress.DragonRobe },
        Man("孙策", 3, 0) with { Motif = FaceMotif.Tiger, Hat = FaceHat.PrinceCrown, Pompom = Red, Cloth = Crimson, Plumes = true, Weapon = FaceWeapon.Spear },
        Man("周瑜", 3, 0, FaceBeard.None, FaceBrow.Level)
            with { Hat = FaceHat.PrinceCrown, Pompom = Snow, Cloth = Crimson, Plumes = true, Weapon = FaceWeapon.Bow, Tilt = -4 },
        Man("鲁肃", 3, 1, FaceBeard.Three, FaceBrow.Level) with { Hat = FaceHat.GauzeHat, HatColour = Gauze, Cloth = Teal, Dress = FaceDress.DragonRobe },
        Man("陆逊", 3, 0, FaceBeard.None, FaceBrow.Level) with { Hat = FaceHat.TopKnot, HatColour = Gold, Cloth = Orange, Weapon = FaceWeapon.Sword, Tilt = 3 },
        Painted("吕蒙", 3, FacePaint.Tiles, White, Red, FaceBeard.Three, FaceMotif.Drop)
            with { HatColour = Crimson, Pompom = Snow, Cloth = Teal, Weapon = FaceWeapon.Sword },
        Painted("甘宁", 3, FacePaint.Flowered, Orange, Gold, FaceBeard.Wild, FaceMotif.Cloud)
            with { Hat = FaceHat.Turban, HatColour = Crimson, Pompom = Yellow, Cloth = Crimson, Weapon = FaceWeapon.Glaive },
        Painted("太史慈", 3, FacePaint.Tiles, Green, Orange, FaceBeard.Three, FaceMotif.Flame)
            with { Brow = FaceBrow.Silkworm, HatColour = Crimson, Pompom = Yellow, Cloth = Green, Weapon = FaceWeapon.Bow },
        Painted("黄盖", 3, FacePaint.Halves, Red, Gold, FaceBeard.Full)
            with { Hair = Snow, HatColour = Brown, Pompom = Orange, Cloth = Brown, Weapon = FaceWeapon.Mace },
        Lady("孙尚香", 3, FaceHat.LadyHelmet, Rose, Crimson) with { Dress = FaceDress.Armour, Plumes = true, Weapon = FaceWeapon.Bow, Tilt = 3 },
        Lady("大乔", 3, FaceHat.PhoenixCrown, Orange, Crimson) with { Motif = FaceMotif.Flame, Tilt = 3 },
        Lady("小乔", 3, FaceHat.Flowers, Rose, Peach) with { Tilt = -4, Weapon = FaceWeapon.Fan },
        Painted("周泰", 3, FacePaint.Flowered, Purple, Yellow, FaceBeard.Wild, FaceMotif.Crescent)
            with { HatColour = Black, Cloth = Purple, Weapon = FaceWeapon.Sword },
    ];

    static IEnumerable<FaceSpec> Others() =>
    [
        Man("吕布", 0, 0, FaceBeard.None, FaceBrow.Flame)
            with { Motif = FaceMotif.Halberd, Hat = FaceHat.PrinceCrown, Pompom = Red, Cloth = Violet, Plumes = true, Weapon = FaceWeapon.Halberd },
        Lady("貂蝉", 0, FaceHat.Flowers, Rose, Lilac) with { Motif = FaceMotif.Lotus, Tilt = 4 },
        Painted("董卓", 0, FacePaint.Whole, Pink, Red, FaceBeard.Wild)
            with { Hat = FaceHat.WingedHat, HatColour = Gauze, Cloth = Purple, Dress = FaceDress.DragonRobe },
        Man("袁绍", 0, 1, FaceBeard.Full, FaceBrow.Silkworm) with { HatColour = Yellow, Pompom = Yellow, Cloth = Yellow, Weapon = FaceWeapon.Bow },
        Man("华佗", 0, 2, FaceBeard.Three, FaceBrow.Old)
            with { Hair = Snow, Hat = FaceHat.Turban, HatColour = Jade, Pompom = Jade, Cloth = Brown, Dress = FaceDress.ScholarRobe },
        Lady("祝融", 0, FaceHat.LadyHelmet, Orange, Orange)
            with { Dress = FaceDress.Armour, Motif = FaceMotif.Flame, Plumes = true, Weapon = FaceWeapon.Spear, Tilt = -3 },
        Painted("孟获", 0, FacePaint.Flowered, Orange, Green, FaceBeard.Wild, FaceMotif.Tiger)
            with { Hat = FaceHat.TigerHelmet, HatColour = Yellow, Pompom = Green, Cloth = Brown, Plumes = true, Weapon = FaceWeapon.Axe },
        Painted("张角", 0, FacePaint.Whole, Yellow, Red, FaceBeard.Five)
            with { Hat = FaceHat.Turban, HatColour = Yellow, Pompom = Yellow, Cloth = Yellow, Dress = FaceDress.ScholarRobe },
    ];

    /// <summary>Writes people-faces.png: the whole cast large and at the size of a list, then two rows of made-up generals.</summary>
    public static void Sheet(string folder) => Ink.Save(Path.Combine(folder, "people-faces.png"), 1600, 1200, canvas =>
    {
        const int columns = 12;
        canvas.Clear(Palette.LacquerDeep);
        for (var i = 0; i < All.Count; i++)
        {
            var x = 10 + i % columns * 132f;
            var y = 8 + i / columns * 204f;
            Faces.Icon(canvas, SKRect.Create(x, y, 128, 128), All[i]);
            Faces.Icon(canvas, SKRect.Create(x, y + 132, 64, 64), All[i]);
            Ink.Write(canvas, All[i].Name, new(x + 97, y + 164), 19, Palette.GoldLight);
        }
        for (var i = 0; i < 36; i++)
        {
            var stranger = FaceSpec.For(i * 5 + 1, i % 4, i % 6);
            var place = i < 24 ? SKRect.Create(10 + i % columns * 132, 830 + i / columns * 132, 128, 128) : SKRect.Create(10 + (i - 24) * 132, 1100, 64, 64);
            Faces.Icon(canvas, place, stranger);
        }
    });
}
