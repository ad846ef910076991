/// <summary>Questions that wait for gems.</summary>
public static partial class LaterFeatures
{
    public static void UpdateGems(List<Game.Gem.Release_GemMessageVo> gems) { }
    public static bool GemRedPoint => false;
    public static void ShowGem(int gem) => MediatorMgr.g_Ins.OpenScreen("Release_GemInfoMediator");
    /// <summary>
    /// False for each id, whatever list UpdateGems was given, since nothing of it is kept here.
    /// </summary>
    public static bool HoldsGemAbove(int gemId) => false;
}
