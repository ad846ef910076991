namespace Game.World;

/// <summary>How a decisive fight stands: its end, and what cheering has given each side, in percent.</summary>
public sealed class Release_DecisiveFightDataMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
    [AMessageMember(2)] public DateTime endTime;
    [AMessageMember(3)] public bool decisive;
    [AMessageMember(4)] public float atkcheer_atkadd;
    [AMessageMember(5)] public float defcheer_atkadd;
    [AMessageMember(6)] public float atkcheer_dgereduction;
    [AMessageMember(7)] public float defcheer_degreduction;
    [AMessageMember(8)] public int cheer_leftcdtime;
}

public sealed class Release_DecisiveFightOverMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
    [AMessageMember(2)] public bool isWin;
}

/// <summary>A decisive fight begins in a town that is already fought for: that fight ends.</summary>
public sealed class Release_OpenDecisiveFightMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
}

public sealed class Release_CheerReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int sceneid;
}

/// <summary>What a cheer has brought: 1 strength in attack, 2 less damage, 0 nothing.</summary>
public sealed class Release_CheerRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
    [AMessageMember(2)] public int cdlefttime;
    [AMessageMember(3)] public int addtiontype;
    [AMessageMember(4)] public float addtion;
}

/// <summary>A country war begins, or ends when nothing of its time is left.</summary>
public sealed class Release_OpenCountryWarMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int remaingTime;
}
