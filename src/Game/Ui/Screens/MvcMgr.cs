/// <summary>What is registered of a screen: its layout, its fixed depth, where the layout lies and whether it goes without a mask layer.</summary>
public sealed record ScreenInfo(string Name, string Layout, int Depth, bool Shared, bool Bare)
{
    public static readonly ScreenInfo None = new("", "", 0, false, false);
    public static readonly IReadOnlyList<ScreenInfo> All =
        [.. Registrations.Read("screens.txt").Select(w => new ScreenInfo(w[0], w[1], int.Parse(w[2]), w.Contains("shared"), w.Contains("bare")))];
}

/// <summary>Makes all screens and models when the game starts and lets go of them when it restarts.</summary>
public sealed class MvcMgr : Singleton<MvcMgr>
{
    static readonly (EMediatorExclusionGroup Group, string[] Screens)[] s_exclusions =
    [
        (EMediatorExclusionGroup.main, ["Release_BuildingMediator", "Release_WorldMapMediator", "Release_BattleMediator"]),
        (EMediatorExclusionGroup.menu, ["Release_RecruitMediator", "Release_EquipMediator", "Release_GemMediator", "Release_StrategicsMediator"]),
    ];

    public void Init()
    {
        Release_GameObject.ListItems = ComponentManager.g_Ins;
        LayoutBook.Texts = Release_Language.Find;
        InitMediator();
        InitData();
        ConnectMessageMgr.g_Ins.Init();
        ReceiveMgr.g_Ins.Init();
        HttpManager.Ins.hostErrorDelegate = HttpManager.Ins.timeOutDelegate = TimeOutDelegate;
    }

    public void InitMediator()
    {
        foreach (var info in ScreenInfo.All)
            if (TypeNames.Make<Release_BaseMediator>(info.Name) is { } screen)
            {
                screen.Info = info;
                MediatorMgr.g_Ins.AddBaseMediator(screen);
            }
        foreach (var (group, names) in s_exclusions)
            foreach (var name in names)
                if (MediatorMgr.g_Ins.GetBaseMediator(name) is { } screen) WindowLayoutMgr.g_Ins.AddMediator(group, screen);
    }

    public void InitData()
    {
        foreach (var name in Registrations.Models)
            if (TypeNames.Make<Release_BaseData>(name) is { } model) DataMgr.g_Ins.AddBaseData(model);
    }

    static void TimeOutDelegate()
    {
        if (UiRootMgr.g_Ins.v_UiRoot != null) MediatorMgr.g_Ins.OpenSysPopMediatorOne(Release_Language.netError, HttpManager.Ins.Retry, Release_Language.retry);
    }

    public void ClearAll()
    {
        MediatorMgr.g_Ins.Clear();
        DataMgr.g_Ins.Clear();
        ReceiveMgr.g_Ins.Clear();
    }
}
