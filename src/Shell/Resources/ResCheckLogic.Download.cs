using System.Security.Cryptography;
using Engine;
using Game.Enum;
using Game.Mgr;
using Game.Timer;
using Game.Tool;

namespace Game.ResCheck;

public sealed partial class ResCheckLogic
{
    /// <summary>So often in a row a file may fail before the player is asked.</summary>
    const int MostTries = 3;

    readonly List<DownResInfo> m_HotResList = [];
    OrderedDictionary<string, DownResInfo> m_LocalResDic = [], m_ServerResDic = [];
    OrderedDictionary<string, string> m_LocalAbInfoDic = [];
    int m_HotResIndex, _tries;

    static string Temp(string name) => Local(GameGlobal.c_TempFileName + "/" + name);

    // ---- what changed -----------------------------------------------------------------------------------------

    void OnDownFileZipFinished(string from, string to, bool ok)
    {
        Disk.DeleteFolder(Local(GameGlobal.c_TempFileName));
        var complete = ok && Extract(to, Local(GameGlobal.c_TempFileName))
            && File.Exists(Temp(GameGlobal.c_AbInfoFileName)) && File.Exists(Temp(GameGlobal.c_VerFileName));
        if (complete) GetDownResAndDependencies();
        else AskAgain(CheckResVer);
    }

    void GetDownResAndDependencies()
    {
        m_LocalResDic = GetDownResInfo(Local(GameGlobal.c_AbInfoFileName));
        foreach (var name in Lost()) m_LocalResDic.Remove(name);
        m_ServerResDic = GetDownResInfo(Temp(GameGlobal.c_AbInfoFileName));
        m_LocalAbInfoDic = GetLocalAbInfo();
        m_HotResIndex = 0;
        m_HotResList.Clear();
        m_HotResList.AddRange(m_ServerResDic.Values.Where(s => !m_LocalResDic.TryGetValue(s.v_FileName, out var local) || local.v_FileMd5 != s.v_FileMd5));
        if (m_HotResList.Count == 0)
        {
            // The last run was interrupted between its last file and the new version's number.
            RewriteVer();
            return;
        }
        var changed = m_HotResList.Sum(i => i.v_FileSize);
        FindHotResListDependencies();
        var total = m_HotResList.Sum(i => i.v_FileSize);
        Log.Info($"======> 需要下载资源数量 {m_HotResList.Count} 大小：{NumberUtil.NumToRam(total)}"
            + $"热更新资源大小 {NumberUtil.NumToRam(changed)}因为策略需要增加的资源大小{NumberUtil.NumToRam(total - changed)}");
        Check.SetAllNeedDownSize(total);
    }

    static OrderedDictionary<string, DownResInfo> GetDownResInfo(string file) => File.Exists(file) ? DownResInfo.ReadList(File.ReadAllText(file)) : [];

    static OrderedDictionary<string, string> GetLocalAbInfo()
    {
        var names = new OrderedDictionary<string, string>();
        if (File.Exists(Local(GameGlobal.c_LocalSaveAbInfoName)))
            foreach (var name in File.ReadAllText(Local(GameGlobal.c_LocalSaveAbInfoName)).Split('\n')) names[name] = name;
        return names;
    }

    /// <summary>What updates have brought and the disk has lost since, as when the power fails: such files are gone or cut short.</summary>
    static IEnumerable<string> Lost()
    {
        var listed = GetDownResInfo(Local(GameGlobal.c_AbInfoFileName));
        return GetLocalAbInfo().Keys.Where(name => listed.TryGetValue(name, out var info) && !(name == GameGlobal.c_HotDllZipName
            ? File.Exists(Local(name)) || File.Exists(Local(GameGlobal.c_HotDllName))
            : new FileInfo(Local(name)) is { Exists: true } file && file.Length == info.v_FileSize));
    }

    /// <summary>
    /// A file of an update that can't be read goes if it isn't what was fetched: until the next start brings it again, the game uses
    /// what it came with.
    /// </summary>
    public static void ForgetIfDamaged(string file)
    {
        if (!File.Exists(file)) return;
        var name = PathHelper.GetPathCombineResNotPersistent(file);
        if (!GetDownResInfo(Local(GameGlobal.c_AbInfoFileName)).TryGetValue(name, out var info)) return;
        if (HasDigest(file, info.v_FileMd5)) return;
        Disk.Delete(Local(GameGlobal.c_VerFileName)); // without it the next start looks for what is missing
        Disk.Delete(file);
    }

    static BundleManifest? GetAllResDependencies(string file)
    {
        try { return BundleManifest.Open(file); }
        catch (Exception e) when (e is IOException or InvalidDataException)
        {
            Log.Error("======> file.zip没有包含 AllRes文件");
            return null;
        }
    }

    static Dictionary<string, List<string>> GetBeDependentConfig(string file)
    {
        var all = new Dictionary<string, List<string>>();
        if (!File.Exists(file)) return all;
        foreach (var line in File.ReadAllText(file).Split('\n'))
            if (line.Split('|') is [var name, var bundle, ..])
            {
                if (!all.TryGetValue(name, out var list)) all[name] = list = [];
                list.Add(bundle);
            }
        return all;
    }

