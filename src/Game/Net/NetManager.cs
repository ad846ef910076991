using System.Buffers.Binary;
using System.Net;
using System.Net.Sockets;
using TLVCodec;

/// <summary>The one way out: every request of every feature goes through here.</summary>
public sealed class NetManager
{
    public static readonly NetManager Ins = new();

    /// <summary>The address of a server, without IP when its name could not be resolved.</summary>
    public readonly record struct BConnectVo(IPAddress? ipAddress, int port);

    /// <summary>Raised before a request is written; the tutorial marks its step in it.</summary>
    public event Action<Release_BaseSendVo>? Sending;

    public void SendSocket(Release_BaseSendVo pSendVo)
    {
        Sending?.Invoke(pSendVo);
        var pack = new ASocketNetPack { sendVoProtocol = ReceiveMgr.g_Ins.GetSendVoProtocol(pSendVo.GetType().FullName!) };
        pack.baseSendVo = Serialize(pack, pSendVo);
        if (IsImpatient(pack)) return;
        EventMgr.g_Ins.RefreshGlobal(EventID.E_SHOW_WAIT);
        BSocketManager.Ins.Send(pack);
    }

    /// <summary>Who clicks again because the answer is late means what he has asked for already, and pays for it once.</summary>
    static bool IsImpatient(ASocketNetPack pack) => Awaited(pack.sendVoProtocol) is { } first && first.AsSpan().SequenceEqual(pack.baseSendVo)
        && UiRootMgr.g_Ins.v_UiRoot?.CurrentTouch?.Pressed?.GetComponent<Button>() is { Repeats: false };

    static byte[]? Awaited(int protocol) => BSocketManager.Ins.To(protocol).Awaited(protocol);

    /// <summary>The last request of that kind may still be answered.</summary>
    public bool Awaits<T>() where T : Release_BaseSendVo => Awaited(ReceiveMgr.g_Ins.GetSendVoProtocol(typeof(T).FullName!)) != null;

    /// <summary>An answer has the number after that of its request.</summary>
    public void Answered(int protocol) => BSocketManager.Ins.To(protocol - 1).Answered(protocol - 1);

    /// <summary>The complete frame: length, server, number and fields.</summary>
    public static byte[] Serialize(ASocketNetPack pPack, Release_BaseSendVo pSendVo)
    {
        using var writer = new BWriter();
        writer.WriteBytes([0, 0, 0, 0]);
        writer.WriteByte(pPack.GetDestModule());
        ReceiveMgr.g_Ins.Encode(pSendVo, writer);
        var frame = writer.ToArray();
        BinaryPrimitives.WriteInt32BigEndian(frame, frame.Length - 4);
        return frame;
    }

    public void Update() => BSocketManager.Ins.Update();

    /// <summary>Reads "host:port".</summary>
    public static BConnectVo GetConnectVo(string pUrl)
    {
        if (pUrl.Split(':') is not [var host, var port])
        {
            Log.Error("url 拆分错误!");
            return default;
        }
        return new BConnectVo(Resolve(host, pUrl), int.TryParse(port, out var number) ? number : 0);
    }

    static IPAddress? Resolve(string host, string url)
    {
        try
        {
            if (Dns.GetHostAddresses(host) is [var first, ..]) return first;
        }
        catch (Exception e) when (e is SocketException or ArgumentException) { }
        Log.Error("dns解析错误 url:" + url);
        return null;
    }
}
