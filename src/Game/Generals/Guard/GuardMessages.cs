namespace Game.General;

/// <summary>A post that is held.</summary>
public sealed class Release_GuardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int index;
    [AMessageMember(2)] public int generalType;
    [AMessageMember(3)] public DateTime startGuardTime;
    [AMessageMember(4)] public int guardTimeDuration; // seconds
}

public sealed class Release_GetGuardTreamSendVo : Release_BaseSendVo;

public sealed class Release_GetGuardTreamMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_GuardMessageVo> team = [];
}

public sealed class Release_AddGuardGeneralSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int generalType;
    [AMessageMember(2)] public int position;
    [AMessageMember(3)] public int timeIndex; // which of the three durations, from 1
}

public sealed class Release_AddGuardGeneralMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_RoleMessageVo? role;
    [AMessageMember(2)] public List<Release_GuardMessageVo> team = [];
    [AMessageMember(3)] public Release_GeneralMessageVo? general;
}

public sealed class Release_RecallGuardGeneralSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int position;
}

public sealed class Release_RecallGuardGeneralMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_GuardMessageVo> team = [];
    [AMessageMember(2)] public Release_GeneralMessageVo? general;
    [AMessageMember(3)] public int position;
    [AMessageMember(4)] public Release_CurrencyMessageVo? resource;
}

/// <summary>A general is back: his time is over.</summary>
public sealed class Release_RecallNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_GuardMessageVo> team = [];
    [AMessageMember(2)] public Release_GeneralMessageVo? general;
    [AMessageMember(3)] public int position;
}

public sealed class Release_BudgetGuardAwardSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int position;
}

public sealed class Release_BudgetGuardAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int position;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> awards = [];
}
