using System.Text.RegularExpressions;
using Game.ArenaPvP;
using Realm;
using Xunit;

public sealed class DuelTests
{
    [Fact]
    public void Equals_win_about_half_of_their_duels_whoever_is_the_player()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        foreach (var name in (string[])["曹孟德", "刘玄德"]) realm.Host.Command($"create {name} {name} 24 1");
        var (won, seconds) = (0, new List<int>());
        foreach (var (one, other) in (ReadOnlySpan<(string, string)>)[("曹孟德", "刘玄德"), ("刘玄德", "曹孟德")])
        {
            var fights = Regex.Match(realm.Host.Command($"duel @{one} {other} 30"), @"(\d+) of 30 won, (\d+) s");
            won += int.Parse(fights.Groups[1].Value);
            seconds.Add(int.Parse(fights.Groups[2].Value));
        }
        Assert.InRange(won, 20, 40);
        Assert.All(seconds, s => Assert.InRange(s, 80, 140));
    }

    [Fact]
    public void Two_quick_challenges_lead_to_one_fight()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        using var client = new RealmClient(realm.Host);
        client.Enter("caocao", "曹孟德", 24, 1);
        var last = client.Ask<Release_ArenaListRespMessageVo>(new Release_ArenaListReqSendVo { start = 99, end = 100 }).ranklist;
        Assert.Equal(600002, client.Ask<Release_ArenaFightRespMessageVo>(new Release_ArenaFightReqSendVo { targetId = last[1].roleid }).sceneId);
        Assert.Equal(Codes.TooSoon, client.Refusal(new Release_ArenaFightReqSendVo { targetId = last[0].roleid }));
    }
}
