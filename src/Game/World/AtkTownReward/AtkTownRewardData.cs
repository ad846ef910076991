namespace Game.World;

/// <summary>A share in a town's fall or defence that waits to be claimed.</summary>
public sealed class Release_AtkTownRewardVo(long id)
{
    const int Tiers = 7;

    public readonly long rewardId = id;
    public Release_AtkCityAwardInfoMessageVo? messageVo;
    /// <summary>-1 until the content is known.</summary>
    public int rankIndex = -1;
    /// <summary>The rows earned, and the first rows of the tiers that weren't.</summary>
    public List<int> lightIdList = [], grayIdList = Heads();

    static List<int> Heads() => [.. from tier in Enumerable.Range(1, Tiers) select HeadOf(tier)];
    static int HeadOf(int tier) => tier * 100 + 1;

    public void UpdateInfo() => grayIdList = Heads();

    public void Update(Release_GetAtkCityAwardContentRespMessageVo content)
    {
        rankIndex = content.rank;
        lightIdList = content.csvIds;
        UpdateInfo();
        foreach (var id in lightIdList)
            if (Row<Release_AtkWallConfigVo>(id) is { } row) grayIdList.Remove(HeadOf(row.type));
    }
}

public sealed class Release_AtkTownRewardData : Release_BaseData
{
    public static Release_AtkTownRewardData Ins => DataMgr.g_Ins.GetBaseData<Release_AtkTownRewardData>()!;

    public readonly Dictionary<long, Release_AtkTownRewardVo> dicAtkTownRewardType_Vo = [];
    /// <summary>Both get the id of a reward: after its notice, and after its content.</summary>
    public Action<long>? UpdateAtkTownRewardDelegate, UpdateAtkTownRewardDetailInfoDelegate;

    public override void Reset()
    {
        (UpdateAtkTownRewardDelegate, UpdateAtkTownRewardDetailInfoDelegate) = (null, null);
        dicAtkTownRewardType_Vo.Clear();
    }

    public Release_AtkTownRewardVo? UpdateAtkTownReward(Release_AtkCityAwardInfoMessageVo? notice)
    {
        if (notice == null) return null;
        if (!dicAtkTownRewardType_Vo.TryGetValue(notice.id, out var reward)) dicAtkTownRewardType_Vo.Add(notice.id, reward = new(notice.id));
        if (reward.messageVo is { } kept) kept.UpdateData(notice);
        else reward.messageVo = notice;
        UpdateAtkTownRewardDelegate?.Invoke(notice.id);
        return reward;
    }

    public void UpdateAtkTownReward(List<Release_AtkCityAwardInfoMessageVo> notices)
    {
        foreach (var notice in notices) UpdateAtkTownReward(notice);
    }

    public void UpdateAtkTownReward(Release_GetAtkCityAwardContentRespMessageVo reply)
    {
        if (dicAtkTownRewardType_Vo.TryGetValue(reply.id, out var reward)) reward.Update(reply);
        else Log.Info("不存在攻城奖励id:" + reply.id);
        UpdateAtkTownRewardDetailInfoDelegate?.Invoke(reply.id);
        Screen<Game.Else.Release_MenuMediator>()?.UpdateDoubleActivityInstanceIcon(Game.Else.Release_MenuMediator.WallDouble);
    }

    public List<Release_AtkTownRewardVo> GetAtkTownList2() => [.. dicAtkTownRewardType_Vo.Values];

    public void SendGetAtkCityAwardContentReq(long awardId) => NetManager.Ins.SendSocket(new Release_GetAtkCityAwardContentReqSendVo { awardId = awardId });
    public void SendReceiveAtkCityAwardReq(long awardId) => NetManager.Ins.SendSocket(new Release_ReceiveAtkCityAwardReqSendVo { awardId = awardId });
}

public sealed class Release_AtkCityAwardInfoNotifyReceive : Release_BaseReceive<Release_AtkCityAwardInfoNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_AtkCityAwardInfoNotifyMessageVo vo) => Release_AtkTownRewardData.Ins.UpdateAtkTownReward(vo.info);
}

public sealed class Release_GetAtkCityAwardContentRespReceive : Release_BaseReceive<Release_GetAtkCityAwardContentRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetAtkCityAwardContentRespMessageVo vo) => Release_AtkTownRewardData.Ins.UpdateAtkTownReward(vo);
}

public sealed class Release_ReceiveAtkCityAwardRespReceive : Release_BaseReceive<Release_ReceiveAtkCityAwardRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveAtkCityAwardRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        var map = Screen<Release_WorldMapMediator>();
        if (Release_AtkTownRewardData.Ins.dicAtkTownRewardType_Vo.Remove(vo.rewardId)) map?.RefreshAtkTownRewardBtnShow();
        foreach (var item in vo.items) MediatorMgr.g_Ins.OpenTipItemMediator(item.itemId, item.itemNum);
        if (map?.dicTownId_View.GetValueOrDefault(vo.cityId) is { } town) town.RefreshRewardUI(vo.rewardId, 0);
        else Log.Info("攻城奖励没有该城池id:" + vo.cityId);
        map?.RefreshAtkTownReward(); // another may wait in the same town
    }
}
