using Game.Chat;
using Game.Login;
using Xunit;

public sealed class ChatDataTests : IDisposable
{
    readonly Player _player = new();
    readonly List<string> _seen = [];

    static Release_ChatData Chat => Release_ChatData.Ins;

    public ChatDataTests()
    {
        _player.Add(new Release_ChatData());
        _player.Table("curconfig", "id,parameterChinese", "int,string", "3100,2", "3101,5", "3102,3", "3103,3", "3106,20");
        _player.Table("chat_tips", "id,ontips", "int,int", "2,1", "30,0");
        TimeSystemMgr.g_Ins.SetServerTime(new DateTime(2026, 12, 20, 12, 0, 0));
        Chat.chatEnqueueDelegate += line => _seen.Add("+" + line.id);
        Chat.chatDequeueDelegate += line => _seen.Add("-" + line.id);
    }

    public void Dispose()
    {
        Release_ConfigManager.g_Ins.Reset();
        _player.Dispose();
    }

    static Release_ChatMessageVo Line(long id, EChatType type, int minutesAgo = 0, int tip = 0) =>
        new() { chatId = id, chatType = (int)type, sendDateTime = TimeSystemMgr.g_Ins.ServerTime.AddMinutes(-minutesAgo), sendText = "…", chatTipId = tip };

    [Fact]
    public void Each_channel_keeps_its_newest_lines_and_each_line_once()
    {
        Chat.UpdateChat(
            [Line(5, EChatType.System, 9), Line(6, EChatType.System, 3), Line(6, EChatType.System), Line(7, EChatType.World), Line(8, (EChatType)9)]);
        Assert.False(Chat.HasRedPoint());
        Chat.UpdateChat(Line(9, EChatType.System), true);
        Assert.Equal(["+5", "+6", "+7", "-5", "+9"], _seen);
        Assert.Equal([6L, 7L, 9L], Chat.GetChatVoList().Select(line => line.id).Order());
        Assert.True(Chat.HasRedPoint(EChatType.System));
        Chat.MarkRead(EChatType.System);
        Assert.False(Chat.HasRedPoint());
    }

    [Fact]
    public void Only_fresh_news_run_across_the_ticker()
    {
        Chat.UpdateChat(
        [
            Line(1, EChatType.System, 5, tip: 2), Line(2, EChatType.System, 4, tip: 2),
            Line(3, EChatType.System, 0, tip: 30), Line(4, EChatType.World, 0, tip: 2),
        ]);
        Assert.Equal(2, Chat.MarqueeDequeue()?.id);
        Assert.Null(Chat.MarqueeDequeue());

        Chat.UpdateChat([Line(5, EChatType.System, 4, tip: 2), Line(6, EChatType.System, 0, tip: 2)]);
        TimeSystemMgr.g_Ins.SetServerTime(TimeSystemMgr.g_Ins.ServerTime.AddMinutes(2));
        Assert.Equal(6, Chat.MarqueeDequeue()?.id);
    }
}
