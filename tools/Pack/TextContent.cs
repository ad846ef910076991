namespace Pack;

/// <summary>Brings what authors write (tables, settings, layouts) into the packaged resources, each into the folder of its kind.</summary>
static class TextContent
{
    static readonly string[] s_namedPanels = ["adapterscreen", "start", "popup", "connect"];

    public static int Copy(string content, string resources)
    {
        var count = 0;
        foreach (var (folder, pattern, place) in new (string, string, Func<string, string>)[]
        {
            ("settings", "*.json", name => $"ab/setting/{name}.txt"),
            ("tables", "*.csv", name => $"ab/cfg/{name}.txt"),
            ("layouts", "*.xml", name => LayoutPlace(name) + ".xml"),
        })
        {
            var from = Path.Combine(content, folder);
            if (!Directory.Exists(from)) continue;
            foreach (var file in Directory.EnumerateFiles(from, pattern, SearchOption.AllDirectories))
                if (Update(file, Path.Combine(resources, place(Path.GetFileNameWithoutExtension(file))))) count++;
        }
        return count;
    }

    static string LayoutPlace(string name) =>
        name.StartsWith("p_") || s_namedPanels.Contains(name) ? $"ab/prefabs/ui/panel/{name}" : name.StartsWith("c_") ? $"ab/prefabs/ui/com/{name}" : $"ab/prefabs/ui/{name}";

    static bool Update(string from, string to)
    {
        var (source, target) = (new FileInfo(from), new FileInfo(to));
        if (target.Exists && target.LastWriteTimeUtc == source.LastWriteTimeUtc && target.Length == source.Length) return false;
        target.Directory!.Create();
        source.CopyTo(to, true); // keeps the time of the last change
        return true;
    }
}
