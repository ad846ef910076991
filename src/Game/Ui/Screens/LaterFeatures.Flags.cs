/// <summary>Questions that wait for army flags.</summary>
public static partial class LaterFeatures
{
    public static bool FlagRedPoint(int item) => false;
    /// <summary>Today's experience of a flag that grows by itself.</summary>
    public static (bool IsOpen, int Today, int Cap)? FlagGain(int flag) => null;
    public static void FlagTipShown() { }
    /// <summary>Called each second while the menu is shown.</summary>
    public static void FlagTick() { }
}
