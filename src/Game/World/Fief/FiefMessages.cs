namespace Game.World;

public sealed class Release_NDItemMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int productionId;
    /// <summary>Milliseconds since 1970, UTC.</summary>
    [AMessageMember(2)] public long startproductime;
    [AMessageMember(3)] public int state;

    public Release_NDItemMessageVo() { }

    public Release_NDItemMessageVo(int pId, long pStartTime, int pItemState)
    {
        productionId = pId;
        startproductime = pStartTime;
        state = pItemState;
    }
}
