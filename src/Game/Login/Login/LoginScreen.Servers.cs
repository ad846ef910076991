namespace Game.Login;

public sealed partial class Release_LoginMediator
{
    const int SERVER_GROUP_COUNT = 10;

    const string FilingRecord = "https://beian.miit.gov.cn/";

    Release_GameObject go_server = null!, go_container = null!;
    Release_Sprite sp_enter_server_load = null!;
    Release_Label lbl_enter_server_load = null!, lbl_server_num = null!, lbl_enter_server_name = null!;
    Release_Button btn_notice = null!;
    Release_ScrollPanel spl_recent_server_info = null!, spl_all_server_group = null!, spl_all_server_info = null!;
    Release_Checkbox cb_agree = null!;

    readonly List<Release_ServerMessageVo> recentServers = [];
    readonly List<Release_ComponentServerInfoView> recentServerViews = [], allServerViews = [];
    readonly List<Release_ComponentServerGroupView> serverGroupViews = [];
    List<Release_Checkbox> serverGroupCheckboxs = [];

    public Release_ServerMessageVo? selectServer { get; private set; }

    static List<Release_ServerMessageVo> allServers => Release_LoginData.g_Ins.GetAllServers();
    static List<Release_RoleMessageVo> allRoles => Release_LoginData.g_Ins.GetAllRoles();

    void WireServers()
    {
        Com<Release_Button>("btn_show_servers").SetClickDelegate(ShowServersBtnClick);
        Com<Release_Button>("btn_enter").SetClickDelegate(EnterBtnClick);
        btn_notice.SetClickDelegate(_ => Release_LoginData.g_Ins.ShowNotices());
        Com<Release_Button>("btn_close").SetClickDelegate(ServerCloseBtnClick);
        Com<Release_Button>("btn_agreement").SetClickDelegate(_ =>
        {
            Release_LocalDataMgr.g_Ins.SetAgreementMute(true);
            Open<Release_AgreementMediator>();
        });
        Com<Release_Button>("btn_privacy").SetClickDelegate(_ =>
        {
            Release_LocalDataMgr.g_Ins.SetPrivacyMute(true);
            Open<Release_PrivacyMediator>();
        });
        Com<Release_Button>("btn_age_rating").SetClickDelegate(_ => Open<Release_AgeRatingMediator>());
        cb_agree.canEmpty = true;
        cb_agree.SetValue(Release_LocalDataMgr.g_Ins.GetAgreementMute());
        cb_agree.SetStateChange((_, agreed) =>
        {
            Release_LocalDataMgr.g_Ins.SetAgreementMute(agreed);
            Release_LocalDataMgr.g_Ins.SetPrivacyMute(agreed);
        });
        var account = Com<Release_Button>("btn_account");
        account.SetClickDelegate(_ => ShowAccountView());
        account.SetActive(false);
        Com<Release_Button>("btn_logout").SetActive(false);
        var isbn = Com<Release_Button>("lbl_isbn");
        isbn.SetActive(AppSetting.v_PackageName == AppSetting.ReleasePackage);
        isbn.SetClickDelegate(_ => Device.OpenAddress(FilingRecord));
    }

    static void Open<T>() where T : Release_BaseMediator => Screen<T>()?.Open();

    void ShowVersion()
    {
        Com<Release_Label>("lbl_ver").Text = Text(3115) + "：" + AppSetting.v_Version;
        var resources = Com<Release_Label>("lbl_resVer");
        resources.SetActive(true);
        resources.Text = Text(3116) + "：" + DllToGameUtil.AppInfo().resVersion;
    }

    /// <summary>The box follows both consents. Its handler isn't run, so that accepting one text isn't undone at once.</summary>
    void RefreshAgreement()
    {
        if (isInit) cb_agree.Follow(Release_LocalDataMgr.g_Ins.GetAgreementMute() && Release_LocalDataMgr.g_Ins.GetPrivacyMute());
    }

    // ---- the chosen server ------------------------------------------------------------------------------------

