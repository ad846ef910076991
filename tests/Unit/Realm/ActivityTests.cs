using Game.Activity;
using Game.Building;
using Game.Item;
using Game.Login;
using Game.PrestigeShop;
using Game.Rank;
using Realm;
using Realm.Activity;
using Xunit;

/// <summary>The calendar, and what it brings a player, in a realm with the game's own tables.</summary>
public sealed class ActivityTests : WithRealm
{
    const int FirstWeek = 1000001, SignIn = 1000005, Codes_ = 1000020, Harvest = 1000045, Contest = 1000053, Online = 1000114, Market = 1000115;
    const int Hammers = 1, Books = 2;

    public ActivityTests() => _client.Enter("liubei", "刘玄德", 10, 2);

    Release_ReceiveAwardMessageVo Claim(int activity, int task) =>
        _client.Ask<Release_ReceiveAwardMessageVo>(new Release_BReceiveAwardSendVo { activityId = activity, taskId = task });
    int Refusal(int activity, int task) => _client.Refusal(new Release_BReceiveAwardSendVo { activityId = activity, taskId = task });

    [Fact]
    public void Every_activity_says_what_it_is_about_and_what_its_goals_are()
    {
        foreach (var row in Calendar.Ins.Rows.Where(static row => row.uiType != 0))
            foreach (var id in Cells.Ints(row.describe))
            {
                var text = ContentTables.Store.Get<Release_ActivityDescribeConfigVo>(id);
                Assert.False(string.IsNullOrEmpty(text?.act_desChinese), $"{row.nameChinese}: {id}");
                if (row.uiType is 1 or 6) Assert.Contains("%s1", text!.list_desChinese);
            }
    }

    [Fact]
    public void Every_day_has_something_to_do()
    {
        Assert.Equal(Calendar.Ins.Rows.Count, Calendar.Ins.Rows.DistinctBy(static row => row.id).Count());
        for (var day = new DateTime(2026, 12, 1, 12, 0, 0); day.Year == 2026 || day.Month < 3; day = day.AddDays(1))
        {
            var kinds = Calendar.Ins.At(day).Select(static run => Calendar.Ins.Find(run.Id)!.Type)
                .Where(static kind => kind is not (ActivityType.GiftBagCode or ActivityType.Advertisement or ActivityType.SevenDayHappy)).ToList();
            Assert.True(kinds.Count >= 3, $"{day:yyyy-MM-dd} has only {string.Join(", ", kinds)}");
            Assert.Single(kinds, static kind => kind is >= ActivityType.BuildingDouble and <= ActivityType.EquipForceDiscount);
        }
    }

    [Fact]
    public void Nothing_in_the_calendar_waits_for_ever()
    {
        var year = Calendar.Ins.Between(new(2026, 1, 1), new(2027, 1, 1)).Select(static run => run.Id).ToHashSet();
        Assert.Empty(Calendar.Ins.Rows.Where(row => !year.Contains(row.id)).Select(static row => row.nameChinese));
    }

    [Fact]
    public void The_first_week_of_a_world_rewards_whoever_wins_a_stage_first()
    {
        const int race = 1000072;
        Assert.Contains(Snapshot().activityInfos!, static activity => activity.id == race);
        _realm.Host.Command("did ChallengeWon 501003");
        Assert.NotEmpty(Claim(race, 1).items);
        _realm.Pass(TimeSpan.FromDays(7));
        Assert.DoesNotContain(Snapshot().activityInfos!, static activity => activity.id == race);
    }

    [Fact]
    public void Goals_of_the_first_week_are_claimed_once_and_not_before_their_day()
    {
        var snapshot = Snapshot();
        var goals = Assert.Single(snapshot.activityTasks, static list => list.activityId == FirstWeek);
        Assert.Equal("1", goals.otherData);
        Assert.Equal(7, goals.tasks.Select(static task => DayTasksData.GetDayIDByTaskID(task.taskId)).Distinct().Count());
        Assert.Equal(new DateTime(2026, 5, 20), Assert.Single(snapshot.playerActivityList!, static own => own.id == FirstWeek).stopTime);

        var (first, second) = (341101, 342101);
        Assert.Equal(Codes.NotReached, Refusal(FirstWeek, first));
        _realm.Host.Command($"activity reach {FirstWeek} {first}");
        _realm.Host.Command($"activity reach {FirstWeek} {second}");
        Assert.Equal(1, Claim(FirstWeek, first).task!.receiveProgress);
        Assert.Equal(Codes.Claimed, Refusal(FirstWeek, first));
        Assert.Equal(Codes.NotAvailable, Refusal(FirstWeek, second));
        _realm.Pass(TimeSpan.FromHours(13));
        Assert.NotEmpty(Claim(FirstWeek, second).items);
    }

    [Fact]
    public void Goals_that_lead_to_the_instances_count_all_that_is_fought_there()
    {
        foreach (var deed in (string[])["InstanceFought 3", "CampaignFought 601001", "ChallengeWon 501001"]) _realm.Host.Command("did " + deed);
        var goals = Snapshot().activityTasks!.Single(static list => list.activityId == FirstWeek).tasks;
        Assert.Equal([1, 1, 0], goals.Where(static task => task.taskId / 100 == 3431).Select(static task => task.progress)); // one, three, five
    }

