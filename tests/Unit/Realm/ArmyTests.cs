using System.Globalization;
using Game.Activity;
using Game.Equip;
using Game.General;
using Game.Item;
using Game.Login;
using Game.Strategics;
using Realm;
using Xunit;

/// <summary>Generals and strategies as a client meets them, in a realm with the game's own tables.</summary>
public sealed class ArmyTests : WithRealm
{
    readonly PlayerEnterMessageVo _entered;

    public ArmyTests()
    {
        _entered = _client.Enter("liubei", "刘玄德", 30, 2);
        Tell("luck bad");
    }

    int[] Team => _entered.team!.generalTypes;

    int Refusal(Release_BaseSendVo request) => _client.Refusal(request);

    [Fact]
    public void A_lord_enters_with_a_team_of_five_and_every_bonus_record()
    {
        bool IsReady(Release_GeneralMessageVo g) => g is { isExist: true, state: 1, attack: > 0, equipArr.Length: 4 };
        Assert.Equal(5, Team.Distinct().Count(type => _entered.generals.Exists(g => g.type == type && IsReady(g))));
        Assert.Equal([-1, 1, 2, 3, 4, 5], _entered.straProps.Select(p => p.type).Order());
        Assert.Equal(28, _entered.stras.Count(s => s.strategicsId == s.type * 100));
    }

    [Fact]
    public void An_upgrade_costs_silver_and_a_failure_makes_the_next_likelier()
    {
        Tell("set coin 50000");
        var request = new Release_GeneralUpgradeSendVo { generalType = Team[0] };
        var first = _client.Ask<Release_GeneralUpgradeMessageVo>(request);
        Assert.Equal((Team[0] * 100 + 1, true), (first.general!.leaderId, first.resource!.role!.coin < 50000));
        Assert.Empty(first.resource.generals); // the client compares him with what it knew
        var failed = _client.Ask<Release_GeneralUpgradeMessageVo>(request).general!;
        Assert.Equal((first.general.leaderId, true), (failed.leaderId, failed.strongRate > first.general.strongRate));
        Tell("luck good");
        Assert.Equal(first.general.leaderId + 1, _client.Ask<Release_GeneralUpgradeMessageVo>(request).general!.leaderId);
        Tell("set coin 0");
        Assert.Equal(Codes.NotEnough, Refusal(request));
        Tell("set coin 50000");
        Tell("level 1");
        Assert.Equal(Codes.LevelTooLow, Refusal(request));
    }

    [Fact]
    public void What_a_general_wears_adds_to_him_and_comes_back()
    {
        var tables = ContentTables.Store;
        var general = _entered.generals.Find(g => g.type == Team[1])!;
        var army = tables.Get<Release_LeaderConfigVo>(general.leaderId)!.eArmyType;
        var fitting = tables.GetList<Release_EquipConfigVo>()!.Where(e => e.quality == 3 && e.eArmyTypeList.Contains(army));
        var pieces = fitting.GroupBy(e => e.type).Select(slot => slot.First()).ToList();
        foreach (var piece in pieces) Tell($"give {piece.id}");
        Tell("give 4010003");

        var armed = _client.Ask<Release_GeneralEquipsAllInMessageVo>(new Release_GeneralEquipsAllInSendVo { generalType = general.type });
        var suit = tables.Get<Release_EquipSuitConfigVo>(armed.general!.equipSuitQualityId)!;
        Assert.Equal(general.attack + pieces.Sum(p => p.atk) + suit.atk, armed.general.attack);
        Assert.All(armed.resource!.equips, piece => Assert.Equal(general.type, piece.generalsType));
        var set = _client.Ask<Release_GeneralGemInMessageVo>(new Release_GeneralGemInSendVo { generalType = general.type, gemId = 4010003 });
        Assert.Equal(armed.general.attack + tables.Get<Game.Gem.Release_GemConfigVo>(4010003)!.atk, set.general!.attack);

        // The weapon of another army stays, the rest goes to the newcomer.
        var next = _entered.generals.Find(g => g.type == Team[2])!;
        var moved = _client.Ask<Release_GeneralOneKeyChangeEquipMessageVo>(new Release_GeneralOneKeyChangeEquipSendVo
        {
            generalTypeOld = general.type, generalTypeNew = next.type, changeIndexArr = [0, .. set.general.equipArr[1..], 4010003],
        }).resource!.generals;
        Assert.Equal([set.general.equipArr[0], 0, 0, 0], moved.Find(g => g.type == general.type)!.equipArr);
        Assert.Equal((set.general.equipArr[3], 4010003), (moved.Find(g => g.type == next.type)!.equipArr[3], moved.Find(g => g.type == next.type)!.gemId));

        // Who is taken away leaves everything behind.
        Tell($"rob {next.type}");
        var robbed = _client.Next<Release_GeneralRobbedNotifyMessageVo>();
        Assert.Equal((false, 0, next.leaderId), (robbed.general!.isExist, robbed.team!.generalTypes[2], robbed.generalRobInfo!.robbedGeneralId));
        _realm.Pass(TimeSpan.FromSeconds(1));
        var left = _client.Next<Release_PushResourceMessageVo>().resource!;
        Assert.Equal((3, 1), (left.equips.Count(e => e.generalsType == 0), left.gems.Single().gemcount));
    }

