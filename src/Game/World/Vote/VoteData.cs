namespace Game.World;

/// <summary>A town that the camp votes on.</summary>
public sealed class Release_VoteVo(Release_AtkCityVoteInfoMessageVo record)
{
    public readonly int townId = record.city;
    public readonly Release_AtkCityVoteInfoMessageVo messageVo = record;
    public bool isCanVote = true;
}

/// <summary>The votes on the camp's next targets.</summary>
public sealed class Release_VoteData : Release_BaseData
{
    const int Removed = 1;

    public static Release_VoteData Ins => DataMgr.g_Ins.GetBaseData<Release_VoteData>()!;

    public readonly Dictionary<int, Release_VoteVo> dicAtkCityVote_Vo = [];
    public Action? UpdateVoteDelegate;
    public Action<int>? UpdateRemoveVoteDeleagate;

    public override void Reset()
    {
        (UpdateVoteDelegate, UpdateRemoveVoteDeleagate) = (null, null);
        dicAtkCityVote_Vo.Clear();
    }

    public void UpdateVote(List<Release_AtkCityVoteInfoMessageVo> records)
    {
        foreach (var record in records)
            if (record.operate != Removed) UpdateVote(record);
            else if (dicAtkCityVote_Vo.Remove(record.city)) UpdateRemoveVoteDeleagate?.Invoke(record.city);
        var voted = dicAtkCityVote_Vo.Values.Any(vote => vote.messageVo.voteCount > 0); // one vote anywhere is all that a player has
        foreach (var vote in dicAtkCityVote_Vo.Values) vote.isCanVote = !voted;
        UpdateVoteDelegate?.Invoke();
    }

    public Release_VoteVo? UpdateVote(Release_AtkCityVoteInfoMessageVo? record)
    {
        if (record == null) return null;
        if (dicAtkCityVote_Vo.TryGetValue(record.city, out var vote)) vote.messageVo.UpdateData(record);
        else dicAtkCityVote_Vo.Add(record.city, vote = new(record));
        return vote;
    }

    public void SendAtkCityTaskVote(int cityId) => NetManager.Ins.SendSocket(new Release_AtkCityTaskVoteSendVo { cityId = cityId });
}

public sealed class Release_GetAtkCityTaskVotesInfoRespReceive : Release_BaseReceive<Release_GetAtkCityTaskVotesInfoRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetAtkCityTaskVotesInfoRespMessageVo vo) => Release_VoteData.Ins.UpdateVote(vo.acvis);
}

public sealed class Release_AtkCityTaskVoteReceive : Release_BaseReceive<Release_AtkCityTaskVoteMessageVo>
{
    const int Promise = 5219;

    protected override void ProcessDataSuccess(Release_AtkCityTaskVoteMessageVo vo) => MediatorMgr.g_Ins.OpenTipsMediator(Promise);
}
