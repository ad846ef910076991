using System.Security.Cryptography;
using System.Text;
using Engine;

namespace Pack;

/// <summary>Finished work kept outside the checkout, by a key of all that it was made from.</summary>
sealed class Cache
{
    readonly string _folder = Path.Combine(Home, "three-kingdoms", "content");

    static string Home => Environment.GetEnvironmentVariable("XDG_CACHE_HOME") is { Length: > 0 } set ? set
        : Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), ".cache");

    public static string Key(params ReadOnlySpan<string> parts) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', parts!))))[..32];

    string Place(string key) => Path.Combine(_folder, key[..2], key[2..]);

    public byte[]? Find(string key)
    {
        try { return File.ReadAllBytes(Place(key)); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return null; }
    }

    public byte[] Get(string key, Func<byte[]> make)
    {
        if (Find(key) is { } known) return known;
        var made = make();
        Put(key, made);
        return made;
    }

    /// <summary>Where nothing can be kept, the same is made again next time.</summary>
    void Put(string key, byte[] bytes)
    {
        var place = Place(key);
        var draft = $"{place}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}";
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(place)!);
            File.WriteAllBytes(draft, bytes);
            SafeFile.Patiently(() => File.Move(draft, place, true));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }
}
