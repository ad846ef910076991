using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Client;

/// <summary>The window with its drawing surface.</summary>
sealed unsafe class Screen : IDisposable
{
    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _gl;
    readonly GRGlGetProcedureAddressDelegate _find = name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name);
    readonly GRContext _context;
    SKSurface? _surface;

    public Screen(string title, int width, int height)
    {
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new InvalidOperationException($"no video: {SDL_GetError()}");
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, 1);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
        _window = SDL_CreateWindow(title, width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL | SDL_WindowFlags.SDL_WINDOW_RESIZABLE);
        if (_window == null) throw new InvalidOperationException($"no window: {SDL_GetError()}");
        _gl = SDL_GL_CreateContext(_window);
        _context = GRContext.CreateGl(GRGlInterface.CreateOpenGl(_find));
    }

    public bool Minimised => (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0;

    /// <summary>Takes the events that came; false once the player has closed the window.</summary>
    public bool Pump()
    {
        SDL_Event e;
        while (SDL_PollEvent(&e))
            switch (e.Type)
            {
                case SDL_EventType.SDL_EVENT_QUIT: return false;
                case SDL_EventType.SDL_EVENT_KEY_DOWN when e.key.key == SDL_Keycode.SDLK_ESCAPE: return false;
                case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: _surface?.Dispose(); _surface = null; break;
            }
        return true;
    }

    public void Draw()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        if (_surface == null)
        {
            using var target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, 0x8058));
            _surface = SKSurface.Create(_context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        }
        _surface.Canvas.Clear(new SKColor(0xFFE9DCC0));
        _context.Flush();
        SDL_GL_SwapWindow(_window);
    }

    public void Dispose()
    {
        _surface?.Dispose();
        _context.Dispose();
        SDL_GL_DestroyContext(_gl);
        SDL_DestroyWindow(_window);
        SDL_Quit();
    }
}
