using Game.Guide;
using Game.Home;

namespace Game.Assistant;

/// <summary>
/// Tells a player what his new level opens: one feature at once with a notice, the others as small signs on the main screen
/// that wait to be touched.
/// </summary>
public sealed class BSystemOpenMgr
{
    public static readonly BSystemOpenMgr Ins = new();

    bool findFirstShow;
    Release_SystemOpenConfigVo? laterShowVo;

    static Release_SystemOpenMediator? Notice => Screen<Release_SystemOpenMediator>();

    /// <summary>The features whose notices the player hasn't touched: one that is shown, and one that waits for a window to close.</summary>
    public IEnumerable<int> Waiting =>
        new[] { Notice is { IsOpen: true } shown ? shown.curConfigVo : null, laterShowVo }.OfType<Release_SystemOpenConfigVo>().Select(static row => row.id);

    /// <summary>The menu's button that lights up when the icon has flown there.</summary>
    public string moveEndEffectBtnName = "";
    /// <summary>What happens once the player has left the field.</summary>
    public Action? ClickSysOpenNewOnBattle;

    static bool IsOpen(string screen) => MediatorMgr.g_Ins.IsScreenOpen(screen);
    public static bool WorldShown => IsOpen("Release_WorldMapMediator");
    public static bool CityShown => IsOpen("Release_BuildingMediator");

    public void Reset() => (findFirstShow, laterShowVo, moveEndEffectBtnName, ClickSysOpenNewOnBattle) = (false, null, "", null);

    /// <summary>
    /// Announces all levels since the last time, however many were passed at once: from the first on when the tutorial ends. True when there was something.
    /// </summary>
    public bool CheckSystemOpen()
    {
        if (!Release_GuideMgr.Ins.isGuideComplete || Role is not { } role) return false;
        var marks = Release_LocalDataMgr.g_Ins;
        var last = marks.AnnouncedLevel ?? (Release_GuideMgr.Ins.HasJustEnded ? 0 : role.level);
        marks.AnnouncedLevel = role.level;
        if (last >= role.level || AppSetting.v_Unguided) return false;
        findFirstShow = false;
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_SystemOpenConfigVo>() ?? [])
        {
            if (row is not { face: 1, LevelUnLock: { } levels }) continue;
            if (AppSetting.v_IsCloseRecharge && (SysOpenType)row.id == SysOpenType.sevenday_sign) continue; // its button isn't there either
            var worldAllows = levels.Length == 1 || role.worldLevel >= levels[0];
            if (worldAllows && levels[^1] > last && levels[^1] <= role.level) ShowView(row);
        }
        return findFirstShow;
    }

    void ShowView(Release_SystemOpenConfigVo vo)
    {
        if (findFirstShow || !WorldShown && !CityShown || laterShowVo != null) // one that waits already comes first
        {
            Screen<Release_MainMediator>()?.AddNewSystemGo(vo);
            return;
        }
        Wait(vo);
        MediatorMgr.g_Ins.Tell(News.Feature, ShowWaiting);
        findFirstShow = true;
    }

    void Wait(Release_SystemOpenConfigVo? vo)
    {
        laterShowVo = vo;
        Screen<Release_MainMediator>()?.KeepWaiting();
    }

    public static void Show(Release_SystemOpenConfigVo? vo)
    {
        Notice?.RefreshUI(vo);
        Screen<Release_MainMediator>()?.KeepWaiting();
    }

    /// <summary>Whoever has left the field for a notice reads first what else the battle has brought, such as his new level.</summary>
    public void ShowNext(Release_SystemOpenConfigVo? vo)
    {
        if (laterShowVo is { } other) Screen<Release_MainMediator>()?.AddNewSystemGo(other);
        Wait(vo);
        MediatorMgr.g_Ins.Tell(News.Feature, ShowWaiting);
    }

    void ShowWaiting()
    {
        if (laterShowVo is not { } vo) return;
        Wait(null);
        Show(vo);
    }

    /// <summary>The player has left the field for a notice.</summary>
    public void LeftBattle()
    {
        var waiting = ClickSysOpenNewOnBattle;
        ClickSysOpenNewOnBattle = null;
        waiting?.Invoke();
    }
}
