namespace Game.Flag;

/// <summary>What a flag is; opened by its icon wherever it is a reward.</summary>
public sealed class Release_FlagInfoMediator : Release_BaseMediator, IItemInfoScreen
{
    Release_Label lbl_item_name = null!, lbl_item_state = null!, lbl_attribute_special_tip = null!;
    Release_Label lbl_curAttact_num = null!, lbl_curDef_num = null!, lbl_curHp_num = null!;
    Release_Sprite sp_item_border = null!, sp_item_icon = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
        foreach (var (label, text) in (ReadOnlySpan<(string, string)>)
            [
                ("lbl_attribute_tip", Text(1544)), ("lbl_attribute_special", Text(1543)),
                ("lbl_curAttact", Text(1515) + "+"), ("lbl_curDef", Text(1516) + "+"), ("lbl_curHp", Text(1517) + "+"),
            ]) Com<Release_Label>(label).Text = text;
    }

    public override void SetDepthOffset(int offset) => base.SetDepthOffset(Math.Max(offset, IItemInfoScreen.AboveWindows));

    public void OpenUI(int id) => ShowUI(id);

    public void ShowUI(int flagConfigId)
    {
        Open();
        if (!IsOpen || Row<Release_FlagConfigVo>(flagConfigId) is not { } row) return;
        var (state, level) = (Release_FlagData.GetStateByFlagConfigId(row.id), Release_FlagData.GetLevelByFlagConfigId(row.id));
        lbl_item_name.Text = row.name;
        lbl_item_state.Text = row.ui_type != (int)FlagUIType.ContainOtherSteps ? level + Text(97)
            : Text(96, Release_Language.NumChangeToChniese(state.ToString()), level);
        (lbl_curAttact_num.Text, lbl_curDef_num.Text, lbl_curHp_num.Text) = (row.atk.ToString(), row.def.ToString(), row.hp.ToString());
        lbl_attribute_special_tip.Text = row.desc;
        sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + row.quality);
        sp_item_icon.SetSpriteName(row.GetFlagResName("_self"));
    }
}