    [Fact]
    public void A_team_is_made_of_ones_own_generals_each_once()
    {
        int[][] wrong = [[Team[0], Team[0], 0, 0, 0], [Team[0], 999, 0, 0, 0], [Team[0]], [-1, 0, 0, 0, 0]];
        Assert.All(wrong, team => Assert.NotEqual(0, Refusal(new Release_GeneralTeamChangeSendVo { generalTypes = team })));
        Tell("give 2110100");
        Assert.Equal(21101, _client.Next<Release_PushGeneralDataMessageVo>().general.Single().type);
        var team = new Release_GeneralTeamChangeSendVo { generalTypes = [Team[1], Team[0], Team[2], Team[3], 21101] };
        var changed = _client.Ask<Release_GeneralTeamChangeMessageVo>(team);
        Assert.Equal([(21101, 1), (Team[4], 0)], changed.generals.Select(g => (g.type, g.state)).OrderBy(g => g.type));
    }

    [Fact]
    public void Two_sworn_brothers_make_a_bond()
    {
        Tell("give 2120500");
        Tell("give 2120100");
        var bond = _client.Next<Release_GeneralFetterNotifyMsgVo>();
        Assert.Equal((1011, false), (bond.preId, bond.rob));
        Tell("rob 21201");
        Tell("give 2120100"); // he is back, which is no news
        Tell("give 2120400");
        Assert.Equal(1012, _client.Next<Release_GeneralFetterNotifyMsgVo>().preId);
    }

    [Fact]
    public void A_bond_grows_with_all_who_ever_served_and_halves_while_one_is_away()
    {
        const int Liu = 21205;
        var own = ContentTables.Store.Get<Release_LeaderConfigVo>(Liu * 100)!.atk;
        var alone = AttackAfter("give 2120500");
        var shares = new[] { "give 2120100", "give 2120400", "rob 21204", "give 2120400" }
            .Select(command => MathF.Round((AttackAfter(command) - alone) / (float)own, 2));
        Assert.Equal([0.04f, 0.1f, 0.05f, 0.1f], shares);

        int AttackAfter(string command)
        {
            Tell(command);
            return _client.Next<Release_PushGeneralDataMessageVo>().general.Find(static g => g.type == Liu)!.attack;
        }
    }

    [Fact]
    public void A_commander_stands_as_high_as_his_conditions_allow_and_all_levels_earn_a_flag()
    {
        Assert.Equal(Codes.NotAvailable, Refusal(new Release_StrategicsUpgradeSendVo { strategicsType = 123 }));
        Assert.Equal((12301, 0), After("strategy 512 3"));
        Assert.Equal((12305, 0), After("strategy 121 5"));
        Assert.Equal((12315, 0), After("strategy 121 20")); // a lord of level 30 has no better one
        Assert.Equal((12315, 0), After("strategy 122 16")); // 39 levels: his own don't count
        Assert.Equal((12315, 1), After("strategy 122 17"));

        (int Commander, int Flag) After(string command)
        {
            Tell(command);
            using var client = new RealmClient(_realm.Host);
            var entered = client.Enter("liubei");
            return (entered.stras.Single(s => s.type == 123).strategicsId, entered.role!.strategicsFlagLevel);
        }
    }

