using Game.Building;
using Game.World;

namespace Game.NationArena;

/// <summary>The contest of the player's camp: when it runs, how far it has come, and what levels and tasks bring.</summary>
public sealed class Release_NationArenaAwardMediator : Release_BaseMediator
{
    const int Rows = 5, Scrolls = 2, NextOpening = 5127, FromLevel = 78;
    const float RewardScale = 0.8f, EverySoOften = 0.5f, UntilMapIsThere = 0.02f;
    const string Won = "2af00f", NotWon = "fdc500";

    readonly List<Release_ComponentNationArenaView> nationArenaTaskList = [];
    readonly List<Release_Checkbox> tabCheckBoxGroup = [];
    List<Release_NationArenaVo> tempDataList = [];
    Dictionary<int, List<int>> openTimeDic = [];

    Release_Checkbox cb_check_point = null!, cb_rank = null!;
    Release_Sprite sp_redpoint_cb_check_point = null!, sp_redpoint_cb_rank = null!, sp_recieved_all_award = null!;
    Release_GameObject go_check_point_info = null!;
    BCMultiWarp warpContent = null!;
    Release_ScrollPanel spl_award = null!;
    Release_Label lbl_time = null!, lbl_countDown = null!, lbl_state = null!, lbl_title_level = null!, lbl_progress = null!, lbl_btn_name = null!;
    Release_Button sb_town_icon = null!, btn_go = null!, btn_get_award = null!;
    Release_Grid grid = null!;

    static Release_NationArenaData Data => Release_NationArenaData.Ins;

