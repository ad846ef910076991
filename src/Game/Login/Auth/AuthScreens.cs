namespace Game.Auth;

/// <summary>Asks who the player is, which tells his age.</summary>
public sealed class Release_AuthMediator : Release_BaseMediator
{
    const int IdLength = 18;

    BCInput input_name = null!, input_id = null!;
    Release_Label lbl_d_name1 = null!, lbl_d_id1 = null!;

    static string NameHint => Text(3112);
    static string IdHint => Text(3113);

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        Com<Release_Button>("btn_cancel").SetClickDelegate(Close);
        Com<Release_Button>("btn_realname").SetClickDelegate(BtnRealnameClick);
        input_name.SetClickDelegate(_ => ShowHints(input_name));
        input_id.SetClickDelegate(_ => ShowHints(input_id));
        input_name.SetChange(() => ShowHints(input_name));
        input_id.SetChange(() => ShowHints(input_id));
        ShowHints(null);
    }

    /// <summary>The hints stand in the empty fields, except in the one that is written in.</summary>
    void ShowHints(BCInput? active)
    {
        lbl_d_name1.Text = input_name == active || input_name.Text != "" ? "" : NameHint;
        lbl_d_id1.Text = input_id == active || input_id.Text != "" ? "" : IdHint;
    }

    public override void Open()
    {
        base.Open();
        // The game connection has taken the login connection's place.
        if (BSocketManager.Ins.socketLogin.GetSocketState() is ESocketState.dispose or ESocketState.disconnect)
            BSocketManager.Ins.ConnectLogin(AppSetting.v_Realm + AppSetting.v_ServerPortIp);
    }

    void BtnRealnameClick(Release_Button source)
    {
        var (name, id) = (input_name.Text, input_id.Text);
        if (name == "" || name == NameHint) MediatorMgr.g_Ins.OpenTipsMediator(3103);
        else if (id == "" || id == IdHint) MediatorMgr.g_Ins.OpenTipsMediator(3104);
        else if (id.Length != IdLength) MediatorMgr.g_Ins.OpenTipsMediator(3105);
        else NetManager.Ins.SendSocket(new IdAuthReqVo { name = name, idNo = id, userId = Release_LoginData.g_Ins.GetCurUser()?.userid ?? 0 });
    }
}

/// <summary>A minor's limits, and the ways out of them.</summary>
public sealed class Release_ScreenTimeMediator : Release_BaseMediator
{
    Release_Label lbl_once_recharge_limit = null!, lbl_recharge_limit = null!, lbl_online_time = null!;
    Release_Button btn_register = null!, btn_auth = null!;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        btn_register.SetClickDelegate(_ =>
        {
            Close();
            ResInitMgr.g_Ins.RestartToStart();
        });
        btn_auth.SetClickDelegate(_ =>
        {
            Close();
            Screen<Release_AuthMediator>()?.Open();
        });
        maskView?.btn_mask.SetClickDelegate(Close);
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => { if (IsOpen) ShowTime(); }, 1);

    public override void UpdateWin()
    {
        var user = Release_LoginData.g_Ins.GetCurUser();
        btn_register.SetActive(user is { visitor: 1 });
        btn_auth.SetActive(user is { visitor: not 1, age: 0 });
        lbl_once_recharge_limit.Text = CurConfigManager.g_Ins.GetOnceRechargeLimit().ToString();
        lbl_recharge_limit.Text = $"{Release_AuthData.g_Ins.v_Cny}/{CurConfigManager.g_Ins.GetRechargeLimit()}";
        ShowTime();
    }

    void ShowTime() => lbl_online_time.Text = TimeHelper.TimestampToTimeStr(Release_AuthData.g_Ins.v_EndTime, true);
}
