using Game.Chat;
using Realm;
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
    (RealmClient Chat, long Id) Join(string account, string name, int camp)
    {
        var (game, chat) = (new RealmClient(_realm.Host), new RealmClient(_realm.Host));
        _clients.AddRange([game, chat]);
        var id = game.Enter(account, name, 10, camp).role!.roleid;
        chat.Ask<BChatUserInfoMessageVo>(new BChatUserInfoSendVo { camp = camp, roleId = id });
        return (chat, id);
    }

    static Release_SendChatSendVo Say(EChatType channel, string text, long to = 0) => new() { chatType = (int)channel, sendText = text, sendRoleName = "曹操", sendRoleId = 1, receiveRoleId = to };

    [Fact]
    public void Lines_reach_whom_they_concern_under_the_speakers_own_name()
    {
        var (liu, liuId) = Join("liubei", "刘备", 2);
        var (guan, guanId) = Join("guanyu", "关羽", 2);
        var (sun, _) = Join("sunquan", "孙权", 3);
        liu.Ask<Release_SendChatMessageVo>(Say(EChatType.Country, "守住襄阳"));
        liu.Ask<Release_SendChatMessageVo>(Say(EChatType.Private, "二弟来", guanId));
        liu.Ask<Release_SendChatMessageVo>(Say(EChatType.World, "天下太平"));
        Assert.Equal(("守住襄阳", "刘备", liuId), guan.Next<Release_PushChatDataMessageVo>().chat is { } line ? (line.sendText, line.sendRoleName, line.sendRoleId) : default);
        Assert.Equal("天下太平", sun.Next<Release_PushChatDataMessageVo>().chat!.sendText);
        Assert.Equal(["守住襄阳", "二弟来", "天下太平"], guan.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats.Select(l => l.sendText));
        Assert.Equal(["天下太平"], sun.Ask<Release_GetChatsMessageVo>(new Release_GetChatsSendVo()).chats.Select(l => l.sendText));
    }

    [Fact]
    public void Nobody_speaks_for_the_system_or_floods_the_chat()
    {
        var (chat, _) = Join("liubei", "刘备", 2);
        Assert.Equal(Codes.BadRequest, chat.Refusal(Say(EChatType.System, "全服公告")));
        Assert.Equal(Codes.BadRequest, chat.Refusal(Say(EChatType.World, "  ")));
        Assert.Equal(Codes.NotFound, chat.Refusal(Say(EChatType.Private, "在吗", 99)));
        var said = 0;
        while (said < 100 && chat.Ask<Release_BaseMessageVo>(Say(EChatType.World, "刷屏")) is { ret: 0 }) said++;
        Assert.InRange(said, 10, 60);
    }
}
