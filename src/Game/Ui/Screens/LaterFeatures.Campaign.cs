/// <summary>Questions that wait for the campaign and its challenge chapters.</summary>
public static partial class LaterFeatures
{
    /// <summary>The current battle of the campaign is a defence.</summary>
    public static bool DefendsInCampaign => false;
    /// <summary>The campaign tells of a stage that the player has never fought, and reports it loaded when he has read that.</summary>
    public static bool IsNewStage(int scene) => false;
    public static Release_BaseComponentView? AddStageTip(Release_GameObject place) => null;
    public static void ShowStageTip(Release_BaseComponentView? tip) => Game.Instance.Release_InstanceData.Ins.SendDupSceneEnterFinishUPNotify();
    /// <summary>The tiger tallies bought today, and what the next one costs.</summary>
    public static (int Bought, int Price) TigerTallies => default;
    /// <summary>Tiger tallies come back with time, reckoned from the record of those that are held.</summary>
    public static void StartTigerTallies() { }
    /// <summary>Called each second while the menu is shown.</summary>
    public static void TallyTick() { }
}
