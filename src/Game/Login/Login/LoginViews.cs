namespace Game.Login;

public enum EM_AccountType { None, Guest }

/// <summary>An account that was used on this device, or its guest account.</summary>
public sealed class Release_AccountRecordItemView : Release_BaseComponentView
{
    Release_Label lb_account = null!;
    Release_Button btn_clear_record = null!;
    Release_Sprite sp_tagAccount = null!;
    int m_Index = -1;
    EM_AccountType m_Type;

    public override void GetCom()
    {
        panel!.Fill(this);
        btn_clear_record.SetClickDelegate(BtnClearRecordClick);
        Com<Release_Button>("btn_login_record").SetClickDelegate(BtnLoginRecordClick);
        sp_tagAccount.SetActive(false);
        m_Index = -1;
    }

    public void SetAccountRecord(int pIndex, string pAccount, string pCurrentAccount, EM_AccountType pType)
    {
        (m_Index, m_Type) = (pIndex, pType);
        lb_account.Text = SavedAccounts.Split(pAccount).Account;
        sp_tagAccount.SetActive(lb_account.Text == pCurrentAccount);
    }

    void BtnClearRecordClick(Release_Button btn)
    {
        if (m_Type == EM_AccountType.Guest) EventMgr.g_Ins.RefreshGlobal(EventID.E_BTN_GUSET_CLEAR_RECORD);
        else EventMgr.g_Ins.RefreshGlobal(EventID.E_BTN_CLEAR_RECORD, m_Index.ToString());
    }

    void BtnLoginRecordClick(Release_Button btn)
    {
        if (m_Type == EM_AccountType.None) EventMgr.g_Ins.RefreshGlobal(EventID.E_BTN_LOING_RECORD, m_Index.ToString());
    }
}

/// <summary>A tab of the server list: ten servers.</summary>
public sealed class Release_ComponentServerGroupView : Release_BaseComponentView
{
    Release_Label lbl_server_group_name = null!;

    public Release_Checkbox cb_server_group { get; private set; } = null!;

    public override void GetCom()
    {
        cb_server_group = Com<Release_Checkbox>("cb_server_group");
        lbl_server_group_name = Com<Release_Label>("lbl_server_group_name");
    }

    public void Show(string range)
    {
        lbl_server_group_name.Text = range;
        SetActive(true);
    }
}

public sealed class Release_ComponentServerInfoView : Release_BaseComponentView
{
    Release_Label lbl_server_info_name = null!, lbl_server_info_load = null!, lbl_server_index = null!;

    public Release_Button btn_server_info { get; private set; } = null!;
    public Release_Sprite sp_server_info_has_role { get; private set; } = null!;
    public Release_ServerMessageVo serverMessageVo { get; set; } = null!;

    public override void GetCom()
    {
        btn_server_info = Com<Release_Button>("btn_server_info");
        lbl_server_info_name = Com<Release_Label>("lbl_server_info_name");
        lbl_server_info_load = Com<Release_Label>("lbl_server_info_load");
        lbl_server_index = Com<Release_Label>("lbl_server_index");
        sp_server_info_has_role = Com<Release_Sprite>("sp_server_info_has_role");
    }

    public override void UpdateData()
    {
        lbl_server_index.SetActive(serverMessageVo.serverType == 0);
        lbl_server_index.Text = Text(782, serverMessageVo.serverId);
        lbl_server_info_name.Text = serverMessageVo.serverName;
        sp_server_info_has_role.SetActive(false);
        if (Release_LoginData.g_Ins.StateOf(serverMessageVo) is not var (text, color, _)) return;
        lbl_server_info_load.Text = $"（{text}）";
        lbl_server_info_load.SetColor(color);
    }
}

/// <summary>The login server's notices, one after another.</summary>
public sealed class Release_NoticeMediator : Release_BaseMediator
{
    Release_Label lbl_title = null!, lbl_content = null!;

    protected override void GetCom()
    {
        mRelease_Panel!.Fill(this);
        Com<Release_Button>("btn_sure").SetClickDelegate(OnBtnSure);
        Com<Release_Button>("btn_close").SetClickDelegate(OnBtnSure);
        Com<Release_Label>("lbl_d_sure").Text = Text(1);
    }

    public void ShowNotice(Release_NoticeMessageVo? noticeMessageVo)
    {
        Open();
        if (noticeMessageVo == null) return;
        lbl_title.Text = noticeMessageVo.title;
        lbl_content.Text = Release_Language.AddLineBreak(noticeMessageVo.content);
    }

    void OnBtnSure(Release_Button btn) => Release_LoginData.g_Ins.ShowNextNotice();
}
