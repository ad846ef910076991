using Game.Achieve;
using Game.Activity;
using Game.General;
using Game.Login;
using Realm;
using Xunit;

/// <summary>What a lord has reached, in a realm with the game's own tables.</summary>
public sealed class AchievementTests : WithRealm
{
    const int Followers = 3;

    public AchievementTests() => _client.Enter("liubei", "刘玄德", 30, 2);

    Release_TaskMessageVo Task(int type) =>
        _client.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo()).achiveTasks!.Single(task => task.taskId == type);

    [Fact]
    public void What_was_reached_with_a_general_can_be_claimed_after_he_has_left()
    {
        const int XiahouDun = 21101;
        var medal = new Release_ReciveAchiveRewardReq { type = Release_AchieveData.Tiers, taskID = Followers };
        Assert.Equal(Codes.NotReached, _client.Refusal(medal));
        _realm.Host.Command($"give {XiahouDun}00");
        Assert.Equal(6, Task(Followers).progress);
        _realm.Host.Command($"rob {XiahouDun}");
        Assert.Equal(6, Task(Followers).progress);
        Assert.Equal(120, _client.Ask<Release_ReciveAchiveRewardMessageVo>(medal).task!.receiveProgress);
    }

    [Fact]
    public void A_collection_names_what_was_reached_of_it()
    {
        Assert.Equal((1, "102"), (Task(Release_AchieveData.Collection).progress, Task(Release_AchieveData.Collection).otherData)); // by his level
        _realm.Host.Command("did BuildingRaised 1 30");
        Assert.Equal("102;158", Task(Release_AchieveData.Collection).otherData);
    }
}
