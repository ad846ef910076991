namespace Game.General;

/// <summary>One general on another player's card. A click tells more of him.</summary>
public sealed class Release_ComponentGeneralPortraitView : Release_BaseComponentView
{
    Release_Button btn_general = null!;
    Release_Sprite sp_general_image = null!, sp_soldier_icon = null!, sp_soldier_iconBg = null!;
    Release_Grid grid_general_star = null!;
    Release_Sprite[] starArr = [];

    public Release_GeneralDetailMessageVo? generalDetailMessageVo;

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_general.SetClickDelegate(GeneralBtnClick);
        starArr = panel.Stars();
    }

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        var row = generalDetailMessageVo is { } general ? Row<Release_LeaderConfigVo>(general.leaderId) : null;
        btn_general.SetSpriteName(row.Frame());
        sp_general_image.SetSpriteName(row?.Head() ?? "");
        Release_GeneralData.Ins.SetStar(starArr, grid_general_star, row?.advancedLevel ?? 0);
        sp_soldier_icon.SetActive(row != null);
        if (row == null) return;
        sp_soldier_icon.SetSpriteName(row.armyIcon);
        sp_soldier_iconBg.SetSpriteName(GeneralLook.SealFrame(generalDetailMessageVo!.grant));
    }

    void GeneralBtnClick(Release_Button source) => Screen<Release_GeneralIntroMediator>()?.ShowGeneralIntro(generalDetailMessageVo);
}
