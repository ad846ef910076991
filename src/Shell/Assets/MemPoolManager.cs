using Engine;
using Game.Enum;
using Game.Tool;

namespace Game.Mgr;

/// <summary>Finished objects of one resource, and how many of them are kept.</summary>
public sealed class MemPoolVo
{
    public readonly List<Node> list = [];
    public int max;
}

/// <summary>Keeps layouts that are copied again and again, and objects that were given back.</summary>
public sealed class MemPoolManager : Singleton<MemPoolManager>
{
    public static readonly string DEFAULT_CREATURE = PathHelper.GetResPath(EM_ResPathType.ResDefault, "creature"),
        DEFAULT_ITEM = PathHelper.GetResPath(EM_ResPathType.ResDefault, "item"), DEFAULT_MASK = PathHelper.GetResPath(EM_ResPathType.ResDefault, "mask");

    readonly Dictionary<string, Node> dicAlwaysPrefab = [], dicPrefab = [];
    readonly Dictionary<string, MemPoolVo> dicInstance = [];
    Node? transformRoot, transformGo;

    public void InitDefault()
    {
        LoadPrefab(DEFAULT_CREATURE);
        LoadPrefab(DEFAULT_ITEM);
        LoadPrefab(DEFAULT_MASK);
    }

    public void LoadPrefab(string path)
    {
        if (dicAlwaysPrefab.ContainsKey(path)) return;
        AssetMgr.g_Ins.LoadPrefabObj(path, asset =>
        {
            if (asset is Node layout) dicAlwaysPrefab.TryAdd(path, layout);
        }, false, false, false);
    }

    public void SetAlwasPrefabMediator(string path) => LoadPrefab(path);

    public Node? GetInstanceAlways(string path) => dicAlwaysPrefab.GetValueOrDefault(path)?.Clone();

    /// <summary>The object given back last, or none.</summary>
    public Node? GetInstanceCom(string path)
    {
        var pool = GetCurMapMemPoolVo(path).list;
        if (pool.Count == 0) return null;
        var last = pool[^1];
        pool.RemoveAt(pool.Count - 1);
        return last;
    }

    public Node? GetInstance(string path)
    {
        if (GetInstanceCom(path) is { } pooled) return pooled;
        if (!dicPrefab.TryGetValue(path, out var layout))
            AssetMgr.g_Ins.LoadPrefabObj(path, asset => layout = asset as Node, false, false, false);
        if (layout == null)
        {
            Log.Error(" goPrefab null : " + path);
            return null;
        }
        dicPrefab[path] = layout;
        return layout.Clone();
    }

    public void RemoveInstance(string path, Node instance)
    {
        var pool = GetCurMapMemPoolVo(path);
        if (pool.list.Count >= pool.max)
        {
            instance.Destroy();
            return;
        }
        pool.list.Add(instance);
        instance.SetParent(transformGo ?? transformRoot, keepWorld: false);
    }

    public MemPoolVo GetCurMapMemPoolVo(string path)
    {
        if (!dicInstance.TryGetValue(path, out var pool)) dicInstance[path] = pool = new();
        return pool;
    }

    public void SetCurMapMemPoolVo(string path, int max) => GetCurMapMemPoolVo(path).max = max;

    // ---- life -------------------------------------------------------------------------------------------------

    public void Init()
    {
        transformRoot = new Node("BMemPoolManager");
        transformRoot.SetActive(false);
        Stage.Current.Keep(transformRoot);
    }

    public void PreMap() => transformGo = new Node("instance", transformRoot);

    public void ClearCurMap()
    {
        dicPrefab.Clear();
        dicInstance.Clear();
        transformGo?.Destroy();
        transformGo = null;
    }

    public void Destroy()
    {
        dicAlwaysPrefab.Clear();
        ClearCurMap();
        transformRoot?.Destroy();
        transformRoot = null;
    }
}
