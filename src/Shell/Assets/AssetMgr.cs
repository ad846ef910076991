using System.Collections;
using Engine;
using Engine.Assets;
using Game.Tool;

namespace Game.Mgr;

/// <summary>One request for an asset.</summary>
public sealed class RequestAssetInfo
{
    public string v_ResPath = "";
    public Type v_ResType = typeof(object);
    public bool v_IsNeedCache;
    public bool v_UseAsync = true;
    public bool v_IsInstantiate = true;
    public object? v_ResGameObj;
    public Action<object?>? v_OnResLoaded;
    public bool v_IsLoadFinsh;
}

/// <summary>A loaded asset that waits for its turn to be handed over.</summary>
public readonly record struct RequestInstantiate(object? v_ResGameObj, Action<object?> v_OnResLoaded, bool v_IsNeedInst, bool v_IsShared);

/// <summary>
/// The one place where assets are loaded: from a bundle in the writable root when there is one, else from what came with the
/// program. Callbacks get nothing when loading failed, but they are always called. Main thread only.
/// </summary>
public sealed partial class AssetMgr
{
    public const byte m_MaxInstNum = 4, m_MaxAsyncLoadNum = 4;
    public const string v_ResLocalPath = "assets/resources", v_ABFile = ".assetbundle";

    static AssetMgr? m_Ins;
    public static AssetMgr g_Ins => m_Ins ??= new AssetMgr();

    readonly Queue<RequestAssetInfo> m_NeedAsyncLoadQueue = new(32), m_NeedSyncLoadQueue = new(8);
    readonly Queue<RequestInstantiate> m_NeedInstantiateQueue = new(32);
    readonly List<RequestAssetInfo> m_AsyncLoadingResInfo = new(4);
    readonly Dictionary<string, RequestAssetInfo> m_PrefabeFinshPool = new(32);
    /// <summary>What has no file. A window of items asks for an effect some hundred times, and looking for its file took longer than making it.</summary>
    readonly HashSet<string> m_Fileless = [];

    AssetMgr()
    {
        Layouts.Register();
        EnterFrameHelper.RegisterUpdate(CheckInstantiateQueue);
        EnterFrameHelper.RegisterUpdate(CheckAsyncLoadQueue);
    }

    public void LoadTxt(string pAssetPath, Action<object?>? pCallback, bool pAsync, bool pIsNeedCache) =>
        AddNewRequest(typeof(TextAsset), pAssetPath, pCallback, pAsync, false, pIsNeedCache);

    public void LoadSound(string pAssetPath, Action<object?>? pCallback, bool pAsync, bool pIsNeedCache) =>
        AddNewRequest(typeof(AudioClip), pAssetPath, pCallback, pAsync, false, pIsNeedCache);

    public void LoadPrefabObj(string pAssetPath, Action<object?>? pCallback, bool pAsync, bool pIsInstantiate, bool pIsNeedCache) =>
        AddNewRequest(typeof(Node), pAssetPath, pCallback, pAsync, pIsInstantiate, pIsNeedCache);

    public void LoadScene(string pAssetPath, Action<object?>? pCallback, bool pAsync, bool pIsInstantiate, bool pIsNeedCache) =>
        LoadPrefabObj(pAssetPath, pCallback, pAsync, pIsInstantiate, pIsNeedCache);

    public void LoadTexture2D(string pAssetPath, Action<object?>? pCallback, bool pAsync, bool pIsNeedCache) =>
        AddNewRequest(typeof(LazyImage), pAssetPath, pCallback, pAsync, false, pIsNeedCache);

    public void LoadVideo(string pAssetPath, Action<object?>? pCallback, bool pAsync, bool pIsNeedCache) =>
        AddNewRequest(typeof(VideoClip), pAssetPath, pCallback, pAsync, false, pIsNeedCache);

    public void LoadFont(string pAssetPath, Action<object?>? pCallback) => AddNewRequest(typeof(FontAsset), pAssetPath, pCallback, false, false, false);

