/// <summary>Questions that wait for festivals.</summary>
public static partial class LaterFeatures
{
    public static void OpenInsideActivity(string screen, string function) => MediatorMgr.g_Ins.OpenScreen(screen);
    public static bool WarBookRedPoint => false;
    public static bool GemTroopsRedPoint => false;
    public static bool ArmyFlagRedPoint => false;
    public static bool SilverTurntableRedPoint => false;
}
