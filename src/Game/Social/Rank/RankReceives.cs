using Game.World;

namespace Game.Rank;

/// <summary>Boards of the country war belong to its model; those of the leaderboards have no window yet.</summary>
public sealed class BGetRankMetaRespReceive : Release_BaseReceive<Release_GetRankMetaRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetRankMetaRespMessageVo vo)
    {
        if (vo.type == (int)RankTagType.CountryWarDayPointType) Release_CountryWarData.Ins.UpdateMyRankInGame(vo);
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
        }
    }
}