    /// <summary>The server entered last, else the recommended one, else the first.</summary>
    public void RefreshLoginSelectServerInfo()
    {
        Log.Info("RefreshLoginSelectServerInfo:");
        var recent = Release_LoginData.g_Ins.GetRecentFirst() is { } id ? Find(id) : null;
        selectServer = recent ?? allServers.Find(static s => s.Recommend) ?? allServers.FirstOrDefault() ?? selectServer;
        RefreshEnterServerInfo();
    }

    static Release_ServerMessageVo? Find(string id)
    {
        var number = GameUtil.IntParse(id);
        return allServers.Find(server => server.serverId == number);
    }

    public void RefreshEnterServerInfo()
    {
        Log.Info("RefreshEnterServerInfo:");
        goEff?.SetActive(true);
        foreach (var widget in (ReadOnlySpan<Release_GameObject>)[sp_enter_server_load, lbl_enter_server_load, lbl_enter_server_name])
            widget.SetActive(selectServer != null);
        lbl_server_num.SetActive(selectServer is { serverType: 0 });
        if (selectServer == null) return;
        Log.Info("======> 当前选择的服务器 " + selectServer.serverId);
        lbl_server_num.Text = Text(782, selectServer.serverId);
        lbl_enter_server_name.Text = selectServer.serverName;
        if (Release_LoginData.g_Ins.StateOf(selectServer) is not var (text, color, sprite)) return;
        lbl_enter_server_load.Text = text;
        lbl_enter_server_load.SetColor(color);
        sp_enter_server_load.SetSpriteName(sprite);
        if (!allRoles.Exists(role => role.serverId == selectServer.serverId)) Release_RoleCreateMediator.FetchPictures();
    }

    public void RefreshEnterServerInfoOnOpenAllServers()
    {
        if (selectServer is { } before) selectServer = allServers.Find(s => s.serverId == before.serverId) ?? before;
        RefreshEnterServerInfo();
    }

    // ---- the server list --------------------------------------------------------------------------------------

    void ShowServersBtnClick(Release_Button? source)
    {
        Log.Info("ShowServersBtnClick:");
        var login = BSocketManager.Ins.socketLogin;
        if (login.GetSocketState() is not (ESocketState.dispose or ESocketState.disconnect))
        {
            Release_LoginData.g_Ins.SendServerReq();
            return;
        }
        // Whoever comes back from a game server has left the login server for it.
        login.onSuccess = Release_LoginData.g_Ins.SendServerReq;
        Screen<Release_StartMediator>()?.ConnectLoginSocket();
    }

    void ServerCloseBtnClick(Release_Button? source)
    {
        Log.Info("ServerCloseBtnClick:");
        go_enter.SetActive(true);
        go_agreement.SetActive(true);
        go_server.SetActive(false);
    }

    public void ShowServers()
    {
        go_enter.SetActive(false);
        go_agreement.SetActive(false);
        go_server.SetActive(true);

        recentServers.Clear();
        foreach (var id in (Release_LoginData.g_Ins.GetCurUser()?.recentServerIndexArr ?? "").Split(';', StringSplitOptions.RemoveEmptyEntries))
            if (Find(id) is { } server) recentServers.Add(server);
        Fill(spl_recent_server_info, recentServerViews, recentServers);

        spl_all_server_group.ClearItem();
        serverGroupViews.Clear();
        serverGroupCheckboxs = [];
        foreach (var (from, count) in Groups(allServers.Count))
        {
            if (spl_all_server_group.AddItem<Release_ComponentServerGroupView>() is not { } group) break;
            var highest = allServers.Count - from;
            group.Show(Text(782, $"{highest - count + 1}-{highest}"));
            group.cb_server_group.SetGroup(serverGroupCheckboxs);
            group.cb_server_group.SetStateChange(ServerGroupChange);
            serverGroupViews.Add(group);
        }
        spl_all_server_group.Reposition(true, false);
        if (serverGroupViews is [var first, ..]) first.cb_server_group.IsChecked = true;
        RefreshEnterServerInfoOnOpenAllServers();
    }

