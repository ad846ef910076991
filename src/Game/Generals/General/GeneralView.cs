using Game.Assistant;

namespace Game.General;

/// <summary>A general as a card. A click tells more of him, unless the list that shows him has another use for it.</summary>
public sealed class Release_ComponentGeneralView : Release_BaseComponentView
{
    const string Card = "border_ty_0008_0";

    public Release_Button btn_general = null!;
    Release_Texture sp_general_image = null!;
    Release_Grid grid_general_star = null!;
    Release_Sprite sp_general_border = null!, sp_general_grant_border = null!, sp_general_type = null!, sp_general_state = null!, sp_general_combat_bg = null!;
    Release_Sprite sp_redpoint_btn_general = null!;
    Release_Label lbl_general_name = null!, lbl_general_combat = null!;
    Release_GameObject go_general_state = null!;
    Release_Sprite[] starArr = [];

    public Release_GeneralVo? generalVo;
    public Release_LeaderConfigVo? leaderConfigVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        starArr = panel.Stars();
        btn_general.SetClickDelegate(GeneralBtnClick);
    }

    /// <summary>One of the player's own.</summary>
    public void UpdateGeneral(bool showCombat)
    {
        if (generalVo is not { configVo: { } row } general) return;
        Draw(row, general.messageVo);
        ShowStars(row);
        if (general.messageVo is { } record)
        {
            var inTeam = Release_GeneralData.Ins.CheckGeneralByTeam(general.type);
            go_general_state.SetActive(inTeam || record.state == (int)EGeneralState.guard);
            sp_general_state.SetSpriteName(inTeam ? "word_wj_0003_01" : "word_wj_0003_02");
        }
        RefreshGeneralCombat(showCombat);
    }

    /// <summary>One who may be sent into an instance.</summary>
    public void UpdateInsGeneral()
    {
        if (generalVo is not { configVo: { } row } general) return;
        Draw(row, null);
        ShowStars(row);
        RefreshGeneralCombat(true);
        RefreshRedPoint();
    }

    public void RefreshRedPoint() => ShowNews(generalVo?.HasRedPoint() == true);
    public void ShowNews(bool news) => sp_redpoint_btn_general.SetActive(news);

    /// <summary>One whom the player doesn't have.</summary>
    public void UpdateByLeaderConfig()
    {
        if (leaderConfigVo is not { } row) return;
        Draw(row, null);
        grid_general_star.SetActive(false);
        sp_general_combat_bg.SetActive(false);
    }

    void Draw(Release_LeaderConfigVo row, Release_GeneralMessageVo? record)
    {
        sp_general_image.ShowPortrait(row);
        btn_general.SetSpriteName(Card + (int)row.eGeneralRare);
        sp_general_border.SetSpriteColor(Release_Const.GetBorderColor(row.eGeneralRare));
        sp_general_grant_border.SetSpriteName(GeneralLook.SealFrame(record));
        sp_general_type.SetSpriteName(row.armyIcon);
        lbl_general_name.Text = row.nameChinese;
        go_general_state.SetActive(false);
    }

    void ShowStars(Release_LeaderConfigVo row)
    {
        grid_general_star.SetActive(true);
        Release_GeneralData.Ins.SetStar(starArr, grid_general_star, row.advancedLevel);
    }

    public void RefreshGeneralCombat(bool show)
    {
        if (generalVo == null) return;
        lbl_general_combat.Text = generalVo.GetFighting().ToString();
        sp_general_combat_bg.SetActive(show);
    }

    /// <summary>Lets go of the portrait; a list does so when it closes.</summary>
    public void UnloadPortrait() => sp_general_image.ShowPortrait(null);

    public void GeneralBtnClick(Release_Button source)
    {
        if (generalVo is not { } general) return;
        if (Screen<Release_GeneralInfoMediator>() is not { } info) return;
        var team = Screen<Release_GeneralTeamMediator>();
        if (team?.v_Record == EM_WinRecord.RecordOpen) info.Open(EM_WinRecord.RecordOpen);
        else info.Open(team?.StepAside());
        info.ShowGeneral(general.type, EGeneralInfoTab.none);
        var step = (AssistantStepTypes)Release_AssistantMgr.g_Ins.GetCurStepType();
        var unsealedRed = general is { configVo.eGeneralRare: ERare.hong, messageVo.grantState: (int)EGeneralGrantState.NotGrant };
        if (step is AssistantStepTypes.ClickMaxFightGeneral or AssistantStepTypes.GeneralWithBond or AssistantStepTypes.GeneralFirst
            || step == AssistantStepTypes.FirstRedGeneral && unsealedRed)
            Guidance.CheckAssistantStep(step);
    }
}
