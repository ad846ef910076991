using System.Numerics;

namespace Engine;

/// <summary>Shows by tint or sprite whether it is pressed, pointed at or switched off, gives way a little under the finger, and reports clicks.</summary>
public sealed class Button : Component, ITouchable
{
    const float GiveTime = 0.08f;

    Widget? _target;
    bool _interactable = true, _over, _down;
    Color _normal = Color.White, _hover = Color.White, _pressed = Color.White, _disabled = Color.White;
    string _normalSprite = "";
    float _given;
    Vector3 _scale;

    public Action? Clicked { get; set; }

    /// <summary>Each click counts, however fast they follow, as for plus and minus. Elsewhere the second half of a double click does nothing.</summary>
    public bool Repeats { get; set; }

    /// <summary>Off: it shows so, stops the pointer and reports no clicks.</summary>
    public bool Interactable { get => _interactable; set { _interactable = value; Show(); } }

    /// <summary>What a click does while it isn't interactable, such as telling what it lacks.</summary>
    public Action? Refusal { get; set; }

    public Color Normal { get => _normal; set { _normal = value; Show(); } }
    public Color Hover { get => _hover; set { _hover = value; Show(); } }
    public Color Pressed { get => _pressed; set { _pressed = value; Show(); } }
    public Color Disabled { get => _disabled; set { _disabled = value; Show(); } }

    /// <summary>
    /// Names of sprites to show in a state. Where none is given, one whose name is the normal one's with "_hover", "_pressed" or
    /// "_disabled" behind it is taken, if there is any.
    /// </summary>
    public string NormalSprite { get => _normalSprite; set { _normalSprite = value; Show(); } }
    public string HoverSprite { get; set; } = "";
    public string PressedSprite { get; set; } = "";
    public string DisabledSprite { get; set; } = "";

    /// <summary>How much smaller it gets while pressed, as a share of its size.</summary>
    public float Give { get; set; }

    /// <summary>The widget that shows the state; the one on the same node unless set.</summary>
    public Widget? Target { get => _target ?? Node.GetComponent<Widget>(); set { _target = value; Show(); } }

    protected override void OnEnable()
    {
        if (Node.GetComponent<Widget>() is { } own) own.Touchable = true;
        Show();
    }

    protected override void OnDisable()
    {
        _over = _down = false;
        if (_given > 0) Shrink(0);
    }

    void ITouchable.OnHover(bool over) { _over = over; Show(); }

    void ITouchable.OnPress(bool down)
    {
        _down = down && _interactable;
        if (_down && Give > 0 && _given == 0) _scale = Node.LocalScale;
        Show();
    }

    void ITouchable.OnClick()
    {
        if (_interactable) Clicked?.Invoke();
    }

    public override Steps Wants => Steps.Update;

    public override void Update(float seconds)
    {
        var goal = _down ? 1f : 0f;
        if (_given == goal || Give <= 0) return;
        Shrink(_given < goal ? MathF.Min(goal, _given + seconds / GiveTime) : MathF.Max(goal, _given - seconds / GiveTime));
    }

    void Shrink(float given)
    {
        _given = given;
        var size = 1 - Give * given;
        Node.LocalScale = _scale * size;
        if (Node.GetComponent<Widget>() is { } own) own.Pressed = size;
    }

    void Show()
    {
        if (Node == null || Target is not { } target) return;
        var picture = target as Sprite;
        if (_normalSprite == "" && picture != null) _normalSprite = picture.SpriteName;
        var (tint, sprite) = !_interactable ? (_disabled, Look(DisabledSprite, "_disabled"))
            : _down ? (_pressed, Look(PressedSprite, "_pressed"))
            : _over ? (_hover, Look(HoverSprite, "_hover"))
            : (_normal, "");
        target.Tint = sprite == "" ? tint : Color.White; // a sprite of its own says enough
        if (picture != null) picture.SpriteName = sprite == "" ? _normalSprite : sprite;
    }

    /// <summary>The sprite of a state: the one that was named, or the normal one's sister.</summary>
    string Look(string named, string ending)
        => named != "" || _normalSprite == "" ? named : Sprite.Book.Contains(_normalSprite + ending) ? _normalSprite + ending : "";

    public override void Rebind(Component original, IReadOnlyDictionary<Node, Node> copies)
    {
        if (_target != null && copies.TryGetValue(_target.Node, out var twin)) _target = twin.GetComponent<Widget>();
    }
}
