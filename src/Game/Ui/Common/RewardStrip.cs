public static class RewardStrip
{
    /// <summary>Fills a strip, as a rule the template "Rewards", with what there is to gain.</summary>
    public static void ShowRewards(this Release_ScrollPanel strip, IEnumerable<(int ItemId, int Count)> rewards, float scale = 0.8f)
    {
        strip.ClearItem();
        foreach (var (itemId, count) in rewards) strip.AddItem<Release_ComponentItemView>()?.ShowItem(itemId, count, scale);
        strip.Reposition(true, false);
    }
}
