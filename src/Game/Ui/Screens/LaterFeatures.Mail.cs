/// <summary>Questions that wait for mail.</summary>
public static partial class LaterFeatures
{
    public static bool EmailRedPoint => false;
}
