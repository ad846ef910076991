namespace Game.Activity;

/// <summary>The thatched cottage. A card or gold opens the door; the host lays out three gifts, which can be raised before they are taken.</summary>
public sealed class Release_ThreeVisitGrassHouseMediator : FestivalScreen
{
    const int Gifts = 3, HostSpeaks = 1000, HelpRow = 201;
    const string Opened = "xunfang_01";

    public readonly Dictionary<int, Release_ComponentThreeVisitItem> dicThreeVisitActivity_View = [];

    Release_Label lbl_title = null!, lbl_card_num = null!, lbl_state = null!, lbl_talk = null!, lbl_free_item_num = null!, lbl_gainInviteCard_tip = null!;
    Release_Button btn_state = null!;
    Release_ScrollPanel spl_welfare_items = null!;
    Release_Grid gd_reward = null!;
    (Release_Sprite Icon, Release_Label Count, Release_Sprite Other)[] slots = [];

    static Release_ThreeVisitGrassHouseActivityData Data => Release_ThreeVisitGrassHouseActivityData.Ins;
    protected override ActivityType Kind => ActivityType.ThreeVisitGrassHouse;

    public Release_ThreeVisitGrassHouseMediator() => Hear((EventID.E_UPDATE_ITEM, _ => RefreshCardItemNum(Release_ItemData.g_Ins.GetTempItemID())));

    protected override void Init()
    {
        base.Init();
        slots = [.. Enumerable.Range(1, Gifts).Select(n =>
            (Com<Release_Sprite>($"sp_reward_item{n}"), Com<Release_Label>($"lbl_item{n}_num"), Com<Release_Sprite>($"sp_reward_other{n}")))];
        gd_reward.SetActive(false);
        btn_state.SetClickDelegate(_ => BtnClickState());
        Com<Release_Button>("btn_add_item").SetClickDelegate(_ => BtnAddItem());
        Com<Release_Button>("btn_help").SetClickDelegate(_ => HelpBtnClick());
        lbl_time.Text = Text(1031);
        Com<Release_Label>("lbl_curInviteCard_num_tip").Text = Text(1130);
        foreach (var part in (ReadOnlySpan<Release_GameObject>)[Com<Release_Sprite>("sp_card"), Com<Release_Label>("lbl_curInviteCard_num_tip")])
            part.Tells(Release_Const.ITEM_CARD);
        Com<Release_Label>("lbl_left_tip").Text = Text(1131);
    }

    protected override void FirstOpen()
    {
        base.FirstOpen();
        Data.UpdateThreeVisitActivityDelegate += UpdateUI;
        Data.UpdateThreeVisitActivityItemDelegate += UpdateUIItem;
        Data.UpdateThreeVisitAskWelfareNumDelegate += UpdateThreeVisitAskWelfareNum;
    }

    public override void UpdateWin() => UpdateUI();

    protected override void Destory()
    {
        base.Destory();
        dicThreeVisitActivity_View.Clear();
    }

    // ---- what there is ----------------------------------------------------------------------------------------

    public void UpdateUI()
    {
        FindActivity();
        if (curActVo is not { } activity || Row == null) return;
        lbl_title.Text = activity.messageVo.name;
        spl_welfare_items.ClearItem();
        dicThreeVisitActivity_View.Clear();
        if (activity.tasks is not { Count: > 0 } tasks) return;
        RefreshFree();
        RefreshCardItemNum(Release_Const.ITEM_CARD);
        for (var task = 1; task <= Gifts; task++)
        {
            if (spl_welfare_items.AddItem<Release_ComponentThreeVisitItem>() is not { } view) continue;
            var hidden = new Release_TaskMessageVo();
            hidden.DestroyData(task);
            view.UpdateUI(new InsBctTaskVo(task, hidden, activity.actId));
            dicThreeVisitActivity_View[task] = view;
        }
        if (tasks.Count > Gifts)
        {
            RefreshState(true);
            for (var task = 1; task <= Gifts; task++) ShowGift(tasks[task]);
        }
        else if (tasks.Count == 1) RefreshState(false);
    }

