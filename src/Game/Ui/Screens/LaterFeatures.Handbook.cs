/// <summary>Questions that wait for the handbook.</summary>
public static partial class LaterFeatures
{
    public static bool HasHandbookRedPoint => false;
}
