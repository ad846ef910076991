namespace Game.MonthLogin;

/// <summary>A reward for each day of the month, and greater ones for many of them.</summary>
public sealed class Release_MonthLoginMediator : Release_BaseMediator
{
    const float Tile = 0.85f;

    readonly Dictionary<int, Release_ComponentMonthLoginItem> dicMonthLoginItem = [];
    readonly List<Release_ComponentItemView> monthLoginAccItemList = [];
    Release_Label lbl_title = null!, lbl_progress_name = null!, lbl_progress = null!;
    Release_ScrollPanel spl_accumulate_reward = null!, spl_item = null!;
    Release_Sprite sp_had_sign = null!;
    Release_Button btn_get_reward = null!;

    static Release_MonthLoginData Data => Release_MonthLoginData.Ins;
    static bool AllClaimed => Data.curMonthLoginMessageVo.acSignRewardIndex == -1;
    /// <summary>What is shown as the next reward: the last one stays once it is claimed.</summary>
    static Release_SignAccumulateConfigVo? Next =>
        AllClaimed ? Release_ConfigManager.g_Ins.GetList<Release_SignAccumulateConfigVo>()?.LastOrDefault() : Data.NextReward;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_get_reward.SetClickDelegate(static _ => Data.SendReceiveAccSignAwardReq(Data.curMonthLoginMessageVo.acSignRewardIndex));
        UpdateMonthLoginItemsUI();
    }

    protected override void FirstOpen()
    {
        UpdateAccumulateUI();
        Data.updateMonthLoginItemDelegate += UpdateMonthLoginItem;
        Data.updateCurMonthLoginDelegate += InitUI;
        Data.updateAccumulateRewardDelegate += UpdateAccumulateUI;
        TimeSystemMgr.g_Ins.CheckAcrossDayDelegate += InitUI;
    }

    void InitUI()
    {
        UpdateMonthLoginItemsUI();
        UpdateAccumulateUI();
    }

    void UpdateMonthLoginItemsUI()
    {
        (lbl_title.Text, lbl_progress_name.Text) = (Text(1143), Text(1144));
        dicMonthLoginItem.Clear();
        spl_item.ClearItem();
        foreach (var day in Data.GetMonthLoginVoList())
            if (spl_item.AddItem<Release_ComponentMonthLoginItem>() is { } view)
            {
                view.UpdateUI(day);
                dicMonthLoginItem[day.id] = view;
            }
        spl_item.Reposition(true, true);
    }

    void UpdateMonthLoginItem(int id)
    {
        if (dicMonthLoginItem.TryGetValue(id, out var view)) view.UpdateUI(Data.GetMonthLoginVo(id));
        UpdateProgressUI();
    }

    // ---- for many days ----------------------------------------------------------------------------------------

    /// <summary>The extra changes with the VIP level.</summary>
    public void UpdateAccumulateUI()
    {
        if (!isInit) return;
        UpdateAccumulateItemsUI();
        UpdateProgressUI();
    }

    void UpdateAccumulateItemsUI()
    {
        if (Next is not { } row) return;
        spl_accumulate_reward.ClearItem();
        monthLoginAccItemList.Clear();
        var vip = Role?.vipLevel ?? 0;
        if (vip > 0 && GetAccumulateVipShowIndex(row.viprequeirementList, vip) is >= 0 and var extra)
            Add(row.extrarewardList[extra], row.extranumbersList[extra])?.RefreshDiscount($"VIP{row.viprequeirementList[extra]}{Text(655)}");
        foreach (var (id, count) in row.rewardIDList.Zip(row.rewardNumsList)) Add(id, count);
        spl_accumulate_reward.Reposition(true, false);

        Release_ComponentItemView? Add(int id, int count)
        {
            if (spl_accumulate_reward.AddItem<Release_ComponentItemView>() is not { } item) return null;
            item.ShowItem(id, count, Tile);
            monthLoginAccItemList.Add(item);
            return item;
        }
    }

    /// <summary>The highest of the levels that the VIP level reaches.</summary>
    public static int GetAccumulateVipShowIndex(List<int> levels, int vip) => levels.FindLastIndex(level => level <= vip);

    void UpdateProgressUI()
    {
        sp_had_sign.SetActive(AllClaimed);
        var (signed, needed) = (Data.GetHadSignNum(), Next?.signdayaccumulate ?? 0);
        var reached = needed > 0 && signed >= needed;
        btn_get_reward.SetActive(reached && !AllClaimed);
        foreach (var item in monthLoginAccItemList) item.ControlEffectUIShow(reached && !AllClaimed);
        if (needed <= 0) return;
        lbl_progress.Text = Release_Const.GetColorString($"{signed}", reached ? Release_Const.greenTextColor : Release_Const.yellowTextColor)
            + Release_Const.GetColorString($"/{needed}", Release_Const.yellowTextColor);
    }

    protected override void Destory()
    {
        monthLoginAccItemList.Clear();
        dicMonthLoginItem.Clear();
    }
}

