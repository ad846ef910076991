using Game.Login;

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
        starArr = [.. Enumerable.Range(1, 3).Select(i => panel.Com<Release_Sprite>("sp_general_star_0" + i))];
    }

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        var row = generalDetailMessageVo is { } general ? Release_ConfigManager.g_Ins.Get<Release_LeaderConfigVo>(general.leaderId) : null;
        btn_general.SetSpriteName("border_ty_0001_0" + (int)(row?.eGeneralRare ?? ERare.bai));
        sp_general_image.SetSpriteName(row == null ? "" : "touxiang_" + row.headsculpture);
        Release_GeneralData.Ins.SetStar(starArr, grid_general_star, row?.advancedLevel ?? 0);
        sp_soldier_icon.SetActive(row != null);
        if (row == null) return;
        sp_soldier_icon.SetSpriteName(row.armyIcon);
        sp_soldier_iconBg.SetSpriteName(generalDetailMessageVo!.grant ? "border_wj_0004_02" : "border_wj_0004_01");
    }

    void GeneralBtnClick(Release_Button source) => LaterFeatures.ShowGeneral(generalDetailMessageVo);
}
