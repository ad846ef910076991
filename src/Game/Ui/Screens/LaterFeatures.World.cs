/// <summary>What the world map asks.</summary>
public static partial class LaterFeatures
{
    /// <summary>The two camps that stand together while the state isn't 0.</summary>
    public static (int State, List<int> Camps)? Alliance => (0, []);
    public static bool IsToBeConquered(int town) => false;
    /// <summary>The running operating activity of a type.</summary>
    public static Game.Activity.Release_DBOActivityInfoMessageVo? Activity(int type) => null;
    /// <summary>The tutorial gives a reward of its own.</summary>
    public static bool RewardInTutorial(Game.World.Release_TownComponent town) => false;
    public static void SendGetAllianceCamps() { }
    public static bool ArmySalaryWaits => false;
    /// <summary>What the shop would like to show a player who comes in.</summary>
    public static void OpenOffers() { }
    public static void UpdateMerit() { }
    /// <summary>Rewards that the aide earned, which he also claims.</summary>
    public static Game.World.Release_AtkTownRewardVo? AideReward(long id) => null;
    public static void ClaimAideReward(long id) { }
    /// <summary>The aide is hired for government affairs.</summary>
    public static bool AideWorks => false;
    /// <summary>The aide may handle this kind of government affair.</summary>
    public static bool AideHandles(int affairType) => false;

    // ---- what the arenas on the map ask
    /// <summary>The round that is being fought, and the row of its level.</summary>
    public static Game.NationArena.Release_NationArenaRoundAwardMessageVo? ArenaRound => null;
    public static int ArenaRow => 0;
    public static int ArenaLevel => 1;
    public static int ArenaScene => -1;
    public static bool ArenaBattleEnded => false;
    public static bool ArenaCleared => false;
    public static bool ArenaRewardWaits => false;
    public static string ArenaIcon(int camp, bool open) => "ui_gj_" + camp switch { 1 => "wei", 2 => "shu", _ => "wu" } + (open ? "_02" : "_01");

    // ---- the tutorial on the map
    public static int CurrentTutorialStep => 0;
    /// <summary>The map has come near: the tutorial shows itself and points at the reward that waits.</summary>
    public static void ContinueTutorialOnMap() { }
}
