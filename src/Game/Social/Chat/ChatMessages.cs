namespace Game.Chat;

/// <summary>Tells the chat server who is behind the connection.</summary>
public sealed class BChatUserInfoSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int serverId;
    [AMessageMember(2)] public int camp;
    [AMessageMember(3)] public long roleId;
}

public sealed class BChatUserInfoMessageVo : Release_BaseMessageVo;
