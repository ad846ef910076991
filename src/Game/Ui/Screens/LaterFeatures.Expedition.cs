/// <summary>Questions that wait for the expedition.</summary>
public static partial class LaterFeatures
{
    public static Game.Expedition.Release_ExpedInfoMessageVo? Expedition => null;
    /// <summary>
    /// Asked of the activity data at each access, with 1 as second argument; nothing is kept here.
    /// </summary>
    public static float ExpeditionMultiplier => Game.Activity.Release_DBOActivityData.Ins.GetMultiplier(Game.Activity.ActivityType.ExpeditionDouble, 1);
}
