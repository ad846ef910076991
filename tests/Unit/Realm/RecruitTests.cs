using Game.General;
using Game.Handbook;
using Game.Login;
using Game.Strategics;
using Realm;
using Xunit;

/// <summary>How generals come to a lord, what they are good for while they rest, and how he may lose them, with the game's own tables.</summary>
public sealed class RecruitTests : WithRealm
{
    const int LiuZhang = 21424, GongsunZan = 21412, XiahouDun = 21105;

    public RecruitTests()
    {
        _client.Enter("liubei", "刘玄德", 30, 2);
        Tell("building 9 1");
        Tell("set silver_capacity 2000000");
        Tell("set coin 1500000");
        Tell("set gold 5000");
    }

    Release_GeneralRecruitMessageVo Draw(ERecruitType tab) =>
        _client.Ask<Release_GeneralRecruitMessageVo>(new Release_GeneralRecruitSendVo { type = (int)tab });
    Release_GeneralCoinRecruitMessageVo Pay(int general) =>
        _client.Ask<Release_GeneralCoinRecruitMessageVo>(new Release_GeneralCoinRecruitSendVo { leaderId = general * 100 });

    /// <summary>Pays him until he joins; how often that was.</summary>
    int Win(int general)
    {
        for (var presses = 1; presses <= 20; presses++) if (Pay(general).general is { isExist: true }) return presses;
        return 0;
    }

    [Fact]
    public void The_first_cards_show_a_green_general_who_joins_for_silver()
    {
        Tell("luck bad");
        var cards = Draw(ERecruitType.tavern);
        Assert.Equal(Enumerable.Range(0, 10), cards.recruitItemInfos.Select(c => c.index));
        var guest = cards.recruitGeneralInfos.Single();
        Assert.Equal((guest.leaderId, 1500000 - 500), (cards.recruitItemInfos.Single(c => c.itemType != 0).itemId, cards.resource!.role!.coin));
        Assert.Equal((0, 3000, ERare.lv), (guest.costCoin, guest.needCoin, ContentTables.Store.Get<Release_LeaderConfigVo>(guest.leaderId)!.eGeneralRare));
        Assert.Equal(15, Win(guest.leaderId / 100));
        Assert.Equal(9, Draw(ERecruitType.tavern).recruitItemInfos.Count(c => c.itemType == 0) - 1);
    }

    [Fact]
    public void Who_is_sent_away_remembers_what_he_was_paid()
    {
        Tell($"guest {GongsunZan}");
        Pay(GongsunZan);
        var away = _client.Ask<Release_GeneralRelieveColumnMessageVo>(new Release_GeneralRelieveColumnSendVo { index = 0, type = 1 }).recruitGeneralInfo!;
        Assert.Equal((2500, -1), (away.costCoin, away.indexArr[0]));
        Assert.Equal(Codes.GuestGone, _client.Refusal(new Release_GeneralCoinRecruitSendVo { leaderId = GongsunZan * 100 }));
        Tell($"guest {GongsunZan}");
        Assert.Equal(5000, Pay(GongsunZan).recruitGeneralInfo!.costCoin);
    }

    [Fact]
    public void Whenever_the_realm_is_killed_silver_and_what_it_paid_for_come_back_together()
    {
        Tell($"guest {GongsunZan}");
        List<int> kept = [];
        for (var press = 1; press <= 15; press++)
        {
            Pay(GongsunZan);
            _realm.Pass(TimeSpan.FromSeconds(0.3));
            if (press % 5 != 0) continue;
            using var killed = _realm.Killed();
            using var client = new RealmClient(killed);
            var entered = client.Enter("liubei");
            kept.Add(entered.recruitGeneralInfos.Single().costCoin);
            Assert.Equal(1500000, entered.role!.coin + kept[^1]);
        }
        Assert.True(kept[0] > 0 && kept[0] < kept[1] && kept[1] < kept[2]);
    }

    [Fact]
    public void Luck_multiplies_gifts()
    {
        Tell($"guest {GongsunZan}");
        Tell("give 1030201 2");
        Tell("luck good");
        var gift = new Release_GeneralGiftRecruitSendVo { leaderId = GongsunZan * 100 };
        var lucky = _client.Ask<Release_GeneralGiftRecruitMessageVo>(gift);
        Assert.Equal((10, 25000, null), (lucky.critMultiple, lucky.recruitGeneralInfo!.costCoin, lucky.general));
        Tell("luck bad");
        Assert.Equal(27500, _client.Ask<Release_GeneralGiftRecruitMessageVo>(gift).recruitGeneralInfo!.costCoin);
        Assert.Equal(Codes.NotEnough, _client.Refusal(gift));
    }

