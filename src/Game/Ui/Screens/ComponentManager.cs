/// <summary>Knows the layout of each list-item class; makes its views on fresh or returned copies of that layout.</summary>
public sealed class ComponentManager : Singleton<ComponentManager>, IListItems
{
    readonly Dictionary<Type, string> dicComponentViewType_Name = [];

    /// <summary>The layout itself loads when the first view is made.</summary>
    public void PreLoadComponentView(Type view, string name) => dicComponentViewType_Name[view] = PathHelper.GetResPath(EM_ResPathType.UiCom, name);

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
        if (MemPoolManager.g_Ins.GetInstanceCom(path) is { } pooled) return pooled;
        MemPoolManager.g_Ins.SetAlwasPrefabMediator(path);
        return MemPoolManager.g_Ins.GetInstanceAlways(path);
    }

    public void RemoveComponentView(Release_BaseComponentView view)
    {
        if (!dicComponentViewType_Name.TryGetValue(view.GetType(), out var path)) Log.Error($"RemovePrefabInstance BBaseView Type({view.GetType().FullName}) not found !!!");
        else if (view.go) MemPoolManager.g_Ins.RemoveInstance(path, view.go!);
    }

    public void Destroy() => dicComponentViewType_Name.Clear();
}
