/// <summary>Questions that wait for gems.</summary>
public static partial class LaterFeatures
{
    public static void UpdateGems(List<Game.Gem.Release_GemMessageVo> gems) { }
    public static bool GemRedPoint => false;
    public static bool HoldsGemAbove(int gemId) => false;
}
