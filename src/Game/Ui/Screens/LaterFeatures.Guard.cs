/// <summary>Questions that wait for guard posts.</summary>
public static partial class LaterFeatures
{
    public static bool GuardRedPoint => false;
}
