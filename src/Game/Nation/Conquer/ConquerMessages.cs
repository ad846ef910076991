namespace Game.Conquer;

public sealed class Release_ConquerMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int inning;
    [AMessageMember(2)] public bool conquered;
    [AMessageMember(3)] public DateTime nextTime;
    [AMessageMember(4)] public int oblastid;
    [AMessageMember(5)] public bool conquerworld;
    [AMessageMember(6)] public List<int> conqueredCitys = [];
}

public sealed class Release_GetConquerRewardReq : Release_BaseSendVo;

public sealed class Release_GetConquerRewardMsgVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> itemMessageVos = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}
