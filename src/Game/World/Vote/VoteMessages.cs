namespace Game.World;

public sealed class Release_AtkCityVoteInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int city;
    [AMessageMember(2)] public int count;
    [AMessageMember(3)] public int voteCount;
    [AMessageMember(4)] public int type;
}

public sealed class Release_GetAtkCityTaskVotesInfoRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_AtkCityVoteInfoMessageVo> acvis = [];
}

public sealed class Release_IsCanVoteSendVo : Release_BaseSendVo;

public sealed class Release_AtkCityTaskVoteSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int cityId;
}

public sealed class Release_AtkCityTaskVoteMessageVo : Release_BaseMessageVo;
