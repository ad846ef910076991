using Game.Channel;
using Game.MonthCard;
using Game.Vip;

namespace Game.Recharge;

public enum RechargeTabType { Privilege = 0, Recharge = 1, SecondPay = 2 }

/// <summary>Sells gold and cards, and shows what the VIP levels bring.</summary>
public sealed partial class Release_RechargeMediator : Release_BaseMediator
{
    const int MainChannel = 1, SecondChannel = 2;

    readonly Dictionary<int, Release_ComponetRechargeView> dicRechargeItem = [], dicRechargeSecondPayItem = [];
    readonly List<Release_Checkbox> tabCheckboxGroup = [];

    Release_Checkbox cb_privilege = null!, cb_recharge = null!;
    Release_ScrollPanel spl_item = null!;
    BCProgressBar pb_progress = null!;
    Release_Label lbl_progress = null!, lbl_vip_level = null!, lbl_rechargeVip_tip = null!, lbl_recharge_info = null!;
    Release_GameObject go_vip_content = null!, go_recharge_content = null!;
    RechargeTabType curType;

    static List<Release_VipConfigVo> Levels => Release_ConfigManager.g_Ins.GetList<Release_VipConfigVo>() ?? [];

    public Release_RechargeMediator() => Hear((EventID.E_UPDATE_ROLE, _ => RefreshHeader()), (EventID.E_UPDATE_MONTHC_ARD, _ => RefreshCards()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        curType = RechargeTabType.Recharge;
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        lbl_recharge_info.Text = Text(3118);
        foreach (var product in Release_ConfigManager.g_Ins.GetList<Release_RechargeConfigVo>() ?? [])
        {
            if (!IsListed(product) || spl_item.AddItem<Release_ComponetRechargeView>() is not { } view) continue;
            view.UpdateUI(product.id, false);
            dicRechargeItem[product.id] = view;
        }
        spl_item.Reposition(true, false);
        InitVip();
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_privilege, cb_recharge])
        {
            tab.SetGroup(tabCheckboxGroup);
            tab.SetStateChange((_, chosen) => { if (chosen) ShowTab(tab == cb_recharge ? RechargeTabType.Recharge : RechargeTabType.Privilege); });
        }
    }

    /// <summary>Products of the other platform, and those that belong to a bag, aren't in the list.</summary>
    static bool IsListed(Release_RechargeConfigVo product) =>
        product.ios == 1 || product.ios == 0 && AppSetting.v_TargetPlatform == Enum.EM_PlatformTarget.Android;

    protected override void FirstOpen()
    {
        Release_RechargeData.Ins.UpdateRechargeIdListDelegate += RefreshBought;
        RefreshBought();
        Release_VipData.Ins.updateCurVipDelegate += UpdateCurVip;
        InitVipData();
    }

    public override void Open()
    {
        if (isInit) SetDepthOffset(Info.Depth); // the last time it may have lain higher
        base.Open();
        if (!IsOpen) return;
        MediatorMgr.g_Ins.Lift(this); // gold may be lacking anywhere
        Screen<Home.Release_CurrencyMediator>()?.LieAbove(this);
    }

    public override void UpdateWin()
    {
        lbl_recharge_info.SetActive(false);
        Screen<Home.Release_CurrencyMediator>()?.Open();
        cb_recharge.IsChecked = true;
        RefreshCards();
        RefreshHeader();
    }

    void RefreshCards()
    {
        foreach (var view in dicRechargeItem.Values) view.RefreshCard();
    }

    public void OpenUIByType(RechargeTabType type, Action? pBack)
    {
        Open(pBack);
        if (!IsOpen || type == curType) return;
        if (type == RechargeTabType.Recharge) cb_recharge.IsChecked = true;
        else if (type == RechargeTabType.Privilege) cb_privilege.IsChecked = true;
    }

    /// <summary>For whoever's VIP level is too low.</summary>
    public static void OpenPrivileges() => Screen<Release_RechargeMediator>()?.OpenUIByType(RechargeTabType.Privilege, null);

    public void BtnClickPrivilege(Release_Button source) => ShowTab(RechargeTabType.Privilege);
    public void BtnClickRecharge(Release_Button source) => ShowTab(RechargeTabType.Recharge);

    void ShowTab(RechargeTabType tab)
    {
        curType = tab;
        go_recharge_content.SetActive(tab == RechargeTabType.Recharge);
        go_vip_content.SetActive(tab == RechargeTabType.Privilege);
        if (tab == RechargeTabType.Privilege) UpdateCurVip(Math.Max(1, Release_RoleData.Ins.curVipLevel));
    }

    /// <summary>What has been bought once loses the look of a first purchase.</summary>
    void RefreshBought()
    {
        foreach (var id in Release_RechargeData.Ins.GetRechargeInfo()?.list ?? [])
            if (id / 100 is not (MainChannel or SecondChannel)) Log.Info("充值没有该类型：" + id / 100);
            else (id / 100 == MainChannel ? dicRechargeItem : dicRechargeSecondPayItem).GetValueOrDefault(id)?.UpdateUI(id, true);
    }

    void RefreshHeader()
    {
        if (!isInit || Role is not { } role) return;
        lbl_vip_level.Text = role.vipLevel.ToString();
        var (levels, total) = (Levels, role.vipExp + role.amount);
        var top = role.vipLevel >= levels.Count - 1;
        if (levels.Find(row => row.id == (top ? levels.Count - 1 : role.vipLevel + 1)) is not { } next) return;
        if (!top && total >= next.gold)
        {
            lbl_rechargeVip_tip.Text = Text(189);
            return;
        }
        lbl_rechargeVip_tip.Text = top ? Text(190) : Text(1664, next.gold - total, "VIP" + next.id).Replace("%i", new(' ', 6));
        pb_progress.SetValue(top ? 1 : (float)total / next.gold);
        lbl_progress.Text = $"{total}/{next.gold}";
    }

    protected override void Destory()
    {
        dicRechargeItem.Clear();
        dicRechargeSecondPayItem.Clear();
        tabCheckboxGroup.Clear();
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        Screen<Home.Release_CurrencyMediator>()?.LieAbove(null);
    }
}

