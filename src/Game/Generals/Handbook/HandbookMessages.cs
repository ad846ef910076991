using Game.Activity;

namespace Game.Handbook;

public sealed class Release_GetHandBookTasksSendVo : Release_BaseSendVo;

public sealed class Release_GetHandBookTasksMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_TaskMessageVo> tasks = [];
}

public sealed class Release_ReceiveHandBookTaskRewardSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int taskId;
}

public sealed class Release_ReceiveHandBookTaskRewardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ShowItemMessageVo> rewards = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public Release_TaskMessageVo? task;
}
