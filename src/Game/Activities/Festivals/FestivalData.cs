namespace Game.Activity;

/// <summary>The tasks of a game or shop. An entry keeps its record, so that views that hold it see what changes.</summary>
public abstract class FestivalData : Release_BaseData
{
    public readonly OrderedDictionary<int, InsBctTaskVo> dicInsTaskItem_Vo = [];

    static Release_InsideActivityData Activities => Release_InsideActivityData.Ins;

    /// <summary>The activity has ended. Its window goes on listening for the next one.</summary>
    internal void Forget() => dicInsTaskItem_Vo.Clear();

    public override void Reset() => Forget();

    /// <summary>Files a record, in the activity's own list, too, where screens read it there.</summary>
    protected InsBctTaskVo? Take(Release_TaskMessageVo? record, ActivityType type, Action<Release_TaskMessageVo, ActivityType>? changed, bool isListed = false)
    {
        if (record == null) return null;
        var activity = Activities.GetActivityByActType(type);
        if (!dicInsTaskItem_Vo.TryGetValue(record.taskId, out var entry))
        {
            if (activity == null) return null;
            dicInsTaskItem_Vo[record.taskId] = entry = new(record.taskId, record, activity.actId);
        }
        else if (entry.messageVo is { } kept) kept.UpdateData(record);
        else entry.messageVo = record;
        entry.UpdateInfo();
        if (isListed && activity != null) Activities.UpdateActivityTask(record, activity.actId, false);
        changed?.Invoke(record, type);
        return entry;
    }
}

/// <summary>The visits to the thatched cottage.</summary>
public sealed class Release_ThreeVisitGrassHouseActivityData : FestivalData
{
    public Action? UpdateThreeVisitActivityDelegate;
    public Action<Release_TaskMessageVo, ActivityType>? UpdateThreeVisitActivityItemDelegate;
    public Action<string>? UpdateThreeVisitAskWelfareNumDelegate;

    public static Release_ThreeVisitGrassHouseActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_ThreeVisitGrassHouseActivityData>()!;

    public List<InsBctTaskVo> GetInsShopTaskList => [.. dicInsTaskItem_Vo.Values];

    public override void Reset()
    {
        base.Reset();
        (UpdateThreeVisitActivityDelegate, UpdateThreeVisitActivityItemDelegate, UpdateThreeVisitAskWelfareNumDelegate) = (null, null, null);
    }

    public void UpdateThreeVisitActivity() => UpdateThreeVisitActivityDelegate?.Invoke();

    public void UpdateThreeVisitActivity(List<Release_TaskMessageVo> tasks, ActivityType type)
    {
        foreach (var task in tasks.ToList()) UpdateThreeVisitActivity(task, type);
    }

    public InsBctTaskVo? UpdateThreeVisitActivity(Release_TaskMessageVo? task, ActivityType type) => Take(task, type, UpdateThreeVisitActivityItemDelegate);
    public void UpdateThreeVisitAskWelfareNum(string otherData) => UpdateThreeVisitAskWelfareNumDelegate?.Invoke(otherData);

    public void SendSgmlXFReq(int activityid) => NetManager.Ins.SendSocket(new Release_SgmlXFReqSendVo { activityid = activityid });
    public void SendSgmlQFReq(int activityid, int taskid) =>
        NetManager.Ins.SendSocket(new Release_SgmlQFReqSendVo { activityid = activityid, taskid = taskid });
    public void SendSgmlBuyQJReq(int activityid) => NetManager.Ins.SendSocket(new Release_SgmlBuyQJReqSendVo { activityid = activityid });
}

/// <summary>The oath in the peach garden.</summary>
public sealed class Release_PeachSwornActivityData : FestivalData
{
    public Action? UpdatePeachSwornActivityDelegate;
    public Action<Release_TaskMessageVo, ActivityType>? UpdatePeachSwornActivityItemDelegate;

    public static Release_PeachSwornActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_PeachSwornActivityData>()!;

    public override void Reset()
    {
        base.Reset();
        (UpdatePeachSwornActivityDelegate, UpdatePeachSwornActivityItemDelegate) = (null, null);
    }

    public void UpdatePeachSwornActivity() => UpdatePeachSwornActivityDelegate?.Invoke();

    public void UpdatePeachSwornActivity(List<Release_TaskMessageVo> tasks, ActivityType type)
    {
        foreach (var task in tasks.ToList()) UpdatePeachSwornActivity(task, type);
    }

    public InsBctTaskVo? UpdatePeachSwornActivity(Release_TaskMessageVo? task, ActivityType type) => Take(task, type, UpdatePeachSwornActivityItemDelegate);

