using System.Numerics;
using Game.Assistant;
using Game.Building;
using Game.Expedition;
using Game.Guide;
using Game.Home;
using Game.LimitPlay;

namespace Game.Else;

/// <summary>The limited-time play that runs now, and the way to those of this hour.</summary>
public sealed class MainLimitPlaySmallView : Release_BaseView
{
    Release_Button btn_limit_play = null!;
    Release_Label lbl_limit_play = null!;
    Release_GameObject btn_limit_play_effect = null!;
    List<LimitPlayVo> tempDataList = [];

    static Release_LimitPlayData Plays => Release_LimitPlayData.Ins;
    static Release_TodayPlayMediator? Panel => Screen<Release_TodayPlayMediator>();

    public override void GetCom() => mRelease_Panel.Fill(this);

    public override void Init(Release_Panel panel)
    {
        tempDataList = [];
        base.Init(panel);
        Release_EffectManager.g_Ins.PlayUiEffect("neiwu_ui", btn_limit_play_effect.Go, btn_limit_play.GetWidget(), 0, false);
        btn_limit_play.SetClickDelegate(_ => OnClickLimitPlayBtn());
        btn_limit_play.SetClickSound("ui_dianji2");
    }

    public void FirstOpen()
    {
        Plays.updateLimitPlayDelegate += UpdateLimitPlaySmallView;
        BTimerMgr.Ins.AddTimerRepeat(_ =>
        {
            if (go.ActiveSelf) RefreshLimitPlayBtn(Plays.GetFirstOpenLimitPlayVo());
        }, 1);
    }

    public void RefreshLimitPlayBtn(LimitPlayVo? play)
    {
        btn_limit_play_effect.SetActive(Release_GuideMgr.Ins.isGuideComplete && play != null);
        if (!Release_GuideMgr.Ins.isGuideComplete || play is { configVo: null }) return;
        btn_limit_play.SetSpriteName(play?.configVo?.icon ?? "icon_jrwf_0001_01");
        lbl_limit_play.Text = play?.configVo?.name ?? Text(1697);
    }

    void OnClickLimitPlayBtn()
    {
        Screen<Release_MenuMediator>()?.multiMenuView.HideMMask();
        tempDataList = Plays.GetLimitPlayVoListToSmall();
        if (tempDataList.Count > 0) Panel?.InitOpen(tempDataList);
        else
        {
            Log.Info("点击限时玩法按钮:  不存在一小时之内的玩法");
            Screen<Release_LimitPlayMediator>()?.Open();
        }
    }

    void UpdateLimitPlaySmallView(int id)
    {
        if (Panel is { IsOpen: true } panel)
        {
            tempDataList = Plays.GetLimitPlayVoListToSmall();
            if (tempDataList.Count > 0)
            {
                panel.tempDataList = tempDataList;
                panel.InitWarpContent(tempDataList);
            }
        }
        RefreshLimitPlayBtn(Plays.GetFirstOpenLimitPlayVo());
    }

    public void HideLimitPlaySmallView() => Panel?.Close();
}

/// <summary>The expedition's button: how far the next one is prepared, reckoned here between the server's records.</summary>
public sealed class MenuExpeditionView : Release_BaseView
{
    const int Fighting = 2, Accepted = 4, DoubleReward = 2;

    Release_Label lbl_exp_progerss = null!, lbl_expedition_double_activity = null!;
    Release_Sprite sp_double_iconBg = null!, sp_expedition_double_activity = null!;
    Release_GameObject go_double_effect = null!;

    public bool isExpeditionOpen;
    public Release_Button btn_expedition = null!;
    public Release_Label lbl_unlocklevel_exp = null!;
    public Release_Sprite sp_expedition_icon = null!, sp_expedition_redPoint = null!;

    public Vector2 BtnExpedition => Release_MenuMediator.Place(btn_expedition);

