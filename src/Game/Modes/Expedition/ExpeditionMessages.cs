namespace Game.Expedition;

public sealed class Release_ExpedInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int canexpedcount;
    [AMessageMember(2)] public int progress;
    [AMessageMember(3)] public int victorycount;
    [AMessageMember(4)] public int increasespeed;
    [AMessageMember(5)] public int maxProgress;
    [AMessageMember(6)] public int state;
    [AMessageMember(7)] public DateTime refreshTime;
    [AMessageMember(8)] public DateTime stateChangeTime;
    [AMessageMember(9)] public int technologyRewardMui;
    [AMessageMember(10)] public int againstCount;
}

public sealed class Release_ExpedPlayerMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public string name = "";
    [AMessageMember(2)] public int level;
    [AMessageMember(3)] public bool isOnline;
    [AMessageMember(4)] public int fp;
    [AMessageMember(5)] public int winCount;
    [AMessageMember(6)] public long roleid;
    [AMessageMember(7)] public int serverid;
    [AMessageMember(8)] public bool isRobot;
    [AMessageMember(9)] public List<Release_GeneralDetailMessageVo> team = [];
    [AMessageMember(10)] public int camp;
    [AMessageMember(11)] public int imageId;
    [AMessageMember(12)] public int state;
    [AMessageMember(13)] public DateTime challStartTime;
    [AMessageMember(14)] public int severIndex;
}

// ---- whom one can challenge -----------------------------------------------------------------------------------

public sealed class Release_GetCanAtkPlayersReqSendVo : Release_BaseSendVo;

public sealed class Release_GetCanAtkPlayersRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ExpedPlayerMessageVo> players = [];
}

public sealed class Release_ChallengeReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long playerid;
    [AMessageMember(2)] public int serverid;
}

public sealed class Release_ChallengeRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ExpedPlayerMessageVo? ep;
    [AMessageMember(2)] public Release_ExpedInfoMessageVo? ei;
}

// ---- being challenged -----------------------------------------------------------------------------------------

public sealed class Release_BeChallengeNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ExpedPlayerMessageVo? defier;
    [AMessageMember(2)] public Release_ExpedInfoMessageVo? ei;
}

public sealed class Release_AgainstReqSendVo : Release_BaseSendVo;

public sealed class Release_AgainstRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ExpedInfoMessageVo? ei;
}

public sealed class Release_RetreatReqSendVo : Release_BaseSendVo;

public sealed class Release_RetreatRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ExpedInfoMessageVo? ei;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

// ---- the fight ------------------------------------------------------------------------------------------------

public sealed class Release_ExpedFightStartNofityMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
}

public sealed class Release_ExpedFightFinishNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public bool isWin;
    [AMessageMember(2)] public List<Release_ShowItemMessageVo> pillageItems = [];
    [AMessageMember(3)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(4)] public List<Release_ShowItemMessageVo> rewards = [];
    [AMessageMember(5)] public Release_ExpedInfoMessageVo? ei;
}

public sealed class Release_ExpedInfoPushMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ExpedInfoMessageVo? ei;
}
