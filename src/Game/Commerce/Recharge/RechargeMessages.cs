namespace Game.Recharge;

public sealed class Release_RechargeInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public int status;
    [AMessageMember(3)] public List<int> list = [];
}
