namespace Game.Bag;

/// <summary>All that the player holds, in two tabs, and what can be done with the chosen item.</summary>
public sealed class Release_BagMediator : Release_BaseMediator
{
    static readonly int[] s_neverChosenFirst = [Release_Const.ITEM_ORIGIN_STONE_COMMON, Release_Const.ITEM_ORIGIN_STONE_ADVANCED];

    readonly Dictionary<int, Release_ComponentBagItem> dicBagItem = []; // in the order in which they are shown
    readonly List<Release_Checkbox> tabCheckboxGroup = [];

    Release_Checkbox cb_prop = null!, cb_material = null!;
    Release_ScrollPanel spl_item = null!;
    Release_GameObject item_details = null!, go_info_empty = null!;
    Release_ComponentSelectItemDetails? selectItemDetailsView;
    BagItemType curBagItemType;
    int curSelectBagItemID;

    public Release_BagMediator() => Hear((EventID.E_UPDATE_ITEM, _ => UpdateItem(Release_ItemData.g_Ins.GetTempItemID())));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_close").SetClickDelegate(Close);
        BindTab(cb_prop, BagItemType.PropType);
        BindTab(cb_material, BagItemType.MaterialType);
        item_details.ClearItem();
        selectItemDetailsView = item_details.AddItem<Release_ComponentSelectItemDetails>();
        spl_item.ClearItem();
        foreach (var row in Release_BagData.SortedRows)
        {
            if (row.subType == 0 || spl_item.AddItem<Release_ComponentBagItem>() is not { } cell) continue;
            cell.curItemId = row.id;
            cell.btn_item.SetClickDelegate(_ => RefreshSelectUI(cell.curItemId));
            dicBagItem.Add(row.id, cell);
        }
    }

    void BindTab(Release_Checkbox box, BagItemType tab)
    {
        box.SetGroup(tabCheckboxGroup);
        box.SetStateChange((_, chosen) => { if (chosen) UpdateUI(tab); });
    }

    public override void UpdateWin()
    {
        Release_BagData.g_Ins.UpdateBagData();
        cb_prop.IsChecked = true;
    }

    public void RefreshUIByTagType(BagItemType tab)
    {
        Open();
        if (IsOpen) (tab == BagItemType.MaterialType ? cb_material : cb_prop).IsChecked = true;
    }

    public void UpdateUI(BagItemType tab)
    {
        curBagItemType = tab;
        foreach (var cell in dicBagItem.Values) cell.SetActive(false);
        foreach (var entry in Release_BagData.g_Ins.GetBagItemVoList(tab))
            if (dicBagItem.TryGetValue(entry.itemId, out var cell)) cell.ShowItem(entry.itemId, Release_ItemData.g_Ins.GetItemCount(entry.itemId), 1);
        SelectFirst();
        spl_item.Reposition(true, false);
    }

    void SelectFirst()
    {
        RefreshSelectUI(dicBagItem.FirstOrDefault(pair => pair.Value.ActiveSelf && !s_neverChosenFirst.Contains(pair.Key)).Key);
        if (dicBagItem.Values.Any(static cell => cell.ActiveSelf)) go_info_empty.SetActive(false); // nothing chosen isn't nothing there
    }

    /// <summary>Chooses an item; 0 for none.</summary>
    public void RefreshSelectUI(int id)
    {
        dicBagItem.GetValueOrDefault(curSelectBagItemID)?.RefreshSelectUI(false);
        dicBagItem.GetValueOrDefault(id)?.RefreshSelectUI(true);
        curSelectBagItemID = id;
        selectItemDetailsView?.RefreshSelectItemDetail(id, curBagItemType, go_info_empty);
    }

    public void UpdateItem(int itemId)
    {
        if (!dicBagItem.TryGetValue(itemId, out var cell) || Release_ItemData.g_Ins.GetItem(itemId) is not { configVo: { } row }) return;
        var (tab, count) = (Release_BagData.TabOf(row), Release_ItemData.g_Ins.GetItemCount(itemId));
        Release_BagData.g_Ins.GetBagItemVo(tab, itemId)?.UpdateInfo(count);
        if (tab != curBagItemType) return;
        cell.ShowItem(itemId, count, 1);
        if (itemId == curSelectBagItemID && count > 0) RefreshSelectUI(itemId);
        else if (!dicBagItem.TryGetValue(curSelectBagItemID, out var chosen) || !chosen.ActiveSelf) SelectFirst();
        spl_item.Stay(() => spl_item.Reposition(false, false));
    }

    protected override void Destory()
    {
        dicBagItem.Clear();
        tabCheckboxGroup.Clear();
        selectItemDetailsView = null;
        (curBagItemType, curSelectBagItemID) = (BagItemType.None, 0);
    }
}
