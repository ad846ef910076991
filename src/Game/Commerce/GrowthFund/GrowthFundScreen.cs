using Game.World;

namespace Game.Activity;

/// <summary>A fund's goals by tab, and at the side what it costs and pays.</summary>
public abstract class FundScreen<TTab, TGoal> : Release_BaseMediator where TTab : DayTabItem, new() where TGoal : FundGoalView, new()
{
    /// <summary>What ends later than that has no clock.</summary>
    const int LongestClock = 366 * 86400;

    readonly OrderedDictionary<int, TTab> dicGrowthFundTagItem = [];
    readonly Dictionary<int, TGoal> dicGrowthFundItem = [];

    Release_Button btn_buy = null!;
    Release_Label lbl_title = null!, lbl_time = null!, lbl_countDown = null!, lbl_btn_buy = null!,
        lbl_progress_level = null!, lbl_price_num = null!, lbl_content_tip = null!, lbl_buy_num_name = null!;
    Release_ScrollPanel spl_activity_tab = null!, spl_items = null!;

    /// <summary>The tab that is shown, 0 for none.</summary>
    public int curTabId { get; private set; }

    protected abstract FundData Fund { get; }
    static int VipLevel => Role?.vipLevel ?? 0;

    protected FundScreen() => Hear((EventID.E_UPDATE_GROWTH_FUND_ACTIVITY, _ => Refresh()), (EventID.E_UPDATE_ROLE, _ => RefreshPurchase()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_buy.SetClickDelegate(_ => BtnClickBuy());
        lbl_time.Text = Text(1003);
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => CountTime(), 0.5f);

    void CountTime()
    {
        if (!IsOpen) return;
        var left = Fund.StopTime is { } stop ? (int)Release_WorldData.Ins.GetDeltaTime(stop) : 0;
        lbl_time.SetActive(left is > 0 and < LongestClock);
        lbl_countDown.SetActive(left is > 0 and < LongestClock);
        if (left > 0) lbl_countDown.Text = GameUtil.GetTimeStringWithDay(left);
    }

    /// <summary>Shows the tab that the player looked at last.</summary>
    public override void UpdateWin()
    {
        lbl_title.Text = Fund.Title;
        BuildTabs();
        Show(dicGrowthFundTagItem.ContainsKey(curTabId) ? curTabId : Fund.Tabs.FirstOrDefault());
        RefreshPurchase();
        CountTime();
    }

    void BuildTabs()
    {
        spl_activity_tab.ClearItem();
        dicGrowthFundTagItem.Clear();
        foreach (var tab in Fund.Tabs)
            if (Fund.TabOf(tab) is { } row && spl_activity_tab.AddItem<TTab>() is { } item)
            {
                (dicGrowthFundTagItem[tab] = item).Chosen = () =>
                {
                    if (tab != curTabId) Show(tab);
                };
                item.UpdateUI(row.Name, false, Fund.HasNews(tab));
            }
        spl_activity_tab.Reposition(true, false);
    }

    void Show(int tab)
    {
        curTabId = tab;
        foreach (var (id, item) in dicGrowthFundTagItem) item.RefreshSelectIconShow(id == tab);
        spl_items.ClearItem();
        dicGrowthFundItem.Clear();
        foreach (var task in Fund.GetActivityTaskList(tab))
            if (spl_items.AddItem<TGoal>() is { } view)
            {
                view.Leaving = () => Close();
                (dicGrowthFundItem[task.taskId] = view).UpdateUI(Fund, task);
            }
        spl_items.Reposition(true, false);
    }

    /// <summary>The goals stay where they are while the player looks at them. New ones, or new rows, build the window anew.</summary>
    void Refresh()
    {
        if (!Fund.Tabs.SequenceEqual(dicGrowthFundTagItem.Keys) || Fund.GetActivityTaskList(curTabId).Count != dicGrowthFundItem.Count)
        {
            UpdateWin();
            return;
        }
        foreach (var (tab, item) in dicGrowthFundTagItem) item.UpdateRedPointShow(Fund.HasNews(tab));
        foreach (var task in Fund.GetActivityTaskList(curTabId)) dicGrowthFundItem[task.taskId].UpdateUI(Fund, task);
        RefreshPurchase();
    }

    void RefreshPurchase()
    {
        btn_buy.SetEnable(!Fund.IsBought);
        lbl_btn_buy.Text = Text(Fund.IsBought ? 3052 : 3027);
        lbl_buy_num_name.SetActive(Fund.Buyers != null);
        lbl_buy_num_name.Text = Text(3026, Fund.Buyers);
        if (Fund.Terms is not { } terms) return;
        btn_buy.SetSpriteName(Fund.IsBought || VipLevel >= terms.Vip ? "ui_button_gold" : "ui_button_gold_disabled"); // a click says which level is missing
        lbl_progress_level.SetActive(terms.Vip != 0);
        lbl_progress_level.Text = Text(3028, VipLevel, terms.Vip);
        lbl_price_num.Text = terms.Gold.ToString();
        if (Tip(338) is not { } text) return;
        lbl_content_tip.Text = text.Replace("%s1", terms.Gold.ToString()).Replace("%s2", terms.Returns.ToString()).Replace("\\n", "\n");
    }

    static string? Tip(int id) => Row<Release_TipsConfigVo>(id)?.textChinese;

    /// <summary>First the gold, which it asks about, then the VIP level.</summary>
    void BtnClickBuy()
    {
        if (Fund.Terms is not { } terms) return;
        var question = Tip(VipLevel >= terms.Vip ? 345 : 346)?.Replace("%s", terms.Gold.ToString()).Replace("\\n", "\n") ?? "";
        MediatorMgr.g_Ins.CheckConsumeItemIsEnough(CheckVip, Release_Const.ITEM_GOLD, terms.Gold, true, question, closeUIDel: () => Close());

        void CheckVip() =>
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(Fund.Buy, Release_Const.VIP_LEVEL, terms.Vip, closeUIDel: () => Close());
    }

    protected override void Destory()
    {
        dicGrowthFundTagItem.Clear();
        dicGrowthFundItem.Clear();
        curTabId = 0;
    }
}

public sealed class Release_GrowthFundActivityMediator : FundScreen<Release_ComponentGrowthFundTabItem, Release_ComponentGrowthFundItemView>
{
    protected override FundData Fund => Release_GrowthFundActivityData.Ins;
}

public sealed class Release_GrowthFundOtherActivityMediator : FundScreen<Release_ComponentGrowthFundOtherTabItem, Release_ComponentGrowthFundOtherItemView>
{
    protected override FundData Fund => Release_GrowthFundOtherActivityData.Ins;
}

public sealed class Release_ComponentGrowthFundTabItem : DayTabItem;

public sealed class Release_ComponentGrowthFundOtherTabItem : DayTabItem;

public sealed class Release_ComponentGrowthFundItemView : FundGoalView;

public sealed class Release_ComponentGrowthFundOtherItemView : FundGoalView;

/// <summary>A goal of a fund.</summary>
public abstract class FundGoalView : TaskRow
{
    FundData? fund;
    Release_TaskMessageVo? task;
    int code;

