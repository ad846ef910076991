namespace Game.Levy;

/// <summary>A kind of levy and how often it was raised today.</summary>
public sealed class Release_SacrificMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int leftCount; // used, whatever its name says
    [AMessageMember(3)] public int consume;
}

public sealed class Release_GetSacrificesSendVo : Release_BaseSendVo;

public sealed class Release_GetSacrificesMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_SacrificMessageVo> sacrifics = [];
}

public sealed class Release_StartSacrificeSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int count;
}

public sealed class Release_StartSacrificeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_SacrificMessageVo? sacrific;
    [AMessageMember(2)] public Release_RoleMessageVo? role;
    [AMessageMember(3)] public int Crit;
    [AMessageMember(4)] public Release_ItemMessageVo? item;
    [AMessageMember(5)] public int showNum;
}
