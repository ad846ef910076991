using System.Numerics;
using Game.Assistant;
using Game.Building;
using Game.Handbook;
using Game.Vip;

namespace Game.General;

/// <summary>The tavern and its banquets: ten cards to turn over, and beside them the general who is being courted.</summary>
public sealed class Release_RecruitMediator : Release_BaseMediator
{
    const int RECRUIT_COUNT = 10, c_ClickMax = 3, c_ClickTips = 8, None = -1;
    const int NoBanquetLeft = 30437, NoSeat = 40271, Waits = 5153;
    const float APPEAR_INTERVAL = 0.05f, Tick = 0.06f, SayTick = 0.5f, Acquaintance = 1.2f;

    readonly List<Release_Checkbox> tabCheckboxList = [], recruitCheckboxList = [];

    Release_Button btn_help = null!, btn_close = null!, btn_renown = null!, btn_handbook = null!, btn_tavern = null!, btn_banquet = null!;
    Release_Checkbox cb_tavern = null!, cb_banquet = null!;
    Release_Sprite sp_redpoint_cb_tavern = null!, sp_redpoint_cb_banquet = null!, sp_redpoint_btn_renown = null!, sp_redpoint_btn_handbook = null!;
    Release_Label lbl_renown = null!, lbl_tavern_cost = null!, lbl_left_times = null!, lbl_banquet_cost = null!;
    Release_GameObject go_tavern = null!, go_tavern_cost = null!, go_banquet = null!, info = null!;
    Release_Grid grid_tavern = null!;

    int selectTavernIndex = None, selectBanquetIndex = None, giftItemId, m_ClickCount;
    float timer;
    ERecruitViewState eRecruitMediatorState = ERecruitViewState.complete;
    bool refreshComplete = true;
    Release_SelectedGeneralViewInfo? selectGeneralView;
    Release_Checkbox? curSelectCheckBox { get; set; }

    /// <summary>A general is saying thanks for a gift.</summary>
    public bool v_GiftRecruit { get; set; }
    /// <summary>The player has seen what his renown allows.</summary>
    public bool IsFirstOpen { get; set; }

    static BRecruitManager Cards => BRecruitManager.g_Ins;
    static Release_RecruitData Data => Release_RecruitData.Ins;

    public Release_RecruitMediator() => Hear(
        (EventID.E_UPDATE_RECRUIT_GENERAL_INFO, _ => Redraw(id => Cards.UpdateRecruitGeneralInfo(id, cb_tavern.IsChecked))),
        (EventID.E_DEL_RECRUIT_GENERAL_INFO, _ => Redraw(Cards.DeleteRecruitGeneralInfo)),
        (EventID.E_UPDATE_RECRUIT_RENOWN, _ => { RefreshRedPoint(); ShowBanquetTimes(); }),
        (EventID.E_UPDATE_RECRUIT_RENOWN_RED, _ => RefreshRenownRedPoint()), (EventID.E_UPDATE_HANDBOOK_AWARD, _ => RefreshRedPoint()),
        (EventID.E_UPDATE_ROLE, _ => UpdateRoleInfo()), (EventID.E_UPDATE_ROLE_LEVEL, _ => ShowWhatLevelAllows()),
        (EventID.E_UPDATE_ITEM, _ => OnUpdateItem()));

    ERecruitType Tab => cb_tavern.IsChecked ? ERecruitType.tavern : ERecruitType.banquet;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    // ---- building ---------------------------------------------------------------------------------------------

