using System.Numerics;
using Game.Assistant;
using Game.Equip;

namespace Game.General;

/// <summary>All that a general could wear in one place, what others wear included.</summary>
public sealed class Release_GeneralEquipInMediator : Release_BaseMediator
{
    readonly List<Release_Checkbox> equipCheckboxGroup = [];

    Release_ScrollPanel spl_general_equip = null!;
    int wearer;
    EEquipType place;

    public Release_GeneralEquipInMediator() => Hear((EventID.E_UPDATE_EQUIP, _ => spl_general_equip.Stay(Fill)));

    public Vector2 FirstEquipPos => spl_general_equip?.viewList is [{ go: { } go }, ..] ? Guidance.GetGoPos(go) : default;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
    }

    protected override void Destory() => equipCheckboxGroup.Clear();

    public void ShowEquipList(int generalType, EEquipType eEquipType)
    {
        (wearer, place) = (generalType, eEquipType);
        Open();
        if (IsOpen) Fill();
    }

    void Fill()
    {
        spl_general_equip.ClearItem();
        equipCheckboxGroup.Clear();
        if (Release_GeneralData.Ins.GetGeneral(wearer)?.configVo is not { eArmyType: var army }) return;
        foreach (var piece in Release_EquipData.Ins.GetEquipList())
        {
            if (piece is not { configVo: { } row, messageVo: { } record } || row.eEquipType != place || record.generalsType == wearer
                || !row.eArmyTypeList.Contains(army) || spl_general_equip.AddItem<Release_ComponentGeneralEquipInView>() is not { } view) continue;
            view.equipVo = piece;
            view.UpdateInfo();
            view.cb_equip.SetGroup(equipCheckboxGroup);
            view.cb_equip.SetValue(false);
            view.cb_equip.SetStateChange((_, chosen) => { if (chosen) Choose(piece); });
        }
        spl_general_equip.Reposition(true, false);
    }

    void Choose(Release_EquipVo piece)
    {
        Guidance.CheckAssistantStep(AssistantStepTypes.SelectFirstWeapon);
        Screen<Release_GeneralInfoMediator>()?.EquipIn(piece.id);
        Close();
    }
}

/// <summary>A piece to choose: what it gives, and who wears it now.</summary>
public sealed class Release_ComponentGeneralEquipInView : Release_BaseComponentView
{
    public Release_Checkbox cb_equip = null!;
    Release_Sprite sp_equip_border = null!, sp_equip_icon = null!;
    Release_Label lbl_equip_name = null!, lbl_equip_atk = null!, lbl_equip_def = null!, lbl_equip_hp = null!, lbl_equip_general_name = null!;
    Release_Grid grid_equip_attribute = null!, grid_equip_star = null!;
    Release_GameObject go_equip_atk = null!, go_equip_def = null!, go_equip_hp = null!, go_equip_general = null!;
    Release_Sprite[] starArr = [];

    public Release_EquipVo? equipVo;

    public override void GetCom()
    {
        panel!.Fill(this);
        starArr = panel.EquipStars();
        panel.SetTexts(("lbl_d_atk", 671), ("lbl_d_def", 672), ("lbl_d_hp", 673));
    }

    public void UpdateInfo()
    {
        if (equipVo is not { configVo: { } row, messageVo: { } record } piece) return;
        sp_equip_icon.SetSpriteName(row.icon);
        sp_equip_border.SetSpriteName(Release_ComponentItemView.Frame + (int)row.eEquipRare);
        lbl_equip_name.Text = piece.Name;
        lbl_equip_name.SetColor(Release_Const.GetRareColor(row.eEquipRare));
        foreach (var (part, label, value) in (ReadOnlySpan<(Release_GameObject, Release_Label, int)>)
            [(go_equip_atk, lbl_equip_atk, record.atk), (go_equip_def, lbl_equip_def, record.def), (go_equip_hp, lbl_equip_hp, record.hp)])
        {
            part.SetActive(value > 0);
            label.Text = $"{value}";
        }
        grid_equip_attribute.Reposition();
        Release_EquipData.SetStar(starArr, grid_equip_star, piece.Stars);
        var wearer = Release_GeneralData.Ins.GetGeneral(record.generalsType)?.configVo;
        go_equip_general.SetActive(wearer != null);
        lbl_equip_general_name.Text = wearer?.nameChinese ?? "";
        if (wearer != null) lbl_equip_general_name.SetColor(Release_Const.GetRareColor(wearer.eGeneralRare));
    }
}
