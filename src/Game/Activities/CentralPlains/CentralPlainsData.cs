using Game.Rank;

namespace Game.Activity;

/// <summary>The camps' contest over the central plains.</summary>
public sealed class CentralPlainsKind : InsideKind
{
    static Release_CentralPlainsPowerActivityData Contest => Release_CentralPlainsPowerActivityData.Ins;

    public override ActivityType Type => ActivityType.CentralPlainsPower;
    protected internal override string[] Windows => ["Release_CentralPlainsPowerActivityMediator", "Release_CentralPlainsPowerRankMediator"];
    protected internal override bool KeepsAllRows => true;
    protected override Delivery OtherDataFrom => Delivery.All;
    protected override bool Sorted => true;
    protected internal override int RowOf(int taskId) => DayTasksData.GetConfigIDByTaskID(taskId);

    protected internal override void Tasks(List<Release_TaskMessageVo> tasks)
    {
        Contest.UpdateCentralPlainsActivity(tasks);
        Screen<Else.Release_MenuMediator>()?.menuUpMediatorView.RefreshCentralPlainsRedPointShow();
    }

    protected internal override void Told(string otherData) => Contest.InitCentralPlainsData(otherData);
    protected internal override void Configured(Release_InsActivityInfoMessageVo arrived) => Contest.UpdateConfig(arrived);
    protected internal override void Stopped() => Contest.Reset();
}

public sealed class CentralPlainsButton()
    : ActivityButton(ActivityType.CentralPlainsPower, "btn_019_CentralPlains", "Release_CentralPlainsPowerActivityMediator", "sp_centralPlains_redPoint")
{
    protected override bool HasNews => Release_CentralPlainsPowerActivityData.Ins.IsShowCentralPlainsRedPoint;
}

/// <summary>The titles that follow the seven days.</summary>
public enum CentralPlainsTitleType { TotalRankType = 8, CampRewardType = 9 }

/// <summary>What the tasks of a tab are about.</summary>
public enum CentralPlainsTabType { ExpeditionScore = 54, KillEnemyScore = 55, TodayRank = 56, TotalRank = 57, CampReward = 58 }

public sealed class BCurCentralPlainsMessageVo(DayTasksData tasks) : DaySelection(tasks);

/// <summary>The contest's tasks by title and tab, and those the player looks at.</summary>
public sealed class Release_CentralPlainsPowerActivityData : DayTasksData
{
    public readonly BCurCentralPlainsMessageVo curCentralPlainsMessageVo;

    /// <summary>Called with every task that changed.</summary>
    public Action<Release_TaskMessageVo>? UpdateCentralPlainsActivityItemDelegate;
    /// <summary>Called when rows have arrived or a day has begun.</summary>
    public Action? UpdateCentralPlainsActivityConfigDelegate;

    public Release_CentralPlainsPowerActivityData() : base(ActivityType.CentralPlainsPower) => curCentralPlainsMessageVo = new(this);

    public static Release_CentralPlainsPowerActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_CentralPlainsPowerActivityData>()!;

    protected override DaySelection Selection => curCentralPlainsMessageVo;

    /// <summary>Rewards of the camps stand in the order of their places.</summary>
    protected override bool IsSorted(int day) => day != (int)CentralPlainsTitleType.CampRewardType;

    public void UpdateCentralPlainsActivity(List<Release_TaskMessageVo> tasks) => Store(tasks);
    protected override void TaskChanged(Release_TaskMessageVo task) => UpdateCentralPlainsActivityItemDelegate?.Invoke(task);

    public void InitCentralPlainsData(string otherData)
    {
        var before = CurrentDay;
        SetDay(otherData);
        if (CurrentDay != before) UpdateCentralPlainsActivityConfigDelegate?.Invoke();
    }

    public void UpdateConfig(Release_InsActivityInfoMessageVo arrived)
    {
        Bind(arrived);
        UpdateCentralPlainsActivityConfigDelegate?.Invoke();
    }

    public bool IsShowCentralPlainsRedPoint => dicInsTaskItem_Vo.Keys.Any(DayHasNews);
}

/// <summary>A board of the contest: that of a day, or title 8 for the whole.</summary>
public sealed class BCentralPlainsPowerRankVo : Release_RankVo
{
    public int day;
}

/// <summary>The contest's board that is looked at.</summary>
public sealed class Release_CentralPlainsPowerRankData : RankPages
{
    const int Type = (int)ActivityType.CentralPlainsPower;

    public static Release_CentralPlainsPowerRankData Ins => DataMgr.g_Ins.GetBaseData<Release_CentralPlainsPowerRankData>()!;

    public BCentralPlainsPowerRankVo? curCentralPlainsPowerRankVo => curRankVo as BCentralPlainsPowerRankVo;
    public int day => curCentralPlainsPowerRankVo?.day ?? 0;
    public Action? UpdateRankTitleDelegate;

    static int ActivityId => Release_InsideActivityData.Ins.GetActivityByActType(ActivityType.CentralPlainsPower)?.actId ?? 0;

    public override void Reset() => (curRankVo, UpdateRankTitleDelegate, UpdateRanklistDelegate) = (null, null, null);

    public void SendGetZYBZRankMetaReq(int title) =>
        NetManager.Ins.SendSocket(new Release_GetZYBZRankMetaReqSendVo { activityId = ActivityId, day = title, type = Type });

    protected override void AskForPage() => NetManager.Ins.SendSocket(new Release_GetZYBZRankReqSendVo
    {
        start = GetStartIndexByCurPageIndex(), end = GetEndIndexByCurPageIndex(), activityId = ActivityId, day = day, type = Type,
    });

    /// <summary>Shows the first page; an empty board needs none.</summary>
    public void ShowFirstPage()
    {
        if (curRankVo is { rankSize: > 0 }) AskForPage();
        else UpdateRanklistDelegate?.Invoke();
    }

    public void UpdateVo(Release_GetZYBZRankMetaRespMessageVo vo)
    {
        curRankVo = new BCentralPlainsPowerRankVo { type = vo.type, rankSize = vo.rankSize, myRank = vo.myRank, day = vo.day };
        UpdateRankTitleDelegate?.Invoke();
    }

    public void UpdateVo(Release_GetZYBZRankRespMessageVo vo)
    {
        if (curRankVo is not { } board) return;
        if (vo.day == day) board.rankItemVoList = vo.ranklist;
        else Log.Info("排行榜:同步下来的类型与当前排行榜类型不一致");
        if ((vo.ranklist is [var first, ..] ? first.rank / ItemNum + 1 : 1) == board.curPageIndex) UpdateRanklistDelegate?.Invoke();
    }
}

public sealed class BGetZYBZRankMetaRespReceive : Release_BaseReceive<Release_GetZYBZRankMetaRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetZYBZRankMetaRespMessageVo vo) => Release_CentralPlainsPowerRankData.Ins.UpdateVo(vo);
}

public sealed class Release_GetZYBZRankRespReceive : Release_BaseReceive<Release_GetZYBZRankRespMessageVo>
{
    protected override void ProcessDataSuccess(Release_GetZYBZRankRespMessageVo vo) => Release_CentralPlainsPowerRankData.Ins.UpdateVo(vo);
}
