namespace Game.AlienInvasion;

public sealed class Release_AlienInvasionDefenseAwardMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int id;
    [AMessageMember(2)] public int progress;
    [AMessageMember(3)] public bool state;
}
