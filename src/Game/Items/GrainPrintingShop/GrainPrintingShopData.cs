using Game.Bag;
using Game.World;

namespace Game.GrainPrintingShop;

/// <summary>What the player has done with one kind of stone, and when the next draw is free.</summary>
public sealed class GrainPrintStoreFreeVo
{
    public int type;
    public Release_GrainPrintStoreFreeMessageVo? messageVo;
    public Release_GrainPrintStoreTypeConfigVo? configVo;

    public GrainPrintStoreFreeVo(int kind, Release_GrainPrintStoreFreeMessageVo? record)
    {
        (type, messageVo) = (kind, record);
        configVo = Row<Release_GrainPrintStoreTypeConfigVo>(kind);
        if (configVo == null) Log.Error("GrainPrintStoreFreeVo Init GrainPrintStoreTypeConfigVo 未找到：type = " + kind);
    }

    /// <summary>Free draws are left at all.</summary>
    public bool HasFree => messageVo?.freeCount < configVo?.freelimittimes;
    /// <summary>Seconds until the next one.</summary>
    public int Remaining =>
        messageVo == null || configVo == null ? 0 : configVo.freelasttime * 60 - Release_WorldData.Ins.GetDeltaTimeStart(messageVo.freeTime);
    public bool IsFree => HasFree && Remaining < 1;
}

/// <summary>The appraisal of seal stones.</summary>
public sealed class Release_GrainPrintShopData : Release_BaseData
{
    const int ConvertedInto = 9401;

    static readonly DateTime s_longAgo = new(1970, 1, 1, 8, 0, 0);

    public static Release_GrainPrintShopData Ins => DataMgr.g_Ins.GetBaseData<Release_GrainPrintShopData>()!;

    public readonly OrderedDictionary<int, GrainPrintStoreFreeVo> mGrainPrintStoreFreeInfoDic = [];

    public Action<List<Release_ShowItemMessageVo>, int>? showAwardDel;
    public Action? updateStoneDel;
    public Action<int>? updateFreeInfoDel;

    public override void Init()
    {
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_GrainPrintStoreTypeConfigVo>() ?? [])
            mGrainPrintStoreFreeInfoDic.TryAdd(row.id, new(row.id, new() { type = row.id, freeTime = s_longAgo }));
    }

    public override void Reset() => (showAwardDel, updateStoneDel, updateFreeInfoDel) = (null, null, null);

    public void UpdateGrainPrintStoreFreeInfos(List<Release_GrainPrintStoreFreeMessageVo>? records)
    {
        foreach (var record in records ?? []) UpdateGrainPrintStoreFreeInfo(record);
    }

    public void UpdateGrainPrintStoreFreeInfo(Release_GrainPrintStoreFreeMessageVo? record)
    {
        if (record == null) return;
        if (GetFreeInfoByType(record.type) is not { } stone) mGrainPrintStoreFreeInfoDic.Add(record.type, new(record.type, record));
        else if (stone.messageVo is { } held) held.UpdateData(record);
        else stone.messageVo = record;
        updateFreeInfoDel?.Invoke(record.type);
    }

    public GrainPrintStoreFreeVo? GetFreeInfoByType(int type) => mGrainPrintStoreFreeInfoDic.GetValueOrDefault(type);
    public List<GrainPrintStoreFreeVo> GetFreeInfoList() => [.. mGrainPrintStoreFreeInfoDic.Values];
    public int GetTotalIdentifyCount() => mGrainPrintStoreFreeInfoDic.Values.Sum(static stone => stone.messageVo?.identificationCount ?? 0);

    public static int Held(StoneType type) => Release_ItemData.g_Ins.GetItemCount(StoneItems.Of(type));

    /// <summary>There are stones for a draw.</summary>
    public bool IsShowRedPoint(StoneType type) =>
        Row<Release_GrainPrintStoreTypeConfigVo>((int)type) is { } row && Held(type) is > 0 and var held && held >= row.onetimecost;

    public void UpdateLottoRedPoint(out bool common, out bool advanced) => (common, advanced) = (Lit(StoneType.CommonStone), Lit(StoneType.AdvancedStone));

    bool Lit(StoneType type) => GetFreeInfoByType((int)type) is { messageVo: not null, configVo: not null } stone && (stone.IsFree || IsShowRedPoint(type));

    public void SendGrainPrintAppraisal(int type, int poolType, int stoneType) =>
        NetManager.Ins.SendSocket(new Release_GrainPrintAppraisalSendVo { poolType = poolType, type = type, stoneType = stoneType });

    /// <summary>Shows what the stones without a seal have turned into.</summary>
    public void ChangeStoneToResources(List<Release_GrainPrintDisplayItemView> cells)
    {
        var converted = CurConfigManager.g_Ins.GetCurCurConfigValue(ConvertedInto).Split(';');
        var (icon, text) = converted is [var id, var count] && ItemLook.Of(GameUtil.IntParse(id)) is { } look
            ? (look.Icon, $"{look.Name} +{GameUtil.IntParse(count)}")
            : ("", "");
        foreach (var cell in cells)
            if (cell.showItemMessageVo is { itemId: -1 }) cell.ShowAcquire(icon, text);
    }
}

public sealed class BGrainPrintAppraisalReceive : Release_BaseReceive<Release_GrainPrintAppraisalMessageVo>
{
    protected override void ProcessDataSuccess(Release_GrainPrintAppraisalMessageVo vo)
    {
        var shop = Release_GrainPrintShopData.Ins;
        Release_CurrencyData.Ins.UpdateResource(vo.resources);
        shop.UpdateGrainPrintStoreFreeInfo(vo.storeFreeInfo);
        if (vo.storeFreeInfo != null) shop.showAwardDel?.Invoke(vo.rewards, vo.storeFreeInfo.type);
        shop.updateStoneDel?.Invoke();
        Release_BagData.g_Ins.UpdateBagData();
    }
}
