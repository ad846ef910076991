using Game.Activity;
using Game.Login;
using Game.MonthCard;
using Game.Recharge;
using Realm;
using Realm.Activity;
using Xunit;

/// <summary>Gift bags, funds and month cards, in a realm with the game's own tables.</summary>
public sealed class OfferTests : WithRealm
{
    const int Weekend = 1000044, Fund = 1000042, Boxes = 1000059;

    public OfferTests() => _client.Enter("liubei", "刘玄德", 14, 2);

    Release_ReceiveAwardMessageVo Claim(int activity, int task) =>
        _client.Ask<Release_ReceiveAwardMessageVo>(new Release_BReceiveAwardSendVo { activityId = activity, taskId = task });
    int Refusal(int activity, int task) => _client.Refusal(new Release_BReceiveAwardSendVo { activityId = activity, taskId = task });
    Release_MonthCardMessageVo Card(int id) => Snapshot().monthCards!.Find(card => card.cardid == id)!;
    int CardRefusal(int id) => _client.Refusal(new Release_MonthCardRewardReqSendVo { cardId = id });

    [Fact]
    public void A_bag_is_sold_in_its_hours_and_to_its_limit()
    {
        const int AtNoon = 4403;
        Snapshot();
        _realm.Host.Command("set gold 1000");
        _realm.Host.Command($"activity start {Weekend}");
        Assert.Equal(Codes.NotAvailable, Refusal(Weekend, AtNoon));
        _realm.Pass(TimeSpan.FromHours(13));
        Assert.Equal(1, Claim(Weekend, AtNoon).task!.achieve);
        Assert.Equal(Codes.NoneLeft, Refusal(Weekend, AtNoon));
        _realm.Pass(TimeSpan.FromHours(3));
        Assert.Equal(Codes.Over, Refusal(Weekend, AtNoon));
    }

    [Fact]
    public void Bags_for_money_name_a_product_with_the_gold_that_they_show()
    {
        foreach (var bag in Calendar.Ins.Bags)
        {
            Assert.Equal(bag.gold == 0, bag.product != 0);
            if (bag.product == 0) continue;
            var product = ContentTables.Store.Get<Release_RechargeConfigVo>(bag.product)!;
            Assert.Equal((2, (1000001, product.get_gold)), (product.ios, bag.Awards.First()));
        }
    }

    [Fact]
    public void What_cannot_be_had_now_is_not_ordered()
    {
        const int Bag = 141, HonourableCard = 132;
        string Order(int product) => _client.Ask<Release_GetOrderRespMessageVo>(new Release_GetOrderReqSendVo { rgid = product }).orderId;
        int Refused(int product) => _client.Refusal(new Release_GetOrderReqSendVo { rgid = product });

        Snapshot();
        Assert.Equal(Codes.Over, Refused(Bag));
        _realm.Host.Command($"activity start {Weekend}");
        Assert.NotEqual(Order(Bag), Order(HonourableCard));
        _realm.Host.Command("card 2");
        Assert.Equal(Codes.HoldsCard, Refused(HonourableCard));
    }

    [Fact]
    public void A_fund_pays_its_buyer_for_what_he_had_reached_before()
    {
        const int Logins = 420201;
        Snapshot();
        _realm.Host.Command("set gold 600");
        _realm.Host.Command($"activity reach {Fund} {Logins}");
        Assert.Equal(Codes.NotReached, Refusal(Fund, Logins));
        var buy = new Release_BuyGrowthFoundReqSendVo { activityId = Fund };
        Assert.Equal(Codes.VipTooLow, _client.Refusal(buy));
        _realm.Host.Command("give 1000008 10");
        var bought = _client.Ask<Release_BuyGrowthFoundRespMessageVo>(buy);
        Assert.Equal((100, 1f), (bought.resource!.role!.gold, bought.tasks.Find(static task => task.taskId == Logins)!.progress));
        Assert.Equal(Codes.Claimed, _client.Refusal(buy));
        Assert.Equal(1000001, Assert.Single(Claim(Fund, Logins).items).itemId);
        Assert.Equal(Codes.Claimed, Refusal(Fund, Logins));
    }

