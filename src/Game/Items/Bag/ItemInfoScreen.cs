namespace Game.Bag;

/// <summary>What an item is and how much of it the player holds; opened by item icons everywhere.</summary>
public sealed class Release_ItemInfoMediator : Release_BaseMediator, IItemInfoScreen
{
    Release_Label lbl_item_name = null!, lbl_item_tip = null!, lbl_item_num = null!;
    Release_Sprite sp_item_border = null!, sp_item_icon = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    public void OpenUI(int itemId)
    {
        if (Row<Release_ItemConfigVo>(itemId) is not { } row) return;
        Open();
        ShowItem(itemId, (int)Release_ItemManager.g_Ins.GetItemNum(itemId), 1);
    }

    public void ShowItem(int itemId, int itemNum, float scale)
    {
        if (!IsOpen) return;
        sp_item_icon.Go.Parent!.LocalScale = new(scale);
        if (ItemLook.Of(itemId) is not { } look) return;
        sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + look.Rarity);
        sp_item_icon.SetSpriteName(look.Icon);
        lbl_item_num.Text = Release_ItemManager.g_Ins.GetNumOfMostText(itemId, itemNum);
        lbl_item_name.Text = look.Name;
        lbl_item_name.SetColor(Release_Const.GetRareColor((ERare)look.Rarity));
        if (BIdSectionUtil.g_Ins.GetConfigVo(itemId) is Release_ItemConfigVo item) lbl_item_tip.Text = item.ShownDesc;
        else if (look.Rarity is >= 1 and <= 6) lbl_item_tip.Text = Text(79 + look.Rarity);
    }
}
