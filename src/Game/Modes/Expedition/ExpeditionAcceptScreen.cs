using Game.General;
using Game.World;

namespace Game.Expedition;

/// <summary>Somebody challenges the player, who has half a minute to answer.</summary>
public sealed class Release_ExpeditionAcceptMediator : Release_BaseMediator
{
    Release_Sprite sp_reward1 = null!, sp_reward2 = null!, sp_reward_icon1 = null!, sp_reward_icon2 = null!;
    Release_Label lbl_reward1 = null!, lbl_reward2 = null!, lbl_role_name = null!, lbl_win_num = null!, lbl_level = null!, lbl_level_tip = null!,
        lbl_battle_num = null!, lbl_battle_numTip = null!, lbl_countDown_time = null!, lbl_reward_tip = null!;
    Release_GameObject go_countDown_effect = null!;
    Release_Button btn_refuse = null!, btn_accept = null!;
    Release_Grid grid_general = null!;
    Release_ExpeditionFieldConfigVo? expFieldConfig;

    static Release_ExpeditionData Data => Release_ExpeditionData.Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_accept.SetClickDelegate(static _ => { if (Data.curExpedInfoMessageVo is { state: Release_ExpeditionData.Challenged }) Data.SendAgainstReq(); });
        btn_refuse.SetClickDelegate(static _ => Refuse());
        Release_EffectManager.g_Ins.PlayUiEffect("zhanqipiaodong_001", go_countDown_effect.Go, btn_accept.uiSprite, 0, true);
        mRelease_Panel!.SetTexts(
            ("lbl_title", 1059), ("lbl_reward", 1060), ("lbl_countDown", 1003), ("lbl_second", 255), ("lbl_btn_refuse", 1061), ("lbl_btn_accept", 1062));
        (lbl_level_tip.Text, lbl_battle_numTip.Text) = (Text(166) + ":", Text(168) + ":");
    }

    protected override void FirstOpen()
    {
        Data.updateCurExpedPlayerDelegate += UpdateCurExpedPlayer;
        Data.updateExpedInfoDelegate += UpdateCurExpedPlayer;
        BTimerMgr.Ins.AddTimerRepeat(_ => ShowTime(), 1);
    }

    public override void Open()
    {
        base.Open();
        if (IsOpen) MediatorMgr.g_Ins.Lift(this, MediatorMgr.QuestionDepth); // silence would cost him prestige, whatever he is reading
    }

    public override void UpdateWin()
    {
        expFieldConfig = Release_ExpeditionData.Field;
        Screen<Release_ExpeditionMediator>()?.Close();
        UpdateCurExpedPlayer();
    }

    static void Refuse()
    {
        if (Data.curExpedInfoMessageVo is not { } status) return;
        if (Row<Release_ExpeditionConfigVo>(status.victorycount) is not { } row) return;
        MediatorMgr.g_Ins.AskWhile(IsChallenged, () => MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(89, row.decrease), Retreat, Text(90)));

        static bool IsChallenged() => Data.curExpedInfoMessageVo is { state: Release_ExpeditionData.Challenged };
        static void Retreat()
        {
            if (IsChallenged()) Data.SendRetreatReq();
        }
    }

    public void UpdateCurExpedPlayer()
    {
        if (!isInit || !IsOpen || Data.curExpedPlayerMessageVo is not { } challenger) return;
        (lbl_role_name.Text, lbl_win_num.Text) = (challenger.name, challenger.winCount + Text(91));
        (lbl_level.Text, lbl_battle_num.Text) = (challenger.level.ToString(), challenger.fp.ToString());
        if (Data.RewardsForDefence(challenger) is [var first, var second])
        {
            Release_ComponentExpeditionView.ShowReward(first, sp_reward1, sp_reward_icon1, lbl_reward1);
            Release_ComponentExpeditionView.ShowReward(second, sp_reward2, sp_reward_icon2, lbl_reward2);
        }
        grid_general.ClearItem();
        foreach (var general in challenger.team)
        {
            if (grid_general.AddItem<Release_ComponentGeneralPortraitView>() is not { } cell) continue;
            cell.generalDetailMessageVo = general;
            cell.UpdateData();
        }
        grid_general.Reposition();
        ShowTime();
        if (Data.curExpedInfoMessageVo is not { } status) return;
        var earns = expFieldConfig == null || status.againstCount < expFieldConfig.limit;
        sp_reward_icon1.SetActive(earns);
        lbl_reward1.SetActive(earns);
        lbl_reward_tip.SetActive(!earns);
        if (status.state is Release_ExpeditionData.Challenged or Release_ExpeditionData.Defends)
        {
            go_countDown_effect.SetActive(status.state == Release_ExpeditionData.Defends);
            btn_accept.SetEnable(status.state == Release_ExpeditionData.Challenged);
            btn_refuse.SetEnable(status.state == Release_ExpeditionData.Challenged);
        }
        else if (status.state == Release_ExpeditionData.Idle) Close();
    }

    void ShowTime()
    {
        if (!isInit || !IsOpen || expFieldConfig == null) return;
        if (Data.curExpedInfoMessageVo is not { state: Release_ExpeditionData.Challenged or Release_ExpeditionData.Defends } status) return;
        var end = status.stateChangeTime.AddSeconds(expFieldConfig.lasttime);
        lbl_countDown_time.Text = GameUtil.GetTimeStringFilterHourMin(Release_WorldData.Ins.GetDeltaTime(end));
    }
}

/// <summary>A general's face with his stars and arm.</summary>
public sealed class Release_ComponentGeneralItem : Release_BaseComponentView
{
    public Release_Button btn_general = null!;
    public Release_Sprite sp_general_image = null!, sp_grant_border = null!, sp_job = null!;
    public Release_Grid grid_general_star = null!;
    public Release_Sprite[] starArr = [];

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        starArr = panel.Stars();
    }
}