    [Fact]
    public void Who_looks_at_a_fund_sees_its_buyers_increase()
    {
        var before = Snapshot().growthFund!.purchaseCount;
        _realm.Pass(TimeSpan.FromDays(2));
        int now;
        do now = _client.Next<Release_PushGrowthFundMessageVo>().growthFund!.purchaseCount; while (now == before);
        Assert.True(now > before);
    }

    [Fact]
    public void A_general_who_comes_with_the_first_purchase_and_serves_already_brings_her_worth()
    {
        const int FirstGifts = 1000024, FirstDay = 1, General = 2143000, Silver = 1000002;
        Snapshot();
        _realm.Host.Command($"give {General} 1");
        _realm.Host.Command($"activity reach {FirstGifts} {FirstDay}");
        Assert.Equal((Silver, 50000), Claim(FirstGifts, FirstDay).items[0] is var first ? (first.itemId, first.itemNum) : default);
    }

    [Fact]
    public void Who_never_bought_the_fund_gets_nothing_at_its_end()
    {
        Snapshot();
        _realm.Host.Command($"activity reach {Fund} 420201");
        var gold = _client.Enter("liubei").role!.gold;
        _realm.Host.Command($"activity stop {Fund}");
        Assert.Equal(gold, _client.Enter("liubei").role!.gold);
    }

    [Fact]
    public void The_month_card_pays_once_a_day_for_thirty_days_and_longer_when_bought_again()
    {
        Assert.Equal((-1, 1), (Card(1).cardStats, Card(1).receiveStats));
        Assert.Equal(Codes.NeedsCard, CardRefusal(1));
        _realm.Host.Command("card 1");
        Assert.NotEmpty(_client.Ask<Release_MonthCardRewardRespMessageVo>(new Release_MonthCardRewardReqSendVo { cardId = 1 }).items);
        Assert.Equal(Codes.Claimed, CardRefusal(1));
        _realm.Pass(TimeSpan.FromDays(29));
        Assert.Equal((1, 0, 3), (Card(1).days, Card(1).receiveStats, Card(1).cardStats));
        _realm.Host.Command("card 1");
        Assert.Equal(31, Card(1).days);
        _realm.Pass(TimeSpan.FromDays(31));
        Assert.Equal((-1, 1), (Card(1).cardStats, Card(1).receiveStats));
        Assert.Equal(Codes.NeedsCard, CardRefusal(1));
    }

    [Fact]
    public void The_honourable_card_is_tried_once_and_opens_its_services_meanwhile()
    {
        string Services() => _realm.Host.Command("cards");

        var trial = new Release_MonthCardExperienceReqSendVo { cardId = 2 };
        Assert.Equal(Release_MonthCardMessageVo.Offered, Card(2).cardStats);
        Assert.Equal("", Services());
        Assert.Equal(Release_MonthCardMessageVo.OnTrial, _client.Ask<Release_MonthCardExperienceRespMessageVo>(trial).card!.cardStats);
        Assert.Equal("AutoAffair GetAtkReward AutoUpLevelBuilding AutoFight", Services());
        _realm.Pass(TimeSpan.FromMinutes(31));
        Assert.Equal(Release_MonthCardMessageVo.TrialOver, Card(2).cardStats);
        Assert.Equal("", Services());
        Assert.Equal(Codes.NotAvailable, _client.Refusal(trial));
        _realm.Host.Command("card 1");
        Assert.Equal("AutoAffair GetAtkReward", Services());
    }

    [Fact]
    public void A_card_lets_its_holder_buy_a_box_each_day()
    {
        Snapshot();
        _realm.Host.Command("set gold 1000");
        Assert.Equal(Codes.NeedsCard, Refusal(Boxes, 2));
        _realm.Host.Command("card 2");
        Assert.Equal((0, 1), Claim(Boxes, 2).task is { } task ? (task.progress, task.receiveProgress) : default);
        Assert.Equal(Codes.NoneLeft, Refusal(Boxes, 2));
        _realm.Pass(TimeSpan.FromDays(1));
        Assert.NotEmpty(Claim(Boxes, 2).items);
    }
}
