namespace Game.Recharge;

public sealed class Release_RechargeInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public int status; // 1 shows the button of the first recharge
    [AMessageMember(3)] public List<int> list = []; // products ever bought
}

public sealed class Release_GetOrderReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int rgid;
}

public sealed class Release_GetOrderRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public string orderId = "";
    [AMessageMember(2)] public string sign = "";
}

/// <summary>Hands in the receipt that a store gave for an order.</summary>
public sealed class Release_OrderVerifyReq : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public string? orderId;
    [AMessageMember(3)] public string? receipt;
    [AMessageMember(4)] public string? purchaseData;
    [AMessageMember(5)] public string? signature;
}

public sealed class Release_OrderVerifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public string orerid = "";
}

public sealed class Release_PayNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public string orderId = "";
    [AMessageMember(2)] public int status; // 1 paid
    [AMessageMember(3)] public Release_RechargeInfoMessageVo? rgInfo;
}
