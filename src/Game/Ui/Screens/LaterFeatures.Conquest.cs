/// <summary>Questions that wait for conquest.</summary>
public static partial class LaterFeatures
{
    public static bool IsToBeConquered(int town) => false;
    public static bool ConquerRedPoint => false;
}
