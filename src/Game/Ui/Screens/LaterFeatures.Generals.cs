/// <summary>Questions that wait for the generals' windows.</summary>
public static partial class LaterFeatures
{
    /// <summary>Lets the player choose another piece for a general's slot.</summary>
    public static void ChooseEquip(int general, int slot) => MediatorMgr.g_Ins.OpenScreen("Release_GeneralEquipInMediator");
    public static void OpenGenerals() => MediatorMgr.g_Ins.OpenScreen("Release_GeneralTeamMediator");
    /// <summary>The team itself, or the list of all generals.</summary>
    public static void OpenGeneralTeam(bool showTeam) => MediatorMgr.g_Ins.OpenScreen("Release_GeneralTeamMediator");
    public static void ShowUpgrade(int generalType, bool success) { }
    public static void ShowGrant(Game.General.Release_GeneralMessageVo general) { }
    public static void RefreshTeamScreen() { }
}