    protected override void Init()
    {
        base.Init();
        btn_close.SetClickDelegate(Close);
        btn_help.SetClickDelegate(static _ => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.recruit, null, Text(1), Text(275)));
        btn_tavern.SetClickDelegate(RecruitBtnClick);
        btn_banquet.SetClickDelegate(RecruitBtnClick);
        btn_renown.SetClickDelegate(Cards.RenownBtnClick);
        btn_handbook.SetClickDelegate(Cards.HandbookBtnClick);
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_tavern, cb_banquet])
        {
            tab.SetGroup(tabCheckboxList);
            tab.SetStateChange(TabStateChange);
        }
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", btn_help.Go, btn_help.GetWidget(), 0, true);
    }

    protected override void FirstOpen()
    {
        Clear();
        grid_tavern.ClearItem();
        for (var i = 0; i < RECRUIT_COUNT; i++) AddCard();
        grid_tavern.Reposition();
        info.ClearItem();
        if (info.AddItem<Release_SelectedGeneralViewInfo>() is { } panel)
        {
            selectGeneralView = panel;
            panel.btn_general_gift.SetClickDelegate(_ => GiftBtnClick(), repeats: true);
            panel.btn_general_gift.SetLongPressDeleate(_ => GiveGift());
            panel.btn_general_invest.SetClickDelegate(_ => InvestBtnClick(), repeats: true);
            panel.btn_general_invest.SetLongPressDeleate(_ => Invest());
        }
        cb_tavern.IsChecked = true;
        CheckGiftEnough();
        BTimerMgr.Ins.AddTimerRepeat(_ => RepeatTimer(), Tick);
        BTimerMgr.Ins.AddTimerRepeat(_ => { if (IsOpen && v_GiftRecruit) Cards.GeneralSayUpdate(SayTick); }, SayTick);
    }

    void AddCard()
    {
        if (grid_tavern.AddItem<Release_ComponentRecruitView>() is not { } card) return;
        card.cb_recruit.SetGroup(recruitCheckboxList);
        card.cb_recruit.SetStateChange(TavernRecruitStateChange);
        card.btn_turn.SetClickDelegate(_ => TurnCards());
        card.btn_general_close.SetClickDelegate(_ => GeneralCloseBtnClick(card));
        card.btn_advanced_recruit.SetClickDelegate(source => { if (cb_tavern.IsChecked) Cards.AdvancedRecruitBtnClick(source); });
        card.btn_advanced_recruit.SetActive(false);
        card.UpdateInfo(ERecruitViewState.complete);
        Cards.recruitViewList.Add(card);
    }

    void Clear()
    {
        Cards.recruitViewList.Clear();
        recruitCheckboxList.Clear();
        (selectTavernIndex, selectBanquetIndex, giftItemId, timer) = (None, None, 0, 0);
        (eRecruitMediatorState, refreshComplete) = (ERecruitViewState.complete, true);
        (selectGeneralView, curSelectCheckBox) = (null, null);
    }

    protected override void Destory()
    {
        Clear();
        tabCheckboxList.Clear();
    }

    // ---- opening and closing ----------------------------------------------------------------------------------

    public override void UpdateWin()
    {
        m_ClickCount = 0;
        if (refreshComplete) EnableDraws(true);
        CheckGiftEnough();
        RefreshRecruitView();
        UpdateRoleInfo();
        ShowBanquetTimes();
    }

    public override void Close(Release_Button? source)
    {
        var wasOpen = IsOpen;
        base.Close(source);
        if (!wasOpen || IsOpen) return;
        Cards.SetComplete();
        Cards.UnLoadViewTexture();
    }

    public override bool IsWithinReach()
    {
        const int NoTavern = 30423;
        if (Release_BuildingData.Ins.IsBuildingBuild(EBuildingType.pub)) return true;
        MediatorMgr.g_Ins.ShowErrorTips(NoTavern);
        if (!MediatorMgr.g_Ins.isBattleMediator) Release_BuildingMediator.GoTo(EBuildingType.pub);
        return false;
    }

    /// <summary>Links lead to the tavern by its class, and to its banquets by their own name.</summary>
    public override bool Follow(string link)
    {
        var banquet = link == "BRecruitMediator";
        if (!banquet && link != nameof(Release_RecruitMediator)) return false;
        if (!IsWithinReach()) return true;
        Open();
        SetTab(banquet && IsBanqueActivited ? ERecruitType.banquet : ERecruitType.tavern);
        return true;
    }

    /// <summary>To the tavern, also when he looked at the banquets last, which take gold.</summary>
    public static void GoToTavern() => MediatorMgr.g_Ins.MediatorJump(nameof(Release_RecruitMediator));

    /// <summary>To one of its guests. While every card is taken, he waits outside.</summary>
    public static void GoTo(Release_LeaderConfigVo general)
    {
        GoToTavern();
        if (Screen<Release_RecruitMediator>() is not { IsOpen: true }) return;
        var seat = Cards.recruitViewList.Find(card => card.HoldsGeneral && card.recruitItemInfo!.itemId / 100 == general.id / 100);
        if (seat != null) seat.cb_recruit.IsChecked = true;
        else if (Cards.recruitViewList.TrueForAll(static card => card.HoldsGeneral)) MediatorMgr.g_Ins.OpenTipsMediator(Text(Waits, general.nameChinese));
    }

    public void OpenWithTavern(Action? back)
    {
        Open(back);
        SetTab(ERecruitType.tavern);
    }

    public void SetTab(ERecruitType tab)
    {
        if (isInit) (tab == ERecruitType.tavern ? cb_tavern : cb_banquet).IsChecked = true;
    }

    public bool IsChecked => isInit && cb_banquet.IsChecked;
    public bool IsBanqueActivited => isInit && cb_banquet.GetActive();
    public Vector2 BanquetPos => Guidance.GetGoPos(cb_banquet.Go);
    public void SetGiftRecruit(bool speaks) => v_GiftRecruit = speaks;

    // ---- tabs -------------------------------------------------------------------------------------------------

    void TabStateChange(Release_Checkbox tab, bool chosen)
    {
        if (!chosen || tab == curSelectCheckBox) return;
        curSelectCheckBox = tab;
        var tavern = tab == cb_tavern;
        go_tavern.SetActive(true);
        go_banquet.SetActive(!tavern);
        go_tavern_cost.SetActive(tavern);
        btn_tavern.SetActive(tavern);
        if (!tavern) Guidance.CheckAssistantStep(AssistantStepTypes.IngotRecruit, 0.05f);
        Cards.SetComplete();
        Cards.UnLoadViewTexture();
        foreach (var box in recruitCheckboxList) box.IsChecked = false;
        RefreshRecruitView();
    }

    void RefreshRecruitView()
    {
        Cards.RefreshRecruitView(cb_tavern.IsChecked);
        Refresh();
    }

    public void Refresh()
    {
        if (!Release_BuildingData.Ins.IsPubBuilt()) return;
        ShowWhatLevelAllows();
        selectTavernIndex = selectBanquetIndex = None;
        Cards.FindFirstGeneral();
        selectGeneralView?.ShowSelectedGeneralInfo();
    }

    void ShowWhatLevelAllows()
    {
        Cards.RefreshAdvancedRecruit(cb_tavern.IsChecked);
        selectGeneralView?.RefreshOpenGeneralTips();
    }

    void TavernRecruitStateChange(Release_Checkbox box, bool chosen)
    {
        if (!chosen || Cards.recruitViewList.FindIndex(card => card.cb_recruit == box) is not (>= 0 and var card)) return;
        if (cb_tavern.IsChecked) selectTavernIndex = card;
        else selectBanquetIndex = card;
        selectGeneralView?.ShowSelectedGeneralInfo();
    }

    /// <summary>The card that is chosen on the tab.</summary>
    public Release_ComponentRecruitView? GetSelectView() =>
        Cards.recruitViewList.ElementAtOrDefault(cb_tavern.IsChecked ? selectTavernIndex : selectBanquetIndex);

    /// <summary>What he asks for may have changed, or he has gone.</summary>
    public void ShowSelected() => selectGeneralView?.ShowSelectedGeneralInfo();

    void Redraw(Action<int> card)
    {
        if (!IsOpen) return;
        card(Data.GetTempRecruitId());
        Cards.RefreshAdvancedRecruit(cb_tavern.IsChecked); // the first free card may be another now
        if (GetSelectView() is not { HoldsGeneral: true }) Cards.FindFirstGeneral(); // he who was chosen has gone, or nobody was there yet
        RefreshRedPoint();
    }

    // ---- turning cards over -----------------------------------------------------------------------------------

    void RecruitBtnClick(Release_Button source)
    {
        var constants = CurConfigManager.g_Ins;
        if (Cards.recruitViewList.TrueForAll(static card => card.HoldsGeneral))
        {
            MediatorMgr.g_Ins.ShowErrorTips(NoSeat); // before he is asked for gold
            return;
        }
        if (source == btn_tavern)
        {
            MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() => Draw(ERecruitType.tavern),
                Release_Const.ITEM_COIN, constants.RecruitTavernBaseCost, closeUIDel: GoForMore, type: CloseSacOpenMediatorType.RecruitMedaitor);
            return;
        }
        if (Data.BanquetsLeft < 1)
        {
            MediatorMgr.g_Ins.ShowErrorTips(NoBanquetLeft);
            return;
        }
        var cost = constants.RecruitBanquetBaseCost;
        MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() => Draw(ERecruitType.banquet), Release_Const.ITEM_GOLD, cost, true,
            Row<Release_TipsConfigVo>(307)?.textChinese.Replace("%s", cost.ToString()) ?? "", Text(1116), GoForMore,
            CloseSacOpenMediatorType.RecruitMedaitor);
    }

    /// <summary>A card that lies face down stands for the button that turns them all.</summary>
    void TurnCards()
    {
        var button = cb_tavern.IsChecked ? btn_tavern : btn_banquet;
        if (button.GetEnable()) RecruitBtnClick(button);
    }

    /// <summary>Nobody pays for the next cards before he has seen these, however slowly they come.</summary>
    void Draw(ERecruitType type)
    {
        EnableDraws(false);
        Data.SendGeneralRecruit(type);
    }

    public void EnableDraws(bool can)
    {
        btn_tavern.SetEnable(can);
        btn_banquet.SetEnable(can);
    }

    /// <summary>To where there is silver or gold; whoever led here doesn't come back in between.</summary>
    void GoForMore() => Close(true);

    /// <summary>The answer is for the tab on which the cards were drawn, which may no longer be the one that is shown.</summary>
    public void ShowRecruitInfo(ERecruitType type, List<Release_RecruitItemInfoMessageVo> cards)
    {
        if (!Release_BuildingData.Ins.IsPubBuilt() || type != Tab || !IsOpen)
        {
            foreach (var card in cards)
                if ((ERecruitItemType)card.itemType is ERecruitItemType.item or ERecruitItemType.gem) MediatorMgr.g_Ins.OpenTipItemMediator(card.itemId, card.itemNum);
            EnableDraws(true);
            return;
        }
        ShowBanquetTimes();
        (eRecruitMediatorState, refreshComplete) = (ERecruitViewState.start, false);
        Cards.ShowRecruitInfo(cards);
        ShowSelected();
    }

    void RepeatTimer()
    {
        if (!IsOpen || eRecruitMediatorState == ERecruitViewState.complete) return;
        Cards.StateUpdate(Tick);
        timer -= Tick;
        if (timer <= 0)
        {
            timer = 0;
            if (Cards.GetNextStartView() is { } next)
            {
                next.UpdateInfo(ERecruitViewState.appear);
                if (next == GetSelectView()) ShowSelected();
                SoundManager.g_Ins.sePlayer.PlaySE(BSoundConst.ui_recruit_appear);
                timer = APPEAR_INTERVAL;
            }
        }
        eRecruitMediatorState = Cards.StateUpdate(eRecruitMediatorState);
        if (refreshComplete) return;
        refreshComplete = eRecruitMediatorState is ERecruitViewState.acquire or ERecruitViewState.complete;
        EnableDraws(refreshComplete);
        selectGeneralView?.btn_general_gift.SetEnable(refreshComplete);
        selectGeneralView?.btn_general_invest.SetEnable(refreshComplete);
        if (refreshComplete) CheckGiftEnough();
    }

    // ---- courting ---------------------------------------------------------------------------------------------

    void CheckGiftEnough() => selectGeneralView?.CheckGiftEnough(ref giftItemId);

    void OnUpdateItem()
    {
        if (Release_ItemData.g_Ins.GetTempItemID() is Release_GeneralVo.LoyaltyGift or Release_GeneralVo.BetterLoyaltyGift) CheckGiftEnough();
    }

    void Invest()
    {
        if (GetSelectView() is not { HoldsGeneral: true } card || Data.GetRecruitGeneralInfo(card.recruitItemInfo!.itemId) is not { } guest) return;
        if (Role is not { } role) return;
        var price = PriceOfPress(guest);
        if (role.coin < price) LetGo(); // or the question would come again and again
        MediatorMgr.g_Ins.CheckConsumeItemIsEnough(() => Data.SendGeneralCoinRecruit(guest.leaderId),
            Release_Const.ITEM_COIN, price, closeUIDel: GoForMore, type: CloseSacOpenMediatorType.RecruitMedaitor);
    }

    internal static int PriceOfPress(Release_RecruitGeneralInfoMessageVo guest) =>
        Release_RecruitGeneralInfoMessageVo.NextPress(guest.needCoin, guest.costCoin, Row<Release_VipConfigVo>(Role?.vipLevel ?? 0)?.reward ?? 0);

    /// <summary>Nobody holds a button any more that was hidden for a moment.</summary>
    void LetGo()
    {
        selectGeneralView?.LetGo();
        ShowSelected();
    }

    void GiveGift()
    {
        if (giftItemId != 0 && GetSelectView() is { HoldsGeneral: true } card) Data.SendGeneralGiftRecruit(card.recruitItemInfo!.itemId);
    }

    /// <summary>Whoever has won a general by tapping doesn't mean the next one with his last taps: he has yet to see who that is.</summary>
    static bool KnowsWhom => Screen<Release_RecruitSuccessMediator>() is not { Rests: < Acquaintance };

    void InvestBtnClick()
    {
        if (!KnowsWhom) return;
        Invest();
        CountClick();
    }

    void GiftBtnClick()
    {
        if (!KnowsWhom) return;
        GiveGift();
        CountClick();
    }

    /// <summary>Who clicks again and again is told that he can hold the button.</summary>
    void CountClick()
    {
        if (++m_ClickCount is >= c_ClickMax and <= c_ClickTips) MediatorMgr.g_Ins.OpenTipsMediator(3106);
    }

    /// <summary>He has joined. Who still holds the button doesn't go on to pay for the next.</summary>
    public void Won()
    {
        selectGeneralView?.LetGo();
        Refresh();
    }

    public void CoinRecruit(Release_RecruitGeneralInfoMessageVo? guest)
    {
        if (isInit) selectGeneralView?.CoinRecruit(cb_tavern.IsChecked, cb_banquet.IsChecked, guest);
    }

    public void GiftRecruit(Release_RecruitGeneralInfoMessageVo? guest, int critMultiple)
    {
        v_GiftRecruit = true;
        if (isInit) selectGeneralView?.GiftRecruit(cb_tavern.IsChecked, cb_banquet.IsChecked, guest, critMultiple);
    }

    void GeneralCloseBtnClick(Release_ComponentRecruitView card)
    {
        if (card.HoldsGeneral) Data.SendGeneralRelieveColumn(Cards.recruitViewList.IndexOf(card), Tab);
    }

    public void RelieveView(ERecruitType type, int index)
    {
        if (isInit && type == Tab) Cards.recruitViewList.ElementAtOrDefault(index)?.Show(null, ERecruitViewState.complete);
    }

    // ---- what stands around -----------------------------------------------------------------------------------

    public void ShowBanquetTimes()
    {
        if (isInit) lbl_left_times.Text = Cards.ShowBanquetTimes();
    }

    void UpdateRoleInfo()
    {
        if (!IsOpen || Role is not { } role) return;
        lbl_renown.Text = role.fame.ToString();
        var open = role.level >= CurConfigManager.g_Ins.BanquetOpenPlayerLevel;
        cb_banquet.SetActive(open);
        if (cb_banquet.Enabled != open) cb_banquet.Enabled = open;
        ShowPrice(lbl_tavern_cost, CurConfigManager.g_Ins.RecruitTavernBaseCost, role.coin);
        ShowPrice(lbl_banquet_cost, CurConfigManager.g_Ins.RecruitBanquetBaseCost, role.gold);
        RefreshRedPoint();
    }

    internal static void ShowPrice(Release_Label label, int price, int held)
    {
        var text = Release_Language.GetBigValueString(price);
        label.Text = held < price ? Release_Const.GetColorString(text, Release_Const.redTextColorStr) : text;
    }

    void RefreshRedPoint()
    {
        if (!IsOpen) return;
        sp_redpoint_cb_tavern.SetActive(Data.HasTavernRedPoint());
        sp_redpoint_cb_banquet.SetActive(Data.HasBanquetRedPoint());
        sp_redpoint_btn_handbook.SetActive(Release_HandbookData.Ins.HasRedPoint());
        RefreshRenownRedPoint();
    }

    void RefreshRenownRedPoint()
    {
        if (!IsOpen) return;
        sp_redpoint_btn_renown.SetActive(Data.HasRenownRedPoint());
        if (Screen<Else.Release_MenuMediator>() is { isInit: true } menu) menu.menuBottomView.RefreshRedPointTavern();
    }
}

