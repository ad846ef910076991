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

/// <summary>What speeds a construction up.</summary>
public static class ESpeedUpType
{
    public const int LowHammer = 1030501, InHammer = 1030502, HighHammer = 1030503, Gold = 1000001;
}

public sealed class Release_BuildingConstructionSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int buildingId;
}

public sealed class Release_BuildingConstructionMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(2)] public Release_BuildingMessageVo? building;
}

public sealed class Release_BuildingUpgradeSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int buildingId;
}

public sealed class Release_BuildingUpgradeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(2)] public Release_BuildingMessageVo? building;
}

public sealed class Release_BuildingConstructSpeedUpSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int propId;
    [AMessageMember(2)] public int buildingId;
}

public sealed class Release_BuildingConstructSpeedUpMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_BuildingMessageVo? building;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_CancelConstructionSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int buildingId;
}

public sealed class Release_CancelConstructionMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(2)] public Release_BuildingMessageVo? building;
}

public sealed class Release_HarvestProductsSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int buildId;
}

public sealed class Release_HarvestProductsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(2)] public Release_BuildingMessageVo? building;
}

public sealed class Release_CancelBuildEventSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int buildId;
}

public sealed class Release_CancelBuildEventMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_BuildingMessageVo? building;
    [AMessageMember(2)] public Release_BuildEventInfo? buildEventInfo;
    [AMessageMember(3)] public List<Release_ShowItemMessageVo> awards = [];
    [AMessageMember(4)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_BuildingConstractFinishNotifyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_BuildingMessageVo? building;
}

public sealed class Release_ExtBuildSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int buildingId;
}

public sealed class Release_ExtBuildMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_BuildingMessageVo? build;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
}

public sealed class Release_RefreshBuildEventReq : Release_BaseSendVo;

public sealed class Release_RefreshBuildEventMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_BuildingMessageVo? buildingMessageVo;
    [AMessageMember(2)] public Release_BuildEventInfo? buildEventInfo;
    [AMessageMember(3)] public Release_CurrencyMessageVo? resources;
}

public sealed class Release_PushBuildEventInfoMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_BuildEventInfo? buildEventInfo;
}

public sealed class Release_PushBuildMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_BuildingMessageVo> builds = [];
}
