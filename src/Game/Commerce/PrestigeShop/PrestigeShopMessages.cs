namespace Game.PrestigeShop;

/// <summary>How often a thing was bought since the shop was last filled. Also pushed alone.</summary>
public sealed class Release_StoreBuyInfoMessage : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int buyCount;
}

public sealed class Release_StoreInfo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public DateTime nextResetTime;
}

public sealed class Release_ExchangeReq : Release_BaseSendVo
{
    [AMessageMember(1)] public int id;
}

public sealed class Release_ExchangeRspMsgVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> showItemMessageVos = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(4)] public Release_StoreBuyInfoMessage? buyinfo;
}

public sealed class Release_RefreshStoreReq : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
}

public sealed class Release_RefreshStoreMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_StoreInfo? storeinfo;
    [AMessageMember(2)] public List<Release_StoreBuyInfoMessage>? changedBuyInfos;
}
