using Engine;
using Game.Enum;
using Game.Timer;
using Game.Tool;

namespace Game.ResCheck;

/// <summary>
/// The steps of the resource check. This half walks from the notice pages to the comparison of versions and ends the check; the
/// other finds and downloads what changed.
/// </summary>
public sealed partial class ResCheckLogic
{
    const uint m_AdviceTime = 500, m_CopyRightTime = 500;

    static readonly string[] m_ApkCopyFiles = [GameGlobal.c_AbInfoFIleZipName];
    int m_ApkCopyFileIndex;

    static ResCheckMgr Check => ResCheckMgr.g_Ins;
    static string Local(string name) => PathHelper.PathCombineRes(name);

    // ---- opening ----------------------------------------------------------------------------------------------

    public void RunCheckStep()
    {
        AppSetting.RefreshConfig();
        Check.SetCheckState(EM_ResCheckState.ShowGameAdvice);
        TimerHeap.AddTimer(m_AdviceTime, 0, OnAdviceTimeFinsh, true);
        DllMgr.g_Ins.Prepare();
    }

    void OnAdviceTimeFinsh() => TimerHeap.AddTimer(m_CopyRightTime, 0, () => Try(OnCopyRightTimeFinsh), true);

    void OnCopyRightTimeFinsh()
    {
        if (CheckIsFirstRuning()) OnStartUnpack();
        else Check.SetCheckState(EM_ResCheckState.HttpApp);
    }

    /// <summary>What the disk refuses becomes a question to the player. The check begins anew when he has answered it.</summary>
    void Try(Action step)
    {
        try { step(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error("======> " + e.Message);
            Check.v_CheckView?.ShowDiskError(RunCheckStep);
        }
    }

    /// <summary>A transfer has failed. Where there is no room for it, that is why.</summary>
    static void AskAgain(Action retry, long size = 1 << 20)
    {
        if (Disk.HasRoom(size)) Check.v_CheckView?.ShowNetError(retry);
        else Check.v_CheckView?.ShowDiskError(retry);
    }

    void Fetch(string from, string to, Action<string, string, bool> then) =>
        CoroutineHelper.StartCoroutine(IEnumeratorHelper.WebRequestItem(from, to, (_, _, ok) => Try(() => then(from, to, ok))));

    // ---- first run of a version -------------------------------------------------------------------------------

    // An empty file named by the packaged version. It is written when the unpacking has succeeded, so that a first start that was
    // interrupted is repeated.
    static string Marker()
    {
        var settings = PathHelper.PathCombineStream(PathHelper.GetResPath(EM_ResPathType.AppSetting, "appsettinginfo") + ".txt");
        return Local(AppSetting.Parse(File.ReadAllText(settings)).v_Version ?? "");
    }

    /// <summary>True when this version runs for the first time: what earlier ones have downloaded is gone then.</summary>
    bool CheckIsFirstRuning()
    {
        if (!AppSetting.v_HotUpdateMode) return false;
        Log.Info("======> 检测app是否首次运行");
        if (File.Exists(Marker())) return false;
        Disk.DeleteFolder(PathHelper.v_WritableDataPath);
        Disk.CreateFolder(PathHelper.v_WritableDataPath);
        return true;
    }

    void OnStartUnpack()
    {
        Check.SetCheckState(EM_ResCheckState.UnpackApkRes);
        m_ApkCopyFileIndex = 0;
        UnpackApkRes(m_ApkCopyFiles[0]);
    }

    void UnpackApkRes(string name) => Fetch(PathHelper.PathCombineStream(name), Local(name), UnpackApkResFinished);

    void UnpackApkResFinished(string from, string to, bool ok)
    {
        m_ApkCopyFileIndex++;
        Check.SetDownProg((float)m_ApkCopyFileIndex / m_ApkCopyFiles.Length);
        if (to.EndsWith(GameGlobal.c_AbInfoFIleZipName))
        {
            ok = ok && Extract(to, PathHelper.v_WritableDataPath);
            Disk.Delete(to);
        }
        if (m_ApkCopyFileIndex < m_ApkCopyFiles.Length) UnpackApkRes(m_ApkCopyFiles[m_ApkCopyFileIndex]);
        else OnUnpackFinsh(ok);
    }

    void OnUnpackFinsh(bool ok)
    {
        if (ok) Disk.Write(Marker(), "");
        Check.SetCheckState(EM_ResCheckState.HttpApp);
    }

    static bool Extract(string archive, string folder)
    {
        try
        {
            var errors = Log.Errors;
            ZipHelper.DecompressFromZlib(archive, folder, out _);
            return File.Exists(archive) && Log.Errors == errors;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"{archive}: {e.Message}");
            return false;
        }
    }

