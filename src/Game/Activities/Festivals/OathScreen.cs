namespace Game.Activity;

/// <summary>The oath in the peach garden: wine, a poem and a sword dance, each for a thing that is bought or earned.</summary>
public sealed class Release_PeachSwornActivityMediator : FestivalScreen
{
    const int HelpRow = 202;

    /// <summary>A part of the oath: its thing, its texts (on the button, when buying one, when having none, the title) and its scene.</summary>
    sealed record Rite(string Name, int Item, int Caption, int Buy, int Lack, int Title, string Effect, float Life);

    static readonly Rite[] s_rites =
    [
        new("wine", Release_Const.ITEM_WINE_CUB, 1121, 31, 37, 34, "taoyuanjieyi_zhujiu", 2),
        new("poem", Release_Const.ITEM_BOOK, 1122, 32, 38, 35, "taoyuanjieyi_fushi", 2.5f),
        new("sword", Release_Const.ITEM_GEM_SWORD, 1123, 33, 39, 36, "taoyuanjieyi_wujian", 2),
    ];

    Release_Label lbl_title = null!, lbl_tip = null!;
    Release_GameObject go_effect_pos = null!;

    /// <summary>What is being bought: 1 wine, 2 a book, 3 a sword.</summary>
    public int itemType;

    static Release_PeachSwornActivityData Data => Release_PeachSwornActivityData.Ins;
    protected override ActivityType Kind => ActivityType.PeachSworn;

    public Release_PeachSwornActivityMediator() => Hear((EventID.E_UPDATE_ITEM, _ => RefreshItemNum()));

    protected override void Init()
    {
        base.Init();
        foreach (var (place, rite) in s_rites.Index())
        {
            var perform = Com<Release_Button>("btn_" + rite.Name);
            perform.SetClickDelegate(_ => BtnClickState(place + 1));
            Com<Release_Button>("btn_add_" + rite.Name).SetClickDelegate(_ => Buy(place + 1, rite.Buy));
            Com<Release_Label>("lbl_" + rite.Name).Text = Text(rite.Caption);
            Com<Release_Sprite>("sp_" + rite.Name).Tells(rite.Item);
        }
        Com<Release_Button>("btn_help").SetClickDelegate(_ => HelpBtnClick());
        Com<Release_Button>("btn_reward").SetClickDelegate(_ => Screen<Release_PeachSwornRewardMediator>()?.Open());
        Com<Release_Label>("lbl_reward_look").Text = Text(1009);
        lbl_time.Text = Text(1031);
    }

    protected override void FirstOpen()
    {
        base.FirstOpen();
        Data.UpdatePeachSwornActivityDelegate += UpdateUI;
        Data.UpdatePeachSwornActivityItemDelegate += UpdateUIItem;
    }

    public override void UpdateWin() => UpdateUI();

    public void UpdateUI()
    {
        FindActivity();
        if (Row == null) return;
        lbl_title.Text = curActVo!.messageVo.name;
        RefreshItemNum();
        lbl_tip.Text = Allowance().Text;
    }

    public void UpdateUIItem(Release_TaskMessageVo messageVo, ActivityType type)
    {
        if (Row != null) lbl_tip.Text = Allowance().Text;
    }

    void RefreshItemNum()
    {
        foreach (var rite in s_rites) Com<Release_Label>($"lbl_{rite.Name}_num").Text = $"x{Release_ItemData.g_Ins.GetItemCount(rite.Item)}";
    }

    void BtnClickState(int part)
    {
        if (Row == null) return;
        var rite = s_rites[part - 1];
        if (Release_ItemData.g_Ins.GetItemCount(rite.Item) < 1) Buy(part, rite.Lack);
        else Release_ActivityData.Ins.SendReceiveAward(curActVo!.actId, part);
    }

    void Buy(int part, int question)
    {
        itemType = 0;
        if (Row is not { } row) return;
        itemType = part;
        SpendGold(curActVo!.actId, Price, Text(question, Price()), () => Data.SendTYJYBuyReq(curActVo.actId, itemType), s_rites[part - 1].Title);

        int Price() => row.GetCost1ByBuyNum(curActVo.tasks?.Find(task => task.taskId == part) is { } task ? (int)task.progress : 0);
    }

    /// <summary>Plays a part of the oath over the garden.</summary>
    public void ProductEffect(int taskId)
    {
        if (!IsOpen) return;
        var rite = s_rites[taskId is 1 or 2 ? taskId - 1 : 2];
        Release_EffectManager.g_Ins.PlayUiEffect(rite.Effect, go_effect_pos.Go, Com<Release_Button>("btn_" + rite.Name).GetWidget(), rite.Life, true);
    }

    /// <summary>Claims a part after a while.</summary>
    public void Sleep(int actId, int taskId, float time) => BTimerMgr.Ins.AddTimer(_ => Release_ActivityData.Ins.SendReceiveAward(actId, taskId), time);

    void HelpBtnClick()
    {
        if (Row<Release_HelpConfigVo>(HelpRow) is { } help)
            MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.peachSworn, null, Text(1), help.titleChinese);
    }
}

/// <summary>What each part of the oath may bring: first what comes seldom, then the rest.</summary>
public sealed class Release_PeachSwornRewardMediator : Release_BaseMediator
{
    const float IconScale = 0.75f;

    Release_ScrollPanel spl_wine_items = null!, spl_pome_items = null!, spl_sworn_items = null!;

    public Release_PeachSwornRewardMediator() => Hear((EventID.E_UPDATE_ROLE_LEVEL, _ => UpdateWin()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
        mRelease_Panel!.SetTexts(("lbl_title", 1105), ("lbl_wine_title", 1102), ("lbl_pome_title", 1103), ("lbl_sworn_title", 1104));
    }

    public override void UpdateWin()
    {
        var columns = (Release_ScrollPanel[])[spl_wine_items, spl_pome_items, spl_sworn_items];
        foreach (var column in columns) column.ClearItem();
        if (Release_InsideActivityData.Ins.GetActivityByActType(ActivityType.PeachSworn)?.messageVo.curActInsideMessageVo is not { } row) return;
        var lists = ((string[])[row.extra_id, row.extra_number, row.reward, row.number]).Select(static cell => cell.Split(';')).ToArray();
        if (lists.Any(list => list.Length != columns.Length)) return;
        foreach (var (place, column) in columns.Index())
            column.ShowRewards([.. Pairs(lists[0][place], lists[1][place]), .. Pairs(lists[2][place], lists[3][place])], IconScale);

        static IEnumerable<(int, int)> Pairs(string ids, string counts) =>
            Cells.Ints(ids, '|') is var things && Cells.Ints(counts, '|') is var numbers && things.Count == numbers.Count ? things.Zip(numbers) : [];
    }
}
