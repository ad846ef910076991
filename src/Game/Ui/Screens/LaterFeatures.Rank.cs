/// <summary>Questions that wait for leaderboards.</summary>
public static partial class LaterFeatures
{
    public static void OpenRank() => MediatorMgr.g_Ins.OpenScreen("Release_RankMediator");
}
