using Game.Equip;
using Game.Gem;
using Game.General;
using Game.Vip;

namespace Game.Item;

/// <summary>One held item.</summary>
public sealed class Release_ItemVo
{
    public int id;
    public Release_ItemMessageVo? messageVo;
    public Release_ItemConfigVo? configVo;
}

/// <summary>What the role holds, by item id.</summary>
public sealed class Release_ItemData : Release_BaseData
{
    static readonly int[] s_peachSworn = [Release_Const.ITEM_WINE_CUB, Release_Const.ITEM_BOOK, Release_Const.ITEM_GEM_SWORD];

    static readonly string[] s_stars = ["xing_lan", "xing_zi", "xing_huang", "xing_hong"];

    readonly Dictionary<int, Release_ItemVo> dicItemId_Vo = [];
    int m_TempItemID;

    public static Release_ItemData g_Ins => DataMgr.g_Ins.GetBaseData<Release_ItemData>()!;

    /// <summary>Gets the id of an item that is new or has become more.</summary>
    public Action<int>? v_OnGetItemDelegate;

    public override void Reset()
    {
        dicItemId_Vo.Clear();
        m_TempItemID = 0;
    }

    public Release_ItemVo? UpdateItem(Release_ItemMessageVo? record)
    {
        if (record == null) return null;
        var gained = false;
        if (!dicItemId_Vo.TryGetValue(record.itemid, out var item))
        {
            item = new() { id = record.itemid, messageVo = record, configVo = Row<Release_ItemConfigVo>(record.itemid) };
            dicItemId_Vo.Add(record.itemid, item);
            gained = true;
        }
        else if (item.messageVo is { } kept)
        {
            gained = kept.itemNum < record.itemNum;
            kept.UpdateData(record);
        }
        else item.messageVo = record;
        m_TempItemID = record.itemid;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ITEM);
        if (gained) v_OnGetItemDelegate?.Invoke(record.itemid);
        return item;
    }

    public void UpdateItem(List<Release_ItemMessageVo> records)
    {
        foreach (var record in records) UpdateItem(record);
    }

    public Release_ItemVo? GetItem(int itemId) => dicItemId_Vo.GetValueOrDefault(itemId);
    public int GetItemCount(int itemId) => GetItem(itemId)?.messageVo?.itemNum ?? 0;
    public List<Release_ItemVo> GetItemList() => [.. dicItemId_Vo.Values];

    /// <summary>The item that the latest update was about.</summary>
    public int GetTempItemID() => m_TempItemID;

    /// <summary>The role can't hold more of it.</summary>
    public bool IsFull(int itemId)
    {
        if (Role is not { } role) return false;
        switch (itemId)
        {
            case Release_Const.ITEM_COIN: return role.coin >= role.silver_capacity;
            case Release_Const.ITEM_FOOD: return role.food >= role.grain_capacity;
            case Release_Const.ITEM_MARBLE: return role.marble >= role.marble_capacity;
            case Release_Const.ITEM_IRON: return CurConfigManager.g_Ins.GetCurConfigValue(2013) is > 0 and var most && role.ironOre >= most;
            case Release_Const.ITEM_EXPLOIT: return Military.Release_MilitaryExploitsData.Ins.IsMilitaryFull();
            case Release_Const.ITEM_GOLD or Release_Const.ITEM_EXPERIENCE or Release_Const.ITEM_VIP_EXP: return false;
        }
        if (GetItem(itemId) is not { messageVo: { } held, configVo: not null }) return false;
        return held.itemNum >= (GetCapacity(itemId) ?? 0);
    }

    /// <summary>The most that the role can hold of an item or gem, 0 for any number; none when it hangs on a VIP level that isn't known.</summary>
    public int? GetCapacity(int itemId)
    {
        var row = BIdSectionUtil.g_Ins.GetConfigVo(itemId);
        if (row is not Release_ItemConfigVo { max: not 0 } item) return (row as Release_GemConfigVo)?.maxquantity ?? 0;
        if (itemId is not (Release_Const.ITEM_WINE or Release_Const.ITEM_LIGHNING)) return item.max;
        var vip = Role is { } role ? Row<Release_VipConfigVo>(role.vipLevel) : null;
        return item.max + (itemId == Release_Const.ITEM_WINE ? vip?.Alc_max : vip?.lig_max);
    }

    public bool IsShowGrassHouseRedPoint(int itemId) => itemId == Release_Const.ITEM_CARD && GetItemCount(itemId) > 0;
    public bool IsShowPeachSwornRedPoint(int itemId) => s_peachSworn.Contains(itemId) && s_peachSworn.Any(id => GetItemCount(id) > 0);

    /// <summary>Shows a rank as stars: three of a colour, then one of the next.</summary>
    public void SetStar(Release_Sprite[] stars, Release_Grid grid, int starCount)
    {
        var (shown, tier) = ((starCount - 1) % 3 + 1, (starCount - 1) / 3);
        for (var i = 0; i < stars.Length; i++)
        {
            stars[i].SetActive(i < shown);
            if (i < shown && tier < s_stars.Length) stars[i].SetSpriteName(s_stars[tier]);
        }
        grid.Reposition();
    }

    public void SendBuyReq(int id, int count) => NetManager.Ins.SendSocket(new Release_BuyReqSendVo { id = id, count = count });

    /// <summary>Asks whether to buy another tally, as long as the question for the last one is open.</summary>
    public void UpdateBuyTigerUI(Release_CurrencyMessageVo? bundle)
    {
        if (Role is not { } role) return;
        if (Screen<Release_PopInfoMediator>() is not { } window || !window.Asks(Text(117))) return;
        if (bundle?.items.Any(static item => item.itemid == Release_Const.ITEM_TIGER) != true) return;
        var request = new Release_PopUpVo
        {
            isTwo = true, strSure = Text(1), strTitle = Text(117),
            fontSize = MediatorMgr.POPUP_FONT_SIZE,
        };
        if (Row<Release_VipConfigVo>(role.vipLevel) is { } vip)
        {
            var tallies = ThreeKindomsWar.Release_ThreeKindomsWarData.Ins;
            var (bought, price) = (tallies.GetBuyNumber(), tallies.GetConsumeNum());
            var left = vip.buy_limit - bought;
            request.isCloseCurWin = left < 1;
            request.content = left < 1 ? Text(113, bought) : Text(116, bought, left, price);
            request.delegateSure = left < 1 ? Recharge.Release_RechargeMediator.OpenPrivileges : () => SendBuyReq(Release_Const.ITEM_TIGER, 1);
        }
        window.UpdateWin(request);
        MediatorMgr.g_Ins.OpenTipsMediator(1165);
    }
}

