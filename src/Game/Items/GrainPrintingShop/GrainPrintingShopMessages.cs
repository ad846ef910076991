namespace Game.GrainPrintingShop;

public sealed class Release_GrainPrintStoreFreeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public DateTime freeTime;
    [AMessageMember(3)] public int freeCount;
    [AMessageMember(4)] public int identificationCount;
}
