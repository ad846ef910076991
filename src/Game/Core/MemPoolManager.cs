/// <summary>Finished objects of one layout that wait to be used again.</summary>
public sealed class MemPoolVo
{
    public readonly List<Node> list = [];
    public int max;
}

/// <summary>Keeps layouts that are copied again and again, and pools of their copies.</summary>
public sealed class MemPoolManager : Singleton<MemPoolManager>
{
    const string GoInstance = "instance";

    public readonly string DEFAULT_CREATURE = PathHelper.GetResPath(EM_ResPathType.ResDefault, "creature");
    public readonly string DEFAULT_ITEM = PathHelper.GetResPath(EM_ResPathType.ResDefault, "item");
    public readonly string DEFAULT_MASK = PathHelper.GetResPath(EM_ResPathType.ResDefault, "mask");

    readonly Dictionary<string, Node> dicAlwaysPrefab = [], dicPrefab = [];
    readonly Dictionary<string, MemPoolVo> dicInstance = [];
    Node? transformRoot, transformGo;

    // ---- layouts that are always kept -------------------------------------------------------------------------

    public void InitDefault()
    {
        LoadPrefab(DEFAULT_CREATURE);
        LoadPrefab(DEFAULT_ITEM);
        LoadPrefab(DEFAULT_MASK);
        AtlasMgr.g_Ins.LoadDefaultFont();
    }

    public void LoadPrefab(string path)
    {
        if (dicAlwaysPrefab.ContainsKey(path)) return;
        AssetMgr.g_Ins.LoadPrefabObj(path, asset => { if (asset is Node layout) dicAlwaysPrefab[path] = layout; }, false, false, false);
    }

    public void SetAlwasPrefabMediator(string path) => LoadPrefab(path);
    public void SetAlwasPrefabResource(string path) => LoadPrefab(path);

    /// <summary>A new copy of an always-kept layout.</summary>
    public Node? GetInstanceAlways(string path) => dicAlwaysPrefab.GetValueOrDefault(path)?.Clone();

    public Node? GetDefaultCreature() => GetInstanceAlways(DEFAULT_CREATURE);
    public Node? GetDefaultModel() => GetInstanceAlways(DEFAULT_ITEM);
    public Node? GetDefaultMask() => GetInstanceAlways(DEFAULT_MASK);

    // ---- pools ------------------------------------------------------------------------------------------------

    public Node? GetInstance(string path)
    {
        if (GetInstanceCom(path) is { } pooled) return pooled;
        if (!dicPrefab.TryGetValue(path, out var layout))
        {
            AssetMgr.g_Ins.LoadPrefabObj(path, asset => layout = asset as Node, false, false, false);
            if (layout == null)
            {
                Log.Info(" goPrefab null : " + path);
                return null;
            }
            dicPrefab[path] = layout;
        }
        return layout.Clone();
    }

    public Node? GetInstanceCom(string path)
    {
        var pool = GetCurMapMemPoolVo(path).list;
        if (pool.Count == 0) return null;
        var last = pool[^1];
        pool.RemoveAt(pool.Count - 1);
        return last;
    }

    /// <summary>Takes an object back. A full pool destroys it instead.</summary>
    public void RemoveInstance(string path, Node instance)
    {
        var pool = GetCurMapMemPoolVo(path);
        if (pool.list.Count >= pool.max) instance.Destroy();
        else
        {
            pool.list.Add(instance);
            instance.SetParent(transformGo, keepWorld: false);
        }
    }

    public MemPoolVo GetCurMapMemPoolVo(string path) =>
        dicInstance.TryGetValue(path, out var pool) ? pool : dicInstance[path] = new MemPoolVo();

    public void SetCurMapMemPoolVo(string path, int max) => GetCurMapMemPoolVo(path).max = max;

    // ---- life -------------------------------------------------------------------------------------------------

    public void Init()
    {
        transformRoot = new Node("BMemPoolManager");
        transformRoot.SetActive(false);
        transformRoot.Stage.Keep(transformRoot);
    }

    public void PreMap(object? battlefield) => transformGo = new Node(GoInstance, transformRoot);

    public void ClearCurMap()
    {
        ForgetPools();
        transformGo?.Destroy();
        transformGo = null;
        SetCurMapMemPoolVo("ui/com/c_hud", 20);
    }

    public void Destroy()
    {
        foreach (var layout in dicAlwaysPrefab.Values) layout.Destroy();
        dicAlwaysPrefab.Clear();
        ForgetPools();
        transformRoot?.Destroy();
        transformRoot = transformGo = null;
    }

    void ForgetPools()
    {
        foreach (var pool in dicInstance.Values) pool.list.ForEach(static i => i.Destroy());
        dicInstance.Clear();
        foreach (var layout in dicPrefab.Values) layout.Destroy();
        dicPrefab.Clear();
    }

    public void InitFontAndAtlas() => AtlasMgr.g_Ins.InitAll();
}
