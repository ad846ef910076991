namespace Game.Strategics;

public sealed class Release_StrategicsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int strategicsId; // the row of its level
    [AMessageMember(3)] public int progress;     // towards the next one
}

/// <summary>Bonuses for the generals of one army type, or of all with type -1.</summary>
public sealed class Release_GlobalPropertyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int wine_bonuses;
    [AMessageMember(3)] public int angerRemission_bonuses;
    [AMessageMember(4)] public int troops_capacity;
    [AMessageMember(5)] public int atkAdd;
    [AMessageMember(6)] public int hpAdd;
    [AMessageMember(7)] public int defAdd;
    [AMessageMember(8)] public int commanderAdd;
    [AMessageMember(9)] public int courageAdd;
    [AMessageMember(10)] public int loyalLimitAdd;
}

public sealed class Release_StrategicsUpgradeSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int strategicsType;
}

public sealed class Release_StrategicsUpgradeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_StrategicsMessageVo? strategics;
    [AMessageMember(2)] public Release_CurrencyMessageVo? resource;
    [AMessageMember(3)] public int eventId; // -1 learnt at a stroke, 2, 5 or 10 times the progress, or nothing special
    [AMessageMember(4)] public List<Release_GlobalPropertyMessageVo> strategicsProps = [];
}

public sealed class Release_PushGlobalPropertyMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_GlobalPropertyMessageVo> props = [];
}
