using Game.Assistant;
using Game.Guide;

/// <summary>Shorter names for what nearly every screen asks of the tutorial and the walkthroughs.</summary>
public static class Guidance
{
    public static bool TutorialComplete => Release_GuideMgr.Ins.isGuideComplete;
    public static bool TutorialBattleComplete => Release_GuideMgr.Ins.IsGuideBattleComplete;
    /// <summary>The player has done something that a walkthrough may wait for.</summary>
    public static void CheckAssistantStep(AssistantStepTypes step, float wait = 0.05f) => Release_AssistantMgr.g_Ins.CheckAssistantStep(step, wait);
    /// <summary>Where a node stands in the space of all screens.</summary>
    public static System.Numerics.Vector2 GetGoPos(Node node) => Release_AssistantMgr.GetGoPos(node);
}