/// <summary>The chosen general, what he has been paid, and the two ways to his heart; how it works while none is chosen.</summary>
public sealed class Release_SelectedGeneralViewInfo : Release_BaseComponentView
{
    static readonly (string Label, int Text)[] s_texts =
    [
        ("lbl_atk", 671), ("lbl_def", 672), ("lbl_hp", 673), ("lbl_command", 694),
        ("lbl_skill", 1506), ("lbl_love", 1503), ("lbl_send_gift", 1504), ("lbl_invest", 1505),
    ];

    public Release_Button btn_general_gift = null!, btn_general_invest = null!;
    Release_GameObject go_general = null!, go_explain = null!;
    Release_Label lbl_general_name = null!, lbl_general_atk = null!, lbl_general_def = null!, lbl_general_hp = null!, lbl_general_command = null!;
    Release_Label lbl_general_skill_desc = null!, lbl_general_progress = null!, lbl_general_gift_num = null!, lbl_gift_source = null!, lbl_explain = null!;
    Release_Label lbl_invest_cost = null!;
    BCProgressBar pb_general_progress = null!;
    Release_Sprite sp_general_gift_icon = null!;

    static Release_RecruitMediator? Tavern => Screen<Release_RecruitMediator>();

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        panel.SetTexts(s_texts);
    }

    /// <summary>Each part is turned on or off once: a button that is hidden, be it for a moment, forgets that it is held.</summary>
    public void ShowSelectedGeneralInfo()
    {
        if (!Release_BuildingData.Ins.IsPubBuilt()) return;
        // Nobody is told of before his card is turned over.
        var shown = Tavern?.GetSelectView() is { HoldsGeneral: true, eRecruitViewState: not ERecruitViewState.start, recruitItemInfo: { } card } && Show(card);
        go_explain.SetActive(!shown);
        go_general.SetActive(shown);
    }

    bool Show(Release_RecruitItemInfoMessageVo card)
    {
        if (Row<Release_LeaderConfigVo>(card.itemId) is not { } row)
        {
            Log.Error($"<color=red>招募武将信息展示 BLeaderConfigVo 未找到：leaderId = {card.itemId}</color>");
            return false;
        }
        if (Release_RecruitData.Ins.GetRecruitGeneralInfo(card.itemId) is not { } guest)
        {
            if (card.general == null)
                Log.Error($"<color=red>招募武将信息展示 GeneralRecruitInfoMessageVo 未找到：leaderId = {card.itemId}</color>");
            return false;
        }
        lbl_general_name.Text = row.nameChinese;
        (lbl_general_atk.Text, lbl_general_def.Text, lbl_general_hp.Text, lbl_general_command.Text) =
            ($"{row.atk}", $"{row.def}", $"{row.hp}", $"{row.commander}");
        lbl_general_skill_desc.Text = row.skill_desc;
        pb_general_progress.SetValue(guest.Progress);
        lbl_general_progress.Text = $"{Release_Language.GetBigValueString(guest.costCoin)}/{Release_Language.GetBigValueString(guest.needCoin)}";
        lbl_invest_cost.Text = $"{Release_RecruitMediator.PriceOfPress(guest)}";
        Tavern?.ShowBanquetTimes();
        return true;
    }

    public void LetGo() => go_general.SetActive(false);

    public void RefreshOpenGeneralTips() => lbl_explain.Text = BRecruitManager.g_Ins.GetOpenGeneralTips();

    /// <summary>Shows the gift that goes next, the dearer first.</summary>
    public void CheckGiftEnough(ref int giftItemId)
    {
        static int Held(int item) => Release_ItemData.g_Ins.GetItemCount(item);
        const int Better = Release_GeneralVo.BetterLoyaltyGift, Common = Release_GeneralVo.LoyaltyGift;
        giftItemId = Held(Better) > 0 ? Better : Held(Common) > 0 ? Common : 0;
        sp_general_gift_icon.SetSpriteName(Row<Release_ItemConfigVo>(giftItemId == 0 ? Common : giftItemId)?.icon ?? "");
        btn_general_gift.SetEnable(giftItemId != 0);
        btn_general_gift.Lacks(giftItemId == 0 ? Common : 0);
        lbl_gift_source.SetActive(giftItemId == 0);
        lbl_general_gift_num.Text = giftItemId == 0 ? "" : $"{Held(giftItemId)}";
    }

    public void GiftRecruit(bool tavernActive, bool banquetActive, Release_RecruitGeneralInfoMessageVo? guest, int critMultiple) =>
        Pleased(tavernActive, guest, card => card.GeneralSay(critMultiple));

    public void CoinRecruit(bool tavernActive, bool banquetActive, Release_RecruitGeneralInfoMessageVo? guest) =>
        Pleased(tavernActive, guest, static card => card.ShowCoinEffect());

    /// <summary>The answer may come when another has been chosen: the bar may show how far that one is.</summary>
    void Pleased(bool tavernActive, Release_RecruitGeneralInfoMessageVo? guest, Action<Release_ComponentRecruitView> thanks)
    {
        if (guest != null)
        {
            var place = guest.CardOn(tavernActive ? ERecruitType.tavern : ERecruitType.banquet);
            var card = BRecruitManager.g_Ins.recruitViewList.ElementAtOrDefault(place);
            if (card != null) thanks(card);
            BRecruitManager.g_Ins.ShowInvestAddTips(card, guest, place, Release_RecruitData.Ins.m_TempProgress);
        }
        ShowSelectedGeneralInfo();
    }
}
