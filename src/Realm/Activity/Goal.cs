using Game.Activity;

namespace Realm.Activity;

/// <summary>A task of an activity: what is counted and how much of it, what it gives, and for an offer its price and how often it may be had.</summary>
public sealed record Goal(
    int Id, ActivityType Counts, int Requirement, int Param, (int Id, int Count)[] Awards, (int Item, int Count) Price = default, int Limit = 1)
{
    public bool IsOffer => Price.Item != 0;

    /// <summary>The n-th entry of two lists that belong together: "1|2;3" and "10|20;30".</summary>
    internal static (int, int)[] AwardsAt(string ids, string counts, int place) =>
        ids.Split(';').ElementAtOrDefault(place) is { Length: > 0 } things && counts.Split(';').ElementAtOrDefault(place) is { } numbers
            ? [.. Cells.Ints(things, '|').Zip(Cells.Ints(numbers, '|'))] : [];

    /// <summary>The tasks of a tab, numbered by it and their place. Its lists have an entry for each.</summary>
    internal static IEnumerable<Goal> OfTab(int tab, string codes, string details, string reward, string number, string price = "", string limit = "")
    {
        foreach (var (i, code) in Cells.AllInts(codes).Index())
        {
            var detail = Cells.AllInts(details.Split(';').ElementAtOrDefault(i) ?? "", '|');
            yield return new(tab * 100 + i + 1, (ActivityType)code, detail[0], detail.ElementAtOrDefault(1),
                AwardsAt(reward, number, i), PriceAt(price, i), At(limit, i, 1));
        }
    }

    internal static int At(string list, int place, int none = 0) => int.TryParse(list.Split(';').ElementAtOrDefault(place), out var number) ? number : none;

    internal static (int, int) PriceAt(string prices, int place) =>
        prices.Split(';').ElementAtOrDefault(place) is { Length: > 0 } price && Cells.Amounts(price) is [var cost] ? cost : default;
}

/// <summary>How far a role has come with a task.</summary>
public sealed class Mark
{
    public int Count, Claimed;
    public bool Reached;
}

/// <summary>A role's part in one run of an activity.</summary>
public sealed class Part
{
    public DateTime Run;
    public Dictionary<int, Mark> Marks = [];
    /// <summary>What counts for a place on its board.</summary>
    public Dictionary<int, int> Score = [];
    /// <summary>Only for games and shops.</summary>
    public Feast? Feast;

    public Mark Of(Goal goal) => Marks.TryGetValue(goal.Id, out var mark) ? mark : Marks[goal.Id] = new();
}
