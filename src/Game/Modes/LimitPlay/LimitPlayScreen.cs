using Game.AlienInvasion;
using Game.Building;
using Game.Else;

namespace Game.LimitPlay;

/// <summary>Every play that opens at fixed hours, what it is about, and the way there while it runs.</summary>
public sealed class Release_LimitPlayMediator : Release_BaseMediator
{
    const int None = -1, SeenRows = 4;

    Release_Label lbl_task_title = null!, lbl_desc = null!;
    Release_ScrollPanel spl_play_task = null!, spl_desc = null!, spl_reward = null!;
    Release_Button btn_go = null!;

    readonly OrderedDictionary<int, Release_ComponentLimitPlayView> componentLimitPlayViews = [];
    int curSelectId = None;
    /// <summary>What he has turned to himself. Until then the first is shown, which is what runs.</summary>
    int wanted = None;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        mRelease_Panel!.SetTexts(("lbl_title", 1697), ("lbl_btn_name", 17), ("lbl_reward_title", 1009));
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        btn_go.SetClickDelegate(OnClickBtnGo);
    }

    protected override void FirstOpen()
    {
        Release_LimitPlayData.Ins.updateLimitPlayDelegate += UpdateLimitPlaySmallView;
        BTimerMgr.Ins.AddTimerRepeat(_ => KeepTime(), 1);
    }

    public override void Open()
    {
        base.Open();
        if (IsOpen) RefreshLimitPlayItem();
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        curSelectId = wanted = None;
    }

    protected override void Destory()
    {
        base.Destory();
        componentLimitPlayViews.Clear();
        curSelectId = wanted = None;
    }

    void UpdateLimitPlaySmallView(int id)
    {
        if (IsOpen) spl_play_task.Stay(RefreshLimitPlayItem);
    }

    /// <summary>Nobody tells of a play whose time is over, nor of one that the world is old enough for since midnight.</summary>
    void KeepTime()
    {
        if (IsOpen && (componentLimitPlayViews.Values.Any(static row => row.IsOutdated)
            || Release_LimitPlayData.Ins.GetLimitPlayVoList().Count != componentLimitPlayViews.Count)) spl_play_task.Stay(RefreshLimitPlayItem);
    }

    void RefreshLimitPlayItem()
    {
        if (Release_LimitPlayData.Ins.GetLimitPlayVoList() is not { Count: > 0 } plays) return;
        spl_play_task.ClearItem();
        componentLimitPlayViews.Clear();
        foreach (var play in plays)
        {
            if (spl_play_task.AddItem<Release_ComponentLimitPlayView>() is not { } row) continue;
            row.limitPlayVo = play;
            row.UpdateData();
            row.btn_item.SetClickDelegate(_ =>
            {
                wanted = play.id;
                if (play.id != curSelectId) RefreshDetail(row.limitPlayVo);
            });
            componentLimitPlayViews[play.id] = row;
        }
        spl_play_task.Reposition(true, false);
        RefreshDetail(plays.Find(play => play.id == wanted) ?? plays[0]);
    }

    public void RefreshDetail(LimitPlayVo? play)
    {
        if (play is not { configVo: { } row, messageVo: not null }) return;
        (lbl_task_title.Text, lbl_desc.Text) = (row.name, row.describe.Replace("\\n", "\n"));
        spl_desc.Reposition(true, false);
        spl_reward.ClearItem();
        foreach (var id in row.awardList)
        {
            if (spl_reward.AddItem<Release_ComponentItemView>() is not { } item) continue;
            item.ShowItem(id, 1, 0.8f);
            item.lbl_item_num.SetActive(false);
        }
        spl_reward.Reposition(true, false);
        componentLimitPlayViews.GetValueOrDefault(curSelectId)?.sp_selected.SetActive(false);
        componentLimitPlayViews.GetValueOrDefault(play.id)?.sp_selected.SetActive(true);
        curSelectId = play.id;
        btn_go.SetActive(play.GetLimitPlayTaskState() == eLimitPlayState.Continuing);
    }

    /// <summary>Chooses a play, and brings its row up when it is out of sight.</summary>
    public void SelectedFocusView(int id)
    {
        var place = componentLimitPlayViews.IndexOf(id);
        if (place < 0) return;
        wanted = id;
        var row = componentLimitPlayViews.GetAt(place).Value;
        RefreshDetail(row.limitPlayVo);
        if (place >= SeenRows) spl_play_task.dragOffset = new(0, row.go!.LocalPosition.Y);
    }

    void OnClickBtnGo(Release_Button source)
    {
        if (componentLimitPlayViews.GetValueOrDefault(curSelectId)?.limitPlayVo is { } play) ClickJumpLogic(play, null);
    }

    /// <summary>Goes to a play that runs, and tells the caller either way.</summary>
    public void ClickJumpLogic(LimitPlayVo? play, Action<LimitPlayVo>? callBack)
    {
        if (play == null) return;
        if (play.IsTooHigh)
        {
            MediatorMgr.g_Ins.OpenTipsMediator(Text(77, play.OpenLevel));
            return;
        }
        var runs = play.GetLimitPlayTaskState() == eLimitPlayState.Continuing;
        if (runs)
            switch ((eLimitPlayType)play.id)
            {
                case eLimitPlayType.CountryWar: MediatorMgr.g_Ins.OpenScreen("Release_CountryWarMediator"); break;
                case eLimitPlayType.MainCityEvent: Screen<Release_MainCityBuildEventMediator>()?.Open(); break;
                case eLimitPlayType.AlienInvasion when Release_AlienInvasionData.Ins.IsShowAlienInvasionRewardView():
                    Log.Info("异族入侵，打开领奖界面");
                    Screen<Release_AlienInvasionMediator>()?.Open();
                    break;
                case eLimitPlayType.AlienInvasion:
                    Log.Info("异族入侵，跳转到城池入口");
                    UIUtil.GoBattleByAlien();
                    break;
                case eLimitPlayType.CountryArena: MediatorMgr.g_Ins.OpenScreen("Release_NationArenaAwardMediator"); break;
            }
        callBack?.Invoke(play);
        if (runs) Close();
        Screen<Release_MenuMediator>()?.limitPlaySmallView.HideLimitPlaySmallView();
    }
}

