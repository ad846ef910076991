using Engine;
using Game.Enum;
using Game.ResCheck;

/// <summary>
/// The screen of the resource check: advice, progress, versions, the offer to download, and a pop-up for what went wrong. It starts
/// the check with its first frame.
/// </summary>
public sealed class ResCheckView : Component
{
    const string c_AppVersionLow = "游戏版本过低\n请到商城更新最新版本", c_NetError = "网络错误", c_AppError = "获取不到版本信息", c_Quit = "退出", c_Retry = "重试";
    const string c_DiskError = "无法保存更新\n请检查磁盘空间和文件夹权限";
    const float WideRatio = 2;

    Label lbl_tips = null!, lbl_ver = null!, lbl_resVer = null!, lbl_info = null!, lbl_loading_value = null!, lbl_loading_explain = null!;
    Label lbl_popup_content = null!, lbl_ok = null!;
    Node go_progress = null!, go_resupdate = null!, go_popup = null!;
    ProgressBar pb_loading = null!;
    Action m_CallBack = static () => { };

    protected override void Awake()
    {
        (lbl_tips, lbl_ver, lbl_resVer) = (Find<Label>("(Label)lbl_tips"), Find<Label>("(Label)lbl_ver"), Find<Label>("(Label)lbl_resVer"));
        (lbl_loading_value, lbl_loading_explain) = (Find<Label>("(Label)lbl_loading_value"), Find<Label>("(Label)lbl_loading_explain"));
        (lbl_info, lbl_popup_content, lbl_ok) = (Find<Label>("(Label)lbl_info"), Find<Label>("(Label)lbl_popup_content"), Find<Label>("(Label)lbl_ok"));
        (go_progress, go_resupdate, go_popup) = (Find("(GameObject)progress"), Find("(GameObject)resupdate"), Find("(GameObject)go_popup"));
        pb_loading = Find<ProgressBar>("(ProgressBar)pb_loading");
        Find<Button>("(Button)btn_ok").Clicked = StartDownload;
        Find<Button>("(Button)btn_cancel").Clicked = BtnCancelClick;
        Find<Button>("(Button)btn_popup_ok").Clicked = OnBtnPopupOkClick;

        pb_loading.Value = 0;
        foreach (var hidden in (Node[])[go_progress, go_popup, go_resupdate, lbl_tips.Node]) hidden.SetActive(false);
        if (UiRoot.Of(Node) is { } root && (float)root.DesignWidth / root.DesignHeight > WideRatio) Find<Widget>("(GameObject)bg_wide").SetSize(1440, 690);

        EventMgr.g_Ins.AddGlobalListen(EventID.E_RES_CHECK_HOST_ERROR, OnResCheckHostError);
        EventMgr.g_Ins.AddGlobalListen(EventID.E_RES_CHECK_APP_ERROR, OnResCheckAppError);
        EventMgr.g_Ins.AddGlobalListen(EventID.E_RES_CHECK_CLIENT_VER_UPDATE, OnResCheckClientVerUpdate);
    }

    // What the layout lacks is replaced by something unseen, so that the game still starts.
    Node Find(string name)
    {
        if (Node.FindDeep(name) is { } node) return node;
        Log.Error($"the layout lacks {name}");
        return new Node(name, Node);
    }

    T Find<T>(string name) where T : Component, new() => Find(name).GetOrAddComponent<T>();

    protected override void Start() => ResCheckMgr.g_Ins.OnRunCheckStep(this);

    protected override void OnDestroy()
    {
        EventMgr.g_Ins.RemoveGlobalListen(EventID.E_RES_CHECK_HOST_ERROR, OnResCheckHostError);
        EventMgr.g_Ins.RemoveGlobalListen(EventID.E_RES_CHECK_APP_ERROR, OnResCheckAppError);
        EventMgr.g_Ins.RemoveGlobalListen(EventID.E_RES_CHECK_CLIENT_VER_UPDATE, OnResCheckClientVerUpdate);
    }

    // ---- what the check shows ---------------------------------------------------------------------------------

    public void ShowState(EM_ResCheckState state)
    {
        switch (state)
        {
            case EM_ResCheckState.ShowGameAdvice: lbl_tips.Node.SetActive(true); break;
            case EM_ResCheckState.UnpackApkRes: lbl_tips.Node.SetActive(false); break;
            case EM_ResCheckState.HttpApp or EM_ResCheckState.DownResFinished: SetProgressShow(false); break;
        }
    }

    public void StartProgress(string explainContent)
    {
        SetProgressShow(true);
        lbl_loading_explain.Text = explainContent;
    }

    public void SetProgressBarValue(float value)
    {
        SetProgressShow(true);
        value = Math.Min(value, 1);
        pb_loading.Value = value;
        lbl_loading_value.Text = (int)(value * 100) + "%";
    }

    public void ShowDownload(int pUpdatResSize)
    {
        SetResUpdateShow(true);
        lbl_info.Text = BuiltInText.FileSize + NumberUtil.NumToRam(pUpdatResSize);
    }

    public void SetVer(string resVer, string ver)
    {
        lbl_ver.Text = BuiltInText.ver + "：" + ver;
        lbl_resVer.Text = BuiltInText.resVer + "：" + resVer;
    }

    public void SetProgressShow(bool show) => go_progress.SetActive(show);
    public void SetResUpdateShow(bool show) => go_resupdate.SetActive(show);
    public void SetPopupShow(bool show) => go_popup.SetActive(show);

    // ---- buttons ----------------------------------------------------------------------------------------------

    void StartDownload()
    {
        SetResUpdateShow(false);
        ResCheckMgr.g_Ins.OnStartDownHotUpdateRes();
    }

    static void BtnCancelClick() => Device.Quit();

    void OnBtnPopupOkClick()
    {
        SetPopupShow(false);
        m_CallBack();
    }

    // ---- what went wrong --------------------------------------------------------------------------------------

    void ShowPopup(string text, string button, Action callback)
    {
        (lbl_popup_content.Text, lbl_ok.Text, m_CallBack) = (text, button, callback);
        SetPopupShow(true);
    }

    /// <summary>A transfer failed; the button tries it again.</summary>
    public void ShowNetError(Action retry) => ShowPopup(c_NetError, c_Retry, retry);

    /// <summary>The disk is full, or doesn't let the game write.</summary>
    public void ShowDiskError(Action retry) => ShowPopup(c_DiskError, c_Retry, retry);

    void OnResCheckHostError(string text) => ShowPopup(c_NetError + " " + text, c_Retry, HttpManager.Ins.Retry);

    /// <summary>This program can't go on as it is; the button starts the check anew.</summary>
    public void ShowAppError() => ShowPopup(c_AppError, c_Retry, static () => SceneMgr.g_Ins.CancellationGame(true));

    void OnResCheckAppError(string text)
    {
        Log.Info("errorMsg: " + text);
        ShowAppError();
    }

    void OnResCheckClientVerUpdate(string text) => ShowPopup(c_AppVersionLow, c_Quit, static () =>
    {
        var address = ResCheckMgr.g_Ins.m_AppInfo.clientUrl;
        Log.Info("======>" + address);
        Device.OpenAddress(address);
        Device.Quit();
    });
}
