/// <summary>Questions that wait for activities.</summary>
public static partial class LaterFeatures
{
    /// <summary>The kind of an activity that runs, or none.</summary>
    public static int? ActivityType(int id) => null;
    public static void UpdateActivityTasks(int id, List<Game.Activity.Release_TaskMessageVo> tasks) { }
    public static void UpdateActivityData(int id, string other) { }
    /// <summary>An operating activity gets its other data first, then its tasks.</summary>
    public static void UpdateOperatingActivity(int id, string other, List<Game.Activity.Release_TaskMessageVo> tasks) { }
    public static void UpdateActivities() { }
    /// <summary>Shows or hides the button of an activity; true when that changed what is seen.</summary>
    public static bool ShowActivityButton(int activityType, Release_Button button)
    {
        var shown = button.GetActive();
        button.SetActive(false);
        return shown;
    }
    /// <summary>All running activities; the menu looks at its buttons once for each.</summary>
    public static int ActivityCount => 0;
    /// <summary>The running operating activity of a type.</summary>
    public static Game.Activity.Release_DBOActivityInfoMessageVo? Activity(int type) => null;
    /// <summary>The parameters of an activity that doubles something, while it runs.</summary>
    public static (List<int> Param1, string Param2)? DoubleActivity(int type) => null;
    public static int ChangedDoubleActivity => 0;
    public static bool ActivityRedPoint => false;
    public static bool SevenDayRedPoint => false;
    public static bool CentralPlainsRedPoint => false;
    /// <summary>Shows a player who comes in what is on today.</summary>
    public static void OpenHub() { }
}
