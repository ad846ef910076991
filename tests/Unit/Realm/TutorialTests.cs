using Game.Guide;
using Game.Login;
using Game.World;
using Realm;
using Xunit;

public sealed class TutorialTests : WithRealm
{
    const int Siege = 490001, Victory = 2001350, Welcome = 2003320, Done = 9999999;

    Release_RoleMessageVo Begin()
    {
        _realm.Host.Command("account liubei liubei");
        var login = _client.Ask<Release_LoginMessageVo>(new Release_LoginSendVo { username = "liubei", pwd = "liubei" });
        _client.Ask<PlayerCreateMessageVo>(new PlayerCreateSendVo { userid = login.user!.userid, serverId = 12, imageId = 2, rolename = "刘备" });
        return _client.Enter("liubei").role!;
    }

    Release_GuideOptMessageVo Do(EGuideOptType type, int step = 0, int general = 0) =>
        _client.Ask<Release_GuideOptMessageVo>(new Release_GuideOptSendVo { type = (int)type, sceneId = Siege, generalType = general, step = step });

    /// <summary>The step that the realm confirms next; no other message may name one.</summary>
    int Confirmed()
    {
        while (true)
            if (_client.Next<Release_RoleDataPushMsgMessageVo>().role is { step: not 0 and var step }) return step;
    }

    [Fact]
    public void A_new_role_begins_with_the_tutorial_and_others_have_it_behind_them()
    {
        Assert.Equal(0, Begin().step);
        using var other = new RealmClient(_realm.Host);
        Assert.Equal(Done, other.Enter("guanyu", "关羽", 5, 2).role!.step);
        Assert.Equal(Codes.NotAvailable, other.Refusal(new Release_GuideOptSendVo { type = (int)EGuideOptType.CreateBattleScene, sceneId = Siege }));
    }

    [Fact]
    public void A_completed_step_is_confirmed_each_time_and_pays_once()
    {
        Begin();
        Assert.Equal([1000006, 1030501], Do(EGuideOptType.Award, Victory).items.Select(static i => i.itemId));
        Assert.Equal(Victory, Confirmed());
        Assert.Empty(Do(EGuideOptType.Award, Victory).items);
        Assert.Equal(Victory, Confirmed());
        Assert.Equal(2142500, Do(EGuideOptType.Award, Welcome).general!.leaderId);
        Assert.Equal(Welcome, Confirmed());

        var share = new Release_ReceiveAtkCityAwardReqSendVo { awardId = Siege };
        Assert.NotEmpty(_client.Ask<Release_ReceiveAtkCityAwardRespMessageVo>(share).items);
        Assert.Equal(Codes.Over, _client.Refusal(share));

        Do(EGuideOptType.OnlySave, Done);
        Assert.Equal(Done, Confirmed());
        Assert.Empty(Do(EGuideOptType.Award, 9000009).items);
    }
}
