/// <summary>What windows show of prices and rewards, on the templates "Cost", "Costs" and "Rewards".</summary>
public static class Bills
{
    const int IconAndGap = 34;

    /// <summary>Shows a price, red when it can't be paid; a click on it shows where to get more, or what it is. Returns whether it can be paid.</summary>
    public static bool ShowCost(this Release_GameObject cost, int itemId, int needed) => ShowCost(cost.Go, itemId, needed);

    /// <summary>As many prices as the row has places for.</summary>
    public static bool ShowCosts(this Release_Grid row, params IReadOnlyList<(int ItemId, int Needed)> costs)
    {
        var enough = true;
        for (var i = 0; i < row.Go.Children.Count; i++)
        {
            row.Go.Children[i].SetActive(i < costs.Count);
            if (i < costs.Count) enough &= ShowCost(row.Go.Children[i], costs[i].ItemId, costs[i].Needed);
        }
        row.Reposition();
        return enough;
    }

    static bool ShowCost(Node cost, int itemId, int needed)
    {
        var (icon, count) = (cost.Find("icon")!, cost.Find("count")!.GetComponent<Label>()!);
        var held = Release_ItemManager.g_Ins.GetItemNum(itemId);
        var enough = held >= needed;
        // What the top of the screen shows isn't repeated.
        var text = Release_Language.GetBigValueString(needed);
        if (itemId is < Release_Const.ITEM_GOLD or > Release_Const.ITEM_EXPERIENCE) text = Release_Language.GetBigValueString((long)held) + "/" + text;
        count.Text = enough ? text : Release_Const.GetColorString(text, Release_Const.redTextColor);
        icon.GetComponent<Sprite>()!.SpriteName = ItemLook.Of(itemId)?.Icon ?? "";
        var left = -(IconAndGap + count.PrintedSize.X) / 2;
        icon.LocalPosition = new(left + 14, icon.LocalPosition.Y, 0);
        count.Node.LocalPosition = new(left + IconAndGap, count.Node.LocalPosition.Y, 0);
        cost.Find("more")!.GetComponent<Button>()!.Clicked = () =>
        {
            if (MediatorMgr.g_Ins.GetLackItemDelegate(itemId, needed) is { } lack) lack(needed, null, CloseSacOpenMediatorType.None, null, 0);
            else Release_ComponentItemView.ShowInfo(itemId);
        };
        return enough;
    }

    /// <summary>Fills a strip with what there is to gain.</summary>
    public static void ShowRewards(this Release_ScrollPanel strip, IEnumerable<(int ItemId, int Count)> rewards, float scale = 0.8f)
    {
        strip.ClearItem();
        foreach (var (itemId, count) in rewards) strip.AddItem<Release_ComponentItemView>()?.ShowItem(itemId, count, scale);
        strip.Reposition(true, false);
    }
}
