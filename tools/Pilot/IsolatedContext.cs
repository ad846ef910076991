using System.Reflection;
using System.Runtime.Loader;

namespace Pilot;

/// <summary>Loads the client's assemblies, and that of whoever steers it, once more with statics of their own.</summary>
public sealed class IsolatedContext(string steering) : AssemblyLoadContext("client")
{
    readonly string[] _own = ["Engine", "Shell", "Client", steering];

    protected override Assembly? Load(AssemblyName name) =>
        _own.Contains(name.Name) ? LoadFromAssemblyPath(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll")) : null;
}
