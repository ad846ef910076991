using Game.Guide;

/// <summary>What the battle screen asks.</summary>
public static partial class LaterFeatures
{
    // ---- the tutorial
    /// <summary>The first battle of a new player is loaded.</summary>
    public static void StartTutorialInBattle() { }
    /// <summary>The step that the tutorial waits at.</summary>
    public static Release_GuideConfigVo? TutorialStepRow => null;
    /// <summary>The generals of a battle that the tutorial stages.</summary>
    public static int[] TutorialTeam(int[] team) => team;
    /// <summary>What the player does in such a battle: 3 sends a general, 4 uses the tactic, 5 an item, 6 leaves the result.</summary>
    public static void TutorialOperation(int type, int scene, int general, bool flag) { }

    // ---- walkthroughs
    /// <summary>The finger over the generals was shown since the player logged in.</summary>
    public static bool DispatchPointed { get; set; }
    /// <summary>After the first siege that is won.</summary>
    public static void CheckSmallMapGuide() { }
    /// <summary>The notice of a new feature that was put off until the player has left the field.</summary>
    public static void OpenDelayedSystem() { }

    // ---- privileges
    /// <summary>The aide may send generals for players whose level doesn't allow it yet; none without such an aide.</summary>
    public static bool? AideFights => false;
    public static void WatchPrivileges(Action changed) { }

    // ---- instances, the arena and the campaign
    /// <summary>The team that was chosen for the battles of the war book.</summary>
    public static int[] InstanceTeam => [];
    public static void WatchInstanceTeam(Action changed) { }
    /// <summary>When the clock of the shown battle began to run.</summary>
    public static DateTime? InstanceStarted => null;
    public static void StopInstanceClock() { }
    public static int CurrentInstance => 0;
    /// <summary>The player reads how he lost: his troops no longer count.</summary>
    public static bool InstanceLost => false;
    /// <summary>The scene is loaded, its waves may come.</summary>
    public static void ReportSceneEntered() { }
    /// <summary>The campaign tells of a stage that the player has never fought, and reports it loaded when he has read that.</summary>
    public static bool IsNewStage(int scene) => false;
    public static Release_BaseComponentView? AddStageTip(Release_GameObject place) => null;
    public static void ShowStageTip(Release_BaseComponentView? tip) => ReportSceneEntered();

    // ---- the corner of military tasks
    public static void ShowMilitaryTasks(bool shown) { }
    public static void EnableMilitary(bool enabled) { }
}
