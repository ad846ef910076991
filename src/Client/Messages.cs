using System.Runtime.InteropServices;
using System.Text;
using Engine;

namespace Client;

/// <summary>
/// What the program says, kept in the player's folder: who starts the game from his desktop has no console, and must still be able to read why it
/// fails and to send it to somebody. Each start has a file of its own.
/// </summary>
static partial class Messages
{
    const int Kept = 10;
    const long Most = 10 << 20; // an error in every frame mustn't fill the disk

    static readonly Lock s_gate = new();
    static StreamWriter? s_file;

    /// <summary>This start's file; empty when there can't be one.</summary>
    public static string File { get; private set; } = "";

    public static void Keep()
    {
        try
        {
            var folder = Directory.CreateDirectory(Path.Combine(Folders.Data, "messages"));
            var file = Path.Combine(folder.FullName, $"{DateTime.Now:yyyy-MM-dd HH.mm.ss.fff}.txt");
            s_file = new(new FileStream(file, FileMode.CreateNew, FileAccess.Write, FileShare.Read | FileShare.Delete), Encoding.UTF8) { AutoFlush = true };
            File = file;
            foreach (var old in folder.GetFiles().OrderByDescending(static f => f.Name, StringComparer.Ordinal).Skip(Kept)) old.Delete();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // the player is told once there is a window
        Log.Written += Write;
        AppDomain.CurrentDomain.UnhandledException += static (_, e) =>
        {
            Write(e.ExceptionObject.ToString()!, true); // the runtime itself writes it to the console
            Tell((e.ExceptionObject as Exception)?.Message);
        };
    }

    static void Write(string text, bool error)
    {
        lock (s_gate)
            try
            {
                if (s_file?.BaseStream.Length < Most) s_file.WriteLine($"{DateTime.Now:HH:mm:ss.fff} {(error ? "! " : "")}{text}");
            }
            catch (IOException) { } // a full disk
    }

    /// <summary>Tells the player why there is no game, unless he reads it in a console.</summary>
    public static void Tell(string? reason)
    {
        const uint errorInFront = 0x50010; // the game's own window, perhaps as large as the screen, may still stand there
        if (Console.OpenStandardError() != Stream.Null) return; // only Windows starts programs without
        _ = MessageBox(0, $"游戏无法继续运行\n\n{reason}\n\n{Place}", "三国 · 群雄逐鹿", errorInFront);
    }

    /// <summary>Where the player finds what he may send to somebody.</summary>
    public static string Place => File == "" ? "" : "详细信息保存在：\n" + File;

    /// <summary>A window of its own for an operator who has no console; does nothing where there is one.</summary>
    [LibraryImport("kernel32", EntryPoint = "AllocConsole")]
    public static partial int OpenConsole();

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint owner, string text, string title, uint kind);
}
