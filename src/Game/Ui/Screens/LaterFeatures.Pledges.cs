/// <summary>Questions that wait for pledges.</summary>
public static partial class LaterFeatures
{
    public static void OpenPledges() => MediatorMgr.g_Ins.OpenScreen("Release_MilitaryPledgeMediator");
    public static bool PledgeRedPoint => false;
    public static bool HasUnfinishedPledge => false;
    /// <summary>Adds the most pressing pledges to a list; returns how many.</summary>
    public static int ShowPledges(Release_ScrollPanel list) => 0;
    /// <summary>Gives the pledges that have no goal yet their first one.</summary>
    public static void InitMilitaryPledges() { }
    public static void ResetMilitaryPledge(int type) { }
}
