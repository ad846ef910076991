namespace Game.Chat;

/// <summary>A line of the chat. The server numbers them.</summary>
public sealed class Release_ChatMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long chatId;
    [AMessageMember(2)] public DateTime sendDateTime;
    [AMessageMember(3)] public long sendRoleId;
    [AMessageMember(4)] public string sendRoleName = "";
    [AMessageMember(5)] public int sendRoleImageId;
    [AMessageMember(6)] public int sendRoleLevel;
    [AMessageMember(7)] public int sendRoleCamp;
    [AMessageMember(8)] public int sendRoleOfficialPosition;
    [AMessageMember(9)] public int sendRoleVipLevel;
    [AMessageMember(10)] public int chatType;
    [AMessageMember(11)] public string sendText = "";
    [AMessageMember(12)] public long receiveRoleId;
    [AMessageMember(13)] public string receiveRoleName = "";
    [AMessageMember(14)] public int chatTipId;         // row of "chat_tips" behind a line of the system
    [AMessageMember(15)] public string chatTipParam = ""; // what the line's link leads to
}

/// <summary>Tells the chat server who is behind the connection.</summary>
public sealed class BChatUserInfoSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public int serverId;
    [AMessageMember(2)] public int camp;
    [AMessageMember(3)] public long roleId;
}

public sealed class BChatUserInfoMessageVo : Release_BaseMessageVo;

public sealed class Release_GetChatsSendVo : Release_BaseSendVo;

public sealed class Release_GetChatsMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ChatMessageVo> chats = [];
}

public sealed class Release_SendChatSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public long sendRoleId;
    [AMessageMember(2)] public string sendRoleName = "";
    [AMessageMember(3)] public int sendRoleImageId;
    [AMessageMember(4)] public int sendRoleLevel;
    [AMessageMember(5)] public int sendRoleCamp;
    [AMessageMember(6)] public int sendRoleOfficeaPosition;
    [AMessageMember(7)] public int sendRoleVipLevel;
    [AMessageMember(8)] public int chatType;
    [AMessageMember(9)] public string sendText = "";
    [AMessageMember(10)] public long receiveRoleId;
    [AMessageMember(11)] public string receiveRoleName = "";
    [AMessageMember(12)] public long sendUserId;
}

public sealed class Release_SendChatMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public bool sendState;
}

public sealed class Release_PushChatDataMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_ChatMessageVo? chat;
}
