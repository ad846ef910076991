namespace Game.Activity;

/// <summary>A goal or reward with the record of how it stands.</summary>
public abstract class VitalityRecord<TRow>(int id, Release_TaskMessageVo? record) where TRow : Release_BaseConfigVo
{
    public int taskId = id;
    public Release_TaskMessageVo? messageVo = record;
    protected TRow? Row = Row<TRow>(id);

    public bool IsClaimable => messageVo is { progress: not 0, receiveProgress: 0 };

    public void Merge(Release_TaskMessageVo record)
    {
        if (messageVo is { } kept) kept.UpdateData(record);
        else messageVo = record;
    }
}

/// <summary>A daily task.</summary>
public sealed class BVitalityVo(int id, Release_TaskMessageVo? record) : VitalityRecord<Release_ActivityConfigVo>(id, record), IComparable
{
    public Release_ActivityConfigVo? activityConfigVo => Row;

    public int CompareTo(object? other) => (Row?.sort ?? 0).CompareTo(((BVitalityVo)other!).Row?.sort ?? 0);
}

/// <summary>A box that opens at so many points.</summary>
public sealed class BVitalityNumVo(int id, Release_TaskMessageVo? record) : VitalityRecord<Release_ActivityRewardConfigVo>(id, record)
{
    public Release_ActivityRewardConfigVo? actRewardConfigVo => Row;
}

/// <summary>A weekly reward.</summary>
public sealed class BVitalityWeekVo(int id, Release_TaskMessageVo? record) : VitalityRecord<Release_ActivityWeekConfigVo>(id, record)
{
    public Release_ActivityWeekConfigVo? configVo => Row;
}

/// <summary>The day's goals and their boxes, and the rewards of the week.</summary>
public sealed class Release_VitalityData : Release_BaseData
{
    public const int Box = 0, Week = 1;

    public static Release_VitalityData Ins => DataMgr.g_Ins.GetBaseData<Release_VitalityData>()!;

    public readonly Records<int, BVitalityVo, Release_TaskMessageVo> dicVitalityItem_Vo =
        Keep<BVitalityVo, Release_ActivityConfigVo>(static task => new(task.taskId, task));
    public readonly Records<int, BVitalityNumVo, Release_TaskMessageVo> dicVitalityNumItem_Vo =
        Keep<BVitalityNumVo, Release_ActivityRewardConfigVo>(static task => new(task.taskId, task));
    public readonly Records<int, BVitalityWeekVo, Release_TaskMessageVo> dicVitalityWeekItem_Vo =
        Keep<BVitalityWeekVo, Release_ActivityWeekConfigVo>(static task => new(task.taskId, task));
    public int vitalityValue, vitalityWeekValue;
    int m_TempVitalityId;

    public int GetTempVitalityId => m_TempVitalityId;

    static Records<int, T, Release_TaskMessageVo> Keep<T, TRow>(Func<Release_TaskMessageVo, T> create)
        where T : VitalityRecord<TRow> where TRow : Release_BaseConfigVo =>
        new(static task => task.taskId, create, static (held, task) => held.Merge(task));

    public override void Reset()
    {
        dicVitalityItem_Vo.Clear();
        dicVitalityNumItem_Vo.Clear();
        dicVitalityWeekItem_Vo.Clear();
        vitalityValue = vitalityWeekValue = m_TempVitalityId = 0;
    }

