using Game.Rank;

namespace Game.World;

/// <summary>The country war: the towns that are fought for, the camps by their victories, the players by their points, and what happened.</summary>
public sealed class Release_CountryWarMediator : Release_BaseMediator
{
    const int Rows = 5, Camps = 3, OwnPoints = 3033;

    Release_Checkbox cb_order = null!, cb_war_rank = null!, cb_point_rank = null!, cb_war_report = null!, cb_rank_today = null!, cb_rank_total = null!;
    Release_GameObject go_order = null!, go_war_rank = null!, go_point_rank = null!, go_war_report = null!;
    Release_GameObject go_uiwrapcontent = null!, go_report_wrapcontent = null!;
    Release_Label lbl_target = null!, lbl_open_time = null!, lbl_notopen = null!, lbl_war_tips = null!;
    Release_Label lb_warleft_times = null!, lbl_point_tips = null!, lb_reward_count = null!, lbl_report_tip = null!;
    Release_Label lbl_no_orders = null!, lbl_no_points = null!, lbl_my_points = null!, lbl_no_reports = null!;
    Release_ScrollPanel spl_target = null!, spl_atfd = null!, spl_war_view = null!, spl_war_report = null!, spl_point_rank = null!;
    Release_Grid grid_warrank = null!;

    readonly List<Release_Checkbox> checkboxGroup = [], pointRankGrop = [];
    readonly List<Release_ComponentWarOrderItem> warOrderList = [];
    readonly List<Release_ComponentWarRankItem> warRankItems = [];
    Release_GameObject[] pages = [];
    Board? points, reports;

    static readonly (string Label, int Text)[] s_captions =
    [
        ("lbl_d_title", 426), ("lbl_d_target", 649), ("lbl_d_opentime", 650), ("lbl_d_targetreward", 651), ("lbl_d_atkreward", 652),
        ("lbl_d_tiporder", 653), ("lbl_guide", 657), ("lbl_function", 658),
        ("lbl_d_warrank_t1", 163), ("lbl_d_warrank_t2", 165), ("lbl_d_warrank_t3", 654), ("lbl_d_warrank_t4", 143), ("lbl_d_warrank_t5", 655),
        ("lbl_d_warranktip", 656),
        ("lbl_d_pointrank_t1", 163), ("lbl_d_pointrank_t2", 164), ("lbl_d_pointrank_t3", 165), ("lbl_d_pointrank_t4", 659), ("lbl_d_pointrank_t5", 655),
        ("lbl_d_pointtip", 660),
    ];

