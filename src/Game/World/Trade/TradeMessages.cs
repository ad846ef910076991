namespace Game.World;

public sealed class Release_TradeQueueMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int size;
    [AMessageMember(2)] public int curlevel;
    [AMessageMember(3)] public string curName = "";
    [AMessageMember(4)] public int imageid;
    [AMessageMember(5)] public bool isTrading;
    [AMessageMember(6)] public DateTime endTime;
}

public sealed class Release_StartTradeReqSendVo : Release_BaseSendVo;
public sealed class Release_StartTradeRespMessageVo : Release_BaseMessageVo;

public sealed class Release_ReceiveTradeReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int cityid;
}

public sealed class Release_ReceiveTradeRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int city;
}

public sealed class Release_PushCityTradeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int city;
    [AMessageMember(2)] public bool canTrade;
}

public sealed class Release_PushTradeQueueMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_TradeQueueMessageVo? queue;
}
