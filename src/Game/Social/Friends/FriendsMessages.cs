public sealed class Release_FriendMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long friendId;
    [AMessageMember(2)] public string friendName = "";
    [AMessageMember(3)] public int friendCamp;
    [AMessageMember(4)] public int friendOffice;
    [AMessageMember(5)] public int friendHeadId;
    [AMessageMember(6)] public int friendCombat;
    [AMessageMember(7)] public int friendLevel;
    [AMessageMember(8)] public bool online;
    [AMessageMember(9)] public DateTime lastLogOutTime;
}

public sealed class Release_FriendApplyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long friendId;
    [AMessageMember(2)] public string friendName = "";
    [AMessageMember(3)] public int friendCamp;
    [AMessageMember(4)] public int friendOffice;
    [AMessageMember(5)] public int friendHeadId;
    [AMessageMember(6)] public int friendCombat;
    [AMessageMember(7)] public int friendLevel;
    [AMessageMember(8)] public DateTime applyTime;
}
