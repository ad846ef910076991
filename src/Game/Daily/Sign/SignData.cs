using Game.Activity;

namespace Game.Sign;

/// <summary>The days of the seven-day sign-in, each a task of its activity.</summary>
public sealed class Release_SignData : Release_BaseData
{
    /// <summary>What has been claimed of a day.</summary>
    public const int Nothing = 0, Ordinary = 1, All = 2;

    public static Release_SignData Ins => DataMgr.g_Ins.GetBaseData<Release_SignData>()!;

    public readonly Dictionary<int, BctTaskVo> dicSignItem_Vo = [];
    public Action<Release_TaskMessageVo>? UpdateSignItemDelegate;
    int m_TempTaskID;

    public int GetTempTaskID => m_TempTaskID;
    public List<BctTaskVo> GetSignSortedList => [.. dicSignItem_Vo.Values.Order()];

    static BDBOActVo? Activity => Release_DBOActivityData.Ins.GetActivityByActType(ActivityType.SevenSign);

    public override void Reset()
    {
        UpdateSignItemDelegate = null;
        dicSignItem_Vo.Clear();
    }

    public void UpdateSign(List<Release_TaskMessageVo> records)
    {
        foreach (var record in records) UpdateSign(record);
    }

    public BctTaskVo? UpdateSign(Release_TaskMessageVo? record)
    {
        if (record == null) return null;
        if (!dicSignItem_Vo.TryGetValue(record.taskId, out var day))
        {
            if (Activity is not { } activity) return null;
            dicSignItem_Vo[record.taskId] = day = new(record.taskId, record, activity.actId);
        }
        else if (day.messageVo == null) day.messageVo = record;
        else day.messageVo.UpdateData(record);
        day.UpdateInfo();
        m_TempTaskID = record.taskId;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_SIGN);
        return day;
    }

    public static bool HasVipFor(BctTaskVo day) => Role is { } role && role.vipLevel >= GameUtil.IntParse(day.rewardConfigVo?.requirement ?? "");

    static bool IsClaimable(BctTaskVo day) => day.messageVo is { progress: 1 } task
        && (task.receiveProgress == Nothing || task.receiveProgress == Ordinary && HasVipFor(day));

    public BctTaskVo? FirstClaimable => GetSignSortedList.Find(IsClaimable);
    public bool IsShowSignRedPoint => FirstClaimable != null;

    public bool IsAllClaimed => dicSignItem_Vo.Count > 0 && dicSignItem_Vo.Values.All(static day => day.messageVo is null or { receiveProgress: All });
}
