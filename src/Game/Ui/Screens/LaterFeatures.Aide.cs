/// <summary>Questions that wait for the aide.</summary>
public static partial class LaterFeatures
{
    /// <summary>The aide may send generals for players whose level doesn't allow it yet; none without such an aide.</summary>
    public static bool? AideFights => false;
    public static void WatchPrivileges(Action changed) { }
    /// <summary>Rewards that the aide earned, which he also claims.</summary>
    public static Game.World.Release_AtkTownRewardVo? AideReward(long id) => null;
    public static void ClaimAideReward(long id) { }
    /// <summary>The aide is hired for government affairs.</summary>
    public static bool AideWorks => false;
    /// <summary>The aide may handle this kind of government affair.</summary>
    public static bool AideHandles(int affairType) => false;
    public static bool AideRedPoint => false;
    public static void AideSays(string text) { }
}
