namespace Game.Activity;

/// <summary>The goals and offers of the first seven days. All days can be looked at; those that have come can be acted on.</summary>
public sealed class Release_SevenDayActivityMediator : DayTaskScreen<Release_ComponentSevenDayTitleItem, Release_ComponentSevenDayTabItem>
{
    readonly Dictionary<int, Release_ComponentSevenDayLimitView> dicSevenDayLimitView = [];
    readonly Dictionary<int, Release_ComponentSevenDayUnLimitView> dicSevenDayUnLimitView = [];

    Release_GameObject go_accumulateType = null!, go_shopType = null!;
    Release_ScrollPanel spl_accumulate_items = null!, spl_shop_items = null!;
    Release_Label lbl_goals_later = null!, lbl_offers_later = null!;

    static Release_SevenDayActivityData Data => Release_SevenDayActivityData.Ins;
    protected override DayTasksData Tasks => Data;
    protected override DaySelection Selection => Data.curSevenDayMessageVo;

    /// <summary>The shown day is still to come.</summary>
    internal static bool IsLocked => Data.curSevenDayDay < Data.curSevenDayMessageVo.curDay;

    public Release_SevenDayActivityMediator() => Hear(
        (EventID.E_UPDATE_SEVEN_DAY_ACTIVITY, _ => UpdateSevenDayActivityItem(Data.GetTempTaskMessage)),
        (EventID.E_UPDATE_SEVEN_DAY_ACTIVITY_CONFIG, _ => Redraw()));

    protected override void Init()
    {
        base.Init();
        Com<Release_Label>("lbl_time").Text = Text(1003);
    }

    public override void UpdateWin()
    {
        if (Data.Activity is { } activity && Release_InsideActivityData.Ins.GetPlayerActivity(activity.actId) is { } own) stopTime = own.stopTime;
        base.UpdateWin();
    }

    protected override void TimeIsUp()
    {
        Close();
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_MENU_ACTIVITY_ICON);
    }

    protected override string NameOf(int day) => Text(19, day);
    protected override bool DayHasNews(int day) => day <= Data.curSevenDayDay && base.DayHasNews(day);

    protected override void ShowTasks()
    {
        var tasks = Selection.curInsBctTaskVoList;
        var offers = tasks is [{ insideConfigVo: { } row }, ..] && row.GetDetail1List is ["15", ..];
        go_accumulateType.SetActive(!offers);
        go_shopType.SetActive(offers);
        lbl_goals_later.SetActive(IsLocked);
        lbl_offers_later.SetActive(IsLocked);
        dicSevenDayLimitView.Clear();
        dicSevenDayUnLimitView.Clear();
        var list = offers ? spl_shop_items : spl_accumulate_items;
        list.ClearItem();
        foreach (var task in tasks)
        {
            if (!offers && list.AddItem<Release_ComponentSevenDayUnLimitView>() is { } goal)
                (dicSevenDayUnLimitView[task.taskId] = goal).UpdateUI(task, ActivityType.SevenDayHappy);
            else if (offers && list.AddItem<Release_ComponentSevenDayLimitView>() is { } offer)
                (dicSevenDayLimitView[task.taskId] = offer).UpdateUI(task);
        }
        list.Reposition(true, false);
    }

    void UpdateSevenDayActivityItem(Release_TaskMessageVo? task)
    {
        if (task == null) return;
        dicSevenDayLimitView.GetValueOrDefault(task.taskId)?.UpdateUI();
        if (dicSevenDayUnLimitView.GetValueOrDefault(task.taskId) is { curBctTaskVo.messageVo: { } kept } goal) goal.UpdateUI(kept);
        RefreshNews();
    }
}

public sealed class Release_ComponentSevenDayTitleItem : TagItem;
public sealed class Release_ComponentSevenDayTabItem : DayTabItem;

/// <summary>A goal of the first week.</summary>
public sealed class Release_ComponentSevenDayUnLimitView : DayTaskRow
{
    public override void UpdateUI(Release_TaskMessageVo task)
    {
        ShowState(task, Code);
        ShowProgress(task.achieve, GameUtil.IntParse(Requirement), Code == (int)ActivityType.Arena);
        if (Release_SevenDayActivityMediator.IsLocked) btn_task_state.SetEnable(false);
    }

    protected override void BtnClickGetReward(Release_Button source) => ClaimOrGo(Screen<Release_SevenDayActivityMediator>());
}

/// <summary>An offer of the first week.</summary>
public sealed class Release_ComponentSevenDayLimitView : OfferRow
{
    public InsBctTaskVo? curBctTaskVo;

    public void UpdateUI(InsBctTaskVo offer)
    {
        curBctTaskVo = offer;
        if (offer is not { messageVo: { } task, insideConfigVo: { } row }) return;
        Show(task, DayTaskRow.RewardsOf(offer), row.GetExtraProList.ElementAtOrDefault(DayTasksData.GetTaskIndexByTaskID(offer.taskId) - 1));
        UpdateUI();
    }

    /// <summary>The record in it has changed.</summary>
    public void UpdateUI()
    {
        if (curBctTaskVo?.messageVo is { } task) ShowLeft(task);
        if (Release_SevenDayActivityMediator.IsLocked) btn_task_state.SetEnable(false);
    }

    protected override void Buy()
    {
        if (curBctTaskVo is not { messageVo: { } task } offer) return;
        if (task.receiveProgress == 1)
        {
            Log.Info("购买次数到达上限");
            return;
        }
        if (PriceOf(task) is not var (currency, count) || !CanPay(currency, count)) return;
        var names = string.Concat(DayTaskRow.RewardsOf(offer).Select(static goods => ItemLook.Of(goods.Item1)?.Name));
        MediatorMgr.g_Ins.AskWhile(() => Release_ActivityData.Ins.get(offer.activityId) != null, () =>
            MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(3062, currency.nameChinese, count, names),
                () => Release_ActivityData.Ins.SendReceiveAward(offer.activityId, offer.taskId), Text(63)));
    }
}
