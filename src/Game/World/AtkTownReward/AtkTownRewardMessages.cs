namespace Game.World;

public sealed class Release_AtkCityAwardInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int cityId;
    [AMessageMember(3)] public DateTime createTime;
}

public sealed class Release_GetAtkCityAwardContentRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int cityId;
    [AMessageMember(3)] public int rank;
    [AMessageMember(4)] public List<int> csvIds = [];
}

public sealed class Release_AtkCityAwardInfoNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_AtkCityAwardInfoMessageVo? info;
}

public sealed class Release_GetAtkCityAwardContentReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long awardId;
}

public sealed class Release_ReceiveAtkCityAwardReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long awardId;
}

public sealed class Release_ReceiveAtkCityAwardRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> items = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public int cityId;
    [AMessageMember(4)] public long rewardId;
}
