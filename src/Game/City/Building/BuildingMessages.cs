namespace Game.Building;

public sealed class Release_BuildingMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int buildingid;
    [AMessageMember(3)] public long roleid;
    [AMessageMember(4)] public int level;
    [AMessageMember(5)] public int product;
    [AMessageMember(6)] public DateTime startProduceTime;
    [AMessageMember(7)] public int eventId;
    [AMessageMember(8)] public DateTime triggerEventTime;
    [AMessageMember(9)] public float productSpeed;
    [AMessageMember(10)] public int productUpperLimit;
    [AMessageMember(11)] public int constructState;
    [AMessageMember(12)] public float finishConstructRemainTime;
    [AMessageMember(13)] public List<int> technologysList = [];
    [AMessageMember(14)] public int extLevel;
    [AMessageMember(15)] public bool isAuto;
    [AMessageMember(16)] public bool isTrade;
    [AMessageMember(17)] public bool isEventDispose;
    [AMessageMember(18)] public DateTime eventDisposeTime;
}

public sealed class Release_BuildEventInfo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int disposeEventCount;
    [AMessageMember(2)] public int refreshEventCount;
    [AMessageMember(3)] public DateTime startRefreshEventTime;
    [AMessageMember(4)] public DateTime nextRefreshEventTime;
    [AMessageMember(5)] public int manualRefreshEventCount;
}
