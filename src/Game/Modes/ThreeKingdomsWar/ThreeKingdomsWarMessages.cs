namespace Game.ThreeKindomsWar;

public sealed class Release_DupWarInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int lastUnlockMainTaskId1;
    [AMessageMember(2)] public int lastUnlockMainTaskId2;
    [AMessageMember(3)] public int lastUnlockMainTaskId3;
}
