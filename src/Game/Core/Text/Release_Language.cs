using System.ComponentModel;
using System.Globalization;
using System.Text;

public enum ENationCamp
{
    [Description("无")] none,
    [Description("魏")] wei,
    [Description("蜀")] shu,
    [Description("吴")] wu,
}

/// <summary>The office a role holds in its camp.</summary>
public enum EOfficialPosition { none, monarch, firstClassMinister, secondClassMinister, duke, deputyDuke, civilians }

/// <summary>
/// Every text that the player reads, by its id in the table "language". A text that is missing is empty. In the table a line break
/// is written as a backslash and an n.
/// </summary>
public sealed class Release_Language : Singleton<Release_Language>
{
    public const string Preload = BuiltInText.Preload;
    public const string PreloadConfig = BuiltInText.PreloadConfig;
    public const string PreloadPlayerInfo = BuiltInText.PreloadPlayerInfo;
    public const string PreloadBuilding = BuiltInText.PreloadBuilding;
    public const string PreloadCtiy = BuiltInText.PreloadCtiy;
    public const string PreloadFight = BuiltInText.PreloadFight;
    public const string battleMissing = "该战场暂时无法进入";
    public const string UnpackApkRes = BuiltInText.UnpackApkRes;
    public const string CheckResVer = BuiltInText.CheckResVer;
    public const string DonwRes = BuiltInText.DonwRes;
    public const string FileSize = BuiltInText.FileSize;
    public const string ver = BuiltInText.ver;
    public const string resVer = BuiltInText.resVer;
    public const string connectLogin_ConnectMediator = BuiltInText.connectLogin_ConnectMediator;
    public const string connectGame_ConnectMediator = BuiltInText.connectGame_ConnectMediator;
    public const string connetError = BuiltInText.connetError;
    public const string connectGameError = BuiltInText.connectGameError;
    public const string connectLoginError = BuiltInText.connectLoginError;
    public const string serverGameError = BuiltInText.serverGameError;
    public const string netError = BuiltInText.netError;
    public const string tip = BuiltInText.tip;
    public const string sure = BuiltInText.sure;
    public const string retry = BuiltInText.retry;
    public const string reLogin = BuiltInText.reLogin;

    const string Numerals = "零一二三四五六七八九";

    public void Init() { }

    public static string GetTextByLanguageId(int id) => AddLineBreak(Raw(id));

    /// <summary>Fills one to three arguments into the places "{0}" to "{2}".</summary>
    public static string GetTextByLanguageId(int id, params object?[] args) => AddLineBreak(args.Length == 0 ? Raw(id) : Fill(Raw(id), args));

    public static string? Find(int id) => Row<Release_LanguageConfigVo>(id)?.Chinese;
    static string Raw(int id) => Find(id) ?? "";

    static string Fill(string text, object?[] args)
    {
        if (args.Length is < 1 or > 3)
        {
            Log.Error("语言参数不可以超过3个");
            return text;
        }
        try
        {
            return string.Format(CultureInfo.InvariantCulture, text, args);
        }
        catch (FormatException)
        {
            Log.Error($"a text's places don't fit its {args.Length} arguments: {text}");
            return text;
        }
    }

    public static string AddLineBreak(string text) => text.Replace("\\n", "\n");

    // ---- numbers ----------------------------------------------------------------------------------------------

    /// <summary>From a million on in units of ten thousand.</summary>
    public static string GetBigValueString(int value) => GetBigValueString((long)value);

    public static string GetBigValueString(long value) => value < 1_000_000
        ? value.ToString(CultureInfo.InvariantCulture)
        : (long)MathF.Round(value / 10_000f, MidpointRounding.AwayFromZero) + GetTextByLanguageId(1174);

    /// <summary>Digit by digit: 2023 is 二零二三.</summary>
    public static string NumChangeToChniese(string text)
    {
        var numerals = new StringBuilder();
        foreach (var c in text) if (char.IsAsciiDigit(c)) numerals.Append(Numerals[c - '0']);
        return numerals.ToString();
    }

    /// <summary>As it is read, up to the hundreds: 35 is 三十五, 10 is 十.</summary>
    public static string NumToChinese(int value)
    {
        var (hundreds, tens, ones) = (value / 100 % 10, value / 10 % 10, value % 10);
        var text = value >= 100 ? Numerals[hundreds] + "百" : "";
        if (value is >= 10 and < 20) text = "十";
        else if (value >= 10) text += Numerals[tens] + "十";
        return ones > 0 ? text + Numerals[ones] : text;
    }

    /// <summary>Whole minutes, hours or days.</summary>
    public static string GetTimeInterval(long milliseconds) => milliseconds switch
    {
        < 3_600_000 => Math.Max(milliseconds, 0) / 60_000 + GetTextByLanguageId(254),
        < 86_400_000 => milliseconds / 3_600_000 + GetTextByLanguageId(253),
        _ => milliseconds / 86_400_000 + GetTextByLanguageId(6),
    };

    // ---- names ------------------------------------------------------------------------------------------------

    static string Name(int value, params ReadOnlySpan<int> ids) => value > 0 && value <= ids.Length ? GetTextByLanguageId(ids[value - 1]) : "";

    public static string GetEPlayerCampDesc(ENationCamp camp) => Name((int)camp, 155, 156, 157);
    public static string GetEOfficialPositionDesc(EOfficialPosition position) => Name((int)position, 143, 144, 145, 230, 147, 148);
    public static string GetCampAndOffice(int camp, int office) =>
        $"{GetEPlayerCampDesc((ENationCamp)camp)}{Text(1500)}·{GetEOfficialPositionDesc((EOfficialPosition)office)}";
    public static string GetEArmyTypeDesc(EArmyType type) => Name((int)type, 149, 150, 151, 582, 484, 583);
    public static string GetEEquipTypeDesc(EEquipType type) => Name((int)type, 584, 474, 476, 475);
    public static string GetERareDesc(ERare rare) => Name((int)rare, 585, 586, 587, 588, 589, 590);
    public static string GetNoticeType(int type) => Name(type, 569, 591, 592);

    public static string GetERareUnLockDesc(ERare rare) => rare switch
    {
        ERare.lv => CurConfigManager.g_Ins.GreenGeneralUnlockContentText,
        ERare.lan => CurConfigManager.g_Ins.BlueGeneralUnlockContentText,
        ERare.zi => CurConfigManager.g_Ins.PurpleGeneralUnlockContentText,
        ERare.cheng => CurConfigManager.g_Ins.OrangeGeneralUnlockContentText,
        ERare.hong => CurConfigManager.g_Ins.RedGeneralUnlockContentText,
        _ => "",
    };
}