    /// <summary>Makes way for the place where the goal is reached.</summary>
    public Action? Leaving;

    public void UpdateUI(FundData fund, Release_TaskMessageVo task)
    {
        (this.fund, this.task) = (fund, task);
        var place = FundData.GetTaskIndexByTaskID(task.taskId) - 1;
        if (place < 0 || fund.TabOf(FundData.GetTabIDByTaskID(task.taskId)) is not { } tab) return;
        code = GameUtil.IntParse(At(tab.Codes) ?? "0");
        var requirement = At(tab.Requirement) ?? "0";
        if (Row<Release_ActivityDescribeConfigVo>(tab.Texts.ElementAtOrDefault(place)) is { } text)
            Show(Describe(text, (ActivityType)code, requirement, At(tab.Param1), At(tab.Param2)), Pairs(At(tab.Reward), At(tab.Number)));
        var (target, isStage) = (GameUtil.IntParse(requirement), code == (int)ActivityType.Arena);
        ShowState(task, code);
        ShowProgress(task.achieve, target, isStage);
        if (fund.IsBought || task.achieve < (isStage ? target % 10 : target)) return;
        lbl_btn_name.Text = Text(5139);
        btn_task_state.SetEnable(false);

        string? At(string list) => list.Split(';').ElementAtOrDefault(place);
        static IEnumerable<(int, int)> Pairs(string? ids, string? counts) => Cells.Ints(ids ?? "", '|').Zip(Cells.Ints(counts ?? "", '|'));
    }

    protected override void BtnClickGetReward(Release_Button source)
    {
        if (fund == null || task == null) return;
        if (task.receiveProgress == 1) Log.Info("已经领取");
        else if (task.progress == 1) fund.Claim(task.taskId);
        else
        {
            Leaving?.Invoke();
            TaskPlaces.Go(code);
        }
    }
}

public sealed class GrowthFundOtherButton()
    : MenuButton("btn_021_growth_fund_other", "Release_GrowthFundOtherActivityMediator", "sp_growthFundOther_redPoint")
{
    const int Module = 3;

    protected override bool IsShown => !AppSetting.v_IsCloseRecharge && !MonthLogin.Release_MonthLoginData.Ins.closeModuleList.Contains(Module);
    protected override bool HasNews => Release_GrowthFundOtherActivityData.Ins.IsShowGrowthFundRedPoint;
}
