namespace Game.Fight;

/// <summary>Views that float over a battle, made before it begins. They wait under a hidden node and are lent to whoever shows them.</summary>
public sealed class HubMgr : Singleton<HubMgr>
{
    public const int v_CacheCount = 40, v_CityWallHubCacheCount = 10, v_CreatureInfoCacheCount = 60;

    readonly Queue<Release_ComponentHudView> m_UnusedList = new(v_CacheCount), m_CityWallHubList = new(v_CityWallHubCacheCount);
    readonly List<Release_ComponentHudView> m_ShowList = new(v_CacheCount);
    readonly Queue<Release_ComponentCreatureSpriteView> m_UnusedRedViewList = new(v_CacheCount);
    readonly Queue<Release_ComponentCreatureInfoView> m_UnusedCreateureInfoViewList = [];
    readonly Queue<Release_ComponentShowItemView> m_UnusedShowItemViewList = [];
    bool m_Init, m_InitCreatureInfo;

    static Node? Cache => UiRootMgr.g_Ins.v_HubCache;

    public void Init()
    {
        if (m_Init) return;
        Fill(m_CityWallHubList, v_CityWallHubCacheCount);
        Fill(m_UnusedList, v_CacheCount);
        Fill(m_UnusedRedViewList, v_CacheCount);
        Fill(m_UnusedShowItemViewList, v_CacheCount);
        m_Init = true;
    }

    public void InitCreatureInfo()
    {
        if (m_InitCreatureInfo) return;
        Fill(m_UnusedCreateureInfoViewList, v_CreatureInfoCacheCount);
        m_InitCreatureInfo = true;
    }

    static void Fill<T>(Queue<T> pool, int count) where T : Release_BaseComponentView, new()
    {
        for (var i = 0; i < count; i++)
            if (ComponentManager.g_Ins.GetComponentView<T>() is { } view) Return(pool, view);
    }

    static void Return<T>(Queue<T> pool, T view) where T : Release_BaseComponentView
    {
        if (!view.go) return;
        UITool.AddChild(view.go, Cache);
        pool.Enqueue(view);
    }

    static T? Take<T>(Queue<T> pool, Release_GameObject parent) where T : Release_BaseComponentView
    {
        if (!pool.TryDequeue(out var view)) return null;
        UITool.AddChild(view.go, parent.Go);
        return view;
    }

    // ---- numbers ----------------------------------------------------------------------------------------------

    public Release_ComponentHudView? GetHub(Release_GameObject parent)
    {
        var view = Take(m_UnusedList, parent);
        if (view != null) m_ShowList.Add(view);
        return view;
    }

    public void SetHub(Release_ComponentHudView view)
    {
        m_ShowList.Remove(view);
        Return(m_UnusedList, view);
    }

    public Release_ComponentHudView? GetCityWallHub(Release_GameObject parent) => Take(m_CityWallHubList, parent);
    public void SetCityWallHub(Release_ComponentHudView view) => Return(m_CityWallHubList, view);

    // ---- markers, heads, gains --------------------------------------------------------------------------------

    public Release_ComponentCreatureSpriteView? GetRedView(Release_GameObject parent) => Take(m_UnusedRedViewList, parent);
    public void SetRedView(Release_ComponentCreatureSpriteView view) => Return(m_UnusedRedViewList, view);

    public Release_ComponentCreatureInfoView? GetCreateureInfo() =>
        m_UnusedCreateureInfoViewList.TryDequeue(out var view) ? view : ComponentManager.g_Ins.GetComponentView<Release_ComponentCreatureInfoView>();

    public void SetCreateureInfo(Release_ComponentCreatureInfoView view) => Return(m_UnusedCreateureInfoViewList, view);

    public Release_ComponentShowItemView? GetShowItemView(Release_GameObject parent)
    {
        if (Take(m_UnusedShowItemViewList, parent) is { } pooled) return pooled;
        if (ComponentManager.g_Ins.GetComponentView<Release_ComponentShowItemView>() is not { } view) return null;
        Empty(view);
        UITool.AddChild(view.go, parent.Go);
        return view;
    }

    public void SetShowItemView(Release_ComponentShowItemView view)
    {
        Empty(view);
        Return(m_UnusedShowItemViewList, view);
    }

    /// <summary>The next gain may have no colours of its own.</summary>
    static void Empty(Release_ComponentShowItemView view)
    {
        view.lbl_show_item.Text = view.lbl_show_item_num.Text = "";
        view.lbl_show_item.uiLabel.SetGradient(null, null);
        view.lbl_show_item_num.uiLabel.SetGradient(null, null);
    }

    // ---- restart ----------------------------------------------------------------------------------------------

    public void OnDesotry()
    {
        m_Init = false;
        foreach (var shown in m_ShowList) ComponentManager.g_Ins.RemoveComponentView(shown);
        m_ShowList.Clear();
        GiveBack(m_UnusedList);
        GiveBack(m_CityWallHubList);
        GiveBack(m_UnusedRedViewList);
        GiveBack(m_UnusedCreateureInfoViewList);
        GiveBack(m_UnusedShowItemViewList);
    }

    static void GiveBack<T>(Queue<T> pool) where T : Release_BaseComponentView
    {
        while (pool.TryDequeue(out var view)) ComponentManager.g_Ins.RemoveComponentView(view);
    }
}