/// <summary>A play in the list of all.</summary>
public sealed class Release_ComponentLimitPlayView : Release_BaseComponentView
{
    const float AboveProgress = 16;

    public Release_Sprite sp_finish = null!, sp_bg = null!, sp_selected = null!;
    public Release_Label lbl_name = null!, lbl_progress = null!, lbl_time = null!, lbl_pb_progress = null!;
    public Release_GameObject go_state = null!, go_open_time = null!, go_finish = null!;
    public BCProgressBar pb_progress = null!;
    public Release_Button btn_item = null!;

    public LimitPlayVo? limitPlayVo;
    (eLimitPlayState, int) shown;

    public bool IsOutdated => limitPlayVo is { } play && shown != (play.GetLimitPlayTaskState(), play.GetNextOpenTime());

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        if (limitPlayVo is not { configVo: { } row, messageVo: { } record } play) return;
        var progress = $"{Math.Min(record.progress, record.maxProgress)}/{record.maxProgress}";
        lbl_pb_progress.Text = progress;
        lbl_progress.Text = Text(1699) + progress;
        sp_selected.SetActive(false);
        pb_progress.SetActive(row.limitPlayUIType == eLimitPlayUIType.ShowProgress);
        lbl_progress.SetActive(row.limitPlayUIType == eLimitPlayUIType.ShowNum);
        lbl_name.Position = lbl_name.Position with { Y = pb_progress.GetActive() || lbl_progress.GetActive() ? AboveProgress : 0 };
        sp_bg.SetSpriteName(row.pic);

        var state = play.GetLimitPlayTaskState();
        shown = (state, play.GetNextOpenTime());
        var later = state == eLimitPlayState.Ended && play.IsTooHigh; // for him it hasn't begun
        var over = !later && state is eLimitPlayState.Finished or eLimitPlayState.Ended;
        go_finish.SetActive(over);
        if (state == eLimitPlayState.None) return;
        go_state.SetActive(state == eLimitPlayState.Continuing);
        go_open_time.SetActive(later || state == eLimitPlayState.NotOpened);
        lbl_time.Text = later ? Text(5144, play.OpenLevel) : $"{play.GetNextOpenTime()}:00";
        sp_finish.SetSpriteName(state == eLimitPlayState.Finished ? "ui_jrwf_0003_01" : "ui_jrwf_0004_01");
        var light = over ? 0.5f : 1;
        sp_bg.uiSprite.Color = new(light, light, light);
        lbl_name.Text = row.name;
    }
}
