using Game.Fight;
using Game.Guide;

/// <summary>
/// The registry of all screens, and the place where they meet: what an opened screen displaces, what comes back when it closes, and how
/// deep each lies. Tips, pop-ups, news, cost checks and the unlock gate stand in the files beside this one.
/// </summary>
public sealed partial class MediatorMgr : Singleton<MediatorMgr>
{
    public const int D_OFFSET = 10, Z_OFFSET = 10;

    /// <summary>Up to here lie the views and what belongs to them, above it the windows.</summary>
    const int MenuDepth = 18;
    /// <summary>From here on lie questions, notices and what tells about things.</summary>
    const int NoticeDepth = 190;
    /// <summary>From here on lies what the player is asked and told above every window.</summary>
    public const int QuestionDepth = 208;

    static readonly HashSet<string> s_lasting =
    [
        "Release_MarqueeMediator", "Release_GuideMediator", "Release_ProgressMediator", "Release_ConnectMediator", "Release_TipMediator",
        "Release_AdapterScreenMediator", "Release_BMaskMediator", "Release_AssistantGuideMediator",
    ];

    static readonly HashSet<string> s_neverOnTop =
    [
        "Release_AdapterScreenMediator", "Release_CurrencyMediator", "Release_MilitaryExploitsMediator", "Release_MenuMediator",
        "Release_MarqueeMediator", "Release_MainMediator", "Release_TipMediator", "Release_FightingChangeMediator",
        "Release_FullScreenEffectMediator", // which stays open once a country war has begun
    ];

    readonly Dictionary<Type, Release_BaseMediator> dicBaseMediator = [];
    readonly List<Release_BaseMediator> m_Screens = [], m_LastMediator = [];
    int curMaxDepthOffset;

    /// <summary>A battlefield was entered and not left.</summary>
    public bool isBattle { get; set; }
    /// <summary>The battle screen is the view opened last. Only then is the battlefield drawn.</summary>
    public bool isBattleMediator
    {
        get;
        private set
        {
            field = value;
            CameraMgr.g_Ins.Show(value);
        }
    }

    public IReadOnlyList<Release_BaseMediator> Screens => m_Screens;

    // ---- registry ---------------------------------------------------------------------------------------------

    public void AddBaseMediator(Release_BaseMediator screen)
    {
        if (dicBaseMediator.TryAdd(screen.GetType(), screen)) m_Screens.Add(screen);
    }

    public T? GetBaseMediator<T>() where T : Release_BaseMediator => (T?)dicBaseMediator.GetValueOrDefault(typeof(T));
    public Release_BaseMediator? GetBaseMediator(string mediatorTypeName) => m_Screens.Find(s => s.GetType().Name == mediatorTypeName);

    /// <summary>Restart: nothing stacked may come back while the layouts go.</summary>
    public void ResetAllWin()
    {
        m_LastMediator.Clear();
        foreach (var screen in m_Screens) if (screen.isInit) screen.DestoryWin();
    }

    public void Clear()
    {
        m_LastMediator.Clear();
        m_News.Clear();
        dicBaseMediator.Clear();
        m_Screens.Clear();
        WindowLayoutMgr.g_Ins.Clear();
        (curMaxDepthOffset, isBattle) = (0, false);
        isBattleMediator = false;
    }

    // ---- opening and closing ----------------------------------------------------------------------------------

    /// <summary>Told by each screen that opens.</summary>
    internal void OpenWin(Release_BaseMediator bm)
    {
        MakeWayFor(bm);
        WindowLayoutMgr.g_Ins.ExclusionGroup(bm);
        if (bm.isFixed)
        {
            Uncover(bm);
            return;
        }
        curMaxDepthOffset += D_OFFSET;
        bm.SetDepthOffset(curMaxDepthOffset);
        bm.Position = bm.Position with { Z = -(curMaxDepthOffset / Z_OFFSET) };
    }

    /// <summary>A recorded screen closes until the next one that is opened like it has closed.</summary>
    internal void MakeWayFor(Release_BaseMediator bm)
    {
        if (bm.v_Record != EM_WinRecord.RecordOpen) return;
        foreach (var other in m_Screens)
            if (other != bm && other.v_Record == EM_WinRecord.RecordOpen)
            {
                m_LastMediator.Add(other);
                other.Close(EM_WinRecord.RecordClose);
            }
    }

