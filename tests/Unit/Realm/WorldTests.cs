using System.Reflection;
using Game.Building;
using Game.Email;
using Game.General;
using Game.Item;
using Game.Login;
using Game.Military;
using Game.World;
using Realm;
using Realm.World;
using Xunit;

/// <summary>What a player does with towns, in a realm with the game's own tables.</summary>
public sealed class WorldTests : WithRealm
{
    const int Silver = 1000002, Marble = 1000004, Iron = 1000005, Merit = 1000007;
    const int Capital = 101010, Own = 104050, OtherOwn = 102010, Foreign = 303010;
    const int Farming = 20201, FarmingOfBeginners = 20200, Tax = 21901, Levy = 30401, Orders = 10101;

    readonly PlayerEnterMessageVo _entered;

    public WorldTests()
    {
        _entered = _client.Enter("caocao", "曹孟德", 20, 1);
        Tell("war stop");
        Tell("activity stop 1000048"); // the day would double what sieges earn
    }

    Release_TownMessageVo Town(int id) => Snapshot().citys.Find(town => town.cityid == id)!;

    [Theory]
    [InlineData(Farming, Foreign, 0, Codes.NotAvailable)]
    [InlineData(Farming, Capital, 0, Codes.NotAvailable)]           // nobody gathers there now
    [InlineData(FarmingOfBeginners, Own, 0, Codes.BadRequest)]
    [InlineData(Farming, Own, 1000, Codes.BadRequest)]              // a reward that wasn't on offer
    [InlineData(1, Own, 0, Codes.NotFound)]
    public void An_affair_is_refused_where_it_does_not_belong(int affair, int town, float reward, int code) =>
        Assert.Equal(code, _client.Refusal(new Release_ExecGASendVo { gaId = affair, cityId = town, rewardNumber = reward }));

    [Fact]
    public void An_affair_costs_keeps_its_town_busy_and_pays_what_was_on_offer()
    {
        var before = _entered.role!;
        var begun = _client.Ask<Release_ExecGAMessageVo>(new Release_ExecGASendVo { gaId = Tax, cityId = Own, rewardNumber = 10 });
        Assert.Equal(Codes.Full, _client.Refusal(new Release_ExecGASendVo { gaId = Farming, cityId = Own }));
        Assert.Equal(begun.proInfo!.id, Assert.Single(Snapshot().progressInfos).id);
        _realm.Pass(TimeSpan.FromSeconds(300));
        var done = _client.Next<Release_GAExeFinishPushMsgMessageVo>();
        Assert.Equal((Own, Silver, before.silver_capacity / 10), (done.cityId, done.awards.Single().itemId, done.awards.Single().itemNum));
        Assert.Empty(Snapshot().progressInfos);
    }

    [Fact]
    public void Soldiers_levied_in_a_rebellious_town_reach_the_generals_who_wait()
    {
        Tell($"town {Own} rebellion");
        Tell("supply 3000");
        Assert.Equal(3000, _client.Next<Release_GeneralSupplyMessageVo>().needTime);
        _client.Ask<Release_ExecGAMessageVo>(new Release_ExecGASendVo { gaId = Levy, cityId = Own });
        _realm.Pass(TimeSpan.FromSeconds(180));
        Assert.Equal(0, _client.Next<Release_GeneralSupplyMessageVo>().needTime);
    }

    [Fact]
    public void New_orders_end_the_wait_for_a_military_task()
    {
        _client.Ask<Release_MilitarysGiveUpMessageVo>(new Release_MilitarysGiveUpSendVo { militaryId = 1 });
        _client.Ask<Release_ExecGAMessageVo>(new Release_ExecGASendVo { gaId = Orders, cityId = Own });
        _realm.Pass(TimeSpan.FromSeconds(60));
        Assert.NotEqual(0, _client.Next<Release_PushMilitarysDataMessageVo>().militarys.Single().militaryTaskId);
    }

