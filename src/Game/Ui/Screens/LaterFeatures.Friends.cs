/// <summary>Questions that wait for friends.</summary>
public static partial class LaterFeatures
{
    public static bool FriendsRedPoint => false;
    /// <summary>Friends who ask for help, with the time at which they began to.</summary>
    public static List<(long Friend, DateTime Start)> HelpRequests => [];
    public static void DropHelpRequest(long friend) { }
}
