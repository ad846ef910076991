using System.Text.Json;
using Game.Item;
using Game.Login;
using Game.Recharge;
using Realm;
using Xunit;

/// <summary>What costs money, paid with play money at the order's address, in a realm with the game's own tables.</summary>
public sealed class OrderTests : WithRealm
{
    const int Small = 101, Large = 106;
    const int Weekend = 1000044, Bag = 141;

    public OrderTests() => _client.Enter("liubei", "刘玄德", 10, 2);

    string Order(int product) => _client.Ask<Release_GetOrderRespMessageVo>(new Release_GetOrderReqSendVo { rgid = product }).orderId;

    /// <summary>What the order's address answers: what is in the purse, and the receipt.</summary>
    (double Purse, bool Paid, string? Receipt) Pay(string order, string take)
    {
        using var http = new HttpClient(_realm.Host.Http, disposeHandler: false);
        var asked = http.GetStringAsync(RealmHost.SettingsFor("127.0.0.1:1")["v_RechargeUrl"] + $"?order={order}&take={take}");
        while (!asked.IsCompleted) _realm.Host.Step();
        var answer = JsonDocument.Parse(asked.Result).RootElement;
        return (answer.GetProperty("purse").GetDouble(), answer.GetProperty("paid").GetBoolean(), answer.GetProperty("receipt").GetString());
    }

    [Fact]
    public void An_order_is_paid_once_and_brings_more_the_first_time()
    {
        var order = Order(Small);
        Assert.Equal((4, true, null), Pay(order, "goods"));
        var told = _client.Next<Release_PayNotifyMessageVo>();
        Assert.Equal((1, Small), (told.status, Assert.Single(told.rgInfo!.list)));
        Assert.Equal((4, true, null), Pay(order, "goods"));
        _realm.Host.Command("purse 6");
        Pay(Order(Small), "goods");
        using var again = new RealmClient(_realm.Host);
        var role = again.Enter("liubei").role!;
        Assert.Equal((500 + 120 + 63, 120, 2), (role.gold, role.amount, role.vipLevel));
    }

    [Fact]
    public void A_purse_has_been_filled_each_day_also_for_who_never_looked_into_it()
    {
        _realm.Pass(TimeSpan.FromDays(6));
        Assert.Equal(70, Pay(Order(Large), "").Purse);
    }

    [Fact]
    public void What_costs_more_than_the_purse_holds_takes_nothing_from_it()
    {
        Assert.Equal((10, false, null), Pay(Order(Large), "goods"));
        Assert.Equal(0, _client.Next<Release_PayNotifyMessageVo>().status);
        _realm.Pass(TimeSpan.FromDays(3));
        Assert.Equal(40, Pay(Order(Large), "").Purse);
        _realm.Pass(TimeSpan.FromDays(500));
        Assert.Equal((1000 - 648, true, null), Pay(Order(Large), "goods"));
    }

    [Fact]
    public void A_receipt_is_confirmed_as_often_as_it_comes_and_delivers_once_also_after_a_restart()
    {
        var order = Order(Small);
        var receipt = Pay(order, "receipt").Receipt;
        _client.Dispose();
        _realm.Host.Command("stop");
        _realm.Host.Command("start");
        _client = new RealmClient(_realm.Host);
        Assert.Equal(500, _client.Enter("liubei").role!.gold);
        Assert.Equal(Codes.BadRequest, _client.Refusal(new Release_OrderVerifyReq { type = 1, orderId = order, receipt = "made up" }));
        Assert.Equal(Codes.BadRequest, _client.Refusal(new Release_OrderVerifyReq { type = 1, orderId = Order(Small) }));
        for (var i = 0; i < 2; i++)
            Assert.Equal(order, _client.Ask<Release_OrderVerifyMessageVo>(new Release_OrderVerifyReq { type = 1, orderId = order, receipt = receipt }).orerid);

        using var other = new RealmClient(_realm.Host);
        other.Enter("guanyu", "关云长", 10, 2);
        Assert.Equal(Codes.NotFound, other.Refusal(new Release_OrderVerifyReq { type = 1, orderId = order, receipt = receipt }));
        using var again = new RealmClient(_realm.Host);
        Assert.Equal(500 + 120, again.Enter("liubei").role!.gold);
    }

    [Fact]
    public void What_was_paid_without_the_receipt_arriving_comes_with_the_next_entry()
    {
        Pay(Order(Small), "receipt");
        using var again = new RealmClient(_realm.Host);
        Assert.Equal(500, again.Enter("liubei").role!.gold);
        again.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo());
        _realm.Pass(TimeSpan.FromSeconds(10));
        Assert.Equal((1000001, 120), again.Next<Release_PushShowItemsMessageVo>().showItems[0] is var gold ? (gold.itemId, gold.itemNum) : default);
    }

    [Fact]
    public void A_bag_that_is_ordered_twice_is_paid_once()
    {
        _realm.Host.Command("purse 100");
        _realm.Host.Command($"activity start {Weekend}");
        var (first, second) = (Order(Bag), Order(Bag));
        var receipt = Pay(first, "receipt").Receipt;
        Assert.Equal((94, false, null), Pay(second, "receipt"));
        Assert.Equal(first, _client.Ask<Release_OrderVerifyMessageVo>(new Release_OrderVerifyReq { type = 1, orderId = first, receipt = receipt }).orerid);
        Assert.Equal(Codes.NoneLeft, _client.Refusal(new Release_GetOrderReqSendVo { rgid = Bag }));
        Assert.Equal((500 + 60, 60), _client.Enter("liubei").role is { } role ? (role.gold, role.amount) : default);
    }

    [Fact]
    public void A_bag_paid_before_its_end_is_delivered_after_it_and_leaves_the_next_one_on_sale()
    {
        _realm.Host.Command($"activity start {Weekend}");
        var order = Order(Bag);
        var receipt = Pay(order, "receipt").Receipt;
        _realm.Host.Command($"activity stop {Weekend}");
        _realm.Pass(TimeSpan.FromHours(1));
        _realm.Host.Command($"activity start {Weekend}");
        _client.Send(new Release_OrderVerifyReq { type = 1, orderId = order, receipt = receipt });
        Assert.Equal([1000001], _client.Next<Release_PushShowItemsMessageVo>().showItems.Select(static item => item.itemId));
        Assert.Equal([1030202, 1030201], _client.Next<Release_PushShowItemsMessageVo>().showItems.Select(static item => item.itemId));
        Assert.NotEmpty(Order(Bag));
    }
}
