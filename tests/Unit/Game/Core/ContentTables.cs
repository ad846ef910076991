using Engine;

/// <summary>The project's own tables, read as the game reads them.</summary>
static class ContentTables
{
    static readonly Lazy<TableStore> s_store = new(Load);
    static readonly List<string> s_errors = [];

    public static readonly string Root = FindRoot();
    public static TableStore Store => s_store.Value;

    /// <summary>What the log said while the tables were read.</summary>
    public static IReadOnlyList<string> Errors => Store is null ? [] : s_errors;

    static TableStore Load()
    {
        var store = new TableStore();
        var thread = Environment.CurrentManagedThreadId; // other tests log at the same time
        void Listen(string text, bool isError)
        {
            if (isError && Environment.CurrentManagedThreadId == thread) s_errors.Add(text);
        }
        Log.Written += Listen;
        foreach (var name in ACSVFilter.Ins.listConfig)
        {
            var before = s_errors.Count;
            try { store.Add(name, File.ReadAllBytes(Path.Combine(Root, "content", "tables", name + ".csv"))); }
            catch (TableException e) { s_errors.Add(e.Message); }
            for (var i = before; i < s_errors.Count; i++) s_errors[i] = name + ": " + s_errors[i];
        }
        Log.Written -= Listen;
        return store;
    }

    static string FindRoot()
    {
        var folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content", "tables"))) folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}
