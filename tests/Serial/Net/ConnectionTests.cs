using System.Buffers.Binary;
using System.IO.Pipelines;
using System.Net;
using Engine;
using Game.Login;
using Xunit;

namespace Net;

/// <summary>The three connections against a server in memory, on a clock that only these tests move.</summary>
public sealed class ConnectionTests : IDisposable
{
    static readonly PipeOptions s_inline = new(readerScheduler: PipeScheduler.Inline, writerScheduler: PipeScheduler.Inline, useSynchronizationContext: false);

    readonly ManualClock clock = new(new DateTimeOffset(2026, 12, 24, 12, 0, 0, TimeSpan.Zero));
    readonly Func<IPAddress, int, CancellationToken, Task<Stream>> dial = Dialer.Dial;
    readonly FrameClock frames = FrameClock.Current;
    readonly BSocketManager sockets = BSocketManager.Ins;
    readonly List<Pipe> toServer = [], toClient = [];

    public ConnectionTests()
    {
        FrameClock.Current = new FrameClock(clock);
        ReceiveMgr.g_Ins.Clear();
        ConnectMessageMgr.g_Ins.Init();
        ReceiveMgr.g_Ins.Init();
        Dialer.Dial = (_, _, _) =>
        {
            toServer.Add(new Pipe(s_inline));
            toClient.Add(new Pipe(s_inline));
            return Task.FromResult<Stream>(new Realm.DuplexStream(toClient[^1].Reader.AsStream(), toServer[^1].Writer.AsStream()));
        };
        TimeSystemMgr.g_Ins.Update();
    }

    public void Dispose()
    {
        sockets.Dispose();
        ReceiveMgr.g_Ins.Clear();
        (Dialer.Dial, FrameClock.Current) = (dial, frames);
    }

    void Run(double seconds)
    {
        for (var left = seconds; left > 1e-6; left -= 0.04)
        {
            clock.Advance(TimeSpan.FromSeconds(Math.Min(left, 0.04)));
            NetManager.Ins.Update();
            TimeSystemMgr.g_Ins.Update();
        }
    }

    List<string> Sent(int connection = 0)
    {
        var frames = new List<string>();
        if (!toServer[connection].Reader.TryRead(out var result)) return frames;
        var bytes = System.Buffers.BuffersExtensions.ToArray(result.Buffer);
        toServer[connection].Reader.AdvanceTo(result.Buffer.End);
        for (var at = 0; at < bytes.Length;)
        {
            var length = BinaryPrimitives.ReadInt32BigEndian(bytes.AsSpan(at));
            frames.Add(Convert.ToHexString(bytes, at, length + 4));
            at += length + 4;
        }
        return frames;
    }

    void Push(string bytes) => toClient[^1].Writer.WriteAsync(Convert.FromHexString(bytes.Replace(" ", ""))).AsTask().Wait();

    [Fact]
    public void Requests_leave_in_order_one_a_beat_and_the_heart_beats_every_ten_seconds()
    {
        sockets.ConnectGame("127.0.0.1:7");
        Run(0.04);
        Assert.Equal(ESocketState.connected, sockets.socketGame.GetSocketState());
        NetManager.Ins.SendSocket(new Release_HeartBeatSendVo { step = 1050 });
        NetManager.Ins.SendSocket(new Release_HeartBeatSendVo());
        Assert.Empty(Sent());
        Run(0.04);
        Assert.Equal(["0000000900C1B518E60142DA10"], Sent());
        Run(0.04);
        Assert.Equal(["0000000800C1B518E6014140"], Sent());
        Run(9.8);
        Assert.Empty(Sent());
        Run(20.3);
        Assert.Equal(3, Sent().Count);

        NetManager.Ins.SendSocket(new Release_HeartBeatSendVo { step = 1050 });
        sockets.Dispose(); // the player closes the game
        Assert.Single(Sent());
    }

