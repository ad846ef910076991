using Game.Assistant;
using Game.Channel;
using Game.Fight;
using Game.Guide;
using Game.Recharge;

namespace HotFix_Project;

/// <summary>
/// The logic's entry. The shell reaches it only by the names of its operations, whether it is the one built in or that of an update.
/// </summary>
public static partial class HotGameEnter
{
    /// <summary>What a restart resets, in this order.</summary>
    static readonly Action[] s_reset =
    [
        static () => BTimerMgr.Ins.Clear(), LeaveBattle, static () => BChannelMgr.Ins.Reset(), static () => Release_GuideMgr.Ins.Reset(),
        static () => SoundManager.g_Ins.OnDesotry(), static () => BattleMgr.g_Ins.Reset(), static () => Release_MapManager.g_Ins.Reset(),
        static () => MediatorMgr.g_Ins.ResetAllWin(), static () => TimeSystemMgr.g_Ins.Reset(), static () => AtlasMgr.g_Ins.Reset(),
        static () => Release_ConfigManager.g_Ins.Reset(), static () => DataMgr.g_Ins.GetBaseData<Release_LoginData>()?.Clear(),
        static () => EventMgr.g_Ins.CleanAllGlobal(), static () => DataMgr.g_Ins.Reset(), static () => MvcMgr.g_Ins.ClearAll(),
    ];

    static readonly FrameStep s_net = new("NetManager", static () => NetManager.Ins.Update());

    /// <summary>What a frame does after it has taken in the network's packets and the time.</summary>
    static readonly FrameStep[] s_frame =
    [
        new("news", static () => MediatorMgr.g_Ins.TellNews()),
        new("BTimerMgr", static seconds => BTimerMgr.Ins.Update(seconds)),
        new("Release_ProgressMediator", StepLoadingScreen),
        new("RefreshManager", static seconds => RefreshManager.g_Ins.Update(seconds)),
        new("SoundManager", static seconds => SoundManager.g_Ins.Update(seconds)),
        new("DataMgr", static seconds => DataMgr.g_Ins.Update(seconds)),
        new("Release_DisplayManager", static seconds => Release_DisplayManager.g_Ins.Update(seconds)),
        new("screens", UpdateMediator),
        new("Battlefield", static seconds => Battlefield.Ins.Update(seconds)),
    ];

    /// <summary>Screens that are stepped in every frame once they have been opened, and those that are only while they are open.</summary>
    static List<Release_BaseMediator> listUpdateAlways = [], listUpdateOpen = [];
    static bool m_Init;

    /// <summary>Does what takes long about making all screens and models, before they are made. May be called from another thread.</summary>
    public static void Prepare() => TypeNames.Load([.. ScreenInfo.All.Select(static screen => screen.Name), .. Registrations.Models]);

    public static void Awake()
    {
        Log.Info("======>       HotGameEnter Awake");
        Log.Enabled = AppSetting.v_LogEnabled;
        if (AppSetting.Seed is { } seed) RandomUtil.Seed(seed);
        SoundManager.g_Ins.Init();
        UiRootMgr.g_Ins.Init();
        MvcMgr.g_Ins.Init();
        TimeSystemMgr.g_Ins.Init();
        InitUpdateList();
        StartLaunch();
    }

    static void InitUpdateList()
    {
        (listUpdateAlways, listUpdateOpen) = ([], []);
        AddAlway("Release_BattleMediator");
        string[] whileOpen =
        [
            "Release_MarqueeMediator", "Release_ConnectMediator", "Release_TipMediator", "Release_BuildingMediator", "Release_GuideMediator",
            "Release_AssistantGuideMediator", "Release_GrainPrintShopMediator", "Release_SilverTurntableMediator",
        ];
        foreach (var screen in whileOpen) Add(screen);
    }

