using System.IO.Compression;
using System.Text;
using Engine;
using Archive = System.IO.Compression.ZipFile;

namespace Game.Tool;

/// <summary>Archives into folders and back, and bytes compressed and back.</summary>
public static class ZipHelper
{
    const int BYTEBUFF = 5120;

    /// <summary>
    /// Extracts an archive into a folder, replacing what is there. An entry that fails, or that would lead outside the folder,
    /// is logged and the others go on; a damaged archive throws.
    /// </summary>
    public static void DecompressFromZlib(string zipFilePath, string decPath, out int progress)
    {
        progress = 0;
        if (!File.Exists(zipFilePath))
        {
            Log.Info("源文件不存在");
            return;
        }
        Directory.CreateDirectory(decPath);
        using var file = File.OpenRead(zipFilePath);
        using var archive = new ZipArchive(file, ZipArchiveMode.Read, false, Encoding.UTF8);
        var buffer = new byte[BYTEBUFF];
        foreach (var entry in archive.Entries)
        {
            Disk.Starting?.Invoke();
            var target = decPath + "/" + entry.FullName;
            try
            {
                if (!ResourceName.IsInside(entry.FullName)) throw new InvalidDataException("leads outside the folder");
                if (entry.FullName.EndsWith('/'))
                {
                    Directory.CreateDirectory(target);
                    continue;
                }
                using var from = entry.Open();
                using var to = SafeFile.Patiently(() => File.Create(target));
                var sum = uint.MaxValue;
                for (int count; (count = from.Read(buffer)) > 0; progress = (int)(100 * file.Position / file.Length))
                {
                    to.Write(buffer, 0, count);
                    sum = Crc32(sum, buffer.AsSpan(0, count));
                }
                if (~sum == entry.Crc32) continue;
                to.Dispose();
                File.Delete(target);
                throw new InvalidDataException("came damaged");
            }
            catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException or NotSupportedException)
            {
                Log.Error($"item uncompless fail:{target} {e.Message}");
            }
        }
    }

    /// <summary>The checksum of archives, which nobody compares while reading one.</summary>
    static uint Crc32(uint sum, ReadOnlySpan<byte> bytes)
    {
        foreach (var b in bytes)
        {
            sum ^= b;
            for (var bit = 0; bit < 8; bit++) sum = sum >> 1 ^ (0xEDB88320 & 0 - (sum & 1));
        }
        return sum;
    }

    public static byte[] DecompressFromZlib(byte[] bytes) => Read(new ZLibStream(new MemoryStream(bytes), CompressionMode.Decompress));
    public static byte[] CompressInZlib(byte[] bytes) => Write(bytes, static to => new ZLibStream(to, CompressionLevel.Optimal));
    public static byte[] DecompressFromGzip(byte[] bytes) => Read(new GZipStream(new MemoryStream(bytes), CompressionMode.Decompress));
    public static byte[] CompressInGzip(byte[] bytes) => Write(bytes, static to => new GZipStream(to, CompressionLevel.Optimal));

    /// <summary>What an archive's stream gives while no entry is selected: nothing, if it is an archive at all.</summary>
    public static byte[] ICDecompressFromZlib(byte[] bytes)
    {
        using var archive = new ZipArchive(new MemoryStream(bytes));
        return [];
    }

    static byte[] Read(Stream from)
    {
        using (from)
        {
            var to = new MemoryStream();
            from.CopyTo(to, 4096);
            return to.ToArray();
        }
    }

    static byte[] Write(byte[] bytes, Func<Stream, Stream> compress)
    {
        var to = new MemoryStream();
        using (var through = compress(to)) through.Write(bytes);
        return to.ToArray();
    }

    /// <summary>One file into a new archive.</summary>
    public static void ZipFile(string filesPath, string zipFilePath)
    {
        if (!File.Exists(filesPath))
        {
            Log.Error($"找不到文件 '{filesPath}'");
            return;
        }
        try
        {
            File.Delete(zipFilePath);
            using var archive = Archive.Open(zipFilePath, ZipArchiveMode.Create);
            archive.CreateEntryFromFile(filesPath, Path.GetFileName(filesPath), CompressionLevel.SmallestSize);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Error($"Exception during processing {e.Message}"); }
    }

    /// <summary>All files below a folder into a new archive, except those with an ignored extension.</summary>
    public static void ZipFileDirectory(string strDirectory, string zipedFile, IReadOnlySet<string>? ignoreExtensions)
    {
        using var archive = new ZipArchive(File.Create(zipedFile), ZipArchiveMode.Create);
        foreach (var file in Directory.EnumerateFiles(strDirectory, "*", SearchOption.AllDirectories))
            if (ignoreExtensions?.Contains(Path.GetExtension(file)) != true && Path.GetFullPath(file) != Path.GetFullPath(zipedFile))
                archive.CreateEntryFromFile(file, Path.GetRelativePath(strDirectory, file).Replace('\\', '/'));
    }
}
