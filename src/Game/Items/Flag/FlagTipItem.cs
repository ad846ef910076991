namespace Game.Flag;

/// <summary>A line of the menu's bubble that tells how much experience a flag has gained today.</summary>
public sealed class Release_ComponentFlagTipItem : Release_BaseComponentView
{
    Release_Sprite sp_flag_icon = null!;

    public Release_Label lbl_name = null!, lbl_progress = null!, lbl_unopen = null!;
    public BCProgressBar reward_hp = null!;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        lbl_unopen.Text = Text(98);
    }

    public void RefreshUI(int flagId)
    {
        if (Row<Release_FlagConfigVo>(flagId * 10000 + 100) is not { } row) return;
        sp_flag_icon.SetSpriteName(row.icon);
        var gain = (FlagStrengthType)row.Streng_type switch
        {
            FlagStrengthType.UpLevelByCityWarKillEnemies => 95,
            FlagStrengthType.UpLevelByOnlineTime => 94,
            _ => 0,
        };
        if (gain != 0) lbl_name.Text = Text(gain);
    }
}
