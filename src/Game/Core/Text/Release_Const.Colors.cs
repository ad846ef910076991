using System.Globalization;

public static partial class Release_Const
{
    // ---- as marks in texts
    public const string orangeTextColorStr = "ffa632";
    public const string blueTextColorStr = "5EA2FFFF";
    public const string whiteTextColorStr = "bebeb7";
    public const string blackGreenTextColorStr = "57574CFF";
    public const string yellowTextColorStr = "fdc500";
    public const string greenTextColorStr = "2af00f";
    public const string redTextColorStr = "dd3030";
    public const string yellow2TextColorStr = "e5ac3f";
    public const string white2TextColorStr = "acaba4";
    public const string white3TextColorStr = "ebeadd";
    public const string purpleTextColorStr = "BC00F2FF";

    public const string blueAreanColorStr = "0E57FFFF";
    public const string greenAreanColorStr = "4EBF21FF";
    public const string redAreanColorStr = "FF1F1FFF";

    public const string whiteRareColorStr = "FFFFFF";
    public const string greenRareColorStr = "63f037";
    public const string blueRareColorStr = "37a3f0";
    public const string purpleRareColorStr = "ce22ff";
    public const string orangeRareColorStr = "ffa632";
    public const string redRareColorStr = "ff303f";

    // ---- as colours
    public static readonly Color ColorIcon = new(0.22f, 0.24f, 0.314f);
    public static readonly Color ColorYellow = Rgb(0xFFFF00);
    public static readonly Color ColorRed = Rgb(0xFF0000);
    public static readonly Color ColorGray = Rgb(0x606060);
    public static readonly Color ColorGray2 = Rgb(0x949393);
    public static readonly Color ColorOrange = Rgb(0xFFB400);

    public static readonly Color whiteTextColor = Rgb(0xBEBEB7);
    public static readonly Color yellowTextColor = Rgb(0xFDC500);
    public static readonly Color greenTextColor = Rgb(0x2AF00F);
    public static readonly Color redTextColor = Rgb(0xDD3030);
    public static readonly Color white3TextColor = Rgb(0xEBEADD);
    public static readonly Color blackGreenTextColor = Rgb(0x57574C);

    public static readonly Color redAreanColor = Rgb(0xFF1F1F);
    public static readonly Color greenAreanColor = Rgb(0x4EBF21);
    public static readonly Color blueAreanColor = Rgb(0x0E57FF);

    public static readonly Color btnLabelNormalColor = Release_Button.btnLabelNormalColor;
    public static readonly Color btnLabelDisabledColor = Release_Button.btnLabelDisabledColor;
    public static readonly Color btnNormalColor = Release_Button.btnNormalColor;
    public static readonly Color btnHoverColor = Release_Button.btnHoverColor;
    public static readonly Color btnPressedColor = Release_Button.btnPressedColor;
    public static readonly Color btnDisabledColor = Release_Button.btnDisabledColor;

    // ---- by rarity: text, team frame, team background, common frame, guard background
    public static readonly Color
        whiteRareColor = Rgb(0xFFFFFF), greenRareColor = Rgb(0x63F037), blueRareColor = Rgb(0x37A3F0),
        purpleRareColor = Rgb(0xCE22FF), orangeRareColor = Rgb(0xFFA632), redRareColor = Rgb(0xFF303F);
    public static readonly Color
        whiteTeamBorder = Rgb(0x9FA4BB), greenTeamBorder = Rgb(0x278E44), blueTeamBorder = Rgb(0x0B5BCC),
        purpleTeamBorder = Rgb(0x9325CD), orangeTeamBorder = Rgb(0xCC7E0B), redTeamBorder = Rgb(0xCB3338);
    public static readonly Color
        whiteTeamBg = Rgb(0xA3A7B7), greenTeamBg = Rgb(0x55B073), blueTeamBg = Rgb(0x5A6FD8),
        purpleTeamBg = Rgb(0x995AD8), orangeTeamBg = Rgb(0xC47D45), redTeamBg = Rgb(0xA73E3E);
    public static readonly Color
        whiteCommonBorder = Rgb(0xFFFFFF), greenCommonBorder = Rgb(0x69C683), blueCommonBorder = Rgb(0x65A4CC),
        purpleCommonBorder = Rgb(0xA373B3), orangeCommonBorder = Rgb(0xC69769), redCommonBorder = Rgb(0xC66969);
    public static readonly Color
        whiteGuard = Rgb(0x989FA0), greenGuard = Rgb(0x55B073), blueGuard = Rgb(0x5A6FD8),
        purpleGuard = Rgb(0x995AD8), orangeGuard = Rgb(0xC47D45), redGuard = Rgb(0xA73E3E);

    public static Color GetRareColor(ERare rare) =>
        Pick(rare, whiteRareColor, greenRareColor, blueRareColor, purpleRareColor, orangeRareColor, redRareColor);

    public static Color GetTeamBorderColor(ERare rare) =>
        Pick(rare, whiteTeamBorder, greenTeamBorder, blueTeamBorder, purpleTeamBorder, orangeTeamBorder, redTeamBorder);

    public static Color GetTeamBgColor(ERare rare) =>
        Pick(rare, whiteTeamBg, greenTeamBg, blueTeamBg, purpleTeamBg, orangeTeamBg, redTeamBg);

    public static Color GetBorderColor(ERare rare) =>
        Pick(rare, whiteCommonBorder, greenCommonBorder, blueCommonBorder, purpleCommonBorder, orangeCommonBorder, redCommonBorder);

    public static Color GetBgColor(ERare rare) =>
        Pick(rare, whiteGuard, greenGuard, blueGuard, purpleGuard, orangeGuard, redGuard);

    public static string GetRareColorStr(ERare rare) =>
        Pick(rare, whiteRareColorStr, greenRareColorStr, blueRareColorStr, purpleRareColorStr, orangeRareColorStr, redRareColorStr);

    public static string GetColorName(ERare rare) => Text(Pick(rare, 1596, 1597, 1598, 1599, 1600, 1601));

    static T Pick<T>(ERare rare, T white, T green, T blue, T purple, T orange, T red) => rare switch
    {
        ERare.lv => green,
        ERare.lan => blue,
        ERare.zi => purple,
        ERare.cheng => orange,
        ERare.hong => red,
        _ => white,
    };

    // ---- marks and colours ------------------------------------------------------------------------------------

    /// <summary>Marks a part of a label's text to be shown in a colour.</summary>
    public static string GetColorString(string s, string colorHex) => $"[{colorHex}]{s}[-]";
    public static string GetColorString(string s, Color color) => GetColorString(s, Hex(color.R) + Hex(color.G) + Hex(color.B));
    public static string White(string s) => GetColorString(s, whiteTextColor);
    public static string Yellow(string s) => GetColorString(s, yellowTextColor);

    static string Hex(float channel) => TransDToX((int)(channel * 255));
    public static string TransDToX(int value) => value.ToString("X2");

    /// <summary>Reads the first six digits; what can't be read is white.</summary>
    public static Color GetColor(string hex)
    {
        if (hex.Length >= 6 && int.TryParse(hex.AsSpan(0, 6), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgb)) return Rgb(rgb);
        Log.Error("GetColor Error : hex = " + hex);
        return Color.White;
    }

    public static Color GetColor(int r, int g, int b) => Color.FromBytes(r, g, b);

    static Color Rgb(int rgb) => Color.FromBytes(rgb >> 16, rgb >> 8 & 0xFF, rgb & 0xFF);
}
