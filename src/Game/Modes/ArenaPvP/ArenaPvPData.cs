using Game.Fight;

namespace Game.ArenaPvP;

/// <summary>A page of the ladder and the player's reports, as they were last asked for.</summary>
public sealed class Release_ArenaPvPData : Release_BaseData
{
    const int Reach = 10;

    (int Start, int End) m_Asked = (1, 1);

    public static Release_ArenaPvPData g_Ins => DataMgr.g_Ins.GetBaseData<Release_ArenaPvPData>()!;

    public int m_RankSize, m_MyRank;
    public List<Release_AreanRankPlayerVo> m_Ranklist = [];
    public List<Release_ArenaReportVo>? mArenaReportList;
    public readonly int v_ItemNum = 5, v_RankLimit = 100;

    public override void Reset() => m_Ranklist.Clear();

    public void UpdateArenaList(int pRankSize, int pMyRank, List<Release_AreanRankPlayerVo> pRanklist)
    {
        (m_Ranklist, m_RankSize, m_MyRank) = (pRanklist, Math.Min(v_RankLimit, pRankSize), pMyRank > v_RankLimit ? 0 : pMyRank);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_AREANPVP_RANK_PLAYER);
    }

    public void UpdateArenaReportList(List<Release_ArenaReportVo> pList)
    {
        mArenaReportList = pList;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_AREANPVP_REPORT_LIST);
    }

    /// <summary>Who is outside can challenge the last ones, whoever has a place those around him.</summary>
    public bool IsInReach(Release_AreanRankPlayerVo entry) =>
        entry.rank != m_MyRank && (m_MyRank >= 1 ? Math.Abs(entry.rank - m_MyRank) <= Reach : entry.rank > m_RankSize - Reach);

    int PageOf(int rank) => (int)MathF.Ceiling((float)rank / v_ItemNum);

    public int GetMaxPageIndex() => m_RankSize < 1 ? 1 : PageOf(m_RankSize);
    public int GetPageIndexByMyRank() => m_MyRank == -1 || m_RankSize < 1 ? -1 : PageOf(m_MyRank);

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendGetRankReq(int start, int end)
    {
        Log.Info($"start:{start}end:{end}");
        m_Asked = (start, end);
        NetManager.Ins.SendSocket(new Release_ArenaListReqSendVo { start = start, end = end });
    }

    public void AskAgain() => SendGetRankReq(m_Asked.Start, m_Asked.End);

    public void SendArenaFight(long targetId, int targetServerId)
    {
        Log.Info($"targetId:{targetId}    targetServerId:{targetServerId}");
        NetManager.Ins.SendSocket(new Release_ArenaFightReqSendVo { targetId = targetId, targetServerId = targetServerId });
    }

    public void SendArenaReport() => NetManager.Ins.SendSocket(new Release_ArenaReportReqSendVo());
}

// ---- answers --------------------------------------------------------------------------------------------------

public sealed class ArenaListRespReceive : Release_BaseReceive<Release_ArenaListRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ArenaListRespMessageVo vo) =>
        Release_ArenaPvPData.g_Ins.UpdateArenaList(vo.rankSize, vo.myRank, vo.ranklist);
}

public sealed class Release_ArenaFightRespReceive : Release_BaseReceive<Release_ArenaFightRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ArenaFightRespMessageVo vo) => BattleMgr.g_Ins.EnterBattle(vo.sceneId);
    /// <summary>The places have changed since he asked for the page.</summary>
    protected override void ProcessDataRefused(Release_ArenaFightRespMessageVo vo) => Release_ArenaPvPData.g_Ins.AskAgain();
}

public sealed class ArenaFightOverNoticeRespReceive : Release_BaseReceive<Release_ArenaFightOverNoticeRespMessageVo>
{
    const float Delay = 0.5f;

    protected override void ProcessDataSuccess(Release_ArenaFightOverNoticeRespMessageVo vo)
    {
        if (BattleMgr.g_Ins.curSceneId != vo.sceneId)
        {
            BattleMgr.g_Ins.EndUnseen(vo.sceneId, vo.victory);
            return;
        }
        Release_ArenaPvPData.g_Ins.AskAgain(); // each page brings his new place, in time for the result
        Screen<Release_BattleMediator>()?.FightOverSpecialBattle(vo.victory, eBattleResultType.HolyBeastBattleResult, Delay);
    }
}

public sealed class Release_ArenaReportRespReceive : Release_BaseReceive<Release_ArenaReportRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ArenaReportRespMessageVo vo) => Release_ArenaPvPData.g_Ins.UpdateArenaReportList(vo.reports);
}
