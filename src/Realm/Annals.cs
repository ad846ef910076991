using Realm.General;
using Realm.Item;
using Realm.Military;

namespace Realm;

/// <summary>What each player has done in his life, so that also who begins to count late knows it.</summary>
public sealed class Annals : Feature
{
    public sealed class Book
    {
        public Dictionary<Deed, long> Deeds = [];
    }

    public static long Of(Role role, Deed deed) => role.State<Book>().Deeds.GetValueOrDefault(deed);

    public override void Did(Role role, Deed deed, long subject, long count) => role.State<Book>().Deeds[deed] = Of(role, deed) + count;

    [Operator("deeds", "what a player has done so far")]
    string Show(Role role) => string.Join('\n', role.State<Book>().Deeds.OrderBy(static d => d.Key).Select(static d => $"{d.Key} {d.Value}"));

    /// <summary>Nobody comes further by these alone.</summary>
    static readonly Deed[] s_idle = [Deed.MinuteOnline, Deed.DayBegun, Deed.Spent, Deed.ItemUsed, Deed.LadderFought];

    [Operator("standing", "a player's level, experience, power, silver, grain, marble, gold, iron and merit, how much he holds, how much he has done")]
    string Standing(Role role)
    {
        var (record, deeds, items) = (role.Record, role.State<Book>().Deeds, role.State<HeldItems>().Items.Values);
        var done = deeds.Where(static d => !s_idle.Contains(d.Key)).Sum(static d => d.Value);
        return $"{role.Level} {record.exp} {Generals.TeamPower(role)} {record.coin} {record.food} {record.marble} {record.gold} "
            + $"{record.ironOre} {Merits.Merit(role).totalMerit} {items.Sum(static item => item.itemNum)} {done}";
    }

    [Operator("did", "reports a deed as if the player had done it: its name, what it concerns, how many")]
    void Report(Role role, Deed deed, int subject = 0, int count = 1) => role.Did(deed, subject, count);
}
