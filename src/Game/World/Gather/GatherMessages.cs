namespace Game.World;

public sealed class Release_GAGatherApplyInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleId;
    [AMessageMember(2)] public int order;
    [AMessageMember(3)] public int office;
    [AMessageMember(4)] public string name = "";
    [AMessageMember(5)] public int state;
}
