using Game.Activity;
using Game.Item;

/// <summary>Questions that wait for festivals.</summary>
public static partial class LaterFeatures
{
    public static void OpenInsideActivity(string screen, string function) => MediatorMgr.g_Ins.OpenScreen(screen);
    public static bool ArmyFlagRedPoint => false;
    /// <summary>The festival where flags are won, on the page of one of them.</summary>
    public static void OpenFlagActivity(int flag, EM_WinRecord record) => MediatorMgr.g_Ins.OpenScreen("Release_ArmyFlagActivityMediator");
    public static bool SilverTurntableRedPoint => false;
    /// <summary>What a visit to the thatched house brought.</summary>
    public static void ShowVisit(List<Release_ShowItemMessageVo> gains) { }
    /// <summary>Plays one of the three oaths in the peach garden.</summary>
    public static void PlayOath(int task) { }
    public static void ShowExtraReward(Release_ShowItemMessageVo gain, string text, ActivityType type) => Release_ActivityData.ShowGains([gain]);
    /// <summary>Keeps the gains until the turntable has come to rest.</summary>
    public static void KeepTurntableGains(List<Release_ShowItemMessageVo> gains) => Release_ActivityData.ShowGains(gains);
}
