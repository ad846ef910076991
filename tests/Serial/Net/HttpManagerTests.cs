using System.Net;
using System.Net.Sockets;
using System.Text;
using Engine;
using Xunit;

namespace Net;

public sealed class HttpManagerTests : IDisposable
{
    readonly ManualClock clock = new(DateTimeOffset.UnixEpoch);
    readonly FrameClock frames = FrameClock.Current;
    readonly HttpClient client = HttpManager.Client;
    readonly string? realm = AppSetting.v_Realm;
    readonly HttpManager http = new();
    readonly List<string> asked = [];
    int failed, refused;
    Func<HttpResponseMessage?> answer = static () => null;

    public HttpManagerTests()
    {
        FrameClock.Current = new FrameClock(clock);
        AppSetting.v_Realm = "realm";
        HttpManager.Client = new HttpClient(new Server(this));
        EventMgr.g_Ins.AddGlobalListen(EventID.E_RES_CHECK_HOST_ERROR, Failed);
        EventMgr.g_Ins.AddGlobalListen(EventID.E_RES_CHECK_APP_ERROR, Refused);
    }

    public void Dispose()
    {
        EventMgr.g_Ins.CleanAllGlobal();
        (FrameClock.Current, HttpManager.Client, AppSetting.v_Realm) = (frames, client, realm);
    }

    void Failed(string _) => failed++;
    void Refused(string _) => refused++;

    void Run(double seconds)
    {
        for (var left = seconds; left > 1e-6; left -= 0.1)
        {
            clock.Advance(TimeSpan.FromSeconds(0.1));
            http.Update();
        }
    }

    [Fact]
    public void Silence_is_borne_three_times_five_seconds_and_after_a_retry_twice()
    {
        http.Send(1, "1.0 beta", "com.game");
        http.Send(2, "", "");
        Run(15.1);
        Assert.Equal((0, 3), (failed, asked.Count));
        Assert.EndsWith("channel=1&version=1.0%20beta&packageName=com.game", asked[0]);
        Run(0.3);
        Assert.Equal(1, failed);
        Run(0.1);
        Assert.Contains("channel=2", asked[^1]);
        http.Retry();
        Run(10.1);
        Assert.Equal(1, failed);
        Run(0.2);
        Assert.Equal(2, failed);
    }

    [Fact]
    public void A_reply_is_handed_on_in_the_next_frame_and_a_failure_waits_for_the_retry()
    {
        answer = static () => new HttpResponseMessage(HttpStatusCode.NotFound);
        http.Send(1, "", "");
        Settle();
        answer = static () => new HttpResponseMessage(); // says nothing
        http.Retry();
        Settle();
        Assert.Equal((2, 0), (failed, refused));
        answer = static () => new HttpResponseMessage { Content = new StringContent("""{"ret":"10014"}""", Encoding.UTF8) };
        http.Retry();
        Settle();
        Assert.Equal((2, 0), (failed, refused));
        http.Update();
        Assert.Equal((2, 1), (failed, refused));

        void Settle()
        {
            Assert.True(SpinWait.SpinUntil(static () => Background.Pending == 0, 60_000));
            http.Update();
        }
    }

    [Fact(Timeout = 60_000)]
    public async Task This_machine_is_reached_without_the_desktops_proxy()
    {
        using var realm = new TcpListener(IPAddress.Loopback, 0);
        realm.Start();
        var desktop = HttpClient.DefaultProxy;
        try
        {
            HttpClient.DefaultProxy = new WebProxy("http://proxy.invalid:3128");
            _ = client.GetAsync($"http://{realm.LocalEndpoint}/", TestContext.Current.CancellationToken);
            using var asker = await realm.AcceptTcpClientAsync(TestContext.Current.CancellationToken);
        }
        finally { HttpClient.DefaultProxy = desktop; }
    }

    sealed class Server(HttpManagerTests test) : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            test.asked.Add(request.RequestUri!.AbsoluteUri);
            return test.answer() is { } reply ? Task.FromResult(reply) : new TaskCompletionSource<HttpResponseMessage>().Task;
        }
    }
}
