/// <summary>Loads the configuration tables one after another, then lets the game begin.</summary>
public sealed class ResInitMgr : Singleton<ResInitMgr>
{
    static Release_ProgressMediator? LoadingScreen => Screen<Release_ProgressMediator>();

    List<string> listLoaded = [];
    int numConfig;
    float numMax;

    public bool IsLoading => numConfig > 0;

    public void Init()
    {
        Log.Info("======> 加载所有配置表 start");
        listLoaded = ACSVFilter.Ins.listConfig;
        numMax = numConfig = listLoaded.Count;
        Release_ConfigManager.g_Ins.Init(numConfig);
        LoadingScreen?.BeforeLoginGameStartProgress(Release_Language.PreloadConfig, null);
        LoadConfig();
    }

    void LoadConfig() => AssetMgr.g_Ins.LoadTxt(PathHelper.GetResPath(EM_ResPathType.Config, listLoaded[^numConfig]), LoadCompletedBundle, true, false);

    void LoadCompletedBundle(object? asset)
    {
        if (asset is not TextAsset table)
        {
            Stop("加载不到配置" + listLoaded[^numConfig]);
            return;
        }
        try
        {
            Release_ConfigManager.g_Ins.Add(table.Name, table.Bytes);
        }
        catch (TableException e)
        {
            Stop(e.Message);
            return;
        }
        numConfig--;
        if (numConfig > 0)
        {
            LoadingScreen?.BeforeLoginGameSetProgressBarValue(1 - numConfig / numMax);
            LoadConfig();
            return;
        }
        Log.Info("======> 加载所有配置表 end");
        DllToGameUtil.GameInit();
        Screen<Release_VideoPlayerMediator>()?.AllClose();
        LoadingScreen?.BeforeLoginGameProgressComplete();
    }

    /// <summary>Without its tables the game can't begin; the player and the log learn what is wrong with which.</summary>
    void Stop(string fault)
    {
        Log.Error(fault);
        MediatorMgr.g_Ins.OpenSysPopMediatorOne(fault, RestartToStart, BuiltInText.retry);
    }

    public void OpenStart()
    {
        Screen<Release_AdapterScreenMediator>()?.Open();
        Screen<Release_ProgressMediator>()?.OnLoadTexture();
    }

    public void RestartToStart() => SceneMgr.g_Ins.CancellationGame(true);

    public bool IsSpecialPhone() => false;
}
