using Game.Assistant;
using Game.Fight;
using Game.Guide;

/// <summary>
/// What a player is told without having asked. Of what waits, the first in this row comes first. How his fight has ended and whom he has recruited he reads
/// at once, and all of this afterwards.
/// </summary>
public enum News
{
    // wherever he is, also in battle: he has half a minute to answer
    Challenge,
    // wherever he is, except in battle
    Level, Flag, NextFlag,
    // on the map or in the city, with no window open, no fight going on and no finger that leads him
    Alliance, Feature, Achievement,
    // there, too, once his gains no longer rise, which would cover it
    Trial, Greeting,
}

public sealed partial class MediatorMgr
{
    const float Pause = 1;

    /// <summary>What the player is to read alone: news and his gains wait until it is closed.</summary>
    static readonly string[] s_celebrations =
    [
        "Release_TownBattleResultMediator", "Release_RecruitSuccessMediator", "Release_ExpeditionAcceptMediator", "Release_RoleUpgradeMediator",
        "Release_FlagGainMediator", "Release_AllianceTipMediator", "Release_SystemOpenMediator", "Release_AchieveReachMediator",
    ];

    readonly SortedList<News, Action> m_News = [];
    /// <summary>He reads something, and what waits follows at once. What he has achieved he touches away in passing, and is busy again.</summary>
    bool m_Reads;

    public bool IsCelebrating
    {
        get
        {
            foreach (var screen in s_celebrations) if (IsScreenOpen(screen)) return true;
            return false;
        }
    }

    /// <summary>Mouse, finger and keys rest: what opens unasked takes no click that was meant for something else.</summary>
    public static bool IsPause => UiRootMgr.g_Ins.v_UiRoot is not { Rested: < Pause };

    bool IsFree => IsTopWorldOrBuild() && BattleMgr.g_Ins.curSceneId == 0
        && Release_GuideMgr.Ins.isGuideComplete && Release_AssistantMgr.g_Ins.curConfigVo == null;

    /// <summary>Tells it when its turn has come, in a pause or as soon as he has read what came before. Of each kind only the latest waits.</summary>
    public void Tell(News news, Action tell) => m_News[news] = tell;

    internal void TellNews()
    {
        if (m_News.Count == 0 || GetBaseMediator<Release_ProgressMediator>() is { IsOpen: true }) return;
        var rests = m_Reads || IsPause;
        m_Reads = !isBattleMediator && IsCelebrating && !IsScreenOpen("Release_AchieveReachMediator");
        while (m_News.Count > 0 && IsDue(m_News.Keys[0], rests))
        {
            var tell = m_News.Values[0];
            m_News.RemoveAt(0);
            tell();
        }
    }

    /// <summary>A challenger doesn't wait until something has been read.</summary>
    bool IsDue(News news, bool rests) => news == News.Challenge && (isBattleMediator || IsPause)
        || !isBattleMediator && rests && !IsCelebrating && (news < News.Alliance || IsFree)
            && (news < News.Trial || Tips is not { ShowsGains: true });
}
