namespace Game.MonthCard;

public sealed class Release_MonthCardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int cardid;
    [AMessageMember(2)] public int days;
    [AMessageMember(3)] public int receiveStats;
    [AMessageMember(4)] public int cardStats;
    [AMessageMember(5)] public DateTime expStartTime;
}
