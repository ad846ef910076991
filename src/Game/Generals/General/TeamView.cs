using Game.Assistant;
using Game.Gem;

namespace Game.General;

/// <summary>A place of the team: closed, free, or with a general who can be dragged to another.</summary>
public sealed class Release_ComponentGeneralTeamView : Release_BaseComponentView
{
    static readonly Color s_grey = new(0.5f, 0.5f, 0.5f), s_hover = Release_Const.GetColor("6C6C6C");

    public Release_Button btn_general_team = null!, btn_general_loyal = null!, btn_general_gem = null!;
    Release_GameObject go_general_lock = null!, go_general_empty = null!, go_general_info = null!, go_gem_star = null!;
    Release_Texture sp_general_image = null!;
    Release_Sprite sp_bg = null!, sp_general_border = null!, sp_general_grant_border = null!, sp_general_combat_bg = null!;
    Release_Sprite sp_general_job = null!, sp_general_loyal = null!, sp_general_gem = null!;
    Release_Sprite sp_redpoint_btn_general_team = null!, sp_redpoint_btn_general_loyal = null!, sp_redpoint_btn_general_gem = null!;
    Release_Label lbl_general_lock = null!, lbl_general_name = null!, lbl_general_loyal = null!, lbl_gem_lv = null!, lbl_general_combat = null!;
    Release_Grid grid_general_star = null!, grid_general_team = null!;
    Release_Sprite[] starArr = [];

    public DropArea dropContainer { get; private set; } = null!;
    public GeneralUIDragDropItem dragItem { get; private set; } = null!;
    public int index;
    public Release_GeneralVo? generalVo;

    public bool IsLoyalUnLocked => btn_general_loyal.GetActive();
    public bool IsGemUnLocked => btn_general_gem.GetActive();

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        Com<Release_Label>("lbl_d_lock").Text = Text(756);
        starArr = panel.Stars();
        dropContainer = go!.GetOrAddComponent<DropArea>();
        dragItem = btn_general_team.Go.GetOrAddComponent<GeneralUIDragDropItem>();
        dragItem.CloneOnDrag = true;
        btn_general_team.SetEnableDelegate(null); // names keep their gold
        btn_general_loyal.SetClickDelegate(_ => ShowGeneral(EGeneralInfoTab.loyal, AssistantStepTypes.GeneralLoyal));
        btn_general_gem.SetClickDelegate(_ => ShowGeneral(EGeneralInfoTab.gem, AssistantStepTypes.GeneralTeamFirstGem));
    }

    void ShowGeneral(EGeneralInfoTab tab, AssistantStepTypes step)
    {
        if (generalVo == null || Screen<Release_GeneralInfoMediator>() is not { } info) return;
        info.Open();
        info.ShowGeneral(generalVo.type, tab);
        Guidance.CheckAssistantStep(step);
    }

    public void UpdateGeneral()
    {
        var open = Release_GeneralData.Ins.IsTeamLocationUnlock(index);
        go_general_lock.SetActive(!open);
        go_general_empty.SetActive(open && generalVo == null);
        go_general_info.SetActive(generalVo != null);
        sp_general_combat_bg.SetActive(generalVo != null);
        btn_general_team.SetEnable(open);
        dragItem.Interactable = generalVo != null;
        btn_general_loyal.SetActive(false);
        btn_general_gem.SetActive(false);
        var levels = CurConfigManager.g_Ins;
        if (!open) lbl_general_lock.Text = $"{(index == 3 ? levels.FourthGeneralOpenLevel : levels.FifthGeneralOpenLevel)}";
        if (generalVo is { configVo: { } row, messageVo: { } record }) Draw(generalVo, row, record);
        else
        {
            SetRareColor(ERare.bai);
            UnloadPortrait();
        }
    }

    void Draw(Release_GeneralVo general, Release_LeaderConfigVo row, Release_GeneralMessageVo record)
    {
        lbl_general_combat.Text = Text(3031) + general.GetFighting();
        sp_general_image.ShowPortrait(row);
        lbl_general_name.Text = row.nameChinese;
        lbl_general_name.ResetDefaultColor(); // the button that it lies on has its own
        Release_GeneralData.Ins.SetStar(starArr, grid_general_star, row.advancedLevel);
        SetRareColor(row.eGeneralRare);
        sp_general_job.SetSpriteName(row.armyIcon);
        sp_general_grant_border.SetSpriteName(GeneralLook.SealFrame(record));

        btn_general_gem.SetActive(Role?.level >= CurConfigManager.g_Ins.GemOpenPlayerLevel);
        var gem = Row<Release_GemConfigVo>(record.gemId);
        sp_general_gem.SetSpriteName(gem?.gemicon ?? Release_Const.DefaultGemIcon);
        sp_general_gem.SetSpriteAlpha(gem == null ? 0.25f : 1);
        go_gem_star.SetActive(gem != null);
        lbl_gem_lv.Text = $"{gem?.gemlevel ?? 0}";

        btn_general_loyal.SetActive(row.advancedLevel >= CurConfigManager.g_Ins.GeneralLoyalOpenGeneralLevel && Release_GeneralData.Ins.IsLoyalUnClock());
        lbl_general_loyal.Text = record.loyal > 0 ? record.loyal.ToString() : "";
        sp_general_loyal.SetSpriteColor(record.loyal > 0 ? Color.White : s_grey);
        grid_general_team.Reposition();
    }

    public void RefreshRedPoints()
    {
        sp_redpoint_btn_general_team.SetActive(Release_GeneralData.Ins.IsTeamLocationEmpty(index));
        sp_redpoint_btn_general_gem.SetActive(generalVo?.HasGemRedPoint() == true);
        sp_redpoint_btn_general_loyal.SetActive(generalVo?.HasLoyalRedPoint() == true);
    }

    public void SetRareColor(ERare rare)
    {
        sp_general_border.SetSpriteName("border_ty_0008_0" + (int)rare);
        sp_bg.SetSpriteColor(Release_Const.GetTeamBorderColor(rare));
    }

    /// <summary>Lets go of the portrait.</summary>
    public void UnloadPortrait() => sp_general_image.ShowPortrait(null);

    // ---- dragged to another place -----------------------------------------------------------------------------

    public void StartDrag() => sp_general_image.SetTextureColor(s_grey);
    public void EndDrag() => sp_general_image.SetTextureColor(Color.White);

    public void OnHover(bool isHover)
    {
        var tint = isHover ? s_hover : Color.White;
        sp_general_border.SetGradientColor(tint, tint);
        sp_general_image.SetGradientColor(tint, tint);
    }
}
