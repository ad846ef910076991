using Game.Fight;
using Game.Flag;
using Game.Login;
using Game.Strategics;
using Realm;
using Xunit;

/// <summary>Army flags in a realm with the game's own tables.</summary>
public sealed class FlagTests : WithRealm
{
    const int National = 7010100, Tortoise = 7020100, Tiger = 7040100, Dragon = 7050100, Silver = 1000002, Books = 1030101;

    readonly PlayerEnterMessageVo _entered;

    public FlagTests() => _entered = _client.Enter("liubei", "刘玄德", 11, 2);

    T Told<T>(string command) where T : Release_BaseMessageVo
    {
        _realm.Host.Command(command);
        return _client.Next<T>();
    }

    Release_UpgradeArmyFlagRespMessageVo Upgrade(int row) =>
        _client.Ask<Release_UpgradeArmyFlagRespMessageVo>(new Release_UpgradeArmyFlagReqSendVo { flagID = row });
    int Refusal(int row) => _client.Refusal(new Release_UpgradeArmyFlagReqSendVo { flagID = row });
    static int AttackOf(List<Release_GlobalPropertyMessageVo> props) =>
        Assert.Single(props.Where(static p => p.type is >= 1 and <= 5).Select(static p => p.atkAdd).Distinct());

    [Fact]
    public void Level_twelve_raises_the_national_flag_over_the_army()
    {
        Assert.Equal(Codes.BadRequest, Refusal(National));
        var raised = Told<Release_ArmyFlagPushMessageVo>("level 12");
        Assert.Equal((National, National, 8), (raised.flag!.flagConfigId, raised.role!.armyFlagId, AttackOf(raised.props)));
    }

    [Fact]
    public void The_national_flag_costs_its_price_also_when_it_fails()
    {
        _realm.Host.Command("level 12");
        _realm.Host.Command("set coin 100000");
        Assert.Equal(Codes.NotEnough, Refusal(National)); // no books, and the silver is kept
        _realm.Host.Command($"give {Books} 10");
        _realm.Host.Command("luck good");
        var risen = Upgrade(National);
        Assert.Equal((National + 1, true, 12), (risen.flag!.flagConfigId, risen.succeed, AttackOf(risen.props)));
        Assert.Equal(99800, risen.res?.role?.coin ?? risen.role!.coin);
        Assert.Equal(Codes.BadRequest, Refusal(National)); // a second click
        _realm.Host.Command("luck bad");
        var failed = Upgrade(National + 1);
        Assert.Equal((National + 1, 1, false, 99200), (failed.flag!.flagConfigId, failed.flag.upgradeTime, failed.succeed, failed.res!.role!.coin));
    }

    [Fact]
    public void The_shown_flag_follows_into_the_next_state_and_an_older_one_stays()
    {
        _realm.Host.Command("level 12");
        _realm.Host.Command("set coin 1000000");
        _realm.Host.Command($"give {Books} 100");
        _realm.Host.Command("luck good");
        _realm.Host.Command($"flag {National + 10}");
        Assert.Equal(National + 100, Upgrade(National + 10).role!.armyFlagId);
        Assert.Equal(Codes.NotReached, _client.Refusal(new Release_ChangeArmyFlagReqSendVo { flagID = National + 200 }));
        Assert.Equal(Codes.NotFound, _client.Refusal(new Release_ChangeArmyFlagReqSendVo { flagID = Tortoise }));
        Assert.Equal(National, _client.Ask<Release_ChangeArmyFlagRespMessageVo>(new Release_ChangeArmyFlagReqSendVo { flagID = National }).role!.armyFlagId);
        _realm.Host.Command($"flag {National + 110}");
        Assert.False(Upgrade(National + 110).role!.ContainFieldInfo("armyFlagId"));
    }

    [Fact]
    public void Time_online_raises_the_tiger_up_to_the_days_cap()
    {
        _realm.Host.Command($"give {Tiger}");
        _realm.Pass(TimeSpan.FromMinutes(45));
        Assert.Equal(Codes.NotReached, Refusal(Tiger));
        _realm.Pass(TimeSpan.FromMinutes(5));
        var risen = Upgrade(Tiger);
        Assert.Equal((Tiger + 1, 100, 0), (risen.flag!.flagConfigId, risen.flag.dayexp, risen.flag.levelexp));
        _realm.Pass(TimeSpan.FromHours(8));
        risen = Upgrade(Tiger + 1);
        Assert.Equal((600, 200), (risen.flag!.dayexp, risen.flag.levelexp));
        _realm.Pass(TimeSpan.FromHours(4)); // past midnight
        var midnight = _client.Next<Release_ArmyFlagPushMessageVo>().flag!;
        Assert.Equal((0, 200), (midnight.dayexp, midnight.levelexp));
        Assert.True(midnight.expStartTime > risen.flag.expStartTime);
    }

    [Theory]
    [InlineData(5, 0)]
    [InlineData(104, 100)] // the next state hasn't got as far yet
    public void In_a_siege_the_flag_helps_his_generals_and_the_dragon_grows(int reached, int shown)
    {
        const int town = 202030;
        foreach (var command in (string[])["level 12", $"flag {National + reached}", $"set armyFlagId {National + shown}", $"give {Dragon}", "war stop",
            $"town {town} nationaldefense 2"])
            _realm.Host.Command(command);
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = town, type = 1 });
        _client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = town });
        _client.Ask<Release_PlayerDispatchRespMessageVo>(new Release_PlayerDispatchReqSendVo { generalType = _entered.team!.generalTypes[0] });
        _realm.Host.Command("siege share 0 400");
        Pass(4);
        while (!_client.Next<Release_SceneSyncNotifyMessageVo>().moveList.Exists(s => s.roleid == _entered.role!.roleid && s.addBuffs.Contains(30701))) { }
        var dragon = _client.Next<Release_ArmyFlagPushMessageVo>().flag!;
        Assert.Equal((Dragon, 300, 300), (dragon.flagConfigId, dragon.dayexp, dragon.levelexp));
        _client.Send(new Release_ChangeArmyFlagReqSendVo { flagID = Dragon });
        while (_client.Next<Release_PushFightRoleMessageVo>().fightRole!.strategicsFlagLevel != Dragon) { }
    }
}
