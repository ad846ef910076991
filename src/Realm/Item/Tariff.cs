namespace Realm.Item;

/// <summary>
/// Something that may be had several times a day or week: some of it free, each further one for the next price of a table's list. Its last price
/// stays, or goes on rising by a step.
/// </summary>
public sealed record Tariff(string What, IReadOnlyList<int> Prices, int Free = 0, int Most = int.MaxValue, bool Weekly = false, int Step = 0)
{
    Dictionary<string, int> Tally(Role role) => Weekly ? role.ThisWeek : role.Today;

    public int Had(Role role) => Tally(role).GetValueOrDefault(What);

    /// <summary>What the next one costs.</summary>
    public int Price(Role role)
    {
        var paid = Had(role) - Free;
        return paid < 0 || Prices.Count == 0 ? 0 : paid < Prices.Count ? Prices[paid] : Prices[^1] + (paid - Prices.Count + 1) * Step;
    }

    /// <summary>Takes the price and counts it; refuses when none is left or the price is too high for him.</summary>
    public void Buy(Role role, int currency = Resources.Gold)
    {
        Refused.If(Had(role) >= Most, Codes.NoneLeft);
        role.Take(currency, Price(role));
        Tally(role)[What] = Had(role) + 1;
    }
}
