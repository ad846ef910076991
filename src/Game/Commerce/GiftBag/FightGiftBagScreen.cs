namespace Game.Activity;

/// <summary>Gift bags for those who fight, each on a card with its own price.</summary>
public sealed class Release_FightGiftBagMediator : Release_BaseMediator
{
    readonly Dictionary<int, Release_FightGiftBagView> dicFightGiftBagView = [];

    Release_ScrollPanel spl_items = null!;

    static Release_FightGifgBagData Bags => Release_FightGifgBagData.g_Ins;

    public Release_FightGiftBagMediator() => Hear((EventID.E_UPDATE_FIGHT_GIFT_BAG, _ => OnUpdateFightGiftBag()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
    }

    public override void UpdateWin()
    {
        spl_items.ClearItem();
        dicFightGiftBagView.Clear();
        foreach (var bag in Bags.GetInsBctTaskVoList())
            if (spl_items.AddItem<Release_FightGiftBagView>() is { } card) (dicFightGiftBagView[bag.taskId] = card).UpdateUI(bag);
        spl_items.Reposition(true, false);
    }

    void OnUpdateFightGiftBag()
    {
        if (!dicFightGiftBagView.TryGetValue(Bags.GetTempTaskId(), out var card) || Bags.GetInsBctTaskVo(card.curTaskId) is not { } bag) return;
        card.UpdateLimitNum(bag);
        if (card.ActiveSelf) return;
        if (dicFightGiftBagView.Values.Any(static other => other.ActiveSelf)) spl_items.Reposition(true, false);
        else Close();
    }

    protected override void Destory() => dicFightGiftBagView.Clear();
}

public sealed class Release_FightGiftBagView : Release_BaseComponentView
{
    const float FirstScale = 0.8f, Scale = 0.6f;

    Release_Label lbl_name = null!, lbl_Info = null!, lbl_limit_num = null!, lbl_buy = null!;
    Release_GameObject first_reward_item = null!;
    Release_Grid gr_reward_items = null!;

    public int curTaskId { get; private set; }

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        Com<Release_Button>("btn_buy").SetClickDelegate(_ => Release_FightGifgBagData.g_Ins.Buy(curTaskId, MakeWay));

        static void MakeWay() => Screen<Release_FightGiftBagMediator>()?.Close();
    }

    public void UpdateUI(InsBctTaskVo bag)
    {
        if (bag is not { messageVo: not null, insideConfigVo: { } row }) return;
        curTaskId = bag.taskId;
        lbl_name.Text = row.name;
        lbl_Info.Text = row.text;
        UpdateLimitNum(bag);
        first_reward_item.ClearItem();
        gr_reward_items.ClearItem();
        foreach (var (place, (id, count)) in GiftBagData.Rewards(bag).Index())
            (place == 0 ? first_reward_item : gr_reward_items).AddItem<Release_ComponentItemView>()?.ShowItem(id, count, place == 0 ? FirstScale : Scale);
        gr_reward_items.Reposition();
        if (GiftBagData.PriceText(bag) is { } price) lbl_buy.Text = price;
    }

    public void UpdateLimitNum(InsBctTaskVo bag)
    {
        var left = GiftBagData.Left(bag);
        lbl_limit_num.Text = left.ToString();
        SetActive(left > 0);
    }
}