/// <summary>A day of the month: signed, missed, today's, or still to come.</summary>
public sealed class Release_ComponentMonthLoginItem : Release_BaseComponentView
{
    const int Question = 8401, ConsumeTip = 1;
    static readonly Color s_past = new(0.5f, 0.5f, 0.5f);

    Release_Button btn_item_border = null!;
    Release_Sprite sp_item_icon = null!, sp_vip = null!, sp_had_sign = null!, sp_replenish = null!;
    Release_Label lbl_item_num = null!, lbl_vip = null!, lbl_day = null!;
    Release_GameObject go_effect_pos = null!;

    public int curId;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_item_border.SetClickDelegate(BtnClickItem);
        Release_EffectManager.g_Ins.PlayUiEffect("qiandao", go_effect_pos.Go, sp_item_icon.uiSprite, 0, true);
    }

    public void UpdateUI(Release_MonthLoginVo? day)
    {
        if (day?.configVo is not { } row) return;
        curId = day.id;
        lbl_day.Text = (day.id % 100).ToString();
        lbl_item_num.Text = row.numbers.ToString();
        var doubles = row.viprequeirement != 0 && !AppSetting.v_IsCloseRecharge;
        sp_vip.SetActive(doubles);
        if (doubles) lbl_vip.Text = $"VIP{row.viprequeirement} {row.doublereward}{Text(1169)}";
        if (ItemLook.Of(row.signreward) is { } look)
        {
            btn_item_border.SetSpriteName(Release_ComponentItemView.Frame + look.Rarity);
            sp_item_icon.SetActive(!look.Portrait);
            if (!look.Portrait) sp_item_icon.SetSpriteName(look.Icon);
        }
        go_effect_pos.SetActive(day.state == MonthLoginItemState.CurSignState);
        sp_had_sign.SetActive(day.state == MonthLoginItemState.HadSignState);
        sp_replenish.SetActive(day.state == MonthLoginItemState.ResignState);
        sp_item_icon.SetSpriteColor(day.state is MonthLoginItemState.HadSignState or MonthLoginItemState.ResignState ? s_past : Color.White);
        btn_item_border.SetEnable(day.state != MonthLoginItemState.HadSignState);
    }

    void BtnClickItem(Release_Button source)
    {
        var data = Release_MonthLoginData.Ins;
        if (data.GetMonthLoginVo(curId) is not { configVo: { } row } day) return;
        switch (day.state)
        {
            case MonthLoginItemState.HadSignState: break;
            case MonthLoginItemState.NoAchieveState: Release_ComponentItemView.ShowInfo(row.signreward); break;
            case var _ when !Release_MonthLoginData.IsOver(day.id): EnoughCallBack(); break;
            case var _ when Row<Release_CurConfigConfigVo>(Question) is { } question:
                var times = data.curMonthLoginMessageVo.dayReSignTimes;
                var cost = data.GetCostByResignNum(times) * row.complementcost;
                var asked = question.parameterChinese.Replace("%s1", cost.ToString()).Replace("%s2", times.ToString());
                MediatorMgr.g_Ins.AskWhile(() => data.curMonthLoginMessageVo.dayReSignTimes == times, () => // midnight lowers the price
                    MediatorMgr.g_Ins.CheckConsumeItemIsEnough(EnoughCallBack, Release_Const.ITEM_GOLD, cost, true,
                        Release_Language.AddLineBreak(asked), Text(63), consumeTipId: ConsumeTip));
                break;
        }
    }

    void EnoughCallBack() => Release_MonthLoginData.Ins.SendMonthLoginReq(curId);
}

/// <summary>Its button in the menu.</summary>
public sealed class MonthLoginButton() : MenuButton("btn_015_MonthLogin", "Release_MonthLoginMediator", "sp_MonthLogin_redPoint")
{
    const int Module = 1;

    protected override bool IsShown => !Release_MonthLoginData.Ins.closeModuleList.Contains(Module);
    protected override bool HasNews => Release_MonthLoginData.Ins.IsShowMonthLoginRedPoint();
}
