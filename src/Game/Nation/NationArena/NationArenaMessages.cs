namespace Game.NationArena;

public sealed class Release_NationArenaRoundAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int roundLevel;
    [AMessageMember(2)] public DateTime openTime;
    [AMessageMember(3)] public int minRoundLevel;
    [AMessageMember(4)] public int totalIntergral;
}

public sealed class Release_NationArenaTaskMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int progress;
    [AMessageMember(3)] public bool state;
}

public sealed class Release_RecieveNationArenaLevelReAwardSendVo : Release_BaseSendVo;

public sealed class Release_RecieveNationArenaLevelReAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_NationArenaRoundAwardMessageVo? messageVo;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> awards = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_RecieveNationArenaTaskReAwardSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int id;
}

public sealed class Release_RecieveNationArenaTaskReAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_NationArenaTaskMessageVo? messageVo;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> awards = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_CountryArenaOpenNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public DateTime openTime;
}

public sealed class Release_CountryArenaOverNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int curLevel;
}

public sealed class Release_CountryArenaUpdateNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_NationArenaRoundAwardMessageVo? messageVo;
}

public sealed class Release_CountryArenaTasksUpdateNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_NationArenaTaskMessageVo> list = [];
}

public sealed class Release_CountryArenaFightOverNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public bool vectory;
}