    [Fact]
    public void A_goal_that_ends_while_the_realm_is_closed_is_paid_all_the_same()
    {
        _realm.Host.Command($"activity start {Online}");
        Snapshot();
        _realm.Host.Command($"activity reach {Online} 3");
        _realm.Host.Command("stop");
        _realm.Clock.Advance(TimeSpan.FromDays(10));
        _realm.Host.Command("start");
        _client.Dispose();
        _client = new RealmClient(_realm.Host);
        Assert.Contains(_client.Enter("liubei").mails, static mail => mail.adjunctContent.Contains("1000001|20"));
    }

    [Fact]
    public void Signed_days_that_nobody_claimed_are_paid_with_the_part_for_his_vip_level()
    {
        _realm.Host.Command("set vipLevel 1");
        _realm.Host.Command($"activity stop {SignIn}");
        var left = _client.Next<Release_PushShowItemsMessageVo>().showItems.Select(static item => (item.itemId, item.itemNum));
        Assert.Equal([(1000002, 5000), (1010101, 3), (1030501, 10)], left);
    }

    [Fact]
    public void The_board_of_a_day_that_is_over_stays_as_it_was()
    {
        IEnumerable<(string, int)> FirstDay() => _client.Ask<Release_GetZYBZRankRespMessageVo>(
            new Release_GetZYBZRankReqSendVo { activityId = Contest, day = 1, type = (int)ActivityType.CentralPlainsPower, end = 20 })
            .ranklist.Select(static row => (row.name, row.score));

        _realm.Host.Command($"activity stop {Contest}");
        _realm.Host.Command($"activity start {Contest}");
        _realm.Pass(TimeSpan.FromDays(1));
        var board = FirstDay().ToList();
        _realm.Host.Command("level 60"); // others strive after him
        _realm.Pass(TimeSpan.FromDays(3));
        Assert.Equal(board, FirstDay());
    }

    [Fact]
    public void Offers_are_sold_to_their_limit_and_only_for_their_price()
    {
        _realm.Host.Command($"activity start {Market}");
        _realm.Host.Command("set gold 65");
        foreach (var (bought, soldOut) in (ReadOnlySpan<(int, float)>)[(1, 0), (2, 0), (3, 1)])
            Assert.Equal((bought, soldOut), Claim(Market, Hammers).task is { } task ? (task.achieve, task.receiveProgress) : default);
        Assert.Equal(Codes.NoneLeft, Refusal(Market, Hammers));
        Assert.Equal(Codes.NotEnough, Refusal(Market, Books));
    }

    [Fact]
    public void What_is_marked_down_costs_that_much_less_than_in_the_shops()
    {
        var shops = ContentTables.Store.GetList<Release_ShopConfigVo>()!;
        var offers = Calendar.Ins.Rows.Select(static row => (row.reward, row.number, row.price, marks: row.discount))
            .Concat(Calendar.Ins.Tabs.Select(static tab => (tab.reward, tab.number, tab.price, marks: tab.extra_probability)))
            .Where(static row => row.price != "" && row.marks != "").ToList();
        Assert.NotEmpty(offers);
        foreach (var (reward, number, price, marks) in offers)
            foreach (var (i, (item, count)) in Cells.Ints(reward).Zip(Cells.Ints(number)).Index())
            {
                var (currency, asked) = Cells.Amounts(price)[i];
                var usual = shops.Where(row => row.itemInfo[0] == item && row.propsid == currency).Min(static row => (float)row.propsnum / row.itemInfo[1]);
                Assert.Equal(Cells.Ints(marks)[i] / 10f, asked / (usual * count), 0.01f);
            }
    }

    [Fact]
    public void A_gift_code_is_good_once()
    {
        Snapshot();
        int Try(string code) => _client.Refusal(new Release_BcdkReqSendVo { activityId = Codes_, cdk = code });
        Assert.Equal(Codes.UnknownGiftCode, Try("SESAME"));
        var given = _client.Ask<Release_BcdkRespMessageVo>(new Release_BcdkReqSendVo { cdk = " taoyuan " });
        Assert.Equal([1000002, 1000003, 1010101], given.items.Select(static item => item.itemId));
        Assert.Equal(Codes.UsedGiftCode, Try("TAOYUAN"));
    }

    [Fact]
    public void A_day_of_harvest_doubles_what_markets_yield()
    {
        Release_HarvestProductsMessageVo Harvested()
        {
            _realm.Pass(TimeSpan.FromMinutes(20));
            return _client.Ask<Release_HarvestProductsMessageVo>(new Release_HarvestProductsSendVo { buildId = 1 });
        }
        _realm.Host.Command("set coin 0");
        var once = Harvested().resource!.role!.coin;
        _realm.Host.Command("set coin 0");
        _realm.Host.Command($"activity start {Harvest}");
        var doubled = Harvested().resource!.role!.coin;
        Assert.InRange(doubled, 2 * once, 2 * once + 1);
        _realm.Pass(TimeSpan.FromMinutes(20));
        _realm.Host.Command("set level 5");
        _realm.Host.Command("set coin 1000");
        var begun = _client.Ask<Release_BuildingUpgradeMessageVo>(new Release_BuildingUpgradeSendVo { buildingId = 1 });
        Assert.Equal(doubled, begun.building!.product); // what was doubled stays so while builders are at work
    }
}
