namespace Game.General;

public sealed class Release_GuardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int index;
    [AMessageMember(2)] public int generalType;
    [AMessageMember(3)] public DateTime startGuardTime;
    [AMessageMember(4)] public int guardTimeDuration;
}
