namespace Game.Login;

public sealed partial class Release_LoginMediator
{
    const string USE = "use", PWD = "pwd", c_GUEST_ACCOUNT = "c_GUEST_ACCOUNT", c_GUEST_PASSWORD = "c_GUEST_PASSWORD";
    const string PLAYS_AS_GUEST = "PLAYS_AS_GUEST";
    const int MIN_LENGTH = 6, MAX_LENGTH = 12;

    /// <summary>The sheet that the device's accounts are listed on is as long as they need, up to so many.</summary>
    const int MostRecords = 4, RecordHeight = 56, Margins = 24;

    Release_GameObject go_login = null!, go_login_account_record = null!, go_guest_login = null!, go_guest_account_record = null!, go_register = null!;
    BCInput input_account = null!, input_password = null!, input_register_account = null!, input_register_password1 = null!, input_register_password2 = null!;
    Release_ScrollPanel spl_login_account_record = null!;
    Release_Grid gr_login_account_record = null!, gr_guest_account_record = null!;
    Release_Sprite sp_guest = null!, sp_login_account_record = null!;
    Release_Button btn_login_account_record = null!;
    Release_Label lbl_guest_account = null!;
    (BCInput Input, Release_Label Hint, int Text)[] m_RegisterInputs = [];

    readonly List<Release_AccountRecordItemView> m_LoginAccountViewList = [];
    SavedAccounts m_LoginAccountList = new();
    string m_GuestAccount = "", m_GuestPassword = "";
    bool m_IsGuest;

    /// <summary>The account and password of the login that waits for its answer.</summary>
    (string Account, string Password)? m_Sent;

    readonly DoubleClick _registering = new();

    void WireAccounts()
    {
        m_RegisterInputs =
        [
            (input_register_account, Com<Release_Label>("lbl_register_d_account2"), 3110),
            (input_register_password1, Com<Release_Label>("lbl_s_password1_1"), 3111),
            (input_register_password2, Com<Release_Label>("lbl_s_password2_1"), 3111),
        ];
        foreach (var name in (ReadOnlySpan<string>)["btn_register", "btn_register2", "btn_account_binding"])
            Com<Release_Button>(name).SetClickDelegate(ShowRegisterBtnClick);
        Com<Release_Button>("btn_register_register1").SetClickDelegate(RegisterBtnClick);
        Com<Release_Button>("btn_register_cancel").SetClickDelegate(BtnRegisterCancelClick);
        Com<Release_Button>("btn_login").SetClickDelegate(LoginBtnClick);
        Com<Release_Button>("btn_guest").SetClickDelegate(OnBtnGuest);
        Com<Release_Button>("btn_guest_login").SetClickDelegate(OnBtnGuestLogin);
        Com<Release_Button>("btn_switch_account").SetClickDelegate(OnSwitchAccount);
        btn_login_account_record.SetClickDelegate(_ => go_login_account_record.SetActive(true));
        Com<Release_Button>("btn_login_account_record_mask").SetClickDelegate(_ => go_login_account_record.SetActive(false));
        Com<Release_Button>("btn_guest_account_record").SetClickDelegate(_ => go_guest_account_record.SetActive(true));
        Com<Release_Button>("btn_guest_account_record_mask").SetClickDelegate(_ => go_guest_account_record.SetActive(false));
        foreach (var own in m_RegisterInputs)
        {
            own.Hint.Text = Text(own.Text);
            own.Input.SetClickDelegate(_ => MoveHints(own.Input));
            own.Input.SetChange(() => { if (own.Input.Text != "") own.Hint.Text = ""; });
        }
        input_account.SetSubmit(() => LoginBtnClick(null));
        input_password.SetSubmit(() => LoginBtnClick(null));
        input_register_password2.SetSubmit(() => RegisterBtnClick(null));
        foreach (var view in (ReadOnlySpan<Release_GameObject>)[go_register, go_login_account_record, go_guest_account_record]) view.SetActive(false);
    }

    // ---- the device's accounts --------------------------------------------------------------------------------