    [Fact]
    public void Who_stands_above_everybody_in_his_camp_becomes_its_monarch()
    {
        _realm.Pass(TimeSpan.FromSeconds(2)); // the seats are filled
        var take = new Release_TackManorSendVo { cityId = Capital };
        Assert.Equal(Codes.SeatHeld, _client.Refusal(take));
        Tell("level 99");
        _client.Ask<Release_TackManorMessageVo>(take);
        Assert.Equal((Capital, 1), _client.Next<Release_RoleDataPushMsgMessageVo>().role is { } role ? (role.manorCityId, role.officialPosition) : default);
    }

    [Fact]
    public void A_deputy_who_outgrows_his_lord_can_take_his_seat()
    {
        _realm.Pass(TimeSpan.FromSeconds(2));
        var take = new Release_TackManorSendVo { cityId = OtherOwn };
        Release_CityInfoMessageVo Town() => _client.Ask<Release_GetCityInfoMessageVo>(new Release_GetCityInfoSendVo { cityId = OtherOwn }).cityInfo!;
        Tell($"level {Town().castellanRoleLevel}");
        _client.Ask<Release_TackManorMessageVo>(take);
        Assert.Equal(_entered.role!.roleid, Town().deputyCastellanRoleId);
        _realm.Pass(TimeSpan.FromMinutes(10));
        Assert.Equal(Codes.NotAvailable, _client.Refusal(take));
        Tell("level 99");
        _client.Ask<Release_TackManorMessageVo>(take);
        Assert.Equal((_entered.role.roleid, -1), (Town().castellanRoleId, Town().deputyCastellanRoleId));
    }

    [Fact]
    public void A_lord_is_paid_the_iron_of_his_office_until_his_town_falls()
    {
        Tell("level 99");
        _client.Ask<Release_TackManorMessageVo>(new Release_TackManorSendVo { cityId = Own });
        _realm.Pass(TimeSpan.FromHours(1));
        var first = _client.Ask<Release_RefreshInroRespMessageVo>(new Release_RefreshInroReqSendVo()).role!.ironOre;
        _realm.Pass(TimeSpan.FromHours(1));
        Tell($"town take {Own} 2");
        Release_RoleMessageVo fallen;
        do fallen = _client.Next<Release_RoleDataPushMsgMessageVo>().role!;
        while (fallen.manorCityId != -1);
        Assert.InRange(fallen.ironOre - first, first - _entered.role!.ironOre - 1, first - _entered.role.ironOre + 1);
        Assert.Equal("失去封地", _client.Next<Release_PushMailDataMessageVo>().mail!.title);
    }

    [Fact]
    public void A_turn_of_the_war_that_fails_is_not_the_last()
    {
        var towns = ((Server)typeof(RealmHost).GetField("_server", BindingFlags.Instance | BindingFlags.NonPublic)!.GetValue(_realm.Host)!).Get<Towns>();
        _realm.Pass(TimeSpan.FromSeconds(20));
        var (lord, record) = (towns.Find(Capital).Lord, towns.Find(Capital).Record);
        (towns.Find(Capital).Lord, towns.Find(Capital).Record) = (-1, null!);
        _realm.Pass(TimeSpan.FromSeconds(20));
        towns.Find(Capital).Record = record;
        _realm.Pass(TimeSpan.FromSeconds(20));
        Assert.Equal(lord, towns.Find(Capital).Lord); // the seat is filled again
    }

    [Fact]
    public void A_share_in_a_siege_is_paid_once_and_not_for_ever()
    {
        Tell($"reward {Foreign} 1 102,301");
        Tell($"reward {Foreign} 2 101");
        var shares = Snapshot().awardInfos;
        var content = _client.Ask<Release_GetAtkCityAwardContentRespMessageVo>(new Release_GetAtkCityAwardContentReqSendVo { awardId = shares[0].id });
        Assert.Equal([102, 301], content.csvIds);
        var claim = new Release_ReceiveAtkCityAwardReqSendVo { awardId = shares[0].id };
        var paid = _client.Ask<Release_ReceiveAtkCityAwardRespMessageVo>(claim);
        Assert.Equal((1200 + 1800, Foreign), (paid.items.Find(i => i.itemId == Silver)!.itemNum, paid.cityId));
        Assert.Equal(Codes.Over, _client.Refusal(claim));
        _realm.Pass(TimeSpan.FromMinutes(60));
        Assert.Equal(Codes.Over, _client.Refusal(new Release_ReceiveAtkCityAwardReqSendVo { awardId = shares[1].id }));
    }

