namespace Game.Activity;

/// <summary>A shop of a week: each of its goods gets dearer with every purchase, and some are free for deeds.</summary>
public abstract class StallScreen : FestivalScreen
{
    readonly Dictionary<int, Release_ComponentShopActivityView> dicShopActivity_View = [];

    Release_Label lbl_title = null!, lbl_tip2 = null!;
    Release_ScrollPanel spl_items = null!;
    ActivityType curActivityType;

    protected abstract StallData Data { get; }

    protected override void FirstOpen()
    {
        base.FirstOpen();
        lbl_time.Text = Text(1031);
        Data.UpdateShopActivityDelegate += UpdateUI;
        Data.UpdateShopActivityItemDelegate += UpdateUIItem;
    }

    public override void UpdateWin() => SetCurEFunctionType(Kind);

    public void SetCurEFunctionType(ActivityType type)
    {
        if (!IsOpen)
        {
            Open(); // which comes back here
            return;
        }
        curActivityType = type;
        UpdateUI(type);
    }

    protected override void Destory()
    {
        base.Destory();
        dicShopActivity_View.Clear();
        curActivityType = 0;
    }

    public void UpdateUI(ActivityType type)
    {
        if (type != curActivityType) return;
        FindActivity();
        if (Row is not { } row) return;
        var (id, tasks) = (curActVo!.actId, curActVo.tasks ?? []);
        lbl_title.Text = curActVo.messageVo.name;
        spl_items.ClearItem();
        dicShopActivity_View.Clear();
        for (var goods = 1; goods <= row.GetRewardList.Count; goods++)
        {
            if (spl_items.AddItem<Release_ComponentShopActivityView>() is not { } view) continue;
            var task = tasks.Find(task => task.taskId == goods);
            if (task == null) (task = new()).Init(goods);
            view.UpdateUI(new InsBctTaskVo(goods, task, id), type);
            dicShopActivity_View[goods] = view;
        }
        spl_items.Reposition(true, false);
        lbl_tip2.Text = Allowance().Text;
        CountTimeCallBack();
    }

    public void UpdateUIItem(Release_TaskMessageVo record, ActivityType type)
    {
        if (type != curActivityType) return;
        dicShopActivity_View.GetValueOrDefault(record.taskId)?.UpdateUI(record, type);
        if (Row != null) lbl_tip2.Text = Allowance().Text;
    }
}

/// <summary>The shop of gems.</summary>
public sealed class Release_ShopActivityMediator : StallScreen
{
    protected override ActivityType Kind => ActivityType.GemShopTroops;
    protected override StallData Data => Release_ShopActivityData.Ins;
    protected override float CountsEvery => 1;
}

/// <summary>The shop of war books.</summary>
public sealed class Release_WarBookActivityMediator : StallScreen
{
    protected override ActivityType Kind => ActivityType.HardWorkingWarBook;
    protected override StallData Data => Release_WarBookActivityData.Ins;
}

/// <summary>One of the goods, its price, and how often it is still to be had.</summary>
public sealed class Release_ComponentShopActivityView : Release_BaseComponentView
{
    const int AboutGems = 306, AboutBooks = 305;
    static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    public InsBctTaskVo? curInsBctTaskVo;
    public Release_TaskMessageVo? curInsTaskMessageVo;
    public ActivityType activityType;

    Release_Button btn_buy = null!;
    Release_Sprite sp_type_bg = null!, sp_item_Icon = null!, sp_price_Icon = null!;
    Release_Label lbl_cost_num = null!, lbl_price_num = null!, lbl_free_Cost = null!, lbl_buy_no = null!, lbl_left_num_tip = null!, lbl_left_time = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_buy.SetClickDelegate(_ => BtnClickBuy());
        Com<Release_Label>("lbl_buy").Text = Text(30);
        lbl_left_num_tip.Text = Text(121);
    }

    Release_Act_insideMessageVo? Row => curInsBctTaskVo is not { activityId: var id } ? null
        : Release_InsideActivityData.Ins.GetActivity(id)?.messageVo.curActInsideMessageVo;
    int Goods => curInsBctTaskVo?.taskId ?? 0;
    int Price => Row?.GoodsPrice(Goods, (int)(curInsTaskMessageVo?.receiveProgress ?? 0)) ?? 0;

    public void UpdateUI(InsBctTaskVo task, ActivityType type)
    {
        curInsBctTaskVo = task;
        if (task.messageVo is not { } record || Row is not { } row) return;
        UpdateUI(record, type);
        if (row.GetDetail2List.ElementAtOrDefault(Goods - 1) is { } ground) sp_type_bg.SetSpriteName(ground);
        if (ItemLook.Of(row.GetRewardList.ElementAtOrDefault(Goods - 1)) is not { } look) return;
        sp_item_Icon.SetSpriteName(look.Icon);
        sp_type_bg.Tells(row.GetRewardList[Goods - 1]);
        lbl_cost_num.Text = $"x{row.GetNumberList.ElementAtOrDefault(Goods - 1)}";
    }

    public void UpdateUI(Release_TaskMessageVo record, ActivityType type)
    {
        (curInsTaskMessageVo, activityType) = (record, type);
        if (Row is not { } row) return;
        var free = record.progress > 0;
        var left = (int)Math.Max(0, Cells.Ints(row.details1).ElementAtOrDefault(Goods - 1) - record.receiveProgress);
        var open = free || left > 0;
        lbl_free_Cost.Text = Text(1618) + $" ({record.progress})";
        lbl_left_time.Text = left.ToString();
        lbl_left_time.SetColor(left > 0 ? Release_Const.greenTextColor : Release_Const.redTextColor);
        lbl_price_num.Text = Price.ToString();
        lbl_free_Cost.SetActive(free);
        foreach (var priced in (ReadOnlySpan<Release_GameObject>)[lbl_left_num_tip, lbl_left_time, sp_price_Icon, lbl_price_num]) priced.SetActive(!free);
        lbl_buy_no.SetActive(!open);
        btn_buy.SetEnable(open);
        var tint = open ? Color.White : s_grey;
        foreach (var picture in (ReadOnlySpan<Release_Sprite>)[sp_type_bg, sp_item_Icon, sp_price_Icon]) picture.SetSpriteColor(tint);
        foreach (var number in (ReadOnlySpan<Release_Label>)[lbl_cost_num, lbl_price_num]) number.SetColor(tint);
    }

    void BtnClickBuy()
    {
        if (curInsTaskMessageVo is not { } record || curInsBctTaskVo is not { } goods) return;
        var question = FestivalScreen.Question(activityType == ActivityType.GemShopTroops ? AboutGems : AboutBooks, Price);
        if (record.progress > 0) BtnBuyEnoughCallBack();
        else FestivalScreen.SpendGold(goods.activityId, () => curInsTaskMessageVo is { progress: > 0 } ? 0 : Price, question, BtnBuyEnoughCallBack);
    }

    public void BtnBuyEnoughCallBack() => Release_ActivityData.Ins.SendReceiveAward(curInsBctTaskVo!.activityId, curInsBctTaskVo.taskId);
}
