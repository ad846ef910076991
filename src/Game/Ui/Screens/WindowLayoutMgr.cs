public enum EMediatorExclusionGroup { main = 1, menu = 2, bag = 3 }

/// <summary>Screens of which only one of a group is open at a time.</summary>
public sealed class WindowLayoutMgr : Singleton<WindowLayoutMgr>
{
    readonly Dictionary<Release_BaseMediator, EMediatorExclusionGroup> dicExclusion_Mediator_id = [];
    readonly Dictionary<EMediatorExclusionGroup, List<Release_BaseMediator>> dic_id_ExclusionList = [];

    /// <summary>A screen belongs to one group at most.</summary>
    public void AddMediator(EMediatorExclusionGroup group, Release_BaseMediator screen)
    {
        if (!dicExclusion_Mediator_id.TryAdd(screen, group)) return;
        if (!dic_id_ExclusionList.TryGetValue(group, out var members)) dic_id_ExclusionList[group] = members = [];
        members.Add(screen);
    }

    /// <summary>Closes the others of the group, open or not.</summary>
    public void ExclusionGroup(Release_BaseMediator screen)
    {
        if (!dicExclusion_Mediator_id.TryGetValue(screen, out var group)) return;
        foreach (var other in dic_id_ExclusionList[group]) if (other != screen) other.Close();
    }

    public void Clear()
    {
        dicExclusion_Mediator_id.Clear();
        dic_id_ExclusionList.Clear();
    }
}
