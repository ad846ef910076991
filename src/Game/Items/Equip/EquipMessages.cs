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

public sealed class Release_EquipForgeSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int equipsId;
}

public sealed class Release_EquipForgeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_EquipMessageVo? equip;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_EquipLevelUpSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int type; // AEEquipReinforceType
}

public sealed class Release_EquipLevelUpMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public bool success;
    [AMessageMember(2)] public Release_EquipMessageVo? equip;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_EquipStarUpSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long id;
}

public sealed class Release_EquipStarUpMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_EquipMessageVo? equip;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}
