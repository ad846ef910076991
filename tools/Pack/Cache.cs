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
        catch (IOException) { return null; }
    }

    public byte[] Get(string key, Func<byte[]> make)
    {
        if (Find(key) is { } known) return known;
        var made = make();
        Put(key, made);
        return made;
    }

    public void Put(string key, byte[] bytes)
    {
        var place = Place(key);
        Directory.CreateDirectory(Path.GetDirectoryName(place)!);
        var draft = $"{place}.{Environment.ProcessId}.{Environment.CurrentManagedThreadId}";
        File.WriteAllBytes(draft, bytes);
        SafeFile.Patiently(() => File.Move(draft, place, true));
    }
}
