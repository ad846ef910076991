namespace Game.World;

public sealed class Release_InteralRefreshMediator : Release_BaseMediator
{
    public void CloseCurUI() { }
}
