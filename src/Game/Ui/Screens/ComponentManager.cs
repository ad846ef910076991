/// <summary>Knows the layout of each list-item class; makes its views on fresh or returned copies of that layout.</summary>
public sealed class ComponentManager : Singleton<ComponentManager>, IListItems
{
    /// <summary>
    /// Maps a view class to the resource path of its layout. A class that is missing here gets no
    /// view from GetComponentView and can't be returned to the pool.
    /// </summary>
    readonly Dictionary<Type, string> dicComponentViewType_Name = [];

    readonly Queue<string> _waiting = [];

    /// <summary>Loads all layouts of list items, a few in each frame. Who needs one sooner gets it at once.</summary>
    public void Init()
    {
        foreach (var (name, layout) in Registrations.Items)
            if (TypeNames.Find(name) is { } view) PreLoadComponentView(view, layout);
        LoadNext();
    }

    /// <summary>
    /// Stores the path under the view class and queues that same path for loading.
    /// </summary>
    public void PreLoadComponentView(Type view, string name) =>
        _waiting.Enqueue(dicComponentViewType_Name[view] = PathHelper.GetResPath(EM_ResPathType.UiCom, name));

    void LoadNext()
    {
        const int each = 4;
        // The count is tested before the queue is touched, so no path is taken out and lost. Ten
        // layouts load as 4, 4 and 2, and no timer follows the last round.
        for (var i = 0; i < each && _waiting.TryDequeue(out var path); i++) MemPoolManager.g_Ins.SetAlwasPrefabMediator(path);
        if (_waiting.Count > 0) BTimerMgr.Ins.AddTimer(_ => LoadNext(), 0);
    }

    public T? GetComponentView<T>() where T : Release_BaseComponentView, new()
    {
        if (!dicComponentViewType_Name.TryGetValue(typeof(T), out var path) || GetInstance(path) is not { } root) return null;
        var panel = BUILibUtil.Ins.CreatePanel(root);
        panel.SetActive(true);
        var view = new T();
        view.Init(panel);
        return view;
    }

    static Node? GetInstance(string path)
    {
        // Prefers a returned copy. Failing that, it loads the layout now, without waiting for its
        // turn in the queue, and takes an instance of it.
        if (MemPoolManager.g_Ins.GetInstanceCom(path) is { } pooled) return pooled;
        MemPoolManager.g_Ins.SetAlwasPrefabMediator(path);
        return MemPoolManager.g_Ins.GetInstanceAlways(path);
    }

    public void RemoveComponentView(Release_BaseComponentView view)
    {
        // Looks up the runtime class, so a view goes back under the path it was made from.
        if (!dicComponentViewType_Name.TryGetValue(view.GetType(), out var path))
            Log.Error($"RemovePrefabInstance BBaseView Type({view.GetType().FullName}) not found !!!");
        else if (view.go) MemPoolManager.g_Ins.RemoveInstance(path, view.go!);
    }

    public void Destroy()
    {
        dicComponentViewType_Name.Clear();
        // With the queue empty, a LoadNext still pending on the timer loads nothing and sets no
        // further timer.
        _waiting.Clear();
    }
}
