namespace Game.ThreeKindomsWar;

/// <summary>The last stage won on each war line, 0 for none.</summary>
public sealed class Release_DupWarInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int lastUnlockMainTaskId1;
    [AMessageMember(2)] public int lastUnlockMainTaskId2;
    [AMessageMember(3)] public int lastUnlockMainTaskId3;

    public int LastWon(int line) => line switch { 1 => lastUnlockMainTaskId1, 2 => lastUnlockMainTaskId2, 3 => lastUnlockMainTaskId3, _ => 0 };
}

/// <summary>Only the line that has changed is in it.</summary>
public sealed class Release_PushDupWarMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_DupWarInfoMessageVo? dupwar;
}
