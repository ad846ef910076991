using SkiaSharp;

namespace Art;

public sealed partial record FaceSpec
{
    static readonly SKColor[] Paints =
        [.. new[] { "#A92A1E", "#2B5DA6", "#2C7A50", "#D9A02E", "#2A282C", "#6E2F4E", "#CC6A2C", "#D98A78" }.Select(SKColor.Parse)];
    static readonly SKColor[] Silks = [.. new[] { "#C8362C", "#E9E5DC", "#D9A02E", "#5E97B8", "#CC6A2C", "#D9607A" }.Select(SKColor.Parse)];

    /// <summary>
    /// A believable face for any unknown general, always the same for the same numbers.
    /// Roles: 0 warrior, 1 strategist, 2 archer, 3 cavalry, 4 siege, 5 woman.
    /// </summary>
    public static FaceSpec For(int seed, int camp, int role)
    {
        var dice = new Random(Scramble(seed, camp, role));
        var spec = new FaceSpec
        {
            Camp = camp,
            Cloth = Palette.Mix(Palette.Camp[camp], Pick(dice, Paints), 0.25f),
            HatColour = Palette.Mix(Palette.Camp[camp], Palette.Lacquer, 0.3f),
            Pompom = Pick(dice, Silks),
            Tilt = dice.Next(-3, 4),
            Likeness = dice.Next(1, 100000),
        };
        return role switch
        {
            1 => Strategist(spec, dice),
            5 => Heroine(spec, dice),
            _ => Fighter(spec, dice, role),
        };
    }

    static int Scramble(int seed, int camp, int role) => unchecked(seed * 486187739 + camp * 7919 + role * 104729);

    static T Pick<T>(Random dice, params T[] choices) => choices[dice.Next(choices.Length)];

    static FaceSpec Fighter(FaceSpec spec, Random dice, int role)
    {
        var painted = dice.Next(10) < (role is 0 or 4 ? 8 : 4);
        var armed = spec with
        {
            Weapon = role switch
            {
                2 => FaceWeapon.Bow,
                3 => Pick(dice, FaceWeapon.Spear, FaceWeapon.Halberd, FaceWeapon.SnakeSpear),
                4 => Pick(dice, FaceWeapon.Mace, FaceWeapon.Axe),
                _ => Pick(dice, FaceWeapon.Glaive, FaceWeapon.Sword, FaceWeapon.Axe, FaceWeapon.Spear),
            },
            Flags = role == 3 && dice.Next(2) == 0,
            Hat = Pick(dice, FaceHat.Helmet, FaceHat.Helmet, FaceHat.Turban, role is 0 or 4 ? FaceHat.TigerHelmet : FaceHat.Helmet),
        };
        return painted ? WithPaint(armed, dice) : WithBareFace(armed, dice);
    }

    static FaceSpec WithPaint(FaceSpec spec, Random dice)
    {
        var old = dice.Next(5) == 0;
        return spec with
        {
            Age = 1,
            Paint = old ? FacePaint.Halves : Pick(dice, FacePaint.Tiles, FacePaint.Tiles, FacePaint.Flowered, FacePaint.Flowered, FacePaint.Whole),
            Main = Pick(dice, Paints),
            Accent = Pick(dice, Silks),
            Brow = Pick(dice, FaceBrow.Sword, FaceBrow.Silkworm, FaceBrow.Flame),
            Motif = Pick(dice, Enum.GetValues<FaceMotif>()),
            Beard = Pick(dice, FaceBeard.Full, FaceBeard.Wild, FaceBeard.Three),
            Hair = old ? SKColor.Parse("#E9E5DC") : spec.Hair,
        };
    }

    static FaceSpec WithBareFace(FaceSpec spec, Random dice)
    {
        var age = dice.Next(3);
        var young = age == 0;
        return spec with
        {
            Age = age,
            Brow = age == 2 ? FaceBrow.Old : Pick(dice, FaceBrow.Sword, FaceBrow.Silkworm, FaceBrow.Flame, FaceBrow.Level),
            Beard = young ? FaceBeard.None : Pick(dice, FaceBeard.Three, FaceBeard.Full, FaceBeard.Goatee),
            Hair = age == 2 ? SKColor.Parse("#D8D3C8") : spec.Hair,
            Hat = young ? Pick(dice, FaceHat.PrinceCrown, FaceHat.Helmet, FaceHat.TigerHelmet, FaceHat.Turban, FaceHat.TopKnot) : spec.Hat,
            Plumes = young && !spec.Flags,
        };
    }

