using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Game.Tool;

/// <summary>MD5 as 32 lower-case digits. It tells files apart; it protects nothing.</summary>
public static class MD5Helper
{
    public static string GetMD5Hash(byte[] bytes) => Convert.ToHexStringLower(MD5.HashData(bytes));
    public static bool CheckMD5Hash(byte[] bytes, string hash) => GetMD5Hash(bytes).Equals(hash, StringComparison.OrdinalIgnoreCase);
    public static string StrToMD5(string text) => GetMD5Hash(Encoding.UTF8.GetBytes(text));

    public static string Md5file(string path)
    {
        try
        {
            using var file = File.OpenRead(path);
            return Convert.ToHexStringLower(MD5.HashData(file));
        }
        catch (Exception e)
        {
            throw new IOException("md5file() fail, error:" + e.Message, e);
        }
    }
}

/// <summary>Makes short texts unreadable at a glance. DES is no protection: secrets belong into the <see cref="ProtectedStore"/>.</summary>
public static class DESHelper
{
    /// <summary>Eight ASCII characters, set by whoever builds the program; there is no default.</summary>
    public static string? c_DESKey { get; set; }

    public static string DESEnCode(string source)
    {
        using var des = Cipher();
        return Convert.ToBase64String(des.EncryptCbc(Encoding.UTF8.GetBytes(source), des.Key));
    }

    public static string DESDeCode(string data)
    {
        using var des = Cipher();
        return Encoding.UTF8.GetString(des.DecryptCbc(Convert.FromBase64String(data), des.Key));
    }

    static DES Cipher()
    {
        var des = DES.Create();
        des.Key = Encoding.ASCII.GetBytes(c_DESKey ?? throw new InvalidOperationException("c_DESKey is not set"));
        return des;
    }
}

public static class PhoneHelper
{
    public static string GetPhoneIden() => Device.Id;
}