    // ---- versions ---------------------------------------------------------------------------------------------

    public void OnAppInfoFinsh()
    {
        if (!AppSetting.v_HotUpdateMode) OnResUpdateFinsh();
        else if (CheckClientVer()) CheckResVer();
    }

    /// <summary>Versions count as whole numbers without their dots.</summary>
    static bool CheckClientVer()
    {
        if (Number(AppSetting.v_Version) >= Number(Check.m_AppInfo.clientVersion)) return true;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_RES_CHECK_CLIENT_VER_UPDATE);
        return false;

        static int Number(string? version) => int.TryParse(version?.Replace(".", ""), out var number) ? number : 0;
    }

    void CheckResVer()
    {
        Check.SetCheckState(EM_ResCheckState.CheckResVer);
        ShowVer();
        if (Network.Kind == NetworkKind.None)
        {
            Log.Error("======> 连接失败，请检查网络是否通畅！");
            Check.v_CheckView?.ShowNetError(CheckResVer);
            return;
        }
        var address = PathHelper.PathWebRes(Check.GetResUrl(), GameGlobal.c_VerFileName);
        Log.Info("======> 资源服务器版地址： " + address);
        Fetch(address, Local("tempver.txt"), OnDownFileVerFinished);
    }

    static string LocalVer() => File.Exists(Local(GameGlobal.c_VerFileName)) ? File.ReadAllText(Local(GameGlobal.c_VerFileName)) : "0.0.0";

    static void ShowVer()
    {
        if (!File.Exists(Local(GameGlobal.c_VerFileName))) Log.Error("======> 路径资源没有找到 " + Local(GameGlobal.c_VerFileName));
        Check.SetResVer(LocalVer());
    }

    void OnDownFileVerFinished(string from, string to, bool ok)
    {
        var server = ok ? File.ReadAllText(to) : "";
        Disk.Delete(to);
        if (!ok) AskAgain(CheckResVer);
        else if (Digits(LocalVer()) == Digits(server) && !Lost().Any())
        {
            Log.Info("======>资源版本一致无需下载 ");
            OnResUpdateFinsh();
        }
        else
        {
            var address = PathHelper.PathWebRes(Check.GetResUrl(), GameGlobal.c_AbInfoFIleZipName);
            Log.Info("======> 资源服务器版地址： " + address);
            Fetch(address, Local(GameGlobal.c_AbInfoFIleZipName), OnDownFileZipFinished);
        }

        static string Digits(string version) => string.Concat(version.Where(char.IsAsciiDigit));
    }

    // ---- end --------------------------------------------------------------------------------------------------

    void OnResUpdateFinsh()
    {
        m_HotResList.Clear();
        m_LocalResDic.Clear();
        m_ServerResDic.Clear();
        m_LocalAbInfoDic.Clear();
        m_HotResIndex = 0;
        Check.SetCheckState(EM_ResCheckState.DownResFinished);
        SceneMgr.g_Ins.ChangeScene("main", InitMustRes);
    }

    static void InitMustRes() => DllMgr.g_Ins.StartDll();

    public void OnInitConfigProgress(string name, float value) => Check.SetDownProg(value);
    public void OnInitConfigFinished() => Check.SetCheckState(EM_ResCheckState.GameInit);
    public void OnCheckFinsh() => Log.Info("OnCheckFinsh");
}
