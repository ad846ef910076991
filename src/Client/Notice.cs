using System.Numerics;
using Engine;
using SkiaSharp;

namespace Client;

/// <summary>Fills the window with something that the player has to know before anything else.</summary>
static class Notice
{
    static readonly Vector2 s_room = new(960, 360);

    /// <summary>Returns when he closes the window, or with any click where the game goes on.</summary>
    public static void Show(Window window, string text, bool goesOn = false)
    {
        var lines = new TextLayout(text, new() { Size = 30, LineSpacing = 14, Align = new(0.5f, 0.5f), Markup = false }, s_room);
        var (open, quit) = (true, Device.Quit);
        window.Input += Close;
        Device.Quit = () =>
        {
            open = false;
            quit();
        };
        window.Damaged = true;
        while (open)
        {
            window.Deliver();
            if (window.Damaged)
            {
                var canvas = window.Begin();
                canvas.DrawRect(SKRect.Create(Window.Design.X, Window.Design.Y), new SKColor(0x1E, 0x1A, 0x17));
                canvas.DrawText(lines, (Window.Design - s_room) / 2, new TextPaint(new SKColor(0xF6, 0xE0, 0xA0)));
                window.Present();
            }
            Thread.Sleep(30);
        }
        window.Input -= Close;
        Device.Quit = quit;
        window.Damaged = true; // the game draws all of its picture again

        void Close(InputEvent e) => open &= e is not ({ Kind: InputKind.CloseRequested } or { Kind: InputKind.KeyDown, Key: Key.Escape or Key.Enter })
            && !(goesOn && e.Kind == InputKind.PointerUp);
    }
}
