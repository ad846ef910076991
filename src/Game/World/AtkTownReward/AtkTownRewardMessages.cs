namespace Game.World;

public sealed class Release_AtkCityAwardInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int cityId;
    [AMessageMember(3)] public DateTime createTime;
}

public sealed class Release_GetAtkCityAwardContentRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int cityId;
    [AMessageMember(3)] public int rank;
    [AMessageMember(4)] public List<int> csvIds = [];
}
