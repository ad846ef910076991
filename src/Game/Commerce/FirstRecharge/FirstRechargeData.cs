namespace Game.Activity;

/// <summary>The gifts of the very first purchase, which an activity keeps.</summary>
public sealed class Release_FirstRechargeActivityData : Release_BaseData
{
    public static Release_FirstRechargeActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_FirstRechargeActivityData>()!;

    public readonly Dictionary<int, BctTaskVo> dicFirstRechargeItem_Vo = [];
    public Action<Release_TaskMessageVo, int>? UpdateFirstRechargeDelegate;
    public Action<int, string>? UpdateActivityOtherDataDelegate;

    public override void Reset()
    {
        dicFirstRechargeItem_Vo.Clear();
        UpdateFirstRechargeDelegate = null;
        UpdateActivityOtherDataDelegate = null;
    }

    public void UpdateFirstRecharge(List<Release_TaskMessageVo> tasks)
    {
        foreach (var task in tasks) UpdateFirstRecharge(task);
    }

    public BctTaskVo? UpdateFirstRecharge(Release_TaskMessageVo? task)
    {
        if (task == null) return null;
        if (!dicFirstRechargeItem_Vo.TryGetValue(task.taskId, out var entry))
        {
            if (Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.FirstChargeReward) is not { } activity) return null;
            dicFirstRechargeItem_Vo[task.taskId] = entry = new(task.taskId, task, activity.actId);
        }
        else if (entry.messageVo == null) entry.messageVo = task;
        else entry.messageVo.UpdateData(task);
        entry.UpdateInfo();
        UpdateFirstRechargeDelegate?.Invoke(task, entry.activityId);
        return entry;
    }

    public void UpdateActivityOtherData(int activityId, string otherData) => UpdateActivityOtherDataDelegate?.Invoke(activityId, otherData);
}

/// <summary>The stage of the offer that is shown.</summary>
public sealed class BCurFirstRechargeOtherMessageVo
{
    const int Row = 10001;

    public int state;
    public Release_FirstRechargeMessageVo messageVo = new();
    public readonly Release_ActFirstConfigVo? configVo = Row<Release_ActFirstConfigVo>(Row);
}

/// <summary>A day of a stage, with its rewards.</summary>
public sealed class BFirstRechargeOtherTaskVo
{
    public int taskId, state;
    public Release_TaskMessageVo? messageVo = new();
    public Release_RewardConfigMessageVo rewardConfigVo = new();

    public bool CanClaim => messageVo is { receiveProgress: <= 0, progress: > 0 };

    public void UpdateInfo(int taskId, Release_TaskMessageVo? record, int state)
    {
        (this.taskId, messageVo, this.state) = (taskId, record, state);
        rewardConfigVo = new() { taskId = taskId };
        if (record == null || new BCurFirstRechargeOtherMessageVo().configVo is not { } row) return;
        if (row.SlotsOf(state) is not { } slots || taskId < 1 || taskId > slots.Count) return;
        rewardConfigVo.ids = [.. row.GetRewardIdByIndex(slots[taskId - 1])];
        rewardConfigVo.nums = [.. row.GetRewardNumByIndex(slots[taskId - 1])];
    }
}

/// <summary>The offer that goes on after it: stages that each wait for a purchase, with a gift for each day from then on.</summary>
public sealed class Release_FirstRechargeOtherData : Release_BaseData
{
    public static Release_FirstRechargeOtherData Ins => DataMgr.g_Ins.GetBaseData<Release_FirstRechargeOtherData>()!;

    /// <summary>Null once the offer has ended.</summary>
    public BCurFirstRechargeOtherMessageVo? curFirstRechargeOtherMessageVo = new();
    public readonly OrderedDictionary<int, BFirstRechargeOtherTaskVo> dicTaskVo = [];
    public Action? UpdateAllFirstRechargeOtherDelegate, UpdateOneFirstRechargeOtherDelegate;

    static Else.BMenuUpMediatorView? Menu => Screen<Else.Release_MenuMediator>()?.menuUpMediatorView;

    public List<BFirstRechargeOtherTaskVo> GetList => [.. dicTaskVo.Values];
    public bool IsShowRedPoint => dicTaskVo.Values.Any(static day => day.CanClaim);

    public override void Reset()
    {
        UpdateAllFirstRechargeOtherDelegate = UpdateOneFirstRechargeOtherDelegate = null;
        dicTaskVo.Clear();
        curFirstRechargeOtherMessageVo = new();
    }

    public void SendReceiveFirstRechargeAwardReq(int taskId) => NetManager.Ins.SendSocket(new Release_ReceiveFirstRechargeAwardReqSendVo { taskId = taskId });

    public void UpdateFirstRechargeOther(Release_FirstRechargeMessageVo? record)
    {
        if (record is { taskList.Count: > 0 } && curFirstRechargeOtherMessageVo is { } offer)
        {
            SetDays(record.taskList);
            if (offer.state < record.stage) Begin(offer, record);
            else if (offer.state == record.stage) Change(record);
        }
        else End();
        Menu?.RefreshFirstRechargeOtherRedPointShow();
    }

    /// <summary>The second day begins when that of the purchase ends.</summary>
    internal static void SetDays(List<Release_TaskMessageVo> days)
    {
        if (days is not [{ progress: > 0 } first, ..]) return;
        for (var day = 1; day < days.Count; day++) days[day].execTime = first.execTime.Date.AddDays(day).AddSeconds(-1);
    }

    void Begin(BCurFirstRechargeOtherMessageVo offer, Release_FirstRechargeMessageVo record)
    {
        (offer.messageVo, offer.state) = (record, record.stage);
        dicTaskVo.Clear();
        foreach (var task in record.taskList) dicTaskVo.TryAdd(task.taskId, Day(task, record.stage));
        UpdateAllFirstRechargeOtherDelegate?.Invoke();
    }

    void Change(Release_FirstRechargeMessageVo record)
    {
        foreach (var task in record.taskList)
            if (dicTaskVo.ContainsKey(task.taskId)) dicTaskVo[task.taskId] = Day(task, record.stage);
        UpdateOneFirstRechargeOtherDelegate?.Invoke();
    }

    static BFirstRechargeOtherTaskVo Day(Release_TaskMessageVo task, int stage)
    {
        var day = new BFirstRechargeOtherTaskVo();
        day.UpdateInfo(task.taskId, task, stage);
        return day;
    }

    void End()
    {
        curFirstRechargeOtherMessageVo = null;
        if (Screen<Release_FirstRechargeOtherActivityMediator>() is { isInit: true } window) window.Close();
        Menu?.RefreshActivityBtn(0);
    }
}

public sealed class Release_ReceiveFirstRechargeAwardRespReceive : Release_BaseReceive<Release_ReceiveFirstRechargeAwardRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveFirstRechargeAwardRespMessageVo vo)
    {
        Release_FirstRechargeOtherData.Ins.UpdateFirstRechargeOther(vo.firstRecharge);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.items);
        General.Release_RecruitSuccessMediator.Introduce(vo.items);
    }
}

public sealed class Release_FirstRechargePushReceive : Release_BaseReceive<Release_FirstRechargePushMessageVo>
{
    protected override void ProcessDataSuccess(Release_FirstRechargePushMessageVo vo) =>
        Release_FirstRechargeOtherData.Ins.UpdateFirstRechargeOther(vo.firstRecharge);
}
