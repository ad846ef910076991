using Game.Activity;
using Game.Recharge;
using static Game.MonthCard.Release_MonthCardMessageVo;

namespace Game.MonthCard;

/// <summary>The two cards: what they give at once and each day, and the box that they let the player buy.</summary>
public sealed class Release_MonthCardMediator : Release_BaseMediator
{
    readonly Dictionary<int, Release_ComponentMonthCardItem> dicMonthCardItem = [];

    Release_ScrollPanel spl_item = null!;

    public Release_MonthCardMediator() =>
        Hear((EventID.E_UPDATE_MONTHC_ARD, _ => OnUpdateAllMonthCard()), (EventID.E_UPDATE_ROLE, _ => OnUpdateAllMonthCard()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Label>("lbl_title").Text = Text(1164);
    }

    protected override void FirstOpen()
    {
        spl_item.ClearItem();
        dicMonthCardItem.Clear();
        foreach (var row in Release_ConfigManager.g_Ins.GetList<Release_MonthCardConfigVo>() ?? [])
            if (spl_item.AddItem<Release_ComponentMonthCardItem>() is { } card) (dicMonthCardItem[row.id] = card).InitUI(row);
        spl_item.Reposition(true, false);
    }

    public override void UpdateWin() => OnUpdateAllMonthCard();

    void OnUpdateAllMonthCard()
    {
        foreach (var (id, card) in dicMonthCardItem) card.UpdateUI(id);
    }

    protected override void Destory() => dicMonthCardItem.Clear();
}

/// <summary>What stands on a gift box wherever it is sold.</summary>
static class GiftBoxes
{
    const float RewardScale = 0.8f;

    public static void Show(BctTaskVo box, Release_Label left, Release_Label price, Release_ScrollPanel contents, Release_Button buy, Release_Label state)
    {
        if (box is not { messageVo: { } task, rewardConfigVo: { } row }) return;
        left.Text = Text(box.taskId == (int)CardType.HonorableType ? 3051 : 3050).Replace("%s", ((int)task.progress).ToString());
        price.Text = row.requirement;
        var mayBuy = task.receiveProgress == 1 || Release_MonthCardData.Ins.GetMonthCard(box.taskId)?.messageVo.cardStats == Held
            && Role?.gold >= GameUtil.IntParse(row.requirement);
        buy.SetSpriteName(mayBuy ? "ui_button_gold" : "ui_button_gold_disabled"); // a click says whether the card or gold is missing
        buy.SetEnable(task.receiveProgress != 1);
        state.Text = Text(task.receiveProgress == 1 ? 3052 : 30);
        contents.ShowRewards(row.ids.Zip(row.nums), RewardScale);
    }
}

/// <summary>A card.</summary>
public sealed class Release_ComponentMonthCardItem : Release_BaseComponentView
{
    const float RewardScale = 0.691f;
    const int AtOnce = 133;

    Release_Sprite sp_icon = null!, sp_mark = null!;
    Release_Label lbl_name = null!, lbl_tip = null!, lbl_tip2 = null!, lbl_describe = null!,
        lbl_money_num = null!, lbl_leftDay = null!, lbl_buy_cost = null!, lbl_buy = null!;
    Release_Button btn_goto = null!, btn_buy = null!;
    Release_ScrollPanel spl_items = null!, spl_reward_items = null!;

    public int curCardId { get; private set; }

    static Release_MonthCardData Cards => Release_MonthCardData.Ins;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_goto.SetClickDelegate(_ => BtnClickGoto());
        btn_buy.SetClickDelegate(_ => Release_MonthCardGiftBoxData.Ins.Buy(curCardId));
        Com<Release_Button>("btn_gift").SetClickDelegate(_ => BtnClickGift());
    }

