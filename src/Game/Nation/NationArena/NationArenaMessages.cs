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