    static void Add(string screen) => Add(listUpdateOpen, screen);
    static void AddAlway(string screen) => Add(listUpdateAlways, screen);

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
        BattleMgr.g_Ins.Init();
        CoroutineHelper.gameEntry?.Node.GetOrAddComponent<IAPMgr>();
        BChannelMgr.Ins.LoginSdk();
    }

    public static void Update()
    {
        if (!m_Init) return;
        s_net.Run(0);
        DefaultUpdate();
    }

    static void DefaultUpdate()
    {
        var deltaTime = TimeSystemMgr.g_Ins.Update();
        foreach (var step in s_frame) step.Run(deltaTime);
    }

    static void StepLoadingScreen(float deltaTime)
    {
        var screen = Screen<Release_ProgressMediator>();
        screen?.Update(deltaTime);
        FrameClock.Current.Hurry = screen is { IsOpen: true } || AtlasMgr.g_Ins.IsLoading || ResInitMgr.g_Ins.IsLoading;
        FrameClock.Current.Waits = screen is { Waits: true };
    }

    static void UpdateMediator(float deltaTime)
    {
        foreach (var screen in listUpdateAlways) if (!screen.isNoOpen) screen.Update(deltaTime);
        foreach (var screen in listUpdateOpen) if (screen.IsOpen) screen.Update(deltaTime);
    }

    public static void OnApplicationPause(bool paused)
    {
        if (!m_Init) return;
        if (paused) SoundManager.g_Ins.Pause();
        else SoundManager.g_Ins.Resume();
        FrameClock.Current.Rate = paused ? 3 : 30;
    }

    public static void OnApplicationQuit()
    {
        Log.Info("======>  HotGameEnter OnApplicationQuit");
        m_Init = false;
    }

    static void LeaveBattle()
    {
        if (MediatorMgr.g_Ins.isBattle) MediatorMgr.g_Ins.ExitBattleField(true);
    }

    /// <summary>The root of an open screen's layout by the name of its class, for those who look at the game from outside.</summary>
    public static Node? OpenScreen(string screen) => MediatorMgr.g_Ins.GetBaseMediator(screen) is { IsOpen: true } open ? open.mRelease_Panel?.go : null;

    /// <summary>Goes to a screen as the links in tables do; says whether it opened.</summary>
    public static bool GoTo(string screen)
    {
        MediatorMgr.g_Ins.MediatorJump(screen);
        return OpenScreen(screen) != null;
    }

    /// <summary>All screens by the names of their classes; the open ones alone if wanted.</summary>
    public static string[] Screens(bool open) =>
        [.. MediatorMgr.g_Ins.Screens.Where(screen => screen.IsOpen || !open).Select(static screen => screen.GetType().Name)];

    /// <summary>Opens or closes a screen, whether or not the player may do so.</summary>
    public static void Show(string screen, bool open)
    {
        if (MediatorMgr.g_Ins.GetBaseMediator(screen) is not { } known || known.IsOpen == open) return;
        if (open) known.Open();
        else known.Close();
    }

    /// <summary>Begins the walkthrough that follows a notice, or the one of that number; says whether it began.</summary>
    public static bool Lead(int id)
    {
        var walkthrough = Row<Release_SystemOpenConfigVo>(id)?.guideid ?? id;
        return Release_AssistantMgr.g_Ins.Start(id, walkthrough, false);
    }

    /// <summary>At which step of how many the player is led, 0 when he isn't.</summary>
    public static int[] Led() =>
        Release_AssistantMgr.g_Ins is { curConfigVo: { } row } engine ? [engine.curAssistantStepIndex + 1, row.guideSteps.Count] : [0, 0];

    public static void ProcessProtocol(ASocketNetPack pack) => ReceiveMgr.g_Ins.ProcessProtocol(pack);
    public static void OpenSysPopUpMediatorOne(string content, Action? confirm, string button) =>
        MediatorMgr.g_Ins.OpenSysPopMediatorOne(content, confirm, button);

    public static void LoginPlatform(string token, string userId, string userName) => Release_StartData.Ins.LoginPlatform(token, userId, userName);
    public static void LoginWithAccount() => Screen<Release_LoginMediator>()?.LoginWithAccount();
    public static float RealTime() => TimeSystemMgr.g_Ins.RealTime;
    public static void SetSkillEffectByFightCache(string path, object effect) => FightCacheMgr.g_Ins.SetSkillEffect(path, effect);

    /// <summary>Ends the heartbeat and all connections, before anything else is torn down.</summary>
    public static void Disconnect()
    {
        if (m_Init) Screen<Release_AssistantMediator>()?.Instruct();
        BSocketManager.Ins.Dispose();
    }

    /// <summary>Resets everything that a restart builds anew. What fails is reported and keeps none of the others from it.</summary>
    public static void OnDestory()
    {
        foreach (var reset in s_reset)
            try { reset(); }
            catch (Exception e) { Log.Error($"restart: {e}"); }
        m_Init = false;
    }
}