    /// <summary>A window to which a recorded one leads may lie deeper, and nobody would see it: the recorded one makes way.</summary>
    void Uncover(Release_BaseMediator bm)
    {
        if (bm.depthOffset <= MenuDepth || IsExpect(bm)) return;
        if (!m_Screens.Exists(other => IsRecorded(other) && other.depthOffset > bm.depthOffset)) return;
        bm.v_Record = EM_WinRecord.RecordOpen;
        MakeWayFor(bm);
    }

    /// <summary>Lays a window to which many others lead above the one that the player came from.</summary>
    public void Lift(Release_BaseMediator bm, int below = NoticeDepth)
    {
        var depth = bm.Info.Depth;
        foreach (var other in m_Screens)
            if (other != bm && other.IsOpen && other.depthOffset < below && !IsExpect(other)) depth = Math.Max(depth, other.depthOffset + D_OFFSET);
        bm.SetDepthOffset(Math.Min(depth, QuestionDepth - 1));
        Darken();
    }

    static bool IsRecorded(Release_BaseMediator screen) => screen is { IsOpen: true, v_Record: EM_WinRecord.RecordOpen };

    /// <summary>Told by each open screen that closes. What was only looked at above a recorded one brings nothing back.</summary>
    internal void CloseWin(Release_BaseMediator bmCur)
    {
        if (bmCur.v_Record == EM_WinRecord.None && m_LastMediator is [.., var last] && !m_Screens.Exists(IsRecorded))
        {
            m_LastMediator.RemoveAt(m_LastMediator.Count - 1);
            last.Open(EM_WinRecord.RecordOpen);
        }
        Darken();
        if (bmCur.isFixed) return;
        foreach (var other in m_Screens)
            if (other != bmCur && other.IsOpen && !other.isFixed && other.depthOffset > bmCur.depthOffset) other.SetDepthOffset(other.depthOffset - D_OFFSET);
        curMaxDepthOffset -= D_OFFSET;
        bmCur.SetDepthOffset(0);
        bmCur.Position = bmCur.Position with { Z = 0 };
    }

    /// <summary>Shows the darkness of the topmost window only: what lies behind two of them would be black.</summary>
    internal void Darken()
    {
        Release_BaseMediator? top = null;
        foreach (var screen in m_Screens) if (screen.Darkens && screen.depthOffset >= (top?.depthOffset ?? 0)) top = screen;
        foreach (var screen in m_Screens) if (screen.maskView is { } mask) mask.Seen = screen == top;
    }

    /// <summary>Makes room for another view: no screen brings back the one it came from.</summary>
    public void CloseAllMediator()
    {
        foreach (var screen in m_Screens.ToArray()) if (!Is(screen, s_lasting)) screen.Close(pNoCloseBack: true);
    }

    static bool Is(Release_BaseMediator? screen, HashSet<string> names)
    {
        for (var type = screen?.GetType(); type != null; type = type.BaseType) if (names.Contains(type.Name)) return true;
        return false;
    }

    /// <summary>Screens that never count as lying on top.</summary>
    public bool IsExpect(Release_BaseMediator? bm) => Is(bm, s_neverOnTop);

    /// <summary>The world map or the city is the topmost open screen.</summary>
    public bool IsTopWorldOrBuild()
    {
        Release_BaseMediator? world = GetBaseMediator("Release_WorldMapMediator"), city = GetBaseMediator("Release_BuildingMediator");
        return (world is { IsOpen: true } || city is { IsOpen: true }) && Top() is { } top && (top == world || top == city);
    }

    /// <summary>No window lies over map, city or battle, so what comes and goes there can be read.</summary>
    public bool IsViewClear => IsTopWorldOrBuild() || Top() is Release_BattleMediator;

    /// <summary>The screen that lies on top, but for one that asks what is below it.</summary>
    public Release_BaseMediator? Top(Release_BaseMediator? besides = null)
    {
        Release_BaseMediator? top = null;
        foreach (var screen in m_Screens)
            if (screen.IsOpen && screen != besides && screen.depthOffset > (top?.depthOffset ?? 0) && !IsExpect(screen)) top = screen;
        return top;
    }

    /// <summary>Opens a screen for a button, or says that it isn't there yet.</summary>
    public void OpenScreen(string name) => OpenScreen(name, static screen => screen.Open());
    public void OpenScreen(string name, EM_WinRecord record) => OpenScreen(name, screen => screen.Open(record));
    /// <summary>Another window comes back once this one closes.</summary>
    public void OpenScreen(string name, Action back) => OpenScreen(name, screen => screen.Open(back));

