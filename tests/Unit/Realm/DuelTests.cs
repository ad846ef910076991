using System.Text.RegularExpressions;
using Game.ArenaPvP;
using Game.Expedition;
using Game.Fight;
using Game.Login;
using Game.World;
using Realm;
using Xunit;

public sealed class DuelTests
{
    static List<Release_AreanRankPlayerVo> Last(RealmClient client, int count)
    {
        var places = client.Ask<Release_ArenaListRespMessageVo>(new Release_ArenaListReqSendVo { start = 1, end = 1 }).rankSize;
        return client.Ask<Release_ArenaListRespMessageVo>(new Release_ArenaListReqSendVo { start = places - count + 1, end = places }).ranklist;
    }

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
        var last = Last(client, 2);
        Assert.Equal(600002, client.Ask<Release_ArenaFightRespMessageVo>(new Release_ArenaFightReqSendVo { targetId = last[1].roleid }).sceneId);
        Assert.Equal(Codes.TooSoon, client.Refusal(new Release_ArenaFightReqSendVo { targetId = last[0].roleid }));
    }

    [Fact]
    public void Whose_generals_have_used_their_tactic_by_themselves_knows_what_anger_is_left()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        using var client = new RealmClient(realm.Host);
        client.Enter("caocao", "曹孟德", 24, 1);
        var last = Last(client, 1).Single();
        var scene = client.Ask<Release_ArenaFightRespMessageVo>(new Release_ArenaFightReqSendVo { targetId = last.roleid }).sceneId;
        client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = scene });
        client.Next<Release_FightRoleAngerMessageVo>();
        for (var i = 0; i < 95 * 5; i++) realm.Pass(TimeSpan.FromSeconds(0.2));
        var left = client.Next<Release_FightRoleAngerMessageVo>();
        Assert.InRange(left.anger, 0, left.needAnger - 1);
    }

    [Fact]
    public void Who_loses_his_connection_in_a_duel_still_gets_the_place_that_he_wins()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        Release_AreanRankPlayerVo last;
        using (var client = new RealmClient(realm.Host))
        {
            client.Enter("caocao", "曹孟德", 24, 1);
            last = Last(client, 1).Single();
            var scene = client.Ask<Release_ArenaFightRespMessageVo>(new Release_ArenaFightReqSendVo { targetId = last.roleid }).sceneId;
            client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = scene });
        }
        realm.Pass(TimeSpan.FromSeconds(1));
        using var again = new RealmClient(realm.Host);
        again.Enter("caocao");
        realm.Host.Command("battle end 600002 fallen");
        realm.Pass(TimeSpan.FromSeconds(1));
        Assert.Equal(last.rank, again.Ask<Release_ArenaListRespMessageVo>(new Release_ArenaListReqSendVo { start = 1, end = 5 }).myRank);
    }

    [Fact]
    public void Nobody_stands_on_the_ladder_who_may_not_fight_there()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        using var client = new RealmClient(realm.Host);
        client.Enter("caocao", "曹孟德", 24, 1);
        Assert.All(Last(client, 20), static lord => Assert.InRange(lord.level, 16, 100));
    }

    [Fact]
    public void Who_grows_stronger_than_others_passes_them_on_the_ladder()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        realm.Host.Command("create caocao 曹孟德 40 1");
        for (var day = 0; day < 3; day++)
        {
            realm.Host.Command("stop");
            realm.Clock.Advance(TimeSpan.FromDays(1));
            realm.Host.Command("start");
            realm.Pass(TimeSpan.FromSeconds(1));
        }
        using var client = new RealmClient(realm.Host);
        client.Enter("caocao");
        var lords = client.Ask<Release_ArenaListRespMessageVo>(new Release_ArenaListReqSendVo { start = 1, end = 20 }).ranklist.Select(static lord => lord.fp).ToList();
        Assert.Equal(lords.OrderDescending(), lords);
    }

    [Fact]
    public void Nobody_challenges_a_lord_who_has_left_his_game_alone()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        using var client = new RealmClient(realm.Host);
        client.Enter("caocao", "曹孟德", 24, 1);
        realm.Pass(TimeSpan.FromMinutes(3));
        client.Send(new Release_HeartBeatSendVo());
        client.Send(new Release_ExecGASendVo { isAuto = true }); // by his aide
        Assert.Equal("nobody dares", realm.Host.Command("expedition defy"));
        client.Ask<Release_GetCanAtkPlayersRespMessageVo>(new Release_GetCanAtkPlayersReqSendVo());
        Assert.EndsWith("challenges him", realm.Host.Command("expedition defy"));
    }

    [Fact]
    public void Who_comes_from_another_server_is_none_of_the_lords_who_live_here()
    {
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        using var client = new RealmClient(realm.Host);
        var home = client.Enter("caocao", "曹孟德", 24, 1).role!.serverId;
        var offered = client.Ask<Release_GetCanAtkPlayersRespMessageVo>(new Release_GetCanAtkPlayersReqSendVo()).players;
        Assert.All(offered, foe => Assert.Equal($"there is no {foe.name}", Assert.Throws<OperatorException>(() => realm.Host.Command($"duel {foe.name}")).Message));
        Assert.DoesNotContain(offered, foe => foe.serverid == home);
        realm.Host.Command("expedition full");
        client.Ask<Release_ChallengeRespMessageVo>(new Release_ChallengeReqSendVo { playerid = offered[0].roleid });
        for (var i = 0; i < 11; i++) realm.Pass(TimeSpan.FromSeconds(1));
        var scene = client.Next<Release_ExpedFightStartNofityMessageVo>().sceneId;
        client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = scene, type = 1 });
        client.Send(new Release_PlayerEnterSceneOKReqVo { sceneId = scene });
        Assert.Contains(offered[0].name, client.Next<Release_PushFightRoleListMessageVo>().fightRoles.Select(static lord => lord.rolename));
    }

    /// <summary>Plain men, as a new lord has them, are worth far less than the generals of those whom he meets.</summary>
    [Fact]
    public void An_expedition_offers_somebody_to_beat_and_somebody_to_fear()
    {
        const int Fights = 4;
        using var realm = new TestRealm(tables: Path.Combine(ContentTables.Root, "content", "tables"));
        using var client = new RealmClient(realm.Host);
        client.Enter("caocao", "曹孟德", 24, 1);
        Assert.InRange(Victories(0), Fights - 1, Fights);
        Assert.InRange(Victories(4), 0, 1);
        var offered = client.Ask<Release_GetCanAtkPlayersRespMessageVo>(new Release_GetCanAtkPlayersReqSendVo()).players;
        Assert.Equal(offered.OrderBy(static foe => foe.winCount).ThenBy(static foe => foe.level), offered); // the stronger, the better he pays

        int Victories(int opponent) => Enumerable.Range(0, Fights).Count(_ =>
        {
            realm.Host.Command("expedition full");
            var foe = client.Ask<Release_GetCanAtkPlayersRespMessageVo>(new Release_GetCanAtkPlayersReqSendVo()).players[opponent];
            client.Ask<Release_ChallengeRespMessageVo>(new Release_ChallengeReqSendVo { playerid = foe.roleid });
            Pass(11);
            var scene = client.Next<Release_ExpedFightStartNofityMessageVo>().sceneId;
            client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = scene, type = 1 });
            client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = scene });
            Pass(305);
            return client.Next<Release_ExpedFightFinishNotifyMessageVo>().isWin;
        });

        void Pass(int seconds)
        {
            for (var i = 0; i < seconds * 5; i++) realm.Pass(TimeSpan.FromSeconds(0.2));
        }
    }
}
