using System.Numerics;
using Engine;

public delegate void ClickDelegate(Release_Button source);
public delegate void PressDownDelegate(Release_Button source);
public delegate void PressUpDelegate(Release_Button source);
public delegate void LongPressDelegate(Release_Button source);
public delegate void DragDelegate(Release_Button source);
public delegate void EnableDelegate(Release_Button source, bool isEnbale);

public sealed class Release_Button : Release_GameObject
{
    public static readonly Color btnNormalColor = Color.White, btnDisabledColor = new(0.5f, 0.5f, 0.5f),
        btnHoverColor = Color.FromBytes(0xBC, 0xBC, 0xBC), btnPressedColor = Color.FromBytes(0xAA, 0xAA, 0xAA),
        btnLabelNormalColor = Color.White, btnLabelDisabledColor = Color.FromBytes(0xBC, 0xBC, 0xBC);

    /// <summary>Plays a click by its name; the logic sets it when it starts.</summary>
    public static Action<string>? PlaySound { get; set; }

    EnableDelegate? m_EnableDelegate;
    ClickDelegate? m_ClickDelegate;
    PressDownDelegate? m_PressDownDelegate;
    PressUpDelegate? m_PressUpDelegate;
    LongPressDelegate? m_LongPressDelegate;
    DragDelegate? m_DragDelegate;
    string seName = "ui_dianji1";
    Label? m_UiLabel;

    public Release_Button() : base(eComponentType.Button) { }

    public Button uiButton { get; private set; } = null!;
    public Sprite? uiSprite { get; private set; }
    public Widget? uiWidget { get; private set; }

    public override void Init()
    {
        var events = Go.GetOrAddComponent<ButtonEvent>();
        events.ClickCallback = () =>
        {
            m_ClickDelegate?.Invoke(this);
            if (seName != "") PlaySound?.Invoke(seName);
        };
        events.PressDownCallback = () => m_PressDownDelegate?.Invoke(this);
        events.PressUpCallback = () => m_PressUpDelegate?.Invoke(this);
        events.LongPressCallback = () => m_LongPressDelegate?.Invoke(this);
        events.DragCallBack = () => m_DragDelegate?.Invoke(this);
        uiButton = Go.GetOrAddComponent<Button>();
        uiSprite = Go.GetComponent<Sprite>();
        uiWidget = Go.GetComponent<Widget>();
        m_UiLabel = Go.Find("Label")?.GetComponent<Label>();
        StateColor(true);
        m_EnableDelegate = Recolor;
    }

    /// <param name="click">What a click does. The second half of a double click does nothing.</param>
    /// <param name="repeats">Each click counts instead, however fast they follow, as for plus and minus.</param>
    public void SetClickDelegate(ClickDelegate? click, bool repeats = false) => (m_ClickDelegate, uiButton.Repeats) = (click, repeats);
    public void SetPressDownDeleate(PressDownDelegate? down) => m_PressDownDelegate = down;
    public void SetPressUpDeleate(PressUpDelegate? up) => m_PressUpDelegate = up;
    public void SetLongPressDeleate(LongPressDelegate? held) => m_LongPressDelegate = held;
    public void SetDragDeleate(DragDelegate? drag) => m_DragDelegate = drag;
    public void SetEnableDelegate(EnableDelegate? enable) => m_EnableDelegate = enable;

    public void SetClickSound(string name) => seName = name;
    public void MuteClick() => seName = "";

    public void SetEnable(bool isEnabled)
    {
        uiButton.Interactable = isEnabled;
        m_EnableDelegate?.Invoke(this, isEnabled);
    }

    public bool GetEnable() => uiButton.Interactable;

    /// <summary>Also on a hidden page, or words would have another colour when it is shown again.</summary>
    void Recolor(Release_Button source, bool isEnabled)
    {
        var own = GetWidget();
        foreach (var label in Go.GetComponentsBelow<Label>(true))
            if (label != own && IsShownBelow(label.Node)) label.Color = isEnabled ? btnLabelNormalColor : btnLabelDisabledColor;
    }

    bool IsShownBelow(Node? node)
    {
        while (node != Go && node is { ActiveSelf: true }) node = node.Parent;
        return node == Go;
    }

    /// <summary>The usual tints for the button's states, or none at all.</summary>
    public void StateColor(bool enable)
    {
        uiButton.Normal = enable ? btnNormalColor : Color.White;
        uiButton.Hover = enable && uiButton.HoverSprite == "" ? btnHoverColor : Color.White;
        uiButton.Pressed = enable && uiButton.PressedSprite == "" ? btnPressedColor : Color.White;
        uiButton.Disabled = enable ? btnDisabledColor : Color.White;
    }

    public void SetSpriteName(string name)
    {
        if (uiSprite != null) uiSprite.SpriteName = name;
        uiButton.NormalSprite = name;
    }

    public void SetSpriteColor(Color color)
    {
        if (uiSprite != null) uiSprite.Color = color;
    }

    public void SetSpriteAlpha(float alpha)
    {
        if (uiSprite != null) uiSprite.Alpha = alpha;
    }

    public Vector2 Size
    {
        get => GetWidget()?.Size ?? default;
        set => GetWidget()?.SetSize((int)value.X, (int)value.Y);
    }

    public void SetLable(string pName)
    {
        if (m_UiLabel != null) m_UiLabel.Text = pName;
    }

    public override Widget? GetWidget() => uiSprite ?? uiWidget;
}
