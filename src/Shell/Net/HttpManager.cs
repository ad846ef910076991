using System.Net;
using System.Text.Json;
using Engine;
using Game.ResCheck;

/// <summary>One GET request, sent anew at every try.</summary>
public sealed class BHttp(string pAddress)
{
    public const int TIMEOUT = 5;

    /// <summary>A clock that is moved by hand waits this long for an answer, but not for one that never comes.</summary>
    static readonly TimeSpan s_hold = TimeSpan.FromMilliseconds(250);

    readonly string strUrl = "http://" + pAddress;
    CancellationTokenSource? cancel;
    double sendTime;

    public int retryNum;

    internal Task<HttpResponseMessage>? www { get; private set; }

    public bool IsTimeout => FrameClock.Current.RealTime - sendTime > TIMEOUT;

    public void Get()
    {
        cancel?.Cancel();
        cancel = new CancellationTokenSource();
        Log.Info($"{strUrl}  retryNum:{retryNum}");
        sendTime = FrameClock.Current.RealTime;
        var sent = www = Send(cancel.Token);
        _ = Background.Run(() => Task.WhenAny(sent, Task.Delay(s_hold)));
    }

    public void Retry()
    {
        retryNum = 1;
        Get();
    }

    public void ReGet()
    {
        retryNum++;
        Get();
    }

    async Task<HttpResponseMessage> Send(CancellationToken token)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, strUrl);
        request.Headers.AcceptEncoding.ParseAdd("identity");
        return await HttpManager.Client.SendAsync(request, token).ConfigureAwait(false);
    }
}

/// <summary>Asks the realm's web side, one request at a time: three tries of five seconds each, then the player decides.</summary>
public sealed class HttpManager
{
    const int MostResends = 2;

    public static readonly HttpManager Ins = new();

    /// <summary>What requests go through. Their time-out is counted in frames, not here.</summary>
    public static HttpClient Client { get; set; } =
        new(new HttpClientHandler { Proxy = new ProxyAbroad() }) { Timeout = Timeout.InfiniteTimeSpan, MaxResponseContentBufferSize = 1 << 20 };

    readonly Queue<BHttp> queSend = new();
    readonly Queue<AJsonNetPack> queReceice = new();
    BHttp? htCur;
    bool isWait;

    public Action<bool>? waitDelegate;
    public Action? hostErrorDelegate;
    public Action? timeOutDelegate;

    public void Send(int pChannel, string pVersion, string pPackageName) =>
        SendHttp($"channel={pChannel}&version={Uri.EscapeDataString(pVersion)}&packageName={Uri.EscapeDataString(pPackageName)}");

    public void SendHttp(string pQuery)
    {
        Log.Info("path" + pQuery);
        var request = new BHttp(AppSetting.v_Realm + AppSetting.v_RealmUrl + pQuery);
        if (isWait) queSend.Enqueue(request);
        else Get(request);
    }

    /// <summary>Sends the request that failed once more.</summary>
    public void Retry()
    {
        if (htCur == null) return;
        SetWait(true);
        htCur.Retry();
    }

    public void Update()
    {
        while (queReceice.TryDequeue(out var pack)) JosnNetPackManager.Ins.ProcessPack(pack);

        if (isWait && htCur is { } request)
        {
            if (request.www is { IsCompleted: true } reply) Finish(reply);
            else if (!request.IsTimeout) return;
            else if (request.retryNum < MostResends) request.ReGet();
            else
            {
                SetWait(false);
                timeOutDelegate?.Invoke();
                EventMgr.g_Ins.RefreshGlobal(EventID.E_RES_CHECK_HOST_ERROR);
            }
        }
        else if (!isWait && queSend.TryDequeue(out var next)) Get(next);
    }

    void Get(BHttp pRequest)
    {
        SetWait(true);
        htCur = pRequest;
        pRequest.Get();
    }

    void Finish(Task<HttpResponseMessage> pReply)
    {
        SetWait(false);
        if (!pReply.IsCompletedSuccessfully)
        {
            Log.Error("======> 网络错误。 " + pReply.Exception?.InnerException?.Message);
            hostErrorDelegate?.Invoke();
            EventMgr.g_Ins.RefreshGlobal(EventID.E_RES_CHECK_HOST_ERROR);
        }
        else if ((int)pReply.Result.StatusCode != 200) EventMgr.g_Ins.RefreshGlobal(EventID.E_RES_CHECK_HOST_ERROR);
        else Take(pReply.Result);
    }

    void Take(HttpResponseMessage pReply)
    {
        using var body = new MemoryStream();
        pReply.Content.CopyTo(body, null, CancellationToken.None); // the client has it in memory already
        try
        {
            queReceice.Enqueue(JosnNetPackManager.CreateNetPack(body.ToArray()));
            htCur = null;
        }
        catch (JsonException e) // an empty reply, too
        {
            Log.Error("======> 网络错误。 " + e.Message);
            EventMgr.g_Ins.RefreshGlobal(EventID.E_RES_CHECK_HOST_ERROR);
        }
    }

    void SetWait(bool pWait)
    {
        isWait = pWait;
        waitDelegate?.Invoke(pWait);
    }
}

/// <summary>The proxy that the system names, but never on the way to this machine itself: it may stand elsewhere.</summary>
sealed class ProxyAbroad : IWebProxy
{
    static IWebProxy Named => HttpClient.DefaultProxy;

    public ICredentials? Credentials { get => Named.Credentials; set => Named.Credentials = value; }
    public Uri? GetProxy(Uri destination) => Named.GetProxy(destination);
    public bool IsBypassed(Uri host) => host.IsLoopback || Named.IsBypassed(host);
}

/// <summary>Makes packets of reply bodies and hands them on.</summary>
public sealed class JosnNetPackManager
{
    public static readonly JosnNetPackManager Ins = new();

    public static AJsonNetPack CreateNetPack(byte[] pBytes)
    {
        var pack = new AJsonNetPack();
        pack.UnSerialize(pBytes);
        return pack;
    }

    public void ProcessPack(AJsonNetPack pPack)
    {
        Log.Info("======> 返回appinfo ");
        ResCheckMgr.g_Ins.SetAppInfo(pPack.jsonData);
    }
}
