using Game.General;

namespace Game.Fight;

/// <summary>A general of the team who waits to be sent into the fight.</summary>
public sealed class Release_ComponentBattleGeneralView : Release_BaseComponentView
{
    static readonly Color s_off = new(0.5f, 0.5f, 0.5f);

    public Release_Button btn_battle_army = null!;
    public Release_Sprite sp_battle_army_bg = null!, sp_battle_army_image = null!, sp_battle_army_type = null!;
    public Release_Label lbl_battle_army_num = null!;
    public int generalType;

    public override void GetCom() => panel!.Fill(this);

    public void UpdateInfo()
    {
        var row = generalType == 0 ? null : Release_ConfigManager.g_Ins.Get<Release_LeaderConfigVo>(generalType * 100);
        sp_battle_army_bg.SetSpriteName("border_ty_0001_0" + (row == null ? 1 : (int)row.eGeneralRare));
        sp_battle_army_image.SetActive(row != null);
        sp_battle_army_type.SetActive(row != null);
        lbl_battle_army_num.SetActive(row != null);
        if (row == null) return;
        sp_battle_army_image.SetSpriteName("touxiang_" + row.headsculpture);
        sp_battle_army_type.SetSpriteName(row.armyIcon);
    }

    public void SetEnable(bool enable)
    {
        btn_battle_army.SetEnable(enable);
        foreach (var sprite in (ReadOnlySpan<Release_Sprite>)[sp_battle_army_image, sp_battle_army_type, sp_battle_army_bg]) sprite.SetSpriteColor(enable ? Color.White : s_off);
    }
}

public sealed class Release_ComponentBattleGuardView : Release_BaseComponentView
{
    public Release_Sprite sp_city_guard = null!;
    public override void GetCom() => panel!.Fill(this);
}

public sealed class Release_ComponentBattleNumView : Release_BaseComponentView
{
    public Release_Sprite sp_army_num_type = null!;
    public Release_Label lbl_army_num_num = null!;
    public override void GetCom() => panel!.Fill(this);
}
