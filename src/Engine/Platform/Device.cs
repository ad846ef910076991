using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;

namespace Engine;

/// <summary>The machine that the game runs on.</summary>
public static partial class Device
{
    /// <summary>Made up once for this player's folder; tells nothing about the machine.</summary>
    public static string Id
    {
        get
        {
            var path = Path.Combine(Folders.Data, "device");
            if (SafeFile.Read(path, static content => Guid.ParseExact(Encoding.ASCII.GetString(content), "N").ToString("N")) is { } known) return known;
            var id = s_unwritten ?? Guid.NewGuid().ToString("N");
            s_unwritten = null;
            try { SafeFile.Write(path, Encoding.ASCII.GetBytes(id)); }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Error($"{path} cannot be written: {e.Message}");
                s_unwritten = id;
            }
            return id;
        }
    }

    /// <summary>The id while the disk doesn't take it.</summary>
    static string? s_unwritten;

    /// <summary>Ends the program after this frame; the host gives the way.</summary>
    public static Action Quit { get; set; } = static () => Environment.Exit(0);

    /// <summary>The back key went down in this frame and no part of the interface took it.</summary>
    public static bool BackPressed { get; set; }

    /// <summary>Shows a web address; a host without a desktop gives its own way.</summary>
    public static Action<Uri> Browser { get; set; } =
        static address => Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();

    /// <summary>Opens an absolute http or https address. Anything else is refused: a server's text must not start programs.</summary>
    public static bool OpenAddress(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            Log.Error($"not a web address: {address}");
            return false;
        }
        try
        {
            Browser(uri);
            return true;
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or InvalidOperationException)
        {
            Log.Error($"{uri} cannot be shown: {e.Message}");
            return false;
        }
    }

    /// <summary>
    /// Lets freed pictures go back to the system at once. The C library of most Linux systems would keep them, apart for each thread,
    /// and the program would grow with every restart of the game. What drawing needs anew for each frame stays: fetching it again took
    /// longer than the drawing.
    /// </summary>
    public static void KeepMemorySmall()
    {
        if (!OperatingSystem.IsLinux()) return;
        const int mostUnused = -1, largestKept = -3, pools = -8;
        try
        {
            mallopt(mostUnused, 32 << 20);
            mallopt(largestKept, 128 * 1024);
            mallopt(pools, 2);
        }
        catch (EntryPointNotFoundException) { } // other C libraries do so by themselves
        catch (DllNotFoundException) { }
    }

    [LibraryImport("libc")]
    private static partial int mallopt(int setting, int value);
}
