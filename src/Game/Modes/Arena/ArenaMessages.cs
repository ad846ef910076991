using Game.Activity;

namespace Game.Arena;

public sealed class Release_GetDupMainTaskInfoReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int chapter;
}

/// <summary>The chests of a chapter that can be opened, or have been: one for each stage won.</summary>
public sealed class Release_GetDupMainTaskInfoRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int chapter;
    [AMessageMember(2)] public List<Release_TaskMessageVo> tasks = [];
}

public sealed class Release_ReceiveDupMainTaskRewardReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int mainTaskId;
}

public sealed class Release_ReceiveDupMainTaskRewardRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int mainTaskId;
    [AMessageMember(2)] public Release_TaskMessageVo? task;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> rewards = [];
    [AMessageMember(4)] public Release_CurrencyMessageVo? resource;
}
