namespace Game.Login;

public sealed class Release_HeartBeatSendVo : Release_BaseSendVo;
public sealed class Release_HeartBeatMessageVo : Release_BaseMessageVo;
public sealed class Release_HeartBeatChatSendVo : Release_BaseSendVo;
public sealed class Release_HeartBeatChatMessageVo : Release_BaseMessageVo;

public sealed class Release_HeartBeatReceive : Release_BaseReceive
{
    protected override void ProcessDataSuccess(Release_BaseMessageVo pMessageVo) => BSocketManager.Ins.socketGame.UpdateHeartBeat();
}

public sealed class Release_HeartBeatChatReceive : Release_BaseReceive
{
    protected override void ProcessDataSuccess(Release_BaseMessageVo pMessageVo) => BSocketManager.Ins.socketChat.UpdateHeartBeat();
}

/// <summary>The gate speaks only through the result code.</summary>
public sealed class Release_GateNotfiyReceive : Release_BaseReceive;
