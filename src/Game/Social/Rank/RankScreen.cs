namespace Game.Rank;

/// <summary>A window around one board: seven rows a page, and the way to the player's own.</summary>
public abstract class RankBoardScreen : Release_BaseMediator
{
    const int Unranked = 172;

    readonly Dictionary<int, Release_ComponetRankView> dicRankView = [];

    protected Release_Label lbl_title_name = null!, lbl_my_rank = null!, lbl_page_index = null!, lbl_empty = null!;
    protected Release_Label lbl_itemRankTitle = null!, lbl_itemNameTitle = null!;
    protected Release_Label lbl_itemChangeOneTitle = null!, lbl_itemChangeTwoTitle = null!, lbl_itemChangeThreeTitle = null!;
    protected Release_Button btn_look = null!, btn_left = null!, btn_right = null!;
    protected Release_ScrollPanel spl_items = null!;

    protected static Release_RankData Data => Release_RankData.Ins;
    protected virtual RankPages Pages => Data;

    /// <summary>The heads of the last three columns, none for a board that another window shows.</summary>
    protected abstract (int One, int Two, int Three)? HeadsOf(RankTagType type);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        spl_items.ClearItem();
        for (var i = 0; i < Release_RankData.ItemNum; i++)
            if (spl_items.AddItem<Release_ComponetRankView>() is { } row) dicRankView[i] = row;
        spl_items.Reposition(true, false); // hidden rows would get no places
        foreach (var row in dicRankView.Values) row.SetActive(false);
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_left.SetClickDelegate(_ => Pages.Turn((Pages.curRankVo?.curPageIndex ?? 1) - 1), repeats: true);
        btn_right.SetClickDelegate(_ => Pages.Turn((Pages.curRankVo?.curPageIndex ?? 1) + 1), repeats: true);
        btn_look.SetClickDelegate(_ => FindMe());
        Com<Release_Label>("lbl_my_rank_tip").Text = Text(259) + ":";
        Com<Release_Label>("lbl_look").Text = Text(1023);
    }

    protected override void FirstOpen() => Pages.UpdateRanklistDelegate += UpdateRankUI;

    void FindMe()
    {
        if (Pages.GetPageIndexByMyRank() is > 0 and var page) Pages.Turn(page);
        else Log.Info("点击查看时获取不到当前排行榜数据");
    }

    protected void UpdateRankUI()
    {
        if (!IsOpen || Pages.curRankVo is not { } board || HeadsOf((RankTagType)board.type) is not { } heads) return;
        var (page, last) = (board.curPageIndex, Pages.GetMaxPageIndex());
        btn_left.SetActive(page > 1);
        btn_right.SetActive(page < last);
        lbl_page_index.Text = $"{page}/{last}";
        (lbl_itemRankTitle.Text, lbl_itemNameTitle.Text) = (Text(163), Text(164));
        (lbl_itemChangeOneTitle.Text, lbl_itemChangeTwoTitle.Text, lbl_itemChangeThreeTitle.Text) = (Text(heads.One), Text(heads.Two), Text(heads.Three));
        lbl_my_rank.Text = board.myRank == -1 ? Text(Unranked) : (board.myRank + 1).ToString();
        btn_look.SetActive(board.myRank != -1);
        btn_look.SetEnable(Pages.GetPageIndexByMyRank() != page);
        lbl_empty.SetActive(board.rankSize == 0);
        var rows = board.rankItemVoList;
        foreach (var (place, view) in dicRankView)
            view.RefreshUI(place < rows.Count, rows.ElementAtOrDefault(place), board.type, board.myRank);
    }

    protected override void Destory() => dicRankView.Clear();
}

/// <summary>Who is ahead in the realm: by level, by strength, by his best general, and by what he has won of the empire.</summary>
public sealed class Release_RankMediator : RankBoardScreen
{
    static readonly (string Box, RankTagType Type)[] s_tabs =
    [
        ("cb_myLevel", RankTagType.MyRankType), ("cb_myMilitaryStrength", RankTagType.MyMilitalyType),
        ("cb_generalMilitaryStrength", RankTagType.GeneralMilitalyType), ("cb_unifyState", RankTagType.UnifyStateType),
    ];

    readonly List<Release_Checkbox> tabCheckboxGroup = [];

    protected override (int, int, int)? HeadsOf(RankTagType type) => type switch
    {
        RankTagType.MyRankType => (165, 166, 167),
        RankTagType.MyMilitalyType => (165, 168, 167),
        RankTagType.GeneralMilitalyType => (169, 168, 170),
        RankTagType.UnifyStateType => (165, 171, 167),
        _ => null,
    };

    protected override void Init()
    {
        base.Init();
        lbl_title_name.Text = Text(1615);
        foreach (var (name, type) in s_tabs)
        {
            var box = Com<Release_Checkbox>(name);
            box.SetGroup(tabCheckboxGroup);
            box.SetStateChange((_, chosen) => { if (chosen) Ask(type); });
        }
    }

    /// <summary>Begins with a fresh board, whichever way leads here.</summary>
    public override void UpdateWin()
    {
        Data.rankActivityId = 0;
        Data.Outdate();
        tabCheckboxGroup[0].IsChecked = true;
        UpdateRankUI();
    }

    static void Ask(RankTagType type)
    {
        if (!Data.Shows(type)) Data.SendGetRankMetaReq((int)type, 0);
    }

    protected override void Destory()
    {
        base.Destory();
        tabCheckboxGroup.Clear();
    }
}

/// <summary>The board of an activity.</summary>
public sealed class Release_RankActivityMediator : RankBoardScreen
{
    protected override (int, int, int)? HeadsOf(RankTagType type)
    {
        var (title, value) = type switch
        {
            RankTagType.LevelRankType => (1145, 166),
            RankTagType.BattleEffectRankType => (1146, 168),
            RankTagType.BattleEffectUpRankType => (1147, 1148),
            RankTagType.KillEnemyRankType => (1149, 1150),
            _ => default,
        };
        if (title == 0) return null;
        lbl_title_name.Text = Text(title);
        return (165, value, 167);
    }

    public void SetCurEFunctionType(int type)
    {
        Open();
        Data.SendGetRankMetaReq(type, Data.rankActivityId);
    }
}