    public void SendTYJYBuyReq(int activityid, int type) => NetManager.Ins.SendSocket(new Release_TYJYBuyReqSendVo { activityid = activityid, type = type });
}

/// <summary>The silver turntable, and how its light runs.</summary>
public sealed class Release_SilverTurntableData : FestivalData
{
    public const int Spin = 1;

    public Action<Release_TaskMessageVo, ActivityType>? UpdateSilverTurntableItemDelegate;
    /// <summary>What the last turn has won, null until its answer is there.</summary>
    public List<Release_ShowItemMessageVo>? curRewardItems;

    public int cur_index;             // the slot that is lit, from 0
    public bool isStartTurnTable;     // the light runs
    public bool isFirstGetTarget;     // it has passed the slot on which it will stop
    public float lastItemStartTime;   // for how many seconds it has run
    public float INTERVAL_TIME = 2;   // for how many it runs fast

    public static Release_SilverTurntableData Ins => DataMgr.g_Ins.GetBaseData<Release_SilverTurntableData>()!;

    public override void Reset()
    {
        base.Reset();
        UpdateSilverTurntableItemDelegate = null;
        (cur_index, INTERVAL_TIME) = (0, 2);
        Rest();
    }

    public void Rest() => (isStartTurnTable, isFirstGetTarget, lastItemStartTime) = (false, false, 0);

    public void UpdateSilverTurntableActivity(List<Release_TaskMessageVo> tasks, ActivityType type)
    {
        foreach (var task in tasks.ToList()) UpdateSilverTurntableActivity(task, type);
    }

    public InsBctTaskVo? UpdateSilverTurntableActivity(Release_TaskMessageVo? task, ActivityType type) =>
        Take(task, type, UpdateSilverTurntableItemDelegate, isListed: true);

    public Release_TaskMessageVo? SpinTask => dicInsTaskItem_Vo.GetValueOrDefault(Spin)?.messageVo;
    public bool IsShowSilverTurntableRedPoint => SpinTask is { receiveProgress: > 0 };
}

/// <summary>A shop of a week.</summary>
public abstract class StallData : FestivalData
{
    public Action<ActivityType>? UpdateShopActivityDelegate;
    public Action<Release_TaskMessageVo, ActivityType>? UpdateShopActivityItemDelegate;

    public List<InsBctTaskVo> GetInsShopTaskList => [.. dicInsTaskItem_Vo.Values.Where(static task => task.taskId != 0)];

    public override void Reset()
    {
        base.Reset();
        (UpdateShopActivityDelegate, UpdateShopActivityItemDelegate) = (null, null);
    }

    public void UpdateShopActivity(ActivityType type) => UpdateShopActivityDelegate?.Invoke(type);

    public void UpdateShopActivity(List<Release_TaskMessageVo> tasks, ActivityType type)
    {
        foreach (var task in tasks.ToList()) UpdateShopActivity(task, type);
    }

    public InsBctTaskVo? UpdateShopActivity(Release_TaskMessageVo? task, ActivityType type) => Take(task, type, UpdateShopActivityItemDelegate, isListed: true);
}

public sealed class Release_ShopActivityData : StallData
{
    public static Release_ShopActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_ShopActivityData>()!;
}

public sealed class Release_WarBookActivityData : StallData
{
    public static Release_WarBookActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_WarBookActivityData>()!;
}

// ---- answers ------------------------------------------------------------------------------------------------

/// <summary>The host has laid out his gifts.</summary>
public sealed class Release_SgmlXFRespReceive : Release_BaseReceive<Release_SgmlXFRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_SgmlXFRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_InsideActivityData.Ins.UpdateActivityTasks(vo.activityid, vo.tasks, false);
        Screen<Release_ThreeVisitGrassHouseMediator>()?.RefreshState(true);
    }
}

public sealed class Release_SgmlQFRespReceive : Release_BaseReceive<Release_SgmlQFRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_SgmlQFRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_InsideActivityData.Ins.UpdateOtherData(vo.activityid, vo.otherData);
        Release_InsideActivityData.Ins.UpdateActivityTask(vo.task, vo.activityid, true);
    }
}

public sealed class Release_SgmlBuyQJRespReceive : Release_BaseReceive<Release_SgmlBuyQJRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_SgmlBuyQJRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_InsideActivityData.Ins.UpdateActivityTask(vo.task, vo.activityid, true);
    }
}

public sealed class Release_TYJYBuyRespReceive : Release_BaseReceive<Release_TYJYBuyRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_TYJYBuyRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_InsideActivityData.Ins.UpdateActivityTask(vo.task, vo.activityid, true);
    }
}
