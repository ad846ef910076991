namespace Game.General;

/// <summary>How generals look, wherever they are shown.</summary>
static class GeneralLook
{
    public static Release_Sprite[] Stars(this Release_Panel panel) => panel.Stars("sp_general_star_0", 3);
    public static Release_Sprite[] EquipStars(this Release_Panel panel) => panel.Stars("sp_equip_star_0", 5);

    static Release_Sprite[] Stars(this Release_Panel panel, string name, int count) =>
        [.. Enumerable.Range(1, count).Select(i => panel.Com<Release_Sprite>(name + i))];

    public static string Head(this Release_LeaderConfigVo row) => "touxiang_" + row.headsculpture;
    public static string Frame(this Release_LeaderConfigVo? row) => Release_ComponentItemView.Frame + (int)(row?.eGeneralRare ?? ERare.bai);

    /// <summary>His picture, or none.</summary>
    public static void ShowPortrait(this Release_Texture texture, Release_LeaderConfigVo? row)
    {
        var portrait = texture.Go.GetOrAddComponent<TextureHandle>();
        if (row != null) portrait.TexSpriteName = row.headsculpture;
        else portrait.UnLoadTexture();
    }

    /// <summary>Around the sign of his arm: whether he is bound by a seal.</summary>
    public static string SealFrame(bool bound) => bound ? "border_wj_0004_02" : "border_wj_0004_01";

    public static string SealFrame(Release_GeneralMessageVo? record) => SealFrame(record?.grantState == (int)EGeneralGrantState.Grant);
}

/// <summary>His whole card, with his name on it.</summary>
sealed class GeneralPortrait
{
    readonly Release_Sprite sp_general_bg = null!;
    public readonly Release_Sprite sp_general_border = null!;
    readonly Release_Texture sp_general_image = null!;
    readonly Release_Label lbl_strategic_info_name = null!;

    public GeneralPortrait(Release_Panel panel) => panel.Fill(this);

    public void Show(Release_LeaderConfigVo row)
    {
        sp_general_bg.SetSpriteColor(Release_Const.GetTeamBgColor(row.eGeneralRare));
        sp_general_border.SetSpriteName("border_wj_0001_0" + (int)row.eGeneralRare);
        sp_general_image.ShowPortrait(row);
        lbl_strategic_info_name.Text = row.nameChinese;
    }
}

/// <summary>What windows about one general show of him first: face, arm, seal and stars.</summary>
sealed class GeneralHead
{
    readonly Release_Sprite sp_portrait_border = null!, sp_portrait = null!, sp_job = null!;
    public readonly Release_Sprite sp_grant_border = null!;
    readonly Release_Grid grid_general_star = null!;
    readonly Release_Sprite[] starArr;

    public GeneralHead(Release_Panel panel)
    {
        panel.Fill(this);
        starArr = panel.Stars();
    }

    public void Show(Release_LeaderConfigVo row)
    {
        sp_portrait_border.SetSpriteName(row.Frame());
        sp_portrait.SetSpriteName(row.Head());
        sp_job.SetSpriteName(row.armyIcon);
        ShowStars(row);
    }

    /// <summary>Returns the last star.</summary>
    public Release_Sprite? ShowStars(Release_LeaderConfigVo row) => Release_GeneralData.Ins.SetStar(starArr, grid_general_star, row.advancedLevel);
}
