namespace Game.ArenaPvP;

/// <summary>Who holds a place of the ladder.</summary>
public sealed class Release_AreanRankPlayerVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public int serverId;
    [AMessageMember(3)] public string name = "";
    [AMessageMember(4)] public int level;
    [AMessageMember(5)] public int camp;
    [AMessageMember(6)] public int fp;
    [AMessageMember(7)] public int rank;
}

public sealed class Release_ArenaReportPlayerVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long roleid;
    [AMessageMember(2)] public int serverId;
    [AMessageMember(3)] public string name = "";
    [AMessageMember(4)] public int level;
    [AMessageMember(5)] public int fp;
    [AMessageMember(6)] public int image;
}

public sealed class Release_ArenaReportVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ArenaReportPlayerVo? left;
    [AMessageMember(2)] public Release_ArenaReportPlayerVo? right;
    [AMessageMember(3)] public int type;                        // 1: the left side was the challenger
    [AMessageMember(4)] public bool result;                     // the left side won
    [AMessageMember(5)] public int rank;
    [AMessageMember(6)] public long time;
}

public sealed class Release_ArenaListReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int start;
    [AMessageMember(2)] public int end;
}

public sealed class Release_ArenaListRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int rankSize;
    [AMessageMember(2)] public int myRank;
    [AMessageMember(3)] public List<Release_AreanRankPlayerVo> ranklist = [];
}

public sealed class Release_ArenaFightReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long targetId;
    [AMessageMember(2)] public int targetServerId;
}

public sealed class Release_ArenaFightRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
}

public sealed class Release_ArenaFightOverNoticeRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int sceneId;
    [AMessageMember(2)] public bool victory;
}

public sealed class Release_ArenaReportReqSendVo : Release_BaseSendVo;

public sealed class Release_ArenaReportRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ArenaReportVo> reports = [];
}