    [Fact]
    public void Full_stores_take_what_was_earned()
    {
        Tell($"give {Silver} 99999999");
        Tell($"award 军功 {Merit}|99999999");
        Tell($"reward {Foreign} 1 102,301");
        var paid = _client.Ask<Release_ReceiveAtkCityAwardRespMessageVo>(new Release_ReceiveAtkCityAwardReqSendVo { awardId = Snapshot().awardInfos[0].id });
        Assert.Equal(50000 + 1200 + 1800, paid.resource!.role!.coin);
        Assert.Contains(paid.items, static item => item.itemId == Merit);
    }

    [Fact]
    public void A_camp_attacks_the_town_it_voted_for_and_who_wanted_it_is_rewarded()
    {
        Tell($"vote open 1 {Foreign},302010");
        Assert.Equal(Codes.Over, _client.Refusal(new Release_AtkCityTaskVoteSendVo { cityId = Own }));
        _client.Ask<Release_AtkCityTaskVoteMessageVo>(new Release_AtkCityTaskVoteSendVo { cityId = Foreign });
        Assert.Equal(Codes.HasVoted, _client.Refusal(new Release_AtkCityTaskVoteSendVo { cityId = 302010 }));
        Tell("vote close 1");
        var town = Town(Foreign);
        Assert.Equal(((int)EM_CityStatus.NationalDefense, 1, 3), (town.status, town.atkCamp, town.camp));
        Tell($"town take {Foreign} 1");
        town = Town(Foreign);
        Assert.Equal(((int)EM_CityStatus.Construct, 1), (town.status, town.camp));
        Assert.Equal(Foreign, Assert.Single(Snapshot().awardInfos).cityId);
    }

    [Fact]
    public void A_camps_people_vote_as_their_monarch_does()
    {
        Tell("level 60");
        _client.Ask<Release_TackManorMessageVo>(new Release_TackManorSendVo { cityId = Capital });
        Tell($"vote open 1 {Foreign},302010");
        _client.Ask<Release_AtkCityTaskVoteMessageVo>(new Release_AtkCityTaskVoteSendVo { cityId = 302010 });
        Tell("war begin");
        for (var beat = 0; beat < 12; beat++) _realm.Pass(TimeSpan.FromSeconds(20));
        var votes = Snapshot().acvis.ToDictionary(static vote => vote.city, static vote => vote.count);
        Assert.Equal(0, votes[Foreign]);
        Assert.True(votes[302010] > 3);
    }

    [Fact]
    public void No_army_marches_on_a_town_to_which_the_last_road_was_lost()
    {
        Tell($"vote open 1 {Foreign}");
        foreach (var road in (int[])[102060, 104020]) Tell($"town take {road} 2");
        Tell("vote close 1");
        Assert.Equal((int)EM_CityStatus.Peace, Town(Foreign).status);
    }

    [Fact]
    public void Nobody_votes_on_a_town_that_a_country_war_decides_about()
    {
        Tell($"vote open 1 {Foreign},302010");
        Tell($"town {Foreign} decisivebattle 1");
        Assert.Equal(Codes.Over, _client.Refusal(new Release_AtkCityTaskVoteSendVo { cityId = Foreign }));
    }

    [Fact]
    public void A_camp_that_holds_most_of_the_world_still_finds_a_town_to_besiege()
    {
        var lost = Snapshot().citys.Where(static town => town.camp != 1).OrderBy(static town => town.cityid).GroupBy(static town => town.camp).SelectMany(static camp => camp.Skip(14));
        foreach (var town in lost.ToList()) Tell($"town take {town.cityid} 1");
        foreach (var command in (string[])["war stop", "war begin", "war turn 5"]) Tell(command);
        Assert.Contains(Snapshot().citys, static town => town is { atkCamp: 1, status: (int)EM_CityStatus.NationalDefense });
    }

