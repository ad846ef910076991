using Game.Strategics;

namespace Game.Flag;

public sealed class Release_ArmyFlagMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int flagConfigId;
    [AMessageMember(2)] public int upgradeTime;
    [AMessageMember(3)] public int dayexp;
    [AMessageMember(4)] public int levelexp;
    [AMessageMember(5)] public DateTime expStartTime;

    /// <summary>The flag is owned, which is true of every record that arrives.</summary>
    public bool isOpen = true;
}

public sealed class Release_UpgradeArmyFlagReqSendVo : Release_BaseSendVo
{
    /// <summary>The row at which the flag stands.</summary>
    [AMessageMember(1)] public int flagID;
}

public sealed class Release_UpgradeArmyFlagRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ArmyFlagMessageVo? flag;
    [AMessageMember(2)] public Release_CurrencyMessageVo? res;
    [AMessageMember(3)] public bool succeed;
    [AMessageMember(4)] public List<Release_GlobalPropertyMessageVo> props = [];
    [AMessageMember(5)] public Release_RoleMessageVo? role;
}

public sealed class Release_ChangeArmyFlagReqSendVo : Release_BaseSendVo
{
    /// <summary>The row to show: where a beast's flag stands, or the first of a state of the national flag.</summary>
    [AMessageMember(1)] public int flagID;
}

public sealed class Release_ChangeArmyFlagRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RoleMessageVo? role;
}

public sealed class Release_ArmyFlagPushMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ArmyFlagMessageVo? flag;
    [AMessageMember(2)] public Release_RoleMessageVo? role;
    [AMessageMember(3)] public List<Release_GlobalPropertyMessageVo> props = [];
}
