using Game.Building;
using Game.Login;
using Game.Military;
using Game.Strategics;
using Realm;
using Xunit;

/// <summary>Merit, tasks and pledges, in a realm with the game's own tables.</summary>
public sealed class MilitaryTests : WithRealm
{
    Release_PlayerDataRespMessageVo Begin(int level)
    {
        _client.Enter("liubei", "刘玄德", level, 2);
        return _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo());
    }

    [Fact]
    public void A_place_is_emptied_by_claiming_and_gets_its_next_task_after_a_while()
    {
        Assert.Equal([1, 2, 5], Begin(1).militaries.Select(static place => place.militaryTaskId));
        Assert.Equal(Codes.NotReached, _client.Refusal(new Release_MilitarysReceiveSendVo { militaryId = 1 }));
        _realm.Host.Command("task 1 1");
        Assert.Equal(1, _client.Next<Release_PushMilitarysDataMessageVo>().militarys.Single().progressNum);
        Assert.Equal(Codes.Over, _client.Refusal(new Release_MilitarysGiveUpSendVo { militaryId = 1 }));
        var claimed = _client.Ask<Release_MilitarysReceiveMessageVo>(new Release_MilitarysReceiveSendVo { militaryId = 1 });
        Assert.Equal([(1L, 1, 1), (1L, 0, 0)], claimed.militarys.Select(static place => (place.militaryId, place.militaryTaskId, place.operate)));
        Assert.Equal(20, claimed.merit!.levelMerirt);
        Assert.Equal(Codes.NotFound, _client.Refusal(new Release_MilitarysReceiveSendVo { militaryId = 1 }));
        _realm.Pass(TimeSpan.FromMinutes(11));
        var next = _client.Next<Release_PushMilitarysDataMessageVo>().militarys;
        Assert.Equal([(1L, true)], next.Select(static place => (place.militaryId, place.militaryTaskId > 0)));
    }

    [Fact]
    public void An_order_to_study_comes_only_while_there_is_something_to_learn()
    {
        Begin(48);
        foreach (var kind in Enumerable.Range(1, 17).Where(static kind => kind != 16)) _realm.Host.Command($"task {kind}"); // what is new comes first
        foreach (var row in ContentTables.Store.GetList<Release_StrategicsConfigVo>()!.Where(static row => row.nextid == 0))
            _realm.Host.Command($"strategy {row.id / 100} {row.level}");
        Assert.NotEqual(16, Next());
        _realm.Host.Command("strategy 511 3");
        Assert.Equal(16, Next());

        int Next()
        {
            _client.Ask<Release_MilitarysGiveUpMessageVo>(new Release_MilitarysGiveUpSendVo { militaryId = 1 });
            _realm.Pass(TimeSpan.FromMinutes(11));
            return _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).militaries.First(static place => place.militaryId == 1).militaryTaskId % 100;
        }
    }

    [Fact]
    public void A_full_bar_pays_what_it_showed_and_brings_the_next_level()
    {
        Begin(5);
        Assert.Equal(Codes.NotReached, _client.Refusal(new Release_MeritInfoSendVo()));
        Assert.Equal(50, _client.Ask<Release_ClaimCreditRespMessageVo>(new Release_ClaimCreditReqSendVo()).merit!.levelMerirt);
        Assert.Equal(Codes.Claimed, _client.Refusal(new Release_ClaimCreditReqSendVo()));
        _realm.Host.Command("merit full");
        var shown = _client.Ask<Release_MeritInfoMessageVo>(new Release_MeritInfoSendVo()).items;
        var paid = _client.Ask<Release_MeritRewardMessageVo>(new Release_MeritRewardSendVo()).items;
        Assert.Equal(shown.Select(static item => (item.itemId, item.itemNum)), paid.Select(static item => (item.itemId, item.itemNum)));
        Assert.Equal((2, 0), _client.Next<Release_PushMeritDataMessageVo>().merit is { } merit ? (merit.meritLevel, merit.levelMerirt) : default);
    }

    [Fact]
    public void What_is_earned_beyond_a_full_bar_begins_the_next_one()
    {
        Begin(5);
        _realm.Host.Command("merit full");
        Assert.Equal(150, _client.Ask<Release_ClaimCreditRespMessageVo>(new Release_ClaimCreditReqSendVo()).merit!.levelMerirt);
        _realm.Host.Command("mail 军功 1000007|60");
        var letter = new Game.Email.Release_ReceiveEmailsSendVo { type = (int)Game.Email.EmailScope.All };
        Assert.Equal(60, _client.Ask<Game.Email.Release_ReceiveEmailsMessageVo>(letter).showItems.Single(static item => item.itemId == 1000007).itemNum);
    }

    [Fact]
    public void Who_holds_two_full_bars_claims_more_once_he_has_rewarded_his_troops_whatever_silver_he_has()
    {
        Begin(5);
        _realm.Host.Command("task 1 1");
        _realm.Host.Command("award 军功 1000007|210");
        _realm.Host.Command("give 1000002 99999999");
        var order = new Release_MilitarysReceiveSendVo { militaryId = 1 };
        Assert.Equal(Codes.MeritFull, _client.Refusal(new Release_ClaimCreditReqSendVo()));
        Assert.Equal(Codes.MeritFull, _client.Refusal(order));
        var reward = _client.Ask<Release_MeritRewardMessageVo>(new Release_MeritRewardSendVo());
        Assert.Equal(50000 + reward.items.Single(static item => item.itemId == 1000002).itemNum, reward.resource!.role!.coin);
        Assert.Equal(110 + 20, _client.Ask<Release_MilitarysReceiveMessageVo>(order).merit!.levelMerirt);
    }

    [Fact]
    public void Merit_fits_into_the_bar_of_the_level_that_comes_with_it()
    {
        Begin(5);
        _realm.Host.Command("mail 军功 1000007|250;1000006|2000"); // more than two bars of the fifth level
        var letter = new Game.Email.Release_ReceiveEmailsSendVo { type = (int)Game.Email.EmailScope.All };
        Assert.Equal(250, _client.Ask<Game.Email.Release_ReceiveEmailsMessageVo>(letter).showItems.Single(static item => item.itemId == 1000007).itemNum);
    }

    [Fact]
    public void The_banquet_hall_has_its_share_in_the_reward()
    {
        Begin(30);
        _realm.Host.Command("building 14 12");
        _realm.Host.Command("merit full");
        var (others, hall) = Shares();
        Assert.Equal(others / 100 * 60, hall);
        _client.Ask<Release_MeritRewardMessageVo>(new Release_MeritRewardSendVo());
        for (var step = 0; step < 3; step++) _client.Ask<Release_ExtBuildMessageVo>(new Release_ExtBuildSendVo { buildingId = 14 });
        _realm.Host.Command("merit full");
        (others, hall) = Shares();
        Assert.Equal(others / 100 * 60 + 2000, hall);

        (int Others, int Hall) Shares()
        {
            var shares = _client.Ask<Release_MeritInfoMessageVo>(new Release_MeritInfoSendVo()).coinAdds;
            var sums = shares.ToLookup(static share => share.type == 14, static share => share.num);
            return (sums[false].Sum(), sums[true].Sum());
        }
    }

    [Fact]
    public void A_pledge_has_three_steps_and_begins_anew_at_midnight()
    {
        Begin(13);
        _realm.Host.Command("pledge 1 80");
        var request = new Release_RecieveMilitaryPledgeTaskSendVo { id = 1 };
        var steps = Enumerable.Range(0, 3)
            .Select(_ => _client.Ask<Release_RecieveMilitaryPledgeTaskMessageVo>(request).militaryPledgeMessageVo!).ToList();
        Assert.Equal([(2, 45, false), (3, 80, false), (3, 80, true)], steps.Select(static step => (step.order, step.requireProgress, step.state)));
        Assert.Equal(Codes.Claimed, _client.Refusal(request));
        _realm.Pass(TimeSpan.FromDays(1));
        _realm.Pass(TimeSpan.FromMinutes(1));
        Release_MilitaryPledgeTaskMessageVo fresh;
        do fresh = _client.Next<Release_PushMilityPledgeTaskMessageVo>().militaryPledgeMessageVo!;
        while (fresh.id != 1);
        Assert.Equal((1, 0, false), (fresh.order, fresh.progress, fresh.state));
    }
}
