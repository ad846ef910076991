namespace Game.Strategics;

public sealed class Release_StrategicsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int type;
    [AMessageMember(2)] public int strategicsId;
    [AMessageMember(3)] public int progress;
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
