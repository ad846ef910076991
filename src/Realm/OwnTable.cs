using System.Reflection;

namespace Realm;

/// <summary>Tables that only the realm reads, from content/realm.</summary>
static class OwnTable
{
    public static List<T> Read<T>(string name) where T : Release_BaseConfigVo, new()
    {
        var filter = new ACSVFilter();
        filter.Add<T>(name);
        var tables = new TableStore(filter);
        using var text = new StreamReader(Assembly.GetExecutingAssembly().GetManifestResourceStream(name + ".csv")!);
        tables.Add(name, text.ReadToEnd());
        return tables.GetList<T>()!;
    }
}