    /// <summary>Adds the bundles that changed files need beside them in the writable root and that no update has brought there yet.</summary>
    void FindHotResListDependencies()
    {
        if (GetAllResDependencies(Temp(GameGlobal.c_AbRootName)) is not { } manifest) return;
        var dependents = GetBeDependentConfig(Temp(GameGlobal.c_BeDependentConfig));
        var listed = m_HotResList.Select(i => i.v_FileName).ToHashSet();
        var added = new List<DownResInfo>();
        foreach (var changed in m_HotResList)
            if (changed.v_FileName.Contains(AssetMgr.v_ResLocalPath))
            {
                if (!m_LocalAbInfoDic.ContainsKey(changed.v_FileName)) manifest.AllDependencies(changed.v_FileName).ForEach(Add);
            }
            else
                foreach (var bundle in dependents.GetValueOrDefault(changed.v_FileName, []))
                {
                    Add(bundle);
                    manifest.AllDependencies(bundle).ForEach(Add);
                }
        m_HotResList.AddRange(added);

        void Add(string name)
        {
            if (m_LocalAbInfoDic.ContainsKey(name) || !m_ServerResDic.TryGetValue(name, out var info) || !listed.Add(name)) return;
            Log.Info("======> 因为策略需要增加下载的资源 (热更新文件的依赖资源) DowRes = " + name);
            added.Add(info);
        }
    }

    // ---- download ---------------------------------------------------------------------------------------------

    public void OnStartDownHotUpdateRes() => Try(() =>
    {
        Check.SetCheckState(EM_ResCheckState.DownRes);
        var staging = Local(GameGlobal.c_TempHotResFileName);
        Disk.DeleteFolder(staging);
        Disk.CreateFolder(staging);
        _tries = 0;
        DownHotUpdateRes();
    });

    void DownHotUpdateRes()
    {
        var name = m_HotResList[m_HotResIndex].v_FileName;
        CoroutineHelper.StartCoroutine(IEnumeratorHelper.HttpRequestItem(
            PathHelper.PathWebRes(Check.GetResUrl(), name), Local(GameGlobal.c_TempHotResFileName + "/" + name),
            (from, to, ok) => Try(() => OnDownHotUpdateResFinished(from, to, ok))));
    }

    void OnDownHotUpdateResFinished(string from, string to, bool ok)
    {
        var info = m_HotResList[m_HotResIndex];
        if (!ok || !HasDigest(to, info.v_FileMd5))
        {
            Disk.Delete(to);
            Log.Info("======>文件下载失败重新下载 " + info.v_FileContext);
            Check.SetDownProg((float)m_HotResIndex / m_HotResList.Count);
            if (++_tries < MostTries) TimerHeap.AddTimer(1000, 0, DownHotUpdateRes, true);
            else AskAgain(OnStartDownHotUpdateRes, info.v_FileSize);
            return;
        }
        MoveHotUpdateRes(to, Local(info.v_FileName));
        m_LocalResDic[info.v_FileName] = info;
        m_LocalAbInfoDic.TryAdd(info.v_FileName, info.v_FileName);
        _tries = 0;
        m_HotResIndex++;
        Check.SetDownProg((float)m_HotResIndex / m_HotResList.Count);
        if (m_HotResIndex < m_HotResList.Count) DownHotUpdateRes();
        else RewriteVer();
    }

    static bool HasDigest(string file, string md5)
    {
        using var stream = File.OpenRead(file);
        return Convert.ToHexString(MD5.HashData(stream)).Equals(md5.Trim(), StringComparison.OrdinalIgnoreCase);
    }

    static bool MoveHotUpdateRes(string from, string to)
    {
        if (!File.Exists(from))
        {
            Log.Error("======>文件不存在" + from);
            return false;
        }
        Disk.Move(from, to);
        return true;
    }

    // ---- installing -------------------------------------------------------------------------------------------

    /// <summary>
    /// Makes the downloaded version the local one. The version's number comes last, so that the next start repeats what a crash
    /// left undone.
    /// </summary>
    void RewriteVer()
    {
        Log.Info("======> 重写ver.txt");
        SaveHotResAbInfo(false);
        if (m_ServerResDic.ContainsKey(GameGlobal.c_DbConfigZipName)) Extract(Local(GameGlobal.c_DbConfigZipName), PathHelper.v_WritableDataPath);
        foreach (var name in (string[])[GameGlobal.c_AbRootName, GameGlobal.c_AbInfoFileName, GameGlobal.c_VerFileName])
            if (name != GameGlobal.c_AbRootName || File.Exists(Temp(name))) MoveHotUpdateRes(Temp(name), Local(name));
        Disk.DeleteFolder(Local(GameGlobal.c_TempFileName));
        AssetMgr.g_Ins.CleanAssetPool(); // what was opened so far may be the old version
        Layouts.Forget();
        ShowVer();
        OnResUpdateFinsh();
    }

    /// <summary>Keeps what has been downloaded so far, so that the next start only fetches the rest.</summary>
    public void SaveHotResAbInfo(bool pRewriteFile)
    {
        Disk.DeleteFolder(Local(GameGlobal.c_TempHotResFileName));
        if (m_HotResIndex == 0) return;
        Disk.Write(Local(GameGlobal.c_LocalSaveAbInfoName), string.Join('\n', m_LocalAbInfoDic.Keys));
        if (pRewriteFile) Disk.Write(Local(GameGlobal.c_AbInfoFileName), DownResInfo.WriteList(m_LocalResDic));
    }
}
