namespace Game.Equip;

public sealed class Release_EquipMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int equipid;
    [AMessageMember(3)] public long roleid;
    [AMessageMember(4)] public int generalsType;
    [AMessageMember(5)] public int strengthenLevel;
    [AMessageMember(6)] public int level;
    [AMessageMember(7)] public int atk;
    [AMessageMember(8)] public int def;
    [AMessageMember(9)] public int hp;
}
