namespace Game.GrainPrinting;

/// <summary>One of the four discs to choose from.</summary>
public sealed class Release_ComponentSetItem : Release_BaseComponentView
{
    const string Chosen = "f6e272", Other = "bebeb7";

    public Release_Checkbox cb_gem = null!;
    Release_Sprite sp_gem_image = null!, sp_redpoint = null!;
    Release_Label lbl_name = null!;
    public int wheelDiscType;

    public override void GetCom() => panel!.Fill(this);

    public override void UpdateData()
    {
        var data = Release_GrainPrintingData.Ins;
        if (data.GetWheelDisc(wheelDiscType) is not { } disc)
        {
            Log.Error(">>>>>>>>>无效的轮盘类型： " + wheelDiscType);
            return;
        }
        sp_gem_image.SetSpriteName(data.GetWheelDiscIcon(wheelDiscType));
        lbl_name.Text = Release_Const.GetColorString(data.GetWheelDiscTypeName(wheelDiscType), cb_gem.IsChecked ? Chosen : Other);
        sp_redpoint.SetActive(disc.HasWheelDiscRedPoint());
    }
}

/// <summary>A place for a seal: locked, free, or with the seal in it.</summary>
public sealed class Release_ComponentSlotItem : Release_BaseComponentView
{
    const string OpenGround = "ui_wy_0015_02", LockedGround = "ui_wy_0015_01";

    static readonly string[] s_effects = ["wenyin_jin", "wenyin_mu", "wenyin_shui", "wenyin_huo", "wenyin_tu"];

    public Release_Button sprite_item_bg = null!;
    Release_Sprite set_grainprint_sprite = null!, lock_sprite = null!, sp_redpoint = null!;
    Release_Label lbl_num = null!, lbl_wenyin_lv = null!;
    Release_GameObject star = null!, sprite_item_bg_effect_gold = null!, sprite_item_bg_effect_wood = null!,
        sprite_item_bg_effect_water = null!, sprite_item_bg_effect_fire = null!, sprite_item_bg_effect_soil = null!;
    Release_GameObject[] glows = [];

    /// <summary>The slot, from 1.</summary>
    public int id;

    public override void GetCom()
    {
        panel!.Fill(this);
        glows = [sprite_item_bg_effect_gold, sprite_item_bg_effect_wood, sprite_item_bg_effect_water, sprite_item_bg_effect_fire, sprite_item_bg_effect_soil];
        foreach (var (i, glow) in glows.Index()) Release_EffectManager.g_Ins.PlayUiEffect(s_effects[i], glow.Go, sprite_item_bg.GetWidget(), 0, true);
    }

    public void RefreshSlotUI(Release_WheelDiscVo? disc)
    {
        var value = disc is { configVo: not null } ? disc.SlotValue(id) : int.MinValue;
        var seal = value > 0 ? Row<Release_GrainPrintingConfigVo>(value) : null;
        foreach (var (i, glow) in glows.Index()) glow.SetActive(seal?.wenyintype == i + 1);
        sprite_item_bg.SetSpriteName(value >= 0 ? OpenGround : LockedGround);
        lock_sprite.SetActive(value < 0);
        set_grainprint_sprite.SetActive(seal != null);
        if (seal != null) set_grainprint_sprite.SetSpriteName(seal.wenyinicon);
        star.SetActive(seal != null);
        lbl_wenyin_lv.Text = seal?.wenyinlevel.ToString() ?? "";
        RefreshRedPoint(disc);
        var level = value < 0 ? disc?.GetWheelDiscSlotUnlockLevel(id) ?? 0 : 0;
        lbl_num.SetActive(Role?.level < level);
        lbl_num.Text = level + Text(97);
    }

    public void RefreshRedPoint(Release_WheelDiscVo? disc) => sp_redpoint.SetActive(disc?.HasSlotRedPoint(id) == true);
}

/// <summary>What a level of a disc adds, and how many levels of seals it takes.</summary>
public sealed class Release_ComponentAttributeItem : Release_BaseComponentView
{
    Release_GameObject bg_sprite = null!;
    Release_Label lbl_num = null!, lbl_add_desc = null!, lbl_level = null!;
    Release_Sprite lock_sprite = null!;

    public override void GetCom() => panel!.Fill(this);

    public void Show(AAttributeInfo line)
    {
        bg_sprite.SetActive(line.showNumInfo);
        lbl_num.Text = line.level.ToString();
        lbl_add_desc.Text = Release_Const.GetColorString(line.attrDesc, line.color);
        lbl_level.SetActive(line.showLevelInfo);
        lbl_level.Text = Text(166) + line.unLockLevel;
        lock_sprite.SetActive(line.showLock);
        SetActive(true);
    }
}

/// <summary>One attribute in a list of them.</summary>
public sealed class Release_ComponentAttributeDescsView : Release_BaseComponentView
{
    /// <summary>The colour of what holds now.</summary>
    public const string Plain = "bebeb7";

    Release_Label m_Desc = null!;

    public override void GetCom() => m_Desc = Com<Release_Label>("lbl_desc_txt ");

    public void RefreshUI(string desc, string color) => m_Desc.Text = color == "" ? desc : Release_Const.GetColorString(desc, color);

    /// <summary>Fills a list with what a seal adds.</summary>
    public static void Fill(Release_ScrollPanel list, Release_GrainPrintingConfigVo? seal, string color = Plain)
    {
        list.ClearItem();
        foreach (var (type, value) in seal?.propertyAddDic ?? [])
            if (list.AddItem<Release_ComponentAttributeDescsView>() is { } line)
            {
                line.RefreshUI(Release_GrainPrintingData.Ins.GetDesc(type, value), color);
                line.SetActive(true);
            }
        list.Reposition(true, false);
    }
}
