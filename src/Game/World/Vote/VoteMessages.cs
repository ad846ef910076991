namespace Game.World;

public sealed class Release_AtkCityVoteInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int city;
    [AMessageMember(2)] public int count;
    [AMessageMember(3)] public int voteCount;
    [AMessageMember(4)] public int type;
}
