/// <summary>The project's own tables, read as the game reads them.</summary>
static class ContentTables
{
    static readonly Lazy<TableStore> s_store = new(Load);

    public static TableStore Store => s_store.Value;

    static TableStore Load()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", "tables"))) folder = Path.GetDirectoryName(folder)!;
        var store = new TableStore();
        foreach (var name in ACSVFilter.Ins.listConfig) store.Add(name, File.ReadAllText(Path.Combine(folder, "content", "tables", name + ".csv")));
        return store;
    }
}