    public void LoadAtlas(string pAssetPath, Action<object?>? pCallback, bool pAsync) => AddNewRequest(typeof(Atlas), pAssetPath, pCallback, pAsync, false, false);

    /// <summary>The names of all resources in a folder, of the package and of updates.</summary>
    public IEnumerable<string> Names(string folder)
    {
        string[] places = [PathHelper.PathCombineStream(folder), PathHelper.PathCombineRes(v_ResLocalPath + "/" + folder)];
        return places.Where(Directory.Exists).SelectMany(Directory.EnumerateFiles).Select(static f => Path.GetFileNameWithoutExtension(f))
            .Distinct(StringComparer.OrdinalIgnoreCase).Order(StringComparer.Ordinal);
    }

    // ---- requests ---------------------------------------------------------------------------------------------

    void AddNewRequest(Type type, string? path, Action<object?>? callback, bool async, bool instantiate, bool cache)
    {
        if (callback == null)
        {
            Log.Error("加载成功反馈函数不可为空");
            return;
        }
        if (string.IsNullOrEmpty(path))
        {
            Log.Info("要加载的资源路径不可为空");
            return;
        }
        var request = new RequestAssetInfo
        {
            v_ResPath = path, v_ResType = type, v_OnResLoaded = callback, v_UseAsync = async, v_IsInstantiate = instantiate, v_IsNeedCache = cache,
        };
        if (async) m_NeedAsyncLoadQueue.Enqueue(request);
        else
        {
            m_NeedSyncLoadQueue.Enqueue(request);
            CheckSyncLoadQueue();
        }
    }

    // A layout that is being read may itself ask for pictures; those are served in between.
    void CheckSyncLoadQueue()
    {
        while (m_NeedSyncLoadQueue.TryDequeue(out var request)) StartLoading(request);
    }

    void CheckAsyncLoadQueue()
    {
        while (m_AsyncLoadingResInfo.Count < m_MaxAsyncLoadNum && m_NeedAsyncLoadQueue.TryDequeue(out var request)) StartLoading(request);
    }

    /// <summary>False when the cache answered.</summary>
    bool StartLoading(RequestAssetInfo request)
    {
        if (IsResLoaded(request.v_ResPath, request.v_ResType, out var cached))
        {
            var delivery = new RequestInstantiate(cached, request.v_OnResLoaded!, request.v_IsInstantiate, true);
            if (request.v_UseAsync) m_NeedInstantiateQueue.Enqueue(delivery);
            else Deliver(delivery);
            return false;
        }
        var file = m_Fileless.Contains(request.v_ResPath) ? "" : BundleFile(request);
        var bundled = File.Exists(file);
        if (request.v_UseAsync)
        {
            m_AsyncLoadingResInfo.Add(request);
            CoroutineHelper.StartCoroutine(bundled ? LoadBundleImp(request, file) : LoadResImp(request));
            return true;
        }
        if (bundled) LoadInFilePath(request, file);
        else LoadInResources(request);
        ResLoadFinsh(request);
        return true;
    }

    public bool IsResLoaded(string path, Type type, out object? asset)
    {
        asset = m_PrefabeFinshPool.TryGetValue(path, out var request) && request.v_ResType == type ? request.v_ResGameObj : null;
        return asset != null;
    }

    // ---- what came with the program ---------------------------------------------------------------------------

    void LoadInResources(RequestAssetInfo request)
    {
        request.v_ResGameObj = FindPackaged(request) is var (kind, file) ? Read(kind, file, request) : MakeActor(request);
        if (request.v_ResGameObj == null) Log.Error("没有找到资源：" + request.v_ResPath);
    }

    IEnumerator LoadResImp(RequestAssetInfo request)
    {
        var found = FindPackaged(request);
        var read = found is var (kind, file) ? Start(kind, file, request) : null;
        yield return null;
        while (read is { IsCompleted: false }) yield return read;
        request.v_ResGameObj = read != null ? read.Result : MakeActor(request);
        if (request.v_ResGameObj == null) Log.Info("请求加载资源为null，路径为：" + request.v_ResPath);
        ResLoadFinsh(request);
    }

