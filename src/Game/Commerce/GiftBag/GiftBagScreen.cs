using Game.World;

namespace Game.Activity;

/// <summary>A row of gift bags, and below it what is in the chosen one and what it costs.</summary>
public abstract class GiftBagScreen<TView> : Release_BaseMediator where TView : GiftBagView, new()
{
    const float RewardScale = 0.7f;

    readonly Dictionary<int, TView> views = [];

    protected Release_ScrollPanel spl_items = null!;
    protected Release_GameObject go_content = null!;
    Release_ScrollPanel spl_reward_items = null!;
    Release_Button btn_buy = null!;
    Release_Label lbl_buy = null!, lbl_reward_num = null!;

    /// <summary>The bag that is shown, 0 for none.</summary>
    public int curSelectTaskId { get; private set; }

    protected abstract GiftBagData Bags { get; }
    protected abstract int WorthText { get; }
    protected IEnumerable<TView> Shown => views.Values.Where(static view => view.ActiveSelf);

    protected GiftBagScreen(int changed) => Hear(
        (changed, _ => UpdateActivityItem(Bags.GetTempTaskId())), (EventID.E_UPDATE_ROLE_LEVEL, _ => LevelChanged()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_buy.SetClickDelegate(_ => Bags.Buy(curSelectTaskId, () => Close()));
    }

    /// <summary>Opens by itself when there is something to buy.</summary>
    public void OpenUI()
    {
        if (Bags.GetInsBctTaskVoList().Exists(GiftBagData.IsOnOffer)) Open();
    }

    /// <summary>Every opening shows the bags as they are now.</summary>
    public override void UpdateWin()
    {
        spl_items.ClearItem();
        views.Clear();
        var bags = Bags.GetInsBctTaskVoList().FindAll(IsListed);
        Place(bags.Count);
        foreach (var bag in bags)
            if (spl_items.AddItem<TView>() is { } view)
            {
                (views[bag.taskId] = view).UpdateUI(bag);
                view.Chosen = () =>
                {
                    UpdateSelectTaskItemUI(bag.taskId);
                    RevealChosen();
                };
            }
        spl_items.Reposition(true, false);
        curSelectTaskId = 0;
        Offer();
    }

    /// <summary>Another bag may open. The one that is looked at stays chosen.</summary>
    void LevelChanged()
    {
        var chosen = curSelectTaskId;
        spl_items.Stay(UpdateWin);
        if (views.ContainsKey(chosen)) UpdateSelectTaskItemUI(chosen);
    }

    protected virtual bool IsListed(InsBctTaskVo bag) => true;
    protected virtual void Place(int count) { }
    /// <summary>Nothing is left to buy.</summary>
    protected virtual void SoldOut() { }

    /// <summary>The first bag that can still be bought, now or later today.</summary>
    void Offer()
    {
        var first = Bags.GetInsBctTaskVoList().Find(GiftBagData.IsOnOffer);
        go_content.SetActive(first != null);
        if (first != null) UpdateSelectTaskItemUI(first.taskId);
        else SoldOut();
    }

    public void UpdateSelectTaskItemUI(int taskId)
    {
        if (curSelectTaskId == taskId) return;
        curSelectTaskId = taskId;
        foreach (var (id, view) in views) view.RefreshSelectIconShow(id == taskId);
        if (Bags.GetInsBctTaskVo(taskId) is not { insideConfigVo: not null } bag) return;
        spl_reward_items.ShowRewards(GiftBagData.Rewards(bag), RewardScale);
        btn_buy.SetActive(true);
        if (GiftBagData.PriceText(bag) is { } price) lbl_buy.Text = price;
        lbl_reward_num.Text = Text(WorthText) + GiftBagData.Worth(bag);
    }

    void UpdateActivityItem(int taskId)
    {
        if (!views.TryGetValue(taskId, out var view) || Bags.GetInsBctTaskVo(taskId) is not { messageVo: not null, insideConfigVo: not null } bag) return;
        view.UpdateLimitNum(bag);
        if (GiftBagData.Left(bag) < 1) HideItemUI(taskId);
    }

    /// <summary>Takes a bag away that is sold out or no longer on sale. What else is looked at stays.</summary>
    public void HideItemUI(int taskId)
    {
        if (!views.TryGetValue(taskId, out var view)) return;
        view.SetActive(false);
        Place(Shown.Count());
        spl_items.Stay(() => spl_items.Reposition(true, false));
        if (curSelectTaskId != taskId && Shown.Any()) return;
        Offer();
        RevealChosen();
    }

    /// <summary>Its name stands nowhere else.</summary>
    void RevealChosen()
    {
        if (views.TryGetValue(curSelectTaskId, out var view)) spl_items.uiScrollView?.Reveal(view.go!);
    }

    protected void Tick()
    {
        foreach (var (id, view) in views.ToList())
            if (view.ActiveSelf && Bags.GetInsBctTaskVo(id) is { messageVo: { } task })
            {
                if (GiftBagData.HasEnded(Bags.GetInsBctTaskVo(id)!)) HideItemUI(id);
                else view.UpdateTime(task);
            }
    }

    protected override void Destory()
    {
        views.Clear();
        curSelectTaskId = 0;
    }
}

/// <summary>Bags of a few hours or days. They wait, run out and go while the player looks on.</summary>
public sealed class Release_LimitTimeGiftBagMediator() : GiftBagScreen<Release_ComponentLimitTimeGiftBagView>(EventID.E_UPDATE_LIMIT_TIME_GIFT_BAG)
{
    Release_GameObject go_buy_finish = null!;

