namespace Game.General;

public sealed class Release_RecruitGeneralInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int leaderId;
    [AMessageMember(3)] public string ownerName = "";
    [AMessageMember(4)] public int ownerCamp;
    [AMessageMember(5)] public int costCoin;
    [AMessageMember(6)] public int needCoin;
    [AMessageMember(7)] public int[] indexArr = [];
}

public sealed class Release_RecruitRenownInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int gem;
    [AMessageMember(2)] public int stra;
    [AMessageMember(3)] public int material;
    [AMessageMember(4)] public int goldRecruitCount;
}
