using System.Numerics;
using Engine;

public sealed class Release_Label : Release_GameObject
{
    Color defaultColor;

    public Release_Label() : base(eComponentType.Label) { }

    public Label uiLabel { get; private set; } = null!;

    public override void Init()
    {
        uiLabel = Go.GetOrAddComponent<Label>();
        defaultColor = uiLabel.Color;
    }

    public string Text { get => uiLabel.Text; set => uiLabel.Text = value; }
    public Color Color { get => uiLabel.Color; set => uiLabel.Color = value; }
    public void SetColor(Color color) => uiLabel.Color = color;
    public void ResetDefaultColor() => uiLabel.Color = defaultColor;
    public int FontSize { get => uiLabel.FontSize; set => uiLabel.FontSize = value; }
    public void SetAlpha(float alpha) => uiLabel.Alpha = alpha;
    public Vector2 Size => uiLabel.Size;
    public override Widget GetWidget() => uiLabel;
}

public sealed class Release_Sprite : Release_GameObject
{
    public Release_Sprite() : base(eComponentType.Sprite) { }

    public Sprite uiSprite { get; private set; } = null!;

    public override void Init() => uiSprite = Go.GetOrAddComponent<Sprite>();

    public string GetSpriteName() => uiSprite.SpriteName;
    public void SetSpriteName(string name) => uiSprite.SpriteName = name;

    public void SetSprite(string spriteName, Pivot pivot)
    {
        uiSprite.SpriteName = spriteName;
        uiSprite.Pivot = pivot;
    }

    public Color GetSpriteColor() => uiSprite.Color;
    public void SetSpriteColor(Color color) => uiSprite.Color = color;
    public float GetSpriteAlpha() => uiSprite.Alpha;
    public void SetSpriteAlpha(float alpha) => uiSprite.Alpha = alpha;
    public void SetGradientColor(Color top, Color bottom) => uiSprite.SetGradient(top, bottom);
    public Sprite GetUISprite() => uiSprite;

    public Vector2 Size
    {
        get => uiSprite.Size;
        set => uiSprite.SetSize((int)value.X, (int)value.Y);
    }

    /// <summary>Shows the sprite unsliced in its own size.</summary>
    public void Snap() => uiSprite.Snap();

    public override Widget GetWidget() => uiSprite;
}

public sealed class Release_Texture : Release_GameObject
{
    public Release_Texture() : base(eComponentType.Texture) { }

    public Picture uiTexture { get; private set; } = null!;

    public override void Init() => uiTexture = Go.GetOrAddComponent<Picture>();

    public Vector2 Size
    {
        get => uiTexture.Size;
        set => uiTexture.SetSize((int)value.X, (int)value.Y);
    }

    public void SetTextureColor(Color color) => uiTexture.Color = color;
    public void SetTextureAlpha(float alpha) => uiTexture.Alpha = alpha;
    public void SetGradientColor(Color top, Color bottom) => uiTexture.SetGradient(top, bottom);
}

public sealed class BCInput : Release_GameObject
{
    ClickDelegate? m_ClickDelegate;

    public BCInput() : base(eComponentType.Input) { }

    public InputField uiInput { get; private set; } = null!;

    public override void Init()
    {
        uiInput = Go.GetOrAddComponent<InputField>();
        Go.GetOrAddComponent<ButtonEvent>().ClickCallback = () => m_ClickDelegate?.Invoke(null!);
    }

    public string Text { get => uiInput.Value; set => uiInput.Value = value; }
    public string defaultText { set => uiInput.Placeholder = value; }
    /// <summary>Leads the keys here, for who goes on writing after a click elsewhere.</summary>
    public void TakeKeys() => UiRoot.Of(Go)!.Focus = Go;
    public void SetChange(Action changed) => uiInput.Changed += changed;
    public void SetSubmit(Action submitted) => uiInput.Submitted += submitted;
    public void SetValidator(Func<string, int, char, char>? validator) => uiInput.Validator = validator;
    public void SetClickDelegate(ClickDelegate? click) => m_ClickDelegate = click;
}

public sealed class BCProgressBar : Release_GameObject
{
    public BCProgressBar() : base(eComponentType.ProgressBar) { }

    /// <summary>Set by the panel that made the bar.</summary>
    public bool isFirst;

    public Slider uiSlider { get; private set; } = null!;

    public override void Init() => uiSlider = Go.GetComponent<Slider>() ?? Go.AddComponent<ProgressBar>();

    public void SetValue(float sliderValue) => uiSlider.Value = sliderValue;
    public float GetValue() => uiSlider.Value;
    public void SetValueChange(Action changed) => uiSlider.Changed += changed;
}

public sealed class Release_Grid : Release_GameObject
{
    public Release_Grid() : base(eComponentType.Grid) { }

    public Grid uiGrid { get; private set; } = null!;

    public override void Init() => uiGrid = Go.GetOrAddComponent<Grid>();

    public void Reposition()
    {
        uiGrid.Enabled = true;
        uiGrid.Reposition();
    }
}

public sealed class Release_Table : Release_GameObject
{
    public Release_Table() : base(eComponentType.Grid) { }

    public Table uiTable { get; private set; } = null!;

    public override void Init() => uiTable = Go.GetOrAddComponent<Table>();

    public void Reposition()
    {
        uiTable.Enabled = true;
        uiTable.Reposition();
    }
}

public sealed class ZoWidget : Release_GameObject
{
    Widget m_uiWidget = null!;

    public ZoWidget() : base(eComponentType.Widget) { }

    public override void Init() => m_uiWidget = Go.GetOrAddComponent<Widget>();

    public void SetSpriteColor(Color color) => m_uiWidget.Color = color;

    public Vector2 Size
    {
        get => m_uiWidget.Size;
        set => m_uiWidget.SetSize((int)value.X, (int)value.Y);
    }

    public override Widget GetWidget() => m_uiWidget;
}

public sealed class ZoAnchor : Release_GameObject
{
    /// <summary>
    /// The container that an anchor keeps to on this screen's shape, or none for its own; the adapter screen answers once it is open.
    /// </summary>
    public static Func<Anchor, Node?>? Container { get; set; }

    public Anchor m_UiAnchor { get; private set; } = null!;

    public override void Init()
    {
        m_UiAnchor = Go.GetOrAddComponent<Anchor>();
        if (Container?.Invoke(m_UiAnchor) is not { } container) return;
        m_UiAnchor.Container = container;
        Reposition();
    }

    public void Reposition() => m_UiAnchor.Reposition();
}
