public enum EMediatorExclusionGroup { main = 1, menu = 2, bag = 3 }

/// <summary>Screens of which only one is open at a time.</summary>
public sealed class WindowLayoutMgr : Singleton<WindowLayoutMgr>
{
    static readonly (EMediatorExclusionGroup Group, string[] Screens)[] s_groups =
    [
        (EMediatorExclusionGroup.main, ["Release_BuildingMediator", "Release_WorldMapMediator", "Release_BattleMediator"]),
        (EMediatorExclusionGroup.menu, ["Release_RecruitMediator", "Release_EquipMediator", "Release_GemMediator", "Release_StrategicsMediator"]),
    ];

    readonly Dictionary<Release_BaseMediator, List<Release_BaseMediator>> m_Groups = [];

    public void Init()
    {
        foreach (var (_, names) in s_groups)
        {
            var members = names.Select(MediatorMgr.g_Ins.GetBaseMediator).OfType<Release_BaseMediator>().ToList();
            foreach (var member in members) m_Groups[member] = members;
        }
    }

    /// <summary>Closes the others of the group, open or not.</summary>
    public void ExclusionGroup(Release_BaseMediator screen)
    {
        if (!m_Groups.TryGetValue(screen, out var members)) return;
        foreach (var other in members) if (other != screen) other.Close();
    }

    public void Clear() => m_Groups.Clear();
}
