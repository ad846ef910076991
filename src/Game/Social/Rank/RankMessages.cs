namespace Game.Rank;

/// <summary>The boards that can be asked for.</summary>
public enum RankTagType
{
    None, MyRankType, MyMilitalyType, GeneralMilitalyType, UnifyStateType,
    CountryWarType, CountryWarDayPointType, CountryWarTotalPointType, CountryWarReportType,
    // of activities, numbered like their kinds
    LevelRankType = 36, BattleEffectRankType, BattleEffectUpRankType, KillEnemyRankType, ScoreRankType = 53,
}

public sealed class Release_GetRankMetaReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int activityId;
}

public sealed class Release_GetRankMetaRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int rankSize;
    /// <summary>From 0 on, -1 for who isn't ranked.</summary>
    [AMessageMember(3)] public int myRank;
    [AMessageMember(4)] public int cityWarPoint;
}

/// <summary>Rows from the first to the last, both included, counted from 0.</summary>
public sealed class Release_GetRankReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int start;
    [AMessageMember(3)] public int end;
    [AMessageMember(4)] public int activityId;
}

public sealed class Release_GetRankRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public List<Release_RankMessageVo> ranklist = [];
}

/// <summary>A row of a board; each board fills what it is about.</summary>
public sealed class Release_RankMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int rank;
    [AMessageMember(2)] public int viplevel;
    [AMessageMember(3)] public string name = "";
    [AMessageMember(4)] public int level;
    [AMessageMember(5)] public int camp;
    [AMessageMember(6)] public int offece;
    [AMessageMember(7)] public long roleid;
    [AMessageMember(8)] public int fp;
    [AMessageMember(9)] public int maintaskid;
    [AMessageMember(10)] public int leaderid;
    [AMessageMember(11)] public int leaderfp;
    [AMessageMember(12)] public int contrywarDayIntegral;
    [AMessageMember(13)] public int contrywarTotalIntegral;
    [AMessageMember(14)] public int contrywarWinCount;
    [AMessageMember(15)] public int[] contrywar_atkcamp = [];
    [AMessageMember(16)] public int[] contrywar_defcamp = [];
    [AMessageMember(17)] public bool contrywar_atkvectory;
    [AMessageMember(18)] public int contrywar_cityid;
    [AMessageMember(19)] public DateTime contrywar_over_time;
    [AMessageMember(20)] public int fdAddition;
    [AMessageMember(21)] public int killEnemyCount;
    [AMessageMember(22)] public int score;
}

// ---- the boards of the war for the central plains, one for each day

public sealed class Release_GetZYBZRankMetaReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int activityId;
    [AMessageMember(2)] public int day;
    [AMessageMember(3)] public int type;
}

public sealed class Release_GetZYBZRankMetaRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int rankSize;
    [AMessageMember(2)] public int myRank;
    [AMessageMember(3)] public int integral;
    [AMessageMember(4)] public int day;
    [AMessageMember(5)] public int type;
}

public sealed class Release_GetZYBZRankReqSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int start;
    [AMessageMember(2)] public int end;
    [AMessageMember(3)] public int activityId;
    [AMessageMember(4)] public int day;
    [AMessageMember(5)] public int type;
}

public sealed class Release_GetZYBZRankRespMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int day;
    [AMessageMember(2)] public List<Release_RankMessageVo> ranklist = [];
    [AMessageMember(3)] public int type;
}
