using Game.Fight;
using Game.Instance;
using Game.Item;
using Game.Login;
using Game.ThreeKindomsWar;
using Realm;
using Xunit;

/// <summary>The campaign as a client meets it, in a realm with the game's own tables.</summary>
public sealed class CampaignTests : WithRealm
{
    const int Defence = 701101, Open = 701102, Attack = 701103, Late = 702101, Tally = 1080101;

    PlayerEnterMessageVo _entered;

    public CampaignTests() => _entered = _client.Enter("caocao", "曹孟德", 26, 1);

    int Refused(int scene) => _client.Refusal(new Release_PlayerEnterSceneReqSendVo { sceneId = scene, type = 1 });

    Release_ItemMessageVo Tallies => _entered.items.Single(static item => item.itemid == Tally);

    void ComeBack()
    {
        _client.Dispose();
        _client = new(_realm.Host);
        _entered = _client.Enter("caocao");
    }

    Release_DuplicateFightOverNotifyMessageVo Fight(int scene, string outcome)
    {
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = scene, type = 1 });
        _client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = scene });
        _client.Next<Release_SceneSyncNotifyMessageVo>();
        _client.Send(new Release_DupSceneEnterFinishUPNotifySendVo());
        Pass(2);
        _realm.Host.Command($"battle end {scene} {outcome}");
        Pass(1);
        _realm.Host.Command("supply end");
        return _client.Next<Release_DuplicateFightOverNotifyMessageVo>();
    }

    [Fact]
    public void The_first_victory_pays_most_and_leads_on_and_the_stage_can_be_fought_again()
    {
        Assert.Equal((Codes.OtherStageFirst, Codes.LevelTooLow), (Refused(Open), Refused(Late)));
        Assert.True(Fight(Defence, "fallen") is { isWin: false, rewards: [] });
        var first = Fight(Defence, "held");
        Assert.Equal(Defence, _client.Next<Release_PushDupWarMessageVo>().dupwar!.lastUnlockMainTaskId1); // after the outcome
        var again = Fight(Defence, "held");
        Assert.Equal(first.rewards[0].itemNum, again.rewards[0].itemNum * 2);
        Assert.True(Fight(Open, "fallen").isWin);
        Assert.True(Fight(Attack, "fallen").isWin);
        ComeBack();
        Assert.Equal(12 - 5, Tallies.itemNum);
        var won = _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).dupWar!;
        Assert.Equal((Attack, 0), (won.lastUnlockMainTaskId1, won.lastUnlockMainTaskId2));
    }

    [Fact]
    public void Tallies_grow_back_one_an_hour_while_the_realm_is_closed_until_the_store_is_full()
    {
        _realm.Host.Command($"take @曹孟德 {Tally} 12");
        Assert.Equal(Codes.NotEnough, Refused(Defence));
        _realm.Host.Command("stop");
        _realm.Clock.Advance(TimeSpan.FromMinutes(150));
        _realm.Host.Command("start");
        ComeBack();
        Assert.Equal(2, Tallies.itemNum);
        _realm.Pass(TimeSpan.FromMinutes(30)); // the hour that had begun went on
        ComeBack();
        Assert.Equal(3, Tallies.itemNum);
        _realm.Pass(TimeSpan.FromDays(2));
        ComeBack();
        Assert.Equal(12, Tallies.itemNum);
        Fight(Defence, "held"); // only now the next begins to grow
        _realm.Pass(TimeSpan.FromMinutes(50));
        ComeBack();
        Assert.Equal(11, Tallies.itemNum);
    }

    [Fact]
    public void Bought_tallies_find_room_in_a_full_store_and_are_counted_by_the_day()
    {
        for (var i = 0; i < 2; i++) _client.Ask<Release_BuyWineRespMessageVo>(new Release_BuyReqSendVo { id = Tally, count = 1 });
        Assert.Equal(Codes.NoneLeft, _client.Refusal(new Release_BuyReqSendVo { id = Tally, count = 1 }));
        ComeBack();
        Assert.Equal(14, Tallies.itemNum);
        var parts = Tallies.param.Split(';');
        Assert.Equal(("2", TimeSpan.Zero), (parts[1], DateTimeOffset.FromUnixTimeMilliseconds(long.Parse(parts[0])).ToLocalTime().TimeOfDay));
    }
}
