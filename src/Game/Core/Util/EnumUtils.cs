using System.ComponentModel;
using System.Reflection;

public static class EnumUtils
{
    /// <summary>The description that a member carries, or its name.</summary>
    public static string GetEnumDescription(Enum value) =>
        value.GetType().GetField(value.ToString())?.GetCustomAttribute<DescriptionAttribute>()?.Description ?? value.ToString();
}

/// <summary>A map of two keys. Asking for a first key makes its inner map.</summary>
public sealed class MultiKeyDictionary<T1, T2, T3> : Dictionary<T1, Dictionary<T2, T3>> where T1 : notnull where T2 : notnull
{
    public new Dictionary<T2, T3> this[T1 key1]
    {
        get => TryGetValue(key1, out var inner) ? inner : base[key1] = [];
        set => base[key1] = value;
    }

    public bool ContainsKey(T1 key1, T2 key2) => TryGetValue(key1, out var inner) && inner.ContainsKey(key2);
}
