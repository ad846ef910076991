using Game.Else;

namespace Game.Activity;

/// <summary>A tab of a fund, from whichever table it comes. Its lists have an entry for each goal.</summary>
public sealed record FundTab(string Name, List<int> Texts, string Codes, string Requirement, string Param1, string Param2, string Reward, string Number)
{
    public static FundTab? Of(Release_Act_insideMessageVo? row) =>
        row == null ? null : new(row.name, row.GetDesIDList, row.details1, row.requirement, row.param1, row.param2, row.reward, row.number);

    public static FundTab? Of(Release_ActFundConfigVo? row) =>
        row == null ? null : new(row.name, row.GetDesIDList(), row.details1, row.requirement, row.param1, row.param2, row.reward, row.number);
}

/// <summary>What a fund costs, the VIP level that it asks for, 0 for none, and what all its goals pay.</summary>
public readonly record struct FundTerms(int Gold, int Vip, int Returns)
{
    public static FundTerms? Read(string? details) => Cells.AllInts(details ?? "", '|') is [var gold, var vip, var returns] ? new(gold, vip, returns) : null;
}

/// <summary>
/// A fund: bought once for gold, it pays for goals that are reached in weeks. A goal's number tells its tab and, with two digits, its place there.
/// </summary>
public abstract class FundData : Release_BaseData
{
    readonly OrderedDictionary<int, OrderedDictionary<int, Release_TaskMessageVo>> dicInsTaskItem_Vo = [];

    public IEnumerable<int> Tabs => dicInsTaskItem_Vo.Keys;

    public abstract string Title { get; }
    public abstract FundTerms? Terms { get; }
    public abstract bool IsBought { get; }
    /// <summary>How many players have bought it; null where that isn't shown.</summary>
    public abstract int? Buyers { get; }
    /// <summary>Null for a fund that stays.</summary>
    public virtual DateTime? StopTime => null;
    public abstract FundTab? TabOf(int tab);
    public abstract void Buy();
    public abstract void Claim(int taskId);

    protected abstract void RefreshRedPoint(BMenuUpMediatorView menu);

    public static int GetTabIDByTaskID(int taskId) => taskId / 100;
    public static int GetTaskIndexByTaskID(int taskId) => taskId % 100;

    public override void Reset() => dicInsTaskItem_Vo.Clear();

    protected void Store(Release_TaskMessageVo task)
    {
        if (GetTabIDByTaskID(task.taskId) is not (not 0 and var tab)) return;
        if (!dicInsTaskItem_Vo.TryGetValue(tab, out var tasks)) dicInsTaskItem_Vo[tab] = tasks = [];
        if (tasks.TryGetValue(task.taskId, out var kept)) kept.UpdateData(task);
        else tasks[task.taskId] = task;
    }

    protected void Tell()
    {
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_GROWTH_FUND_ACTIVITY);
        if (Screen<Release_MenuMediator>() is { menuUpMediatorView: { } menu }) RefreshRedPoint(menu);
    }

    /// <summary>What can be claimed first, what was claimed last.</summary>
    public List<Release_TaskMessageVo> GetActivityTaskList(int tab)
    {
        var tasks = dicInsTaskItem_Vo.GetValueOrDefault(tab)?.Values ?? Enumerable.Empty<Release_TaskMessageVo>();
        return [.. tasks.Order(Comparer<Release_TaskMessageVo>.Create(SortUtil.CompareTask))];
    }

    public bool HasNews(int tab) =>
        dicInsTaskItem_Vo.GetValueOrDefault(tab)?.Values.Any(static task => task is { progress: 1, receiveProgress: not 1 }) == true;
    public bool IsShowGrowthFundRedPoint => Tabs.Any(HasNews);
}

/// <summary>The fund that is an activity. Its purchase is a task, too.</summary>
public sealed class Release_GrowthFundActivityData : FundData
{
    public const int GrowthFundID = 4201;

    /// <summary>An entry of a row that shows how many have bought it.</summary>
    internal const string ShowsBuyers = "999";

    Release_TaskMessageVo? purchase;

    public static Release_GrowthFundActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_GrowthFundActivityData>()!;

    static InsideActVo? Activity => Release_InsideActivityData.Ins.GetActivityByActType(ActivityType.GrowthFund);
    static Release_Act_insideMessageVo? Row(int id) => Activity?.messageVo.dicActs.GetValueOrDefault(id);

