namespace Game.Activity;

/// <summary>The goals of a player's first week.</summary>
public sealed class SevenDayKind : InsideKind
{
    static Release_SevenDayActivityData Goals => Release_SevenDayActivityData.Ins;

    public override ActivityType Type => ActivityType.SevenDayHappy;
    protected internal override string[] Windows => ["Release_SevenDayActivityMediator"];
    protected internal override bool KeepsAllRows => true;
    protected override Delivery OtherDataFrom => Delivery.All;
    protected override bool Sorted => true;
    protected internal override int RowOf(int taskId) => DayTasksData.GetConfigIDByTaskID(taskId);

    protected internal override void Tasks(List<Release_TaskMessageVo> tasks)
    {
        Goals.UpdateSevenDayActivity(tasks, Type);
        RefreshNews();
    }

    /// <summary>A day that begins may have goals that are reached already.</summary>
    protected internal override void Told(string otherData)
    {
        Goals.UpdateSevenDayOtherData(otherData);
        RefreshNews();
    }

    static void RefreshNews() => Screen<Else.Release_MenuMediator>()?.menuUpMediatorView.RefreshSevenDayRedPointShow();
    protected internal override void Configured(Release_InsActivityInfoMessageVo arrived) => Goals.UpdateConfig(arrived);
    protected internal override void Stopped() => Goals.Reset();

    internal override bool? ShowsButton(Release_RoleMessageVo role) => Activity is { } activity && Release_InsideActivityData.Ins.IsWindowOpen(activity.actId);
}

public sealed class SevenDayButton()
    : ActivityButton(ActivityType.SevenDayHappy, "btn_010_SevenDay", "Release_SevenDayActivityMediator", "sp_sevenDay_redPoint")
{
    protected override bool HasNews => Release_SevenDayActivityData.Ins.IsShowSevenDayRedPoint;
}

public sealed class BCurSevenDayMessageVo(DayTasksData tasks) : DaySelection(tasks);

/// <summary>The goals and offers of the first seven days, and the one the player looks at.</summary>
public sealed class Release_SevenDayActivityData : DayTasksData
{
    public readonly BCurSevenDayMessageVo curSevenDayMessageVo;

    // What the latest event was about.
    Release_TaskMessageVo? m_TempTaskMessageVo;
    ActivityType m_TempType;

    public Release_SevenDayActivityData() : base(ActivityType.SevenDayHappy) => curSevenDayMessageVo = new(this);

    public static Release_SevenDayActivityData Ins => DataMgr.g_Ins.GetBaseData<Release_SevenDayActivityData>()!;

    public int curSevenDayDay => CurrentDay;
    public Release_TaskMessageVo? GetTempTaskMessage => m_TempTaskMessageVo;
    public ActivityType GetTempType => m_TempType;
    protected override DaySelection Selection => curSevenDayMessageVo;

    public void UpdateSevenDayActivity(List<Release_TaskMessageVo> tasks, ActivityType type)
    {
        m_TempType = type;
        Store(tasks);
    }

    protected override void TaskChanged(Release_TaskMessageVo task)
    {
        m_TempTaskMessageVo = task;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_SEVEN_DAY_ACTIVITY);
    }

    /// <summary>The day that has come. Its tasks open, and the window shows it.</summary>
    public void UpdateSevenDayOtherData(string otherData)
    {
        var before = CurrentDay;
        SetDay(otherData);
        if (CurrentDay != before) EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_SEVEN_DAY_ACTIVITY_CONFIG);
    }

    public void UpdateConfig(Release_InsActivityInfoMessageVo arrived)
    {
        Bind(arrived);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_SEVEN_DAY_ACTIVITY_CONFIG);
    }

    public bool IsShowSevenDayRedPoint => dicInsTaskItem_Vo.Keys.Any(day => day <= CurrentDay && DayHasNews(day));
}
