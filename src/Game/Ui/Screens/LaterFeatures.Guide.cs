using Game.Assistant;
using Game.Guide;

/// <summary>Questions that wait for tutorial, walkthroughs and notices.</summary>
public static partial class LaterFeatures
{
    /// <summary>The first battle of a new player is loaded.</summary>
    public static void StartTutorialInBattle() { }
    /// <summary>The step that the tutorial waits at.</summary>
    public static Release_GuideConfigVo? TutorialStepRow => null;
    /// <summary>The generals of a battle that the tutorial stages.</summary>
    public static int[] TutorialTeam(int[] team) => team;
    /// <summary>What the player does in such a battle: 3 sends a general, 4 uses the tactic, 5 an item, 6 leaves the result.</summary>
    public static void TutorialOperation(int type, int scene, int general, bool flag) { }
    /// <summary>The finger over the generals was shown since the player logged in.</summary>
    public static bool DispatchPointed { get; set; }
    /// <summary>After the first siege that is won.</summary>
    public static void CheckSmallMapGuide() { }
    /// <summary>The notice of a new feature that was put off until the player has left the field.</summary>
    public static void OpenDelayedSystem() { }
    public static void OpenAssistant(bool openDays) => MediatorMgr.g_Ins.OpenScreen("Release_AssistantMediator");
    public static bool TutorialBattleComplete => true;
    public static void CheckArenaGuide() { }
    /// <summary>A walkthrough points at something.</summary>
    public static bool WalkthroughRuns => false;
    /// <summary>Tells of what the role's new level opens. True when it does: then the feature's button lights up once its icon has flown there.</summary>
    public static bool CheckSystemOpen() => false;
    /// <summary>The button that the icon of a newly opened feature flew to.</summary>
    public static string UnlockedButton => "";
    /// <summary>A feature that was opened while neither map nor city was to be seen.</summary>
    public static Release_BaseComponentView? AddNewSystem(Release_Grid grid, Release_SystemOpenConfigVo row) => null;
    /// <summary>The tutorial gives a reward of its own.</summary>
    public static bool RewardInTutorial(Game.World.Release_TownComponent town) => false;
    public static int CurrentTutorialStep => 0;
    /// <summary>The map has come near: the tutorial shows itself and points at the reward that waits.</summary>
    public static void ContinueTutorialOnMap() { }
    public static void ShowLaterPreview(Release_BaseMediator closed) { }
    /// <summary>Every role has the tutorial behind it.</summary>
    public static bool TutorialComplete => true;
    /// <summary>Leads a new player on.</summary>
    public static bool StartTutorial() => false;
    /// <summary>The game starts anew.</summary>
    public static void ForgetTutorial() { }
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
    public static void TutorialStep(int step) { }
    /// <summary>Constructions wait for a tutorial that explains them.</summary>
    public static bool BuildingTimersRun => true;
    /// <summary>A tutorial step about building names the one building that may be begun.</summary>
    public static bool TutorialLetsBuild(int building) => true;
    /// <summary>The tutorial points at something, so the ground stays where it is.</summary>
    public static bool TutorialPoints => false;
    /// <summary>A walkthrough may lead to the granary and the silver vault.</summary>
    public static void CheckStoresGuide() { }
}
