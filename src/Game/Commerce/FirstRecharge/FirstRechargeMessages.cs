namespace Game.Activity;

public sealed class Release_FirstRechargeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int stage;
    [AMessageMember(2)] public List<Release_TaskMessageVo> taskList = [];
}
