using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>
/// The game's window: it delivers input in the order it happened and shows what is drawn on its canvas. The picture
/// keeps the shape of the design size, with bars where the window's shape differs. Everything here, as all drawing,
/// belongs to the thread that made the window; only <see cref="Post"/> may be called from others.
/// </summary>
public sealed unsafe partial class Window : IDisposable
{
    /// <summary>What the interface is laid out for: 1280 x 720, and as much wider as a screen is that is more than twice as wide as high.</summary>
    public static Vector2 Design { get; private set; } = new(1280, 720);

    /// <summary>Chooses the design size for a screen. Before anything is laid out.</summary>
    public static void DesignFor(Vector2 screen)
    {
        const float wide = 2, widest = 2.4f;
        if (screen.X / screen.Y is var shape and > wide) Design = new(2 * MathF.Floor(MathF.Min(shape, widest) * Design.Y / 2), Design.Y);
    }

    // SDL hands out the events of all windows in one queue.
    static readonly Lock s_gate = new();
    static readonly Dictionary<SDL_WindowID, Window> s_windows = [];

    readonly Lock _queueGate = new();
    readonly Queue<InputEvent> _queue = new();
    readonly SDL_Window* _window;
    readonly GraphicsDevice _device;
    Canvas? _canvas;
    SKSurface? _surface, _screen; // the second one only when the first is stretched
    Vector2 _mouse;
    SDL_MouseButtonEvent _released;
    ulong _pressedAt;
    Task<SKImage>? _icon;
    (SKRect Area, bool Secret)? _typing;
    bool _shown, _fits;
    bool _withheld; // a whole picture, so that a part of it isn't enough for the screen
    int _whole;     // pictures that are still to be drawn whole

