namespace Game.Instance;

public sealed class Release_DupInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int dupType;
    [AMessageMember(2)] public int count;
    [AMessageMember(3)] public int purchaseCount;
    [AMessageMember(4)] public int doubleRecieveCount;
}
