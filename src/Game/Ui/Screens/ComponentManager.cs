/// <summary>Knows the layout of each list-item class; makes its views on fresh or returned copies of that layout.</summary>
public sealed class ComponentManager : Singleton<ComponentManager>, IListItems
{
    readonly Dictionary<Type, string> dicComponentViewType_Name = [];

    /// <summary>Loads all layouts of list items before the first list is shown.</summary>
    public void Init()
    {
        foreach (var (name, layout) in Registrations.Items)
            if (TypeNames.Find(name) is { } view) PreLoadComponentView(view, layout);
    }

    public void PreLoadComponentView(Type view, string name)
    {
        var path = dicComponentViewType_Name[view] = PathHelper.GetResPath(EM_ResPathType.UiCom, name);
        MemPoolManager.g_Ins.SetAlwasPrefabMediator(path);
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

    static Node? GetInstance(string path) => MemPoolManager.g_Ins.GetInstanceCom(path) ?? MemPoolManager.g_Ins.GetInstanceAlways(path);

    public void RemoveComponentView(Release_BaseComponentView view)
    {
        if (!dicComponentViewType_Name.TryGetValue(view.GetType(), out var path))
            Log.Error($"RemovePrefabInstance BBaseView Type({view.GetType().FullName}) not found !!!");
        else if (view.go) MemPoolManager.g_Ins.RemoveInstance(path, view.go!);
    }

    public void Destroy() => dicComponentViewType_Name.Clear();
}
