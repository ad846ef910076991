namespace Game.Activity;

/// <summary>A stage of the offer with its days; without any the offer has ended.</summary>
public sealed class Release_FirstRechargeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int stage;
    [AMessageMember(2)] public List<Release_TaskMessageVo> taskList = [];
}

public sealed class Release_ReceiveFirstRechargeAwardReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int taskId;
}

public sealed class Release_ReceiveFirstRechargeAwardRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_FirstRechargeMessageVo? firstRecharge;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> items = [];
}

public sealed class Release_FirstRechargePushMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_FirstRechargeMessageVo? firstRecharge;
}