    void OnInitGuest()
    {
        m_IsGuest = false;
        go_guest_login.SetActive(false);
        ReadGuest();
        m_LoginAccountList = new();
        ShowRecords();
    }

    void ReadGuest()
    {
        Preferences.Current.Refresh(); // another window may have made him, and a second guest would take his place for good
        m_GuestAccount = Preferences.Current.GetText(c_GUEST_ACCOUNT);
        m_GuestPassword = ProtectedStore.Current.GetText(c_GUEST_PASSWORD);
        ShowGuest();
    }

    void ShowGuest()
    {
        sp_guest.SetActive(m_GuestAccount != "");
        lbl_guest_account.Text = m_GuestAccount;
        ClearGuestAccountRecord();
        if (m_GuestAccount == "") return;
        var guest = gr_guest_account_record.AddItem<Release_AccountRecordItemView>();
        guest?.SetAccountRecord(0, SavedAccounts.Entry(m_GuestAccount, ""), m_GuestAccount, EM_AccountType.Guest);
        gr_guest_account_record.Reposition();
    }

    void ShowRecords()
    {
        btn_login_account_record.SetActive(m_LoginAccountList.Entries.Count > 0);
        ClearAccountRecord();
        for (var i = 0; i < m_LoginAccountList.Entries.Count; i++)
            if (gr_login_account_record.AddItem<Release_AccountRecordItemView>() is { } view) m_LoginAccountViewList.Add(view);
        MarkRecords();
        gr_login_account_record.Reposition();
        var shown = Math.Min(m_LoginAccountList.Entries.Count, MostRecords);
        sp_login_account_record.Size = sp_login_account_record.Size with { Y = Margins + RecordHeight * shown };
    }

    void MarkRecords()
    {
        for (var i = 0; i < m_LoginAccountViewList.Count; i++)
            m_LoginAccountViewList[i].SetAccountRecord(i, m_LoginAccountList.Entries[i], input_account.Text, EM_AccountType.None);
    }

    public void ClearAccountRecord()
    {
        m_LoginAccountViewList.Clear();
        gr_login_account_record.ClearItem();
    }

    public void ClearGuestAccountRecord() => gr_guest_account_record.ClearItem();

    static int Index(string text) => int.TryParse(text, out var index) ? index : -1;

    void ClearRecord(string index)
    {
        if (m_LoginAccountList.Entries.ElementAtOrDefault(Index(index)) == SavedAccounts.Entry(Preferences.Current.GetText(USE), ProtectedStore.Current.GetText(PWD)))
            KeepAccount("", "");
        m_LoginAccountList.RemoveAt(Index(index));
        if (m_LoginAccountList.Entries.Count == 0)
        {
            input_account.Text = input_password.Text = "";
            go_login_account_record.SetActive(false);
        }
        spl_login_account_record.Stay(ShowRecords);
    }

    void UseRecord(string index)
    {
        if (m_LoginAccountList.Entries.ElementAtOrDefault(Index(index)) is not { } entry) return;
        go_login_account_record.SetActive(false);
        (input_account.Text, input_password.Text) = SavedAccounts.Split(entry);
        MarkRecords();
    }

    /// <summary>Only what the server has accepted is worth remembering.</summary>
    void SaveLoginAccountList()
    {
        if (m_Sent is not var (account, password)) return;
        KeepAccount(account, password);
        Preferences.Current.Set(PLAYS_AS_GUEST, 0);
        m_LoginAccountList.Add(account, password);
        m_Sent = null;
    }

    /// <summary>Filled in at the next start.</summary>
    static void KeepAccount(string account, string password)
    {
        Preferences.Current.Set(USE, account);
        ProtectedStore.Current.Set(PWD, password);
    }

    // ---- logging in -------------------------------------------------------------------------------------------

    void LoginBtnClick(Release_Button? source)
    {
        var (account, password) = (input_account.Text, input_password.Text);
        if (account == "") MediatorMgr.g_Ins.OpenTipsMediator(3100);
        else if (password == "") MediatorMgr.g_Ins.OpenTipsMediator(3101);
        else
        {
            Log.Info("LoginBtnClick:" + account);
            m_Sent = (account, password);
            Release_StartData.Ins.Login(account, password, 0);
        }
    }

