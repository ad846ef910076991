using Engine;
using Game.Mgr;
using Game.Timer;

/// <summary>Changes scenes and owns the full restart.</summary>
public sealed partial class SceneMgr
{
    static SceneMgr? m_Ins;
    public static SceneMgr g_Ins => m_Ins ??= new SceneMgr();

    string m_WantName = "";
    Action? m_LoadSceneFinsh;

    SceneMgr() => Stage.Current.SceneLoaded += F_OnSceneLoaded;

    public void ChangeScene(string? name, Action? onFinished)
    {
        if (string.IsNullOrEmpty(name))
        {
            Log.Info("场景名称为空，无法加载，加载形式为Single");
            return;
        }
        (m_WantName, m_LoadSceneFinsh) = (name, onFinished);
        Stage.Current.LoadScene(name);
    }

    void F_OnSceneLoaded(string scene)
    {
        if (scene != m_WantName || m_LoadSceneFinsh == null) return;
        m_LoadSceneFinsh();
        TimerHeap.AddTimer(0, 0, System.GC.Collect, true); // in a frame of its own
    }

    /// <summary>Tears everything down; with <paramref name="reset"/> the game then starts again from its resource check.</summary>
    public void CancellationGame(bool reset)
    {
        Reset();
        ResourcesGC();
        if (reset) ChangeScene("ResCheck", null);
    }

    public void Reset()
    {
        TimerHeap.Reset();
        DllMgr.g_Ins.GetHotGameEnterMethod("Disconnect");
        AssetMgr.g_Ins.CleanAssetPool();
        DllMgr.g_Ins.OnDestory();
    }

    public void ResourcesGC()
    {
        for (var i = 0; i < 2; i++)
        {
            System.GC.Collect();
            System.GC.WaitForPendingFinalizers();
        }
        AssetMgr.g_Ins.GC();
    }
}
