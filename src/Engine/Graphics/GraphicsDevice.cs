using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The graphics card as one window uses it, or plain memory where there is none.</summary>
public sealed unsafe class GraphicsDevice : IDisposable
{
    /// <summary>Draws into memory.</summary>
    public static readonly GraphicsDevice None = new();

    // Skia calls this as long as the context lives.
    static readonly GRGlGetProcedureAddressDelegate s_find = name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name);

    readonly SDL_Window* _window;
    readonly SDL_GLContextState* _gl;

    GraphicsDevice() { }

    GraphicsDevice(SDL_Window* window, SDL_GLContextState* gl, GRContext context)
    {
        _window = window;
        _gl = gl;
        Context = context;
    }

    /// <summary>Skia's view of the graphics card; nothing when drawing into memory.</summary>
    public GRContext? Context { get; private set; }

    internal static GraphicsDevice Create(SDL_Window* window)
    {
        var gl = SDL_GL_CreateContext(window);
        if (gl == null) throw new InvalidOperationException($"no OpenGL: {SDL_GetError()}");
        SDL_GL_SetSwapInterval(1);
        var context = GRContext.CreateGl(GRGlInterface.CreateOpenGl(s_find)) ?? throw new InvalidOperationException("OpenGL 3.3 is needed for drawing");
        return new GraphicsDevice(window, gl, context);
    }

    internal void MakeCurrent()
    {
        if (_gl != null && SDL_GL_GetCurrentContext() != _gl) SDL_GL_MakeCurrent(_window, _gl);
    }

    internal SKSurface CreateScreen(int width, int height)
    {
        if (Context == null) return CreateSurface(width, height);
        using var target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, 0x8058));
        return SKSurface.Create(Context, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
    }

    internal SKSurface CreateSurface(int width, int height)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        return Context == null ? SKSurface.Create(info) : SKSurface.Create(Context, false, info);
    }

    /// <summary>Waits until everything that was drawn is really there, for those who measure.</summary>
    public void Finish() => Context?.Flush(true, true);

    internal void Present()
    {
        if (Context == null) return;
        Context.Flush();
        SDL_GL_SwapWindow(_window);
    }

    public void Dispose()
    {
        if (Context == null) return;
        MakeCurrent();
        Context.Dispose();
        Context = null;
        SDL_GL_DestroyContext(_gl);
    }
}
