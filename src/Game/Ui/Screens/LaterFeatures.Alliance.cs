/// <summary>Questions that wait for the alliance.</summary>
public static partial class LaterFeatures
{
    /// <summary>The two camps that stand together while the state isn't 0.</summary>
    public static (int State, List<int> Camps)? Alliance => (0, []);
    public static void SendGetAllianceCamps() { }
}