    /// <summary>What the old day brought is gone, and the realm says how the new one stands.</summary>
    public void BeginDay()
    {
        dicVitalityItem_Vo.Clear();
        dicVitalityNumItem_Vo.Clear();
        vitalityValue = 0;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_WEEK_VITALITY);
        SendGetVitalityInfo();
    }

    // ---- records ----------------------------------------------------------------------------------------------

    public void UpdateVitality(List<Release_TaskMessageVo> tasks) => dicVitalityItem_Vo.Take(tasks);
    public BVitalityVo? UpdateVitality(Release_TaskMessageVo? task) => dicVitalityItem_Vo.Take(task);

    public void UpdateVitalityNum(List<Release_TaskMessageVo> tasks)
    {
        foreach (var task in tasks) UpdateVitalityNum(task);
    }

    public BVitalityNumVo? UpdateVitalityNum(Release_TaskMessageVo? task)
    {
        if (dicVitalityNumItem_Vo.Take(task) is not { } box) return null;
        m_TempVitalityId = box.taskId;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_VITALITY_ID);
        return box;
    }

    public void UpdateWeekVitality(List<Release_TaskMessageVo> tasks)
    {
        dicVitalityWeekItem_Vo.Take(tasks);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_WEEK_VITALITY);
    }

    public BVitalityWeekVo? UpdateWeekVitality(Release_TaskMessageVo? task) => dicVitalityWeekItem_Vo.Take(task);

    public void UpdateVitalityValue(int value) => vitalityValue = value;
    public void UpdateVitalityWeekValue(int value) => vitalityWeekValue = value;

    // ---- questions --------------------------------------------------------------------------------------------

    /// <summary>In their order, those that are done last.</summary>
    public List<BVitalityVo> GetVitalitySortedList =>
        [.. dicVitalityItem_Vo.Values.Order().OrderBy(static task => task.messageVo?.progress >= task.activityConfigVo?.number)];
    public List<BVitalityNumVo> GetVitalityNumVoList => [.. dicVitalityNumItem_Vo.Values];
    public List<BVitalityWeekVo> GetVitalityWeekList => [.. dicVitalityWeekItem_Vo.Values];

    public bool HasOpenBox => dicVitalityNumItem_Vo.Values.Any(static box => box.IsClaimable);
    public bool HasOpenWeek => dicVitalityWeekItem_Vo.Values.Any(static week => week.IsClaimable);
    public bool IsShowVitalityRedPoint(int taskId) => HasOpenBox || HasOpenWeek;

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendGetVitalityInfo() => NetManager.Ins.SendSocket(new Release_GetVitalityInfoSendVo());
    public void SendReceiveVitalityAward(int taskID, int type) =>
        NetManager.Ins.SendSocket(new Release_ReceiveVitalityAwardSendVo { taskID = taskID, type = type });
}

public sealed class Release_GetVitalityInfoReceive : Release_BaseReceive<Release_GetVitalityInfoMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetVitalityInfoMessageVo vo)
    {
        var data = Release_VitalityData.Ins;
        data.UpdateVitalityValue(vo.vitalNum);
        data.UpdateVitalityWeekValue(vo.weekVitalNum);
        data.UpdateVitality(vo.vitaltasks);
        data.UpdateVitalityNum(vo.vitalNumtasks);
        data.UpdateWeekVitality(vo.weekVitalNumTasks);
    }
}

public sealed class Release_ReceiveVitalityAwardReceive : Release_BaseReceive<Release_ReceiveVitalityAwardMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveVitalityAwardMessageVo vo)
    {
        if (vo.type == Release_VitalityData.Week) Release_VitalityData.Ins.UpdateWeekVitality(vo.task is { } week ? [week] : []);
        else if (vo.type == Release_VitalityData.Box) Release_VitalityData.Ins.UpdateVitalityNum(vo.task);
        else Log.Error("没有该活跃类型的应答：" + vo.type);
        Item.Release_CurrencyData.Ins.UpdateResource(vo.resource);
    }
}

public sealed class Release_VitalTaskChangedNotifyReceive : Release_BaseReceive<Release_VitalTaskChangedNotifyMessageVo>
{
    protected override void ProcessDataSuccess(Release_VitalTaskChangedNotifyMessageVo vo)
    {
        var data = Release_VitalityData.Ins;
        data.UpdateVitalityNum(vo.vitalNumtasks);
        data.UpdateVitalityValue(vo.vitalNum);
        data.UpdateVitalityWeekValue(vo.vitalWeekNum);
        data.UpdateVitality(vo.vitaltask);
        data.UpdateWeekVitality(vo.weekVitalNumtasks);
    }
}
