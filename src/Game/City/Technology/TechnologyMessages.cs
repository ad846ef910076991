namespace Game.Building;

public sealed class Release_GetTechnologyListSendVo : Release_BaseSendVo;

public sealed class Release_GetTechnologyListMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> techIds = [];
}

public sealed class Release_UpgradeTechnologySendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int techType;
}

public sealed class Release_UpgradeTechnologyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> techIds = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_ResetTechnologySendVo : Release_BaseSendVo;

public sealed class Release_ResetTechnologyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<int> techIds = [];
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}
