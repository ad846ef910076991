using System.Text;
using Engine;

namespace Game.Tool;

/// <summary>Files and folders by their paths. What fails is logged where that is said, and passes to the caller.</summary>
public static class FileHelper
{
    public static bool IsExistDirectory(string path) => Directory.Exists(path);
    public static bool IsExistFile(string path) => File.Exists(path);

    /// <summary>A folder that can't be read counts as empty.</summary>
    public static bool IsEmptyDirectory(string path) => OrElse(true, () => !Directory.EnumerateFileSystemEntries(path).Any());

    public static string[] GetFileNames(string path)
    {
        if (!Directory.Exists(path)) Log.Error("目录不存在 path " + path);
        return Directory.GetFiles(path);
    }

    public static string[] GetFileNames(string directoryPath, string searchPattern, bool isSearchChild) => Directory.Exists(directoryPath)
        ? Directory.GetFiles(directoryPath, searchPattern, Depth(isSearchChild))
        : throw new FileNotFoundException(null, directoryPath);

    public static string[] GetDirectories(string path) => Directory.GetDirectories(path);
    public static string[] GetDirectories(string directoryPath, string searchPattern, bool isSearchChild) =>
        Directory.GetDirectories(directoryPath, searchPattern, Depth(isSearchChild));

    /// <summary>Whether a file matches; a folder that can't be read holds none.</summary>
    public static bool Contains(string pDirectoryPath, string pSearchPattern, bool pIsSearchChild = false) =>
        OrElse(false, () => Directory.EnumerateFiles(pDirectoryPath, pSearchPattern, Depth(pIsSearchChild)).Any());

    static SearchOption Depth(bool all) => all ? SearchOption.AllDirectories : SearchOption.TopDirectoryOnly;

    // ---- making, copying, removing ----------------------------------------------------------------------------

    public static void CreateDirectory(string path) => Directory.CreateDirectory(path);
    public static void CreateFile(string path) => CreateFile(path, []);

    /// <summary>An existing file stays as it is.</summary>
    public static void CreateFile(string path, byte[] bytes) => Logged(() =>
    {
        if (!File.Exists(path)) File.WriteAllBytes(path, bytes);
        return true;
    });

    public static void WriteText(string path, string text) => File.WriteAllText(path, text);
    public static void AppendText(string path, string text) => File.AppendAllText(path, text);
    public static void Copy(string source, string destination) => File.Copy(source, destination, overwrite: true);

    public static void CopyDirectory(string pSrcPath, string pTarPath, bool pDelTarget, List<string>? pExcludeFiles = null)
    {
        if (pDelTarget) DeleteDirectory(pTarPath);
        Directory.CreateDirectory(pTarPath);
        string Twin(string path) => Path.Combine(pTarPath, Path.GetRelativePath(pSrcPath, path));
        foreach (var folder in Directory.GetDirectories(pSrcPath, "*", SearchOption.AllDirectories)) Directory.CreateDirectory(Twin(folder));
        foreach (var file in Directory.GetFiles(pSrcPath, "*", SearchOption.AllDirectories))
            if (pExcludeFiles?.Contains(Path.GetFileName(file)) != true) File.Copy(file, Twin(file), overwrite: true);
        Log.Info("======>文件夹内容复制完成");
    }

    /// <summary>Moves a file into a folder that exists, over a file of its name.</summary>
    public static void Move(string sourceFilePath, string descDirectoryPath)
    {
        if (Directory.Exists(descDirectoryPath)) File.Move(sourceFilePath, Path.Combine(descDirectoryPath, Path.GetFileName(sourceFilePath)), overwrite: true);
    }

    public static void DeleteFile(string path) { if (File.Exists(path)) File.Delete(path); }
    public static void DeleteDirectory(string path) { if (Directory.Exists(path)) Directory.Delete(path, recursive: true); }

    public static void ClearDirectory(string path)
    {
        if (!Directory.Exists(path)) return;
        foreach (var file in Directory.GetFiles(path)) File.Delete(file);
        foreach (var folder in Directory.GetDirectories(path)) Directory.Delete(folder, recursive: true);
    }

    public static void ClearFile(string path) => File.WriteAllBytes(path, []);

    // ---- names and contents -----------------------------------------------------------------------------------

    public static string GetFileName(string path) => Path.GetFileName(path);
    public static string GetFileNameNoExtension(string path) => Path.GetFileName(path).Split('.')[0];
    public static string GetExtension(string path) => Path.GetExtension(path);

    public static int GetLineCount(string path) => File.ReadLines(path).Count();
    public static int GetFileSize(string path) => (int)new FileInfo(path).Length;
    public static double GetFileSizeByKB(string path) => new FileInfo(path).Length / 1024.0;
    public static double GetFileSizeByMB(string path) => new FileInfo(path).Length / 1048576.0;

    /// <summary>Reads the whole stream and closes it.</summary>
    public static byte[] StreamToBytes(Stream stream) => Logged(() =>
    {
        using (stream)
        {
            var bytes = new byte[stream.Length];
            stream.ReadExactly(bytes);
            return bytes;
        }
    });

    public static byte[] FileToBytes(string path) => StreamToBytes(File.OpenRead(path));
    public static string FileToString(string path) => FileToString(path, Encoding.Default);

    public static string FileToString(string path, Encoding encoding)
    {
        using var reader = new StreamReader(path, encoding);
        return Logged(reader.ReadToEnd);
    }

    /// <summary>Whether a path names a table to work with: the ending fits, it is no editor's temporary file, and its name is not Chinese.</summary>
    public static bool IsTableFileByEndsWith(string path, string ending) =>
        path.ToLowerInvariant().EndsWith(ending, StringComparison.Ordinal) && !path.Contains('$')
        && !path[(path.LastIndexOf('\\') + 1)..].Split('.')[0].Any(static c => c is >= '\u4E00' and <= '\u9FA5');

    static T OrElse<T>(T answer, Func<T> read)
    {
        try { return read(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException)
        {
            Log.Error(e.Message);
            return answer;
        }
    }

    static T Logged<T>(Func<T> action)
    {
        try { return action(); }
        catch (Exception e)
        {
            Log.Error(e.Message);
            throw;
        }
    }
}
