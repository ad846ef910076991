namespace Game.World;

public sealed class Release_TownMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int cityid;
    [AMessageMember(2)] public int status;
    [AMessageMember(3)] public int camp;
    [AMessageMember(4)] public int star;
    [AMessageMember(5)] public int towntap;
    [AMessageMember(6)] public int atkCamp;
    [AMessageMember(7)] public DateTime submergeTime;
    [AMessageMember(8)] public int enemyNum;
    [AMessageMember(9)] public int defNum;
    [AMessageMember(10)] public int guardNum;
    [AMessageMember(11)] public int atkPlayers;
    [AMessageMember(12)] public int defPlayers;
    [AMessageMember(13)] public bool border;
}

public sealed class Release_GoveAffProgressInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public int gaId;
    [AMessageMember(3)] public DateTime startTime;
    [AMessageMember(4)] public int cityId;
    [AMessageMember(5)] public float rewardNumber;
    [AMessageMember(6)] public bool isAuto;
}
