namespace Game.PrestigeShop;

/// <summary>What was bought in the item shop since it was last filled, and when it is filled again.</summary>
public sealed class Release_PrestigeShopData : Release_BaseData
{
    const int HoursRow = 8100, FirstStore = 1;

    public static Release_PrestigeShopData Ins => DataMgr.g_Ins.GetBaseData<Release_PrestigeShopData>()!;

    /// <summary>In seconds.</summary>
    public int refresh_interval;
    public DateTime next_refresh_time;
    public List<Release_StoreBuyInfoMessage> curBuyInfoMessageList = [];
    /// <summary>What <see cref="EventID.E_PRESTIGE_ITEM_INFO_CHANGE"/> is about.</summary>
    public int v_TempChangeId;

    public override void Init()
    {
        foreach (var entry in CurConfigManager.g_Ins.GetCurCurConfigValue(HoursRow).Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (Array.ConvertAll(entry.Split('|'), int.Parse) is [FirstStore, var hours]) refresh_interval = hours * 3600;
    }

    public void SetStoreBuyInfo(List<Release_StoreBuyInfoMessage>? vo) => curBuyInfoMessageList = vo ?? [];

    public void SetNextResetTime(List<Release_StoreInfo>? storeInfos)
    {
        if (storeInfos?.Find(static store => store.type == FirstStore) is { } first) next_refresh_time = first.nextResetTime;
    }

    public void RefreshNextTime(Release_StoreInfo? storeInfo)
    {
        if (storeInfo is { type: FirstStore }) next_refresh_time = storeInfo.nextResetTime;
    }

    public void UpdateAStoreBuyInfo(Release_StoreBuyInfoMessage? vo)
    {
        if (vo == null) return;
        if (curBuyInfoMessageList.Find(kept => kept.id == vo.id) is { } record) record.UpdateData(vo);
        else curBuyInfoMessageList.Add(vo);
        v_TempChangeId = vo.id;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_PRESTIGE_ITEM_INFO_CHANGE);
    }

    public int GetBuyCount(int id) => curBuyInfoMessageList.Find(record => record.id == id)?.buyCount ?? 0;

    public void SendExchangeReq(int id) => NetManager.Ins.SendSocket(new Release_ExchangeReq { id = id });
    public void SendRefreshStoreReq(int type) => NetManager.Ins.SendSocket(new Release_RefreshStoreReq { type = type });
}

/// <summary>Price and goods are counted before the shop shows itself anew.</summary>
public sealed class BExchangeResp : Release_BaseReceive<Release_ExchangeRspMsgVo>
{
    protected override void ProcessDataSuccess(Release_ExchangeRspMsgVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_PrestigeShopData.Ins.UpdateAStoreBuyInfo(vo.buyinfo);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.showItemMessageVos);
    }
}

public sealed class Release_StoreBuyInfoSyn : Release_BaseReceive<Release_StoreBuyInfoMessage>
{
    protected override void ProcessDataSuccess(Release_StoreBuyInfoMessage vo) => Release_PrestigeShopData.Ins.UpdateAStoreBuyInfo(vo);
}

public sealed class Release_RefreshStoreResp : Release_BaseReceive<Release_RefreshStoreMessageVo>
{
    protected override void ProcessDataSuccess(Release_RefreshStoreMessageVo vo)
    {
        Release_PrestigeShopData.Ins.RefreshNextTime(vo.storeinfo);
        Release_PrestigeShopData.Ins.SetStoreBuyInfo(vo.changedBuyInfos);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_REFRESH_STORE);
    }
}