    void OpenScreen(string name, Action<Release_BaseMediator> open)
    {
        if (GetBaseMediator(name) is not { } screen) OpenTipsMediator(412);
        else if (screen.IsWithinReach()) open(screen);
    }

    public bool IsScreenOpen(string name) => GetBaseMediator(name) is { IsOpen: true };

    void Open(string screen) => GetBaseMediator(screen)?.Open();
    void Close(string screen) => GetBaseMediator(screen)?.Close();

    // ---- views ------------------------------------------------------------------------------------------------

    /// <summary>Enters on the next timer step, outside the dispatch of the message that led here.</summary>
    public void StartEnterGame() => BTimerMgr.Ins.AddTimer(_ => EnterGame(), 0);

    void EnterGame()
    {
        Release_RoleData.Ins?.ChatServerConnectSuccess();
        Close("Release_StartMediator");
        Close("Release_LoginMediator");
        Close("Release_CampSelectMediator");
        Close("Release_RoleCreateMediator");
        Release_MapManager.g_Ins.Init();
        Release_MapNavManager.g_Ins.Init();
        var tutorial = Release_GuideMgr.Ins;
        if (BattleMgr.g_Ins.curSceneId is not 0 and var scene)
        {
            if (tutorial.IsGuideBattleComplete && scene != Release_GuideMgr.GetInstanceGuideSceneID) Release_BattleData.Ins.SendPlayerEnterScene(scene, 1);
            else tutorial.SendGuildOpt(EGuideOptType.EnterBattleScene, scene);
            return;
        }
        if (tutorial.isGuideComplete)
        {
            OpenWorld();
            return;
        }
        tutorial.Start();
        if (tutorial.AwaitsBattle || Role is { camp: not 0 }) return; // field and map say themselves when they are ready
        GetBaseMediator<Release_ProgressMediator>()?.ProgressComplete();
    }

    public void OpenMain()
    {
        Open("Release_MainMediator");
        Open("Release_MarqueeMediator");
        Open("Release_MilitaryExploitsMediator");
    }

    public void OpenWorld()
    {
        m_LastMediator.Clear();
        isBattleMediator = false;
        OpenMain();
        SoundManager.g_Ins.bgmPlayer.Play(BSoundConst.bgm_shijie);
        Open("Release_WorldMapMediator");
        Open("Release_MenuMediator");
    }

    public void OpenBuilding()
    {
        Log.Info("======> 打开主城界面");
        m_LastMediator.Clear();
        isBattleMediator = false;
        OpenMain();
        SoundManager.g_Ins.bgmPlayer.Play(BSoundConst.bgm_zhucheng);
        Open("Release_BuildingMediator");
        Open("Release_MenuMediator");
    }

    public void OpenBattle()
    {
        m_LastMediator.Clear();
        CloseAllMediator();
        isBattleMediator = true;
        OpenMain();
        SoundManager.g_Ins.bgmPlayer.Play(BSoundConst.GetFightBgm());
        Open("Release_BattleMediator");
    }

    /// <summary>False when there is no such battlefield; nothing has opened then.</summary>
    public bool EntryBattleField(int battleFieldId)
    {
        if (BattleMgr.g_Ins.curCityWarType == ECityWarType.CountryWar) battleFieldId = Game.World.Release_CountryWarData.Ins.countryWarBattleFieldId;
        if (!Release_MapManager.g_Ins.ChangeMap(battleFieldId)) return false;
        isBattle = true;
        OpenBattle();
        return true;
    }

    public void ExitBattleField(bool isForce)
    {
        isBattle = false;
        Battlefield.Ins.Clear();
        if (isForce || Role is { camp: 0 } || IsScreenOpen("Release_LoginMediator")) return; // who is still on his way in has no map yet
        var isAway = !isBattleMediator && (IsScreenOpen("Release_BuildingMediator") || IsScreenOpen("Release_WorldMapMediator"));
        if (!isAway) OpenWorld(); // who has left the field before, or gone home, stays where he is
    }

    /// <summary>Opens what a table names; the tables say "BBagMediator" for the bag.</summary>
    public void MediatorJump(string mediatorName)
    {
        if (mediatorName == "BBuildingBuildMediator") OpenBuilding();
        else if (mediatorName == "BFiefBuildingMediator") OpenWorld();
        foreach (var screen in m_Screens) if (screen.Follow(mediatorName)) return;
    }
}
