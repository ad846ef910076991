using Engine;
using Game.Login;
using Realm;
using Xunit;

namespace Net;

/// <summary>The client's own connection and a whole realm, on one clock.</summary>
public sealed class RealmFaultTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("faults").FullName;
    readonly ManualClock clock = new(new DateTimeOffset(2026, 12, 24, 12, 0, 0, TimeSpan.Zero));
    readonly FrameClock frames = FrameClock.Current;
    readonly Func<System.Net.IPAddress, int, CancellationToken, Task<Stream>> dial = Dialer.Dial;
    readonly RealmHost realm;
    readonly BMySocketGame game = BSocketManager.Ins.socketGame;

    public RealmFaultTests()
    {
        FrameClock.Current = new FrameClock(clock);
        ReceiveMgr.g_Ins.Clear();
        ConnectMessageMgr.g_Ins.Init();
        ReceiveMgr.g_Ins.Init();
        realm = RealmHost.Start(new RealmOptions { Folder = folder, Tables = folder, Time = clock, Stepped = true });
        Dialer.Dial = (_, _, _) => Task.Run(realm.Connect);
        Connect();
    }

    public void Dispose()
    {
        BSocketManager.Ins.Dispose();
        ReceiveMgr.g_Ins.Clear();
        (Dialer.Dial, FrameClock.Current) = (dial, frames);
        realm.Dispose();
        Directory.Delete(folder, true);
    }

    void Connect()
    {
        BSocketManager.Ins.ConnectGame("127.0.0.1:9800");
        Assert.True(SpinWait.SpinUntil(() => { Run(0.001); return game.GetSocketState() == ESocketState.connected; }, 5000));
    }

    void Run(double seconds)
    {
        for (var left = seconds; left > 1e-6; left -= 0.04)
        {
            clock.Advance(TimeSpan.FromSeconds(Math.Min(left, 0.04)));
            while (realm.Step()) { }
            NetManager.Ins.Update();
            TimeSystemMgr.g_Ins.Update();
        }
    }

    /// <summary>The server's time as the last answer told it.</summary>
    static DateTime Told => TimeSystemMgr.g_Ins.ServerTime.ToUniversalTime();

    [Theory]
    [InlineData("fault delay 1500 200002", true)]
    [InlineData("fault drop 200002", true)]
    [InlineData("fault error 30102 200002", true)]
    [InlineData("fault close 200002", false)]
    [InlineData("fault half 200002", false)]
    [InlineData("fault huge 200002", false)]
    [InlineData("stop", false)]
    public void A_fault_ends_the_connection_or_passes_and_afterwards_all_is_well(string fault, bool stays)
    {
        realm.Command(fault);
        NetManager.Ins.SendSocket(new Release_HeartBeatSendVo());
        Run(2);
        Assert.Equal(stays ? ESocketState.connected : ESocketState.disconnect, game.GetSocketState());

        if (!realm.IsOpen) realm.Command("start");
        if (!stays) Connect();
        TimeSystemMgr.g_Ins.SetServerTime(DateTime.UnixEpoch);
        NetManager.Ins.SendSocket(new Release_HeartBeatSendVo());
        Run(0.2);
        Assert.Equal(clock.GetUtcNow().UtcDateTime, Told, TimeSpan.FromSeconds(1));
    }
}
