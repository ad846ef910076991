using Engine;
using Game.ResCheck;
using Game.Timer;
using Game.Tool;

/// <summary>
/// The host of the game's logic: every call from the shell into the logic goes through here, whether the logic is the one built in
/// or a replacement module. Until it is loaded, calls do nothing.
/// </summary>
public sealed class DllMgr : Singleton<DllMgr>
{
    const uint StartDelay = 10;

    LogicModule? m_Appdomain;
    Task<LogicModule>? m_BuiltIn;
    Action m_HotUpdate = static () => { }, m_FixedUpdate = static () => { }, m_LateUpdate = static () => { };
    Action<ASocketNetPack> m_ProcessProtocol = static _ => { };
    volatile Func<float>? m_RealTime;
    bool m_Paused;

    /// <summary>The logic is on its way and has nothing to show yet.</summary>
    public bool IsStarting { get; private set; }

    public void StartDll()
    {
        Log.Info("======> StartDll");
        IsStarting = true;
        if (m_Appdomain != null) OnHotFixLoaded();
        else if (AppSetting.v_IsHotDLL) StartLoaHotDll();
        else Load(() => (m_BuiltIn ?? Task.Run(LogicModule.BuiltIn)).GetAwaiter().GetResult());
    }

    /// <summary>Begins to load what came with the program while the player still reads.</summary>
    public void Prepare()
    {
        if (m_Appdomain == null && !AppSetting.v_IsHotDLL) m_BuiltIn ??= Task.Run(PrepareBuiltIn);
    }

    static LogicModule PrepareBuiltIn()
    {
        var module = LogicModule.BuiltIn();
        module.Call("Prepare");
        return module;
    }

    void Load(Func<LogicModule> load)
    {
        LogicModule module;
        try { module = load(); }
        catch (Exception e)
        {
            Fail(e.Message);
            return;
        }
        Bind(module);
        OnHotFixLoaded();
    }

    void Bind(LogicModule? module)
    {
        m_HotUpdate = module?.Bind("Update") ?? (static () => { });
        m_FixedUpdate = module?.Bind("FixedUpdate") ?? (static () => { });
        m_LateUpdate = module?.Bind("LateUpdate") ?? (static () => { });
        m_ProcessProtocol = module?.Bind<ASocketNetPack>("ProcessProtocol") ?? (static _ => { });
        m_RealTime = module?.BindResult<float>("RealTime");
        m_Appdomain = module;
    }

    void OnHotFixLoaded()
    {
        Log.Info("======>  加载 code dll");
        try { m_Appdomain!.Call("Awake"); }
        catch (Exception e) // it would leave the player in the dark at every start
        {
            OnDestory();
            Bind(null);
            Fail(e.ToString());
            return;
        }
        TimerHeap.AddTimer(StartDelay, 0, OnStart, true);
    }

    // ---- calls into the logic ---------------------------------------------------------------------------------

    public void OnStart()
    {
        GetHotGameEnterMethod("Start");
        IsStarting = false;
        if (m_Paused) OnApplicationPause(true); // his window went while the game was loading
    }

    public void GameInit() => GetHotGameEnterMethod("GameInit");
    public void Update() => m_HotUpdate();
    public void FixedUpdate() => m_FixedUpdate();
    public void LateUpdate() => m_LateUpdate();
    public void OnApplicationPause(bool paused) => GetHotGameEnterMethod("OnApplicationPause", m_Paused = paused);
    public void OnApplicationQuit() => GetHotGameEnterMethod("OnApplicationQuit");

    public void OnDestory()
    {
        GetHotGameEnterMethod("OnDestory");
        IsStarting = false; // the timer that was to start it is gone
    }

    public void ProcessProtocol(ASocketNetPack pack) => m_ProcessProtocol(pack);
    public void SetSkillEffectByFightCache(string path, object effect) => GetHotGameEnterMethod("SetSkillEffectByFightCache", path, effect);

