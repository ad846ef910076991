/// <summary>The client's table store.</summary>
public sealed class Release_ConfigManager : TableStore
{
    public const string UN = "unknow", INT = "int", LONG = "long", FLOAT = "float", STRING = "string";
    public const char GAP = ',';

    public static readonly Release_ConfigManager g_Ins = new();

    readonly Dictionary<EBindPoint, string> dicBp_name = [];

    /// <summary>Names the nodes of a battle model that effects and weapons are bound to.</summary>
    public void InitBp()
    {
        dicBp_name.Clear();
        foreach (var point in Enum.GetValues<EBindPoint>()) dicBp_name[point] = "bind_" + point;
    }

    public IReadOnlyDictionary<EBindPoint, string> GetBindPointMap() => dicBp_name;
}

/// <summary>A named point on a battle model.</summary>
public enum EBindPoint { zero, center, head, fire }
