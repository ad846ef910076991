namespace Game.Flag;

public sealed class Release_ArmyFlagMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public int flagConfigId;
    [AMessageMember(2)] public int upgradeTime;
    [AMessageMember(3)] public int dayexp;
    [AMessageMember(4)] public int levelexp;
    [AMessageMember(5)] public DateTime expStartTime;

    /// <summary>The flag is owned, which is true of every record that arrives.</summary>
    public bool isOpen = true;
}
