using System.Net;

public enum ESocketState { disconnect, connectStart, connecting, connectSuccess, connectError, connected, dispose }

public enum ESocketError { none, timeOut, send, read, disconnect }

/// <summary>
/// One connection to a server. Connecting and receiving are looked after once a frame; only sending follows a beat of its own.
/// With a clock that is moved by hand, that beat too comes from whoever moves it, so nothing depends on threads.
/// </summary>
public abstract class BMySocket
{
    const int THREAD_SLEEP = 40;
    const int HEAD_LEN = 4;
    const int READ_BUFFER_SIZE = 65535;
    const int c_ErrorIndex = 5;
    const int MaxFrame = 16 << 20;
    const float TIME_OUT = 5;
    const double Patience = 3; // seconds; from then on the game shows that it waits, and takes no clicks

    readonly Lock sendByteQueueLock = new();
    readonly Queue<ASocketNetPack> queSend = new();
    readonly Queue<ASocketNetPack> queRead = new();

    /// <summary>The last request of each kind. No answer comes when the connection has ended.</summary>
    readonly Dictionary<int, (byte[] Frame, double Time)> unanswered = [];

    readonly BByteBuffer m_buf = new();
    volatile Attempt? attempt;
    float timeConnect;
    int m_ErrorIndex;

    public IPAddress? ipAddress { get; private set; }
    public int port { get; private set; }

    volatile ESocketState m_State;
    volatile string m_SendFailure = "";

    /// <summary>Changed by the main thread alone.</summary>
    protected ESocketState eSocketState { get => m_State; set => m_State = value; }
    protected ESocketError eSocketError { get; private set; }

    /// <summary>Survives a reconnect, for the connection that sends it again.</summary>
    ASocketNetPack? socketNetPack;

    /// <summary>Runs once when the connection stands.</summary>
    public Action? onSuccess;

    public ESocketState GetSocketState() => eSocketState;

    /// <summary>One way to the server, from the first call to its end. What belongs to an earlier one counts no more.</summary>
    sealed class Attempt(Task<Stream> connecting, CancellationTokenSource cancel) : IDisposable
    {
        public readonly Task<Stream> Connecting = connecting;
        public Stream? Stream;
        public readonly byte[] Buffer = new byte[READ_BUFFER_SIZE];
        public Task<int>? Reading;
        public ITimer? Beat;
        public Task Sending = Task.CompletedTask;
        public ASocketNetPack? Sent;

        public void Dispose()
        {
            Beat?.Dispose();
            cancel.Cancel();
            _ = Connecting.ContinueWith(static c => c.Result.Dispose(), CancellationToken.None,
                TaskContinuationOptions.OnlyOnRanToCompletion | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
            Forget(Connecting);
            Forget(Reading);
            Forget(Sending);
        }

        /// <summary>Nobody waits for it any more, so nobody is told when it fails.</summary>
        static void Forget(Task? task) => task?.ContinueWith(static t => t.Exception, TaskContinuationOptions.OnlyOnFaulted);
    }

    // ---- connecting

    public void Connect(IPAddress? pIp, int pPort)
    {
        (ipAddress, port) = (pIp, pPort);
        ReConnect();
    }

    public void ReConnect()
    {
        Disconnect();
        m_ErrorIndex = 0;
        if (ipAddress == null) return;
        Log.Info($"======> Connect to Server IP:{ipAddress} Port:{port}");
        eSocketState = ESocketState.connectStart;
        timeConnect = TimeSystemMgr.g_Ins.RealTime;
        var cancel = new CancellationTokenSource();
        attempt = new Attempt(Dialer.Dial(ipAddress, port, cancel.Token), cancel);
    }

    /// <summary>Ends the connection. Of the requests that wait, the first is kept.</summary>
    void Disconnect()
    {
        lock (sendByteQueueLock)
        {
            if (attempt is { Sent: { } sent, Sending.IsCompletedSuccessfully: false }) socketNetPack = sent;
            if (queSend.TryDequeue(out var first)) socketNetPack = first;
        }
        eSocketState = ESocketState.disconnect;
        Clear();
    }

    public void Dispose()
    {
        eSocketState = ESocketState.dispose;
        Clear();
    }

    void Clear()
    {
        attempt?.Dispose();
        attempt = null;
        queRead.Clear();
        unanswered.Clear();
        lock (sendByteQueueLock) queSend.Clear();
        m_buf.Clear();
    }

    /// <summary>A server that refuses is treated like one that doesn't answer: both may be there in a moment.</summary>
    void CheckConnect(Attempt current)
    {
        if (current.Connecting.IsCompletedSuccessfully)
        {
            current.Stream = current.Connecting.Result;
            CallBackMethod();
        }
        else if (TimeSystemMgr.g_Ins.RealTime - timeConnect > TIME_OUT)
        {
            current.Dispose();
            attempt = null;
            OnError(ESocketError.timeOut, $"{ipAddress} Port:{port}");
        }
    }

    protected virtual void CallBackMethod()
    {
        if (attempt is not { Stream: not null } current) return;
        Log.Info($"======> {ipAddress} Port:{port}");
        Receive(current);
        var beat = TimeSpan.FromMilliseconds(THREAD_SLEEP);
        current.Beat = FrameClock.Current.Source.CreateTimer(_ => SendNext(current), null, beat, beat);
        OnSuccess();
    }

