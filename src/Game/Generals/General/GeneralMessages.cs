namespace Game.General;

public sealed class Release_GeneralMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int leaderId;
    [AMessageMember(3)] public long roleid;
    [AMessageMember(5)] public int loyal;
    [AMessageMember(6)] public int grantState;
    [AMessageMember(7)] public float strongRate;
    [AMessageMember(8)] public int loyalHp;
    [AMessageMember(9)] public int loyalAttack;
    [AMessageMember(10)] public int loyalDefense;
    [AMessageMember(11)] public int gemId;
    [AMessageMember(12)] public int state;
    [AMessageMember(13)] public int hp;
    [AMessageMember(14)] public int attack;
    [AMessageMember(15)] public int defense;
    [AMessageMember(16)] public int commander;
    [AMessageMember(17)] public int courage;
    [AMessageMember(18)] public int maxLoyal;
    [AMessageMember(19)] public int relieveGrantCount;
    [AMessageMember(20)] public float moveSpeed;
    [AMessageMember(21)] public long[] equipArr = [];
    [AMessageMember(22)] public int equipSuitQualityId;
    [AMessageMember(23)] public int equipSuitReinforceId;
    [AMessageMember(24)] public bool isExist;
}

/// <summary>Five slots, each with a general's type or 0.</summary>
public sealed class Release_TeamMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int[] generalTypes = [];
}

public sealed class Release_GeneralRobInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int robbedGeneralId;
    [AMessageMember(2)] public string robberName = "";
    [AMessageMember(3)] public int robberCamp;
    [AMessageMember(4)] public int robberIcon;
}