    /// <summary>
    /// Where each group begins in the list, and how many servers it has. They are numbered from the end of the list, so that the first
    /// group, of the newest, is the one that isn't full.
    /// </summary>
    public static IEnumerable<(int From, int Count)> Groups(int servers)
    {
        var (from, count) = (0, (servers - 1) % SERVER_GROUP_COUNT + 1);
        for (; from < servers; from += count, count = SERVER_GROUP_COUNT) yield return (from, count);
    }

    public void ServerGroupChange(Release_Checkbox checkbox, bool state)
    {
        if (state && serverGroupViews.FindIndex(g => g.cb_server_group == checkbox) is >= 0 and var group)
        {
            var (from, count) = Groups(allServers.Count).ElementAtOrDefault(group);
            Fill(spl_all_server_info, allServerViews, allServers.Skip(from).Take(count));
        }
        var height = (int)(spl_all_server_info.gridHeight * (allServerViews.Count / 2));
        if (go_container.GetWidget() is { } container) container.SetSize((int)container.Size.X, height);
    }

    void Fill(Release_ScrollPanel list, List<Release_ComponentServerInfoView> views, IEnumerable<Release_ServerMessageVo> servers)
    {
        list.ClearItem();
        views.Clear();
        foreach (var server in servers)
        {
            if (list.AddItem<Release_ComponentServerInfoView>() is not { } view) break;
            view.serverMessageVo = server;
            view.UpdateData();
            view.sp_server_info_has_role.SetActive(allRoles.Exists(r => r.serverId == server.serverId));
            view.btn_server_info.SetClickDelegate(_ => Select(server));
            views.Add(view);
        }
        list.Reposition(true, false);
    }

    void Select(Release_ServerMessageVo server)
    {
        selectServer = server;
        ServerCloseBtnClick(null);
        RefreshEnterServerInfo();
    }

    public bool IsDefinedNewServer(Release_ServerMessageVo server) =>
        (TimeSystemMgr.g_Ins.ServerTime - server.openTime).TotalHours < CurConfigManager.g_Ins.GetCurConfigValue(149);

    public int GetTheNewServerID()
    {
        var newest = allServers.Select(static s => s.serverId).DefaultIfEmpty().Max();
        Log.Info("最新服务器ID:" + newest);
        return newest;
    }

    public void OnSure()
    {
        var newest = GetTheNewServerID();
        if (allServers.Find(server => server.serverId == newest) is { } found) Select(found);
    }

    void ForgetServers()
    {
        foreach (var views in (ReadOnlySpan<System.Collections.IList>)[recentServers, recentServerViews, allServerViews, serverGroupViews]) views.Clear();
        serverGroupCheckboxs = [];
        selectServer = null;
    }

    // ---- entering ---------------------------------------------------------------------------------------------

    void EnterBtnClick(Release_Button? source)
    {
        Log.Info("EnterBtnClick:");
        if (cb_agree.IsChecked) ConnectGameServer();
        else if (Release_LocalDataMgr.g_Ins.GetAgreementMute()) Open<Release_PrivacyMediator>(); // the text that is still to be accepted
        else Screen<Release_AgreementMediator>()?.Open(static () =>
        {
            if (!Release_LocalDataMgr.g_Ins.GetPrivacyMute()) Open<Release_PrivacyMediator>(); // which follows by itself
        });
    }

    public void ConnectGameServer()
    {
        Log.Info("ConnectGameServer:");
        if (selectServer == null) return;
        BSocketManager.Ins.socketGame.onSuccess = ConnectGameSuccess;
        BSocketManager.Ins.ConnectGame(selectServer.address);
    }

    /// <summary>Enters with the account's role on this server, or has one made.</summary>
    public void ConnectGameSuccess()
    {
        Log.Info("======> ConnectGameSuccess");
        Fight.BattleMgr.g_Ins.InitData();
        var server = selectServer!;
        Release_RoleData.Ins.SetCurServer(server);
        if (allRoles.Find(r => r.serverId == server.serverId) is { } role) Release_RoleData.Ins.Enter(server, role);
        else Open<Release_RoleCreateMediator>();
    }
}
