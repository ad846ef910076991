using Game.World;

public static partial class SortUtil
{
    /// <summary>Where fewest attack; of equal ones the camp's targets, and of those the ones that are being struck.</summary>
    public static void SortAtkTask(List<Release_TownVo> list) => list.Sort(static (a, b) =>
    {
        var (marked, other) = (Game.Conquer.Release_ConquerData.IsWanted(a.townId), Game.Conquer.Release_ConquerData.IsWanted(b.townId));
        return Chain(a.messageVo.atkPlayers.CompareTo(b.messageVo.atkPlayers), First(marked, other), marked ? First(Struck(a), Struck(b)) : 0);
    });

    static bool Struck(Release_TownVo town) => town.messageVo.status == (int)EM_CityStatus.Pounce;

    public static void SortDefTask(List<Release_TownVo> list) => list.Sort(static (a, b) => a.messageVo.defPlayers.CompareTo(b.messageVo.defPlayers));

    /// <summary>Towns that would make the player their lord come first, by id.</summary>
    public static void SortFief(List<Release_TownComponent> list) => list.Sort(static (a, b) =>
        Chain(First(a.sp_change.GetActive(), b.sp_change.GetActive()), a.sp_change.GetActive() ? a.curCityId.CompareTo(b.curCityId) : 0));

    /// <summary>What is finished, then what can be begun, what is locked, and at last what is under way; the better things first.</summary>
    public static int CompareFiefBuildingVoDesc(Release_FiefBuildingVo a, Release_FiefBuildingVo b)
    {
        var byId = b.itemId.CompareTo(a.itemId);
        bool Finished(Release_FiefBuildingVo v) => v.State == ItemBuildState.FinishBuild;
        bool Running(Release_FiefBuildingVo v) => v.State == ItemBuildState.Building;
        if (Finished(a) || Finished(b)) return Chain(First(Finished(a), Finished(b)), byId);
        if (Running(a) || Running(b)) return Chain(First(!Running(a), !Running(b)), b.messageVo.startproductime.CompareTo(a.messageVo.startproductime), byId);
        return Chain(First(Release_FiefBuildingData.IsOpen(a), Release_FiefBuildingData.IsOpen(b)), byId);
    }

    public static void Sort(List<Release_FiefBuildingVo> list) => list.Sort(CompareFiefBuildingVoDesc);
}
