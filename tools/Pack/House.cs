using System.Security.Cryptography;
using System.Text;

namespace Pack;

/// <summary>The checkout that the tool was built from.</summary>
static class House
{
    public static readonly string Root = Find(AppContext.BaseDirectory) ?? Find(Environment.CurrentDirectory)
        ?? throw new DirectoryNotFoundException("the tool must lie in a checkout of the game");

    static string? Find(string? folder)
    {
        while (folder != null && !Directory.EnumerateFiles(folder, "*.slnx").Any()) folder = Path.GetDirectoryName(folder);
        return folder;
    }

    public static string At(params ReadOnlySpan<string> parts) => Path.Combine([Root, .. parts]);

    /// <summary>A number for all sources in some folders: what they make is made anew when it changes.</summary>
    public static string Hash(params ReadOnlySpan<string> folders)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var folder in folders)
            foreach (var file in Directory.EnumerateFiles(At(folder), "*", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
            {
                var name = Path.GetRelativePath(Root, file).Replace('\\', '/');
                if (name.Contains("/obj/") || name.Contains("/bin/")) continue;
                hash.AppendData(Encoding.UTF8.GetBytes(name));
                hash.AppendData(File.ReadAllBytes(file));
            }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }
}
