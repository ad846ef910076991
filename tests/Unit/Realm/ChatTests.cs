using Game.Chat;
using Game.Login;
using Realm;
using Realm.Chat;
using Xunit;

public sealed class ChatTests : IDisposable
{
    readonly TestRealm _realm = new();
    readonly List<RealmClient> _clients = [];

    public void Dispose()
    {
        foreach (var client in _clients) client.Dispose();
        _realm.Dispose();
    }

    /// <summary>A player's chat connection; he plays on another.</summary>
    sealed record Speaker(RealmClient Chat, Release_RoleMessageVo Role)
    {
        public T Say<T>(EChatType channel, string text, long to = 0) where T : Release_BaseMessageVo => Chat.Ask<T>(Line(channel, text, to));
        public int Refusal(EChatType channel, string text, long to = 0) => Chat.Refusal(Line(channel, text, to));

        Release_SendChatSendVo Line(EChatType channel, string text, long to) =>
            new() { chatType = (int)channel, sendText = text, sendRoleName = "曹操", sendRoleId = 1, sendUserId = Role.userid, receiveRoleId = to };
    }

    Speaker Join(string account, string name, int camp)
    {
        var (game, chat) = (new RealmClient(_realm.Host), new RealmClient(_realm.Host));
        _clients.AddRange([game, chat]);
        var role = game.Enter(account, name, 10, camp).role!;
        chat.Ask<BChatUserInfoMessageVo>(new BChatUserInfoSendVo { camp = camp, roleId = role.roleid });
        return new(chat, role);
    }

    [Fact]
    public void Lines_reach_whom_they_concern_under_the_speakers_own_name()
    {
        var (liu, guan, sun) = (Join("liubei", "刘备", 2), Join("guanyu", "关羽", 2), Join("sunquan", "孙权", 3));
        liu.Say<Release_SendChatMessageVo>(EChatType.Country, "守住襄阳");
        liu.Say<Release_SendChatMessageVo>(EChatType.Private, "二弟来", guan.Role.roleid);
        liu.Say<Release_SendChatMessageVo>(EChatType.World, "天下太平");
        var line = guan.Chat.Next<Release_PushChatDataMessageVo>().chat!;
        Assert.Equal(("守住襄阳", "刘备", liu.Role.roleid), (line.sendText, line.sendRoleName, line.sendRoleId));
        Assert.Equal("天下太平", sun.Chat.Next<Release_PushChatDataMessageVo>().chat!.sendText);
        Assert.Equal(["守住襄阳", "二弟来", "天下太平"], guan.Chat.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats.Select(l => l.sendText));
        Assert.Equal(["天下太平"], sun.Chat.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats.Select(l => l.sendText));
    }

    /// <summary>What a client has dropped would come again as new.</summary>
    [Fact]
    public void A_history_is_shorter_than_what_a_client_holds()
    {
        var liu = Join("liubei", "刘备", 2);
        for (var i = 0; i < 120; i++) _realm.Host.Command($"say world 第{i}句");
        var lines = liu.Chat.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats.Count;
        foreach (var most in (ReadOnlySpan<int>)[3100, 3102, 3103])
            Assert.InRange(lines, 20, int.Parse(ContentTables.Store.Get<Release_CurConfigConfigVo>(most)!.parameterChinese) - 2);
    }

    [Fact]
    public void Players_hear_of_it_when_nothing_can_be_kept()
    {
        var liu = Join("liubei", "刘备", 2);
        _realm.FillDisk();
        _realm.Pass(TimeSpan.FromSeconds(50));
        Assert.Single(liu.Chat.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats, static line => line.chatTipId == Chats.NothingKept);
    }

    [Fact]
    public void Who_leaves_before_he_is_answered_hears_it_when_he_is_back()
    {
        var liu = Join("liubei", "刘备", 2);
        long person = 0; // somebody who is awake
        while (person == 0)
        {
            var people = _clients[0].Ask<Release_GetRecommendFriendListMessageVo>(new Release_GetRecommendFriendListReq()).friendList;
            person = people.Find(static p => p.online)?.friendId ?? 0;
        }
        liu.Say<Release_SendChatMessageVo>(EChatType.Private, "在吗", person);
        foreach (var client in _clients) client.Dispose();
        _realm.Pass(TimeSpan.FromMinutes(1));
        var (game, chat) = (new RealmClient(_realm.Host), new RealmClient(_realm.Host));
        _clients.AddRange([game, chat]);
        game.Enter("liubei");
        game.Ask<Release_PlayerDataRespMessageVo>(new Release_PlayerDataReqSendVo());
        chat.Ask<BChatUserInfoMessageVo>(new BChatUserInfoSendVo { camp = 2, roleId = liu.Role.roleid });
        Assert.False(IsAnswered()); // a history raises no red point
        for (var i = 0; i < 2; i++) _realm.Pass(TimeSpan.FromSeconds(30));
        Assert.True(IsAnswered());

        bool IsAnswered() => chat.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats
            .Exists(line => line.chatType == (int)EChatType.Private && line.sendRoleId == person);
    }

    [Fact]
    public void Nobody_speaks_for_the_system_or_for_others_or_floods_the_chat()
    {
        var liu = Join("liubei", "刘备", 2);
        Assert.Equal(Codes.BadRequest, liu.Refusal(EChatType.System, "全服公告"));
        Assert.Equal(Codes.BadRequest, liu.Refusal(EChatType.World, "  "));
        Assert.Equal(Codes.NotFound, liu.Refusal(EChatType.Private, "在吗", 99));
        liu.Role.userid++;
        Assert.Equal(Codes.NotEntered, liu.Refusal(EChatType.World, "我是刘备"));
        liu.Role.userid--;
        var said = 0;
        while (said < 100 && liu.Say<Release_BaseMessageVo>(EChatType.World, "刷屏") is { ret: 0 }) said++;
        Assert.InRange(said, 10, 60);
    }
}
