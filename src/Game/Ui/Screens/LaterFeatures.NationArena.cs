/// <summary>Questions that wait for the camp's arena.</summary>
public static partial class LaterFeatures
{
    /// <summary>The round that is being fought, and the row of its level.</summary>
    public static Game.NationArena.Release_NationArenaRoundAwardMessageVo? ArenaRound => null;
    public static int ArenaRow => 0;
    public static int ArenaLevel => 1;
    public static int ArenaScene => -1;
    public static bool ArenaBattleEnded => false;
    public static bool ArenaCleared => false;
    public static bool ArenaRewardWaits => false;
    public static string ArenaIcon(int camp, bool open) => "ui_gj_" + camp switch { 1 => "wei", 2 => "shu", _ => "wu" } + (open ? "_02" : "_01");
    public static float ArenaSecondsLeft => 0;
}