    public Release_NationArenaAwardMediator() => Hear((EventID.E_UPDATE_ROLE_LEVEL, _ => UpdateNationArenaRoundInfo(Data.nationArenaRoundMessageVo)));

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_help").SetActive(false);
    }

    protected override void Init()
    {
        base.Init();
        for (var i = 0; i < Rows; i++)
        {
            if (warpContent.AddItem<Release_ComponentNationArenaView>() is not { } row) break;
            row.go!.Name = $"{i}";
            nationArenaTaskList.Add(row);
        }
        warpContent.InitMultiWarp(nationArenaTaskList.Count, ShowTask, spl_award);
        foreach (var tab in (ReadOnlySpan<Release_Checkbox>)[cb_check_point, cb_rank])
        {
            tab.SetGroup(tabCheckBoxGroup);
            tab.SetStateChange(TabStateChange);
        }
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_go.SetClickDelegate(OnClickTownIcon);
        btn_get_award.SetClickDelegate(static _ => Data.SendRecieveNationArenaLevelRewardReq());
        openTimeDic = CurConfigManager.g_Ins.CountryArenaOpenTimeDic;
    }

    protected override void FirstOpen()
    {
        Data.updateNationArenaRankTaskDelegate += UpdateNationArenaTaskById;
        Data.updateNationArenaRoundAwardDelegate += UpdateNationArenaRoundInfo;
        TimeSystemMgr.g_Ins.CheckAcrossDayDelegate += RefreshArenaTipState;
        BTimerMgr.Ins.AddTimerRepeat(_ => Timer(), EverySoOften);
    }

    public override void Open()
    {
        if (Guidance.TutorialBattleComplete) base.Open();
    }

    public override void UpdateWin()
    {
        cb_check_point.IsChecked = true;
        RefreshRedPoint();
        Timer();
    }

    protected override void Destory()
    {
        nationArenaTaskList.Clear();
        openTimeDic = [];
        tabCheckBoxGroup.Clear();
        tempDataList = [];
    }

    void RefreshRedPoint()
    {
        sp_redpoint_cb_rank.SetActive(Data.HasRedPoint(1));
        sp_redpoint_cb_check_point.SetActive(Data.HasRedPoint(0));
    }

    void TabStateChange(Release_Checkbox checkbox, bool state)
    {
        if (!state) return;
        var levels = checkbox == cb_check_point;
        spl_award.SetActive(!levels);
        go_check_point_info.SetActive(levels);
        if (levels) UpdateNationArenaRoundInfo(Data.nationArenaRoundMessageVo);
        else if (Role is { } role) ShowTasks(Data.GetNationArenaTaskListByCamp(role.camp));
    }

    // ---- tasks ------------------------------------------------------------------------------------------------

    void ShowTasks(List<Release_NationArenaVo> tasks)
    {
        if (tasks.Count == 0) return;
        tempDataList = tasks;
        warpContent.InitContent(tasks.Count);
        spl_award.uiScrollView?.Enabled = tasks.Count > Scrolls;
    }

    void ShowTask(int view, int index, bool beyond)
    {
        var row = nationArenaTaskList[view];
        row.nationArenaVo = beyond || index >= tempDataList.Count ? null : tempDataList[index];
        row.SetActive(row.nationArenaVo != null);
        if (row.nationArenaVo == null) return;
        row.spl_coin_items.uip.Depth = spl_award.uip.Depth + 1;
        row.UpdateView();
    }

    void UpdateNationArenaTaskById(int id)
    {
        if (!IsOpen) return;
        if (nationArenaTaskList.Find(row => row.nationArenaVo?.id == id) is { } shown)
        {
            shown.nationArenaVo = Data.GetNationArenaTaskById(id);
            shown.UpdateView();
        }
        RefreshRedPoint();
    }

    // ---- levels -----------------------------------------------------------------------------------------------

    void UpdateNationArenaRoundInfo(Release_NationArenaRoundAwardMessageVo? record)
    {
        if (!isInit || Role is not { } role || Data.nationArenaRoundMessageVo is not { } round) return;
        sb_town_icon.SetSpriteName(Data.GetNationArenaTownIcon(role.camp, true));
        lbl_title_level.Text = Text(129, Data.GetShowLevel());
        var (all, open) = (Data.IsRecieveAllAward(), Data.IsNotFinished());
        btn_get_award.SetActive(!all);
        sp_recieved_all_award.SetActive(all);
        btn_get_award.SetEnable(!open && Data.MayCome);
        lbl_btn_name.Text = Data.MayCome ? Text(open ? 18 : 24) : Text(FromLevel, CurConfigManager.g_Ins.CountryArenaOpenPlayerLevel);
        var won = all ? $"{round.roundLevel}" : Release_Const.GetColorString($"{round.roundLevel}", open ? NotWon : Won);
        lbl_progress.Text = Release_Const.GetColorString(won + $"/{Data.GetRecievedRewardLevel()}", Release_Const.whiteTextColorStr);
        InitAwardItem();
        RefreshRedPoint();
    }

    void InitAwardItem()
    {
        if (Row<Release_CountryContestConfigVo>(Data.GetNationArenaConfigId()) is not { } row) return;
        grid.ClearItem();
        foreach (var (id, count) in row.awards) grid.AddItem<Release_ComponentItemView>()?.ShowItem(id, count, RewardScale);
        grid.Reposition();
    }

    // ---- time -------------------------------------------------------------------------------------------------

    void Timer()
    {
        if (!IsOpen) return;
        var (cleared, left) = (Data.IsClearRance(), Data.SecondsLeft);
        var runs = !cleared && left > 0;
        lbl_time.SetActive(runs);
        lbl_state.SetActive(!runs);
        btn_go.SetEnable(runs);
        if (runs) lbl_countDown.Text = GameUtil.GetTimeStringFilterHour(left);
        else if (cleared) lbl_state.Text = Text(1663);
        else RefreshArenaTipState();
    }

    /// <summary>The day of the world on which it first opens, today's hours until the last contest is over, or the day on which it opens next.</summary>
    void RefreshArenaTipState()
    {
        if (!isInit) return;
        var now = TimeSystemMgr.g_Ins.ServerTime;
        var today = now.DayOfWeek is not DayOfWeek.Sunday and var day ? (int)day : 7;
        var length = Row<Release_CountryContestConfigVo>(Data.GetNationArenaConfigId())?.contestcontinue ?? 0;
        var isOver = openTimeDic.TryGetValue(today, out var hours) && now >= now.Date.AddHours(hours.Max()).AddMinutes(length);
        var next = Enumerable.Range(isOver ? today : today - 1, 7).Select(static place => place % 7 + 1).FirstOrDefault(openTimeDic.ContainsKey);
        var first = MediatorMgr.OpensOn(nameof(Release_NationArenaAwardMediator));
        if (next == 0) lbl_state.Text = "";
        else if (first != "") lbl_state.Text = first;
        else if (next == today && !isOver) lbl_state.Text = Text(650) + string.Join(",", openTimeDic[today].Select(static hour => Text(3058, hour)));
        else lbl_state.Text = Text(NextOpening, "一二三四五六日"[next - 1], openTimeDic[next][0]);
    }

    // ---- to the arena -----------------------------------------------------------------------------------------

    void OnClickTownIcon(Release_Button source)
    {
        if (Screen<Release_BuildingMediator>() is { IsOpen: true })
        {
            MediatorMgr.g_Ins.OpenWorld();
            BTimerMgr.Ins.AddTimer(_ => JumpToNationArenaTown(), UntilMapIsThere);
        }
        else if (Screen<Release_WorldMapMediator>() is { IsOpen: true }) JumpToNationArenaTown();
    }

    void JumpToNationArenaTown()
    {
        if (Role is not { } role) return;
        Close();
        Screen<Release_WorldMapMediator>()?.SetMapPosOfCountryArena(role.camp);
    }
}

public sealed class Release_ComponentNationArenaView : BBaseTaskComponentView
{
    const float RewardScale = 0.8f;

    public Release_NationArenaVo? nationArenaVo;

    public override void OnClickAwardBtn(Release_Button source)
    {
        if (nationArenaVo?.configVo is { } row) Release_NationArenaData.Ins.SendRecieveNationArenaIntegralRewardReq(row.id);
    }

    public override void UpdateView()
    {
        if (nationArenaVo is not { configVo: { } row, messageVo: { } record } task) return;
        lbl_progress.SetActive(false);
        (lbl_name.Text, lbl_desc.Text, lbl_btn_name.Text) = (row.namec, row.describc, Text(16));
        var state = task.GetNationArenaAwardState();
        sp_recieved.SetActive(state < 0);
        btn_award_state.SetActive(state > 0);
        btn_award_state.Go.LocalPosition = new(294, 0, 0);
        lbl_out_progress.SetActive(state == 0);
        lbl_out_progress.Text = $"{record.progress}/{row.number}";
        InitAwardItem();
    }

    public override void InitAwardItem()
    {
        if (nationArenaVo?.configVo is { } row) spl_coin_items.ShowRewards(row.awards.Select(static a => (a.Key, a.Value)), RewardScale);
    }
}
