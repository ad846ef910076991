using System.Numerics;

public enum EM_WinRecord { None = 0, RecordOpen = 1, RecordClose = 2 }
public enum eBaseMediatorState { Open = 0, Close = 1, Loading = 2, NotLoad = 3 }

/// <summary>
/// A screen. It is made once, opened and closed many times; its layout loads at the first open. What a screen overrides:
/// <see cref="Init"/> and <see cref="GetCom()"/> once per layout, <see cref="UpdateWin"/> at every open. What it hears while it is open stands
/// in its constructor: <see cref="Hear"/>.
/// </summary>
public abstract class Release_BaseMediator
{
    readonly Listeners m_Listeners = new();
    Action? m_CloseBack;
    bool m_Requested;

    public bool isInit { get; private set; }
    /// <summary>Not opened yet since the layout was loaded.</summary>
    public bool isNoOpen { get; private set; } = true;
    public int depthOffset { get; private set; }
    public Release_Panel? mRelease_Panel { get; private set; }
    public BComponentMaskView? maskView { get; private set; }
    public bool isFixed { get; private set; }
    /// <summary>The latest wish was to open; <see cref="IsOpen"/> tells whether it is shown.</summary>
    public bool isOpen { get; private set; }
    public eBaseMediatorState state { get; private set; } = eBaseMediatorState.NotLoad;
    public EM_WinRecord v_Record { get; set; }

    public bool IsOpen => state == eBaseMediatorState.Open;

    /// <summary>Layout and depth as registered.</summary>
    protected internal ScreenInfo Info { get; internal set; } = ScreenInfo.None;

    public Vector3 Position
    {
        get => mRelease_Panel?.go?.LocalPosition ?? default;
        set { if (mRelease_Panel?.go is { } go) go.LocalPosition = value; }
    }

    /// <summary>Keeps the screen right while it lies open. Whatever opens with levels also changes with E_UPDATE_ROLE_LEVEL.</summary>
    protected void Hear(params ReadOnlySpan<(int Event, Action<string> Heard)> all)
    {
        foreach (var (id, heard) in all) m_Listeners.Add(id, text => { if (IsOpen) heard(text); });
    }

    // ---- what screens override --------------------------------------------------------------------------------

    protected virtual void AddListen() => m_Listeners.Listen(true);
    protected virtual void RemoveListen() => m_Listeners.Listen(false);
    protected virtual void UnloadBigRes() { }
    public virtual void Update(float deltaTime) { }
    public virtual void UpdateWin() { }
    protected virtual void Destory() { }
    protected virtual void FirstOpen() { }
    protected virtual void NotFirstOpen() { }
    protected virtual void Init() => GetCom();
    protected virtual void GetCom() { }

    /// <summary>False when links lead here too early; the player has been told why.</summary>
    public virtual bool IsWithinReach() => true;

    /// <summary>Opens the screen if a table's link leads here. A screen that links open at a certain page, or by another name, answers for itself.</summary>
    public virtual bool Follow(string link)
    {
        var name = GetType().Name;
        var inTable = link == name.Replace("Release_", "B");
        if (!inTable && link != name) return false;
        if (!inTable || MediatorMgr.g_Ins.IsSystemOpen(name, true)) Open(); // a row knows the role's level, but not the day or the world's level
        return true;
    }

    // ---- open -------------------------------------------------------------------------------------------------

    public virtual void Open(EM_WinRecord pRecord)
    {
        v_Record = pRecord;
        if (IsOpen) MediatorMgr.g_Ins.MakeWayFor(this); // it may be open below the others
        Open();
    }

    public virtual void Open(Action? pCallBack)
    {
        Open();
        m_CloseBack = pCallBack;
    }

    /// <summary>Closes the screen if it was to be open, else opens it.</summary>
    public void Reversal()
    {
        if (isOpen) Close();
        else Open();
    }

    public virtual void Open()
    {
        isOpen = true;
        if (state == eBaseMediatorState.Open)
        {
            UpdateWin();
            return;
        }
        if (state == eBaseMediatorState.NotLoad && mRelease_Panel == null)
        {
            if (!m_Requested) LoadWin();
        }
        else DirectOpen();
        if (!isOpen) return; // it found nothing to show and has closed by now
        MediatorMgr.g_Ins.Darken();
        AddListen();
        EventMgr.g_Ins.RefreshGlobal(EventID.E_WIN_OPEN);
    }

    void DirectOpen()
    {
        state = eBaseMediatorState.Open;
        mRelease_Panel!.SetActive(isOpen);
        if (!isInit)
        {
            isInit = true;
            if (Info != ScreenInfo.None) SetFix(Info.Depth);
            Init();
        }
        if (isNoOpen)
        {
            isNoOpen = false;
            FirstOpen();
        }
        else NotFirstOpen();
        if (state != eBaseMediatorState.Open) return; // closed by its own first open
        MediatorMgr.g_Ins.OpenWin(this);
        UpdateWin();
    }

    // ---- layout -----------------------------------------------------------------------------------------------

    /// <summary>Asks for the layout as registered.</summary>
    protected virtual void LoadWin() =>
        Load(Info.Shared ? EM_ResPathType.ResPrefab : EM_ResPathType.UiPanel, Info.Layout, Info.Bare ? LoadWinComplete : LoadWinCompleteMask);

    protected void LoadWinPrefab(string name) => Load(EM_ResPathType.UiPanel, name, LoadWinCompleteMask);

