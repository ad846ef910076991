using Game.Equip;
using Game.Gem;

namespace Game.General;

/// <summary>One of the two generals of a transfer, with all he wears.</summary>
public sealed class Release_ComponentOneKeyChangeEquip : Release_BaseComponentView
{
    static readonly Color s_grey = new(0.5f, 0.5f, 0.5f);

    Release_Label lbl_general_name = null!, lbl_gem_lv = null!, lbl_gem_down = null!;
    Release_Button btn_gem_border = null!;
    Release_Sprite sp_gem_image = null!, sp_canequip = null!;
    Release_GameObject go_gem_star = null!;
    Release_Grid grid_equip = null!;
    GeneralHead head = null!;
    readonly List<Release_ComponentOneKeyChangeEquipItem> equipArr = [];
    Release_GemConfigVo? gemConfigVo;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        head = new(panel);
        foreach (var place in System.Enum.GetValues<EEquipType>().Skip(1))
        {
            if (grid_equip.AddItem<Release_ComponentOneKeyChangeEquipItem>() is not { } view) continue;
            view.equipType = place;
            equipArr.Add(view);
        }
        grid_equip.Reposition();
        btn_gem_border.SetClickDelegate(_ => { if (gemConfigVo != null) Release_ComponentItemView.ShowInfo(gemConfigVo.id); });
    }

    public void RefreshGeneralInfo(Release_GeneralVo? generalVo, bool isNewGeneral)
    {
        if (generalVo is not { configVo: { } row, messageVo: { } record }) return;
        head.Show(row);
        if (record.grantState != (int)EGeneralGrantState.Perpetual) head.sp_grant_border.SetSpriteName(GeneralLook.SealFrame(record));
        lbl_general_name.Text = row.nameChinese;
        for (var i = 0; i < equipArr.Count; i++)
            if (record.equipArr.ElementAtOrDefault(i) is > 0 and var piece) equipArr[i].RefreshEquipInfo(piece);
            else equipArr[i].SetNoEquip(isNewGeneral);
        ShowGem(record, isNewGeneral);
    }

    /// <summary>Whether a thing can change hands.</summary>
    internal static string Mark(bool possible) => possible ? "ui_wj_0005_01" : "ui_wj_0004_01";

    void ShowGem(Release_GeneralMessageVo record, bool isNewGeneral)
    {
        gemConfigVo = Row<Release_GemConfigVo>(record.gemId);
        btn_gem_border.SetEnable(gemConfigVo != null);
        btn_gem_border.SetSpriteName(Release_ComponentItemView.Frame + (int)(gemConfigVo?.eGemRare ?? ERare.bai));
        btn_gem_border.SetSpriteColor(gemConfigVo == null ? s_grey : Color.White);
        sp_gem_image.SetSpriteName(gemConfigVo?.gemicon ?? Release_Const.DefaultGemIcon);
        sp_gem_image.SetSpriteAlpha(gemConfigVo == null ? 0.25f : 1);
        go_gem_star.SetActive(gemConfigVo != null);
        lbl_gem_lv.Text = $"{gemConfigVo?.gemlevel}";
        var offered = isNewGeneral && gemConfigVo == null && Role != null
            ? Release_OneKeyChangeEquipMediator.GemOf(Release_OneKeyChangeEquipData.g_Ins.generalVo_old) : null;
        var affordable = Role?.coin >= offered?.cost;
        sp_canequip.SetActive(offered != null);
        sp_canequip.SetSpriteName(Mark(affordable));
        lbl_gem_down.SetActive(offered != null && !affordable);
        lbl_gem_down.Text = Release_Const.GetColorString(Text(3081), Release_Const.redTextColorStr);
    }
}

/// <summary>One of his places, and whether what the other wears would go in there.</summary>
public sealed class Release_ComponentOneKeyChangeEquipItem : EquipPlaceView
{
    Release_Label lbl_down = null!;
    Release_EquipVo? equipVo;

    public EEquipType equipType;

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_equip.SetClickDelegate(_ => Screen<Release_EquipInfoMediator>()?.ShowEquipInfo(equipVo));
    }

    public void SetNoEquip(bool isNewGeneral)
    {
        equipVo = null;
        Draw(null, equipType);
        btn_equip.SetEnable(false);
        var transfer = Release_OneKeyChangeEquipData.g_Ins;
        var offered = isNewGeneral && transfer.generalVo_old?.messageVo?.equipArr.ElementAtOrDefault((int)equipType - 1) > 0;
        var fits = equipType != EEquipType.wuqi || transfer.generalVo_old?.configVo?.eArmyType == transfer.generalVo_new?.configVo?.eArmyType;
        sp_equip_add.SetActive(offered);
        sp_equip_add.SetSpriteName(Release_ComponentOneKeyChangeEquip.Mark(fits));
        lbl_down.SetActive(offered);
        lbl_down.Text = Release_Const.GetColorString(Text(fits ? 3075 : 3074), fits ? Release_Const.greenTextColorStr : Release_Const.redTextColorStr);
    }

    public void RefreshEquipInfo(long equipID)
    {
        equipVo = Release_EquipData.Ins.GetEquip(equipID);
        if (equipVo == null)
        {
            Log.Error("已穿戴装备ID错误：" + equipID);
            return;
        }
        Draw(equipVo, equipType);
        btn_equip.SetEnable(true);
        sp_equip_add.SetActive(false);
        lbl_down.SetActive(true);
        lbl_down.Text = Release_Const.GetColorString(Text(3080), Release_Const.blackGreenTextColorStr);
    }
}