    [Fact]
    public void Cards_bring_only_what_renown_allows_in_a_day()
    {
        var (gems, books, materials) = (0, 0, 0);
        for (var i = 0; i < 400; i++)
        {
            var drawn = Draw(ERecruitType.tavern);
            foreach (var guest in drawn.recruitGeneralInfos) // so that there is always room
                _client.Ask<Release_GeneralRelieveColumnMessageVo>(new Release_GeneralRelieveColumnSendVo { index = guest.indexArr[0], type = 1 });
            gems += drawn.recruitItemInfos.Where(c => c.itemType == (int)ERecruitItemType.gem).Sum(c => c.itemNum);
            books += drawn.recruitItemInfos.Where(c => c.itemId == 1030101).Sum(c => c.itemNum);
            materials += drawn.recruitItemInfos.Where(c => c.itemId / 100 == 10402).Sum(c => c.itemNum);
        }
        Assert.Equal((3, 30, 15), (gems, books, materials));
    }

    [Fact]
    public void An_extended_hall_gives_something_after_every_fifth_banquet()
    {
        Tell("building 14 4");
        _client.Ask<Game.Building.Release_ExtBuildMessageVo>(new Game.Building.Release_ExtBuildSendVo { buildingId = 14 });
        Tell("banquets 3");
        Draw(ERecruitType.banquet);
        Draw(ERecruitType.banquet);
        var gift = _client.Next<Game.Item.Release_PushShowItemsMessageVo>().showItems.Single();
        Assert.Equal((1030201, 1), (gift.itemId, gift.itemNum));
    }

    [Fact]
    public void Nothing_is_drawn_without_tavern_seat_or_banquet()
    {
        int Refusal(ERecruitType tab) => _client.Refusal(new Release_GeneralRecruitSendVo { type = (int)tab });
        Tell("banquets 20");
        Assert.Equal(Codes.NoBanquetLeft, Refusal(ERecruitType.banquet));
        Tell("level 21");
        Assert.Equal(Codes.LevelTooLow, Refusal(ERecruitType.banquet));
        var famous = ContentTables.Store.GetList<Release_LeaderConfigVo>()!.Where(r => r.id % 100 == 0 && r.quality == 3);
        foreach (var row in famous.Take(10)) Tell($"guest {row.id / 100}");
        Assert.Equal(Codes.NoSeat, Refusal(ERecruitType.tavern));
        Tell("building 9 0");
        Assert.Equal(Codes.NoTavern, Refusal(ERecruitType.tavern));
    }

    [Fact]
    public void A_general_who_was_taken_away_can_be_won_back_from_his_new_lord()
    {
        Tell($"give {XiahouDun}02");
        Tell("lure");
        var robbed = _client.Next<Release_GeneralRobbedNotifyMessageVo>();
        Assert.Equal((XiahouDun * 100, robbed.generalRobInfo!.robberName), (robbed.recruitGeneralInfo!.leaderId, robbed.recruitGeneralInfo.ownerName));
        for (var entry = 0; entry < 2; entry++) Assert.Equal(robbed.generalRobInfo.curTime, Assert.Single(_client.Enter("liubei").generalRobInfos).curTime); // until he has read it
        Assert.Equal(10, Win(XiahouDun)); // he hasn't forgotten his old lord
        Assert.Empty(_client.Enter("liubei").generalRobInfos);
        Assert.Equal("nobody would go", _realm.Host.Command("lure")); // he may lose one a week
    }

    [Fact]
    public void Who_finds_the_tavern_full_takes_the_first_card_that_is_free_and_remembers_his_lord()
    {
        Tell($"give {XiahouDun}00");
        var others = ContentTables.Store.GetList<Release_LeaderConfigVo>()!.Where(r => r.id % 100 == 0 && r.quality == 3);
        foreach (var row in others.Take(10)) Tell($"guest {row.id / 100}");
        Tell($"rob {XiahouDun}");
        Assert.Null(_client.Next<Release_GeneralRobbedNotifyMessageVo>().recruitGeneralInfo);
        _client.Ask<Release_GeneralRelieveColumnMessageVo>(new Release_GeneralRelieveColumnSendVo { index = 3, type = (int)ERecruitType.tavern });
        var back = _client.Next<Release_GetGeneralRecruitInfosMessageVo>().recruitGeneralInfos.Find(static guest => guest.leaderId == XiahouDun * 100)!;
        Assert.Equal((3, back.needCoin / 2), (back.indexArr[0], back.costCoin));
    }

