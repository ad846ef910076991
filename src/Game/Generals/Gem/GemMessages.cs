namespace Game.Gem;

public sealed class Release_GemMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int gemid;
    [AMessageMember(2)] public int gemcount;
    [AMessageMember(3)] public int probability;
}

public sealed class Release_UpgradeGemSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int gemId;
    [AMessageMember(2)] public int operation; // GemUpLevelType
}

public sealed class Release_UpgradeGemMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GemMessageVo? gem;
    [AMessageMember(2)] public Release_GemMessageVo? nextlevelGem;
    [AMessageMember(3)] public int failcount;
    [AMessageMember(4)] public int operation;
}
