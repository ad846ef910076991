using Xunit;

namespace Net;

public class ProtocolsTests
{
    [Fact]
    public void Every_class_is_of_its_kind()
    {
        foreach (var entry in ConnectMessages.All)
        {
            if (entry.Class is { } type)
            {
                Assert.True(type.IsSubclassOf(IsRequest(entry) ? typeof(Release_BaseSendVo) : typeof(Release_BaseMessageVo)), entry.ClassName);
                if (IsRecord(entry)) Assert.Equal(typeof(Release_BaseMessageVo), type.BaseType); // a record inside another is known by its immediate base
            }
            if (entry.Handler is { } handler) Assert.True(handler.IsSubclassOf(typeof(Release_BaseReceive)), entry.HandlerName);
        }

        bool IsRequest(ConnectMessages.Entry entry) =>
            entry.HandlerName == "" && !IsRecord(entry) && entry.Number != 600005;

        static bool IsRecord(ConnectMessages.Entry entry) => entry.Number / 1000 is 199 or 399;
    }

    [Fact]
    public void Numbers_rise_from_line_to_line_and_no_class_stands_there_twice()
    {
        var all = ConnectMessages.All;
        Assert.Empty(all.Zip(all.Skip(1)).Where(two => two.Second.Number <= two.First.Number).Select(two => two.Second));
        Assert.Empty(all.GroupBy(e => e.ClassName).Where(same => same.Count() > 1).SelectMany(same => same));
    }

    [Fact]
    public void No_message_or_handler_has_a_name_that_the_list_lacks()
    {
        var listed = ConnectMessages.All.SelectMany(e => (string[])[e.ClassName, e.HandlerName]).ToHashSet();
        Assert.Empty(typeof(ConnectMessages).Assembly.GetTypes().Where(IsMessageOrHandler).Select(t => t.Name).Except(listed));

        static bool IsMessageOrHandler(Type type) => type is { IsAbstract: false, IsNested: false } && type != typeof(Game.LimitPlay.LimitPlayMessageVo) // never sent
            && (type.IsSubclassOf(typeof(Release_BaseSendVo)) || type.IsSubclassOf(typeof(Release_BaseMessageVo)) || type.IsSubclassOf(typeof(Release_BaseReceive)));
    }

    [Fact]
    public void Every_message_has_its_class_and_handler()
    {
        var missing = ConnectMessages.All.Where(e => !e.IsComplete).Select(e => e.Class == null ? e.ClassName : e.HandlerName).ToList();
        Assert.Empty(missing);
    }
}

public class ErrorCodeTests
{
    [Theory]
    [InlineData(30117, "x", "重新登录")]
    [InlineData(30105, "x连接服务器失败\n请检查您的网络", "重新登录")]
    [InlineData(20001, "x游戏服务器断开\n请重新进入服务器", "确定")]
    [InlineData(30102, "x", null)]
    [InlineData(30120, "x", null)]
    public void Only_codes_that_a_restart_helps_send_the_player_back(int code, string content, string? button) =>
        Assert.Equal((content, button), Release_BaseReceive.Explain(code, "x"));
}
