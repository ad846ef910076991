namespace Game.Activity;

/// <summary>The panel of offers.</summary>
public sealed partial class Release_ActivityMediator
{
    readonly Dictionary<int, Release_ComponentActivityShopView> dicActivityShopItem = [];

    Release_Sprite sp_shop_bg = null!;
    Release_Label lbl_shop_Title = null!, lbl_shop_tip = null!;
    Release_ScrollPanel spl_shop_items = null!;

    void UpdateShopActivity(Release_DBOActivityInfoMessageVo record)
    {
        lbl_shop_Title.Text = record.name;
        Introduce(record, lbl_shop_tip, sp_shop_bg);
        var tasks = GetActivityTaskList(record.id);
        if (tasks.Count == 0) return;
        spl_shop_items.ClearItem();
        dicActivityShopItem.Clear();
        foreach (var task in tasks)
            if (spl_shop_items.AddItem<Release_ComponentActivityShopView>() is { } row) (dicActivityShopItem[task.taskId] = row).UpdateUI(task);
        spl_shop_items.Reposition(true, false);
    }

    void UpdateShopActivityTask(int activityId, List<Release_TaskMessageVo>? changed)
    {
        if (activityId != CurActivityID) return;
        foreach (var task in changed ?? []) dicActivityShopItem.GetValueOrDefault(task.taskId)?.UpdateUI(task);
    }
}

public sealed class Release_ComponentActivityShopView : OfferRow
{
    public BctTaskVo? curBctTaskVo;

    public void UpdateUI(BctTaskVo offer)
    {
        curBctTaskVo = offer;
        if (offer is { messageVo: { } task, rewardConfigVo: { } goods }) Show(task, goods.ids.Zip(goods.nums), goods.discounts);
    }

    public void UpdateUI(Release_TaskMessageVo task)
    {
        if (curBctTaskVo == null) return;
        curBctTaskVo.messageVo = task;
        ShowLeft(task);
    }

    /// <summary>Gold is spent only after a question, unless the player wants none.</summary>
    protected override void Buy()
    {
        if (curBctTaskVo is not { messageVo: { } task, rewardConfigVo: { } goods } offer) return;
        if (task.receiveProgress == 1)
        {
            Log.Info("购买次数到达上限");
            return;
        }
        if (PriceOf(task) is not var (currency, count) || !CanPay(currency, count)) return;
        var names = string.Concat(goods.ids.Select(static id => ItemLook.Of(id)?.Name));
        var question = Question($"{currency.nameChinese}*{count}", names);
        MediatorMgr.g_Ins.AskWhile(() => Release_ActivityData.Ins.get(offer.activityId) != null, () => MediatorMgr.g_Ins.CheckConsumeItemIsEnough(
            () => Release_ActivityData.Ins.SendReceiveAward(offer.activityId, offer.taskId), currency.id, count, true, question, Text(63)));
    }
}
