using Game.Channel;

namespace Game.Login;

/// <summary>The first screen, under the login. It knows the way to the login server.</summary>
public sealed class Release_StartMediator : Release_BaseMediator
{
    Release_Label lbl_tips = null!;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Label>("lbl_ver").Text = "";
    }

    public void ConnectLoginSocket()
    {
        MediatorMgr.g_Ins.OpenConnectMediator(Release_Language.connectLogin_ConnectMediator);
        BSocketManager.Ins.ConnectLogin(AppSetting.v_Realm + AppSetting.v_ServerPortIp);
    }

    /// <summary>Leads to the newest client and leaves this one.</summary>
    public void OpenURL()
    {
        if (Device.OpenAddress(DllToGameUtil.AppInfo().clientUrl)) BSdkMgr.Ins.OnGameExit();
    }

    public void ShowState(int state)
    {
        if (state == 0) lbl_tips.SetActive(true);
    }
}