    Node? MakeActor(RequestAssetInfo request)
    {
        if (request.v_ResType != typeof(Node) || Actors.Make(request.v_ResPath) is not { } actor) return null;
        m_Fileless.Add(request.v_ResPath);
        return actor;
    }

    (AssetKind, Blob)? FindPackaged(RequestAssetInfo request)
    {
        if (m_Fileless.Contains(request.v_ResPath)) return null;
        foreach (var kind in AssetKinds.Of(request.v_ResType))
            if (PathHelper.PathCombineStream(request.v_ResPath + kind.Extension) is var file && File.Exists(file)) return (kind, Blob.Whole(file));
        return null;
    }

    static Task<object?> Start(AssetKind kind, Blob file, RequestAssetInfo request) =>
        kind.OnMainThread ? Task.FromResult(Read(kind, file, request)) : Background.Run(() => Read(kind, file, request));

    static object? Read(AssetKind kind, Blob file, RequestAssetInfo request)
    {
        try { return kind.Read(request.v_ResPath[(request.v_ResPath.LastIndexOf('/') + 1)..], file); }
        catch (Exception e)
        {
            Log.Error($"{request.v_ResPath}{kind.Extension} is damaged: {e.Message}");
            return null;
        }
    }

    // ---- handing over -----------------------------------------------------------------------------------------

    void ResLoadFinsh(RequestAssetInfo request)
    {
        request.v_IsLoadFinsh = true;
        if (request.v_UseAsync)
        {
            if (!m_AsyncLoadingResInfo.Remove(request)) return; // cleaned away meanwhile
            if (request.v_ResGameObj == null) Log.Error("资源加载 null path=  " + request.v_ResPath);
            m_NeedInstantiateQueue.Enqueue(new(request.v_ResGameObj, request.v_OnResLoaded!, request.v_IsInstantiate, request.v_IsNeedCache));
            request.v_OnResLoaded = null;
        }
        else
        {
            Deliver(new(request.v_ResGameObj, request.v_OnResLoaded!, request.v_IsInstantiate, request.v_IsNeedCache));
            CheckSyncLoadQueue();
        }
        if (request.v_IsNeedCache) m_PrefabeFinshPool[request.v_ResPath] = request;
    }

    void CheckInstantiateQueue()
    {
        var left = Math.Min(m_NeedInstantiateQueue.Count, m_MaxInstNum); // what they ask for in turn waits for the next frame
        while (left-- > 0 && m_NeedInstantiateQueue.TryDequeue(out var delivery)) Deliver(delivery);
    }

    // A template that nobody else will ask for is handed over itself: it is as good as its first copy.
    static void Deliver(RequestInstantiate delivery)
    {
        var asset = delivery.v_ResGameObj;
        if (delivery.v_IsNeedInst && asset is Node template)
        {
            if (delivery.v_IsShared) asset = template.Clone();
            else template.SetParent(null, keepWorld: false);
        }
        delivery.v_OnResLoaded(asset);
    }

    // ---- cleaning ---------------------------------------------------------------------------------------------

    public void CleanAssetPool()
    {
        ClearQueue();
        CleanLoadPool();
        CleanAbInfo();
    }

    public void ClearQueue()
    {
        m_NeedAsyncLoadQueue.Clear();
        m_NeedSyncLoadQueue.Clear();
        foreach (var delivery in m_NeedInstantiateQueue) if (!delivery.v_IsShared) (delivery.v_ResGameObj as Node)?.Destroy();
        m_NeedInstantiateQueue.Clear();
        m_AsyncLoadingResInfo.Clear();
    }

    public void CleanLoadPool()
    {
        foreach (var request in m_PrefabeFinshPool.Values)
            if (request.v_ResGameObj is Node template) template.Destroy();
            else (request.v_ResGameObj as LazyImage)?.Release(); // comes back if it is still on show
        m_PrefabeFinshPool.Clear();
        m_Fileless.Clear();
    }

    public void GC() { }
}
