namespace Game.Gem;

/// <summary>What a gem gives; opened by its icon everywhere.</summary>
public sealed class Release_GemInfoMediator : Release_BaseMediator, IItemInfoScreen
{
    Release_Label lbl_gem_name = null!, lbl_atk_num = null!, lbl_def_num = null!, lbl_hp_num = null!, lbl_general_num = null!, lbl_special_txt = null!;
    Release_Sprite sp_item_icon = null!, sp_gem_flag_icon = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    public void OpenUI(int gemId)
    {
        if (Row<Release_GemConfigVo>(gemId) is not { } row) return;
        Open();
        if (!IsOpen) return;
        sp_item_icon.SetSpriteName(row.gemicon);
        Release_ComponentGemAttributeView.ShowFlag(sp_gem_flag_icon, row);
        lbl_special_txt.Text = Release_ComponentGemAttributeView.Contest(row) ?? Text(154);
        lbl_gem_name.Text = row.nameChinese;
        (lbl_atk_num.Text, lbl_def_num.Text, lbl_hp_num.Text, lbl_general_num.Text) = ($"{row.atk}", $"{row.def}", $"{row.hp}", $"{row.brave}");
    }
}
