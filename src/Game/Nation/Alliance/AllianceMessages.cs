namespace Game.Alliance;

public sealed class Release_ArmySalaryRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int csvid;
    [AMessageMember(2)] public int worldLevel;
    [AMessageMember(3)] public int cityNum1;
    [AMessageMember(4)] public int cityNum2;
    [AMessageMember(5)] public int cityNum3;
    [AMessageMember(6)] public int status;
}
