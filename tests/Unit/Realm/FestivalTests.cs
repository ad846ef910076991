using Game.Activity;
using Game.Item;
using Game.Login;
using Realm;
using Realm.Activity;
using Xunit;

/// <summary>Games and shops of a few days, and the flags of the beasts, with the game's own tables.</summary>
public sealed class FestivalTests : WithRealm
{
    const int Cottage = 1000006, Garden = 1000007, Wheel = 1000009, Books = 1000011, Flags = 1000035;
    const int Bird = 350201, Tiger = 350301, TortoiseTask = 350101, Tortoise = 350199;

    public FestivalTests()
    {
        _client.Enter("liubei", "刘玄德", 10, 2);
        // It is a Tuesday, on which the cottage is open.
        Do("level 15", "set gold 10000", $"activity start {Garden}", $"activity start {Wheel}", $"activity start {Books}");
    }

    void Do(params string[] commands)
    {
        foreach (var command in commands) _realm.Host.Command(command);
    }

    Release_ReceiveAwardMessageVo Claim(int activity, int task) =>
        _client.Ask<Release_ReceiveAwardMessageVo>(new Release_BReceiveAwardSendVo { activityId = activity, taskId = task });
    int Refusal(int activity, int task) => _client.Refusal(new Release_BReceiveAwardSendVo { activityId = activity, taskId = task });
    Release_GetActivityTasksRespMessageVo Tasks(int activity) =>
        _client.Ask<Release_GetActivityTasksRespMessageVo>(new Release_GetActivityTasksReqSendVo { activityId = activity });

    [Fact]
    public void Every_row_of_a_game_has_what_its_window_shows()
    {
        foreach (var row in Calendar.Ins.Rows.Where(static row => row.kind is 6 or 7 or 9 or 11 or 12))
        {
            var tiers = FestivalRow.Of(row.id).ToList();
            Assert.Equal(Enumerable.Range(2, 9), tiers.Select(static tier => int.Parse(tier.level)));
            foreach (var tier in tiers)
            {
                Assert.Equal(tier.reward.Split('|', ';').Length, tier.number.Split('|', ';').Length);
                Assert.Equal(tier.extra_id.Split('|', ';').Length, tier.extra_number.Split('|', ';').Length);
                Assert.DoesNotContain("1000001", tier.reward + tier.extra_id);
                Assert.Equal(row.kind switch { 6 => 4, 7 => 3, 9 => 7, _ => 5 }, tier.reward.Split(';').Length);
            }
        }
    }

    [Fact]
    public void A_host_is_visited_asked_and_left_with_his_gifts()
    {
        Release_SgmlXFRespMessageVo Visit() => _client.Ask<Release_SgmlXFRespMessageVo>(new Release_SgmlXFReqSendVo { activityid = Cottage });
        Release_SgmlQFReqSendVo Raise(int gift) => new() { activityid = Cottage, taskid = gift };
        Assert.Equal(Codes.NotReached, Refusal(Cottage, 0));
        Do("luck bad");
        Assert.Equal([0, 0, 0], Visit().tasks.Skip(1).Select(static gift => (int)gift.progress));
        Assert.Equal(Codes.HostWaits, _client.Refusal(new Release_SgmlXFReqSendVo { activityid = Cottage }));
        Assert.Equal(Codes.NotFound, _client.Refusal(Raise(4)));
        var first = _client.Ask<Release_SgmlQFRespMessageVo>(Raise(2));
        Assert.Equal((1, "1", 10000 - 20 - 4), ((int)first.task!.progress, first.otherData, (int)first.resource!.role!.gold));
        Assert.Equal(10000 - 20 - 4 - 8, _client.Ask<Release_SgmlQFRespMessageVo>(Raise(2)).resource!.role!.gold);
        Assert.Equal(Codes.Highest, _client.Refusal(Raise(2)));
        Assert.Equal(3, Claim(Cottage, 0).items.Count);
        Assert.Single(Tasks(Cottage).tasks);

        Do("give 1070101 1", "luck good");
        Assert.Equal([3, 3, 3], Visit().tasks.Skip(1).Select(static gift => (int)gift.progress));
        Assert.Equal(4, Claim(Cottage, 0).items.Count);
        Assert.Equal(1, Tasks(Cottage).tasks[0].achieve); // the card wasn't a purchase

        // A card costs what the visit would, and both make the next one dearer.
        var bought = _client.Ask<Release_SgmlBuyQJRespMessageVo>(new Release_SgmlBuyQJReqSendVo { activityid = Cottage });
        Assert.Equal((2, 1), (bought.task!.achieve, Assert.Single(bought.resource!.items, static item => item.itemid == 1070101).itemNum));
        _realm.Pass(TimeSpan.FromHours(13));
        Assert.Equal((0, "0"), (Tasks(Cottage).tasks[0].achieve, Tasks(Cottage).otherData));
    }