/// <summary>Something that is sold for money.</summary>
public sealed class Release_ComponetRechargeView : Release_BaseComponentView
{
    Release_Button btn_buy = null!;
    Release_Sprite sp_icon = null!;
    Release_Label lbl_name = null!, lbl_full = null!, lbl_money_num = null!, lbl_get_num = null!, lbl_get_tip = null!,
        lbl_give_tip = null!, lbl_reward_num = null!, lbl_gold_tip = null!;
    Release_GameObject go_first_bg = null!;

    public int curRechargeId;

    bool IsCard => (MonthCardType)curRechargeId is MonthCardType.MonthType or MonthCardType.LongType;

    /// <summary>The card that belongs to the product.</summary>
    MonthCardVo? Card => Release_MonthCardData.Ins.GetIdByRechargeId(curRechargeId) is > 0 and var id ? Release_MonthCardData.Ins.GetMonthCard(id) : null;

    bool HoldsForEver => curRechargeId == (int)MonthCardType.LongType && Card?.messageVo.cardStats == Release_MonthCardMessageVo.Held;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_buy.SetClickDelegate(BtnClickBuy);
        lbl_get_tip.Text = lbl_gold_tip.Text = Text(5);
        lbl_full.Text = Text(1173);
    }

    public void UpdateUI(int rechargeId, bool isRecharge)
    {
        if (Row<Release_RechargeConfigVo>(rechargeId) is not { } product) return;
        curRechargeId = rechargeId;
        sp_icon.SetSpriteName(product.icon);
        lbl_money_num.Text = Text(175, product.money);
        lbl_get_num.Text = product.get_gold.ToString();
        go_first_bg.SetActive(!isRecharge && !IsCard);
        lbl_name.SetActive(IsCard);
        if (IsCard)
        {
            RefreshCard();
            return;
        }
        lbl_give_tip.Text = Text(isRecharge ? 173 : 174);
        ShowBonus(isRecharge ? product.give_gold : product.first_give);
        if (DllToGameUtil.AppInfo()?.type is null or 0) return;
        ShowBonus(0);
        go_first_bg.SetActive(false);
    }

    /// <summary>What a card brings each day.</summary>
    public void RefreshCard()
    {
        if (!IsCard) return;
        btn_buy.SetSpriteName(HoldsForEver ? "ui_button_gold_disabled" : "ui_button_gold"); // a click says why
        if (Card?.configVo is not { rewardNumList: [var gold, ..] } card) return;
        lbl_name.Text = card.name;
        lbl_give_tip.Text = Text(1151);
        ShowBonus(gold);
    }

    void ShowBonus(int gold)
    {
        foreach (var label in (ReadOnlySpan<Release_Label>)[lbl_give_tip, lbl_reward_num, lbl_gold_tip]) label.SetActive(gold != 0);
        lbl_reward_num.Text = gold.ToString();
    }

    void BtnClickBuy(Release_Button source)
    {
        if (!IsCard || MayBuyCard())
        {
            Release_RechargeData.Ins.clickRechargeId = curRechargeId;
            Release_RechargeData.Ins.SendGetOrderReq(curRechargeId);
        }
        BSdkMgr.Ins.U2I_ReportEvent(ReportEventType.InitiatedCheckout);
    }

    bool MayBuyCard()
    {
        if (Card == null)
        {
            Log.Error("没有该月卡的数据id：" + curRechargeId);
            return false;
        }
        if (!HoldsForEver) return true;
        if (Row<Release_TipsConfigVo>(135) is { } tip) MediatorMgr.g_Ins.OpenTipsMediator(tip.textChinese);
        return false;
    }
}

public sealed class RechargeButton() : MenuButton("btn_000_pay", "Release_RechargeMediator")
{
    internal const string Shine = "chongzhitexiao";

    protected override bool IsShown => !AppSetting.v_IsCloseRecharge;
    protected override string Effect => Shine;
}
