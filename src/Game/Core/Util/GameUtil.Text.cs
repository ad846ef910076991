using System.Globalization;
using System.Security.Cryptography;
using System.Text;

public static partial class GameUtil
{
    const string GuestAlphabet = "QWERTYUIOPASDFGHJKLZXCVBNMqwertyuiopasdfghjklzxcvbnm0123456789";

    /// <summary>The width of a text in which a Chinese character counts 2.</summary>
    public static int GetStringLength(string text) => text.Length + text.Count(static c => c is >= '\u4E00' and <= '\u9FA5');

    public static string GetStringUTF8(string text) => string.Concat(Encoding.UTF8.GetBytes(text).Select(static b => $"%{b:X}"));
    public static string SpliceString(List<string> texts) => string.Concat(texts);

    /// <summary>A discount in tenths of the price: 8 is -20%.</summary>
    public static string ConvertNumToDisCount(int discount) => discount switch
    {
        >= 10 => "No Discount",
        < 0 => "Free",
        _ => "-" + ((1 - discount / 10f) * 100).ToString("G7", CultureInfo.InvariantCulture) + "%",
    };

    // ---- bytes and files --------------------------------------------------------------------------------------

    public static byte[] GetConnect(byte[] first, byte[] second) => [.. first, .. second];
    public static string GetPathWithoutExtension(string path) => path[..path.LastIndexOf('.')];

    /// <summary>Writes a file whole or leaves the old one.</summary>
    public static void WriteFile(string path, byte[] bytes) => SafeFile.Write(path, bytes);

    public static void CreateDir(string path)
    {
        if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
    }

    public static void DeleteDirectoryAndFiles(string path) => FileHelper.DeleteDirectory(path);

    // ---- guests -----------------------------------------------------------------------------------------------

    public static string CreateGuestAccount()
    {
        var account = PlatformLetter + TimeHelper.GetTimestamp() + RandomNumberGenerator.GetString(GuestAlphabet, 9);
        Log.Info("======> 游戏账号 " + account);
        return account;
    }

    public static string CreateGuestPassword() => PlatformLetter + RandomNumberGenerator.GetString(GuestAlphabet, 9);

    static string PlatformLetter => AppSetting.v_TargetPlatform switch { EM_PlatformTarget.iOS => "I", EM_PlatformTarget.Android => "A", _ => "P" };
}
