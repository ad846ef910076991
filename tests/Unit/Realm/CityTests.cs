using Game.Building;
using Game.Levy;
using Realm;
using Xunit;

/// <summary>A young city, in a realm with the game's own tables.</summary>
public sealed class CityTests : WithRealm
{
    const int Market = 1, SecondMarket = 2, Farm = 5, Army = 18, Military = 19;

    public CityTests()
    {
        _client.Enter("liubei", "刘玄德", 30, 2);
        _realm.Host.Command("give 1000001 1000");
    }

    [Fact]
    public void A_construction_takes_silver_and_time_and_can_be_stopped_or_sped_up()
    {
        var begun = _client.Ask<Release_BuildingConstructionMessageVo>(new Release_BuildingConstructionSendVo { buildingId = Market });
        Assert.Equal(((int)EConstructState.Upgrading, 37f), (begun.building!.constructState, begun.building.finishConstructRemainTime));
        Assert.Equal(9540, begun.resource!.role!.coin);
        Assert.Equal(Codes.BadRequest, _client.Refusal(new Release_BuildingConstructionSendVo { buildingId = Market }));
        Assert.Equal(Codes.NotReached, _client.Refusal(new Release_BuildingConstructionSendVo { buildingId = Military }));

        var stopped = _client.Ask<Release_CancelConstructionMessageVo>(new Release_CancelConstructionSendVo { buildingId = Market });
        Assert.Equal((1, 10000), (stopped.building!.level, stopped.resource!.role!.coin));

        _client.Ask<Release_BuildingConstructionMessageVo>(new Release_BuildingConstructionSendVo { buildingId = Market });
        var ended = _client.Ask<Release_BuildingConstructSpeedUpMessageVo>(
            new Release_BuildingConstructSpeedUpSendVo { buildingId = Market, propId = ESpeedUpType.Gold });
        Assert.Equal((2, (int)EConstructState.BuildComplete), (ended.building!.level, ended.building.constructState));
        Assert.Equal(1000 + 500 - 3, ended.resource!.role!.gold);
        Assert.Equal(Codes.Over, _client.Refusal(new Release_BuildingConstructSpeedUpSendVo { buildingId = Market, propId = ESpeedUpType.Gold }));
        Assert.Equal(Codes.NotEnough, Refuse(ESpeedUpType.LowHammer));
        _client.Ask<Release_BuildingUpgradeMessageVo>(new Release_BuildingUpgradeSendVo { buildingId = Farm });
        Assert.Equal(Codes.BuildersBusy, _client.Refusal(new Release_BuildingConstructionSendVo { buildingId = SecondMarket }));

        int Refuse(int hammer)
        {
            _client.Ask<Release_BuildingConstructionMessageVo>(new Release_BuildingConstructionSendVo { buildingId = Market });
            return _client.Refusal(new Release_BuildingConstructSpeedUpSendVo { buildingId = Market, propId = hammer });
        }
    }

