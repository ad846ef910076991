namespace Game.Login;

public sealed class Release_RegisterSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public string? username;
    [AMessageMember(2)] public string? pwd;
    [AMessageMember(3)] public int platform;
    [AMessageMember(4)] public int channel;
    [AMessageMember(5)] public string? packageName;
    [AMessageMember(6)] public string? versionName;
    [AMessageMember(7)] public int visitor;
    [AMessageMember(8)] public string? imei;
}

public sealed class Release_RegisterMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long userid;
}

public sealed class Release_LoginSendVo : Release_BaseSendVo
{
    [AMessageMember(1)] public string? username;
    [AMessageMember(2)] public string? pwd;
    [AMessageMember(3)] public string? userid;
    [AMessageMember(4)] public string? token;
    [AMessageMember(5)] public string? extraMessage;
    [AMessageMember(6)] public int platform;
    [AMessageMember(7)] public int channel;
    [AMessageMember(8)] public string? packageName;
    [AMessageMember(9)] public string? versionName;
    [AMessageMember(10)] public int visitor;
    [AMessageMember(11)] public string? imei;
}

public sealed class Release_LoginMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public Release_UserMessageVo? user;
    [AMessageMember(2)] public List<Release_ServerMessageVo> servers = [];
    [AMessageMember(3)] public List<Release_RoleMessageVo> roles = [];
    [AMessageMember(4)] public List<Release_NoticeMessageVo> notices = [];
}

public sealed class Release_ServerReq : Release_BaseSendVo
{
    [AMessageMember(1)] public int platform;
    [AMessageMember(2)] public int channel;
    [AMessageMember(3)] public string? packageName;
    [AMessageMember(4)] public string? versionName;
    [AMessageMember(5)] public bool isTest;
}

public sealed class Release_ServerReqMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public List<Release_ServerMessageVo> servers = [];
}

/// <summary>The account. Its recent servers are ids separated by ";", the last one first.</summary>
public sealed class Release_UserMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long userid;
    [AMessageMember(2)] public string recentServerIndexArr = "";
    [AMessageMember(3)] public string account = "";
    [AMessageMember(4)] public int age;
    [AMessageMember(5)] public int visitor;
}

public sealed class Release_ServerMessageVo : Release_BaseMessageVo
{
    public enum EServerFlag { Close, New, Hot, Maintain }

    [AMessageMember(1)] public int serverIndex;
    [AMessageMember(2)] public int serverId;
    [AMessageMember(3)] public string serverName = "";
    [AMessageMember(4)] public int serverFlag;
    [AMessageMember(5)] public int sortIndex;
    [AMessageMember(6)] public string address = "";
    [AMessageMember(7)] public string chatAddress = "";
    [AMessageMember(8)] public int serverAreaId;
    [AMessageMember(9)] public bool Recommend;
    [AMessageMember(10)] public DateTime openTime;
    [AMessageMember(11)] public int serverType;
}

public sealed class Release_NoticeMessageVo : Release_BaseMessageVo
{
    [AMessageMember(1)] public long id;
    [AMessageMember(2)] public string title = "";
    [AMessageMember(3)] public string content = "";
}

/// <summary>Acts only through its result code.</summary>
public sealed class Release_GateNotfiyMessageVo : Release_BaseMessageVo;
