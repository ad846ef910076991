using Game.General;

namespace Game.Fight;

/// <summary>A general of the team who waits to be sent into the fight.</summary>
public sealed class Release_ComponentBattleGeneralView : Release_BaseComponentView
{
    const string Frame = "border_ty_0001_0", NoFrame = "ui_panel_dark";
    static readonly Color s_off = new(0.5f, 0.5f, 0.5f);

    public Release_Button btn_battle_army = null!;
    public Release_Sprite sp_battle_army_bg = null!, sp_battle_army_image = null!, sp_battle_army_type = null!;
    public Release_Label lbl_battle_army_num = null!;
    public int generalType;

    /// <summary>The general who is seen, 0 for the empty frame.</summary>
    int? shownType;

    public Release_LeaderConfigVo? configVo { get; private set; }

    /// <summary>The text that tells why he can't go, 0 where there is nothing to say.</summary>
    public int Refusal { get; private set; }

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        panel.Fill(this);
        shownType = null;
    }

    public void UpdateInfo() => Show(generalType);

    /// <summary>Who waits or looks on has nobody to send.</summary>
    public void ShowEmpty()
    {
        Show(0);
        SetEnable(false);
    }

    void Show(int type)
    {
        if (shownType == type) return;
        shownType = type;
        configVo = type == 0 ? null : Row<Release_LeaderConfigVo>(type * 100);
        sp_battle_army_bg.SetSpriteName(configVo == null ? NoFrame : Frame + (int)configVo.eGeneralRare);
        ReadOnlySpan<Release_GameObject> parts = [sp_battle_army_image, sp_battle_army_type, lbl_battle_army_num];
        foreach (var part in parts) part.SetActive(configVo != null);
        if (configVo == null) return;
        sp_battle_army_image.SetSpriteName("touxiang_" + configVo.headsculpture);
        sp_battle_army_type.SetSpriteName(configVo.armyIcon);
    }

    public void SetEnable(bool enable, int refusal = 0)
    {
        Refusal = refusal;
        if (btn_battle_army.GetEnable() != enable) btn_battle_army.SetEnable(enable);
        var tint = enable || shownType == 0 ? Color.White : s_off;
        ReadOnlySpan<Release_Sprite> sprites = [sp_battle_army_image, sp_battle_army_type, sp_battle_army_bg];
        foreach (var sprite in sprites) sprite.SetSpriteColor(tint);
    }
}

/// <summary>A guard along the bar of the wall.</summary>
public sealed class Release_ComponentBattleGuardView : Release_BaseComponentView
{
    const int ComesOut = 5193;

    public Release_Sprite sp_city_guard = null!;

    public override void GetCom()
    {
        panel!.Fill(this);
        GameUtil.AddButtonEventComponet(sp_city_guard.Go).ClickCallback = static () => MediatorMgr.g_Ins.OpenTipsMediator(ComesOut);
    }
}

/// <summary>How many troops of a kind fight.</summary>
public sealed class Release_ComponentBattleNumView : Release_BaseComponentView
{
    public Release_Sprite sp_army_num_type = null!;
    public Release_Label lbl_army_num_num = null!;

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        panel.Fill(this);
    }
}
