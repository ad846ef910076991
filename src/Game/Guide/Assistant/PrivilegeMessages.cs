using Game.World;

namespace Game.Assistant;

/// <summary>1 government affairs, 3 buildings: what the aide is to leave alone.</summary>
public sealed class Release_UpdateAideConfigReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public List<int> switchs = [];
}

public sealed class Release_UpdateAideConfigRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public List<int> switchs = [];
}

/// <summary>-1 claims all that he keeps.</summary>
public sealed class Release_ReceiveAideAtkCityAwardReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long awardId;
}

public sealed class Release_ReceiveAideAtkCityAwardRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> awards = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? res;
    [AMessageMember(3)] public long deleteAwardId;
}

public sealed class Release_AideAtkCityAwardAddNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GetAtkCityAwardContentRespMessageVo? award;
}

public sealed class Release_PrivilegeUpdateNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> privilege = [];
}