    [Fact]
    public void A_strategy_takes_books_and_strengthens_everybody()
    {
        Tell("give 1030101 100");
        var request = new Release_StrategicsUpgradeSendVo { strategicsType = 511 };
        var row = ContentTables.Store.Get<Release_StrategicsConfigVo>(51100)!;
        var first = _client.Ask<Release_StrategicsUpgradeMessageVo>(request);
        var left = first.resource!.items.Single().itemNum;
        Assert.Equal((51100, row.per_cost, 100 - row.per_cost), (first.strategics!.strategicsId, first.strategics.progress, left));
        Tell("luck good");
        var learnt = _client.Ask<Release_StrategicsUpgradeMessageVo>(request);
        Assert.Equal((51101, 0, -1), (learnt.strategics!.strategicsId, learnt.strategics.progress, learnt.eventId));
        int Gained(Release_GlobalPropertyMessageVo now) => now.hpAdd - _entered.straProps.Find(before => before.type == now.type)!.hpAdd;
        Assert.All(learnt.strategicsProps, p => Assert.Equal(p.type > 0 ? 20 : 0, Gained(p)));
        Assert.Equal(Codes.LevelTooLow, Refusal(new Release_StrategicsUpgradeSendVo { strategicsType = 542 }));
        Tell("bonuses");
        Assert.Equal(20, Gained(_client.Next<Release_PushGlobalPropertyMessageVo>().props[0]));
        var goals = _client.Ask<Release_GetVitalityInfoMessageVo>(new Release_GetVitalityInfoSendVo()).vitaltasks;
        Assert.Equal(2, goals.Find(static goal => goal.taskId == 3)!.progress);
    }

    [Fact]
    public void Troops_arrive_one_after_another_or_at_once_for_gold()
    {
        Tell("supply 60 0");
        var first = _client.Next<Release_GeneralSupplyMessageVo>();
        Assert.Equal((Team[0], 60, 0), (first.generalType, first.needTime, first.passTime));
        Tell("supply 40 1");
        first = _client.Next<Release_GeneralSupplyMessageVo>();
        Assert.Equal((Team[0], 60, 100), (first.generalType, first.needTime, first.totalNeedTime)); // by which clients reckon the price for all
        _realm.Pass(TimeSpan.FromSeconds(60));
        var second = _client.Next<Release_GeneralSupplyMessageVo>();
        Assert.Equal((Team[1], 40, 40), (second.generalType, second.needTime, second.totalNeedTime));
        Tell("set gold 100");
        _realm.Pass(TimeSpan.FromHours(1)); // all have arrived, and the time in which it is free is over
        Assert.Equal(Codes.Over, Refusal(new Release_GeneralGoldSupplementSendVo()));
        Tell("supply 61");
        _client.Ask<Release_GeneralGoldSupplementMessageVo>(new Release_GeneralGoldSupplementSendVo());
        _realm.Pass(TimeSpan.FromSeconds(1));
        Assert.Equal(97, _client.Next<Release_RoleDataPushMsgMessageVo>().role!.gold);
        Tell("supply 60 0");
        Tell("supply 40 1");
        Tell($"clock {DateTime.Parse(Tell("clock"), CultureInfo.InvariantCulture).AddMinutes(2):s}"); // the realm was closed meanwhile
        Assert.Equal(Codes.Over, Refusal(new Release_GeneralGoldSupplementSendVo()));
    }

    [Fact]
    public void Troops_turn_round_when_their_general_leaves()
    {
        Tell("supply 60 0");
        Tell("supply 40 1");
        Tell("supply 20 2");
        for (var i = 0; i < 3; i++) _client.Next<Release_GeneralSupplyMessageVo>();
        Tell($"rob {Team[2]}");
        Assert.Equal(100, _client.Next<Release_GeneralSupplyMessageVo>().totalNeedTime);
        Tell($"rob {Team[0]}");
        var next = _client.Next<Release_GeneralSupplyMessageVo>();
        Assert.Equal((Team[1], 40), (next.generalType, next.totalNeedTime));
        Tell($"rob {Team[1]}");
        Assert.Equal(0, _client.Next<Release_GeneralSupplyMessageVo>().needTime);
        Assert.Equal(Codes.Over, Refusal(new Release_GeneralGoldSupplementSendVo()));
    }
}
