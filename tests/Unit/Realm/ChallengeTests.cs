using Game.Arena;
using Game.Fight;
using Game.Instance;
using Game.Login;
using Realm;
using Xunit;

/// <summary>The challenge chapters as a client meets them, in a realm with the game's own tables.</summary>
public sealed class ChallengeTests : WithRealm
{
    const int First = 501001, Second = 501002, Last = 512006;

    readonly PlayerEnterMessageVo _entered;

    public ChallengeTests() => _entered = _client.Enter("caocao", "曹孟德", 5, 1);

    int Refused(int scene) => _client.Refusal(new Release_PlayerEnterSceneReqSendVo { sceneId = scene, type = 1 });

    int RateAt(int level)
    {
        _realm.Host.Command($"level @曹孟德 {level}");
        _client.Dispose();
        _client = new(_realm.Host);
        return _client.Enter("caocao").role!.expTotalRate;
    }

    Release_DuplicateFightOverNotifyMessageVo Win(int scene)
    {
        _client.Ask<Release_PlayerEnterSceneRespMessageVo>(new Release_PlayerEnterSceneReqSendVo { sceneId = scene, type = 1 });
        _client.Ask<Release_PlayerEnterSceneOKRespVo>(new Release_PlayerEnterSceneOKReqVo { sceneId = scene });
        _client.Next<Release_SceneSyncNotifyMessageVo>();
        _client.Send(new Release_DupSceneEnterFinishUPNotifySendVo());
        Pass(4);
        _realm.Host.Command($"battle end {scene} fallen");
        Pass(1);
        _realm.Host.Command("supply end");
        return _client.Next<Release_DuplicateFightOverNotifyMessageVo>();
    }

    [Fact]
    public void Stages_are_won_in_their_order_once_and_not_too_early()
    {
        Assert.Equal(Codes.OtherStageFirst, Refused(Second));
        Assert.Equal(First, Win(First).resource!.role!.lastUnlockMainTaskId);
        Assert.Equal((Codes.StageWon, Codes.LevelTooLow), (Refused(First), Refused(Second)));
    }

    [Fact]
    public void Experience_slows_down_with_each_level_and_speeds_up_with_each_stage()
    {
        Assert.Equal(50, _entered.role!.expTotalRate);
        Assert.Equal(130, Win(First).resource!.role!.expTotalRate);
        Assert.Equal(100, RateAt(7));
        Assert.Equal(110, Win(Second).resource!.role!.expTotalRate);
        Assert.Equal(20, RateAt(60));
        _realm.Host.Command("set @曹孟德 lastUnlockMainTaskId 512006");
        Assert.Equal(130, RateAt(95)); // there is no further stage that could speed it up
    }

    [Fact]
    public void Each_stage_won_leaves_a_chest_that_is_opened_once()
    {
        Assert.Equal(Codes.NotReached, _client.Refusal(new Release_ReceiveDupMainTaskRewardReqSendVo { mainTaskId = First }));
        _realm.Host.Command($"set @曹孟德 lastUnlockMainTaskId {Last}");
        Assert.Equal(Enumerable.Range(1, 12), _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).dupMTRP);
        var opened = _client.Ask<Release_ReceiveDupMainTaskRewardRespMessageVo>(new Release_ReceiveDupMainTaskRewardReqSendVo { mainTaskId = Last });
        Assert.True(opened is { task: { progress: 1, receiveProgress: 1 }, rewards.Count: 3 });
        Assert.Equal(Codes.Claimed, _client.Refusal(new Release_ReceiveDupMainTaskRewardReqSendVo { mainTaskId = Last }));
        var chests = _client.Ask<Release_GetDupMainTaskInfoRespMessageVo>(new Release_GetDupMainTaskInfoReqSendVo { chapter = 12 }).tasks;
        Assert.Equal([0, 0, 0, 0, 0, 1], chests.Select(static chest => chest.receiveProgress));
        Assert.Equal(Codes.StageWon, Refused(Last));
    }
}
