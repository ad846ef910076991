namespace Game.MonthLogin;

public sealed class Release_MonthLoginMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> hadSignDayList = [];
    [AMessageMember(2)] public int dayReSignTimes;
    [AMessageMember(3)] public int acSignRewardIndex;
}

public sealed class Release_MonthLoginReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int dayOfMonth;
}

public sealed class Release_MonthLoginRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int dayOfMonth;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> items = [];
    [AMessageMember(4)] public int resign;
}

public sealed class Release_ReceiveAccSignAwardReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int awardId;
}

public sealed class Release_ReceiveAccSignAwardRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int awardId;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> items = [];
}

public sealed class Release_PushMonthLoginMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_MonthLoginMessageVo? monthLogin;
}
