using System.Text.RegularExpressions;
using Game.Alliance;
using Game.Assistant;
using Game.Conquer;
using Game.Fight;
using Game.Login;
using Game.NationArena;
using Game.Salary;
using Game.World;
using Realm;
using Xunit;

/// <summary>Offices, alliances, conquest and the camps' arenas, in a realm with the game's own tables.</summary>
public sealed class NationTests : WithRealm
{
    public NationTests() => Tell("war stop");

    Release_PlayerDataRespMessageVo Begin(int level, int camp)
    {
        _client.Enter("liubei", "刘玄德", level, camp);
        return _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo());
    }

    [Fact]
    public void An_office_held_at_midnight_is_paid_once()
    {
        Assert.Equal(6, Begin(40, 2).fiefSalaryMessageVo!.office);
        Assert.Equal(Codes.NotAvailable, _client.Refusal(new Release_ReceiveSalaryRewardReqSendVo()));
        Tell("set officialPosition 1");
        _realm.Pass(TimeSpan.FromHours(24));
        Assert.Equal((1, false), _client.Next<Release_FiefSalaryMessageVo>() is var due ? (due.office, due.received) : default);
        var paid = _client.Ask<Release_ReceiveSalaryRewardRespMessageVo>(new Release_ReceiveSalaryRewardReqSendVo());
        Assert.Equal((3, true), (paid.rewards.Count, paid.salary!.received));
        Assert.Equal(Codes.Claimed, _client.Refusal(new Release_ReceiveSalaryRewardReqSendVo()));
    }

    [Fact]
    public void What_is_announced_for_a_day_of_the_world_begins_on_that_day()
    {
        var began = new SortedDictionary<int, int>();
        Begin(30, 2);
        Tell("war begin");
        for (var (hour, day) = (19, 1); day <= 7; (hour, day) = hour < 21 ? (hour + 1, day) : (19, day + 1))
        {
            Tell($"clock 2026-05-{11 + day}T{hour}:00:00");
            _realm.Pass(TimeSpan.FromSeconds(20));
            var role = _client.Enter("liubei");
            var world = _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo());
            if (world.conquerMessageVo!.inning > 0) began.TryAdd(1, day);
            if (world.contrywarRemaingTime > 0) began.TryAdd(2, day);
            if (role.nationArenaRoundAwardMessageVo!.openTime > TimeSystemMgr.DateStart) began.TryAdd(4, day);
            if (role.alienInvasionOpenTime > TimeSystemMgr.DateStart) began.TryAdd(5, day);
        }
        Assert.Equal([1, 2, 4, 5], began.Keys);
        Assert.All(began, static opened => Assert.Equal(ContentTables.Store.Get<Release_SysOpenDayConfigVo>(opened.Key)!.openday, opened.Value));
    }

    [Fact]
    public void An_army_is_paid_once_in_each_half_of_the_day()
    {
        Assert.Equal(1, Begin(5, 2).armySalay!.status);
        Assert.Equal(2, _client.Ask<Release_ArmySalaryRewardRespMessageVo>(new Release_ArmySalaryRewardReqSendVo()).salary!.status);
        Assert.Equal(Codes.Claimed, _client.Refusal(new Release_ArmySalaryRewardReqSendVo()));
        _realm.Pass(TimeSpan.FromHours(12));
        Assert.Equal(1, _client.Next<Release_ArmySalaryResp>().salary!.status);
    }

    [Theory]
    [InlineData(27, "100:3000 200:1")]
    [InlineData(17, "100:1500")] // fewer towns, less pay, and nothing of what is only for the great
    [InlineData(37, "100:4500 200:2 300:4")]
    public void Towns_decide_what_an_army_earns(int towns, string expected)
    {
        var row = new Release_ArmysalaryConfigVo
        {
            modulus = 1,
            reward1 = "100|600|100|27|0.05", reward2 = "200|1|0|27|0.1", reward3 = "300|2|0|27|0.1", reward4 = "400|-1|0|27|0",
        };
        row.Init();
        Assert.Equal(expected, string.Join(' ', row.RewardsOf(new() { worldLevel = 24, cityNum2 = towns }, 2).Select(static r => $"{r.Id}:{r.Count}")));
    }

    [Fact]
    public void Allies_fight_on_each_others_side_until_they_hold_enough()
    {
        Begin(30, 2);
        Assert.Equal(0, _client.Ask<Release_GetAllianceCampsMessageVo>(new Release_GetAllianceCampsSendVo()).state);
        Tell("town 302010 nationaldefense 1"); // Wei before a town of Wu
        Assert.False(CanEnter(302010));
        Tell("alliance 1");
        Assert.Equal([2, 3], _client.Next<Release_GetAllianceCampsMessageVo>().allianceCamps);
        Assert.True(CanEnter(302010));
        Tell("alliance");
        Assert.Empty(_client.Next<Release_GetAllianceCampsMessageVo>().allianceCamps);
        Assert.False(CanEnter(302010));

        bool CanEnter(int town) => _client.Ask<Release_GetCityInfoMessageVo>(new Release_GetCityInfoSendVo { cityId = town }).cityInfo!.canEnter;
    }

    [Fact]
    public void Camps_that_ally_break_off_their_siege_and_their_votes()
    {
        Begin(30, 1);
        Tell("town 303010 nationaldefense 1"); // Wei before a town of Wu
        Tell("vote open 1 302010,202030");
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = 303010, type = 1 });
        _client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = 303010 });
        Tell("battle send");
        Tell("alliance 2");
        Assert.Equal([302010], _client.Next<Release_GetAtkCityTaskVotesInfoRespMessageVo>().acvis.Select(static town => town.city));
        Pass(4);
        Assert.Equal((303010, -1), _client.Next<Release_FightRoleLeaveMessageVo>() is var home ? (home.sceneId, home.LeaveLastTime) : default);
        Assert.DoesNotContain("DefenceHeld", Tell("deeds"));
        Assert.DoesNotContain("SiegeWon", Tell("deeds"));
    }

    [Fact]
    public void A_camp_that_grows_too_great_brings_the_others_together_until_it_is_small_again()
    {
        Begin(30, 1);
        int[] towns = [203010, 203020, 203030, 203040, 204010, 204020, 204030, 204040];
        foreach (var town in towns.SkipLast(1)) Tell($"town take {town} 1");
        Tell("town 102010 rebellion");
        Tell($"town take {towns[^1]} 1");
        Assert.Equal(0, _client.Ask<Release_GetAllianceCampsMessageVo>(new Release_GetAllianceCampsSendVo()).state);
        Tell("town 102010 peace"); // which counts again
        Assert.Equal([2, 3], _client.Next<Release_GetAllianceCampsMessageVo>().allianceCamps);
        foreach (var town in towns.Concat([102010, 102020, 102030, 103010, 103020, 103030])) Tell($"town take {town} 2");
        Assert.Equal(0, _client.Next<Release_GetAllianceCampsMessageVo>().state);
    }

    [Fact]
    public void A_region_is_conquered_claimed_once_and_followed_by_the_next()
    {
        Begin(40, 1);
        while (!Regex.IsMatch(Tell("conquest"), "([0-9])/\\1")) { }
        Release_ConquerMessageVo now;
        do now = _client.Next<Release_ConquerMessageVo>();
        while (!now.conquered);
        Assert.Equal(5, now.conqueredCitys.Count);
        Assert.NotEmpty(_client.Ask<Release_GetConquerRewardMsgVo>(new Release_GetConquerRewardReq()).itemMessageVos);
        Assert.Equal(Codes.Claimed, _client.Refusal(new Release_GetConquerRewardReq()));
        Tell("level 60");
        Tell("clock 2026-05-20");
        _realm.Pass(TimeSpan.FromSeconds(1));
        Release_ConquerMessageVo next;
        do next = _client.Next<Release_ConquerMessageVo>();
        while (next.inning <= now.inning);
        Assert.Equal((now.inning + 1, false), (next.inning, next.conquered));
        Assert.NotEqual(now.oblastid, next.oblastid);
        Assert.Empty(next.conqueredCitys);
    }

    /// <summary>Fifteen minutes are enough for a lord of the least level and his friends, but not for much more.</summary>
    [Fact]
    public void All_levels_of_an_arena_can_be_won_in_one_evening()
    {
        Begin(20, 1);
        var seconds = 0;
        for (var level = 1; level <= 10; level++)
        {
            var outcome = Regex.Match(Tell($"contest foresee {level}"), "fallen ([0-9]+)");
            Assert.True(outcome.Success, $"level {level} holds out");
            seconds += int.Parse(outcome.Groups[1].Value);
        }
        Assert.InRange(seconds, 400, 900);
    }

    [Fact]
    public void What_nobody_claimed_of_a_contest_is_paid_when_the_next_begins()
    {
        Begin(30, 1);
        Tell("contest");
        Tell("contest");
        Tell("contest");
        Release_NationArenaRoundAwardMessageVo round;
        do round = _client.Next<Release_CountryArenaUpdateNotifyMessageVo>().messageVo!;
        while (round.roundLevel < 2);
        var claimed = _client.Ask<Release_RecieveNationArenaLevelReAwardMessageVo>(new Release_RecieveNationArenaLevelReAwardSendVo());
        Assert.Equal((2, 1), (claimed.messageVo!.roundLevel, claimed.messageVo.minRoundLevel));
        Tell("contest end");
        Assert.Equal(2, _client.Next<Release_CountryArenaOverNotifyMessageVo>().curLevel);
        Tell("contest");
        Assert.NotEmpty(_client.Next<Game.Item.Release_PushShowItemsMessageVo>().showItems);
        Assert.Equal((0, 0), _client.Next<Release_CountryArenaUpdateNotifyMessageVo>().messageVo is { } anew ? (anew.roundLevel, anew.minRoundLevel) : default);
        Assert.Equal(Codes.NotReached, _client.Refusal(new Release_RecieveNationArenaLevelReAwardSendVo()));
    }
}
