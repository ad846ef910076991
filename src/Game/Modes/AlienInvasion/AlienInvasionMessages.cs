namespace Game.AlienInvasion;

/// <summary>How far an award has been earned, and whether it was claimed.</summary>
public sealed class Release_AlienInvasionDefenseAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int progress;
    [AMessageMember(3)] public bool state;
}

public sealed class Release_RecieveAwardSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int id;
}

public sealed class Release_RecieveAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_AlienInvasionDefenseAwardMessageVo? defenseAwardMessageVo;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> awards = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_PushDefAwardDataMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_AlienInvasionDefenseAwardMessageVo? defenseAwardMessageVo;
}

public sealed class Release_AlienInvasionOpenNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public DateTime opentime;
}

/// <summary>The aliens reach a town that is already fought for: that fight ends.</summary>
public sealed class Release_OpenAlienInvasionFightNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
}

public sealed class Release_AlienRefreshAdvanceNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
    [AMessageMember(2)] public DateTime startTime;
    [AMessageMember(3)] public DateTime endtime;
    [AMessageMember(4)] public int location;
    [AMessageMember(5)] public int num;
}

public sealed class Release_AlienTactickAdvanceNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
    [AMessageMember(2)] public DateTime startTime;
    [AMessageMember(3)] public DateTime endtime;
}

/// <summary>One of the warnings of the scene's row.</summary>
public sealed class Release_AlienFightTipNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int index;
    [AMessageMember(2)] public int sceneid;
}

public sealed class Release_AlienIntegralUpdateNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int integral;
}

public sealed class Release_AlienFightOverNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneid;
    [AMessageMember(2)] public bool victory;
}
