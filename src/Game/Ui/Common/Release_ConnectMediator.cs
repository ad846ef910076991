/// <summary>Covers the game while a connection opens or an answer is late; after a while only a new login helps.</summary>
public sealed class Release_ConnectMediator : Release_BaseMediator
{
    const float v_WaitTime = 15, Brightest = 1.2f;
    /// <summary>What takes no longer than this would only flash up. Touches are kept off from the beginning.</summary>
    const float Unseen = 0.4f;

    Release_Label lbl_text = null!;
    Release_GameObject go_loading = null!;
    Release_Sprite sp_box = null!;
    float time, m_WaitTime;
    int sign = 1;

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        SetMaskActive(true);
        lbl_text.Text = "";
        Show(false);
        if (go_loading.Go.GetComponent<Panel>() is { } spinner) spinner.Depth = mRelease_Panel!.uiPanel!.Depth + 2;
    }

    public override void Open()
    {
        time = m_WaitTime = 0;
        sign = 1;
        if (isInit && !IsOpen) Show(false);
        base.Open();
    }

    public void OpenVo(string text)
    {
        Open();
        if (isInit) lbl_text.Text = text;
    }

    void Show(bool seen)
    {
        sp_box.SetActive(seen);
        maskView?.tx_mask.SetActive(seen);
        MediatorMgr.g_Ins.Darken();
    }

    public override void Update(float deltaTime)
    {
        if (!sp_box.GetActive() && m_WaitTime + deltaTime >= Unseen) Show(true);
        time += sign * deltaTime;
        if (time <= 0) sign = 1;
        else if (time >= Brightest) sign = -1;
        lbl_text.SetAlpha(Math.Clamp(time, 0, 1));
        go_loading.SetActive(Screen<Release_ProgressMediator>() is not { IsOpen: true });
        if ((m_WaitTime += deltaTime) < v_WaitTime) return;
        m_WaitTime = 0;
        Close();
        Log.Info("======> 协议 没有返回 超过 15以上  网络提示");
        MediatorMgr.g_Ins.OpenSysPopMediatorOne(Release_Language.connectGameError, ResInitMgr.g_Ins.RestartToStart, Release_Language.reLogin);
    }
}

/// <summary>Swallows touches while something plays out, or hands them to one handler.</summary>
public sealed class Release_BMaskMediator : Release_BaseMediator
{
    Release_Button btn_mask = null!;
    float timer;

    protected override void GetCom() => btn_mask = Com<Release_Button>("btn_mask");

    protected override void Init()
    {
        base.Init();
        btn_mask.StateColor(false);
        btn_mask.MuteClick();
        SetMaskActive(false);
    }

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ =>
    {
        if (IsOpen && timer > 0 && --timer <= 0) Close();
    }, 1);

    /// <summary>Blocks all touches for so long.</summary>
    public void CanNotControl(float seconds)
    {
        Open();
        SetBtnClickDelegate(null);
        timer = seconds;
    }

    public void SetBtnClickDelegate(ClickDelegate? handler) => btn_mask.SetClickDelegate(handler);

    public override void Close(Release_Button? source)
    {
        timer = 0;
        base.Close(source);
    }
}
