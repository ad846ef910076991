using Game.Recharge;

namespace Game.Activity;

/// <summary>The gift bags of one kind of activity. Each is on sale for a while, so many times to a player, for gold or for money.</summary>
public abstract class GiftBagData(ActivityType type, int changed) : Release_BaseData
{
    const int ForMoney = 1;

    /// <summary>The bags in the order in which they came, each with its row.</summary>
    public readonly OrderedDictionary<int, InsBctTaskVo> dicInsBctTaskVo = [];
    int m_TempTaskId;

    protected InsideActVo? Activity => Release_InsideActivityData.Ins.GetActivityByActType(type);

    /// <summary>The bag that the latest event was about.</summary>
    public int GetTempTaskId() => m_TempTaskId;

    public override void Reset()
    {
        dicInsBctTaskVo.Clear();
        m_TempTaskId = 0;
    }

    public virtual void UpdateActivity(List<Release_TaskMessageVo> tasks)
    {
        foreach (var task in tasks) UpdateActivity(task);
    }

    public InsBctTaskVo? UpdateActivity(Release_TaskMessageVo? task)
    {
        if (task == null) return null;
        var activity = Activity;
        if (activity?.messageVo is { } record && record.dicActs.TryGetValue(task.taskId, out var row)
            && Cells.AllInts(row.details1, '|') is [var opens, var lasts, ..])
        {
            task.startTime = record.startTime.AddMinutes(opens);
            task.stopTime = record.startTime.AddMinutes(opens + lasts);
        }
        if (dicInsBctTaskVo.TryGetValue(task.taskId, out var bag))
        {
            if (bag.messageVo is { } kept) kept.UpdateData(task);
            else bag.messageVo = task;
        }
        else if (activity == null) return null;
        else dicInsBctTaskVo[task.taskId] = bag = new(task.taskId, task, activity.actId);
        bag.UpdateInfo();
        m_TempTaskId = task.taskId;
        EventMgr.g_Ins.RefreshGlobal(changed);
        return bag;
    }

    public InsBctTaskVo? GetInsBctTaskVo(int taskId)
    {
        if (dicInsBctTaskVo.TryGetValue(taskId, out var bag)) return bag;
        Log.Info("GetLimitTimeGift Error : " + taskId);
        return null;
    }

    public virtual List<InsBctTaskVo> GetInsBctTaskVoList() => [.. dicInsBctTaskVo.Values];

    // ---- a bag --------------------------------------------------------------------------------------------------

    /// <summary>How often the player may still buy it; none without its row.</summary>
    public static int Left(InsBctTaskVo bag) => Left(bag.insideConfigVo, bag.messageVo);
    protected static int Left(Release_Act_insideMessageVo? row, Release_TaskMessageVo? task) =>
        row == null || task == null ? 0 : Cells.AllInts(row.details2, '|')[0] - task.achieve;

    /// <summary>What is in it is worth so much.</summary>
    public static string Worth(InsBctTaskVo bag) => bag.insideConfigVo?.details2.Split('|')[^1] ?? "";

    public static List<(int, int)> Rewards(InsBctTaskVo bag) => bag.insideConfigVo is { } row ? [.. row.GetRewardList.Zip(row.GetNumberList)] : [];

    public static bool HasEnded(InsBctTaskVo bag) => bag.messageVo is not { } task || TimeSystemMgr.g_Ins.ServerTime >= task.stopTime;
    public static bool IsOnOffer(InsBctTaskVo bag) => !HasEnded(bag) && Left(bag) > 0;

    /// <summary>Either for money, with the product to order, or for gold.</summary>
    static (int Kind, int[] Price) PriceOf(InsBctTaskVo bag) =>
        bag.insideConfigVo?.cost1.Split(';') is [var kind, var price] ? (GameUtil.IntParse(kind), [.. Cells.AllInts(price, '|')]) : (0, [0]);

