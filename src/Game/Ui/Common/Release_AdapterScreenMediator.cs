using System.Numerics;

public enum EM_AspectRatios { None = 0, Phone = 1, WidePhone = 2, Tablet = 3 }

/// <summary>Fits the interface to the shape of the screen and watches for requests that stay without an answer. Always open, takes no touches.</summary>
public sealed class Release_AdapterScreenMediator : Release_BaseMediator
{
    const int TicksToOverlay = 2, UsualWidth = 1280;

    Release_GameObject bg = null!, bg_wide = null!, bg_wide_not_bottom = null!, top = null!, bottom = null!;
    Vector2 m_AspectRatios;
    bool m_WaitEnable, m_TempOpen;
    int m_WaitTime;

    public EM_AspectRatios m_AspectRatiosType { get; private set; }
    /// <summary>How far the world map can be moved.</summary>
    public Vector2 m_WroldMoveRange { get; private set; } = new(2340, 2252);

    /// <summary>The size that maps and cameras lay themselves out by.</summary>
    public Vector2 GetAspectRatios() => new(m_AspectRatios.X * 2, Height);
    public Vector2 GetAspectRatiosCentre() => new(m_AspectRatios.X, Height / 2);

    static int Height => UiRootMgr.g_Ins.v_UiRoot?.DesignHeight ?? 720;

    public Release_AdapterScreenMediator() => Hear(
        (EventID.E_SHOW_WAIT, _ => OnSent()), (EventID.E_HIDE_WAIT, _ => OnReceived()),
        (EventID.E_FIRST_LOGIN_START, _ => ShowFrame(false)), (EventID.E_FIRST_LOGIN_END, _ => ShowFrame(true)));

    protected override void GetCom() => mRelease_Panel!.Fill(this);

    protected override void Init()
    {
        base.Init();
        SetMaskActive(false);
        var root = UiRootMgr.g_Ins.v_UiRoot;
        var (width, height) = (UsualWidth, Height);
        var aspect = (root?.Area.Width ?? 1280) / (root?.Area.Height ?? 720);
        m_AspectRatiosType = Classify(aspect);
        m_AspectRatios = new(width / 2, height / 2);
        if (m_AspectRatiosType == EM_AspectRatios.WidePhone)
        {
            var design = (float)width / height;
            m_AspectRatios = m_AspectRatios / design * aspect;
            m_WroldMoveRange = new(2340 * design / aspect, 2252);
            Resize(bg_wide_not_bottom, 1440, 720);
            Resize(bg_wide, 1440, 690);
            Resize(bg, 1556, 720);
        }
        ZoAnchor.Container = ContainerOf;

        static void Resize(Release_GameObject container, int w, int h) => container.GetWidget()?.SetSize(w, h);
    }

    public static EM_AspectRatios Classify(float aspect) => aspect switch
    {
        > 1.7f and < 2 => EM_AspectRatios.Phone,
        > 2 => EM_AspectRatios.WidePhone,
        < 1.6f => EM_AspectRatios.Tablet,
        _ => EM_AspectRatios.None,
    };

    Node? ContainerOf(Anchor anchor)
    {
        if (!IsOpen) return null;
        if (anchor.Notch == EM_AdapterNotch.Notch)
            return anchor.Side switch
            {
                Side.Left or Side.TopLeft or Side.Top or Side.TopRight or Side.Right => bg_wide_not_bottom.Go,
                Side.BottomLeft or Side.BottomRight or Side.Bottom => bg_wide.Go,
                _ => null,
            };
        return m_AspectRatiosType == EM_AspectRatios.Tablet ? bg.Go : null;
    }

    // ---- waiting for answers ----------------------------------------------------------------------------------

    protected override void FirstOpen() => BTimerMgr.Ins.AddTimerRepeat(_ => Tick(), 1);

    void ShowFrame(bool shown)
    {
        top.SetActive(shown);
        bottom.SetActive(shown);
    }

    void OnSent()
    {
        if (m_WaitEnable) return;
        m_WaitEnable = true;
        m_WaitTime = 0;
    }

    void Tick()
    {
        if (!m_WaitEnable || m_TempOpen || ++m_WaitTime <= TicksToOverlay) return;
        m_TempOpen = true;
        MediatorMgr.g_Ins.OpenConnectMediator(Release_Language.connetError);
    }

    void OnReceived()
    {
        if (Screen<Release_ConnectMediator>() is { isOpen: true } overlay) overlay.Close();
        (m_WaitEnable, m_TempOpen, m_WaitTime) = (false, false, 0);
    }
}