    protected virtual void OnSuccess() => eSocketState = ESocketState.connectSuccess;

    protected void ProccessOnSuccessDelegate()
    {
        var action = onSuccess;
        onSuccess = null;
        action?.Invoke();
        if (eSocketState == ESocketState.connectSuccess) eSocketState = ESocketState.connected;
    }

    protected virtual void OnError(ESocketError pError, string pText)
    {
        if (eSocketState is ESocketState.disconnect or ESocketState.dispose) return;
        Log.Info($"======> {GetType().Name}  eSocketError:{pError} eSocketState:{eSocketState} {pText}");
        eSocketError = pError;
        eSocketState = ESocketState.connectError;
    }

    /// <summary>Ends a connection on which something got lost.</summary>
    public void Lose(string pText)
    {
        Clear();
        OnError(ESocketError.disconnect, pText);
    }

    // ---- every frame

    public virtual void Update()
    {
        if (attempt is { } current)
        {
            if (current.Stream == null) CheckConnect(current);
            while (attempt == current && current.Reading is { IsCompleted: true } reading) Receive(current, reading);
            if (attempt == current && Volatile.Read(ref m_ErrorIndex) >= c_ErrorIndex && eSocketState != ESocketState.connectError)
                OnError(ESocketError.send, " :" + m_SendFailure);
        }
        while (queRead.TryDequeue(out var pack)) ReceiveMgr.g_Ins.ProcessProtocol(pack);
    }

    void Receive(Attempt current) => current.Reading = current.Stream!.ReadAsync(current.Buffer).AsTask();

    void Receive(Attempt current, Task<int> reading)
    {
        current.Reading = null;
        try
        {
            var count = reading.GetAwaiter().GetResult();
            if (count == 0) throw new IOException("disconnect");
            Combine(current.Buffer, count);
            Receive(current);
        }
        catch (Exception e) when (e is IOException or ObjectDisposedException or OperationCanceledException or InvalidDataException)
        {
            OnError(ESocketError.read, " ReceiveCallBack:" + e.Message);
        }
    }

    /// <summary>Cuts what has arrived into frames.</summary>
    void Combine(byte[] bytes, int count)
    {
        m_buf.WriteBytes(bytes, 0, count);
        m_buf.Flip();
        while (m_buf.Remaing >= HEAD_LEN)
        {
            var length = m_buf.PeekInt();
            if (length is < 0 or > MaxFrame) throw new InvalidDataException("frame length " + length);
            if (m_buf.Remaing - HEAD_LEN < length) break;
            m_buf.ReadInt();
            var pack = new ASocketNetPack();
            pack.UnSerialize(m_buf.ReadBytes(length));
            queRead.Enqueue(pack);
        }
        if (m_buf.Remaing == 0) m_buf.Clear();
        else m_buf.Compact();
    }

    // ---- sending

    public void SendEnqueue(ASocketNetPack pPack)
    {
        unanswered[pPack.sendVoProtocol] = (pPack.baseSendVo, FrameClock.Current.RealTime);
        lock (sendByteQueueLock) queSend.Enqueue(pPack);
    }

    public byte[]? Awaited(int protocol) =>
        unanswered.TryGetValue(protocol, out var last) && FrameClock.Current.RealTime - last.Time < Patience ? last.Frame : null;

    public void Answered(int protocol) => unanswered.Remove(protocol);

    /// <summary>Puts the kept request behind those that wait already.</summary>
    protected void CheckReSend()
    {
        if (socketNetPack is not { } kept) return;
        socketNetPack = null;
        SendEnqueue(kept);
    }

    /// <summary>Sends one packet a beat, and none before the last has left: a slow link delays requests but loses none.</summary>
    void SendNext(Attempt current)
    {
        lock (sendByteQueueLock)
        {
            if (attempt != current || !current.Sending.IsCompleted) return;
            if (current.Sent is { } sent)
            {
                current.Sent = null;
                if (!current.Sending.IsCompletedSuccessfully) Failed(sent, current.Sending.Exception?.InnerException?.Message ?? "cancelled");
            }
            if (eSocketState != ESocketState.connected || !queSend.TryDequeue(out var next)) return;
            current.Sent = next;
            current.Sending = Send(current.Stream!, next.Serialize());
            if (current.Sending.IsCompleted) Log.Info(current.Sending.IsCompletedSuccessfully ? "同步成功OnSend" : "同步失败OnSend");
        }
    }

    /// <summary>What the player has asked for last still leaves, though no further beat comes.</summary>
    public void SendRest()
    {
        lock (sendByteQueueLock)
            while (eSocketState == ESocketState.connected && attempt is { Stream: { } stream, Sending.IsCompletedSuccessfully: true } current
                && queSend.TryDequeue(out var next)) current.Sending = Send(stream, next.Serialize());
    }

    static async Task Send(Stream stream, byte[] frame) => await stream.WriteAsync(frame).ConfigureAwait(false);

    void Failed(ASocketNetPack pack, string reason)
    {
        Log.Info("======> isSendException sendByteQueueLock");
        socketNetPack = pack;
        m_SendFailure = reason;
        Interlocked.Increment(ref m_ErrorIndex);
    }
}
