using System.Numerics;
using Engine;
using SDL;
using SkiaSharp;
using Xunit;
using static SDL.SDL3;

/// <summary>Tests with a real window and OpenGL; the desktop's events have one queue, so they run one after another.</summary>
[CollectionDefinition("window", DisableParallelization = false)]
public sealed class WindowCollection;

[Collection("window")]
public sealed unsafe class WindowTests
{
    static void Push(Window window, SDL_Event e)
    {
        e.window.windowID = window.Id;
        SDL_PushEvent(&e);
    }

    [Fact]
    public void Everything_that_happened_within_a_frame_arrives_in_order_and_in_design_units()
    {
        using var other = new Window("other", offscreen: true);
        using var window = new Window("window", 1600, 720, offscreen: true); // bars of 160 pixels at both sides
        var events = new List<InputEvent>();
        window.Input += events.Add;
        window.Deliver();
        events.Clear();

        Push(window, new() { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN, button = 1, x = 260, y = 50 } });
        Push(window, new() { button = new() { type = SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP, button = 1, x = 261, y = 50 } });
        Push(window, new() { motion = new() { type = SDL_EventType.SDL_EVENT_MOUSE_MOTION, x = 1440, y = 720 } });
        fixed (byte* typed = "汉字\0"u8)
        {
            Push(window, new() { text = new() { type = SDL_EventType.SDL_EVENT_TEXT_INPUT, text = typed } });
            other.Deliver(); // must not swallow what belongs to its neighbour
        }
        window.Post(InputEvent.Scroll(new(5, 5), -1));
        Push(window, new() { wheel = new() { type = SDL_EventType.SDL_EVENT_MOUSE_WHEEL, x = 2, y = 1, direction = SDL_MouseWheelDirection.SDL_MOUSEWHEEL_FLIPPED } });
        Push(window, new() { key = new() { type = SDL_EventType.SDL_EVENT_KEY_DOWN, key = SDL_Keycode.SDLK_ESCAPE, mod = SDL_Keymod.SDL_KMOD_LCTRL } });
        window.Deliver();

        Assert.Equal(
        [
            InputEvent.Down(new(100, 50)), InputEvent.Up(new(101, 50)), InputEvent.Move(new(1280, 720)), InputEvent.Type("汉字"),
            InputEvent.Scroll(new(5, 5), -1), InputEvent.Scroll(new(1280, 720), 1, 2), InputEvent.Press(Key.Escape, KeyMods.Control),
        ], events.ToArray());
    }

    [Fact]
    public void The_picture_keeps_its_shape_between_bars()
    {
        using var window = new Window("window", 1600, 720, offscreen: true);
        window.Begin().DrawRect(new SKRect(-500, -500, 5000, 5000), SKColors.Red);
        using var picture = window.Capture();
        window.Present();
        using var pixels = picture.PeekPixels();
        var lacquer = SKColor.Parse("#22100E");
        Assert.Equal([lacquer, SKColors.Red, SKColors.Red, lacquer], new[] { 150, 161, 1438, 1450 }.Select(x => pixels.GetPixelColor(x, 360)));
    }

    [Fact]
    public void A_window_appears_with_its_first_picture()
    {
        using var window = new Window("window", offscreen: true);
        window.Begin();
        window.Withhold();
        Assert.True(Hidden());
        window.Begin();
        window.Present();
        Assert.False(Hidden());

        bool Hidden() => (SDL_GetWindowFlags(SDL_GetWindowFromID(window.Id)) & SDL_WindowFlags.SDL_WINDOW_HIDDEN) != 0;
    }

    [Fact]
    public void Closing_and_minimizing_are_told()
    {
        using var window = new Window("window", offscreen: true);
        var kinds = new List<InputKind>();
        window.Deliver();
        window.Input += e => kinds.Add(e.Kind);
        Push(window, new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED } });
        window.Deliver();
        Assert.True(window.Minimized);
        Push(window, new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_RESTORED } });
        Push(window, new() { window = new() { type = SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED } });
        window.Deliver();
        Assert.False(window.Minimized);
        Assert.True(window.Damaged);
        Assert.Equal([InputKind.Minimized, InputKind.Restored, InputKind.CloseRequested], kinds);
    }
}
