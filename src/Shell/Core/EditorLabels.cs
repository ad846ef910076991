/// <summary>Labels for an editor of values; they change nothing in the game.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class EnumNameAttribute(string name, params int[] order) : Attribute
{
    public readonly string name = name;
    public readonly List<int> order = [.. order];
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class InspectorShow(string label) : Attribute
{
    public readonly string label = label;
}
