using System.Reflection;
using System.Runtime.Loader;

namespace Pilot;

/// <summary>
/// Loads the client's assemblies, and that of whoever steers it, once more with statics of their own. Precompiled code serves only one
/// load of a file, so the first ones find copies for themselves where the program was published.
/// </summary>
public sealed class IsolatedContext(string steering) : AssemblyLoadContext("client")
{
    static int s_count;

    readonly string[] _own = ["Engine", "Shell", "Client", steering];
    readonly string _folder = FolderOf(Interlocked.Increment(ref s_count));

    static string FolderOf(int client)
    {
        var copies = Path.Combine(AppContext.BaseDirectory, "clients", client.ToString());
        return Directory.Exists(copies) ? copies : AppContext.BaseDirectory;
    }

    protected override Assembly? Load(AssemblyName name) =>
        _own.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(_folder, name.Name + ".dll")) : null;
}
