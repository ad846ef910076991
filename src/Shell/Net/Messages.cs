/// <summary>Puts a public field of a message class on the wire under this number.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AMessageMemberAttribute(int id) : Attribute
{
    public readonly int id = id;
}

/// <summary>Base of all requests.</summary>
public class Release_BaseSendVo
{
    /// <summary>The tutorial step that this request completes, 0 for none.</summary>
    [AMessageMember(102)] public int step;

    public virtual string ToUrl() => "";
}
