/// <summary>Handles one number that the server sends. Features see only successful answers, unless they ask for refusals.</summary>
public abstract class Release_BaseReceive
{
    const int GameServerGone = 20001;

    /// <summary>What lies over the login screen while a new player answers the game server's questions.</summary>
    static readonly string[] s_first = ["Release_RoleCreateMediator", "Release_CampSelectResultMediator", "Release_CampSelectMediator"];

    public int protocol;
    public Action? receiveDelegate;

    public void ProcessData(ASocketNetPack pPack, Release_BaseMessageVo? pMessageVo)
    {
        NetManager.Ins.Answered(pPack.protocol);
        if (pMessageVo == null) return;
        TimeSystemMgr.g_Ins.SetServerTime(pMessageVo.curTime);
        if (pMessageVo.ret == 0)
        {
            Game.Guide.Release_GuideMgr.Ins.Answer(pPack.protocol, pMessageVo);
            ProcessDataSuccess(pMessageVo);
            return;
        }
        ShowError(pMessageVo.ret, Release_ConfigManager.g_Ins.GetErrorCodeDesc(pMessageVo.ret));
        Log.Info($"======> Error Protocol Id:{pPack.protocol} ret:{pMessageVo.ret}");
        Game.Guide.Release_GuideMgr.Ins.TryAgain(pPack.protocol);
        ProcessDataRefused(pMessageVo);
    }

    protected virtual void ProcessDataSuccess(Release_BaseMessageVo pMessageVo) { }

    /// <summary>The server said no and the player knows why. The place to free what waits for the answer.</summary>
    protected virtual void ProcessDataRefused(Release_BaseMessageVo pMessageVo) { }

    protected virtual void ProcessDelegate() => receiveDelegate?.Invoke();

    static void ShowError(int ret, string text)
    {
        if (ret == GameServerGone && MediatorMgr.g_Ins.GetBaseMediator("Release_LoginMediator") is { IsOpen: true })
        {
            foreach (var screen in s_first) MediatorMgr.g_Ins.GetBaseMediator(screen)?.Close();
            Screen<Release_ProgressMediator>()?.ProgressComplete(); // he may have been on his way in already
            Game.Login.Release_RoleData.Ins.Reset(); // nobody plays, and nothing may be asked for him
            BSocketManager.Ins.socketGame.Dispose();
            MediatorMgr.g_Ins.OpenTipsMediator(BuiltInText.serverGameError);
            return;
        }
        var (content, button) = Explain(ret, text);
        if (button != null) MediatorMgr.g_Ins.OpenSysPopMediatorOne(content, ResInitMgr.g_Ins.RestartToStart, button);
        else
        {
            Log.Info("=====> Receive  Error:" + content);
            MediatorMgr.g_Ins.OpenTipsMediator(content);
        }
    }

    /// <summary>What the player reads about a code, and the button that starts the game anew where nothing else helps.</summary>
    public static (string Content, string? Restart) Explain(int ret, string text) => ret switch
    {
        10013 or 10016 or 30112 or 30116 or 30117 or 30118 or 30119 => (text, BuiltInText.reLogin),
        30001 or 30101 or 30105 or 30106 => (text + BuiltInText.connectGameError, BuiltInText.reLogin),
        GameServerGone => (text + BuiltInText.serverGameError, BuiltInText.sure),
        _ => (text, null),
    };
}

/// <summary>The same for a handler that knows the class of its message.</summary>
public abstract class Release_BaseReceive<T> : Release_BaseReceive where T : Release_BaseMessageVo
{
    protected sealed override void ProcessDataSuccess(Release_BaseMessageVo pMessageVo) => ProcessDataSuccess((T)pMessageVo);
    protected sealed override void ProcessDataRefused(Release_BaseMessageVo pMessageVo) => ProcessDataRefused((T)pMessageVo);

    protected virtual void ProcessDataSuccess(T pMessageVo) { }
    protected virtual void ProcessDataRefused(T pMessageVo) { }
}
