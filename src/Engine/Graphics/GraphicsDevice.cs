using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Engine;

/// <summary>The graphics card, shared by the windows of a thread, or plain memory where there is none.</summary>
public sealed unsafe class GraphicsDevice
{
    /// <summary>
    /// Bytes on the card above which Skia lets go what isn't in use, of what it keeps by itself. Images that somebody here keeps don't count.
    /// </summary>
    const long MostKept = 128L << 20;
    const int Patience = 4, UnusedMilliseconds = 5000;

    /// <summary>Draws into memory.</summary>
    public static readonly GraphicsDevice None = new(null, null);

    // Skia calls this as long as the context lives.
    static readonly GRGlGetProcedureAddressDelegate s_find = name => name.StartsWith("egl") ? 0 : SDL_GL_GetProcAddress(name);

    [ThreadStatic] static GraphicsDevice? s_card;

    readonly SDL_GLContextState* _gl;
    readonly List<LazyImage> _held = [];
    int _windows;
    long _taken;

    GraphicsDevice(SDL_GLContextState* gl, GRContext? context)
    {
        _gl = gl;
        Context = context;
        Software = gl == null || RendererName() is var name && s_processors.Any(name.Contains);
    }

    /// <summary>Skia's view of the graphics card; nothing when drawing into memory.</summary>
    public GRContext? Context { get; }

    /// <summary>
    /// The processor draws in the place of a card: each pixel takes its time, but what a window showed is still there for the next picture.
    /// </summary>
    public bool Software { get; }

    static readonly string[] s_processors = ["llvmpipe", "softpipe"];

    static string RendererName()
    {
        const int renderer = 0x1F01;
        var ask = (delegate* unmanaged<int, nint>)SDL_GL_GetProcAddress("glGetString");
        return ask == null ? "" : Marshal.PtrToStringUTF8(ask(renderer)) ?? "";
    }

    /// <summary>Whether this program ever drew into memory: images then keep their pixels there.</summary>
    internal static bool MemoryUsed { get; private set; }

    /// <summary>Counts up every few seconds in which something was drawn.</summary>
    internal int Round { get; private set; }

    /// <summary>
    /// Bytes of images that the card takes for one picture. What comes on top waits for the next one, as each takes its time. One is always
    /// taken, however large.
    /// </summary>
    public long Ration { get; set; } = long.MaxValue;

    /// <summary>Another picture begins.</summary>
    internal void Begin() => _taken = 0;

    internal bool Takes(long bytes)
    {
        if (_taken > 0 && _taken + bytes > Ration) return false;
        _taken += bytes;
        return true;
    }

    /// <summary>An image that can be read again lies on the card.</summary>
    internal void Hold(LazyImage image) => _held.Add(image);

    /// <summary>
    /// Ends a round: what wasn't on show for the last few leaves the card, and with it what Skia still keeps in case it is wanted again.
    /// </summary>
    internal void LetGo()
    {
        Round++;
        Context?.PurgeUnusedResources(UnusedMilliseconds);
        for (var i = _held.Count - 1; i >= 0; i--)
            if (_held[i].LetGo(Round - Patience)) _held.RemoveAt(i);
    }

    internal static GraphicsDevice For(SDL_Window* window)
    {
        if (s_card == null)
        {
            var gl = SDL_GL_CreateContext(window);
            if (gl == null) throw new InvalidOperationException($"no OpenGL: {SDL_GetError()}");
            SDL_GL_SetSwapInterval(1);
            var context = GRContext.CreateGl(GRGlInterface.CreateOpenGl(s_find)) ?? throw new InvalidOperationException("OpenGL 3.3 is needed for drawing");
            context.SetResourceCacheLimit(MostKept);
            s_card = new(gl, context);
        }
        s_card._windows++;
        return s_card;
    }

    /// <summary>The last window takes the device with it.</summary>
    internal void Leave()
    {
        if (Context == null || --_windows > 0) return;
        s_card = null;
        Context.Dispose();
        SDL_GL_DestroyContext(_gl);
    }

    internal void DrawTo(SDL_Window* window)
    {
        if (_gl != null && (SDL_GL_GetCurrentContext() != _gl || SDL_GL_GetCurrentWindow() != window)) SDL_GL_MakeCurrent(window, _gl);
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
        if (Context != null) return SKSurface.Create(Context, false, info);
        MemoryUsed = true;
        return SKSurface.Create(info);
    }

    /// <summary>Waits until everything that was drawn is really there, for those who measure.</summary>
    public void Finish() => Context?.Flush(true, true);
}
