using System.Text.RegularExpressions;
using Game.AlienInvasion;
using Game.Fight;
using Game.General;
using Game.Item;
using Game.Login;
using Game.Rank;
using Game.World;
using Realm;
using Xunit;

/// <summary>Sieges as a client meets them, in a realm with the game's own tables.</summary>
public sealed class SiegeTests : WithRealm
{
    const int Town = 202030, OwnTown = 103010;

    readonly PlayerEnterMessageVo _entered;

    public SiegeTests()
    {
        _entered = _client.Enter("caocao", "曹孟德", 20, 1);
        Tell("war stop");
        Tell($"town {Town} nationaldefense 1");
        Tell($"town {OwnTown} nationaldefense 2");
    }

    /// <summary>Everything up to the first of a kind, itself included.</summary>
    List<Release_BaseMessageVo> Until<T>() where T : Release_BaseMessageVo
    {
        var all = new List<Release_BaseMessageVo>();
        while (all.LastOrDefault() is not T) all.Add((_client.Receive() ?? throw new IOException("closed")).Message!);
        return all;
    }

    Release_SceneSyncNotifyMessageVo Enter(int town, int type = 1)
    {
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = town, type = type });
        _client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = town });
        return _client.Next<Release_SceneSyncNotifyMessageVo>();
    }

    void Dispatch()
    {
        foreach (var type in _entered.team!.generalTypes)
            _client.Ask<Release_PlayerDispatchRespMessageVo>(new Release_PlayerDispatchReqSendVo { generalType = type });
    }

    /// <summary>Sends whoever is rested, again and again.</summary>
    void Press(Func<bool> until)
    {
        for (var i = 0; i < 200 && !until(); i++)
        {
            foreach (var type in _entered.team!.generalTypes) _client.Send(new Release_PlayerDispatchReqSendVo { generalType = type });
            Pass(5);
        }
    }

    bool Rages()
    {
        try { return Tell($"siege {Town}") != ""; }
        catch (OperatorException) { return false; }
    }

    int Camp() => _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).citys.Find(c => c.cityid == Town)!.camp;

    [Fact]
    public void Whoever_is_seen_fighting_is_online()
    {
        Enter(Town);
        var fellows = Regex.Matches(Tell($"siege {Town}"), @"(\S+) (attack|def): ")
            .SelectMany(fellow => _client.Ask<Release_SearchFriendMessageVo>(new Release_SearchFriendReq { name = fellow.Groups[1].Value }).friendList).ToList();
        Assert.NotEmpty(fellows);
        Assert.All(fellows, static fellow => Assert.True(fellow.online));
    }

    [Fact]
    public void Who_enters_is_told_his_place_before_he_sees_the_field()
    {
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = Town, type = 1 });
        _client.Send(new Release_PlayerEnterSceneOKReqVo { sceneId = Town });
        var told = Until<Release_SceneSyncNotifyMessageVo>().SkipWhile(m => m is not Release_PlayerEnterSceneOKRespVo).ToList();
        var state = told.OfType<Release_FightInfoWatchMessageVo>().Single();
        Assert.Equal((Town, (int)EBattleState.battle, (int)EGroupCamp.attack, 5), (state.sceneId, state.state, state.camp, state.selfMaxNum));
        Assert.Contains(told.OfType<Release_PushFightRoleListMessageVo>().Single().fightRoles, r => r.roleid == _entered.role!.roleid && r.location >= 0);
        Assert.True(told.OfType<Release_FightRoleAngerMessageVo>().Single().needAnger > 0);
        Assert.Equal(_entered.team!.generalTypes, told.OfType<Release_FightGeneralsCommanderMessageVo>().Single().generalTypes);
        Assert.Single(told.OfType<Release_AtkCityInfoMessageVo>());
        var field = (Release_SceneSyncNotifyMessageVo)told[^1];
        var wall = field.enterList.Single(u => u.eBattleCamp == EBattleCamp.wall);
        Assert.True(field.isFirst && wall.hp > 0 && wall.hp <= wall.countHp && field.enterList.Count > 10);
        Assert.False(Enter(Town).isFirst);
    }

    [Fact]
    public void Sent_generals_bring_a_town_down_and_its_conqueror_is_paid()
    {
        Enter(Town);
        Tell($"siege reserve {Town} 300 0");
        Dispatch();
        Press(() => !Tell($"siege {Town}").Split("felled")[0].Contains(" 0 damage"));
        Tell($"siege wall {Town} 1");
        Press(() => !Rages());
        var told = Until<Release_FightOverNotifyMessageVo>();
        var steps = told.OfType<Release_SceneSyncNotifyMessageVo>().ToList();
        var entered = steps.SelectMany(s => s.enterList).Select(u => u.id).ToList();
        Assert.Equal(entered.Count, entered.Distinct().Count());
        var begun = steps.SelectMany(s => s.startAttackList).Select(a => a.attackId).ToHashSet();
        Assert.True(begun.Count > 50 && steps.SelectMany(s => s.endAttackList).All(a => begun.Contains(a.attackId)));
        Assert.DoesNotContain(steps.SelectMany(s => s.moveList), m => m.curPoint == PosPoint.Zero);
        Assert.Equal(Town, _client.Next<Release_AtkCityAwardInfoNotifyMessageVo>().info!.cityId);
        Assert.Equal(1, Camp());
    }

    [Fact]
    public void Who_has_opened_all_his_boxes_is_told_that_no_more_come()
    {
        Enter(Town);
        Tell("siege share 50000");
        Release_ReciveAtkCityRankAwardMessageVo Open() => _client.Ask<Release_ReciveAtkCityRankAwardMessageVo>(new Release_ReciveAtkCityRankAwardSendVo { sceneId = Town });
        Assert.True((int[])[Open().aci!.nextAwardId, Open().aci!.nextAwardId, Open().aci!.nextAwardId] is [> 0, > 0, 0]);
    }

    [Fact]
    public void A_town_whose_neighbours_have_all_fallen_gets_no_fresh_soldiers()
    {
        CutOff();
        var told = Arrive();
        Assert.Single(told.OfType<Release_CityInterruptNotifyMessageVo>());
        var wave = told.OfType<Release_FightMonsterRefreshMessageVo>().Last();
        Assert.Equal((0, 0), (wave.num, wave.people));
    }

    [Fact]
    public void Who_looks_at_another_battle_hears_that_his_town_is_cut_off_when_he_comes_back()
    {
        Enter(Town);
        Enter(OwnTown, 2);
        CutOff();
        Pass(0.2f);
        Assert.DoesNotContain(Until<Release_SceneSyncNotifyMessageVo>(), static m => m is Release_CityInterruptNotifyMessageVo);
        Assert.Single(Arrive().OfType<Release_CityInterruptNotifyMessageVo>());
    }

    void CutOff()
    {
        foreach (var neighbour in (int[])[203020, 203040, 203080, 204020]) Tell($"town take {neighbour} 1");
    }

    /// <summary>What somebody is told up to his first sight of the town.</summary>
    List<Release_BaseMessageVo> Arrive()
    {
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = Town, type = 1 });
        _client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = Town });
        return Until<Release_SceneSyncNotifyMessageVo>();
    }

    [Fact]
    public void Who_joins_the_fight_that_he_watches_is_not_shown_tactics_again()
    {
        Enter(Town, 2);
        do Pass(0.2f); while (!_client.Next<Release_SceneSyncNotifyMessageVo>().moveList.Exists(static unit => unit.addBuffs.Count > 0));
        using var other = new RealmClient(_realm.Host);
        other.Enter("liubei", "刘玄德", 20, 2);
        other.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = Town, type = 2 });
        other.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = Town });
        Assert.NotEmpty(other.Next<Release_SceneSyncNotifyMessageVo>().moveList);
        Assert.Empty(Enter(Town).moveList);
    }

    [Fact]
    public void A_wall_is_stormed_before_its_gate()
    {
        const int Gate = 39, HalfOfTheFront = 10;
        var wall = Enter(Town, 2).enterList.Single(u => u.eBattleCamp == EBattleCamp.wall).id;
        Tell($"siege reserve {Town} 300 0");
        Dictionary<long, int> places = [];
        List<int> struck = [];
        for (var step = 0; step < 1200; step++)
        {
            Pass(0.2f);
            var news = _client.Next<Release_SceneSyncNotifyMessageVo>();
            foreach (var unit in news.enterList.Concat(news.moveList)) places[unit.id] = unit.nextPoint == PosPoint.Zero ? unit.x : unit.x2;
            struck.AddRange(news.startAttackList.Where(a => a.hurtList[0].targetBid == wall && places.ContainsKey(a.attacker)).Select(a => places[a.attacker]));
        }
        Assert.True(struck.Count > 50);
        Assert.All(struck, x => Assert.InRange(x, Gate - HalfOfTheFront, Gate + HalfOfTheFront));
    }

    [Theory]
    [InlineData(Town)]
    [InlineData(OwnTown)] // where his ram waits behind the wall
    public void Whose_troops_are_used_up_fights_on_as_long_as_he_can_feed_more(int town)
    {
        const int Ram = 21506;
        var order = new Release_PlayerDispatchReqSendVo { generalType = _entered.team!.generalTypes[0] };
        bool Obeys() => _client.Ask<Release_PlayerDispatchRespMessageVo>(order).ret == 0;
        string IsTold(string word)
        {
            var told = _client.Next<Release_UseItemMessageVo>().msg;
            Assert.Contains(word, told);
            return told[(told.IndexOf(word) + word.Length)..];
        }

        string Eaten()
        {
            while (true)
                if (_client.Next<Release_PushShowItemsMessageVo>().showItems.Find(static item => item.itemId == Release_Const.ITEM_FOOD) is { } grain) return $"{grain.itemNum}";
        }

        Assert.True(_entered.generals.Exists(static g => g.type == Ram));
        _client.Ask<Release_GeneralTeamChangeMessageVo>(new Release_GeneralTeamChangeSendVo { generalTypes = [order.generalType, Ram] });
        Enter(town);
        Assert.True(Obeys());
        Tell("set food 0");
        Tell("siege spent");
        Assert.False(Obeys());
        Pass(20);
        IsTold("无粮不发援兵"); // also who never had any
        Tell("set food 20000");
        Pass(20);
        var price = IsTold("援兵将至，耗粮");
        Assert.Equal(price, Eaten());
        Assert.True(Obeys());
        Assert.False(Obeys());
        Tell("siege spent");
        Tell("set food 0");
        Pass(20);
        IsTold("无粮不发援兵");
        Assert.False(Obeys());
    }

    [Fact]
    public void A_general_who_joins_the_team_during_a_battle_can_be_sent()
    {
        using var young = new RealmClient(_realm.Host);
        var entered = young.Enter("liubei", "刘玄德", 1, 1);
        young.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = Town, type = 1 });
        young.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = Town });
        Tell("give @刘玄德 1000006 1000");
        var team = (int[])[.. entered.team!.generalTypes[..4], entered.generals.Find(g => g.state == (int)EGeneralState.idle)!.type];
        young.Ask<Release_GeneralTeamChangeMessageVo>(new Release_GeneralTeamChangeSendVo { generalTypes = team });
        Assert.Equal(team[4], young.Ask<Release_PlayerDispatchRespMessageVo>(new Release_PlayerDispatchReqSendVo { generalType = team[4] }).generalType);
    }

    [Fact]
    public void Changing_the_team_during_a_battle_brings_no_more_troops_than_one_team_has()
    {
        const int Newcomer = 21101;
        var team = _entered.team!.generalTypes;
        int LeftOf(int first, int type)
        {
            _client.Ask<Release_GeneralTeamChangeMessageVo>(new Release_GeneralTeamChangeSendVo { generalTypes = [first, .. team[1..]] });
            var told = _client.Next<Release_FightGeneralsCommanderMessageVo>();
            return told.generalCommands[told.generalTypes.IndexOf(type)];
        }

        Tell($"give {Newcomer}00");
        Enter(Town);
        Dispatch();
        var left = LeftOf(Newcomer, Newcomer);
        Assert.True(left > 0);
        Assert.Equal(0, LeftOf(team[0], Newcomer));
        Assert.Equal(left, LeftOf(Newcomer, Newcomer));
    }

    [Fact]
    public void A_defence_that_holds_sends_the_attackers_home()
    {
        Enter(Town);
        Dispatch();
        Tell($"battle end {Town} held");
        Pass(1);
        Assert.False(_client.Next<Release_DecisiveFightOverMessageVo>().isWin);
        Assert.Equal(2, Camp());
        Assert.Equal(Codes.NotAvailable, _client.Refusal(new Release_PlayerDispatchReqSendVo { generalType = _entered.team!.generalTypes[0] }));
    }

    [Fact]
    public void A_defender_as_strong_as_the_town_makes_a_difference()
    {
        foreach (var type in _entered.team!.generalTypes) Tell($"advance {type} 6");
        Enter(OwnTown);
        for (var i = 0; i < 100; i++)
        {
            foreach (var type in _entered.team.generalTypes) _client.Send(new Release_PlayerDispatchReqSendVo { generalType = type });
            Pass(4);
        }
        var own = Tell($"siege {OwnTown}").Split(", ").SkipWhile(static part => !part.StartsWith("曹孟德")).Skip(2).First();
        Assert.True(int.Parse(own.Split(' ')[0]) >= 20, own);
    }

    [Fact]
    public void Troops_leave_after_a_while_or_at_once_for_gold()
    {
        Release_FightRoleLeaveMessageVo Own()
        {
            while (true)
                if (_client.Next<Release_FightRoleLeaveMessageVo>() is var left && left.leaveRoleId == _entered.role!.roleid) return left;
        }

        Enter(Town);
        Dispatch();
        Assert.Equal(Codes.FightsElsewhere, _client.Refusal(new Release_PlayerEnterSceneReqSendVo { sceneId = OwnTown, type = 1 })); // his troops are here
        _client.Send(new Release_PlayerLeaveSceneReqSendVo { type = 1, sceneId = Town });
        Assert.True(Own().LeaveLastTime > 0);
        Pass(12);
        Assert.Equal(-1, Own().LeaveLastTime);
        Tell("supply end");
        Assert.True(Enter(Town).isFirst);
        _client.Send(new Release_PlayerLeaveSceneReqSendVo { type = 2, sceneId = Town });

        Enter(OwnTown);
        Tell("set gold 0");
        Assert.Equal(Codes.NotEnough, _client.Refusal(new Release_PlayerLeaveSceneReqSendVo { type = 2, sceneId = OwnTown }));
        Tell("set gold 100");
        _client.Send(new Release_PlayerLeaveSceneReqSendVo { type = 2, sceneId = OwnTown });
        Assert.Equal(-1, Own().LeaveLastTime);

        Assert.True(Enter(Town, 2).isFirst);
        _client.Send(new Release_PlayerLeaveSceneReqSendVo { type = 0, sceneId = Town });
        Assert.Equal(-1, Own().LeaveLastTime);
    }

    [Fact]
    public void Who_has_lost_troops_gets_fresh_ones_before_he_fights_again()
    {
        Enter(Town);
        _client.Ask<Release_PlayerDispatchRespMessageVo>(new Release_PlayerDispatchReqSendVo { generalType = _entered.team!.generalTypes[0] });
        for (var i = 0; i < 300 && Tell($"siege {Town}").Contains("曹孟德 attack: 1"); i++) Pass(2);
        Tell("set gold 100");
        _client.Send(new Release_PlayerLeaveSceneReqSendVo { type = 2, sceneId = Town });
        var supply = _client.Next<Release_GeneralSupplyMessageVo>();
        Assert.Equal((_entered.team.generalTypes[0], true), (supply.generalType, supply.needTime > 0));
        int Join()
        {
            _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = Town, type = 1 });
            _client.Send(new Release_PlayerEnterSceneOKReqVo { sceneId = Town });
            return _client.Next<Release_FightInfoWatchMessageVo>().state;
        }

        Assert.Equal((int)EBattleState.watch, Join());
        Pass(supply.totalNeedTime + 1);
        Assert.Equal((int)EBattleState.battle, Join());
    }

    [Fact]
    public void Before_a_full_field_players_wait_their_turn()
    {
        Enter(Town, 2);
        Tell($"siege full {Town} 1");
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = Town, type = 1 });
        _client.Send(new Release_PlayerEnterSceneOKReqVo { sceneId = Town });
        (int, int) State() => _client.Next<Release_FightInfoWatchMessageVo>() is var state ? (state.state, state.waits) : default;
        while (State() != ((int)EBattleState.wait, 1)) { }
        Assert.Equal(Codes.NotAvailable, _client.Refusal(new Release_PlayerDispatchReqSendVo { generalType = _entered.team!.generalTypes[0] }));
        Enter(OwnTown, 2); // he looks on there meanwhile
        _client.Ask<Release_PlayerLeaveSceneRespMessageVo>(new Release_PlayerLeaveSceneReqSendVo { type = 0, sceneId = OwnTown });
        Pass(30);
        Assert.Equal(((int)EBattleState.wait, 0), State());
        Assert.Equal(((int)EBattleState.battle, 0), State());
        Dispatch();
    }

    [Fact]
    public void A_tactic_costs_anger_and_items_work_once_in_a_while()
    {
        Enter(Town);
        Assert.Equal(30208, _client.Refusal(new Release_PlayerTacticsReqSendVo { type = 1 }));
        Tell("anger");
        Assert.Equal(30209, _client.Refusal(new Release_PlayerTacticsReqSendVo { type = 1 })); // nobody is there to carry it out
        Dispatch();
        Pass(2);
        _client.Ask<Release_PlayerTacticsRespMessageVo>(new Release_PlayerTacticsReqSendVo { type = 1 });
        Tell("give 1100101 2");
        var tower = new Release_PlayerFightItemReqSendVo { itemId = 1100101 };
        _client.Ask<Release_PlayerFightItemRespMessageVo>(tower);
        Assert.Equal(Codes.TooSoon, _client.Refusal(tower));
        Tell("give 1010201 1");
        Assert.Equal(Codes.NobodyThere, _client.Refusal(new PlayerLightningReqSendVo { x = 1, y = 1 }));
        Pass(1);
        bool IsTower(Release_SpriteMessageVo unit) => unit.spriteId % 10 == 1 && unit.spriteId / 10000 == 590 && unit.location == 0;
        while (!_client.Next<Release_SceneSyncNotifyMessageVo>().enterList.Exists(IsTower)) { }
    }

    [Theory]
    [InlineData(1020401)]
    [InlineData(1020402)]
    public void Engines_that_are_ordered_to_the_wall_learn_what_their_lord_reads_over_them(int order)
    {
        string Experience() => Tell("standing").Split(' ')[1];
        Enter(Town);
        Dispatch();
        Tell($"give {order} 1");
        var before = Experience();
        _client.Ask<Release_PlayerFightItemRespMessageVo>(new Release_PlayerFightItemReqSendVo { itemId = order });
        Assert.NotEqual(before, Experience());
    }

    [Theory]
    [InlineData(1020102, 30505)] // stones
    [InlineData(1020202, 30403)] // oil
    [InlineData(1020302, 30506)] // arrows
    public void What_is_thrown_is_seen_on_those_whom_it_hits(int item, int state)
    {
        Enter(Town);
        Tell($"give {item} 1");
        _client.Ask<Release_PlayerFightItemRespMessageVo>(new Release_PlayerFightItemReqSendVo { itemId = item });
        Pass(1);
        while (!_client.Next<Release_SceneSyncNotifyMessageVo>().moveList.Exists(u => u.addBuffs.Contains(state))) { }
    }

    [Fact]
    public void Stones_fall_where_their_lord_fights_and_not_somewhere_on_the_field()
    {
        const int Stones = 1020103, Falling = 30505, Seen = 12;
        Enter(Town);
        Dispatch();
        Pass(5);
        Tell($"give {Stones} 1");
        var own = Enter(Town).enterList.FindAll(unit => unit.roleid == _entered.role!.roleid);
        _client.Ask<Release_PlayerFightItemRespMessageVo>(new Release_PlayerFightItemReqSendVo { itemId = Stones });
        Pass(1);
        List<Release_SpriteMessageVo> struck;
        while ((struck = _client.Next<Release_SceneSyncNotifyMessageVo>().moveList.FindAll(static unit => unit.addBuffs.Contains(Falling))).Count == 0) { }
        Assert.All(struck, unit => Assert.Contains(own, general => PosPointUtil.Distance(general.curPoint, unit.curPoint) <= Seen));
    }

    [Theory]
    [InlineData(1020405)] // volunteers
    [InlineData(1100204)] // a strong guard
    public void Who_is_called_to_the_wall_earns_merit_for_his_lord(int order)
    {
        const int OfHelpers = 3;
        Enter(OwnTown);
        Tell($"give {order} 1");
        _client.Ask<Release_PlayerFightItemRespMessageVo>(new Release_PlayerFightItemReqSendVo { itemId = order });
        Pass(150);
        while (_client.Next<Release_PushShowItemsMessageVo>() is not { type: OfHelpers } news || !news.showItems.Exists(static item => item.itemId == Release_Const.ITEM_EXPLOIT)) { }
    }

    [Fact]
    public void A_tactic_for_the_whole_army_lifts_those_around_the_general_each_time()
    {
        const int Councillor = 21226, Officer = 21122, AttackRaised = 30401;
        foreach (var type in (int[])[Councillor, Officer]) Tell($"give {type}00");
        var team = new int[_entered.team!.generalTypes.Length];
        (team[0], team[1]) = (Councillor, Officer);
        _client.Ask<Release_GeneralTeamChangeMessageVo>(new Release_GeneralTeamChangeSendVo { generalTypes = team });
        Enter(Town);
        foreach (var type in (int[])[Councillor, Officer])
            _client.Ask<Release_PlayerDispatchRespMessageVo>(new Release_PlayerDispatchReqSendVo { generalType = type });
        Pass(1);
        Tell("anger");
        for (var use = 0; use < 2; use++)
        {
            _client.Ask<Release_PlayerTacticsRespMessageVo>(new Release_PlayerTacticsReqSendVo { type = 1 });
            Pass(1);
            var lifted = new HashSet<long>();
            while (lifted.Count < 2)
            {
                var news = _client.Next<Release_SceneSyncNotifyMessageVo>().moveList;
                lifted.UnionWith(news.Where(u => u.roleid == _entered.role!.roleid && u.addBuffs.Contains(AttackRaised)).Select(static u => u.id));
            }
        }
    }

    [Fact]
    public void Rebels_are_put_down_by_their_own_people()
    {
        Tell($"town {OwnTown} rebellion");
        Enter(OwnTown);
        Dispatch();
        Tell($"battle end {OwnTown} fallen");
        Pass(1);
        Until<Release_FightOverNotifyMessageVo>();
        var town = _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).citys.Find(c => c.cityid == OwnTown)!;
        Assert.Equal((1, (int)EM_CityStatus.Peace), (town.camp, town.status));
    }

    [Fact]
    public void Who_comes_back_is_led_to_his_troops_and_enemies_see_each_other()
    {
        Enter(Town);
        Dispatch();
        using var enemy = new RealmClient(_realm.Host);
        var other = enemy.Enter("liubei", "刘玄德", 20, 2);
        enemy.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = Town, type = 1 });
        enemy.Send(new Release_PlayerEnterSceneOKReqVo { sceneId = Town });
        Assert.Equal((int)EGroupCamp.def, enemy.Next<Release_FightInfoWatchMessageVo>().camp);
        var seen = enemy.Next<Release_SceneSyncNotifyMessageVo>().enterList;
        Assert.Equal(5, seen.Count(u => u.roleid == _entered.role!.roleid && u.eGroupCamp == EGroupCamp.attack));
        while (_client.Next<Release_PushFightRoleMessageVo>().fightRole!.roleid != other.role!.roleid) { }

        enemy.Dispose();
        _realm.Pass(TimeSpan.FromSeconds(1));
        using var again = new RealmClient(_realm.Host);
        again.Enter("liubei");
        again.Send(new Release_PlayerDataReqSendVo());
        Assert.Equal((Town, (int)EBattleState.battle), again.Next<Release_FightInfoWatchMessageVo>() is var state ? (state.sceneId, state.state) : default);
    }

    /// <summary>A step takes a second at most; whoever takes no other is told to stand.</summary>
    [Fact]
    public void Nobody_runs_on_the_spot()
    {
        const int Steps = 300, Longest = 7;
        Enter(Town, 2);
        Pass(Steps / 5);
        Dictionary<long, int> running = [];
        for (var step = 0; step < Steps; step++)
        {
            var news = _client.Next<Release_SceneSyncNotifyMessageVo>();
            foreach (var unit in news.moveList)
                if (unit.nextPoint == PosPoint.Zero) running.Remove(unit.id);
                else running[unit.id] = step;
            foreach (var unit in news.leaveList) running.Remove(unit.id);
            Assert.DoesNotContain(running.Values, since => step - since > Longest);
        }
    }

    [Fact]
    public void The_same_seed_brings_the_same_fight()
    {
        string Fight(SiegeTests at)
        {
            at.Enter(Town);
            at.Dispatch();
            at.Pass(60);
            return at.Tell($"siege {Town}");
        }

        using var again = new SiegeTests();
        Assert.Equal(Fight(this), Fight(again));
    }

    [Fact]
    public void Aliens_raid_a_town_until_their_time_is_over()
    {
        Tell($"town {OwnTown} invade");
        Assert.True(_client.Next<Release_AlienInvasionOpenNotifyMessageVo>().opentime > DateTime.MinValue);
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = OwnTown, type = 1 });
        _client.Send(new Release_PlayerEnterSceneOKReqVo { sceneId = OwnTown });
        var raid = _client.Next<Release_AlienRefreshAdvanceNotifyMessageVo>();
        Dispatch();
        Pass(10);
        Assert.Equal(raid.num, _client.Next<Release_AlienFightTipNotifyMessageVo>().index == 0 ? Aliens().Count : -1);
        Tell($"siege reserve {OwnTown} 0 5000");
        Pass(120);
        Assert.Equal(1, _client.Next<Release_AlienFightTipNotifyMessageVo>().index);
        Assert.Contains(Aliens(), u => u.spriteId % 100 == 7 && u.location == 0);
        Tell("clock 2026-05-12 13:30");
        Pass(1);
        var end = Until<Release_AlienFightOverNotifyMessageVo>();
        Assert.True(((Release_AlienFightOverNotifyMessageVo)end[^1]).victory);
        Assert.Contains(end.OfType<Release_SceneSyncNotifyMessageVo>(), s => s.leaveList.Exists(u => u.GetSpriteState == ESpriteState.retreat));

        List<Release_SpriteMessageVo> Aliens()
        {
            while (true)
            {
                var come = _client.Next<Release_SceneSyncNotifyMessageVo>().enterList.FindAll(u => u.eGroupCamp == EGroupCamp.attack);
                if (come.Count > 0) return come;
            }
        }
    }

    [Theory]
    [InlineData(Town, 1, "fallen", true, 1)]
    [InlineData(OwnTown, 2, "fallen", false, 2)]
    [InlineData(OwnTown, 2, "held", true, 1)]
    public void In_a_decisive_battle_each_camp_has_a_wall_and_hears_its_own_end(int town, int attacker, string outcome, bool wins, int owner)
    {
        Tell($"level 30");
        Tell($"town {town} decisivebattle {attacker}");
        var walls = Enter(town).enterList.FindAll(u => u.eBattleCamp == EBattleCamp.wall);
        Assert.Equal([EGroupCamp.def, EGroupCamp.attack], walls.Select(w => w.eGroupCamp));
        Assert.InRange(walls[1].x, 65, 75); // stormed before its gate, not at its far end
        Dispatch();
        Pass(60);
        Tell($"battle end {town} {outcome}");
        Pass(1);
        Assert.Equal(wins, _client.Next<Release_DecisiveFightOverMessageVo>().isWin);
        Assert.Equal(owner, _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).citys.Find(c => c.cityid == town)!.camp);
    }

    [Fact]
    public void A_decisive_battle_goes_on_while_nobody_looks()
    {
        Tell("level 30");
        Tell($"town {Town} decisivebattle 1");
        _realm.Pass(TimeSpan.FromMinutes(20));
        var info = _client.Ask<Release_GetCityInfoMessageVo>(new Release_GetCityInfoSendVo { cityId = Town }).cityInfo!;
        Assert.InRange(100L * info.hp / info.maxhp, 40, 95); // its window shows the wall as the map does
        var walls = Enter(Town).enterList.FindAll(static u => u.eBattleCamp == EBattleCamp.wall);
        Assert.Equal(2, walls.Count);
        Assert.All(walls, static wall => Assert.InRange(100L * wall.hp / wall.countHp, 40, 95));
    }

    [Fact]
    public void A_decisive_battle_that_nobody_saw_leaves_people_of_both_camps_on_the_board()
    {
        Tell($"town {Town} decisivebattle 1");
        _realm.Pass(TimeSpan.FromMinutes(31));
        var board = _client.Ask<Release_GetRankRespMessageVo>(
            new Release_GetRankReqSendVo { type = (int)RankTagType.CountryWarDayPointType, start = 0, end = 20 }).ranklist;
        Assert.Equal([1, 2], board.Select(static row => row.camp).Distinct().Order());
    }

    [Fact]
    public void Who_lags_behind_the_world_learns_more_and_so_does_a_higher_lord()
    {
        Enter(Town);
        var usual = Learnt(20);
        Assert.Equal((usual * 17 / 10, usual * 2), (Learnt(30), Learnt(40)));
        Tell("level 40");
        Assert.InRange(Learnt(40), usual * 4 / 3, usual * 3 / 2);

        int Learnt(int worldLevel)
        {
            Tell($"set worldLevel {worldLevel}");
            Tell("siege share 0 100");
            Pass(2);
            while (true)
            {
                var gains = _client.Next<Game.Item.Release_PushShowItemsMessageVo>().showItems;
                if (gains.Find(static i => i.itemId == 1000006) is { } learnt) return learnt.itemNum;
            }
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_voted_for_a_siege_and_fought_in_it_finds_both_rewards_in_one_share(bool leavesEarly)
    {
        const int Wanted = 303010, ForTheArmy = 702, ForVoters = 704;
        Tell($"vote open 1 {Wanted}");
        _client.Ask<Release_AtkCityTaskVoteMessageVo>(new Release_AtkCityTaskVoteSendVo { cityId = Wanted });
        Tell("vote close 1");
        Enter(Wanted);
        Dispatch();
        Tell("siege share 5000");
        Pass(3);
        if (leavesEarly) _client.Send(new Release_PlayerLeaveSceneReqSendVo { sceneId = Wanted, type = 1 });
        Pass(40);
        Tell($"battle end {Wanted} fallen");
        Pass(1);
        var share = Assert.Single(_client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).awardInfos);
        var content = _client.Ask<Release_GetAtkCityAwardContentRespMessageVo>(new Release_GetAtkCityAwardContentReqSendVo { awardId = share.id });
        Assert.Equal((1, !leavesEarly, true), (content.rank, content.csvIds.Contains(ForTheArmy), content.csvIds.Contains(ForVoters)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_box_that_nobody_opened_waits_for_who_withdraws_or_closes_the_game(bool withdraws)
    {
        Enter(Town);
        Dispatch();
        Tell("siege share 5000");
        Pass(3);
        if (withdraws) _client.Send(new Release_PlayerLeaveSceneReqSendVo { sceneId = Town, type = 1 });
        else
        {
            Tell("stop");
            Tell("start");
        }
        using var later = withdraws ? null : new RealmClient(_realm.Host);
        later?.Enter("caocao");
        var waits = Shares();
        Pass(40);
        Assert.Empty(waits);
        Assert.Equal(Town, Assert.Single(Shares()).cityId);

        List<Release_AtkCityAwardInfoMessageVo> Shares() =>
            (later ?? _client).Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).awardInfos;
    }

    [Fact]
    public void A_country_war_is_paid_for_even_if_its_end_was_missed()
    {
        Tell("level 30");
        Tell("clock 2026-05-13 12:10");
        Pass(12);
        foreach (var (town, attacker, outcome) in new[] { (Town, 1, "fallen"), (OwnTown, 2, "held") })
        {
            Tell($"town {town} decisivebattle {attacker}");
            Enter(town);
            if (town == Town) Tell("siege share 0 5");
            Pass(90);
            Tell($"battle end {town} {outcome}");
            Pass(1);
        }
        Tell("clock 2026-05-13 20:05"); // the next one has begun
        Pass(12);
        while (!_client.Next<Game.Item.Release_PushShowItemsMessageVo>().showItems.Exists(static i => i is { itemId: 1000001, itemNum: 50 })) { }
    }

    /// <summary>Who fights at noon and comes back a week later has missed the last wars of day and week.</summary>
    [Fact]
    public void Points_of_a_war_are_paid_even_if_the_last_one_was_missed()
    {
        Tell("level 30");
        Pass(12);
        Tell($"town {Town} decisivebattle 1");
        Enter(Town);
        Tell("siege share 0 100");
        Pass(3);
        Tell("clock 2026-05-19 09:00");
        Pass(1);
        List<int> paid = [];
        while (!paid.Contains(300))
            paid.AddRange(_client.Next<Game.Item.Release_PushShowItemsMessageVo>().showItems.Where(i => i.itemId == 1000001).Select(i => i.itemNum));
        Assert.Contains(100, paid);
    }

    [Fact]
    public void Points_of_a_war_are_paid_even_if_the_realm_is_closed_before_it_ends()
    {
        Tell("level 30");
        Tell($"town {Town} decisivebattle 1");
        Enter(Town);
        Tell("siege share 0 100");
        Pass(3);
        Tell("stop");
        _realm.Clock.Advance(TimeSpan.FromDays(1));
        Tell("start");
        using var again = new RealmClient(_realm.Host);
        Assert.Contains(again.Enter("caocao").mails, static mail => mail.title == "国战积分第1名");
    }

    /// <summary>On Sunday their board counts seven days again.</summary>
    [Fact]
    public void Victories_of_a_camp_are_paid_when_its_board_begins_anew()
    {
        Tell("clock 2026-05-16 12:05"); // a Saturday
        Tell($"town {Town} decisivebattle 1");
        Enter(Town);
        Tell($"battle end {Town} fallen");
        Pass(1);
        Assert.Equal(1, Wins());
        Tell("clock 2026-05-17 00:00");
        Pass(1);
        while (!_client.Next<Game.Item.Release_PushShowItemsMessageVo>().showItems.Exists(static i => i is { itemId: 1030202, itemNum: 2 })) { }
        Assert.Equal(0, Wins());

        int Wins() => _client.Ask<Release_GetRankRespMessageVo>(new Release_GetRankReqSendVo { type = (int)RankTagType.CountryWarType, end = 2 })
            .ranklist.Max(static row => row.contrywarWinCount);
    }

    [Fact]
    public void What_is_declared_late_in_a_country_war_ends_with_it()
    {
        Tell("clock 2026-05-13 20:45");
        Tell($"town {Town} decisivebattle 1");
        _realm.Pass(TimeSpan.FromMinutes(14));
        Assert.True(IsFought());
        _realm.Pass(TimeSpan.FromMinutes(2));
        Assert.False(IsFought());

        bool IsFought() => _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo())
            .citys.Find(static town => town.cityid == Town)!.status == (int)EM_CityStatus.DecisiveBattle;
    }

    [Fact]
    public void Wars_whose_hours_passed_while_the_realm_was_closed_are_on_the_board()
    {
        Pass(12);
        Tell("stop");
        _realm.Clock.Advance(TimeSpan.FromDays(2));
        Tell("start");
        Pass(1);
        using var client = new RealmClient(_realm.Host);
        client.Enter("caocao");
        var fought = client.Ask<Release_GetRankRespMessageVo>(new Release_GetRankReqSendVo { type = (int)RankTagType.CountryWarReportType, end = 20 }).ranklist;
        Assert.Equal(2, fought.Select(static war => war.contrywar_over_time).Distinct().Count()); // the first day has none
    }

    /// <summary>Blows hurt a fifth more, besides what attack adds; the tactic is cheaper, and there is room for two more generals.</summary>
    [Fact]
    public void What_strategies_promise_holds_in_battle()
    {
        var (most, anger, hardest) = Storm();
        foreach (var type in new[] { 121, 221, 321, 531, 541 }) Tell($"strategy {type} 20");
        var taught = Storm();
        Assert.Equal((most + 2, anger - 20), (taught.Most, taught.Anger));
        Assert.InRange(taught.Hardest / (float)hardest, 1.18f, 1.45f);

        (int Most, int Anger, int Hardest) Storm()
        {
            Tell($"town {OwnTown} rebellion"); // no lords, who strike and stand differently each time
            _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = OwnTown, type = 1 });
            _client.Send(new Release_PlayerEnterSceneOKReqVo { sceneId = OwnTown });
            var (terms, tactic) = (_client.Next<Release_FightInfoWatchMessageVo>(), _client.Next<Release_FightRoleAngerMessageVo>());
            var (own, blows) = (new HashSet<long>(), new List<int>());
            while (blows.Count < 100)
            {
                foreach (var type in _entered.team!.generalTypes) _client.Send(new Release_PlayerDispatchReqSendVo { generalType = type });
                Pass(5);
                for (var i = 0; i < 20; i++)
                {
                    var news = _client.Next<Release_SceneSyncNotifyMessageVo>();
                    own.UnionWith(news.enterList.Where(u => u.roleid == _entered.role!.roleid).Select(u => u.id));
                    var struck = news.startAttackList.Where(a => own.Contains(a.attacker)).SelectMany(a => a.hurtList);
                    blows.AddRange(struck.Where(h => h.hurtType == (int)EHurtType.normal).Select(h => h.damage));
                }
            }
            Tell($"battle end {OwnTown} held");
            Pass(1);
            Tell("supply end");
            return (terms.selfMaxNum, tactic.needAnger, blows.Max());
        }
    }

    [Fact]
    public void A_greater_fight_ends_the_one_before()
    {
        Enter(OwnTown);
        Tell($"town {OwnTown} invade");
        Pass(3);
        Assert.Equal(OwnTown, _client.Next<Release_OpenAlienInvasionFightNotifyMessageVo>().sceneid);
        _client.Send(new Release_PlayerEnterSceneReqSendVo { sceneId = OwnTown, type = 1 });
        _client.Send(new Release_PlayerEnterSceneOKReqVo { sceneId = OwnTown });
        Assert.Equal(OwnTown, _client.Next<Release_AlienRefreshAdvanceNotifyMessageVo>().sceneid);
    }

    /// <summary>Nobody sends anything: the invented people fight it out.</summary>
    /// <summary>Nobody stands before a wall all evening: after four minutes it loses a fiftieth more every five seconds, if a player's troops hit it.</summary>
    [Fact]
    public void A_wall_that_a_player_storms_for_minutes_gives_way()
    {
        Tell($"town {OwnTown} rebellion");
        Enter(OwnTown);
        Tell($"siege reserve {OwnTown} 0 0");
        Storm(220);
        var before = Storm(15);
        Storm(10);
        Assert.InRange(Storm(15) - before, 0.04f, 0.1f);

        float Storm(int seconds)
        {
            var start = Wall();
            for (; seconds > 0; seconds -= 5)
            {
                foreach (var type in _entered.team!.generalTypes) _client.Send(new Release_PlayerDispatchReqSendVo { generalType = type });
                Pass(5);
            }
            return start - Wall();
        }

        float Wall() => Tell($"siege {OwnTown}").Split("wall ")[1].Split(',')[0].Split('/') is [var left, var all] ? float.Parse(left) / float.Parse(all) : 0;
    }

    [Fact]
    public void A_siege_comes_to_an_end_by_itself()
    {
        Enter(Town, 2);
        Pass(1600);
        Assert.False(Rages());
    }
}
