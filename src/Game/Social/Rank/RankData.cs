using Game.World;

namespace Game.Rank;

/// <summary>A board as far as the player has turned its pages.</summary>
public class Release_RankVo
{
    public int type, rankSize;
    /// <summary>From 0 on, -1 for who isn't ranked.</summary>
    public int myRank = -1;
    public int curPageIndex = 1;
    public List<Release_RankMessageVo> rankItemVoList = [];
}

/// <summary>A model that shows a board page by page.</summary>
public abstract class RankPages : Release_BaseData
{
    public const int ItemNum = 7;

    public Release_RankVo? curRankVo;
    /// <summary>Called when the rows of the page that is looked at have come.</summary>
    public Action? UpdateRanklistDelegate;

    protected abstract void AskForPage();

    public int GetMaxPageIndex() => curRankVo is { rankSize: > 0 and var size } ? Pages(size) : 1;
    public int GetPageIndexByMyRank() => curRankVo is { myRank: not -1 and var rank, rankSize: > 0 } ? Pages(rank + 1) : -1;
    public int GetStartIndexByCurPageIndex() => curRankVo is { } board ? ItemNum * (board.curPageIndex - 1) : 0;
    public int GetEndIndexByCurPageIndex() => Math.Min(GetStartIndexByCurPageIndex() + ItemNum, curRankVo?.rankSize ?? 0) - 1;

    static int Pages(int rows) => (rows + ItemNum - 1) / ItemNum;

    /// <summary>The page's number changes at once, its rows follow.</summary>
    public void Turn(int page)
    {
        if (curRankVo is not { } board || page < 1 || page > GetMaxPageIndex() || page == board.curPageIndex) return;
        board.curPageIndex = page;
        AskForPage();
    }
}

/// <summary>The board that is looked at, of the lords or of an activity. Those of the country war lie with its own model.</summary>
public sealed class Release_RankData : RankPages
{
    public static Release_RankData Ins => DataMgr.g_Ins.GetBaseData<Release_RankData>()!;

    /// <summary>Cleared by who only wants to know the player's own place: the next answer then fetches no rows.</summary>
    public bool isGetRankItemsData = true;
    /// <summary>Whose board is asked for, 0 for the lords'.</summary>
    public int rankActivityId;
    int m_TempMyRank;
    /// <summary>A board is on its way and will take the place of the one at hand.</summary>
    bool isAwaited;

    /// <summary>The kind of activity whose board came last.</summary>
    public int GetTempMyRank() => m_TempMyRank;

    public override void Reset()
    {
        (curRankVo, UpdateRanklistDelegate) = (null, null);
        (isGetRankItemsData, rankActivityId, m_TempMyRank, isAwaited) = (true, 0, 0, false);
    }

    public bool Shows(RankTagType type) => !isAwaited && curRankVo?.type == (int)type;
    /// <summary>The board at hand shows how things stood earlier.</summary>
    public void Outdate() => isAwaited = true;

    public void SendGetRankMetaReq(int type, int activityId)
    {
        isAwaited = true;
        NetManager.Ins.SendSocket(new Release_GetRankMetaReqSendVo { type = type, activityId = activityId });
    }

    public void SendGetRankReq(int type, int start, int end) =>
        NetManager.Ins.SendSocket(new Release_GetRankReqSendVo { type = type, start = start, end = end, activityId = rankActivityId });

    public void UpdateVo(Release_GetRankMetaRespMessageVo vo)
    {
        isAwaited = false;
        curRankVo = new() { type = vo.type, rankSize = vo.rankSize, myRank = vo.myRank };
        if ((RankTagType)vo.type is >= RankTagType.LevelRankType and <= RankTagType.KillEnemyRankType)
        {
            m_TempMyRank = vo.type;
            EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ACTIVITY_MY_RANK);
        }
        if (!isGetRankItemsData) isGetRankItemsData = true;
        else if (vo.rankSize > 0) AskForPage();
        else UpdateRanklistDelegate?.Invoke();
    }

    /// <summary>Rows of a page that has been turned over meanwhile are kept, but nobody is told.</summary>
    public void UpdateVo(Release_GetRankRespMessageVo? vo)
    {
        if (vo == null) return;
        if (curRankVo is not { } board || board.type != vo.type)
        {
            Log.Info("排行榜:同步下来的类型与当前排行榜类型不一致");
            return;
        }
        board.rankItemVoList = vo.ranklist;
        if ((vo.ranklist is [var first, ..] ? first.rank / ItemNum + 1 : 1) == board.curPageIndex) UpdateRanklistDelegate?.Invoke();
    }

    protected override void AskForPage() => SendGetRankReq(curRankVo!.type, GetStartIndexByCurPageIndex(), GetEndIndexByCurPageIndex());
}

public sealed class BGetRankMetaRespReceive : Release_BaseReceive<Release_GetRankMetaRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetRankMetaRespMessageVo vo)
    {
        if (vo.type == (int)RankTagType.CountryWarDayPointType) Release_CountryWarData.Ins.UpdateMyRankInGame(vo);
        else Release_RankData.Ins.UpdateVo(vo);
    }
}

public sealed class BGetRankRespReceive : Release_BaseReceive<Release_GetRankRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetRankRespMessageVo vo)
    {
        Log.Info("返回数据量：" + vo.ranklist.Count);
        switch ((RankTagType)vo.type)
        {
            case RankTagType.CountryWarDayPointType or RankTagType.CountryWarTotalPointType: Release_CountryWarData.Ins.UpdateGameCountryRank(vo); break;
            case RankTagType.CountryWarType: Release_CountryWarData.Ins.UpdateWarRank(vo); break;
            case RankTagType.CountryWarReportType: Release_CountryWarData.Ins.UpdateReportRank(vo); break;
            default: Release_RankData.Ins.UpdateVo(vo); break;
        }
    }
}