    [Fact]
    public void Nobody_loses_two_generals_in_a_week_that_has_just_begun()
    {
        Tell($"give {XiahouDun}00");
        Tell("give 2110100");
        Tell("luck good");
        _realm.Pass(TimeSpan.FromDays(6)); // it was a Tuesday
        _client.Next<Release_GeneralRobbedNotifyMessageVo>();
        Assert.Equal("nobody would go", _realm.Host.Command("lure"));
    }

    [Fact]
    public void An_award_of_the_handbook_pays_once_and_for_good()
    {
        var claim = new Release_ReceiveHandBookTaskRewardSendVo { taskId = 2001 };
        Assert.Equal(Codes.NotReached, _client.Refusal(claim));
        foreach (var general in (int[])[LiuZhang, 21427, 21413, 21331, 21425, 21131]) Tell($"give {general}00");
        Tell($"guest {GongsunZan}");
        var claimed = _client.Ask<Release_ReceiveHandBookTaskRewardMessageVo>(claim);
        Assert.Equal((6, 1, 2), (claimed.task!.progress, claimed.task.receiveProgress, claimed.resource!.role!.fame));
        Assert.Equal(49500, _client.Next<Release_GetGeneralRecruitInfosMessageVo>().recruitGeneralInfos.Single().needCoin);
        Assert.Equal(Codes.Claimed, _client.Refusal(claim));
        _client.Send(new Release_ReceiveHandBookTaskRewardSendVo { taskId = 2002 });
        Assert.Equal(2, _client.Next<Release_PushGlobalPropertyMessageVo>().props.Find(p => p.type == -1)!.loyalLimitAdd);
        // A window promises each level after his own.
        Assert.Equal(1 + ContentTables.Store.GetList<Release_HandbookConfigVo>()!.Sum(static row => row.reputation),
            ContentTables.Store.GetList<Release_ReputationConfigVo>()!.Max(static row => row.id));
    }

    // ---- guard posts ------------------------------------------------------------------------------------------

    static readonly Release_AddGuardGeneralSendVo s_guard = new() { generalType = LiuZhang, position = 0, timeIndex = 1 };

    [Fact]
    public void A_guard_brings_home_what_the_hours_were_worth()
    {
        Tell($"give {LiuZhang}00");
        Assert.Equal(Codes.NotAvailable, _client.Refusal(s_guard)); // on the realm's first day
        _realm.Pass(TimeSpan.FromDays(1));
        var sent = _client.Ask<Release_AddGuardGeneralMessageVo>(s_guard);
        var post = sent.team.Single();
        Assert.Equal((EGeneralState.guard, LiuZhang, 7200), ((EGeneralState)sent.general!.state, post.generalType, post.guardTimeDuration));
        Assert.Equal(Codes.PostHeld, _client.Refusal(s_guard));

        _realm.Pass(TimeSpan.FromHours(1));
        var back = _client.Ask<Release_RecallGuardGeneralMessageVo>(new Release_RecallGuardGeneralSendVo { position = 0 });
        Assert.Equal((EGeneralState.idle, 0), ((EGeneralState)back.general!.state, back.team.Count));

        var before = _client.Ask<Release_AddGuardGeneralMessageVo>(s_guard);
        _realm.Pass(TimeSpan.FromHours(2));
        var over = _client.Next<Release_RecallNotifyMessageVo>();
        Assert.Equal((EGeneralState.idle, 0, 1), ((EGeneralState)over.general!.state, over.team.Count, before.team.Count));
    }

    [Fact]
    public void Whoever_leaves_his_lord_leaves_his_post()
    {
        Tell($"give {LiuZhang}00");
        _realm.Pass(TimeSpan.FromDays(1));
        _client.Ask<Release_AddGuardGeneralMessageVo>(s_guard);
        Tell($"rob {LiuZhang}");
        Assert.Empty(_client.Next<Release_RecallNotifyMessageVo>().team);
        Assert.False(_client.Next<Release_GeneralRobbedNotifyMessageVo>().general!.isExist);
    }

    [Theory]
    [InlineData(2, 0, 1)]   // a post for better generals
    [InlineData(0, 0, 0)]   // no such duration
    [InlineData(0, 0, 3)]   // one for a VIP
    [InlineData(4, 0, 1)]   // no such post
    [InlineData(0, 999, 1)] // nobody
    public void Not_everybody_may_stand_everywhere(int position, int general, int duration)
    {
        Tell($"give {LiuZhang}00");
        _realm.Pass(TimeSpan.FromDays(1));
        var request = new Release_AddGuardGeneralSendVo { generalType = general == 0 ? LiuZhang : general, position = position, timeIndex = duration };
        Assert.NotEqual(0, _client.Refusal(request));
    }
}
