using Game.Equip;

namespace Game.General;

/// <summary>A place for a piece of equipment, with the piece in it.</summary>
public abstract class EquipPlaceView : Release_BaseComponentView
{
    static readonly Color s_empty = new(0.55f, 0.52f, 0.48f);

    public Release_Button btn_equip = null!;
    protected Release_Sprite sp_equip_icon = null!, sp_equip_add = null!;
    Release_Label lbl_equip_reinforce = null!;
    Release_Grid grid_equip_star = null!;
    Release_Sprite[] starArr = [];

    public override void GetCom()
    {
        panel!.Fill(this);
        starArr = panel.EquipStars();
    }

    /// <summary>The piece, or the shadow of what belongs here.</summary>
    protected void Draw(Release_EquipVo? piece, EEquipType place)
    {
        sp_equip_icon.SetSpriteName(piece?.configVo?.icon ?? "pic_dj_0002_0" + (int)place);
        sp_equip_icon.SetSpriteAlpha(piece == null ? 0.4f : 1);
        btn_equip.SetSpriteName(Release_ComponentItemView.Frame + (int)(piece?.levelConfigVo?.eEquipRare ?? ERare.bai));
        btn_equip.SetSpriteColor(piece == null ? s_empty : Color.White); // or it would look like a plain one that he wears
        lbl_equip_reinforce.Text = piece?.messageVo is { strengthenLevel: > 0 and var level } ? $"+{level}" : "";
        grid_equip_star.SetActive(piece != null);
        if (piece != null) Release_EquipData.SetStar(starArr, grid_equip_star, piece.Stars);
    }
}

/// <summary>One of the four places of the general who is shown.</summary>
public sealed class Release_ComponentGeneralEquipView : EquipPlaceView
{
    Release_Sprite sp_redpoint_btn_equip = null!;

    public EEquipType eEquipType;
    public Release_EquipVo? curEquipVo;
    public Release_GeneralVo? curGeneralVo;

    /// <summary>Something that nobody wears would be better here than what he has.</summary>
    public bool CanImprove { get; private set; }

    public void UpdateEquipInfo()
    {
        if (curGeneralVo?.configVo is not { eArmyType: var army }) return;
        Draw(curEquipVo, eEquipType);
        CanImprove = Release_EquipData.Ins.HasPowerfulEquip(eEquipType, army, curEquipVo);
        sp_equip_add.SetActive(CanImprove && curEquipVo == null);
        sp_redpoint_btn_equip.SetActive(CanImprove);
    }
}