    public override void GetCom() => mRelease_Panel.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_expedition.SetClickDelegate(Click);
        btn_expedition.SetClickSound("ui_dianji2");
    }

    public void FirstOpen()
    {
        Release_ExpeditionData.Ins.updateExpedInfoDelegate += Refresh;
        Refresh();

        void Refresh()
        {
            SetExpedProgress();
            RefreshExpeditionState();
        }
    }

    public void ProcessExpeditionUI(bool isWorld)
    {
        btn_expedition.SetActive(isWorld && isExpeditionOpen || Release_MenuMediator.IsOnPreview(SysOpenType.expedition));
        if (!isExpeditionOpen) return;
        btn_expedition.SetEnableDelegate(null);
        btn_expedition.SetEnable(true);
        lbl_unlocklevel_exp.SetActive(false);
        RefreshExpeditionState();
    }

    public void RefreshExpeditionState()
    {
        if (!isExpeditionOpen || Release_ExpeditionData.Ins.curExpedInfoMessageVo is not { } record) return;
        go_double_effect.SetActive(record.state == Fighting);
        if (record.state == Fighting) return;
        var ready = record.canexpedcount != 0;
        if (ready) RefreshExpProgerssShow(Text(596)); // the realm tells it before the meter here is full, or it was full when he came
        if (ready && record.technologyRewardMui is not (1 or DoubleReward)) return;
        sp_double_iconBg.SetActive(ready && record.technologyRewardMui == DoubleReward);
        lbl_exp_progerss.SetActive(!ready);
        sp_expedition_icon.SetSpriteColor(ready ? Color.White : Release_Const.ColorGray);
        lbl_exp_progerss.SetColor(Color.White);
    }

    public void SetExpedProgress()
    {
        if (Release_ExpeditionData.Ins.curExpedInfoMessageVo is { } record) SetExpedProgress(record, true);
    }

    public void SetExpedProgress(Release_ExpedInfoMessageVo curExpedInfo, bool isPush)
    {
        if (curExpedInfo.canexpedcount != 0) return;
        if (curExpedInfo.progress < curExpedInfo.maxProgress)
            RefreshExpProgerssShow((int)((double)curExpedInfo.progress / curExpedInfo.maxProgress * 100) + "%");
        else if (curExpedInfo.progress == curExpedInfo.maxProgress && !isPush)
        {
            curExpedInfo.canexpedcount = Release_BuildingTechnologyData.Ins.ExpeditionCount;
            RefreshExpeditionState();
            RefreshExpProgerssShow(Text(596));
        }
    }

    public void RefreshExpProgerssShow(string progress)
    {
        lbl_exp_progerss.Text = progress;
        sp_expedition_redPoint.SetActive(progress == Text(596));
    }

    public void RefreshExpedProgress()
    {
        if (MediatorMgr.g_Ins.IsScreenOpen("Release_ExpeditionMediator")) return; // which counts for itself
        if (Release_ExpeditionData.Ins.CountUp()) SetExpedProgress(Release_ExpeditionData.Ins.curExpedInfoMessageVo!, false);
    }

    public void RefreshDoubleActivity(bool open)
    {
        sp_expedition_double_activity.SetActive(open);
        lbl_expedition_double_activity.SetActive(open);
        if (open) lbl_expedition_double_activity.Text = Release_MenuMediator.Times(Release_ExpeditionData.Ins.GetExpeditionDoubleDelta(false));
    }

    /// <summary>Before the record has come there is nothing to choose a screen by.</summary>
    static void Click(Release_Button source)
    {
        Screen<Release_MenuMediator>()?.multiMenuView.HideMMask();
        if (Release_ExpeditionData.Ins.curExpedInfoMessageVo is not { } record || Fight.BattleMgr.g_Ins.ReturnTo(ExpeditionSpoils.Field)) return;
        MediatorMgr.g_Ins.OpenScreen(record.state is Accepted or Fighting ? "Release_ExpeditionAcceptMediator" : "Release_ExpeditionMediator");
        Guidance.CheckAssistantStep(AssistantStepTypes.Expedition);
    }
}

/// <summary>A line of the chat in the corner of the main screen.</summary>
public sealed class Release_ComponentChatMainTextView : Release_BaseComponentView
{
    public Release_Label lbl_chat_text = null!;

    public override void GetCom() => panel!.Fill(this);
}

/// <summary>The places behind the buttons of a group that is folded out.</summary>
public sealed class Release_ComponentHolderView : Release_BaseComponentView
{
    Release_Sprite sp_bg = null!, sp_v1 = null!, sp_v2 = null!, sp_v3 = null!, sp_v4 = null!, sp_v5 = null!;
    Release_Grid grid_holder = null!;
    Release_Sprite[] holderArr = [];

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        holderArr = [sp_v1, sp_v2, sp_v3, sp_v4, sp_v5];
    }

    public void RefreshHolder(int m_BtnCount)
    {
        for (var i = 0; i < holderArr.Length; i++) holderArr[i].SetActive(i < m_BtnCount);
        grid_holder.Reposition();
        sp_bg.Size = sp_bg.Size with { X = grid_holder.uiGrid.CellWidth * (m_BtnCount - 1) + sp_v1.Size.X };
    }
}
