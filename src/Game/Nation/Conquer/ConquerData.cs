using Game.World;

namespace Game.Conquer;

/// <summary>The region that the player's camp conquers now.</summary>
public sealed class Release_ConquerData : Release_BaseData
{
    const int WorldRewards = 3701, WorldLevel = 3702;

    public static Release_ConquerData Ins => DataMgr.g_Ins.GetBaseData<Release_ConquerData>()!;

    public Release_ConquerMessageVo? curConquerMessageVo;
    public Action? OnGetRewards, OnANewSheave;
    /// <summary>Hears whether the whole world is conquered.</summary>
    public Action<bool>? OnConquered;
    public Action<List<int>>? OnUpdateCitys;
    public int conquerNeedWorldLevel;
    public ItemSimpleInfo[] conquerWordRewards = [];

    public override void Init()
    {
        var rewards = Cells.Amounts(CurConfigManager.g_Ins.GetCurCurConfigValue(WorldRewards));
        conquerWordRewards = [.. rewards.Select(static r => new ItemSimpleInfo(r.id, r.count))];
        conquerNeedWorldLevel = (int)CurConfigManager.g_Ins.GetCurConfigValue(WorldLevel);
    }

    public override void Reset()
    {
        (OnGetRewards, OnANewSheave, OnConquered, OnUpdateCitys) = (null, null, null, null);
        curConquerMessageVo = null;
    }

    public void UpdateCurConquerMsg(Release_ConquerMessageVo? record)
    {
        if (record == null) return;
        if (curConquerMessageVo is not { } kept) curConquerMessageVo = record;
        else
        {
            var (taken, inning, isConquered) = (kept.conqueredCitys.Count, kept.inning, !kept.conquered && record.conquered);
            kept.UpdateData(record);
            if (isConquered) OnConquered?.Invoke(record.conquerworld);
            else if (record.inning > inning) OnANewSheave?.Invoke();
            if (record.conqueredCitys.Count > taken) OnUpdateCitys?.Invoke(record.conqueredCitys);
        }
        EventMgr.g_Ins.RefreshGlobal(EventID.E_WORLD_UPDATE_CONQUER_RED_POINT);
    }

    public static Release_ConquerConfigVo? RegionOf(Release_ConquerMessageVo? record) =>
        record == null ? null : Row<Release_ConquerConfigVo>(record.oblastid);

    public bool IsToBeConquerd(int cityID) => curConquerMessageVo is { inning: > 0 } record && Role != null
        && Release_WorldData.Ins.GetTown(cityID)?.messageVo != null && RegionOf(record)?.citys.Contains(cityID) == true;

    /// <summary>The same for lists of towns, which may be there before this model.</summary>
    public static bool IsWanted(int cityID) => DataMgr.g_Ins.GetBaseData<Release_ConquerData>()?.IsToBeConquerd(cityID) == true;

    public bool HadRewardsToGet => curConquerMessageVo is { conquered: true } record && Role is { } role && role.rcvOblast < record.inning;
    public static bool RewardWaits => DataMgr.g_Ins.GetBaseData<Release_ConquerData>()?.HadRewardsToGet == true;

    public void SendGetRewardsReq() => NetManager.Ins.SendSocket(new Release_GetConquerRewardReq());
    public void OnGetRewardsBack() => OnGetRewards?.Invoke();
}

public sealed class Release_GetConquerDataRsp : Release_BaseReceive<Release_ConquerMessageVo>
{
    protected override void ProcessDataSuccess(Release_ConquerMessageVo vo) => Release_ConquerData.Ins.UpdateCurConquerMsg(vo);
}

public sealed class Release_GetConquerRewardRsp : Release_BaseReceive<Release_GetConquerRewardMsgVo>
{
    protected override void ProcessDataSuccess(Release_GetConquerRewardMsgVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_ConquerData.Ins.OnGetRewardsBack();
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.itemMessageVos);
    }
}
