using System.Text;
using Engine;

/// <summary>
/// The file operations of an update. A program that ends between any two of them must start again, so each is small and whole, and
/// whoever wants to try that is asked before each.
/// </summary>
static class Disk
{
    internal static Action? Starting;

    public static bool HasRoom(long bytes) => new DriveInfo(Folders.Data).AvailableFreeSpace > bytes;

    public static void Move(string from, string to)
    {
        Starting?.Invoke();
        Directory.CreateDirectory(Path.GetDirectoryName(to)!);
        SafeFile.Patiently(() => File.Move(from, to, true));
    }

    public static void Delete(string file)
    {
        if (!File.Exists(file)) return;
        Starting?.Invoke();
        SafeFile.Patiently(() => File.Delete(file));
    }

    public static void DeleteFolder(string folder)
    {
        if (!Directory.Exists(folder)) return;
        Starting?.Invoke();
        SafeFile.Patiently(() => Directory.Delete(folder, true));
    }

    public static void CreateFolder(string folder)
    {
        Starting?.Invoke();
        Directory.CreateDirectory(folder);
    }

    public static void Write(string file, string text)
    {
        Starting?.Invoke();
        SafeFile.Write(file, Encoding.UTF8.GetBytes(text));
    }
}
