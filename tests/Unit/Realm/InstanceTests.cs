using Game.Fight;
using Game.General;
using Game.Instance;
using Game.Item;
using Game.Login;
using Realm;
using Xunit;

/// <summary>Daily instances as a client meets them, in a realm with the game's own tables.</summary>
public sealed class InstanceTests : WithRealm
{
    const int Easy = 431004, Defence = 441004, Attack = 451004, Books = 461004, OtherBand = 431003, Hard = 434004;

    readonly PlayerEnterMessageVo _entered;

    public InstanceTests() => _entered = _client.Enter("caocao", "曹孟德", 20, 1);

    static void Enter(RealmClient client, int scene)
    {
        client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = scene, type = 1 });
        client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = scene });
        client.Next<Release_SceneSyncNotifyMessageVo>();
        client.Send(new Release_DupSceneEnterFinishUPNotifySendVo());
    }

    int Refused(int scene) => _client.Refusal(new Release_PlayerEnterSceneReqSendVo { sceneId = scene, type = 1 });

    static IEnumerable<Dictionary<string, string>> Rows(string table)
    {
        var lines = File.ReadLines(Path.Combine(ContentTables.Root, "content", "tables", table + ".csv")).Skip(1).ToList();
        var columns = lines[0].Split(',');
        return lines.Skip(2).Select(line => columns.Zip(line.Split(',')).ToDictionary(cell => cell.First, cell => cell.Second));
    }

    /// <summary>
    /// The stages of a table, each with the level at which it opens and the power that it asks for. Daily instances don't show theirs: from the easiest to
    /// the hardest it is 60 to 120 % of what a challenge shows that opens at the same level.
    /// </summary>
    static IEnumerable<(string Id, int Level, int Power)> Stages(string table)
    {
        var shown = Rows("instance_maintask").ToDictionary(static row => int.Parse(row["openlevel"]), static row => int.Parse(row["fight"]));
        var last = shown.Keys.Max();
        foreach (var row in Rows(table))
        {
            var level = int.Parse(row["openlevel"]);
            if (row.TryGetValue("fight", out var fight)) yield return (row["id"], level, int.Parse(fight));
            else if (int.Parse(row["level"]) is var band && band + 2 >= level)
            {
                level = Math.Max(level, band);
                var power = shown[Math.Min(level, last)] + 2000 * Math.Max(0, level - last);
                yield return (row["id"], level, power * (2 + int.Parse(row["difficulty"])) / 5);
            }
        }
    }

    [Fact]
    public void A_stage_is_won_with_the_power_that_it_asks_for_and_lost_with_less_than_half()
    {
        var stages = new[] { "instance", "instance_maintask", "instance_war" }.SelectMany(Stages).ToList();
        Assert.True(stages.Count > 400);
        List<string> faults = [];
        foreach (var (id, level, power) in stages)
        {
            var (strong, weak) = (Forecast(power), Forecast(power * 48 / 100));
            if (!strong.StartsWith("won")) faults.Add($"{id} asks for {power}, but with that it is {strong}");
            if (weak.StartsWith("won")) faults.Add($"{id} asks for {power}, but with half of it it is {weak}");
            foreach (var fight in (ReadOnlySpan<string>)[strong, weak])
                if (id[0] == '5' && int.Parse(fight.Split(' ')[2]) > 100) faults.Add($"{id}, where the player only looks on, is {fight}");

            string Forecast(int with) => _realm.Host.Command($"forecast @曹孟德 {id} {level} {with}");
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    [Theory, InlineData(1, "who"), InlineData(2, "activity start 1000047")]
    public void A_victory_counts_pays_what_the_entry_showed_and_is_doubled_once(int times, string day)
    {
        _realm.Host.Command(day);
        Enter(_client, Easy);
        Assert.Equal(Codes.FightsElsewhere, Refused(Attack));
        Pass(4);
        Assert.Equal(1, _client.Next<Release_DuplicateNextLevelNotifyMessageVo>().level);
        _realm.Host.Command($"battle end {Easy} fallen");
        Pass(1);
        var over = _client.Next<Release_DuplicateFightOverNotifyMessageVo>();
        Assert.True(over is { isWin: true, dupinfo.count: 1 } && over.rewards.Single().itemNum > 50);
        var again = _client.Ask<Release_DoubleReceiveRespMessageVo>(new Release_DoubleReceiveReqSendVo { dupType = 3 });
        Assert.Equal(times * over.rewards.Single().itemNum, again.itemList.Single().itemNum);
        Assert.Equal(Codes.Claimed, _client.Refusal(new Release_DoubleReceiveReqSendVo { dupType = 3 }));
    }

    [Fact]
    public void Whose_troops_win_while_he_is_away_finds_the_reward_in_his_mail()
    {
        Enter(_client, Easy);
        Pass(4);
        _client.Dispose();
        Pass(1);
        _realm.Host.Command($"battle end {Easy} fallen");
        Pass(1);
        using var again = new RealmClient(_realm.Host);
        Assert.StartsWith($"{Release_Const.ITEM_EXPERIENCE}|", again.Enter("caocao").mails.Single(static mail => mail.title == "流寇").adjunctContent);
    }

    [Theory, InlineData(Easy), InlineData(701101)]
    public void A_fight_that_ends_because_the_realm_is_closed_costs_nothing(int scene)
    {
        if (scene != Easy) _realm.Host.Command("level 24");
        Enter(_client, scene);
        Pass(4);
        _realm.Host.Dispose();
        using var host = RealmHost.Start(new RealmOptions
        {
            Folder = _realm.Folder, Tables = Path.Combine(ContentTables.Root, "content", "tables"),
            Fields = Path.Combine(ContentTables.Root, "content", "maps", "fields"), Time = _realm.Clock, Stepped = true,
        });
        using var client = new RealmClient(host);
        var tallies = client.Enter("caocao").items.Single(static item => item.itemid == Release_Const.ITEM_TIGER).itemNum;
        var counts = client.Ask<Release_GetDupInfosRespMessageVo>(new Release_GetDupInfosReqSendVo()).dups.Select(static kind => kind.count);
        Assert.Equal((12, 0), (tallies, counts.Sum()));
    }

    [Fact]
    public void Two_players_in_the_same_instance_never_meet()
    {
        using var other = new RealmClient(_realm.Host);
        other.Enter("liubei", "刘玄德", 20, 2);
        Enter(_client, Defence);
        Enter(other, Defence);
        Pass(2);
        _client.Send(new Release_PlayerLeaveSceneReqSendVo { type = 2, sceneId = Defence });
        Pass(1);
        Assert.False(_client.Next<Release_DuplicateFightOverNotifyMessageVo>().isWin);
        var sent = _entered.team!.generalTypes[0];
        other.Ask<Release_PlayerDispatchRespMessageVo>(new Release_PlayerDispatchReqSendVo { generalType = sent });
    }

    [Fact]
    public void Nobody_comes_too_early_too_late_or_too_often()
    {
        Assert.Equal((Codes.OtherBand, Codes.LevelTooLow), (Refused(OtherBand), Refused(Hard)));
        for (var i = 0; i < 2; i++)
        {
            Enter(_client, Easy);
            _client.Send(new Release_PlayerLeaveSceneReqSendVo { type = 2, sceneId = Easy });
            Pass(1);
            _realm.Host.Command("supply end");
        }
        Assert.Equal(Codes.NoneLeft, Refused(Easy));
        var bought = _client.Ask<Release_PurchaseDupRespMessageVo>(new Release_PurchaseDupReqSendVo { dupType = 3 }).dupInfo!;
        Assert.Equal((1, 1), (bought.count, bought.purchaseCount));
        Assert.Equal(Codes.NoneLeft, _client.Refusal(new Release_PurchaseDupReqSendVo { dupType = 3 }));
        _realm.Pass(TimeSpan.FromDays(1));
        var kinds = _client.Ask<Release_GetDupInfosRespMessageVo>(new Release_GetDupInfosReqSendVo()).dups;
        Assert.All(kinds, kind => Assert.Equal((0, 0), (kind.count, kind.purchaseCount)));
    }

    [Fact]
    public void Ten_places_are_filled_changed_and_fight_by_themselves()
    {
        int[] LineUp() => _client.Ask<Release_GetDupTeamRespMessageVo>(new Release_GetDupTeamReqSendVo()).team;
        Assert.Equal([.. _entered.team!.generalTypes, 0, 0, 0, 0, 0], LineUp());
        (_entered.team.generalTypes[0], _entered.team.generalTypes[1]) = (_entered.team.generalTypes[1], _entered.team.generalTypes[0]);
        _client.Ask<Release_GeneralTeamChangeMessageVo>(new Release_GeneralTeamChangeSendVo { generalTypes = _entered.team.generalTypes });
        var team = LineUp();
        Assert.Equal([.. _entered.team.generalTypes, 0, 0, 0, 0, 0], team); // he has chosen nobody yet
        var changed = _client.Ask<Release_ChangedTeamIndexRespMessageVo>(new Release_ChangedTeamIndexReqSendVo { index1 = 0, index2 = 9 });
        Assert.Equal((0, team[0]), (changed.generalType1, changed.generalType2));
        Assert.Equal(Codes.BadRequest, _client.Refusal(new Release_SetDupTeamReqSendVo { index = 0, generalType = team[0] }));
        Enter(_client, Books);
        Assert.Equal(0, _client.Ask<Release_PlayerAutoDispatchMessageVo>(new Release_PlayerAutoDispatchSendVo { type = 1 }).type);
        Pass(12);
        var left = _client.Next<Release_FightGeneralsCommanderMessageVo>().generalCommands;
        Assert.Equal(4, left.Sum());
    }

    [Fact]
    public void A_courageous_team_breaks_a_wall_sooner()
    {
        const int Courage = 4040012;
        int Seconds() => int.Parse(_realm.Host.Command($"forecast @曹孟德 {Attack}").Split(" in ")[1].Split(' ')[0]);
        var before = Seconds();
        _realm.Host.Command($"give @曹孟德 {Courage} 5");
        foreach (var type in _entered.team!.generalTypes)
            _client.Ask<Release_GeneralGemInMessageVo>(new Release_GeneralGemInSendVo { generalType = type, gemId = Courage });
        Assert.InRange(Seconds(), 1, before * 0.8);
    }
}
