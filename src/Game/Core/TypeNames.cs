using System.Runtime.CompilerServices;

namespace Game.Core;

/// <summary>The logic's classes by their bare names, which is how the registration lists speak of them.</summary>
public static class TypeNames
{
    static readonly Dictionary<string, Type> s_types = Index();

    static Dictionary<string, Type> Index()
    {
        var types = new Dictionary<string, Type>();
        foreach (var type in typeof(TypeNames).Assembly.GetTypes())
            if (type is { IsNested: false, IsAbstract: false } && type.Name[0] != '<') types.TryAdd(type.Name, type);
        return types;
    }

    public static Type? Find(string name) => s_types.GetValueOrDefault(name);

    /// <summary>Has the runtime read these classes, which takes it longer than making an object of each.</summary>
    public static void Load(IEnumerable<string> names)
    {
        foreach (var name in names) if (Find(name) is { } type) RuntimeHelpers.GetUninitializedObject(type);
    }

    /// <summary>A new object of the class of that name, or none while there is no such class.</summary>
    public static T? Make<T>(string name) where T : class => Find(name) is { } type ? Activator.CreateInstance(type) as T : null;
}