    public void UpdateUIItem(Release_TaskMessageVo messageVo, ActivityType type)
    {
        ShowGift(messageVo);
        if (Row != null && curActVo!.tasks is { Count: > 0 }) RefreshFree();
    }

    /// <summary>Only gifts that are seen have a place in the row.</summary>
    void ShowGift(Release_TaskMessageVo gift)
    {
        if (!dicThreeVisitActivity_View.TryGetValue(gift.taskId, out var view)) return;
        view.UpdateUI(gift);
        spl_welfare_items.Reposition(true, false);
    }

    public void UpdateThreeVisitAskWelfareNum(string askWelfareNum)
    {
        foreach (var view in dicThreeVisitActivity_View.Values) view.UpdateCostNum();
    }

    void RefreshFree()
    {
        var (most, left, text) = Allowance();
        lbl_free_item_num.Text = $"{left}/{most}";
        lbl_gainInviteCard_tip.Text = text;
    }

    void RefreshCardItemNum(int itemId)
    {
        if (itemId == Release_Const.ITEM_CARD) lbl_card_num.Text = $"{Release_ItemData.g_Ins.GetItemCount(itemId)}";
    }

    /// <summary>Either the host has laid out gifts, or he waits for a visit and the last gifts are seen.</summary>
    public void RefreshState(bool isGetReward)
    {
        if (!isInit) return;
        lbl_state.Text = Text(isGetReward ? 50 : 51);
        gd_reward.SetActive(!isGetReward);
        lbl_talk.SetActive(isGetReward);
        if (isGetReward && Row<Release_ActivityDescribeConfigVo>(HostSpeaks) is { } speech)
            lbl_talk.Text = Release_Language.AddLineBreak(speech.act_des);
    }

    // ---- what the player does ---------------------------------------------------------------------------------

    void BtnClickState()
    {
        if (Row == null) return;
        if (curActVo!.tasks is { Count: > Gifts })
        {
            Release_ActivityData.Ins.SendReceiveAward(curActVo.actId, 0);
            foreach (var (icon, _, _) in slots) Release_EffectManager.g_Ins.PlayUiEffect(Opened, icon.Go, icon.GetWidget(), 2, true);
            SetBtnStateEnable(false);
        }
        else if (curActVo.tasks is not { Count: 1 }) MediatorMgr.g_Ins.OpenTipsMediator(48);
        else if (Release_ItemData.g_Ins.GetItemCount(Release_Const.ITEM_CARD) > 0) Visit();
        else AskForGold(46);
    }

    void BtnAddItem()
    {
        if (Row == null || curActVo!.tasks is not { Count: > 0 and var count }) return;
        if (count == 1) AskForGold(49);
        else MediatorMgr.g_Ins.OpenTipsMediator(48);
    }

    void AskForGold(int question)
    {
        SpendGold(curActVo!.actId, Price, Text(question, Price()), VisitForGold, title: 47);

        int Price() => Row!.GetCost1ByBuyNum(curActVo.tasks![0].achieve);
    }

    /// <summary>The host takes a card where there is one. Who pays all the same buys the one that is used.</summary>
    void VisitForGold()
    {
        if (curActVo != null && Release_ItemData.g_Ins.GetItemCount(Release_Const.ITEM_CARD) > 0) Data.SendSgmlBuyQJReq(curActVo.actId);
        Visit();
    }

    void Visit()
    {
        if (curActVo != null) Data.SendSgmlXFReq(curActVo.actId);
    }

