namespace Game.World;

public enum ApplyFiefState { Normal, CDState }

public sealed partial class Release_FiefBuildingMediator : Release_BaseMediator
{
    public ApplyFiefState curApplyFiefState;
    public void RefreshSelectItemID() { }
    public void RefreshItem(int itemId) { }
}