    public override string Title => Activity?.messageVo.name ?? "";
    public override FundTerms? Terms => FundTerms.Read(Row(GrowthFundID)?.details2);
    public override bool IsBought => purchase?.progress == 1;
    public override int? Buyers =>
        Activity?.messageVo.acts.Exists(static row => row.details1.Split(';').Contains(ShowsBuyers)) == true ? purchase?.achieve : null;
    public override DateTime? StopTime => Activity?.messageVo.stopTime;
    public override FundTab? TabOf(int tab) => FundTab.Of(Row(tab));

    public override void Reset()
    {
        base.Reset();
        purchase = null;
    }

    public void UpdateGrowthFundActivity(List<Release_TaskMessageVo> tasks)
    {
        foreach (var task in tasks)
            if (task.taskId != GrowthFundID) Store(task);
            else if (purchase == null) purchase = task;
            else purchase.UpdateData(task);
        Tell();
    }

    public void UpdateConfig() => Tell();

    public override void Buy()
    {
        if (Activity is { } activity) SendBuyGrowthFoundReq(activity.actId);
    }

    public override void Claim(int taskId)
    {
        if (Activity is { } activity) Release_ActivityData.Ins.SendReceiveAward(activity.actId, taskId);
    }

    public void SendBuyGrowthFoundReq(int activityId) => NetManager.Ins.SendSocket(new Release_BuyGrowthFoundReqSendVo { activityId = activityId });
    protected override void RefreshRedPoint(BMenuUpMediatorView menu) => menu.RefreshGrowthFundRedPointShow();
}

/// <summary>The second fund. The realm keeps it by itself, and its tabs stand in a table of the client.</summary>
public sealed class Release_GrowthFundOtherActivityData : FundData
{
    const int Fund = 6601;

    Release_GrowthFundOtherMessageVo record = new();

    public static Release_GrowthFundOtherActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_GrowthFundOtherActivityData>()!;

    static Release_ActFundConfigVo? Row(int id) => Row<Release_ActFundConfigVo>(id);

    public override string Title => Row(Fund)?.name ?? "";
    public override FundTerms? Terms => FundTerms.Read(Row(Fund)?.details2);
    public override bool IsBought => record.hadBuy == 1;
    public override int? Buyers => CountsBuyers ? record.purchaseCount : null;

    static bool CountsBuyers => Release_ConfigManager.g_Ins.GetList<Release_ActFundConfigVo>()
        ?.Exists(static row => row.GetDetail1List().Contains(Release_GrowthFundActivityData.ShowsBuyers)) == true;

    public override FundTab? TabOf(int tab) => FundTab.Of(Row(tab));

    public override void Reset()
    {
        base.Reset();
        record = new();
    }

    /// <summary>A record replaces the last one, but brings only the goals that have changed.</summary>
    public void UpdateGrowthFund(Release_GrowthFundOtherMessageVo? messageVo)
    {
        if (messageVo == null) return;
        record = messageVo;
        foreach (var task in messageVo.tasks) Store(task);
        Tell();
    }

    public override void Buy() => SendBuyGrowthFoundReq();
    public override void Claim(int taskId) => SendReceiveGrowthFundAwardReq(taskId);

    public void SendBuyGrowthFoundReq() => NetManager.Ins.SendSocket(new Release_BuyGrowthFoundOtherReqSendVo());
    public void SendReceiveGrowthFundAwardReq(int taskId) => NetManager.Ins.SendSocket(new Release_ReceiveGrowthFundAwardReqSendVo { taskId = taskId });
    protected override void RefreshRedPoint(BMenuUpMediatorView menu) => menu.RefreshGrowthFundOtherRedPointShow();
}

public sealed class Release_BuyGrowthFoundRespReceive : Release_BaseReceive<Release_BuyGrowthFoundRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_BuyGrowthFoundRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_InsideActivityData.Ins.UpdateActivityTasks(vo.activityId, vo.tasks, true);
    }
}

public sealed class Release_BuyGrowthFoundActRespReceive : Release_BaseReceive<Release_BuyGrowthFoundActRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_BuyGrowthFoundActRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_GrowthFundOtherActivityData.Ins.UpdateGrowthFund(vo.growthFund);
    }
}

public sealed class Release_ReceiveGrowthFundAwardRespReceive : Release_BaseReceive<Release_ReceiveGrowthFundAwardRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveGrowthFundAwardRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.items);
        Release_GrowthFundOtherActivityData.Ins.UpdateGrowthFund(vo.growthFund);
    }
}

public sealed class Release_PushGrowthFundReceive : Release_BaseReceive<Release_PushGrowthFundMessageVo>
{
    protected override void ProcessDataSuccess(Release_PushGrowthFundMessageVo vo) => Release_GrowthFundOtherActivityData.Ins.UpdateGrowthFund(vo.growthFund);
}