    /// <summary>What never changes.</summary>
    public void InitUI(Release_MonthCardConfigVo row)
    {
        curCardId = row.id;
        sp_icon.SetSpriteName(row.icon);
        sp_mark.SetSpriteName(row.day_icon);
        lbl_name.Text = row.name;
        lbl_tip.Text = row.text;
        if (Product(row) is { } product && Row<Release_TipsConfigVo>(AtOnce) is { } tip)
            lbl_describe.Text = tip.textChinese.Replace("%s", product.get_gold.ToString());
        spl_items.ShowRewards(row.rewardIdList.Zip(row.rewardNumList), RewardScale);
    }

    static Release_RechargeConfigVo? Product(Release_MonthCardConfigVo row) =>
        row.Products is [var first, ..] ? Row<Release_RechargeConfigVo>(first) : null;

    public void UpdateUI(int id)
    {
        if (Cards.GetMonthCard(id) is { messageVo: var card, configVo: { } row }) ShowState(card, row);
        if (Release_MonthCardGiftBoxData.Ins.GetInsBctTaskVo(id) is { } box) GiftBoxes.Show(box, lbl_tip2, lbl_buy_cost, spl_reward_items, btn_buy, lbl_buy);
    }

    void ShowState(Release_MonthCardMessageVo card, Release_MonthCardConfigVo row)
    {
        if (card.cardStats == Held)
        {
            lbl_leftDay.Text = row.card_type is 1 or 2 ? Release_Const.GetColorString($"{Text(1161)}{card.days}", Release_Const.whiteTextColor) : "";
            lbl_money_num.Text = Text(card.receiveStats == 1 ? 15 : 16);
            btn_goto.SetEnable(card.receiveStats != 1);
            return;
        }
        lbl_leftDay.Text = Release_Const.GetColorString(Text(1161), Release_Const.whiteTextColor)
            + Release_Const.GetColorString(Text(1162), Release_Const.ColorRed);
        if (Product(row) is not { } product) return;
        lbl_money_num.Text = Text(175, product.money);
        btn_goto.SetEnable(true);
    }

    /// <summary>Today's reward for who holds the card, the way to it for everybody else.</summary>
    void BtnClickGoto()
    {
        if (Cards.GetMonthCard(curCardId) is not { messageVo: var card, configVo: not null }) return;
        if (card.cardStats != Held) Leave(static back => MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator", back));
        else if (card.receiveStats == 0) Cards.SendMonthCardRewardReq(curCardId);
    }

    void BtnClickGift() => Leave(back => Screen<Release_MonthCardGiftMediator>()?.OpenById(curCardId, back));

    /// <summary>The cards come back when the other window closes.</summary>
    static void Leave(Action<Action> open)
    {
        var cards = Screen<Release_MonthCardMediator>()!;
        cards.Close();
        open(cards.Open);
    }
}

/// <summary>Offers the honourable card for a while, counts the trial down, and leads to the card afterwards.</summary>
public sealed class Release_MonthCardProMediator : Release_BaseMediator
{
    const int Card = (int)CardType.HonorableType, OnTrialTip = 336, OverTip = 337;

    Release_Label lbl_content = null!, lbl_goto = null!, lbl_time_tip = null!, lbl_time = null!;

    static Release_MonthCardMessageVo? Record => Release_MonthCardData.Ins.GetMonthCard(Card)?.messageVo;