    [Fact]
    public void Markets_fill_with_time_and_start_anew_when_emptied()
    {
        _realm.Pass(TimeSpan.FromMinutes(10));
        var emptied = _client.Ask<Release_HarvestProductsMessageVo>(new Release_HarvestProductsSendVo { buildId = Market });
        Assert.Equal(10137, emptied.resource!.role!.coin); // 825 an hour
        Assert.Equal(Codes.BadRequest, _client.Refusal(new Release_HarvestProductsSendVo { buildId = Market }));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // the realm is closed at midnight
    public void What_a_day_of_double_harvests_has_made_is_worth_as_much_on_the_next(bool closed)
    {
        _realm.Host.Command("activity start 1000045");
        _realm.Pass(TimeSpan.FromHours(11));
        if (closed) _realm.Host.Command("stop");
        _realm.Clock.Advance(TimeSpan.FromHours(3));
        if (closed) _realm.Host.Command("start");
        using var client = new RealmClient(_realm.Host);
        Assert.Equal(2 * 3300, client.Enter("liubei").builds.Find(static b => b.buildingid == Market)!.productUpperLimit); // clients show no more
        var emptied = client.Ask<Release_HarvestProductsMessageVo>(new Release_HarvestProductsSendVo { buildId = Market });
        Assert.Equal((10000 + 2 * 3300, 3300), (emptied.resource!.role!.coin, emptied.building!.productUpperLimit));
        _realm.Pass(TimeSpan.FromHours(5));
        emptied = client.Ask<Release_HarvestProductsMessageVo>(new Release_HarvestProductsSendVo { buildId = Market });
        Assert.Equal(10000 + 3 * 3300, emptied.resource!.role!.coin);
    }

    [Fact]
    public void A_store_that_is_nearly_full_leaves_the_rest_where_it_was_made()
    {
        _realm.Pass(TimeSpan.FromMinutes(10));
        _realm.Host.Command("give 1000002 39900"); // room for 100 more
        var collected = _client.Ask<Release_HarvestProductsMessageVo>(new Release_HarvestProductsSendVo { buildId = Market });
        Assert.Equal((50000, 37), (collected.resource!.role!.coin, collected.building!.product));
        Assert.Equal(Codes.Full, _client.Refusal(new Release_HarvestProductsSendVo { buildId = Market }));
    }

    [Theory]
    [InlineData(Market, 68400, 11400)] // fills in four hours
    [InlineData(Army, 53, 106)] // 48 a day, and five more
    public void An_extension_holds_more_and_fills_in_the_same_time(int building, int inADay, int room)
    {
        _realm.Host.Command($"building {building} 5");
        var extended = _client.Ask<Release_ExtBuildMessageVo>(new Release_ExtBuildSendVo { buildingId = building }).build!;
        Assert.Equal((1, room), (extended.extLevel, extended.productUpperLimit));
        Assert.Equal(inADay, 86400 / extended.productSpeed, 0.01f);
        Assert.Equal(Codes.NotReached, _client.Refusal(new Release_ExtBuildSendVo { buildingId = building }));
    }

    [Fact]
    public void Technologies_cost_points_and_give_them_back()
    {
        _realm.Host.Command($"building {Military} 6");
        Assert.Equal(Codes.FewPoints, _client.Refusal(new Release_UpgradeTechnologySendVo { techType = 14 }));
        _realm.Host.Command("set technologyPoint 20");
        var learnt = _client.Ask<Release_UpgradeTechnologyMessageVo>(new Release_UpgradeTechnologySendVo { techType = 14 });
        Assert.Equal([1401], learnt.techIds);
        Assert.True(learnt.resource!.role!.technologyPoint < 20);
        Assert.Equal(Codes.NotReached, _client.Refusal(new Release_UpgradeTechnologySendVo { techType = 22 }));
        Assert.Equal(20, _client.Ask<Release_ResetTechnologyMessageVo>(new Release_ResetTechnologySendVo()).resource!.role!.technologyPoint);
    }

    [Fact]
    public void The_levy_gets_dearer_and_ends_for_the_day()
    {
        for (var i = 0; i < 20; i++)
        {
            var raised = _client.Ask<Release_StartSacrificeMessageVo>(new Release_StartSacrificeSendVo { type = 1, count = 1 });
            Assert.Equal((i + 1, Math.Min(10 + 5 * (i + 1), 100), 5000 * raised.Crit), (raised.sacrific!.leftCount, raised.sacrific.consume, raised.showNum));
        }
        Assert.Equal(Codes.NoneLeft, _client.Refusal(new Release_StartSacrificeSendVo { type = 1, count = 1 }));
    }

    [Fact]
    public void Something_happens_at_the_buildings_and_is_settled_once()
    {
        _realm.Host.Command("incident");
        var waiting = _client.Next<Release_PushBuildMessageVo>().builds[0];
        var settled = _client.Ask<Release_CancelBuildEventMessageVo>(new Release_CancelBuildEventSendVo { buildId = waiting.buildingid });
        Assert.True(settled.building!.isEventDispose);
        Assert.NotEmpty(settled.awards);
        Assert.Equal(Codes.BadRequest, _client.Refusal(new Release_CancelBuildEventSendVo { buildId = waiting.buildingid }));
    }

    [Fact]
    public void Something_new_happens_every_half_hour_and_counts_for_the_day()
    {
        _client.Send(new Game.Login.Release_PlayerDataReqSendVo());
        var waiting = _client.Next<Release_PushBuildMessageVo>().builds.Find(b => b.eventId != 0)!;
        _client.Ask<Release_CancelBuildEventMessageVo>(new Release_CancelBuildEventSendVo { buildId = waiting.buildingid });
        _realm.Pass(TimeSpan.FromMinutes(30));
        Assert.Equal(waiting.buildingid, _client.Next<Release_PushBuildMessageVo>().builds.Single().buildingid);
        var day = _client.Next<Release_PushBuildEventInfoMessageVo>().buildEventInfo!;
        Assert.Equal((1, 1, 0), (day.disposeEventCount, day.refreshEventCount, day.manualRefreshEventCount));
    }

    [Fact]
    public void The_next_round_of_events_begins_when_the_last_one_ends()
    {
        var begun = Round(_client);
        _realm.Pass(TimeSpan.FromHours(24) - TimeSpan.FromMinutes(10));
        Assert.Equal(begun, _client.Next<Release_PushBuildEventInfoMessageVo>().buildEventInfo!.startRefreshEventTime);
        _realm.Pass(TimeSpan.FromMinutes(11));
        Assert.True(_client.Next<Release_PushBuildEventInfoMessageVo>().buildEventInfo!.startRefreshEventTime > begun);
    }

    [Fact]
    public void Who_comes_a_little_earlier_than_the_day_before_finds_new_events()
    {
        var begun = Round(_client);
        _realm.Host.Command("stop");
        _realm.Clock.Advance(TimeSpan.FromHours(24) - TimeSpan.FromMinutes(10));
        _realm.Host.Command("start");
        using var again = new RealmClient(_realm.Host);
        again.Enter("liubei");
        Assert.True(Round(again) > begun);
    }

    static DateTime Round(RealmClient client)
    {
        client.Send(new Game.Login.Release_PlayerDataReqSendVo());
        return client.Next<Release_PushBuildEventInfoMessageVo>().buildEventInfo!.startRefreshEventTime;
    }
}