    [Fact]
    public void Sieges_earn_the_things_of_the_oath_in_turn()
    {
        Do("did SiegeJoined 0 2");
        Assert.Equal(Codes.NotEnough, Refusal(Garden, 1));
        Do("did DefenceJoined", "did SiegeJoined 0 30", "luck good");
        Assert.Equal(2, Claim(Garden, 1).items.Count);
        Assert.Equal(2, Claim(Garden, 2).items.Count);
        Assert.Equal(Codes.NotEnough, Refusal(Garden, 3)); // two a day
        var bought = _client.Ask<Release_TYJYBuyRespMessageVo>(new Release_TYJYBuyReqSendVo { activityid = Garden, type = 3 });
        Assert.Equal((1, 9980), ((int)bought.task!.progress, (int)bought.resource!.role!.gold));
        Assert.Equal(Codes.NotFound, _client.Refusal(new Release_TYJYBuyReqSendVo { activityid = Garden, type = 4 }));
    }

    [Fact]
    public void The_wheel_turns_for_gold_or_for_silver_spent()
    {
        Do("luck good");
        var best = Claim(Wheel, 1);
        Assert.Equal((7, 1, 9980), (best.task!.achieve, (int)best.task.progress, (int)best.resource!.role!.gold));
        Do("did Spent 1000002 30000", "luck bad");
        Assert.Equal((2, 2), Tasks(Wheel).tasks is [var whole, var spin] ? ((int)whole.receiveProgress, (int)spin.receiveProgress) : default);
        var free = Claim(Wheel, 1).task!;
        Assert.Equal((0, 1, 1), (free.achieve, (int)free.progress, (int)free.receiveProgress));
    }

    [Fact]
    public void Goods_get_dearer_until_none_is_left_but_free_ones_dont_count()
    {
        Do("did StrategyRaised 1 2");
        var gold = 10000;
        Assert.Equal((0, 0), Claim(Books, 1).task is { } task ? ((int)task.progress, (int)task.receiveProgress) : default);
        foreach (var price in (ReadOnlySpan<int>)[12, 12, 15, 15, 20, 20, 20, 25, 25, 25]) Assert.Equal(gold -= price, Claim(Books, 1).resource!.role!.gold);
        Assert.Equal(Codes.NoneLeft, Refusal(Books, 1));
        Assert.Equal(gold - 34, Claim(Books, 2).resource!.role!.gold); // 2.8 times 12, rounded up
    }

    [Fact]
    public void Flags_are_earned_bought_or_come_with_a_vip_level()
    {
        Assert.Equal(Codes.NotReached, Refusal(Flags, Tiger));
        Do("set gold 1999");
        Assert.Equal(Codes.NotEnough, Refusal(Flags, Bird));
        Do("set gold 2000");
        Assert.NotEmpty(Claim(Flags, Bird).items);
        Assert.Equal(Codes.NotEnough, Refusal(Wheel, 1));
        Assert.Equal(Codes.Claimed, Refusal(Flags, Bird));
        Assert.Equal(1, Tasks(Flags).tasks.Single(static task => task.taskId == Bird).receiveProgress);
        for (var task = 0; task < 8; task++)
        {
            Assert.Equal(Codes.NotReached, Refusal(Flags, Tortoise));
            Do($"activity reach {Flags} {TortoiseTask + task}");
            Claim(Flags, TortoiseTask + task);
        }
        Assert.Equal(1, Claim(Flags, Tortoise).task!.receiveProgress);
    }

    [Fact]
    public void Gifts_that_were_paid_for_are_given_when_the_game_ends()
    {
        _client.Ask<Release_SgmlXFRespMessageVo>(new Release_SgmlXFReqSendVo { activityid = Cottage });
        Do($"activity stop {Cottage}");
        Assert.True(_client.Next<Release_PushShowItemsMessageVo>().showItems.Count >= 1);
        Assert.Equal(Codes.Over, Refusal(Cottage, 0));
    }

    [Fact]
    public void Free_goods_and_turns_that_are_left_are_given_when_the_game_ends()
    {
        Do("luck bad", "did StrategyRaised 1 4", "did Spent 1000002 12000");
        foreach (var (game, item, count) in (ReadOnlySpan<(int, int, int)>)[(Books, 1030101, 40), (Wheel, 1000002, 4000)])
        {
            Do($"activity stop {game}");
            var got = Assert.Single(_client.Next<Release_PushShowItemsMessageVo>().showItems);
            Assert.Equal((item, count), (got.itemId, got.itemNum));
        }
    }
}