    [Fact]
    public void Towns_offer_trade_once_there_is_an_inn()
    {
        Assert.Empty(Snapshot().tradecitys);
        Tell("building 1 4");
        _client.Ask<Release_BuildingConstructionMessageVo>(new Release_BuildingConstructionSendVo { buildingId = (int)EBuildingType.inn });
        _realm.Pass(TimeSpan.FromHours(1));
        Assert.NotEmpty(Snapshot().tradecitys);
    }

    [Fact]
    public void Merchants_need_an_inn_with_room()
    {
        Tell($"trade open {Own},{OtherOwn}");
        var invite = new Release_ReceiveTradeReqSendVo { cityid = Own };
        Assert.Equal(Codes.NotAvailable, _client.Refusal(invite));
        Tell("building 12 1");
        Assert.Equal(Own, _client.Ask<Release_ReceiveTradeRespMessageVo>(invite).city);
        Assert.Equal(1, _client.Next<Release_PushBuildMessageVo>().builds.Single().product); // his room is taken while he is on his way
        Assert.Equal(Codes.Over, _client.Refusal(invite));
        Assert.Equal(Codes.InnFull, _client.Refusal(new Release_ReceiveTradeReqSendVo { cityid = OtherOwn }));
        Assert.Empty(Snapshot().tradecitys);
        Assert.Equal(Codes.NotAvailable, _client.Refusal(new Release_StartTradeReqSendVo())); // he is still on his way
        _realm.Pass(TimeSpan.FromSeconds(600));
        Assert.Equal(OtherOwn, Assert.Single(Snapshot().tradecitys));
        _client.Ask<Release_StartTradeRespMessageVo>(new Release_StartTradeReqSendVo());
        Assert.Equal((true, 1), (Snapshot().tradeQueue!.isTrading, Snapshot().tradeQueue!.size));
        _realm.Pass(TimeSpan.FromSeconds(600));
        Assert.Equal(Silver, _client.Next<Release_PushShowItemsMessageVo>().showItems.Single().itemId);
        Assert.False(Snapshot().tradeQueue!.isTrading);
    }

    [Fact]
    public void A_fief_is_taken_from_lower_lords_and_makes_things_for_its_costs()
    {
        Assert.Equal(Codes.NotAvailable, _client.Refusal(new Release_TackManorSendVo { cityId = Foreign }));
        Tell("level 99");
        Tell($"trade open {Own}");
        _client.Ask<Release_TackManorMessageVo>(new Release_TackManorSendVo { cityId = Own });
        Assert.Empty(Snapshot().tradecitys); // nobody trades with his own town
        Assert.Equal(Codes.TooSoon, _client.Refusal(new Release_TackManorSendVo { cityId = OtherOwn })); // not so soon again

        Tell($"take {Iron} {_entered.role!.ironOre}");
        var make = new Release_NDConstractSendVo { itemId = 1001 };
        Assert.Equal(Codes.NotEnough, _client.Refusal(make));
        Tell($"give {Iron} 100");
        Assert.Equal((int)ItemBuildState.Building, _client.Ask<Release_NDConstractMessageVo>(make).item!.state);
        Assert.Equal(Codes.NotReached, _client.Refusal(new Release_ReciveNDAwardSendVo { itemid = 1001 }));
        _realm.Pass(TimeSpan.FromSeconds(600));
        var made = _client.Ask<Release_ReciveNDAwardMessageVo>(new Release_ReciveNDAwardSendVo { itemid = 1001 });
        Assert.Equal((1030501, 1), (made.items[0].itemId, made.items[0].itemNum));

        Tell($"give {Iron} 300");
        _client.Ask<Release_NDConstractMessageVo>(new Release_NDConstractSendVo { itemId = 1004 });
        _realm.Pass(TimeSpan.FromSeconds(1800));
        var room = _entered.role.marble_capacity;
        Tell($"give {Marble} {room}");
        var marble = new Release_ReciveNDAwardSendVo { itemid = 1004 };
        Assert.Equal(Codes.Full, _client.Refusal(marble));
        Tell($"take {Marble} 1");
        Assert.Equal(room - 1 + 500, _client.Ask<Release_ReciveNDAwardMessageVo>(marble).resource!.role!.marble); // also what has no room is his
    }
}
