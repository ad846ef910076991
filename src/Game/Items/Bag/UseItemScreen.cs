namespace Game.Bag;

/// <summary>How many chests to open at once.</summary>
public sealed class Release_UseItemMediator : Release_BaseMediator
{
    readonly CountPicker m_Picker = new();

    Release_Sprite sp_item_icon = null!, sp_item_border = null!;
    Release_Label lbl_gp_name = null!, lbl_gp_num = null!;
    BagItemVo? bagItemVo;

    public Release_UseItemMediator() => Hear((EventID.E_UPDATE_ITEM, _ => { if (Release_ItemData.g_Ins.GetTempItemID() == bagItemVo?.itemId) ShowCount(); }));

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        m_Picker.Init(mRelease_Panel!);
    }

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        Com<Release_Button>("btn_sure").SetClickDelegate(Use);
    }

    public void ShowUseWin(BagItemVo? entry)
    {
        Open();
        if (!IsOpen || entry?.configVo is not { } row) return;
        bagItemVo = entry;
        sp_item_border.SetSpriteName(Release_ComponentItemView.Frame + row.quality);
        sp_item_icon.SetSpriteName(row.icon);
        lbl_gp_name.Text = row.nameChinese;
        lbl_gp_name.SetColor(Release_Const.GetRareColor(row.eItemRare));
        m_Picker.Count = m_Picker.Most = 0;
        ShowCount();
    }

    /// <summary>All that can be opened at once, unless the player has set fewer.</summary>
    void ShowCount()
    {
        var (entry, all) = (bagItemVo!, m_Picker.Count == m_Picker.Most);
        entry.UpdateInfo(Release_ItemData.g_Ins.GetItemCount(entry.itemId));
        lbl_gp_num.Text = entry.number.ToString();
        m_Picker.Most = Math.Min((int)CurConfigManager.g_Ins.GetCurConfigValue(107), entry.number);
        m_Picker.Count = all ? m_Picker.Most : m_Picker.Count;
    }

    void Use(Release_Button source)
    {
        if (bagItemVo == null || m_Picker.Count == 0) return;
        Release_BagData.g_Ins.SendOpenTreasureChestsReq(bagItemVo.itemId, m_Picker.Count);
        Close();
    }

    public override void Close(Release_Button? source)
    {
        bagItemVo = null;
        base.Close(source);
    }
}
