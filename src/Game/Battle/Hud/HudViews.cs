using System.Numerics;

namespace Game.Fight;

/// <summary>What a unit shows over its head.</summary>
public sealed class Release_ComponentCreatureInfoView : Release_BaseComponentView
{
    public Release_GameObject go_soldier = null!, go_huds = null!, go_skill = null!, go_role_info = null!, go_hit = null!, go_show_item = null!;
    public Release_GameObject go_speak = null!, go_city = null!, go_city_hud_effect = null!, go_city_huds = null!;
    public BCProgressBar pb_hp = null!, pb_city_hp = null!;
    public Release_Sprite sp_hp_fg = null!, sp_skill = null!, sp_role_image = null!, sp_hit = null!, sp_speak = null!, sp_city_hp_fg = null!;
    public Release_Sprite sp_boss_job_bg = null!, sp_boss_job_icon = null!;
    public Release_Label lbl_skill = null!, lbl_role_name = null!, lbl_creature_name = null!, lbl_creature_leave_time = null!, lbl_speak = null!;

    public override void GetCom()
    {
        go_soldier = Com<Release_GameObject>("go_soldier");
        pb_hp = Com<BCProgressBar>("pb_hp");
        sp_hp_fg = Com<Release_Sprite>("sp_hp_fg");
        go_huds = Com<Release_GameObject>("go_huds");
        go_skill = Com<Release_GameObject>("go_skill");
        sp_skill = Com<Release_Sprite>("sp_skill");
        lbl_skill = Com<Release_Label>("lbl_skill");
        go_role_info = Com<Release_GameObject>("go_role_info");
        sp_role_image = Com<Release_Sprite>("sp_role_image");
        lbl_role_name = Com<Release_Label>("lbl_role_name");
        go_hit = Com<Release_GameObject>("go_hit");
        sp_hit = Com<Release_Sprite>("sp_hit");
        lbl_creature_name = Com<Release_Label>("lbl_creature_name");
        lbl_creature_leave_time = Com<Release_Label>("lbl_creature_leave_time");
        go_show_item = Com<Release_GameObject>("go_show_item");
        go_speak = Com<Release_GameObject>("go_speak");
        sp_speak = Com<Release_Sprite>("sp_speak");
        lbl_speak = Com<Release_Label>("lbl_speak");
        go_city = Com<Release_GameObject>("go_city");
        pb_city_hp = Com<BCProgressBar>("pb_city_hp");
        sp_city_hp_fg = Com<Release_Sprite>("sp_city_hp_fg");
        go_city_hud_effect = Com<Release_GameObject>("go_city_hud_effect");
        go_city_huds = Com<Release_GameObject>("go_city_huds");
        sp_boss_job_bg = Com<Release_Sprite>("sp_boss_job_bg");
        sp_boss_job_icon = Com<Release_Sprite>("sp_boss_job_icon");
    }
}

/// <summary>Something that rises from where it began.</summary>
public abstract class RisingView : Release_BaseComponentView
{
    public float lifeTime, speed;
    public Vector3 pos;
    /// <summary>Whose it is in a country war: 0 nobody's, 1 the attackers', 2 the defenders'.</summary>
    public int hpSign;

    protected void Begin() => (lifeTime, pos) = (0, default);

    public override void Update(float deltaTime)
    {
        lifeTime += deltaTime;
        pos.Y += speed * deltaTime;
        if (go) go!.LocalPosition = pos;
    }
}

/// <summary>A number that rises from a wound.</summary>
public sealed class Release_ComponentHudView : RisingView
{
    const int Thorns = 629;

    public Release_Label lbl_hud = null!;

    public override void GetCom() => lbl_hud = Com<Release_Label>("lbl_hud");

    public void Init(HudVo vo, ECreatureInfoType type)
    {
        Begin();
        var soldier = type == ECreatureInfoType.soldier;
        speed = soldier ? 20 : 60;
        lbl_hud.uiLabel.Pivot = type == ECreatureInfoType.instanceCityWall ? Pivot.Right : Pivot.Center;
        lbl_hud.Go.LocalPosition = default;
        var (damage, num) = (vo.hurtVo.damage, vo.hurtVo.HurtNum);
        var (text, color, strong) = vo.hurtVo.eHurtType switch
        {
            EHurtType.crit => ("-" + damage, "FFFFFF", true),
            EHurtType.recover => ("+" + damage, "5cea59", false),
            EHurtType.thorns => (Text(Thorns) + damage, "FFA5A5", true),
            _ => (num >= 2 ? $"-{damage} x{num}" : "-" + damage, "e92d2d", false),
        };
        lbl_hud.FontSize = (strong ? 20 : 16) + (soldier ? 0 : 2);
        lbl_hud.Text = text;
        if (strong) lbl_hud.uiLabel.SetGradient(Release_Const.GetColor("fff380"), Release_Const.GetColor("dc4f17"));
        else lbl_hud.uiLabel.SetGradient(Color.White, Color.White);
        lbl_hud.Color = Release_Const.GetColor(color);
    }
}

public enum ShowItemViewType { NORMAL, LEFT, MIDDLE, RIGHT }

/// <summary>A gain that rises.</summary>
public sealed class Release_ComponentShowItemView : RisingView
{
    public Release_Label lbl_show_item = null!, lbl_show_item_num = null!;

    public override void GetCom()
    {
        lbl_show_item = Com<Release_Label>("lbl_show_item");
        lbl_show_item_num = Com<Release_Label>("lbl_show_item_num");
        speed = 80;
    }

    public void Init(int hpSign)
    {
        this.hpSign = hpSign;
        Begin();
    }

    public void SetGradient(string top, string bottom)
    {
        foreach (var label in (ReadOnlySpan<Release_Label>)[lbl_show_item, lbl_show_item_num])
            label.uiLabel.SetGradient(Release_Const.GetColor(top), Release_Const.GetColor(bottom));
    }
}

/// <summary>A unit on the small map.</summary>
public sealed class Release_ComponentCreatureSpriteView : Release_BaseComponentView
{
    public Release_Sprite sp_creature_sprite = null!;

    public override void GetCom() => sp_creature_sprite = Com<Release_Sprite>("sp_creature_sprite");
}
