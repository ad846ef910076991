using System.Security.Cryptography;
using System.Text.Json;

namespace Engine;

/// <summary>Small files that are either wholly there or not there at all.</summary>
public static class SafeFile
{
    /// <summary>Writes beside the file and then takes its place, so that a crash leaves the old content or the new.</summary>
    public static void Write(string path, ReadOnlySpan<byte> content, bool ownerOnly = false)
    {
        var folder = Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        // By a program that was killed while it wrote. Without options a question mark may also stand for nothing, and the file and its key would match.
        foreach (var left in folder.EnumerateFiles(Path.GetFileName(path) + ".????????.???", new EnumerationOptions()))
            if (DateTime.UtcNow - left.LastWriteTimeUtc > TimeSpan.FromHours(1)) Patiently(left.Delete);
        var fresh = $"{path}.{Path.GetRandomFileName()}"; // another window may be writing the same file
        var options = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        if (ownerOnly && !OperatingSystem.IsWindows()) options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        try
        {
            using (var file = new FileStream(fresh, options))
            {
                file.Write(content);
                file.Flush(flushToDisk: true);
            }
            Patiently(() => File.Move(fresh, path, overwrite: true));
        }
        catch
        {
            File.Delete(fresh);
            throw;
        }
    }

    /// <summary>
    /// Reads a file that may be missing. One that can't be understood is set aside and reported, never overwritten; one that somebody goes on holding is
    /// whole, and the caller hears of it.
    /// </summary>
    public static T? Read<T>(string path, Func<byte[], T> read) where T : class
    {
        if (!File.Exists(path)) return null;
        try
        {
            return read(Patiently(() => File.ReadAllBytes(path)));
        }
        catch (FileNotFoundException) { return null; } // another window has just taken it away
        catch (Exception e) when (!IsHeld(e) && e is JsonException or FormatException or InvalidOperationException or CryptographicException or IOException)
        {
            SetAside(path, e.Message);
            return null;
        }
    }

    /// <summary>A virus scanner or another window may hold a file for a moment, and on Windows nobody else gets at it then.</summary>
    public static T Patiently<T>(Func<T> access)
    {
        for (var left = 20; ; left--)
            try { return access(); }
            catch (Exception e) when (left > 0 && (IsHeld(e) || e is UnauthorizedAccessException && OperatingSystem.IsWindows())) { Thread.Sleep(50); }
    }

    public static void Patiently(Action access) => Patiently(() =>
    {
        access();
        return true;
    });

    /// <summary>
    /// Another program holds the file, or something in the folder; a full or write-protected disk is another matter. The numbers are those of Windows,
    /// Linux and macOS.
    /// </summary>
    public static bool IsHeld(Exception e) => e is IOException && (e.HResult & 0xFFFF) is 32 or 33 or 145 or 11 or 35;

    /// <summary>Gives a broken file a name under which nobody looks for it, and says so.</summary>
    public static void SetAside(string path, string reason)
    {
        var aside = path + ".broken";
        for (var i = 2; File.Exists(aside); i++) aside = $"{path}.broken{i}";
        Patiently(() => File.Move(path, aside));
        Log.Error($"{path} is broken and was set aside as {Path.GetFileName(aside)}: {reason}");
    }
}
