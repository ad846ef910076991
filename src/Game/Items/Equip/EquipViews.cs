using Game.Bag;
using Game.General;

namespace Game.Equip;

/// <summary>An entry of the smithy's list: something to forge, or a piece and who wears it.</summary>
public sealed class Release_ComponentEquipView : Release_BaseComponentView
{
    public Release_Checkbox cb_equip = null!;
    public Release_Sprite sp_redpoint = null!;
    Release_Button btn_equip = null!;
    Release_Sprite sp_equip_image = null!;
    Release_Label lbl_equip_name = null!, lbl_equip_general_name = null!;
    Release_Grid grid_equip_star = null!;
    Release_GameObject go_equip_general = null!;
    Release_Sprite[] starArr = [];
    Node? isNewEffect;

    public Release_EquipVo? curEquipVo { get; private set; }
    public Release_EquipConfigVo? curEquipConfigVo { get; private set; }

    public override void GetCom()
    {
        panel!.Fill(this);
        starArr = [.. Enumerable.Range(1, 5).Select(i => Com<Release_Sprite>($"sp_equip_star_0{i}"))];
        btn_equip.SetClickDelegate(_ =>
        {
            var info = Screen<Release_EquipInfoMediator>();
            if (curEquipVo != null) info?.ShowEquipInfo(curEquipVo);
            else info?.ShowEquipInfo(curEquipConfigVo);
        });
    }

    public void UpdateEquipInfo(Release_EquipConfigVo? row)
    {
        (curEquipVo, curEquipConfigVo) = (null, row);
        if (row == null) return;
        Show(row, row.nameChinese, row.star_level);
        go_equip_general.SetActive(true);
        lbl_equip_general_name.Text = Release_EquipData.GetArmyTypeDesc(row);
        lbl_equip_general_name.SetColor(Color.White);
    }

    public void UpdateEquipInfo(Release_EquipVo? piece)
    {
        (curEquipVo, curEquipConfigVo) = (piece, null);
        if (piece is not { configVo: { } row }) return;
        if (isNewEffect) isNewEffect!.Destroy();
        isNewEffect = !piece.isNew ? null
            : Release_EffectManager.g_Ins.AddUiEffect("zhuangbei_liuguang", sp_equip_image.Go, sp_equip_image.GetWidget(), true, 0);
        Show(row, piece.Name, piece.Stars);
        var wearer = piece.IsWorn ? Release_GeneralData.Ins.GetGeneral(piece.messageVo!.generalsType)?.configVo : null;
        go_equip_general.SetActive(wearer != null);
        if (wearer == null) return;
        lbl_equip_general_name.Text = wearer.nameChinese;
        lbl_equip_general_name.SetColor(Release_Const.GetRareColor(wearer.eGeneralRare));
    }

    void Show(Release_EquipConfigVo row, string name, int stars)
    {
        sp_equip_image.SetSpriteName(row.icon);
        lbl_equip_name.Text = name;
        lbl_equip_name.SetColor(Release_Const.GetRareColor(row.eEquipRare));
        btn_equip.SetSpriteName(Release_ComponentItemView.Frame + row.quality);
        Release_EquipData.SetStar(starArr, grid_equip_star, stars);
    }
}

/// <summary>A material that the next star takes, with what is held of it.</summary>
public sealed class Release_ComponentEquipCostItemView : Release_BaseComponentView
{
    Release_Button btn_item = null!;
    Release_Sprite sp_item = null!;
    Release_Label lbl_item = null!;
    public int itemId { get; private set; }

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_item.SetClickDelegate(_ => Screen<Release_ItemInfoMediator>()?.OpenUI(itemId));
    }

    /// <summary>Says whether there is enough of it.</summary>
    public bool ShowCost(int item, int needed)
    {
        var held = Release_ItemData.g_Ins.GetItemCount(itemId = item);
        var row = Row<Release_ItemConfigVo>(item);
        sp_item.SetSpriteName(row?.icon ?? "");
        btn_item.SetSpriteName(Release_ComponentItemView.Frame + (row?.quality ?? 1));
        lbl_item.Text = held >= needed ? $"[DCDCD2]{held}/{needed}" : $"[F10000]{held}[-][DCDCD2]/{needed}";
        return held >= needed;
    }
}