    void OnBtnGuest(Release_Button? source)
    {
        m_IsGuest = true;
        var asked = (m_GuestAccount, m_GuestPassword);
        ReadGuest();
        if (m_GuestAccount != "")
        {
            go_guest_login.SetActive(true);
            go_login.SetActive(false);
        }
        else if (_registering.Repeats(c_GUEST_ACCOUNT)) (m_GuestAccount, m_GuestPassword) = asked; // he is still on his way
        else
        {
            (m_GuestAccount, m_GuestPassword) = (GameUtil.CreateGuestAccount(), GameUtil.CreateGuestPassword());
            Release_StartData.Ins.Register(m_GuestAccount, m_GuestPassword, 1);
        }
    }

    void OnBtnGuestLogin(Release_Button? source)
    {
        if (m_GuestAccount == "") return;
        KeepGuest();
        Preferences.Current.Set(PLAYS_AS_GUEST, 1);
        m_Sent = null;
        Release_StartData.Ins.Login(m_GuestAccount, m_GuestPassword, 1);
    }

    void KeepGuest()
    {
        Preferences.Current.Set(c_GUEST_ACCOUNT, m_GuestAccount);
        ProtectedStore.Current.Set(c_GUEST_PASSWORD, m_GuestPassword);
    }

    void OnSwitchAccount(Release_Button? source)
    {
        go_guest_login.SetActive(false);
        go_login.SetActive(true);
        m_IsGuest = false;
    }

    void AskForgetGuest() => MediatorMgr.g_Ins.OpenPopInfoMediatorTwo(Text(3108), () =>
    {
        ForgetGuest();
        OnSwitchAccount(null); // nobody is left who could log in there
    }, Text(3109));

    void ForgetGuest()
    {
        m_GuestAccount = m_GuestPassword = "";
        KeepGuest();
        ShowGuest();
        go_guest_account_record.SetActive(false);
    }

    // ---- registering ------------------------------------------------------------------------------------------

    void ShowRegisterBtnClick(Release_Button? source)
    {
        go_guest_login.SetActive(false);
        go_login.SetActive(false);
        go_register.SetActive(true);
    }

    /// <summary>The hint goes from the field that is written in and comes back to the empty ones.</summary>
    void MoveHints(BCInput? active)
    {
        foreach (var (input, hint, text) in m_RegisterInputs) hint.Text = input == active || input.Text != "" ? "" : Text(text);
    }

    void BtnRegisterCancelClick(Release_Button? source)
    {
        go_register.SetActive(false);
        go_login.SetActive(true);
        foreach (var (input, _, _) in m_RegisterInputs) input.Text = "";
        MoveHints(null);
    }

    void RegisterBtnClick(Release_Button? source)
    {
        m_IsGuest = false;
        var (account, password, repeated) = (input_register_account.Text, input_register_password1.Text, input_register_password2.Text);
        var fault = 0;
        if (password != repeated) fault = 3099;
        else if (account == "" || account == Text(3110)) fault = 3100;
        else if (repeated == "" || repeated == Text(3111)) fault = 3101;
        else if (account.Length is < MIN_LENGTH or > MAX_LENGTH) fault = 3114;
        else if (repeated.Length is < MIN_LENGTH or > MAX_LENGTH) fault = 3102;
        if (fault != 0) MediatorMgr.g_Ins.OpenTipsMediator(fault);
        else if (!_registering.Repeats(account)) Release_StartData.Ins.Register(account, repeated, 0);
    }

    /// <summary>The server knows the new account, and the player is logged in with it. An ordinary one replaces the device's guest.</summary>
    public void OnRegisterFinish()
    {
        go_guest_login.SetActive(false);
        if (m_IsGuest) OnBtnGuestLogin(null);
        else
        {
            ForgetGuest();
            (input_account.Text, input_password.Text) = (input_register_account.Text, input_register_password1.Text);
            LoginBtnClick(null);
        }
        BtnRegisterCancelClick(null);
    }
}
