using Game.World;

namespace Game.Assistant;

public sealed class Release_AideInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> privilege = [];
    [AMessageMember(2)] public List<int> buildSwitch = [];
    [AMessageMember(3)] public List<int> goveAffSwitch = [];
    [AMessageMember(4)] public List<Release_GetAtkCityAwardContentRespMessageVo> atkCityAwards = [];
}
