public enum EHeartState { none, idle, request }

/// <summary>A connection that tells its server now and then that it is still there.</summary>
public abstract class BMySocketHeart : BMySocket
{
    protected float GAP_SEND = 10;
    float timeSend;
    EHeartState eHeartState;

    public void StartHeartBeat()
    {
        eHeartState = EHeartState.idle;
        timeSend = TimeSystemMgr.g_Ins.RealTime;
    }

    /// <summary>The server has answered.</summary>
    public void UpdateHeartBeat() => StartHeartBeat();

    public void StopHeart() => eHeartState = EHeartState.none;

    protected void CheckHeart()
    {
        if (eHeartState != EHeartState.idle || TimeSystemMgr.g_Ins.RealTime - timeSend <= GAP_SEND) return;
        SendHeart();
        timeSend = TimeSystemMgr.g_Ins.RealTime;
    }

    protected virtual void SendHeart() => NetManager.Ins.SendSocket(new Release_HeartBeatSendVo());
}

/// <summary>The game server. Without it there is no game: every failure ends in a restart.</summary>
public sealed class BMySocketGame : BMySocketHeart
{
    public override void Update()
    {
        base.Update();
        switch (eSocketState)
        {
            case ESocketState.connectStart:
                eSocketState = ESocketState.connecting;
                MediatorMgr.g_Ins.OpenConnectMediator(BuiltInText.connectGame_ConnectMediator);
                break;
            case ESocketState.connectSuccess:
                StartHeartBeat();
                ProccessOnSuccessDelegate();
                MediatorMgr.g_Ins.CloseConnectMediator();
                break;
            case ESocketState.connected:
                CheckHeart();
                break;
            case ESocketState.connectError:
                eSocketState = ESocketState.disconnect;
                MediatorMgr.g_Ins.OpenSysPopMediatorOne(BuiltInText.connectGameError, ResInitMgr.g_Ins.RestartToStart, BuiltInText.sure);
                if (eSocketError == ESocketError.read) Log.Info("======>  协议解析错误 网络提示");
                if (eSocketError != ESocketError.timeOut) break;
                Log.Info("======>  sokect 连接超时 网络提示");
                MediatorMgr.g_Ins.CloseConnectMediator();
                break;
        }
    }

    protected override void OnSuccess()
    {
        base.OnSuccess();
        BSocketManager.Ins.socketLogin.Dispose();
    }
}

/// <summary>The login server. The player decides whether to try again.</summary>
public sealed class MySocketLogin : BMySocket
{
    public override void Update()
    {
        base.Update();
        switch (eSocketState)
        {
            case ESocketState.connectStart:
                eSocketState = ESocketState.connecting;
                Screen<Release_ConnectMediator>()?.Open();
                break;
            case ESocketState.connectSuccess:
                ProccessOnSuccessDelegate();
                CheckReSend();
                MediatorMgr.g_Ins.CloseConnectMediator();
                break;
            case ESocketState.connectError:
                eSocketState = ESocketState.disconnect;
                Log.Info(" =====> Socket State = ESocketState.connectError");
                EventMgr.g_Ins.RefreshGlobal(EventID.E_HIDE_WAIT); // no answer comes from there any more
                MediatorMgr.g_Ins.CloseConnectMediator();
                MediatorMgr.g_Ins.OpenSysPopMediatorOne(BuiltInText.connectLoginError, ReConnect, BuiltInText.retry);
                break;
        }
    }
}

/// <summary>The chat server. Comes back by itself and never disturbs.</summary>
public sealed class MySocketChat : BMySocketHeart
{
    public override void Update()
    {
        base.Update();
        switch (eSocketState)
        {
            case ESocketState.connectSuccess:
                GAP_SEND = 60;
                StartHeartBeat();
                onSuccess = static () => Release_RoleData.Ins?.ChatServerConnectSuccess();
                ProccessOnSuccessDelegate();
                break;
            case ESocketState.connected:
                CheckHeart();
                break;
            case ESocketState.connectError:
                Log.Error("聊天服断开 重新连接 ");
                ReConnect();
                break;
        }
    }

    protected override void SendHeart() => NetManager.Ins.SendSocket(new Release_HeartBeatChatSendVo());
}

/// <summary>The three connections. They live as long as the process; a restart disposes and reuses them.</summary>
public sealed class BSocketManager
{
    public static readonly BSocketManager Ins = new();

    public readonly BMySocketGame socketGame = new();
    public readonly MySocketLogin socketLogin = new();
    public readonly MySocketChat socketChat = new();

    /// <summary>The server that a request is for decides the connection.</summary>
    public BMySocket To(int pProtocol) => ASocketNetPack.GetDestModule(pProtocol) switch
    {
        6 => socketChat,
        1 => socketLogin,
        _ => socketGame,
    };

    public void Send(ASocketNetPack pPack) => To(pPack.sendVoProtocol).SendEnqueue(pPack);

    public void ConnectLogin(string pUrl) => Connect(socketLogin, pUrl, "登录服");

    public void ConnectGame(string pUrl)
    {
        socketGame.Dispose();
        Connect(socketGame, pUrl, "游戏服");
    }

    public void ConnectChat(string pUrl)
    {
        socketChat.Dispose();
        Connect(socketChat, pUrl, "聊天服");
    }

    static void Connect(BMySocket pSocket, string pUrl, string pName)
    {
        var server = NetManager.GetConnectVo(pUrl);
        Log.Info($"======> {pName} {server.ipAddress}:{server.port}, url: {pUrl}");
        pSocket.Connect(server.ipAddress, server.port);
    }

    public void Update()
    {
        socketGame.Update();
        socketChat.Update();
        socketLogin.Update();
    }

    public void Dispose()
    {
        Log.Info("======>  Socket Dispose");
        socketGame.StopHeart();
        socketGame.SendRest();
        socketGame.Dispose();
        socketChat.Dispose();
        socketLogin.Dispose();
    }
}
