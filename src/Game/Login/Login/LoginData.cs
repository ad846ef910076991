using Game.Channel;

namespace Game.Login;

/// <summary>Asks the login server in: with an account, as a guest, or with the user of a channel.</summary>
public sealed class Release_StartData : Release_BaseData
{
    public static Release_StartData Ins => DataMgr.g_Ins.GetBaseData<Release_StartData>()!;

    public void Register(string username, string pwd, int visitor) => NetManager.Ins.SendSocket(new Release_RegisterSendVo
    {
        username = username, pwd = pwd, visitor = visitor, imei = DllToGameUtil.GetPhoneIden(),
        platform = AppSetting.v_Platform, channel = AppSetting.v_Channel, packageName = AppSetting.v_PackageName, versionName = AppSetting.v_Version,
    });

    public void Login(string username, string pwd, int visitor) => Send(new() { username = username, pwd = pwd, visitor = visitor });

    public void LoginPlatform(string token, string uid, string userName)
    {
        var user = BChannelMgr.Ins.user;
        (user.userid, user.token, user.extraMessage) = (uid, token, "{channel: 1}");
        Log.Info($"LoginPlatform: userid {uid}, username {userName}, extraMessage {user.extraMessage.ToJsonString()}");
        Send(new() { userid = uid, token = token, username = userName, extraMessage = user.extraMessage?.ToJsonString() });
    }

    static void Send(Release_LoginSendVo request)
    {
        request.platform = AppSetting.v_Platform;
        request.channel = AppSetting.v_Channel;
        request.packageName = AppSetting.v_PackageName;
        request.versionName = AppSetting.v_Version;
        request.imei = DllToGameUtil.GetPhoneIden();
        NetManager.Ins.SendSocket(request);
    }
}

/// <summary>What the login server has told: the account, the servers, the account's roles and the notices.</summary>
public sealed class Release_LoginData : Release_BaseData
{
    public static Release_LoginData g_Ins => DataMgr.g_Ins.GetBaseData<Release_LoginData>()!;

    public readonly Color v_CloseTextColor = Release_Const.GetColor("9B9B9B"), v_NewTextColor = Release_Const.GetColor("00FF00"),
        v_HotTextColor = Release_Const.GetColor("FF0000"), v_MaintainTextColor = Release_Const.GetColor("9B9B9B");

    public Release_UserMessageVo? curUserMessageVo;
    public List<Release_ServerMessageVo> serverMessageList = [];
    public List<Release_RoleMessageVo> roleMessageList = [];
    public List<Release_NoticeMessageVo> noticeMessageList = [];
    public readonly Queue<Release_NoticeMessageVo> noticesQueue = [];

    public void SetCurUser(Release_UserMessageVo? user)
    {
        curUserMessageVo = user;
        Log.Info("======>最近登录的服务端ID " + user?.recentServerIndexArr);
    }

    public Release_UserMessageVo? GetCurUser() => curUserMessageVo;

    public void SetAllServers(List<Release_ServerMessageVo> servers)
    {
        serverMessageList = servers;
        Log.Info("======> 所有服务器信息" + string.Join(' ', servers.Select(static s => s.serverId)));
    }

    public List<Release_ServerMessageVo> GetAllServers() => serverMessageList;
    public void SetAllRoles(List<Release_RoleMessageVo> roles) => roleMessageList = roles;
    public List<Release_RoleMessageVo> GetAllRoles() => roleMessageList;

    public void AddRole(Release_RoleMessageVo? role)
    {
        if (role != null && !roleMessageList.Contains(role)) roleMessageList.Add(role);
    }

    public bool HasRole(int serverId) => roleMessageList.Exists(r => r.serverId == serverId);

    /// <summary>The look of a server's state: text, colour and sprite; none for a state that this client doesn't know.</summary>
    public (string Text, Color Color, string Sprite)? StateOf(Release_ServerMessageVo server) => (Release_ServerMessageVo.EServerFlag)server.serverFlag switch
    {
        Release_ServerMessageVo.EServerFlag.Close => (Text(3107), v_CloseTextColor, "ui_dl_0001_03"),
        Release_ServerMessageVo.EServerFlag.New => (Text(548), v_NewTextColor, "ui_dl_0001_02"),
        Release_ServerMessageVo.EServerFlag.Hot => (Text(549), v_HotTextColor, "ui_dl_0001_01"),
        Release_ServerMessageVo.EServerFlag.Maintain => (Text(550), v_MaintainTextColor, "ui_dl_0001_03"),
        _ => null,
    };

