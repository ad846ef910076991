using Game.Assistant;
using Game.Guide;

/// <summary>Questions that wait for tutorial, walkthroughs and notices.</summary>
public static partial class LaterFeatures
{
    public static bool TutorialComplete => Release_GuideMgr.Ins.isGuideComplete;
    public static bool TutorialBattleComplete => Release_GuideMgr.Ins.IsGuideBattleComplete;
    /// <summary>The finger over the generals was shown since the player logged in.</summary>
    public static bool DispatchPointed { get; set; }
    /// <summary>After the first siege that is won.</summary>
    public static void CheckSmallMapGuide() { }
    /// <summary>The notice of a new feature that was put off until the player has left the field.</summary>
    public static void OpenDelayedSystem() { }
    public static void OpenAssistant(bool openDays) => MediatorMgr.g_Ins.OpenScreen("Release_AssistantMediator");
    public static void CheckArenaGuide() { }
    /// <summary>A walkthrough points at something.</summary>
    public static bool WalkthroughRuns => false;
    /// <summary>Tells of what the role's new level opens. True when it does: then the feature's button lights up once its icon has flown there.</summary>
    public static bool CheckSystemOpen() => false;
    /// <summary>The button that the icon of a newly opened feature flew to.</summary>
    public static string UnlockedButton => "";
    /// <summary>A feature that was opened while neither map nor city was to be seen.</summary>
    public static Release_BaseComponentView? AddNewSystem(Release_Grid grid, Release_SystemOpenConfigVo row) => null;
    public static void ShowLaterPreview(Release_BaseMediator closed) { }
    /// <summary>The player has done something that a walkthrough may wait for.</summary>
    public static void CheckAssistantStep(AssistantStepTypes step, float wait = 0.05f) { }
    /// <summary>The walkthrough that runs.</summary>
    public static int AssistantEvent => 0;
    /// <summary>What that one waits for.</summary>
    public static AssistantStepTypes AssistantStep => 0;
    public static void EndAssistant() { }
    /// <summary>Troops on their way may have to be explained.</summary>
    public static void CheckSupplyGuide() { }
    /// <summary>Where a walkthrough points to reach a node.</summary>
    public static System.Numerics.Vector2 GetGoPos(Node node) =>
        UiRootMgr.g_Ins.v_GoAnchor?.ToLocal(node.Position) is { } place ? new(place.X, place.Y) : default;
    /// <summary>A walkthrough may lead to the granary and the silver vault.</summary>
    public static void CheckStoresGuide() { }
}
