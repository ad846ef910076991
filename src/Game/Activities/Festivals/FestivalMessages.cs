namespace Game.Activity;

// ---- the thatched cottage: a visit, a gift raised, a card bought

public sealed class Release_SgmlXFReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityid;
}

public sealed class Release_SgmlXFRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityid;
    [AMessageMember(2)] public List<Release_TaskMessageVo> tasks = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_SgmlQFReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityid;
    [AMessageMember(2)] public int taskid;
}

public sealed class Release_SgmlQFRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityid;
    [AMessageMember(2)] public Release_TaskMessageVo? task;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(4)] public string otherData = "";
}

public sealed class Release_SgmlBuyQJReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityid;
}

public sealed class Release_SgmlBuyQJRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityid;
    [AMessageMember(2)] public Release_TaskMessageVo? task;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

// ---- the oath

public sealed class Release_TYJYBuyReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityid;
    [AMessageMember(2)] public int type; // 1 wine, 2 book, 3 sword
}

public sealed class Release_TYJYBuyRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int activityid;
    [AMessageMember(2)] public Release_TaskMessageVo? task;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}
