using Game.PrestigeShop;
using Game.Vip;
using Realm;
using Xunit;

/// <summary>The item shop and the gifts of the VIP levels, in a realm with the game's own tables.</summary>
public sealed class ShopTests : WithRealm
{
    const int Prestige = 1000009, Strategy = 1030101, Books = 1001, GoldHammer = 1006, VipBooks = 3001, Marble = 2003, Iron = 1008;

    public ShopTests()
    {
        _client.Enter("liubei", "刘玄德", 12, 2);
        _realm.Host.Command($"give {Prestige} 250");
    }

    [Fact]
    public void Goods_are_sold_up_to_their_limit_until_midnight()
    {
        for (var time = 1; time <= 2; time++)
        {
            var sold = _client.Ask<Release_ExchangeRspMsgVo>(new Release_ExchangeReq { id = GoldHammer });
            Assert.Equal((time, 1), (sold.buyinfo!.buyCount, Assert.Single(sold.showItemMessageVos).itemNum));
        }
        Assert.Equal(Codes.NoneLeft, _client.Refusal(new Release_ExchangeReq { id = GoldHammer }));
        _realm.Pass(TimeSpan.FromDays(1));
        Assert.Equal((GoldHammer, 0), _client.Next<Release_StoreBuyInfoMessage>() is var told ? (told.id, told.buyCount) : default);
        Assert.Equal(Codes.FewReputation, _client.Refusal(new Release_ExchangeReq { id = GoldHammer }));
        var sale = _client.Ask<Release_ExchangeRspMsgVo>(new Release_ExchangeReq { id = Books });
        Assert.Equal((30, 10), (sale.resource!.items.Find(i => i.itemid == Prestige)!.itemNum, sale.resource.items.Find(i => i.itemid == Strategy)!.itemNum));
    }

    [Theory]
    [InlineData(0, Codes.NotFound)]
    [InlineData(VipBooks, Codes.LevelTooLow)]
    [InlineData(Iron, Codes.LevelTooLow)]
    [InlineData(Marble, Codes.Full)]
    public void What_he_may_not_have_costs_him_nothing(int id, int code)
    {
        _realm.Host.Command("set marble 50000");
        Assert.Equal(code, _client.Refusal(new Release_ExchangeReq { id = id }));
        using var again = new RealmClient(_realm.Host);
        Assert.Equal((10000, 500), again.Enter("liubei").role is var role ? (role!.coin, role.gold) : default);
    }

    [Fact]
    public void Each_reached_level_gives_its_gift_once()
    {
        _realm.Host.Command("give 1000008 60");
        foreach (var (level, code) in (ReadOnlySpan<(int, int)>)[(0, Codes.NotFound), (-1, Codes.NotFound), (3, Codes.NotReached), (99, Codes.NotFound)])
            Assert.Equal((level, code), (level, _client.Refusal(new Release_ReceiveVipGiftReqSendVo { vipLevel = level })));
        Assert.Equal(120, _client.Ask<Release_ReceiveVipGiftRespMessageVo>(new Release_ReceiveVipGiftReqSendVo { vipLevel = 2 }).items[0].itemNum);
        Assert.Equal(Codes.Claimed, _client.Refusal(new Release_ReceiveVipGiftReqSendVo { vipLevel = 2 }));
        Assert.Equal([2], _client.Ask<Release_GetGiftBagInfoRespMessageVo>(new Release_GetGiftBagInfoReqSendVo()).hadReceiveId);
    }
}