    public void OpenSysPopUpMediatorOne(string content, Action? confirm, string button)
    {
        Log.Info("============= OpenSysPopUpMediatorOne  ");
        GetHotGameEnterMethod("OpenSysPopUpMediatorOne", content, confirm, button);
    }

    /// <summary>Seconds of real time as the last frame saw them. Any thread may ask.</summary>
    public float RealTime() => m_RealTime?.Invoke() ?? 0;

    /// <summary>Calls an operation of the logic's entry by name. One that fails is reported and gives nothing.</summary>
    public object? GetHotGameEnterMethod(string name, params object?[] arguments)
    {
        try { return m_Appdomain?.Call(name, arguments); }
        catch (Exception e)
        {
            Log.Error($"{name}: {e}");
            return null;
        }
    }

    // ---- the replacement module -------------------------------------------------------------------------------

    static string Local(string name) => PathHelper.PathCombineRes(name);

    void StartLoaHotDll()
    {
        try { Unpack(); }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Fail(e.Message);
            return;
        }
        if (AppSetting.v_IsHotPdb && !File.Exists(Local(GameGlobal.c_HotPdbName)))
        {
            AppSetting.v_IsHotPdb = false;
            Log.Info("======> 找不到pad文件 ，设置为false");
        }
        Read(GameGlobal.c_HotDllName, module =>
        {
            if (AppSetting.v_IsHotPdb) Read(GameGlobal.c_HotPdbName, symbols => LoadFinish(module, symbols));
            else LoadFinish(module, null);
        });
    }

    void Read(string name, Action<byte[]> then) => CoroutineHelper.StartCoroutine(IEnumeratorHelper.WebRequestItem(Local(name), (bytes, _, ok) =>
    {
        if (ok) then(bytes);
        else Fail("no " + name);
    }));

    static void Unpack()
    {
        var (delivered, packaged) = (Local(GameGlobal.c_HotDllZipName), PathHelper.PathCombineStream(GameGlobal.c_HotDllZipName));
        if (File.Exists(delivered))
        {
            ZipHelper.DecompressFromZlib(delivered, PathHelper.v_WritableDataPath, out _);
            Disk.Delete(delivered);
        }
        if (File.Exists(Local(GameGlobal.c_HotDllName))) return;
        if (File.Exists(packaged)) ZipHelper.DecompressFromZlib(packaged, PathHelper.v_WritableDataPath, out _);
        else Log.Info("======> Dll  ZIP资源没有找到 " + packaged);
    }

    void LoadFinish(byte[] module, byte[]? symbols)
    {
        var signature = Local(ModuleSignature.FileName);
        if (ModuleSignature.Refuse(module, File.Exists(signature) ? File.ReadAllText(signature) : "") is { } reason) Fail(reason);
        else Load(() => LogicModule.Replacement(module, symbols));
    }

    void Fail(string reason)
    {
        IsStarting = false;
        Log.Error($"加载热更DLL失败 {reason}");
        ResCheckMgr.g_Ins.OnLogicFailed();
        if (AppSetting.v_IsHotDLL) ForgetModule();
    }

    /// <summary>
    /// Removes a module that can't run, so that the next start fetches it again. The version goes first: without it the next start
    /// looks for what is missing, however far this one came.
    /// </summary>
    static void ForgetModule()
    {
        Disk.Delete(Local(GameGlobal.c_VerFileName));
        var list = Local(GameGlobal.c_AbInfoFileName);
        if (File.Exists(list))
        {
            var others = File.ReadAllText(list).Split('\n').Where(static l => l.Split('|')[0].Replace('\\', '/') != GameGlobal.c_HotDllZipName);
            Disk.Write(list, string.Join('\n', others));
        }
        string[] files = [GameGlobal.c_HotDllZipName, GameGlobal.c_HotDllName, GameGlobal.c_HotPdbName, ModuleSignature.FileName];
        foreach (var name in files) Disk.Delete(Local(name));
    }
}
