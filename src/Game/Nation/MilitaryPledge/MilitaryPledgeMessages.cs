namespace Game.Military;

public sealed class Release_MilitaryPledgeTaskMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int progress;
    [AMessageMember(3)] public bool state;
    [AMessageMember(4)] public int requireProgress;
    [AMessageMember(5)] public int order;
}
