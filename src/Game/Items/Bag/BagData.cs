using Game.ChangeNameCard;

namespace Game.Bag;

/// <summary>The tabs of the bag.</summary>
public enum BagItemType { None = 0, PropType = 1, MaterialType = 2 }

/// <summary>Where the count of an item stands: in the role's own record or among the held items.</summary>
public enum BagItemResourceType { None = 0, RoleType = 1, NormalType = 2 }

public sealed class BagItemVo(int id, int num, BagItemType type)
{
    public readonly int itemId = id;
    public readonly BagItemType itemType = type;
    public readonly Release_ItemConfigVo? configVo = Row<Release_ItemConfigVo>(id);

    public int number { get; private set; } = num;

    public void UpdateInfo(int num) => number = num;
}

/// <summary>The bag as the player sees it: every item that may lie in it, by tab, and what he asks to be done with them.</summary>
public sealed class Release_BagData : Release_BaseData
{
    public const int NothingChosen = -1;

    public static Release_BagData g_Ins => DataMgr.g_Ins.GetBaseData<Release_BagData>()!;

    /// <summary>The place of the reward that is ticked in the box to choose from.</summary>
    public int selectBoxRewardId = NothingChosen;
    public readonly Dictionary<BagItemType, Dictionary<int, BagItemVo>> dic_bagItems = [];

    /// <summary>All item rows in the order in which the bag shows them.</summary>
    public static List<Release_ItemConfigVo> SortedRows
    {
        get
        {
            var rows = Release_ConfigManager.g_Ins.GetList<Release_ItemConfigVo>() ?? [];
            SortUtil.Sort(rows);
            return rows;
        }
    }

    public static BagItemType TabOf(Release_ItemConfigVo row) =>
        row is { eItemTopType: ItemTopType.equipment, subType: 2 } or { eItemTopType: ItemTopType.frag_ment } ? BagItemType.MaterialType : BagItemType.PropType;

    public override void Reset()
    {
        dic_bagItems.Clear();
        selectBoxRewardId = NothingChosen;
    }

    public void UpdateBagData()
    {
        foreach (var entries in dic_bagItems.Values) entries.Clear();
        foreach (var row in SortedRows)
        {
            if (row.useType == 0) continue;
            var tab = TabOf(row);
            if (!dic_bagItems.TryGetValue(tab, out var entries)) dic_bagItems[tab] = entries = [];
            entries.TryAdd(row.id, new(row.id, GetBagItemNumber(row.id, (BagItemResourceType)row.useType), tab));
        }
    }

    public int GetBagItemNumber(int itemId, BagItemResourceType type)
    {
        if (type == BagItemResourceType.NormalType) return Release_ItemData.g_Ins.GetItemCount(itemId);
        if (type != BagItemResourceType.RoleType) return 0;
        if (itemId is >= Release_Const.ITEM_GOLD and <= Release_Const.ITEM_EXPERIENCE) return (int)Release_ItemManager.g_Ins.GetItemNum(itemId);
        Log.Error("无此类型的角色资源数据");
        return 0;
    }

    public List<BagItemVo> GetBagItemVoList(BagItemType tab) => dic_bagItems.TryGetValue(tab, out var entries) ? [.. entries.Values] : [];
    public BagItemVo? GetBagItemVo(BagItemType tab, int itemId) => dic_bagItems.GetValueOrDefault(tab)?.GetValueOrDefault(itemId);

    public void SendOpenTreasureChestsReq(int id, int num) => NetManager.Ins.SendSocket(new Release_OpenTreasureChestsReqSendVo { id = id, num = num });
    public void SendSynthesisGrainPrint(int fragmentId, int count) =>
        NetManager.Ins.SendSocket(new Release_SynthesisGrainPrintSendVo { fragmentId = fragmentId, count = count });
    public void SendReNameReq(string newName) => NetManager.Ins.SendSocket(new Release_ReNameReqSendVo { newName = newName });
}

/// <summary>Shows what was in the chests. The box to choose from has done its work once something came out of it.</summary>
public sealed class BOpenTreasureChestsRespReceive : Release_BaseReceive<Release_OpenTreasureChestsRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_OpenTreasureChestsRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_open_treasure_box);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.awards);
        if (vo.awards.Count > 0 && Screen<Release_BagSelectBoxRewardMediator>() is { IsOpen: true, IsOpened: true } box) box.BtnClickClose(null);
    }
}

public sealed class Release_SynthesisGrainPrintReceive : Release_BaseReceive<Release_SynthesisGrainPrintMessageVo>
{
    protected override void ProcessDataSuccess(Release_SynthesisGrainPrintMessageVo vo)
    {
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.rewards);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
    }
}

public sealed class BReNameRespReceive : Release_BaseReceive<Release_ReNameRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReNameRespMessageVo vo)
    {
        if (vo.role != null) Login.Release_RoleData.Ins.UpdateCurRole(vo.role);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        if (Screen<Release_ChangeNameCardMediator>() is not { IsOpen: true } card) return;
        card.Close();
        MediatorMgr.g_Ins.OpenTipsMediator(1166);
    }
}
