using System.Numerics;
using Engine;
using Game.Building;
using Xunit;

/// <summary>The city's model and windows with the game's own tables, and nobody on the other side.</summary>
public sealed class CityScreenTests : IDisposable
{
    const int Market = 1, SecondMarket = 2, Pub = 9, Forge = 15;

    readonly Player _player = new();
    readonly Rehearsal _rehearsal = new();
    readonly DateTime _start = new(2026, 12, 20, 12, 0, 0);

    static Release_BuildingData City => Release_BuildingData.Ins;

    public CityScreenTests()
    {
        City.Init();
        TimeSystemMgr.g_Ins.SetServerTime(_start);
        _player.Role = new() { level = 4, coin = 0, silver_capacity = 100 };
    }

    public void Dispose()
    {
        _rehearsal.Dispose();
        _player.Dispose();
    }

    static void Tell(int building, Action<Release_BuildingMessageVo> change)
    {
        var record = new Release_BuildingMessageVo { buildingid = building, constructState = (int)EConstructState.BuildComplete };
        change(record);
        City.UpdateBuilding(Wire.Carry(record));
    }

    [Fact]
    public void A_building_that_grows_opens_the_lots_that_wait_for_it()
    {
        var (changed, risen) = (new List<int>(), new List<int>());
        City.updateBuildingDelegate += changed.Add;
        City.buildingLevelUpDelegate += risen.Add;
        Tell(Market, r => r.level = 1);
        Assert.Equal(EBuildingUIState.tip, City.GetBuilding(SecondMarket)!.state);
        Tell(Market, r => r.level = 2);
        Assert.Equal((EBuildingUIState.canBuild, EBuildingUIState.canBuild), (City.GetBuilding(SecondMarket)!.state, City.GetBuilding(Pub)!.state));
        Tell(Market, r => r.level = 1);
        Assert.Equal([Market, Market], risen);
        Assert.Contains(Pub, changed);
    }

    /// <summary>What its extension adds is a share, not room for goods.</summary>
    [Fact]
    public void An_extended_forge_says_what_it_gives()
    {
        List<string> errors = [];
        void Listen(string text, bool isError) => errors.Add(text);
        Tell(Forge, r => (r.level, r.extLevel) = (2, 1));
        Log.Written += Listen;
        try { Assert.Contains(City.GetBuilding(Forge)!.GetAttributeList(), static line => line.Contains('%')); }
        finally { Log.Written -= Listen; }
        Assert.Empty(errors);
    }

    [Fact]
    public void Goods_pile_up_to_the_roof_and_rest_a_while_after_they_were_fetched()
    {
        Tell(Market, r => (r.level, r.product, r.productSpeed, r.productUpperLimit, r.startProduceTime) = (1, 100, 2, 150, _start.AddSeconds(-90)));
        var market = City.GetBuilding(Market)!;
        Assert.Equal((145, 150), (market.GetProduct(1), market.GetProduct(2)));
        market.lastCollectTime = _start;
        _player.Pass(19);
        Assert.Equal(0, market.GetProduct(1));
        _player.Pass(1);
        Assert.Equal(150, market.GetProduct(1));
        Assert.True(market.CanCollect());
        _player.Role!.coin = 100;
        Assert.False(market.CanCollect());
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(14, 1)]
    [InlineData(300, 20)]
    [InlineData(301, 21)]
    [InlineData(720, 37)]
    [InlineData(1800, 73)]
    [InlineData(3600, 118)]
    [InlineData(7200, 190)]
    [InlineData(7260, 191)]
    public void Time_has_its_price_in_gold(float seconds, int gold) => Assert.Equal(gold, BuildingLevels.GoldFor(seconds));

    [Fact]
    public void A_city_opens_at_the_building_to_which_a_task_leads()
    {
        var city = MediatorMgr.g_Ins.GetBaseMediator<Release_BuildingMediator>()!;
        city.Open();
        city.FocusPosition(Market, null, true);
        for (var frame = 0; frame < 100 && !city.GetBuildingState(); frame++) _rehearsal.Hall.Step(0.03f);
        Assert.InRange(Vector2.Distance(city.GetBtnBuildingPos(Market), new(0, -90)), 0, 50); // clear of the menu
    }

    [Fact]
    public void The_list_of_affairs_empties_with_the_last_of_them()
    {
        var noMoreToday = new Release_BuildEventInfo { startRefreshEventTime = _start, refreshEventCount = 100 };
        City.UpdateBuildEventGlobalParas(Wire.Carry(noMoreToday));
        Tell(Market, r => (r.level, r.eventId, r.triggerEventTime) = (1, 101, _start));
        Tell(Forge, r => (r.level, r.eventId, r.triggerEventTime) = (1, 1501, _start.AddSeconds(1)));
        var window = MediatorMgr.g_Ins.GetBaseMediator<Release_MainCityBuildEventMediator>()!;
        window.Open();
        int Rows() => ((Release_GameObject)window.GetCom("(GameObject)warpContnet")!).Go.Children.Count(static row => row.ActiveSelf);

        Assert.Equal(2, Rows());
        Tell(Market, r => (r.level, r.eventId, r.triggerEventTime, r.isEventDispose) = (1, 101, _start, true));
        Assert.Equal(1, Rows());
        Tell(Forge, r => (r.level, r.eventId, r.triggerEventTime, r.isEventDispose) = (1, 1501, _start, true));
        Assert.Equal(0, Rows());
        Assert.Equal(0.05f, City.GetEquipReinforcementProbability());
    }
}
