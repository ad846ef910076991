using Game.World;

public static partial class SortUtil
{
    /// <summary>Towns that the player's side attacks, then those it defends, then the others.</summary>
    public static int CompareCountryWarOrderView(Release_ComponentWarOrderItem a, Release_ComponentWarOrderItem b) =>
        Chain(a.myState.CompareTo(b.myState), a.curCityID.CompareTo(b.curCityID));
}