    void HelpBtnClick()
    {
        if (Row<Release_HelpConfigVo>(HelpRow) is { } help)
            MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.threeVisit, null, Text(1), help.titleChinese);
    }

    // ---- what he got ------------------------------------------------------------------------------------------

    public void RefreshRewardShow(List<Release_ShowItemMessageVo>? list)
    {
        if (list == null || !isInit) return;
        if (list.Count < Gifts)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(53);
            SetBtnStateEnable(true);
            return;
        }
        foreach (var ((icon, count, other), gain) in slots.Zip(list))
        {
            const int Other = 1;
            if (gain.itemId != Other && Row<Release_ItemConfigVo>(gain.itemId) == null) continue;
            count.SetActive(false);
            other.SetActive(gain.itemId == Other);
            if (gain.itemId != Other) icon.SetSpriteName("icon_nz_0001_05");
        }
        if (list is not [_, _, _, var extra])
        {
            SetBtnStateEnable(true);
            return;
        }
        BTimerMgr.Ins.AddTimer(_ =>
        {
            Screen<Release_ThreeVisitOtherRewardMediator>()?.OpenWithShowItemMessageVo(extra, Text(Row == null ? 52 : 1132), Kind);
            SetBtnStateEnable(true);
        }, 1);
    }

    public void SetBtnStateEnable(bool enable)
    {
        if (!isNoOpen) btn_state.SetEnable(enable);
    }
}

/// <summary>One of the host's gifts. The more he is asked, the better it gets.</summary>
public sealed class Release_ComponentThreeVisitItem : Release_BaseComponentView
{
    const int Question = 304, Highest = 2;

    public InsBctTaskVo? curInsBctTaskVo;

    Release_Sprite sp_welfare_icon = null!, sp_item_icon = null!;
    Release_Label lbl_item_num = null!, lbl_ask_welfare = null!, lbl_name = null!;
    Release_Button btn_ask_welfare = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_ask_welfare.SetClickDelegate(_ => BtnClickAskWelfare());
        lbl_ask_welfare.Text = Text(502);
    }

    public void UpdateUI(InsBctTaskVo? task)
    {
        if (task is not { messageVo: { } record }) return;
        curInsBctTaskVo = task;
        Show(record.progress);
    }

    public void UpdateUI(Release_TaskMessageVo? record)
    {
        if (record == null || curInsBctTaskVo?.messageVo is not { } kept) return;
        Show(kept.progress = record.progress);
    }

    void Show(float level)
    {
        panel!.SetActive(level >= 0);
        if (level < 0) return;
        Release_EffectManager.g_Ins.PlayUiEffect("xunfang_01", sp_welfare_icon.Go, sp_welfare_icon.GetWidget(), 2, true);
        UpdateCostNum();
        sp_welfare_icon.SetSpriteName($"icon_nz_0001_0{(int)level + 1}");
        lbl_name.Text = Text(43 + Math.Min((int)level, Highest));
        btn_ask_welfare.SetEnable(level < Highest);
    }

    public void UpdateCostNum() => GetCostNum();

    /// <summary>What it costs to raise it; the label shows the same.</summary>
    public int GetCostNum()
    {
        if (curInsBctTaskVo is not { messageVo: { } record } task || Release_InsideActivityData.Ins.GetActivity(task.activityId) is not { } activity) return 0;
        var level = (int)record.progress;
        if (level < 0 || activity.messageVo.curActInsideMessageVo is not { id: not 0 } row) return 0;
        sp_item_icon.SetActive(level < Highest);
        lbl_item_num.SetActive(level < Highest);
        if (level >= Highest || Cells.Ints(row.cost3) is not { Count: Highest } factors) return 0;
        // An empty count says that nothing has to be paid.
        var price = activity.otherData == "" ? 0 : row.GetCost2ByBuyNum(GameUtil.IntParse(activity.otherData)) * factors[level];
        lbl_item_num.Text = price.ToString();
        return price;
    }

    void BtnClickAskWelfare()
    {
        if (curInsBctTaskVo is not { messageVo: { } record, insideConfigVo: { } row } task) return;
        if ((int)record.progress >= row.reward.Split(';').Length - 1)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(42);
            return;
        }
        FestivalScreen.SpendGold(task.activityId, GetCostNum, FestivalScreen.Question(Question, GetCostNum()), () =>
        {
            Release_ThreeVisitGrassHouseActivityData.Ins.SendSgmlQFReq(task.activityId, task.taskId);
            Release_EffectManager.g_Ins.PlayUiEffect("xunfang_02", sp_welfare_icon.Go, sp_welfare_icon.GetWidget(), 2, true);
        });
    }
}
