namespace Game.Gem;

public sealed class Release_GemMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int gemid;
    [AMessageMember(2)] public int gemcount;
    [AMessageMember(3)] public int probability;
}
