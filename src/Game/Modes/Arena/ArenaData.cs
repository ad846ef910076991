using Game.Activity;

namespace Game.Arena;

/// <summary>A stage of the challenge chapters as the player has it before him.</summary>
public sealed class BArenaVo(int id, ArenaTaskProgressState state)
{
    public readonly int id = id;
    public ArenaTaskProgressState state = state;
    public readonly Release_InstanceMainTaskConfigVo? configVo = Row<Release_InstanceMainTaskConfigVo>(id);
}

/// <summary>The challenge chapters: how far the player has come, and the chests that each stage won has left for him.</summary>
public sealed class Release_ArenaData : Release_BaseData
{
    const int BeyondAll = int.MaxValue;

    public static Release_ArenaData Ins => DataMgr.g_Ins.GetBaseData<Release_ArenaData>()!;

    public Action<int>? UpdateArenaDelegate, UpdateBoxProgressStateDelegate;
    /// <summary>Chapters with a chest that waits.</summary>
    public readonly Dictionary<int, bool> dicShowRedPointState = [];
    public readonly OrderedDictionary<int, OrderedDictionary<int, BArenaVo>> dicChapterArenaType = [];
    public List<Release_TaskMessageVo> curChapterBoxStateList = [];
    public int curChapterId, boxNumHasProgress;
    public BArenaVo? curClickArenaVo;

    static int Cleared => Role?.lastUnlockMainTaskId ?? 0;

    static Release_InstanceMainTaskConfigVo? Row(int stage) => Row<Release_InstanceMainTaskConfigVo>(stage);

    public override void Reset()
    {
        (UpdateArenaDelegate, UpdateBoxProgressStateDelegate, curClickArenaVo) = (null, null, null);
        (curChapterId, boxNumHasProgress) = (0, 0);
        dicChapterArenaType.Clear();
        curChapterBoxStateList = [];
        dicShowRedPointState.Clear();
    }

    // ---- stages -----------------------------------------------------------------------------------------------

    public int GetChapterTypeBySceneID(int sceneId) => sceneId / 1000 - sceneId / 500000 * 500;

    /// <summary>The stage to be fought next; beyond all of them once the last is won, 0 when the tables don't know the one before.</summary>
    public static int NextStage => Cleared == 0 ? FirstStageOf(1) : Row(Cleared) is not { } row ? 0 : row.nextid == 0 ? BeyondAll : row.nextid;

    /// <summary>The chapter in which there is something to do: the next stage, or a chest, or else the last.</summary>
    public int ChapterToShow
    {
        get
        {
            if (NextStage is var next && next != BeyondAll) return next == 0 ? Math.Max(1, curChapterId) : GetChapterTypeBySceneID(next);
            return dicShowRedPointState.FirstOrDefault(static chapter => chapter.Value).Key is > 0 and var waiting ? waiting : GetChapterTypeBySceneID(Cleared);
        }
    }

    /// <summary>Every stage is won, and every chest is open.</summary>
    public bool IsFinished => NextStage == BeyondAll && !CheckCanOpenBox();

    public static int FirstStageOf(int chapter) => 500001 + chapter * 1000;

    public List<Release_InstanceMainTaskConfigVo> GetConfigListByChapterType(int chapter) =>
        StageProgress.RowsOf<Release_InstanceMainTaskConfigVo>(chapter, FirstStageOf(chapter));

    public void UpdateArena(int chapter)
    {
        if (NextStage is not (not 0 and var next)) return;
        foreach (var row in GetConfigListByChapterType(chapter))
            if (StageProgress.Of(row.id, row.openlevel, next) is { } state) UpdateArena(row.id, state);
        UpdateArenaDelegate?.Invoke(chapter);
    }

    public BArenaVo? UpdateArena(int id, ArenaTaskProgressState state)
    {
        if (id == 0) return null;
        var chapter = GetChapterTypeBySceneID(id);
        if (!dicChapterArenaType.TryGetValue(chapter, out var stages)) dicChapterArenaType.Add(chapter, stages = []);
        if (stages.TryGetValue(id, out var stage)) stage.state = state;
        else stages.Add(id, stage = new(id, state));
        return stage;
    }

