using System.Reflection;

/// <summary>
/// Finds operations by class and name, static or on the class's only instance. So the long orders of start, frame and reset are lists,
/// and a manager takes its place in them by existing.
/// </summary>
static class Operation
{
    const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;
    const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    static readonly Dictionary<string, Type> s_classes =
        new[] { typeof(Operation).Assembly, typeof(GameEnter).Assembly }.SelectMany(a => a.GetTypes()).Where(t => !t.IsNested).DistinctBy(t => t.Name).ToDictionary(t => t.Name);

    /// <summary>The operation "Class.Name", or none when there is no such class or it takes other arguments.</summary>
    public static T? Find<T>(string operation) where T : Delegate
    {
        if (operation.Split('.') is not [var name, var method] || !s_classes.TryGetValue(name, out var type)) return null;
        var arguments = typeof(T).GetMethod("Invoke")!.GetParameters().Select(p => p.ParameterType).ToArray();
        if (type.GetMethod(method, Static, arguments) is { } common) return common.CreateDelegate<T>();
        if (type.GetMethod(method, Instance, arguments) is not { } own) return null;
        var holder = type.GetField("g_Ins", Static)?.GetValue(null) ?? type.GetProperty("g_Ins", Static)?.GetValue(null)
            ?? type.GetField("Ins", Static)?.GetValue(null) ?? throw new MissingFieldException(name, "g_Ins");
        return own.CreateDelegate<T>(holder);
    }
}
