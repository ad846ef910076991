namespace Game.PrestigeShop;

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