    void Load(EM_ResPathType folder, string name, Action<Node> complete)
    {
        m_Requested = true;
        AssetMgr.g_Ins.LoadPrefabObj(PathHelper.GetResPath(folder, name), asset =>
        {
            m_Requested = false;
            if (asset is Node root) complete(root);
        }, false, true, false);
    }

    protected void LoadWinCompleteMask(Node root)
    {
        CreatePanel(root);
        AddMaskView();
        CheckOpen();
    }

    protected void LoadWinComplete(Node root)
    {
        CreatePanel(root);
        CheckOpen();
    }

    void CreatePanel(Node root)
    {
        mRelease_Panel = BUILibUtil.Ins.CreatePanel(root);
        UITool.AddChild(root, UiRootMgr.g_Ins.v_GoAnchor);
        foreach (var anchor in root.GetComponentsBelow<Anchor>(true)) anchor.Reposition(); // there was nothing to keep to before
    }

    void AddMaskView()
    {
        if (MemPoolManager.g_Ins.GetDefaultMask() is not { } mask) return;
        maskView = new BComponentMaskView();
        maskView.Init(BUILibUtil.Ins.CreatePanel(mask));
        UITool.AddChild(mask, mRelease_Panel!.go);
        mask.SiblingIndex = 0;
        mask.SetActive(true);
    }

    /// <summary>The layout is there: shows it, if that is still wanted.</summary>
    void CheckOpen()
    {
        if (isOpen)
        {
            DirectOpen();
            MediatorMgr.g_Ins.Darken();
            return;
        }
        state = eBaseMediatorState.Close;
        mRelease_Panel!.SetActive(false);
    }

    public void SetMaskActive(bool isActive) => maskView?.SetActive(isActive);

    /// <summary>It darkens what lies behind it.</summary>
    internal bool Darkens => IsOpen && maskView is { ActiveSelf: true } mask && mask.tx_mask.GetActive() && mask.tx_mask.uiTexture.Alpha > 0;

    /// <summary>The widget of that kind and bare name ("btn_close").</summary>
    protected T Com<T>(string name) where T : Release_GameObject, new() => mRelease_Panel!.Com<T>(name);

    public Release_GameObject? GetCom(string elementName) => mRelease_Panel?.GetCom(elementName);

    public void SetFix(int z)
    {
        isFixed = true;
        SetDepthOffset(z);
    }

    public virtual void SetDepthOffset(int offset)
    {
        depthOffset = offset;
        if (mRelease_Panel is not { } panel) return;
        panel.SetDepthOffset(offset);
        if (panel.uiPanel is { } root) root.Depth = offset;
    }

    // ---- close ------------------------------------------------------------------------------------------------

    /// <summary>Serves as a button's click handler; the button doesn't matter.</summary>
    public virtual void Close(Release_Button? source)
    {
        if (v_Record == EM_WinRecord.RecordOpen) v_Record = EM_WinRecord.None;
        CloseWin(false);
        m_CloseBack?.Invoke();
        m_CloseBack = null;
        RemoveListen();
        if (isOpen) AddListen(); // who was called back has opened it again
        EventMgr.g_Ins.RefreshGlobal(EventID.E_WIN_CLOSE);
    }

    public void Close() => Close((Release_Button?)null);

    public virtual void Close(EM_WinRecord pRecord)
    {
        v_Record = pRecord;
        Close();
    }

    public virtual void Close(bool pNoCloseBack)
    {
        if (pNoCloseBack) m_CloseBack = null;
        Close();
    }

    /// <summary>Closes for another window. What is returned opens this one again, and from there the player still finds the way by which he came.</summary>
    public Action StepAside()
    {
        var (back, record) = (m_CloseBack, v_Record);
        Close(pNoCloseBack: true);
        return () =>
        {
            if (record == EM_WinRecord.RecordOpen) Open(record);
            else Open(back);
        };
    }

    void CloseWin(bool pDestory)
    {
        isOpen = false;
        if (state == eBaseMediatorState.Open)
        {
            UnloadBigRes();
            mRelease_Panel?.SetActive(false);
            state = eBaseMediatorState.Close;
            MediatorMgr.g_Ins.CloseWin(this);
        }
        if (!pDestory) return;
        mRelease_Panel?.Destroy();
        (mRelease_Panel, maskView) = (null, null);
        isInit = false;
        depthOffset = 0;
        Destory();
    }

    /// <summary>Lets go of the layout; the next open loads it again.</summary>
    public virtual void DestoryWin()
    {
        CloseWin(true);
        state = eBaseMediatorState.NotLoad;
        isNoOpen = true;
    }
}

/// <summary>The layer under a screen that keeps touches from what lies behind.</summary>
public sealed class BComponentMaskView : Release_BaseComponentView
{
    public Release_Button btn_mask = null!;
    public Release_Texture tx_mask = null!;

    public override void Init(Release_Panel panel)
    {
        base.Init(panel);
        btn_mask.StateColor(false);
        btn_mask.MuteClick();
    }

    public override void GetCom() => panel!.Fill(this);

    /// <summary>Whether its darkness is seen; the touches it stops in any case.</summary>
    public bool Seen
    {
        set
        {
            tx_mask.uiTexture.Tint = value ? Color.White : Color.White.Faded(0);
            tx_mask.uiTexture.Veils = value;
        }
    }
}
