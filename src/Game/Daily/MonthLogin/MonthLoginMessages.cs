namespace Game.MonthLogin;

public sealed class Release_MonthLoginMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> hadSignDayList = [];
    [AMessageMember(2)] public int dayReSignTimes;
    [AMessageMember(3)] public int acSignRewardIndex;
}
