namespace Game.Activity;

/// <summary>The second fund, which is no activity.</summary>
public sealed class Release_GrowthFundOtherMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int hadBuy;
    [AMessageMember(2)] public int purchaseCount;
    [AMessageMember(3)] public List<Release_TaskMessageVo> tasks = [];
}

public sealed class Release_BuyGrowthFoundReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityId;
}

public sealed class Release_BuyGrowthFoundRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityId;
    [AMessageMember(2)] public List<Release_TaskMessageVo> tasks = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_BuyGrowthFoundOtherReqSendVo : Release_BaseSendVo;

public sealed class Release_BuyGrowthFoundActRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GrowthFundOtherMessageVo? growthFund;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_ReceiveGrowthFundAwardReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int taskId;
}

public sealed class Release_ReceiveGrowthFundAwardRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GrowthFundOtherMessageVo? growthFund;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> items = [];
}

public sealed class Release_PushGrowthFundMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_GrowthFundOtherMessageVo? growthFund;
}
