namespace Pack;

/// <summary>Brings what authors write (tables, settings, layouts) into the packaged resources, each into the folder of its kind.</summary>
static class TextContent
{
    /// <summary>Returns how many files changed, and adds all it cares for to those that are present.</summary>
    public static int Copy(string content, string resources, ICollection<string> present)
    {
        var count = 0;
        foreach (var (folder, pattern, place) in new (string, string, Func<string, string>)[]
        {
            ("settings", "*.json", name => $"ab/setting/{name}.txt"),
            ("fonts", "*.font", name => $"font/{name}.font"),
            ("films", "*.xml", name => $"video/{name}.film"),
            ("tables", "*.csv", name => $"ab/cfg/{name}.txt"),
            ("maps/fields", "*.json", name => $"ab/map/json/{name}.txt"),
            ("layouts/templates", "*.xml", name => $"ab/prefabs/ui/templates/{name}.txt"),
            ("layouts", "*.xml", name => LayoutPlace(name) + ".xml"),
        })
        {
            var from = Path.Combine(content, folder);
            if (!Directory.Exists(from)) continue;
            foreach (var file in Directory.EnumerateFiles(from, pattern, SearchOption.AllDirectories))
            {
                if (folder == "layouts" && file.Contains("templates")) continue;
                var path = place(Path.GetFileNameWithoutExtension(file));
                present.Add(path);
                if (Update(file, Path.Combine(resources, path))) count++;
            }
        }
        return count;
    }

    static string LayoutPlace(string name) => name switch
    {
        "creature" or "item" or "mask" => "default/",
        "adapterscreen" or "start" or "popup" or "connect" => "prefab/",
        _ => name.StartsWith("c_") ? "ab/prefabs/ui/com/" : "ab/prefabs/ui/panel/",
    } + name;

    static bool Update(string from, string to)
    {
        var (source, target) = (new FileInfo(from), new FileInfo(to));
        if (target.Exists && target.LastWriteTimeUtc == source.LastWriteTimeUtc && target.Length == source.Length) return false;
        target.Directory!.Create();
        source.CopyTo(to, true); // keeps the time of the last change
        return true;
    }
}
