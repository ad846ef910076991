using System.Globalization;
using Game.Activity;
using Game.General;

namespace Game.Achieve;

public enum AchievePageType { Role = 1, Deity, Fight, City, Accumulation }
public enum RewardsGetType { Can, Got, Not }

/// <summary>
/// Achievements and the rewards for their points. Each type has one task, whose progress its tiers share, or which holds one for each tier;
/// what it has received is the last tier that was claimed.
/// </summary>
public sealed class Release_AchieveData : Release_BaseData
{
    public const int Tiers = 1, Points = 2, Collection = 99;

    public static Release_AchieveData Ins => DataMgr.g_Ins.GetBaseData<Release_AchieveData>()!;

    /// <summary>Types with a progress of its own for each tier.</summary>
    public static readonly int[] speType_List = [2, 4, 6, 7, 8, 10, 11, 16, 25, 27, 28, 29, 47, 57, 61];

    public List<Release_AchieveConfigVo> allAchieveConfigVo = [];
    public List<Release_AchievePointConfigVo> allPointConfigVo = [];
    public List<Release_TaskMessageVo> curAchiveTasks = [], curAchivePointTasks = [];
    /// <summary>Tiers just reached, and bonds just closed, which wait to be announced.</summary>
    public readonly Queue<Release_BaseConfigVo> newAchieves = [];
    public Action? RefreshRedPoint;
    public Action<int, Release_TaskMessageVo>? OnGetRewards;

    public override void Init()
    {
        allAchieveConfigVo = Release_ConfigManager.g_Ins.GetList<Release_AchieveConfigVo>() ?? [];
        allPointConfigVo = Release_ConfigManager.g_Ins.GetList<Release_AchievePointConfigVo>() ?? [];
    }

    public override void Reset()
    {
        (OnGetRewards, RefreshRedPoint) = (null, null);
        newAchieves.Clear();
    }

    public void SetAchieveInfo(List<Release_TaskMessageVo>? achiveTasks, List<Release_TaskMessageVo>? achivePointTasks)
    {
        if (achiveTasks != null) curAchiveTasks = achiveTasks;
        if (achivePointTasks != null) curAchivePointTasks = achivePointTasks;
        Recall();
        RefreshRedPoint?.Invoke();
    }

    public bool IsAchieveSysUnClock() => Role is { } role && role.level >= CurConfigManager.g_Ins.AchieveOpenLevel;

    // ---- progress ---------------------------------------------------------------------------------------------

    public Release_TaskMessageVo? GetTaskMsgByType(int type) => curAchiveTasks.Find(task => task.taskId == type);

    /// <summary>How far a tier is, by its type's task.</summary>
    public static float ProgressOf(Release_AchieveConfigVo row, Release_TaskMessageVo? task)
    {
        if (task == null) return 0;
        if (!speType_List.Contains(row.type)) return task.progress;
        foreach (var entry in task.otherData.Split(';'))
            if (entry.Split('|') is [var id, var progress, ..] && GameUtil.IntParse(id) == row.id) return GameUtil.FloatParse(progress);
        return 0;
    }

    static bool IsReached(Release_AchieveConfigVo row, Release_TaskMessageVo? task) => task != null && ProgressOf(row, task) >= row.m_require;

    /// <summary>The tier that is next to be claimed; the last one when all are.</summary>
    public Release_AchieveConfigVo? CurrentTier(int type)
    {
        var claimed = GetTaskMsgByType(type)?.receiveProgress ?? 0;
        var tiers = allAchieveConfigVo.FindAll(row => row.type == type);
        return tiers.Find(row => row.id > claimed) ?? tiers.LastOrDefault();
    }

    public RewardsGetType StateOf(Release_AchieveConfigVo row)
    {
        var task = GetTaskMsgByType(row.type);
        return task != null && task.receiveProgress >= row.id ? RewardsGetType.Got : IsReached(row, task) ? RewardsGetType.Can : RewardsGetType.Not;
    }

    public RewardsGetType StateOf(Release_AchievePointConfigVo row) => curAchivePointTasks.Find(task => task.taskId == row.id) switch
    {
        { receiveProgress: > 0 } => RewardsGetType.Got,
        { } task when task.progress >= row.require => RewardsGetType.Can,
        _ => RewardsGetType.Not,
    };

    // ---- news -------------------------------------------------------------------------------------------------

    public void UpdateAchieveInfo(int type, List<Release_TaskMessageVo> tasks)
    {
        if (type == Tiers)
        {
            foreach (var task in tasks)
            {
                var held = GetTaskMsgByType(task.taskId);
                if (IsAchieveSysUnClock())
                {
                    var reached = allAchieveConfigVo.Where(row => row.type == task.taskId && !IsReached(row, held) && IsReached(row, task));
                    foreach (var row in reached) newAchieves.Enqueue(row);
                }
                Put(curAchiveTasks, task);
            }
            Announce();
        }
        else if (type == Points) foreach (var task in tasks) Put(curAchivePointTasks, task);
        RefreshRedPoint?.Invoke();
    }

