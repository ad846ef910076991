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

    [Operator("did", "reports a deed as if the player had done it: its name, what it concerns, how many")]
    void Report(Role role, Deed deed, int subject = 0, int count = 1) => role.Did(deed, subject, count);
}
