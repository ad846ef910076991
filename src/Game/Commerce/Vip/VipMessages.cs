namespace Game.Vip;

public sealed class Release_GetGiftBagInfoReqSendVo : Release_BaseSendVo;

public sealed class Release_GetGiftBagInfoRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> hadReceiveId = []; // levels whose gift is claimed
}

public sealed class Release_ReceiveVipGiftReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int vipLevel;
}

public sealed class Release_ReceiveVipGiftRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int vipId;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> items = [];
}