    public Release_MonthCardProMediator() => Hear((EventID.E_UPDATE_MONTHC_ARD, _ => UpdateWin()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_goto").SetClickDelegate(_ => BtnClickGoto());
        maskView?.btn_mask.SetClickDelegate(Close);
        Com<Release_Label>("lbl_title").Text = Text(1622);
        lbl_time_tip.Text = Text(1625);
    }

    public override void UpdateWin()
    {
        if (Record is not { } card) return;
        if (card.cardStats == Held)
        {
            Close();
            return;
        }
        if (card.cardStats == None) return;
        var runs = card.cardStats == OnTrial;
        lbl_time.SetActive(runs);
        lbl_time_tip.SetActive(runs);
        lbl_goto.Text = Text(card.cardStats == Offered ? 1623 : 1624);
        if (Row<Release_TipsConfigVo>(card.cardStats == TrialOver ? OverTip : OnTrialTip) is { } tip)
            lbl_content.Text = tip.textChinese.Replace("%s", Release_MonthCardData.TrialMinutes.ToString()).Replace("\\n", "\n");
        if (runs) lbl_time.Text = GameUtil.GetTimeString(Math.Max(0, Release_MonthCardData.TrialSecondsLeft(card)));
    }

    void BtnClickGoto()
    {
        Close();
        if (Record?.cardStats == Offered) Release_MonthCardData.Ins.SendMonthCardExperienceReq(Card);
        else MediatorMgr.g_Ins.OpenScreen("Release_RechargeMediator");
    }

    /// <summary>The main screen counts the trial down each second.</summary>
    public void RefreshProMonthCardTime()
    {
        if (IsOpen) UpdateWin();
    }
}

/// <summary>The gift boxes of both cards, each on a tab.</summary>
public sealed class Release_MonthCardGiftMediator : Release_BaseMediator
{
    Release_Sprite sp_giftbag = null!, sp_select_monthTab = null!, sp_select_honorableTab = null!;
    Release_Label lbl_giftbag = null!, lbl_title = null!, lbl_buy_cost = null!, lbl_buy = null!, lbl_tip = null!;
    Release_ScrollPanel spl_reward_items = null!;
    Release_Button btn_buy = null!;

    /// <summary>The card whose box is shown, 0 for none yet.</summary>
    public int curTabId { get; private set; }

    public Release_MonthCardGiftMediator() => Hear((EventID.E_UPDATE_MONTHC_ARD, _ => UpdateUI(curTabId)), (EventID.E_UPDATE_ROLE, _ => UpdateUI(curTabId)));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_monthTab").SetClickDelegate(_ => UpdateUI((int)CardType.MonthType));
        Com<Release_Button>("btn_honorableTab").SetClickDelegate(_ => UpdateUI((int)CardType.HonorableType));
        btn_buy.SetClickDelegate(_ => Release_MonthCardGiftBoxData.Ins.Buy(curTabId));
        Com<Release_Label>("lbl_reward_tip").Text = Text(1667);
        Com<Release_Label>("lbl_monthTab").Text = Text(3048);
        Com<Release_Label>("lbl_honorableTab").Text = Text(3049);
    }

    public void OpenById(int id, Action back)
    {
        curTabId = id;
        Open(back);
    }

    public override void UpdateWin() => UpdateUI(curTabId == 0 ? (int)CardType.MonthType : curTabId);

    public void UpdateUI(int id)
    {
        if (Release_MonthCardGiftBoxData.Ins.GetInsBctTaskVo(id) is not { } box) return;
        curTabId = id;
        var honorable = id == (int)CardType.HonorableType;
        sp_select_monthTab.SetActive(!honorable);
        sp_select_honorableTab.SetActive(honorable);
        sp_giftbag.SetSpriteName($"icon_yk_000{id}_01");
        lbl_giftbag.Text = lbl_title.Text = Text(honorable ? 3049 : 3048);
        GiftBoxes.Show(box, lbl_tip, lbl_buy_cost, spl_reward_items, btn_buy, lbl_buy);
    }
}

public sealed class MonthCardButton() : MenuButton("btn_013_MonthCard", "Release_MonthCardMediator", "sp_MonthCard_redPoint")
{
    const int OpenLevel = 134;

    protected override bool IsShown =>
        !AppSetting.v_IsCloseRecharge && Release_RoleData.Ins.curLevel >= CurConfigManager.g_Ins.GetCurConfigValue(OpenLevel);
    protected override bool HasNews => Release_MonthCardData.Ins.IsShowMonthCardRedPoint();
}
