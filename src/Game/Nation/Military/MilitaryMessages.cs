namespace Game.Military;

public sealed class Release_MeritMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public int totalMerit;
    [AMessageMember(3)] public int todayMerit;
    [AMessageMember(4)] public int levelMerirt;
    [AMessageMember(5)] public int meritLevel;
    [AMessageMember(6)] public int todayGold;
    [AMessageMember(7)] public bool canClaimCredit;
}

public sealed class Release_MilitaryMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long militaryId;
    [AMessageMember(2)] public long roleId;
    [AMessageMember(3)] public int militaryTaskId;
    [AMessageMember(4)] public int progressNum;
    [AMessageMember(5)] public DateTime creatTime;
}
