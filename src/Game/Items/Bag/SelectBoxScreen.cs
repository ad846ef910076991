namespace Game.Bag;

/// <summary>A box out of which the player takes one thing.</summary>
public sealed class Release_BagSelectBoxRewardMediator : Release_BaseMediator
{
    const int Visible = 5;
    const float FirstX = -309;

    readonly Dictionary<int, Release_ComponentSelectRewardItem> dicSelectRewardItem = [];

    Release_ScrollPanel spl_item = null!;
    int curBoxId;

    /// <summary>He has chosen from the box that is shown, and the answer is on its way.</summary>
    public bool IsOpened { get; private set; }

    static Release_BagData Bag => Release_BagData.g_Ins;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(BtnClickClose);
        var sure = Com<Release_Button>("btn_sure");
        sure.SetClickDelegate(BtnClickSure);
    }

    public void RefreshItemList(int itemId)
    {
        if (Row<Release_ItemConfigVo>(itemId) is not { } row) return;
        Open();
        if (!IsOpen) return;
        (curBoxId, IsOpened) = (itemId, false);
        Bag.selectBoxRewardId = Release_BagData.NothingChosen;
        spl_item.ClearItem();
        dicSelectRewardItem.Clear();
        if (row.eParam1.Count != row.eParam2.Count) return;
        var few = row.eParam1.Count < Visible;
        spl_item.SetOffsetPos(new(few ? 0 : FirstX, 0, 0));
        for (var i = 0; i < row.eParam1.Count; i++)
        {
            if (spl_item.AddItem<Release_ComponentSelectRewardItem>() is not { } cell) continue;
            cell.RefreshUI(GameUtil.IntParse(row.eParam1[i]), GameUtil.IntParse(row.eParam2[i]), i);
            cell.btn_select.SetClickDelegate(_ => Tick(cell));
            dicSelectRewardItem.Add(i, cell);
        }
        spl_item.SetPivot(few ? Pivot.Center : Pivot.TopLeft);
        spl_item.Reposition(true, false);
    }

    void Tick(Release_ComponentSelectRewardItem cell)
    {
        RefreshSelectIconShow();
        cell.RefreshSelectIcon(true);
    }

    public void RefreshSelectIconShow()
    {
        foreach (var cell in dicSelectRewardItem.Values) cell.RefreshSelectIcon(false);
    }

    public void BtnClickSure(Release_Button? source)
    {
        IsOpened = dicSelectRewardItem.ContainsKey(Bag.selectBoxRewardId);
        if (IsOpened) Bag.SendOpenTreasureChestsReq(curBoxId, Bag.selectBoxRewardId);
        else MediatorMgr.g_Ins.OpenTipsMediator(79);
    }

    public void BtnClickClose(Release_Button? source)
    {
        Close();
        Bag.selectBoxRewardId = Release_BagData.NothingChosen;
    }

    protected override void Destory() => dicSelectRewardItem.Clear();
}

/// <summary>One of the things in the box.</summary>
public sealed class Release_ComponentSelectRewardItem : Release_BaseComponentView
{
    public Release_Button btn_select = null!;
    Release_Label lbl_box_name = null!;
    Release_GameObject go_item_pos = null!;
    Release_Sprite sp_select_icon = null!;

    public bool isSelected { get; private set; }
    public int index { get; private set; }

    public override void GetCom() => panel!.Fill(this);

    public void RefreshUI(int id, int num, int indexPos)
    {
        index = indexPos;
        RefreshSelectIcon(false);
        go_item_pos.ClearItem();
        go_item_pos.AddItem<Release_ComponentItemView>()?.ShowItem(id, num);
        if (ItemLook.Of(id) is { } look) lbl_box_name.Text = look.Name;
    }

    public void RefreshSelectIcon(bool isSelect)
    {
        isSelected = isSelect;
        sp_select_icon.SetActive(isSelect);
        if (isSelect) Release_BagData.g_Ins.selectBoxRewardId = index;
    }
}
