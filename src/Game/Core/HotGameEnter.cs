using Engine;

namespace HotFix_Project;

/// <summary>
/// The logic's entry. The shell reaches it only by the names of its operations, whether it is the one built in or that of an update.
/// </summary>
public static class HotGameEnter
{
    static readonly string[] s_boot = ["SoundManager.Init", "UiRootMgr.Init", "MvcMgr.Init", "TimeSystemMgr.Init"];

    static readonly string[] s_frame =
    [
        "BTimerMgr.Update", "Release_ProgressMediator.Update", "RefreshManager.Update", "SoundManager.Update", "DataMgr.Update",
        "Release_DisplayManager.Update", "HotGameEnter.UpdateMediator", "Battlefield.Update",
    ];

    static readonly string[] s_reset =
    [
        "BTimerMgr.Clear", "BChannelMgr.Reset", "Release_GuideMgr.Reset", "SoundManager.OnDesotry", "BattleMgr.Reset", "Release_MapManager.Reset",
        "MediatorMgr.ResetAllWin", "TimeSystemMgr.Reset", "AtlasMgr.Reset", "Release_ConfigManager.Reset", "Release_LoginData.Clear",
        "EventMgr.CleanAllGlobal", "DataMgr.Reset", "MvcMgr.ClearAll",
    ];

    static FrameStep[] s_steps = [];
    static FrameStep? s_net;
    static Func<float> s_time = static () => FrameClock.Current.Seconds;
    static bool m_Init;
    static List<Release_BaseMediator> listUpdateAlways = [], listUpdateOpen = [];

    public static void Awake()
    {
        Log.Info("======>       HotGameEnter Awake");
        Log.Enabled = AppSetting.v_LogEnabled;
        foreach (var operation in s_boot) Operation.Find<Action>(operation)?.Invoke();
        if (s_steps.Length == 0) FindSteps();
        InitUpdateList();
        StartLaunch();
    }

    static void FindSteps()
    {
        if (Operation.Find<Action>("NetManager.Update") is { } net) s_net = new FrameStep("NetManager", net);
        s_time = Operation.Find<Func<float>>("TimeSystemMgr.Update") ?? s_time;
        s_steps = [.. from name in s_frame let step = Operation.Find<Action<float>>(name) where step != null select new FrameStep(name.Split('.')[0], step)];
    }

    /// <summary>Screens that have a step: the first also while closed, once they were opened, the others while they are open.</summary>
    static void InitUpdateList()
    {
        listUpdateAlways = Screens("Release_BattleMediator");
        listUpdateOpen = Screens("Release_MarqueeMediator", "Release_ConnectMediator", "Release_TipMediator", "Release_BuildingMediator", "Release_GuideMediator",
            "Release_GrainPrintShopMediator");

        static List<Release_BaseMediator> Screens(params string[] names) => [.. names.Select(MediatorMgr.g_Ins.GetBaseMediator).OfType<Release_BaseMediator>()];
    }

    static void StartLaunch()
    {
        MemPoolManager.g_Ins.InitDefault();
        ResInitMgr.g_Ins.OpenStart();
    }

    public static void Start()
    {
        Log.Info("======>  HotGameEnter Start");
        m_Init = true;
        MemPoolManager.g_Ins.InitFontAndAtlas();
    }

    public static void GameInit()
    {
        Operation.Find<Action>("BattleMgr.Init")?.Invoke();
        Operation.Find<Action>("BChannelMgr.LoginSdk")?.Invoke();
    }

    public static void Update()
    {
        if (!m_Init) return;
        s_net?.Run(0);
        var deltaTime = s_time();
        foreach (var step in s_steps) step.Run(deltaTime);
    }

    static void UpdateMediator(float deltaTime)
    {
        foreach (var screen in listUpdateAlways) if (!screen.isNoOpen) screen.Update(deltaTime);
        foreach (var screen in listUpdateOpen) if (screen.IsOpen) screen.Update(deltaTime);
    }

    public static void OnApplicationPause(bool paused)
    {
        if (!m_Init) return;
        Operation.Find<Action>(paused ? "SoundManager.Pause" : "SoundManager.Resume")?.Invoke();
        FrameClock.Current.Rate = paused ? 3 : 30;
    }

    public static void OnApplicationQuit()
    {
        Log.Info("======>  HotGameEnter OnApplicationQuit");
        m_Init = false;
    }

    /// <summary>Ends the heartbeat and all connections, before anything else is torn down.</summary>
    public static void Disconnect()
    {
        Operation.Find<Action>("BMySocketHeart.StopHeart")?.Invoke();
        Operation.Find<Action>("BSocketManager.Dispose")?.Invoke();
    }

    /// <summary>Resets everything that a restart builds anew. What fails is reported and keeps none of the others from it.</summary>
    public static void OnDestory()
    {
        foreach (var operation in s_reset)
            try { Operation.Find<Action>(operation)?.Invoke(); }
            catch (Exception e) { Log.Error($"{operation}: {e}"); }
        m_Init = false;
    }
}
