namespace Game.Activity;

public sealed class Release_GrowthFundOtherMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int hadBuy;
    [AMessageMember(2)] public int purchaseCount;
    [AMessageMember(3)] public List<Release_TaskMessageVo> tasks = [];
}
