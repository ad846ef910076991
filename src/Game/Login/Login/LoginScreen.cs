using System.Security.Cryptography;
using System.Text;

namespace Game.Login;

/// <summary>The login screen: into an account, to a server, into the game. Its accounts and its servers have files of their own.</summary>
public sealed partial class Release_LoginMediator : Release_BaseMediator
{
    const string SeenNotices = "SEEN_NOTICES";

    Release_GameObject go_enter = null!, go_agreement = null!;
    Release_Texture bg = null!;
    bool showNotice = true;
    Node? goEff;

    public Release_LoginMediator() => Hear(
        (EventID.E_WIN_CLOSE, _ => RefreshAgreement()), (EventID.E_UPDATE_ALL_SERVERS, _ => RefreshLoginSelectServerInfo()),
        (EventID.E_BTN_CLEAR_RECORD, ClearRecord), (EventID.E_BTN_LOING_RECORD, UseRecord), (EventID.E_BTN_GUSET_CLEAR_RECORD, _ => AskForgetGuest()));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        WireAccounts();
        WireServers();
        var servers = Com<Release_Button>("btn_show_servers");
        goEff = Release_EffectManager.g_Ins.AddUiEffect("denglujiemian", servers.Go, servers.GetWidget(), true, 0);
        goEff?.SetActive(false);
    }

    public override void Open()
    {
        base.Open();
        AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.ResTextureLogin, "start"), asset =>
        {
            if (IsOpen && asset is LazyImage picture) bg.uiTexture.Show(new ImagePart(picture));
        }, true, false);
        SoundManager.g_Ins.bgmPlayer.Play(BSoundConst.bgm_denglu);
        OnInitGuest();
    }

    protected override void FirstOpen()
    {
        selectServer = null;
        foreach (var view in (ReadOnlySpan<Release_GameObject>)[go_login, go_enter, go_agreement, go_server]) view.SetActive(false);
        input_account.Text = Preferences.Current.GetText(USE);
        input_password.Text = ProtectedStore.Current.GetText(PWD);
        ShowVersion();
        btn_notice.SetActive(DllToGameUtil.AppInfo().type == 0);
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        if (isInit) ClearAccountRecord();
    }

    protected override void UnloadBigRes() => bg.uiTexture.Show(null);

    protected override void Destory()
    {
        Release_LoginData.g_Ins?.SetAllRoles([]);
        Release_LoginData.g_Ins?.SetAllServers([]);
        ForgetServers();
    }

    /// <summary>Connects to the login server, while the channel logs its user in.</summary>
    public void ShowMeLogin()
    {
        BSocketManager.Ins.socketLogin.onSuccess = null;
        Screen<Release_StartMediator>()?.ConnectLoginSocket();
        go_login.SetActive(false);
    }

    /// <summary>The way in for whom no channel logs in. Who played as the device's guest last time is one touch away from it again.</summary>
    public void LoginWithAccount()
    {
        ShowAccountView();
        if (m_GuestAccount != "" && Preferences.Current.GetInt(PLAYS_AS_GUEST) != 0) OnBtnGuest(null);
    }

    void ShowAccountView()
    {
        go_enter.SetActive(false);
        go_agreement.SetActive(false);
        go_login.SetActive(true);
    }

    public void LoginSuccess()
    {
        BtnRegisterCancelClick(null); // he may have gone there while the answer was on its way
        go_login.SetActive(false);
        go_guest_login.SetActive(false);
        go_enter.SetActive(true);
        go_agreement.SetActive(true);
        RefreshLoginSelectServerInfo();
        SaveLoginAccountList();
    }

    /// <summary>Shows the notices, once in the life of the screen and only while there is news for this device. The button always shows them.</summary>
    public void ShowNotice()
    {
        if (!showNotice) return;
        showNotice = false;
        var notices = string.Join('\n', Release_LoginData.g_Ins.noticeMessageList.Select(static n => n.title + n.content));
        var news = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(notices)));
        if (Preferences.Current.GetText(SeenNotices) == news) return;
        Preferences.Current.Set(SeenNotices, news);
        Release_LoginData.g_Ins.ShowNotices();
    }
}