    [Fact]
    public void Who_clicks_again_before_the_answer_has_asked_once_unless_each_click_counts()
    {
        Stage.Current = new Stage();
        var root = new Node("UIRoot(2D)").AddComponent<UiRoot>();
        root.Node.AddComponent<Panel>();
        UiRootMgr.g_Ins.Init();
        var node = new Node("button", root.Node);
        node.AddComponent<Sprite>().SetSize(100, 100);
        var button = node.AddComponent<Button>();
        button.Clicked = static () => NetManager.Ins.SendSocket(new Release_HeartBeatSendVo { step = 1050 });
        void Click()
        {
            root.ForgetClick();
            root.PointerDown(0, default);
            root.PointerUp(0, default);
            Run(0.2);
        }
        sockets.ConnectGame("127.0.0.1:7");
        Run(0.04);

        int Asked() => Sent().Count(static frame => frame.EndsWith("42DA10")); // the connection's own beats have no step

        Click();
        Click();
        Assert.Equal(1, Asked());

        Push("00 00 00 0D 00 C2 B5 18 E4 01 46 C0 A0 AB FE F9 62");
        Run(0.04);
        Click();
        Assert.Equal(1, Asked());

        button.Repeats = true;
        Click();
        Click();
        Assert.Equal(2, Asked());

        button.Clicked = static () => new Game.Flag.Release_FlagData().SendUpgradeArmyFlagReq(7010100); // the next step begins where this one leads
        Click();
        Click();
        Assert.Single(Sent());

        sockets.ConnectGame("127.0.0.1:7"); // what the last connection was asked is answered by nobody
        Run(0.04);
        Click();
        Assert.Single(Sent(1));
    }

    [Fact]
    public void Frames_are_cut_wherever_the_bytes_were_split()
    {
        sockets.ConnectGame("127.0.0.1:7");
        Run(0.04);
        Push("00 00");
        Run(0.04);
        Push("00 0D 00 C2 B5 18 E4 01 46 C0 A0 AB FE F9 62 00 00 00 0D 00 C2 B5 18 E4 01 46");
        Run(0.04);
        Assert.Equal(DateTime.UnixEpoch.AddMilliseconds(1700000000000), TimeSystemMgr.g_Ins.ServerTime, TimeSpan.FromSeconds(0.1));
        Push("C0 80 AC FE F9 62");
        Run(0.04);
        Assert.True(TimeSystemMgr.g_Ins.ServerTime > DateTime.UnixEpoch.AddMilliseconds(1700000004000));
        Assert.Equal(ESocketState.connected, sockets.socketGame.GetSocketState());
    }

    [Theory]
    [InlineData("01 00 00 01")]
    [InlineData("FF FF FF FF")]
    public void A_frame_of_impossible_length_ends_the_connection(string length)
    {
        sockets.ConnectGame("127.0.0.1:7");
        Run(0.04);
        Push(length);
        Run(0.04);
        Assert.Equal(ESocketState.disconnect, sockets.socketGame.GetSocketState());
    }

    [Fact]
    public void A_server_that_does_not_answer_is_given_up_after_five_seconds()
    {
        Dialer.Dial = (_, _, cancel) => Task.Delay(Timeout.Infinite, cancel).ContinueWith<Stream>(_ => throw new IOException());
        sockets.ConnectLogin("127.0.0.1:7");
        Run(5);
        Assert.Equal(ESocketState.connecting, sockets.socketLogin.GetSocketState());
        Run(0.12);
        Assert.Equal(ESocketState.disconnect, sockets.socketLogin.GetSocketState());
    }

    [Fact]
    public void The_login_connection_sends_the_first_waiting_request_again_and_ends_when_the_game_stands()
    {
        sockets.ConnectLogin("127.0.0.1:7");
        Run(0.04);
        foreach (var name in (string[])["a", "b"]) NetManager.Ins.SendSocket(new Release_LoginSendVo { username = name });
        sockets.ConnectLogin("127.0.0.1:7");
        Run(0.2);
        var frame = Assert.Single(Sent(1));
        Assert.Equal("01", frame[8..10]);
        Assert.Contains("41424161", frame);

        sockets.ConnectGame("127.0.0.1:7");
        Assert.Equal(ESocketState.connected, sockets.socketLogin.GetSocketState());
        Run(0.04);
        Assert.Equal(ESocketState.dispose, sockets.socketLogin.GetSocketState());
    }

    [Fact]
    public void The_chat_connection_comes_back_by_itself()
    {
        sockets.ConnectChat("127.0.0.1:7");
        Run(0.04);
        toClient[0].Writer.Complete();
        Run(0.08);
        Assert.Equal(2, toClient.Count);
        Assert.Equal(ESocketState.connected, sockets.socketChat.GetSocketState());
    }
}
