using Game.LimitPlay;
using Game.World;

namespace Game.Home;

/// <summary>The plays that run now or open within the hour, as a small list below the main menu's button.</summary>
public sealed class Release_TodayPlayMediator : Release_BaseMediator
{
    const int Rows = 4;

    Release_Button btn_show_all_play = null!, btn_limit_play_mask = null!;
    Release_ScrollPanel spl_play_small_task = null!;
    Release_GameObject warpContent = null!, go_bottom = null!;
    Release_Sprite sp_bg = null!;
    MultiWarpContent? multiWarpContent;

    readonly List<Release_ComponentLimitPlaySmallView> limitPlaySmallTaskViewList = [];
    public List<LimitPlayVo> tempDataList = [];

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        InitItems();
        btn_show_all_play.SetClickDelegate(_ =>
        {
            Close();
            Screen<Release_LimitPlayMediator>()?.Open();
        });
        btn_limit_play_mask.SetClickDelegate(Close);
        foreach (var button in (ReadOnlySpan<Release_Button>)[btn_show_all_play, btn_limit_play_mask]) button.SetClickSound("ui_dianji2");
        multiWarpContent = warpContent.Go.GetComponent<MultiWarpContent>();
        if (multiWarpContent != null) multiWarpContent.ItemPlaced = OnInitializeLimitPlaySmallItem;
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => Timer(), 1);

    protected override void Destory()
    {
        base.Destory();
        limitPlaySmallTaskViewList.Clear();
        tempDataList = [];
        multiWarpContent = null;
    }

    void InitItems()
    {
        limitPlaySmallTaskViewList.Clear();
        for (var i = 0; i < Rows; i++)
        {
            if (warpContent.AddItem<Release_ComponentLimitPlaySmallView>() is not { } row) return;
            row.go!.Name = i.ToString();
            row.SetActive(true);
            limitPlaySmallTaskViewList.Add(row);
        }
    }

    public void InitOpen(List<LimitPlayVo> pTempDataList)
    {
        Open();
        if (!IsOpen) return;
        tempDataList = pTempDataList;
        InitWarpContent(pTempDataList);
        ResizeLimitPlayBgSize(pTempDataList.Count);
        foreach (var row in limitPlaySmallTaskViewList) row.Update(0);
    }

    public void InitWarpContent(List<LimitPlayVo> dataList)
    {
        if (multiWarpContent is not { } content) return;
        content.SortBasedOnScrollMovement();
        spl_play_small_task.dragOffset = default;
        spl_play_small_task.Reposition(true, false);
        content.Enabled = false;
        var lines = (dataList.Count + content.perRowOrColNum - 1) / content.perRowOrColNum;
        (content.MinIndex, content.MaxIndex) = spl_play_small_task.uiScrollView?.Movement == Movement.Horizontal ? (0, lines - 1) : (1 - lines, 0);
        content.Enabled = true;
        spl_play_small_task.Reposition(true, false);
    }

    void OnInitializeLimitPlaySmallItem(Node item, int wrapIndex, int realIndex)
    {
        if (!int.TryParse(item.Name, out var place) || limitPlaySmallTaskViewList.ElementAtOrDefault(place) is not { } row) return;
        row.limitPlayVo = tempDataList.ElementAtOrDefault(Math.Abs(realIndex));
        if (row.limitPlayVo != null) row.UpdateData();
        item.SetActive(row.limitPlayVo != null);
    }

    /// <summary>One play, or a list of them.</summary>
    void ResizeLimitPlayBgSize(int dataCount)
    {
        if (dataCount == 0) return;
        sp_bg.uiSprite.Height = dataCount == 1 ? 120 : 300;
        go_bottom.Go.LocalPosition = new(0, dataCount == 1 ? 7.7f : -170, 0);
    }

    void Timer()
    {
        if (!IsOpen) return;
        var plays = Release_LimitPlayData.Ins.GetLimitPlayVoListToSmall();
        if (plays.Count > 0 && !plays.SequenceEqual(tempDataList))
        {
            tempDataList = plays; // one is over, or another comes within the hour
            InitWarpContent(plays);
        }
        ResizeLimitPlayBgSize(plays.Count);
        foreach (var row in limitPlaySmallTaskViewList) row.Update(1);
    }
}

/// <summary>A play, and how long it lasts or when it opens.</summary>
public sealed class Release_ComponentLimitPlaySmallView : Release_BaseComponentView
{
    Release_Label lbl_name = null!, lbl_state = null!;
    Release_Sprite sp_icon = null!;

    public LimitPlayVo? limitPlayVo;

    static Release_LimitPlayMediator? All => Screen<Release_LimitPlayMediator>();

    public override void GetCom()
    {
        panel!.Fill(this);
        var row = panel.Com<Release_Button>("sp_bg");
        row.SetClickDelegate(_ => All?.ClickJumpLogic(limitPlayVo, CallBack));
        row.SetClickSound("ui_dianji2");
    }

    public override void UpdateData()
    {
        if (limitPlayVo?.configVo is not { } row) return;
        lbl_name.Text = row.name;
        sp_icon.SetSpriteName(row.smallicon);
    }

    public override void Update(float elapsed)
    {
        if (limitPlayVo is not { messageVo: not null } play) return;
        if (play.IsTooHigh)
        {
            lbl_state.Text = Release_Const.GetColorString(Text(1606, play.OpenLevel), "bebeb7");
            return;
        }
        switch (play.GetLimitPlayTaskState())
        {
            case eLimitPlayState.Continuing:
                lbl_state.Text = Release_Const.GetColorString(Text(1702, Clock((int)play.GetPlayLeftTime(play.id))), Release_Const.yellowTextColor);
                break;
            case eLimitPlayState.Finished: lbl_state.Text = Text(132); break;
            case eLimitPlayState.NotOpened:
                var opens = TimeSystemMgr.g_Ins.ServerTime.Date.AddHours(play.GetNextOpenTime());
                lbl_state.Text = Release_Const.GetColorString(Text(1701, Clock(Release_WorldData.Ins.GetDeltaTime(opens))), "bebeb7");
                break;
        }
    }

    static string Clock(int seconds) => seconds >= 3600 ? GameUtil.GetTimeString(seconds) : GameUtil.GetTimeStringFilterHour(seconds);

    static void CallBack(LimitPlayVo play)
    {
        All?.Open();
        All?.SelectedFocusView(play.id);
    }
}
