using Game.Activity;
using Game.General;

namespace Game.Handbook;

/// <summary>A general of the gallery, with the record of one who served the player once.</summary>
public sealed record Release_HandbookVo(Release_LeaderConfigVo configVo, Release_GeneralMessageVo? messageVo);

public enum EHandbookAwardState { Received = 0, Completed = 1, NotCompolete = 2 }

/// <summary>The step of a chain of awards that the player has come to.</summary>
public sealed class Release_HandbookAwardVo(int id, Release_HandbookConfigVo configVo, Release_TaskMessageVo? messageVo)
{
    public int id { get; } = id;
    public Release_HandbookConfigVo configVo { get; } = configVo;

    int Collected => (int)MathF.Round(messageVo?.progress ?? 0);

    public EHandbookAwardState eState => Collected < configVo.requireGeneralNum ? EHandbookAwardState.NotCompolete
        : messageVo?.receiveProgress >= 1 ? EHandbookAwardState.Received : EHandbookAwardState.Completed;

    public string progress => $"{Collected}/{configVo.requireGeneralNum}";
    public bool HasRedPoint() => eState == EHandbookAwardState.Completed;
}

/// <summary>All generals that there are, and the awards for collecting them.</summary>
public sealed class Release_HandbookData : Release_BaseData
{
    const int FirstGeneral = 2100000;

    public static Release_HandbookData Ins => DataMgr.g_Ins.GetBaseData<Release_HandbookData>()!;

    public readonly OrderedDictionary<int, Release_TaskMessageVo> dicTaskId_Vo = [];

    public override void Reset() => dicTaskId_Vo.Clear();

    static Release_HandbookConfigVo? Row(int id) => Row<Release_HandbookConfigVo>(id);

    public Release_TaskMessageVo? UpdateTaskMessageVo(Release_TaskMessageVo? record)
    {
        if (record == null) return null;
        if (dicTaskId_Vo.TryGetValue(record.taskId, out var kept)) kept.UpdateData(record);
        else dicTaskId_Vo.Add(record.taskId, kept = record);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_HANDBOOK_AWARD);
        return kept;
    }

    public void UpdateTaskMessageVo(List<Release_TaskMessageVo>? records)
    {
        foreach (var record in records ?? []) UpdateTaskMessageVo(record);
    }

    public Release_TaskMessageVo? GetTaskMessageVo(int taskId) => dicTaskId_Vo.GetValueOrDefault(taskId);
    public List<Release_TaskMessageVo> GetTaskMessageVoList() => [.. dicTaskId_Vo.Values];

    public List<Release_HandbookVo> GetHandbookList() => [.. (Release_ConfigManager.g_Ins.GetList<Release_LeaderConfigVo>() ?? [])
        .Where(static row => row.id > FirstGeneral && row.id % 100 == 0)
        .Where(static row => row.leaderShowType is LeaderHandBookShowType.Show or LeaderHandBookShowType.ShowOutline)
        .Select(static row => new Release_HandbookVo(row, Release_GeneralData.Ins.GetGeneralHandBook(row.id / 100)))];

    /// <summary>Of each chain the first step that isn't claimed yet, or the last.</summary>
    public List<Release_HandbookAwardVo> GetHandbookAwardVoList()
    {
        List<Release_HandbookAwardVo> awards = [];
        foreach (var first in Release_ConfigManager.g_Ins.GetList<Release_HandbookConfigVo>() ?? [])
        {
            if (first.id % 1000 != 1) continue;
            var (id, row) = (first.id, first);
            while (row != null && GetTaskMessageVo(id)?.receiveProgress >= 1 && row.nextid != 0) row = Row(id = row.nextid);
            if (row == null) Log.Error("GetHandbookAwardVoList BHandbookConfigVo 未找到：id = " + id);
            else awards.Add(new(id, row, GetTaskMessageVo(id)));
        }
        return awards;
    }

    public bool HasRedPoint() => GetHandbookAwardVoList().Exists(static award => award.HasRedPoint());

    /// <summary>What all claimed awards give together.</summary>
    public (int Decrease, int Loyalty, int Reputation) Totals()
    {
        var (decrease, loyalty, reputation) = (0, 0, 0);
        foreach (var task in dicTaskId_Vo.Values)
        {
            if (task.receiveProgress < 1) continue;
            if (Row(task.taskId) is not { } row) Log.Error("ShowAward BHandbookConfigVo 未找到：id = " + task.taskId);
            else (decrease, loyalty, reputation) = (decrease + row.decrease, loyalty + row.loyalty, reputation + row.reputation);
        }
        return (decrease, loyalty, reputation);
    }

    public void SendGetHandBookTasks() => NetManager.Ins.SendSocket(new Release_GetHandBookTasksSendVo());
    public void SendReceiveHandBookTaskReward(int taskId) => NetManager.Ins.SendSocket(new Release_ReceiveHandBookTaskRewardSendVo { taskId = taskId });
}

public sealed class Release_GetHandBookTasksReceive : Release_BaseReceive<Release_GetHandBookTasksMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetHandBookTasksMessageVo vo) => Release_HandbookData.Ins.UpdateTaskMessageVo(vo.tasks);
}

public sealed class Release_ReceiveHandBookTaskRewardReceive : Release_BaseReceive<Release_ReceiveHandBookTaskRewardMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveHandBookTaskRewardMessageVo vo)
    {
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.rewards);
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        Release_HandbookData.Ins.UpdateTaskMessageVo(vo.task);
    }
}
