namespace Engine;

/// <summary>Where the program finds what came with it, and where it writes.</summary>
public static class Folders
{
    static string? s_packaged, s_data;

    /// <summary>The packaged content; nobody writes here.</summary>
    public static string Packaged
    {
        get => s_packaged ??= FindPackaged();
        set => s_packaged = value;
    }

    /// <summary>
    /// This player's folder: preferences, downloads, the realm's memory. It is closed to other users, who could play as him with what it
    /// holds.
    /// </summary>
    public static string Data
    {
        get => s_data ??= Own(Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "ThreeKingdoms"));
        set => s_data = value;
    }

    /// <summary>Why nothing can be kept in this player's folder, or too little; null when all is well.</summary>
    public static string? Trouble()
    {
        const int room = 8 << 20;
        try
        {
            Directory.CreateDirectory(Data);
            foreach (var folder in (string[])[Data, .. Directory.GetDirectories(Data)])
            {
                var trial = Path.Combine(folder, Path.GetRandomFileName());
                File.OpenHandle(trial, FileMode.CreateNew, FileAccess.Write, options: FileOptions.DeleteOnClose, preallocationSize: room).Dispose();
            }
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { return e.Message; }
    }

    // Beside the program when it was published, else in the build folder of the checkout that it was built from.
    static string FindPackaged()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            foreach (var place in (string[])["content", "build/content"])
                if (Directory.Exists(Path.Combine(folder.FullName, place, "AllRes"))) return Path.Combine(folder.FullName, place);
        return Path.Combine(AppContext.BaseDirectory, "content");
    }

    static string Own(string folder)
    {
        const UnixFileMode owner = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;
        if (OperatingSystem.IsWindows()) return folder; // lies in the user's profile
        try
        {
            Directory.CreateDirectory(folder, owner);
            File.SetUnixFileMode(folder, owner);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // Trouble says so
        return folder;
    }
}