    /// <summary>It leaves a chest. The player may look at a chapter by now.</summary>
    public void StageWon(int stage)
    {
        SetRedPoint(stage, true);
        if (curChapterId == 0) return;
        UpdateArena(curChapterId);
        SendGetDupMainTaskInfoReq(curChapterId);
    }

    // ---- chests -----------------------------------------------------------------------------------------------

    public Release_TaskMessageVo? GetBoxTaskDateByTaskID(int id) => curChapterBoxStateList.Find(box => box.taskId == id);

    public void UpdateBoxProgressState(List<Release_TaskMessageVo> list, int chapter)
    {
        var stages = Enumerable.Range(FirstStageOf(chapter), StageProgress.StagesOfAChapter);
        curChapterBoxStateList = [.. stages.Select(static stage => new Release_TaskMessageVo { taskId = stage })];
        boxNumHasProgress = list.Count(Replace);
        UpdateRedPointData();
        UpdateBoxProgressStateDelegate?.Invoke(chapter);
    }

    public void UpdateBoxProgressState(Release_TaskMessageVo? task, int chapter)
    {
        if (task != null) Replace(task);
        UpdateRedPointData();
        UpdateBoxProgressStateDelegate?.Invoke(chapter);
    }

    bool Replace(Release_TaskMessageVo task)
    {
        var place = curChapterBoxStateList.FindIndex(box => box.taskId == task.taskId);
        if (place >= 0) curChapterBoxStateList[place] = task;
        return place >= 0;
    }

    // ---- red points -------------------------------------------------------------------------------------------

    public void InitRedPointData(List<int> list)
    {
        dicShowRedPointState.Clear();
        for (var chapter = 1; chapter <= StageProgress.Chapters; chapter++) dicShowRedPointState[chapter] = false;
        foreach (var chapter in list)
            if (dicShowRedPointState.ContainsKey(chapter)) dicShowRedPointState[chapter] = true;
            else Log.Info("擂台红点章节出错id：" + chapter);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_ARENA_UPDATE_RED_POINT);
    }

    /// <summary>Goes by the chests that are known; the player may have turned to another chapter by now.</summary>
    public void UpdateRedPointData()
    {
        if (curChapterBoxStateList is not [var first, ..]) return;
        SetRedPoint(first.taskId, curChapterBoxStateList.Exists(static box => box.progress != 0 && box.receiveProgress == 0));
    }

    void SetRedPoint(int stage, bool on)
    {
        var chapter = GetChapterTypeBySceneID(stage);
        if (dicShowRedPointState.ContainsKey(chapter)) dicShowRedPointState[chapter] = on;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_ARENA_UPDATE_RED_POINT);
    }

    public bool CheckCanOpenBox() => dicShowRedPointState.ContainsValue(true);

    // ---- requests ---------------------------------------------------------------------------------------------

    public void SendGetDupMainTaskInfoReq(int chapter) => NetManager.Ins.SendSocket(new Release_GetDupMainTaskInfoReqSendVo { chapter = chapter });
    public void SendReceiveDupMainTaskRewardReq(int mainTaskId) =>
        NetManager.Ins.SendSocket(new Release_ReceiveDupMainTaskRewardReqSendVo { mainTaskId = mainTaskId });
}

public sealed class BGetDupMainTaskInfoRespReceive : Release_BaseReceive<Release_GetDupMainTaskInfoRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetDupMainTaskInfoRespMessageVo vo) =>
        Release_ArenaData.Ins.UpdateBoxProgressState(vo.tasks, vo.chapter);
}

public sealed class Release_ReceiveDupMainTaskRewardRespReceive : Release_BaseReceive<Release_ReceiveDupMainTaskRewardRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReceiveDupMainTaskRewardRespMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.resource);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.rewards);
        Release_ArenaData.Ins.UpdateBoxProgressState(vo.task, Release_ArenaData.Ins.GetChapterTypeBySceneID(vo.mainTaskId));
    }
}
