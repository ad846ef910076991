namespace Game.BattleFlag;

public sealed class Release_UseExpFlagReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int sceneid;
}

public sealed class Release_UseExpFlagRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ExpFlagMessageVo? flag;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_UseMilitaryFlagReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int sceneid;
}

public sealed class Release_UseMilitaryFlagRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_MilitiaryFlagMessageVo? flag;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_PushPropFlagsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_MilitiaryFlagMessageVo> miliflags = [];
}

/// <summary>A flag that gathers military merit in a scene.</summary>
public sealed class Release_MilitiaryFlagMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
    [AMessageMember(2)] public long roleid;
    [AMessageMember(3)] public DateTime createTime;
    [AMessageMember(4)] public DateTime endTime;
    [AMessageMember(5)] public bool free;
    [AMessageMember(6)] public int militiary;
}

/// <summary>A flag that gathers experience in a scene.</summary>
public sealed class Release_ExpFlagMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
    [AMessageMember(2)] public long roleid;
    [AMessageMember(3)] public DateTime createTime;
    [AMessageMember(4)] public DateTime endTime;
    [AMessageMember(5)] public bool free;
    [AMessageMember(6)] public int exp;
}
