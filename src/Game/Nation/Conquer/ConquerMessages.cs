namespace Game.Conquer;

public sealed class Release_ConquerMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int inning;
    [AMessageMember(2)] public bool conquered;
    [AMessageMember(3)] public DateTime nextTime;
    [AMessageMember(4)] public int oblastid;
    [AMessageMember(5)] public bool conquerworld;
    [AMessageMember(6)] public List<int> conqueredCitys = [];
}