    /// <summary>The id of the server that was entered last.</summary>
    public string? GetRecentFirst() => curUserMessageVo?.recentServerIndexArr is { Length: > 0 } recent ? recent.Split(';')[0] : null;

    public void SendServerReq() => NetManager.Ins.SendSocket(new Release_ServerReq
    {
        platform = AppSetting.v_Platform, channel = AppSetting.v_Channel, packageName = AppSetting.v_PackageName, versionName = AppSetting.v_Version,
    });

    // ---- notices ----------------------------------------------------------------------------------------------

    public void SetNotices(List<Release_NoticeMessageVo> notices)
    {
        if (DllToGameUtil.AppInfo().type == 0) noticeMessageList = notices;
    }

    public void ShowNotices()
    {
        noticesQueue.Clear();
        foreach (var notice in noticeMessageList) noticesQueue.Enqueue(notice);
        ShowNextNotice();
    }

    public void ShowNextNotice()
    {
        var screen = Screen<Release_NoticeMediator>();
        if (noticesQueue.TryDequeue(out var notice)) screen?.ShowNotice(notice);
        else screen?.Close();
    }

    public void Clear()
    {
        serverMessageList.Clear();
        roleMessageList.Clear();
        noticeMessageList.Clear();
        noticesQueue.Clear();
        curUserMessageVo = null;
    }
}

public sealed class Release_RegisterReceive : Release_BaseReceive
{
    protected override void ProcessDataSuccess(Release_BaseMessageVo pMessageVo) => Screen<Release_LoginMediator>()?.OnRegisterFinish();
}

public sealed class Release_LoginReceive : Release_BaseReceive<Release_LoginMessageVo>
{
    const int MinorsTurnedAway = 10013, GrownUp = 18;

    protected override void ProcessDataSuccess(Release_LoginMessageVo vo)
    {
        var (data, screen) = (Release_LoginData.g_Ins, Screen<Release_LoginMediator>());
        data.SetCurUser(vo.user);
        data.SetAllServers(vo.servers);
        data.SetAllRoles(vo.roles);
        data.SetNotices(vo.notices);
        screen?.LoginSuccess();
        MediatorMgr.g_Ins.CloseConnectMediator();
        if (DllToGameUtil.AppInfo().type == 0)
        {
            var age = vo.user?.age ?? 0;
            if (age == 0) return; // the notices follow the real-name check
            if (age < GrownUp)
            {
                TurnAway();
                return;
            }
        }
        screen?.ShowNotice();
    }

    /// <summary>A minor may not play; the only way on is another account.</summary>
    public static void TurnAway() => AskForNewLogin(MinorsTurnedAway);

    /// <summary>Says why it doesn't go on here, and leads back to the login.</summary>
    internal static void AskForNewLogin(int code) => MediatorMgr.g_Ins.OpenSysPopMediatorOne(
        Release_ConfigManager.g_Ins.GetErrorCodeDesc(code), ResInitMgr.g_Ins.RestartToStart, Release_Language.reLogin);
}

public sealed class Release_ServerResp : Release_BaseReceive<Release_ServerReqMessageVo>
{
    protected override void ProcessDataSuccess(Release_ServerReqMessageVo vo)
    {
        // Only a login tells the way to the chat, and who comes back from a game server asks on a new connection.
        var known = Release_LoginData.g_Ins.GetAllServers();
        foreach (var server in vo.servers.Where(static s => s.chatAddress == ""))
            server.chatAddress = known.Find(s => s.serverId == server.serverId)?.chatAddress ?? "";
        Release_LoginData.g_Ins.SetAllServers(vo.servers);
        EventMgr.g_Ins.RefreshGlobal(EventID.E_UPDATE_ALL_SERVERS);
        Screen<Release_LoginMediator>()?.ShowServers();
    }
}
