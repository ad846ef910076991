using Engine;
using Game.Login;

namespace HotFix_Project;

/// <summary>
/// The logic's entry. The shell reaches it only by the names of its operations, whether it is the one built in or that of an update.
/// </summary>
public static partial class HotGameEnter
{
    static readonly string[] s_boot = ["SoundManager.Init", "UiRootMgr.Init", "MvcMgr.Init", "TimeSystemMgr.Init"];

    static readonly string[] s_reset =
    [
        "BTimerMgr.Clear", "HotGameEnter.LeaveBattle", "BChannelMgr.Reset", "Release_GuideMgr.Reset", "SoundManager.OnDesotry", "BattleMgr.Reset",
        "Release_MapManager.Reset", "MediatorMgr.ResetAllWin", "TimeSystemMgr.Reset", "AtlasMgr.Reset", "Release_ConfigManager.Reset",
        "HotGameEnter.ForgetLogin", "EventMgr.CleanAllGlobal", "DataMgr.Reset", "MvcMgr.ClearAll",
    ];

    static readonly Lazy<FrameStep> s_net = new(static () => Step("NetManager.Update"));
    static readonly Lazy<Func<float>> s_time = new(static () => Operation.Find<Func<float>>("TimeSystemMgr.Update") ?? (static () => FrameClock.Current.Seconds));

    /// <summary>What a frame does after it has taken in the network's packets and the time.</summary>
    static readonly Lazy<FrameStep[]> s_frame = new(static () =>
    [
        Step("BTimerMgr.Update"),
        new("Release_ProgressMediator", StepLoadingScreen),
        Step("RefreshManager.Update"), Step("SoundManager.Update"), Step("DataMgr.Update"), Step("Release_DisplayManager.Update"),
        new("screens", UpdateMediator),
        Step("Battlefield.Update"),
    ]);

    static List<Release_BaseMediator> listUpdateAlways = [], listUpdateOpen = [];
    static bool m_Init;

    static FrameStep Step(string operation) =>
        new(operation.Split('.')[0], Operation.Find<Action<float>>(operation) ?? (Operation.Find<Action>(operation) is { } plain ? _ => plain() : static _ => { }));

    public static void Awake()
    {
        Log.Info("======>       HotGameEnter Awake");
        Log.Enabled = AppSetting.v_LogEnabled;
        foreach (var operation in s_boot) Operation.Find<Action>(operation)?.Invoke();
        InitUpdateList();
        StartLaunch();
    }

    static void InitUpdateList()
    {
        (listUpdateAlways, listUpdateOpen) = ([], []);
        Add(listUpdateAlways, "Release_BattleMediator");
        foreach (var screen in (string[])["Release_MarqueeMediator", "Release_ConnectMediator", "Release_TipMediator", "Release_BuildingMediator", "Release_GuideMediator", "Release_GrainPrintShopMediator"])
            Add(listUpdateOpen, screen);
    }

    static void Add(List<Release_BaseMediator> list, string screen)
    {
        if (MediatorMgr.g_Ins.GetBaseMediator(screen) is { } registered) list.Add(registered);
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
        s_net.Value.Run(0);
        var deltaTime = s_time.Value();
        foreach (var step in s_frame.Value) step.Run(deltaTime);
    }

    static void StepLoadingScreen(float deltaTime)
    {
        var screen = MediatorMgr.g_Ins.GetBaseMediator<Release_ProgressMediator>();
        screen?.Update(deltaTime);
        FrameClock.Current.Hurry = screen is { IsOpen: true } || AtlasMgr.g_Ins.IsLoading || ResInitMgr.g_Ins.IsLoading;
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

    static void LeaveBattle()
    {
        if (MediatorMgr.g_Ins.isBattle) Operation.Find<Action<bool>>("MediatorMgr.ExitBattleField")?.Invoke(true);
    }

    static void ForgetLogin() => DataMgr.g_Ins.GetBaseData<Release_LoginData>()?.Clear();

    /// <summary>The root of an open screen's layout by the name of its class, for those who look at the game from outside.</summary>
    public static Node? OpenScreen(string screen) => MediatorMgr.g_Ins.GetBaseMediator(screen) is { IsOpen: true } open ? open.mRelease_Panel?.go : null;

    /// <summary>Goes to a screen as the links in tables do; says whether it opened.</summary>
    public static bool GoTo(string screen)
    {
        MediatorMgr.g_Ins.MediatorJump(screen);
        return OpenScreen(screen) != null;
    }

    public static void ProcessProtocol(ASocketNetPack pack) => ReceiveMgr.g_Ins.ProcessProtocol(pack);
    public static void OpenSysPopUpMediatorOne(string content, Action? confirm, string button) => MediatorMgr.g_Ins.OpenSysPopMediatorOne(content, confirm, button);
    public static void LoginPlatform(string token, string userId, string userName) => Release_StartData.Ins.LoginPlatform(token, userId, userName);
    public static void LoginWithAccount() => MediatorMgr.g_Ins.GetBaseMediator<Release_LoginMediator>()?.ShowAccountView();
    public static float RealTime() => TimeSystemMgr.g_Ins.RealTime;
    public static void SetSkillEffectByFightCache(string path, object effect) => Operation.Find<Action<string, object>>("FightCacheMgr.SetSkillEffect")?.Invoke(path, effect);

    /// <summary>Ends the heartbeat and all connections, before anything else is torn down.</summary>
    public static void Disconnect() => BSocketManager.Ins.Dispose();

    /// <summary>Resets everything that a restart builds anew. What fails is reported and keeps none of the others from it.</summary>
    public static void OnDestory()
    {
        foreach (var operation in s_reset)
            try { Operation.Find<Action>(operation)?.Invoke(); }
            catch (Exception e) { Log.Error($"{operation}: {e}"); }
        m_Init = false;
    }
}
