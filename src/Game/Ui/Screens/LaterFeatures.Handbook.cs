/// <summary>Questions that wait for the handbook.</summary>
public static partial class LaterFeatures
{
    public static bool HasHandbookRedPoint => false;
    /// <summary>A general's card, with the way to recruit him for who hasn't got him.</summary>
    public static void ShowGeneralCard(Game.General.Release_LeaderConfigVo general, bool notRecruited) => MediatorMgr.g_Ins.OpenScreen("Release_GeneralIntroMediator");
}
