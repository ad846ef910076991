using Game.Building;
using Game.Email;
using Game.Fight;
using Game.Item;
using Game.Login;
using Realm;
using Realm.Item;
using Xunit;

/// <summary>What players do is counted once, prices rise with it, and what they earn reaches them also when they are away.</summary>
public sealed class DeedTests : WithRealm
{
    const int Town = 202030;

    readonly PlayerEnterMessageVo _entered;

    public DeedTests()
    {
        _entered = _client.Enter("zhaoyun", "赵子龙", 20, 1);
        _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo());
    }

    long Count(Deed deed)
    {
        var lines = _realm.Host.Command("deeds").Split('\n').Select(static line => line.Split(' '));
        return long.Parse(lines.FirstOrDefault(line => line[0] == $"{deed}")?[1] ?? "0");
    }

    [Fact]
    public void A_day_in_the_city_is_counted()
    {
        _realm.Host.Command("give 1000001 1000");
        var gold = Count(Deed.Spent);
        _client.Ask<Release_BuildingConstructionMessageVo>(new Release_BuildingConstructionSendVo { buildingId = 1 });
        var silver = Count(Deed.Spent) - gold;
        _client.Ask<Release_BuildingConstructSpeedUpMessageVo>(new Release_BuildingConstructSpeedUpSendVo { buildingId = 1, propId = ESpeedUpType.Gold });
        Assert.Equal((460, 463), (silver, Count(Deed.Spent) - gold));
        for (var i = 0; i < 3; i++) _realm.Pass(TimeSpan.FromMinutes(1));
        _client.Ask<Release_HarvestProductsMessageVo>(new Release_HarvestProductsSendVo { buildId = 1 });
        _client.Refusal(new Release_HarvestProductsSendVo { buildId = 1 });
        Assert.Equal((1, 1, 1), (Count(Deed.BuildingBegun), Count(Deed.BuildingRaised), Count(Deed.Harvested)));
        Assert.Equal((1, 2), (Count(Deed.DayBegun), Count(Deed.MinuteOnline)));
        _realm.Pass(TimeSpan.FromDays(1));
        _realm.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(2, Count(Deed.DayBegun));
    }

    [Fact]
    public void What_an_absent_player_earns_waits_for_him_with_its_reason()
    {
        const int Invaded = 103010;
        _realm.Host.Command("war stop");
        _realm.Host.Command($"town {Invaded} invade");
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = Invaded, type = 1 });
        _client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = Invaded });
        _realm.Host.Command("siege share 0 25");
        _client.Ask<Release_PlayerDispatchRespMessageVo>(new Release_PlayerDispatchReqSendVo { generalType = _entered.team!.generalTypes[0] });
        Pass(4);
        Assert.Equal((1, 1, 0), (Count(Deed.InvasionJoined), Count(Deed.DefenceJoined), Count(Deed.SiegeJoined)));
        var silver = _client.Ask<PlayerEnterMessageVo>(Again()).role!.coin;
        _client.Dispose();
        _realm.Pass(TimeSpan.FromMinutes(41));

        using var back = new RealmClient(_realm.Host);
        var snapshot = back.Ask<PlayerEnterMessageVo>(Again());
        Assert.Equal(silver, snapshot.role!.coin);
        var mail = snapshot.mails.Find(static mail => mail.adjunctContent.Contains($"{Resources.Silver}|10000"))!;
        Assert.NotEqual("", mail.title);
        back.Ask<Release_ReceiveEmailsMessageVo>(new Release_ReceiveEmailsSendVo { type = (int)EmailScope.One, emailId = mail.id });
        Assert.Equal(silver + 10000, back.Ask<PlayerEnterMessageVo>(Again()).role!.coin);

        PlayerEnterSendVo Again() => new() { userId = _entered.role!.userid, roleId = _entered.role.roleid, serverId = _entered.role.serverId };
    }

    [Fact]
    public void A_siege_is_joined_once_and_its_deeds_come_in_bundles()
    {
        _realm.Host.Command("war stop");
        _realm.Host.Command($"town {Town} nationaldefense 1");
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = Town, type = 1 });
        _client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = Town });
        _realm.Pass(TimeSpan.FromSeconds(3));
        Assert.Equal(0, Count(Deed.SiegeJoined)); // he has sent nobody yet
        _client.Ask<Release_PlayerDispatchRespMessageVo>(new Release_PlayerDispatchReqSendVo { generalType = _entered.team!.generalTypes[0] });
        _realm.Host.Command("siege share 500 7");
        Pass(4);
        _realm.Host.Command($"battle end {Town} fallen");
        _realm.Pass(TimeSpan.FromSeconds(1));
        Assert.Equal((1, 1, 1, 0), (Count(Deed.SiegeJoined), Count(Deed.SiegeWon), Count(Deed.TownTaken), Count(Deed.DefenceJoined)));
        Assert.True(Count(Deed.DefendersFelled) >= 7 && Count(Deed.WallDamaged) >= 500);
    }
}