    /// <summary>It appears with its first picture, as an empty one looks like a program that hangs.</summary>
    /// <param name="offscreen">Draws and takes posted input like any window, without a display.</param>
    public Window(string title, int width = 1280, int height = 720, bool offscreen = false)
    {
        lock (s_gate)
        {
            if (offscreen && !OperatingSystem.IsWindows()) SDL_SetHint("SDL_VIDEO_DRIVER", "offscreen"); // that needs EGL, and Windows has always a display
            SDL_SetAppMetadata(title, null, "ThreeKingdoms"); // what taskbars and volume mixers call the game
            SDL_SetHint("SDL_TOUCH_MOUSE_EVENTS", "0"); // a finger is reported once, as a finger
            SDL_SetHint("SDL_MOUSE_FOCUS_CLICKTHROUGH", OperatingSystem.IsMacOS() ? "0" : "1"); // who comes back to the game with a click means it, except there
            SDL_SetHint("SDL_IME_IMPLEMENTED_UI", "composition"); // input fields show what is being composed
            SDL_SetHint("SDL_KEYCODE_OPTIONS", "hide_numpad,french_numbers,latin_letters"); // Enter is Enter, also on the number pad
            if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException($"no display: {SDL_GetError()}");
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, 1);
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            _window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_HIDDEN
                | SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY);
            if (_window == null) throw new InvalidOperationException($"no window: {SDL_GetError()}");
            SDL_SetWindowMinimumSize(_window, 640, 360);
            _device = GraphicsDevice.For(_window);
            s_windows[SDL_GetWindowID(_window)] = this;
        }
        Measure();
    }

    Window()
    {
        _device = GraphicsDevice.None;
        PixelSize = Design;
    }

    /// <summary>A window that only exists for the program: it takes posted input and draws, slowly, into memory.</summary>
    public static Window Headless() => new();

    public GraphicsDevice Device => _device;

    /// <summary>The number that the desktop's events carry.</summary>
    public SDL_WindowID Id => SDL_GetWindowID(_window);

    /// <summary>Raised by <see cref="Deliver"/>, once for each event.</summary>
    public event Action<InputEvent>? Input;

    /// <summary>Size of the whole window in pixels.</summary>
    public Vector2 PixelSize { get; private set; }

    /// <summary>Pixels per design unit.</summary>
    public float Scale => MathF.Min(PixelSize.X / Design.X, PixelSize.Y / Design.Y);

    public bool Focused { get; private set; } = true;
    public bool Minimized { get; private set; }

    /// <summary>Lies wholly behind other windows, where the desktop tells.</summary>
    public bool Covered => _shown && (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_OCCLUDED) != 0;

    /// <summary>What was shown is lost, or something else was drawn over it, so the next frame must be drawn even if the game did not change.</summary>
    public bool Damaged { get; set; } = true;

    public string Title
    {
        get => _window == null ? "" : SDL_GetWindowTitle(_window) ?? "";
        set { if (_window != null) SDL_SetWindowTitle(_window, value); }
    }

    /// <summary>F11 changes it, too.</summary>
    public bool FullScreen
    {
        get => _window != null && (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) != 0;
        set { if (_window != null) SDL_SetWindowFullscreen(_window, value); }
    }

    /// <summary>Gives the window its icon, which a worker paints meanwhile.</summary>
    public void SetIcon(Func<SKImage> paint) => _icon = Task.Run(paint);

    void ShowIcon()
    {
        if (_icon is not { IsCompletedSuccessfully: true, Result: var icon }) return;
        _icon = null;
        using (icon)
        {
            using var bitmap = new SKBitmap(new SKImageInfo(icon.Width, icon.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
            if (!icon.ReadPixels(bitmap.Info, bitmap.GetPixels())) return;
            var surface = SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, bitmap.GetPixels(), bitmap.RowBytes);
            SDL_SetWindowIcon(_window, surface);
            SDL_DestroySurface(surface);
        }
    }

    public void SetSize(int width, int height)
    {
        if (_window != null) SDL_SetWindowSize(_window, width, height);
        else PixelSize = new(width, height);
    }

    /// <summary>
    /// Gives the window the desktop's shape where that is wide, and makes it as large as the desktop wants things to be, but no larger than
    /// it has room for.
    /// </summary>
    public void FitDesktop()
    {
        _fits = true;
        var display = SDL_GetDisplayForWindow(_window);
        SDL_Rect whole, room;
        if (!SDL_GetDisplayBounds(display, &whole) || !SDL_GetDisplayUsableBounds(display, &room)) return;
        DesignFor(new(whole.w, whole.h));
        int top = 0, left = 0, bottom = 0, right = 0;
        SDL_GetWindowBordersSize(_window, &top, &left, &bottom, &right);
        var free = new Vector2(room.w - left - right, room.h - top - bottom);
        var scale = MathF.Min(MathF.Max(1, SDL_GetDisplayContentScale(display)), MathF.Min(free.X / Design.X, free.Y / Design.Y));
        var size = Design * scale;
        if (scale <= 0 || size == PixelSize) return;
        SDL_SetWindowSize(_window, (int)size.X, (int)size.Y);
        SDL_SetWindowPosition(_window, room.x + left + (int)(free.X - size.X) / 2, room.y + top + (int)(free.Y - size.Y) / 2);
    }

    // ---- input ------------------------------------------------------------------------------------------------

    /// <summary>Adds an event as if the player had caused it now.</summary>
    public void Post(InputEvent e)
    {
        lock (_queueGate) _queue.Enqueue(e);
    }

    /// <summary>Raises <see cref="Input"/> for all that happened since the last call.</summary>
    public void Deliver()
    {
        if (_window != null)
        {
            ShowIcon();
            Collect();
        }
        while (true)
        {
            InputEvent next;
            lock (_queueGate) if (!_queue.TryDequeue(out next)) return;
            Follow(next);
            Input?.Invoke(next);
        }
    }

    void Follow(InputEvent e)
    {
        switch (e.Kind)
        {
            case InputKind.FocusGained:
                Focused = true;
                GoOnTyping(); // SDL has begun anew with it
                break;
            case InputKind.FocusLost: Focused = false; break;
            case InputKind.Minimized: Minimized = true; break;
            case InputKind.Restored: (Minimized, Damaged) = (false, true); break;
            case InputKind.Resized:
                Measure();
                // Drivers without a card notice a new size only as a picture is shown, and would show the first one cut off.
                if (!_shown && _device is { Software: true, Context: not null }) SDL_GL_SwapWindow(_window);
                break;
            case InputKind.KeyDown when e is { Key: Key.F11, Repeated: false }: FullScreen = !FullScreen; break;
        }
    }

    static void Collect()
    {
        lock (s_gate)
        {
            SDL_Event e;
            while (SDL_PollEvent(&e))
            {
                if (e.Type == SDL_EventType.SDL_EVENT_QUIT)
                {
                    foreach (var each in s_windows.Values) each.Post(new(InputKind.CloseRequested));
                    continue;
                }
                // All events of windows keep the window's number in the same place.
                if (s_windows.TryGetValue(e.window.windowID, out var window) || s_windows.TryGetValue(e.tfinger.windowID, out window)) window.Take(e);
            }
        }
    }

    void Take(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when !ToldBefore(e.button):
                _pressedAt = e.button.timestamp;
                Post(InputEvent.Down(_mouse = ToDesign(e.button.x, e.button.y), 0, e.button.button));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                _released = e.button;
                Post(InputEvent.Up(_mouse = ToDesign(e.button.x, e.button.y), 0, e.button.button));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                var held = (uint)e.motion.state;
                Post(InputEvent.Move(_mouse = ToDesign(e.motion.x, e.motion.y), 0, held == 0 ? 0 : 1 + BitOperations.TrailingZeroCount(held)));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                Post(InputEvent.Scroll(_mouse, e.wheel.y, e.wheel.x)); // already turned round for who has chosen that at his desktop
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN:
                Post(InputEvent.Down(Touched(e), Finger(e)));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION:
                Post(InputEvent.Move(Touched(e), Finger(e), 1));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_UP:
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED:
                Post(InputEvent.Up(Touched(e), Finger(e)));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
                Post(InputEvent.Press((Key)e.key.key, Mods(e.key.mod)) with { Repeated = e.key.repeat });
                break;
            case SDL_EventType.SDL_EVENT_KEY_UP:
                Post(InputEvent.Release((Key)e.key.key, Mods(e.key.mod)));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                Post(InputEvent.Type(e.text.GetText() ?? ""));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                Post(InputEvent.Compose(e.edit.GetText() ?? "", e.edit.start));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: Post(new(InputKind.FocusGained)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: Post(new(InputKind.FocusLost)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED: Post(new(InputKind.Minimized)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED: Post(new(InputKind.Restored)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: Post(new(InputKind.Resized)); break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: Damaged = true; break;
            case SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED: Post(new(InputKind.CloseRequested)); break;
        }
    }

    /// <summary>
    /// Under X11 a window manager that looks at each press first makes a click come twice when its release follows at once, as that of a
    /// tapped touchpad does. No finger taps again so soon.
    /// </summary>
    bool ToldBefore(in SDL_MouseButtonEvent press)
    {
        const ulong atOnce = 10 * SDL_NS_PER_MS, soon = 50 * SDL_NS_PER_MS;
        return press.button == _released.button && (press.x, press.y) == (_released.x, _released.y) && _released.timestamp - _pressedAt < atOnce
            && press.timestamp - _released.timestamp < soon && SDL_GetCurrentVideoDriver() == "x11";
    }

    static int Finger(in SDL_Event e) => 1 + (int)((ulong)e.tfinger.fingerID % int.MaxValue);

    static KeyMods Mods(SDL_Keymod mod)
    {
        var mods = KeyMods.None;
        if ((mod & SDL_Keymod.SDL_KMOD_SHIFT) != 0) mods |= KeyMods.Shift;
        if ((mod & SDL_Keymod.SDL_KMOD_CTRL) != 0) mods |= KeyMods.Control;
        if ((mod & SDL_Keymod.SDL_KMOD_ALT) != 0) mods |= KeyMods.Alt;
        if ((mod & SDL_Keymod.SDL_KMOD_GUI) != 0) mods |= KeyMods.Command;
        return mods;
    }

    Vector2 ToDesign(float x, float y) => (new Vector2(x, y) * SDL_GetWindowPixelDensity(_window) - Bars) / Scale;
    Vector2 Touched(in SDL_Event e) => (new Vector2(e.tfinger.x, e.tfinger.y) * PixelSize - Bars) / Scale;

    const float NoBars = 1; // what rounding leaves over gets no golden edge

    /// <summary>In whole pixels: half a one would blur all that is drawn.</summary>
    Vector2 Bars => Vector2.Truncate((PixelSize - Design * Scale) / 2);

    // ---- text -------------------------------------------------------------------------------------------------

    /// <summary>
    /// Lets the player type; an input method shows its candidates beside the given area. For a secret none is wanted, as it shows what is
    /// typed.
    /// </summary>
    public void StartTyping(SKRect area, bool secret)
    {
        _typing = (area, secret);
        if (_window == null) return;
        var toWindow = Scale / SDL_GetWindowPixelDensity(_window);
        var corner = Bars / SDL_GetWindowPixelDensity(_window) + new Vector2(area.Left, area.Top) * toWindow;
        var rect = new SDL_Rect { x = (int)corner.X, y = (int)corner.Y, w = (int)(area.Width * toWindow), h = (int)(area.Height * toWindow) };
        SDL_SetTextInputArea(_window, &rect, 0);
        if (!SDL_TextInputActive(_window))
        {
            var kind = SDL_CreateProperties();
            if (secret) SDL_SetNumberProperty(kind, SDL_PROP_TEXTINPUT_TYPE_NUMBER, (long)SDL_TextInputType.SDL_TEXTINPUT_TYPE_TEXT_PASSWORD_HIDDEN);
            SDL_StartTextInputWithProperties(_window, kind);
            SDL_DestroyProperties(kind);
        }
        if (secret && OperatingSystem.IsWindows()) // which SDL doesn't tell of the kind
            ImmAssociateContext(SDL_GetPointerProperty(SDL_GetWindowProperties(_window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0), 0);
    }

    void GoOnTyping()
    {
        if (_typing is { } typing) StartTyping(typing.Area, typing.Secret);
    }

    [LibraryImport("imm32")]
    private static partial nint ImmAssociateContext(nint window, nint inputMethod);

    public void StopTyping()
    {
        _typing = null;
        if (_window != null) SDL_StopTextInput(_window);
    }

    string _clipboard = "";

    public string Clipboard
    {
        get => _window == null ? _clipboard : SDL_GetClipboardText() ?? "";
        set
        {
            _clipboard = value;
            if (_window != null) SDL_SetClipboardText(value);
        }
    }

    // ---- picture ----------------------------------------------------------------------------------------------

    void Measure()
    {
        if (_window != null)
        {
            int width, height;
            SDL_GetWindowSizeInPixels(_window, &width, &height);
            PixelSize = new(Math.Max(1, width), Math.Max(1, height));
            GoOnTyping();
        }
        Damaged = true;
    }

    /// <summary>What the screen shows beside a picture of other proportions.</summary>
    static readonly SKColor s_lacquer = SKColor.Parse("#22100E"), s_gold = SKColor.Parse("#8A6A34");

    /// <summary>Where the processor draws, no more pixels than these; the picture is then stretched.</summary>
    const float MostDrawn = 1920 * 1080;

    /// <summary>Starts a frame: an empty canvas in design units.</summary>
    /// <param name="keep">Goes on from the last frame, where it is still there.</param>
    public Canvas Begin(bool keep = false)
    {
        _device.DrawTo(_window);
        _device.Begin();
        var share = _device.Software && _window != null ? MathF.Min(1, MathF.Sqrt(MostDrawn / (PixelSize.X * PixelSize.Y))) : 1;
        var (width, height) = ((int)(PixelSize.X * share), (int)(PixelSize.Y * share));
        _whole = Damaged ? 3 : Math.Max(0, _whole - 1); // a driver may notice a new size a picture late, and forgets the last one then
        keep &= _device.Software && _whole == 0;
        if (_surface == null || _surface.Canvas.DeviceClipBounds.Size != new SKSizeI(width, height))
        {
            keep = false;
            _surface?.Dispose();
            _screen?.Dispose();
            _screen = share < 1 ? _device.CreateScreen((int)PixelSize.X, (int)PixelSize.Y) : null;
            _surface = share < 1 ? _device.CreateSurface(width, height) : _device.CreateScreen(width, height);
            _canvas = new Canvas(_surface, _device);
        }
        var (onScreen, whole) = (Matrix3x2.CreateScale(Scale * share) * Matrix3x2.CreateTranslation(Bars * share), new SKRect(0, 0, Design.X, Design.Y));
        if (keep) _canvas!.Continue(onScreen, whole);
        else _canvas!.Begin(SKColors.Black, onScreen, whole, s_lacquer, Bars.Length() > NoBars ? s_gold : default);
        return _canvas;
    }

    /// <summary>Puts a picture that is smaller than the window onto it, or what changed of it.</summary>
    void Stretch(SKSurface screen)
    {
        var (canvas, from) = (screen.Canvas, _surface!.Canvas.DeviceClipBounds);
        var (x, y) = (PixelSize.X / from.Width, PixelSize.Y / from.Height);
        List<SKRectI> parts = _canvas!.Kept && !_withheld ? _canvas.Renewed : [from];
        foreach (var part in parts)
        {
            canvas.Save();
            canvas.ClipRect(new((part.Left - 1) * x, (part.Top - 1) * y, (part.Right + 1) * x, (part.Bottom + 1) * y));
            canvas.Scale(x, y);
            _surface.Draw(canvas, 0, 0, new SKSamplingOptions(SKFilterMode.Linear), s_over);
            canvas.Restore();
        }
    }

    static readonly SKPaint s_over = new() { BlendMode = SKBlendMode.Src };

    /// <summary>The frame as drawn so far. Call it before <see cref="Present"/>.</summary>
    public SKImage Capture()
    {
        _canvas!.Flush();
        var image = _surface!.Snapshot();
        if (!image.IsTextureBacked) return image;
        using (image) return image.ToRasterImage(true);
    }

    /// <summary>Ends the frame without showing it. The card does its part now, or it would do all together in the frame that is shown.</summary>
    public void Withhold()
    {
        _canvas!.End();
        _device.Context?.Flush();
        _withheld |= !_canvas.Kept;
    }

    /// <summary>Ends the frame and shows it.</summary>
    public void Present()
    {
        _canvas!.End();
        if (_screen != null) Stretch(_screen);
        _device.Context?.Flush();
        if (_window != null)
        {
            if (!_shown) Appear();
            SDL_GL_SwapWindow(_window);
        }
        _canvas.Renewed.Clear();
        (Damaged, _withheld) = (false, false);
    }

    void Appear()
    {
        _shown = true;
        SDL_ShowWindow(_window);
        if (_fits) FitDesktop(); // some desktops tell only now how wide their borders are
    }

    public void Dispose()
    {
        lock (s_gate)
        {
            if (_window != null && !s_windows.Remove(Id)) return;
            _device.DrawTo(_window);
            _surface?.Dispose();
            _screen?.Dispose();
            (_surface, _screen) = (null, null);
            _device.Leave();
            if (_window == null) return;
            SDL_DestroyWindow(_window);
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
        }
    }
}
