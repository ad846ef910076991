using Game.ChangeNameCard;
using Game.Equip;
using Game.GrainPrintingShop;
using Game.Levy;

namespace Game.Bag;

/// <summary>An item in the bag's grid.</summary>
public sealed class Release_ComponentBagItem : Release_BaseComponentView
{
    public Release_Button btn_item = null!;
    Release_Sprite sp_selected_icon = null!, sp_reward_image = null!, sp_red_point = null!, sp_full_icon = null!;
    Release_Label lbl_item_num = null!;
    Release_GameObject go_effect_pos = null!;

    public int curItemId;

    public override void GetCom()
    {
        panel!.Fill(this);
        RefreshSelectUI(false);
    }

    public void ShowItem(int itemId, int itemNum, float scale)
    {
        curItemId = itemId;
        SetActive(itemNum != 0);
        if (itemNum == 0 || ItemLook.Of(itemId) is not { } look) return;
        btn_item.Go.Parent!.LocalScale = new(scale);
        btn_item.SetSpriteName(Release_ComponentItemView.Frame + look.Rarity);
        sp_reward_image.SetSpriteName(look.Icon);
        lbl_item_num.Text = Release_ItemManager.g_Ins.GetNumText(itemId, itemNum);
        sp_full_icon.SetActive(Release_ItemData.g_Ins.GetCapacity(itemId) is var most and not 0 && itemNum >= (most ?? 0));
        var row = BIdSectionUtil.g_Ins.GetConfigVo(itemId) as Release_ItemConfigVo;
        sp_red_point.SetActive(row is { eItemTopType: ItemTopType.treasureBox });
        go_effect_pos.SetActive(row is { eff_control: not 0 });
    }

    public void RefreshSelectUI(bool isShow) => sp_selected_icon.SetActive(isShow);
}

/// <summary>What the bag tells about the chosen item, and the button that uses it.</summary>
public sealed class Release_ComponentSelectItemDetails : Release_BaseComponentView
{
    const int None = 0;

    Release_Sprite sp_item_border = null!, sp_item_icon = null!;
    Release_Button btn_use = null!;
    Release_Label lbl_item_num = null!, lbl_item_name = null!, lbl_item_tip = null!;

    public BagItemType curBagItemType;
    public int curSelectBagItemID;

    public override void GetCom() => panel!.Fill(this);

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_use.SetClickDelegate(BtnClickUse);
    }

    /// <summary>With no item chosen the other object is shown in its place.</summary>
    public void ShowSelectItemDetailView(int id, Release_GameObject empty)
    {
        SetActive(id != None);
        empty.SetActive(id == None);
    }

    public int RefreshSelectItemDetail(int id, BagItemType tab, Release_GameObject empty)
    {
        ShowSelectItemDetailView(id, empty);
        (curSelectBagItemID, curBagItemType) = (id, tab);
        if (Release_BagData.g_Ins.GetBagItemVo(tab, id) is not { configVo: { } row } entry || ItemLook.Of(id) is not { } look) return id;
        sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + look.Rarity);
        sp_item_icon.SetSpriteName(look.Icon);
        lbl_item_name.Text = row.nameChinese;
        lbl_item_name.SetColor(Release_Const.GetRareColor((ERare)look.Rarity));
        lbl_item_tip.Text = row.ShownDesc;
        lbl_item_num.Text = Release_ItemManager.g_Ins.GetNumOfMostText(id, entry.number);
        btn_use.SetEnable(CanUse(row));
        btn_use.uiButton.Refusal = () => MediatorMgr.g_Ins.OpenTipsMediator(UsedAt(row));
        return id;
    }

    static bool CanUse(Release_ItemConfigVo row) => (row.eItemTopType, row.subType) switch
    {
        (ItemTopType.battlefield_props_def or ItemTopType.battlefield_props_atk or ItemTopType.battlefield_props_special, _) => false,
        (ItemTopType.Strategics, 3 or 5) or (ItemTopType.inline_activity, 1) => false,
        _ => true,
    };

    /// <summary>Where something is used that can't be used here.</summary>
    static int UsedAt(Release_ItemConfigVo row) => row switch
    {
        { id: Release_Const.ITEM_ACCELERATE_HAMMER or Release_Const.IN_ITEM_ACCELERATE_HAMMER or Release_Const.HIGH_ITEM_ACCELERATE_HAMMER } => 5203,
        { eItemTopType: ItemTopType.Strategics, subType: 5 } => 5204,
        { eItemTopType: ItemTopType.inline_activity } => 5205,
        _ => 5206,
    };

    /// <summary>Most items lead to the place where they are spent.</summary>
    public void BtnClickUse(Release_Button? source)
    {
        if (Release_BagData.g_Ins.GetBagItemVo(curBagItemType, curSelectBagItemID) is not { configVo: { } row } entry) return;
        var constants = CurConfigManager.g_Ins;
        switch (row.eItemTopType, row.subType)
        {
            case (ItemTopType.Strategics, 1): OpenFrom(constants.StrategicsOpenPlayerLevel, 67, "Release_StrategicsMediator"); break;
            case (ItemTopType.Strategics, 2): OpenFrom(constants.TavernOpenPlayerLevel, 70, "Release_RecruitMediator"); break;
            case (ItemTopType.Strategics, 4): OpenFrom(constants.SacrificeOpenPlayerLevel, 77, GoLevying); break;
            case (ItemTopType.equipment, 1): GoToSmithy(EFunctionType.Reinforce); break;
            case (ItemTopType.equipment, 2): GoToSmithy(EFunctionType.Create); break;
            case (ItemTopType.general, 1): OpenFrom(constants.GeneralOpenPlayerLevel, 68, ChooseGeneral); break;
            case (ItemTopType.treasureBox, 3): Screen<Release_BagSelectBoxRewardMediator>()?.RefreshItemList(row.id); break;
            case (ItemTopType.treasureBox, _) when Release_ItemData.g_Ins.GetItemCount(row.id) > 1:
                Screen<Release_UseItemMediator>()?.ShowUseWin(entry);
                break;
            case (ItemTopType.treasureBox, _): Release_BagData.g_Ins.SendOpenTreasureChestsReq(row.id, 1); break;
            case (ItemTopType.frag_ment, _):
                Screen<Release_GrainPrintLevyASynthesisMediator>()?.ShowUseWin(row.id, StoneType.None, RelativeWinType.Bag);
                break;
            case (ItemTopType.change_name_card, _): Screen<Release_ChangeNameCardMediator>()?.Open(); break;
        }
    }

    static void OpenFrom(int level, int tip, Action open)
    {
        if (Role?.level >= level) open();
        else MediatorMgr.g_Ins.OpenTipsMediator(Text(tip, level));
    }

    static void OpenFrom(int level, int tip, string screen) => OpenFrom(level, tip, () => MediatorMgr.g_Ins.OpenScreen(screen));

    static void ChooseGeneral() => Screen<General.Release_GeneralTeamMediator>()?.SetCurEFunctionType(false, null);

    static void GoToSmithy(EFunctionType work) =>
        OpenFrom(CurConfigManager.g_Ins.EquipOpenPlayerLevel, 65, () => Release_EquipMediator.OpenAt(work));

    /// <summary>The bag makes way for the levy and comes back after it.</summary>
    static void GoLevying()
    {
        if (Screen<Release_BagMediator>() is not { } bag) return;
        bag.Close();
        Screen<Release_SacrificeMediator>()?.Open(() => bag.RefreshUIByTagType(BagItemType.PropType));
    }
}
