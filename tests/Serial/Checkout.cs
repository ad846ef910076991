static class Checkout
{
    /// <summary>Where this project lies, with its content.</summary>
    public static readonly string Root = Find();

    static string Find()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", "tables"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
