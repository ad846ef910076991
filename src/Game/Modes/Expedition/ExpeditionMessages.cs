using Game.Login;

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