/// <summary>Names and amounts of anything in the id space, the role's resources included.</summary>
public sealed class Release_ItemManager : Singleton<Release_ItemManager>
{
    public const int EndlessFood = 999999;

    static readonly Dictionary<int, int> s_resourceNames = new()
    {
        [Release_Const.ITEM_GOLD] = 5, [Release_Const.ITEM_COIN] = 179, [Release_Const.ITEM_FOOD] = 180, [Release_Const.ITEM_MARBLE] = 1692,
        [Release_Const.ITEM_IRON] = 1693, [Release_Const.ITEM_EXPERIENCE] = 258, [Release_Const.ITEM_EXPLOIT] = 336,
    };

    public string GetItemName(int itemId)
    {
        if (!s_resourceNames.TryGetValue(itemId, out var text)) return Release_ItemData.g_Ins.GetItem(itemId)?.configVo?.nameChinese ?? "";
        if (Role == null) return "";
        if (itemId == Release_Const.ITEM_EXPLOIT && Military.Release_MilitaryExploitsData.Ins.curMeritMessageVoInfo == null) return "";
        return Text(text);
    }

    public long GetItemNum(int itemId)
    {
        var role = Role;
        return itemId switch
        {
            Release_Const.ITEM_GOLD => role?.gold ?? 0,
            Release_Const.ITEM_COIN => role?.coin ?? 0,
            Release_Const.ITEM_FOOD => role?.food ?? 0,
            Release_Const.ITEM_MARBLE => role?.marble ?? 0,
            Release_Const.ITEM_IRON => role?.ironOre ?? 0,
            Release_Const.ITEM_EXPERIENCE => role?.exp ?? 0,
            Release_Const.ITEM_EXPLOIT => Military.Release_MilitaryExploitsData.Ins.curMeritMessageVoInfo?.levelMerirt ?? 0,
            Release_Const.ITEM_VIP_EXP => role?.vipExp ?? 0,
            _ => Release_ItemData.g_Ins.GetItemCount(itemId),
        };
    }

    /// <summary>A count as the player reads it.</summary>
    public string GetNumText(int itemId, int count) => itemId == Release_Const.ITEM_FOOD && count == EndlessFood ? Text(22) : $"{count}";

    /// <summary>The same with the most that he can hold, where there is such a limit.</summary>
    public string GetNumOfMostText(int itemId, int count) =>
        GetNumText(itemId, count) + (Release_ItemData.g_Ins.GetCapacity(itemId) is { } most and not 0 ? $"/{most}" : "");
}

/// <summary>Hands the changed records that come with many answers to the models that own them.</summary>
public sealed class Release_CurrencyData : Release_BaseData
{
    public static Release_CurrencyData Ins => DataMgr.g_Ins.GetBaseData<Release_CurrencyData>()!;

    public void UpdateResource(Release_CurrencyMessageVo? bundle)
    {
        if (bundle == null)
        {
            Log.Info("BResourceData UpdateResource resourceMessageVo = null");
            return;
        }
        if (bundle.role != null) Release_RoleData.Ins.UpdateCurRole(bundle.role);
        Release_GemData.Ins.UpdateGem(bundle.gems);
        Release_ItemData.g_Ins.UpdateItem(bundle.items);
        Release_EquipData.Ins.UpdateEquip(bundle.equips);
        Release_GeneralData.Ins.UpdateGeneral(bundle.generals);
        GrainPrinting.Release_GrainPrintingData.Ins.UpdateGrainPrintings(bundle.grainPrintings);
    }
}
