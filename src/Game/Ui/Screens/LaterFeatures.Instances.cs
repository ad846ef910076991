/// <summary>Questions that wait for instances.</summary>
public static partial class LaterFeatures
{
    /// <summary>The team that was chosen for the battles of the war book.</summary>
    public static int[] InstanceTeam => [];
    public static void WatchInstanceTeam(Action changed) { }
    /// <summary>When the clock of the shown battle began to run.</summary>
    public static DateTime? InstanceStarted => null;
    public static void StopInstanceClock() { }
    public static int CurrentInstance => 0;
    /// <summary>The player reads how he lost: his troops no longer count.</summary>
    public static bool InstanceLost => false;
    /// <summary>Closes the result of a lost fight and leaves it.</summary>
    public static void LeaveLostFight() { }
    /// <summary>The scene is loaded, its waves may come.</summary>
    public static void ReportSceneEntered() { }
    /// <summary>What an activity multiplies the next reward by.</summary>
    public static float InstanceMultiplier(int instanceType) => Game.Activity.Release_DBOActivityData.Ins.GetMultiplier(Game.Activity.ActivityType.InstanceDouble, 1);
    /// <summary>An instance can be entered for nothing.</summary>
    public static bool InstanceRedPoint => false;
    /// <summary>The wall of an instance is the player's own.</summary>
    public static bool PlayerDefendsWall => DefendsInCampaign;
}
