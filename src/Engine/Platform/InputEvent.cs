using System.Numerics;

namespace Engine;

public enum InputKind
{
    PointerDown, PointerMove, PointerUp, Wheel,
    KeyDown, KeyUp, Text, Composing,
    FocusGained, FocusLost, Minimized, Restored, Resized, CloseRequested,
}

/// <summary>The values of letters and digits are their lower-case characters.</summary>
public enum Key : uint
{
    None = 0, Backspace = 8, Tab = 9, Enter = 13, Escape = 27, Space = 32, Delete = 127,
    D0 = '0', D1, D2, D3, D4, D5, D6, D7, D8, D9,
    A = 'a', B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    F1 = 0x4000003A, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Home = 0x4000004A, PageUp, End = 0x4000004D, PageDown, Right, Left, Down, Up,
}

[Flags]
public enum KeyMods { None = 0, Shift = 1, Control = 2, Alt = 4, Command = 8 }

/// <summary>
/// One thing that the player or the desktop did. Positions are design units, y down from the top left corner; a move
/// without a button is hovering. Escape stands for the phone's back key.
/// </summary>
public readonly record struct InputEvent(InputKind Kind)
{
    public Vector2 Position { get; init; }

    /// <summary>0 for the mouse, else the number of the finger.</summary>
    public int Pointer { get; init; }

    /// <summary>1 left (and every finger), 2 middle, 3 right; 0 while hovering.</summary>
    public int Button { get; init; }

    /// <summary>Notches, positive away from the player.</summary>
    public float Wheel { get; init; }

    /// <summary>The same sideways, as two fingers on a touchpad do it, positive to the right.</summary>
    public float WheelAcross { get; init; }

    public Key Key { get; init; }
    public KeyMods Mods { get; init; }
    public bool Repeated { get; init; }

    /// <summary>What was typed, or what an input method is still composing.</summary>
    public string? Text { get; init; }

    /// <summary>The caret inside a text that is being composed.</summary>
    public int Caret { get; init; }

    public static InputEvent Down(Vector2 at, int pointer = 0, int button = 1) => At(InputKind.PointerDown, at, pointer, button);
    public static InputEvent Up(Vector2 at, int pointer = 0, int button = 1) => At(InputKind.PointerUp, at, pointer, button);
    public static InputEvent Move(Vector2 at, int pointer = 0, int button = 0) => At(InputKind.PointerMove, at, pointer, button);
    public static InputEvent Scroll(Vector2 at, float notches, float across = 0) => new(InputKind.Wheel) { Position = at, Wheel = notches, WheelAcross = across };
    public static InputEvent Press(Key key, KeyMods mods = 0) => new(InputKind.KeyDown) { Key = key, Mods = mods };
    public static InputEvent Release(Key key, KeyMods mods = 0) => new(InputKind.KeyUp) { Key = key, Mods = mods };
    public static InputEvent Type(string text) => new(InputKind.Text) { Text = text };
    public static InputEvent Compose(string text, int caret) => new(InputKind.Composing) { Text = text, Caret = caret };

    static InputEvent At(InputKind kind, Vector2 at, int pointer, int button) => new(kind) { Position = at, Pointer = pointer, Button = button };
}
