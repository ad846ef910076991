using Engine;
using Game.Login;
using Realm;
using Xunit;

/// <summary>The client's own connections against a real realm, on one clock.</summary>
public sealed class ClientTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory("realm").FullName;
    readonly ManualClock _clock = new(new DateTimeOffset(2026, 12, 24, 12, 0, 0, TimeSpan.Zero));
    readonly (FrameClock, Func<System.Net.IPAddress, int, CancellationToken, Task<Stream>>, HttpClient) _before =
        (FrameClock.Current, Dialer.Dial, HttpManager.Client);
    readonly RealmHost _realm;

    public ClientTests()
    {
        FrameClock.Current = new FrameClock(_clock);
        ReceiveMgr.g_Ins.Clear();
        ConnectMessageMgr.g_Ins.Init();
        ReceiveMgr.g_Ins.Init();
        TimeSystemMgr.g_Ins.Update();
        _realm = RealmHost.Start(new RealmOptions { Folder = _folder, Tables = _folder, Time = _clock, Stepped = true, Seed = 1 });
        _realm.PlugIn();
    }

    public void Dispose()
    {
        BSocketManager.Ins.Dispose();
        ReceiveMgr.g_Ins.Clear();
        _realm.Dispose();
        (FrameClock.Current, Dialer.Dial, HttpManager.Client) = _before;
        Directory.Delete(_folder, recursive: true);
    }

    void Run(double seconds)
    {
        for (var left = seconds; left > 1e-6; left -= 0.04)
        {
            _clock.Advance(TimeSpan.FromSeconds(Math.Min(left, 0.04)));
            NetManager.Ins.Update();
            TimeSystemMgr.g_Ins.Update();
            while (_realm.Step()) { }
        }
    }

    [Fact]
    public void The_client_takes_the_realms_time()
    {
        _realm.Command("clock 2030-01-01 08:00");
        BSocketManager.Ins.ConnectGame(_realm.Address);
        Run(0.2);
        NetManager.Ins.SendSocket(new Release_HeartBeatSendVo());
        Run(0.2);
        Assert.Equal(new DateTime(2030, 1, 1, 8, 0, 0), TimeSystemMgr.g_Ins.ServerTime, TimeSpan.FromSeconds(1));
    }

    [Theory]
    [InlineData("fault delay 1500 200002", true)]
    [InlineData("fault drop 200002", true)]
    [InlineData("fault error 30102 200002", true)]
    [InlineData("fault close 200002", false)]
    [InlineData("fault half 200002", false)]
    [InlineData("fault huge 200002", false)]
    [InlineData("stop", false)]
    public void A_fault_passes_or_ends_the_connection_and_afterwards_all_is_well(string fault, bool stays)
    {
        BSocketManager.Ins.ConnectGame(_realm.Address);
        Run(0.2);
        _realm.Command(fault);
        NetManager.Ins.SendSocket(new Release_HeartBeatSendVo());
        Run(2);
        Assert.Equal(stays ? ESocketState.connected : ESocketState.disconnect, BSocketManager.Ins.socketGame.GetSocketState());

        if (!_realm.IsOpen) _realm.Command("start");
        if (!stays) BSocketManager.Ins.ConnectGame(_realm.Address);
        Run(0.2);
        TimeSystemMgr.g_Ins.SetServerTime(DateTime.UnixEpoch);
        NetManager.Ins.SendSocket(new Release_HeartBeatSendVo());
        Run(0.2);
        Assert.Equal(_clock.GetUtcNow().DateTime, TimeSystemMgr.g_Ins.ServerTime, TimeSpan.FromSeconds(1));
    }
}