    static FaceSpec Strategist(FaceSpec spec, Random dice)
    {
        var bare = WithBareFace(spec, dice);
        return bare with
        {
            Brow = bare.Age == 2 ? FaceBrow.Old : FaceBrow.Level,
            Hat = bare.Age == 0 ? Pick(dice, FaceHat.TopKnot, FaceHat.ScholarCap) : Pick(dice, FaceHat.ScholarCap, FaceHat.GauzeHat, FaceHat.WingedHat),
            HatColour = Palette.Dark(spec.HatColour, 0.4f),
            Plumes = false,
            Dress = Pick(dice, FaceDress.ScholarRobe, FaceDress.ScholarRobe, FaceDress.DragonRobe),
            Weapon = Pick(dice, FaceWeapon.Fan, FaceWeapon.None),
        };
    }

    static FaceSpec Heroine(FaceSpec spec, Random dice)
    {
        var fights = dice.Next(2) == 0;
        return spec with
        {
            Woman = true,
            Brow = FaceBrow.Willow,
            Motif = Pick(dice, FaceMotif.None, FaceMotif.Lotus, FaceMotif.Drop, FaceMotif.Flame),
            Hat = fights ? FaceHat.LadyHelmet : Pick(dice, FaceHat.Flowers, FaceHat.PhoenixCrown),
            Plumes = fights,
            Dress = fights ? FaceDress.Armour : FaceDress.CloudCollar,
            Weapon = fights ? Pick(dice, FaceWeapon.Bow, FaceWeapon.Sword, FaceWeapon.Spear) : Pick(dice, FaceWeapon.Fan, FaceWeapon.None),
        };
    }
}

/// <summary>How the face is painted: bare skin with rouge, one colour, three tiles, tiles in flames, a dark cross, white above and colour below.</summary>
public enum FacePaint { Natural, Whole, Tiles, Flowered, Cross, Halves }

public enum FaceBrow { Sword, Silkworm, Level, Flame, Willow, Old }

/// <summary>The sign on the forehead.</summary>
public enum FaceMotif { None, Flame, Taiji, Halberd, Drop, Crescent, Tiger, Lotus, Cloud }

public enum FaceBeard { None, Moustache, Goatee, Three, Five, Full, Wild }

public enum FaceHat { Helmet, TigerHelmet, PrinceCrown, BeadCrown, WingedHat, GauzeHat, ScholarCap, TopKnot, Turban, Flowers, PhoenixCrown, LadyHelmet }

public enum FaceDress { Armour, DragonRobe, ScholarRobe, CloudCollar }

public enum FaceWeapon { None, Spear, Glaive, SnakeSpear, Halberd, Axe, Mace, Sword, Bow, Fan }

/// <summary>Everything that makes one portrait.</summary>
public sealed partial record FaceSpec
{
    public string Name { get; init; } = "将";
    public int Camp { get; init; }
    public bool Woman { get; init; }

    /// <summary>0 young, 1 grown, 2 old.</summary>
    public int Age { get; init; } = 1;

    /// <summary>Whose unpainted features these are; 0 are the even ones of the stage.</summary>
    public int Likeness { get; init; }

    public FacePaint Paint { get; init; }

    /// <summary>The colour that tells the character: red loyal, white cunning, black fierce.</summary>
    public SKColor Main { get; init; } = SKColor.Parse("#B22F24");

    public SKColor Accent { get; init; } = SKColor.Parse("#D9A23C");
    public FaceBrow Brow { get; init; }
    public bool WhiteBrows { get; init; }
    public bool OneEyed { get; init; }
    public FaceMotif Motif { get; init; }
    public FaceBeard Beard { get; init; }
    public SKColor Hair { get; init; } = SKColor.Parse("#1A1514");
    public FaceHat Hat { get; init; }
    public SKColor HatColour { get; init; } = SKColor.Parse("#C9A14A");
    public SKColor Pompom { get; init; } = SKColor.Parse("#C8362C");
    public bool Plumes { get; init; }
    public bool Flags { get; init; }
    public FaceDress Dress { get; init; }
    public SKColor Cloth { get; init; } = SKColor.Parse("#8E2A22");
    public FaceWeapon Weapon { get; init; }

    /// <summary>How far the head leans, in degrees.</summary>
    public float Tilt { get; init; }
}
