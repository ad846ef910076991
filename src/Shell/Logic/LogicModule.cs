using System.Reflection;
using System.Runtime.Loader;

/// <summary>
/// A loaded build of the game's logic. It brings the assembly Game itself and takes everything else from the program, so that
/// both sides speak of the same types.
/// </summary>
sealed class LogicModule
{
    const string EntryType = "HotFix_Project.HotGameEnter";

    readonly Dictionary<(string Name, int Arguments), MethodInfo> _operations;

    LogicModule(Assembly assembly)
    {
        var entry = assembly.GetType(EntryType) ?? throw new TypeLoadException($"no {EntryType} in the module");
        _operations = entry.GetMethods(BindingFlags.Public | BindingFlags.Static).Where(m => !m.IsGenericMethod)
            .GroupBy(m => (m.Name, m.GetParameters().Length)).ToDictionary(g => g.Key, g => g.First());
    }

    /// <summary>
    /// The logic that came with the program. Its precompiled code serves only one load of a file, and a realm beside the client has loaded
    /// it too.
    /// </summary>
    public static LogicModule BuiltIn()
    {
        var folder = Path.GetDirectoryName(typeof(LogicModule).Assembly.Location)!;
        var own = Path.Combine(folder, "logic", "Game.dll");
        return new(new Context().LoadFromAssemblyPath(File.Exists(own) ? own : Path.Combine(folder, "Game.dll")));
    }

    public static LogicModule Replacement(byte[] module, byte[]? symbols) =>
        new(new Context().LoadFromStream(new MemoryStream(module), symbols == null ? null : new MemoryStream(symbols)));

    /// <summary>An operation without look-up at each call; one that does nothing when the module lacks it.</summary>
    public Action Bind(string name) => _operations.TryGetValue((name, 0), out var method) ? method.CreateDelegate<Action>() : static () => { };

    public Func<T>? BindResult<T>(string name) => _operations.TryGetValue((name, 0), out var method) ? method.CreateDelegate<Func<T>>() : null;

    public Action<T> Bind<T>(string name) => _operations.TryGetValue((name, 1), out var method) ? method.CreateDelegate<Action<T>>() : static _ => { };

    public object? Call(string name, params object?[] arguments) =>
        _operations.TryGetValue((name, arguments.Length), out var method) ? method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null) : null;

    sealed class Context() : AssemblyLoadContext("Game")
    {
        static readonly AssemblyLoadContext s_program = GetLoadContext(typeof(LogicModule).Assembly)!;

        protected override Assembly? Load(AssemblyName name) => s_program.LoadFromAssemblyName(name);
    }
}
