using Game.Chat;
using Game.Login;
using Realm;
using Xunit;

public sealed class FriendTests : IDisposable
{
    readonly TestRealm _realm = new(tables: Path.Combine(ContentTables.Root, "content", "tables"));
    readonly List<RealmClient> _clients = [];

    public void Dispose()
    {
        foreach (var client in _clients) client.Dispose();
        _realm.Dispose();
    }

    (RealmClient Client, long Id) Join(string account, string name, int camp = 2)
    {
        _clients.Add(new(_realm.Host));
        return (_clients[^1], _clients[^1].Enter(account, name, 20, camp).role!.roleid);
    }

    [Fact]
    public void Players_become_friends_by_agreement_or_by_asking_each_other()
    {
        var (liu, guan, zhang, cao) = (Join("liubei", "刘备"), Join("guanyu", "关羽"), Join("zhangfei", "张飞"), Join("caocao", "曹操", 1));
        Assert.Equal(Codes.OtherCamp, liu.Client.Refusal(new Release_AddFriendReq { friendId = cao.Id }));
        liu.Client.Ask<Release_AddFriendMessageVo>(new Release_AddFriendReq { friendId = guan.Id });
        Assert.Equal(liu.Id, guan.Client.Next<Release_FriendApplyNotifyMessageVo>().friendApplyMessageVo!.friendId);
        var agreed = guan.Client.Ask<Release_OperatingFriendApplyMessageVo>(new Release_OperatingFriendApplyReq { friendId = liu.Id, agress = true });
        Assert.Equal("刘备", agreed.friendMessgaeVo!.friendName);
        Assert.True(liu.Client.Next<Release_FriendApplyResultNotifyMessageVo>() is { agree: true, friendMessageVo.friendId: var friend } && friend == guan.Id);

        liu.Client.Ask<Release_AddFriendMessageVo>(new Release_AddFriendReq { friendId = zhang.Id });
        zhang.Client.Ask<Release_AddFriendMessageVo>(new Release_AddFriendReq { friendId = liu.Id });
        Assert.True(zhang.Client.Next<Release_FriendApplyResultNotifyMessageVo>().agree);
        var friends = liu.Client.Ask<Release_GetFriendListMessageVo>(new Release_GetFriendListReq()).friendList;
        Assert.Equal([guan.Id, zhang.Id], friends.Select(static f => f.friendId));

        liu.Client.Ask<Release_DeleteFriendMessageVo>(new Release_DeleteFriendReq { friendId = guan.Id });
        Assert.Equal(liu.Id, guan.Client.Next<Release_FriendDeleteNotifyMessageVo>().friendId);
        Assert.Empty(guan.Client.Ask<Release_GetFriendListMessageVo>(new Release_GetFriendListReq()).friendList);
    }

    [Fact]
    public void Somebody_soon_applies_to_a_newcomer_and_whoever_he_asks_answers()
    {
        var liu = Join("liubei", "刘备");
        _realm.Host.Command("luck good");
        var first = liu.Client.Ask<Release_GetRecommendFriendListMessageVo>(new Release_GetRecommendFriendListReq()).friendList;
        var second = liu.Client.Ask<Release_GetRecommendFriendListMessageVo>(new Release_GetRecommendFriendListReq()).friendList;
        Assert.Equal(20, first.Concat(second).Select(static f => f.friendId).Distinct().Count());
        Assert.All(first, static f => Assert.Equal(2, f.friendCamp));
        _realm.Pass(TimeSpan.FromMinutes(3));
        Assert.Equal(2, liu.Client.Next<Release_FriendApplyNotifyMessageVo>().friendApplyMessageVo!.friendCamp);
        var awake = first.Find(static f => f.online)!.friendId;
        liu.Client.Ask<Release_AddFriendMessageVo>(new Release_AddFriendReq { friendId = awake });
        _realm.Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(awake, liu.Client.Next<Release_FriendApplyResultNotifyMessageVo>().friendMessageVo!.friendId);
    }

    [Fact]
    public void A_friend_s_call_for_help_still_stands_for_who_comes_back_soon()
    {
        var liu = Join("liubei", "刘备");
        var suitable = liu.Client.Ask<Release_GetRecommendFriendListMessageVo>(new Release_GetRecommendFriendListReq()).friendList;
        var friend = suitable.Find(static f => f.online)!;
        _realm.Host.Command("luck good");
        _realm.Host.Command("friend " + friend.friendName);
        _realm.Pass(TimeSpan.FromMinutes(1.5));
        var call = liu.Client.Next<Release_FriendHelpNotifyMessageVo>();
        using var again = new RealmClient(_realm.Host);
        again.Enter("liubei");
        again.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo());
        _realm.Pass(TimeSpan.FromSeconds(10));
        var told = again.Next<Release_FriendHelpNotifyMessageVo>();
        Assert.Equal((friend.friendId, call.cityid, call.startRecourseTime), (told.friendId, told.cityid, told.startRecourseTime));
        _realm.Host.Command($"town {call.cityid} peace");
        Assert.Equal(call.startRecourseTime.AddDays(-1), again.Next<Release_FriendHelpNotifyMessageVo>().startRecourseTime); // and falls with the fight
    }

    [Fact]
    public void Who_is_blocked_is_neither_read_nor_befriended()
    {
        var (liu, guan) = (Join("liubei", "刘备"), Join("guanyu", "关羽"));
        var entry = liu.Client.Ask<Release_BlackListAddMessageVo>(new Release_BlackListAddSendVo { roleId = guan.Id }).blacklist!;
        Assert.Equal("关羽", entry.blackRoleName);
        Assert.Equal(Codes.NotAvailable, guan.Client.Refusal(new Release_AddFriendReq { friendId = liu.Id }));
        Assert.Equal(Codes.Blocked, liu.Client.Refusal(new Release_AddFriendReq { friendId = guan.Id }));
        _realm.Host.Command("say @关羽 world 大哥在吗");
        var chat = new RealmClient(_realm.Host);
        _clients.Add(chat);
        chat.Ask<BChatUserInfoMessageVo>(new BChatUserInfoSendVo { camp = 2, roleId = liu.Id });
        Assert.DoesNotContain(chat.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats, line => line.sendRoleId == guan.Id);
        Assert.Equal(1, liu.Client.Ask<Release_BlackListDelMessageVo>(new Release_BlackListDelSendVo { blackRoleId = entry.id }).blacklist!.operate);
        Assert.Contains(chat.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats, line => line.sendRoleId == guan.Id);
    }
}
