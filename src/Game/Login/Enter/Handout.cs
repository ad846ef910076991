using System.Reflection;

namespace Game.Login;

/// <summary>
/// Hands a message's members to the models that own them, in a fixed order. A line names members and the operation that takes them,
/// "techIds Release_BuildingTechnologyData.UpdateMilitaryTechnology"; where that is a field or property, it is set. A model
/// that fails keeps nothing from the others.
/// </summary>
sealed class Handout<T>(params string[] lines) where T : Release_BaseMessageVo
{
    const BindingFlags Any = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;

    readonly (string Line, Action<T> Run)[] _steps = [.. from line in lines let step = Step(line) where step != null select (line, step)];

    public void Give(T message)
    {
        foreach (var (line, run) in _steps)
            try { run(message); }
            catch (Exception e) { Log.Error($"{line}: {e}"); }
    }

    static Action<T>? Step(string line)
    {
        var words = line.Split(' ');
        var members = words[..^1].Select(static name => typeof(T).GetField(name) ?? throw new MissingFieldException(typeof(T).Name, name)).ToArray();
        var (owner, operation) = (words[^1].Split('.')[0], words[^1].Split('.')[1]);
        var type = TypeNames.Find(owner) ?? throw new TypeLoadException(owner);
        if (members is [var only] && type.GetField(operation, Any) is { } field) return vo => field.SetValue(Holder(type), only.GetValue(vo));
        Type[] taken = [.. members.Select(static m => m.FieldType)];
        if ((type.GetMethod(operation, Any, taken) ?? type.GetMethod("set_" + operation, Any, taken)) is { } method)
            return vo => method.Invoke(Holder(type), BindingFlags.DoNotWrapExceptions, null, [.. members.Select(m => m.GetValue(vo))], null);
        Log.Error($"{line}: {owner} takes no such thing");
        return null;
    }

    // A model's instance is another one after each restart.
    static object? Holder(Type type) => Singleton(type, "g_Ins") ?? Singleton(type, "Ins");
    static object? Singleton(Type type, string name) => type.GetProperty(name, Any)?.GetValue(null) ?? type.GetField(name, Any)?.GetValue(null);
}
