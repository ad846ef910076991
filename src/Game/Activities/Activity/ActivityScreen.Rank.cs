using Game.Rank;

namespace Game.Activity;

/// <summary>What rankings add to the panel of goals: the player's own place and the way to the board.</summary>
public sealed partial class Release_ActivityMediator
{
    const int MyRank = 259, Unranked = 172;

    static Release_RankData Board => Release_RankData.Ins;

    void AskForRank(Release_DBOActivityInfoMessageVo record)
    {
        Board.isGetRankItemsData = false; // only his own place is wanted here
        Board.SendGetRankMetaReq(record.actType, record.id);
    }

    void UpdateActivityMyRank(int type)
    {
        if (Current?.messageVo is not { uiType: (int)ActivityUIType.RankType } record || record.actType != type || Board.curRankVo is not { } board) return;
        lbl_myRank.SetActive(true);
        lbl_myRank.Text = $"{Text(MyRank)}:{(board.myRank == -1 ? Text(Unranked) : board.myRank + 1)}";
    }

    void BtnClickRankLook()
    {
        if (Current?.messageVo is not { uiType: (int)ActivityUIType.RankType } record) return;
        Board.rankActivityId = CurActivityID;
        Screen<Release_RankActivityMediator>()?.SetCurEFunctionType(record.actType);
    }
}
