namespace Engine;

/// <summary>Gets what is typed while its node has the focus.</summary>
public interface IKeyTarget
{
    void OnFocus(bool focused);
    void OnText(string text);
    /// <summary>What an input method shows but has not yet handed over, with the caret in it.</summary>
    void OnComposing(string text, int caret);
    /// <summary>That counts as it stands, as the input method forgets it.</summary>
    void Settle();
    /// <summary>True when the key was of use.</summary>
    bool OnKey(Key key, KeyMods mods);
}

public sealed partial class UiRoot
{
    /// <summary>The window that text is typed into; without one there is no input method and only a clipboard of its own.</summary>
    public Window? Window { get; set; }

    string _clipboard = "";

    public string Clipboard
    {
        get => Window?.Clipboard ?? _clipboard;
        set
        {
            _clipboard = value;
            if (Window != null) Window.Clipboard = value;
        }
    }

    /// <summary>Passes on what the player did; false when nothing here took it, so that the game may.</summary>
    public bool Handle(in InputEvent e)
    {
        _handledAt = FrameClock.Current.RealTime;
        var at = new System.Numerics.Vector2(e.Position.X - _width / 2f, _height / 2f - e.Position.Y) * _cameraSize;
        switch (e.Kind)
        {
            case InputKind.PointerDown when e.Button <= 1:
                PointerDown(e.Pointer, at);
                return _touches[Slot(e.Pointer)].Pressed != null;
            case InputKind.PointerMove:
                PointerMove(e.Pointer, at);
                return _down[Slot(e.Pointer)] && _touches[Slot(e.Pointer)].Pressed != null;
            case InputKind.PointerUp when e.Button <= 1:
                var taken = _touches[Slot(e.Pointer)].Pressed != null;
                PointerUp(e.Pointer, at);
                return taken;
            case InputKind.Wheel: return PointerWheel(at, e.Wheel, e.WheelAcross);
            case InputKind.FocusLost:
                LetGo();
                Focus?.GetComponent<IKeyTarget>()?.Settle();
                return false;
        }
        if (Focus?.GetComponent<IKeyTarget>() is not { } target) return false;
        switch (e.Kind)
        {
            case InputKind.Text: target.OnText(e.Text ?? ""); return true;
            case InputKind.Composing: target.OnComposing(e.Text ?? "", e.Caret); return true;
            case InputKind.KeyDown: return target.OnKey(e.Key, e.Mods);
            default: return false;
        }
    }
}
