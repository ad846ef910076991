using System.Collections;
using Engine;
using Engine.Assets;
using Game.ResCheck;
using Game.Tool;

namespace Game.Mgr;

public sealed partial class AssetMgr
{
    // Every bundle opened so far by its full path; an unreadable one holds nothing and is not tried again until the next clean.
    readonly Dictionary<string, Bundle> m_LoadABPool = new(128);
    BundleManifest? m_DependentABInfo;

    static string BundleFile(RequestAssetInfo request)
    {
        var extension = AppSetting.v_HotUpdateMode ? v_ABFile
            : request.v_ResType == typeof(TextAsset) ? ".txt"
            : request.v_ResType == typeof(AudioClip) ? ".ogg"
            : request.v_ResType == typeof(LazyImage) ? ".png"
            : ".prefab";
        return PathHelper.PathCombineRes(v_ResLocalPath + "/" + request.v_ResPath.ToLowerInvariant() + extension);
    }

    void LoadInFilePath(RequestAssetInfo request, string file)
    {
        if (FindBundled(request, file) is var (kind, entry)) Check(request.v_ResGameObj = Read(kind, entry, request), file);
        if (request.v_ResGameObj == null) Log.Info("请求加载资源为null，路径为：" + request.v_ResPath);
    }

    // Opening a bundle only reads its table of contents, so two requests for the same one never meet.
    IEnumerator LoadBundleImp(RequestAssetInfo request, string file)
    {
        var read = FindBundled(request, file) is var (kind, entry) ? Start(kind, entry, request) : null;
        yield return null;
        while (read is { IsCompleted: false }) yield return read;
        request.v_ResGameObj = read?.Result;
        if (read != null) Check(read.Result, file);
        if (read == null) Log.Error($"下载失败url:{PathHelper.AddFilePro(file)},err=no such asset");
        ResLoadFinsh(request);
    }

    /// <summary>Whether it could be read. A picture only shows that once it is decoded.</summary>
    static void Check(object? asset, string file)
    {
        if (asset == null) ResCheckLogic.ForgetIfDamaged(file);
        else if (asset is LazyImage image)
            _ = image.Load().ContinueWith(_ =>
            {
                if (image.Broken) ResCheckLogic.ForgetIfDamaged(file);
            }, TaskScheduler.Default);
    }

    (AssetKind, Blob)? FindBundled(RequestAssetInfo request, string file)
    {
        if (!m_LoadABPool.TryGetValue(file, out var bundle))
        {
            bundle = Bundle.Open(file);
            if (bundle.Names.Count == 0)
            {
                ResCheckLogic.ForgetIfDamaged(file);
                return null;
            }
            LoadSyncDependentAb(file);
            m_LoadABPool[file] = bundle;
        }
        var name = Path.GetFileName(file);
        name = name[..name.IndexOf('.')];
        foreach (var kind in AssetKinds.Of(request.v_ResType))
            if (bundle.TryFind(name + kind.Extension, out var entry)) return (kind, entry);
        ResCheckLogic.ForgetIfDamaged(file); // the damage may lie in the name
        return null;
    }

    // ---- dependencies -----------------------------------------------------------------------------------------

    public BundleManifest? GetAllDependent()
    {
        if (m_DependentABInfo == null)
            try { m_DependentABInfo = BundleManifest.Open(PathHelper.PathCombineRes(GameGlobal.c_AbRootName)); }
            catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException) { Log.Error("加载依赖信息出错"); }
        return m_DependentABInfo;
    }

    public void LoadSyncDependentAb(string path)
    {
        foreach (var name in GetAllDependent()?.AllDependencies(PathHelper.GetPathCombineResNotPersistent(path)) ?? [])
        {
            var file = PathHelper.PathCombineRes(name);
            if (!m_LoadABPool.ContainsKey(file) && File.Exists(file)) m_LoadABPool[file] = Bundle.Open(file);
        }
    }

    /// <summary>A resumable task: the same for a scene's bundle, one dependency a frame.</summary>
    public IEnumerator LoadAsyncDependentAb(string pPath, Action? pCallBack)
    {
        foreach (var name in GetAllDependent()?.AllDependencies(PathHelper.GetPathCombineResNotPersistent(pPath)) ?? [])
        {
            var file = PathHelper.PathCombineRes(name);
            if (m_LoadABPool.ContainsKey(file)) continue;
            m_LoadABPool[file] = Bundle.Open(file);
            yield return null;
        }
        pCallBack?.Invoke();
    }

    public void CleanAbInfo()
    {
        m_LoadABPool.Clear();
        m_DependentABInfo = null;
    }

    // ---- left over from an earlier packing --------------------------------------------------------------------

    public void AddUsePackageInfo(string name) { }
    public void LoadPacketAb(string name) { }
    public void ReleaseUnUsePacket(string name) { }
    public bool HasUIPack(string name) => false;
}