    protected override GiftBagData Bags => Release_LimitTimeGifgBagData.Ins;
    protected override int WorthText => 1668;

    protected override void Init()
    {
        base.Init();
        Com<Release_Label>("lbl_giftbag_tip").Text = Text(1667);
        Com<Release_Label>("lbl_title").Text = Text(1665);
        Com<Release_Label>("lbl_finish_tip").Text = Text(1686);
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ =>
    {
        if (IsOpen) Tick();
    }, 0.5f);

    protected override bool IsListed(InsBctTaskVo bag) => GiftBagData.IsOnOffer(bag);

    public override void UpdateWin()
    {
        go_buy_finish.SetActive(false);
        base.UpdateWin();
        Tick();
    }

    protected override void SoldOut() => go_buy_finish.SetActive(true);
}

/// <summary>Bags for levels reached. The last one closes the window.</summary>
public sealed class Release_LevelGiftBagMediator() : GiftBagScreen<Release_LevelGiftBagView>(EventID.E_UPDATE_LEVEL_GIFT_BAG)
{
    const int Centred = 3;
    const float FirstX = -279, Y = 67;

    protected override GiftBagData Bags => Release_LevelGifgBagData.g_Ins;
    protected override int WorthText => 3123;

    /// <summary>A few stand in the middle, more begin at the left.</summary>
    protected override void Place(int count)
    {
        spl_items.SetOffsetPos(new(count > Centred ? FirstX : 0, Y, 0));
        spl_items.SetPivot(count > Centred ? Pivot.Left : Pivot.Center);
    }

    protected override void SoldOut()
    {
        if (!Shown.Any()) Close();
    }
}

/// <summary>A bag in the row.</summary>
public abstract class GiftBagView : Release_BaseComponentView
{
    Release_Label lbl_name = null!, lbl_limit_num = null!;
    protected Release_Label lbl_left_time = null!;
    Release_Sprite sp_item_Icon = null!, sp_select_icon = null!;
    Release_Button btn_icon = null!;

    public Action? Chosen;
    public int curTaskId { get; private set; }

    public override void GetCom()
    {
        panel!.Fill(this);
        lbl_left_time.Text = "";
    }

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_icon.SetClickDelegate(_ => Chosen?.Invoke());
    }

    public void UpdateUI(InsBctTaskVo bag)
    {
        if (bag is not { messageVo: not null, insideConfigVo: { } row }) return;
        curTaskId = bag.taskId;
        lbl_name.Text = row.name;
        sp_item_Icon.SetSpriteName(row.text);
        RefreshSelectIconShow(false);
        UpdateLimitNum(bag);
    }

    public void UpdateLimitNum(InsBctTaskVo bag)
    {
        var left = GiftBagData.Left(bag);
        lbl_limit_num.Text = left.ToString();
        SetActive(left > 0);
    }

    public void RefreshSelectIconShow(bool isShow) => sp_select_icon.SetActive(isShow);

    /// <summary>Until it is on sale, or no longer.</summary>
    public void UpdateTime(Release_TaskMessageVo task)
    {
        var waits = TimeSystemMgr.g_Ins.ServerTime < task.startTime;
        var left = (int)Release_WorldData.Ins.GetDeltaTime(waits ? task.startTime : task.stopTime);
        lbl_left_time.Text = GameUtil.GetTimeStringWithChinese(left, waits ? 1672 : 1666);
    }
}

public sealed class Release_ComponentLimitTimeGiftBagView : GiftBagView;

public sealed class Release_LevelGiftBagView : GiftBagView;
