using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using Engine;
using Engine.Assets;
using Game.Mgr;

namespace Pack;

/// <summary>
/// One version of the resources as an update delivers it: every resource in a bundle of its own, the list of all files with their
/// digests, and the archive of lists with which a client finds out what changed.
/// </summary>
sealed class Release(string resources, string version, string? module = null)
{
    const string Templates = "ab/prefabs/ui/templates/";

    sealed record Entry(string Name, byte[] Content)
    {
        public string Line => $"{Name}|{Convert.ToHexStringLower(MD5.HashData(Content))}|{Content.Length}";
    }

    /// <summary>The archive that comes with the program: what a new installation already has.</summary>
    public static void WritePackaged(string resources, string version)
    {
        var archive = new Release(resources, version).Lists(out _);
        var file = Path.Combine(resources, GameGlobal.c_AbInfoFIleZipName);
        if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(archive)) File.WriteAllBytes(file, archive);
    }

    /// <summary>
    /// Writes the version into a resource server's folder; returns the number of files that are new or changed. The version's number comes
    /// last.
    /// </summary>
    public int Publish(string folder)
    {
        var archive = Lists(out var entries);
        var count = entries.Count(entry => Update(Path.Combine(folder, entry.Name), entry.Content));
        Update(Path.Combine(folder, GameGlobal.c_AbInfoFIleZipName), archive);
        Update(Path.Combine(folder, GameGlobal.c_VerFileName), Encoding.UTF8.GetBytes(version));
        return count;
    }

    /// <summary>Leaves a file alone that has this content already.</summary>
    public static bool Update(string file, byte[] content)
    {
        if (File.Exists(file) && File.ReadAllBytes(file).AsSpan().SequenceEqual(content)) return false;
        SafeFile.Write(file, content);
        return true;
    }

    byte[] Lists(out Entry[] entries)
    {
        string[] apart = [GameGlobal.c_AbInfoFIleZipName, GameGlobal.c_HotDllZipName];
        var files = Directory.EnumerateFiles(resources, "*", SearchOption.AllDirectories)
            .Select(f => Path.GetRelativePath(resources, f).Replace('\\', '/')).Where(f => !apart.Contains(f))
            .GroupBy(f => BundleName(Path.ChangeExtension(f, null))).OrderBy(g => g.Key, StringComparer.Ordinal).ToArray();
        entries = new Entry[files.Length];
        var made = entries;
        Parallel.For(0, files.Length, i => made[i] = new(files[i].Key, Pack(files[i])));
        if (module != null) entries = [.. entries, new(GameGlobal.c_HotDllZipName, File.ReadAllBytes(module))];

        // A layout is made with the templates of its own version, and the logic reads the constants of its own.
        var templates = entries.Select(e => e.Name).Where(n => n.Contains(Templates)).ToArray();
        var needs = entries.Where(e => e.Name.Contains("/prefabs/ui/") && !templates.Contains(e.Name)).ToDictionary(e => e.Name, _ => templates);
        return Zip(
            (GameGlobal.c_VerFileName, Encoding.UTF8.GetBytes(version)),
            (GameGlobal.c_AbInfoFileName, Encoding.UTF8.GetBytes(string.Join('\n', entries.Select(e => e.Line)))),
            (GameGlobal.c_AbRootName, new BundleManifest(needs).ToBytes()),
            (GameGlobal.c_BeDependentConfig, Encoding.UTF8.GetBytes($"{GameGlobal.c_HotDllZipName}|{BundleName("ab/cfg/curconfig")}")));
    }

    static string BundleName(string path) => $"{AssetMgr.v_ResLocalPath}/{path.ToLowerInvariant()}{AssetMgr.v_ABFile}";

    byte[] Pack(IEnumerable<string> files)
    {
        var bundle = new MemoryStream();
        Bundle.Write(bundle, files.Select(f => KeyValuePair.Create(Path.GetFileName(f).ToLowerInvariant(), File.ReadAllBytes(Path.Combine(resources, f)))));
        return bundle.ToArray();
    }

    /// <summary>An archive that has the same bytes whenever it holds the same files.</summary>
    public static byte[] Zip(params (string Name, byte[] Content)[] files)
    {
        var archive = new MemoryStream();
        using (var zip = new ZipArchive(archive, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, content) in files)
            {
                var entry = zip.CreateEntry(name);
                entry.LastWriteTime = new DateTimeOffset(2000, 1, 1, 0, 0, 0, TimeSpan.Zero);
                using var stream = entry.Open();
                stream.Write(content);
            }
        return archive.ToArray();
    }
}