    static void Put(List<Release_TaskMessageVo> tasks, Release_TaskMessageVo task)
    {
        var place = tasks.FindIndex(held => held.taskId == task.taskId);
        if (place < 0) tasks.Add(task);
        else tasks[place] = task;
    }

    IEnumerable<Release_AchieveConfigVo> Claimable => allAchieveConfigVo.Where(row => StateOf(row) == RewardsGetType.Can);

    /// <summary>Notes what needn't be told any more, in case the game is closed before he has read the rest.</summary>
    public void NoteRead()
    {
        Release_LocalDataMgr.g_Ins.ReadAchievements = [.. Claimable.Except(newAchieves).Select(static row => row.id)];
        Release_LocalDataMgr.g_Ins.ReadBonds = [.. Release_FetterMgr.Ins.Reached.Except(newAchieves).Select(static bond => bond.id)];
    }

    /// <summary>What was reached last time, and what builders have finished since, waits to be read.</summary>
    void Recall()
    {
        if (IsAchieveSysUnClock() && Release_LocalDataMgr.g_Ins.ReadAchievements is { } read)
            foreach (var row in Claimable) if (!read.Contains(row.id)) newAchieves.Enqueue(row);
        if (Release_GeneralData.Ins.IsFetterSysUnClock() && Release_LocalDataMgr.g_Ins.ReadBonds is { } known)
            foreach (var bond in Release_FetterMgr.Ins.Reached.Where(bond => !known.Contains(bond.id)))
            {
                bond.isShowAttrRob = Release_FetterMgr.Ins.IsShowGrabTips(bond);
                newAchieves.Enqueue(bond);
            }
        Announce();
    }

    public void Announce()
    {
        NoteRead();
        if (newAchieves.Count == 0) return;
        MediatorMgr.g_Ins.Tell(News.Achievement, static () => Screen<Release_AchieveReachMediator>()?.ShowAchieveReach());
    }

    public void UpdateATask(int type, Release_TaskMessageVo task)
    {
        var tasks = type == Tiers ? curAchiveTasks : type == Points ? curAchivePointTasks : [];
        if (tasks.Exists(held => held.taskId == task.taskId)) Put(tasks, task);
        var waiting = newAchieves.Where(row => row is not Release_AchieveConfigVo tier || StateOf(tier) == RewardsGetType.Can).ToList();
        newAchieves.Clear();
        foreach (var row in waiting) newAchieves.Enqueue(row); // who has claimed it knows of it
        OnGetRewards?.Invoke(type, task);
        RefreshRedPoint?.Invoke();
    }

    /// <summary>He has fetched gold for one, and knows where it waits.</summary>
    public bool HasClaimed => curAchiveTasks.Exists(static task => task.receiveProgress > 0);

    public void SendReceiveAchieveReq(int type, int taskID) => NetManager.Ins.SendSocket(new Release_ReciveAchiveRewardReq { type = type, taskID = taskID });

    // ---- red points -------------------------------------------------------------------------------------------

    /// <summary>The pages on which a tier can be claimed.</summary>
    public List<int> GetRedPointBelongList() => [.. allAchieveConfigVo.Select(static row => row.type).Distinct()
        .Select(CurrentTier).OfType<Release_AchieveConfigVo>().Where(row => StateOf(row) == RewardsGetType.Can)
        .Select(static row => row.belong).Distinct()];

    public bool IsAchieveShowRedPoint() => allPointConfigVo.Exists(row => StateOf(row) == RewardsGetType.Can);
    public bool IsShowRedPointOnMenu() => IsAchieveSysUnClock() && (GetRedPointBelongList().Count > 0 || IsAchieveShowRedPoint());

    // ---- numbers ----------------------------------------------------------------------------------------------

    /// <summary>A number with at most one digit behind ten thousand or a hundred million; the rest is cut off.</summary>
    public static string GetNumStr(float num)
    {
        var digits = ((decimal)num).ToString("0.######", CultureInfo.InvariantCulture);
        var (cut, unit) = digits.Length switch { <= 4 => (0, 0), <= 8 => (4, 1174), _ => (8, 1175) };
        if (cut == 0) return digits;
        var (whole, next) = (digits[..^cut], digits[^cut]);
        return whole + (next == '0' || cut == 4 && whole.Length > 2 ? "" : "." + next) + Text(unit);
    }
}

// ---- answers --------------------------------------------------------------------------------------------------

public sealed class Release_ReceiveAchiveRewardRsp : Release_BaseReceive<Release_ReciveAchiveRewardMessageVo>
{
    protected override void ProcessDataSuccess(Release_ReciveAchiveRewardMessageVo vo)
    {
        Release_CurrencyData.Ins.UpdateResource(vo.res);
        MediatorMgr.g_Ins.OpenTipItemMediator(vo.rewards);
        if (vo.task != null) Release_AchieveData.Ins.UpdateATask(vo.type, vo.task);
    }
}

public sealed class Release_AchiveTaskPush : Release_BaseReceive<Release_AchiveTaskPushMessageVo>
{
    protected override void ProcessDataSuccess(Release_AchiveTaskPushMessageVo vo) => Release_AchieveData.Ins.UpdateAchieveInfo(vo.type, vo.tasks);
}
