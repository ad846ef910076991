using Game.Activity;

namespace Game.Achieve;

public sealed class Release_ReciveAchiveRewardReq : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;   // 1 an achievement, 2 a sum of points
    [AMessageMember(2)] public int taskID; // the achievement's type, or the row of the sum
}

public sealed class Release_ReciveAchiveRewardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public Release_TaskMessageVo? task;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> rewards = [];
    [AMessageMember(4)] public Release_CurrencyMessageVo? res;
}

public sealed class Release_AchiveTaskPushMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public List<Release_TaskMessageVo> tasks = [];
}