    /// <summary>The price in words, null for a product that nobody knows.</summary>
    public static string? PriceText(InsBctTaskVo bag)
    {
        var (kind, price) = PriceOf(bag);
        if (kind != ForMoney) return price[0] + Text(5);
        if (Row<Release_RechargeConfigVo>(price[0]) is { } product) return Text(175, product.money);
        Log.Info($"没有该充值类型：{price[0] / 100}");
        return null;
    }

    /// <summary>Orders what costs money; for gold it asks first. <paramref name="close"/> makes way for the shop when there is too little.</summary>
    public void Buy(int bagId, Action close)
    {
        if (Activity == null || dicInsBctTaskVo.GetValueOrDefault(bagId) is not { messageVo: { } task, insideConfigVo: { } row } bag) return;
        if (TimeSystemMgr.g_Ins.ServerTime < task.startTime)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(1662);
            return;
        }
        if (HasEnded(bag)) return;
        var (kind, price) = PriceOf(bag);
        if (kind == ForMoney)
        {
            Release_RechargeData.Ins.clickRechargeId = price[0];
            Release_RechargeData.Ins.SendGetOrderReq(price[0]);
            return;
        }
        MediatorMgr.g_Ins.AskWhile(() => Activity != null && !HasEnded(bag), () => MediatorMgr.g_Ins.CheckConsumeItemIsEnough(
            () => Release_ActivityData.Ins.SendReceiveAward(bag.activityId, bagId),
            Release_Const.ITEM_GOLD, price[0], true, OfferRow.Question($"{Text(5)}*{price[0]}", row.name), Text(63), close));
    }
}

/// <summary>Bags of a few hours or days, for everybody.</summary>
public sealed class Release_LimitTimeGifgBagData() : GiftBagData(ActivityType.LimitTimeGift, EventID.E_UPDATE_LIMIT_TIME_GIFT_BAG)
{
    public static Release_LimitTimeGifgBagData Ins => DataMgr.g_Ins.GetBaseData<Release_LimitTimeGifgBagData>()!;
}

/// <summary>Bags that are shown from a level on, and as long as they can be bought.</summary>
public abstract class LevelledGiftBagData(ActivityType type, int changed) : GiftBagData(type, changed)
{
    public override List<InsBctTaskVo> GetInsBctTaskVoList() => [.. dicInsBctTaskVo.Values.Where(CheckTaskShow)];

    public static bool CheckTaskShow(InsBctTaskVo bag) => IsShown(bag.insideConfigVo, bag.messageVo);

    /// <summary>The menu has a button for it. What this model holds is newer than what the activity began with.</summary>
    public bool CheckOpen(InsideActVo activity) => activity.tasks?.Exists(task =>
        IsShown(activity.messageVo.dicActs.GetValueOrDefault(task.taskId), dicInsBctTaskVo.GetValueOrDefault(task.taskId)?.messageVo ?? task)) == true;

    static bool IsShown(Release_Act_insideMessageVo? row, Release_TaskMessageVo? task) =>
        Left(row, task) > 0 && Role?.level >= Cells.AllInts(row!.details2, '|').ElementAtOrDefault(1);
}

public sealed class Release_LevelGifgBagData() : LevelledGiftBagData(ActivityType.LevelGift, EventID.E_UPDATE_LEVEL_GIFT_BAG)
{
    public static Release_LevelGifgBagData g_Ins => DataMgr.g_Ins.GetBaseData<Release_LevelGifgBagData>()!;
}

public sealed class Release_FightGifgBagData() : LevelledGiftBagData(ActivityType.FightGift, EventID.E_UPDATE_FIGHT_GIFT_BAG)
{
    public static Release_FightGifgBagData g_Ins => DataMgr.g_Ins.GetBaseData<Release_FightGifgBagData>()!;

    public override void UpdateActivity(List<Release_TaskMessageVo> tasks)
    {
        SortUtil.Sort(tasks);
        base.UpdateActivity(tasks);
    }
}
