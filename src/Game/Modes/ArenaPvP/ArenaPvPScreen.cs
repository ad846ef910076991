namespace Game.ArenaPvP;

/// <summary>A hundred places, five a page, and what became of the last fights for them.</summary>
public sealed class Release_ArenaPvPMediator : Release_BaseMediator
{
    const int Help = 203, Prestige = 1000017;

    readonly List<Release_Checkbox> checkboxGroup = [];
    readonly List<Release_ArenapvpRankItem> m_ArenapvpRankItemList = [];
    Release_GameObject[] pages = [];
    int m_CurPageIndex = 1;
    bool m_IsNew; // the first page since he came to the ladder hasn't arrived yet

    Release_GameObject go_rank = null!, go_prestige = null!, go_war_record = null!, go_no_record = null!;
    Release_Checkbox cb_rank = null!, cb_record = null!;
    Release_Grid grid_arenapvprank = null!;
    Release_Label lbl_my_rank = null!, lbl_page_index = null!, lbl_cur_prestige = null!;
    Release_Button btn_look = null!, btn_left = null!, btn_right = null!, btn_add = null!;
    Release_ScrollPanel spl_war_record = null!;

    static Release_ArenaPvPData Data => Release_ArenaPvPData.g_Ins;

    public Release_ArenaPvPMediator() => Hear(
        (EventID.E_UPDATE_AREANPVP_RANK_PLAYER, _ => OnSelectRank()),
        (EventID.E_UPDATE_AREANPVP_REPORT_LIST, _ => SetArenaReportInfo()),
        (EventID.E_UPDATE_ITEM, _ => ShowPrestige()),
        (EventID.E_PRESTIGE_ITEM_INFO_CHANGE, _ => ShowPrestige()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_help").SetClickDelegate(static _ => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.arenaPvP, null, Text(1),
            Row<Release_HelpConfigVo>(Help)?.title ?? ""));
        Com<Release_Sprite>("sp_prestige").Tells(Prestige);
        btn_look.SetClickDelegate(_ => BtnClickLook());
        btn_left.SetClickDelegate(_ => { if (m_CurPageIndex > 1) Turn(m_CurPageIndex - 1); }, repeats: true);
        btn_right.SetClickDelegate(_ => { if (m_CurPageIndex < Data.GetMaxPageIndex()) Turn(m_CurPageIndex + 1); }, repeats: true);
        btn_add.SetActive(false);
        pages = [go_rank, go_prestige, go_war_record];
        foreach (var box in (ReadOnlySpan<Release_Checkbox>)[cb_rank, cb_record])
        {
            box.SetGroup(checkboxGroup);
            box.SetStateChange(CheckboxStateChange);
        }
        for (var i = 0; i < Data.v_ItemNum; i++)
            if (grid_arenapvprank.AddItem<Release_ArenapvpRankItem>() is { } row) m_ArenapvpRankItemList.Add(row);
        grid_arenapvprank.Reposition();
        foreach (var row in m_ArenapvpRankItemList) row.SetActive(false);
    }

    public override void UpdateWin()
    {
        ShowPrestige();
        if (cb_rank.IsChecked) Begin();
        else cb_rank.IsChecked = true;
    }

    void ShowPrestige() => lbl_cur_prestige.Text = Release_ItemData.g_Ins.GetItemCount(Prestige).ToString();

    void CheckboxStateChange(Release_Checkbox box, bool state)
    {
        if (!state) return;
        if (box == cb_rank) Begin();
        else Data.SendArenaReport();
    }

    void ShowPage(int index)
    {
        for (var i = 0; i < pages.Length; i++) pages[i].SetActive(i == index);
    }

    // ---- the ladder -------------------------------------------------------------------------------------------

    void Begin()
    {
        m_IsNew = true;
        Turn(1);
    }

    void Turn(int page)
    {
        m_CurPageIndex = page;
        var start = Data.v_ItemNum * (page - 1) + 1;
        var end = Math.Min(start + Data.v_ItemNum - 1, Data.m_RankSize);
        Data.SendGetRankReq(start, end < 1 ? Data.v_ItemNum : end);
    }

    /// <summary>Who has no place yet begins at the end.</summary>
    static int OwnPage => Data.m_MyRank < 1 ? Data.GetMaxPageIndex() : Data.GetPageIndexByMyRank();

    bool IsElsewhere => OwnPage != -1 && OwnPage != m_CurPageIndex;

    void BtnClickLook()
    {
        if (IsElsewhere) Turn(OwnPage);
    }

    void OnSelectRank()
    {
        if (cb_record.IsChecked) // his duel was decided while he reads of the last ones
        {
            Data.SendArenaReport();
            return;
        }
        ShowPage(0);
        var last = Data.GetMaxPageIndex();
        btn_left.SetActive(last > 1 && m_CurPageIndex > 1);
        btn_right.SetActive(last > 1 && m_CurPageIndex < last);
        lbl_my_rank.Text = Data.m_MyRank < 1 ? Text(172) : Data.m_MyRank.ToString();
        btn_look.SetActive(true);
        btn_look.SetEnable(IsElsewhere);
        lbl_page_index.Text = $"{m_CurPageIndex}/{last}";
        for (var i = 0; i < m_ArenapvpRankItemList.Count; i++)
        {
            m_ArenapvpRankItemList[i].SetActive(i < Data.m_Ranklist.Count);
            m_ArenapvpRankItemList[i].RefreshUI(Data.m_Ranklist.ElementAtOrDefault(i));
        }
        if (m_IsNew && !Data.m_Ranklist.Exists(Data.IsInReach)) BtnClickLook(); // nobody at the top is his match
        m_IsNew = false;
    }

    // ---- reports ----------------------------------------------------------------------------------------------

    void SetArenaReportInfo()
    {
        ShowPage(2);
        spl_war_record.ClearItem();
        foreach (var report in Data.mArenaReportList ?? []) spl_war_record.AddItem<Release_ArenaPvPRecordItem>()?.UpdateItem(report);
        spl_war_record.Reposition(true, false);
        go_no_record.SetActive(Data.mArenaReportList is not { Count: > 0 });
    }

    protected override void Destory()
    {
        checkboxGroup.Clear();
        m_ArenapvpRankItemList.Clear();
    }
}
