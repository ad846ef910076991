/// <summary>The loading screen: a picture that changes, a bar, and a line that says what is going on.</summary>
public abstract class BaseProgressMediator : Release_BaseMediator
{
    protected Release_Texture texBg = null!;
    Release_GameObject go_effect = null!;
    BCProgressBar pb_loading = null!;
    Release_Label lbl_loading_value = null!, lbl_loading_explain = null!;
    float pbValue;
    Action? progressCompleteDelegate;

    /// <summary>Seconds since anything was heard of what is loaded.</summary>
    protected float Still { get; set; }

    /// <summary>Nothing more is loaded: the screen only stays for a moment.</summary>
    public bool Waits { get; set; }

    protected override void GetCom()
    {
        texBg = Com<Release_Texture>("tx_bg");
        go_effect = Com<Release_GameObject>("go_effect");
        pb_loading = Com<BCProgressBar>("pb_loading");
        lbl_loading_value = Com<Release_Label>("lbl_loading_value");
        lbl_loading_explain = Com<Release_Label>("lbl_loading_explain");
    }

    protected override void FirstOpen()
    {
        pbValue = 0;
        pb_loading.SetValue(0);
        lbl_loading_value.Text = "";
    }

    public override void Open()
    {
        base.Open();
        EventMgr.g_Ins.RefreshGlobal(EventID.E_PROGRESS_SHOW);
    }

    public void StartProgress(string explainContent, Action? completeDelegate)
    {
        if (!IsOpen) Open();
        (Still, Waits) = (0, false);
        progressCompleteDelegate = completeDelegate;
        if (!IsOpen) return;
        ShowProgress(true);
        lbl_loading_explain.Text = explainContent;
    }

    public void SetProgressBarValue(float value)
    {
        if (!IsOpen) Open();
        (Still, Waits) = (0, false);
        pbValue = Math.Min(value, 1);
        if (!IsOpen) return;
        if (value > 0.1f && lbl_loading_explain.Text == "") lbl_loading_explain.Text = Release_Language.PreloadPlayerInfo;
        pb_loading.SetValue(pbValue);
        lbl_loading_value.Text = (int)(pbValue * 100) + "%";
    }

    public void ProgressComplete()
    {
        if (!IsOpen) return;
        SetProgressBarValue(1);
        Close();
        FirstOpen();
        lbl_loading_explain.Text = "";
        var done = progressCompleteDelegate;
        progressCompleteDelegate = null;
        done?.Invoke();
    }

    public void ShowProgress(bool b)
    {
        b &= !AppSetting.v_IsHidePro;
        lbl_loading_value.SetActive(b);
        pb_loading.SetActive(b);
        lbl_loading_explain.SetActive(b);
    }

    // Before the login the intro video stands in for the bar on a first start.
    static bool BarBeforeLogin => DllToGameUtil.AppInfo().type == 0 && Release_LocalDataMgr.g_Ins.CheckVideoPlayer();

    public void BeforeLoginGameStartProgress(string explainContent, Action? completeDelegate)
    {
        if (BarBeforeLogin) StartProgress(explainContent, completeDelegate);
    }

    public void BeforeLoginGameSetProgressBarValue(float value)
    {
        if (BarBeforeLogin) SetProgressBarValue(value);
    }

    public void BeforeLoginGameProgressComplete()
    {
        if (BarBeforeLogin) ProgressComplete();
    }
}

public sealed class Release_ProgressMediator : BaseProgressMediator
{
    const float IN_TIME = 3, Patience = 20;
    const int id_max = 2;

    readonly List<LazyImage> list = [];
    int id;
    float curLifeTime;

    public void OnLoadTexture()
    {
        for (var i = 1; i <= id_max; i++)
            AssetMgr.g_Ins.LoadTexture2D(PathHelper.GetResPath(EM_ResPathType.ResTextureLogin, "progress" + i), asset =>
            {
                if (asset is not LazyImage picture) return;
                list.Add(picture);
                if (isInit && texBg.uiTexture.Part == null) texBg.uiTexture.Show(new ImagePart(picture));
            }, true, true);
    }

    public override void UpdateWin() => curLifeTime = id == 0 ? 0 : IN_TIME;

    public override void Update(float deltaTime)
    {
        if (!IsOpen) return;
        if ((Still += Math.Min(deltaTime, 1)) > Patience) GiveUp(); // a frame that takes long is not the server's silence
        if ((curLifeTime -= deltaTime) >= 0) return;
        curLifeTime = IN_TIME;
        ChangeId();
    }

    /// <summary>The server lives, but what it was asked for was lost on the way.</summary>
    void GiveUp()
    {
        Still = 0;
        if (BSocketManager.Ins.socketGame.GetSocketState() != ESocketState.connected) return;
        if (Screen<Release_SysPopUpMediator>() is not { isOpen: false }) return;
        MediatorMgr.g_Ins.OpenSysPopMediatorOne(Release_Language.connectGameError, ResInitMgr.g_Ins.RestartToStart, Release_Language.reLogin);
    }

    public void ChangeId()
    {
        id = 1 + RandomUtil.RandomInt(id_max);
        if (isInit && id <= list.Count) texBg.uiTexture.Show(new ImagePart(list[id - 1]));
    }

    public override void Close(Release_Button? source)
    {
        base.Close(source);
        ChangeId();
    }

    protected override void Destory() => list.Clear();
}