    static Release_CountryWarData War => Release_CountryWarData.Ins;
    static string Setting(int id) => CurConfigManager.g_Ins.GetCurCurConfigValue(id);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(s_captions);
        pages = [go_order, go_war_rank, go_point_rank, go_war_report];
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_order, cb_war_rank, cb_point_rank, cb_war_report])
        {
            tab.SetGroup(checkboxGroup);
            tab.SetStateChange(CheckboxStateChange);
        }
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_rank_today, cb_rank_total])
        {
            tab.SetGroup(pointRankGrop);
            tab.SetStateChange(PointRankCheckBoxStateChage);
        }
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        var help = Com<Release_Button>("btn_help");
        help.SetClickDelegate(static _ => MediatorMgr.g_Ins.OpenPopHelpMediator(HelpManager.g_Ins.countryWar, null, Text(1), Text(426)));
        Release_EffectManager.g_Ins.PlayUiEffect("wenhaotishi_01", help.Go, help.GetWidget(), 0, false);
        Com<Release_Button>("btn_prestige_shop").SetClickDelegate(_ =>
        {
            Close();
            MediatorMgr.g_Ins.OpenScreen("Release_ShopMediator");
        });
        SetRewards(spl_target, 8002);
        SetRewards(spl_atfd, 8003);
        for (var i = 0; i < Camps; i++)
        {
            if (grid_warrank.AddItem<Release_ComponentWarRankItem>() is not { } row) break;
            row.go!.Name = i.ToString();
            row.Init(i);
            row.spl_warrank_view.uip.Depth = mRelease_Panel!.uiPanel!.Depth + 5;
            row.SetActive(false);
            warRankItems.Add(row);
        }
        points = new(go_uiwrapcontent, spl_point_rank, lbl_no_points, War.curPointRankList, AddRows<Release_ComponentPointRankItem>(go_uiwrapcontent));
        reports = new(go_report_wrapcontent, spl_war_report, lbl_no_reports, War.curReportRankList, AddRows<Release_ComponentWarReportItem>(go_report_wrapcontent));
    }

    static void SetRewards(Release_ScrollPanel panel, int setting)
    {
        foreach (var (id, count) in Cells.Amounts(Setting(setting))) panel.AddItem<Release_ComponentItemView>()?.ShowItem(id, count, 0.7f);
        panel.Reposition(true, false);
    }

    static List<CountryWarBoardRow> AddRows<T>(Release_GameObject place) where T : CountryWarBoardRow, new()
    {
        List<CountryWarBoardRow> rows = [];
        for (var i = 0; i < Rows; i++)
        {
            if (place.AddItem<T>() is not { } row) break;
            row.go!.Name = i.ToString();
            row.SetActive(false);
            rows.Add(row);
        }
        return rows;
    }

    protected override void FirstOpen()
    {
        if (Setting(8000).Split(';') is [var taken, var held, ..])
            lbl_target.Text = Text(422, Release_Const.GetColorString(taken, "fdc500"), Release_Const.GetColorString(held, "fdc500"));
        (lbl_war_tips.Text, lb_reward_count.Text, lbl_report_tip.Text) = (Setting(8017), Setting(8012), Setting(8021));
        War.curPointRankList.Clear();
        War.curReportRankList.Clear();
        BTimerMgr.Ins.AddTimerRepeat(_ => ShowTime(), 1);
        Release_WorldData.Ins.UpdateCityDataPushMsgDelegate += TownsChanged;
        TimeSystemMgr.g_Ins.CheckAcrossDayDelegate += NewDay;
    }

    /// <summary>The day's points begin anew, and the week has a day less.</summary>
    void NewDay()
    {
        if (!IsOpen) return;
        if (cb_war_rank.IsChecked) cb_war_rank.IsChecked = true;
        else if (cb_point_rank.IsChecked && pointRankGrop.Find(static tab => tab.IsChecked) is { } board) board.IsChecked = true;
    }

    /// <summary>One town after the other is fought for and decided while the war runs.</summary>
    void TownsChanged(List<Release_TownMessageVo> towns)
    {
        if (!IsOpen || !towns.Exists(static town => town.ContainFieldInfo("status"))) return;
        if (cb_order.IsChecked) OnSelectOrder();
        else War.SendGetRankReq(ShownBoard, 0, Board.FirstRows - 1);
    }

    public override void Open()
    {
        base.Open();
        if (!IsOpen) return;
        cb_order.IsChecked = true;
        ShowTime();
    }

    public void OpenReportPage()
    {
        Open();
        if (IsOpen) cb_war_report.IsChecked = true;
    }

    protected override void Destory()
    {
        base.Destory();
        foreach (var group in (ReadOnlySpan<List<Release_Checkbox>>)[checkboxGroup, pointRankGrop]) group.Clear();
        warOrderList.Clear();
        warRankItems.Clear();
        (pages, points, reports) = ([], null, null);
    }

    void ShowTime()
    {
        if (!IsOpen) return;
        var war = BCountryWarMgr.Ins;
        lbl_open_time.SetActive(war.IsCountryOpen());
        lbl_open_time.Text = Text(423) + GameUtil.GetTimeStringFilterHour(war.SecondsLeft);
    }

    // ---- tabs -------------------------------------------------------------------------------------------------

    void CheckboxStateChange(Release_Checkbox checkbox, bool state)
    {
        if (!state) return;
        ShowPage(checkboxGroup.IndexOf(checkbox));
        if (checkbox == cb_order) OnSelectOrder();
        else if (checkbox == cb_war_rank)
        {
            lb_warleft_times.Text = 7 - (int)TimeSystemMgr.g_Ins.ServerTime.DayOfWeek + Text(6);
            War.SendGetRankReq(RankTagType.CountryWarType, 0, Camps - 1);
        }
        else if (checkbox == cb_point_rank) cb_rank_today.IsChecked = true;
        else if (checkbox == cb_war_report) reports?.Begin(RankTagType.CountryWarReportType);
    }

    public void ShowPage(int index)
    {
        for (var i = 0; i < pages.Length; i++) pages[i].SetActive(i == index);
    }

    void OnSelectOrder()
    {
        var war = BCountryWarMgr.Ins.IsCountryOpen();
        spl_war_view.SetActive(war);
        lbl_notopen.SetActive(!war);
        if (Role is { } role)
            lbl_notopen.Text = role.worldLevel < War.countryWarOpenWorldLevel ? Text(425, War.countryWarOpenWorldLevel, role.worldLevel)
                : MediatorMgr.OpensOn(nameof(Release_CountryWarMediator)) is not "" and var first ? $"{Text(424)}，{first}" : Text(424);
        lbl_no_orders.SetActive(false);
        if (!war) return;
        var towns = Release_WorldData.Ins.GetAllCountryWarTownVo();
        lbl_no_orders.SetActive(towns.Count == 0);
        while (warOrderList.Count < towns.Count && spl_war_view.AddItem<Release_ComponentWarOrderItem>() is { } row) warOrderList.Add(row);
        for (var i = 0; i < warOrderList.Count; i++)
        {
            warOrderList[i].SetActive(i < towns.Count);
            if (i < towns.Count) warOrderList[i].UpdateItem(towns[i]);
        }
        warOrderList.Sort(SortUtil.CompareCountryWarOrderView);
        for (var i = 0; i < warOrderList.Count; i++) (warOrderList[i].go!.Name, warOrderList[i].go!.SiblingIndex) = (i.ToString(), i);
        spl_war_view.Reposition(true, false);
    }

    public void OnCountryWarOpenOrEnd(int remainTime)
    {
        if (IsOpen && cb_order.IsChecked) OnSelectOrder();
    }

    public void UpdateOrderItemHp(int cityID)
    {
        if (cb_order.IsChecked) warOrderList.Find(r => r.curCityID == cityID)?.UpdateView();
    }

    public void UpdateWarRankViews(List<Release_RankMessageVo> rows)
    {
        foreach (var view in warRankItems)
        {
            view.SetActive(true);
            if (rows.Find(r => r.rank == view.index) is { } row) view.UpdateItem(row.camp, row.contrywarWinCount, row.name);
        }
        grid_warrank.Reposition();
    }

    // ---- long boards ------------------------------------------------------------------------------------------

    public bool IsPointRankTodayChecked => cb_rank_today.IsChecked;
    public RankTagType GetPointRankReqType =>
        IsPointRankTodayChecked || !cb_rank_total.IsChecked ? RankTagType.CountryWarDayPointType : RankTagType.CountryWarTotalPointType;

    void PointRankCheckBoxStateChage(Release_Checkbox checkbox, bool state)
    {
        if (!state) return;
        lbl_point_tips.Text = Setting(checkbox == cb_rank_today ? 8018 : 8019);
        points?.Begin(checkbox == cb_rank_today ? RankTagType.CountryWarDayPointType : RankTagType.CountryWarTotalPointType);
        lbl_my_points.SetActive(false);
        if (checkbox == cb_rank_today) War.SendGetRankMetaReq(RankTagType.CountryWarDayPointType);
    }

    /// <summary>Before he stands on the day's board, he sees how much he lacks.</summary>
    public void ShowOwnPoints(int count)
    {
        lbl_my_points.SetActive(IsPointRankTodayChecked);
        lbl_my_points.Text = Text(OwnPoints, count);
    }

    RankTagType ShownBoard =>
        cb_war_rank.IsChecked ? RankTagType.CountryWarType : cb_war_report.IsChecked ? RankTagType.CountryWarReportType : GetPointRankReqType;

    public void OnGetPointRankBack(int count) => points?.Refresh(count);
    public void OnGetReportRankBack(int count) => reports?.Refresh(count);

    /// <summary>A long list that a few rows show.</summary>
    sealed class Board
    {
        public const int FirstRows = 15;

        readonly MultiWarpContent? _wrap;
        readonly Release_ScrollPanel _panel;
        readonly Release_Label _empty;
        readonly List<Release_RankMessageVo> _kept;
        readonly List<CountryWarBoardRow> _rows;
        bool isReset;

        public Board(Release_GameObject place, Release_ScrollPanel panel, Release_Label empty, List<Release_RankMessageVo> kept, List<CountryWarBoardRow> rows)
        {
            (_wrap, _panel, _empty, _kept, _rows) = (place.Go.GetComponent<MultiWarpContent>(), panel, empty, kept, rows);
            if (_wrap != null) _wrap.ItemPlaced = Place;
        }

        void Place(Node item, int wrapIndex, int realIndex)
        {
            if (!int.TryParse(item.Name, out var place) || _rows.ElementAtOrDefault(place) is not { } row) return;
            row.SetIndex(-Math.Abs(realIndex));
            row.UpdateItem(_kept);
        }

        public void Begin(RankTagType board)
        {
            isReset = true;
            _kept.Clear();
            _empty.SetActive(false);
            if (_wrap != null) _wrap.Enabled = false;
            for (var i = 0; i < _rows.Count; i++)
            {
                _rows[i].SetIndex(i - Rows + 1);
                _rows[i].SetActive(false);
            }
            War.SendGetRankReq(board, 0, FirstRows - 1);
        }

        public void Refresh(int count)
        {
            if (_wrap is not { } wrap) return;
            _empty.SetActive(count == 0);
            for (var i = 0; i < _rows.Count; i++) _rows[i].SetActive(true);
            if (count < Rows || isReset)
            {
                wrap.SortBasedOnScrollMovement();
                _panel.Reposition(true, false);
            }
            if (count < Rows)
            {
                for (var i = count; i < _rows.Count; i++) _rows[i].SetActive(false);
                (wrap.MinIndex, wrap.MaxIndex) = (0, 0); // a longer list may have stood here
                _panel.uiScrollView?.InvalidateBounds();
                return;
            }
            isReset = false;
            wrap.Enabled = false;
            (wrap.MinIndex, wrap.MaxIndex) = (1 - count, 0);
            wrap.Enabled = true;
            foreach (var row in _rows) row.UpdateItem(_kept);
        }
    }
}
