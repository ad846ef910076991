using System.Numerics;
using Game.GrainPrintingShop;

namespace Game.Levy;

public enum SacrificeItemType { SliverType = 1, FoodType = 2, stone_coin = 3, stone_gold = 4 }
public enum CritMultiple { Two = 2, Five = 5, Ten = 10 }

public sealed class BSacrificeVo(int typeId, Release_SacrificMessageVo? record)
{
    public readonly int typeId = typeId;
    public Release_SacrificMessageVo? messageVo = record;
    public Release_TreasureConfigVo? configVo => Row<Release_TreasureConfigVo>(typeId);
}

/// <summary>The levy: silver, grain and stones for a daily price that rises, or for a token.</summary>
public sealed class Release_SacrificeData : Release_BaseData
{
    /// <summary>Items that pay for a levy: this plus the kind.</summary>
    public const int Token = 1030400;

    readonly Dictionary<int, BSacrificeVo> dicSacrifice_Vo = [];

    public static Release_SacrificeData Ins => DataMgr.g_Ins.GetBaseData<Release_SacrificeData>()!;

    /// <summary>Gets the kind whose record changed.</summary>
    public Action<int>? UpdateSacrificeDelegate;

    /// <summary>Where on the screen the reward of a kind rises; the levy window sets it while it is open.</summary>
    public Func<int, Vector2>? TipStart;

    public override void Reset()
    {
        UpdateSacrificeDelegate = null;
        dicSacrifice_Vo.Clear();
    }

    public void SendGetSacrifices() => NetManager.Ins.SendSocket(new Release_GetSacrificesSendVo());
    public void SendStartSacrifice(int type, int count) => NetManager.Ins.SendSocket(new Release_StartSacrificeSendVo { type = type, count = count });

    public void UpdateSacrifice(List<Release_SacrificMessageVo> records)
    {
        foreach (var record in records) UpdateSacrifice(record);
    }

    public BSacrificeVo? UpdateSacrifice(Release_SacrificMessageVo? record)
    {
        if (record == null) return null;
        if (!dicSacrifice_Vo.TryGetValue(record.type, out var levy)) dicSacrifice_Vo.Add(record.type, levy = new(record.type, record));
        else if (levy.messageVo is { } kept) kept.UpdateData(record);
        else levy.messageVo = record;
        UpdateSacrificeDelegate?.Invoke(record.type);
        return levy;
    }

    public BSacrificeVo? GetSacrificeVoByType(int type) => dicSacrifice_Vo.GetValueOrDefault(type);

    /// <summary>The price of the next levy, -1 when there is none.</summary>
    public static int GetCosume(BSacrificeVo? levy) => levy is not { configVo: { } row, messageVo: not null } ? -1 : (SacrificeItemType)levy.typeId switch
    {
        SacrificeItemType.SliverType or SacrificeItemType.FoodType => GetIncrease(levy),
        SacrificeItemType.stone_coin or SacrificeItemType.stone_gold => row.cost,
        _ => -1,
    };

    public static int GetIncrease(BSacrificeVo levy) => levy is { configVo: { } row, messageVo: { } record } ? row.PriceAfter(record.leftCount) : 0;

    public static bool GetTipSpriteName(int crit, out string sprite)
    {
        sprite = (CritMultiple)crit switch
        {
            CritMultiple.Two => "word_cs_0003_01", CritMultiple.Five => "word_cs_0003_02", CritMultiple.Ten => "word_cs_0003_03", _ => "",
        };
        return sprite != "";
    }

    public void ShowTip(int type, int crit, int num)
    {
        var (item, life, interval) = (SacrificeItemType)type switch
        {
            SacrificeItemType.SliverType => (Release_Const.ITEM_COIN, 1.5f, 0f),
            SacrificeItemType.FoodType => (Release_Const.ITEM_FOOD, 1.5f, 0f),
            SacrificeItemType.stone_coin => (1000010, 3f, 0.5f),
            SacrificeItemType.stone_gold => (1000011, 3f, 0.5f),
            _ => default,
        };
        if (item == 0) return;
        var start = TipStart?.Invoke(type) ?? new Vector2(0, -200);
        MediatorMgr.g_Ins.OpenTipItemMediator(item, num, start, life, interval);
        if (GetTipSpriteName(crit, out var sprite)) MediatorMgr.g_Ins.OpenTipSpriteMediator(sprite, start, 1, 0, 1);
    }

    /// <summary>The value of the last step that a number reaches; of the very last one where no step holds it.</summary>
    public static int RecursiveMatching(List<(int Threshold, int Value)> pairs, int target, int start)
    {
        for (var i = start; i < pairs.Count - 1; i++)
            if (target >= pairs[i].Threshold && target < pairs[i + 1].Threshold) return pairs[i].Value;
        return pairs[^1].Value;
    }

    public bool IsShowSacrificeRedPoint(int itemId) => itemId is Token + 1 or Token + 2 && MediatorMgr.g_Ins.IsSystemOpen("Release_SacrificeMediator", false)
        && (Release_ItemData.g_Ins.GetItemCount(Token + 1) > 0 || Release_ItemData.g_Ins.GetItemCount(Token + 2) > 0);
}

public sealed class BGetSacrificesReceive : Release_BaseReceive<Release_GetSacrificesMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetSacrificesMessageVo message) => Release_SacrificeData.Ins.UpdateSacrifice(message.sacrifics);
}

public sealed class Release_StartSacrificeReceive : Release_BaseReceive<Release_StartSacrificeMessageVo>
{
    protected override void ProcessDataSuccess(Release_StartSacrificeMessageVo message)
    {
        Release_ItemData.g_Ins.UpdateItem(message.item);
        Release_SacrificeData.Ins.UpdateSacrifice(message.sacrific);
        if (message.role != null) Release_RoleData.Ins.UpdateCurRole(message.role);
        Release_GrainPrintShopData.Ins.updateStoneDel?.Invoke();
        if (message.sacrific != null) Release_SacrificeData.Ins.ShowTip(message.sacrific.type, message.Crit, message.showNum);
    }
}
